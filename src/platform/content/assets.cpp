#include "platform/content/assets.hpp"

#include <map>

#include "platform/content/package.hpp"

namespace platform {

namespace {

struct Registry {
    bool IsReady = false;
    std::map<std::string, std::shared_ptr<AssetPackage>, std::less<>> Packages;
    AssetPackage* Default = nullptr;
};
Registry registry;

}  // namespace

void AssetPackages::Initialize() { registry.IsReady = true; }

AssetPackage* AssetPackages::Find(std::string_view name) {
    const auto found = registry.Packages.find(name);
    return found == registry.Packages.end() ? nullptr : found->second.get();
}

AssetPackage& AssetPackages::Create(std::string name) {
    if (!registry.IsReady) throw InvalidOperationError("The asset packages were not initialised.");
    if (Find(name)) throw DuplicateKeyError(name);
    return *registry.Packages.emplace(name, MakePackage(name)).first->second;
}

AssetPackage* AssetPackages::Default() { return registry.Default; }
void AssetPackages::SetDefault(AssetPackage& package) { registry.Default = &package; }
void AssetPackages::Shutdown() { registry = {}; }

}  // namespace platform
