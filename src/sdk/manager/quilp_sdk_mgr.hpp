// The account SDK, for the game's logic: it signs the player in, manages the account, and creates, pays and delivers orders.
//
//     const auto result = co_await QuilpSDKMgr::Inst()->GuestLogin(deviceId);
//     if (result && result->Successful()) Enter(QuilpSDKAccountMgr::RoleId());
//
// A scene load destroys the manager. Who needs it after a wait keeps a handle, which also lets it finish what it has begun:
//
//     const platform::Handle sdk = QuilpSDKMgr::Inst();
//
// What goes wrong on the way to a server is a result too: its code is -1 without a connection, -2 after a time-out and -3 for a call
// that failed. Only GetUserToken and VerifySDKPayData end with the error itself, and every operation with that of an answer that can't
// be read. A result is none where the server answered `null`.
//
// Extra data is the caller's own map: operations put what they know into it, and it can't be used for a second ThirdPartSDKLogin.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/debug/attributes.hpp"
#include "core/services/singletons.hpp"
#include "enums/QuilpSDK/AccountType.hpp"
#include "enums/QuilpSDK/PayWay.hpp"
#include "enums/QuilpSDK/VerifyCodeType.hpp"
#include "enums/QuilpSDK/VerifyCodeUsage.hpp"
#include "platform/data/crypto.hpp"
#include "platform/network/web_api_client.hpp"
#include "platform/scene/task.hpp"
#include "sdk/manager/calling_country_code_info.hpp"
#include "sdk/manager/login_credential.hpp"
#include "sdk/manager/quilp_sdk_account_mgr.hpp"
#include "sdk/manager/role_info.hpp"
#include "sdk/manager/store_results.hpp"
#include "sdk/manager/uncompleted_orders.hpp"
#include "sdk/records/gm_results.hpp"
#include "sdk/records/iap_order_sign_result.hpp"
#include "sdk/records/results.hpp"

namespace Dorrik::QuilpSDK {

class GMServer;
class IapServer;
class UserServer;

// Whom the manager talks to, and as whom.
struct QuilpSDKServers {
    std::optional<std::string> CallingCountryCodeAsset{};  // a JSON array; without it the installation's own list holds
    std::optional<std::string> RsaPublicKeyAsset{};        // the account server's key as PEM
    std::string AppId{}, AppKey{};
    std::string IpHost{};  // "127.0.0.1:8090"; while it is empty, the one of the hosts that answers first
    std::vector<std::string> Hosts{};
};

class QuilpSDKMgr : public ComponentSingleton<QuilpSDKMgr>, public QuilpSDKServers {
public:
    using Text = std::optional<std::string>;
    using Parameters = std::shared_ptr<TextMap>;
    template <class R>
    using Answer = platform::Task<std::optional<R>>;

    // From the installation's settings. A new manager starts with them; the game's logic may still change its own until it starts.
    static inline QuilpSDKServers Installed;

    QuilpSDKMgr();
    ~QuilpSDKMgr() override;

    const std::vector<CallingCountryCodeInfo>& SupportCallingCountryCodes() const { return _supportCallingCountryCodes; }
    // Whether the country is one of the list; the number is not looked at.
    bool IsValidPhoneNumber(const Text& countryCode, const Text& phone) const;
    static bool IsAccountTypeSupport(AccountType accountType);
    static bool IsPayWaySupport(PayWay payWay);

    // ---- Signing in (sign_in.cpp)

    Answer<LoginResult> GuestLogin(Text deviceId);
    // Whether LoginWithSession can be tried with it.
    platform::Task<bool> IsCredentialValid(std::optional<LoginCredential> loginCredential);
    Answer<LoginResult> LoginWithSession(Text session, std::optional<AccountType> accountType, Parameters extraData);
    Answer<UserTokenResult> GetUserToken(Text initUserId, Parameters extraData);
    Answer<LoginResult> LoginWithUserNameAndPass(Text userName, Text password, Parameters extraData);
    Answer<LoginResult> LoginWithPhoneAndPass(Text callingCountryCode, Text phone, Text password, Parameters extraData);
    Answer<LoginResult> LoginWithPhoneAndVerifyCode(Text phone, Text smsCode, Parameters extraData);
    Answer<LoginResult> LoginWithPhoneAndVerifyCode(Text callingCountryCode, Text phone, Text smsCode, Parameters extraData);
    Answer<LoginResult> LoginWithEmailAndVerifyCode(Text email, Text smsCode, Parameters extraData);
    Answer<LoginResult> RegisterWithPhone(Text phone, Text verifyCode, Text newPass, Parameters extraData);
    Answer<LoginResult> RegisterWithPhone(Text callingCountryCode, Text phone, Text verifyCode, Text newPass,
                                          Parameters extraData);
    Answer<LoginResult> RegisterWithEmail(Text email, Text verifyCode, Text newPass, Parameters extraData);
    // Through the device's SDK of that kind of account, then at the account server.
    Answer<LoginResult> ThirdPartSDKLogin(Parameters sdkLoginParam, AccountType accountType, Parameters extraData);
    // With the phone number that the device itself vouches for.
    Answer<LoginResult> OneKeyLogin(Parameters sdkLoginParam, Parameters extraData);

    // ---- Verify codes and passwords (passwords.cpp)

    Answer<ApiResult> RequestPhoneVerifyCode(VerifyCodeUsage usage);
    Answer<ApiResult> RequestPhoneVerifyCodeWithSpecialPhone(Text phone);
    Answer<ApiResult> RequestPhoneVerifyCodeWithSpecialPhone(Text callingCountryCode, Text phone);
    Answer<ApiResult> RequestEmailVerifyCode(VerifyCodeUsage usage);
    Answer<ApiResult> RequestEmailVerifyCodeWithSpecialEmail(Text email);
    Answer<ApiResult> ForgetPasswordWithPhone(Text phone);
    Answer<ApiResult> ForgetPasswordWithPhone(Text callingCountryCode, Text phone);
    Answer<ApiResult> ForgetPasswordWithEmail(Text email);
    Answer<ApiResult> ResetPasswordWithVerifyCode(Text emailOrPhone, Text verifyCode, Text newPass);
    Answer<ApiResult> ResetPasswordWithPhoneVerifyCode(Text callingCountryCode, Text phone, Text verifyCode, Text newPass);
    // A token for one of the changes below; the account's own session stays.
    Answer<SessionResult> GetSessionTokenByVerifyCode(Text verifyCode, VerifyCodeType verifyCodeType);
    Answer<ChangePasswordResult> ChangePassword(Text verifyCode, VerifyCodeType verifyCodeType, Text newPass,
                                                Parameters extraData);

    // ---- The account (account.cpp)

    Answer<RealNameInfoResult> RealNameVerify(Text realName, Text identityCard);
    Answer<RealNameInfoResult> GetRealNameInfo(Text verifyCode, VerifyCodeType verifyCodeType);
    // These four take over both contacts from the answer, whichever has changed.
    Answer<ChangeEmailOrPhoneNumberResult> ChangeEmail(Text verifyToken, Text newEmail, Text verifyCode, Parameters extraData);
    Answer<ChangeEmailOrPhoneNumberResult> ChangeMobilePhone(Text verifyToken, Text callingCountryCode, Text newPhone,
                                                             Text verifyCode, Parameters extraData);
    Answer<ChangeEmailOrPhoneNumberResult> BindingPhoneNumber(Text callingCountryCode, Text phone, Text verifyCode,
                                                              Parameters extraData);
    Answer<ChangeEmailOrPhoneNumberResult> BindingEmail(Text email, Text verifyCode, Parameters extraData);
    Answer<ApiResult> ChangeNickName(Text newUserName);
    Answer<ApiResult> RemoveLoginDevice(Text deviceId);
    Answer<CouponInfoResult> UpdateCouponInfo();
    Answer<ApiResult> SubmitRoleInfo(RoleInfo roleInfo);
    platform::Task<Text> GetCountryCallingCode();                // "86" when it can't be told
    platform::Task<Text> GetGameUrl(Text game, Text channelId);  // none when it can't be told

    // ---- Orders (orders.cpp)

    // Of the signed order's role information this sends the text given here.
    Answer<CreateOrderResult> CreateOrder(IapOrderSignResult iapOrderSignResult, Text roleInfo, Text deviceInfo, Text sdkPayInfo);
    Answer<CreateOrderResult> CreateOrder(Text productId, std::int32_t productType, Text productName, Text price, Text currency,
                                          std::int32_t couponId, Text roleId, Text roleName, Text roleInfo, Text channel,
                                          Text version, PayWay payWay, Text serverId, Text deviceInfo, Text sdkPayInfo,
                                          Text notifyUrl, Text ext, Text sign);
    // Pays from the balance and delivers.
    Answer<TestPayResult> TestPayOrder(Text purchaseToken);
    Answer<ApiResult> CancelOrder(Text purchaseToken);
    // Delivers a paid order of the history again, and marks it there when that went well.
    Answer<SupplyOrderResult> SupplyOrder(std::shared_ptr<DisplayOrderData> displayOrderData);
    Answer<QueryOrderResult> QueryOrder(Text purchaseToken);
    Answer<QueryDisplayOrderResult> QueryDisplayOrderList(std::int32_t page);
    static constexpr InspectorButtonAttribute QueryDisplayOrderListButton{"QueryDisplayOrderList"};

    // For administrators.
    Answer<GM::QueryOrdersResult> GM_QueryOrders(Text orderNo, Text payStatusString, Text notifyStatusString, Text productId,
                                                 Text startTime, Text endTime, Text roleId, Text payWayString, Text channel,
                                                 Text version, std::int32_t page);
    Answer<SupplyOrderResult> GM_SupplyOrder(Text orderNo);

    // ---- Payment in the device's store (store_payment.cpp)

    // The ways whose payments VerifySDKPayData can check.
    static constexpr std::array SupportedVerifySDKPayResultPayWays{
        PayWay::AliPay, PayWay::Huawei, PayWay::Mi,      PayWay::WechatPayV2, PayWay::Google,
        PayWay::Huawei, PayWay::Honor,  PayWay::RuStore, PayWay::Samsung,     PayWay::ApplePay};

    // Starts the native layer, and takes up the orders that earlier runs have left unfinished.
    void InitSDK(const Parameters& sdkInitParam);
    // All three are the build's.
    static PayWay GetPayWay();
    static bool NeedRequestProduct();  // before paying
    static bool SupportQueryUncompletedOrder();

    platform::Task<SDKRequestProductResult> RequestProduct(Parameters sdkParam, PayWay payWay);
    // Besides what the store needs, the parameters name the order: orderNo, productId, payWay, price, currency, roleId, channel,
    // version, appId and accountId. Without them nothing is paid.
    platform::Task<SDKPayResult> SDKPay(Parameters sdkParam, PayWay payWay);
    // With the result's data of SDKPay. What the server confirms is delivered and consumed before this ends. The code is -4 when the
    // game's server didn't take the order; InitSDK delivers it at the next start.
    Answer<VerifySDKPayDataResult> VerifySDKPayData(PayWay payWay, Text sdkPayResult, Text orderNo);

    static std::string UncompletedOrderNoFilePath();

    void Construct() override;
    void Release() override {}
    void WhenStarted() override;

private:
    struct Ping {
        std::string Host;
        std::int64_t Milliseconds = 0;  // 0 where nobody answered
    };
    static platform::Task<Ping> Probe(std::string host);
    static platform::Task<std::string> FindBestHost(std::vector<std::string> hosts);
    platform::Task<> ChooseServer();
    std::unique_ptr<platform::WebApiClient> CreateClient() const;
    // Ends with an error when none could be chosen.
    platform::Task<> WaitForServer();
    platform::Task<> Connect();
    // What is paid is checked and acknowledged over a new connection each time: an old one may have died unnoticed, and a call that
    // times out ends those that wait behind it.
    platform::Task<std::unique_ptr<platform::WebApiClient>> ConnectForPayments();

    std::string EncryptData(const Text& clearText) const;
    // The map, or a new one in place of none, with the device's description.
    Parameters FillExtraData(Parameters extraData) const;

    // These three are in flows.hpp.
    template <class Body>
    static std::invoke_result_t<Body&> SafeExecute(Body body);
    template <class Body>
    static platform::Task<Text> SafeExecute(Body body, Text defaultValue);
    template <class Call, class Done>
    std::invoke_result_t<Call&> Request(Call call, Done done);

    // Who signs out meanwhile stays signed out: `signOuts` is how often that had happened when the player asked to sign in.
    template <class Call>
    Answer<LoginResult> SignIn(const char* line, std::optional<AccountType> accountType, Call call,
                               std::int32_t signOuts = QuilpSDKAccountMgr::_signOuts);
    Answer<LoginResult> SignInThroughChannel(const char* line, AccountType accountType, Parameters extraData,
                                             std::int32_t signOuts = QuilpSDKAccountMgr::_signOuts);
    Answer<LoginResult> LoginWithOneKeyToken(Text token, Parameters extraData, std::int32_t signOuts);
    template <class Call>
    Answer<ChangeEmailOrPhoneNumberResult> ChangeContacts(const char* line, Call call);

    Answer<CreateOrderResult> SendOrder(IapOrderSignResult order, Text payWay, Text roleInfo, Text deviceInfo, Text sdkPayInfo);
    static platform::HttpRequest PostJson(std::string uri, std::string json);
    static platform::Task<ApiResult> Delivery(Text notifyUrl, Text content);
    // Whether the game has the order; one that is on record as delivered isn't sent again.
    platform::Task<bool> DeliverOnce(std::string orderNo, Text notifyUrl, Text content);
    // Tells the purchase server that the order reached the game; whether it has taken note.
    platform::Task<bool> Acknowledge(Text purchaseToken);

    // Whether the store is done with the order; one that can't consume orders is.
    static platform::Task<bool> ConsumeInStore(Parameters sdkParam, PayWay payWay);
    // Delivers and consumes a verified order. It never ends with an error.
    platform::Task<OrderProgress> SDKConsumeOrder(std::string orderNo, Parameters sdkParam, PayWay payWay);
    // The same, or what another verification of this run has done or is doing with the order.
    platform::Task<OrderProgress> ConsumeOnce(std::string orderNo, Parameters sdkParam, PayWay payWay);
    platform::Task<> VerifyLocalUncompletedOrder();

    static const platform::InvokeOption _invokeOption;

    std::vector<CallingCountryCodeInfo> _supportCallingCountryCodes;
    std::optional<platform::RsaPublicKey> _keyParameter;
    std::string _allSystemInfo;
    std::shared_ptr<UncompletedOrders> _uncompletedOrders;

    std::unique_ptr<platform::WebApiClient> _webApiClient;  // null until a server is chosen
    std::unique_ptr<UserServer> _userServer;
    std::unique_ptr<IapServer> _iapServer;
    std::unique_ptr<GMServer> _gmServer;
    bool _isStarted = false;
    std::optional<std::string> _startFailure;
    bool _connecting = false;
};

}  // namespace Dorrik::QuilpSDK
