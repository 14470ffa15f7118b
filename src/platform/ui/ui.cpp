#include "platform/ui/ui.hpp"

#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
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

// So far, in pixels of the screen, a finger may slip and still press.
constexpr float slip = 10;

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

void Ui::Press(SceneObject* hit, const PointerEvent& event) {
    _pressed = Nearest<PressHandler>(hit);
    _clicked = Nearest<ClickHandler>(hit);
    _dragged = Nearest<DragHandler>(hit);
    _pressedAt = event.Position;
    _drags = false;
    if (event.Button == PointerButton::Left) Select(Nearest<PressHandler, ClickHandler>(hit));
    Tell(_pressed, &PressHandler::WhenPressed, event);
}

void Ui::Move(const PointerEvent& event) {
    PointerPosition = event.Position;
    if (!_dragged) return;
    const Vec2 way = event.Position - _pressedAt;
    if (!_drags) {
        if (way.x * way.x + way.y * way.y <= slip * slip) return;
        _drags = true;
        if (_dragged != _clicked) _clicked = nullptr;
        Tell(_dragged, &DragHandler::WhenDragBegins, event);
    }
    Tell(_dragged, &DragHandler::WhenDragged, event);
}

void Ui::Release(SceneObject* hit, const PointerEvent& event) {
    const Handle<SceneObject> clicked = std::exchange(_clicked, nullptr), dragged = std::exchange(_dragged, nullptr);
    Tell(std::exchange(_pressed, nullptr), &PressHandler::WhenReleased, event);
    if (clicked && clicked == Nearest<ClickHandler>(hit)) Tell(clicked, &ClickHandler::WhenClicked, event);
    if (std::exchange(_drags, false)) Tell(dragged, &DragHandler::WhenDragEnds, event);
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
        turn.Target->_waits &= static_cast<unsigned char>(~bit);
        turn.Target->_done |= bit;
        if (!turn.Owner->IsActive()) continue;
        try {
            turn.Target->Rebuild(stage);
        } catch (...) { Console::Exception(std::current_exception(), turn.Owner.get()); }
    }
    for (const Turn& turn : waiting) turn.Target->_done &= static_cast<unsigned char>(~bit);
    waiting = std::move(again);
}

}  // namespace platform
