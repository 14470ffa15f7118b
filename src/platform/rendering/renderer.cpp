#include "platform/rendering/renderer.hpp"

namespace platform {

Bounds Renderer::InWorld(const Bounds& box) const {
    const Affine toWorld = Owner().Transform().LocalToWorld();
    const auto corners = box.Corners();
    Vec3 min = toWorld.Point(corners[0]), max = min;
    for (const Vec3 corner : corners) {
        const Vec3 p = toWorld.Point(corner);
        min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
    }
    return {(min + max) * 0.5f, max - min};
}

Bounds MeshRenderer::WorldBounds() const { return InWorld(Mesh ? Mesh->Bounds : Bounds{}); }

Bounds SpriteRenderer::WorldBounds() const {
    const Vec2 size = Sprite ? Sprite->Size() : Vec2{};
    return InWorld({{}, {size.x, size.y, 0}});
}

}  // namespace platform
