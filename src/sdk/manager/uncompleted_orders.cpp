#include "sdk/manager/uncompleted_orders.hpp"

#include <algorithm>
#include <filesystem>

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
    if (!orders) open = orders = std::make_shared<UncompletedOrders>(path);
    return orders;
}

void UncompletedOrders::Add(UncompletedOrderInfo order) {
    auto& orders = Orders();
    if (std::ranges::find(orders, order) != orders.end()) return;
    orders.push_back(std::move(order));
    Write();
}

void UncompletedOrders::Remove(const std::string& orderNo) {
    if (std::erase(Orders(), UncompletedOrderInfo(orderNo)) > 0) Write();
}

bool UncompletedOrders::IsDelivered(const std::string& orderNo) {
    return std::ranges::any_of(Orders(), [&](const auto& order) { return order.OrderNo == orderNo && order.Delivered; });
}

void UncompletedOrders::SetDelivered(const std::string& orderNo) {
    const auto order = std::ranges::find(Orders(), orderNo, &UncompletedOrderInfo::OrderNo);
    if (order == Orders().end()) return;
    order->Delivered = true;
    Write();
}

std::vector<UncompletedOrderInfo>& UncompletedOrders::Orders() {
    if (_orders) return *_orders;
    _orders.emplace();
    if (!platform::FileExists(_path)) return *_orders;
    try {
        platform::FillFromJson(platform::ReadFile(_path), *_orders);
    } catch (const platform::Exception&) {
        // An error about its text would quote what the store gave.
        const std::string aside = _path + ".unreadable";
        Log::Error("The pending orders can't be read; their file is now {File}", aside);
        std::error_code ignored;
        std::filesystem::rename(_path, aside, ignored);
        _orders->clear();
    }
    return *_orders;
}

void UncompletedOrders::Write() const {
    try {
        platform::ReplacePrivateFile(_path, platform::ToJson(*_orders, platform::JsonStyle::Indented));
    } catch (const platform::Exception&) { Log::Error(std::current_exception(), "The pending orders can't be written"); }
}

}  // namespace Dorrik::QuilpSDK
