#include "platform/content/package_files.hpp"

#include "platform/content/assets.hpp"
#include "platform/device/resources.hpp"

namespace platform {

std::optional<std::string> ReadPackageFile(const std::string& key) {
    AssetPackage* const package = AssetPackages::Default();
    if (!package || !package->IsLocationValid(key)) return LoadResource(key);
    return std::string(package->Load(key)->Bytes);
}

}  // namespace platform
