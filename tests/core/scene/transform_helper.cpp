/*
 * Checks searching and walking a tree of transforms, wrapping angles, and turning objects toward a
 * target or at a steady speed. The fixture's root stays at the origin, so a target's coordinates
 * are also the direction to it. Tests that turn it do so in steps, and a later step starts from
 * the rotation the earlier one left.
 */
#include "core/scene/transform_helper.hpp"

#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace testing;

namespace Dorrik {

using platform::Vec3;

class TransformHelperTest : public GameTest {
protected:
    platform::SceneObject& Root = World.Create("Root");
    platform::SceneObject& A = World.Create("A", &Root);
    platform::SceneObject& B = World.Create("B", &Root);
    platform::SceneObject& Deep = World.Create("Same", &A);
    platform::Transform& Place = Root.Transform();
};

TEST_F(TransformHelperTest, FindsTheNearestChild) {
    EXPECT_EQ(TransformHelper::FindChild(Place, "Same"), &Deep.Transform());
    EXPECT_EQ(TransformHelper::FindChild(Place, "A/Same"), &Deep.Transform());
    const auto& direct = World.Create("Same", &Root);
    // The direct child wins although it was created last and the other one lies under A, an
    // earlier child.
    EXPECT_EQ(TransformHelper::FindChild(Place, "Same"), &direct.Transform());
    EXPECT_EQ(TransformHelper::FindChild(Place, "Root"), nullptr);
}

TEST_F(TransformHelperTest, WalksTheTree) {
    std::vector<std::string> names;
    for (const platform::Transform* each : TransformHelper::WalkTransform(Place)) names.push_back(each->Owner().Name);
    // Among siblings the last comes first, and a parent comes before its children.
    EXPECT_THAT(names, ElementsAre("Root", "B", "A", "Same"));
    EXPECT_EQ(TransformHelper::GetHierarchy(&Deep.Transform()), "Root/A/Same");
    EXPECT_EQ(TransformHelper::GetHierarchy(&Place), "Root");
    EXPECT_EQ(TransformHelper::GetHierarchy(nullptr), "");
}

TEST_F(TransformHelperTest, LooksAtATarget) {
    TransformHelper::LookAtTarget(nullptr, {1, 0, 0}, 1);
    // A target at the object's own position gives no direction, so the rotation stays.
    TransformHelper::LookAtTarget(&Place, {0, 0, 0}, 1);
    EXPECT_THAT(Place.Forward(), Near(Vec3{0, 0, 1}));
    // Half of the 90 degrees from z to x is 45. The factor of 7 below is held at 1 and does not
    // overshoot.
    TransformHelper::LookAtTarget(&Place, {9, 0, 0}, 0.5f);
    EXPECT_THAT(Place.Forward(), Near(Vec3{0.707107f, 0, 0.707107f}));
    TransformHelper::LookAtTarget(&Place, {9, 0, 0}, 7);
    EXPECT_THAT(Place.Forward(), Near(Vec3{1, 0, 0}));
}

TEST(TransformExtend, WrapsAngles) {
    // Both 180 and -180 are within the range and stay as they are, but 540, brought in from
    // outside, ends at -180.
    for (const auto& [angle, wrapped] :
         {std::pair{190.0f, -170.0f}, {-190.0f, 170.0f}, {540.0f, -180.0f}, {-180.0f, -180.0f}, {180.0f, 180.0f}})
        EXPECT_EQ(TransformExtend::WrapAngle180(angle), wrapped);
    EXPECT_THAT(TransformExtend::WrapEulerForRotate({350, 350, 190}), Near(Vec3{-10, -10, -170}));
    EXPECT_THAT(TransformExtend::WrapEulerForRotate({170, 10, 20}), Near(Vec3{10, -170, 20}));
    EXPECT_THAT(TransformExtend::WrapEulerForRotate({270, 10, 20}), Near(Vec3{-90, 10, 0}));
}

TEST_F(TransformHelperTest, TurnsSmoothlyAboutOneAxis) {
    Place.SetEulerAngles({0, 350, 0});
    // A quarter of the 40 degrees is 10, and 350 + 10 is 360, which reads as 0.
    TransformExtend::SmoothLookAt(Place, {0.5f, 0, 0.866025f}, platform::Axis::Y, 0.25f);  // 40 degrees to go, through 360
    EXPECT_THAT(Place.EulerAngles(), Near(Vec3{0, 0, 0}, 1e-3f));
    TransformExtend::SmoothLookAt(Place, {0, -1, 1}, platform::Axis::X, 1);
    EXPECT_THAT(Place.EulerAngles(), Near(Vec3{45, 0, 0}, 1e-3f));
    // Looking at a target sets no angle about z, so nothing changes.
    TransformExtend::SmoothLookAt(Place, {1, 0, 0}, platform::Axis::Z, 1);
    EXPECT_THAT(Place.EulerAngles(), Near(Vec3{45, 0, 0}, 1e-3f));
}

TEST_F(TransformHelperTest, ObjectsSpin) {
    RotateObject& spin = Root.Add<RotateObject>();
    EXPECT_EQ(spin.GetLapUseTime(), 36);
    EXPECT_THAT(Place.EulerAngles(), Near(Vec3{0, 0, 270}, 1e-3f));
    spin.Speed = 90;
    // Ten frames of 0.1 s at 90 degrees a second turn the starting 270 to 360, upright again.
    RunFrames(10);
    EXPECT_THAT(Place.Up(), Near(Vec3{0, 1, 0}));
    // A lap of 360 / Speed has no value at 0; the largest float stands for it.
    spin.Speed = 0;
    EXPECT_EQ(spin.GetLapUseTime(), 3.4028235e38f);
}

}  // namespace Dorrik
