// Game logic that sells: the player signs in as a guest and buys something, and each step is told.
#include <memory>
#include <optional>
#include <utility>

#include "core/device/build_identity.hpp"
#include "core/services/task_extension.hpp"
#include "demo/content/logic/store.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/network/http.hpp"
#include "platform/scene/component_registry.hpp"
#include "sdk/manager/quilp_sdk_account_mgr.hpp"
#include "sdk/manager/quilp_sdk_mgr.hpp"
#include "startup/server_config.hpp"

namespace Dorrik::ShopLogic {

using platform::Task;
using QuilpSDK::QuilpSDKMgr;
using QuilpSDK::TextMap;

namespace {

// GameServer::MakeOrder sells this id alone and answers any other with a null order.
constexpr const char* product = "gems_60";

void Tell(std::string_view format, std::initializer_list<platform::Value> arguments) {
    platform::Console::Info(platform::Format(format, arguments));
}

// The answer of a server or of the store. A refusal ends the visit to the shop.
template <class R>
R Accepted(std::optional<R> answer) {
    // An empty optional means that nothing came back at all, whereas a refusal is an answer with a
    // code. The code becomes the error's text where there is no message.
    if (!answer) throw platform::InvalidOperationError("There was no answer.");
    if (!answer->Successful()) throw platform::InvalidOperationError(answer->Msg.value_or(std::to_string(answer->Code)));
    return *std::move(answer);
}

// The game server names the price, and signs it for the purchase server.
Task<IapOrderSignResult> RequestOrder(std::string gameServer, QuilpSDK::PayWay payWay) {
    // Only the wish is filled in here. Name, price, currency, delivery address and signature come
    // back in the same type from the game server.
    IapOrderSignResult wish;
    wish.ProductId = product;
    wish.PayWay = payWay;
    // The game server turns down a wish without a role, and Buy gets here only after the sign-in
    // was accepted.
    wish.RoleId = QuilpSDK::QuilpSDKAccountMgr::RoleId();
    wish.Channel = GameConfig::ChannelId();
    wish.Version = GameConfig::Version();
    const auto response =
        co_await platform::SendHttp({.Method = "POST", .Url = gameServer + "/order", .Body = platform::ToJson(wish)});
    std::shared_ptr<IapOrderSignResult> order;
    IapOrderSignResult::Deserialize(response.Body, order);
    // A wish that is turned down comes back as a serialized null, not as an HTTP error, so it
    // shows only here.
    if (!order) throw platform::InvalidOperationError("The game server sells no such product.");
    co_return *order;
}

// The order number comes from the purchase server's answer and everything else from the order that
// the game server signed, apart from the app's id. The role serves as the account's id too.
std::shared_ptr<TextMap> PaymentOf(const QuilpSDK::OrderData& created, const IapOrderSignResult& order,
                                   const std::string& appId) {
    const auto payment = std::make_shared<TextMap>();
    *payment = {{"orderNo", created.OrderNo}, {"productId", order.ProductId}, {"payWay", platform::EnumText(order.PayWay)},
                {"price", order.Price},       {"currency", order.Currency},   {"roleId", order.RoleId},
                {"channel", order.Channel},   {"version", order.Version},     {"appId", appId},
                {"accountId", order.RoleId}};
    return payment;
}

// Each step needs what the one before it gave: the sign-in, the signed order, the created order's
// number, the payment's data. A refusal throws out of the coroutine, so no later step runs. The
// address is taken by value because the coroutine goes on after WhenStarted has returned and its
// own strings are gone.
Task<> Buy(std::string gameServer) {
    const platform::Handle sdk = QuilpSDKMgr::InstAC();
    const QuilpSDK::PayWay payWay = QuilpSDKMgr::GetPayWay();
    sdk->InitSDK(nullptr);  // also delivers what was paid when the game last ended too early

    const auto account = Accepted(co_await sdk->GuestLogin(platform::Device::Current().UniqueId));
    Tell("Signed in as a guest: {0}", {account.Data->RoleId});

    if (QuilpSDKMgr::NeedRequestProduct()) {
        const auto wish = std::make_shared<TextMap>();
        (*wish)["productId"] = product;
        // RequestProduct and SDKPay give a plain answer, not an optional one. Wrapping it lets it
        // pass through the same check, where only a refusal can then throw.
        const auto answer = Accepted(std::optional(co_await sdk->RequestProduct(wish, payWay)));
        for (const auto& offer : *answer.ProductInfos) Tell("The store offers {0} for {1}", {offer->ProductName, offer->Price});
    }

    const IapOrderSignResult order = co_await RequestOrder(gameServer, payWay);
    Tell("The game server has signed an order for {0}", {order.ProductName});
    // The order goes on exactly as the game server sent it, since its signature covers product,
    // price, currency, role and delivery address.
    const auto created = Accepted(co_await sdk->CreateOrder(order, std::nullopt, std::nullopt, std::nullopt));
    const auto number = created.Data->OrderNo;
    Tell("Created order {0}", {number});
    const auto paid = Accepted(std::optional(co_await sdk->SDKPay(PaymentOf(*created.Data, order, sdk->AppId), payWay)));
    Tell("Paid order {0}", {number});
    // Verification takes the data that the store gave for the payment, together with the number of
    // the created order, so it can't come before SDKPay.
    Accepted(co_await sdk->VerifySDKPayData(payWay, paid.Data, number));
    Tell("Verified order {0}", {number});

    // What the game's support would see.
    const auto known = Accepted(co_await sdk->GM_QueryOrders(number, {}, {}, {}, {}, {}, {}, {}, {}, {}, 1));
    // The query names a single order number, so the first entry is the order just bought. Payment
    // and delivery are told apart here: a verified order may still not have reached the game
    // server.
    const bool delivered = known.Data->at(0)->NotifyStatus == QuilpSDK::NotifyStatus::Notified;
    Tell(delivered ? "Delivered order {0}" : "Order {0} was paid, but not delivered", {number});
}

}  // namespace

class Shop : public platform::Component {
public:
    void WhenStarted() override {
        const auto server = ServerConfig::GetServerAddress(ServerConfig::SelectedServer());
        // Without a game server nobody could sign an order, so neither the store nor the purchase
        // is begun.
        if (!server) return platform::Console::Info("The shop is closed: there is no game server.");
        // The store has to answer before Buy makes its first call to the SDK. The cast to a
        // reference throws std::bad_cast where the current Java isn't the scripted one.
        InstallStore(dynamic_cast<platform::ScriptedJava&>(platform::Java::Current()),
                     platform::JoinPath(platform::Device::Current().DataFolder, "store.json"));
        // Nobody awaits the purchase: WhenStarted returns while Buy is still waiting for its first
        // answers.
        TaskExtension::Forget(Buy(server->Url));
    }
};

// This object exists for its constructor, which runs when the game logic is loaded.
static const platform::RegisterComponents<Shop> registered;

}  // namespace Dorrik::ShopLogic
