/*
 * Tints the vertices of a mesh from Down to Up by their place along one axis. ModifyMesh unfolds
 * the mesh into a triangle list, lets ModifyVertices recolour it and puts it back. Only colours
 * change, so the shape stays as it was.
 */
#include "widgets/pictures/gradient_color.hpp"

#include <algorithm>
#include <cmath>
#include <span>

#include "platform/basics/color_bytes.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

using platform::Color;
using platform::UiVertex;

void DirectionGradientColor::ModifyMesh(platform::MeshBuilder& mesh) {
    static std::vector<UiVertex> vertices;  // keeps its memory from mesh to mesh
    mesh.ToTriangleList(vertices);
    ModifyVertices(vertices);
    mesh.SetTriangleList(vertices);
}

void DirectionGradientColor::ModifyVertices(std::vector<UiVertex>& vertices) const {
    if (vertices.empty() || !IsActive()) return;
    const bool isVertical = ColorData.Direction == GradientDirection::Vertical;
    const auto place = [&](const UiVertex& vertex) { return isVertical ? vertex.Position.y : vertex.Position.x; };
    const Color &up = ColorData.Up, &down = ColorData.Down;

    // A letter counts as six vertices, so the list must keep letters whole and in order; 12
    // vertices make two groups, each with its own ends.
    const std::size_t groupSize = m_splitTextGradient ? ONE_TEXT_VERTEX : vertices.size();
    for (std::size_t begin = 0; begin < vertices.size(); begin += groupSize) {
        const std::span group = std::span(vertices).subspan(begin, std::min(groupSize, vertices.size() - begin));
        const auto [lowest, highest] = std::ranges::minmax(group, {}, place);
        const float low = place(lowest), range = place(highest) - low;
        for (UiVertex& vertex : group) {
            // A group without extent has share 0, which avoids dividing by zero. Between 10 and
            // 30, a vertex at 25 has 0.75; an offset of 0.5 brings it to 1, the full Up.
            const float share = std::clamp((range > 0 ? (place(vertex) - low) / range : 0) + m_gradientOffset, 0.0f, 1.0f);
            const Color own = platform::ToColor(vertex.Color);
            vertex.Color = platform::ToColor32({own.r * std::lerp(down.r, up.r, share), own.g * std::lerp(down.g, up.g, share),
                                                own.b * std::lerp(down.b, up.b, share), own.a * std::lerp(down.a, up.a, share)});
        }
    }
}

void DirectionGradientColor::SetDirty() const {
    if (platform::Graphic* const graphic = Graphic()) graphic->MarkAll();
}

static const platform::RegisterComponents<DirectionGradientColor> registered;

}  // namespace Dorrik::CustomUI
