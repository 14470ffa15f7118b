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
    platform::Glyph Find(char32_t, std::int32_t pixels, platform::FontStyle) override {
        ++Drawn;
        const auto size = static_cast<float>(pixels);
        return {{0, -size / 5, size / 2, size}, {0.5f, 0.5f, 0.5f, 0.5f}, size / 2};
    }
    float Advance(char32_t, std::int32_t pixels, platform::FontStyle) override { return static_cast<float>(pixels) / 2; }
    platform::FontHeights Heights(std::int32_t pixels) const override {
        const auto size = static_cast<float>(pixels);
        return {size * 4 / 5, size / 5, 0};
    }
    const std::shared_ptr<platform::Texture>& Texture() const override { return _texture; }

    void Repack() { TellRepacked(); }

private:
    std::shared_ptr<platform::Texture> _texture = std::make_shared<platform::Texture>();
};
