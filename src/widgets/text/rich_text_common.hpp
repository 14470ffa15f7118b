// What texts and images share that are drawn as one mesh in the 3D world.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

#include "core/scene/scene_extensions.hpp"
#include "platform/basics/enums.hpp"
#include "platform/rendering/mesh_builder.hpp"
#include "platform/rendering/texture.hpp"
#include "platform/scene/scene.hpp"

enum class ERichTextMode {
    ERTM_UI,        // drawn by the canvas
    ERTM_3DText,    // draws its own mesh
    ERTM_MergeText  // its mesh becomes part of that of a RichTextRender above
};
template <>
struct platform::EnumInfo<ERichTextMode> : platform::PlainEnumInfo<ERichTextMode> {};

struct RichTextCommon {
    // Empty entries at the end until there are so many.
    template <class T>
    static void EnsureSizeEx(std::vector<T>& list, std::size_t size) {
        if (list.size() < size) list.resize(size);
    }

    template <class T>
    static T& GetOrAddComponent(platform::SceneObject& obj) {
        return Dorrik::Extensions::GetOrAddComponent<T>(obj);
    }
};

namespace RichTextMesh {

// These are marked in the second texture channel, by which the shared shader knows that they show the atlas and not the letters.

// A point in units, and in texture coordinates.
struct Corner {
    platform::Vec2 Position, Uv;
};
// Counterclockwise from the lower left. All else is as in the vertex.
platform::UiQuad SimpleSprite(const platform::UiVertex& like, const Corner& min, const Corner& max);
// Four points on the diagonal: the lower left corner, the same inside the border, and so on up. Column by column, from below.
std::array<platform::UiQuad, 9> SlicedSprite(const platform::UiVertex& like, const std::array<Corner, 4>& diagonal);
// The texture coordinates on that diagonal.
std::array<platform::Vec2, 4> SlicedUv(const platform::Sprite& sprite);

}  // namespace RichTextMesh

// Notices that an object has moved.
class PoseWatch {
public:
    // Since the last question. For a merged mesh only its place under its parent counts, and not what is too little to be seen.
    bool HasMoved(const platform::Transform& transform, ERichTextMode mode);

private:
    struct Pose {
        platform::Vec3 Position;
        platform::Quaternion Rotation;
        platform::Vec3 Scale;
    };
    std::optional<Pose> _local;
    std::optional<platform::Affine> _world;
};
