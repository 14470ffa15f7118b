// The signed-in account's own data. What the server has accepted changes the account's state before the line is written.
#include <algorithm>

#include "core/time/time.hpp"
#include "platform/data/json.hpp"
#include "sdk/manager/flows.hpp"
#include "sdk/manager/phone_number_utils.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;
using platform::ToJson;
using Account = QuilpSDKAccountMgr;
using ApiAnswer = platform::Task<std::optional<ApiResult>>;
using ContactAnswer = platform::Task<std::optional<ChangeEmailOrPhoneNumberResult>>;
using RealNameAnswer = platform::Task<std::optional<RealNameInfoResult>>;

// Like the other operations here, it goes through Request: connect, call the server, then handle
// the answer. The session is read inside the call, after connecting, so it is the one valid at
// that moment and not at the time of asking.
RealNameAnswer QuilpSDKMgr::RealNameVerify(Text realName, Text identityCard) {
    return Request(
        [=, this] { return _userServer->RealNameVerifyAsync(AppId, Account::Session(), realName, identityCard, _invokeOption); },
        [](const auto& answer) {
            // Accepted throws when there is no answer at all; then neither the account changes nor
            // the log line is written.
            if (Accepted(answer)) Account::SetRealNameVerified();
            Log::Debug("RealNameVerify result: {@Result}", answer);
        });
}

// Only fetches and logs; the account's own state stays as it is. The code's type travels as text,
// not as the enum's number.
RealNameAnswer QuilpSDKMgr::GetRealNameInfo(Text verifyCode, VerifyCodeType verifyCodeType) {
    return Request(
        [=, this] {
            const std::string type(VerifyCodeTypeExtensions::ToStringFast(verifyCodeType));
            return _userServer->GetRealNameInfoAsync(Account::Session(), verifyCode, type, _invokeOption);
        },
        LogAnswer("GetRealNameInfo result: {@Result}"));
}

// The common end of the four operations that change or bind an email address or a phone number.
// `line` is kept as a bare pointer until the answer comes, so it has to be a string literal or
// live as long.
template <class Call>
ContactAnswer QuilpSDKMgr::ChangeContacts(const char* line, Call call) {
    return Request(std::move(call), [line](const auto& answer) {
        // An accepted answer without data leaves session, number and address untouched.
        if (Accepted(answer) && answer->Data) {
            // The answer brings a session token along. It is handed over first, as each later
            // operation reads the account's session anew.
            Account::UpdateSession(answer->Data->SessionToken);
            // Number and address are both taken from the answer, whichever of them was changed, so
            // the server's form counts and not what the player typed.
            Account::SetMobilePhoneNumber(answer->Data->NewPhoneNumber);
            Account::SetEmail(answer->Data->NewEmail);
        }
        Log::Debug(line, answer);
    });
}

ContactAnswer QuilpSDKMgr::ChangeEmail(Text verifyToken, Text newEmail, Text verifyCode, Parameters extraData) {
    return ChangeContacts("ChangeEmail result: {@Result}", [=, this] {
        // The extra data is filled in only once the connection stands, and travels as one JSON
        // text.
        const std::string extra = ToJson(FillExtraData(extraData));
        return _userServer->ChangeEmailAsync(Account::Session(), verifyToken, newEmail, verifyCode, extra, _invokeOption);
    });
}

// Country code and number are joined into one full number before they are sent. The log and the
// account get their values from the answer, through ChangeContacts.
ContactAnswer QuilpSDKMgr::ChangeMobilePhone(Text verifyToken, Text callingCountryCode, Text newPhone, Text verifyCode,
                                             Parameters extraData) {
    return ChangeContacts("ChangeMobilePhone result: {@Result}", [=, this] {
        const std::string extra = ToJson(FillExtraData(extraData));
        return _userServer->ChangeMobilePhoneAsync(Account::Session(), verifyToken,
                                                   PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, newPhone), verifyCode,
                                                   extra, _invokeOption);
    });
}

// Binding needs no verifyToken, in contrast to ChangeMobilePhone; the code sent with the number is
// enough for the call.
ContactAnswer QuilpSDKMgr::BindingPhoneNumber(Text callingCountryCode, Text phone, Text verifyCode, Parameters extraData) {
    return ChangeContacts("BindingPhoneNumber result: {@Result}", [=, this] {
        const std::string extra = ToJson(FillExtraData(extraData));
        return _userServer->BindingPhoneNumberAsync(Account::Session(),
                                                    PhoneNumberUtils::GetFullPhoneNumber(callingCountryCode, phone), verifyCode,
                                                    extra, _invokeOption);
    });
}

// The address counterpart of BindingPhoneNumber, with the same handling of the answer.
ContactAnswer QuilpSDKMgr::BindingEmail(Text email, Text verifyCode, Parameters extraData) {
    return ChangeContacts("BindingEmail result: {@Result}", [=, this] {
        const std::string extra = ToJson(FillExtraData(extraData));
        return _userServer->BindingEmailAsync(Account::Session(), email, verifyCode, extra, _invokeOption);
    });
}

ApiAnswer QuilpSDKMgr::ChangeNickName(Text newUserName) {
    return Request([=, this] { return _userServer->ChangeNickNameAsync(Account::Session(), newUserName, _invokeOption); },
                   [=](const auto& answer) {
                       // The name that was sent is stored, not one from the answer. The lambda
                       // holds its own copy, as the answer comes after this method has returned.
                       if (Accepted(answer)) Account::SetNickName(newUserName);
                       Log::Debug("ChangeUserName result: {@Result}", answer);
                   });
}

ApiAnswer QuilpSDKMgr::RemoveLoginDevice(Text deviceId) {
    return Request([=, this] { return _userServer->RemoveLoginDeviceAsync(Account::Session(), deviceId, _invokeOption); },
                   [=](const auto& answer) {
                       const auto& devices = Account::LoginDeviceInfos();
                       // Accepted is asked first, so a missing answer is an error even when no
                       // device list has been loaded. A refusal or a missing list leaves
                       // everything as it is.
                       if (!Accepted(answer) || !devices) return;
                       // Changes the account's list in place, so the device is gone without a new
                       // request. Empty entries stay, and an id that isn't listed removes nothing.
                       std::erase_if(*devices, [&](const auto& device) { return device && device->DeviceId == deviceId; });
                   });
}

QuilpSDKMgr::Answer<CouponInfoResult> QuilpSDKMgr::UpdateCouponInfo() {
    return Request([=, this] { return _userServer->GetCouponInfosAsync(AppId, Account::Session(), _invokeOption); },
                   [](const auto& answer) {
                       if (!Accepted(answer) || !answer->Data) return;
                       Account::UpdateCouponInfo(answer->Data);
                       // Whole seconds, the unit in which ExpireAt is compared below.
                       const std::int64_t now = TimeEngine::UnixTimeSeconds();
                       // Marks coupons whose time has passed. With now at 1000, an ExpireAt of 999
                       // is expired, while 1000 keeps its state. The mark is set on the answer's
                       // own coupon objects, so the caller's result shows it too. It is as of this
                       // moment; a coupon that runs out later is marked at the next update.
                       for (const auto& coupon : *answer->Data)
                           if (coupon && coupon->ExpireAt < now) coupon->State = static_cast<std::uint8_t>(CouponState::Expired);
                   });
}

// The role goes out as JSON text. The answer is neither stored nor logged, and as it isn't put to
// Accepted, a missing one reaches the caller as an empty optional instead of an error.
ApiAnswer QuilpSDKMgr::SubmitRoleInfo(RoleInfo roleInfo) {
    return Request(
        [=, this] { return _userServer->SubmitRoleInfoAsync(AppId, Account::Session(), ToJson(roleInfo), _invokeOption); },
        nothing);
}

// Any error on the way, also a failed connection, gives the default 86, and the caller can't see
// that it is one. An empty answer from the server is no error and is returned as it is.
platform::Task<QuilpSDKMgr::Text> QuilpSDKMgr::GetCountryCallingCode() {
    return SafeExecute(
        [self = platform::Handle(this)]() -> platform::Task<Text> {
            // Request isn't used here, so the connection has to be made by hand before the call.
            co_await self->Connect();
            const Text code = co_await self->_userServer->GetCountryCallingCodeAsync(_invokeOption);
            Log::Debug("GetCountryCallingCode result: {Code}", code);
            co_return code;
        },
        "86");
}

// None after any error, so the caller can't tell a failed call from a server that has no address
// for this game and channel.
platform::Task<QuilpSDKMgr::Text> QuilpSDKMgr::GetGameUrl(Text game, Text channelId) {
    return SafeExecute(
        [=, self = platform::Handle(this)]() -> platform::Task<Text> {
            co_await self->Connect();
            const Text url = co_await self->_userServer->GetGameUrlAsync(game, channelId);
            Log::Debug("GetGameUrl result: {url}", url);
            co_return url;
        },
        std::nullopt);
}

}  // namespace Dorrik::QuilpSDK
