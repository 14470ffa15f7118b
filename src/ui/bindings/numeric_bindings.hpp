// Bindings that map the model's number between two ends onto the range from 0 to 1 that sliders and bars have, and back.
#pragma once

#include <memory>
#include <string>

#include "enums/UIBinding/ProgressBarDirection.hpp"
#include "ui/bindings/value_bindings.hpp"

namespace Dorrik::UIBinding {

class CustomBoundsNumericBinding : public NumericBinding {
public:
    // The ends. Where a model member is named or assigned for one, it follows that member.
    std::string MaxPath, MinPath;
    std::shared_ptr<::Dorrik::UIBinding::Property<>> MaxProperty, MinProperty;
    double Max = 1, Min = 0;
    bool Normalize = true;  // without it, values pass unchanged

    // Neither of them clamps.
    double DataToSlider(double data) const;
    double SliderToData(double slider) const;

    static void Members(auto& self, auto&& v) {
        NumericBinding::Members(self, v);
        v("MaxPath", self.MaxPath), v("MinPath", self.MinPath), v("Max", self.Max), v("Min", self.Min);
        v("Normalize", self.Normalize);
    }

protected:
    std::vector<FurtherValue> FurtherValues() override { return {{MinPath, MinProperty}, {MaxPath, MaxProperty}}; }
    void Binding() override;
    void ApplyNewValue(double val) override;
    // Writes the element's value into the model.
    virtual void SetCustomBoundsNumericValue(double val) { SetValue(SliderToData(val)); }
    virtual void ApplyNewCustomBoundsValue(double val) = 0;  // show a mapped value

private:
    void ReadEnds();
};

// Shows a value from 0 to 1.
class AbstractProgressBar : public platform::Component {
public:
    ProgressBarDirection Direction = ProgressBarDirection::Horizontal;

    virtual float Value() const { return _value; }
    virtual void SetValue(float /*value*/) {}
    // Which a ProgressBarBinding on the same object takes.
    virtual ::Dorrik::UIBinding::BindingDirection BindingDirection() const = 0;

    static void Members(auto& self, auto&& v) { v("Direction", self.Direction); }

protected:
    float _value = 0;
};

class ProgressBarBinding : public CustomBoundsNumericBinding {
public:
    platform::Handle<AbstractProgressBar> ProgressBar;  // the one on its own object

    void WhenValidated() override;

    static void Members(auto& self, auto&& v) {
        CustomBoundsNumericBinding::Members(self, v), v("ProgressBar", self.ProgressBar, platform::JsonIgnored{});
    }

protected:
    void ApplyNewCustomBoundsValue(double val) override;
};

}  // namespace Dorrik::UIBinding
