/*
 * Draws a sprite either through the canvas or as quads that a RichTextRender above merges into its
 * own mesh. EachFrameLate asks for new vertices when the image has moved, FillMesh makes the
 * quads, and ShowMesh keeps them in m_mesh and marks the render above. The mode decides at both
 * steps whether the base class does the work instead.
 */
#include "widgets/text/rich_image.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/color_bytes.hpp"
#include "platform/scene/component_registry.hpp"
#include "widgets/text/rich_text_render.hpp"

using platform::ImageKind;
using platform::Vec2;

namespace {

// The light of a colour's channel, as shaders of the 3D world calculate with it.
float ToLinear(float channel) { return channel <= 0.04045f ? channel / 12.92f : std::pow((channel + 0.055f) / 1.055f, 2.4f); }

}  // namespace

// The merged mesh holds a copy of these quads, which would stay visible until the render merges
// again without this image.
void RichImage::WhenDisabled() {
    Image::WhenDisabled();
    if (m_UiMode == ERichTextMode::ERTM_MergeText) RichTextRender::MarkAbove(*this);
}

void RichImage::EachFrameLate() {
    if (_pose.HasMoved(Rectangle(), m_UiMode)) MarkVertices();
}

void RichImage::FillMesh(platform::MeshBuilder& mesh) {
    if (m_UiMode == ERichTextMode::ERTM_UI) return Image::FillMesh(mesh);
    if (!Sprite()) return;
    if (Kind() == ImageKind::Simple) GenerateSimpleSprite(mesh);
    if (Kind() == ImageKind::Sliced) GenerateSlicedSprite(mesh);
}

void RichImage::ShowMesh(const platform::MeshBuilder& mesh) {
    // A RichTextRender passes over elements without a mesh, so dropping it takes the image out of
    // the next merge.
    if (m_UiMode != ERichTextMode::ERTM_MergeText) m_mesh = nullptr;
    if (m_UiMode == ERichTextMode::ERTM_UI) return Image::ShowMesh(mesh);
    DrawnMesh = nullptr;  // nothing for the canvas
    if (m_UiMode == ERichTextMode::ERTM_3DText) return;
    if (!m_mesh) m_mesh = std::make_shared<platform::Mesh>();
    mesh.Fill(*m_mesh);
    RichTextRender::MarkAbove(*this);
}

platform::UiVertex RichImage::PlainVertex() const {
    const platform::Color color = Color();
    platform::UiVertex vertex;
    vertex.Normal = {};
    vertex.Tangent = {};
    // Alpha is no light and stays as it is; a channel of 0.5 becomes about 0.21.
    vertex.Color = platform::ToColor32({ToLinear(color.r), ToLinear(color.g), ToLinear(color.b), color.a});
    return vertex;
}

void RichImage::GenerateSimpleSprite(platform::MeshBuilder& toFill) const {
    const Vec2 size = Rectangle().SizeDelta(), origin = Vec2{} - size * Rectangle().Pivot();
    const platform::Rect uv = Sprite()->OuterUv();
    const float fill = FillAmount();
    // The picture is cut, not squeezed: 100 units wide with pivot 0.5 and fill 0.25, it reaches
    // from -50 to -25 and shows the left quarter of the texture.
    toFill.AddQuad(RichTextMesh::SimpleSprite(PlainVertex(), {origin, {uv.x, uv.y}},
                                              {origin + size * Vec2{fill, 1}, {uv.x + uv.width * fill, uv.y + uv.height}}));
}

void RichImage::GenerateSlicedSprite(platform::MeshBuilder& toFill) const {
    const Vec2 size = Rectangle().SizeDelta(), origin = Vec2{} - size * Rectangle().Pivot();
    const platform::Sides& border = Sprite()->Border;
    const auto uv = RichTextMesh::SlicedUv(*Sprite());
    // The right border keeps its width as long as it can, and the left one gives way. At width
    // 100, borders of 20 and fill 0.3, the columns end at 10, 10 and 30: the left is squeezed to
    // 10 and the middle vanishes.
    const float width = size.x * FillAmount(), right = std::max(width - border.Right, 0.0f);
    for (const platform::UiQuad& slice :
         RichTextMesh::SlicedSprite(PlainVertex(), {{{origin, uv[0]},
                                                     {origin + Vec2{std::min(border.Left, right), border.Bottom}, uv[1]},
                                                     {origin + Vec2{right, size.y - border.Top}, uv[2]},
                                                     {origin + Vec2{width, size.y}, uv[3]}}}))
        toFill.AddQuad(slice);
}

static const platform::RegisterComponents<RichImage> registered;
