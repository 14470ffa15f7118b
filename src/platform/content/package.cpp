#include "platform/content/package.hpp"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <map>
#include <unordered_map>
#include <unordered_set>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/content/package_cache.hpp"
#include "platform/content/package_download.hpp"
#include "platform/content/package_format.hpp"
#include "platform/content/signature.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/device/mapped_file.hpp"
#include "platform/network/http.hpp"

namespace platform {

namespace {

namespace fs = std::filesystem;

// A manifest with its keys at hand.
struct Version {
    explicit Version(PackageManifest manifest) : Manifest(std::move(manifest)) {
        ByKey.reserve(Manifest.Assets.size());
        for (const ManifestAsset& asset : Manifest.Assets) ByKey.emplace(asset.Key, &asset);
    }
    Version(const Version&) = delete;

    const PackageManifest Manifest;
    std::unordered_map<std::string_view, const ManifestAsset*> ByKey;
};
using VersionPointer = std::shared_ptr<const Version>;

// Nothing in a manifest counts before its signature is checked, and then only for the version that was asked for: an old one is
// rightly signed too.
VersionPointer ReadVersion(std::string_view file, const std::string& version) {
    const auto content = VerifiedContent(file);
    if (!content) throw FormatError("The manifest of " + version + " has a wrong signature.");
    auto read = std::make_shared<Version>(ReadManifest(*content));
    if (read->Manifest.Version != version)
        throw FormatError("The manifest of " + version + " says it is " + read->Manifest.Version + ".");
    return read;
}

class PlainOpener final : public BundleOpener {
public:
    std::shared_ptr<Bundle> LoadBundle(const BundleFile& file) override { return Bundle::Open(file, 0); }
    Task<std::shared_ptr<Bundle>> LoadBundleAsync(const BundleFile& file) override {
        return OnPool([file] { return Bundle::Open(file, 0); });
    }
};

constexpr std::int64_t largestVersionFile = 1 << 10, largestManifest = 64 << 20;

void RequirePlainVersion(const std::string& version) {
    if (IsPlainName(version)) return;
    std::string beginning;
    AssignUtf8(beginning, std::string_view(version).substr(0, 80));
    throw ArgumentError("This can't be a content version: " + beginning, "version");
}

// The content of a version file, which may end with a line break.
std::string VersionIn(std::string file) {
    file.erase(file.find_last_not_of(" \r\n") + 1);
    RequirePlainVersion(file);
    return file;
}

bool HasTag(const ManifestAsset& asset, std::string_view tag) { return std::ranges::find(asset.Tags, tag) != asset.Tags.end(); }

// An operation's errors become its outcome.
template <class Result>
Task<Result> Finished(Task<Result> operation) {
    Result failed;
    try {
        co_return co_await operation;
    } catch (const std::exception& error) { failed.Error = error.what(); }
    co_return failed;
}

class Package final : public AssetPackage, public std::enable_shared_from_this<Package> {
public:
    explicit Package(std::string name)
        : _name(std::move(name)),
          _builtInFolder(JoinPath(Device::Current().ResourceFolder, _name)),
          _cache(JoinPath(JoinPath(Device::Current().DataFolder, "packages"), _name)) {}

    const std::string& Name() const override { return _name; }
    Task<Outcome> Initialize(PackageFileSystems fileSystems) override {
        return Finished(Prepare(shared_from_this(), std::move(fileSystems)));
    }
    Task<std::string> ReadBuiltInVersion() override { return BuiltInVersion(shared_from_this()); }
    Task<bool> IsInstalled(std::string version) override { return HasVersion(shared_from_this(), std::move(version)); }
    Task<VersionOutcome> RequestVersion(bool appendTime, double timeout) override {
        return Finished(AskForVersion(shared_from_this(), appendTime, timeout));
    }
    Task<Outcome> ActivateManifest(std::string version, double timeout) override {
        return Finished(Activate(shared_from_this(), std::move(version), timeout));
    }
    Task<PreDownloadOutcome> PreDownloadContent(std::string version, double timeout) override {
        return Finished(Prefetch(shared_from_this(), std::move(version), timeout, false));
    }
    Task<PreDownloadOutcome> PreDownloadContentAnew(std::string version, double timeout) override {
        return Finished(Prefetch(shared_from_this(), std::move(version), timeout, true));
    }
    void Forget(const std::string& version) override {
        if (!IsPlainName(version)) return;
        _installed.erase(version);
        std::error_code ignored;
        fs::remove(_cache.Manifest(version), ignored);
    }
    const std::string& ActiveVersion() const override {
        static const std::string none;
        return _active ? _active->Manifest.Version : none;
    }

    bool IsLocationValid(std::string_view key) const override { return _active && _active->ByKey.contains(key); }
    std::vector<AssetEntry> EntriesWithTag(std::string_view tag) const override {
        std::vector<AssetEntry> entries;
        if (!_active) return entries;
        for (const ManifestAsset& asset : _active->Manifest.Assets)
            if (HasTag(asset, tag)) entries.push_back({asset.Key, asset.Path});
        return entries;
    }
    std::shared_ptr<Asset> Load(std::string_view key) override {
        const ManifestAsset& asset = Find(key);
        const Place place = Locate(asset);
        const auto open = _bundles.find(place.Digest);
        if (open != _bundles.end() && open->second.IsDone()) return Take(asset, open->second.Get());
        try {
            const auto bundle = place.Opener->LoadBundle(place.File);
            const TaskSource<std::shared_ptr<Bundle>> source;
            source.SetResult(bundle);
            _bundles.insert_or_assign(place.Digest, source.Task());
            return Take(asset, bundle);
        } catch (const FileError&) {
            if (place.IsCached) DropIfDamaged(place);
            throw;
        }
    }
    Task<std::shared_ptr<Asset>> LoadAsync(std::string key) override { return LoadOne(shared_from_this(), std::move(key)); }
    Task<> UnloadAllAssets() override {
        _bundles.clear();
        co_return;
    }

    std::shared_ptr<Downloader> MakeDownloader(const VersionPointer& version, const std::vector<std::string>& tags,
                                               int parallelFiles, int attemptsPerFile) {
        const PackageManifest& manifest = version->Manifest;
        std::vector<bool> wanted(manifest.Bundles.size());
        for (const ManifestAsset& asset : manifest.Assets)
            if (std::ranges::any_of(tags, [&](const std::string& tag) { return HasTag(asset, tag); }))
                wanted[asset.Bundle] = true;
        DownloadPlan plan{
            .Files = {},
            .Folder = _cache.Bundles(),
            .Addresses = _fileSystems.Downloads ? _fileSystems.Downloads->Addresses : nullptr,
            .Arrived = [self = shared_from_this()](const ManifestBundle& file) { self->_cached.insert(HexText(file.Digest)); },
            .ParallelFiles = parallelFiles,
            .AttemptsPerFile = attemptsPerFile};
        std::unordered_set<std::string> planned;
        for (std::size_t i = 0; i < wanted.size(); ++i) {
            if (!wanted[i]) continue;
            const std::string digest = HexText(manifest.Bundles[i].Digest);
            if (!_cached.contains(digest) && !_builtIn.contains(digest) && planned.insert(digest).second)
                plan.Files.push_back(manifest.Bundles[i]);
        }
        return platform::MakeDownloader(std::move(plan));
    }

private:
    using Self = std::shared_ptr<Package>;

    struct FetchedManifest {
        VersionPointer Read;
        std::string File;
    };
    struct Place {
        std::string Digest;
        BundleFile File;
        std::shared_ptr<BundleOpener> Opener;
        bool IsCached;
    };

    static Task<Outcome> Prepare(Self self, PackageFileSystems fileSystems) {
        const auto plain = std::make_shared<PlainOpener>();
        if (!fileSystems.Application.Opener) fileSystems.Application.Opener = plain;
        if (fileSystems.Downloads && !fileSystems.Downloads->Opener) fileSystems.Downloads->Opener = plain;
        self->_fileSystems = fileSystems;
        const Device& device = Device::Current();
        const std::string application = device.ApplicationVersion + " " + device.ApplicationVersionCode;

        struct Found {
            VersionPointer BuiltIn;
            std::unordered_set<std::string> Cached;
        };
        const Found found = co_await OnPool([self, application, fileSystems] {
            const std::string version = self->ReadBuiltInVersionFile();
            const std::string manifest = ReadFile(JoinPath(self->_builtInFolder, ManifestFileName(self->_name, version)));
            Found found{ReadVersion(manifest, version), {}};
            if (!fileSystems.Downloads) return found;
            try {
                self->_cache.Prepare(application, fileSystems.Application.ClearCacheWhenInstalledOver);
                if (fileSystems.Application.CopyManifestToCache && !FileExists(self->_cache.Manifest(version)))
                    ReplaceFile(self->_cache.Manifest(version), manifest);
            } catch (const FileError& error) { Console::Error(error.Message()); }  // a full device plays what it has
            found.Cached = self->_cache.Digests();
            return found;
        });
        self->_cached = found.Cached;
        self->_builtInVersion = found.BuiltIn;
        for (const ManifestBundle& bundle : found.BuiltIn->Manifest.Bundles)
            self->_builtIn.emplace(HexText(bundle.Digest), bundle.Name);
        co_return Outcome{true, {}};
    }

    std::string ReadBuiltInVersionFile() const { return VersionIn(ReadFile(JoinPath(_builtInFolder, VersionFileName(_name)))); }
    static Task<std::string> BuiltInVersion(Self self) {
        co_return co_await OnPool([self] { return self->ReadBuiltInVersionFile(); });
    }

    // Null when the version isn't installed, or its manifest no longer in one piece.
    static Task<VersionPointer> FindInstalled(Self self, std::string version) {
        RequirePlainVersion(version);
        if (self->_builtInVersion && self->_builtInVersion->Manifest.Version == version) co_return self->_builtInVersion;
        if (const auto known = self->_installed.find(version); known != self->_installed.end()) co_return known->second;
        if (!self->_fileSystems.Downloads) co_return nullptr;
        const VersionPointer found = co_await OnPool([version, path = self->_cache.Manifest(version)]() -> VersionPointer {
            if (!FileExists(path)) return nullptr;
            try {
                return ReadVersion(ReadFile(path), version);
            } catch (const FormatError& error) {
                Console::Warning(path + ": " + error.Message());
                return nullptr;
            }
        });
        if (found) self->_installed[version] = found;
        co_return found;
    }
    static Task<bool> HasVersion(Self self, std::string version) {
        co_return IsPlainName(version) && co_await FindInstalled(self, version) != nullptr;
    }

    // It is kept only when the version is activated. Until then each try asks the server anew, where the manifest may have been
    // mended since.
    static Task<> FetchManifest(Self self, std::string version, double timeout) {
        self->_fetched = {};
        const std::string file = co_await self->Fetch(ManifestFileName(self->_name, version), "", largestManifest, timeout);
        self->_fetched = co_await OnPool([version, file] { return FetchedManifest{ReadVersion(file, version), file}; });
    }
    // The second address is asked only where it differs.
    Task<std::string> Fetch(std::string fileName, std::string query, std::int64_t largest, double timeout) {
        if (!_fileSystems.Downloads) throw InvalidOperationError("The package " + _name + " has no content address.");
        const std::string main = _fileSystems.Downloads->Addresses->GetRemoteMainURL(fileName);
        const std::string fallback = _fileSystems.Downloads->Addresses->GetRemoteFallbackURL(fileName);
        try {
            co_return (co_await SendHttp({.Url = main + query, .LargestBody = largest, .Timeout = timeout})).Body;
        } catch (const Exception&) {
            if (fallback == main) throw;
        }
        co_return (co_await SendHttp({.Url = fallback + query, .LargestBody = largest, .Timeout = timeout})).Body;
    }

    static Task<VersionOutcome> AskForVersion(Self self, bool appendTime, double timeout) {
        if (!self->_fileSystems.Downloads) co_return VersionOutcome{{true, {}}, co_await BuiltInVersion(self)};
        const auto now = std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
        std::string file = co_await self->Fetch(VersionFileName(self->_name), appendTime ? "?" + std::to_string(now) : "",
                                                largestVersionFile, timeout);
        co_return VersionOutcome{{true, {}}, VersionIn(std::move(file))};
    }
    static Task<Outcome> Activate(Self self, std::string version, double timeout) {
        const bool isFetched = self->_fetched.Read && self->_fetched.Read->Manifest.Version == version;
        VersionPointer found = isFetched ? nullptr : co_await FindInstalled(self, version);
        if (!found) {
            if (!isFetched) co_await FetchManifest(self, version, timeout);
            found = self->_fetched.Read;
            try {
                co_await OnPool(
                    [self, version, file = std::exchange(self->_fetched, {}).File] { self->_cache.Install(version, file); });
            } catch (const FileError& error) { Console::Error(error.Message()); }
            self->_installed[version] = found;
        }
        self->_active = found;
        co_return Outcome{true, {}};
    }
    static Task<PreDownloadOutcome> Prefetch(Self self, std::string version, double timeout, bool anew);

    const ManifestAsset& Find(std::string_view key) const {
        const auto found = _active ? _active->ByKey.find(key) : decltype(_active->ByKey.end()){};
        if (!_active || found == _active->ByKey.end())
            throw FileError("The package " + _name + " has no asset " + std::string(key) + ".");
        return *found->second;
    }
    Place Locate(const ManifestAsset& asset) const {
        const ManifestBundle& bundle = _active->Manifest.Bundles[asset.Bundle];
        std::string digest = HexText(bundle.Digest);
        if (const auto builtIn = _builtIn.find(digest); builtIn != _builtIn.end())
            return {digest,
                    {bundle.Name, JoinPath(_builtInFolder, builtIn->second), bundle.Crc},
                    _fileSystems.Application.Opener,
                    false};
        if (!_cached.contains(digest))
            throw FileError("The bundle " + bundle.Name + " of " + asset.Path + " was not downloaded.");
        return {digest, {bundle.Name, _cache.Bundle(digest), bundle.Crc}, _fileSystems.Downloads->Opener, true};
    }
    static std::shared_ptr<Asset> Take(const ManifestAsset& asset, const std::shared_ptr<Bundle>& bundle) {
        const auto bytes = bundle->Find(asset.Path);
        if (!bytes) throw FileError("The bundle lacks its asset " + asset.Path + ".");
        return std::make_shared<Asset>(fs::path(asset.Path).stem().string(), *bytes, bundle);
    }

    static Task<std::shared_ptr<Asset>> LoadOne(Self self, std::string key) {
        const VersionPointer version = self->_active;  // another one may be active when the bundle is open
        const ManifestAsset& asset = self->Find(key);
        const Place place = self->Locate(asset);
        auto open = self->_bundles.find(place.Digest);
        if (open == self->_bundles.end())
            open = self->_bundles.emplace(place.Digest, place.Opener->LoadBundleAsync(place.File)).first;
        const Task<std::shared_ptr<Bundle>> opening = open->second;
        try {
            co_return Take(asset, co_await opening);
        } catch (...) {
            self->_bundles.erase(place.Digest);
            if (place.IsCached) self->DropIfDamaged(place);
            throw;
        }
    }

    // A damaged file is downloaded again at the next update. Its version counts as not installed until then, so that the next
    // start begins with one that is whole.
    void DropIfDamaged(const Place& place) {
        if (!FileExists(place.File.Path) || HexText(Sha256(MappedFile(place.File.Path).Bytes())) == place.Digest) return;
        Forget(ActiveVersion());
        std::error_code ignored;
        fs::remove(place.File.Path, ignored);
        _cached.erase(place.Digest);
    }

    const std::string _name;
    const std::string _builtInFolder;
    const PackageCache _cache;
    PackageFileSystems _fileSystems;
    VersionPointer _builtInVersion;
    std::map<std::string, VersionPointer> _installed;  // of the cache, as far as they were looked at
    FetchedManifest _fetched;
    VersionPointer _active;
    std::unordered_map<std::string, std::string> _builtIn;                    // names by digest
    std::unordered_set<std::string> _cached;                                  // digests
    std::unordered_map<std::string, Task<std::shared_ptr<Bundle>>> _bundles;  // open, or about to be
};

class PreDownloadedVersion final : public PreDownload {
public:
    PreDownloadedVersion(std::shared_ptr<Package> package, VersionPointer version)
        : _package(std::move(package)), _version(std::move(version)) {}
    std::shared_ptr<Downloader> CreateDownloader(std::vector<std::string> tags, int parallelFiles, int attemptsPerFile) override {
        return _package->MakeDownloader(_version, tags, parallelFiles, attemptsPerFile);
    }

private:
    std::shared_ptr<Package> _package;
    VersionPointer _version;
};

Task<PreDownloadOutcome> Package::Prefetch(Self self, std::string version, double timeout, bool anew) {
    VersionPointer found = co_await FindInstalled(self, version);
    if (!found || anew) {
        co_await FetchManifest(self, version, timeout);
        found = self->_fetched.Read;
    }
    co_return PreDownloadOutcome{{true, {}}, std::make_shared<PreDownloadedVersion>(self, found)};
}

}  // namespace

std::shared_ptr<AssetPackage> MakePackage(std::string name) { return std::make_shared<Package>(std::move(name)); }

}  // namespace platform
