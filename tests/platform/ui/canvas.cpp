/*
 * Checks where a canvas lies, which clips its drawings carry and whether hit tests agree with what
 * is drawn. Images are placed in the coordinates of their parent, and a frame is run before a test
 * relies on the size of the canvas. The last test builds random trees and compares HitAt with a
 * plain walk over Drawings.
 */
#include "platform/ui/canvas.hpp"

#include "platform/basics/random.hpp"
#include "platform/ui/hits.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/rect_mask.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace platform;
using testing::Optional;

namespace {

class CanvasTest : public GameTest {
protected:
    // Sheet is made before this body runs, so the canvas needs a frame to follow the new screen
    // size.
    CanvasTest() { Device->Screen = {1000, 500, 60}; }

    Canvas& Sheet = World.Create("canvas").Add<Canvas>();

    Image& Add(Rect area, SceneObject& parent) {
        Image& image = World.Create("image", &parent).Add<Image>();
        image.Rectangle().SetSize({area.width, area.height});
        // The position is that of the pivot, by default the middle, so half the size is added to
        // the lower left corner.
        image.Rectangle().SetPosition(parent.Transform().ToWorld({area.x + area.width / 2, area.y + area.height / 2, 0}));
        return image;
    }
    std::optional<Rect> ClipOf(const Image& image) const {
        for (const Canvas::Shown& shown : Sheet.Drawings())
            if (shown.Drawing == &image) return shown.Clip;
        // Without this failure a missing drawing would look like one that has no clip.
        ADD_FAILURE() << "It isn't drawn.";
        return {};
    }
};

}  // namespace

TEST_F(CanvasTest, CoversWhatItsCameraSees) {
    Camera& camera = World.Create("camera").Add<Camera>();
    Sheet.Camera = &camera;
    Sheet.SetScaleFactor(2);
    auto& rectangle = static_cast<UiRectangle&>(Sheet.Owner().Transform());
    rectangle.SetPivot({0, 1});
    for (const bool orthographic : {false, true}) {
        SCOPED_TRACE(orthographic);
        camera.Orthographic = orthographic;
        camera.ViewRect = orthographic ? Rect{0.5f, 0, 0.5f, 1} : Rect{0, 0, 1, 1};
        camera.Owner().Transform().SetPosition({5, 6, 7});
        camera.Owner().Transform().SetEulerAngles({0, 90, 0});
        Sheet.PlaneDistance = 20;
        RunFrames(1);
        // The orthographic view takes the right half of the screen: 500 x 500 pixels at a scale
        // factor of 2 make 250 x 250.
        EXPECT_EQ(rectangle.Size(), (Vec2{orthographic ? 250.0f : 500.0f, 250}));
        const auto corners = rectangle.WorldCorners();
        EXPECT_NEAR(corners[0].x, 25, 1e-3);  // the camera looks along x
        EXPECT_THAT(Camera::ToScreen(&camera, corners[0]), Near(Vec2{orthographic ? 500.0f : 0.0f, 0}, 0.01f));
        EXPECT_THAT(Camera::ToScreen(&camera, corners[2]), Near(Vec2{1000, 500}, 0.01f));
    }
    Sheet.Camera = nullptr;
    RunFrames(1);
    EXPECT_EQ(rectangle.WorldCorners()[0], Vec3{});
    EXPECT_EQ(rectangle.WorldCorners()[2], (Vec3{1000, 500, 0}));
}

TEST_F(CanvasTest, MasksClipWhatIsBelowThem) {
    Sheet.SetScaleFactor(2);
    RunFrames(1);
    Image& window = Add({-100, -50, 100, 100}, Sheet.Owner());
    RectMask& mask = window.Owner().Add<RectMask>();
    mask.Padding = {10, 20, 30, 40};
    Image& row = Add({-20, -50, 200, 100}, window.Owner());
    RectMask& inner = row.Owner().Add<RectMask>();
    Image& icon = Add({0, 0, 10, 10}, row.Owner());
    RunFrames(1);
    EXPECT_EQ(ClipOf(window), std::nullopt);
    // The window spans -100 to 0 across and -50 to 50 upwards. Padding takes 10 left, 20 below, 30
    // right and 40 above, which leaves -90 to -30 and -30 to 10. The row begins at -70, but its
    // own mask narrows only what is below it.
    EXPECT_THAT(ClipOf(row), Optional(Rect{-90, -30, 60, 40}));
    EXPECT_THAT(ClipOf(icon), Optional(Rect{-70, -30, 40, 40}));
    inner.SetEnabled(false);
    EXPECT_THAT(ClipOf(icon), Optional(Rect{-90, -30, 60, 40}));
    mask.Padding.x = 100;  // nothing is left of it
    // Padding of 100 and 30 exceeds the width of 100. The clip must stay an empty rectangle, since
    // no clip at all would mean that nothing is cut off.
    EXPECT_THAT(ClipOf(row), Optional(testing::Field(&Rect::width, 0)));
}

TEST_F(CanvasTest, WhatIsSeenAtAPointIsHit) {
    RunFrames(1);
    const auto any = [](float most) { return Random::Between(0.0f, most); };
    for (int round = 0; round < 30; ++round) {
        // The round is the seed, so a failure names the tree that caused it and can be repeated.
        Random::Seed(std::uint64_t(round));
        SCOPED_TRACE(round);
        std::vector<SceneObject*> objects{&World.Create("page", &Sheet.Owner())};
        for (int i = 0; i < 40; ++i) {
            SceneObject& parent = *objects[std::size_t(Random::Below(std::int32_t(objects.size())))];
            const Rect area{any(600) - 300, any(400) - 200, any(500), any(300)};
            if (Random::Below(3) > 0) {
                objects.push_back(&Add(area, parent).Owner());
                continue;
            }
            SceneObject& window = World.Create("window", &parent);
            window.Add<UiRectangle>().SetSize({area.width, area.height});
            window.Add<RectMask>().Padding = {any(50), any(50), any(50), any(50)};
            objects.push_back(&window);
        }
        RunFrames(1);
        const auto drawings = Sheet.Drawings();
        for (int i = 0; i < 200; ++i) {
            const Vec2 point{any(1000), any(500)};
            const SceneObject* seen = nullptr;
            for (const Canvas::Shown& shown : drawings) {
                const auto& image = static_cast<const Image&>(*shown.Drawing);
                // Clips count from the middle of the canvas, screen points from the lower left
                // corner.
                const Vec2 onCanvas = point - Vec2{500, 250};
                if (shown.Clip && !Contains(*shown.Clip, onCanvas)) continue;
                // The loop doesn't stop at a match: later drawings lie on top, so the last one is
                // what is seen.
                if (Contains(image.Rectangle().Area(), image.Rectangle().FromScreen(point, nullptr))) seen = &image.Owner();
            }
            ASSERT_EQ(HitAt(point).Object, seen) << point.x << ", " << point.y;
        }
        World.DestroyNow(*objects.front());
    }
}
