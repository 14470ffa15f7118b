/*
 * Tests whether an object shows up in an active camera, using a box that lies along the world's
 * axes. IsSeen gets that box from the derived class's WorldBounds, which hands a box in the
 * object's own space to InWorld.
 */
#include "platform/rendering/renderer.hpp"

#include <algorithm>

#include "platform/rendering/camera.hpp"

namespace platform {

bool Renderer::IsSeen() const {
    if (!IsActive()) return false;
    const Bounds box = WorldBounds();
    const std::uint32_t layer = 1u << (Owner().Layer & 31);
    return std::ranges::any_of(Camera::Active(), [&](const Camera* camera) {
        return (static_cast<std::uint32_t>(camera->CullingMask) & layer) && camera->Sees(box);
    });
}

Bounds Renderer::InWorld(const Bounds& box) const {
    const Affine toWorld = Owner().Transform().LocalToWorld();
    const auto corners = box.Corners();
    // Starting from a real corner, not from zero, keeps the world's origin out of the box unless
    // the object reaches it.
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
