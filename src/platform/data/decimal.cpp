/*
 * Converts decimals between text and an integer of 96 bits with a count of fraction digits. Parse
 * gathers the digits in 128 bits, counts the scale beside them and refuses what doesn't fit
 * instead of rounding. ToString goes the other way, and the JSON forms are built on these two.
 */
#include "platform/data/decimal.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"

namespace platform {

namespace {

using Integer = unsigned __int128;
// The first number too large. Ten times anything below it, plus a digit, still fits into 128 bits,
// so checking after each step is enough.
constexpr Integer limit = Integer(1) << 96;
constexpr std::uint32_t mostScale = 28, signBit = 1u << 31;

}  // namespace

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    const bool negative = text.starts_with('-');
    text.remove_prefix(negative || text.starts_with('+'));

    std::int64_t scale = 0;
    if (const auto mark = text.find_first_of("eE"); mark != text.npos) {
        const auto exponent = ParseInteger<std::int32_t>(text.substr(mark + 1));
        if (!exponent) return std::nullopt;
        // Widened first, because the smallest exponent has no positive counterpart in 32 bits.
        scale = -std::int64_t(*exponent);
        text = text.substr(0, mark);
    }

    Integer number = 0;
    bool hasDigits = false, isFraction = false;
    // "-1,234.50" gives the number 123450 and the scale 2; the sign is already off. Separators
    // count only behind a digit and before the point.
    for (const char c : text) {
        if (c == '.' && !isFraction) {
            isFraction = true;
        } else if (c >= '0' && c <= '9') {
            hasDigits = true;
            number = number * 10 + static_cast<unsigned>(c - '0');
            scale += isFraction;
            if (number >= limit) return std::nullopt;
        } else if (c != ',' || isFraction || !hasDigits) {  // group separators
            return std::nullopt;
        }
    }
    // A negative scale is worked into the number: "1.5e3" arrives as 15 with scale -2 and becomes
    // 1500. Zero is left out, since it never reaches the limit and a huge exponent would keep the
    // loop going.
    for (; scale < 0 && number != 0; ++scale)
        if ((number *= 10) >= limit) return std::nullopt;
    if (!hasDigits || scale > mostScale) return std::nullopt;
    // The sign and a scale of 2 give the flags 0x80020000. A zero may still have a negative scale
    // here, hence the max.
    return Decimal{static_cast<std::uint32_t>(std::max(scale, std::int64_t(0))) << 16 | (negative ? signBit : 0),
                   static_cast<std::uint32_t>(number >> 64), static_cast<std::uint32_t>(number),
                   static_cast<std::uint32_t>(number >> 32)};
}

std::string Decimal::ToString() const {
    Integer number = Integer(High) << 64 | Integer(Middle) << 32 | Low;
    const std::size_t scale = Flags >> 16 & 0xFF;
    std::string digits;
    // Collects the lowest digit first and goes on with zeros until one stands before the point: 5
    // with scale 2 gives "500", then "50.0", and reversed "0.05".
    for (; number != 0 || digits.size() <= scale; number /= 10) digits += static_cast<char>('0' + static_cast<int>(number % 10));
    if (scale > 0) digits.insert(scale, 1, '.');
    if (Flags & signBit) digits += '-';
    std::ranges::reverse(digits);
    return digits;
}

void WriteJsonForm(JsonWriter& json, const Decimal& value) {
    const std::string digits = value.ToString();
    // A whole number gets ".0", so 12 is written as 12.0.
    json.Number(ExactNumber{digits.find('.') == digits.npos ? digits + ".0" : digits});
}

void ReadJsonForm(const Value& json, Decimal& value) {
    const auto* number = json.TryGet<double>();  // which may print with fewer digits than it has
    const auto read = Decimal::Parse(number ? ToJson(*number) : json.ToText());
    if (!read) detail::JsonMismatch(json, "a decimal number");
    value = *read;
}

}  // namespace platform
