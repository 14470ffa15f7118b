/*
 * Cuts UTF-16 text into elements and turns its tags into a list of formats that the elements refer
 * to by index. With richText, a first walk in FindTags reads the tags and pairs opening with
 * closing ones; a second walk in ScanText steps over those that count and makes elements of what
 * lies between. A tag that is malformed, or lacks the counterpart it needs, stays in the text as
 * the letters it is written with. The second walk relies on the tags being in order of Begin and
 * not overlapping.
 */
#include "platform/rendering/text_scan.hpp"

#include <array>
#include <string>

#include "platform/basics/html_color.hpp"
#include "platform/basics/text.hpp"

namespace platform {

namespace {

enum class TagKind : std::uint8_t { Bold, Italic, Size, Color, Quad };

struct Tag {
    TagKind Kind{};
    bool Closes = false;
    bool Counts = false;  // it is a quad, or has its counterpart
    std::int32_t Begin = 0, End = 0;
    float Number = 0, Width = 1;
    bool HasNumber = false;
    Color Value;
};

// Tags hold plain ASCII; anything else makes the text differ from every name and number.
std::string Plain(std::u16string_view text) {
    std::string plain;
    for (const char16_t unit : text) plain += unit < 0x80 ? static_cast<char>(unit) : '?';
    return plain;
}

// Takes off one pair of equal quotes. A value of one character is left alone, or a lone quote
// would pass as both ends of a pair.
std::string_view Unquoted(std::string_view value) {
    if (value.size() > 1 && (value[0] == '"' || value[0] == '\'') && value.back() == value[0])
        value = value.substr(1, value.size() - 2);
    return value;
}

// size=20 width="1.5", among whatever else
void ReadQuad(std::string_view keys, Tag& tag) {
    for (std::size_t at = 0; (at = keys.find_first_not_of(" \t\r\n", at)) != keys.npos;) {
        // Without a blank behind the pair the search gives npos; the count is then larger than
        // what is left, and substr cuts it to the end.
        const std::string_view pair = keys.substr(at, keys.find_first_of(" \t\r\n", at) - at);
        at += pair.size();
        const std::size_t equals = pair.find('=');
        if (equals == pair.npos) continue;
        const auto number = ParseNumber(Unquoted(pair.substr(equals + 1)));
        if (!number) continue;
        if (pair.substr(0, equals) == "size") tag.Number = static_cast<float>(*number), tag.HasNumber = true;
        if (pair.substr(0, equals) == "width") tag.Width = static_cast<float>(*number);
    }
}

// The tag that begins here. It ends before the next "<", so that no text is read twice.
std::optional<Tag> ReadTag(std::u16string_view text, std::size_t begin) {
    const std::size_t end = text.find_first_of(u"<>", begin + 1);
    if (end == text.npos || text[end] != '>') return std::nullopt;
    const std::string all = Plain(text.substr(begin + 1, end - begin - 1));
    // A view into the local string, so the tag may take numbers and colours from it but no views.
    std::string_view inside = all;
    Tag tag;
    tag.Begin = static_cast<std::int32_t>(begin);
    tag.End = static_cast<std::int32_t>(end) + 1;

    // The fifth character is checked so that a longer word beginning with quad is no quad. The
    // closing slash goes before the keys are read, or "size=20/" would hand "20/" to ParseNumber.
    if (inside.starts_with("quad") && (inside.size() == 4 || inside[4] == ' ' || inside[4] == '/')) {
        tag.Kind = TagKind::Quad;
        if (inside.ends_with('/')) inside.remove_suffix(1);
        ReadQuad(inside.substr(4), tag);
        return tag;
    }
    if (inside.starts_with('/')) {
        tag.Closes = true;
        inside.remove_prefix(1);
    }
    const std::size_t equals = inside.find('=');
    const std::string_view name = inside.substr(0, equals);
    if (name == "b") tag.Kind = TagKind::Bold;
    else if (name == "i") tag.Kind = TagKind::Italic;
    else if (name == "size") tag.Kind = TagKind::Size;
    else if (name == "color") tag.Kind = TagKind::Color;
    else return std::nullopt;

    const bool takesValue = !tag.Closes && (tag.Kind == TagKind::Size || tag.Kind == TagKind::Color);
    // A value must be there exactly when the tag needs one: a size without a value, a b with one
    // and a closing size with one are all left as text.
    if (takesValue != (equals != inside.npos)) return std::nullopt;
    if (!takesValue) return tag;
    const std::string_view value = Unquoted(inside.substr(equals + 1));
    if (tag.Kind == TagKind::Size) {
        const auto number = ParseNumber(value);
        if (!number) return std::nullopt;
        tag.Number = static_cast<float>(*number);
    } else {
        const auto color = ParseHtmlColor(value);
        if (!color) return std::nullopt;
        tag.Value = *color;
    }
    return tag;
}

std::vector<Tag> FindTags(std::u16string_view text) {
    std::vector<Tag> tags;
    // Indexes into tags, innermost last. Pointers would not survive the growth of the vector.
    std::vector<std::size_t> open;
    std::array<int, 4> openOfKind{};
    for (std::size_t at = 0; (at = text.find(u'<', at)) != text.npos;) {
        const auto tag = ReadTag(text, at);
        at = tag ? static_cast<std::size_t>(tag->End) : at + 1;
        if (!tag) continue;
        tags.push_back(*tag);
        if (tag->Kind == TagKind::Quad) {
            tags.back().Counts = true;
            continue;
        }
        // Quads never get here, so four counters are enough. A counter above zero proves that a
        // tag of this kind is in open, which ends the loop below before the stack is empty.
        int& ofKind = openOfKind[static_cast<std::size_t>(tag->Kind)];
        if (!tag->Closes) {
            open.push_back(tags.size() - 1);
            ++ofKind;
        } else if (ofKind > 0) {
            // What was opened inside and not closed there is text.
            while (tags[open.back()].Kind != tag->Kind) {
                // The counter must follow the stack. For b, i, /b, /i in this order, /b drops the
                // i, and /i then finds a count of zero: only the b pair counts, and both i tags
                // are shown.
                --openOfKind[static_cast<std::size_t>(tags[open.back()].Kind)];
                open.pop_back();
            }
            tags[open.back()].Counts = tags.back().Counts = true;
            open.pop_back();
            --ofKind;
        }
    }
    return tags;
}

bool IsIn(char32_t letter, char32_t first, char32_t last) { return first <= letter && letter <= last; }

TextElement::Kind KindOf(char32_t letter) {
    using enum TextElement::Kind;
    // Line feed and tab are tested before the control characters, which would claim them too. A
    // carriage return does end up there, so a return with a line feed breaks the line once.
    if (letter == '\n') return LineBreak;
    if (letter == ' ' || letter == '\t' || letter == 0x3000 || IsIn(letter, 0x2000, 0x200B)) return Space;
    // Control characters, the space that keeps words together, marks that steer other letters.
    if (letter < ' ' || IsIn(letter, 0x7F, 0xA0) || IsIn(letter, 0x200C, 0x200F) || IsIn(letter, 0x2028, 0x202F) ||
        IsIn(letter, 0x2060, 0x2064) || IsIn(letter, 0xFE00, 0xFE0F) || letter == 0xFEFF)
        return Invisible;
    return Letter;
}

// The letter that begins here, of one unit or two.
char32_t LetterAt(std::u16string_view text, std::size_t at, std::size_t& units) {
    const char32_t first = text[at];
    units = 1;
    if (!IsIn(first, 0xD800, 0xDFFF)) return first;
    // Half of a pair becomes the replacement character and takes one unit, so the walk goes on
    // with the next unit. The end of the text is tested before the second unit is read.
    if (first > 0xDBFF || at + 1 == text.size() || !IsIn(text[at + 1], 0xDC00, 0xDFFF)) return 0xFFFD;
    units = 2;
    // For example, D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
    return 0x10000 + ((first - 0xD800) << 10) + (text[at + 1] - 0xDC00);
}

}  // namespace

ScannedText ScanText(std::u16string_view text, bool richText) {
    ScannedText scanned;
    scanned.Formats.emplace_back();
    // Enough for all elements, as each covers at least one unit.
    scanned.Elements.reserve(text.size());
    const std::vector<Tag> tags = richText ? FindTags(text) : std::vector<Tag>();
    std::vector<std::uint32_t> outer;  // the formats around the current one
    std::uint32_t format = 0;
    auto tag = tags.begin();
    for (std::size_t at = 0; at < text.size();) {
        while (tag != tags.end() && !tag->Counts) ++tag;
        // The walk can't jump over the start of a tag: a letter of two units never contains "<",
        // and tags that don't count were skipped just before.
        if (tag == tags.end() || static_cast<std::size_t>(tag->Begin) != at) {
            std::size_t units = 1;
            TextElement element;
            element.Letter = LetterAt(text, at, units);
            element.What = KindOf(element.Letter);
            element.Begin = static_cast<std::int32_t>(at);
            element.End = static_cast<std::int32_t>(at += units);
            element.Format = format;
            scanned.Elements.push_back(element);
            continue;
        }
        at = static_cast<std::size_t>(tag->End);
        if (tag->Kind == TagKind::Quad) {
            TextElement element;
            element.What = TextElement::Kind::Quad;
            element.Begin = tag->Begin;
            element.End = tag->End;
            element.Format = format;
            if (tag->HasNumber) element.Size = tag->Number;
            element.Width = tag->Width;
            scanned.Elements.push_back(element);
        } else if (tag->Closes) {
            // There is always a format to return to, because a closing tag counts only together
            // with an earlier opening one, and pairs that count are properly nested.
            format = outer.back();
            outer.pop_back();
        } else {
            // A copy of the surrounding format, so that tags add up. For a, then b inside a bold
            // tag, then c inside an italic one within it, the formats are 0 plain, 1 bold and 2
            // bold italic.
            TextFormat inner = scanned.Formats[format];
            if (tag->Kind == TagKind::Bold) inner.Bold = true;
            if (tag->Kind == TagKind::Italic) inner.Italic = true;
            if (tag->Kind == TagKind::Size) inner.Size = tag->Number;
            if (tag->Kind == TagKind::Color) inner.Color = tag->Value;
            outer.push_back(format);
            format = static_cast<std::uint32_t>(scanned.Formats.size());
            scanned.Formats.push_back(inner);
        }
        ++tag;
    }
    scanned.LastFormat = format;
    return scanned;
}

}  // namespace platform
