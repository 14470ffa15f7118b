/*
 * Reads a file of the resource folder, after checking the name alone.
 */
#include "platform/device/resources.hpp"

#include <filesystem>

#include "platform/device/device.hpp"
#include "platform/device/files.hpp"

namespace platform {

std::optional<std::string> LoadResource(std::string_view name) {
    // Normalizing moves any way out to the front: "a/../../b" becomes "../b", so looking at the
    // first part is enough.
    const std::filesystem::path inside = std::filesystem::path(name).lexically_normal();
    if (inside.empty() || inside.is_absolute() || *inside.begin() == "..") return std::nullopt;
    const std::string path = JoinPath(Device::Current().ResourceFolder, inside.string());
    return FileExists(path) ? std::optional(ReadFile(path)) : std::nullopt;
}

}  // namespace platform
