// Files that are part of the installed application, by name.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform {

// The text of the resource, or none. A name can't lead out of the resource folder.
std::optional<std::string> LoadResource(std::string_view name);

}  // namespace platform
