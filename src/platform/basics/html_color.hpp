// Colours as people write them in texts and tables.
#pragma once

#include <optional>
#include <string_view>

#include "platform/basics/geometry.hpp"

namespace platform {

// "#F80", "#F80C", "#FF8800", "#FF8800CC" (the last digits are the opacity) or a common name such as "orange", in any letter
// case. None for everything else.
std::optional<Color> ParseHtmlColor(std::string_view text);

}  // namespace platform
