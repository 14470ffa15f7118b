// Orders as the purchase server knows them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "enums/QuilpSDK/PayStatus.hpp"
#include "enums/QuilpSDK/PayWay.hpp"
#include "platform/basics/members.hpp"
#include "platform/data/decimal.hpp"
#include "sdk/records/order_record.hpp"

namespace Dorrik::QuilpSDK {

// One that was just created.
class OrderData : public OrderRecord<OrderData> {
public:
    // An empty optional means that the field is absent, which is not the same as an empty string.
    // ProductType has no such state: it stays 0 until something sets it.
    std::optional<std::string> OrderNo, ProductId;
    std::int32_t ProductType = 0;
    std::optional<std::string> ProductName;
    // Both amounts are platform::Decimal here, while QuilpOrder and IapOrderSignResult hold Price
    // as optional text, so a price can't be assigned from one to the other without a conversion.
    platform::Decimal OrderPrice;
    std::optional<std::string> Currency;
    platform::Decimal Price;
    std::optional<std::string> RoleId, RoleName, ThirdPartAccountId, ServerId, Channel, Version;
    ::Dorrik::QuilpSDK::PayWay PayWay{};
    ::Dorrik::QuilpSDK::PayStatus PayStatus{};
    std::optional<std::string> NotifyUrl, Ext;
    std::optional<std::string> PurchaseToken;  // by which the order is queried, supplied and consumed
    std::optional<std::string> TempExt;

    // With auto& the same list takes a const order as well as one that is being filled. A field
    // that is left out here never reaches a visitor, so a new field needs its line here too.
    static void Members(auto& self, auto&& v) {
        v("OrderNo", self.OrderNo), v("ProductId", self.ProductId), v("ProductType", self.ProductType);
        v("ProductName", self.ProductName), v("OrderPrice", self.OrderPrice), v("Currency", self.Currency);
        v("Price", self.Price), v("RoleId", self.RoleId), v("RoleName", self.RoleName);
        v("ThirdPartAccountId", self.ThirdPartAccountId), v("ServerId", self.ServerId), v("Channel", self.Channel);
        v("Version", self.Version), v("PayWay", self.PayWay), v("PayStatus", self.PayStatus), v("NotifyUrl", self.NotifyUrl);
        // The token is enough to supply or consume the order, so its NotLogged tag has to stay
        // with it.
        v("Ext", self.Ext), v("PurchaseToken", self.PurchaseToken, platform::NotLogged{}), v("TempExt", self.TempExt);
    }
};

// One that was asked for.
class QuilpOrder : public OrderRecord<QuilpOrder> {
public:
    std::optional<std::string> AppId, OrderNo, RoleId, ProductId, Currency, Price;
    ::Dorrik::QuilpSDK::PayStatus PayStatus{};
    std::optional<std::string> Channel, Version, ServerId;
    ::Dorrik::QuilpSDK::PayWay PayWay{};
    std::optional<std::string> Time, Ext, PurchaseToken, Sign;

    // Each field has two names here: "OrderNo" is the member and "orderNo" its JSON key. OrderData
    // passes no JsonName, so the two lists can't be swapped or merged.
    static void Members(auto& self, auto&& v) {
        using Json = platform::JsonName;
        v("AppId", self.AppId, Json{"appId"}), v("OrderNo", self.OrderNo, Json{"orderNo"});
        v("RoleId", self.RoleId, Json{"roleId"}), v("ProductId", self.ProductId, Json{"productId"});
        v("Currency", self.Currency, Json{"currency"}), v("Price", self.Price, Json{"price"});
        v("PayStatus", self.PayStatus, Json{"payStatus"}), v("Channel", self.Channel, Json{"channel"});
        v("Version", self.Version, Json{"version"}), v("ServerId", self.ServerId, Json{"serverId"});
        v("PayWay", self.PayWay, Json{"payWay"}), v("Time", self.Time, Json{"time"}), v("Ext", self.Ext, Json{"ext"});
        v("PurchaseToken", self.PurchaseToken, Json{"purchaseToken"}, platform::NotLogged{});
        v("Sign", self.Sign, Json{"sign"});
    }
};

}  // namespace Dorrik::QuilpSDK
