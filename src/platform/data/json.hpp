// JSON both ways over member lists, and free-form JSON as values.
//
// Reading takes members by exact name, else ignoring letter case; unknown ones are ignored and absent ones keep their value.
// What doesn't fit its member is a JsonError that names the place.
// A type with a form of its own has the functions WriteJsonForm and ReadJsonForm beside it.
#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace platform {

enum class JsonStyle { Compact, Indented };

enum class JsonFractions { Double, Exact };

// Objects become maps in the text's order, arrays lists. Whole numbers are int64 (or uint64 beyond it), others double or
// ExactNumber.
Value ParseJson(std::string_view text, JsonFractions fractions = JsonFractions::Double);

class JsonWriter {
public:
    explicit JsonWriter(JsonStyle style = JsonStyle::Compact) : _indented(style == JsonStyle::Indented) {}

    void BeginObject() { Open('{'); }
    void EndObject() { Close('}'); }
    void BeginArray() { Open('['); }
    void EndArray() { Close(']'); }
    void Key(std::string_view name);
    void Null() { Raw("null"); }
    void Bool(bool value) { Raw(value ? "true" : "false"); }
    void Text(std::string_view text);
    void Number(std::int64_t number) { Raw(std::to_string(number)); }
    void Number(std::uint64_t number) { Raw(std::to_string(number)); }
    // The shortest digits that read back as the same number; whole ones end with ".0".
    void Number(float number);
    void Number(double number);
    void Number(const ExactNumber& number) { Raw(number.Digits); }
    void Write(const Value& value);

    std::string Take() { return std::move(_text); }

private:
    void Open(char bracket);
    void Close(char bracket);
    void Raw(std::string_view token);
    void NextItem();
    void Quote(std::string_view text);
    void NewLine();

    std::string _text;
    int _depth = 0;
    bool _indented;
    bool _first = true;
    bool _afterKey = false;
};

namespace detail {

template <class T>
concept MapLike = requires {
    typename T::key_type;
    typename T::mapped_type;
};
template <class T>
concept SetLike = requires {
    typename T::key_type;
}
&&!MapLike<T>;
template <class T>
concept ListLike = requires(T& list) {
    list.push_back(std::declval<typename T::value_type>());
}
&&!std::is_same_v<T, std::string>;

[[noreturn]] void JsonMismatch(const Value& json, std::string_view expected);
// The member of a JSON object, by exact name or else ignoring letter case.
const Value* FindJsonMember(const ValueMap& object, std::string_view name);
// The same value with doubles in place of exact numbers.
Value WithDoubles(const Value& json);

template <class... Options>
std::string_view NameInJson(std::string_view name, Options... options) {
    (
        [&] {
            if constexpr (std::is_same_v<Options, JsonName>) name = options.Text;
        }(),
        ...);
    return name;
}

template <class K>
K JsonKey(const std::string& text) {
    if constexpr (DescribedEnum<K>) {
        if (const auto member = ParseEnum<K>(text)) return *member;
        if (const auto number = ParseInteger<std::int64_t>(text)) return static_cast<K>(*number);
        JsonMismatch(Value(text), TypeName<K>());
    } else if constexpr (std::is_integral_v<K>) {
        const auto number = ParseInteger<std::int64_t>(text);
        if (!number || !std::in_range<K>(*number)) JsonMismatch(Value(text), "a whole number");
        return static_cast<K>(*number);
    } else if constexpr (requires { K::Parse(text); }) {
        const auto key = K::Parse(text);
        if (!key) JsonMismatch(Value(text), TypeName<K>());
        return *key;
    } else {
        return K(text);
    }
}

}  // namespace detail

template <class T>
void WriteJson(JsonWriter& json, const T& value) {
    if constexpr (std::is_same_v<T, Value>) {
        json.Write(value);
    } else if constexpr (requires { WriteJsonForm(json, value); }) {
        WriteJsonForm(json, value);
    } else if constexpr (IsSmartPointer<T> || IsOptional<T>) {
        if (value) WriteJson(json, *value);
        else json.Null();
    } else if constexpr (std::is_same_v<T, bool>) {
        json.Bool(value);
    } else if constexpr (std::is_enum_v<T>) {
        json.Number(static_cast<std::int64_t>(value));
    } else if constexpr (std::is_floating_point_v<T>) {
        json.Number(value);
    } else if constexpr (std::is_integral_v<T>) {
        json.Number(static_cast<std::conditional_t<std::is_signed_v<T>, std::int64_t, std::uint64_t>>(value));
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        json.Text(value);
    } else if constexpr (detail::MapLike<T>) {
        json.BeginObject();
        for (const auto& [key, item] : value) {
            json.Key(KeyText(key));
            WriteJson(json, item);
        }
        json.EndObject();
    } else if constexpr (detail::ListLike<T> || detail::SetLike<T>) {
        json.BeginArray();
        for (const auto& item : value) WriteJson<typename T::value_type>(json, item);
        json.EndArray();
    } else {
        static_assert(Described<T>, "This type has no member list.");
        json.BeginObject();
        T::Members(value, [&]<class M, class... Options>(std::string_view name, const M& member, Options... options) {
            if constexpr (!HasOption<JsonIgnored, Options...> && !LiveMember<M>) {
                if constexpr (HasOption<JsonOmittedWhenEmpty, Options...>)
                    if (member == M()) return;
                json.Key(detail::NameInJson(name, options...));
                WriteJson(json, member);
            }
        });
        json.EndObject();
    }
}

template <class T>
void ReadJson(const Value& json, T& target) {
    if constexpr (std::is_same_v<T, Value>) {
        target = detail::WithDoubles(json);
    } else if constexpr (requires { ReadJsonForm(json, target); }) {
        ReadJsonForm(json, target);
    } else if constexpr (IsSmartPointer<T>) {
        if (json.IsNone()) target = nullptr;
        else {
            if (!target) target = T(new typename T::element_type());
            ReadJson(json, *target);
        }
    } else if constexpr (IsOptional<T>) {
        if (json.IsNone()) target.reset();
        else ReadJson(json, target ? *target : target.emplace());
    } else if constexpr (std::is_same_v<T, bool>) {
        const auto value = json.ToBool();
        if (!value) detail::JsonMismatch(json, "true or false");
        target = *value;
    } else if constexpr (std::is_enum_v<T>) {
        if (auto* name = json.TryGet<std::string>()) {
            target = detail::JsonKey<T>(*name);
        } else {
            std::underlying_type_t<T> number{};
            ReadJson(json, number);
            target = static_cast<T>(number);
        }
    } else if constexpr (std::is_floating_point_v<T>) {
        const auto number = json.ToDouble();
        if (!number) detail::JsonMismatch(json, "a number");
        target = static_cast<T>(*number);
    } else if constexpr (std::is_unsigned_v<T>) {
        const auto number = json.ToUInt64();
        if (!number || !std::in_range<T>(*number)) detail::JsonMismatch(json, "a whole number in range");
        target = static_cast<T>(*number);
    } else if constexpr (std::is_integral_v<T>) {
        const auto number = json.ToInt64();
        if (!number || !std::in_range<T>(*number)) detail::JsonMismatch(json, "a whole number in range");
        target = static_cast<T>(*number);
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (json.Is<ValueMap>() || json.Is<ValueList>()) detail::JsonMismatch(json, "a text");
        target = json.ToText();
    } else if constexpr (detail::MapLike<T>) {
        auto* object = json.TryGet<ValueMap>();
        if (!object) detail::JsonMismatch(json, "an object");
        target.clear();
        for (const auto& [key, item] : *object) ReadJson(item, target[detail::JsonKey<typename T::key_type>(key)]);
    } else if constexpr (detail::SetLike<T> || detail::ListLike<T>) {
        auto* list = json.TryGet<ValueList>();
        if (!list) detail::JsonMismatch(json, "an array");
        target.clear();
        for (const Value& item : *list) {
            typename T::value_type read{};
            ReadJson(item, read);
            target.insert(target.end(), std::move(read));
        }
    } else {
        static_assert(Described<T>, "This type has no member list.");
        auto* object = json.TryGet<ValueMap>();
        if (!object) detail::JsonMismatch(json, "an object");
        T::Members(target, [&]<class M, class... Options>(std::string_view name, M&& member, Options... options) {
            if constexpr (!HasOption<JsonIgnored, Options...> && !LiveMember<M> && !ComputedMember<M>) {
                const std::string_view key = detail::NameInJson(name, options...);
                if (const Value* found = detail::FindJsonMember(*object, key)) {
                    try {
                        if constexpr (HasOption<JsonExactNumbers, Options...>) member = *found;
                        else ReadJson(*found, member);
                    } catch (const JsonError& error) { throw JsonError(std::string(key) + ": " + error.Message()); }
                }
            }
        });
    }
}

template <class T>
std::string ToJson(const T& value, JsonStyle style = JsonStyle::Compact) {
    JsonWriter json(style);
    WriteJson(json, value);
    return json.Take();
}

// Fills an existing object.
template <class T>
void FillFromJson(std::string_view text, T& target) {
    ReadJson(ParseJson(text, JsonFractions::Exact), target);
}

template <class T>
T FromJson(std::string_view text) {
    T value{};
    FillFromJson(text, value);
    return value;
}

}  // namespace platform
