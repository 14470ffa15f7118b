// The named operations and the comparer of an enumeration: ResTypeExtensions is EnumExtensions<ResType>.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/basics/enums.hpp"

namespace Dorrik {

[[noreturn]] void ThrowUndefinedValue(const platform::EnumTable& table, std::int64_t value);

// One text for each member, as a map. It reads the constant table: nothing is built, and any thread may use it.
template <class E>
class EnumTextMap {
public:
    using value_type = std::pair<E, std::string_view>;

    class const_iterator {
    public:
        using value_type = EnumTextMap::value_type;
        using difference_type = std::ptrdiff_t;

        const_iterator() = default;
        const_iterator(const platform::EnumMember* member, std::string_view platform::EnumMember::*text)
            : _member(member), _text(text) {}

        value_type operator*() const { return {static_cast<E>(_member->Value), _member->*_text}; }
        const_iterator& operator++() {
            ++_member;
            return *this;
        }
        const_iterator operator++(int) {
            auto old = *this;
            ++_member;
            return old;
        }
        bool operator==(const const_iterator&) const = default;

    private:
        const platform::EnumMember* _member = nullptr;
        std::string_view platform::EnumMember::*_text = nullptr;
    };

    explicit constexpr EnumTextMap(std::string_view platform::EnumMember::*text) : _text(text) {}

    // In declaration order.
    const_iterator begin() const { return {Members().data(), _text}; }
    const_iterator end() const { return {Members().data() + Members().size(), _text}; }
    std::size_t size() const { return Members().size(); }
    const_iterator find(E value) const {
        auto* member = platform::EnumInfo<E>::Table.FindValue(static_cast<std::int64_t>(value));
        return member ? const_iterator(member, _text) : end();
    }

private:
    static std::span<const platform::EnumMember> Members() { return platform::EnumInfo<E>::Table.Members; }

    std::string_view platform::EnumMember::*_text;
};

// The text operations give the default for a value that is no member; without one (or with a null one) they fail and name
// the argument "states". The result is a view, of a constant or of the caller's default; only a temporary string given as the
// default comes back as a string.
template <class E>
struct EnumExtensions {
    static constexpr EnumTextMap<E> DisplayNamesDictionary{&platform::EnumMember::Display};
    static constexpr EnumTextMap<E> DisplayDescriptionsDictionary{&platform::EnumMember::Name};

    // Exact member names only; otherwise false, and value is 0 even where that is no member.
    static bool TryParse(std::optional<std::string_view> name, E& value) {
        auto* member = name ? Table().FindName(*name) : nullptr;
        value = member ? static_cast<E>(member->Value) : E{};
        return member;
    }
    static bool TryParse(const char* name, E& value) { return TryParse(Optional(name), value); }

    template <class... Default>
    static auto ToStringFast(E states, Default&&... defaultValue) {
        return Text(states, &platform::EnumMember::Name, std::forward<Default>(defaultValue)...);
    }
    template <class... Default>
    static auto ToDisplayFast(E states, Default&&... defaultValue) {
        return Text(states, &platform::EnumMember::Display, std::forward<Default>(defaultValue)...);
    }
    template <class... Default>
    static auto ToDescriptionFast(E states, Default&&... defaultValue) {
        return Text(states, &platform::EnumMember::Name, std::forward<Default>(defaultValue)...);
    }

    static bool IsDefinedFast(E states) { return Find(states); }
    static bool IsDefinedFast(std::optional<std::string_view> states) { return states && Table().FindName(*states); }
    static bool IsDefinedFast(const char* states) { return IsDefinedFast(Optional(states)); }

    // In declaration order, as the lists below.
    static std::vector<E> GetValuesFast() {
        std::vector<E> values;
        values.reserve(Table().Members.size());
        for (const auto& member : Table().Members) values.push_back(static_cast<E>(member.Value));
        return values;
    }
    static std::vector<std::string_view> GetNamesFast() {
        std::vector<std::string_view> names;
        names.reserve(Table().Members.size());
        for (const auto& member : Table().Members) names.push_back(member.Name);
        return names;
    }
    static std::int32_t GetLengthFast() { return static_cast<std::int32_t>(Table().Members.size()); }

private:
    using TextOf = std::string_view platform::EnumMember::*;

    static const platform::EnumTable& Table() { return platform::EnumInfo<E>::Table; }
    static const platform::EnumMember* Find(E value) { return Table().FindValue(static_cast<std::int64_t>(value)); }
    static std::optional<std::string_view> Optional(const char* text) {
        return text ? std::optional<std::string_view>(text) : std::nullopt;
    }

    static std::string_view Text(E states, TextOf text) {
        if (auto* member = Find(states)) return member->*text;
        ThrowUndefinedValue(Table(), static_cast<std::int64_t>(states));
    }
    static std::string_view Text(E states, TextOf text, std::string_view defaultValue) {
        auto* member = Find(states);
        return member ? member->*text : defaultValue;
    }
    static std::string_view Text(E states, TextOf text, const char* defaultValue) {
        return defaultValue ? Text(states, text, std::string_view(defaultValue)) : Text(states, text);
    }
    static std::string Text(E states, TextOf text, std::string&& defaultValue) {
        auto* member = Find(states);
        return member ? std::string(member->*text) : std::move(defaultValue);
    }
};

template <class E>
struct FlagEnumExtensions : EnumExtensions<E> {
    // Whether every bit of flag is set in self.
    static constexpr bool HasFlagFast(E self, E flag) {
        return (static_cast<std::int64_t>(flag) & ~static_cast<std::int64_t>(self)) == 0;
    }
};

// Equality and hash by number; serves a hash map as both.
template <class E>
struct EnumComparer {
    static constexpr bool Equals(E x, E y) { return x == y; }
    static constexpr std::int32_t GetHashCode(E x) {
        auto number = static_cast<std::int64_t>(x);
        return static_cast<std::int32_t>(sizeof(E) == 8 ? number ^ number >> 32 : number);
    }

    constexpr bool operator()(E x, E y) const { return Equals(x, y); }
    constexpr std::size_t operator()(E x) const { return static_cast<std::size_t>(GetHashCode(x)); }
};

}  // namespace Dorrik
