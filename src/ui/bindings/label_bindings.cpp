/*
 * Registers the label and input field bindings as scene components while the program's static
 * objects are being constructed.
 */
#include "ui/bindings/label_bindings.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding::Widgets {

static const platform::RegisterComponents<UiTextBinding, UiLocalizeBinding, UiMultiTextBinding, UiInputBinding,
                                          UiInputCharacterLimitBinding, UiInputPlaceholderBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
