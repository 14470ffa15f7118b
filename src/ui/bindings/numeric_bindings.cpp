/*
 * Carries a number from the model to an element and back through Min and Max, which may themselves
 * follow the model. ReadEnds runs on binding and again before a value is shown, and both
 * conversions then use the ends it stored. ProgressBarBinding passes the result on to the bar on
 * its own object.
 */
#include "ui/bindings/numeric_bindings.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding {

void CustomBoundsNumericBinding::Binding() {
    NumericBinding::Binding();
    ReadEnds();  // the element's value may be written before the model's is shown
}

void CustomBoundsNumericBinding::ReadEnds() {
    // An end without a property keeps the number set in its field.
    if (MinProperty) Min = MinProperty->GetValue<double>();
    if (MaxProperty) Max = MaxProperty->GetValue<double>();
}

void CustomBoundsNumericBinding::ApplyNewValue(double val) {
    ReadEnds();
    ApplyNewCustomBoundsValue(DataToSlider(val));
}

double CustomBoundsNumericBinding::DataToSlider(double data) const {
    if (!Normalize) return data;
    // Equal ends would mean dividing by zero. With Min 10 and Max 30, a value of 15 gives 5 / 20 =
    // 0.25, and SliderToData turns 0.25 back into 10 + 20 * 0.25 = 15.
    return Max - Min == 0 ? 0 : (data - Min) / (Max - Min);
}

double CustomBoundsNumericBinding::SliderToData(double slider) const {
    if (!Normalize) return slider;
    return Max - Min == 0 ? 0 : Min + (Max - Min) * slider;
}

void ProgressBarBinding::WhenValidated() {
    ProgressBar = Owner().Get<AbstractProgressBar>();
    // The bar's direction replaces whatever was set on the binding; without a bar that setting
    // stays.
    if (ProgressBar) BindingDirection = ProgressBar->BindingDirection();
}

void ProgressBarBinding::ApplyNewCustomBoundsValue(double val) {
    if (ProgressBar) ProgressBar->SetValue(static_cast<float>(val));
}

// CustomBoundsNumericBinding isn't listed: it has a pure virtual method, so no object of it can
// exist.
static const platform::RegisterComponents<ProgressBarBinding> registered;

}  // namespace Dorrik::UIBinding
