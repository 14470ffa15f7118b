// What generic code knows of an enumeration: its members, and both ways between name and value.
// The build writes the tables from data/enums. An enumeration of C++ code gets its own with PlainEnumInfo.
#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/basics/type_name.hpp"

namespace platform {

struct EnumMember {
    std::string_view Name;
    std::int64_t Value;
    std::string_view Display;
};

// Perfect hash: every key has a slot of its own, which holds the position of its member.
struct EnumIndex {
    std::uint64_t Seed = 0;
    std::span<const std::uint16_t> Shifts;  // the sizes of both are powers of two
    std::span<const std::uint16_t> Slots;
};

struct EnumTable {
    std::string_view Name;                // with namespace: "Dorrik.ResType"
    std::span<const EnumMember> Members;  // in declaration order
    std::size_t RunLength = 0;            // so many members from the first on have consecutive values
    EnumIndex ByName{};                   // empty where the members are few enough to be compared in turn
    EnumIndex ByValue{};                  // of the members after the run; empty likewise

    // Null where no member has exactly this name.
    const EnumMember* FindName(std::string_view name) const;
    // Null for a value that is no member. Where members share a value, the first one stands for it.
    const EnumMember* FindValue(std::int64_t value) const;
};

// Specialised beside every enumeration: static const EnumTable Table;
template <class E>
struct EnumInfo;

namespace detail {

// "... [values = <platform::FontStyle::Normal, ..., (platform::FontStyle)4>]"
template <auto... values>
consteval std::string_view SpelledValues() {
    return __PRETTY_FUNCTION__;
}

}  // namespace detail

// The table of an enum class as the compiler knows it. Each member shows its name, and has a value of its own from 0 to 63.
//
//     template <>
//     struct EnumInfo<FontStyle> : PlainEnumInfo<FontStyle> {};
template <class E>
class PlainEnumInfo {
    static constexpr std::size_t Limit = 64;

    template <std::size_t... values>
    static consteval std::string_view Spelled(std::index_sequence<values...>) {
        return detail::SpelledValues<static_cast<E>(values)...>();
    }

    struct MemberList {
        std::array<EnumMember, Limit> Members{};
        std::size_t Count = 0;
    };
    static consteval MemberList FindMembers() {
        const std::string_view text = Spelled(std::make_index_sequence<Limit>());
        constexpr std::size_t scope = detail::CompilerTypeName<E>().size();
        MemberList list;
        const char* at = text.data() + text.find("= <") + 3;
        for (std::size_t value = 0; value < Limit; ++value) {
            const bool named = at[scope] == ':';
            const char* const name = at + scope + 2;
            for (at = name; *at != ',' && *at != '>';) ++at;
            if (named) list.Members[list.Count++] = {{name, at}, static_cast<std::int64_t>(value), {name, at}};
            at += 2;
        }
        return list;
    }
    static constexpr MemberList list = FindMembers();

public:
    static constexpr EnumTable Table{TypeName<E>(), {list.Members.data(), list.Count}};
};

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires {
    { EnumInfo<E>::Table } -> std::convertible_to<const EnumTable&>;
};

// The member's name, or the decimal digits of a value that is no member.
std::string EnumText(const EnumTable& table, std::int64_t value);

template <DescribedEnum E>
std::string EnumText(E value) {
    return EnumText(EnumInfo<E>::Table, static_cast<std::int64_t>(value));
}

// Exact member names only.
template <DescribedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    const EnumMember* member = EnumInfo<E>::Table.FindName(name);
    return member ? std::optional(static_cast<E>(member->Value)) : std::nullopt;
}

}  // namespace platform
