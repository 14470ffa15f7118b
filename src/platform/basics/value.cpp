/*
 * Turns many kinds of input into one variant and reads that variant back as bool, integer, double
 * or text. The constructors settle what is stored: numbers by width, null inputs as none, lists
 * and maps behind a shared pointer. Each conversion then visits the variant with a set of lambdas,
 * where a catch-all answers for the alternatives that have no conversion of their own. Later calls
 * build on the constructors: they dereference a held pointer without a check.
 */
#include "platform/basics/value.hpp"

#include <cmath>

#include "platform/basics/letter_case.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/type_name.hpp"

namespace platform {

namespace {

// Merges the lambdas into one overload set, so their order in a visitor does not matter. An exact
// plain parameter beats a template, and a constrained template beats the bare "const auto&". An
// alternative added to Storage therefore still compiles where there is such a catch-all, and
// quietly gets its answer.
template <class... F>
struct Overloaded : F... {
    using F::operator()...;
};

template <class T>
concept Number = std::is_arithmetic_v<T> && !std::is_same_v<T, bool>;

// Halves go to the even neighbour.
std::optional<double> Rounded(double number) { return std::isnan(number) ? std::nullopt : std::optional(std::nearbyint(number)); }

// The limits apply to floating-point input only: below is included, above is not. Infinities fail
// the comparison, and not-a-number has already become none in Rounded.
template <class Integer>
std::optional<Integer> ToInteger(const Value::Storage& held, double below, double above) {
    return std::visit(
        Overloaded{
            [](bool value) -> std::optional<Integer> { return value; },
            [&](const Number auto& value) -> std::optional<Integer> {
                // Integers are compared as integers, since a double cannot tell neighbours apart
                // beyond 2^53. A negative number asked for as unsigned gives none instead of
                // wrapping around.
                if constexpr (std::is_integral_v<std::remove_cvref_t<decltype(value)>>) {
                    return std::in_range<Integer>(value) ? std::optional(static_cast<Integer>(value)) : std::nullopt;
                } else {
                    // Rounding comes before the range check, so for an unsigned target -0.4
                    // becomes 0 while -0.6 becomes -1 and gives none. The check has to precede the
                    // cast, which is undefined for a number out of range.
                    const auto whole = Rounded(value);
                    return whole && *whole >= below && *whole < above ? std::optional(static_cast<Integer>(*whole))
                                                                      : std::nullopt;
                }
            },
            [](EnumValue value) -> std::optional<Integer> {
                return std::in_range<Integer>(value.Number) ? std::optional(static_cast<Integer>(value.Number)) : std::nullopt;
            },
            [&](const ExactNumber& exact) -> std::optional<Integer> {
                // The parsed double goes in as a new Storage and takes the floating-point branch
                // above: "12.50" is 12.5 and ends as 12, the even neighbour.
                const auto number = ParseNumber(exact.Digits);
                return number ? ToInteger<Integer>(*number, below, above) : std::nullopt;
            },
            [](const std::string& text) { return ParseInteger<Integer>(text); },
            [](const auto&) -> std::optional<Integer> { return std::nullopt; },
        },
        held);
}

// The text is longer than its opening only once a part was added, which keeps the comma away from
// the first one: 1 and 2.5 after "(" give "(1.00, 2.50)".
std::string Joined(std::string_view open, std::initializer_list<float> parts) {
    std::string text(open);
    for (const float part : parts) text += (text.size() > open.size() ? ", " : "") + Format("{0:F2}", {part});
    return text + ")";
}

}  // namespace

// A moved-from value keeps its alternative, but a shared pointer in it is then empty. Assign such
// a value anew before asking it anything.
Value::Value() noexcept = default;
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

// The header only declares this template, so the instantiations below are the number types that
// other sources can link against. A further type needs a line there and must end up as an
// alternative of Storage; char16_t, for one, is held as std::uint16_t.
template <class T>
    requires(std::is_arithmetic_v<T> && !std::is_same_v<T, char>)
Value::Value(T number) : _value(Fixed(number)) {}
template Value::Value(bool);
template Value::Value(signed char);
template Value::Value(unsigned char);
template Value::Value(char16_t);
template Value::Value(short);
template Value::Value(unsigned short);
template Value::Value(int);
template Value::Value(unsigned);
template Value::Value(long);
template Value::Value(unsigned long);
template Value::Value(long long);
template Value::Value(unsigned long long);
template Value::Value(float);
template Value::Value(double);

Value::Value(EnumValue value) : _value(value) {}
Value::Value(ExactNumber number) : _value(std::move(number)) {}
Value::Value(std::string text) : _value(std::move(text)) {}
// A null pointer leaves the value none; making a std::string from it would be undefined.
Value::Value(const char* text) {
    if (text) _value = std::string(text);
}
Value::Value(const std::optional<std::string>& text) {
    if (text) _value = *text;
}
Value::Value(Color color) : _value(color) {}
Value::Value(Vec2 vector) : _value(vector) {}
Value::Value(Vec3 vector) : _value(vector) {}
Value::Value(Vec4 vector) : _value(vector) {}
Value::Value(Quaternion rotation) : _value(rotation) {}
// A null object is stored as none, so that IsNone and TypeText can dereference the pointer they
// find.
Value::Value(std::shared_ptr<Object> object) {
    if (object) _value = std::move(object);
}
// An empty list or map is still held as one and does not count as none.
Value::Value(ValueList list) : _value(std::make_shared<ValueList>(std::move(list))) {}
Value::Value(ValueMap map) : _value(std::make_shared<ValueMap>(std::move(map))) {}

// A destroyed object stays in the variant. Such a value reports none here, yet it does not equal a
// default Value, because the alternatives differ.
bool Value::IsNone() const {
    if (auto* object = std::get_if<std::shared_ptr<Object>>(&_value)) return (*object)->IsDestroyed();
    return std::holds_alternative<std::monostate>(_value);
}

// Numbers are compared with zero unrounded: 0.5 is true, although ToInt64 makes it 0. Texts must
// spell "true" or "false", so "1" gives none.
std::optional<bool> Value::ToBool() const {
    return std::visit(Overloaded{
                          [](bool value) -> std::optional<bool> { return value; },
                          [](const Number auto& value) -> std::optional<bool> { return value != 0; },
                          [](const ExactNumber& number) -> std::optional<bool> { return ParseNumber(number.Digits) != 0; },
                          [](EnumValue value) -> std::optional<bool> { return value.Number != 0; },
                          [](const std::string& text) -> std::optional<bool> {
                              const auto first = text.find_first_not_of(" \t\n\v\f\r");
                              // Blank text has to leave here, as substr throws when it is to start
                              // at npos.
                              if (first == text.npos) return std::nullopt;
                              // For " True " first is 1 and the last letter is at 4, so 4
                              // characters are taken.
                              const std::string word = text.substr(first, text.find_last_not_of(" \t\n\v\f\r") - first + 1);
                              if (EqualIgnoringCase(word, "true")) return true;
                              return EqualIgnoringCase(word, "false") ? std::optional(false) : std::nullopt;
                          },
                          [](const auto&) -> std::optional<bool> { return std::nullopt; },
                      },
                      _value);
}

// Both limits are powers of two, which a double holds exactly. The largest integer itself would
// round up to 2^63 or 2^64, hence the excluded upper limit.
std::optional<std::int64_t> Value::ToInt64() const { return ToInteger<std::int64_t>(_value, -0x1p63, 0x1p63); }
std::optional<std::uint64_t> Value::ToUInt64() const { return ToInteger<std::uint64_t>(_value, 0, 0x1p64); }

// 64-bit integers beyond 2^53 may come back as a neighbouring double.
std::optional<double> Value::ToDouble() const {
    return std::visit(Overloaded{
                          [](bool value) -> std::optional<double> { return value; },
                          [](const Number auto& value) -> std::optional<double> { return static_cast<double>(value); },
                          [](EnumValue value) -> std::optional<double> { return static_cast<double>(value.Number); },
                          [](const ExactNumber& number) { return ParseNumber(number.Digits); },
                          [](const std::string& text) { return ParseNumber(text); },
                          [](const auto&) -> std::optional<double> { return std::nullopt; },
                      },
                      _value);
}

// One-byte integers print as numbers, not characters, because std::to_string takes them as int.
// Lists, maps and objects have no text of their own and show their type, such as "list".
std::string Value::ToText() const {
    return std::visit(Overloaded{
                          [](std::monostate) { return std::string(); },
                          [](bool value) { return std::string(value ? "True" : "False"); },
                          [](const std::integral auto& value) { return std::to_string(value); },
                          [](const std::floating_point auto& value) { return NumberText(value); },
                          [](EnumValue value) { return EnumText(*value.Table, value.Number); },
                          [](const ExactNumber& number) { return number.Digits; },
                          [](const std::string& text) { return text; },
                          [](Color c) {
                              return Joined("RGBA(", {c.r, c.g, c.b, c.a});
                          },
                          [](Vec2 v) {
                              return Joined("(", {v.x, v.y});
                          },
                          [](Vec3 v) {
                              return Joined("(", {v.x, v.y, v.z});
                          },
                          [](Vec4 v) {
                              return Joined("(", {v.x, v.y, v.z, v.w});
                          },
                          [](Quaternion q) {
                              return Joined("(", {q.x, q.y, q.z, q.w});
                          },
                          [this](const auto&) { return TypeText(); },
                      },
                      _value);
}

std::string Value::TypeText() const {
    return std::visit(Overloaded{
                          [](std::monostate) { return std::string(); },
                          [](const std::string&) { return std::string("text"); },
                          [](EnumValue value) { return std::string(value.Table->Name); },
                          [](const std::shared_ptr<ValueList>&) { return std::string("list"); },
                          [](const std::shared_ptr<ValueMap>&) { return std::string("map"); },
                          [](const std::shared_ptr<Object>& object) {
                              // Through a reference, typeid sees the class the object was made as,
                              // not Object.
                              const Object& held = *object;
                              return TypeName(typeid(held));
                          },
                          []<class T>(const T&) { return std::string(TypeName<T>()); },
                      },
                      _value);
}

// Nothing is converted first: a 32-bit 1 differs from a 64-bit 1, and the exact numbers "12.5" and
// "12.50" differ too. Equal indices also guarantee that std::get below finds its type.
bool Value::operator==(const Value& other) const {
    if (_value.index() != other._value.index()) return false;
    return std::visit(
        [&]<class T>(const T& mine) {
            const T& theirs = std::get<T>(other._value);
            // Sharing one list or map settles it without a walk; otherwise the contents are
            // compared, which comes back to this operator for each pair of values looked at.
            if constexpr (std::is_same_v<T, std::shared_ptr<ValueList>> || std::is_same_v<T, std::shared_ptr<ValueMap>>)
                return mine == theirs || *mine == *theirs;
            else return mine == theirs;
        },
        _value);
}

}  // namespace platform
