// What the player presses.
#pragma once

#include <memory>

#include "platform/basics/delegate.hpp"
#include "platform/scene/tween.hpp"
#include "platform/ui/graphic.hpp"

namespace platform {

// How a widget shows what can be done with it.
struct StateTints {
    Color Normal = Color::White();
    Color Highlighted{0.96f, 0.96f, 0.96f, 1};
    Color Pressed{0.78f, 0.78f, 0.78f, 1};
    Color Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float FadeDuration = 0.1f;  // in seconds
    static void Members(auto& self, auto&& v) {
        v("Normal", self.Normal), v("Highlighted", self.Highlighted), v("Pressed", self.Pressed);
        v("Disabled", self.Disabled), v("FadeDuration", self.FadeDuration);
    }
};

// The base of all widgets that take the player's input, and of their common switch.
class Selectable : public Component, public PressHandler, public SelectHandler {
public:
    using Needs = UiRectangle;

    enum class State { Normal, Highlighted, Pressed, Disabled };  // highlighted while it is selected

    Handle<Graphic> TargetGraphic;  // is tinted; by default the one on the same object
    StateTints Tints;

    bool Interactable() const { return _interactable; }
    virtual void SetInteractable(bool interactable);

    State CurrentState() const;

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenPressed(const PointerEvent& event) override;
    void WhenReleased(const PointerEvent& event) override;
    void WhenSelected() override;
    void WhenDeselected() override;

    static void Members(auto& self, auto&& v) {
        v("Interactable", self._interactable), v("TargetGraphic", self.TargetGraphic), v("Tints", self.Tints);
    }

protected:
    // Fades the target to the state's tint; at once when the widget just appears.
    virtual void ShowState(State state, bool atOnce);

private:
    void Refresh(bool atOnce = false);

    bool _interactable = true;
    int _fingers = 0;  // that press it
    std::shared_ptr<Sequence> _fade;
};

class Button : public Selectable, public ClickHandler {
public:
    Event<> Clicked;

    void WhenClicked(const PointerEvent& event) override {
        if (event.Button == PointerButton::Left && IsActive() && Interactable()) Clicked();
    }
};

}  // namespace platform
