/*
 * Derives a canvas's scale factor from the screen size and a reference size. The setters apply a
 * change at once only on an active component; otherwise Scale picks it up when enabled.
 */
#include "platform/ui/canvas_scaler.hpp"

#include <algorithm>
#include <cmath>

#include "platform/device/device.hpp"

namespace platform {

void CanvasScaler::SetReferenceSize(Vec2 size) {
    _referenceSize = size;
    if (IsActive()) Scale();
}

void CanvasScaler::SetMatchWeight(float weight) {
    _matchWeight = std::clamp(weight, 0.0f, 1.0f);
    if (IsActive()) Scale();
}

void CanvasScaler::Scale() {
    const Resolution& screen = Device::Current().Screen;
    auto* const canvas = Owner().Get<Canvas>();
    if (!canvas || screen.Width <= 0 || screen.Height <= 0 || !(_referenceSize.x > 0 && _referenceSize.y > 0)) return;
    // With a reference of 800 by 600, a screen of 1600 by 600 gives 2 and 1; weight 0.5 makes that
    // about 1.41.
    const float byWidth = static_cast<float>(screen.Width) / _referenceSize.x,
                byHeight = static_cast<float>(screen.Height) / _referenceSize.y;
    // In powers, so that twice and half as large are equally far from 1. The ends are exact.
    const float factor = std::pow(byWidth, 1 - _matchWeight) * std::pow(byHeight, _matchWeight);
    // Scale runs each frame, so an unchanged factor is not set again.
    if (factor != canvas->ScaleFactor()) canvas->SetScaleFactor(factor);
}

}  // namespace platform
