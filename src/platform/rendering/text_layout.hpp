// Where the letters of a text stand.
//
// A text is a row of UTF-16 units. Its tags are <b>, <i>, <size=20>, <color=#FF8800> with their ends, and <quad size=20 width=1.5 />,
// an empty place that others fill. It stands on the base line, is as high as its size (by default the letters'), and as wide as that
// times its width. Anything else is plain text, also a tag without its end. Every letter and every <quad> makes one quad. White
// space, line breaks and the other tags make none. Players write tags too: none makes letters larger than 200.
//
// Lengths are in pixels, with y upward from the pivot of the rectangle. One unit of the canvas has `ScaleFactor` of them.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/text.hpp"
#include "platform/rendering/font.hpp"
#include "platform/rendering/mesh_builder.hpp"

namespace platform {

enum class TextAnchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
template <>
struct EnumInfo<TextAnchor> : PlainEnumInfo<TextAnchor> {};
// Which point of the rectangle the text hangs on, in fractions from the lower left corner: 0, 0.5 or 1 on each axis.
constexpr Vec2 PivotOf(TextAnchor anchor) {
    const int place = static_cast<int>(anchor);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

// What happens at the right edge, and at the lower one. Truncated lines are placed but not drawn.
enum class HorizontalOverflow { Wrap, Overflow };
template <>
struct EnumInfo<HorizontalOverflow> : PlainEnumInfo<HorizontalOverflow> {};
enum class VerticalOverflow { Truncate, Overflow };
template <>
struct EnumInfo<VerticalOverflow> : PlainEnumInfo<VerticalOverflow> {};

// Units of a text: the first, and the one after the last.
struct TextRange {
    std::int32_t Begin = 0, End = 0;
    bool operator==(const TextRange&) const = default;
};

struct TextSettings {
    std::shared_ptr<platform::Font> Font;
    std::int32_t FontSize = 14;  // in units, as all sizes here
    FontStyle Style{};
    float ScaleFactor = 1;  // pixels for one unit
    float LineSpacing = 1;
    platform::Color Color = platform::Color::White();
    TextAnchor Anchor = TextAnchor::UpperLeft;
    HorizontalOverflow Horizontal = HorizontalOverflow::Wrap;
    VerticalOverflow Vertical = VerticalOverflow::Truncate;
    bool RichText = true;
    // The largest size between these two at which all of the text is inside the rectangle, or else the smallest.
    bool BestFit = false;
    std::int32_t MinSize = 10, MaxSize = 40;
    Vec2 Extents;  // of the rectangle, in units
    Vec2 Pivot;    // of the rectangle
    // No line breaks inside these: pictures that take several quads. In text order.
    std::vector<TextRange> Together;
    // Letters in the plain format that the caller draws beside the text, out of the same texture.
    std::u32string Beside;

    bool operator==(const TextSettings&) const = default;
};

struct TextLine {
    std::int32_t Begin = 0;  // its first unit
    float Top = 0;
    float Height = 0;   // down to the top of the next line
    float Leading = 0;  // the share of the height that is empty space below the letters
    float Width = 0;    // without the spaces at which the line was broken
};

struct TextCursor {
    Vec2 Position;      // the upper end of the caret before the unit
    float Advance = 0;  // the unit's width
};

class TextLayout {
public:
    // Lays the text out, if anything has changed since. False without a font: everything is empty then.
    bool Update(std::u16string_view text, const TextSettings& settings);
    bool Update(std::string_view text, const TextSettings& settings) { return Update(ToUtf16(text), settings); }

    // Four a quad: upper left, upper right, lower right, lower left.
    const std::vector<UiVertex>& Vertices() const { return _vertices; }
    // At least one.
    const std::vector<TextLine>& Lines() const { return _lines; }
    // One for every unit and one for the end of the text.
    const std::vector<TextCursor>& Cursors() const { return _cursors; }
    // For each quad.
    const std::vector<std::int32_t>& LineOfQuad() const { return _lineOfQuad; }
    // As QuadsBefore of this text.
    const std::vector<std::int32_t>& QuadsBefore() const { return _quadsBefore; }

    std::int32_t LineOf(std::int32_t unit) const;
    // How many units are shown, with the spaces and tags among them. Truncated lines are not.
    std::int32_t VisibleUnits() const { return _visibleUnits; }
    // All of the text is inside the rectangle, whatever may overflow.
    bool Fits() const { return _fits; }
    // In units: what best fit came to.
    std::int32_t FontSize() const { return _fontSize; }
    Vec2 Extents() const { return _settings.Extents * _settings.ScaleFactor; }

private:
    void Lay();
    void Recolor();

    std::u16string _text;
    TextSettings _settings;
    std::shared_ptr<Texture> _texture;  // of the font, when the letters were drawn
    std::vector<UiVertex> _vertices;
    std::vector<TextLine> _lines;
    std::vector<TextCursor> _cursors;
    std::vector<std::int32_t> _lineOfQuad, _quadsBefore;
    std::vector<std::optional<Color>> _colorOfQuad;  // where a tag gives one
    std::int32_t _visibleUnits = 0, _fontSize = 0;
    bool _fits = true;
};

// For every unit of the text, and for its end, how many quads come before it. That is the number of a letter's own quad, and of
// the one that a <quad> tag makes at the tag's first unit. It takes no font.
std::vector<std::int32_t> QuadsBefore(std::u16string_view text, bool richText = true);

// The size that the text wants, in pixels, whatever the height of the rectangle. A width of 0 is room without end.
Vec2 MeasureText(std::u16string_view text, TextSettings settings);

}  // namespace platform
