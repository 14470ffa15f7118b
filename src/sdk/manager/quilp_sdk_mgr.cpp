#include "sdk/manager/quilp_sdk_mgr.hpp"

#include <algorithm>
#include <chrono>
#include <limits>

#include "core/servers/game_time_http.hpp"
#include "core/services/task_extension.hpp"
#include "core/time/time.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/flag_scope.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/device/resources.hpp"
#include "platform/scene/component_registry.hpp"
#include "sdk/bridge/quilp_sdk_binding.hpp"
#include "sdk/manager/flows.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;
using platform::WebApiClient;

namespace {

constexpr double secondsToAnswer = 3;  // a probe
constexpr std::int32_t connectTimeout = 5000;

// What the servers are told of the device: its properties that don't change while the game runs.
std::string DescribeDevice() {
    constexpr std::string_view excluded[] = {"batteryLevel", "graphicsMemorySize", "maxTextureSize", "systemMemorySize"};
    const platform::Device& device = platform::Device::Current();
    platform::ValueMap description;
    platform::DeviceInfo::Members(device.Info, [&](std::string name, const auto& value) {
        name[0] = static_cast<char>(name[0] | 0x20);
        if (std::ranges::find(excluded, name) == std::end(excluded)) description[name] = value;
    });
    description["deviceUniqueIdentifier"] = device.UniqueId;
    return platform::ToJson(platform::Value(std::move(description)));
}

std::string UpperMd5(std::string_view text) {
    return platform::ToHex(platform::Digest::Of(platform::DigestKind::Md5, text), platform::HexCase::Upper);
}

}  // namespace

const platform::InvokeOption QuilpSDKMgr::_invokeOption{.Timeout = 10000};

QuilpSDKMgr::QuilpSDKMgr()
    : QuilpSDKServers(Installed), _uncompletedOrders(UncompletedOrders::Open(UncompletedOrderNoFilePath())) {}
QuilpSDKMgr::~QuilpSDKMgr() = default;

void QuilpSDKMgr::Construct() {
    _allSystemInfo = DescribeDevice();

    if (!CallingCountryCodeAsset) CallingCountryCodeAsset = platform::LoadResource("CallingCountryCodes.json");
    if (!CallingCountryCodeAsset) throw platform::ArgumentNullError("CallingCountryCodeAsset");
    platform::FillFromJson(*CallingCountryCodeAsset, _supportCallingCountryCodes);
    Log::Debug("SupportCallingCountryCodes : {@SupportCallingCountryCodes}", _supportCallingCountryCodes);

    if (!RsaPublicKeyAsset) throw platform::ArgumentNullError("RsaPublicKeyAsset");
    _keyParameter = platform::RsaPublicKey::FromPem(*RsaPublicKeyAsset);
}

void QuilpSDKMgr::WhenStarted() {
    _isStarted = true;
    TaskExtension::Forget(ChooseServer());
}

platform::Task<> QuilpSDKMgr::ChooseServer() {
    const platform::Handle self = this;
    try {
        if (platform::IsBlank(IpHost)) IpHost = co_await FindBestHost(Hosts);
        auto client = CreateClient();
        Log::Information("QuilpSDK server address: {ServerAddress}", IpHost);
        _userServer = std::make_unique<UserServer>(client.get());
        _iapServer = std::make_unique<IapServer>(client.get());
        _gmServer = std::make_unique<GMServer>(client.get());
        _webApiClient = std::move(client);
    } catch (const std::exception& error) {
        _startFailure = error.what();
        throw;
    }
}

platform::Task<std::string> QuilpSDKMgr::FindBestHost(std::vector<std::string> hosts) {
    if (hosts.empty()) throw platform::InvalidOperationError("IpHost is not set and Hosts list is empty.");
    if (hosts.size() == 1) co_return hosts[0];

    Log::Information("IpHost is not set, trying to find best host from IpAddresses.");
    std::vector<platform::Task<Ping>> probes;
    for (const std::string& host : hosts) probes.push_back(Probe(host));
    Ping best{"", std::numeric_limits<std::int32_t>::max()};
    for (const Ping& ping : co_await platform::WhenAll(std::move(probes)))
        if (ping.Milliseconds > 0 && ping.Milliseconds < best.Milliseconds) best = ping;
    if (platform::IsBlank(best.Host)) co_return hosts[0];
    Log::Information("Selected best host: {Host} with ping: {Ping}ms", best.Host, best.Milliseconds);
    co_return best.Host;
}

platform::Task<QuilpSDKMgr::Ping> QuilpSDKMgr::Probe(std::string host) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    try {
        const std::string url = host.find("://") == host.npos ? "http://" + host : host;
        co_await SendHttpWithin(secondsToAnswer, {.Url = url});
    } catch (const platform::HttpError& error) {
        if (error.Status() == 0) co_return Ping{host};  // any status shows that someone is there
    } catch (const platform::CancelledError&) {
        platform::Console::Info("Timeout");
        co_return Ping{host};
    }
    const auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start).count();
    platform::Console::Info(platform::Format("Ping to {0} successful! Time: {1} ms", {host, elapsed}));
    co_return Ping{host, elapsed};
}

std::unique_ptr<WebApiClient> QuilpSDKMgr::CreateClient() const {
    auto client = std::make_unique<WebApiClient>(IpHost);
    // The servers take a request only with this signature. Any thread may call, so the hook has its own copies.
    client->AddRequestHook([appId = AppId, appKey = AppKey](WebApiClient::Request& request) {
        const std::string timestamp = std::to_string(TimeEngine::UnixTimeMilliseconds());
        request.SetHeader("appId", appId);
        request.SetHeader("timestamp", timestamp);
        request.SetHeader("sign", UpperMd5(UpperMd5(appId + request.Content() + timestamp) + appKey));
        Log::Verbose("Request {Path} at {Timestamp}", request.Path(), timestamp);
    });
    return client;
}

platform::Task<> QuilpSDKMgr::WaitForServer() {
    const platform::Handle self = this;
    const auto isChosen = [this] {
        // A scene load in the frame that made the manager has destroyed it before its start.
        if (!_isStarted && IsDestroyed()) WhenStarted();
        return _webApiClient || _startFailure;
    };
    if (!isChosen()) co_await platform::WaitUntil(isChosen);
    if (_startFailure) throw platform::SocketError(*_startFailure);
}

platform::Task<std::unique_ptr<WebApiClient>> QuilpSDKMgr::ConnectForPayments() {
    const platform::Handle self = this;
    co_await WaitForServer();
    auto client = CreateClient();
    co_await client->ConnectAsync(connectTimeout);
    co_return client;
}

platform::Task<> QuilpSDKMgr::Connect() {
    const platform::Handle self = this;
    co_await WaitForServer();
    if (_webApiClient->IsOnline()) co_return;
    if (_connecting) co_await platform::WaitUntil([this] { return !_connecting; });
    const platform::FlagScope connecting(_connecting);
    Log::Debug("WebApiClient is offline, try to connect...");
    co_await _webApiClient->ConnectAsync(connectTimeout);
}

std::string QuilpSDKMgr::EncryptData(const Text& clearText) const {
    if (!clearText) throw platform::ArgumentNullError("clearText");
    if (!_keyParameter) throw platform::InvalidOperationError("There is no public key to encrypt with.");
    return platform::ToBase64(_keyParameter->Encrypt(*clearText));
}

QuilpSDKMgr::Parameters QuilpSDKMgr::FillExtraData(Parameters extraData) const {
    if (!extraData) extraData = std::make_shared<TextMap>();
    (*extraData)["deviceInfo"] = _allSystemInfo;
    return extraData;
}

bool QuilpSDKMgr::IsValidPhoneNumber(const Text& countryCode, const Text&) const {
    return std::ranges::find(_supportCallingCountryCodes, countryCode, &CallingCountryCodeInfo::CallingCountryCode) !=
           _supportCallingCountryCodes.end();
}

bool QuilpSDKMgr::IsAccountTypeSupport(AccountType accountType) {
    return accountType == AccountType::Guest || accountType == AccountType::Official || platform::Device::Current().IsEditor ||
           QuilpSDKBinding::IsAccountTypeSupport(accountType);
}

bool QuilpSDKMgr::IsPayWaySupport(PayWay payWay) { return payWay == PayWay::TestPay || QuilpSDKBinding::IsPayWaySupport(payWay); }

static const platform::RegisterComponents<QuilpSDKMgr> registered;

}  // namespace Dorrik::QuilpSDK
