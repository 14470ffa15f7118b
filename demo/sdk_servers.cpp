/*
 * Answers the client's sign-in and purchase requests from three maps in memory: roles by guest
 * account, roles by session token, and orders by number. A request passes the signature check
 * before its handler runs, and the handler's result goes back as JSON. A purchase goes through the
 * handlers in order: signing in gives a session token, creating an order needs that token and the
 * game server's signature, verifying a receipt marks the order as paid and hands out its delivery,
 * and consuming it by purchase token ends the deliveries.
 */
#include "demo/sdk_servers.hpp"

#include <utility>

#include "platform/basics/enums.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/crypto.hpp"
#include "platform/data/json.hpp"
#include "sdk/records/shared.hpp"

namespace demo {

using namespace Dorrik::QuilpSDK;
using Dorrik::QuilpSDKErrorCode;
using platform::ToJson;

namespace {

// What the device's store says of a payment.
struct Receipt {
    std::string OrderNo, ProductId;
    static void Members(auto& self, auto&& v) { v("OrderNo", self.OrderNo), v("ProductId", self.ProductId); }
};

// The letter case counts: IsSigned compares this text as it is and also feeds it into a second
// round.
std::string UpperMd5(std::string_view text) {
    return platform::ToHex(platform::Digest::Of(platform::DigestKind::Md5, text), platform::HexCase::Upper);
}

}  // namespace

std::string SdkServers::NewToken() { return platform::ToHex(platform::RandomBytes(16)); }

void SdkServers::AnswerOn(HttpServer& server) {
    // R is deduced from the handler, so a request with a wrong signature is refused in the same
    // type of result that the operation gives.
    const auto answer = [&]<class R>(const std::string& operation, R (SdkServers::*handler)(const Request&)) {
        server.AnswerRequest("/quilpsdk_server/" + operation, [this, handler](const Request& request) {
            return ToJson(IsSigned(request) ? (this->*handler)(request)
                                            : R(QuilpSDKErrorCode::SignError, "The signature is wrong."));
        });
    };
    answer("user/thirdpartlogin", &SdkServers::SignIn);
    answer("iap/createorder", &SdkServers::CreateOrder);
    answer("iap/verifysdkpaydata", &SdkServers::VerifyPayData);
    answer("iap/consumeorder", &SdkServers::ConsumeOrder);
    answer("gm/queryorders", &SdkServers::QueryOrders);
}

bool SdkServers::IsSigned(const Request& request) const {
    // The expected signature is the MD5 of this text's MD5 followed by AppKey, both in upper-case
    // hexadecimal. A change to the body or the timestamp therefore needs a new signature.
    const std::string signedText = AppId + request.Body + request.Header("timestamp");
    return request.Header("appId") == AppId && request.Header("sign") == UpperMd5(UpperMd5(signedText) + AppKey);
}

LoginResult SdkServers::SignIn(const Request& request) {
    // The field holds JSON text of its own, so it is parsed separately from the body.
    const auto extraData = platform::FromJson<platform::OrderedMap<std::string, std::string>>(request.Field("extraData"));
    if (request.Field("accountType") != "Guest")
        return LoginResult(QuilpSDKErrorCode::FunctionUnavailable, "Only guests can sign in here.");
    // A known account keeps its role, as try_emplace changes nothing then. The size is taken
    // before the insertion: the first guest gets "role 1", the second "role 2".
    const std::string role =
        _roles.try_emplace(extraData.at("accountId"), "role " + std::to_string(_roles.size() + 1)).first->second;
    LoginResult result;
    result.Data = std::make_shared<LoginData>();
    result.Data->RoleId = role;
    result.Data->SessionToken = NewToken();
    _sessions[*result.Data->SessionToken] = role;
    return result;
}

CreateOrderResult SdkServers::CreateOrder(const Request& request) {
    const std::string product = request.Field("productId"), price = request.Field("price"), currency = request.Field("currency");
    const std::string role = request.Field("roleId"), notifyUrl = request.Field("notifyUrl");
    const auto session = _sessions.find(request.Field("sessionToken"));
    // The token must belong to the role that the order names, not just to anybody who is signed
    // in.
    if (session == _sessions.end() || session->second != role)
        return CreateOrderResult(QuilpSDKErrorCode::TokenInvalid, "This player is not signed in.");
    // The price is signed as the text that was sent and parsed only afterwards. The order of the
    // fields is part of what is signed.
    if (request.Field("sign") != _game.Sign({product, price, currency, role, notifyUrl}))
        return CreateOrderResult(QuilpSDKErrorCode::InvalidIapSign, "The game server has not signed this order.");

    const auto order = std::make_shared<Order>();
    // Orders are never removed, so the size plus one is a free number. The map sorts these numbers
    // as text: "10" comes before "2".
    order->OrderNo = std::to_string(_orders.size() + 1);
    order->ProductId = product;
    order->Price = platform::Decimal::Parse(price).value();
    order->RoleId = role;
    order->NotifyUrl = notifyUrl;
    order->PurchaseToken = NewToken();
    _orders[*order->OrderNo] = order;

    CreateOrderResult result;
    result.Data = std::make_shared<OrderData>();
    result.Data->OrderNo = order->OrderNo;
    result.Data->ProductId = product;
    result.Data->Price = result.Data->OrderPrice = order->Price;
    result.Data->Currency = currency;
    result.Data->RoleId = role;
    result.Data->PurchaseToken = order->PurchaseToken;
    return result;
}

// Tells which orders are still to be delivered. A real server asks the store whether its receipts are genuine.
VerifySDKPayDataResult SdkServers::VerifyPayData(const Request& request) {
    VerifySDKPayDataResult result;
    result.Data = std::make_shared<SharedItems<TextMap>>();
    for (const Receipt& receipt : platform::FromJson<std::vector<Receipt>>(request.Field("sdkPayResult"))) {
        const auto found = _orders.find(receipt.OrderNo);
        if (found == _orders.end()) continue;
        Order& order = *found->second;
        // An order that is paid but not yet consumed is delivered again at each check, so a client
        // that lost a delivery can ask once more. ConsumeOrder sets the status that ends this.
        if (order.ProductId != receipt.ProductId || order.NotifyStatus == NotifyStatus::Notified) continue;
        order.PayStatus = PayStatus::Paid;
        const PaidOrder paid{receipt.OrderNo, receipt.ProductId, *order.RoleId,
                             _game.Sign({receipt.OrderNo, receipt.ProductId, *order.RoleId})};
        const auto delivery = std::make_shared<TextMap>();
        *delivery = {{"orderNo", order.OrderNo},
                     {"purchaseToken", order.PurchaseToken},
                     {"notifyUrl", order.NotifyUrl},
                     {"jsonContent", ToJson(paid)}};
        result.Data->push_back(delivery);
    }
    return result;
}

ApiResult SdkServers::ConsumeOrder(const Request& request) {
    // The map is keyed by order number, so the purchase token has to be searched for. Consuming an
    // order a second time succeeds and changes nothing.
    for (const auto& [number, order] : _orders) {
        if (order->PurchaseToken != request.Field("purchaseToken")) continue;
        order->NotifyStatus = NotifyStatus::Notified;
        return ApiResult();
    }
    return ApiResult(QuilpSDKErrorCode::OrderNotExist, "There is no such order.");
}

GM::QueryOrdersResult SdkServers::QueryOrders(const Request& request) {
    GM::QueryOrdersResult result;
    result.Data = std::make_shared<SharedItems<Order>>();
    // An empty number asks for all orders.
    const std::string wanted = request.Field("orderNo");
    for (const auto& [number, order] : _orders)
        if (wanted.empty() || wanted == number) result.Data->push_back(order);
    return result;
}

}  // namespace demo
