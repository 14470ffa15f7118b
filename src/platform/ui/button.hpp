// What the player presses.
#pragma once

#include "platform/basics/delegate.hpp"
#include "platform/ui/ui.hpp"

namespace platform {

// The base of all widgets that take the player's input, and of their common switch.
class Selectable : public Component {
public:
    using Needs = UiRectangle;

    bool Interactable() const { return _interactable; }
    virtual void SetInteractable(bool interactable) { _interactable = interactable; }

    static void Members(auto& self, auto&& v) { v("Interactable", self._interactable); }

private:
    bool _interactable = true;
};

class Button : public Selectable, public ClickHandler {
public:
    Event<> Clicked;

    void WhenClicked(const PointerEvent& event) override {
        if (event.Button == PointerButton::Left && IsActive() && Interactable()) Clicked();
    }
};

}  // namespace platform
