// Bars that show a share from 0 to 1, each in its own way, and a binding of a rectangle's size.
#pragma once

#include <cstdint>

#include "platform/ui/image.hpp"
#include "platform/ui/rect_mask.hpp"
#include "ui/bindings/numeric_bindings.hpp"
#include "ui/bindings/polling_bindings.hpp"

namespace Dorrik::UIBinding::Widgets {

class ProgressBar : public AbstractProgressBar {
public:
    ::Dorrik::UIBinding::BindingDirection BindingDirection() const final {
        return ::Dorrik::UIBinding::BindingDirection::ModelToViewOnly;
    }
    // Limited to 0 and 1.
    void SetValue(float value) final;

protected:
    virtual void Show(float share) = 0;
};

// Moves an anchor: a horizontal bar grows from the left edge of its parent, a vertical one from the upper edge.
class AnchorProgressBar : public ProgressBar {
public:
    platform::Handle<platform::UiRectangle> UiRect;  // its own unless another one is given

    void WhenValidated() override;

    static void Members(auto& self, auto&& v) { ProgressBar::Members(self, v), v("UiRect", self.UiRect); }

protected:
    void Show(float share) override;
};

// Fills an image of the filled kind.
class FillAmountProgressBar : public ProgressBar {
public:
    platform::Handle<platform::Image> Image;  // that of its own object unless another one is given

    void WhenValidated() override;

    static void Members(auto& self, auto&& v) { ProgressBar::Members(self, v), v("Image", self.Image); }

protected:
    void Show(float share) override;
};

// Lets a mask cover what isn't reached yet.
class RectMaskProgressBar : public ProgressBar {
public:
    // Where the bar grows from. The numbers are those of the side that moves: left, bottom, right, top.
    enum class OriginHorizontal : std::int32_t { Left = 2, Right = 0 };
    enum class OriginVertical : std::int32_t { Bottom = 3, Top = 1 };

    platform::Handle<platform::UiRectangle> UiRect;   // that of the mask unless another one is given
    platform::Handle<platform::RectMask> RectMask2D;  // that of its own object unless another one is given

    std::int32_t OriginDirection() const { return originDirection; }
    void SetOriginDirection(std::int32_t direction) {
        originDirection = direction;
        RefreshOriginDirection();
    }
    // An origin that doesn't lie in the bar's direction becomes the left or the bottom.
    void RefreshOriginDirection();

    void WhenValidated() override;

    static void Members(auto& self, auto&& v) {
        ProgressBar::Members(self, v);
        v("UiRect", self.UiRect), v("RectMask2D", self.RectMask2D), v("originDirection", self.originDirection);
    }

protected:
    void Show(float share) override;

private:
    std::int32_t originDirection = 0;
};

class UiRectSizeBinding : public PollingVector2Binding {
public:
    using Needs = platform::UiRectangle;

    platform::Handle<platform::UiRectangle> UiRect;

    void WhenValidated() override;
    platform::Vec2 GetValue() override;

    static void Members(auto& self, auto&& v) {
        PollingVector2Binding::Members(self, v), v("UiRect", self.UiRect, platform::JsonIgnored{});
    }

protected:
    void ApplyNewPollingValue(platform::Vec2 size) override {
        if (UiRect) UiRect->SetSizeDelta(size);
    }
};

}  // namespace Dorrik::UIBinding::Widgets
