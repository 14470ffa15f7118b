// A mesh while it is being made, vertex by vertex.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/rendering/rendering.hpp"

namespace platform {

struct UiVertex {
    Vec3 Position;
    Vec3 Normal{0, 0, -1};
    Vec4 Tangent{1, 0, 0, -1};
    Color32 Color{255, 255, 255, 255};
    Vec4 Uv0, Uv1, Uv2, Uv3;
    bool operator==(const UiVertex&) const = default;
};

// Letters have their corners in this order: upper left, upper right, lower right, lower left.
using UiQuad = std::array<UiVertex, 4>;

class MeshBuilder {
public:
    std::vector<UiVertex> Vertices;
    std::vector<std::int32_t> Triangles;  // three vertices each

    void Clear() { Vertices.clear(), Triangles.clear(); }
    // Two triangles: 0 1 2 and 2 3 0.
    void AddQuad(const UiQuad& corners);
    // Over an area from its lower left corner up, with one colour.
    void AddQuad(const Rect& area, const Rect& uv, Color32 color);

    // Three vertices for each triangle, so that a quad gives six; and back.
    void ToTriangleList(std::vector<UiVertex>& list) const;
    void SetTriangleList(std::span<const UiVertex> list);

    // Replaces all that the mesh holds.
    void Fill(Mesh& mesh) const;
};

}  // namespace platform
