// In which order the overlays of the battle map are drawn, and how high they float.
#pragma once

#include <cstdint>

#include "platform/rendering/renderer.hpp"

namespace Dorrik {

class RenderQueueUtils {
public:
    // All of these may be set; it holds for later calls.

    // Render queues of materials: what has a lower number is drawn first.
    static inline std::int32_t OverlapQueue = 1997;
    static inline std::int32_t WhiteBoundaryQueue = 1998;
    static inline std::int32_t OwnBoundaryQueue = 1999;  // also of movement paths
    // Sorting orders of sprites.
    static inline std::int32_t SelectedCircleOrder = 10;
    static inline std::int32_t FacilityIcon3DSortingOrder = 50;
    // A render queue, whatever its name says.
    static inline std::int32_t StrategyEffectOrder = 3030;

    static inline float FacilityHeightOffset = 0.5f;
    static inline float AttackCircleHeightOffset = 1;

    // These do nothing without a material or renderer.
    static void SetMaterialQueue(platform::Material* mat, std::int32_t queue) {
        if (mat) mat->RenderQueue = queue;
    }
    static void SetOverlap(platform::Material* mat) { SetMaterialQueue(mat, OverlapQueue); }
    static void SetWhiteBoundary(platform::Material* mat) { SetMaterialQueue(mat, WhiteBoundaryQueue); }
    static void SetOwnBoundary(platform::Material* mat) { SetMaterialQueue(mat, OwnBoundaryQueue); }
    static void SetMovePath(platform::Material* mat) { SetMaterialQueue(mat, OwnBoundaryQueue); }
    static void SetStrategyEffect(platform::Material* mat) { SetMaterialQueue(mat, StrategyEffectOrder); }
    static void SetSpriteRendererOrder(platform::SpriteRenderer* sp, std::int32_t order) {
        if (sp) sp->SortingOrder = order;
    }
    static void SetSelectedCircle(platform::SpriteRenderer* circle) { SetSpriteRendererOrder(circle, SelectedCircleOrder); }

    static platform::Vec3 OffsetFacilityPosition(platform::Vec3 pos) { return {pos.x, OffsetFacilityHeight(pos.y), pos.z}; }
    static float OffsetFacilityHeight(float height) { return height + FacilityHeightOffset; }
    static float OffsetAttackCircleHeight(float height) { return height + AttackCircleHeightOffset; }
};

}  // namespace Dorrik
