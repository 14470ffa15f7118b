// Text forms that do not depend on the machine's language, and UTF-8 beside UTF-16.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Value;

// At most 7 (15) significant digits, "1E-05" and "1E+07" beyond the plain range.
std::string NumberText(float number);
std::string NumberText(double number);

// Whole texts only; white space around and a leading sign are accepted, anything out of range is none.
template <class Integer>
std::optional<Integer> ParseInteger(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);

// The nearest integer the type can hold, without a fraction; not-a-number becomes 0.
std::int32_t SaturatedInt32(double number);
std::int64_t SaturatedInt64(double number);

// Empty, or white space of any script.
bool IsBlank(std::string_view text);
// The white space of ASCII.
constexpr bool IsWhite(char16_t unit) { return unit == ' ' || (unit >= '\t' && unit <= '\r'); }
// What lies between the separators, empty pieces too: at least one piece. They are views of the text.
std::vector<std::string_view> Split(std::string_view text, char separator);
// Letters of all alphabets.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

// Fills "{0}", "{1,-8}" and "{2:F2}" with the arguments; "{{" and "}}" are single braces. Numbers take the formats D, F, G, N, P
// and X, with digits behind the letter, and patterns such as "00", "0.##" and "#,##0.0%".
// A format that does not fit its arguments is a FormatError.
std::string Format(std::string_view format, std::span<const Value> arguments);
std::string Format(std::string_view format, std::initializer_list<Value> arguments);

bool IsValidUtf8(std::string_view text);
// Broken UTF-8 and lone surrogates become U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
void AssignUtf8(std::string& target, std::string_view text);
// The number of UTF-16 units of a valid UTF-8 text.
std::size_t Utf16Length(std::string_view text);

enum class HexCase { Lower, Upper };
std::string ToHex(std::string_view bytes, HexCase letters = HexCase::Lower);
std::string ToBase64(std::string_view bytes);
// None for anything but whole, padded Base64.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace platform
