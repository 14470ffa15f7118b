/*
 * Checks that a drag gesture turns the touches of successive frames into started, updated and
 * ended notices with the movement since the frame before. Frame puts touches and pointer into the
 * shared Ui and runs one frame. The listener copies phase and movement into Heard at once, as the
 * gesture itself changes from frame to frame.
 */
#include "platform/ui/drag_gesture.hpp"

#include "platform/ui/ui.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::Pair;

class DragGestureTest : public GameTest {
protected:
    DragGestureTest() : Gesture(World.Create("map").Add<DragGesture>()) {
        Gesture.Changed.Add([this](const DragGesture& gesture) { Heard.emplace_back(gesture.Phase(), gesture.Movement()); });
    }

    void Frame(std::vector<TouchPhase> touches, Vec2 position) {
        Ui::Current().Touches = std::move(touches);
        Ui::Current().PointerPosition = position;
        RunFrames(1);
    }

    DragGesture& Gesture;
    std::vector<std::pair<GesturePhase, Vec2>> Heard;
};

TEST_F(DragGestureTest, TellsOfTheFingerInEachFrame) {
    Frame({}, {5, 5});
    Frame({TouchPhase::Began}, {100, 100});
    Frame({TouchPhase::Moved}, {110, 95});
    Frame({TouchPhase::Stationary}, {110, 95});
    Frame({TouchPhase::Ended}, {111, 95});
    Frame({}, {0, 0});
    EXPECT_THAT(Heard, ElementsAre(Pair(GesturePhase::Started, Vec2{}), Pair(GesturePhase::Updated, Vec2{10, -5}),
                                   Pair(GesturePhase::Updated, Vec2{}), Pair(GesturePhase::Ended, Vec2{1, 0})));
}

TEST_F(DragGestureTest, AnotherFingerBeginsAnew) {
    Frame({TouchPhase::Began}, {0, 0});
    Frame({TouchPhase::Cancelled, TouchPhase::Moved}, {0, 0});
    // The remaining finger starts a new gesture although its phase is Moved, and the 500 between
    // the two fingers counts as no movement.
    Frame({TouchPhase::Moved}, {500, 0});  // no jump of the map
    // Disabling ends the gesture, so the 100 of the next frame goes unheard.
    Gesture.SetEnabled(false);
    Frame({TouchPhase::Moved}, {600, 0});
    EXPECT_THAT(Heard, ElementsAre(Pair(GesturePhase::Started, Vec2{}), Pair(GesturePhase::Ended, Vec2{}),
                                   Pair(GesturePhase::Started, Vec2{}), Pair(GesturePhase::Ended, Vec2{})));
}
