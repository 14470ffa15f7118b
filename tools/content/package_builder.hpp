// Builds content packages.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace content {

struct SourceAsset {
    std::string Key;
    std::string Path;
    std::string Bytes;
    std::vector<std::string> Tags;
};
struct SourceBundle {
    std::string Name;
    std::vector<SourceAsset> Assets;
};

// Adds the version, signed with that key, to the folder and makes it the newest. The folder can be served while this runs, and is
// also what an application carries as its built-in copy.
void WritePackage(const std::string& folder, const std::string& package, const std::string& version,
                  const std::vector<SourceBundle>& bundles, const std::string& keyFile);

// The content with its signature; the key is a private Ed25519 key in a PEM file.
std::string Sign(std::string_view content, const std::string& keyFile);

}  // namespace content
