// Orders on the purchase server, and their delivery to the game's own server.
#include "platform/data/json.hpp"
#include "platform/network/http.hpp"
#include "sdk/manager/flows.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;
using Account = QuilpSDKAccountMgr;

// An ApiResult whose code is taken literally: read as a number, false and 0.4 would be 0, which is an accepted delivery.
struct DeliveryAnswer {
    platform::Value Code = std::int64_t{0};
    std::optional<std::string> Msg;

    static void Members(auto& self, auto&& v) { v("Code", self.Code, platform::JsonExactNumbers{}), v("Msg", self.Msg); }
};

QuilpSDKMgr::Answer<CreateOrderResult> QuilpSDKMgr::SendOrder(IapOrderSignResult order, Text payWay, Text roleInfo,
                                                              Text deviceInfo, Text sdkPayInfo) {
    return Request(
        [=, this] {
            return _iapServer->CreateOrderAsync(AppId, Account::Session(), order.ProductId, order.ProductType, order.ProductName,
                                                order.Price, order.Currency, order.CouponId, order.RoleId, order.RoleName,
                                                roleInfo, order.Channel, order.Version, payWay, order.ServerId, deviceInfo,
                                                sdkPayInfo, order.NotifyUrl, order.Ext, order.Sign, _invokeOption);
        },
        nothing);
}

QuilpSDKMgr::Answer<CreateOrderResult> QuilpSDKMgr::CreateOrder(IapOrderSignResult iapOrderSignResult, Text roleInfo,
                                                                Text deviceInfo, Text sdkPayInfo) {
    const std::string payWay(PayWayExtensions::ToStringFast(iapOrderSignResult.PayWay));  // what is no way fails the task
    co_return co_await SendOrder(iapOrderSignResult, payWay, roleInfo, deviceInfo, sdkPayInfo);
}

QuilpSDKMgr::Answer<CreateOrderResult> QuilpSDKMgr::CreateOrder(Text productId, std::int32_t productType, Text productName,
                                                                Text price, Text currency, std::int32_t couponId, Text roleId,
                                                                Text roleName, Text roleInfo, Text channel, Text version,
                                                                PayWay payWay, Text serverId, Text deviceInfo, Text sdkPayInfo,
                                                                Text notifyUrl, Text ext, Text sign) {
    IapOrderSignResult order;
    order.ProductId = productId, order.ProductType = productType, order.ProductName = productName;
    order.Price = price, order.Currency = currency, order.CouponId = couponId;
    order.RoleId = roleId, order.RoleName = roleName, order.ServerId = serverId;
    order.Channel = channel, order.Version = version;
    order.NotifyUrl = notifyUrl, order.Ext = ext, order.Sign = sign;
    return SendOrder(order, platform::EnumText(payWay), roleInfo, deviceInfo, sdkPayInfo);
}

QuilpSDKMgr::Answer<TestPayResult> QuilpSDKMgr::TestPayOrder(Text purchaseToken) {
    return SafeExecute([=, self = platform::Handle(this)]() -> Answer<TestPayResult> {
        co_await self->Connect();
        const auto answer =
            co_await self->_iapServer->TestPayOrderAsync(self->AppId, Account::Session(), purchaseToken, _invokeOption);
        if (!Accepted(answer) || !answer->Data) co_return answer;
        const TestPayData& paid = *answer->Data;
        Account::UpdateBalance(paid.Balance);
        if (paid.NotifyUrl && paid.JsonContent && (co_await Delivery(paid.NotifyUrl, paid.JsonContent)).Successful())
            co_await self->Acknowledge(purchaseToken);
        co_return answer;
    });
}

QuilpSDKMgr::Answer<ApiResult> QuilpSDKMgr::CancelOrder(Text purchaseToken) {
    return Request([=, this] { return _iapServer->CancelOrderAsync(AppId, purchaseToken, _invokeOption); },
                   LogAnswer("CancelOrder result: {@Result}"));
}

QuilpSDKMgr::Answer<SupplyOrderResult> QuilpSDKMgr::SupplyOrder(std::shared_ptr<DisplayOrderData> displayOrderData) {
    return SafeExecute([order = std::move(displayOrderData), self = platform::Handle(this)]() -> Answer<SupplyOrderResult> {
        if (!order) throw platform::ArgumentNullError("displayOrderData");
        co_await self->Connect();
        const auto answer = co_await self->_iapServer->SupplyOrderAsync(self->AppId, order->PurchaseToken, _invokeOption);
        Log::Debug("SupplyOrder result: {@Result}", answer);
        if (!Accepted(answer) || !answer->Data) co_return answer;
        const std::string orderNo = order->OrderNo.value_or("");
        if (co_await self->DeliverOnce(orderNo, answer->Data->NotifyUrl, answer->Data->JsonContent) &&
            co_await self->Acknowledge(order->PurchaseToken)) {
            order->NotifyStatus = NotifyStatus::Notified;
            self->_uncompletedOrders->Remove(orderNo);
        }
        co_return answer;
    });
}

QuilpSDKMgr::Answer<QueryOrderResult> QuilpSDKMgr::QueryOrder(Text purchaseToken) {
    return Request([=, this] { return _iapServer->QueryOrderAsync(AppId, purchaseToken, _invokeOption); }, nothing);
}

QuilpSDKMgr::Answer<QueryDisplayOrderResult> QuilpSDKMgr::QueryDisplayOrderList(std::int32_t page) {
    return Request([=, this] { return _iapServer->QueryDisplayOrderListAsync(AppId, Account::Session(), page, _invokeOption); },
                   LogAnswer("QueryDisplayOrderList result: {@Result}"));
}

QuilpSDKMgr::Answer<GM::QueryOrdersResult> QuilpSDKMgr::GM_QueryOrders(Text orderNo, Text payStatusString,
                                                                       Text notifyStatusString, Text productId, Text startTime,
                                                                       Text endTime, Text roleId, Text payWayString, Text channel,
                                                                       Text version, std::int32_t page) {
    return Request(
        [=, this] {
            return _gmServer->QueryOrdersAsync(AppId, orderNo, payStatusString, notifyStatusString, productId, startTime, endTime,
                                               roleId, payWayString, channel, version, page);
        },
        LogAnswer("GM_QueryOrders result: {@Result}"));
}

QuilpSDKMgr::Answer<SupplyOrderResult> QuilpSDKMgr::GM_SupplyOrder(Text orderNo) {
    return Request([=, this] { return _gmServer->SupplyOrderAsync(AppId, orderNo); },
                   LogAnswer("GM_SupplyOrder result: {@Result}"));
}

platform::HttpRequest QuilpSDKMgr::PostJson(std::string uri, std::string json) {
    return {.Method = "POST",
            .Url = std::move(uri),
            .Headers = {{"Content-Type", "application/json"}},
            .Body = std::move(json),
            .Timeout = 60,
            .Redirects = 5};
}

platform::Task<ApiResult> QuilpSDKMgr::Delivery(Text notifyUrl, Text content) {
    try {
        const auto response = co_await platform::SendHttp(PostJson(notifyUrl.value_or(""), content.value_or("")));
        const auto answer = platform::ReadAnswer<DeliveryAnswer>(response.Body);
        if (!answer) throw platform::NullReferenceError("The game server's answer is null.");
        const std::int64_t* const code = answer->Code.TryGet<std::int64_t>();
        if (!code || !std::in_range<std::int32_t>(*code))
            throw platform::FormatError("The game server's answer has no proper code.");
        co_return ApiResult(static_cast<std::int32_t>(*code), answer->Msg);
    } catch (const std::exception&) {
        Log::Warning(std::current_exception(), "Failed to send supply order notification to {NotifyUrl}", notifyUrl);
        co_return deliveryFailed;
    }
}

platform::Task<bool> QuilpSDKMgr::DeliverOnce(std::string orderNo, Text notifyUrl, Text content) {
    const platform::Handle self = this;
    if (_uncompletedOrders->IsDelivered(orderNo)) co_return true;
    const ApiResult delivered = co_await Delivery(notifyUrl, content);
    if (delivered.Successful()) _uncompletedOrders->SetDelivered(orderNo);
    co_return delivered.Successful();
}

platform::Task<bool> QuilpSDKMgr::Acknowledge(Text purchaseToken) {
    const platform::Handle self = this;
    const auto client = co_await ConnectForPayments();
    const auto acknowledged = co_await IapServerExtensions::ConsumeOrderAsync(client.get(), AppId, purchaseToken, _invokeOption);
    co_return acknowledged && acknowledged->Successful();
}

}  // namespace Dorrik::QuilpSDK
