// One loose value: what blackboards, page parameters, bindings, settings and free-form JSON hold.
// It keeps the exact type it was made with, and copies of a list or map value share one list or map.
#pragma once

#include <tsl/ordered_map.h>

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/geometry.hpp"
#include "platform/basics/object.hpp"

namespace platform {

class Value;

// A map's places come from the low bits of the hash, and that of a number is the number itself.
template <class K>
struct MixedHash {
    std::size_t operator()(const K& key) const {
        std::uint64_t bits = std::hash<K>()(key);
        bits = (bits ^ bits >> 32) * 0x9E3779B97F4A7C15;
        return bits ^ bits >> 32;
    }
};

// Maps enumerate in the order of insertion. They are one array, quick to fill and to walk: an insertion may move all entries.
template <class K, class V, class Hash = MixedHash<K>, class Equal = std::equal_to<K>>
using OrderedMap = tsl::ordered_map<K, V, Hash, Equal, std::allocator<std::pair<K, V>>, std::vector<std::pair<K, V>>>;
using ValueList = std::vector<Value>;
using ValueMap = OrderedMap<std::string, Value>;

struct EnumValue {
    const EnumTable* Table;
    std::int64_t Number;
    bool operator==(const EnumValue&) const = default;
};

// A number as it was written, for what has to keep each digit: "12.50".
struct ExactNumber {
    std::string Digits;
    bool operator==(const ExactNumber&) const = default;
};

class Value {
public:
    using Storage =
        std::variant<std::monostate, bool, std::int8_t, std::uint8_t, std::int16_t, std::uint16_t, std::int32_t, std::uint32_t,
                     std::int64_t, std::uint64_t, float, double, ExactNumber, EnumValue, std::string, Color, Vec2, Vec3, Vec4,
                     Quaternion, std::shared_ptr<ValueList>, std::shared_ptr<ValueMap>, std::shared_ptr<Object>>;

    // All in the source: a variant of this size takes long to compile.
    Value() noexcept;
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();

    Value(std::nullptr_t) : Value() {}
    template <class T>
        requires(std::is_arithmetic_v<T> && !std::is_same_v<T, char>)
    Value(T number);
    template <DescribedEnum E>
    Value(E value) : Value(EnumValue{&EnumInfo<E>::Table, static_cast<std::int64_t>(value)}) {}
    Value(EnumValue value);
    Value(ExactNumber number);
    Value(std::string text);
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(const char* text);
    Value(const std::optional<std::string>& text);
    Value(Color color);
    Value(Vec2 vector);
    Value(Vec3 vector);
    Value(Vec4 vector);
    Value(Quaternion rotation);
    Value(ValueList list);
    Value(ValueMap map);
    Value(std::shared_ptr<Object> object);
    template <class T>
        requires(std::is_base_of_v<Object, T>)
    Value(std::shared_ptr<T> object) : Value(std::shared_ptr<Object>(std::move(object))) {}
    template <class T>
        requires(std::is_base_of_v<Object, T>)
    Value(const Handle<T>& object) : Value(object.Shared()) {}

    // None also where the held object was destroyed.
    bool IsNone() const;

    // The value itself when it is exactly a T. For an object type: the object when it is a T or derived from it.
    template <class T>
    auto TryGet() const {
        if constexpr (std::is_base_of_v<Object, T>) {
            auto* object = std::get_if<std::shared_ptr<Object>>(&_value);
            return object ? std::dynamic_pointer_cast<T>(*object) : nullptr;
        } else if constexpr (std::is_enum_v<T>) {
            auto* held = std::get_if<EnumValue>(&_value);
            return held && held->Table == &EnumInfo<T>::Table ? std::optional(static_cast<T>(held->Number)) : std::nullopt;
        } else if constexpr (std::is_same_v<T, ValueList> || std::is_same_v<T, ValueMap>) {
            auto* held = std::get_if<std::shared_ptr<T>>(&_value);
            return held ? held->get() : nullptr;
        } else {
            return std::get_if<std::remove_const_t<decltype(Fixed(std::declval<T>()))>>(&_value);
        }
    }
    template <class T>
    bool Is() const {
        return static_cast<bool>(TryGet<T>());
    }

    // Conversions between bool, numbers, enumerations and texts; none where there is no sensible one or it does not fit.
    std::optional<bool> ToBool() const;
    std::optional<std::int64_t> ToInt64() const;
    std::optional<std::uint64_t> ToUInt64() const;
    std::optional<double> ToDouble() const;
    // Text as people read it; none is the empty text.
    std::string ToText() const;

    // The full name of the held type, for messages; empty for none.
    std::string TypeText() const;

    const Storage& Held() const { return _value; }

    // Same type and same content; lists and maps by content, objects by identity.
    bool operator==(const Value& other) const;

private:
    // long and long long are one type here.
    template <class T>
    static auto Fixed(T value) {
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
            if constexpr (std::is_signed_v<T>) {
                if constexpr (sizeof(T) == 1) return std::int8_t(value);
                else if constexpr (sizeof(T) == 2) return std::int16_t(value);
                else if constexpr (sizeof(T) == 4) return std::int32_t(value);
                else return std::int64_t(value);
            } else {
                if constexpr (sizeof(T) == 1) return std::uint8_t(value);
                else if constexpr (sizeof(T) == 2) return std::uint16_t(value);
                else if constexpr (sizeof(T) == 4) return std::uint32_t(value);
                else return std::uint64_t(value);
            }
        } else {
            return value;
        }
    }

    Storage _value;
};

// How messages and JSON spell the key of a map.
template <class K>
std::string KeyText(const K& key) {
    if constexpr (std::is_convertible_v<K, std::string_view>) return std::string(key);
    else if constexpr (requires { key.ToString(); }) return key.ToString();
    else return Value(key).ToText();
}

}  // namespace platform
