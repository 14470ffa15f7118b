// Base64 as addresses and tokens have it: "-" and "_" in place of "+" and "/", and no padding.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform {

std::string ToBase64Url(std::string_view bytes);
// None for anything else, padded text too.
std::optional<std::string> FromBase64Url(std::string_view text);

}  // namespace platform
