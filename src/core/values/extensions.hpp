// Small operations on data: typed reads from loosely typed maps, conversions, vectors and colours from their texts.
// Extensions on scene objects are in scene_extensions.hpp, text forms for debugging in debug_text.hpp.
#pragma once

#include <bit>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/values/easing.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/geometry.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik::Extensions {

template <class M>
concept LooseMap = std::same_as<typename M::mapped_type, platform::Value>;
template <class M>
concept NumberMap = std::is_arithmetic_v<typename M::mapped_type>;

namespace detail {

// The value as it is held: none unless it is a T or, for references to objects, derived from it.
template <class T>
std::optional<T> Held(const platform::Value& value) {
    if constexpr (std::is_same_v<T, platform::Value>) {
        return value;
    } else if constexpr (requires { requires std::is_base_of_v<platform::Object, typename T::element_type>; }) {
        const T object = value.TryGet<typename T::element_type>();
        return object ? std::optional(object) : std::nullopt;
    } else if constexpr (requires(const T& handle) { handle.Shared(); }) {
        const auto object = Held<std::remove_cvref_t<decltype(std::declval<T>().Shared())>>(value);
        return object ? std::optional<T>(object->get()) : std::nullopt;
    } else {
        const auto held = value.TryGet<T>();
        return held ? std::optional<T>(*held) : std::nullopt;
    }
}

[[noreturn]] void ThrowCast(std::string_view from, std::string_view to);

template <class To, class From>
To Narrowed(From number, std::string_view from, std::string_view to) {
    if (!std::in_range<To>(number)) ThrowCast(from, to);
    return static_cast<To>(number);
}

// Between numbers, bool, enumerations and texts. None becomes zero; what does not fit gives nothing.
template <class T>
std::optional<T> Converted(const platform::Value& value) {
    if (value.IsNone()) return T{};
    if constexpr (std::is_same_v<T, bool>) {
        return value.ToBool();
    } else if constexpr (std::is_same_v<T, char16_t>) {
        if (auto* text = value.TryGet<std::string>()) {
            const std::u16string units = platform::ToUtf16(*text);
            return units.size() == 1 ? std::optional(units.front()) : std::nullopt;
        }
        return Converted<std::uint16_t>(value);
    } else if constexpr (std::is_floating_point_v<T>) {
        const auto number = value.ToDouble();
        if (!number) return std::nullopt;
        const T narrow = static_cast<T>(*number);
        return std::isinf(narrow) && !std::isinf(*number) ? std::nullopt : std::optional(narrow);
    } else if constexpr (std::is_same_v<T, std::uint64_t>) {
        return value.ToUInt64();
    } else {
        const auto number = value.ToInt64();
        return number && std::in_range<T>(*number) ? std::optional(static_cast<T>(*number)) : std::nullopt;
    }
}

// A member's name, a number, or several names between commas.
std::optional<std::int64_t> EnumNumber(const platform::EnumTable& table, std::string_view text);

template <platform::DescribedEnum E>
std::optional<E> ToEnum(const platform::Value& value) {
    const auto number = EnumNumber(platform::EnumInfo<E>::Table, value.ToText());
    return number && std::in_range<std::underlying_type_t<E>>(*number) ? std::optional(static_cast<E>(*number)) : std::nullopt;
}

template <class T>
T GetConverted(const LooseMap auto& dic, const auto& key, T defaultValue) {
    const auto found = dic.find(key);
    return found == dic.end() ? defaultValue : Converted<T>(found->second).value_or(defaultValue);
}

}  // namespace detail

// The stored number, or the default where the key is absent.
template <NumberMap Map>
typename Map::mapped_type Get(const Map& hashTable, const typename Map::key_type& key, typename Map::mapped_type defaultValue) {
    const auto found = hashTable.find(key);
    return found == hashTable.end() ? defaultValue : found->second;
}

// The stored value as a T: the default where the key is absent, an empty T where none is stored. A long that fits is also an int
// or a byte, an int a byte; any other type is an InvalidCastError.
template <class T, LooseMap Map>
T Get(const Map& hashTable, const typename Map::key_type& key, std::type_identity_t<T> defaultValue) {
    const auto found = hashTable.find(key);
    if (found == hashTable.end()) return defaultValue;
    const platform::Value& value = found->second;
    if (value.IsNone()) return T{};
    if (auto held = detail::Held<T>(value)) return *std::move(held);
    if constexpr (std::is_same_v<T, std::int32_t>) {
        if (auto* number = value.TryGet<std::int64_t>()) return detail::Narrowed<T>(*number, "long", "int");
    } else if constexpr (std::is_same_v<T, std::uint8_t>) {
        if (auto* number = value.TryGet<std::int64_t>()) return detail::Narrowed<T>(*number, "long", "byte");
        if (auto* number = value.TryGet<std::int32_t>()) return detail::Narrowed<T>(*number, "int", "byte");
    }
    detail::ThrowCast(value.TypeText(), platform::TypeName<T>());
}
template <class TKey, class TResult, LooseMap Map>
    requires std::same_as<typename Map::key_type, TKey> TResult Get(const Map& hashTable, const TKey& key,
                                                                    std::type_identity_t<TResult> defaultValue) {
        return Get<TResult>(hashTable, key, std::move(defaultValue));
    }

// The stored value where it is a TResult, else the default.
template <class TKey, class TResult, LooseMap Map>
    requires std::same_as<typename Map::key_type, TKey> TResult SafeGet(const Map& hashTable, const TKey& key,
                                                                        std::type_identity_t<TResult> defaultValue) {
        const auto found = hashTable.find(key);
        if (found == hashTable.end() || found->second.IsNone()) return defaultValue;
        return detail::Held<TResult>(found->second).value_or(std::move(defaultValue));
    }

// These convert what is stored, also texts; none counts 0. The default stands for an absent key and for what does not convert.
template <LooseMap Map>
std::int32_t GetInt(const Map& dic, const typename Map::key_type& key, std::int32_t defaultValue) {
    return detail::GetConverted(dic, key, defaultValue);
}
template <LooseMap Map>
std::int64_t GetLong(const Map& dic, const typename Map::key_type& key, std::int64_t defaultValue) {
    return detail::GetConverted(dic, key, defaultValue);
}
template <LooseMap Map>
float GetFloat(const Map& dic, const typename Map::key_type& key, float defaultValue) {
    return detail::GetConverted(dic, key, defaultValue);
}
template <LooseMap Map>
double GetDouble(const Map& dic, const typename Map::key_type& key, double defaultValue) {
    return detail::GetConverted(dic, key, defaultValue);
}
template <LooseMap Map>
std::uint8_t GetByte(const Map& dic, const typename Map::key_type& key, std::uint8_t defaultValue) {
    return detail::GetConverted(dic, key, defaultValue);
}
// Names and numbers alike, also numbers that are no member.
template <class R, platform::DescribedEnum T, LooseMap Map>
    requires std::same_as<typename Map::key_type, R> T GetEnum(const Map& dic, const R& key, T defaultValue) {
        const auto found = dic.find(key);
        if (found == dic.end()) return defaultValue;
        return found->second.IsNone() ? T{} : detail::ToEnum<T>(found->second).value_or(defaultValue);
    }

// Takes over the entries of the second map. Each key that was there already is told to the console, and replaced only if asked.
template <class Map>
void Merge(Map& dictionary, const Map& dictionary2, bool replaceDuplicateKey) {
    for (const auto& [key, value] : dictionary2) {
        if (dictionary.find(key) != dictionary.end()) {
            platform::Console::Warning("duplicate key : " + platform::Value(key).ToText());
            if (!replaceDuplicateKey) continue;
        }
        dictionary.insert_or_assign(key, value);
    }
}

void ForEach(auto&& ie, auto&& action) {
    for (auto&& element : ie) action(element);
}

// Components between commas, with or without parentheses around them. One that does not read is 0. With another number of them
// the result is zero, for a rotation the identity, for a colour white.
platform::Vec2 ToVector2(std::string_view str);
platform::Vec3 ToVector3(std::string_view str);
platform::Vec4 ToVector4(std::string_view str);
platform::Quaternion ToQuaternion(std::string_view str);
platform::Color ToColor(std::string_view str);
platform::Color32 ToColor32(std::string_view str);

constexpr platform::Vec4 ToVector4(platform::Quaternion value) { return {value.x, value.y, value.z, value.w}; }
constexpr platform::Quaternion ToQuaternion(platform::Vec4 value) { return {value.x, value.y, value.z, value.w}; }

// The value as a Type: a number, bool, text, vector, rotation, enumeration or animation curve. A character is held as its UTF-16
// code. What does not convert is told to the console and comes back unchanged.
template <class Type>
platform::Value ConvertToBaseType(const platform::Value& obj) {
    if (obj.IsNone()) return {};
    const auto convert = [&]() -> std::optional<platform::Value> {
        if constexpr (std::is_arithmetic_v<Type>) return detail::Converted<Type>(obj);
        else if constexpr (std::is_same_v<Type, std::string>) return obj.ToText();
        else if constexpr (std::is_same_v<Type, platform::Vec2>) return ToVector2(obj.ToText());
        else if constexpr (std::is_same_v<Type, platform::Vec3>) return ToVector3(obj.ToText());
        else if constexpr (std::is_same_v<Type, platform::Vec4>) return ToVector4(obj.ToText());
        else if constexpr (std::is_same_v<Type, platform::Quaternion>) return ToQuaternion(obj.ToText());
        else if constexpr (std::is_same_v<Type, platform::AnimationCurve>) return AnimationCurveUtility::FromJson(obj.ToText());
        else if constexpr (platform::DescribedEnum<Type>) return detail::ToEnum<Type>(obj);
        else {
            platform::Console::Warning(std::string(platform::TypeName<Type>()) + " not support ");
            return obj;
        }
    };
    try {
        if (auto converted = convert()) return *std::move(converted);
        detail::ThrowCast(obj.ToText(), platform::TypeName<Type>());
    } catch (const std::exception& error) {
        platform::Console::Exception(error);
        return obj;
    }
}

// Two upper-case digits a byte.
inline std::string ToHexString(std::string_view bytes) { return platform::ToHex(bytes, platform::HexCase::Upper); }

// Where a text occurs in another, in UTF-16 units; occurrences don't overlap. Each walk searches anew, as far as it goes.
class Occurrences {
public:
    class Iterator {
    public:
        using value_type = std::size_t;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        explicit Iterator(const Occurrences& all) : _all(&all), _at(all._text.find(all._value)) {}
        std::size_t operator*() const { return _at; }
        Iterator& operator++() {
            _at = _all->_text.find(_all->_value, _at + _all->_value.size());
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return _at == std::u16string::npos; }

    private:
        const Occurrences* _all = nullptr;
        std::size_t _at = std::u16string::npos;
    };

    Occurrences(std::string_view text, std::string_view value)
        : _text(platform::ToUtf16(text)), _value(platform::ToUtf16(value)) {}
    // An ArgumentError when the text to find is empty.
    Iterator begin() const;
    std::default_sentinel_t end() const { return {}; }

private:
    std::u16string _text;
    std::u16string _value;
};

inline Occurrences AllIndexesOf(std::string_view str, std::string_view value) { return {str, value}; }

inline bool IsNullOrWhiteSpace(std::optional<std::string_view> value) { return !value || platform::IsBlank(*value); }

// Exactly 1 and exactly 0: a 2 is neither.
constexpr bool IsTrue(std::integral auto i) { return i == 1; }
constexpr bool IsFalse(std::integral auto i) { return i == 0; }

}  // namespace Dorrik::Extensions
