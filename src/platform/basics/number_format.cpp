/*
 * Turns a number into text by way of its decimal digits: DigitsOf takes them from the value, and
 * Fixed or a pattern lays them out. FormatNumber chooses the way: a letter with nothing but digits
 * behind it is a ready form, and other formats go to Patterned, which splits them with ReadForm
 * and shows one Form. Fraction and Show cut or pad without rounding, so Round has to run before
 * them. The letters G and X leave the digits aside and format the value itself.
 */
#include "platform/basics/number_format.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"

namespace platform {

namespace {

[[noreturn]] void FailFormat(std::string_view format) {
    throw FormatError(fmt::format("The number format '{}' is not known.", format));
}

// A number as people write it. Rounding works on these digits, since a binary fraction only comes near a decimal half.
struct Digits {
    bool Negative = false;
    std::string Text;  // from the first digit that is no zero to the last
    // 2.675 is "2675" with the point at 1, 1500 is "15" with 4, and 0.004 is "4" with -2. Zero has
    // no digits at all, which is how the code below tests for it.
    int Point = 0;     // where the decimal point stands in them; it may lie outside

    void Round(int decimals) {
        // The count of digits to keep. It is negative where even the first digit lies more than
        // one place behind the last decimal, and then nothing can round up.
        const int kept = Point + decimals;
        if (kept >= static_cast<int>(Text.size())) return;
        const bool up = kept >= 0 && Text[static_cast<std::size_t>(kept)] >= '5';
        Text.resize(static_cast<std::size_t>(std::max(kept, 0)));
        // Rounding up turns trailing nines into zeros, and zeros at the end are not stored, so
        // both are simply cut. 2.675 to two decimals keeps "267" and becomes "268".
        Text.resize(Text.find_last_not_of(up ? '9' : '0') + 1);
        // Only nines were kept, or nothing: 9.995 to two decimals leaves no digit of "999" and
        // becomes "1" with the point moved from 1 to 2, which is 10.
        if (up && Text.empty()) Text = "1", ++Point;
        else if (up) ++Text.back();
        // What rounds to zero loses its sign, so -0.001 shows as "0.00" and not as "-0.00".
        if (Text.empty()) Negative = false;
    }
    std::string Whole() const {
        std::string whole = Text.substr(0, static_cast<std::size_t>(std::max(Point, 0)));
        // Puts back the zeros that Text does not store: "15" with the point at 4 gives "1500". A
        // number below one gives an empty string, and callers add the zero themselves.
        if (!Text.empty() && Point > 0) whole.resize(static_cast<std::size_t>(Point), '0');
        return whole;
    }
    std::string Fraction(std::size_t decimals) const {
        // Zeros between the point and the first digit: "1" with the point at -1 is 0.01, so two
        // decimals are "01".
        std::string fraction(static_cast<std::size_t>(std::max(-Point, 0)), '0');
        if (Point < static_cast<int>(Text.size())) fraction += Text.substr(static_cast<std::size_t>(std::max(Point, 0)));
        fraction.resize(decimals, '0');
        return fraction;
    }
};

// None for what is no number.
std::optional<Digits> DigitsOf(const Value& value) {
    return std::visit(
        []<class T>(const T& held) -> std::optional<Digits> {
            std::string text;
            // Enum values count as whole numbers here, while bool and all other types that are no
            // numbers end in nullopt.
            if constexpr (std::is_same_v<T, EnumValue>) text = fmt::format("{}", held.Number);
            else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) text = fmt::format("{}", held);
            else if constexpr (std::is_floating_point_v<T>) {
                if (!std::isfinite(held)) return std::nullopt;
                // The fewest digits that tell it from its neighbours.
                char buffer[32];
                // A float is written as a float, so 0.1f gives the digit 1 and not the long tail
                // it would have as a double. to_chars sets no zero at the end, hence the end
                // pointer.
                text.assign(buffer, std::to_chars(std::begin(buffer), std::end(buffer), held, std::chars_format::scientific).ptr);
            } else return std::nullopt;

            Digits digits;
            digits.Negative = text.starts_with('-');
            text.erase(0, digits.Negative);
            const auto exponent = std::min(text.find('e'), text.size());
            // Scientific form has one digit before the point, so "2.675e+00" puts the point at 0 +
            // 1. For whole numbers it stands behind the last digit, which must be noted before the
            // zeros at the end are cut.
            if (exponent < text.size()) digits.Point = *ParseInteger<std::int32_t>(text.substr(exponent + 1)) + 1;
            else digits.Point = static_cast<int>(text.size());
            text.resize(exponent);
            std::erase(text, '.');
            text.resize(text.find_last_not_of('0') + 1);
            // A fresh value, so that neither a sign nor a point is left on zero, not even for
            // -0.0.
            if (text.empty()) return Digits();
            digits.Text = std::move(text);
            return digits;
        },
        value.Held());
}

// Puts a comma before the last digits if these are whole groups of three.
void Group(std::string& text, std::size_t digitsLeft) {
    if (digitsLeft > 0 && digitsLeft % 3 == 0) text += ',';
}

std::string Fixed(Digits number, int decimals, bool grouped) {
    number.Round(decimals);
    std::string whole = number.Whole(), text(number.Negative, '-');
    if (whole.empty()) whole = "0";
    for (std::size_t i = 0; i < whole.size(); ++i) {
        // With "1234567" a comma comes before index 1, where six digits are left, and before index
        // 4, where three are left.
        if (grouped && i > 0) Group(text, whole.size() - i);
        text += whole[i];
    }
    return decimals == 0 ? text : text + '.' + number.Fraction(static_cast<std::size_t>(decimals));
}

// One of the forms in a pattern.
struct Form {
    // '0', '#' or '.' as in the pattern, or a letter to show.
    struct Sign {
        char Kind;
        char Letter = 0;
    };
    static constexpr char letter = 'a';

    // The pattern in order, without the commas that only set Grouped or Shift. Quoted text is
    // already broken up into letters.
    std::vector<Sign> Signs;
    std::size_t WholePlaces = 0, LeastWhole = 0;  // digits before the point, and those of them that always show
    std::size_t Decimals = 0, LeastDecimals = 0;
    int Shift = 0;  // powers of ten that the number is multiplied by
    bool Grouped = false;

    std::string Show(const Digits& number) const {
        const std::string digits = number.Whole();
        // Zeros in front up to LeastWhole: 7 in "000" becomes "007". With no '0' before the point,
        // a number below one shows no whole digit.
        const std::string whole = std::string(LeastWhole - std::min(LeastWhole, digits.size()), '0') + digits;
        const std::string fraction = number.Fraction(Decimals);
        // Zeros at the end are dropped down to LeastDecimals: 1.5 in "0.0##" has the fraction
        // "500" and shows one decimal.
        const std::size_t shownDecimals = std::max(LeastDecimals, fraction.find_last_not_of('0') + 1);
        std::string text;
        std::size_t place = 0, shown = 0;
        const auto showUpTo = [&](std::size_t end) {
            for (; shown < end; ++shown) {
                if (Grouped && shown > 0) Group(text, whole.size() - shown);
                text += whole[shown];
            }
        };
        for (const Sign sign : Signs) {
            if (sign.Kind == letter) {
                text += sign.Letter;
            } else if (sign.Kind == '.') {
                // A pattern such as ".00" has no place for whole digits, so they all go before the
                // point: 12.5 gives "12.50".
                if (WholePlaces == 0) showUpTo(whole.size());
                if (shownDecimals > 0) text += '.';
            } else if (place++ < WholePlaces) {
                // The first place takes all digits that have none of their own.
                const std::size_t placesLeft = WholePlaces - place;
                // In "#,##0" three places are left after the first, so 1234567 shows "1,234" there
                // and one digit at each later place. A place without a digit shows nothing.
                if (whole.size() > placesLeft) showUpTo(whole.size() - placesLeft);
            } else if (place - WholePlaces <= shownDecimals) {
                text += fraction[place - WholePlaces - 1];
            }
        }
        return text;
    }
};

// Reads one form and takes it off the pattern together with its ';', so that the caller can go on
// until nothing is left.
Form ReadForm(std::string_view& pattern) {
    Form form;
    bool pointSeen = false;
    int commas = 0;  // since the last whole digit
    while (!pattern.empty()) {
        const char c = pattern.front();
        pattern.remove_prefix(1);
        if (c == ';') break;
        if (c == '0' || c == '#') {
            if (pointSeen) {
                ++form.Decimals;
                // All decimals up to the last '0' have to show, even those written as '#' before
                // it.
                if (c == '0') form.LeastDecimals = form.Decimals;
            } else {
                // A comma groups only if a whole digit follows it. Those still counted at the end
                // of the form divide by a thousand each: "#,##0,," groups and shifts by -6, so
                // 1234567890 shows as "1,235".
                form.Grouped |= commas > 0;
                commas = 0;
                ++form.WholePlaces;
                if (c == '0' || form.LeastWhole > 0) ++form.LeastWhole;
            }
            form.Signs.push_back({c});
        } else if (c == '.') {
            if (!pointSeen) form.Signs.push_back({c});
            pointSeen = true;
        } else if (c == ',') {
            if (!pointSeen && form.WholePlaces > 0) ++commas;
        } else if (c == '\'' || c == '"') {
            // A quote that is never closed takes the rest of the pattern.
            const auto end = std::min(pattern.find(c), pattern.size());
            for (const char each : pattern.substr(0, end)) form.Signs.push_back({Form::letter, each});
            pattern.remove_prefix(std::min(end + 1, pattern.size()));
        } else if (c == '\\' && !pattern.empty()) {
            form.Signs.push_back({Form::letter, pattern.front()});
            pattern.remove_prefix(1);
        } else {
            if (c == '%') form.Shift += 2;
            // Characters beyond ASCII arrive here byte by byte. None of their bytes equals a sign
            // tested above, so they come out whole.
            form.Signs.push_back({Form::letter, c});
        }
    }
    form.Shift -= 3 * commas;
    return form;
}

std::string Patterned(const Digits& number, std::string_view pattern) {
    std::vector<Form> forms;
    while (!pattern.empty()) forms.push_back(ReadForm(pattern));
    // The first form stands in for a form that is absent or empty. It always exists, as
    // FormatNumber passes no empty pattern.
    const auto formFor = [&](std::size_t which) { return which < forms.size() && !forms[which].Signs.empty() ? which : 0; };

    std::size_t which = formFor(number.Text.empty() ? 2 : number.Negative ? 1 : 0);
    Digits rounded = number;
    rounded.Point += forms[which].Shift;
    rounded.Round(static_cast<int>(forms[which].Decimals));
    // A number may become zero only by rounding: -0.04 in "0.0;(0.0)" leaves the second form for
    // zero's, which is the first here, and shows "0.0".
    if (rounded.Text.empty()) which = formFor(2);
    const std::string text = forms[which].Show(rounded);
    // The second form brings its own sign, so only the first gets one: -1.25 gives "(1.3)" by
    // "0.0;(0.0)" but "-1.3" by "0.0".
    return rounded.Negative && which == 0 ? "-" + text : text;
}

}  // namespace

std::string GeneralNumber(double number, int digits) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    // The comparison also holds for -0.0, which thereby loses its sign.
    return fmt::format("{:.{}G}", number == 0 ? 0.0 : number, digits);
}

std::string FormatNumber(const Value& number, std::string_view format) {
    const auto digits = DigitsOf(number);
    // What has no digits, including NaN and the infinities, ignores the format, even one that
    // would be an error for a number.
    if (format.empty() || !digits) return number.ToText();
    // Makes an ASCII letter lower case. Only X looks at the case again.
    const char kind = static_cast<char>(format[0] | 0x20);
    if (kind < 'a' || kind > 'z' || format.find_first_not_of("0123456789", 1) != format.npos) return Patterned(*digits, format);

    const auto given = ParseInteger<std::int32_t>(format.substr(1));
    // No digits are fine, but a count above 99 or too large to parse is an error.
    if (format.size() > 1 && (!given || *given > 99)) FailFormat(format);
    const int decimals = given.value_or(2);
    const bool isWhole = !number.Is<float>() && !number.Is<double>();
    if (kind == 'f' || kind == 'n') return Fixed(*digits, decimals, kind == 'n');
    if (kind == 'p') {
        Digits hundredths = *digits;
        // Moving the point multiplies by a hundred without any binary rounding: 0.125 becomes
        // "12.50 %".
        hundredths.Point += 2;
        return Fixed(hundredths, decimals, true) + " %";
    }
    if (kind == 'g') return given.value_or(0) == 0 ? number.ToText() : GeneralNumber(*number.ToDouble(), *given);
    if (kind == 'd' && isWhole) {
        const std::string whole = digits->Whole();
        // At least one digit, since zero has none in Whole. D5 turns -42 into "-00042"; the sign
        // does not count.
        const auto wanted = static_cast<std::size_t>(std::max(given.value_or(1), 1));
        return std::string(digits->Negative, '-') + std::string(wanted - std::min(wanted, whole.size()), '0') + whole;
    }
    if (kind == 'x' && isWhole) {
        const std::uint64_t bits = number.ToUInt64().value_or(static_cast<std::uint64_t>(number.ToInt64().value_or(0)));
        // Cuts a 32-bit number back to its own width, so that -1 shows eight digits and not
        // sixteen.
        const std::uint64_t shown = number.Is<std::int32_t>() ? std::uint32_t(bits) : bits;
        return format[0] == 'X' ? fmt::format("{:0{}X}", shown, given.value_or(0))
                                : fmt::format("{:0{}x}", shown, given.value_or(0));
    }
    FailFormat(format);
}

}  // namespace platform
