/*
 * Registers the six text and input bindings as components, through a static object constructed
 * when the program starts.
 */
#include "ui/widgets/text_bindings.hpp"

#include "platform/templates.hpp"

namespace Dorrik::UIBinding::Widgets {

static const platform::RegisterComponents<UiTextBinding, UiLocalizeBinding, UiMultiTextBinding, UiInputBinding,
                                          UiInputCharacterLimitBinding, UiInputPlaceholderBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
