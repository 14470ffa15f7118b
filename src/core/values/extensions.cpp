#include "core/values/extensions.hpp"

#include <array>

#include "platform/basics/errors.hpp"

namespace Dorrik::Extensions {

namespace {

// Cuts off what stands before the next comma.
std::string_view NextPiece(std::string_view& rest) {
    const auto comma = std::min(rest.find(','), rest.size());
    const std::string_view piece = rest.substr(0, comma);
    rest.remove_prefix(std::min(comma + 1, rest.size()));
    return piece;
}

template <class T, class Component = float>
T Read(std::string_view text, T otherwise) {
    if (text.starts_with('(') && text.ends_with(')')) {
        text.remove_prefix(std::min(text.find_first_not_of("()"), text.size()));
        text = text.substr(0, text.find_last_not_of("()") + 1);
    }
    std::array<Component, sizeof(T) / sizeof(Component)> components;
    if (std::ranges::count(text, ',') + 1 != std::ssize(components)) return otherwise;
    for (Component& component : components) component = detail::Converted<Component>(NextPiece(text)).value_or(Component{});
    return std::bit_cast<T>(components);
}

}  // namespace

platform::Vec2 ToVector2(std::string_view str) { return Read(str, platform::Vec2{}); }
platform::Vec3 ToVector3(std::string_view str) { return Read(str, platform::Vec3{}); }
platform::Vec4 ToVector4(std::string_view str) { return Read(str, platform::Vec4{}); }
platform::Quaternion ToQuaternion(std::string_view str) { return Read(str, platform::Quaternion::Identity()); }
platform::Color ToColor(std::string_view str) { return Read(str, platform::Color::White()); }
platform::Color32 ToColor32(std::string_view str) { return Read<platform::Color32, std::uint8_t>(str, {255, 255, 255, 255}); }

Occurrences::Iterator Occurrences::begin() const {
    if (_value.empty()) throw platform::ArgumentError("the string to find may not be empty", "value");
    return Iterator(*this);
}

namespace detail {

void ThrowCast(std::string_view from, std::string_view to) {
    throw platform::InvalidCastError("Can not Cast from " + std::string(from) + " to " + std::string(to));
}

std::optional<std::int64_t> EnumNumber(const platform::EnumTable& table, std::string_view text) {
    if (const auto number = platform::ParseInteger<std::int64_t>(text)) return number;
    std::int64_t all = 0;
    for (bool more = true; more;) {
        more = text.find(',') != text.npos;
        std::string_view name = NextPiece(text);
        name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
        const platform::EnumMember* member = table.FindName(name.substr(0, name.find_last_not_of(' ') + 1));
        if (!member) return std::nullopt;
        all |= member->Value;
    }
    return all;
}

}  // namespace detail

}  // namespace Dorrik::Extensions
