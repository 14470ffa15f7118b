// The signed-in account, and the credential that is kept for the next start. Lists and the activity are those that the servers'
// answers brought, not copies.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "sdk/manager/login_credential.hpp"
#include "sdk/records/account_data.hpp"

namespace Dorrik::QuilpSDK {

class QuilpSDKAccountMgr {
    using Text = std::optional<std::string>;

public:
    static const Text& NickName() { return _account.NickName; }
    static const Text& MobilePhoneNumber() { return _account.MobilePhoneNumber; }
    static const Text& Email() { return _account.Email; }
    static bool RealNameVerified() { return _account.RealNameVerified; }
    static const Text& Session() { return _account.SessionToken; }
    static const Text& RoleId() { return _account.RoleId; }
    static std::int64_t PasswordUpdateTime() { return _account.PasswordUpdateTime; }
    static const std::shared_ptr<SharedItems<LoginDeviceInfo>>& LoginDeviceInfos() { return _account.LoginDeviceInfos; }
    static const std::shared_ptr<SharedItems<CouponInfo>>& Coupons() { return _account.Coupons; }
    static const platform::Decimal& AccountBalance() { return _account.AccountBalance; }
    static bool IsLogin() { return _isLogin; }
    static bool IsAuthenticatedAccount() { return _account.IsAuthenticatedAccount; }

    static inline std::shared_ptr<::Dorrik::QuilpSDK::CouponActivityData> CouponActivityData;
    static inline bool SupportBalancePay = false;

    // Takes over the account that a server has just accepted, and keeps its credential.
    static void SetLoginResult(const std::shared_ptr<LoginData>& loginData, std::optional<AccountType> accountType);
    static void Logout(bool clearSavedSession);

    // None as well where the saved text can't be read.
    static std::optional<LoginCredential> GetSavedLoginCredential();
    static void ClearSavedLoginCredential();

    static const Text& GetAccountPhoneOrEmail() { return MobilePhoneNumber() ? MobilePhoneNumber() : Email(); }
    static const Text& GetNickNameOrPhoneOrEmail() { return NickName() ? NickName() : GetAccountPhoneOrEmail(); }

    // Marks the coupon as being used until the coupons are next fetched.
    static void LockCoupon(std::int32_t couponId);
    static void UpdateCouponInfo(std::shared_ptr<SharedItems<CouponInfo>> couponInfos) {
        _account.Coupons = std::move(couponInfos);
    }
    static void UpdateBalance(const platform::Decimal& balance) { _account.AccountBalance = balance; }
    static void SetRoleId(Text roleId) { _account.RoleId = std::move(roleId); }

private:
    friend class QuilpSDKMgr;

    static void SetNickName(Text nickName) { _account.NickName = std::move(nickName); }
    static void SetMobilePhoneNumber(Text number) { _account.MobilePhoneNumber = std::move(number); }
    static void SetEmail(Text email) { _account.Email = std::move(email); }
    static void SetRealNameVerified() { _account.RealNameVerified = true; }
    static void UpdatePasswordUpdateTime(std::int64_t time) { _account.PasswordUpdateTime = time; }
    // Also in the saved credential, where there is one.
    static void UpdateSession(Text session);

    static void SaveLoginCredential(const Text& accountId, std::optional<AccountType> accountType, const Text& sessionToken);
    static void Store(LoginCredential credential);

    static constexpr const char* LoginCredentialKey = "QuilpSDK_LoginCredential";

    static inline LoginData _account;
    static inline bool _isLogin = false;
    static inline std::int32_t _signOuts = 0;
};

}  // namespace Dorrik::QuilpSDK
