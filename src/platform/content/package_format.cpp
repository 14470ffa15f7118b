#include "platform/content/package_format.hpp"

#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <limits>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/crypto.hpp"
#include "platform/data/records.hpp"

namespace platform {

namespace {

// A bundle is the number of its assets, these figures for each, all paths, then all contents.
struct BundleEntry {
    std::uint32_t PathLength;
    std::uint32_t Unused;
    std::uint64_t Length;
};

}  // namespace

Sha256Digest Sha256(std::string_view bytes) {
    Sha256Digest digest;
    std::ranges::copy(Digest::Of(DigestKind::Sha256, bytes), digest.begin());
    return digest;
}

std::string HexText(const Sha256Digest& digest) { return ToHex({reinterpret_cast<const char*>(digest.data()), digest.size()}); }

std::string VersionFileName(std::string_view package) { return std::string(package) + ".version"; }
std::string ManifestFileName(std::string_view package, std::string_view version) {
    return std::string(package) + "_" + std::string(version) + ".manifest";
}

bool IsPlainName(std::string_view name) {
    const auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_' || c == '.' ||
               c == '+';
    };
    return !name.empty() && name.size() <= 200 && name.front() != '.' && std::ranges::all_of(name, isPlain);
}

std::string WriteManifest(const PackageManifest& manifest) { return Serialize(manifest); }

PackageManifest ReadManifest(std::string_view content) {
    PackageManifest manifest;
    try {
        Deserialize(content, manifest);
    } catch (const RecordError& error) { throw FormatError("This is no manifest: " + error.Message()); }
    if (!IsPlainName(manifest.Version)) throw FormatError("The manifest has no version.");
    std::int64_t rest = std::numeric_limits<std::int64_t>::max();  // all sizes together are a size too
    for (const ManifestBundle& bundle : manifest.Bundles) {
        if (!IsPlainName(bundle.Name) || bundle.Size < 0 || bundle.Size > rest)
            throw FormatError("The manifest names an unusable bundle.");
        rest -= bundle.Size;
    }
    for (const ManifestAsset& asset : manifest.Assets)
        if (asset.Bundle >= manifest.Bundles.size()) throw FormatError("The manifest lacks the bundle of an asset.");
    return manifest;
}

std::string WriteBundle(const std::vector<std::pair<std::string, std::string>>& assets) {
    std::string bundle;
    const auto append = [&](const auto& number) { bundle.append(reinterpret_cast<const char*>(&number), sizeof number); };
    append(static_cast<std::uint64_t>(assets.size()));
    for (const auto& [path, bytes] : assets) append(BundleEntry{static_cast<std::uint32_t>(path.size()), 0, bytes.size()});
    for (const auto& [path, bytes] : assets) bundle += path;
    for (const auto& [path, bytes] : assets) bundle += bytes;
    return bundle;
}

std::unordered_map<std::string_view, std::string_view> ReadBundle(std::string_view bundle) {
    const auto take = [&](std::string_view& from, std::uint64_t count) {
        if (count > from.size()) throw FormatError("The bundle is damaged.");
        const std::string_view taken = from.substr(0, count);
        from.remove_prefix(count);
        return taken;
    };
    std::uint64_t count;
    std::memcpy(&count, take(bundle, sizeof count).data(), sizeof count);
    if (count > bundle.size() / sizeof(BundleEntry)) throw FormatError("The bundle is damaged.");
    std::vector<BundleEntry> entries(count);
    const std::string_view figures = take(bundle, count * sizeof(BundleEntry));
    if (count) std::memcpy(entries.data(), figures.data(), figures.size());

    std::vector<std::string_view> paths;
    for (const BundleEntry& entry : entries) paths.push_back(take(bundle, entry.PathLength));
    std::unordered_map<std::string_view, std::string_view> assets;
    for (std::size_t i = 0; i < entries.size(); ++i) assets.emplace(paths[i], take(bundle, entries[i].Length));
    return assets;
}

std::uint32_t BundleCrc(std::string_view bundle) {
    return static_cast<std::uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bundle.data()), bundle.size()));
}

}  // namespace platform
