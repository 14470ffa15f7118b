// Rectangles of the user interface in plain numbers, for scripts that would otherwise have to make a vector for each call.
#pragma once

#include "platform/ui/rectangle.hpp"

namespace Dorrik::CustomUI {

class UiRectExtend {
public:
    using UiRectangle = platform::UiRectangle;
    using Vec2 = platform::Vec2;
    using Vec3 = platform::Vec3;

    // The middle of the rectangle in the world. One without a parent is an ArgumentError.
    static Vec3 GetWidgetWorldPoint(const UiRectangle& target);
    // The world's point in the rectangle's own space.
    static Vec3 GetWorldPointInWidget(const UiRectangle& target, Vec3 worldPoint) { return target.ToLocal(worldPoint); }

    // As on the screen, whether stretched or not.
    static float Width(const UiRectangle& rect);
    static float Height(const UiRectangle& rect);
    static Vec2 TrueSize(const UiRectangle& rect) { return {Width(rect), Height(rect)}; }

    // These move the rectangle without resizing it, until that side is so far inside its anchor.
    static void Left(UiRectangle& rt, float left) { Move(rt, {left - rt.OffsetMin().x, 0}); }
    static void Right(UiRectangle& rt, float right) { Move(rt, {-right - rt.OffsetMax().x, 0}); }
    static void Top(UiRectangle& rt, float top) { Move(rt, {0, -top - rt.OffsetMax().y}); }
    static void Bottom(UiRectangle& rt, float bottom) { Move(rt, {0, bottom - rt.OffsetMin().y}); }
    // One after the other: right and bottom are what remains.
    static void Set(UiRectangle& rt, float left, float right, float top, float bottom);

    static void LuaInverseTransformPoint(const UiRectangle& rt, float& x, float& y, float& z) {
        Give(rt.ToLocal({x, y, z}), x, y, z);
    }
    static void LuaTransformPoint(const UiRectangle& rt, float& x, float& y, float& z) { Give(rt.ToWorld({x, y, z}), x, y, z); }
    // Lower left, upper left, upper right, lower right.
    static void LuaGetWorldCorners(const UiRectangle& rt, float& x0, float& y0, float& z0, float& x1, float& y1, float& z1,
                                   float& x2, float& y2, float& z2, float& x3, float& y3, float& z3);

    static void SetSizeDelta(UiRectangle& rt, float x, float y) { rt.SetSizeDelta({x, y}); }
    static void GetSizeDelta(const UiRectangle& rt, float& x, float& y) { Give(rt.SizeDelta(), x, y); }
    static void GetRect(const UiRectangle& rt, float& w, float& h) { Give(rt.Size(), w, h); }
    static void GetRectSize(const UiRectangle& rt, float& x, float& y) { Give(rt.Size(), x, y); }
    static void SetPivot(UiRectangle& rt, float x, float y) { rt.SetPivot({x, y}); }
    static void GetPivot(const UiRectangle& rt, float& x, float& y) { Give(rt.Pivot(), x, y); }
    static void SetAnchorPosition3D(UiRectangle& rt, float x, float y, float z);
    static void SetAnchorPosition(UiRectangle& rt, float x, float y) { rt.SetAnchoredPosition({x, y}); }
    static void GetAnchorPosition(const UiRectangle& rt, float& x, float& y) { Give(rt.AnchoredPosition(), x, y); }
    static void SetAnchorMinMax(UiRectangle& rt, float xMin, float yMin, float xMax, float yMax);
    static void GetOffsetMax(const UiRectangle& rt, float& x, float& y) { Give(rt.OffsetMax(), x, y); }
    static void GetOffsetMin(const UiRectangle& rt, float& x, float& y) { Give(rt.OffsetMin(), x, y); }
    static void SetOffsetMax(UiRectangle& rt, float x, float y) { rt.SetOffsetMax({x, y}); }
    static void SetOffsetMin(UiRectangle& rt, float x, float y) { rt.SetOffsetMin({x, y}); }
    static void SetOffsetMaxX(UiRectangle& rt, float x) { rt.SetOffsetMax({x, rt.OffsetMax().y}); }
    static void SetOffsetMinX(UiRectangle& rt, float x) { rt.SetOffsetMin({x, rt.OffsetMin().y}); }
    static void SetLocalScale(UiRectangle& rt, float x, float y, float z) { rt.SetLocalScale({x, y, z}); }
    static void GetLocalScale(const UiRectangle& rt, float& x, float& y, float& z) { Give(rt.LocalScale(), x, y, z); }
    static void SetLocalEulerAngles(UiRectangle& rt, float x, float y, float z) {
        rt.SetLocalRotation(platform::Quaternion::FromEuler({x, y, z}));
    }
    static void SetLocalRotation(UiRectangle& rt, float x, float y, float z, float w) { rt.SetLocalRotation({x, y, z, w}); }
    static void SetPosition(UiRectangle& rt, float x, float y, float z) { rt.SetPosition({x, y, z}); }
    static void GetPosition(const UiRectangle& rt, float& x, float& y, float& z) { Give(rt.Position(), x, y, z); }

private:
    static void Give(Vec2 from, float& x, float& y) { x = from.x, y = from.y; }
    static void Give(Vec3 from, float& x, float& y, float& z) { x = from.x, y = from.y, z = from.z; }
    static void Move(UiRectangle& rt, Vec2 way) { rt.SetAnchoredPosition(rt.AnchoredPosition() + way); }
};

}  // namespace Dorrik::CustomUI
