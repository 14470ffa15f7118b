/*
 * Scales a rectangle so that it covers an area, and reports the new size through OnSizeChanged.
 * The work is done when the screen watch reports a change, so new values in the fields count from
 * the next such change.
 */
#include "widgets/layout/ui_background_size_adapter.hpp"

#include <algorithm>
#include <cmath>

#include "platform/scene/component_registry.hpp"
#include "platform/ui/image.hpp"

namespace Dorrik {

using platform::Vec2;

float UiBackgroundSizeAdapter::CalcAdaptScale(Vec2 screenActiveSize, Vec2 itemOriginalSize) {
    // The larger ratio wins: a 1000 x 1000 picture on 1920 x 1080 gives max(1.92, 1.08), so it
    // becomes 1920 x 1920 and sticks out above and below.
    return std::max(screenActiveSize.x / itemOriginalSize.x, screenActiveSize.y / itemOriginalSize.y);
}

void UiBackgroundSizeAdapter::WhenCreated() {
    if (!RectTrans) RectTrans = Owner().Get<platform::UiRectangle>();
    if (!RectTrans) return;
    // With both anchors in one point, the parent's size has no part in this one's.
    RectTrans->SetAnchorMin({0.5f, 0.5f});
    RectTrans->SetAnchorMax({0.5f, 0.5f});
}

void UiBackgroundSizeAdapter::EachFrame() {
    if (_screen.Changed()) Adapt();
}

void UiBackgroundSizeAdapter::Adapt() {
    const auto* const image = Owner().Get<platform::RawImage>();
    if (image && image->Texture() && GetTextureOriginalSize) {
        const Vec2 size = GetTextureOriginalSize(image->Texture()->Name);
        if (size.x > 0 && size.y > 0) OriginalSize = size;
    }
    if (!RectTrans) return;
    const Vec2 area =
        UseFixedSize ? FixedSize : Vec2{CanvasScalerController::ActiveWidth(), CanvasScalerController::ActiveHeight()};
    const float scale = CalcAdaptScale(area, OriginalSize);
    // Rounded up, since a fraction less could leave a gap at the edge.
    const Vec2 size{std::ceil(OriginalSize.x * scale), std::ceil(OriginalSize.y * scale)};
    RectTrans->SetSize(size);
    OnSizeChanged(size);
}

static const platform::RegisterComponents<UiBackgroundSizeAdapter> registered;

}  // namespace Dorrik
