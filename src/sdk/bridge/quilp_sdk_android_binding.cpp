/*
 * Carries SDK calls to the Java layer on Android. An account type or pay way is first turned into
 * a plugin class name, then CallNative calls the method on the current activity. Quick questions
 * return their answer directly; login, payment and the like go through CallAsync, where the helper
 * supplies a call index and waits for the result. The Connection must be set up before the first
 * call, which Native sees to. On other platforms the Java calls are skipped.
 */
#include "sdk/bridge/quilp_sdk_android_binding.hpp"

#include <initializer_list>
#include <string_view>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/java.hpp"
#include "platform/log/log.hpp"
#include "platform/scene/world.hpp"
#include "sdk/bridge/quilp_sdk_binding_helper.hpp"

namespace Dorrik::QuilpSDK {

using platform::Device;
using platform::Java;
using platform::Log;
using platform::ToJson;
using platform::Value;

namespace {

using PluginName = std::optional<std::string>;

// Ends with a dot, since class names are appended to it directly.
constexpr std::string_view package = "com.dorrikworks.quilpsdk.";
// Passed to CallAsync as milliseconds, so a payment may take two minutes; the other calls use the
// default timeout.
constexpr std::int32_t payTimeout = 120000;

// Classes of the package.
constexpr std::pair<AccountType, std::string_view> accountPlugins[] = {
    {AccountType::Facebook, "Facebook"}, {AccountType::Google, "GoogleSignIn"},
    {AccountType::Huawei, "HuaweiUser"}, {AccountType::Honor, "HonorUser"},
    {AccountType::Mi, "MiUser"},         {AccountType::Oppo, "OppoUser"},
    {AccountType::Wechat, "Wechat"},     {AccountType::QQ, "QQ"},
    {AccountType::Vivo, "VivoUser"},     {AccountType::YYB, "YYBUser"},
    {AccountType::Uc, "UcUser"},         {AccountType::Lenovo, "LenovoUser"},
    {AccountType::Baidu, "BaiduUser"},   {AccountType::Duoku, "DuokuUser"},
    {AccountType::Qihoo, "QihooUser"},   {AccountType::Downjoy, "DownjoyUser"},
    {AccountType::VKID, "VKIDAuth"},     {AccountType::Official, "AuthNumber"}};
// Both WechatPay and WechatPayV2 lead to the same class. A pay way without a row has no plugin,
// and IsPayWaySupport then answers false.
constexpr std::pair<PayWay, std::string_view> payPlugins[] = {
    {PayWay::Huawei, "HuaweiPay"},    {PayWay::Honor, "HonorPay"},     {PayWay::Mi, "MiPay"},
    {PayWay::Oppo, "OppoPay"},        {PayWay::Vivo, "VivoPay"},       {PayWay::WechatPayV2, "WechatPay"},
    {PayWay::WechatPay, "WechatPay"}, {PayWay::AliPay, "AliPay"},      {PayWay::Google, "GoogleIab"},
    {PayWay::YYB, "YYBPay"},          {PayWay::Uc, "UcPay"},           {PayWay::Lenovo, "LenovoPay"},
    {PayWay::Baidu, "BaiduPay"},      {PayWay::Duoku, "DuokuPay"},     {PayWay::Qihoo, "QihooPay"},
    {PayWay::Downjoy, "DownjoyPay"},  {PayWay::RuStore, "RuStoreIap"}, {PayWay::Samsung, "SamsungIap"}};

// The texts for methods that a plugin lacks. CallIfSupported dereferences what Find returns, so
// each method name given to it needs a row here.
constexpr std::pair<std::string_view, const char*> refusals[] = {{"logout", "当前渠道不支持登出"},
                                                                 {"switchLogin", "当前渠道不支持切换登录"},
                                                                 {"submitExtraData", "当前渠道不支持提交额外数据"},
                                                                 {"requestProduct", "当前渠道不支持查询商品信息"},
                                                                 {"consumeOrder", "当前渠道不支持消耗订单"},
                                                                 {"queryUncompletedOrders", "当前渠道不支持查询未完结订单"}};

// Searches from the front, so the first of two equal keys wins. The result points into the table,
// and is null when the key isn't there.
template <class K, class V, std::size_t N>
const V* Find(const std::pair<K, V> (&table)[N], const K& key) {
    for (const auto& [known, value] : table)
        if (known == key) return &value;
    return nullptr;
}

// AccountType::Official, for example, gives the package prefix followed by AuthNumber. A kind
// without a row gives none rather than the bare prefix.
template <class K, std::size_t N>
PluginName InPackage(const std::pair<K, std::string_view> (&plugins)[N], K kind) {
    const auto* name = Find(plugins, kind);
    return name ? PluginName(std::string(package) + std::string(*name)) : std::nullopt;
}

PluginName GetAccountTypePluginName(AccountType loginType) {
    if (loginType == AccountType::AppleId) return "AppleId";  // no class of the package
    return InPackage(accountPlugins, loginType);
}
PluginName GetPayWayPluginName(PayWay payWay) { return InPackage(payPlugins, payWay); }

// Made at the first use of the native layer. Without its activity the layer can't be called.
struct Connection {
    // Initialised before the constructor's body runs, which needs the name of its owner for the
    // registration. It is made on every platform, because CallAsync uses it everywhere.
    platform::Handle<QuilpSDKBindingHelper> Helper = &QuilpSDKBindingHelper::CreateInst();
    platform::JavaRef Plugin;

    // A failure is printed and not thrown on, so the object still comes to be, with an empty
    // Plugin. CallNative then reports it at each call.
    Connection() {
        if (!Device::Current().IsAndroid()) return;
        try {
            Java& java = Java::Current();
            // Java is told the object and the two methods by name, so that it can send results
            // back. This comes before Plugin is set: if the registration fails, Plugin stays empty
            // and no call can go out whose result would have no way back.
            java.Call(java.Class(std::string(package) + "MessageHandle"), "registerResultCallback",
                      {Helper->Owner().Name, QuilpSDKBindingHelper::ResultMethodName, QuilpSDKBindingHelper::CallbackMethodName});
            Plugin = java.CurrentActivity();
        } catch (const std::exception& error) { platform::Console::Exception(error); }
    }
};

const Connection& Native() { return platform::World::Current().Part<Connection>(); }

// Callers check for Android first, because elsewhere Plugin is empty and this would throw a
// JavaError.
Value CallNative(const char* method, std::initializer_list<Value> arguments) {
    const platform::JavaRef& plugin = Native().Plugin;
    if (!plugin) throw platform::JavaError("The native SDK layer was not set up.");
    return Java::Current().Call(plugin, method, arguments);
}

// An absent plugin name is passed on to Java, which Exit makes use of. IsPluginSupport, in
// contrast, answers false for one without asking.
bool IsMethodSupport(const PluginName& pluginName, const std::string& methodName) {
    return Device::Current().IsAndroid() && Java::As<bool>(CallNative("isMethodSupport", {pluginName, methodName}));
}
bool IsPluginSupport(const PluginName& pluginName) {
    // The order matters: the name is tested before it is dereferenced, and the platform before
    // Java is called.
    return pluginName && Device::Current().IsAndroid() && Java::As<bool>(CallNative("isPluginSupport", {*pluginName}));
}

// Advertisements know an absent map, everything else gets the text "null".
Value AdParameters(const QuilpSDKAndroidBinding::Parameters& param) { return param ? Value(ToJson(param)) : Value(); }

// Sharing reports nothing to its caller: an exception, even one from a layer that wasn't set up,
// ends in the log with the given text.
void Share(const char* method, const char* failure, std::initializer_list<Value> arguments) {
    if (!Device::Current().IsAndroid()) return;
    try {
        CallNative(method, arguments);
    } catch (const std::exception&) { Log::Error(std::current_exception(), failure); }
}

}  // namespace

void QuilpSDKAndroidBinding::Init(const Parameters& param) {
    // Called for its effect, before the platform check, so that the connection is made during Init
    // and not at some later call.
    Native();
    if (Device::Current().IsAndroid()) CallNative("init", {nullptr, ToJson(param)});
}

QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::IsCredentialValid(std::optional<LoginCredential>) {
    co_return QuilpSDKResult::SuccessResult;
}

// Goes to CallAsync without asking isMethodSupport first, as Pay does. Logout, SwitchLogin and
// SubmitExtraData ask first and can answer with a refusal.
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::Login(AccountType accountType, Parameters param) {
    return CallAsync(GetAccountTypePluginName(accountType), "login", ToJson(param));
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::Logout(AccountType accountType, Parameters param) {
    return CallIfSupported(GetAccountTypePluginName(accountType), "logout", ToJson(param));
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::SwitchLogin(AccountType accountType, Parameters param) {
    return CallIfSupported(GetAccountTypePluginName(accountType), "switchLogin", ToJson(param));
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::SubmitExtraData(AccountType accountType, SDKRoleInfo roleInfo) {
    return CallIfSupported(GetAccountTypePluginName(accountType), "submitExtraData", ToJson(roleInfo));
}
bool QuilpSDKAndroidBinding::IsAccountTypeSupport(AccountType accountType) {
    return IsPluginSupport(GetAccountTypePluginName(accountType));
}
// Official is the account type whose plugin is AuthNumber, so this asks for that plugin.
bool QuilpSDKAndroidBinding::IsOneKeyLoginSupport() { return IsAccountTypeSupport(AccountType::Official); }

// None off Anroid and for a pay way without a plugin; Java isn't called in either case.
std::optional<std::string> QuilpSDKAndroidBinding::GetSDKPayInfo(PayWay payWay) {
    const PluginName plugin = GetPayWayPluginName(payWay);
    return plugin && Device::Current().IsAndroid() ? Java::AsText(CallNative("getSDKPayInfo", {*plugin})) : std::nullopt;
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::Pay(PayWay payWay, Parameters param) {
    return CallAsync(GetPayWayPluginName(payWay), "pay", ToJson(param), payTimeout);
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::RequestProduct(PayWay payWay, Parameters param) {
    return CallIfSupported(GetPayWayPluginName(payWay), "requestProduct", ToJson(param));
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::ConsumeOrder(PayWay payWay, Parameters param) {
    return CallIfSupported(GetPayWayPluginName(payWay), "consumeOrder", ToJson(param));
}
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::QueryUncompletedOrders(PayWay payWay, Parameters param) {
    return CallIfSupported(GetPayWayPluginName(payWay), "queryUncompletedOrders", ToJson(param));
}
bool QuilpSDKAndroidBinding::SupportQueryUncompletedOrder(PayWay payWay) {
    return IsMethodSupport(GetPayWayPluginName(payWay), "queryUncompletedOrders");
}
bool QuilpSDKAndroidBinding::IsPayWaySupport(PayWay payWay) { return IsPluginSupport(GetPayWayPluginName(payWay)); }

// True means that the call was made, false that nothing was called and the caller has to deal with
// the exit itself. Off Android it is false, since IsMethodSupport is.
bool QuilpSDKAndroidBinding::Exit(const Parameters& param) {
    if (!IsMethodSupport(std::nullopt, "exit")) return false;
    CallNative("exit", {nullptr, ToJson(param)});
    return true;
}

void QuilpSDKAndroidBinding::ShareImgTo(const std::string& imgPath, const std::string& shareSubject,
                                        const std::string& shareMessage) {
    Share("shareImgTo", "QuilpSDKAndroidBinding ShareImgTo failed", {imgPath, shareSubject, shareMessage, ""});
}
// The second argument isn't passed on to Java.
void QuilpSDKAndroidBinding::ShareTextTo(const std::string& content, const std::string&) {
    Share("shareTextTo", "QuilpSDKAndroidBinding shareTextTo failed", {content, ""});
}

bool QuilpSDKAndroidBinding::IsRewardVideoAdLoaded(const Parameters& param) {
    // Unlike sharing, the advertisement calls don't catch anything, so a JavaError reaches the
    // caller.
    return Device::Current().IsAndroid() && Java::As<bool>(CallNative("isVideoAdLoaded", {nullptr, AdParameters(param)}));
}
void QuilpSDKAndroidBinding::ShowRewardVideoAd(const Parameters& param) {
    if (Device::Current().IsAndroid()) CallNative("showVideoAd", {nullptr, AdParameters(param)});
}
void QuilpSDKAndroidBinding::LoadRewardVideoAd(const Parameters& param) {
    if (Device::Current().IsAndroid()) CallNative("loadVideoAd", {nullptr, AdParameters(param)});
}
void QuilpSDKAndroidBinding::SetAdUserId(const Parameters& param) {
    if (Device::Current().IsAndroid()) CallNative("setAdUserId", {nullptr, AdParameters(param)});
}

// The strings are taken by value because a coroutine may outlive the caller's temporaries.
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::CallIfSupported(PluginName pluginName, std::string method,
                                                                       std::string parameters) {
    // IsMethodSupport is also false off Android, so the platform is tested separately to keep the
    // refusal for plugins that really lack the method.
    if (Device::Current().IsAndroid() && !IsMethodSupport(pluginName, method))
        co_return QuilpSDKResult(QuilpSDKErrorCode::SDKMethodNotSupport, *Find(refusals, std::string_view(method)));
    co_return co_await CallAsync(std::move(pluginName), std::move(method), std::move(parameters));
}

// Starts the Java method through the helper and awaits its result.
QuilpSDKAndroidBinding::Result QuilpSDKAndroidBinding::CallAsync(PluginName pluginName, std::string method,
                                                                 std::string parameters, std::int32_t timeoutMilliseconds) {
    // Captures by reference, which holds because the parameters live in the coroutine's frame
    // until the await below is over.
    const auto call = [&](std::int32_t callIndex) {
        if (!Device::Current().IsAndroid()) return;
        Log::Debug("Calling {Method} of {Plugin}: {CallIndex}", method, pluginName, callIndex);
        // The index travels with the parameters, so Java knows which call it is working on.
        CallNative(method.c_str(), {pluginName, callIndex, parameters});
    };
    try {
        co_return co_await Native().Helper->CallAsync(call, timeoutMilliseconds);
    } catch (const platform::TimedOutError& error) {
        // A timeout becomes an ordinary result that names the method. Other exceptions that leave
        // the helper go on to whoever awaits this call.
        co_return QuilpSDKResult(QuilpSDKErrorCode::CallSDKMethodTimeout, method + " " + error.Message());
    }
}

}  // namespace Dorrik::QuilpSDK
