// What the account server and the purchase server tell of an account. Times are as the servers send them; a coupon's expiry is
// in Unix seconds.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "enums/QuilpSDK/CouponState.hpp"
#include "enums/QuilpSDK/NotifyStatus.hpp"
#include "enums/QuilpSDK/PayStatus.hpp"
#include "enums/QuilpSDK/PayWay.hpp"
#include "platform/basics/members.hpp"
#include "platform/data/decimal.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

// Members() hands each field with its name to a visitor. A field that is added here but not there
// stays unknown to whatever works through the visitor.
struct LoginDeviceInfo {
    std::optional<std::string> DeviceName, DeviceModel, DeviceId, CityName;
    std::int64_t LoginTime = 0;

    // Self is deduced, so the same function serves a const record that is read and a mutable one
    // that is filled.
    static void Members(auto& self, auto&& v) {
        v("DeviceName", self.DeviceName), v("DeviceModel", self.DeviceModel), v("DeviceId", self.DeviceId);
        v("CityName", self.CityName), v("LoginTime", self.LoginTime);
    }
};

struct CouponInfo {
    // A constant of the type, not a field: Members() leaves it out, so it doesn't travel with the
    // coupon.
    static constexpr std::string_view Currency = "CNY";

    std::int32_t Id = 0;
    platform::Decimal CouponValue, MinOrderAmount;
    std::int64_t ExpireAt = 0;
    // The state as a plain number. CouponState() converts it at each call, so the two can't drift
    // apart.
    std::uint8_t State = 0;

    ::Dorrik::QuilpSDK::CouponState CouponState() const { return static_cast<::Dorrik::QuilpSDK::CouponState>(State); }

    // State is the stored value. CouponState() yields a temporary that a reading visitor couldn't
    // fill, hence JsonIgnored: with State 2 the JSON holds the 2 and no second entry for the same
    // fact.
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("CouponValue", self.CouponValue), v("MinOrderAmount", self.MinOrderAmount);
        v("ExpireAt", self.ExpireAt), v("State", self.State), v("CouponState", self.CouponState(), platform::JsonIgnored{});
    }
};

// A coupon that an activity grants.
struct CouponActivityItem {
    // Taken from CouponInfo, so that both kinds of coupon change currency together.
    static constexpr std::string_view Currency = CouponInfo::Currency;

    // Unlike CouponInfo, there is no Id or State here: the item describes a coupon and not one
    // that an account holds.
    platform::Decimal CouponValue, MinOrderAmount;
    // Separate from MinOrderAmount, which belongs to the coupon itself; the two amounts may
    // differ.
    platform::Decimal AcquisitionOrderAmount;  // the order that earns it
    std::int64_t ExpireAt = 0;

    static void Members(auto& self, auto&& v) {
        v("CouponValue", self.CouponValue), v("MinOrderAmount", self.MinOrderAmount);
        v("AcquisitionOrderAmount", self.AcquisitionOrderAmount), v("ExpireAt", self.ExpireAt);
    }
};

struct CouponActivityData {
    std::optional<std::string> Tag;
    std::int64_t StartTime = 0, EndTime = 0;
    // Null until it is filled, which is not the same as an empty list, so check the pointer before
    // going through the items.
    std::shared_ptr<SharedItems<CouponActivityItem>> CouponItems;

    static void Members(auto& self, auto&& v) {
        v("Tag", self.Tag), v("StartTime", self.StartTime), v("EndTime", self.EndTime), v("CouponItems", self.CouponItems);
    }
};

// The account that has just signed in.
struct LoginData {
    std::optional<std::string> SessionToken, RoleId, UserToken, NickName, MobilePhoneNumber, Email;
    bool RealNameVerified = false;
    std::int64_t PasswordUpdateTime = 0;
    // Copies of a LoginData share this list and the other pointers below; the items themselves
    // aren't copied.
    std::shared_ptr<SharedItems<LoginDeviceInfo>> LoginDeviceInfos;
    std::shared_ptr<SharedItems<CouponInfo>> Coupons;
    platform::Decimal AccountBalance;
    bool IsAuthenticatedAccount = false;
    std::optional<std::string> ThirdPartAccountId;  // of the outside account that the player signed in with
    // The full name is needed because the member has the name of its type, which inside the struct
    // would otherwise mean the member. Null when there is no such data.
    std::shared_ptr<::Dorrik::QuilpSDK::CouponActivityData> CouponActivityData;

    static void Members(auto& self, auto&& v) {
        // NotLogged is given here, field by field, and not at the declaration. A new field that
        // must stay out of the log needs it in this function.
        v("SessionToken", self.SessionToken, platform::NotLogged{}), v("RoleId", self.RoleId);
        v("UserToken", self.UserToken, platform::NotLogged{}), v("NickName", self.NickName);
        v("MobilePhoneNumber", self.MobilePhoneNumber), v("Email", self.Email), v("RealNameVerified", self.RealNameVerified);
        v("PasswordUpdateTime", self.PasswordUpdateTime), v("LoginDeviceInfos", self.LoginDeviceInfos);
        v("Coupons", self.Coupons), v("AccountBalance", self.AccountBalance);
        v("IsAuthenticatedAccount", self.IsAuthenticatedAccount), v("ThirdPartAccountId", self.ThirdPartAccountId);
        v("CouponActivityData", self.CouponActivityData);
    }
};

// Age is a plain number that starts at 0, so 0 may also mean that nothing has been filled in,
// whereas the two texts can be null.
struct RealNameInfo {
    std::optional<std::string> RealName, IdentityCard;
    std::int32_t Age = 0;

    static void Members(auto& self, auto&& v) {
        // Both texts carry NotLogged, as they identify a person.
        v("RealName", self.RealName, platform::NotLogged{}), v("IdentityCard", self.IdentityCard, platform::NotLogged{});
        v("Age", self.Age);
    }
};

struct UserTokenData {
    std::optional<std::string> RoleId, UserToken;

    static void Members(auto& self, auto&& v) { v("RoleId", self.RoleId), v("UserToken", self.UserToken, platform::NotLogged{}); }
};

struct ChangePasswordData {
    // Whoever keeps the earlier token has to replace it with this one after the change.
    std::optional<std::string> SessionToken;  // in place of the old one
    std::int64_t PasswordUpdateTime = 0;

    static void Members(auto& self, auto&& v) {
        v("SessionToken", self.SessionToken, platform::NotLogged{}), v("PasswordUpdateTime", self.PasswordUpdateTime);
    }
};

// Both contacts as they are after one of them has changed.
struct ChangeEmailOrPhoneNumberData {
    std::optional<std::string> SessionToken, NewEmail, NewPhoneNumber;

    // The token is marked NotLogged here as it is in LoginData and ChangePasswordData.
    static void Members(auto& self, auto&& v) {
        v("SessionToken", self.SessionToken, platform::NotLogged{});
        v("NewEmail", self.NewEmail), v("NewPhoneNumber", self.NewPhoneNumber);
    }
};

// A paid order reaches the game when JsonContent is posted, as it is, to NotifyUrl.
struct SupplyOrderData {
    std::optional<std::string> NotifyUrl, JsonContent;

    // JsonContent is a text that holds JSON, so it is visited as one string and its inner fields
    // never pass through a visitor.
    static void Members(auto& self, auto&& v) {
        v("NotifyUrl", self.NotifyUrl), v("JsonContent", self.JsonContent, platform::NotLogged{});
    }
};

// Has the same NotifyUrl and JsonContent as SupplyOrderData, beside the balance, but is a type of
// its own: a change to one doesn't reach the other.
struct TestPayData {
    platform::Decimal Balance;  // after the payment
    std::optional<std::string> NotifyUrl, JsonContent;

    static void Members(auto& self, auto&& v) {
        v("Balance", self.Balance), v("NotifyUrl", self.NotifyUrl), v("JsonContent", self.JsonContent, platform::NotLogged{});
    }
};

// A line of the player's order history.
struct DisplayOrderData {
    std::optional<std::string> OrderNo;
    std::optional<std::string> SdkOrderNo;  // on the payment way's side
    std::optional<std::string> ProductId, ProductName, PurchaseToken, Currency;
    platform::Decimal Price, CouponPrice;
    // Not optional, so 0 is also what an unfilled record shows. The three enums below likewise
    // start at their value 0.
    std::int32_t CouponId = 0;
    ::Dorrik::QuilpSDK::PayStatus PayStatus{};
    ::Dorrik::QuilpSDK::NotifyStatus NotifyStatus{};  // whether the game server has got the order
    ::Dorrik::QuilpSDK::PayWay PayWay{};
    // Plain numbers that start at 0, unlike GMOrder, whose CreateAt is a DateTime.
    std::int64_t CreateAt = 0, ExpireAt = 0, PayAt = 0;

    static void Members(auto& self, auto&& v) {
        v("OrderNo", self.OrderNo), v("SdkOrderNo", self.SdkOrderNo), v("ProductId", self.ProductId);
        v("ProductName", self.ProductName), v("PurchaseToken", self.PurchaseToken, platform::NotLogged{});
        v("Currency", self.Currency), v("Price", self.Price), v("CouponPrice", self.CouponPrice), v("CouponId", self.CouponId);
        v("PayStatus", self.PayStatus), v("NotifyStatus", self.NotifyStatus), v("PayWay", self.PayWay);
        v("CreateAt", self.CreateAt), v("ExpireAt", self.ExpireAt), v("PayAt", self.PayAt);
    }
};

}  // namespace Dorrik::QuilpSDK
