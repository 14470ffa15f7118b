// The content package: versions of it, each with a manifest that names its files; a copy that came with the application, and a
// cache that downloads fill.
//
// A version's manifest lists bundles (files that are downloaded and checked by size and digest) and the assets inside them. An
// asset has a key, by which it is loaded, a path, whose file name is the asset's own name, and tags. A bundle is downloaded for
// each tag that one of its assets has.
//
// Manifests are signed by the build of the content. What they say, digests included, is used only when the signature is right.
//
// Whatever moment the program is killed in, every version that was whole before still is: a file gets its place in the cache only
// when it is complete, checked and on the disk. Files of older versions stay.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/object.hpp"
#include "platform/content/bundle.hpp"
#include "platform/scene/task.hpp"

namespace platform {

// Gives the address of a content file, a manifest or a bundle, from its name.
class RemoteAddresses {
public:
    virtual ~RemoteAddresses() = default;
    virtual std::string GetRemoteMainURL(const std::string& fileName) = 0;
    virtual std::string GetRemoteFallbackURL(const std::string& fileName) = 0;
};

// What an operation came to. Its error text is empty after a success.
struct Outcome {
    bool Succeeded = false;
    std::string Error;
};
struct VersionOutcome : Outcome {
    std::string Version;
};

struct AssetEntry {
    std::string Key;   // by which it is loaded
    std::string Path;  // "Assets/Languages/English.txt"
};

// A loaded asset. Its bytes lie in its bundle, which lives as long as any of its assets does.
class Asset : public Object {
public:
    Asset(std::string name, std::string_view bytes, std::shared_ptr<const Bundle> bundle)
        : Name(std::move(name)), Bytes(bytes), _bundle(std::move(bundle)) {}

    const std::string Name;  // the file name of its path, without extension
    const std::string_view Bytes;

private:
    std::shared_ptr<const Bundle> _bundle;
};

class Downloader : public Object {
public:
    std::int32_t FileCount = 0;
    std::int64_t TotalBytes = 0;
    // Called on the main thread, at most once a frame.
    std::function<void(std::int64_t currentBytes, std::int64_t totalBytes)> Progress;
    std::function<void(const std::string& fileName, const std::string& error)> Error;

    // Downloads what is missing. Files that broke off go on where they stopped; a file counts only when size and digest are
    // right.
    virtual Task<Outcome> Download() = 0;
};

// The manifest of a version that is not active, from which its files can be downloaded.
class PreDownload : public Object {
public:
    // The files with one of the tags that the cache lacks.
    virtual std::shared_ptr<Downloader> CreateDownloader(std::vector<std::string> tags, int parallelFiles,
                                                         int attemptsPerFile) = 0;
};
struct PreDownloadOutcome : Outcome {
    std::shared_ptr<PreDownload> Content;
};

struct PackageFileSystems {
    struct BuiltIn {
        std::shared_ptr<BundleOpener> Opener;
        bool CopyManifestToCache = false;
        bool ClearCacheWhenInstalledOver = false;  // when another application version was installed over this one
    };
    struct Cache {
        std::shared_ptr<RemoteAddresses> Addresses;
        std::shared_ptr<BundleOpener> Opener;
    };
    BuiltIn Application;
    std::optional<Cache> Downloads;  // none: the built-in copy alone
};

class AssetPackage {
public:
    virtual ~AssetPackage() = default;

    virtual const std::string& Name() const = 0;
    virtual Task<Outcome> Initialize(PackageFileSystems fileSystems) = 0;
    // The version of the copy that came with the application.
    virtual Task<std::string> ReadBuiltInVersion() = 0;
    // Whether a version can be activated without the network. One that was installed once no longer can when the cache was
    // cleared or a file of it was found damaged; the built-in version then has to serve until the next download.
    virtual Task<bool> IsInstalled(std::string version) = 0;
    // An unusable version no longer counts as installed, and its manifest will be fetched anew. Its files stay. The built-in
    // version can't be forgotten.
    virtual void Forget(const std::string& version) = 0;
    // The newest version at the content address; without downloads the built-in one. With `appendTime` no cache on the way can
    // answer.
    virtual Task<VersionOutcome> RequestVersion(bool appendTime, double timeout) = 0;
    // From then on the version is installed, and the package's assets are its own. The manifest is fetched when it is not here
    // yet. A failure leaves the active version as it was. On a full device the version serves until the program ends.
    virtual Task<Outcome> ActivateManifest(std::string version, double timeout) = 0;
    // Fetches the manifest of a version that isn't installed, each time anew.
    virtual Task<PreDownloadOutcome> PreDownloadContent(std::string version, double timeout) = 0;
    // The same for an installed version, whose manifest may have been mended on the server. The one that is here stays until the
    // version is activated.
    virtual Task<PreDownloadOutcome> PreDownloadContentAnew(std::string version, double timeout) = 0;
    virtual const std::string& ActiveVersion() const = 0;

    virtual bool IsLocationValid(std::string_view key) const = 0;
    // In the manifest's order.
    virtual std::vector<AssetEntry> EntriesWithTag(std::string_view tag) const = 0;
    // An asset whose bundle is missing or damaged, or an unknown key, is a FileError.
    virtual std::shared_ptr<Asset> Load(std::string_view key) = 0;
    virtual Task<std::shared_ptr<Asset>> LoadAsync(std::string key) = 0;
    virtual Task<> UnloadAllAssets() = 0;
};

class AssetPackages {
public:
    // Must come before everything else; a second call changes nothing. The built-in copies lie in the resource folder, the cache
    // in the data folder.
    static void Initialize();
    static AssetPackage* Find(std::string_view name);
    static AssetPackage& Create(std::string name);
    static AssetPackage* Default();
    static void SetDefault(AssetPackage& package);
    // Forgets all packages, for tests and the end of the program.
    static void Shutdown();
};

}  // namespace platform
