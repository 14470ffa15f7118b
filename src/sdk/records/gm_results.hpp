// What the administration server answers: orders, accounts and coupons with all that is known of them.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "platform/data/date_time.hpp"
#include "sdk/records/results.hpp"

namespace Dorrik::QuilpSDK::GM {

// Differs from CouponInfo in that the state is held as the enum itself and visited as
// "CouponState", where CouponInfo stores a number under "State". The JSON of one therefore doesn't
// fit the other.
struct GMCoupon {
    std::int32_t Id = 0;
    platform::Decimal CouponValue, MinOrderAmount;
    std::int64_t ExpireAt = 0;
    std::int32_t AppId = 0;
    // Empty as long as no order is recorded, which a plain number starting at 0 couldn't tell
    // apart.
    std::optional<std::int32_t> OrderId;  // that used it
    ::Dorrik::QuilpSDK::CouponState CouponState{};
    // A DateTime, while ExpireAt in the same record is a number; convert one before comparing
    // them.
    platform::DateTime CreateAt;

    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("CouponValue", self.CouponValue), v("MinOrderAmount", self.MinOrderAmount);
        v("ExpireAt", self.ExpireAt), v("AppId", self.AppId), v("OrderId", self.OrderId), v("CouponState", self.CouponState);
        v("CreateAt", self.CreateAt);
    }
};

// The fuller counterpart of DisplayOrderData. It holds the coupon as a whole record instead of an
// id and a price, and adds what passed between the servers.
struct GMOrder {
    std::int64_t Id = 0;
    std::optional<std::string> OrderNo;
    std::int32_t AppId = 0;
    std::optional<std::string> ProductId;
    std::uint8_t ProductType = 0;
    // PayPrice is a text and may be null, while Price is a decimal that always has a value. Don't
    // calculate with the first without parsing it.
    std::optional<std::string> ProductName, Currency, PayPrice;
    platform::Decimal Price;
    std::optional<std::string> RoleId, RoleName, RoleInfo;
    ::Dorrik::QuilpSDK::PayStatus PayStatus{};
    ::Dorrik::QuilpSDK::NotifyStatus NotifyStatus{};
    std::optional<std::string> NotifyUrl;
    // Optional, unlike CreateAt and UpdateAt, so that an order without such a time can be told
    // from one that has it.
    std::optional<platform::DateTime> NotifyAt;
    std::int32_t NotifyCount = 0;
    std::optional<std::string> AppResponseData;  // what the game server answered
    std::optional<std::string> SdkNotifyData;    // what the payment way told
    std::optional<std::string> SdkOrderNo, ServerId, Channel, Version, DeviceInfo;
    ::Dorrik::QuilpSDK::PayWay PayWay{};
    std::optional<std::string> Ip, PurchaseToken;
    platform::DateTime CreateAt, UpdateAt;
    std::optional<std::string> Ext;
    std::optional<std::int32_t> UserDataId;
    // These two are numbers, whereas CreateAt and UpdateAt above are DateTime values.
    std::int64_t ExpireAt = 0, PayAt = 0;
    // May be null, so check it before reading the coupon of an order.
    std::shared_ptr<GMCoupon> Coupon;

    static void Members(auto& self, auto&& v) {
        constexpr platform::NotLogged secret;
        v("Id", self.Id), v("OrderNo", self.OrderNo), v("AppId", self.AppId), v("ProductId", self.ProductId);
        v("ProductType", self.ProductType), v("ProductName", self.ProductName), v("Currency", self.Currency);
        v("PayPrice", self.PayPrice), v("Price", self.Price), v("RoleId", self.RoleId), v("RoleName", self.RoleName);
        v("RoleInfo", self.RoleInfo), v("PayStatus", self.PayStatus), v("NotifyStatus", self.NotifyStatus);
        v("NotifyUrl", self.NotifyUrl), v("NotifyAt", self.NotifyAt), v("NotifyCount", self.NotifyCount);
        // Only the data from the payment way is marked NotLogged here; the answer of the game
        // server is visited without the mark.
        v("AppResponseData", self.AppResponseData), v("SdkNotifyData", self.SdkNotifyData, secret);
        v("SdkOrderNo", self.SdkOrderNo), v("ServerId", self.ServerId), v("Channel", self.Channel), v("Version", self.Version);
        v("DeviceInfo", self.DeviceInfo), v("PayWay", self.PayWay), v("Ip", self.Ip);
        v("PurchaseToken", self.PurchaseToken, secret), v("CreateAt", self.CreateAt), v("UpdateAt", self.UpdateAt);
        v("Ext", self.Ext), v("UserDataId", self.UserDataId), v("ExpireAt", self.ExpireAt), v("PayAt", self.PayAt);
        v("Coupon", self.Coupon);
    }
};

// Wrapped in a record of its own, so a user id can be missing in two ways: a null pointer in
// GMUser::UserData or a null UserId inside.
struct GMUserIdStateData {
    std::optional<std::string> UserId;

    static void Members(auto& self, auto&& v) { v("UserId", self.UserId); }
};

struct GMUser {
    std::int32_t Id = 0;
    std::optional<std::string> NickName, Avatar, Email, MobilePhoneNumber;
    // Both the map and each record in it are pointers that can be null. Check the map first, then
    // the entry that was found.
    std::shared_ptr<platform::OrderedMap<std::string, std::shared_ptr<GMUserIdStateData>>> UserData;
    std::int64_t PasswordUpdateTime = 0;
    std::int32_t TokenVersion = 0;
    std::optional<std::string> RealName, IdCard;
    std::shared_ptr<SharedItems<LoginDeviceInfo>> LoginDeviceInfos;
    // Holds GMCoupon records, not the CouponInfo of LoginData, whereas the devices above are of
    // the same type in both.
    std::shared_ptr<SharedItems<GMCoupon>> Coupons;
    platform::Decimal AccountBalance;
    std::optional<std::string> ThirdPartAccountId, ThirdPartAccountType, ThirdPartAccountInfo;
    platform::DateTime CreateAt;

    static void Members(auto& self, auto&& v) {
        constexpr platform::NotLogged secret;
        v("Id", self.Id), v("NickName", self.NickName), v("Avatar", self.Avatar), v("Email", self.Email);
        v("MobilePhoneNumber", self.MobilePhoneNumber), v("UserData", self.UserData);
        v("PasswordUpdateTime", self.PasswordUpdateTime), v("TokenVersion", self.TokenVersion);
        // The mark covers these two fields wherever a GMUser is visited, also inside a
        // QueryUserResult, whose Data has no option of its own.
        v("RealName", self.RealName, secret), v("IdCard", self.IdCard, secret), v("LoginDeviceInfos", self.LoginDeviceInfos);
        v("Coupons", self.Coupons), v("AccountBalance", self.AccountBalance);
        v("ThirdPartAccountId", self.ThirdPartAccountId), v("ThirdPartAccountType", self.ThirdPartAccountType);
        v("ThirdPartAccountInfo", self.ThirdPartAccountInfo), v("CreateAt", self.CreateAt);
    }
};

// One page.
struct QueryOrdersResult : DataResult<SharedItems<GMOrder>> {
    using DataResult::DataResult;
};
// The inherited constructors take a code and a message and leave Data null, so a failure built
// from them carries no user.
struct QueryUserResult : DataResult<GMUser> {
    using DataResult::DataResult;
};
// Data is a single coupon here, not a list as in QueryOrdersResult.
struct QueryCouponResult : DataResult<GMCoupon> {
    using DataResult::DataResult;
};

}  // namespace Dorrik::QuilpSDK::GM
