#include "sdk/manager/quilp_sdk_account_mgr.hpp"

#include "core/services/task_extension.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/preferences.hpp"
#include "platform/device/secrets.hpp"
#include "platform/log/log.hpp"
#include "sdk/bridge/quilp_sdk_binding.hpp"

namespace Dorrik::QuilpSDK {

using platform::Preferences;
using platform::Secrets;

namespace {

// Whether the credential of this kind of account may hold the session: the others sign in anew through their own SDK.
bool KeepsSession(std::optional<AccountType> accountType) {
    return accountType == AccountType::Official || accountType == AccountType::AppleId;
}

bool HasOwnSdk(std::optional<AccountType> accountType) {
    return accountType && *accountType > AccountType::Official && accountType != AccountType::Unknown;
}

// Earlier versions kept the credential there, for everyone to read.
void ForgetPlainText(const char* key) {
    Preferences& preferences = Preferences::Current();
    if (!preferences.HasKey(key)) return;
    preferences.DeleteKey(key);
    preferences.Save();
}

}  // namespace

void QuilpSDKAccountMgr::SetLoginResult(const std::shared_ptr<LoginData>& loginData, std::optional<AccountType> accountType) {
    if (!loginData) throw platform::ArgumentNullError("loginData");
    platform::Log::Debug("SetLoginResult: {@LoginData}, AccountType:{AccountType}", loginData, accountType);
    _account = *loginData;
    _account.UserToken.reset();
    CouponActivityData = std::move(_account.CouponActivityData);
    SaveLoginCredential(loginData->ThirdPartAccountId, accountType, loginData->SessionToken);
    _isLogin = true;
}

void QuilpSDKAccountMgr::Logout(bool clearSavedSession) {
    const bool authenticated = _account.IsAuthenticatedAccount;
    _account = {};
    _account.IsAuthenticatedAccount = authenticated;
    if (const auto credential = GetSavedLoginCredential(); credential && HasOwnSdk(credential->AccountType))
        TaskExtension::Forget(QuilpSDKBinding::Logout(nullptr, *credential->AccountType));
    if (clearSavedSession) ClearSavedLoginCredential();
    _isLogin = false;
    ++_signOuts;
}

std::optional<LoginCredential> QuilpSDKAccountMgr::GetSavedLoginCredential() {
    auto text = Secrets::Current().Get(LoginCredentialKey);
    if (!text) text = Preferences::Current().GetString(LoginCredentialKey);
    if (platform::IsBlank(*text)) return std::nullopt;
    try {
        return platform::FromJson<std::optional<LoginCredential>>(*text);
    } catch (const platform::Exception&) { return std::nullopt; }
}

void QuilpSDKAccountMgr::ClearSavedLoginCredential() {
    Secrets::Current().Delete(LoginCredentialKey);
    ForgetPlainText(LoginCredentialKey);
}

void QuilpSDKAccountMgr::LockCoupon(std::int32_t couponId) {
    if (!Coupons()) return;
    for (const auto& coupon : *Coupons()) {
        if (!coupon || coupon->Id != couponId) continue;
        coupon->State = static_cast<std::uint8_t>(CouponState::Using);
        return;
    }
}

void QuilpSDKAccountMgr::UpdateSession(Text session) {
    _account.SessionToken = std::move(session);
    if (auto credential = GetSavedLoginCredential()) {
        credential->SessionToken = Session();
        Store(std::move(*credential));
    }
}

void QuilpSDKAccountMgr::SaveLoginCredential(const Text& accountId, std::optional<AccountType> accountType,
                                             const Text& sessionToken) {
    auto credential = GetSavedLoginCredential();
    if (!credential || credential->AccountType != accountType) credential.emplace(accountType);
    credential->SessionToken = sessionToken;
    if (accountId && !accountId->empty()) credential->AccountId = accountId;
    Store(std::move(*credential));
}

void QuilpSDKAccountMgr::Store(LoginCredential credential) {
    if (!KeepsSession(credential.AccountType)) credential.SessionToken.reset();
    Secrets::Current().Set(LoginCredentialKey, platform::ToJson(credential));
    ForgetPlainText(LoginCredentialKey);
}

}  // namespace Dorrik::QuilpSDK
