// The content package as the start of the game knows it: its versions, its address and what is downloaded of it.
//
// A content version is a day and a number of minutes, "2024-05-01-600" for ten in the morning.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/debug/editor_switch.hpp"
#include "platform/basics/enums.hpp"
#include "platform/content/assets.hpp"
#include "startup/package_services.hpp"

namespace Dorrik {

enum class PlayMode : std::int32_t { EditorSimulate, Offline, Host };

class ResourcePackageUtils {
public:
    static constexpr const char* PackageName = "DefaultPackage";
    static constexpr const char* LocalPackageVersionKey = "LocalPackageVersion";
    static constexpr const char* OpeningPackageVersionKey = "OpeningPackageVersion";
    static constexpr const char* ExtraDownloadTagsKey = "ExtraDownloadTags";
    static constexpr const char* CustomCdnKey = "CustomCDN";

    static inline const auto RemoteServices = std::make_shared<::Dorrik::RemoteServices>();
    static inline const auto GameDecryptionServices = std::make_shared<::Dorrik::GameDecryptionServices>();

    // Versions are empty until they are known.
    static inline std::string PackageVersion;         // to install in this run; chosen by ChooseVersion and SetServerVersion
    static inline std::string LocalPackageVersion;    // installed on the device
    static inline std::string BuiltinPackageVersion;  // came with the application
    static inline std::string AssetCDN = "http://127.0.0.1:8080/";

    // Null before the package was created.
    static platform::AssetPackage* DefaultPackage() { return platform::AssetPackages::Find(PackageName); }
    static PlayMode GetPlayMode() { return PlayMode::Host; }
    // Begins to prepare the package; none where the mode needs no package or is unknown.
    static std::optional<platform::Task<platform::Outcome>> GetInitializationOperation(platform::AssetPackage& package,
                                                                                       PlayMode playMode);

    // The version that counts as installed: the stored one, unless the application came with a later one, which then is stored.
    static std::string GetLocalPackageVersion(const std::string& builtInVersion);
    // The version of this run is now installed.
    static void SaveLocalPackageVersion();
    // The stored version can't serve. The built-in one counts as installed, and the next update fetches the other anew.
    static void ForgetLocalPackageVersion();

    // A note on the disk while the pages or the logic of the installed version are being opened. If that takes the game down, the
    // next start finds it. It goes two frames after they are there: by then they have started and were drawn.
    static void NoteOpening();
    static platform::Task<> NoteOpened();
    static bool BrokeWhenOpened();

    // The version of this run is the newest published one, or the installed one when that is later or nothing is published.
    static void ChooseVersion(const std::optional<std::string>& online);
    // It is the one that the state server names, unless content comes from the custom address.
    static void SetServerVersion(const std::string& version);

    // 1 when A is later than B, 0 for equal texts, else -1. A text that is no version is a FormatError.
    static int CompareVersion(std::string_view versionA, std::string_view versionB);
    static std::chrono::sys_time<std::chrono::minutes> ConvertPackageVersionToDate(std::string_view packageVersion);

    static std::string GetHumanReadableByteSize(double size);

    // Tags that are downloaded besides the usual ones; none when nothing readable is stored.
    static std::optional<std::vector<std::string>> GetExtraDownloadTags();
    // They count from the next update on.
    static void AddExtraDownloadTags(const std::vector<std::string>& tags);

    // Switches of the editor's menu. Only the last one does something in the running game: content comes from the stored address
    // "CustomCDN".
    static constexpr MenuCheckedItemAttribute SimulateBuildEveryTimeItem{"AssetPackage/Tools/SimulateBuildEveryTime", true, 6};
    static constexpr MenuCheckedItemAttribute HostPlayModeItem{"AssetPackage/Tools/HostPlayMode", false, 4};
    static constexpr MenuCheckedItemAttribute UseCustomCdnItem{"AssetPackage/Tools/UseCustomCDN", false, 5};
    static bool SimulateBuildEveryTime() { return _simulateBuildEveryTime.Get(); }
    static void SetSimulateBuildEveryTime(bool on) { _simulateBuildEveryTime.Set(on); }
    static bool HostPlayMode() { return _hostPlayMode.Get(); }
    static void SetHostPlayMode(bool on) { _hostPlayMode.Set(on); }
    static bool UseCustomCdnForAssetUpdate() { return _useCustomCdnForAssetUpdate.Get(); }
    static void SetUseCustomCdnForAssetUpdate(bool on) { _useCustomCdnForAssetUpdate.Set(on); }

private:
    static inline EditorSwitch _simulateBuildEveryTime{SimulateBuildEveryTimeItem};
    static inline EditorSwitch _hostPlayMode{HostPlayModeItem};
    static inline EditorSwitch _useCustomCdnForAssetUpdate{UseCustomCdnItem};
};

// The content versions after which the game must start anew.
struct RestartVersionData {
    std::vector<std::string> Versions;
    static void Members(auto& self, auto&& v) { v("Versions", self.Versions); }

    // Whether one of them came after the old version, or is the new one.
    bool NeedRestart(std::string_view oldVersion, std::string_view newVersion) const;
};

struct BuiltinFileManifest {
    std::vector<std::string> BuiltinFiles;
    static void Members(auto& self, auto&& v) { v("BuiltinFiles", self.BuiltinFiles); }
};

}  // namespace Dorrik

template <>
struct platform::EnumInfo<Dorrik::PlayMode> : platform::PlainEnumInfo<Dorrik::PlayMode> {};
