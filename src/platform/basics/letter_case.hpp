// Letters of plain ASCII without regard to their case, for identifiers and keywords. Texts for people have ToLower and ToUpper.
#pragma once

#include <algorithm>
#include <string_view>

namespace platform {

constexpr char LowerAscii(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

constexpr bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, LowerAscii, LowerAscii);
}

}  // namespace platform
