/*
 * Turns a screen canvas into one that stands before a perspective camera. PutIntoWorld marks the
 * canvas early and notes the screen size; EachFrame then calls ForceWorldMode, which returns
 * without effect until there are a camera and usable sizes, and does its work once. Without
 * ForceWorldRend or a canvas, everything is left to the base class.
 */
#include "widgets/layout/custom_canvas_scaler.hpp"

#include <cmath>
#include <numbers>

#include "platform/device/device.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/layers.hpp"

namespace Dorrik::CustomUI {

using platform::Camera;
using platform::Canvas;
using platform::Vec2;

namespace {

// As a new camera, but for what the interface needs. It keeps its place among the cameras, or the scene might be drawn over it.
void MakePerspective(Camera& camera) {
    const Camera fresh;
    camera.Orthographic = false;
    camera.OrthographicSize = fresh.OrthographicSize;
    camera.NearClipPlane = fresh.NearClipPlane;
    camera.ViewRect = fresh.ViewRect;
    camera.LayerCullDistances = fresh.LayerCullDistances;
    camera.ClearFlags = platform::CameraClear::Depth;
    camera.FieldOfView = 60;
    camera.FarClipPlane = 500;
    // A negative number means there is no such layer; the mask then stays, as a shift by it would
    // be undefined.
    if (const std::int32_t layer = platform::Layers::NumberOf("UI"); layer >= 0)
        camera.CullingMask = static_cast<std::int32_t>(1u << layer);
}

}  // namespace

void CustomCanvasScaler::PutIntoWorld() {
    // Runs on validation and on creation, and a size that is already known stays.
    if (_ScreenSize == Vec2{}) _ScreenSize = platform::Device::Current().Screen.Size();
    if (auto* const canvas = Owner().Get<Canvas>(); canvas && ForceWorldRend) canvas->IsInWorld = true;
}

bool CustomCanvasScaler::StandsInWorld() const {
    const auto* const canvas = Owner().Get<Canvas>();
    return ForceWorldRend && canvas && canvas->IsInWorld;
}

void CustomCanvasScaler::Scale() {
    if (!StandsInWorld()) CanvasScaler::Scale();
}

void CustomCanvasScaler::EachFrame() { StandsInWorld() ? ForceWorldMode() : CanvasScaler::EachFrame(); }

void CustomCanvasScaler::ForceWorldMode() {
    auto* const canvas = Owner().Get<Canvas>();
    // Leaves worldForced unset, so the next frame tries again.
    if (worldForced || !canvas || !canvas->Camera) return;
    const Vec2 screen = platform::Device::Current().Screen.Size(), reference = ReferenceSize();
    // The logarithms and divisions below need sizes above zero; written this way round, the test
    // stops NaN too.
    if (!(screen.x > 0 && screen.y > 0 && reference.x > 0 && reference.y > 0)) return;
    if (!(_ScreenSize.x > 0 && _ScreenSize.y > 0)) _ScreenSize = screen;

    Camera& camera = *canvas->Camera;
    camera.SetEnabled(false);
    if (camera.Orthographic) MakePerspective(camera);

    // Blends in logarithms, so the weight works on ratios. For 2340 x 2160 against a reference of
    // 2340 x 1080, the ratios are 1 and 2: a weight of 0.5 gives 1.41, a weight of 1 gives 2.
    const float byWidth = std::log2(_ScreenSize.x / reference.x), byHeight = std::log2(_ScreenSize.y / reference.y);
    const float scale = std::exp2(byWidth + (byHeight - byWidth) * MatchWeight());
    const float height = screen.y / scale;
    canvas->PlaneDistance = 100;
    auto& rectangle = static_cast<platform::UiRectangle&>(Owner().Transform());
    rectangle.SetSize({_ScreenSize.x * height / _ScreenSize.y, height});
    // So it is exactly as high as what the camera sees at that distance.
    const float unit = 2 * canvas->PlaneDistance * std::tan(camera.FieldOfView * std::numbers::pi_v<float> / 360) / height;
    // With a scale of 2 in that example the height is 1080. At 60 degrees the camera sees 115.5
    // units at distance 100, so one canvas unit becomes about 0.107.
    rectangle.SetLocalScale({unit, unit, unit});
    canvas->SetScaleFactor(scale);

    // Also turns on a camera that was off before.
    camera.SetEnabled(true);
    worldForced = true;
}

static const platform::RegisterComponents<CustomCanvasScaler> registered;

}  // namespace Dorrik::CustomUI
