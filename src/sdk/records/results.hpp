// The answers of the account server and the purchase server that carry data.
#pragma once

#include "sdk/records/account_data.hpp"
#include "sdk/records/api_result.hpp"
#include "sdk/records/order_data.hpp"

namespace Dorrik::QuilpSDK {

struct LoginResult : DataResult<LoginData> {
    using DataResult::DataResult;
};
struct UserTokenResult : DataResult<UserTokenData> {
    using DataResult::DataResult;
};
struct RealNameInfoResult : DataResult<RealNameInfo> {
    using DataResult::DataResult;
};
struct ChangePasswordResult : DataResult<ChangePasswordData> {
    using DataResult::DataResult;
};
struct ChangeEmailOrPhoneNumberResult : DataResult<ChangeEmailOrPhoneNumberData> {
    using DataResult::DataResult;
};
struct CouponInfoResult : DataResult<SharedItems<CouponInfo>> {
    using DataResult::DataResult;
};
struct CreateOrderResult : DataResult<OrderData> {
    using DataResult::DataResult;
};
struct QueryOrderResult : DataResult<QuilpOrder> {
    using DataResult::DataResult;
};
struct QueryDisplayOrderResult : DataResult<SharedItems<DisplayOrderData>> {
    using DataResult::DataResult;
};
struct TestPayResult : DataResult<TestPayData> {
    using DataResult::DataResult;
};
struct SupplyOrderResult : DataResult<SupplyOrderData> {
    using DataResult::DataResult;
};
// One map for each paid order that is still to be consumed.
struct VerifySDKPayDataResult : DataResult<SharedItems<TextMap>, platform::NotLogged> {
    using DataResult::DataResult;
};

// A new session token is all the data there is.
struct SessionResult : ApiResult {
    using ApiResult::ApiResult;

    std::optional<std::string> Session;

    static void Members(auto& self, auto&& v) {
        ApiResult::Members(self, v), v("Session", self.Session, platform::JsonName{"data"}, platform::NotLogged{});
    }
};

}  // namespace Dorrik::QuilpSDK
