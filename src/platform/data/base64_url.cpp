/*
 * Converts between bytes and the Base64 of addresses by translating to and from standard Base64,
 * whose own functions do the actual coding.
 */
#include "platform/data/base64_url.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"

namespace platform {

std::string ToBase64Url(std::string_view bytes) {
    std::string text = ToBase64(bytes);
    // Without padding find gives npos, and the smaller of both is the whole length.
    text.resize(std::min(text.find('='), text.size()));
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

std::optional<std::string> FromBase64Url(std::string_view text) {
    if (text.find_first_of("+/=") != text.npos) return std::nullopt;
    std::string standard(text);
    std::ranges::replace(standard, '-', '+');
    std::ranges::replace(standard, '_', '/');
    // Fills up to a multiple of four: 6 characters get two "=", 8 get none because of the outer
    // remainder.
    standard.append((4 - standard.size() % 4) % 4, '=');
    return FromBase64(standard);
}

}  // namespace platform
