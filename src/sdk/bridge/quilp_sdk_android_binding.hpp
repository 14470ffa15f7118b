// The device's native SDK layer on Android: for each account kind and each payment way a Java plug-in class, whose methods are
// called through the current activity. Parameters travel as one JSON text. Away from Android every question is answered with no,
// and every call that waits for an answer ends by its time-out.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "enums/QuilpSDK/AccountType.hpp"
#include "enums/QuilpSDK/PayWay.hpp"
#include "platform/scene/task.hpp"
#include "sdk/bridge/quilp_sdk_result.hpp"
#include "sdk/bridge/sdk_role_info.hpp"
#include "sdk/manager/login_credential.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

class QuilpSDKAndroidBinding {
public:
    // What the plug-in understands; the keys are the caller's business. Null for none.
    using Parameters = std::shared_ptr<TextMap>;
    using Result = platform::Task<QuilpSDKResult>;

    static void Init(const Parameters& param);
    static Result IsCredentialValid(std::optional<LoginCredential> loginCredential);

    static Result Login(AccountType accountType, Parameters param);
    static Result Logout(AccountType accountType, Parameters param);
    static Result SwitchLogin(AccountType accountType, Parameters param);
    static Result SubmitExtraData(AccountType accountType, SDKRoleInfo roleInfo);
    static bool IsAccountTypeSupport(AccountType accountType);
    static bool IsOneKeyLoginSupport();

    static std::optional<std::string> GetSDKPayInfo(PayWay payWay);
    static Result Pay(PayWay payWay, Parameters param);
    static Result RequestProduct(PayWay payWay, Parameters param);
    static Result ConsumeOrder(PayWay payWay, Parameters param);
    static Result QueryUncompletedOrders(PayWay payWay, Parameters param);
    static bool SupportQueryUncompletedOrder(PayWay payWay);
    static bool IsPayWaySupport(PayWay payWay);

    // Whether the layer has an exit of its own, which then has been asked for.
    static bool Exit(const Parameters& param);

    static void ShareImgTo(const std::string& imgPath, const std::string& shareSubject, const std::string& shareMessage);
    // The address isn't passed on.
    static void ShareTextTo(const std::string& content, const std::string& url);

    static bool IsRewardVideoAdLoaded(const Parameters& param);
    static void ShowRewardVideoAd(const Parameters& param);
    static void LoadRewardVideoAd(const Parameters& param);
    static void SetAdUserId(const Parameters& param);

private:
    static Result CallAsync(std::optional<std::string> pluginName, std::string method, std::string parameters,
                            std::int32_t timeoutMilliseconds = 0);
    // Asks first whether the plug-in has the method.
    static Result CallIfSupported(std::optional<std::string> pluginName, std::string method, std::string parameters);
};

}  // namespace Dorrik::QuilpSDK
