// Letters as pictures in a texture.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/rendering/texture.hpp"

namespace platform {

enum class FontStyle : std::uint8_t { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 };
template <>
struct EnumInfo<FontStyle> : PlainEnumInfo<FontStyle> {};

// A letter as it is painted.
struct FontLetter {
    char32_t Letter = 0;
    std::int32_t Pixels = 0;
    FontStyle Style{};
};

// In pixels, with y upward. The pen stands on the base line where the letter begins.
struct Glyph {
    Rect Box;  // from the pen; empty for a letter that shows nothing
    Rect Uv;   // in the font's texture
};

// Both are positive distances from the base line; the gap comes between two lines.
struct FontHeights {
    float Ascent = 0, Descent = 0, Gap = 0;
};

class Font : public LoadedAsset {
public:
    virtual bool Has(char32_t letter) = 0;
    // The glyphs of these letters, all in the texture that the font has afterwards. What isn't there yet is painted. When that is too
    // much, another texture begins, and what was drawn before keeps the old one. A letter that the font lacks is its sign for that;
    // one for which not even the largest texture has room shows nothing.
    virtual std::vector<Glyph> Find(std::span<const FontLetter> letters) = 0;
    // From the pen to the next letter. Like the heights it grows evenly with the size, whole pixels or not.
    virtual float Advance(char32_t letter, float pixels, FontStyle style) = 0;
    virtual FontHeights Heights(float pixels) const = 0;
    // Its lower left pixel is empty.
    virtual const std::shared_ptr<platform::Texture>& Texture() const = 0;
};

// A font from the bytes of its file; none when that holds no font. The texture is a square of so many pixels. When it is full, the next
// one has twice the side, up to the largest: texts that are drawn out of the same one would else push each other out for ever.
std::shared_ptr<Font> OpenFont(std::string file, std::int32_t textureSize = 2048, std::int32_t largestTexture = 4096);

}  // namespace platform
