// A font whose letters can be computed in one's head: each is half as wide as it is high and fills its line, of which a fifth lies
// below the base line.
#pragma once

#include "platform/rendering/font.hpp"

class EvenFont : public platform::Font {
public:
    int Drawn = 0;  // how many letters were asked for

    EvenFont() {
        _texture->Width = _texture->Height = 2;
        _texture->Opacity = {255, 255, 0, 255};
    }

    bool Has(char32_t letter) override { return letter >= U' ' && letter != U'\x7f'; }
    std::vector<platform::Glyph> Find(std::span<const platform::FontLetter> letters) override {
        std::vector<platform::Glyph> glyphs;
        for (const platform::FontLetter& letter : letters) {
            const auto size = static_cast<float>(letter.Pixels);
            glyphs.push_back({{0, -size / 5, size / 2, size}, {0.5f, 0.5f, 0.5f, 0.5f}});
        }
        Drawn += static_cast<int>(letters.size());
        return glyphs;
    }
    float Advance(char32_t, float pixels, platform::FontStyle) override { return pixels / 2; }
    platform::FontHeights Heights(float pixels) const override { return {pixels * 4 / 5, pixels / 5, 0}; }
    const std::shared_ptr<platform::Texture>& Texture() const override { return _texture; }

    void StartTexture() { _texture = std::make_shared<platform::Texture>(*_texture); }

private:
    std::shared_ptr<platform::Texture> _texture = std::make_shared<platform::Texture>();
};
