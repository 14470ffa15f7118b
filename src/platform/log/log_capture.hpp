// How values enter the log: as their text, or as their structure by the member list.
#pragma once

#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "platform/data/decimal.hpp"
#include "platform/data/json.hpp"
#include "platform/data/ulid.hpp"

namespace platform {

enum class CaptureAs { Text, Structure };

// Numbers, truth values and texts stay what they are, enumerations become names, lists and maps are captured item by item.
// A type with members becomes a map of them without those marked NotLogged, or as text what its ToString says, else its name.
template <CaptureAs As, class T>
Value Capture(const T& value, int depth = 0) {
    constexpr int deepest = 10;  // objects may point at each other in a circle
    constexpr bool isPointer = std::is_pointer_v<T> || IsSmartPointer<T> || IsOptional<T> || requires { value.Shared(); };
    constexpr bool isStructure = As == CaptureAs::Structure && Described<T> && !std::is_same_v<T, Ulid>;

    if (depth > deepest) return {};
    if constexpr (std::is_same_v<T, Value>) {
        return value;
    } else if constexpr (std::is_same_v<T, Decimal>) {
        return ExactNumber{value.ToString()};
    } else if constexpr (std::is_same_v<T, char>) {
        return std::string(1, value);
    } else if constexpr (std::is_arithmetic_v<T>) {
        return value;
    } else if constexpr (DescribedEnum<T>) {
        return EnumText(value);
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<std::underlying_type_t<T>>(value);
    } else if constexpr (std::is_convertible_v<const T&, const char*>) {
        return static_cast<const char*>(value);
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return std::string_view(value);
    } else if constexpr (isPointer) {
        return value ? Capture<As>(*value, depth + 1) : Value();
    } else if constexpr (detail::MapLike<T>) {
        ValueMap map;
        for (const auto& [key, item] : value) map[Capture<CaptureAs::Text>(key).ToText()] = Capture<As>(item, depth + 1);
        return map;
    } else if constexpr (std::ranges::input_range<const T>) {
        ValueList list;
        for (const std::ranges::range_value_t<const T>& item : value) list.push_back(Capture<As>(item, depth + 1));
        return list;
    } else if constexpr (isStructure) {
        ValueMap members;
        T::Members(value, [&]<class M, class... Options>(std::string_view name, const M& member, Options...) {
            if constexpr (!HasOption<NotLogged, Options...> && !LiveMember<M>)
                members[std::string(name)] = Capture<As>(member, depth + 1);
        });
        return members;
    } else if constexpr (requires { value.ToString(); }) {
        return value.ToString();
    } else if constexpr (std::is_constructible_v<Value, const T&>) {
        return Value(value).ToText();
    } else {
        static_assert(Described<T> || std::is_base_of_v<Object, T>,
                      "This type has no text: give it a ToString or a member list.");
        return TypeName(typeid(value));
    }
}

}  // namespace platform
