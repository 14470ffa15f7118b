#include "platform/ui/canvas.hpp"

#include <utility>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"
#include "platform/ui/label.hpp"

namespace platform {

namespace {

// Letters are painted for the pixels that they will cover.
void MarkTexts(const SceneObject& object) {
    for (const auto& component : object.Components())
        if (auto* const label = CastTo<Label>(component.get())) label->MarkLayout(), label->MarkVertices();
    const std::vector<std::shared_ptr<SceneObject>> children(object.Children().begin(), object.Children().end());
    for (const auto& child : children) MarkTexts(*child);
}

void Collect(const SceneObject& object, const Affine& parentToWorld, float alpha, std::vector<Canvas::Shown>& shown) {
    if (!object.IsActive()) return;
    const Transform& place = object.Transform();
    const Affine toWorld = parentToWorld * Affine::Of(place.LocalPosition(), place.LocalRotation(), place.LocalScale());
    for (const auto& component : object.Components())
        if (const auto* const group = CastTo<const CanvasGroup>(component.get()); group && group->IsActive())
            alpha *= group->Alpha;
    for (const auto& component : object.Components()) {
        const auto* const drawing = component->IsActive() ? CastTo<const CanvasDrawing>(component.get()) : nullptr;
        if (drawing && !drawing->Hidden && drawing->DrawnMesh && !drawing->DrawnMesh->Triangles.empty())
            shown.push_back({drawing, toWorld, alpha});
    }
    for (const auto& child : object.Children()) Collect(*child, toWorld, alpha, shown);
}

}  // namespace

const Canvas* Canvas::Above() const {
    const SceneObject* parent = Owner().Parent();
    return parent ? parent->GetHereOrAbove<Canvas>() : nullptr;
}

float Canvas::ScaleFactor() const {
    const Canvas* above = Above();
    return above ? above->ScaleFactor() : _scaleFactor;
}

void Canvas::SetScaleFactor(float factor) {
    if (!(factor > 0)) throw ArgumentOutOfRangeError("factor", factor);
    const bool isNew = std::exchange(_scaleFactor, factor) != factor;
    if (IsActive()) CoverScreen();
    if (isNew) MarkTexts(Owner());
}

std::vector<Canvas::Shown> Canvas::Drawings() const {
    std::vector<Shown> shown;
    const SceneObject* const parent = Owner().Parent();
    Collect(Owner(), parent ? parent->Transform().LocalToWorld() : Affine::Of({}, Quaternion::Identity(), {1, 1, 1}), 1, shown);
    return shown;
}

void Canvas::CoverScreen() {
    if (IsInWorld) return;
    const Resolution& screen = Device::Current().Screen;
    const Vec3 covered{static_cast<float>(screen.Width), static_cast<float>(screen.Height), _scaleFactor};
    if (covered == _covered || Above()) return;
    _covered = covered;
    auto& rectangle = static_cast<UiRectangle&>(Owner().Transform());
    const Vec2 size{covered.x, covered.y};
    rectangle.SetLocalScale({_scaleFactor, _scaleFactor, _scaleFactor});
    rectangle.SetSize(size * (1 / _scaleFactor));
    rectangle.SetPosition({size.x * rectangle.Pivot().x, size.y * rectangle.Pivot().y, 0});
}

}  // namespace platform
