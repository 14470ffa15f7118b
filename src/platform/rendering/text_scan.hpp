// A text taken apart into what is placed, with its tags read. See text_layout.hpp for these.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/rendering/font.hpp"

namespace platform {

// What the tags around a letter say.
struct TextFormat {
    bool Bold = false, Italic = false;
    std::optional<float> Size;  // in units
    std::optional<platform::Color> Color;
};

struct TextElement {
    enum class Kind : std::uint8_t {
        Letter,
        Space,      // a line may end behind it
        Invisible,  // has a width at most
        LineBreak,
        Quad
    };
    Kind What = Kind::Letter;
    char32_t Letter = 0;
    std::int32_t Begin = 0, End = 0;  // its units
    std::uint32_t Format = 0;         // in the list of formats
    // Of a quad.
    std::optional<float> Size;  // in units
    float Width = 1;            // by its size

    bool HasQuad() const { return What == Kind::Letter || What == Kind::Quad; }
};

struct ScannedText {
    std::vector<TextElement> Elements;
    std::vector<TextFormat> Formats;  // the first is the plain one
    std::uint32_t LastFormat = 0;     // at the end of the text
};

// In one pass over the text, whatever it holds.
ScannedText ScanText(std::u16string_view text, bool richText);

}  // namespace platform
