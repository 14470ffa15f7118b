// The transform of everything in the user interface: a rectangle that hangs on its parent's.
//
// The anchors are two points of the parent's rectangle, in fractions of it from its lower left corner. The rectangle is as large
// as the area between them plus the size delta, and its pivot stands at the anchored position, measured from the same fraction of
// that area. These are what is kept; world positions and sizes that are set change them. Under an object without a rectangle the
// anchors are that object's own position.
#pragma once

#include <array>
#include <optional>

#include "platform/scene/scene.hpp"

namespace platform {

class Camera;

class UiRectangle : public Transform {
public:
    Vec2 AnchorMin() const { return _anchorMin; }
    void SetAnchorMin(Vec2 anchor) { Change(_anchorMin, anchor); }
    Vec2 AnchorMax() const { return _anchorMax; }
    void SetAnchorMax(Vec2 anchor) { Change(_anchorMax, anchor); }
    // In fractions of the rectangle itself.
    Vec2 Pivot() const { return _pivot; }
    void SetPivot(Vec2 pivot);
    Vec2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(Vec2 delta) { Change(_sizeDelta, delta); }
    Vec2 AnchoredPosition() const { return {_position.x, _position.y}; }
    void SetAnchoredPosition(Vec2 position) { _position = {position.x, position.y, _position.z}; }

    // How far the lower left corner is from the minimum anchor, and the upper right one from the maximum anchor.
    Vec2 OffsetMin() const { return AnchoredPosition() - _sizeDelta * _pivot; }
    void SetOffsetMin(Vec2 offset);
    Vec2 OffsetMax() const { return OffsetMin() + _sizeDelta; }
    void SetOffsetMax(Vec2 offset);

    Vec2 Size() const { return _size; }
    // In its own space, from the lower left corner up. The pivot is the origin.
    Rect Area() const { return {-_size.x * _pivot.x, -_size.y * _pivot.y, _size.x, _size.y}; }
    // The anchors stay.
    void SetSize(Vec2 size) { SetSizeDelta(size - StretchedSize()); }

    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;

    // The point of its plane that is seen there on the screen, in its own space; none while it is flattened to a line, or seen from
    // its edge. The camera is that of its canvas, which may have none.
    std::optional<Vec2> SeenAt(Vec2 screenPoint, const Camera* camera) const;
    // The same, or else its pivot.
    Vec2 FromScreen(Vec2 screenPoint, const Camera* camera) const { return SeenAt(screenPoint, camera).value_or(Vec2{}); }

    void WhenPlaced() override;
    Vec3 LocalPosition() const override;
    void SetLocalPosition(Vec3 position) override;

    // "Position" is the anchored one here.
    static void Members(auto& self, auto&& v) {
        Transform::Members(self, v);
        v("AnchorMin", self._anchorMin), v("AnchorMax", self._anchorMax);
        v("Pivot", self._pivot), v("SizeDelta", self._sizeDelta);
    }

private:
    void Change(Vec2& member, Vec2 value) {
        member = value;
        Fit();
    }
    void Fit();
    const UiRectangle* ParentRectangle() const;
    // Of the area between the anchors.
    Vec2 StretchedSize() const;
    // Where the anchored position is measured from, in the parent's space.
    Vec2 AnchorPoint() const;

    Vec2 _anchorMin{0.5f, 0.5f};
    Vec2 _anchorMax{0.5f, 0.5f};
    Vec2 _pivot{0.5f, 0.5f};
    Vec2 _sizeDelta{100, 100};
    Vec2 _size;
};

}  // namespace platform
