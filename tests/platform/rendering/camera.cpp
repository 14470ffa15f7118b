/*
 * Checks the camera's projection with numbers that can be worked out by hand, on a screen of 1000
 * by 500 pixels. Points go from the world to the viewport, to clip space and to the screen, and a
 * ray leads from a pixel back into the scene.
 */
#include "platform/rendering/camera.hpp"

#include "support/game_test.hpp"
#include "support/near.hpp"

namespace platform {

class CameraTest : public GameTest {
protected:
    CameraTest() { Device->Screen = {1000, 500, 60}; }
    Camera& Lens = World.Create("Camera").Add<Camera>();
};

TEST_F(CameraTest, SeesInPerspective) {
    Lens.FieldOfView = 90;  // at distance 10 the picture is 20 high and 40 wide
    EXPECT_THAT(Lens.WorldToViewport({0, 0, 10}), Near(Vec2{0.5f, 0.5f}));
    // 20 of 40 to the right gives 0.5 + 0.5 = 1, and 5 of 20 upwards gives 0.5 + 0.25 = 0.75.
    EXPECT_THAT(Lens.WorldToViewport({20, 5, 10}), Near(Vec2{1, 0.75f}));
    EXPECT_THAT(Lens.WorldToViewport({-20, -10, 10}), Near(Vec2{0, 0}));
    const auto depth = [&](float z) {
        const Vec4 clip = Lens.WorldToClip() * Vec4{0, 0, z, 1};
        // Depth runs from -1 at the near plane to 1 at the far plane, once divided by w.
        return clip.z / clip.w;
    };
    EXPECT_NEAR(depth(Lens.NearClipPlane), -1, 1e-4);
    EXPECT_NEAR(depth(Lens.FarClipPlane), 1, 1e-4);
}

TEST_F(CameraTest, SeesInParallel) {
    Lens.Orthographic = true;
    // Half the height: the picture is 100 high and 200 wide, so y = -25 lands at 0.5 - 0.25.
    Lens.OrthographicSize = 50;
    Lens.NearClipPlane = 10;
    Lens.FarClipPlane = 30;
    EXPECT_THAT(Lens.WorldToViewport({100, -25, 15}), Near(Vec2{1, 0.25f}));
    const Vec4 clip = Lens.WorldToClip() * Vec4{0, 0, 25, 1};
    // 25 is three quarters of the way from 10 to 30, and 2 * 0.75 - 1 = 0.5.
    EXPECT_NEAR(clip.z, 0.5, 1e-5);
}

TEST_F(CameraTest, LooksFromItsObject) {
    Lens.Owner().Transform().SetPosition({100, 0, 0});
    Lens.Owner().Transform().SetEulerAngles({0, 90, 0});  // along +x
    Lens.Owner().Transform().SetLocalScale({3, 3, 3});    // means nothing to a camera
    EXPECT_THAT(Lens.WorldToViewport({110, 0, 0}), Near(Vec2{0.5f, 0.5f}));
    // Looking along +x, the camera has +z on its left.
    EXPECT_LT(Lens.WorldToViewport({110, 0, 1}).x, 0.5f);
}

TEST_F(CameraTest, HasItsPartOfTheScreen) {
    Lens.ViewRect = {0.5f, 0, 0.25f, 1};
    EXPECT_EQ(Lens.PixelRect(), (Rect{500, 0, 250, 500}));
    EXPECT_EQ(Lens.PixelWidth(), 250);
    EXPECT_EQ(Lens.Aspect(), 0.5f);
}

TEST_F(CameraTest, FromTheSceneToTheScreenAndBack) {
    Lens.FieldOfView = 90;
    EXPECT_THAT(Camera::ToScreen(&Lens, {10, -5, 10}), Near(Vec2{750, 125}));
    // The direction isn't normalised; its z is 1.
    EXPECT_THAT(Camera::RayThrough(&Lens, {750, 125}).Direction, Near(Vec3{1, -0.5f, 1}));
    Lens.Orthographic = true;
    Lens.OrthographicSize = 50;
    const Ray ray = Camera::RayThrough(&Lens, {750, 125});
    // Parallel rays differ in origin: (0.75 - 0.5) * 200 = 50 and (0.25 - 0.5) * 100 = -25.
    EXPECT_THAT(ray.Origin, Near(Vec3{50, -25, 0}));
    EXPECT_THAT(ray.Direction, Near(Vec3{0, 0, 1}));
    // Without a camera x and y are taken as screen coordinates already.
    EXPECT_EQ(Camera::ToScreen(nullptr, {7, 8, 9}), (Vec2{7, 8}));
}

}  // namespace platform
