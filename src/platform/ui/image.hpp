// Graphics that show pictures.
#pragma once

#include <memory>
#include <string>

#include "platform/basics/enums.hpp"
#include "platform/rendering/texture.hpp"
#include "platform/ui/graphic.hpp"
#include "platform/ui/layout_sizes.hpp"

namespace platform {

// Simple is stretched. Sliced keeps its border and stretches what lies inside it; tiled repeats that. Filled is cut off at the right.
enum class ImageKind { Simple, Sliced, Tiled, Filled };
template <>
struct EnumInfo<ImageKind> : PlainEnumInfo<ImageKind> {};

class Image : public Graphic, public LayoutSizes {
public:
    const std::shared_ptr<platform::Sprite>& Sprite() const { return _sprite; }
    virtual void SetSprite(std::shared_ptr<platform::Sprite> sprite);
    ImageKind Kind() const { return _kind; }
    void SetKind(ImageKind kind);
    // The share that a filled image shows, from 0 to 1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);
    // Without its center a sliced or tiled one is a frame.
    bool FillsCenter() const { return _fillsCenter; }
    void SetFillsCenter(bool fills);
    // A simple or filled one keeps the proportions of its picture and leaves the rest of the rectangle empty.
    bool PreservesAspect() const { return _preservesAspect; }
    void SetPreservesAspect(bool preserves);
    // A simple one is drawn with the sprite's outline, where that has one.
    bool UsesSpriteMesh() const { return _usesSpriteMesh; }
    void SetUsesSpriteMesh(bool uses);

    // Pixels of its picture for one unit of the canvas.
    float PixelsPerUnit() const { return _sprite && _sprite->PixelsPerUnit > 0 ? _sprite->PixelsPerUnit : 1; }
    // Makes the rectangle as large as its picture.
    virtual void SetNativeSize();

    std::shared_ptr<Texture> MainTexture() const override;
    // The size of its picture; for a sliced or tiled one, of the border.
    float PreferredWidth() const override { return WantedSize().x; }
    float PreferredHeight() const override { return WantedSize().y; }

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Sprite", self._sprite), v("Kind", self._kind), v("FillAmount", self._fillAmount);
        v("FillsCenter", self._fillsCenter), v("PreservesAspect", self._preservesAspect);
        v("UsesSpriteMesh", self._usesSpriteMesh);
    }

protected:
    void FillMesh(MeshBuilder& mesh) override;

    // The part of the area that has the proportions of the picture, when it is to keep them.
    Rect AspectPreserved(Rect area) const;
    // The sprite's outline as large as the area, with its middle at that point.
    void AddSpriteMesh(MeshBuilder& mesh, Vec2 size, Vec2 middle) const;

private:
    Vec2 WantedSize() const;

    std::shared_ptr<platform::Sprite> _sprite;
    ImageKind _kind = ImageKind::Simple;
    float _fillAmount = 1;
    bool _fillsCenter = true, _preservesAspect = false, _usesSpriteMesh = false;
};

// Shows a texture, or a part of it.
class RawImage : public Graphic {
public:
    const std::shared_ptr<platform::Texture>& Texture() const { return _texture; }
    virtual void SetTexture(std::shared_ptr<platform::Texture> texture);
    // The part, in fractions of the whole texture.
    Rect UvRect() const { return _uvRect; }
    void SetUvRect(Rect part);

    std::shared_ptr<platform::Texture> MainTexture() const override;

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Texture", self._texture), v("UvRect", self._uvRect);
    }

protected:
    void FillMesh(MeshBuilder& mesh) override;

private:
    std::shared_ptr<platform::Texture> _texture;
    Rect _uvRect{0, 0, 1, 1};
};

}  // namespace platform
