#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <utility>

#include "platform/rendering/font.hpp"

namespace platform {

namespace {

class FreeTypeFont final : public Font {
public:
    FreeTypeFont(std::string file, std::int32_t textureSize) : _file(std::move(file)), _size(textureSize) {
        if (FT_Init_FreeType(&_library) != 0) return;
        const auto* const bytes = reinterpret_cast<const FT_Byte*>(_file.data());
        if (FT_New_Memory_Face(_library, bytes, static_cast<FT_Long>(_file.size()), 0, &_face) != 0) _face = nullptr;
        else StartTexture();
    }
    ~FreeTypeFont() override {
        if (_face) FT_Done_Face(_face);
        if (_library) FT_Done_FreeType(_library);
    }

    // Pictures of fixed sizes can't be drawn at any other.
    bool IsOpen() const { return _face && FT_IS_SCALABLE(_face); }

    bool Has(char32_t letter) override { return FT_Get_Char_Index(_face, letter) != 0; }

    float Advance(char32_t letter, std::int32_t pixels, FontStyle style) override {
        const auto [advance, isNew] = _advances.try_emplace(letter, 0.0f);
        if (isNew && FT_Load_Char(_face, letter, FT_LOAD_NO_SCALE) == 0)
            advance->second = static_cast<float>(_face->glyph->metrics.horiAdvance) / static_cast<float>(_face->units_per_EM);
        return advance->second * static_cast<float>(pixels) + Boldness(pixels, style);
    }

    FontHeights Heights(std::int32_t pixels) const override {
        const float unit = static_cast<float>(pixels) / static_cast<float>(_face->units_per_EM);
        const auto ascent = static_cast<float>(_face->ascender), descent = static_cast<float>(-_face->descender);
        return {ascent * unit, descent * unit, std::max(static_cast<float>(_face->height) - ascent - descent, 0.0f) * unit};
    }

    const std::shared_ptr<platform::Texture>& Texture() const override { return _texture; }

    Glyph Find(char32_t letter, std::int32_t pixels, FontStyle style) override {
        const std::uint64_t key =
            std::uint64_t{letter} << 32 | static_cast<std::uint64_t>(pixels) << 2 | static_cast<std::uint64_t>(style);
        if (const auto found = _glyphs.find(key); found != _glyphs.end()) return found->second;
        const auto before = _texture;
        const Glyph glyph = Paint(letter, pixels, style);
        _glyphs.emplace(key, glyph);
        if (_texture != before) TellRepacked();  // only now: who hears it may ask for letters
        return glyph;
    }

private:
    static bool Is(FontStyle style, FontStyle part) { return static_cast<int>(style) & static_cast<int>(part); }
    // How much wider a bold letter is, in pixels.
    static float Boldness(std::int32_t pixels, FontStyle style) {
        return Is(style, FontStyle::Bold) ? static_cast<float>(pixels) / 24 : 0;
    }

    // Drawn letters keep the texture before.
    void StartTexture() {
        _texture = std::make_shared<platform::Texture>();
        _texture->Name = _face->family_name ? _face->family_name : "Font";
        _texture->Width = _texture->Height = _size;
        _texture->Opacity.assign(static_cast<std::size_t>(_size) * static_cast<std::size_t>(_size), 0);
        _glyphs.clear();
        _x = _y = border;
        _rowHeight = 0;
    }

    Glyph Paint(char32_t letter, std::int32_t pixels, FontStyle style) {
        Glyph glyph;
        glyph.Advance = Advance(letter, pixels, style);
        // Letters keep their exact shape at every size, as their places aren't whole pixels either.
        if (FT_Set_Pixel_Sizes(_face, 0, static_cast<FT_UInt>(pixels)) != 0 ||
            FT_Load_Char(_face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
            return glyph;
        FT_GlyphSlot slot = _face->glyph;
        if (slot->format == FT_GLYPH_FORMAT_OUTLINE) {
            if (Is(style, FontStyle::Bold)) FT_Outline_Embolden(&slot->outline, std::lround(Boldness(pixels, style) * 64));
            const FT_Matrix slant{0x10000, 0x3333, 0, 0x10000};  // a fifth to the right
            if (Is(style, FontStyle::Italic)) FT_Outline_Transform(&slot->outline, &slant);
        }
        if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return glyph;
        const FT_Bitmap& picture = slot->bitmap;
        const auto width = static_cast<std::int32_t>(picture.width), height = static_cast<std::int32_t>(picture.rows);
        if (width == 0 || height == 0 || !Reserve(width, height)) return glyph;

        for (std::int32_t row = 0; row < height; ++row)
            std::copy_n(picture.buffer + row * picture.pitch, width, _texture->Opacity.begin() + (_y + row) * _size + _x);
        const auto side = static_cast<float>(_size);
        glyph.Box = {static_cast<float>(slot->bitmap_left), static_cast<float>(slot->bitmap_top - height),
                     static_cast<float>(width), static_cast<float>(height)};
        glyph.Uv = {static_cast<float>(_x) / side, static_cast<float>(_size - _y - height) / side,
                    static_cast<float>(width) / side, static_cast<float>(height) / side};
        _x += width + border;
        _rowHeight = std::max(_rowHeight, height);
        return glyph;
    }

    // Letters stand in rows. When the texture is full, another one begins with those that are still asked for.
    bool Reserve(std::int32_t width, std::int32_t height) {
        if (width + 2 * border > _size || height + 2 * border > _size) return false;
        if (_x + width + border > _size) {
            _x = border;
            _y += _rowHeight + border;
            _rowHeight = 0;
        }
        if (_y + height + border <= _size) return true;
        StartTexture();
        return true;
    }

    static constexpr std::int32_t border = 1;  // between letters, so that no neighbour shines through

    const std::string _file;
    const std::int32_t _size;
    FT_Library _library = nullptr;
    FT_Face _face = nullptr;
    std::shared_ptr<platform::Texture> _texture;
    std::unordered_map<char32_t, float> _advances;  // by the font's size
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    std::int32_t _x = 0, _y = 0, _rowHeight = 0;
};

}  // namespace

std::shared_ptr<Font> OpenFont(std::string file, std::int32_t textureSize) {
    auto font = std::make_shared<FreeTypeFont>(std::move(file), textureSize);
    return font->IsOpen() ? font : nullptr;
}

}  // namespace platform
