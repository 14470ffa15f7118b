#include "ui/bindings/selection_bindings.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding::Widgets {

// After the base, so that the value is shown once more before the slider has its new range.
void UiSliderBinding::Binding() {
    On::Binding();
    Follow(MinProperty, {this, &UiSliderBinding::OnMinChange});
    Follow(MaxProperty, {this, &UiSliderBinding::OnMaxChange});
}

void UiSliderBinding::UnBinding() {
    On::UnBinding();
    Unfollow(MinProperty, {this, &UiSliderBinding::OnMinChange});
    Unfollow(MaxProperty, {this, &UiSliderBinding::OnMaxChange});
}

// A normalised slider keeps its range from 0 to 1.
void UiSliderBinding::OnMinChange(bool) {
    if (Slider && !Normalize) Slider->SetMinValue(MinProperty->GetValue<float>());
}

void UiSliderBinding::OnMaxChange(bool) {
    if (Slider && !Normalize) Slider->SetMaxValue(MaxProperty->GetValue<float>());
}

static const platform::RegisterComponents<UiToggleBinding, UiDropdownBinding, UiSliderBinding,
                                          UiScrollRectNormalizedPositionBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
