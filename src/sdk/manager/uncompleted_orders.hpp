// Orders that the player has paid in the device's store and that the purchase server doesn't know to be delivered yet. They are kept
// in a file, so that a later run takes up what this one leaves.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/data/decimal.hpp"
#include "platform/scene/task.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

class UncompletedOrderInfo {
public:
    std::optional<std::string> OrderNo, ProductId, PayWay;
    platform::Decimal Price;
    std::optional<std::string> Currency, RoleId, Channel, Version, AppId, AccountId;
    std::optional<std::string> SdkPayResult;  // what the store gave for the payment, as JSON
    bool Delivered = false;                   // the game server has it, and must not get it again

    UncompletedOrderInfo() = default;
    explicit UncompletedOrderInfo(std::string orderNo) : OrderNo(std::move(orderNo)) {}
    // From the parameters of the payment. One that is missing or a price that is no number is an ArgumentError.
    UncompletedOrderInfo(const TextMap& sdkParam, std::optional<std::string> sdkPayResult);

    bool operator==(const UncompletedOrderInfo& other) const { return OrderNo == other.OrderNo; }

    static void Members(auto& self, auto&& v) {
        v("OrderNo", self.OrderNo), v("ProductId", self.ProductId), v("PayWay", self.PayWay), v("Price", self.Price);
        v("Currency", self.Currency), v("RoleId", self.RoleId), v("Channel", self.Channel), v("Version", self.Version);
        v("AppId", self.AppId), v("AccountId", self.AccountId);
        v("SdkPayResult", self.SdkPayResult, platform::NotLogged{});
        v("Delivered", self.Delivered, platform::JsonOmittedWhenEmpty{});
    }
};

// How far an order has come on its way from the store to the game.
enum class OrderProgress {
    Undelivered,
    Delivered,
    Unconsumed,  // delivered, but the store has failed to consume it: the next run tries once more
    Acknowledged
};

// The set of them, by order number, and its file. The file is read at the first use and written at each change. One that isn't a list
// of orders is set aside under another name. While it can't be read it stays as it is, and each use tries again. One that can't be
// written is logged.
class UncompletedOrders {
public:
    explicit UncompletedOrders(std::string path) : _path(std::move(path)) {}
    // A manager that is gone may still be busy with its orders. The next one gets the same set.
    static std::shared_ptr<UncompletedOrders> Open(const std::string& path);

    std::vector<UncompletedOrderInfo> All() { return Orders(); }
    // The one that is there already stays.
    void Add(UncompletedOrderInfo order);
    void Remove(const std::string& orderNo);
    bool IsDelivered(const std::string& orderNo);
    void SetDelivered(const std::string& orderNo);

    // The orders that this run has consumed or is consuming, with or without a place in the set.
    std::map<std::string, platform::Task<OrderProgress>> Consumptions;

private:
    using Records = std::vector<UncompletedOrderInfo>;
    using Change = std::function<bool(Records& orders)>;  // gives whether there was anything to do

    Records& Orders();
    Records Read() const;
    void Make(const Change& change);
    void Write() const;

    std::string _path;
    Records _orders;
    bool _isRead = false;
    static inline std::vector<Change> _unwritten;  // made before the file could be read, perhaps for an earlier manager
};

}  // namespace Dorrik::QuilpSDK
