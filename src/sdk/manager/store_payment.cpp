// Payment through the device's native layer: paid there, verified by the purchase server, then consumed and delivered.
#include <algorithm>

#include "core/device/build_identity.hpp"
#include "core/services/task_extension.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "sdk/bridge/quilp_sdk_binding.hpp"
#include "sdk/manager/flows.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;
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

// The payment's parameters name the way or give its number.
PayWay PayWayOf(const UncompletedOrderInfo& order) {
    const std::string text = order.PayWay.value_or("");
    if (const auto way = platform::ParseEnum<PayWay>(text)) return *way;
    const auto number = platform::ParseInteger<std::int32_t>(text);
    return number ? static_cast<PayWay>(*number) : QuilpSDKMgr::GetPayWay();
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
    _uncompletedOrders->Add(std::move(order));
    co_return SDKPayResult(platform::Value(payData));
}

QuilpSDKMgr::Answer<VerifySDKPayDataResult> QuilpSDKMgr::VerifySDKPayData(PayWay payWay, Text sdkPayResult, Text orderNo) {
    const platform::Handle self = this;
    const auto client = co_await ConnectForPayments();
    auto answer = co_await IapServerExtensions::VerifySDKPayDataAsync(
        client.get(), AppId, GameConfig::ChannelId(), platform::EnumText(payWay), sdkPayResult, orderNo, _invokeOption);
    const std::string wanted = orderNo.value_or("");
    if (!Accepted(answer)) {
        if (answer->Code == static_cast<std::int32_t>(QuilpSDKErrorCode::OrderNotified)) _uncompletedOrders->Remove(wanted);
        co_return answer;
    }
    const auto orders = answer->Data ? *answer->Data : SharedItems<TextMap>();
    bool isListed = false;
    for (const Parameters& order : orders) {
        if (!order) continue;
        std::string number = ValueOf(*order, "orderNo").value_or("");
        if (number.empty() && orders.size() == 1) number = wanted;
        const OrderProgress progress = co_await ConsumeOnce(number, order, payWay);
        if (!number.empty() && (progress == OrderProgress::Delivered || progress == OrderProgress::Unconsumed)) {
            // The store may list it no more, and one that it listed has perhaps no record yet.
            UncompletedOrderInfo delivered(number);
            delivered.PayWay = platform::EnumText(payWay);
            delivered.SdkPayResult = sdkPayResult;
            delivered.Delivered = true;
            _uncompletedOrders->Add(std::move(delivered));
        }
        if (!wanted.empty() && !number.empty() && number != wanted) continue;  // who asks for one order hears of no other
        isListed = true;
        if (progress == OrderProgress::Undelivered) static_cast<ApiResult&>(*answer) = deliveryFailed;
    }
    // The server took note of the delivery, and the game ended before the order was forgotten here.
    if (!isListed && _uncompletedOrders->IsDelivered(wanted)) _uncompletedOrders->Remove(wanted);
    co_return answer;
}

platform::Task<OrderProgress> QuilpSDKMgr::ConsumeOnce(std::string orderNo, Parameters sdkParam, PayWay payWay) {
    if (orderNo.empty()) return SDKConsumeOrder(orderNo, sdkParam, payWay);
    auto& known = _uncompletedOrders->Consumptions;
    const auto found = known.find(orderNo);
    if (found != known.end() && (!found->second.IsDone() || found->second.Get() >= OrderProgress::Unconsumed))
        return found->second;
    return known.insert_or_assign(orderNo, SDKConsumeOrder(orderNo, sdkParam, payWay)).first->second;
}

platform::Task<bool> QuilpSDKMgr::ConsumeInStore(Parameters sdkParam, PayWay payWay) {
    try {
        const QuilpSDKResult consumed = co_await QuilpSDKBinding::ConsumeOrder(sdkParam, payWay);
        if (consumed.Success() || consumed.Code == static_cast<std::int32_t>(QuilpSDKErrorCode::SDKMethodNotSupport))
            co_return true;
        Log::Error("The store could not consume an order: {Code}", consumed.Code);
    } catch (const std::exception&) { Log::Error(std::current_exception(), "The store could not consume an order"); }
    co_return false;
}

// An order stays with the store until the game has it, and in the file until the purchase server knows that. So whatever ends this
// in between, a later run can go on.
platform::Task<OrderProgress> QuilpSDKMgr::SDKConsumeOrder(std::string orderNo, Parameters sdkParam, PayWay payWay) {
    const platform::Handle self = this;
    const Text notifyUrl = ValueOf(*sdkParam, "notifyUrl"), content = ValueOf(*sdkParam, "jsonContent");
    const bool isForGame = notifyUrl && content;
    const bool canWait = isForGame && !orderNo.empty() && !_uncompletedOrders->IsDelivered(orderNo);
    if (isForGame && !co_await DeliverOnce(orderNo, notifyUrl, content)) co_return OrderProgress::Undelivered;
    // The purchase server lists the order until it knows of the delivery, so that the next run can consume it.
    if (!co_await ConsumeInStore(sdkParam, payWay) && canWait) co_return OrderProgress::Unconsumed;
    const Text token = ValueOf(*sdkParam, "purchaseToken");
    try {
        if (isForGame && token && !co_await Acknowledge(token)) co_return OrderProgress::Delivered;
    } catch (const std::exception&) {
        Log::Warning(std::current_exception(), "The purchase server doesn't know yet that order {OrderNo} is delivered", orderNo);
        co_return OrderProgress::Delivered;
    }
    _uncompletedOrders->Remove(orderNo);
    co_return OrderProgress::Acknowledged;
}

platform::Task<> QuilpSDKMgr::VerifyLocalUncompletedOrder() {
    const platform::Handle self = this;
    // What fails is for the next start, and holds up no other order.
    const auto verify = [this](PayWay payWay, Text sdkPayResult, Text orderNo) -> platform::Task<> {
        try {
            co_await VerifySDKPayData(payWay, sdkPayResult, orderNo);
        } catch (const std::exception&) { Log::Warning(std::current_exception(), "Unfinished orders could not be verified"); }
    };
    if (SupportQueryUncompletedOrder()) {
        const PayWay payWay = GetPayWay();
        QuilpSDKResult orders;
        try {
            orders = co_await QuilpSDKBinding::QueryUncompletedOrders(ProductType::Consumable, payWay);
        } catch (const std::exception&) { Log::Error(std::current_exception(), "The store could not list its orders"); }
        if (orders.Success() && !orders.Data.IsNone()) co_await verify(payWay, ToJson(orders.Data), std::nullopt);
    }
    for (const UncompletedOrderInfo& order : _uncompletedOrders->All()) {
        const PayWay payWay = PayWayOf(order);
        // What is delivered was verified once, whatever the way.
        if (order.Delivered ||
            std::ranges::find(SupportedVerifySDKPayResultPayWays, payWay) != SupportedVerifySDKPayResultPayWays.end())
            co_await verify(payWay, order.SdkPayResult, order.OrderNo);
    }
}

}  // namespace Dorrik::QuilpSDK
