/*
 * Turns a text with tags into lines, caret places and coloured quads. A Setting measures the
 * scanned elements at one font size and breaks them into lines; Fitted makes one for each size it
 * tries and returns the one to use. Lay places its lines from the top down, asks the font for the
 * glyphs and builds the vertices. Update keeps that result while text, settings and the font's
 * texture stay the same, and a change of colour alone goes through Recolor.
 */
#include "platform/rendering/text_layout.hpp"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "platform/rendering/text_scan.hpp"

namespace platform {

namespace {

using Elements = std::vector<TextElement>;

// In pixels. Texts come from other players too, and whatever their tags ask for must stay drawable.
constexpr float largestLetter = 500, largestQuad = 4096;
// In units: what a tag may make of letters, before a few of them fill a texture.
constexpr float largestTaggedLetter = 200;
// Sums of single precision are compared with it.
constexpr float tolerance = 0.01f;

// No finite width exceeds it, so a text set this wide breaks just at its own line breaks.
constexpr float endless = std::numeric_limits<float>::infinity();

// Where lines may end.

bool IsIn(char32_t letter, char32_t first, char32_t last) { return first <= letter && letter <= last; }
bool IsOneOf(const TextElement& element, std::u32string_view letters) {
    return element.What == TextElement::Kind::Letter && letters.find(element.Letter) != letters.npos;
}

// The ranges take in kana and full-width forms too. Hangul syllables, from 0xAC00, lie outside
// them, so Korean words break at spaces.
bool IsChinese(const TextElement& element) {
    const char32_t letter = element.Letter;
    return element.What == TextElement::Kind::Letter &&
           (IsIn(letter, 0x2E80, 0x9FFF) || IsIn(letter, 0xF900, 0xFAFF) || IsIn(letter, 0xFE30, 0xFE4F) ||
            IsIn(letter, 0xFF00, 0xFFEF) || IsIn(letter, 0x20000, 0x3FFFF));
}

// Accents and the like are drawn onto the letter before them, and some invisible letters tie their neighbours together.
bool IsTied(const TextElement& before, const TextElement& after) {
    const char32_t mark = after.Letter;
    constexpr std::u32string_view ties = U"\u00A0\u200D\u202F\u2060\uFEFF";
    return after.What == TextElement::Kind::Invisible || ties.find(before.Letter) != ties.npos || IsIn(mark, 0x0300, 0x036F) ||
           IsIn(mark, 0x1AB0, 0x1AFF) || IsIn(mark, 0x1DC0, 0x1DFF) || IsIn(mark, 0x20D0, 0x20FF) || IsIn(mark, 0x1F3FB, 0x1F3FF);
}

// No line begins with a mark that closes something, nor ends with one that opens it.
bool IsPunctuated(const TextElement& before, const TextElement& after) {
    return IsOneOf(after, U"、。，．：；！？）》」』】〕〉〗］｝％～…·”’,.:;!?)]}%") ||
           IsOneOf(before, U"（《「『【〔〈〖［｛“‘([{");
}

// A break comes after a space, never before it, so that spaces stay at the end of the line they
// follow. Punctuation is asked first because it also forbids breaks beside Chinese letters.
bool MayBreakBetween(const TextElement& before, const TextElement& after) {
    using enum TextElement::Kind;
    if (after.What == Space || after.What == LineBreak || IsPunctuated(before, after)) return false;
    return before.What == Space || IsChinese(before) || IsChinese(after);
}

// A text at one font size: how wide each element is, and what lines they make.
class Setting {
public:
    // End is one past the last element. Height reaches down to the next line and includes gap and
    // line spacing, so it can differ from Ascent plus Descent.
    struct Line {
        std::size_t Begin, End;  // elements
        float Width;
        float Ascent, Descent, Height;
    };
    std::vector<Line> Lines;

    // Keeps references to the text and the settings, which must outlive it, and needs a font. The
    // order matters: Break reads the places that Measure fills, and Add reads the heights.
    Setting(const ScannedText& text, const TextSettings& settings, std::int32_t fontSize, float width)
        : _text(text), _settings(settings), _fontSize(static_cast<float>(fontSize)) {
        for (const TextFormat& format : text.Formats) _heights.push_back(settings.Font->Heights(SizeOf(format)));
        Measure();
        Break(settings.Horizontal == HorizontalOverflow::Wrap ? width + tolerance : endless);
    }

    // In pixels. Lengths are those of the exact size, so that a text fits at every scale where it fits at one.
    float SizeOf(const TextFormat& format) const {
        // A tagged size of 300 counts as 200. That makes 400 pixels at a scale of 2, and at a
        // scale of 3 the 600 are held to 500.
        return Limited(format.Size ? std::fmin(*format.Size, largestTaggedLetter) : _fontSize, largestLetter, 1);
    }
    // Glyphs are asked for in whole pixels, 12.4 becoming 12, while AdvanceOf measures at the
    // exact size.
    FontLetter Painted(char32_t letter, const TextFormat& format) const {
        return {letter, static_cast<std::int32_t>(std::lround(SizeOf(format))), Style(format)};
    }
    FontStyle Style(const TextFormat& format) const {
        const auto of = [](bool on, platform::FontStyle style) { return on ? static_cast<int>(style) : 0; };
        return static_cast<FontStyle>(static_cast<int>(_settings.Style) | of(format.Bold, FontStyle::Bold) |
                                      of(format.Italic, FontStyle::Italic));
    }
    // The quad's own size comes first, then that of the tag around it, then the font size. The
    // limit of 200 units for letters does not apply here.
    float QuadHeight(const TextElement& quad) const {
        return Limited(quad.Size.value_or(_text.Formats[quad.Format].Size.value_or(_fontSize)), largestQuad, 0);
    }

    // From the left of one element to that of another, as if all stood on one line.
    float Between(std::size_t from, std::size_t to) const { return static_cast<float>(_places[to] - _places[from]); }
    float Width() const {
        float width = 0;
        for (const Line& line : Lines) width = std::max(width, line.Width);
        return width;
    }
    // Of the first lines, without the empty space below the last.
    float Height(std::size_t lines) const {
        double height = 0;
        // Two lines with a height of 20, whose ascent and descent make 16, come to 36.
        for (std::size_t i = 0; i < lines; ++i) height += i + 1 < lines ? Lines[i].Height : Lines[i].Ascent + Lines[i].Descent;
        return static_cast<float>(height);
    }
    std::size_t LinesWithin(float height) const {
        double top = 0;
        for (std::size_t i = 0; i < Lines.size(); ++i) {
            // Put as a negation, the test also stops at a sum that is not a number. The gap below
            // a line need not fit, just its letters.
            if (!(top + Lines[i].Ascent + Lines[i].Descent <= height + tolerance)) return i;
            top += Lines[i].Height;
        }
        return Lines.size();
    }

private:
    // What is not a number is the least.
    float Limited(float size, float most, float least) const {
        // Given a NaN and a number, fmax returns the number, which std::max does not promise.
        return std::fmin(std::fmax(size * _settings.ScaleFactor, least), most);
    }

    float AdvanceOf(const TextElement& element) {
        using enum TextElement::Kind;
        const TextFormat& format = _text.Formats[element.Format];
        const auto advance = [&](char32_t letter) { return _settings.Font->Advance(letter, SizeOf(format), Style(format)); };
        // A height of 20 and a width of 1.5 make 30 pixels. Negative products become 0.
        if (element.What == Quad) return std::fmin(std::fmax(QuadHeight(element) * element.Width, 0.0f), largestQuad);
        if (element.What == Letter) return advance(element.Letter);
        // Tab and no-break space are matched before the kind is asked, so they have a width even
        // if the scan does not call them a Space.
        if (element.Letter == '\t') return 4 * advance(' ');
        if (element.Letter == 0xA0) return advance(' ');
        if (element.What != Space || element.Letter == 0x200B) return 0;
        return advance(_settings.Font->Has(element.Letter) ? element.Letter : ' ');
    }

    // Running sums with one entry more than there are elements: advances of 5 and 7 give 0, 5 and
    // 12. Any distance is then one subtraction.
    void Measure() {
        _places.reserve(_text.Elements.size() + 1);
        _places.push_back(0);
        for (const TextElement& element : _text.Elements) _places.push_back(_places.back() + AdvanceOf(element));
    }

    // Fills each line as far as it goes, then ends it at the last chance. With letters and spaces
    // 10 wide and room for 50, "aaa bbb" becomes too wide at the second b; the chance was before
    // the first b, so the lines are "aaa " and "bbb".
    void Break(float width) {
        const Elements& elements = _text.Elements;
        // Where the line begins, the last place inside it where it may end, and the last one to cut a word that is too long.
        std::size_t begin = 0, chance = 0, cut = 0;
        std::size_t kept = 0;  // where the elements that stay together begin, while among such
        auto range = _settings.Together.begin();
        for (std::size_t i = 0; i < elements.size(); ++i) {
            const TextElement& element = elements[i];
            while (range != _settings.Together.end() && range->End <= element.Begin) ++range;
            // The comparison is strict because the first element of a range may begin a line; just
            // those after it are held to it. The ranges are passed once, which is why they must
            // come in text order.
            const bool isKept = (range != _settings.Together.end() && range->Begin < element.Begin) ||
                                (i > begin && IsTied(elements[i - 1], element));
            if (!isKept) kept = i;
            if (element.What == TextElement::Kind::LineBreak) {
                Add(begin, i + 1, false);
                begin = i + 1;
                continue;
            }
            if (i > begin && !isKept) {
                if (MayBreakBetween(elements[i - 1], element)) chance = i;
                if (!IsPunctuated(elements[i - 1], element)) cut = i;
            }
            // Spaces may run past the edge without breaking the line, as Add leaves them out of a
            // broken line's width.
            if (element.What == TextElement::Kind::Space) continue;
            // This is a loop because what moves to the next line can itself be too wide and need a
            // cut.
            while (Between(begin, i + 1) > width) {
                // A chance or cut left from an earlier line is not beyond begin and so does not
                // count. The last resort is to move the group that stays together down whole.
                const std::size_t end = chance > begin ? chance : cut > begin ? cut : kept;
                // Nothing can be split off: a single element or group wider than the line stays
                // whole and sticks out. Without this the loop would not end.
                if (end <= begin) break;
                Add(begin, end, true);
                begin = end;
            }
        }
        // Runs even when no elements are left, so an empty text has one line, and a text that ends
        // in a line break has an empty one after it.
        Add(begin, elements.size(), false);
    }

    void Add(std::size_t begin, std::size_t end, bool isBroken) {
        std::size_t last = end;
        while (isBroken && last > begin && _text.Elements[last - 1].What == TextElement::Kind::Space) --last;
        // Spaces before a line break of the text itself still count in the width; just those at a
        // wrapped end are dropped.
        Line line{begin, end, Between(begin, last), 0, 0, 0};
        float gap = 0;
        const auto hold = [&](const FontHeights& heights) {
            line.Ascent = std::max(line.Ascent, heights.Ascent);
            line.Descent = std::max(line.Descent, heights.Descent);
            gap = std::max(gap, heights.Gap);
        };
        // Only the last line can be empty. With no element to give it a height, it takes that of
        // the text's last format.
        if (begin == end) hold(_heights[_text.LastFormat]);
        std::uint32_t held = std::numeric_limits<std::uint32_t>::max();
        for (std::size_t i = begin; i < end; ++i) {
            const TextElement& element = _text.Elements[i];
            // A quad stands on the base line, so it raises the ascent and leaves the descent
            // alone.
            if (element.What == TextElement::Kind::Quad) line.Ascent = std::max(line.Ascent, QuadHeight(element));
            if (element.Format != held) hold(_heights[held = element.Format]);
        }
        // An ascent of 12, a descent of 4 and a gap of 2 make 27 at a spacing of 1.5.
        line.Height = (line.Ascent + line.Descent + gap) * _settings.LineSpacing;
        Lines.push_back(line);
    }

    const ScannedText& _text;
    const TextSettings& _settings;
    const float _fontSize;
    std::vector<FontHeights> _heights;  // of each format
    std::vector<double> _places;        // of each element and of the end: long texts need more than single precision
};

// The width is tested even when wrapping, since a word that cannot be cut may stick out.
bool FitsInto(const Setting& setting, Vec2 room) {
    return setting.Width() <= room.x + tolerance && setting.LinesWithin(room.y) == setting.Lines.size();
}

// At the largest of the allowed sizes at which all is inside the room, or else at the smallest.
Setting Fitted(const ScannedText& text, const TextSettings& settings, Vec2 room, std::int32_t& fontSize) {
    // Each trial writes fontSize, so the last one made must be for the size that is returned.
    const auto at = [&](std::int32_t size) { return Setting(text, settings, fontSize = size, room.x); };
    if (!settings.BestFit) return at(settings.FontSize);
    std::int32_t smallest = std::max(settings.MinSize, 1);
    // The upper limit is never below smallest, as std::clamp requires. A MaxSize under MinSize
    // thus gives MinSize.
    std::int32_t tooLarge = std::clamp(settings.MaxSize, smallest, std::max<std::int32_t>(smallest, largestLetter));
    if (Setting largest = at(tooLarge); FitsInto(largest, room)) return largest;
    // tooLarge has been tried and did not fit; smallest either fits or is the minimum. If 28 is
    // the largest of 10 to 40 that fits, the trials are 40, 25, 32, 28, 30 and 29.
    while (tooLarge - smallest > 1) {
        const std::int32_t middle = smallest + (tooLarge - smallest) / 2;
        (FitsInto(at(middle), room) ? smallest : tooLarge) = middle;
    }
    // Set once more, since the search may have ended on a size that did not fit, and fontSize with
    // it.
    return at(smallest);
}

UiQuad QuadOver(const Rect& area, const Rect& uv) {
    const auto corner = [&](float x, float y) {
        UiVertex vertex;
        vertex.Position = {area.x + area.width * x, area.y + area.height * y, 0};
        vertex.Uv0 = {uv.x + uv.width * x, uv.y + uv.height * y, 0, 0};
        return vertex;
    };
    return {corner(0, 1), corner(1, 1), corner(1, 0), corner(0, 0)};
}

std::vector<std::int32_t> CountQuads(const ScannedText& text, std::size_t units) {
    std::vector<std::int32_t> before;
    before.reserve(units + 1);
    std::int32_t quads = 0;
    for (const TextElement& element : text.Elements) {
        if (!element.HasQuad()) continue;
        // Fills up to and including the quad's first unit with the count before it. For "a b" the
        // result is 0, 1, 1, 2, the last being for the end of the text.
        before.resize(static_cast<std::size_t>(element.Begin) + 1, quads);
        ++quads;
    }
    before.resize(units + 1, quads);
    return before;
}

}  // namespace

bool TextLayout::Update(std::u16string_view text, const TextSettings& settings) {
    // The new colour is stored first, so that the comparison of the settings below ignores it and
    // a fade does not lay the text out again.
    const Color before = std::exchange(_settings.Color, settings.Color);
    const bool isSame = text == _text && settings == _settings && (!settings.Font || settings.Font->Texture() == _texture);
    if (isSame) {
        if (before != settings.Color) Recolor();
        return settings.Font != nullptr;
    }
    _text = text;
    _settings = settings;
    _vertices.clear(), _lines.clear(), _cursors.clear(), _lineOfQuad.clear(), _colorOfQuad.clear(), _quadsBefore.clear();
    _visibleUnits = 0;
    _fits = true;
    if (!settings.Font) return false;
    Lay();
    return true;
}

// Appends to the lists, so Update must have cleared them, and needs a font.
void TextLayout::Lay() {
    const ScannedText scanned = ScanText(_text, _settings.RichText);
    const Elements& elements = scanned.Elements;
    const Vec2 room = Extents();
    const Setting setting = Fitted(scanned, _settings, room, _fontSize);
    _quadsBefore = CountQuads(scanned, _text.size());
    _fits = FitsInto(setting, room);
    const std::size_t all = setting.Lines.size();
    const std::size_t shown = _settings.Vertical == VerticalOverflow::Truncate ? setting.LinesWithin(room.y) : all;

    // The corner is the lower left one, seen from the pivot.
    const Vec2 anchor = PivotOf(_settings.Anchor), corner = Vec2{} - room * _settings.Pivot;
    const float height = setting.Height(shown);
    // With 100 of room, a height of 40, the pivot at 0 and a middle anchor, the top is 0 + 40 + 60
    // * 0.5 = 70, leaving 30 above and below.
    float top = corner.y + height + (room.y - height) * anchor.y;
    std::vector<Vec2> pens;  // where each element begins on its base line
    pens.reserve(elements.size());
    const auto unitAt = [&](std::size_t element) {
        return element == 0 ? 0 : elements[element - 1].End;  // a tag belongs to what follows it
    };
    for (const Setting::Line& line : setting.Lines) {
        const float left = corner.x + (room.x - line.Width) * anchor.x;
        _lines.push_back({unitAt(line.Begin), top, line.Height, line.Height - line.Ascent - line.Descent, line.Width});
        for (std::size_t i = line.Begin; i < line.End; ++i) {
            const Vec2 place{left + setting.Between(line.Begin, i), top};
            const float advance = setting.Between(i, i + 1);
            // Units of tags before the element get carets at its left edge without a width. Any
            // further units of the element itself, such as the second of a surrogate pair, get
            // carets at its right edge.
            _cursors.resize(static_cast<std::size_t>(elements[i].Begin), {place, 0});
            _cursors.push_back({place, advance});
            _cursors.resize(static_cast<std::size_t>(elements[i].End), {{place.x + advance, top}, 0});
            pens.push_back({place.x, top - line.Ascent});
        }
        // Tags after the last element and the end of the text share the last caret, which brings
        // the list to one more than the units.
        if (&line == &setting.Lines.back())
            _cursors.resize(_text.size() + 1, {{left + setting.Between(line.Begin, line.End), top}, 0});
        top -= line.Height;
    }
    const std::size_t end = shown < all ? setting.Lines[shown].Begin : elements.size();
    _visibleUnits = shown < all ? _lines[shown].Begin : static_cast<std::int32_t>(_text.size());

    std::vector<FontLetter> letters;
    // The letters beside the text come first and in the same request, so their glyphs are skipped
    // below before the text's own begin.
    letters.reserve(_settings.Beside.size() + end);
    for (const char32_t letter : _settings.Beside) letters.push_back(setting.Painted(letter, scanned.Formats.front()));
    for (std::size_t i = 0; i < end; ++i)
        if (elements[i].What == TextElement::Kind::Letter)
            letters.push_back(setting.Painted(elements[i].Letter, scanned.Formats[elements[i].Format]));
    const std::vector<Glyph> glyphs = _settings.Font->Find(letters);
    // Noted after the request, so that Update compares with the texture to which these glyphs
    // belong.
    _texture = _settings.Font->Texture();

    _vertices.reserve(4 * static_cast<std::size_t>(_quadsBefore.back()));
    auto glyph = glyphs.begin() + static_cast<std::ptrdiff_t>(_settings.Beside.size());
    for (std::size_t i = 0; i < end; ++i) {
        if (!elements[i].HasQuad()) continue;
        const bool isLetter = elements[i].What == TextElement::Kind::Letter;
        const Rect box =
            isLetter ? glyph->Box : Rect{0, 0, setting.Between(i, i + 1), std::round(setting.QuadHeight(elements[i]))};
        // Whole pixels apart, all letters are as sharp as the first one.
        const float x = std::round(pens[i].x) + box.x, y = std::round(pens[i].y) + box.y;
        // Moves on for letters alone, as quads asked for no glyph. This loop must therefore visit
        // the letters in the order in which they were requested.
        const UiQuad quad = QuadOver({x, y, box.width, box.height}, isLetter ? (glyph++)->Uv : Rect());
        _vertices.insert(_vertices.end(), quad.begin(), quad.end());
    }

    // The shown lines cover the same elements as the loop above, so entry n here belongs to the
    // four vertices from 4 * n.
    for (std::size_t line = 0; line < shown; ++line)
        for (std::size_t i = setting.Lines[line].Begin; i < setting.Lines[line].End; ++i) {
            if (!elements[i].HasQuad()) continue;
            _lineOfQuad.push_back(static_cast<std::int32_t>(line));
            _colorOfQuad.push_back(scanned.Formats[elements[i].Format].Color);
        }
    Recolor();
}

void TextLayout::Recolor() {
    const Color plain = _settings.Color;
    // The tags' colours are kept as they were given and mixed anew each time, so repeated fades do
    // not add up.
    for (std::size_t quad = 0; quad < _colorOfQuad.size(); ++quad) {
        Color color = _colorOfQuad[quad].value_or(plain);
        if (_colorOfQuad[quad]) color.a *= plain.a;  // a text that fades takes its coloured words along
        for (std::size_t i = 0; i < 4; ++i) _vertices[quad * 4 + i].Color = ToColor32(color);
    }
}

std::int32_t TextLayout::LineOf(std::int32_t unit) const {
    // Finds the first line that begins after the unit and steps back one. With lines at 0, 5 and
    // 9, unit 7 gives 2 - 1 = 1. Without lines the result is 0.
    const auto next = std::ranges::upper_bound(_lines, unit, {}, &TextLine::Begin);
    return std::max(static_cast<std::int32_t>(next - _lines.begin()) - 1, 0);
}

std::vector<std::int32_t> QuadsBefore(std::u16string_view text, bool richText) {
    return CountQuads(ScanText(text, richText), text.size());
}

Vec2 MeasureText(std::u16string_view text, TextSettings settings) {
    if (!settings.Font) return {};
    const float width = settings.Extents.x > 0 ? settings.Extents.x * settings.ScaleFactor : endless;
    const ScannedText scanned = ScanText(text, settings.RichText);
    std::int32_t fontSize = 0;
    // In endless height every line fits, so best fit is held back by the width alone.
    const Setting setting = Fitted(scanned, settings, {width, endless}, fontSize);
    return {setting.Width(), setting.Height(setting.Lines.size())};
}

}  // namespace platform
