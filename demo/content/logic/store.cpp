/*
 * Answers the calls that the SDK makes to the device's store, and keeps unconsumed purchases in a
 * JSON file. InstallStore ties four Java methods to methods of Store. Each call does its work at
 * once, but its result travels back as a scene message to the listener that was registered
 * earlier, not as the return value. The file is all that the answers share: each has its own
 * Store, which holds just the path and reads the list anew. A sale adds to that list, and
 * consuming takes away from it.
 */
#include "demo/content/logic/store.hpp"

#include <memory>
#include <vector>

#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "platform/scene/messages.hpp"
#include "sdk/bridge/quilp_sdk_binding_helper.hpp"
#include "sdk/manager/product_info.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::ShopLogic {

using platform::Value;
using QuilpSDK::TextMap;

namespace {

// Members gives the names under which a purchase stands both in the file and in the answers.
struct Purchase {
    std::string OrderNo, ProductId;
    static void Members(auto& self, auto&& v) { v("OrderNo", self.OrderNo), v("ProductId", self.ProductId); }
};
using Purchases = std::vector<Purchase>;

// As native code hands it over.
template <class T>
Value Data(const T& value) {
    // Going through text turns a typed record into a plain Value, with the same names as in JSON.
    return platform::ParseJson(platform::ToJson(value));
}

class Store {
public:
    explicit Store(std::string file) : _file(std::move(file)) {}

    Value Products(const TextMap& wish) const {
        const QuilpSDK::ProductInfo gems(wish.at("productId"), "60 gems", "A handful", 0, "USD", 990000, false);
        return Data(std::vector{gems});
    }
    Value Sell(const TextMap& order) const {
        Purchases unfinished = Unfinished();
        // A missing order number or product throws here, before the file is touched.
        unfinished.push_back({order.at("orderNo").value(), order.at("productId").value()});
        Write(unfinished);
        // The answer holds only the new purchase, but as a list, the same shape that List gives.
        return Data(Purchases{unfinished.back()});
    }
    // Without any there is no data, and the purchase server isn't asked for nothing.
    Value List(const TextMap&) const {
        const Purchases unfinished = Unfinished();
        return unfinished.empty() ? Value() : Data(unfinished);
    }
    Value Consume(const TextMap& order) const {
        Purchases unfinished = Unfinished();
        // An unknown number removes nothing and still counts as success, so consuming twice does
        // no harm.
        std::erase_if(unfinished, [&](const Purchase& purchase) { return purchase.OrderNo == order.at("orderNo"); });
        Write(unfinished);
        return Value();
    }

private:
    Purchases Unfinished() const {
        // Before the first sale there is no file, which means no purchases.
        return platform::FileExists(_file) ? platform::FromJson<Purchases>(platform::ReadFile(_file)) : Purchases();
    }
    void Write(const Purchases& unfinished) const { platform::ReplaceFile(_file, platform::ToJson(unfinished)); }

    std::string _file;
};

}  // namespace

void InstallStore(platform::ScriptedJava& java, const std::string& file) {
    using Arguments = platform::Java::Arguments;
    struct Listener {
        std::string Object, Method;
    };
    // The registration fills this in later, and all answers read it through the same pointer. It
    // lives on in their lambdas after InstallStore has returned, and is empty until the SDK has
    // registered.
    const auto listener = std::make_shared<Listener>();
    java.Answer("com.dorrikworks.quilpsdk.MessageHandle.registerResultCallback", [listener](Arguments names) {
        *listener = {names[0].ToText(), names[1].ToText()};
        return Value();
    });
    for (const char* question : {"isMethodSupport", "isPluginSupport"}) java.Answer("activity." + std::string(question), true);

    // The arguments are a plug-in, the index of the call, and the parameters as JSON.
    const auto answer = [&](const char* method, Value (Store::*work)(const TextMap&) const) {
        // The inner lambda outlives this function, so it copies the listener, the method and a
        // Store of its own instead of referring to them.
        java.Answer("activity." + std::string(method), [listener, work, store = Store(file)](Arguments arguments) {
            QuilpSDK::QuilpSDKBindingHelper::CallbackResult result;
            // The index goes back unchanged, so that the receiver can match the message to its
            // call.
            result.CallIndex = static_cast<std::int32_t>(arguments[1].ToInt64().value());
            result.Result = std::make_shared<QuilpSDK::QuilpSDKResult>();
            result.Result->Data = (store.*work)(platform::FromJson<TextMap>(arguments[2].ToText()));
            platform::SendSceneMessage(listener->Object, listener->Method, platform::ToJson(result));
            return Value();
        });
    };
    answer("requestProduct", &Store::Products);
    answer("pay", &Store::Sell);
    answer("queryUncompletedOrders", &Store::List);
    answer("consumeOrder", &Store::Consume);
}

}  // namespace Dorrik::ShopLogic
