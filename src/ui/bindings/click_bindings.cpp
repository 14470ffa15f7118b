/*
 * Runs the actions of click bindings, the single ones if Accept lets the click through, the double
 * one by the time between two clicks.
 */
#include "ui/bindings/click_bindings.hpp"

#include <utility>

#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::UIBinding::Widgets {

template <class Base>
float ClickBinding<Base>::Now() {
    return static_cast<float>(platform::World::Current().Clock.UnscaledTime);
}

// An action may end its own binding, so each runs from a copy.

void UiOnClickBinding::OnClick() {
    const auto action = Action;
    if (Accept(ClickInterval, SoundAction)) action();
}

void UiOnClickParamsBinding::OnClick() {
    const auto action = Action;
    if (!Accept(ClickInterval, SoundAction)) return;
    try {
        // An error in the action or its arguments is logged and goes no further.
        action(GetArgs());
    } catch (...) { platform::Console::Exception(std::current_exception(), &Owner()); }
}

void UiDoubleClickBinding::OnClick() {
    const auto action = Action;
    if (ClickDuration <= 0) return action();
    // With a ClickDuration of 0.3, clicks at 10.0 and 10.2 run the action. Clearing the time
    // afterwards makes a third at 10.3 begin a new pair.
    if (Now() - std::exchange(_lastClickTime, Now()) >= ClickDuration) return;
    action();
    _lastClickTime = 0;
}

static const platform::RegisterComponents<UiOnClickBinding, UiClickItemBinding, UiOnClickParamsBinding, UiDoubleClickBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
