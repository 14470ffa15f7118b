// The files of a content package, as its build writes them and the client reads them. All of them lie in one folder:
//
//     DefaultPackage.version                       the newest version's name
//     DefaultPackage_2024-05-01-600.manifest       a version's bundles and assets, signed (signature.hpp)
//     base_0f343b0931126a20f133d67c2b018a3b.bundle  assets; its name changes with its content, so that versions can share it
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace platform {

using Sha256Digest = std::array<std::uint8_t, 32>;
Sha256Digest Sha256(std::string_view bytes);
std::string HexText(const Sha256Digest& digest);

struct ManifestBundle {
    std::string Name;
    std::int64_t Size{};
    Sha256Digest Digest{};  // of the whole file
    std::uint32_t Crc{};    // of what follows the header
    static void Members(auto& self, auto&& v) {
        v("Name", self.Name), v("Size", self.Size), v("Digest", self.Digest), v("Crc", self.Crc);
    }
};

struct ManifestAsset {
    std::string Key;
    std::string Path;
    std::uint32_t Bundle{};  // its place in the manifest's list
    std::vector<std::string> Tags;
    static void Members(auto& self, auto&& v) {
        v("Key", self.Key), v("Path", self.Path), v("Bundle", self.Bundle), v("Tags", self.Tags);
    }
};

struct PackageManifest {
    std::string Version;
    std::vector<ManifestBundle> Bundles;
    std::vector<ManifestAsset> Assets;
    static void Members(auto& self, auto&& v) {
        v("Version", self.Version), v("Bundles", self.Bundles), v("Assets", self.Assets);
    }
};

std::string VersionFileName(std::string_view package);
std::string ManifestFileName(std::string_view package, std::string_view version);
// Letters, digits, "-", "_", "." and "+", not beginning with a dot: what can be a file's name and the end of an address, and
// nothing else.
bool IsPlainName(std::string_view name);

// The manifest without its signature.
std::string WriteManifest(const PackageManifest& manifest);
// Whatever is no manifest, or has names that aren't plain or sizes that can't be, is a FormatError.
PackageManifest ReadManifest(std::string_view content);

// The bundle without a header: assets' bytes by path.
std::string WriteBundle(const std::vector<std::pair<std::string, std::string>>& assets);
// Both texts of an entry point into the bundle's bytes. A damaged one is a FormatError.
std::unordered_map<std::string_view, std::string_view> ReadBundle(std::string_view bundle);
std::uint32_t BundleCrc(std::string_view bundle);

}  // namespace platform
