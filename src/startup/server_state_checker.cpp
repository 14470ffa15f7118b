#include "startup/server_state_checker.hpp"

#include "core/servers/game_time_http.hpp"
#include "core/services/task_extension.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/scene/component_registry.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/test_device.hpp"

namespace Dorrik {

using platform::Console;
using platform::Device;
using platform::Task;
using platform::Value;

namespace {

constexpr float secondsToFirstCheck = 60;
constexpr double secondsToAnswer = 10;  // of game time

struct Request {
    const ServerStateChecker& Asker;
    bool ChecksVersion;

    static void Members(auto& self, auto&& v) {
        constexpr platform::JsonOmittedWhenEmpty omitted;
        const Device& device = Device::Current();
        v("cmd", std::string("GetServerState"));
        v("app", self.Asker.GameSymbol), v("version", self.Asker.GameVersion);
        v("platform", self.Asker.Platform), v("channel", self.Asker.ChannelId);
        v("bundleId", device.ApplicationId), v("deviceUniqueIdentifier", device.UniqueId);
        v("buildTarget", ServerStateChecker::BuildTarget());
        v("checkVersion", self.ChecksVersion, omitted), v("test", TestDevice::IsTestDevice, omitted);
    }
};

Task<std::string> Ask(std::string body) {
    platform::HttpRequest request{.Method = "POST",
                                  .Url = ServerStateChecker::URL,
                                  .Headers = {{"content-type", "application/json"}, {"connection", "Close"}},
                                  .Body = std::move(body)};
    try {
        co_return (co_await SendHttpWithin(secondsToAnswer, std::move(request))).Body;
    } catch (const platform::CancelledError&) { throw platform::HttpError("The state server did not answer in time."); }
}

std::optional<std::int64_t> TimeOf(const platform::ValueMap& window, const char* name) {
    const auto found = window.find(name);
    const auto* time = found == window.end() ? nullptr : found->second.TryGet<std::int64_t>();
    return time ? std::optional(*time) : std::nullopt;
}

}  // namespace

void ServerStateChecker::Construct() {
    Owner().Name = platform::TypeName<ServerStateChecker>();
    Owner().KeepAcrossScenes();
}

std::string ServerStateChecker::GetPlatform(platform::DeviceKind platform) {
    using platform::DeviceKind;
    switch (platform) {
        case DeviceKind::Windows: return "WindowsPlayer";
        case DeviceKind::Ios: return "iOS";
        case DeviceKind::Android: return "Android";
        default: throw ::platform::ArgumentOutOfRangeError("platform", static_cast<std::int32_t>(platform));
    }
}

Task<> ServerStateChecker::Check(std::int32_t retryTimes, bool checkVersion, bool silence) {
    const platform::Handle<ServerStateChecker> self(this);
    const std::string body = platform::ToJson(Request{*this, checkVersion});
    for (;; --retryTimes) {
        Console::Info(platform::Format("Check Game State retryTimes {0} silence : {1} json:\n{2}", {retryTimes, silence, body}));
        try {
            self->Apply(co_await Ask(body));
            co_return;
        } catch (const platform::HttpError&) {
            if (retryTimes >= 1) continue;
            if (silence) co_return;
            throw;
        }
    }
}

void ServerStateChecker::Apply(const std::string& answer) {
    Console::Info("CheckAppState\n" + answer);
    try {
        const auto state = platform::FromJson<ServerStateObj>(answer);
        if (state.ServerState) _serverState = *state.ServerState;
        if (!state.Url.IsNone()) {
            Console::Info("serverState.Url " + (state.Url.Is<std::string>() ? state.Url.ToText() : platform::ToJson(state.Url)));
            if (OnServerUrlUpdate) OnServerUrlUpdate(state.Url);
        }
        if (state.VersionState) _versionState = state.VersionState;
        if (state.AssetVersion) ResourcePackageUtils::SetServerVersion(*state.AssetVersion);
        if (state.AssetCDN) {
            Console::Info("serverState.AssetCDN " + *state.AssetCDN);
            ResourcePackageUtils::AssetCDN = *state.AssetCDN;
        }
    } catch (...) { Console::Exception(std::current_exception()); }
}

bool ServerStateChecker::IsVersionUpgrade(bool& mandatory, std::optional<std::string>& url) const {
    const VersionState known = _versionState.value_or(VersionState());
    mandatory = known.Mandatory;
    url = known.Url;
    return known.Upgrade;
}

std::pair<bool, std::int64_t> ServerStateChecker::GetState(const std::string& server, std::int64_t now, bool strict) const {
    const auto found = _serverState.find(server);
    if (found == _serverState.end()) return {strict, -1};
    if (const bool* open = found->second.TryGet<bool>()) return {*open, -1};
    const auto* window = found->second.TryGet<platform::ValueMap>();
    const auto start = window ? TimeOf(*window, "st") : std::nullopt;
    if (!start) return {true, -1};
    const auto end = TimeOf(*window, "et");
    if (*start > now || (end && *end <= now)) return {true, *start};
    return {false, -1};
}

void ServerStateChecker::StartScheduleCheck() {
    const auto schedule = _schedule.lock();
    if (!schedule || !schedule->IsRunning()) _schedule = platform::StartRoutine(*this, CheckPeriodically());
}

void ServerStateChecker::StopScheduleCheck() {
    if (const auto schedule = _schedule.lock()) schedule->Stop();
    _schedule.reset();
}

platform::Routine ServerStateChecker::CheckPeriodically() {
    co_yield platform::Seconds(secondsToFirstCheck);
    for (;;) {
        TaskExtension::Forget(Check(0, false, true));
        co_yield platform::Seconds(static_cast<float>(IntervalTime));
    }
}

static const platform::RegisterComponents<ServerStateChecker> registered;

}  // namespace Dorrik
