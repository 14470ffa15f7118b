#include "platform/content/package_cache.hpp"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"

namespace platform {

namespace fs = std::filesystem;

PackageCache::PackageCache(std::string folder) : _folder(std::move(folder)) {}

std::string PackageCache::Bundles() const { return JoinPath(_folder, "bundles"); }
std::string PackageCache::Bundle(const std::string& digest) const { return JoinPath(Bundles(), digest); }
std::string PackageCache::Manifest(const std::string& version) const { return JoinPath(JoinPath(_folder, "manifests"), version); }

void PackageCache::Install(const std::string& version, std::string_view manifest) const {
    const int folder = open(Bundles().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool isOnDisk = folder >= 0 && fsync(folder) == 0;
    if (folder >= 0) close(folder);
    if (!isOnDisk) throw FileError("Could not write " + Bundles());
    ReplaceFile(Manifest(version), manifest);
}

// Manifests go first, so that a version which was installed never lacks files while its manifest is here.
void PackageCache::Prepare(const std::string& application, bool clearWhenInstalledOver) const {
    const std::string mark = JoinPath(_folder, "application");
    const std::string before = FileExists(mark) ? ReadFile(mark) : application;
    if (before != application && clearWhenInstalledOver) {
        fs::remove_all(JoinPath(_folder, "manifests"));
        fs::remove_all(Bundles());
    }
    std::error_code isFull;  // then there is nothing in it
    fs::create_directories(Bundles(), isFull);
    if (before != application || !FileExists(mark)) ReplaceFile(mark, application);
}

std::unordered_set<std::string> PackageCache::Digests() const {
    std::unordered_set<std::string> digests;
    std::error_code isMissing;
    for (const auto& file : fs::directory_iterator(Bundles(), isMissing))
        if (!file.path().has_extension()) digests.insert(file.path().filename().string());
    return digests;
}

}  // namespace platform
