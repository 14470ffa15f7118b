/*
 * Reads and changes rectangles through plain numbers, without keeping any state. The setters for
 * the sides shift the anchored position by the difference from the present offset, so those that
 * share an axis build on one another's result.
 */
#include "widgets/layout/ui_rect_extend.hpp"

#include "platform/basics/approximately.hpp"
#include "platform/basics/errors.hpp"

namespace Dorrik::CustomUI {

platform::Vec3 UiRectExtend::GetWidgetWorldPoint(const UiRectangle& target) {
    const platform::SceneObject* const parent = target.Owner().Parent();
    if (!parent) throw platform::ArgumentError("The rectangle has no parent.", "target");
    const Vec3 pivot = target.LocalPosition();
    // The local position is that of the pivot, so the way to the middle is added: a pivot of 0.25
    // in a width of 200 gives (0.5 - 0.25) * 200 = 50.
    const Vec2 toMiddle = (Vec2{0.5f, 0.5f} - target.Pivot()) * target.Size();
    return parent->Transform().ToWorld({pivot.x + toMiddle.x, pivot.y + toMiddle.y, pivot.z});
}

float UiRectExtend::Width(const UiRectangle& rect) {
    // The size delta is the width itself when the anchors coincide. Between separate anchors it is
    // just the difference from their distance, so the real size is taken.
    return platform::Approximately(rect.AnchorMin().x, rect.AnchorMax().x) ? rect.SizeDelta().x : rect.Size().x;
}

float UiRectExtend::Height(const UiRectangle& rect) {
    return platform::Approximately(rect.AnchorMin().y, rect.AnchorMax().y) ? rect.SizeDelta().y : rect.Size().y;
}

void UiRectExtend::Set(UiRectangle& rt, float left, float right, float top, float bottom) {
    Left(rt, left);
    Right(rt, right);
    Top(rt, top);
    Bottom(rt, bottom);
}

void UiRectExtend::LuaGetWorldCorners(const UiRectangle& rt, float& x0, float& y0, float& z0, float& x1, float& y1, float& z1,
                                      float& x2, float& y2, float& z2, float& x3, float& y3, float& z3) {
    const auto corners = rt.WorldCorners();
    Give(corners[0], x0, y0, z0);
    Give(corners[1], x1, y1, z1);
    Give(corners[2], x2, y2, z2);
    Give(corners[3], x3, y3, z3);
}

void UiRectExtend::SetAnchorPosition3D(UiRectangle& rt, float x, float y, float z) {
    const Vec3 place = rt.LocalPosition();
    // The depth goes through the local position because the anchored one has just x and y, which
    // are set after it.
    rt.SetLocalPosition({place.x, place.y, z});
    rt.SetAnchoredPosition({x, y});
}

void UiRectExtend::SetAnchorMinMax(UiRectangle& rt, float xMin, float yMin, float xMax, float yMax) {
    rt.SetAnchorMin({xMin, yMin});
    rt.SetAnchorMax({xMax, yMax});
}

}  // namespace Dorrik::CustomUI
