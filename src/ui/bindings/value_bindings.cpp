/*
 * Formats the property's optional string and passes the result with the force flag to
 * PropertyBinding::ApplyNewValue; without a property nothing happens.
 */
#include "ui/bindings/value_bindings.hpp"

#include "platform/basics/text.hpp"

namespace Dorrik::UIBinding {

void StringBinding::OnChange(bool forceChange) {
    if (!Property) return;
    const std::string text = platform::Format(Format, {Property->GetValue<std::optional<std::string>>()});
    PropertyBinding::ApplyNewValue(*this, text, forceChange, [this](const std::string& shown) { ApplyNewValue(shown); });
}

}  // namespace Dorrik::UIBinding
