// Payment through the device's native layer: paid there, verified by the purchase server, then consumed and delivered.
#include <algorithm>

#include "core/build_identity.hpp"
#include "core/task_extension.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "sdk/bridge/quilp_sdk_binding.hpp"
#include "sdk/manager/flows.hpp"

namespace Dorrik::QuilpSDK {

using platform::ToJson;

namespace {

struct ChannelPayWay {
    std::string_view ChannelId;
    ::Dorrik::QuilpSDK::PayWay PayWay;
};
constexpr ChannelPayWay channelPayWays[] = {{"lenovo", PayWay::Lenovo},
                                            {"huawei", PayWay::Huawei},
                                            {"honor", PayWay::Honor},
                                            {"mi", PayWay::Mi},
                                            {"oppo", PayWay::Oppo},
                                            {"vivo", PayWay::Vivo},
                                            {"qihoo", PayWay::Qihoo},
                                            {"yyb", PayWay::YYB},
                                            {"Overseas_rustore", PayWay::RuStore},
                                            {"Overseas_samsung", PayWay::Samsung}};

constexpr PayWay listUncompletedOrders[] = {PayWay::WechatPayV2, PayWay::AliPay, PayWay::Google,  PayWay::RuStore, PayWay::Huawei,
                                            PayWay::Honor,       PayWay::Vivo,   PayWay::Samsung, PayWay::ApplePay};

// The value of the key; none as well where there is no such key.
QuilpSDKMgr::Text ValueOf(const TextMap& map, const char* key) {
    const auto found = map.find(key);
    return found == map.end() ? std::nullopt : found->second;
}

}  // namespace

std::string QuilpSDKMgr::UncompletedOrderNoFilePath() {
    return platform::JoinPath(platform::Device::Current().DataFolder, "uncompletedOrderNos.json");
}

PayWay QuilpSDKMgr::GetPayWay() {
    const auto ofChannel = std::ranges::find(channelPayWays, GameConfig::ChannelId(), &ChannelPayWay::ChannelId);
    if (ofChannel != std::end(channelPayWays)) return ofChannel->PayWay;
    switch (GameConfig::Platform()) {
        case Platform::GooglePlay: return PayWay::Google;
        case Platform::AppStore: return PayWay::ApplePay;
        default: return PayWay::TestPay;
    }
}

bool QuilpSDKMgr::NeedRequestProduct() {
    const std::string channel = GameConfig::ChannelId();
    const Platform platform = GameConfig::Platform();
    return channel == "huawei" || channel == "honor" || platform == Platform::AppStore || platform == Platform::GooglePlay;
}

bool QuilpSDKMgr::SupportQueryUncompletedOrder() {
    return std::ranges::find(listUncompletedOrders, GetPayWay()) != std::end(listUncompletedOrders);
}

void QuilpSDKMgr::InitSDK(const Parameters& sdkInitParam) {
    QuilpSDKBinding::Init(sdkInitParam);
    TaskExtension::Forget(VerifyLocalUncompletedOrder());
}

platform::Task<SDKRequestProductResult> QuilpSDKMgr::RequestProduct(Parameters sdkParam, PayWay payWay) {
    const QuilpSDKResult answer = co_await QuilpSDKBinding::RequestProduct(sdkParam, payWay);
    if (!answer.Success()) co_return SDKRequestProductResult(answer.Code, answer.DataText());
    const auto products = std::make_shared<SharedItems<ProductInfo>>();
    if (answer.Data.Is<platform::ValueList>()) platform::ReadJson(answer.Data, *products);
    co_return SDKRequestProductResult(products);
}

platform::Task<SDKPayResult> QuilpSDKMgr::SDKPay(Parameters sdkParam, PayWay payWay) {
    const platform::Handle self = this;
    if (!sdkParam) throw platform::ArgumentNullError("sdkParam");
    UncompletedOrderInfo order(*sdkParam, std::nullopt);  // complains before anything is paid
    const QuilpSDKResult paid = co_await QuilpSDKBinding::Pay(sdkParam, payWay);
    if (!paid.Success()) co_return SDKPayResult(paid.Code, paid.DataText());
    const std::string payData = ToJson(paid.Data);
    order.SdkPayResult = payData;
    _uncompletedOrders.Add(std::move(order));
    co_return SDKPayResult(platform::Value(payData));
}

QuilpSDKMgr::Answer<VerifySDKPayDataResult> QuilpSDKMgr::VerifySDKPayData(PayWay payWay, Text sdkPayResult, Text orderNo) {
    const platform::Handle self = this;
    co_await Connect();
    const auto answer = co_await _iapServer->VerifySDKPayDataAsync(AppId, GameConfig::ChannelId(), platform::EnumText(payWay),
                                                                   sdkPayResult, orderNo, _invokeOption);
    if (Accepted(answer) && answer->Data)
        for (const Parameters& order : *answer->Data)
            if (order) co_await SDKConsumeOrder(order, payWay);
    co_return answer;
}

platform::Task<> QuilpSDKMgr::SDKConsumeOrder(Parameters sdkParam, PayWay payWay) {
    const platform::Handle self = this;
    if (const Text orderNo = ValueOf(*sdkParam, "orderNo")) _uncompletedOrders.Remove(*orderNo);
    try {
        co_await QuilpSDKBinding::ConsumeOrder(sdkParam, payWay);
    } catch (const std::exception&) {  // the player has paid and gets the order all the same
        platform::Log::Error(std::current_exception(), "The store could not consume an order");
    }
    const Text notifyUrl = ValueOf(*sdkParam, "notifyUrl"), content = ValueOf(*sdkParam, "jsonContent");
    if (!notifyUrl || !content) co_return;
    if (const Text token = ValueOf(*sdkParam, "purchaseToken")) co_await DeliverAndAcknowledge(notifyUrl, content, token);
    else co_await Delivery(notifyUrl, content);
}

platform::Task<> QuilpSDKMgr::VerifyLocalUncompletedOrder() {
    const platform::Handle self = this;
    if (!SupportQueryUncompletedOrder()) co_return;
    const PayWay payWay = GetPayWay();
    const QuilpSDKResult orders = co_await QuilpSDKBinding::QueryUncompletedOrders(ProductType::Consumable, payWay);
    if (orders.Success() && !orders.Data.IsNone()) co_await VerifySDKPayData(payWay, ToJson(orders.Data), std::nullopt);
}

}  // namespace Dorrik::QuilpSDK
