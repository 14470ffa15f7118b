// What the whole user interface shares: which object is selected, where clicks go, and which graphics are rebuilt.
#pragma once

#include <memory>
#include <vector>

#include "platform/ui/rectangle.hpp"

namespace platform {

class Graphic;

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };
enum class PointerButton { Left, Right, Middle };

struct PointerEvent {
    Vec2 Position;  // in pixels of the screen
    PointerButton Button = PointerButton::Left;
};

// A component that is this too hears clicks on its object, and on those below that have no handler of their own.
class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void WhenClicked(const PointerEvent& event) = 0;
};

class Ui {
public:
    Ui();
    // That of the running game.
    static Ui& Current();

    // What the fingers on the screen do in this frame, the one that came first at the front, and where the pointer is, in pixels
    // of the screen. The pointer follows the first finger.
    std::vector<TouchPhase> Touches;
    Vec2 PointerPosition;

    // None also when the selected object was destroyed.
    SceneObject* Selected() const { return _selected.Get(); }
    void Select(SceneObject* object) { _selected = object; }

    // The pointer went down, and up again, on this object; null is beside everything. The object that handles it is selected
    // at once, and clicked when both happened on it.
    void Press(SceneObject* hit);
    void Release(SceneObject* hit, const PointerEvent& event = {});
    void Click(SceneObject& hit, const PointerEvent& event = {}) {
        Press(&hit);
        Release(&hit, event);
    }

private:
    friend class Graphic;
    void WaitForRebuild(Graphic& graphic);
    void Rebuild();

    Handle<SceneObject> _selected;
    Handle<SceneObject> _pressed;
    std::vector<std::shared_ptr<Graphic>> _waiting;
};

}  // namespace platform
