/*
 * Decides which content version a run installs, and keeps the installed one and the one being
 * opened in the preferences. GetLocalPackageVersion only returns its result, so
 * LocalPackageVersion must be assigned before ChooseVersion or the opening notes read it.
 * ChooseVersion and SetServerVersion then set PackageVersion, which SaveLocalPackageVersion
 * records as installed. Versions are compared as moments in time, after a check of their shape.
 */
#include "startup/resource_package_utils.hpp"

#include <algorithm>
#include <array>

#include "core/values/list_utils.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"

namespace Dorrik {

using platform::Console;
using platform::Preferences;

namespace {

// On a full device the game goes on: the next start installs the version again, from files that are here by then.
void Store(const char* key, const std::string& version) {
    Preferences::Current().SetString(key, version);
    try {
        Preferences::Current().Save();
    } catch (const platform::FileError& error) { Console::Error(error.Message()); }
}

// Only the digits and dashes: whether there is such a day shows when it is read.
bool IsVersion(std::string_view text) {
    constexpr std::string_view pattern = "0000-00-00-0";
    if (text.size() < pattern.size()) return false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Past the twelve characters of the pattern only digits pass, so the minutes can have
        // several: "2024-05-01-600" is accepted. "2024-5-01-600" fails at its second dash, where
        // the pattern wants a digit.
        const bool dash = i < pattern.size() && pattern[i] == '-';
        if (dash ? text[i] != '-' : text[i] < '0' || text[i] > '9') return false;
    }
    return true;
}

}  // namespace

std::optional<platform::Task<platform::Outcome>> ResourcePackageUtils::GetInitializationOperation(platform::AssetPackage& package,
                                                                                                  PlayMode playMode) {
    // In the editor there is nothing to initialize. Elsewhere the mode turns into Host, and the
    // tests below see the changed value.
    if (playMode == PlayMode::EditorSimulate) {
        if (platform::Device::Current().IsEditor) return std::nullopt;
        Console::Warning("EditorSimulateMode 只能在编辑器模式下使用,切换成 HostPlayMode");
        playMode = PlayMode::Host;
    }
    platform::PackageFileSystems files;
    files.Application.Opener = GameDecryptionServices;
    if (playMode == PlayMode::Offline) return package.Initialize(files);
    if (playMode != PlayMode::Host) return std::nullopt;
    // Only Host gets a download source; Offline has returned above with the application's files
    // alone. Downloaded bundles use the same opener, because they carry the same header.
    files.Application.CopyManifestToCache = true;
    files.Application.ClearCacheWhenInstalledOver = true;
    files.Downloads = {RemoteServices, GameDecryptionServices};
    return package.Initialize(files);
}

std::string ResourcePackageUtils::GetLocalPackageVersion(const std::string& builtInVersion) {
    const std::string stored = Preferences::Current().GetString(LocalPackageVersionKey);
    if (platform::IsBlank(stored) && builtInVersion.empty()) return {};
    // Equal versions keep the stored text and write nothing. With "2024-05-01-600" stored and
    // "2024-05-02-0" built in, the comparison gives -1, so the built-in version is stored and
    // returned.
    if (!platform::IsBlank(stored) && CompareVersion(stored, builtInVersion) >= 0) return stored;
    Store(LocalPackageVersionKey, builtInVersion);
    return builtInVersion;
}

void ResourcePackageUtils::SaveLocalPackageVersion() {
    // PackageVersion must be chosen by now, as whatever it holds is recorded as installed.
    LocalPackageVersion = PackageVersion;
    Store(LocalPackageVersionKey, LocalPackageVersion);
}

void ResourcePackageUtils::ForgetLocalPackageVersion() {
    // This comes first, while LocalPackageVersion still names the version to drop. The package
    // must already have been created.
    DefaultPackage()->Forget(LocalPackageVersion);
    LocalPackageVersion = BuiltinPackageVersion;
    Store(LocalPackageVersionKey, LocalPackageVersion);
}

void ResourcePackageUtils::NoteOpening() { Store(OpeningPackageVersionKey, LocalPackageVersion); }
platform::Task<> ResourcePackageUtils::NoteOpened() {
    // The condition always holds, so each wait costs a single frame.
    for (int frame = 0; frame < 2; ++frame) co_await platform::WaitUntil([] { return true; });
    Preferences::Current().DeleteKey(OpeningPackageVersionKey);
}
bool ResourcePackageUtils::BrokeWhenOpened() {
    // The note names its version, so one that was left by a different version doesn't count
    // against the installed one.
    return Preferences::Current().GetString(OpeningPackageVersionKey) == LocalPackageVersion;
}

void ResourcePackageUtils::ChooseVersion(const std::optional<std::string>& online) {
    const std::string& local = LocalPackageVersion;
    // The online version is the starting choice, and only an earlier date puts the local one back.
    // It also stands when the two can't be compared: with nothing installed the local text is
    // empty, CompareVersion throws, and the online version is used.
    PackageVersion = online.value_or(local);
    if (!online) return Console::Warning("未找到远端资源版本,直接使用当前资源版本:" + local);
    const std::string both = "onlinePackageVersion:" + *online + ",localPackageVersion:" + local;
    Console::Info(both);
    try {
        const int order = CompareVersion(*online, local);
        if (order > 0) Console::Warning("远端资源版本构建时间晚于本地资源版本构建时间,更新,使用远端资源版本:" + *online);
        if (order < 0) {
            Console::Warning("远端资源版本构建时间早于本地资源版本构建时间,不更新,使用本地资源版本:" + local);
            PackageVersion = local;
        }
    } catch (const platform::FormatError&) { Console::Error("版本格式不正确 " + both); }
    Console::Info("最新资源版本:" + PackageVersion);
}

void ResourcePackageUtils::SetServerVersion(const std::string& version) {
    // No comparison is made here, so a call after ChooseVersion replaces its choice even with an
    // earlier version.
    if (!UseCustomCdnForAssetUpdate()) PackageVersion = version;
}

int ResourcePackageUtils::CompareVersion(std::string_view versionA, std::string_view versionB) {
    // Equal texts are settled before their shape is checked, so they give 0 even if they are no
    // versions.
    if (versionA == versionB) return 0;
    if (!IsVersion(versionA) || !IsVersion(versionB))
        throw platform::FormatError("版本格式不正确 versionA:" + std::string(versionA) + ",versionB:" + std::string(versionB));
    return ConvertPackageVersionToDate(versionA) > ConvertPackageVersionToDate(versionB) ? 1 : -1;
}

std::chrono::sys_time<std::chrono::minutes> ResourcePackageUtils::ConvertPackageVersionToDate(std::string_view packageVersion) {
    const auto refuse = [&] { throw platform::FormatError("This is no content version: " + std::string(packageVersion)); };
    std::array<std::int32_t, 4> parts{};
    std::size_t at = 0;
    for (std::int32_t& part : parts) {
        // Without a further dash, the step past the end leaves the position at size + 1.
        // "2024-05-01" has length 10 and reaches 11 after its third part, so the missing fourth is
        // refused here, before substr would throw std::out_of_range.
        if (at > packageVersion.size()) refuse();
        const std::size_t end = std::min(packageVersion.find('-', at), packageVersion.size());
        const auto number = platform::ParseInteger<std::int32_t>(packageVersion.substr(at, end - at));
        if (!number) refuse();
        part = *number;
        at = end + 1;
    }
    const auto [year, month, day, minutes] = parts;
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day))};
    // The plain numbers are tested too, because std::chrono's month and day don't reliably hold
    // values above 255. The last test, ok(), refuses days that a month lacks, such as 31 April.
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31 || !date.ok()) refuse();
    // The minutes have no upper limit of a day: 600 is ten in the morning, and 1440 is midnight of
    // the next day.
    return std::chrono::sys_days(date) + std::chrono::minutes(minutes);
}

std::string ResourcePackageUtils::GetHumanReadableByteSize(double size) {
    constexpr double kilobyte = 1024, megabyte = 1024 * kilobyte;
    // The limits themselves belong to the smaller unit: 1024 is shown as "1024B" and 1536 as
    // "1.50KB".
    if (size > megabyte) return platform::Format("{0:F2}MB", {size / megabyte});
    if (size > kilobyte) return platform::Format("{0:F2}KB", {size / kilobyte});
    return platform::Format("{0:F0}B", {size});
}

std::optional<std::vector<std::string>> ResourcePackageUtils::GetExtraDownloadTags() {
    const std::string stored = Preferences::Current().GetString(ExtraDownloadTagsKey);
    if (platform::IsBlank(stored)) return std::nullopt;
    try {
        return platform::FromJson<std::optional<std::vector<std::string>>>(stored);
    } catch (const platform::JsonError& error) {
        Console::Exception(error);
        return std::nullopt;
    }
}

void ResourcePackageUtils::AddExtraDownloadTags(const std::vector<std::string>& tags) {
    // Stored text that can't be read counts as no tags, and is overwritten below.
    std::vector<std::string> all = GetExtraDownloadTags().value_or(std::vector<std::string>());
    all.insert(all.end(), tags.begin(), tags.end());
    Preferences::Current().SetString(ExtraDownloadTagsKey, platform::ToJson(ListUtils::WithoutDuplicates(all)));
    // Unlike in Store, a failure to save reaches the caller.
    Preferences::Current().Save();
}

bool RestartVersionData::NeedRestart(std::string_view oldVersion, std::string_view newVersion) const {
    using Utils = ResourcePackageUtils;
    // With "2024-05-01-600" as the old version, a listed "2024-05-02-0" asks for a restart. The
    // test for equality matters when the new version isn't later than the old one. An empty list
    // gives false, and a text that can't be converted throws a FormatError when it is reached.
    return std::ranges::any_of(Versions, [&](const std::string& version) {
        const auto date = Utils::ConvertPackageVersionToDate(version);
        return date > Utils::ConvertPackageVersionToDate(oldVersion) || date == Utils::ConvertPackageVersionToDate(newVersion);
    });
}

}  // namespace Dorrik
