/*
 * Translates the two texts of UiActiveTextBinding and shows the one that fits the value, and
 * registers the components declared in the header.
 */
#include "ui/bindings/state_bindings.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding::Widgets {

void UiActiveTextBinding::Localize() {
    const auto localize = [](std::string& localized, const std::string& text) {
        // Empty stands for not yet translated, so calls after the first cost little. A text whose
        // translation is itself empty is looked up again each time.
        if (localized.empty()) localized = TextBinding::LocalizeFormat(text, TextBinding::I18NModifier);
    };
    localize(_localizedActiveText, ActiveText);
    localize(_localizedDeactiveText, DeactiveText);
}

void UiActiveTextBinding::ApplyNewValue(bool val) {
    if (!IsThere(Label, "Label Is Null")) return;
    // Needed for a value that arrives before WhenCreated has run; otherwise the label would get an
    // empty text.
    Localize();
    Label->SetText(val ? _localizedActiveText : _localizedDeactiveText);
}

static const platform::RegisterComponents<
    UiActiveAlphaBinding, UiActiveAnchorPositionBinding, UiActiveColorBinding, UiActiveGraphicAlphaBinding, UiGraphicAlphaBinding,
    UiActiveTextBinding, UiButtonColorInteractableBinding, UiInteractableBinding, UiVisibleBinding, UiCanvasGroupAlphaBinding,
    UiColorBinding, UiIndexActiveColorBinding, UiIndexActiveTextBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
