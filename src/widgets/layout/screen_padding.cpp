/*
 * Moves the edges of listed rectangles away from the notch. WhenCreated saves the layout of each
 * one, and every later pass starts from that saved state, so insets don't add up however often
 * they are applied. Passes are started by enabling, by a change of the displays and by a turn of
 * the device, which EachFrame notices.
 */
#include "widgets/layout/screen_padding.hpp"

#include <cmath>

#include "platform/scene/component_registry.hpp"
#include "startup/app_settings.hpp"
#include "widgets/layout/screen_padding_helper.hpp"

namespace Dorrik::ScreenHelper {

using platform::Device;
using platform::ScreenOrientation;
using platform::Vec2;

// Has to run while the rectangle still stands as it was made; insets already applied would become
// part of the saved layout.
void PaddingData::Init() {
    if (!rectTf) return;
    tfSizeDelta = rectTf->SizeDelta();
    orgPos = rectTf->AnchoredPosition();
    orgAnchorMin = rectTf->AnchorMin();
    orgAnchorMax = rectTf->AnchorMax();
}

void PaddingData::Reset() const {
    if (!rectTf) return;
    rectTf->SetSizeDelta(tfSizeDelta);
    rectTf->SetAnchoredPosition(orgPos);
    rectTf->SetAnchorMin(orgAnchorMin);
    rectTf->SetAnchorMax(orgAnchorMax);
}

void PaddingData::PaddingSet(const ScreenInsets& orgPadding) const {
    if (!rectTf) return;
    // Before the check of the orientation, so that a device turned upright gets the plain layout
    // back.
    Reset();
    const ScreenOrientation orientation = Device::Current().Orientation;
    const bool turned = orientation == ScreenOrientation::LandscapeRight;  // the notch is on the other side
    if (!turned && orientation != ScreenOrientation::LandscapeLeft) return;

    // The sides are bits: a mode of 5 is left and top.
    const auto has = [&](PaddingMode side) { return (static_cast<int>(orgMode) & static_cast<int>(side)) != 0; };
    const auto inset = [&](PaddingMode side, std::int32_t amount) { return has(side) ? static_cast<float>(amount) : 0; };
    const float sign = invert ? -1 : 1;
    // How far each side moves. Inwards is up and to the right for the lower left corner, and the other way for the upper right one.
    float left = sign * inset(PaddingMode::Left, turned ? orgPadding.right : orgPadding.left);
    // Insets are given for LandscapeLeft. With 80 on the left and 0 on the right, LandscapeRight
    // moves the right edge by -80 and leaves the left one.
    float right = -sign * inset(PaddingMode::Right, turned ? orgPadding.left : orgPadding.right);
    float top = -inset(PaddingMode::Top, orgPadding.top);
    float bottom = inset(PaddingMode::Bottom, orgPadding.bottom);

    // What has a fixed size moves as a whole.
    if (std::abs(orgAnchorMax.x - orgAnchorMin.x) < 0.01f) {
        // Anchors that coincide mean a fixed width, so both edges take the same step: a left inset
        // of 80 shifts the whole by 80, where a stretched rectangle would get 80 narrower. If both
        // sides are set, left decides.
        if (has(PaddingMode::Left)) right = left;
        else if (has(PaddingMode::Right)) left = right;
    }
    if (std::abs(orgAnchorMax.y - orgAnchorMin.y) < 0.01f) {
        // Here the top decides if both are set.
        if (has(PaddingMode::Top)) bottom = top;
        else if (has(PaddingMode::Bottom)) top = bottom;
    }
    // Both corners are read before either is written, so the second doesn't build on the result of
    // the first.
    const Vec2 min = rectTf->OffsetMin() + Vec2{left, bottom}, max = rectTf->OffsetMax() + Vec2{right, top};
    rectTf->SetOffsetMin(min);
    rectTf->SetOffsetMax(max);
}

void ScreenPadding::PaddingSet() {
    const bool isFringeScreen = ScreenPaddingHelper::IsFringeScreen();
    for (const PaddingData& data : posList)
        if (isFringeScreen) data.PaddingSet(padding);
        else data.Reset();
}

void ScreenPadding::WhenCreated() {
    _deviceOrientation = Device::Current().Orientation;
    for (PaddingData& data : posList) data.Init();
}

void ScreenPadding::WhenEnabled() {
    AppSettings::OnDisplaysUpdated.Add({this, &ScreenPadding::PaddingSet});
    PaddingSet();  // last: the device may fail to answer
}

// Has to name the same object and method as the Add in WhenEnabled.
void ScreenPadding::WhenDisabled() { AppSettings::OnDisplaysUpdated.Remove({this, &ScreenPadding::PaddingSet}); }

void ScreenPadding::EachFrame() {
    const ScreenOrientation orientation = Device::Current().Orientation;
    if (orientation == _deviceOrientation) return;
    // Stored before the insets are applied, so one turn leads to one pass.
    _deviceOrientation = orientation;
    PaddingSet();
}

static const platform::RegisterComponents<ScreenPadding> registered;

}  // namespace Dorrik::ScreenHelper
