// The files that templates name, out of the content package.
#pragma once

#include <optional>
#include <string>

namespace platform {

// By its key in the default package or, when that has none, from the resources of the application. A damaged bundle is a FileError.
std::optional<std::string> ReadPackageFile(const std::string& key);

}  // namespace platform
