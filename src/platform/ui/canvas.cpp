/*
 * Fits the topmost canvas to the screen and lists what is drawn on a canvas. CoverScreen sets the
 * rectangle's scale, size, rotation and position from the picture's pixels and the scale factor.
 * Drawings walks the object tree depth first through Collect, which carries the transform, alpha
 * and clip down to each child. A canvas below another takes its scale from the topmost one and
 * leaves its own rectangle alone.
 */
#include "platform/ui/canvas.hpp"

#include <algorithm>
#include <array>
#include <utility>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/rect_mask.hpp"

namespace platform {

namespace {

// Letters are painted for the pixels that they will cover.
void MarkTexts(const SceneObject& object) {
    for (const auto& component : object.Components())
        if (auto* const label = CastTo<Label>(component.get())) label->MarkLayout(), label->MarkVertices();
    // A copy that shares ownership: if marking changes the list of children, this loop still runs
    // over the old one.
    const std::vector<std::shared_ptr<SceneObject>> children(object.Children().begin(), object.Children().end());
    for (const auto& child : children) MarkTexts(*child);
}

// The overlap of two areas. Without one the size is 0, not negative: 0 to 10 and 20 to 30 give x
// 20 and width 0.
Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(std::min(a.x + a.width, b.x + b.width) - x, 0.0f),
            std::max(std::min(a.y + a.height, b.y + b.height) - y, 0.0f)};
}

// The area around a mask's window. That of a turned one is larger than the window.
Rect WindowOf(const RectMask& mask, const Affine& toCanvas) {
    const Rect window = mask.Window();
    if (!(window.width > 0 && window.height > 0)) return {};
    const auto point = [&](float x, float y) { return toCanvas.Point({window.x + x, window.y + y, 0}); };
    // All four corners are needed, since after a turn any of them may be the outermost. A square
    // of side 10 turned by 45 degrees gives an area about 14.1 wide.
    const std::array corners{point(0, 0), point(0, window.height), point(window.width, window.height), point(window.width, 0)};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec3::x);
    const auto [low, high] = std::ranges::minmax(corners, {}, &Vec3::y);
    return {left.x, low.y, right.x - left.x, high.y - low.y};
}

// What is on the object and below it. It begins with what holds for the object above.
void Collect(const SceneObject& object, Canvas::Shown next, const Affine& worldToCanvas, std::vector<Canvas::Shown>& shown) {
    if (!object.IsActive()) return;
    const Transform& place = object.Transform();
    // Parameter next is a copy, so what is multiplied in here reaches the children but not the
    // siblings.
    next.ToWorld = next.ToWorld * Affine::Of(place.LocalPosition(), place.LocalRotation(), place.LocalScale());
    // Groups come in a pass of their own, so that one listed after a drawing on the same object
    // still fades it. Nested groups multiply: 0.5 inside 0.5 gives 0.25.
    for (const auto& component : object.Components())
        if (const auto* const group = CastTo<const CanvasGroup>(component.get()); group && group->IsActive())
            next.Alpha *= group->Alpha;
    // Kept apart from next.Clip until the components are done: a mask clips what is below its
    // object, not the drawings beside it. Several masks leave only their common area.
    std::optional<Rect> clipBelow = next.Clip;
    for (const auto& component : object.Components()) {
        if (!component->IsActive()) continue;
        next.Drawing = CastTo<const CanvasDrawing>(component.get());
        if (next.Drawing && !next.Drawing->Hidden && next.Drawing->DrawnMesh && !next.Drawing->DrawnMesh->Triangles.empty())
            shown.push_back(next);
        if (const auto* const mask = CastTo<const RectMask>(component.get())) {
            const Rect window = WindowOf(*mask, worldToCanvas * next.ToWorld);
            clipBelow = clipBelow ? Common(*clipBelow, window) : window;
        }
    }
    next.Clip = clipBelow;
    for (const auto& child : object.Children()) Collect(*child, next, worldToCanvas, shown);
}

}  // namespace

// The search starts at the parent, as it would otherwise find this canvas itself.
const Canvas* Canvas::Above() const {
    const SceneObject* parent = Owner().Parent();
    return parent ? parent->GetHereOrAbove<Canvas>() : nullptr;
}

float Canvas::ScaleFactor() const {
    const Canvas* above = Above();
    return above ? above->ScaleFactor() : _scaleFactor;
}

void Canvas::SetScaleFactor(float factor) {
    // Written this way round to refuse NaN too, and before anything has changed.
    if (!(factor > 0)) throw ArgumentOutOfRangeError("factor", factor);
    const bool isNew = std::exchange(_scaleFactor, factor) != factor;
    if (IsActive()) CoverScreen();
    if (isNew) MarkTexts(Owner());
}

std::vector<Canvas::Shown> Canvas::Drawings() const {
    std::vector<Shown> shown;
    const SceneObject* const parent = Owner().Parent();
    // Collect multiplies in the owner's own local transform, so it has to start from the parent's.
    Collect(Owner(), {nullptr, parent ? parent->Transform().LocalToWorld() : Affine{}, 1, {}},
            Owner().Transform().LocalToWorld().Inverse(), shown);
    return shown;
}

void Canvas::CoverScreen() {
    if (IsInWorld || Above()) return;
    const platform::Camera* const camera = Camera.Get();
    const Resolution& screen = Device::Current().Screen;
    const Rect pixels =
        camera ? camera->PixelRect() : Rect{0, 0, static_cast<float>(screen.Width), static_cast<float>(screen.Height)};
    if (!(pixels.width > 0 && pixels.height > 0)) return;  // no window yet
    const Transform* const lens = camera ? &camera->Owner().Transform() : nullptr;
    // The point of the canvas that is seen there, in fractions of the picture.
    const auto pointAt = [&](Vec2 place) {
        const Ray ray =
            platform::Camera::RayThrough(camera, {pixels.x + place.x * pixels.width, pixels.y + place.y * pixels.height});
        // Dividing by the forward part of the direction puts all points on one flat plane instead
        // of a sphere. For a unit direction 60 degrees off the axis Dot is 0.5, so a distance of
        // 100 takes 200 along the ray.
        return lens ? ray.Origin + ray.Direction * (PlaneDistance / Dot(ray.Direction, lens->Forward())) : ray.Origin;
    };
    auto& rectangle = static_cast<UiRectangle&>(Owner().Transform());
    // The height of the picture in world units over its height in pixels is the size of one pixel
    // at that plane. Scale and size then cancel out: at 1920 pixels and factor 2 the rectangle is
    // 960 units wide, each covering 2 pixels.
    const float pixel = Length(pointAt({0, 1}) - pointAt({0, 0})) / pixels.height, scale = _scaleFactor * pixel;
    rectangle.SetLocalScale({scale, scale, scale});
    rectangle.SetSize(Vec2{pixels.width, pixels.height} * (1 / _scaleFactor));
    rectangle.SetRotation(lens ? lens->Rotation() : Quaternion::Identity());
    // The pivot, a fraction of the rectangle, is looked up as the same fraction of the picture.
    rectangle.SetPosition(pointAt(rectangle.Pivot()));
}

}  // namespace platform
