/*
 * Passes a click to the common button first and then calls the shared sound function, if one is
 * set.
 */
#include "widgets/pictures/plain_widgets.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

void CustomButton::WhenClicked(const platform::PointerEvent& event) {
    Button::WhenClicked(event);
    if (OnPlaySound) OnPlaySound();
}

static const platform::RegisterComponents<CustomButton, CustomImage, CustomRawImage, EmptyGraphic> registered;

}  // namespace Dorrik::CustomUI
