/*
 * Parses vectors from text. The StrToVector functions take their parts from Components, which
 * returns zeros when the number of commas doesn't fit.
 */
#include "ui/utils.hpp"

#include <algorithm>
#include <array>

#include "platform/basics/text.hpp"

namespace Dorrik::UIBinding::Utils {

namespace {

template <std::size_t N>
std::array<float, N> Components(std::string_view text) {
    std::array<float, N> parts{};
    if (text.starts_with('(') && text.ends_with(')')) {
        // Of "()" nothing is left: the first search gives npos, capped to the size, and in the
        // next line npos + 1 is 0.
        text.remove_prefix(std::min(text.find_first_not_of("()"), text.size()));
        text = text.substr(0, text.find_last_not_of("()") + 1);
    }
    // "1,2,3" has two commas, so it fits N = 3 alone.
    if (std::ranges::count(text, ',') != N - 1) return parts;
    for (float& part : parts) {
        const auto end = std::min(text.find(','), text.size());
        part = static_cast<float>(platform::ParseNumber(text.substr(0, end)).value_or(0));
        // The last part has no comma after it, so end + 1 would pass the end.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

}  // namespace

platform::Vec2 StrToVector2(std::string_view str) {
    const auto [x, y] = Components<2>(str);
    return {x, y};
}

platform::Vec3 StrToVector3(std::string_view str) {
    const auto [x, y, z] = Components<3>(str);
    return {x, y, z};
}

platform::Vec4 StrToVector4(std::string_view str) {
    const auto [x, y, z, w] = Components<4>(str);
    return {x, y, z, w};
}

}  // namespace Dorrik::UIBinding::Utils
