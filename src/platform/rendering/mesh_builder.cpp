/*
 * Collects vertices and triangle indices and converts them to and from plain triangle lists, until
 * Fill copies them into a mesh. The indices refer to Vertices by position, so whoever changes one
 * by hand has to keep the other in step.
 */
#include "platform/rendering/mesh_builder.hpp"

#include <numeric>

namespace platform {

void MeshBuilder::AddQuad(const UiQuad& corners) {
    // Indices count from the vertices that are already there: after 8 of them, a quad adds 8 9 10
    // and 10 11 8.
    const auto first = static_cast<std::int32_t>(Vertices.size());
    Vertices.insert(Vertices.end(), corners.begin(), corners.end());
    Triangles.insert(Triangles.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

void MeshBuilder::AddQuad(const Rect& area, const Rect& uv, Color32 color) {
    const auto corner = [&](float x, float y) {
        UiVertex vertex;
        vertex.Position = {area.x + area.width * x, area.y + area.height * y, 0};
        vertex.Uv0 = {uv.x + uv.width * x, uv.y + uv.height * y, 0, 0};
        vertex.Color = color;
        return vertex;
    };
    // Lower left, upper left, upper right, lower right: clockwise with y upward, like the corners
    // of letters.
    AddQuad({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
}

void MeshBuilder::ToTriangleList(std::vector<UiVertex>& list) const {
    // The list must not be the builder's own Vertices, which would be emptied here.
    list.clear();
    list.reserve(Triangles.size());
    for (const std::int32_t vertex : Triangles) list.push_back(Vertices[static_cast<std::size_t>(vertex)]);
}

void MeshBuilder::SetTriangleList(std::span<const UiVertex> list) {
    Vertices.assign(list.begin(), list.end());
    // Of 8 vertices the first 6 make two triangles; the last two stay without one. Shared corners
    // aren't joined again, so a quad comes back with 6 vertices.
    Triangles.resize(list.size() - list.size() % 3);
    std::iota(Triangles.begin(), Triangles.end(), 0);
}

void MeshBuilder::Fill(Mesh& mesh) const {
    const auto fill = [&](auto& channel, const auto& of) {
        channel.clear();
        channel.reserve(Vertices.size());
        for (const UiVertex& vertex : Vertices) channel.push_back(of(vertex));
    };
    fill(mesh.Vertices, [](const UiVertex& vertex) { return vertex.Position; });
    fill(mesh.Normals, [](const UiVertex& vertex) { return vertex.Normal; });
    fill(mesh.Tangents, [](const UiVertex& vertex) { return vertex.Tangent; });
    fill(mesh.Colors, [](const UiVertex& vertex) { return vertex.Color; });
    // The mesh takes only x and y of the first coordinates, but all four numbers of the others.
    fill(mesh.TextureCoordinates, [](const UiVertex& vertex) { return Vec2{vertex.Uv0.x, vertex.Uv0.y}; });
    fill(mesh.MoreCoordinates[0], [](const UiVertex& vertex) { return vertex.Uv1; });
    fill(mesh.MoreCoordinates[1], [](const UiVertex& vertex) { return vertex.Uv2; });
    fill(mesh.MoreCoordinates[2], [](const UiVertex& vertex) { return vertex.Uv3; });
    mesh.Triangles = Triangles;
    // Comes last, as it needs the new positions. The normals are those of the vertices and aren't
    // recalculated.
    mesh.RecalculateBounds();
}

}  // namespace platform
