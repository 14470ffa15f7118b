// Pictures, and the graphics that show them.
#pragma once

#include <memory>
#include <string>

#include "platform/basics/enums.hpp"
#include "platform/ui/graphic.hpp"

namespace platform {

class Texture : public Object {
public:
    std::string Name;
    int Width = 0, Height = 0;  // in pixels
    std::string Pixels;         // red, green, blue and opacity, a byte each, in rows from the top; empty for one of a file
    std::string File;           // the PNG file that it comes from
};

// A part of a texture.
class Sprite : public Object {
public:
    Rect Area;                // in pixels of the texture
    float PixelsPerUnit = 1;  // pixels for one unit of the canvas
};

enum class ImageKind { Simple, Sliced, Tiled, Filled };
template <>
struct EnumInfo<ImageKind> {
    static constexpr EnumMember Members[] = {
        {"Simple", 0, "Simple"}, {"Sliced", 1, "Sliced"}, {"Tiled", 2, "Tiled"}, {"Filled", 3, "Filled"}};
    static constexpr EnumTable Table{"platform.ImageKind", Members};
};

class Image : public Graphic {
public:
    const std::shared_ptr<platform::Sprite>& Sprite() const { return _sprite; }
    virtual void SetSprite(std::shared_ptr<platform::Sprite> sprite);
    ImageKind Kind() const { return _kind; }
    void SetKind(ImageKind kind);
    // The share that a filled image shows, from 0 to 1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Sprite", self._sprite, JsonIgnored{}), v("Kind", self._kind), v("FillAmount", self._fillAmount);
    }

private:
    std::shared_ptr<platform::Sprite> _sprite;
    ImageKind _kind = ImageKind::Simple;
    float _fillAmount = 1;
};

// Shows a texture, or a part of it.
class RawImage : public Graphic {
public:
    const std::shared_ptr<platform::Texture>& Texture() const { return _texture; }
    virtual void SetTexture(std::shared_ptr<platform::Texture> texture);
    // The part, in fractions of the whole texture.
    Rect UvRect() const { return _uvRect; }
    void SetUvRect(Rect part);

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Texture", self._texture, JsonIgnored{}), v("UvRect", self._uvRect);
    }

private:
    std::shared_ptr<platform::Texture> _texture;
    Rect _uvRect{0, 0, 1, 1};
};

// Pictures that are part of the installed application, by their path without the ending ".png". Null when there is none.
std::shared_ptr<Texture> LoadTextureResource(const std::string& path);
std::shared_ptr<Sprite> LoadSpriteResource(const std::string& path);

// The texture as a PNG file. Without pixels for its size this is an ArgumentError.
std::string EncodePng(const Texture& texture);

}  // namespace platform
