// Asks the state server which game servers are open, whether the application must be upgraded, and which content to install:
//
//     co_await ServerStateChecker::Inst()->Check(3, true, false);
//     if (ServerStateChecker::Inst()->GetState(server, now).first) ...
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "core/services/singletons.hpp"
#include "platform/basics/delegate.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/routine.hpp"
#include "platform/scene/task.hpp"

namespace Dorrik {

// Whether a newer application is offered or demanded, and where to get it.
struct VersionState {
    bool Upgrade = false;
    bool Mandatory = false;
    std::optional<std::string> Url;

    static void Members(auto& self, auto&& v) { v("Upgrade", self.Upgrade), v("Mandatory", self.Mandatory), v("Url", self.Url); }
};

// The state server's answer. What it leaves out stays as it is known.
struct ServerStateObj {
    std::optional<platform::ValueMap> ServerState;
    platform::Value Url;
    std::optional<::Dorrik::VersionState> VersionState;
    std::optional<std::string> AssetCDN;
    std::optional<std::string> AssetVersion;

    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        v("ServerState", self.ServerState, JsonName{"state"}), v("Url", self.Url, JsonName{"url"});
        v("VersionState", self.VersionState, JsonName{"versionState"}), v("AssetCDN", self.AssetCDN, JsonName{"assetCDN"});
        v("AssetVersion", self.AssetVersion, JsonName{"assetVersion"});
    }
};

class ServerStateChecker : public ComponentSingletonAC<ServerStateChecker> {
public:
    static inline std::string URL = "http://localhost:8588";
    static inline std::int32_t IntervalTime = 600;  // seconds between two periodic checks

    // Gets the game-server directory of each answer that has one.
    platform::Delegate<void(const platform::Value& url)> OnServerUrlUpdate;

    // Who asks. Sent as they are.
    std::optional<std::string> GameSymbol;
    std::optional<std::string> GameVersion;
    std::optional<std::string> Platform;
    std::optional<std::string> ChannelId;

    // The server's name for the platform that the client runs on. Only some have one.
    static std::string BuildTarget() { return GetPlatform(platform::Device::Current().Kind); }
    static std::string GetPlatform(platform::DeviceKind platform);

    // Asks once, and again up to `retryTimes` times while no answer comes. A silent check without an answer changes nothing;
    // any other fails with the last error.
    platform::Task<> Check(std::int32_t retryTimes = 0, bool checkVersion = false, bool silence = true);

    // False, with neither of the others, as long as no answer has told about upgrades.
    bool IsVersionUpgrade(bool& mandatory, std::optional<std::string>& url) const;

    // Whether the game server is open, and when its maintenance begins, or -1. `now` is in the unit of the state server. With
    // `strict` a server of which nothing is known counts as open.
    std::pair<bool, std::int64_t> GetState(const std::string& server, std::int64_t now, bool strict = false) const;

    // The first periodic check comes after a minute.
    void StartScheduleCheck();
    void StopScheduleCheck();

    void Construct() override;
    void Release() override {}

private:
    platform::Routine CheckPeriodically();
    void Apply(const std::string& answer);

    platform::ValueMap _serverState;
    std::optional<VersionState> _versionState;
    std::weak_ptr<platform::RunningRoutine> _schedule;
};

}  // namespace Dorrik
