/*
 * Sets the canvas scaler's match weight whenever the screen gets another size: 0 keeps the
 * reference width, 1 the height. The static methods read the screen afresh at each call, so they
 * work without a component.
 */
#include "widgets/layout/canvas_scaler_controller.hpp"

#include <cmath>

#include "platform/scene/component_registry.hpp"
#include "platform/ui/canvas_scaler.hpp"

namespace Dorrik {

bool ScreenSizeWatch::Changed() {
    const platform::Resolution& screen = platform::Device::Current().Screen;
    if (screen.Width == 0 || screen.Height == 0) return false;  // before there is a window
    if (screen.Width == _screenWidth && screen.Height == _screenHeight) return false;
    // Remembered as soon as it is reported, so a caller has to act on this answer; the next call
    // says no.
    _screenWidth = screen.Width;
    _screenHeight = screen.Height;
    return true;
}

bool CanvasScalerController::IsMatchWidth() {
    const platform::Vec2 screen = platform::Device::Current().Screen.Size();
    // 1920 x 1080 has a ratio of 1.78 against 2.17, so the width stays 2340 and the height becomes
    // 1316.25, rounded up to 1317. An equal ratio keeps the height.
    return screen.x / screen.y < ReferenceWidth / ReferenceHeight;
}

float CanvasScalerController::ActiveWidth() {
    const platform::Vec2 screen = platform::Device::Current().Screen.Size();
    return IsMatchWidth() ? ReferenceWidth : std::ceil(ReferenceHeight * screen.x / screen.y);
}

float CanvasScalerController::ActiveHeight() {
    const platform::Vec2 screen = platform::Device::Current().Screen.Size();
    return IsMatchWidth() ? std::ceil(ReferenceWidth * screen.y / screen.x) : ReferenceHeight;
}

void CanvasScalerController::EachFrame() {
    if (!_screen.Changed()) return;
    if (auto* const scaler = Owner().Get<platform::CanvasScaler>()) scaler->SetMatchWeight(IsMatchWidth() ? 0 : 1);
}

static const platform::RegisterComponents<CanvasScalerController> registered;

}  // namespace Dorrik
