/*
 * Turns the first touch into a gesture that starts, goes on and ends. EachFrame compares the touch
 * with the phase told last, and Tell stores phase and movement before the listeners read them.
 */
#include "platform/ui/drag_gesture.hpp"

#include <utility>

#include "platform/ui/ui.hpp"

namespace platform {

void DragGesture::EachFrame() {
    const Ui& ui = Ui::Current();
    const TouchPhase touch = ui.Touches.empty() ? TouchPhase::Cancelled : ui.Touches.front();
    const bool isDown = touch != TouchPhase::Ended && touch != TouchPhase::Cancelled;
    if (!isDown && !IsDragging()) return;
    // Without a finger the pointer may be anywhere.
    const Vec2 position = ui.Touches.empty() ? _position : ui.PointerPosition;
    // _position rests between drags, so the first difference would be the jump from the previous
    // drag; Started therefore reports no movement.
    const Vec2 movement = position - std::exchange(_position, position);
    if (!isDown) Tell(GesturePhase::Ended, movement);
    else if (!IsDragging() || touch == TouchPhase::Began) Tell(GesturePhase::Started, {});
    else Tell(GesturePhase::Updated, movement);
}

void DragGesture::WhenDisabled() {
    if (IsDragging()) Tell(GesturePhase::Ended, {});
}

void DragGesture::Tell(GesturePhase phase, Vec2 movement) {
    _phase = phase;
    _movement = movement;
    Changed(*this);
}

}  // namespace platform
