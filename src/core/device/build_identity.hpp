// Which game, channel, platform, server and content this installation is, and who built it. The values come from two built-in
// resources, "GameConfig.json" and "About.json", read once at first use; setters change them in memory only.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "enums/Platform.hpp"

namespace Dorrik {

struct PlatformConfig {
    std::string ChannelId = "Undefined";
    std::string Version = "1.0.0";  // corresponds to the server's data version
    ::Dorrik::Platform Platform = ::Dorrik::Platform::Official;
    std::optional<std::string> ServerRegion;
    std::optional<std::string> ServerId;

    std::string ToString() const;
    static void Members(auto& self, auto&& v) {
        v("ChannelId", self.ChannelId), v("Version", self.Version), v("Platform", self.Platform);
        v("ServerRegion", self.ServerRegion), v("ServerId", self.ServerId);
    }
};

class GameConfig {
public:
    // The stored preference and the Android manifest entry that override the channel.
    static constexpr const char* ChannelIdKey = "Dorrik.Channel";

    static const std::string& GameSymbol();
    static void SetGameSymbol(std::string symbol);
    static ::Dorrik::Platform Platform();
    static void SetPlatform(::Dorrik::Platform platform);
    static const std::optional<std::string>& ServerRegion();
    static void SetServerRegion(std::optional<std::string> region);
    static const std::optional<std::string>& ServerId();
    static void SetServerId(std::optional<std::string> id);
    // In the editor this reads the stored preference alone, whatever was set.
    static std::string ChannelId();
    static void SetChannelId(std::string id);
    static const std::string& Version();
    static void SetVersion(std::string version);

    // Ignores letter case.
    static bool IsChannel(std::string_view channelId);
    // Takes the channel from the stored preference, else from the Android manifest; false when neither names one.
    static bool SetupChannelId();
    static void PrintInfo();
};

class GameConfigExtensions {
public:
    static bool IsChinaVersion();
    static bool IsGooglePlayVersion();
    static bool IsAppStoreChinaVersion();
    static bool IsOfficialVersion();
    static bool IsChinaServerRegion();
};

// The build record. Without the resource the texts are "Unknown" and the numbers 0.
class About {
public:
    static std::string Builder();
    static std::int64_t BuildTime();
    static std::string CommitId();
    static std::int32_t CommitCount();
    // The loaded record, or null.
    static const About* Instance();

    std::string ToString() const;
    static void Members(auto& self, auto&& v) {
        v("builder", self._builder), v("buildTime", self._buildTime), v("commitId", self._commitId),
            v("commitCount", self._commitCount);
    }

private:
    std::optional<std::string> _builder;
    std::int64_t _buildTime = 0;
    std::optional<std::string> _commitId;
    std::int32_t _commitCount = 0;
};

// "2.05" is 2, 5 and 0, with the text "2.5.0"; what is no number counts 0.
class VersionNumber {
public:
    explicit VersionNumber(std::string_view text);
    std::int32_t Major() const { return _major; }
    std::int32_t Minor() const { return _minor; }
    std::int32_t Patch() const { return _patch; }
    const std::string& ToString() const { return _version; }
    bool operator==(const VersionNumber&) const = default;

private:
    std::string _version;
    std::int32_t _major, _minor, _patch;
};

// The version asset of the content package.
class GameVersion {
public:
    VersionNumber Version() const { return VersionNumber(_version); }
    operator VersionNumber() const { return Version(); }
    const std::string& ToString() const { return _version; }
    operator std::string() const { return _version; }
    static void Members(auto& self, auto&& v) { v("_version", self._version); }

private:
    std::string _version;
};

}  // namespace Dorrik
