// Verify codes, and passwords that are forgotten or changed.
#include "platform/data/json.hpp"
#include "sdk/manager/flows.hpp"
#include "sdk/manager/phone_number_utils.hpp"

namespace Dorrik::QuilpSDK {

using ApiAnswer = platform::Task<std::optional<ApiResult>>;

namespace {

std::string NameOf(VerifyCodeUsage usage) { return std::string(VerifyCodeUsageExtensions::ToStringFast(usage)); }
std::string NameOf(VerifyCodeType type) { return std::string(VerifyCodeTypeExtensions::ToStringFast(type)); }

}  // namespace

ApiAnswer QuilpSDKMgr::RequestPhoneVerifyCode(VerifyCodeUsage usage) {
    return Request(
        [=, this] {
            return _userServer->RequestPhoneVerifyCodeAsync(QuilpSDKAccountMgr::Session(), NameOf(usage), _invokeOption);
        },
        LogAnswer("RequestPhoneVerifyCode result: {@Result}"));
}

ApiAnswer QuilpSDKMgr::RequestPhoneVerifyCodeWithSpecialPhone(Text phone) {
    return Request([=, this] { return _userServer->RequestPhoneVerifyCodeWithSpecialPhoneAsync(phone, _invokeOption); },
                   LogAnswer("RequestPhoneVerifyCodeWithSpecialPhone result: {@Result}"));
}
ApiAnswer QuilpSDKMgr::RequestPhoneVerifyCodeWithSpecialPhone(Text callingCountryCode, Text phone) {
    return RequestPhoneVerifyCodeWithSpecialPhone(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone));
}

ApiAnswer QuilpSDKMgr::RequestEmailVerifyCode(VerifyCodeUsage usage) {
    return Request(
        [=, this] {
            return _userServer->RequestEmailVerifyCodeAsync(QuilpSDKAccountMgr::Session(), NameOf(usage), _invokeOption);
        },
        LogAnswer("RequestEmailVerifyCode result: {@Result}"));
}

ApiAnswer QuilpSDKMgr::RequestEmailVerifyCodeWithSpecialEmail(Text email) {
    return Request([=, this] { return _userServer->RequestEmailVerifyCodeWithSpecialEmailAsync(email, _invokeOption); },
                   LogAnswer("RequestEmailVerifyCodeWithSpecialEmail result: {@Result}"));
}

ApiAnswer QuilpSDKMgr::ForgetPasswordWithPhone(Text phone) {
    return Request([=, this] { return _userServer->ForgetPasswordWithPhoneAsync(phone, _invokeOption); },
                   LogAnswer("ForgetPasswordWithPhone result: {@Result}"));
}
ApiAnswer QuilpSDKMgr::ForgetPasswordWithPhone(Text callingCountryCode, Text phone) {
    return ForgetPasswordWithPhone(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone));
}

ApiAnswer QuilpSDKMgr::ForgetPasswordWithEmail(Text email) {
    return Request([=, this] { return _userServer->ForgetPasswordWithEmailAsync(email, _invokeOption); },
                   LogAnswer("ForgetPasswordWithEmail result: {@Result}"));
}

ApiAnswer QuilpSDKMgr::ResetPasswordWithVerifyCode(Text emailOrPhone, Text verifyCode, Text newPass) {
    return Request(
        [=, this] {
            return _userServer->ResetPasswordWithVerifyCodeAsync(emailOrPhone, verifyCode, EncryptData(newPass), _invokeOption);
        },
        LogAnswer("ResetPasswordWithVerifyCode result: {@Result}"));
}
ApiAnswer QuilpSDKMgr::ResetPasswordWithPhoneVerifyCode(Text callingCountryCode, Text phone, Text verifyCode, Text newPass) {
    return ResetPasswordWithVerifyCode(PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone), verifyCode, newPass);
}

QuilpSDKMgr::Answer<SessionResult> QuilpSDKMgr::GetSessionTokenByVerifyCode(Text verifyCode, VerifyCodeType verifyCodeType) {
    return Request(
        [=, this] {
            return _userServer->GetSessionTokenByVerifyCodeAsync(QuilpSDKAccountMgr::Session(), verifyCode,
                                                                 NameOf(verifyCodeType), _invokeOption);
        },
        LogAnswer("GetSessionTokenByVerifyCode result: {@Result}"));
}

QuilpSDKMgr::Answer<ChangePasswordResult> QuilpSDKMgr::ChangePassword(Text verifyCode, VerifyCodeType verifyCodeType,
                                                                      Text newPass, Parameters extraData) {
    return Request(
        [=, this] {
            const Parameters extra = FillExtraData(extraData);
            return _userServer->ChangePasswordAsync(QuilpSDKAccountMgr::Session(), verifyCode, NameOf(verifyCodeType),
                                                    EncryptData(newPass), platform::ToJson(extra), _invokeOption);
        },
        [](const auto& answer) {
            platform::Log::Debug("ChangePassword result: {@Result}", answer);
            if (!Accepted(answer)) return;
            if (!answer->Data) throw platform::NullReferenceError("The new session is missing.");
            QuilpSDKAccountMgr::UpdatePasswordUpdateTime(answer->Data->PasswordUpdateTime);
            QuilpSDKAccountMgr::UpdateSession(answer->Data->SessionToken);
        });
}

}  // namespace Dorrik::QuilpSDK
