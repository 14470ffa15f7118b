/*
 * Works out a widget's state from its switch, the count of fingers pressing it and the selection,
 * and tints its graphic to match. The state isn't stored: presses, selection and the switch lead
 * to Refresh, which asks CurrentState anew and lets ShowState move the tint there.
 */
#include "platform/ui/button.hpp"

#include <utility>

namespace platform {

Selectable::State Selectable::CurrentState() const {
    if (!_interactable) return State::Disabled;
    if (_fingers > 0) return State::Pressed;
    return Ui::Current().Selected() == &Owner() ? State::Highlighted : State::Normal;
}

void Selectable::SetInteractable(bool interactable) {
    if (std::exchange(_interactable, interactable) != interactable) Refresh();
}

void Selectable::WhenEnabled() { Refresh(true); }
void Selectable::WhenDisabled() {
    // Forgets presses still held, so that the widget doesn't come back looking pressed.
    _fingers = 0;
    if (_fade) _fade->Complete();
}

void Selectable::WhenPressed(const PointerEvent& event) {
    if (event.Button != PointerButton::Left) return;
    ++_fingers;
    Refresh();
}

void Selectable::WhenReleased(const PointerEvent& event) {
    if (event.Button != PointerButton::Left || _fingers == 0) return;
    --_fingers;
    Refresh();
}

void Selectable::WhenSelected() { Refresh(); }
void Selectable::WhenDeselected() { Refresh(); }

void Selectable::Refresh(bool atOnce) {
    if (IsActive()) ShowState(CurrentState(), atOnce);
}

void Selectable::ShowState(State state, bool atOnce) {
    const Handle<Graphic> graphic = TargetGraphic ? TargetGraphic : Handle(Owner().Get<Graphic>());
    // Ended before the tint is read: the next fade starts from the colour now showing, and no two
    // fades write it.
    if (_fade) std::exchange(_fade, nullptr)->Kill();
    if (!graphic) return;
    // In the order of State, whose value is the index.
    const Color tints[]{Tints.Normal, Tints.Highlighted, Tints.Pressed, Tints.Disabled};
    const Color from = graphic->Tint, to = tints[static_cast<int>(state)];
    if (from == to) return;
    if (atOnce || !(Tints.FadeDuration > 0)) {
        graphic->Tint = to;
        return;
    }
    Tween tween;
    tween.Duration = Tints.FadeDuration;
    tween.Target = graphic;
    tween.Apply = [graphic, from, to](float share) {
        // Returning b itself at the end avoids rounding, so from == to holds when the same state
        // is shown again. Halfway from 1 to 0.78 gives 0.89.
        const auto channel = [share](float a, float b) { return share == 1 ? b : a + (b - a) * share; };
        graphic->Tint = {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), channel(from.a, to.a)};
    };
    _fade = Sequence::Play({std::move(tween)}, nullptr, Sequence::Time::Real);
}

}  // namespace platform
