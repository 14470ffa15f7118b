/*
 * Reads JSON into Values and writes it back. ParseJson lets nlohmann's parser report events to a
 * ValueBuilder, which puts each value into the innermost open container. JsonWriter appends to one
 * text, and its flags for the first item and for a value after a key decide about commas and line
 * breaks, so every token must pass through NextItem. The helpers in detail serve typed reading:
 * errors, finding members, and exact numbers turned into doubles.
 */
#include "platform/data/json.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "platform/basics/letter_case.hpp"

namespace platform {

namespace {

// Builds values as the parser goes, without its own tree between.
class ValueBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit ValueBuilder(JsonFractions fractions) : _fractions(fractions) {}

    Value Result;

    bool null() override { return Add(Value()); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(number_integer_t value) override { return Add(std::int64_t(value)); }
    // The parser reports integers without a minus sign here. They become signed where they fit, so
    // 5 and -5 have the same type; only those from 9223372036854775808 on stay unsigned.
    bool number_unsigned(number_unsigned_t value) override {
        return value <= std::uint64_t(INT64_MAX) ? Add(std::int64_t(value)) : Add(std::uint64_t(value));
    }
    // Integers too large for 64 bits arrive here too. Exact keeps the digits as they were written.
    bool number_float(number_float_t value, const string_t& digits) override {
        return _fractions == JsonFractions::Exact ? Add(ExactNumber{digits}) : Add(value);
    }
    bool string(string_t& value) override { return Add(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(ValueMap()); }
    bool end_object() override { return Close(); }
    bool start_array(std::size_t) override { return Open(ValueList()); }
    bool end_array() override { return Close(); }
    // Remembered until the member's value arrives. Each open container has its own slot, so a
    // nested object doesn't overwrite the outer name.
    bool key(string_t& name) override {
        _keys.back() = std::move(name);
        return true;
    }
    // Throws instead of returning false, so ParseJson needn't look at the parser's result.
    bool parse_error(std::size_t position, const std::string&, const nlohmann::detail::exception&) override {
        throw JsonError("The text is not valid JSON at character " + std::to_string(position) + ".");
    }

private:
    // Deeper texts are refused: taking such a value apart would exhaust the stack.
    static constexpr std::size_t deepest = 512;

    // Without an open container the value is the whole result. A repeated name in an object
    // replaces the earlier value.
    bool Add(Value value) {
        if (_open.empty()) {
            Result = std::move(value);
        } else if (auto* list = _open.back().TryGet<ValueList>()) {
            list->push_back(std::move(value));
        } else {
            (*_open.back().TryGet<ValueMap>())[_keys.back()] = std::move(value);
        }
        return true;
    }
    bool Open(Value container) {
        if (_open.size() == deepest) throw JsonError("The JSON text is nested too deeply.");
        Add(container);  // both share one list or map
        _open.push_back(std::move(container));
        // Arrays get an unused name, which keeps both stacks equally high for Close.
        _keys.emplace_back();
        return true;
    }
    // Drops only the handle; the container itself already lies in its parent or in the result.
    bool Close() {
        _open.pop_back();
        _keys.pop_back();
        return true;
    }

    JsonFractions _fractions;
    std::vector<Value> _open;
    std::vector<std::string> _keys;
};

}  // namespace

// Zeros at the very end are accepted, but a zero with anything else behind it is an error.
Value ParseJson(std::string_view text, JsonFractions fractions) {
    ValueBuilder builder(fractions);
    // The parser gets the text without a byte order mark, so positions in errors count from behind
    // it.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    // The parser takes a zero for the end, whatever follows.
    if (const auto end = text.find('\0'); text.find_first_not_of('\0', end) != text.npos)
        throw JsonError("The text is not valid JSON at character " + std::to_string(end + 1) + ".");
    nlohmann::json::sax_parse(text, &builder);
    return std::move(builder.Result);
}

void JsonWriter::Raw(std::string_view token) {
    NextItem();
    _text += token;
}

// Must run once before each item. A value right after its key gets neither comma nor line break,
// since the key had them; the outermost value gets no line break.
void JsonWriter::NextItem() {
    if (std::exchange(_afterKey, false)) return;
    if (!std::exchange(_first, false)) _text += ',';
    if (_depth > 0) NewLine();
}

void JsonWriter::NewLine() {
    if (!_indented) return;
    _text += '\n';
    _text.append(static_cast<std::size_t>(_depth) * 2, ' ');
}

void JsonWriter::Open(char bracket) {
    Raw({&bracket, 1});
    // Counted after the bracket is written, so that the bracket is indented like its siblings and
    // only the contents go deeper.
    ++_depth;
    _first = true;
}

void JsonWriter::Close(char bracket) {
    --_depth;
    // An empty container closes on the same line, as "[]". Clearing the flag makes the closed
    // container count as an item of its parent, so the next one gets a comma.
    if (!std::exchange(_first, false)) NewLine();
    _text += bracket;
}

void JsonWriter::Key(std::string_view name) {
    NextItem();
    Quote(name);
    _text += _indented ? ": " : ":";
    _afterKey = true;
}

void JsonWriter::Text(std::string_view text) {
    NextItem();
    Quote(text);
}

void JsonWriter::Quote(std::string_view text) {
    if (!IsValidUtf8(text)) {  // no reader would take the whole text
        std::string valid;
        AssignUtf8(valid, text);
        // Ends after one round only because AssignUtf8 leaves valid text; otherwise this would
        // call itself forever.
        return Quote(valid);
    }
    // The second text is indexed by the distance from "\b": "\f" is 12 - 8 = 4, an "f". Its "\v"
    // only fills the gap, as JSON has no short form for it.
    constexpr std::string_view digits = "0123456789abcdef", named = "btn\vfr";
    _text += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            _text += '\\';
            _text += c;
        } else if (static_cast<unsigned char>(c) >= 0x20) {
            // Compared as unsigned above, because the bytes of non-ASCII characters may be
            // negative as char and would pass for control characters.
            _text += c;
        } else if (c >= '\b' && c <= '\r' && c != '\v') {
            _text += '\\';
            _text += named[static_cast<std::size_t>(c - '\b')];
        } else {
            _text += "\\u00";
            _text += digits[static_cast<std::size_t>(c) >> 4];
            _text += digits[c & 15];
        }
    }
    _text += '"';
}

namespace {

// Made for each type, because the shortest digits depend on it: 0.1f gives "0.1", but widened to
// double it would give 0.10000000149011612.
template <class F>
std::string ShortestDigits(F number) {
    // JSON has no number for infinity or NaN, so they are written as quoted text.
    if (!std::isfinite(number)) return '"' + NumberText(number) + '"';
    char buffer[32];
    const std::string text(buffer, std::to_chars(buffer, std::end(buffer), number).ptr);
    // Keeps a fraction recognisable: 3 becomes "3.0", while "1e+30" stays as it is.
    return text.find_first_of(".e") == text.npos ? text + ".0" : text;
}

}  // namespace

void JsonWriter::Number(float number) { Raw(ShortestDigits(number)); }
void JsonWriter::Number(double number) { Raw(ShortestDigits(number)); }

// Chooses by the type held: an enum value is written as its number, an object as its quoted text,
// and what isn't named here goes to WriteJson.
void JsonWriter::Write(const Value& value) {
    std::visit(
        [&]<class T>(const T& held) {
            if constexpr (std::is_same_v<T, std::monostate>) Null();
            else if constexpr (std::is_same_v<T, EnumValue>) Number(held.Number);
            else if constexpr (std::is_same_v<T, ExactNumber>) Number(held);
            else if constexpr (std::is_same_v<T, std::shared_ptr<Object>>) Text(value.ToText());
            else WriteJson(*this, held);
        },
        value.Held());
}

namespace detail {

// Always throws, which its callers rely on. For a list or map it names just the type, so that the
// message doesn't repeat the whole content.
void JsonMismatch(const Value& json, std::string_view expected) {
    const std::string found = json.IsNone()                                 ? "null"
                              : json.Is<ValueMap>() || json.Is<ValueList>() ? json.TypeText()
                                                                            : json.ToText();
    throw JsonError("Expected " + std::string(expected) + ", found " + found + ".");
}

// An exact match wins over one that differs in case: with "ID" and "id" present, "id" finds the
// second. The pointer leads into the object and lasts no longer than its entry.
const Value* FindJsonMember(const ValueMap& object, std::string_view name) {
    const auto exact = object.find(std::string(name));
    if (exact != object.end()) return &exact->second;
    for (const auto& [key, value] : object)
        if (EqualIgnoringCase(key, name)) return &value;
    return nullptr;
}

namespace {

// Searches nested lists and maps and stops at the first exact number.
bool HoldsExactNumbers(const Value& json) {
    if (const auto* list = json.TryGet<ValueList>()) return std::ranges::any_of(*list, HoldsExactNumbers);
    if (const auto* map = json.TryGet<ValueMap>())
        return std::ranges::any_of(*map, [](const auto& member) { return HoldsExactNumbers(member.second); });
    return json.Is<ExactNumber>();
}

// Builds new lists and maps instead of changing the old ones, since copies of a Value share their
// container and others would see the change.
Value Converted(const Value& json) {
    if (json.Is<ExactNumber>()) return json.ToDouble().value();
    if (const auto* list = json.TryGet<ValueList>()) {
        ValueList converted;
        for (const Value& item : *list) converted.push_back(Converted(item));
        return converted;
    }
    if (const auto* map = json.TryGet<ValueMap>()) {
        ValueMap converted;
        for (const auto& [key, item] : *map) converted[key] = Converted(item);
        return converted;
    }
    return json;
}

}  // namespace

// Looks first, so that a value without exact numbers isn't rebuilt; the result then shares its
// containers with the argument.
Value WithDoubles(const Value& json) { return HoldsExactNumbers(json) ? Converted(json) : json; }

}  // namespace detail

}  // namespace platform
