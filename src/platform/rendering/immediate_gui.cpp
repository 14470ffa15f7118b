/*
 * Passes labels and shapes on to the one painter in use, and drops them while there is none.
 */
#include "platform/rendering/immediate_gui.hpp"

#include <utility>

namespace platform {

namespace {
std::shared_ptr<GuiPainter> inUse;
}

void ImmediateGui::Use(std::shared_ptr<GuiPainter> painter) { inUse = std::move(painter); }

void ImmediateGui::Label(const Rect& area, std::string_view text, const LabelStyle& style) {
    if (inUse) inUse->Label(Matrix, area, text, style);
}

// Matrix isn't applied here, unlike for labels.
void ImmediateGui::Shapes(Shape shape, std::span<const Vec3> points, Material& material, Color color) {
    if (inUse) inUse->Shapes(shape, points, material, color);
}

}  // namespace platform
