/*
 * Shows a share by moving an anchor, filling an image or padding a mask, and binds a rectangle's
 * size to the model. ProgressBar::SetValue limits and stores the value, then calls the Show of the
 * bar at hand. WhenValidated looks for the handles that weren't given, and a Show that still lacks
 * one leaves the widget as it is.
 */
#include "ui/bindings/progress_bars.hpp"

#include <algorithm>

#include "platform/basics/errors.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding::Widgets {

using platform::UiRectangle;
using platform::Vec2;
using platform::Vec4;

namespace {

// Null if the object's transform is of another kind, so callers have to check the result.
UiRectangle* RectangleOf(const platform::SceneObject& object) { return dynamic_cast<UiRectangle*>(&object.Transform()); }

}  // namespace

void ProgressBar::SetValue(float value) {
    // Stored after limiting, so Value() returns what is shown: 1.3 is kept as 1.
    _value = std::clamp(value, 0.0f, 1.0f);
    Show(_value);
}

void AnchorProgressBar::WhenValidated() {
    if (!UiRect) UiRect = RectangleOf(Owner());
}

void AnchorProgressBar::Show(float share) {
    if (!UiRect) return;
    const bool isHorizontal = Direction == ProgressBarDirection::Horizontal;
    // Both anchors are read before either is set, so the coordinates that are carried over are the
    // old ones.
    const Vec2 min = UiRect->AnchorMin(), max = UiRect->AnchorMax();
    UiRect->SetAnchorMax(isHorizontal ? Vec2{share, max.y} : max);
    // The vertical bar moves its lower anchor: a share of 0.25 puts it at 0.75, and the upper one
    // stays.
    UiRect->SetAnchorMin(isHorizontal ? Vec2{} : Vec2{min.x, 1 - share});
}

void FillAmountProgressBar::WhenValidated() {
    if (!Image) Image = Owner().Get<platform::Image>();
}

void FillAmountProgressBar::Show(float share) {
    if (Image && Image->Kind() == platform::ImageKind::Filled) Image->SetFillAmount(share);
}

void RectMaskProgressBar::WhenValidated() {
    if (!RectMask2D) RectMask2D = Owner().Get<platform::RectMask>();
    // Has to follow the search for the mask, because the rectangle is taken from the mask's
    // object, which may be another than this one.
    if (!UiRect && RectMask2D) UiRect = RectangleOf(RectMask2D->Owner());
}

// A horizontal bar with origin 1 gets 2, a vertical one with origin 2 gets 3. Numbers outside 0 to
// 3 pass through unchanged and are left for Show to reject.
void RectMaskProgressBar::RefreshOriginDirection() {
    const bool isHorizontal = Direction == ProgressBarDirection::Horizontal;
    const bool isSide = originDirection == 0 || originDirection == 2;
    const bool isTopOrBottom = originDirection == 1 || originDirection == 3;
    if (isHorizontal && isTopOrBottom) originDirection = static_cast<std::int32_t>(OriginHorizontal::Left);
    if (!isHorizontal && isSide) originDirection = static_cast<std::int32_t>(OriginVertical::Bottom);
}

void RectMaskProgressBar::Show(float share) {
    static constexpr float Vec4::*sides[] = {&Vec4::x, &Vec4::y, &Vec4::z, &Vec4::w};
    // Checked first because the number is the index into sides, which has four entries.
    if (originDirection < 0 || originDirection > 3) throw platform::ArgumentOutOfRangeError("OriginDirection", originDirection);
    if (!UiRect || !RectMask2D) return;
    const Vec2 size = UiRect->Size();
    // Clears all sides, since an earlier origin may have left its padding on another one.
    RectMask2D->Padding = {};
    // The padding is the part not yet reached: at a width of 200, a share of 0.25 and origin 2,
    // the right side gets 150 and 50 stay visible on the left.
    RectMask2D->Padding.*sides[originDirection] = (Direction == ProgressBarDirection::Horizontal ? size.x : size.y) * (1 - share);
}

void UiRectSizeBinding::WhenValidated() {
    PollingVector2Binding::WhenValidated();
    UiRect = RectangleOf(Owner());
}

Vec2 UiRectSizeBinding::GetValue() {
    // Searched for here as well, so that a read before WhenValidated finds the rectangle too.
    // Without one the size reads as zero.
    if (!UiRect) UiRect = RectangleOf(Owner());
    return UiRect ? UiRect->SizeDelta() : Vec2{};
}

static const platform::RegisterComponents<AnchorProgressBar, FillAmountProgressBar, RectMaskProgressBar, UiRectSizeBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
