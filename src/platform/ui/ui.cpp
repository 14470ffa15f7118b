/*
 * Leads input to the handlers in the object tree and runs the queues of rebuilds before a frame is
 * drawn. Press looks up the handlers from the object that was hit and keeps them in _held; Move
 * and Release find that entry by finger and button. Typed keys gather until Draw hands them to the
 * selected object, ahead of the rebuilds, so that what they change can still be laid out in the
 * same frame.
 */
#include "platform/ui/ui.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace platform {

namespace {

// The component as a handler, while it is active.
template <class Handler>
Handler* As(Component& component) {
    return component.IsActive() ? CastTo<Handler>(&component) : nullptr;
}

// This object or the nearest one above with one of these handlers.
template <class... Handler>
SceneObject* Nearest(SceneObject* object) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if ((As<Handler>(*component) || ...)) return object;
    return nullptr;
}

// The components are copied first, since a handler may add or remove some or destroy the object.
// Whether one is active is asked just before its call, and one that throws is logged without
// keeping the rest from being told.
template <class Handler, class... Parameters, class... Arguments>
void Tell(const Handle<SceneObject>& object, void (Handler::*what)(Parameters...), const Arguments&... arguments) {
    if (!object) return;
    const std::vector<std::shared_ptr<Component>> components(object->Components().begin(), object->Components().end());
    for (const auto& component : components) {
        try {
            if (Handler* const handler = As<Handler>(*component)) (handler->*what)(arguments...);
        } catch (...) { Console::Exception(std::current_exception(), component.get()); }
    }
}

// So far, in pixels of the screen, a finger may slip and still press: a twentieth of an inch, where that is more than 10.
float Slip() { return std::max(10.0f, Device::Current().Dpi / 20); }

// A component gets at most one turn in a round, so one that asks again in every turn is laid out 4
// times in a frame and then waits for the next.
constexpr int layoutRounds = 4;

}  // namespace

Ui::Ui() { World::Current().Drawing.Add({this, &Ui::Draw}); }

Ui& Ui::Current() { return World::Current().Part<Ui>(); }

void Ui::Select(SceneObject* object) {
    if (_selected == object) return;
    const Handle<SceneObject> before = std::exchange(_selected, object), now = _selected;
    Tell(before, &SelectHandler::WhenDeselected);
    if (_selected == now) Tell(now, &SelectHandler::WhenSelected);  // the one before may have chosen another
}

std::vector<Ui::Held>::iterator Ui::HeldBy(const PointerEvent& event) {
    return std::ranges::find_if(
        _held, [&](const Held& held) { return held.Began.Finger == event.Finger && held.Began.Button == event.Button; });
}

void Ui::Press(SceneObject* hit, const PointerEvent& event) {
    if (HeldBy(event) != _held.end()) Release(nullptr, event);  // the device has lost the end of that press
    const Handle<SceneObject> pressed = Nearest<PressHandler>(hit);
    // The three may be different objects: a click can go to a small one and the drag to a list
    // around it.
    _held.push_back({event, event.Position, pressed, Nearest<ClickHandler>(hit), Nearest<DragHandler>(hit)});
    if (event.Button == PointerButton::Left) Select(Nearest<PressHandler, ClickHandler>(hit));
    Tell(pressed, &PressHandler::WhenPressed, event);
}

void Ui::Move(PointerEvent event) {
    for (Held& each : _held)
        if (each.Began.Finger == event.Finger) each.Position = event.Position;
    PointerPosition = _held.empty() ? event.Position : _held.front().Position;
    const auto held = HeldBy(event);
    if (held == _held.end() || !held->Dragged) return;
    event.Camera = held->Began.Camera;
    // A copy, because a handler may press or release and so change _held; the iterator isn't used
    // after the first Tell.
    const Handle<SceneObject> dragged = held->Dragged;
    if (!held->Drags) {
        const Vec2 way = event.Position - held->Began.Position;
        // The way is measured from the press, not from the last move. At 326 dots an inch the
        // finger may slip 16.3 pixels; at 160 a twentieth is only 8, so 10 counts.
        if (std::hypot(way.x, way.y) <= Slip()) return;
        if (dragged != held->Clicked) held->Clicked = nullptr;
        // Another finger drags this object already. The test runs again on later moves, so this
        // finger can take over once the other is up.
        if (std::ranges::any_of(_held, [&](const Held& other) { return other.Drags && other.Dragged == dragged; })) return;
        held->Drags = true;
        Tell(dragged, &DragHandler::WhenDragBegins, event);
    }
    Tell(dragged, &DragHandler::WhenDragged, event);
}

void Ui::Release(SceneObject* hit, const PointerEvent& event) {
    const auto found = HeldBy(event);
    if (found == _held.end()) return;
    // Copied and taken out before anybody is told, so that a handler that releases the same finger
    // and button again finds nothing.
    const Held held = *found;
    _held.erase(found);
    if (!_held.empty()) PointerPosition = _held.front().Position;
    Tell(held.Pressed, &PressHandler::WhenReleased, event);
    if (held.Clicked && held.Clicked == Nearest<ClickHandler>(hit)) Tell(held.Clicked, &ClickHandler::WhenClicked, event);
    if (held.Drags) Tell(held.Dragged, &DragHandler::WhenDragEnds, event);
}

void Ui::Submit() { Tell(_selected, &SubmitHandler::WhenSubmitted); }

void Ui::Type(std::string_view text) {
    for (const char16_t unit : ToUtf16(text)) {
        KeyEvent key;
        key.Character = unit;
        Type(std::move(key));
    }
}

void Ui::Compose(std::string text) {
    _composition.Text = std::move(text);
    Type(KeyEvent{});
}

void Ui::Ask(Component& component, Rebuildable& target, RebuildStage stage) {
    const auto bit = static_cast<unsigned char>(1 << static_cast<int>(stage));
    if (target._waits & bit) return;
    target._waits |= bit;
    _waiting[static_cast<std::size_t>(stage)].push_back(
        {std::static_pointer_cast<Component>(component.shared_from_this()), &target});
}

void Ui::Draw() {
    if (!_typed.empty()) {
        const std::vector<KeyEvent> typed = std::exchange(_typed, {});
        Tell(_selected, &KeyHandler::WhenTyped, std::span(typed));
    }
    for (int round = 0; round < layoutRounds; ++round) Rebuild(RebuildStage::Layout);
    for (const RebuildStage stage : {RebuildStage::Vertices, RebuildStage::Material, RebuildStage::Overlay}) Rebuild(stage);
}

void Ui::Rebuild(RebuildStage stage) {
    std::vector<Turn>& waiting = _waiting[static_cast<std::size_t>(stage)];
    if (waiting.empty()) return;
    const auto bit = static_cast<unsigned char>(1 << static_cast<int>(stage));
    std::vector<Turn> again;
    for (std::size_t i = 0; i < waiting.size(); ++i) {  // it grows meanwhile
        const Turn turn = waiting[i];
        if (turn.Target->_done & bit) {
            again.push_back(turn);
            continue;
        }
        // Cleared before the call, so that Rebuild may ask for itself again. That turn is
        // appended, the loop meets it with _done set, and it is kept for the next run of the
        // stage.
        turn.Target->_waits &= static_cast<unsigned char>(~bit);
        turn.Target->_done |= bit;
        // The turn is used up all the same; a component that becomes active later has to ask
        // again.
        if (!turn.Owner->IsActive()) continue;
        try {
            turn.Target->Rebuild(stage);
        } catch (...) { Console::Exception(std::current_exception(), turn.Owner.get()); }
    }
    for (const Turn& turn : waiting) turn.Target->_done &= static_cast<unsigned char>(~bit);
    waiting = std::move(again);
}

}  // namespace platform
