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
};

// One axis of a sprite, in units of the canvas and in texture coordinates.
struct SpriteAxis {
    float PaddingBefore, BorderBefore, Size, BorderAfter, PaddingAfter;
    float UvFrom, UvInnerFrom, UvInnerTo, UvTo;
};

std::vector<Piece> Stretch(const SpriteAxis& sprite, float start, float length, float shown) {
    const float whole = sprite.PaddingBefore + sprite.Size + sprite.PaddingAfter;
    const float scale = whole > 0 ? length / whole : 0;
    const float from = start + sprite.PaddingBefore * scale, to = from + sprite.Size * scale;
    const float end = std::min(to, start + length * shown);
    if (!(end > from)) return {};
    return {{from, end, sprite.UvFrom, std::lerp(sprite.UvFrom, sprite.UvTo, (end - from) / (to - from))}};
}

std::vector<Piece> Slice(const SpriteAxis& sprite, float start, float length, bool tiled) {
    std::vector<Piece> pieces;
    const auto add = [&](Piece piece) {
        if (piece.To > piece.From) pieces.push_back(piece);
    };
    const float from = start + sprite.PaddingBefore, to = start + length - sprite.PaddingAfter;
    // A rectangle that is too small for both borders is shared among them.
    const float borders = sprite.BorderBefore + sprite.BorderAfter;
    const float scale = borders > to - from ? std::max(to - from, 0.0f) / borders : 1;
    const float innerFrom = from + sprite.BorderBefore * scale, innerTo = to - sprite.BorderAfter * scale;

    add({from, innerFrom, sprite.UvFrom, sprite.UvInnerFrom});
    constexpr float mostTiles = 100;  // a tiny picture on a large rectangle has larger ones
    const float inner = innerTo - innerFrom;
    const float tile = tiled ? std::max(sprite.Size - borders, inner / mostTiles) : inner;
    for (int i = 0; tile > 0 && tile * static_cast<float>(i) < inner; ++i) {
        const float at = innerFrom + tile * static_cast<float>(i), end = std::min(at + tile, innerTo);
        add({at, end, sprite.UvInnerFrom, std::lerp(sprite.UvInnerFrom, sprite.UvInnerTo, (end - at) / tile)});
    }
    add({innerTo, to, sprite.UvInnerTo, sprite.UvTo});
    return pieces;
}

}  // namespace

void Image::SetSprite(std::shared_ptr<platform::Sprite> sprite) {
    if (sprite == _sprite) return;
    _sprite = std::move(sprite);
    MarkAll();
}

void Image::SetKind(ImageKind kind) {
    if (std::exchange(_kind, kind) != kind) MarkVertices();
}

void Image::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(_fillAmount, amount) != amount) MarkVertices();
}

std::shared_ptr<Texture> Image::MainTexture() const {
    return _sprite && _sprite->Texture ? _sprite->Texture : Graphic::MainTexture();
}

Vec2 Image::WantedSize() const {
    if (!_sprite) return {};
    const Sides& border = _sprite->Border;
    if (_kind == ImageKind::Sliced || _kind == ImageKind::Tiled)
        return Vec2{border.Left + border.Right, border.Bottom + border.Top} * (1 / _sprite->PixelsPerUnit);
    return _sprite->Size();
}

void Image::FillMesh(MeshBuilder& mesh) {
    if (!_sprite) return Graphic::FillMesh(mesh);
    const float unit = 1 / _sprite->PixelsPerUnit;
    const Sides &border = _sprite->Border, &padding = _sprite->Padding;
    const Rect outer = _sprite->OuterUv(), inner = _sprite->InnerUv(), area = Rectangle().Area();
    const SpriteAxis x{padding.Left * unit,
                       border.Left * unit,
                       _sprite->Area.width * unit,
                       border.Right * unit,
                       padding.Right * unit,
                       outer.x,
                       inner.x,
                       inner.x + inner.width,
                       outer.x + outer.width};
    const SpriteAxis y{padding.Bottom * unit,
                       border.Bottom * unit,
                       _sprite->Area.height * unit,
                       border.Top * unit,
                       padding.Top * unit,
                       outer.y,
                       inner.y,
                       inner.y + inner.height,
                       outer.y + outer.height};

    const bool tiled = _kind == ImageKind::Tiled, slices = tiled || _kind == ImageKind::Sliced;
    const float shown = _kind == ImageKind::Filled ? _fillAmount : 1;
    const auto columns = slices ? Slice(x, area.x, area.width, tiled) : Stretch(x, area.x, area.width, shown);
    const auto rows = slices ? Slice(y, area.y, area.height, tiled) : Stretch(y, area.y, area.height, 1);
    const Color32 color = ToColor32(Color());
    for (const Piece& column : columns)
        for (const Piece& row : rows)
            mesh.AddQuad({column.From, row.From, column.To - column.From, row.To - row.From},
                         {column.UvFrom, row.UvFrom, column.UvTo - column.UvFrom, row.UvTo - row.UvFrom}, color);
}

void RawImage::SetTexture(std::shared_ptr<platform::Texture> texture) {
    if (texture == _texture) return;
    _texture = std::move(texture);
    MarkVertices();
    MarkMaterial();
}

void RawImage::SetUvRect(Rect part) {
    if (std::exchange(_uvRect, part) != part) MarkVertices();
}

std::shared_ptr<platform::Texture> RawImage::MainTexture() const { return _texture ? _texture : Graphic::MainTexture(); }

void RawImage::FillMesh(MeshBuilder& mesh) {
    if (_texture) mesh.AddQuad(Rectangle().Area(), _uvRect, ToColor32(Color()));
}

}  // namespace platform
