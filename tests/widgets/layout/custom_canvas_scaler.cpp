/*
 * Checks how the scaler sets up a camera and a canvas in the world so that the canvas just fills
 * the view. The tests build a canvas object with a scaler, give the canvas a camera and let frames
 * run, since the work is done during a frame. It waits until the screen has a size, and once done
 * it isn't repeated. A canvas that stays on the screen keeps its ordinary size.
 */
#include "widgets/layout/custom_canvas_scaler.hpp"

#include "platform/scene/layers.hpp"
#include "support/game_test.hpp"

using namespace Dorrik::CustomUI;
using platform::Camera;
using platform::Canvas;
using platform::Vec2;
using platform::Vec3;

using CustomCanvasScalerTest = GameTest;

TEST_F(CustomCanvasScalerTest, StandsTheCanvasInFrontOfItsCamera) {
    Device->Screen = {0, 0, 60};  // not known yet
    platform::SceneObject& object = World.Create("canvas");
    auto& scaler = object.Add<CustomCanvasScaler>();
    scaler.SetReferenceSize({1920, 1080});
    Canvas& canvas = object.Add<Canvas>();
    scaler.WhenValidated();  // as in a template, where the canvas is there from the beginning
    auto& rectangle = static_cast<platform::UiRectangle&>(object.Transform());
    rectangle.SetPosition({0, 0, 100});
    Camera& camera = World.Create("camera").Add<Camera>();
    camera.Orthographic = true;
    camera.Depth = 7;
    camera.CullingMask = 0x30;
    canvas.Camera = &camera;
    RunFrames(1);
    // With a screen of size zero there is nothing to scale by, so the camera is still untouched.
    EXPECT_TRUE(camera.Orthographic);

    Device->Screen = {2340, 1080, 60};
    canvas.Camera = nullptr;
    RunFrames(1);
    canvas.Camera = &camera;
    RunFrames(1);
    EXPECT_FALSE(camera.Orthographic);
    EXPECT_TRUE(camera.Enabled());
    EXPECT_EQ(camera.Depth, 7);
    EXPECT_EQ(camera.CullingMask, 0x30);  // no layer is named "UI"
    EXPECT_EQ(camera.FarClipPlane, 500);
    // The width decides: 2340 / 1920 = 1.21875, and the height is then 1080 / 1.21875 = 886.15.
    EXPECT_FLOAT_EQ(canvas.ScaleFactor(), 1.21875f);
    EXPECT_NEAR(rectangle.Size().x, 1920, 0.01);
    EXPECT_NEAR(rectangle.Size().y, 886.15, 0.01);
    // 886.15 units at this scale are about 115.5 high, which is what a view of 60 degrees covers
    // at a distance of 100.
    EXPECT_NEAR(rectangle.LocalScale().x, 0.1303, 0.0001);
    EXPECT_EQ(rectangle.Position(), (Vec3{0, 0, 100}));
    // The upper right corner of the canvas has to fall on that of the screen.
    const Vec2 corner = Camera::ToScreen(&camera, rectangle.WorldCorners()[2]);
    EXPECT_NEAR(corner.x, 2340, 0.1);
    EXPECT_NEAR(corner.y, 1080, 0.1);

    Device->Screen = {1000, 1000, 60};  // only once
    scaler.SetMatchWeight(1);
    RunFrames(1);
    EXPECT_FLOAT_EQ(canvas.ScaleFactor(), 1.21875f);
    EXPECT_NEAR(rectangle.Size().y, 886.15, 0.01);
}

// Whoever asks for the world later doesn't get a canvas on the screen shrunk to the size that it would have there.
TEST_F(CustomCanvasScalerTest, ACanvasOnTheScreenStaysThere) {
    Device->Screen = {1600, 1200, 60};
    platform::SceneObject& object = World.Create("canvas");
    // The object is off while it is put together, so the scaler doesn't start before
    // ForceWorldRend is false.
    object.SetActive(false);
    Canvas& canvas = object.Add<Canvas>();
    canvas.Camera = &World.Create("camera").Add<Camera>();
    auto& scaler = object.Add<CustomCanvasScaler>();
    scaler.ForceWorldRend = false;
    object.SetActive(true);
    RunFrames(1);
    scaler.ForceWorldRend = true;
    RunFrames(1);
    EXPECT_FALSE(canvas.IsInWorld);
    EXPECT_EQ(object.Get<platform::UiRectangle>()->Size(), (Vec2{800, 600}));
}

TEST_F(CustomCanvasScalerTest, TheCameraShowsTheLayerOfTheInterface) {
    platform::Layers::SetName(5, "UI");
    platform::SceneObject& object = World.Create("canvas");
    Canvas& canvas = object.Add<Canvas>();
    object.Add<CustomCanvasScaler>();
    Camera& camera = World.Create("camera").Add<Camera>();
    camera.Orthographic = true;
    canvas.Camera = &camera;
    RunFrames(1);
    // The names of layers are shared by all tests, so this one is taken back. The mask is already
    // set by then: bit 5, which is 32.
    platform::Layers::SetName(5, "");
    EXPECT_EQ(camera.CullingMask, 32);
}
