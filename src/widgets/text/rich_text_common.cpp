/*
 * Makes the quads of sprites for RichText and RichImage, and tells them when they have moved.
 * SlicedSprite lays a grid of three by three over four diagonal points and has SimpleSprite fill
 * each cell; SlicedUv gives the texture side of those points. PoseWatch keeps the last pose it
 * reported, so asking it changes its state.
 */
#include "widgets/text/rich_text_common.hpp"

#include <algorithm>
#include <utility>

using platform::UiQuad;
using platform::UiVertex;
using platform::Vec2;
using platform::Vec3;

namespace RichTextMesh {

namespace {

void SetSpriteVertex(UiVertex& vertex, Vec2 position, Vec2 uv) {
    vertex.Position = {position.x, position.y, 0};
    vertex.Uv0 = {uv.x, uv.y, 0, 0};
    vertex.Uv1 = {0, 1, 0, 0};
}

}  // namespace

UiQuad SimpleSprite(const UiVertex& like, const Corner& min, const Corner& max) {
    UiQuad quad{like, like, like, like};
    SetSpriteVertex(quad[0], min.Position, min.Uv);
    SetSpriteVertex(quad[1], {max.Position.x, min.Position.y}, {max.Uv.x, min.Uv.y});
    SetSpriteVertex(quad[2], max.Position, max.Uv);
    SetSpriteVertex(quad[3], {min.Position.x, max.Position.y}, {min.Uv.x, max.Uv.y});
    return quad;
}

std::array<UiQuad, 9> SlicedSprite(const UiVertex& like, const std::array<Corner, 4>& diagonal) {
    std::array<UiQuad, 9> slices;
    for (std::size_t x = 0; x < 3; ++x)
        for (std::size_t y = 0; y < 3; ++y) {
            const Corner &left = diagonal[x], &right = diagonal[x + 1], &low = diagonal[y], &high = diagonal[y + 1];
            // Cell 0 is the lower left one, 2 the upper left and 6 the lower right.
            UiQuad& slice = slices[x * 3 + y] = SimpleSprite(like, {{left.Position.x, low.Position.y}, {left.Uv.x, low.Uv.y}},
                                                             {{right.Position.x, high.Position.y}, {right.Uv.x, high.Uv.y}});
            // The corners now run lower left, upper left, upper right, lower right.
            std::swap(slice[1], slice[3]);  // clockwise
        }
    return slices;
}

std::array<Vec2, 4> SlicedUv(const platform::Sprite& sprite) {
    const platform::Rect outer = sprite.OuterUv(), inner = sprite.InnerUv();
    return {Vec2{outer.x, outer.y},
            {inner.x, inner.y},
            {inner.x + inner.width, inner.y + inner.height},
            {outer.x + outer.width, outer.y + outer.height}};
}

}  // namespace RichTextMesh

namespace {

// The squared distance is compared, so the limit is 0.00001 units.
bool IsSame(Vec3 a, Vec3 b) { return Dot(a - b, a - b) < 1e-10f; }
// For unit quaternions this is the cosine of half the angle between them, so turns below about
// 0.16 degrees count as none.
bool IsSame(platform::Quaternion a, platform::Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w > 0.999999f; }
bool IsSame(const platform::Affine& a, const platform::Affine& b) { return std::ranges::equal(a.m, b.m, std::ranges::equal); }

}  // namespace

bool PoseWatch::HasMoved(const platform::Transform& transform, ERichTextMode mode) {
    if (mode == ERichTextMode::ERTM_MergeText) {
        const Pose now{transform.LocalPosition(), transform.LocalRotation(), transform.LocalScale()};
        // The first question finds nothing stored and answers yes. A tiny step is not stored
        // either, so slow drift adds up until it is reported.
        if (_local && IsSame(now.Position, _local->Position) && IsSame(now.Rotation, _local->Rotation) &&
            IsSame(now.Scale, _local->Scale))
            return false;
        _local = now;
        return true;
    }
    // Outside a merged mesh, a move of any parent counts too, and the matrices must be exactly
    // equal.
    const platform::Affine now = transform.LocalToWorld();
    if (_world && IsSame(now, *_world)) return false;
    _world = now;
    return true;
}
