// The layers of the battle map, for cameras, ray casts and culling: Layer_Troop, LayerMask_Troop and so on.
#pragma once

#include <cstdint>

namespace Dorrik {

// How the properties' names end, and the layer's own name.
#define DORRIK_LAYERS(LAYER)    \
    LAYER(Default, "Default")   \
    LAYER(Troop, "Troop")       \
    LAYER(Facility, "Facility") \
    LAYER(Chip, "Chip")         \
    LAYER(Terrain, "Terrain")   \
    LAYER(Arrow, "Arrow")       \
    LAYER(MiniMap, "MiniMap")   \
    LAYER(A, "A")               \
    LAYER(MineA, "MineA")       \
    LAYER(B, "B")               \
    LAYER(Bullet, "Bullet")     \
    LAYER(Skybox, "Skybox")     \
    LAYER(TransparentFx, "TransparentFX")

// The names are looked up when the first property is used: the downloaded logic must have given them by then. A layer that has no
// number is -1, and its mask the highest bit. Setting one of the two leaves the other.
class LayerMgr {
    struct Layer {
        explicit Layer(const char* name);
        std::int32_t Number, Mask;
    };

public:
#define DORRIK_PROPERTIES(layer, name)                                                 \
    static std::int32_t Layer_##layer() { return All().layer.Number; }                 \
    static void SetLayer_##layer(std::int32_t number) { All().layer.Number = number; } \
    static std::int32_t LayerMask_##layer() { return All().layer.Mask; }               \
    static void SetLayerMask_##layer(std::int32_t mask) { All().layer.Mask = mask; }
    DORRIK_LAYERS(DORRIK_PROPERTIES)
#undef DORRIK_PROPERTIES

private:
    struct Layers {
#define DORRIK_MEMBER(layer, name) Layer layer{name};
        DORRIK_LAYERS(DORRIK_MEMBER)
#undef DORRIK_MEMBER
    };
    static Layers& All();
};

}  // namespace Dorrik
