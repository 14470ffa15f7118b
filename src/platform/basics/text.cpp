/*
 * Reads and writes numbers, fills formats, and converts between encodings. Format cuts out each
 * hole, has FormatNumber write the argument and pads the result by its Utf16Length. Text that may
 * be broken goes through IsValidUtf8 or AssignUtf8 before the unchecked functions of the utf8
 * library touch it, as those rely on valid input. IsValidUtf8 and Utf16Length work on eight bytes
 * at once and share UpToEightBytes for the rest.
 */
#include "platform/basics/text.hpp"

#include <fmt/format.h>
#include <utf8.h>
#include <wctype.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <limits>

#include "platform/basics/errors.hpp"
#include "platform/basics/number_format.hpp"
#include "platform/basics/value.hpp"

namespace platform {

namespace {

constexpr std::string_view spaces = " \t\n\v\f\r";

std::string_view Trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(spaces);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(spaces) - first + 1);
}

}  // namespace

// Few enough digits to hide binary noise: 0.1 + 0.2 as a double shows as "0.3". The text may
// therefore not read back as exactly the same number.
std::string NumberText(float number) { return GeneralNumber(number, 7); }
std::string NumberText(double number) { return GeneralNumber(number, 15); }

// None unless the whole trimmed text is a number that fits the type, so "12a" and 300 digits both
// fail. from_chars takes no '+', so it is removed here, and "+-5" has to be refused by hand.
template <class Integer>
std::optional<Integer> ParseInteger(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return std::nullopt;
    }
    Integer number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}
// The template's body is only in this file, so other files can use just the types named here.
template std::optional<std::int32_t> ParseInteger(std::string_view);
template std::optional<std::uint32_t> ParseInteger(std::string_view);
template std::optional<std::int64_t> ParseInteger(std::string_view);
template std::optional<std::uint64_t> ParseInteger(std::string_view);

std::optional<double> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    if (text == "NaN") return std::numeric_limits<double>::quiet_NaN();
    if (text == "Infinity") return std::numeric_limits<double>::infinity();
    if (text == "-Infinity") return -std::numeric_limits<double>::infinity();
    std::string digits;
    for (bool fraction = false; char c : text) {
        fraction |= c == '.';
        // "1,234.5" reads as 1234.5. The size of the groups is not checked, so "1,2" is 12. A
        // comma at the start or behind the point stays in and makes the text fail below.
        if (c == ',' && !fraction && !digits.empty()) continue;  // group separators
        digits += c;
    }
    const std::string_view number = std::string_view(digits).substr(digits.starts_with('+'));
    // Keeps out words such as "inf" and "nan", which from_chars would accept.
    if (number.find_first_not_of("0123456789.eE+-") != number.npos || (digits.starts_with('+') && number.starts_with('-')))
        return {};
    double result{};
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), result);
    // from_chars leaves the result untouched here, while strtod tells too large from too small:
    // "1e999" is infinity and "1e-999" is 0.
    if (error == std::errc::result_out_of_range) return std::strtod(digits.c_str(), nullptr);
    return error == std::errc() && end == number.data() + number.size() ? std::optional(result) : std::nullopt;
}

std::int32_t SaturatedInt32(double number) {
    if (std::isnan(number)) return 0;
    // Clamped before the cast, which is undefined for a value outside the type.
    return static_cast<std::int32_t>(std::clamp(number, -2147483648.0, 2147483647.0));
}

std::int64_t SaturatedInt64(double number) {
    if (std::isnan(number)) return 0;
    // The highest std::int64_t has no exact double; the nearest is 2^63, which is already too
    // large to cast. So the upper end needs a comparison instead of a clamp.
    if (number >= 0x1p63) return std::numeric_limits<std::int64_t>::max();
    return static_cast<std::int64_t>(std::max(number, -0x1p63));
}

bool IsBlank(std::string_view text) {
    using namespace std::string_view_literals;
    static constexpr std::string_view wide[] = {
        "\xC2\x85"sv, "\u00A0"sv, "\u1680"sv, "\u2000"sv, "\u2001"sv, "\u2002"sv, "\u2003"sv, "\u2004"sv, "\u2005"sv, "\u2006"sv,
        "\u2007"sv,   "\u2008"sv, "\u2009"sv, "\u200A"sv, "\u2028"sv, "\u2029"sv, "\u202F"sv, "\u205F"sv, "\u3000"sv};
    // Takes off ASCII spaces at both ends and then one wide space at the front, until nothing is
    // left or another character stands there. Empty text counts as blank.
    while (!(text = Trimmed(text)).empty()) {
        const auto space = std::ranges::find_if(wide, [&](std::string_view each) { return text.starts_with(each); });
        if (space == std::end(wide)) return false;
        text.remove_prefix(space->size());
    }
    return true;
}

// One piece more than there are separators: "a,,b" gives three with an empty one between, and
// empty text gives one empty piece. The pieces point into the text and must not outlive it.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

namespace {

std::string ChangeLetters(std::string_view text, wint_t (*change)(wint_t, locale_t)) {
    // Made once and kept, so that the result does not depend on the locale of the process.
    static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string valid, changed;
    AssignUtf8(valid, text);
    for (auto at = valid.begin(); at != valid.end();) {
        // One character gives exactly one, though its count of bytes may change, which is why the
        // result is built anew.
        const wint_t letter = change(static_cast<wint_t>(utf8::unchecked::next(at)), letters);
        utf8::unchecked::append(static_cast<char32_t>(letter), std::back_inserter(changed));
    }
    return changed;
}

}  // namespace

std::string ToUpper(std::string_view text) { return ChangeLetters(text, towupper_l); }
std::string ToLower(std::string_view text) { return ChangeLetters(text, towlower_l); }

std::string Format(std::string_view format, std::span<const Value> arguments) {
    std::string result;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (c != '{' && c != '}') {
            result += c;
        } else if (i + 1 < format.size() && format[i + 1] == c) {
            // A doubled brace shows as one.
            result += c;
            ++i;
        } else {
            const auto end = format.find('}', i);
            if (c == '}' || end == format.npos) throw FormatError("A single brace stands alone in the format.");
            std::string_view hole = format.substr(i + 1, end - i - 1);
            // The colon is looked for first, so that commas in a style such as "#,##0" are not
            // taken for a width. "{0,-8:F2}" gives index 0, width -8 and style "F2".
            const auto colon = std::min(hole.find(':'), hole.size());
            const std::string_view style = hole.substr(std::min(colon + 1, hole.size()));
            hole = hole.substr(0, colon);
            const auto comma = std::min(hole.find(','), hole.size());
            const auto index = ParseInteger<std::uint32_t>(hole.substr(0, comma));
            const auto width = comma == hole.size() ? std::optional(0) : ParseInteger<int>(hole.substr(comma + 1));
            // The limit on the width also bounds the padding that one hole can ask for.
            if (!index || !width || std::abs(*width) > 1'000'000) throw FormatError("A hole of the format is malformed.");
            if (*index >= arguments.size()) throw FormatError("The format asks for more arguments than were given.");
            const std::string text = FormatNumber(arguments[*index], style);
            // Counted in UTF-16 units, so "万" takes one place and not three. Longer text is never
            // cut.
            const std::size_t length = Utf16Length(text), wanted = std::size_t(std::abs(*width));
            const std::string padding(wanted > length ? wanted - length : 0, ' ');
            // A positive width puts the text to the right, a negative one to the left.
            result += *width > 0 ? padding + text : text + padding;
            i = end;
        }
    }
    return result;
}

std::string Format(std::string_view format, std::initializer_list<Value> arguments) {
    return Format(format, std::span(arguments.begin(), arguments.size()));
}

namespace {

template <class Number>
std::uint64_t Load(const char* at) {
    Number bytes;
    // A copy, since the address need not be aligned for the type.
    std::memcpy(&bytes, at, sizeof bytes);
    return bytes;
}

// The first of them lowest. What is missing is zero, which is a plain character.
std::uint64_t UpToEightBytes(const char* at, std::size_t count) {
    if (count >= 8) return Load<std::uint64_t>(at);
    // Two loads of four bytes that may overlap. With five bytes the second starts at byte 1 and is
    // shifted by 8, so shared bytes fall on the same place with the same value.
    if (count >= 4) return Load<std::uint32_t>(at) | Load<std::uint32_t>(at + count - 4) << 8 * (count - 4);
    if (count == 0) return 0;
    const auto byte = [&](std::size_t i) { return Load<std::uint8_t>(at + i) << 8 * i; };
    // Covers one to three bytes without a branch: for one all three terms are byte 0, for two the
    // last two are byte 1.
    return byte(0) | byte(count / 2) | byte(count - 1);
}

// The number of bytes of the character there, 0 for a broken one.
std::size_t CharacterSize(const char* at, const char* end) {
    const auto byte = [&](int i) { return static_cast<unsigned char>(at[i]); };
    const auto follows = [&](int i) { return (byte(i) & 0xC0) == 0x80; };
    const unsigned first = byte(0);
    const std::ptrdiff_t left = end - at;
    if (first < 0x80) return 1;
    // Below C2 stand bytes that only continue a character, and C0 and C1, which would spell ASCII
    // in two bytes.
    if (first < 0xE0) return first >= 0xC2 && left >= 2 && follows(1) ? 2 : 0;
    if (first < 0xF0) {
        // The length is tested first, so that no byte behind the end is read.
        if (left < 3 || !follows(1) || !follows(2)) return 0;
        // After E0 a low second byte spells what fits into two bytes; after ED a high one gives
        // half of a surrogate pair.
        const bool isLong = first == 0xE0 && byte(1) < 0xA0, isSurrogate = first == 0xED && byte(1) >= 0xA0;
        return isLong || isSurrogate ? 0 : 3;
    }
    if (left < 4 || !follows(1) || !follows(2) || !follows(3)) return 0;
    // The same for what fits into three bytes, and for values above U+10FFFF.
    const bool isLong = first == 0xF0 && byte(1)<0x90, isBeyond = first> 0xF4 || (first == 0xF4 && byte(1) >= 0x90);
    return isLong || isBeyond ? 0 : 4;
}

// Two characters of three bytes, as most are in the texts of half the players. E0 and ED allow only some second bytes and are left
// to the slow way.
bool AreTwoOfThree(std::uint64_t bytes) {
    // The lowest byte comes first: E in its upper half, then two bytes that start with the bits
    // 10, and all that once more.
    constexpr std::uint64_t marks = 0xC0C0F0'C0C0F0, expected = 0x8080E0'8080E0;
    constexpr unsigned free = 0xDFFE;  // a bit for each first byte that allows any second
    // The lower half of each first byte picks its bit in free, where bits 0 and 13 are clear for
    // E0 and ED.
    return (bytes & marks) == expected && (free >> (bytes & 15) & free >> (bytes >> 24 & 15) & 1);
}

}  // namespace

bool IsValidUtf8(std::string_view text) {
    while (!text.empty()) {
        const std::uint64_t bytes = UpToEightBytes(text.data(), text.size());
        const bool isPlain = (bytes & 0x8080808080808080) == 0;
        // Eight plain bytes, or what is left, go in one step. The six bytes of the second case are
        // always there, because the zeros that fill up a short rest continue no character.
        const std::size_t size = isPlain                ? std::min<std::size_t>(text.size(), 8)
                                 : AreTwoOfThree(bytes) ? 6
                                                        : CharacterSize(text.data(), text.data() + text.size());
        if (size == 0) return false;
        text.remove_prefix(size);
    }
    return true;
}

void AssignUtf8(std::string& target, std::string_view text) {
    if (IsValidUtf8(text)) {
        // Reuses the target's memory where the text fits.
        if (text.size() <= target.capacity()) target.assign(text);
        else target = std::string(text);  // quicker than growing the old one
    } else {
        target.clear();
        utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(target), 0xFFFD);
    }
}

std::u16string ToUtf16(std::string_view text) {
    if (!IsValidUtf8(text)) {
        std::string valid;
        AssignUtf8(valid, text);
        return ToUtf16(valid);
    }
    std::u16string result;
    // Always enough, as no character takes more units in UTF-16 than bytes in UTF-8.
    result.reserve(text.size());
    utf8::unchecked::utf8to16(text.begin(), text.end(), std::back_inserter(result));
    return result;
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t point = text[i];
        if (point >= 0xD800 && point < 0xE000) {
            // Only a high half with a low one behind it makes a pair: D83D DE00 becomes 0x10000 +
            // 0xF400 + 0x200, which is U+1F600. A lone half becomes U+FFFD.
            const bool pair = point < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000;
            point = pair ? 0x10000 + ((point - 0xD800) << 10) + (text[++i] - 0xDC00) : 0xFFFD;
        }
        utf8::unchecked::append(point, std::back_inserter(result));
    }
    return result;
}

std::size_t Utf16Length(std::string_view text) {
    // One for each byte that begins a character, and one more where that takes a surrogate pair.
    const auto units = [](std::uint64_t bytes) {
        constexpr std::uint64_t ones = 0x0101010101010101;
        // Looks at the lowest bit of each byte after the shifts. A byte begins a character unless
        // its top bits are 10, and four set top bits mean a character of four bytes, which counts
        // 2.
        const std::uint64_t begins = ~bytes >> 7 | bytes >> 6, pairs = bytes >> 7 & bytes >> 6 & bytes >> 5 & bytes >> 4;
        return ((begins & ones) + (pairs & ones)) * ones >> 56;  // the sum of the eight bytes
    };
    std::size_t length = 0;
    for (; text.size() >= 8; text.remove_prefix(8)) length += units(Load<std::uint64_t>(text.data()));
    // With nothing left this is 8 - 8, so the empty rest needs no case of its own.
    return length + units(UpToEightBytes(text.data(), text.size())) - (8 - text.size());  // the missing ones count as characters
}

namespace {
constexpr std::string_view base64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
}

std::string ToHex(std::string_view bytes, HexCase letters) {
    const char* const digits = letters == HexCase::Lower ? "0123456789abcdef" : "0123456789ABCDEF";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char c : bytes) {
        // char may be signed, and a negative value would be no index.
        const auto byte = static_cast<unsigned char>(c);
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const auto at = [&](std::size_t k) { return k < bytes.size() ? std::uint32_t(static_cast<unsigned char>(bytes[k])) : 0; };
        // Three bytes make 24 bits and so four digits of six. Missing bytes are zero and their
        // digits become '=': "M" is 0x4D0000 and gives "TQ==".
        const std::uint32_t group = at(i) << 16 | at(i + 1) << 8 | at(i + 2);
        text += base64[group >> 18];
        text += base64[group >> 12 & 63];
        text += i + 1 < bytes.size() ? base64[group >> 6 & 63] : '=';
        text += i + 2 < bytes.size() ? base64[group & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    for (std::size_t i = 0; i < text.size(); i += 4) {
        std::uint32_t group = 0;
        for (std::size_t k = i; k < i + 4; ++k) {
            // Padding reads as zero bits. A '=' anywhere else is not among the digits and fails,
            // as do spaces and line breaks.
            const auto digit = k >= text.size() - padding ? 0 : base64.find(text[k]);
            if (digit == base64.npos) return std::nullopt;
            group = group << 6 | static_cast<std::uint32_t>(digit);
        }
        for (int shift = 16; shift >= 0; shift -= 8) bytes += static_cast<char>(group >> shift);
    }
    // Drops the zero bytes that the padding stood for: "TQ==" gives 4D 00 00, of which the first
    // stays.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace platform
