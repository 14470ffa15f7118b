// Bindings of the widgets with which the player chooses a value. They write it into the model too.
#pragma once

#include "ui/bindings/boolean_bindings.hpp"
#include "ui/bindings/polling_bindings.hpp"
#include "ui/bindings/value_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

// The player's choice goes into the model as it is, whatever CheckType and Invert make of the model's value.
class UiToggleBinding : public ExchangeWith<BooleanBinding, HasToggle, bool> {
public:
    void WhenValidated() override {
        ExchangeWith::WhenValidated();
        BindingDirection = ::Dorrik::UIBinding::BindingDirection::TwoWay;
    }
    bool GetValue() override { return IsThere(Toggle, "Toggle Is Null") ? Toggle->IsOn() : BooleanBinding::GetValue(); }

protected:
    void ApplyNewValue(bool val) override {
        if (!IsThere(Toggle, "Toggle Is Null")) return;
        const platform::FlagScope writing(IsValueChangeFromMode);
        Toggle->SetIsOn(val);
    }
};

// Reports the player's choice whatever its direction says.
class UiDropdownBinding : public ExchangeWith<IntBinding, HasDropdown, std::int32_t> {
protected:
    void ApplyNewValue(std::int32_t index) override {
        if (!Dropdown) return;
        const platform::FlagScope writing(IsValueChangeFromMode);
        Dropdown->SetValue(index);
    }
};

// A slider of whole numbers shows the model's value as it is, any other one its share of the way from Min to Max.
class UiSliderBinding : public On<PollingCustomBoundsNumericBinding, HasSlider> {
public:
    void WhenValidated() override {
        On::WhenValidated();
        if (Slider) Normalize = !Slider->WholeNumbers();
    }
    double GetValue() override { return Slider ? Slider->Value() : 0; }

protected:
    void Binding() override;
    void UnBinding() override;
    void ApplyNewPollingCustomBoundsValue(double val) override {
        if (Slider) Slider->SetValue(static_cast<float>(val));
    }

private:
    void OnMinChange(bool forceChange);
    void OnMaxChange(bool forceChange);
};

// Which part of the content is seen, from 0 to 1.
class UiScrollRectNormalizedPositionBinding : public On<PollingNumericBinding, HasScrollRect> {
public:
    bool Horizontal = true;

    double GetValue() override {
        if (!ScrollRect) return 0;
        return Horizontal ? ScrollRect->HorizontalPosition() : ScrollRect->VerticalPosition();
    }

    static void Members(auto& self, auto&& v) { On::Members(self, v), v("Horizontal", self.Horizontal); }

protected:
    void ApplyNewPollingValue(double val) override {
        if (!IsThere(ScrollRect, "ScrollRect Is Null")) return;
        if (Horizontal) ScrollRect->SetHorizontalPosition(static_cast<float>(val));
        else ScrollRect->SetVerticalPosition(static_cast<float>(val));
    }
};

}  // namespace Dorrik::UIBinding::Widgets
