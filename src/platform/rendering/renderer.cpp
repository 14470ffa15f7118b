#include "platform/rendering/renderer.hpp"

namespace platform {

Bounds MeshRenderer::WorldBounds() const {
    if (!Mesh) return {Owner().Transform().Position(), {}};
    const Affine toWorld = Owner().Transform().LocalToWorld();
    const auto corners = Mesh->Bounds.Corners();
    Vec3 min = toWorld.Point(corners[0]), max = min;
    for (const Vec3 corner : corners) {
        const Vec3 p = toWorld.Point(corner);
        min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
    }
    return {(min + max) * 0.5f, max - min};
}

}  // namespace platform
