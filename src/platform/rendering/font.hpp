// Letters as pictures in a texture.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/basics/delegate.hpp"
#include "platform/basics/enums.hpp"
#include "platform/rendering/texture.hpp"

namespace platform {

enum class FontStyle : std::uint8_t { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 };
template <>
struct EnumInfo<FontStyle> {
    static constexpr EnumMember Members[] = {
        {"Normal", 0, "Normal"}, {"Bold", 1, "Bold"}, {"Italic", 2, "Italic"}, {"BoldAndItalic", 3, "BoldAndItalic"}};
    static constexpr EnumTable Table{"platform.FontStyle", Members};
};

// In pixels, with y upward. The pen stands on the base line where the letter begins.
struct Glyph {
    Rect Box;           // from the pen; empty for a letter that shows nothing
    Rect Uv;            // in the font's texture
    float Advance = 0;  // from the pen to the next letter
};

// Both are positive distances from the base line; the gap comes between two lines.
struct FontHeights {
    float Ascent = 0, Descent = 0, Gap = 0;
};

class Font : public LoadedAsset {
public:
    virtual bool Has(char32_t letter) = 0;
    // A letter that the font lacks is its sign for that. Paints what isn't in the texture yet, which may repack that.
    virtual Glyph Find(char32_t letter, std::int32_t pixels, FontStyle style) = 0;
    // That of the glyph, without painting it.
    virtual float Advance(char32_t letter, std::int32_t pixels, FontStyle style) = 0;
    virtual FontHeights Heights(std::int32_t pixels) const = 0;
    // Its lower left pixel is empty.
    virtual const std::shared_ptr<platform::Texture>& Texture() const = 0;

    // The letters have moved to another texture, where whatever is drawn again finds them. The count grows with every such move.
    Event<> Repacked;
    std::uint32_t Repackings() const { return _repackings; }

protected:
    void TellRepacked() { ++_repackings, Repacked(); }

private:
    std::uint32_t _repackings = 0;
};

// A font from the bytes of its file; none when that holds no font. The texture is a square of so many pixels.
std::shared_ptr<Font> OpenFont(std::string file, std::int32_t textureSize = 2048);

}  // namespace platform
