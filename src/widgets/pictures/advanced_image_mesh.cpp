// How an AdvancedImage is drawn.
#include <array>
#include <cmath>
#include <span>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "widgets/pictures/advanced_image.hpp"

namespace Dorrik::CustomUI {

using platform::Color32;
using platform::MeshBuilder;
using platform::Rect;
using platform::Sides;

namespace {

// A rectangle, or its part of the texture, by its edges: a flipped picture has its right edge at the left.
struct Edges {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
};

Edges EdgesOf(const Rect& rect) { return {rect.x, rect.y, rect.x + rect.width, rect.y + rect.height}; }

// Compares the squared length with 1e-10, so tiny remains of arithmetic count as nothing.
// SetFillBorders uses it on a difference, to ask whether two values are equal.
bool IsNone(const platform::Vec4& v) { return v.x * v.x + v.y * v.y + v.z * v.z + v.w * v.w < 1e-10f; }

// A mirrored quad has three columns and three rows of points, counted from the upper left; a plain one has two.
struct Shape {
    struct Point {
        int Column, Row;
    };
    std::span<const Point> Points;
    std::span<const int> Triangles;
};

// Row 0 is the top. All four shapes start with the same four points, lower left, upper left, upper
// right and lower right of the stored part, and add the points of the reflection after them.
// Column 1 and row 1 are therefore the far edge of a plain quad and the axis of a mirrored one.
constexpr Shape::Point flatPoints[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
constexpr Shape::Point widePoints[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}, {2, 0}, {2, 1}};
constexpr Shape::Point highPoints[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}, {0, 2}, {1, 2}};
constexpr Shape::Point fullPoints[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}, {2, 0}, {2, 1}, {0, 2}, {1, 2}, {2, 2}};
// Three indices into the points for each triangle. All of them run clockwise with y pointing up,
// so the reflected parts face the same way as the stored one.
constexpr int flatTriangles[] = {0, 1, 2, 2, 3, 0};
constexpr int wideTriangles[] = {0, 1, 2, 2, 3, 0, 3, 2, 5, 5, 2, 4};
constexpr int highTriangles[] = {0, 1, 2, 2, 3, 0, 0, 3, 5, 0, 5, 4};
constexpr int fullTriangles[] = {0, 1, 2, 2, 3, 0, 3, 2, 5, 5, 2, 4, 0, 3, 7, 0, 7, 6, 3, 5, 7, 5, 8, 7};

constexpr Shape flat{flatPoints, flatTriangles}, wide{widePoints, wideTriangles}, high{highPoints, highTriangles},
    full{fullPoints, fullTriangles};

// Appends one shape to the mesh. The columns and rows give the positions, while the texture
// coordinates follow from the column and row numbers alone.
void AddShape(MeshBuilder& mesh, const Shape& shape, const std::array<float, 3>& columns, const std::array<float, 3>& rows,
              const Edges& uv, Color32 color) {
    // The tables count from 0, so their indices are shifted past the vertices that earlier calls
    // have added.
    const auto first = static_cast<std::int32_t>(mesh.Vertices.size());
    platform::UiVertex vertex;
    vertex.Color = color;
    for (const auto [column, row] : shape.Points) {
        vertex.Position = {columns[static_cast<std::size_t>(column)], rows[static_cast<std::size_t>(row)], 0};
        // Columns 0 and 2 both get the left edge of the texture, and rows 0 and 2 both the top,
        // which makes the reflection. With u from 0 to 0.5, the columns get 0, 0.5, 0.
        vertex.Uv0 = {column == 1 ? uv.Right : uv.Left, row == 1 ? uv.Bottom : uv.Top, 0, 0};
        mesh.Vertices.push_back(vertex);
    }
    for (const int point : shape.Triangles) mesh.Triangles.push_back(first + point);
}

void AddQuad(MeshBuilder& mesh, const Edges& at, const Edges& uv, Color32 color) {
    // The third column and row stay zero, as the flat shape has no point there.
    AddShape(mesh, flat, {at.Left, at.Right}, {at.Top, at.Bottom}, uv, color);
}

void AddMirrored(MeshBuilder& mesh, const Edges& at, const Edges& uv, bool horizontal, bool vertical, Color32 color) {
    // A cell without width or height adds nothing, which is how the empty cells of a sliced sprite
    // drop out. Written as a negation, the test also turns away edges that aren't numbers.
    if (!(at.Left < at.Right && at.Bottom < at.Top)) return;
    const float halfWidth = (at.Right - at.Left) / 2, halfHeight = (at.Top - at.Bottom) / 2;
    const float middleX = at.Right - halfWidth, middleY = at.Bottom + halfHeight;
    // From 0 to 100 the columns are 0, 50, 100 when mirrored. Otherwise they are 0, 100, 100, and
    // the chosen shape has no point in the last one.
    AddShape(mesh,
             horizontal ? vertical ? full : wide
             : vertical ? high
                        : flat,
             {at.Left, horizontal ? middleX : at.Right, middleX + halfWidth},
             {at.Top, vertical ? middleY : at.Bottom, middleY - halfHeight}, uv, color);
}

// Draws up to four strips along the inside of a rectangle. The lower and upper ones span the full
// width and the side ones only fill the height between them, so no corner is drawn twice, which
// would show in a translucent color. With a height of 200 and shares of 0.1 below and 0.2 above,
// the side strips run from 20 to 160.
void AddBorders(MeshBuilder& mesh, const Edges& at, const platform::Vec4& share, const Edges& uv, Color32 color) {
    const float width = at.Right - at.Left, height = at.Top - at.Bottom;
    // Both are signed: in a flipped picture they are negative, and the same formulas still cut the
    // strips at the proper end.
    const float uvWidth = uv.Right - uv.Left, uvHeight = uv.Top - uv.Bottom;
    const float bottom = at.Bottom + height * share.y, uvBottom = uv.Bottom + share.y * uvHeight;
    const float top = at.Top - height * share.w, uvTop = uv.Top - uvHeight * share.w;
    if (share.y > 0) AddQuad(mesh, {at.Left, at.Bottom, at.Right, bottom}, {uv.Left, uv.Bottom, uv.Right, uvBottom}, color);
    if (share.w > 0) AddQuad(mesh, {at.Left, top, at.Right, at.Top}, {uv.Left, uvTop, uv.Right, uv.Top}, color);
    if (share.x > 0)
        AddQuad(mesh, {at.Left, bottom, at.Left + width * share.x, top}, {uv.Left, uvBottom, uv.Left + share.x * uvWidth, uvTop},
                color);
    if (share.z > 0)
        AddQuad(mesh, {at.Right - width * share.z, bottom, at.Right, top},
                {uv.Right - share.z * uvWidth, uvBottom, uv.Right, uvTop}, color);
}

// Two borders that are wider than the rectangle share it.
void Fit(float& before, float& after, float size) {
    const float sum = before + after;
    if (sum == 0 || sum <= size) return;
    // Both shrink by the same factor, so their proportion stays: 30 and 10 in a size of 20 become
    // 15 and 5.
    before *= size / sum;
    after *= size / sum;
}

}  // namespace

void AdvancedImage::SetFillBorders(platform::Vec4 value) {
    const platform::Vec4& old = m_FillBorders;
    // The comparison has to come before the assignment, because old refers to the member itself. A
    // change too small to matter is stored without a redraw.
    if (!IsNone({value.x - old.x, value.y - old.y, value.z - old.z, value.w - old.w})) MarkVertices();
    m_FillBorders = value;
}

void AdvancedImage::SetNativeSize() {
    const bool known = Kind() == platform::ImageKind::Simple || Kind() == platform::ImageKind::Sliced;
    Image::SetNativeSize();
    if (!Sprite() || !known) return;
    // The base class sizes the rectangle for the stored part, and the reflection needs as much
    // again: 100 by 60 becomes 200 by 60 with a horizontal mirror. Other kinds are left alone,
    // since FillMesh gives them to the base class, which knows no mirror.
    Rectangle().SetSizeDelta(Rectangle().SizeDelta() *
                             platform::Vec2{m_HorizontalMirror ? 2.0f : 1.0f, m_VerticalMirror ? 2.0f : 1.0f});
}

// Picks the way to draw. Without a sprite, or for kinds other than simple and sliced, the base
// class does it. A sliced sprite without borders has nothing to slice and is stretched like a
// simple one, but without keeping its aspect.
void AdvancedImage::FillMesh(MeshBuilder& mesh) {
    using enum platform::ImageKind;
    if (!m_EnabledPopulateMesh) return;
    if (!Sprite() || (Kind() != Simple && Kind() != Sliced)) return Image::FillMesh(mesh);
    if (Kind() == Sliced && Sprite()->Border != Sides{}) return GenerateSlicedSprite(mesh);
    const Rect area = Kind() == Simple ? AspectPreserved(SnappedArea()) : SnappedArea();
    // The sprite's own triangles are used only if it has an outline. IsRaycastSprite works from
    // the same area, so a change here must be made there too.
    if (Kind() == Simple && UsesSpriteMesh() && Sprite()->HasOutline()) AddSpriteMesh(mesh, {area.width, area.height}, {});
    else GenerateSimpleSprite(mesh, area);
}

void AdvancedImage::GenerateSimpleSprite(MeshBuilder& mesh, Rect area) const {
    const Sides& padding = Sprite()->Padding;
    // The size of the picture before its empty margins were cut off, in whole pixels. It divides
    // below, hence the test for zero.
    const float width = std::nearbyint(padding.Left + Sprite()->Area.width + padding.Right),
                height = std::nearbyint(padding.Bottom + Sprite()->Area.height + padding.Top);
    if (!(width > 0 && height > 0)) return;
    // Leaves the margins free in proportion. With margins of 10 and 20 around 70 pixels the whole
    // is 100, so in an area 200 wide the quad runs from 20 to 160.
    const Edges at{area.x + area.width * (padding.Left / width), area.y + area.height * (padding.Bottom / height),
                   area.x + area.width * ((width - padding.Right) / width),
                   area.y + area.height * ((height - padding.Top) / height)};
    Edges uv = EdgesOf(Sprite()->OuterUv());
    // Swapping the texture edges before the mesh is built makes both halves of a mirrored picture
    // show the flipped one.
    if (m_HorizontalFlip) std::swap(uv.Left, uv.Right);
    if (m_VerticalFlip) std::swap(uv.Bottom, uv.Top);

    const Color32 color = platform::ToColor32(Color());
    // Without a filled center only the border strips are drawn, and nothing at all when their
    // widths are zero.
    if (!FillsCenter()) {
        if (!IsNone(m_FillBorders)) AddBorders(mesh, at, m_FillBorders, uv, color);
    } else if (m_HorizontalMirror || m_VerticalMirror) {
        AddMirrored(mesh, at, uv, m_HorizontalMirror, m_VerticalMirror, color);
    } else {
        AddQuad(mesh, at, uv, color);
    }
}

// Cuts the area and the texture into three columns and three rows and draws each cell by itself.
// Corners keep their size, while the cells between them stretch.
void AdvancedImage::GenerateSlicedSprite(MeshBuilder& mesh) const {
    const float unit = 1 / PixelsPerUnit();
    const Sides &cut = Sprite()->Padding, &kept = Sprite()->Border;
    Edges outer = EdgesOf(Sprite()->OuterUv()), inner = EdgesOf(Sprite()->InnerUv());
    Edges padding{cut.Left * unit, cut.Bottom * unit, cut.Right * unit, cut.Top * unit};
    // From the edges of the whole picture, with what was cut off.
    Edges border{padding.Left + kept.Left * unit, padding.Bottom + kept.Bottom * unit, padding.Right + kept.Right * unit,
                 padding.Top + kept.Top * unit};
    // Sizes and texture edges are flipped together, so that each border keeps the width that
    // belongs to its part of the picture.
    for (Edges* const edges : {&outer, &inner, &padding, &border}) {
        if (m_HorizontalFlip) std::swap(edges->Left, edges->Right);
        if (m_VerticalFlip) std::swap(edges->Bottom, edges->Top);
    }
    const Rect area = SnappedArea();
    Fit(border.Left, border.Right, area.width);
    Fit(border.Bottom, border.Top, area.height);

    // The columns and rows of the nine cells. A mirrored side is as wide as the one that it reflects.
    std::array x{padding.Left, border.Left, area.width - (m_HorizontalMirror ? border.Left : border.Right),
                 area.width - padding.Right};
    // The stored half is the upper one, so the lower row takes the height of the top border: with
    // a height of 100 and a top border of 30, the inner edges are at 30 and 70.
    std::array y{padding.Bottom, m_VerticalMirror ? border.Top : border.Bottom, area.height - border.Top,
                 area.height - padding.Top};
    // Up to here the edges were counted from the corner of the area.
    for (float& edge : x) edge += area.x;
    for (float& edge : y) edge += area.y;
    const std::array u{outer.Left, inner.Left, inner.Right, outer.Right};
    const std::array v{outer.Bottom, inner.Bottom, inner.Top, outer.Top};

    const Color32 color = platform::ToColor32(Color());
    for (std::size_t column = 0; column < 3; ++column)
        for (std::size_t row = 0; row < 3; ++row) {
            const Edges at{x[column], y[row], x[column + 1], y[row + 1]};
            Edges uv{u[column], v[row], u[column + 1], v[row + 1]};
            if (column == 1 && row == 1 && !FillsCenter()) {
                if (!IsNone(m_FillBorders)) AddBorders(mesh, at, m_FillBorders, uv, color);
                continue;
            }
            // The right column shows the left one backwards: with outer and inner edges at 0 and
            // 0.2, it runs from 0.2 to 0. The lower row does the same with the upper one.
            if (column == 2 && m_HorizontalMirror) uv.Left = u[1], uv.Right = u[0];
            if (row == 0 && m_VerticalMirror) uv.Bottom = v[3], uv.Top = v[2];
            // Only the middle column and row contain the axis and are mirrored within themselves.
            // The outer cells already have their reflected texture edges.
            AddMirrored(mesh, at, uv, column == 1 && m_HorizontalMirror, row == 1 && m_VerticalMirror, color);
        }
}

}  // namespace Dorrik::CustomUI
