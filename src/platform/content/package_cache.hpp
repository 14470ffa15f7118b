// Where a package keeps what it downloaded.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>

namespace platform {

// The folders of the cache:
//     bundles/    by their digest, so that versions share what they have in common; those on their way end with ".part"
//     manifests/  by version
//     application  the installed application's version when the cache was last used
class PackageCache {
public:
    explicit PackageCache(std::string folder);

    std::string Bundles() const;
    std::string Bundle(const std::string& digest) const;
    std::string Manifest(const std::string& version) const;

    // Puts the manifest in its place, when the places of the bundles are surely on the disk.
    void Install(const std::string& version, std::string_view manifest) const;

    // Makes the folder for bundles, and empties both first when another application version is installed and wants that.
    void Prepare(const std::string& application, bool clearWhenInstalledOver) const;
    // Of the bundles that are here.
    std::unordered_set<std::string> Digests() const;

private:
    std::string _folder;
};

}  // namespace platform
