#include "platform/ui/canvas.hpp"

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"

namespace platform {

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
    _scaleFactor = factor;
    if (IsActive()) CoverScreen();
}

void Canvas::CoverScreen() {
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
