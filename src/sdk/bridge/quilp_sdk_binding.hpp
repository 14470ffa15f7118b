// The way to the device's native SDK layer: signing in through the SDKs of stores and networks, their payments, sharing and
// advertisements.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

#include "enums/QuilpSDK/ProductType.hpp"
#include "platform/ui/image.hpp"
#include "sdk/bridge/quilp_sdk_android_binding.hpp"

namespace Dorrik::QuilpSDK {

// A static front that the game calls instead of the Android layer. Most methods only turn the
// arguments round: here the parameters come first and the account kind or payment way last, there
// it is the other way about. The one state is the map of shared textures. Its keys own their
// textures, so a shared texture stays in memory and its address can't pass to a new one, which
// would then be shared with the old picture.
class QuilpSDKBinding {
    using Android = QuilpSDKAndroidBinding;

public:
    using Parameters = Android::Parameters;
    using Result = Android::Result;

    static void Init(const Parameters& param);
    // Unlike the other calls that wait, this gives a plain bool and drops the code and data of the
    // answer.
    static platform::Task<bool> IsCredentialValid(std::optional<LoginCredential> loginCredential);

    // The task ends with a QuilpSDKResult whose code must be checked; a missing answer ends it
    // with a time-out error instead.
    static Result Login(Parameters param, AccountType accountType) { return Android::Login(accountType, param); }
    static Result Logout(Parameters param, AccountType accountType) { return Android::Logout(accountType, param); }
    static Result SwitchLogin(Parameters param, AccountType accountType) { return Android::SwitchLogin(accountType, param); }
    static Result SubmitExtraData(SDKRoleInfo roleInfo, AccountType accountType) {
        return Android::SubmitExtraData(accountType, roleInfo);
    }
    // Answered at once, without a task, so it can be asked while a login choice is being built.
    static bool IsAccountTypeSupport(AccountType accountType) { return Android::IsAccountTypeSupport(accountType); }
    static bool IsOneKeyLoginSupport() { return Android::IsOneKeyLoginSupport(); }

    static std::optional<std::string> GetSDKPayInfo(PayWay payWay) { return Android::GetSDKPayInfo(payWay); }
    static Result Pay(Parameters param, PayWay payWay) { return Android::Pay(payWay, param); }
    static Result RequestProduct(Parameters param, PayWay payWay) { return Android::RequestProduct(payWay, param); }
    static Result ConsumeOrder(Parameters param, PayWay payWay) { return Android::ConsumeOrder(payWay, param); }
    // Takes a finished map, which may be null for no parameters.
    static Result QueryUncompletedOrders(Parameters param, PayWay payWay) {
        return Android::QueryUncompletedOrders(payWay, param);
    }
    // Builds a map with the single entry productType, holding the enum's number as decimal text,
    // and goes on to the overload above. A caller that needs further entries has to use that
    // overload and set productType itself.
    static Result QueryUncompletedOrders(ProductType productType, PayWay payWay);
    static bool SupportQueryUncompletedOrder(PayWay payWay) { return Android::SupportQueryUncompletedOrder(payWay); }
    static bool IsPayWaySupport(PayWay payWay) { return Android::IsPayWaySupport(payWay); }

    static bool Exit(const Parameters& param) { return Android::Exit(param); }

    // As it looks now; a texture that was shared before is shared as it looked then.
    static void ShareImgTo(const std::shared_ptr<platform::Texture>& texture);
    // Hands the path on as it is and leaves the map of textures alone. The texture overload ends
    // here too, with an empty subject and message.
    static void ShareImgTo(const std::string& imgPath, const std::string& shareSubject, const std::string& shareMessage) {
        Android::ShareImgTo(imgPath, shareSubject, shareMessage);
    }
    // An address that has to reach the receiver must be part of the content.
    static void ShareTextTo(const std::string& content, const std::string& url) { Android::ShareTextTo(content, url); }

    static bool IsRewardVideoAdLoaded(const Parameters& param) { return Android::IsRewardVideoAdLoaded(param); }
    static void ShowRewardVideoAd(const Parameters& param) { Android::ShowRewardVideoAd(param); }
    static void LoadRewardVideoAd(const Parameters& param) { Android::LoadRewardVideoAd(param); }
    static void SetAdUserId(const Parameters& param) { Android::SetAdUserId(param); }

private:
    // Their files stay, as other applications may still be reading them.
    static inline std::unordered_map<std::shared_ptr<platform::Texture>, std::string> SharedTexturePaths;
};

}  // namespace Dorrik::QuilpSDK
