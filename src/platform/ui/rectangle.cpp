/*
 * Turns anchors, pivot, size delta and anchored position into a size, a local position and points
 * in the world or on the screen. The size is kept in _size and brought up to date by Fit, which
 * passes a change on to the rectangles below; positions are worked out when asked for. Both count
 * on the parent's _size, so a parent has to be fitted before its children.
 */
#include "platform/ui/rectangle.hpp"

#include "platform/rendering/camera.hpp"
#include "platform/ui/graphic.hpp"
#include "platform/ui/layout_sizes.hpp"

namespace platform {

const UiRectangle* UiRectangle::ParentRectangle() const {
    const SceneObject* parent = Owner().Parent();
    return parent ? CastTo<const UiRectangle>(&parent->Transform()) : nullptr;
}

// Anchors at 0.25 and 0.75 in a parent 200 wide give 100; a size delta of -20 then makes the
// rectangle 80 wide.
Vec2 UiRectangle::StretchedSize() const {
    const UiRectangle* parent = ParentRectangle();
    return parent ? (_anchorMax - _anchorMin) * parent->_size : Vec2{};
}

Vec2 UiRectangle::AnchorPoint() const {
    const UiRectangle* parent = ParentRectangle();
    if (!parent) return {};
    // The parent's pivot is taken off because it is the origin of the parent's space: both anchors
    // at 0, a parent pivot of 0.5 and a width of 200 give -100.
    return (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent->_pivot) * parent->_size;
}

// Brings the size up to date, and that of every rectangle that hangs on it.
void UiRectangle::Fit() {
    const Vec2 size = StretchedSize() + _sizeDelta;
    // Rectangles below count only on _size, so an unchanged one ends the walk.
    if (size == _size) return;
    _size = size;
    TellResized();
    // A copy, as those told of a resize may change the tree during the loop; it also keeps the
    // children alive.
    const std::vector<std::shared_ptr<SceneObject>> children(Owner().Children().begin(), Owner().Children().end());
    for (const auto& child : children)
        if (auto* rectangle = CastTo<UiRectangle>(&child->Transform())) rectangle->Fit();
}

void UiRectangle::WhenPlaced() {
    Fit();
    MarkForLayout(Owner());  // a group that it left may have sized it
}

void UiRectangle::SetPivot(Vec2 pivot) {
    if (pivot == _pivot) return;
    _pivot = pivot;
    for (const auto& component : Owner().Components())  // what is drawn begins at the pivot
        if (auto* const graphic = CastTo<Graphic>(component.get())) graphic->MarkVertices();
}

void UiRectangle::SetOffsetMin(Vec2 offset) {
    const Vec2 moved = offset - OffsetMin();
    // Keeps the upper right corner in place. With pivot 0.5, position 0 and size delta 100, moving
    // the minimum from -50 to -30 gives position 10 and delta 80, so the maximum stays 50.
    SetAnchoredPosition(AnchoredPosition() + moved * (Vec2{1, 1} - _pivot));
    SetSizeDelta(_sizeDelta - moved);
}

void UiRectangle::SetOffsetMax(Vec2 offset) {
    const Vec2 moved = offset - OffsetMax();
    SetAnchoredPosition(AnchoredPosition() + moved * _pivot);
    SetSizeDelta(_sizeDelta + moved);
}

Vec3 UiRectangle::LocalPosition() const {
    const Vec2 anchor = AnchorPoint();
    return {anchor.x + _position.x, anchor.y + _position.y, _position.z};
}

void UiRectangle::SetLocalPosition(Vec3 position) {
    const Vec2 anchor = AnchorPoint();
    _position = {position.x - anchor.x, position.y - anchor.y, position.z};
}

std::array<Vec3, 4> UiRectangle::WorldCorners() const {
    const Affine toWorld = LocalToWorld();
    const Vec2 min = Vec2{} - _size * _pivot, max = min + _size;
    return {toWorld.Point({min.x, min.y, 0}), toWorld.Point({min.x, max.y, 0}), toWorld.Point({max.x, max.y, 0}),
            toWorld.Point({max.x, min.y, 0})};
}

std::optional<Vec2> UiRectangle::SeenAt(Vec2 screenPoint, const Camera* camera) const {
    const Ray ray = Camera::RayThrough(camera, screenPoint);
    // Its thickness doesn't count: a scale of 0 along z leaves it as it is.
    const Affine toWorld = LocalToWorld();
    const Vec3 right = toWorld.Direction({1, 0, 0}), up = toWorld.Direction({0, 1, 0}), way = ray.Origin - toWorld.Position();
    const Vec3 besideUp = Cross(up, ray.Direction), besideRight = Cross(ray.Direction, right);
    // Solves origin + t * direction = position + x * right + y * up; the cross products drop t and
    // one unknown each. Both share this divisor, which is 0 when the three directions lie in one
    // plane.
    const float seen = Dot(right, besideUp);
    if (seen == 0) return std::nullopt;
    return Vec2{Dot(way, besideUp) / seen, Dot(way, besideRight) / seen};
}

}  // namespace platform
