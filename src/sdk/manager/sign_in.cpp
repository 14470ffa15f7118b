// Signing in and registering. The line of the result is written last, so that it is there for failed connections too.
#include "core/device/build_identity.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "sdk/bridge/quilp_sdk_binding.hpp"
#include "sdk/manager/flows.hpp"
#include "sdk/manager/phone_number_utils.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;
using platform::ToJson;
using LoginAnswer = platform::Task<std::optional<LoginResult>>;

// Keeps the account when the server accepts it.
template <class Call>
LoginAnswer QuilpSDKMgr::SignIn(const char* line, std::optional<AccountType> accountType, Call call, std::int32_t signOuts) {
    const platform::Handle self = this;
    const auto result = co_await Request(std::move(call), [=](const auto& answer) {
        if (!Accepted(answer)) return;
        if (signOuts != QuilpSDKAccountMgr::_signOuts) throw platform::CancelledError("The player has signed out since.");
        QuilpSDKAccountMgr::SetLoginResult(answer->Data, accountType);
    });
    Log::Debug(line, result);
    co_return result;
}

LoginAnswer QuilpSDKMgr::SignInThroughChannel(const char* line, AccountType accountType, Parameters extraData,
                                              std::int32_t signOuts) {
    const auto call = [=, this] {
        return _userServer->ThirdPartLoginAsync(AppId, GameConfig::ChannelId(), platform::EnumText(accountType),
                                                ToJson(extraData), _invokeOption);
    };
    return SignIn(line, accountType, call, signOuts);
}

LoginAnswer QuilpSDKMgr::GuestLogin(Text deviceId) {
    const auto extraData = std::make_shared<TextMap>();
    (*extraData)["accountId"] = deviceId;
    return SignInThroughChannel("GuestLogin result: {@Result}", AccountType::Guest, FillExtraData(extraData));
}

platform::Task<bool> QuilpSDKMgr::IsCredentialValid(std::optional<LoginCredential> loginCredential) {
    if (!loginCredential || !loginCredential->AccountType) co_return false;
    if (platform::IsBlank(loginCredential->SessionToken.value_or(""))) co_return false;
    const AccountType type = *loginCredential->AccountType;
    if (type == AccountType::Guest || type == AccountType::Official) co_return true;
    co_return co_await QuilpSDKBinding::IsCredentialValid(std::move(loginCredential));
}

LoginAnswer QuilpSDKMgr::LoginWithSession(Text session, std::optional<AccountType> accountType, Parameters extraData) {
    const platform::Handle self = this;
    Log::Debug("LoginWithSession");
    const auto call = [=, this, extra = FillExtraData(extraData)] {
        return _userServer->LoginWithSessionAsync(AppId, session, ToJson(extra), _invokeOption);
    };
    const auto result = co_await SignIn("LoginWithSession result: {@Result}", accountType, call);
    if (result && result->Code == static_cast<std::int32_t>(QuilpSDKErrorCode::TokenInvalid))
        QuilpSDKAccountMgr::ClearSavedLoginCredential();
    co_return result;
}

QuilpSDKMgr::Answer<UserTokenResult> QuilpSDKMgr::GetUserToken(Text initUserId, Parameters extraData) {
    const platform::Handle self = this;
    co_await Connect();
    const std::string extra = ToJson(FillExtraData(extraData));
    const auto answer =
        co_await _userServer->GetUserTokenAsync(AppId, QuilpSDKAccountMgr::Session(), initUserId, extra, _invokeOption);
    if (Accepted(answer) && answer->Data) QuilpSDKAccountMgr::SetRoleId(answer->Data->RoleId);
    Log::Debug("GetUserToken result: {@Result}", answer);
    co_return answer;
}

LoginAnswer QuilpSDKMgr::LoginWithUserNameAndPass(Text userName, Text password, Parameters extraData) {
    return SignIn("LoginWithUserNameAndPass result: {@Result}", AccountType::Official,
                  [=, this, extra = FillExtraData(extraData)] {
                      return _userServer->LoginWithUserNameAndPassAsync(AppId, userName, EncryptData(password), ToJson(extra),
                                                                        _invokeOption);
                  });
}

LoginAnswer QuilpSDKMgr::LoginWithPhoneAndPass(Text callingCountryCode, Text phone, Text password, Parameters extraData) {
    return LoginWithUserNameAndPass(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone), password, extraData);
}

LoginAnswer QuilpSDKMgr::LoginWithPhoneAndVerifyCode(Text phone, Text smsCode, Parameters extraData) {
    return SignIn("LoginWithPhoneAndVerifyCode result: {@Result}", AccountType::Official,
                  [=, this, extra = FillExtraData(extraData)] {
                      return _userServer->LoginWithPhoneAndVerifyCodeAsync(AppId, phone, smsCode, ToJson(extra), _invokeOption);
                  });
}

LoginAnswer QuilpSDKMgr::LoginWithPhoneAndVerifyCode(Text callingCountryCode, Text phone, Text smsCode, Parameters extraData) {
    return LoginWithPhoneAndVerifyCode(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone), smsCode, extraData);
}

LoginAnswer QuilpSDKMgr::LoginWithEmailAndVerifyCode(Text email, Text smsCode, Parameters extraData) {
    return SignIn("LoginWithEmailAndVerifyCode result: {@Result}", AccountType::Official,
                  [=, this, extra = FillExtraData(extraData)] {
                      return _userServer->LoginWithEmailAndVerifyCodeAsync(AppId, email, smsCode, ToJson(extra), _invokeOption);
                  });
}

LoginAnswer QuilpSDKMgr::RegisterWithPhone(Text phone, Text verifyCode, Text newPass, Parameters extraData) {
    return SignIn("RegisterWithPhone result: {@Result}", AccountType::Official, [=, this, extra = FillExtraData(extraData)] {
        return _userServer->RegisterWithPhoneAsync(AppId, phone, verifyCode, EncryptData(newPass), ToJson(extra), _invokeOption);
    });
}

LoginAnswer QuilpSDKMgr::RegisterWithPhone(Text callingCountryCode, Text phone, Text verifyCode, Text newPass,
                                           Parameters extraData) {
    return RegisterWithPhone(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone), verifyCode, newPass, extraData);
}

LoginAnswer QuilpSDKMgr::RegisterWithEmail(Text email, Text verifyCode, Text newPass, Parameters extraData) {
    return SignIn("RegisterWithEmail result: {@Result}", AccountType::Official, [=, this, extra = FillExtraData(extraData)] {
        return _userServer->RegisterWithEmailAsync(AppId, email, verifyCode, EncryptData(newPass), ToJson(extra), _invokeOption);
    });
}

LoginAnswer QuilpSDKMgr::ThirdPartSDKLogin(Parameters sdkLoginParam, AccountType accountType, Parameters extraData) {
    const platform::Handle self = this;
    const std::int32_t signOuts = QuilpSDKAccountMgr::_signOuts;
    extraData = FillExtraData(extraData);
    const QuilpSDKResult signedIn = co_await QuilpSDKBinding::Login(sdkLoginParam, accountType);
    Log::Debug("ThirdPartSDKLogin");
    if (!signedIn.Success()) co_return LoginResult(signedIn.Code, signedIn.DataText());

    const auto add = [&](const std::string& key, const Text& value) {
        if (!extraData->try_emplace(key, value).second) throw platform::DuplicateKeyError(key);
    };
    add("sdkData", ToJson(signedIn.Data));
    if (sdkLoginParam)
        for (const auto& [key, value] : *sdkLoginParam) add(key, value);
    co_return co_await SignInThroughChannel("ThirdPartLogin result: {@Result}", accountType, extraData, signOuts);
}

LoginAnswer QuilpSDKMgr::OneKeyLogin(Parameters sdkLoginParam, Parameters extraData) {
    const platform::Handle self = this;
    const std::int32_t signOuts = QuilpSDKAccountMgr::_signOuts;
    extraData = FillExtraData(extraData);
    const QuilpSDKResult vouched = co_await QuilpSDKBinding::Login(sdkLoginParam, AccountType::Official);
    Log::Debug("OneKeyLogin");
    if (!vouched.Success()) co_return LoginResult(vouched.Code, vouched.DataText());

    const auto* data = vouched.Data.TryGet<platform::ValueMap>();
    if (!data) throw platform::InvalidCastError("The answer of the one-key sign-in is no object.");
    const auto token = data->find("token");
    const auto result = co_await LoginWithOneKeyToken(
        token == data->end() || token->second.IsNone() ? std::nullopt : Text(token->second.ToText()), extraData, signOuts);
    Log::Debug("OneKeyLogin result: {@Result}", result);
    co_return result;
}

LoginAnswer QuilpSDKMgr::LoginWithOneKeyToken(Text token, Parameters extraData, std::int32_t signOuts) {
    Log::Debug("LoginWithOneKeyToken");
    const auto call = [=, this, extra = FillExtraData(extraData)] {
        return _userServer->LoginWithOneKeyTokenAsync(AppId, token, ToJson(extra), _invokeOption);
    };
    return SignIn("LoginWithOneKeyToken result: {@Result}", AccountType::Official, call, signOuts);
}

}  // namespace Dorrik::QuilpSDK
