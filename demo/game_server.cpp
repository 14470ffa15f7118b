/*
 * Sells one product through two POST answers on an HttpServer: one prices and signs an order, the
 * other accepts a paid one. Both signatures come from Sign with the key of this object, so whoever
 * plays the purchase server must sign through the same object. The answers run on the HTTP
 * server's thread while HandedOut may be asked from another, which is why the list of orders has a
 * mutex.
 */
#include "demo/game_server.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "sdk/records/api_result.hpp"
#include "sdk/records/iap_order_sign_result.hpp"

namespace demo {

using Dorrik::IapOrderSignResult;
using Dorrik::QuilpSDK::ApiResult;

void GameServer::AnswerOn(HttpServer& server) {
    _deliveryAddress = server.Address() + "game/delivery";
    server.Answer("/game/order", [this](std::string_view wish) { return MakeOrder(wish); });
    server.Answer("/game/delivery", [this](std::string_view paidOrder) { return HandOut(paidOrder); });
}

std::string GameServer::Sign(const std::vector<std::string>& texts) const {
    platform::Digest digest(platform::DigestKind::Sha256);
    digest.Add(_key);
    // As a JSON list the texts keep their borders: "ab", "c" and "a", "bc" give different
    // signatures.
    digest.Add(platform::ToJson(texts));
    digest.Add(_key);
    return platform::ToHex(digest.Finish());
}

// The client says who wants what and how it pays; what that costs is said here.
std::string GameServer::MakeOrder(std::string_view wish) const {
    // The order starts as a copy of the wish, so role, pay way, channel and version return as they
    // came.
    const auto order = std::make_shared<IapOrderSignResult>(platform::FromJson<IapOrderSignResult>(wish));
    if (order->ProductId != "gems_60" || !order->RoleId) return IapOrderSignResult::Serialize(nullptr);
    order->ProductName = "60 gems";
    order->Price = "0.99";
    order->Currency = "USD";
    order->NotifyUrl = _deliveryAddress;
    order->Sign = Sign({*order->ProductId, *order->Price, *order->Currency, *order->RoleId, *order->NotifyUrl});
    return IapOrderSignResult::Serialize(order);
}

std::string GameServer::HandOut(std::string_view paidOrder) {
    const auto order = platform::FromJson<PaidOrder>(paidOrder);
    // The order of the texts counts: the signer must pass number, product and role in just this
    // sequence.
    if (order.Sign != Sign({order.OrderNo, order.ProductId, order.RoleId}))
        return platform::ToJson(ApiResult(Dorrik::QuilpSDKErrorCode::SignError, "The purchase server has not signed this."));
    const std::lock_guard lock(_mutex);
    // An order may arrive again when the answer to the first time got lost.
    if (std::ranges::find(_handedOut, order.OrderNo) == _handedOut.end()) _handedOut.push_back(order.OrderNo);
    return platform::ToJson(ApiResult());
}

std::vector<std::string> GameServer::HandedOut() const {
    const std::lock_guard lock(_mutex);
    return _handedOut;
}

}  // namespace demo
