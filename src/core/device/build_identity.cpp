/*
 * Answers questions about the build from two JSON resources, each read once at first use. Config()
 * holds the one mutable record behind the GameConfig getters and setters, and GameConfigExtensions
 * derives its answers from those getters at every call, so a setter changes them at once. About
 * keeps a separate, read-only record. SetupChannelId has to run before ChannelId() can reflect the
 * stored preference or the manifest outside the editor.
 */
#include "core/device/build_identity.hpp"

#include <fmt/format.h>

#include "core/device/android.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/letter_case.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"
#include "platform/device/resources.hpp"

namespace Dorrik {

using platform::Console;
using platform::EnumText;
using platform::Preferences;

namespace {

// Appends ".json", so callers pass the bare name. None means that the resource is absent; an
// exception from the parsing isn't caught here and passes to the caller.
template <class T>
std::optional<T> LoadAsset(const std::string& name) {
    const auto text = platform::LoadResource(name + ".json");
    return text ? std::optional(platform::FromJson<T>(*text)) : std::nullopt;
}

struct GameConfigAsset {
    std::string Symbol;
    PlatformConfig CurrentConfig;
    static void Members(auto& self, auto&& v) { v("_symbol", self.Symbol), v("CurrentConfig", self.CurrentConfig); }
};

GameConfigAsset& Config() {
    // Being a local static, the record is loaded by whichever getter or setter comes first, and a
    // missing resource is logged once rather than at every call. The language guards this first
    // load between threads, but the setters take no lock.
    static GameConfigAsset config = [] {
        auto loaded = LoadAsset<GameConfigAsset>("GameConfig");
        if (!loaded) Console::Error("The resource GameConfig is missing; its defaults are used.");
        return loaded.value_or(GameConfigAsset());
    }();
    return config;
}

constexpr std::string_view appStoreChina = "AppStore_Dorrik_China";

}  // namespace

std::string PlatformConfig::ToString() const {
    return fmt::format("Platform : {}, Channel : {}, ServerId : {}, ServerRegion : {}, Version : {}", EnumText(Platform),
                       ChannelId, ServerId.value_or(""), ServerRegion.value_or(""), Version);
}

// The reference leads into the shared record, so a later SetGameSymbol changes the text under a
// caller that kept it. Copy it to keep the old one. The same goes for the region, the server id
// and the version.
const std::string& GameConfig::GameSymbol() { return Config().Symbol; }
void GameConfig::SetGameSymbol(std::string symbol) { Config().Symbol = std::move(symbol); }
::Dorrik::Platform GameConfig::Platform() { return Config().CurrentConfig.Platform; }
void GameConfig::SetPlatform(::Dorrik::Platform platform) { Config().CurrentConfig.Platform = platform; }
const std::optional<std::string>& GameConfig::ServerRegion() { return Config().CurrentConfig.ServerRegion; }
void GameConfig::SetServerRegion(std::optional<std::string> region) { Config().CurrentConfig.ServerRegion = std::move(region); }
const std::optional<std::string>& GameConfig::ServerId() { return Config().CurrentConfig.ServerId; }
void GameConfig::SetServerId(std::optional<std::string> id) { Config().CurrentConfig.ServerId = std::move(id); }
// IsChannel, IsAppStoreChinaVersion and PrintInfo all ask here, so in the editor they follow the
// preference too.
std::string GameConfig::ChannelId() {
    return platform::Device::Current().IsEditor ? Preferences::Current().GetString(ChannelIdKey)
                                                : Config().CurrentConfig.ChannelId;
}
void GameConfig::SetChannelId(std::string id) { Config().CurrentConfig.ChannelId = std::move(id); }
const std::string& GameConfig::Version() { return Config().CurrentConfig.Version; }
void GameConfig::SetVersion(std::string version) { Config().CurrentConfig.Version = std::move(version); }

bool GameConfig::IsChannel(std::string_view channelId) { return platform::EqualIgnoringCase(ChannelId(), channelId); }

bool GameConfig::SetupChannelId() {
    if (Preferences::Current().HasKey(ChannelIdKey)) {
        SetChannelId(Preferences::Current().GetString(ChannelIdKey));
        return true;
    }
    const auto channel = Android::GetMetaData(ChannelIdKey);
    // A blank manifest entry counts as none, and the channel then stays as it was, at first the
    // value from GameConfig.json or "Undefined".
    if (!channel || platform::IsBlank(*channel)) return false;
    SetChannelId(*channel);
    return true;
}

void GameConfig::PrintInfo() {
    Console::Info("identifier:" + platform::Device::Current().ApplicationId);
    Console::Info(fmt::format("GameConfig {} Platform:{},ChannelId:{},Version:{}", GameSymbol(), EnumText(Platform()),
                              ChannelId(), Version()));
}

// Any one of the three is enough. Without GameConfig.json the platform defaults to Official, so
// this is then true.
bool GameConfigExtensions::IsChinaVersion() {
    return IsOfficialVersion() || GameConfig::Platform() == Platform::China || IsAppStoreChinaVersion();
}
bool GameConfigExtensions::IsGooglePlayVersion() { return GameConfig::Platform() == Platform::GooglePlay; }
// Compares exactly, letter case included, unlike IsChannel.
bool GameConfigExtensions::IsAppStoreChinaVersion() { return GameConfig::ChannelId() == appStoreChina; }
bool GameConfigExtensions::IsOfficialVersion() { return GameConfig::Platform() == Platform::Official; }
// An absent region equals no text, so it gives false.
bool GameConfigExtensions::IsChinaServerRegion() { return GameConfig::ServerRegion() == "China"; }

// A missing resource is remembered as well: it isn't looked for again, and every later call
// returns null. The pointer leads to the static record, so callers don't own it.
const About* About::Instance() {
    static const std::optional<About> about = LoadAsset<About>("About");
    return about ? &*about : nullptr;
}

std::string About::Builder() { return Instance() ? Instance()->_builder.value_or("Unknown") : "Unknown"; }
std::int64_t About::BuildTime() { return Instance() ? Instance()->_buildTime : 0; }
std::string About::CommitId() { return Instance() ? Instance()->_commitId.value_or("Unknown") : "Unknown"; }
std::int32_t About::CommitCount() { return Instance() ? Instance()->_commitCount : 0; }
std::string About::ToString() const {
    return fmt::format("Builder:{}\nTime:{}\nCommitId:{}", Builder(), BuildTime(), CommitId());
}

VersionNumber::VersionNumber(std::string_view text) {
    const auto next = [&] {
        const auto dot = text.find('.');
        const std::int32_t number = platform::ParseInteger<std::int32_t>(text.substr(0, dot)).value_or(0);
        // Without a dot the rest must become empty here: npos + 1 wraps round to 0, so the substr
        // would return the same text again and "7" would be read as 7.7.7.
        text = dot == text.npos ? std::string_view() : text.substr(dot + 1);
        return number;
    };
    // The comma operator runs these from left to right, which the shrinking `text` depends on.
    _major = next(), _minor = next(), _patch = next();
    // Built from the numbers and not from the input, so that the defaulted comparison, which
    // includes this text, finds "2.05" and "2.5.0" equal.
    _version = fmt::format("{}.{}.{}", _major, _minor, _patch);
}

}  // namespace Dorrik
