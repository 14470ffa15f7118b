// The full name of a type as texts and data spell it: "Dorrik.IdWithScore".
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <typeinfo>

namespace platform {

namespace detail {

template <class T>
consteval std::string_view CompilerTypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.rfind(']'));
}

template <class T>
consteval auto DottedTypeName() {
    constexpr std::string_view name = CompilerTypeName<T>();
    std::array<char, name.size()> dotted{};
    std::size_t length = 0;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const bool scope = name.substr(i, 2) == "::";
        dotted[length++] = scope ? '.' : name[i];
        i += scope;
    }
    return std::pair{dotted, length};
}

template <class T>
inline constexpr auto dottedTypeName = DottedTypeName<T>();

}  // namespace detail

template <class T>
constexpr std::string_view TypeName() {
    const auto& [text, length] = detail::dottedTypeName<T>;
    return {text.data(), length};
}

// The name of an object's own class, whatever it is held as.
std::string TypeName(const std::type_info& type);

// "IdWithScore" of "Dorrik.IdWithScore".
constexpr std::string_view SimpleName(std::string_view fullName) { return fullName.substr(fullName.find_last_of(".+") + 1); }

}  // namespace platform
