/*
 * Renders letters as gray pictures with FreeType and packs them in rows into one square opacity
 * texture. Find looks each letter up by code, size and style, and has the unknown ones painted:
 * the outline is rendered, Reserve makes room, and the pixels are copied to _x and _y. When room
 * runs out, a new texture begins and the whole request is placed again, so that the glyphs of one
 * call share one texture. Widths and heights come from the unscaled font and don't depend on what
 * is painted.
 */
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <optional>
#include <unordered_map>
#include <utility>

#include "platform/rendering/font.hpp"

namespace platform {

namespace {

class FreeTypeFont final : public Font {
public:
    // FreeType makes no copy of the bytes, so _file has to stay unchanged as long as the face
    // lives. The largest side is at least the first one, so that a new texture is never smaller
    // than the last.
    FreeTypeFont(std::string file, std::int32_t textureSize, std::int32_t largestTexture)
        : _file(std::move(file)), _largest(std::max(textureSize, largestTexture)) {
        if (FT_Init_FreeType(&_library) != 0) return;
        const auto* const bytes = reinterpret_cast<const FT_Byte*>(_file.data());
        // After a failure the face is null, and the methods that ask it for something must not be
        // called; OpenFont sees to that through IsOpen.
        if (FT_New_Memory_Face(_library, bytes, static_cast<FT_Long>(_file.size()), 0, &_face) != 0) _face = nullptr;
        else StartTexture(textureSize);
    }
    ~FreeTypeFont() override {
        // The face belongs to the library and has to go first. The bytes in _file outlive both, as
        // members are destroyed after this body.
        if (_face) FT_Done_Face(_face);
        if (_library) FT_Done_FreeType(_library);
    }

    // Pictures of fixed sizes can't be drawn at any other.
    bool IsOpen() const { return _face && FT_IS_SCALABLE(_face); }

    // Index 0 is the glyph that stands for a missing letter.
    bool Has(char32_t letter) override { return FT_Get_Char_Index(_face, letter) != 0; }

    float Advance(char32_t letter, float pixels, FontStyle style) override {
        // Kept as a share of the font's size, so one entry serves all sizes and styles. A letter
        // that can't be loaded stays at 0 and isn't tried again.
        const auto [advance, isNew] = _advances.try_emplace(letter, 0.0f);
        // Unscaled loading gives font units, whatever size Paint has set last. With 600 of 1000
        // units, a letter of 20 pixels advances by 12.
        if (isNew && FT_Load_Char(_face, letter, FT_LOAD_NO_SCALE) == 0)
            advance->second = static_cast<float>(_face->glyph->metrics.horiAdvance) / static_cast<float>(_face->units_per_EM);
        return advance->second * pixels + Boldness(pixels, style);
    }

    FontHeights Heights(float pixels) const override {
        // With 1000 units, an ascender of 900, a descender of -300 and a height of 1300, a size of
        // 20 pixels gives 18, 6 and a gap of 2. The font's height runs from base line to base
        // line, so the gap is what the other two leave of it, and at least 0.
        const float unit = pixels / static_cast<float>(_face->units_per_EM);
        const auto ascent = static_cast<float>(_face->ascender), descent = static_cast<float>(-_face->descender);
        return {ascent * unit, descent * unit, std::max(static_cast<float>(_face->height) - ascent - descent, 0.0f) * unit};
    }

    const std::shared_ptr<platform::Texture>& Texture() const override { return _texture; }

    std::vector<Glyph> Find(std::span<const FontLetter> letters) override {
        std::vector<Glyph> glyphs;
        // The first try may not leave letters out, as a new texture could still have room for
        // them.
        bool isWhole = FindHere(letters, glyphs, false);
        while (!isWhole) {
            // From 2048 this goes to 4096, and from there to another, empty one of 4096. At the
            // largest size letters may be left out, which ends the loop.
            StartTexture(std::min(_texture->Width * 2, _largest));
            isWhole = FindHere(letters, glyphs, _texture->Width == _largest);
        }
        return glyphs;
    }

private:
    static bool Is(FontStyle style, FontStyle part) { return static_cast<int>(style) & static_cast<int>(part); }
    // How much wider a bold letter is, in pixels.
    static float Boldness(float pixels, FontStyle style) { return Is(style, FontStyle::Bold) ? pixels / 24 : 0; }

    // Needs an open face. The places of the old glyphs mean nothing in the new texture, so they
    // are forgotten; whoever still holds the old texture keeps it alive.
    void StartTexture(std::int32_t size) {
        _texture = std::make_shared<platform::Texture>();
        _texture->Name = _face->family_name ? _face->family_name : "Font";
        _texture->Width = _texture->Height = size;
        _texture->Opacity.assign(static_cast<std::size_t>(size) * static_cast<std::size_t>(size), 0);
        _glyphs.clear();
        _x = _y = border;
        _rowHeight = 0;
    }

    // False when one of them has no room in the texture, unless it may be left out.
    bool FindHere(std::span<const FontLetter> letters, std::vector<Glyph>& glyphs, bool mayLeaveOut) {
        // Glyphs from a try that failed lie in the texture before this one.
        glyphs.clear();
        for (const FontLetter& letter : letters) {
            // The letter takes the upper 32 bits, the size the 30 below, the style the last two.
            // Bold at 20 pixels makes the lower half 20 * 4 + 1 = 81.
            const std::uint64_t key = std::uint64_t{letter.Letter} << 32 | static_cast<std::uint64_t>(letter.Pixels) << 2 |
                                      static_cast<std::uint64_t>(letter.Style);
            auto known = _glyphs.find(key);
            if (known == _glyphs.end()) {
                const std::optional<Glyph> painted = Paint(letter);
                if (!painted && !mayLeaveOut) return false;
                // An empty glyph is remembered too, so a space is rendered once for each size and
                // style. A letter without room isn't remembered.
                if (painted) known = _glyphs.emplace(key, *painted).first;
            }
            glyphs.push_back(known == _glyphs.end() ? Glyph() : known->second);
        }
        return true;
    }

    // None without room for it.
    std::optional<Glyph> Paint(const FontLetter& letter) {
        // Letters keep their exact shape at every size, as their places aren't whole pixels either.
        if (FT_Set_Pixel_Sizes(_face, 0, static_cast<FT_UInt>(letter.Pixels)) != 0 ||
            FT_Load_Char(_face, letter.Letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
            return Glyph();
        // The slot belongs to the face and is overwritten by the next load, so everything is taken
        // from it before this returns.
        FT_GlyphSlot slot = _face->glyph;
        if (slot->format == FT_GLYPH_FORMAT_OUTLINE) {
            const float boldness = Boldness(static_cast<float>(letter.Pixels), letter.Style);
            // Outlines are measured in 64ths of a pixel: at 48 pixels a bold letter grows by 2,
            // which is 128 here. Advance adds the same width, so that bold letters don't crowd
            // each other.
            if (boldness > 0) FT_Outline_Embolden(&slot->outline, std::lround(boldness * 64));
            const FT_Matrix slant{0x10000, 0x3333, 0, 0x10000};  // a fifth to the right
            if (Is(letter.Style, FontStyle::Italic)) FT_Outline_Transform(&slot->outline, &slant);
        }
        if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return Glyph();
        const FT_Bitmap& picture = slot->bitmap;
        const auto width = static_cast<std::int32_t>(picture.width), height = static_cast<std::int32_t>(picture.rows);
        if (width == 0 || height == 0) return Glyph();
        // Has to come before the copy, as it may move _x and _y to a new row.
        if (!Reserve(width, height)) return std::nullopt;

        const std::int32_t size = _texture->Width;
        for (std::int32_t row = 0; row < height; ++row)
            std::copy_n(picture.buffer + row * picture.pitch, width, _texture->Opacity.begin() + (_y + row) * size + _x);
        ++_texture->Revision;
        const auto side = static_cast<float>(size);
        // Pixel rows are stored from the top, but texture coordinates count from the bottom. In a
        // texture of 2048, a letter 20 high at _y = 1 begins at (2048 - 1 - 20) / 2048.
        const Glyph glyph{{static_cast<float>(slot->bitmap_left), static_cast<float>(slot->bitmap_top - height),
                           static_cast<float>(width), static_cast<float>(height)},
                          {static_cast<float>(_x) / side, static_cast<float>(size - _y - height) / side,
                           static_cast<float>(width) / side, static_cast<float>(height) / side}};
        _x += width + border;
        _rowHeight = std::max(_rowHeight, height);
        return glyph;
    }

    // Letters stand in rows.
    bool Reserve(std::int32_t width, std::int32_t height) {
        const std::int32_t size = _texture->Width;
        // At _x = 2040 a letter of 10 pixels would end at 2051 with its border, so in a texture of
        // 2048 it goes to the next row.
        const bool startsRow = _x + width + border > size;
        const std::int32_t y = startsRow ? _y + _rowHeight + border : _y;
        // Nothing has changed yet when this fails, so a smaller letter may still find room in the
        // current row.
        if (width + 2 * border > size || y + height + border > size) return false;
        if (startsRow) {
            _x = border;
            _y = y;
            _rowHeight = 0;
        }
        return true;
    }

    // It also surrounds the whole texture, which keeps the lower left pixel empty.
    static constexpr std::int32_t border = 1;  // between letters, so that no neighbour shines through

    const std::string _file;
    const std::int32_t _largest;  // side of a texture
    FT_Library _library = nullptr;
    FT_Face _face = nullptr;
    std::shared_ptr<platform::Texture> _texture;
    std::unordered_map<char32_t, float> _advances;  // by the font's size
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    // Upper left corner of the next letter, and the height of the tallest one in the current row.
    std::int32_t _x = 0, _y = 0, _rowHeight = 0;
};

}  // namespace

std::shared_ptr<Font> OpenFont(std::string file, std::int32_t textureSize, std::int32_t largestTexture) {
    auto font = std::make_shared<FreeTypeFont>(std::move(file), textureSize, largestTexture);
    return font->IsOpen() ? font : nullptr;
}

}  // namespace platform
