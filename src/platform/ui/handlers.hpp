// What components hear of the player's input. A component that is one of these too is a handler.
#pragma once

#include <span>

#include "platform/rendering/camera.hpp"
#include "platform/ui/keys.hpp"

namespace platform {

enum class PointerButton { Left, Right, Middle };

struct PointerEvent {
    Vec2 Position;  // in pixels of the screen
    PointerButton Button = PointerButton::Left;
    Handle<platform::Camera> Camera{};  // through which the object is seen; none where it lies right on the screen
    int Finger = 0;  // by the device's own number; a mouse is one too, and each of its buttons presses for itself
};

// These go to the object that was hit or, when it has no such handler, to the nearest one above it that has.

class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void WhenClicked(const PointerEvent& event) = 0;
};

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void WhenPressed(const PointerEvent& event) = 0;
    // Wherever the pointer is by then.
    virtual void WhenReleased(const PointerEvent& /*event*/) {}
};

// Follows one finger at a time.
class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void WhenDragBegins(const PointerEvent& /*event*/) {}
    virtual void WhenDragged(const PointerEvent& event) = 0;
    virtual void WhenDragEnds(const PointerEvent& /*event*/) {}
};

// These go to the selected object alone.

class SelectHandler {
public:
    virtual ~SelectHandler() = default;
    virtual void WhenSelected() = 0;
    virtual void WhenDeselected() = 0;
};

class SubmitHandler {
public:
    virtual ~SubmitHandler() = default;
    virtual void WhenSubmitted() = 0;
};

class KeyHandler {
public:
    virtual ~KeyHandler() = default;
    // Once a frame, after EachFrameLate, when something was typed.
    virtual void WhenTyped(std::span<const KeyEvent> keys) = 0;
};

}  // namespace platform
