// The request for a new order, as the game server has signed it. It is sent on as it is.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "enums/QuilpSDK/PayWay.hpp"
#include "platform/basics/members.hpp"
#include "sdk/records/order_record.hpp"

namespace Dorrik {

class IapOrderSignResult : public OrderRecord<IapOrderSignResult> {
public:
    std::optional<std::string> ProductId, ProductName;
    std::int32_t ProductType = 0;
    std::int32_t CouponId = 0;
    QuilpSDK::PayWay PayWay{};
    std::optional<std::string> Price, Currency, RoleId, RoleName, RoleInfo, ServerId;
    std::optional<std::string> NotifyUrl;  // to which the paid order is delivered
    std::optional<std::string> Channel, Version, Ext, Sign;

    static void Members(auto& self, auto&& v) {
        v("ProductId", self.ProductId), v("ProductName", self.ProductName), v("ProductType", self.ProductType);
        v("CouponId", self.CouponId), v("PayWay", self.PayWay), v("Price", self.Price), v("Currency", self.Currency);
        v("RoleId", self.RoleId), v("RoleName", self.RoleName), v("RoleInfo", self.RoleInfo), v("ServerId", self.ServerId);
        v("NotifyUrl", self.NotifyUrl), v("Channel", self.Channel), v("Version", self.Version), v("Ext", self.Ext);
        v("Sign", self.Sign);
    }
};

}  // namespace Dorrik
