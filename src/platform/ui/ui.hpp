// What the whole user interface shares: which object is selected, where input goes, and what is rebuilt before a frame is drawn.
#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/ui/handlers.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

// In this order, all that wait for one stage before the next begins. Overlays depend on what others have drawn.
enum class RebuildStage { Layout, Vertices, Material, Overlay };

// A component that is this too can ask for its turn in a stage.
class Rebuildable {
public:
    virtual ~Rebuildable() = default;

protected:
    virtual void Rebuild(RebuildStage stage) = 0;

private:
    friend class Ui;
    unsigned char _waits = 0, _done = 0;  // a bit for each stage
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
    // Tells the object before, and then the new one.
    void Select(SceneObject* object);

    // A finger went down, and up again, on this object; null is beside everything. What handles a press or click of the left button
    // is selected at once. It is clicked when both happened on it and nothing else was dragged meanwhile.
    void Press(SceneObject* hit, const PointerEvent& event = {});
    void Release(SceneObject* hit, const PointerEvent& event = {});
    void Click(SceneObject& hit, const PointerEvent& event = {}) {
        Press(&hit, event);
        Release(&hit, event);
    }
    // The finger is now here. A drag begins once it has left the place of the press, and is seen through the camera of that.
    void Move(PointerEvent event);
    // The player confirms what is selected.
    void Submit();

    // For the selected object, in this frame. What nobody takes is forgotten.
    void Type(KeyEvent key) { _typed.push_back(std::move(key)); }
    void Type(std::string_view text);
    const platform::Composition& Composition() const { return _composition; }
    // The composed text changed: a key without a character tells the selected object.
    void Compose(std::string text);
    void SetCompositionMode(Composition::Mode mode) { _composition.Wanted = mode; }
    void SetCompositionCursor(Vec2 position) { _composition.CursorPosition = position; }

    // The component's Rebuild is called for the stage in this frame, or in the next one when it has had that turn already: two
    // that ask for each other don't hold the frame up. Layouts get a few turns, to settle what they change for each other. It isn't
    // called while the component is not active.
    template <class T>
    void Ask(T& component, RebuildStage stage) {
        Ask(component, component, stage);
    }

private:
    struct Turn {
        std::shared_ptr<Component> Owner;
        Rebuildable* Target;
    };
    void Ask(Component& component, Rebuildable& target, RebuildStage stage);
    void Draw();
    void Rebuild(RebuildStage stage);

    // A finger that is down, or a button of the mouse, and who handles what it began.
    struct Held {
        PointerEvent Began;
        Vec2 Position;  // where it is now
        Handle<SceneObject> Pressed, Clicked, Dragged;
        bool Drags = false;
    };
    std::vector<Held>::iterator HeldBy(const PointerEvent& event);

    Handle<SceneObject> _selected;
    std::vector<Held> _held;  // the earliest first
    std::vector<KeyEvent> _typed;
    platform::Composition _composition;
    std::array<std::vector<Turn>, 4> _waiting;
};

}  // namespace platform
