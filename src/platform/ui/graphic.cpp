#include "platform/ui/graphic.hpp"

#include "platform/scene/world.hpp"
#include "platform/ui/ui.hpp"

namespace platform {

void Graphic::SetColor(platform::Color color) {
    if (color == _color) return;
    _color = color;
    MarkVertices();
}

void Graphic::MarkAll() {
    MarkLayout();
    MarkVertices();
    MarkMaterial();
}

void Graphic::WhenResized() {
    MarkLayout();
    MarkVertices();
}

void Graphic::Mark(unsigned char aspect, const Event<>& marked) {
    if (!IsActive()) return;
    _marks |= aspect;
    Ui::Current().WaitForRebuild(*this);
    marked();
}

void Graphic::Rebuild(unsigned char aspect, void (Graphic::*rebuild)()) {
    if (!(_marks & aspect)) return;
    _marks &= static_cast<unsigned char>(~aspect);
    if (IsActive()) Run(static_cast<void (Component::*)()>(rebuild));
}

}  // namespace platform
