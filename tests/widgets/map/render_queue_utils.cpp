/*
 * Checks the sorting numbers that map overlays write into materials and sprites, and the offsets
 * added to heights and positions. The setters must also accept null.
 */
#include "widgets/map/render_queue_utils.hpp"

#include "support/game_test.hpp"

using Dorrik::RenderQueueUtils;

using RenderQueueTest = GameTest;

TEST_F(RenderQueueTest, OverlaysHaveTheirOrder) {
    platform::Material material;
    // Null is tried first, then the setter overwrites the queue left in the one shared material by
    // the call before.
    const auto queueAfter = [&](void (*set)(platform::Material*)) {
        set(nullptr);
        set(&material);
        return material.RenderQueue;
    };
    EXPECT_EQ(queueAfter(RenderQueueUtils::SetOverlap), 1997);
    EXPECT_EQ(queueAfter(RenderQueueUtils::SetWhiteBoundary), 1998);
    EXPECT_EQ(queueAfter(RenderQueueUtils::SetOwnBoundary), 1999);
    EXPECT_EQ(queueAfter(RenderQueueUtils::SetStrategyEffect), 3030);
    // The same number as for the own boundary, so the queue doesn't decide between these two.
    EXPECT_EQ(queueAfter(RenderQueueUtils::SetMovePath), 1999);

    auto& circle = World.Create("circle").Add<platform::SpriteRenderer>();
    RenderQueueUtils::SetSelectedCircle(&circle);
    RenderQueueUtils::SetSelectedCircle(nullptr);
    EXPECT_EQ(circle.SortingOrder, 10);
}

TEST_F(RenderQueueTest, CallersMayChangeTheNumbers) {
    EXPECT_EQ(RenderQueueUtils::OffsetFacilityPosition({1, 2, 3}), (platform::Vec3{1, 2.5f, 3}));
    EXPECT_EQ(RenderQueueUtils::OffsetAttackCircleHeight(2), 3);
    // The offset is static and would carry over into later tests, so the old value is kept and put
    // back.
    const float before = std::exchange(RenderQueueUtils::FacilityHeightOffset, 2.0f);
    EXPECT_EQ(RenderQueueUtils::OffsetFacilityHeight(1), 3);
    RenderQueueUtils::FacilityHeightOffset = before;
}
