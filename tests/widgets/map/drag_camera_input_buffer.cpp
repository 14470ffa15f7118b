/*
 * Feeds drag phases and movements to a camera input buffer and checks the smoothed movement it
 * hands out. While a finger drags, events move the output towards the finger's movement; after the
 * end, reading the output is what carries the glide on. The fixture's Output turns the callback
 * into an optional, so that no call and a call with zero can be told apart.
 */
#include "widgets/map/drag_camera_input_buffer.hpp"

#include "platform/ui/ui.hpp"
#include "support/game_test.hpp"

using namespace Dorrik;
using platform::GesturePhase;
using platform::Vec2;

class DragCameraTest : public GameTest {
protected:
    // The smoothing depends on the frame time, so a frame of 1/30 s has to pass before the
    // expected numbers apply.
    DragCameraTest() { World.Frame(1 / 30.0); }

    // None when the action isn't called.
    std::optional<Vec2> Output() {
        std::optional<Vec2> given;
        Buffer.OutputBufferInput([&](float x, float y) { given = Vec2{x, y}; });
        return given;
    }

    DragCameraInputBuffer Buffer;
};

TEST_F(DragCameraTest, FollowsTheFingerAndGlidesToAStop) {
    EXPECT_EQ(Output(), std::nullopt);
    Buffer.HandleDragInput(GesturePhase::Started, {});
    EXPECT_EQ(Output(), std::nullopt);
    Buffer.HandleDragInput(GesturePhase::Updated, {10, 0});
    // With a smoothing time of 0.1 s, 2 / 0.1 / 30 is 0.667, and 10 - 10 * 1.667 / 1.950 is 1.451.
    EXPECT_NEAR(Output()->x, 1.451, 1e-3);
    EXPECT_NEAR(Output()->x, 1.451, 1e-3);  // without an event it stays
    for (int i = 0; i < 60; ++i) {
        const float before = Output()->x;
        Buffer.HandleDragInput(GesturePhase::Updated, {10, 0});
        EXPECT_GE(Output()->x, before);
        EXPECT_LE(Output()->x, 10);
    }
    EXPECT_NEAR(Output()->x, 10, 0.01);

    Buffer.HandleDragInput(GesturePhase::Ended, {});
    // 2 / 0.2 / 30 is a third: from 10 at rest to 10 * (1 + 1/3) / (1 + 1/3 + 0.48/9 + 0.235/27)
    EXPECT_NEAR(Output()->x, 9.5552, 0.01);
    for (int i = 0; i < 60; ++i) Output();
    EXPECT_FALSE(Buffer.HasDelta(0.01f));
    // A glide below the threshold still calls the action, until Clear.
    EXPECT_TRUE(Output());
    Buffer.Clear();
    EXPECT_EQ(Output(), std::nullopt);
}

TEST_F(DragCameraTest, CanStopUnderARestingFinger) {
    Buffer.HandleDragInput(GesturePhase::Updated, {0, -10});
    Buffer.HandleDragInput(GesturePhase::Updated, {0.00005f, 0});
    EXPECT_TRUE(Buffer.HasDelta(1));
    Buffer.Setup({0.1f, 0.1f}, {0.2f, 0.2f}, true);
    // With the last argument of Setup true, the same tiny movement gives exactly zero, where
    // before more than 1 was left.
    Buffer.HandleDragInput(GesturePhase::Updated, {0.00005f, 0});
    EXPECT_EQ(Output(), Vec2{});
}

TEST_F(DragCameraTest, HearsTheGesture) {
    auto& gesture = World.Create("camera").Add<platform::DragGesture>();
    gesture.Changed.Add({&Buffer, &DragCameraInputBuffer::OnDragGesture});
    auto& ui = platform::Ui::Current();
    ui.Touches = {platform::TouchPhase::Began};
    RunFrames(1);
    ui.Touches = {platform::TouchPhase::Moved};
    ui.PointerPosition = {0, 10};
    RunFrames(1);
    EXPECT_GT(Output()->y, 1);
}
