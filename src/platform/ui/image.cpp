/*
 * Turns a sprite or a texture into the quads or triangles that the interface draws. The setters
 * store a value and mark what has to be made again, but only when the value is another one;
 * FillMesh later reads all of them together. Each axis of a sprite is cut into pieces on its own,
 * by Stretch for simple and filled images and by Slice for sliced and tiled ones. Crossing the
 * columns with the rows then gives the quads.
 */
#include "platform/ui/image.hpp"

#include <algorithm>
#include <utility>
#include <vector>

#include "platform/basics/color_bytes.hpp"

namespace platform {

namespace {

// A piece of one axis: where it is drawn, and what part of the texture.
struct Piece {
    float From, To, UvFrom, UvTo;
    bool Inner = false;  // between the borders
};

// One axis of a sprite, in units of the canvas and in texture coordinates.
struct SpriteAxis {
    // Size leaves out the padding but includes both borders, so Slice takes these off to get the
    // middle.
    float PaddingBefore, BorderBefore, Size, BorderAfter, PaddingAfter;
    float UvFrom, UvInnerFrom, UvInnerTo, UvTo;
};

// Gives one piece or none. The padding grows with the picture, and the shown share counts from the
// start of the padding: with paddings of 10 around a size of 80, a length of 200 and a share of
// 0.25, the scale is 2 and the piece goes from 20 to 50, which is 30 / 160 of the texture's part.
std::vector<Piece> Stretch(const SpriteAxis& sprite, float start, float length, float shown) {
    const float whole = sprite.PaddingBefore + sprite.Size + sprite.PaddingAfter;
    const float scale = whole > 0 ? length / whole : 0;
    const float from = start + sprite.PaddingBefore * scale, to = from + sprite.Size * scale;
    const float end = std::min(to, start + length * shown);
    // As end is never beyond to, passing this also means that the divisor below isn't zero.
    if (!(end > from)) return {};
    return {{from, end, sprite.UvFrom, std::lerp(sprite.UvFrom, sprite.UvTo, (end - from) / (to - from))}};
}

// Padding and borders keep their size here, only the middle adapts. A size of 30 with borders of
// 10 on a length of 100 gives 0 to 10, 10 to 90 and 90 to 100; tiled, the middle becomes eight
// pieces of 10.
std::vector<Piece> Slice(const SpriteAxis& sprite, float start, float length, bool tiled) {
    std::vector<Piece> pieces;
    const auto add = [&](Piece piece) {
        // A border of zero width leaves no empty quads behind.
        if (piece.To > piece.From) pieces.push_back(piece);
    };
    const float from = start + sprite.PaddingBefore, to = start + length - sprite.PaddingAfter;
    // A rectangle that is too small for both borders is shared among them.
    const float borders = sprite.BorderBefore + sprite.BorderAfter;
    // Borders of 10 and 30 in a room of 20 get the scale 0.5, become 5 and 15 and leave no middle.
    const float scale = borders > to - from ? std::max(to - from, 0.0f) / borders : 1;
    const float innerFrom = from + sprite.BorderBefore * scale, innerTo = to - sprite.BorderAfter * scale;

    add({from, innerFrom, sprite.UvFrom, sprite.UvInnerFrom});
    constexpr float mostTiles = 100;  // a tiny picture on a large rectangle has larger ones
    const float inner = innerTo - innerFrom;
    // The lower bound keeps the loop at about a hundred rounds, also for a sprite whose borders
    // leave no middle to repeat. Without tiling the one tile is the whole middle.
    const float tile = tiled ? std::max(sprite.Size - borders, inner / mostTiles) : inner;
    for (int i = 0; tile > 0 && tile * static_cast<float>(i) < inner; ++i) {
        const float at = innerFrom + tile * static_cast<float>(i), end = std::min(at + tile, innerTo);
        // The last tile is cut, not squeezed: with tiles of 10 on 25 the third one is 5 long and
        // takes half of the inner texture coordinates.
        add({at, end, sprite.UvInnerFrom, std::lerp(sprite.UvInnerFrom, sprite.UvInnerTo, (end - at) / tile), true});
    }
    add({innerTo, to, sprite.UvInnerTo, sprite.UvTo});
    return pieces;
}

}  // namespace

// Compares the pointers, so a change inside the same sprite marks nothing.
void Image::SetSprite(std::shared_ptr<platform::Sprite> sprite) {
    if (sprite == _sprite) return;
    _sprite = std::move(sprite);
    MarkAll();
}

void Image::SetKind(ImageKind kind) {
    if (std::exchange(_kind, kind) != kind) MarkVertices();
}

void Image::SetFillAmount(float amount) {
    // Clamped before the comparison, so that 1.5 on a full image counts as no change.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(_fillAmount, amount) != amount) MarkVertices();
}

void Image::SetFillsCenter(bool fills) {
    if (std::exchange(_fillsCenter, fills) != fills) MarkVertices();
}

void Image::SetPreservesAspect(bool preserves) {
    if (std::exchange(_preservesAspect, preserves) != preserves) MarkVertices();
}

void Image::SetUsesSpriteMesh(bool uses) {
    if (std::exchange(_usesSpriteMesh, uses) != uses) MarkVertices();
}

void Image::SetNativeSize() {
    if (!_sprite) return;
    // With both anchors in one place the size delta alone makes up the size, whatever the parent
    // measures.
    Rectangle().SetAnchorMax(Rectangle().AnchorMin());
    Rectangle().SetSizeDelta(_sprite->Size());
}

std::shared_ptr<Texture> Image::MainTexture() const {
    return _sprite && _sprite->Texture ? _sprite->Texture : Graphic::MainTexture();
}

// Borders of 8 and 12 pixels at 100 pixels per unit make a sliced image want a width of 0.2.
Vec2 Image::WantedSize() const {
    if (!_sprite) return {};
    const Sides& border = _sprite->Border;
    if (_kind == ImageKind::Sliced || _kind == ImageKind::Tiled)
        return Vec2{border.Left + border.Right, border.Bottom + border.Top} * (1 / _sprite->PixelsPerUnit);
    return _sprite->Size();
}

// Shrinks the side that is too long; the pivot decides how the spare room is shared. A picture of
// 200 by 100 in a square of 100 gets the height 50, and with a pivot of 0.5 it moves up by 25.
Rect Image::AspectPreserved(Rect area) const {
    const Vec2 size = _preservesAspect && _sprite ? _sprite->Size() : Vec2{};
    if (!(size.x > 0 && size.y > 0)) return area;
    const Vec2 pivot = Rectangle().Pivot();
    if (size.x / size.y > area.width / area.height) {
        const float height = area.width * size.y / size.x;
        area.y += (area.height - height) * pivot.y;
        area.height = height;
    } else {
        const float width = area.height * size.x / size.y;
        area.x += (area.width - width) * pivot.x;
        area.width = width;
    }
    return area;
}

void Image::AddSpriteMesh(MeshBuilder& mesh, Vec2 size, Vec2 middle) const {
    const Rect outline = _sprite->Outline();
    // An outline without width or height would make the scale below divide by zero.
    if (!(outline.width > 0 && outline.height > 0)) return;
    const Vec2 scale{size.x / outline.width, size.y / outline.height};
    const Vec2 center{outline.x + outline.width / 2, outline.y + outline.height / 2};
    // The triangles of the sprite count from its own first vertex, so they are shifted by what the
    // mesh already holds.
    const auto first = static_cast<std::int32_t>(mesh.Vertices.size());
    UiVertex vertex;
    vertex.Color = ToColor32(Color());
    for (std::size_t i = 0; i < _sprite->Vertices.size(); ++i) {
        const Vec2 place = middle + (_sprite->Vertices[i] - center) * scale;
        const Vec2 uv = i < _sprite->TextureCoordinates.size() ? _sprite->TextureCoordinates[i] : Vec2{};
        vertex.Position = {place.x, place.y, 0};
        vertex.Uv0 = {uv.x, uv.y, 0, 0};
        mesh.Vertices.push_back(vertex);
    }
    for (const std::int32_t corner : _sprite->Triangles) mesh.Triangles.push_back(first + corner);
}

void Image::FillMesh(MeshBuilder& mesh) {
    if (!_sprite) return Graphic::FillMesh(mesh);
    const bool tiled = _kind == ImageKind::Tiled, slices = tiled || _kind == ImageKind::Sliced;
    // Sliced and tiled images fill the whole rectangle: their borders keep the proportions anyway.
    const Rect area = slices ? Rectangle().Area() : AspectPreserved(Rectangle().Area());
    if (_kind == ImageKind::Simple && _usesSpriteMesh && _sprite->HasOutline())
        return AddSpriteMesh(mesh, {area.width, area.height}, {area.x + area.width / 2, area.y + area.height / 2});

    const float unit = 1 / _sprite->PixelsPerUnit;
    const Sides &border = _sprite->Border, &padding = _sprite->Padding;
    const Rect outer = _sprite->OuterUv(), inner = _sprite->InnerUv();
    const SpriteAxis x{padding.Left * unit,
                       border.Left * unit,
                       _sprite->Area.width * unit,
                       border.Right * unit,
                       padding.Right * unit,
                       outer.x,
                       inner.x,
                       inner.x + inner.width,
                       outer.x + outer.width};
    // From the bottom upwards, in the direction in which y grows.
    const SpriteAxis y{padding.Bottom * unit,
                       border.Bottom * unit,
                       _sprite->Area.height * unit,
                       border.Top * unit,
                       padding.Top * unit,
                       outer.y,
                       inner.y,
                       inner.y + inner.height,
                       outer.y + outer.height};

    // Only the columns get this share; the rows are passed 1, so a filled image loses its right
    // part and keeps its height.
    const float shown = _kind == ImageKind::Filled ? _fillAmount : 1;
    const auto columns = slices ? Slice(x, area.x, area.width, tiled) : Stretch(x, area.x, area.width, shown);
    const auto rows = slices ? Slice(y, area.y, area.height, tiled) : Stretch(y, area.y, area.height, 1);
    const Color32 color = ToColor32(Color());
    for (const Piece& column : columns)
        for (const Piece& row : rows) {
            // Only a quad that is inner on both axes belongs to the center; the edges between two
            // corners are inner on one. Pieces from Stretch are never inner, so simple and filled
            // images ignore this setting.
            if (!_fillsCenter && column.Inner && row.Inner) continue;
            mesh.AddQuad({column.From, row.From, column.To - column.From, row.To - row.From},
                         {column.UvFrom, row.UvFrom, column.UvTo - column.UvFrom, row.UvTo - row.UvFrom}, color);
        }
}

void RawImage::SetTexture(std::shared_ptr<platform::Texture> texture) {
    if (texture == _texture) return;
    _texture = std::move(texture);
    // The vertices change too, since FillMesh adds none while there is no texture.
    MarkVertices();
    MarkMaterial();
}

void RawImage::SetUvRect(Rect part) {
    if (std::exchange(_uvRect, part) != part) MarkVertices();
}

std::shared_ptr<platform::Texture> RawImage::MainTexture() const { return _texture ? _texture : Graphic::MainTexture(); }

// Unlike an Image without a sprite, which leaves the mesh to Graphic, this one draws nothing
// without a texture.
void RawImage::FillMesh(MeshBuilder& mesh) {
    if (_texture) mesh.AddQuad(Rectangle().Area(), _uvRect, ToColor32(Color()));
}

}  // namespace platform
