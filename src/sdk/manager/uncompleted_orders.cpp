/*
 * Keeps a set of orders in memory and mirrors it in one JSON file. Reads and changes both go
 * through Orders(), which loads the file at the first successful try and from then on hands out
 * the set in memory. A change is a function that Make() runs on the set, and the file is written
 * only when it reports an effect. While the file can't be read, changes are also queued in a list
 * that all instances share, and the next successful read runs them again.
 */
#include "sdk/manager/uncompleted_orders.hpp"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "platform/log/log.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;

namespace {

const std::optional<std::string>& Parameter(const TextMap& sdkParam, const char* key) {
    const auto found = sdkParam.find(key);
    if (found == sdkParam.end()) throw platform::ArgumentError(std::string("The payment has no parameter ") + key, "sdkParam");
    return found->second;
}

platform::Decimal ReadPrice(const std::optional<std::string>& text) {
    const auto price = platform::Decimal::Parse(text.value_or(""));
    if (!price) throw platform::ArgumentError("The price of the payment is no number.", "sdkParam");
    return *price;
}

}  // namespace

// A key with a null value passes for the texts; only a key that is absent throws.
UncompletedOrderInfo::UncompletedOrderInfo(const TextMap& sdkParam, std::optional<std::string> sdkPayResult)
    : OrderNo(Parameter(sdkParam, "orderNo")),
      ProductId(Parameter(sdkParam, "productId")),
      PayWay(Parameter(sdkParam, "payWay")),
      Price(ReadPrice(Parameter(sdkParam, "price"))),
      Currency(Parameter(sdkParam, "currency")),
      RoleId(Parameter(sdkParam, "roleId")),
      Channel(Parameter(sdkParam, "channel")),
      Version(Parameter(sdkParam, "version")),
      AppId(Parameter(sdkParam, "appId")),
      AccountId(Parameter(sdkParam, "accountId")),
      SdkPayResult(std::move(sdkPayResult)) {}

std::shared_ptr<UncompletedOrders> UncompletedOrders::Open(const std::string& path) {
    static std::weak_ptr<UncompletedOrders> open;
    std::shared_ptr<UncompletedOrders> orders = open.lock();
    // The weak pointer keeps nothing alive: the path counts only when no holder of an earlier set
    // is left.
    if (!orders) open = orders = std::make_shared<UncompletedOrders>(path);
    return orders;
}

void UncompletedOrders::Add(UncompletedOrderInfo order) {
    Make([order = std::move(order)](Records& orders) {
        if (std::ranges::find(orders, order) != orders.end()) return false;
        // Copied, not moved, because a queued change runs a second time and needs its order again.
        orders.push_back(order);
        return true;
    });
}

void UncompletedOrders::Remove(const std::string& orderNo) {
    Make([=](Records& orders) { return std::erase(orders, UncompletedOrderInfo(orderNo)) > 0; });
}

bool UncompletedOrders::IsDelivered(const std::string& orderNo) {
    return std::ranges::any_of(Orders(), [&](const auto& order) { return order.OrderNo == orderNo && order.Delivered; });
}

void UncompletedOrders::SetDelivered(const std::string& orderNo) {
    Make([=](Records& orders) {
        const auto order = std::ranges::find(orders, orderNo, &UncompletedOrderInfo::OrderNo);
        // The exchange gives the old flag, so marking an order twice reports no change the second
        // time and writes nothing.
        return order != orders.end() && !std::exchange(order->Delivered, true);
    });
}

void UncompletedOrders::Make(const Change& change) {
    const bool hasChanged = change(Orders());
    // Queued even without effect: removing order B finds nothing in the still empty set, yet B may
    // be in the file and must go once that is read.
    if (!_isRead) _unwritten.push_back(change);
    else if (hasChanged) Write();
}

UncompletedOrders::Records& UncompletedOrders::Orders() {
    if (_isRead) return _orders;
    try {
        _orders = Read();
    } catch (const platform::FileError&) {
        Log::Error(std::current_exception(), "The file of the pending orders can't be read yet");
        return _orders;
    }
    _isRead = true;
    bool hasChanged = false;
    // The list is emptied first so that no change is replayed twice, and |= runs each change where
    // || would stop at the first effect.
    for (const Change& change : std::exchange(_unwritten, {})) hasChanged |= change(_orders);
    if (hasChanged) Write();
    return _orders;
}

UncompletedOrders::Records UncompletedOrders::Read() const {
    std::error_code ignored;
    if (std::filesystem::status(_path, ignored).type() == std::filesystem::file_type::not_found) return {};
    // Outside the try below, so that a file that can't be opened reaches Orders() as an error and
    // isn't set aside.
    const std::string text = platform::ReadFile(_path);
    try {
        return platform::FromJson<Records>(text);
    } catch (const platform::Exception&) {
        // An error about its text would quote what the store gave.
        const std::string aside = _path + ".unreadable";
        Log::Error("The pending orders can't be read; their file is now {File}", aside);
        std::filesystem::rename(_path, aside, ignored);
        return {};
    }
}

void UncompletedOrders::Write() const {
    try {
        platform::ReplacePrivateFile(_path, platform::ToJson(_orders, platform::JsonStyle::Indented));
    } catch (const platform::Exception&) { Log::Error(std::current_exception(), "The pending orders can't be written"); }
}

}  // namespace Dorrik::QuilpSDK
