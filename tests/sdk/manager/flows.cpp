// Each operation against what it sends and the line it writes.
#include "platform/data/json.hpp"
#include "sdk/sdk_test.hpp"
#include "support/raw_server.hpp"

using testing::Each;
using testing::ElementsAre;
using testing::Not;
using testing::StartsWith;

namespace Dorrik::QuilpSDK {

using Account = QuilpSDKAccountMgr;

// Signing in comes with the fixture, so each test starts with the session token S in the account.
// That is the S in the forms below.
class FlowsTest : public SdkTest {
protected:
    FlowsTest() { SignIn(); }

    static void SignIn() {
        // Only the token is filled. Values such as the phone number stay absent until an operation
        // supplies them, which lets a test see exactly what that operation changed.
        const auto data = std::make_shared<LoginData>();
        data->SessionToken = "S";
        Account::SetLoginResult(data, AccountType::Official);
    }
    // "name=value name=value". Filled extra data is *, an encrypted password #.
    std::string Sent(const Request& request) {
        // Pairs are joined in the order of the form, so comparing this text checks the order of
        // the fields as well as their values. Nothing is escaped: the nickname "a b" appears with
        // its space.
        std::string text;
        for (const auto& [name, value] : request.Form) {
            // These values are known only by their shape. Extra data must open with the device
            // info, so even a call given nullptr has to fill it in to be shown as *. An encrypted
            // password is 128 bytes, which Base64 turns into 4 * 43 = 172 characters; 128 leaves 2
            // when divided by 3, hence the one '=' at the end. A password sent as it is would show
            // as "pass" and fail the comparison.
            const bool isExtra = value.starts_with(R"({"deviceInfo":")"),
                       isEncrypted = value.size() == 172 && value.ends_with('=');
            text += (text.empty() ? "" : " ") + name + "=" + (isExtra ? "*" : isEncrypted ? "#" : value);
        }
        return text;
    }
};

TEST_F(FlowsTest, SendWhatTheyShould) {
    QuilpSDKMgr& m = *Manager;
    // Waits for the task and drops its result, since the rows check only the request and the line
    // written.
    const auto run = [this](const auto& task) { Finish(task); };
    RoleInfo role;
    // Only the role's id is set, and the JSON sent has only that: unset members are left out.
    role.RoleId = "7";
    IapOrderSignResult order;
    order.ProductId = "p", order.ProductType = 3, order.ProductName = "n", order.Price = "6.00", order.Currency = "CNY";
    // The role info in the order isn't what is sent. CreateOrder takes it as an argument of its
    // own, so the form must show "ri" and not "unused".
    order.CouponId = -1, order.RoleId = "r", order.RoleName = "rn", order.RoleInfo = "unused", order.Channel = "c";
    // Ext is left unset, and no pay info is given. Both still appear in the form, as empty fields.
    order.Version = "v", order.PayWay = PayWay::EditorTestPay, order.ServerId = "s", order.NotifyUrl = "u", order.Sign = "x";

    // The rows run in order on one manager and one account, so a row that changed the session
    // would break those after it.
    const struct {
        // Names the operation to answer and labels a failure. Two rows may share it, as the two
        // ways to create an order do.
        const char* Operation;
        // The whole form as Sent writes it. A phone number carries its country code in brackets,
        // so "86" and "1" become (86)1, also where it serves as the user name.
        const char* Form;
        const char* Line;  // empty for an operation without one
        // The functions hold the order and the role by reference and run only in the loop below. A
        // change to either before the loop would show in the forms.
        std::function<void()> Run;
    } flows[] = {
        {"user/loginwithusernameandpass", "userName=(86)1 password=# extraData=*", "LoginWithUserNameAndPass",
         [&] { run(m.LoginWithPhoneAndPass("86", "1", "pass", nullptr)); }},
        {"user/loginwithphoneandverifycode", "phone=(86)1 verifyCode=2 extraData=*", "LoginWithPhoneAndVerifyCode",
         [&] { run(m.LoginWithPhoneAndVerifyCode("86", "1", "2", nullptr)); }},
        {"user/loginwithemailandverifycode", "email=e verifyCode=2 extraData=*", "LoginWithEmailAndVerifyCode",
         [&] { run(m.LoginWithEmailAndVerifyCode("e", "2", nullptr)); }},
        {"user/registerwithphone", "phone=(86)1 verifyCode=2 password=# extraData=*", "RegisterWithPhone",
         [&] { run(m.RegisterWithPhone("86", "1", "2", "pass", nullptr)); }},
        {"user/registerwithemail", "email=e verifyCode=2 password=# extraData=*", "RegisterWithEmail",
         [&] { run(m.RegisterWithEmail("e", "2", "pass", nullptr)); }},
        {"user/getusertoken", "sessionToken=S initUserId=i extraData=*", "GetUserToken",
         [&] { run(m.GetUserToken("i", nullptr)); }},

        {"user/requestphoneverifycode", "sessionToken=S usage=ResetPass", "RequestPhoneVerifyCode",
         [&] { run(m.RequestPhoneVerifyCode(VerifyCodeUsage::ResetPass)); }},
        {"user/requestphoneverifycodewithspecialphone", "phone=(86)1", "RequestPhoneVerifyCodeWithSpecialPhone",
         [&] { run(m.RequestPhoneVerifyCodeWithSpecialPhone("86", "1")); }},
        {"user/requestemailverifycode", "sessionToken=S usage=Login", "RequestEmailVerifyCode",
         [&] { run(m.RequestEmailVerifyCode(VerifyCodeUsage::Login)); }},
        {"user/requestemailverifycodewithspecialemail", "email=e", "RequestEmailVerifyCodeWithSpecialEmail",
         [&] { run(m.RequestEmailVerifyCodeWithSpecialEmail("e")); }},
        {"user/forgetpasswordwithphone", "phone=(86)1", "ForgetPasswordWithPhone",
         [&] { run(m.ForgetPasswordWithPhone("86", "1")); }},
        {"user/resetpasswordwithverifycode", "emailOrPhone=(86)1 verifyCode=2 newPassword=#", "ResetPasswordWithVerifyCode",
         [&] { run(m.ResetPasswordWithPhoneVerifyCode("86", "1", "2", "pass")); }},
        {"user/getsessiontokenbyverifycode", "sessionToken=S verifyCode=2 verifyCodeType=Email", "GetSessionTokenByVerifyCode",
         [&] { run(m.GetSessionTokenByVerifyCode("2", VerifyCodeType::Email)); }},
        {"user/changepassword", "sessionToken=S verifyCode=2 verifyCodeType=Phone newPassword=# extraData=*", "ChangePassword",
         [&] { run(m.ChangePassword("2", VerifyCodeType::Phone, "pass", nullptr)); }},

        {"user/realnameverify", "sessionToken=S realName=n identityCard=c", "RealNameVerify",
         [&] { run(m.RealNameVerify("n", "c")); }},
        {"user/getrealnameinfo", "sessionToken=S verifyCode=2 verifyCodeType=Email", "GetRealNameInfo",
         [&] { run(m.GetRealNameInfo("2", VerifyCodeType::Email)); }},
        {"user/changeemail", "sessionToken=S verifyToken=t newEmail=e verifyCode=2 extraData=*", "ChangeEmail",
         [&] { run(m.ChangeEmail("t", "e", "2", nullptr)); }},
        {"user/changemobilephone", "sessionToken=S verifyToken=t phoneNumber=(86)1 verifyCode=2 extraData=*", "ChangeMobilePhone",
         [&] { run(m.ChangeMobilePhone("t", "86", "1", "2", nullptr)); }},
        {"user/bindingphonenumber", "sessionToken=S phone=(86)1 verifyCode=2 extraData=*", "BindingPhoneNumber",
         [&] { run(m.BindingPhoneNumber("86", "1", "2", nullptr)); }},
        {"user/bindingemail", "sessionToken=S email=e verifyCode=2 extraData=*", "BindingEmail",
         [&] { run(m.BindingEmail("e", "2", nullptr)); }},
        {"user/changenickname", "sessionToken=S newNickName=a b", "ChangeUserName", [&] { run(m.ChangeNickName("a b")); }},
        {"user/removelogindevice", "sessionToken=S deviceId=d", "", [&] { run(m.RemoveLoginDevice("d")); }},
        {"user/getcouponinfos", "sessionToken=S", "", [&] { run(m.UpdateCouponInfo()); }},
        {"user/submitroleinfo", R"(sessionToken=S roleInfo={"RoleId":"7"})", "", [&] { run(m.SubmitRoleInfo(role)); }},
        {"user/getgameurl", "game=g channelId=", "GetGameUrl", [&] { run(m.GetGameUrl("g", std::nullopt)); }},

        {"iap/createorder",
         "sessionToken=S productId=p productType=3 productName=n price=6.00 currency=CNY couponId=-1 roleId=r roleName=rn "
         "roleInfo=ri channel=c version=v payWayString=EditorTestPay serverId=s deviceInfo=di sdkPayInfo= notifyUrl=u ext= "
         "sign=x",
         "", [&] { run(m.CreateOrder(order, "ri", "di", std::nullopt)); }},
        {"iap/createorder",
         "sessionToken=S productId=1 productType=2 productName=3 price=4 currency=5 couponId=6 roleId=7 roleName=8 roleInfo=9 "
         "channel=10 version=11 payWayString=42 serverId=13 deviceInfo=14 sdkPayInfo=15 notifyUrl=16 ext=17 sign=18",
         "",
         [&] {
             // Each value is its argument's position, so two swapped arguments show up in the
             // form. The pay way is the twelfth and has 42 instead, a value without a name, which
             // this overload sends as a number.
             run(m.CreateOrder("1", 2, "3", "4", "5", 6, "7", "8", "9", "10", "11", PayWay(42), "13", "14", "15", "16", "17",
                               "18"));
         }},
        {"iap/cancelorder", "purchaseToken=t", "CancelOrder", [&] { run(m.CancelOrder("t")); }},
        {"iap/queryorder", "purchaseToken=t", "", [&] { run(m.QueryOrder("t")); }},
        {"iap/querydisplayorderlist", "sessionToken=S page=1", "QueryDisplayOrderList", [&] { run(m.QueryDisplayOrderList(1)); }},
        {"gm/queryorders",
         "orderNo=1 payStatusString=2 notifyStatusString=3 productId=4 startTime=5 endTime=6 roleId=7 payWayString=8 channel=9 "
         "version=10 page=11",
         "GM_QueryOrders", [&] { run(m.GM_QueryOrders("1", "2", "3", "4", "5", "6", "7", "8", "9", "10", 11)); }},
        {"gm/supplyorder", "orderNo=1", "GM_SupplyOrder", [&] { run(m.GM_SupplyOrder("1")); }},
    };
    for (const auto& [operation, form, line, flow] : flows) {
        SCOPED_TRACE(operation);
        // The answer has a code but no data, so there is nothing to store and the session is still
        // S for the next row.
        Answer(operation, R"({"code":1})");
        flow();
        const std::vector<Request> requests = TakeRequests();
        // This has to stop the test when it fails, because the next check reads the first request.
        ASSERT_EQ(requests.size(), 1u);
        EXPECT_EQ(Sent(requests[0]), form);
        const std::vector<std::string> lines = TakeResults();
        // A row with an empty line expects no result line at all, so an operation that starts to
        // write one fails here too.
        if (*line) EXPECT_THAT(lines, ElementsAre(StartsWith(line + std::string(" result: "))));
        else EXPECT_THAT(lines, ElementsAre());
    }
    // The overload that takes an order refuses the pay way 42, which the one with single values
    // passed on above. The order may be changed now, as the rows have run.
    order.PayWay = PayWay(42);
    EXPECT_THROW(Finish(m.CreateOrder(order, "", "", "")), platform::ArgumentOutOfRangeError);
    EXPECT_THROW(Finish(m.RequestEmailVerifyCode(VerifyCodeUsage(77))), platform::ArgumentOutOfRangeError);
    EXPECT_ANY_THROW(Finish(m.ResetPasswordWithVerifyCode("e", "1", std::string(118, 'x'))));  // one byte too long
    // The unknown pay way, the unknown usage and the password of 118 bytes must each be refused
    // before a request goes out.
    EXPECT_EQ(TakeRequests().size(), 0u);
}

TEST_F(FlowsTest, ChangeTheAccount) {
    // A changed password brings a new session token. It has to replace the old one in the account
    // and in the saved login, or the next automatic login would use S.
    Answer("user/changepassword", R"({"data":{"SessionToken":"T","PasswordUpdateTime":9}})");
    Finish(Manager->ChangePassword("", VerifyCodeType::Phone, "pass", nullptr));
    EXPECT_EQ(Account::Session(), "T");
    EXPECT_EQ(Account::PasswordUpdateTime(), 9);
    EXPECT_EQ(Account::GetSavedLoginCredential()->SessionToken, "T");

    // The address in the account comes from the answer: the argument is empty, yet the account
    // ends up with "e". The phone number, which the answer doesn't mention, stays absent.
    Answer("user/bindingemail", R"({"data":{"SessionToken":"U","NewEmail":"e"}})");
    Finish(Manager->BindingEmail("", "", nullptr));
    EXPECT_EQ(Account::Session(), "U");
    EXPECT_EQ(Account::Email(), "e");
    EXPECT_EQ(Account::MobilePhoneNumber(), std::nullopt);
    // Here it is the other way round. The answer has no data, so the new name is taken from the
    // argument once the call succeeds.
    Answer("user/changenickname", "{}");
    Finish(Manager->ChangeNickName("me"));
    EXPECT_EQ(Account::NickName(), "me");
    // The account notes that the name is verified. The name and card number, like the user token
    // further down, are marked "secret" so that the last check finds them in any text written.
    Answer("user/realnameverify", R"({"data":{"RealName":"secret","IdentityCard":"secret"}})");
    Finish(Manager->RealNameVerify("", ""));
    EXPECT_TRUE(Account::RealNameVerified());
    Answer("user/getusertoken", R"({"data":{"RoleId":"8","UserToken":"secret"}})");
    Finish(Manager->GetUserToken("", nullptr));
    EXPECT_EQ(Account::RoleId(), "8");
    EXPECT_THAT(TakeTexts(), Each(Not(testing::HasSubstr("secret"))));

    // Success without data leaves all as it is.
    for (const char* operation : {"user/bindingemail", "user/getcouponinfos", "user/getusertoken"}) Answer(operation, "{}");
    // The token U and the role 8 from above must survive answers that succeed but bring nothing to
    // replace them.
    EXPECT_TRUE(Finish(Manager->BindingEmail("", "", nullptr))->Successful());
    EXPECT_TRUE(Finish(Manager->UpdateCouponInfo())->Successful());
    EXPECT_TRUE(Finish(Manager->GetUserToken("", nullptr))->Successful());
    EXPECT_EQ(Account::Session(), "U");
    EXPECT_EQ(Account::RoleId(), "8");
}

TEST_F(FlowsTest, ChangeSharedLists) {
    // The list holds a, b, null and a. Removing "a" has to skip the null entry and drop both
    // matches, which leaves b and the null.
    const auto data = platform::FromJson<std::shared_ptr<LoginData>>(
        R"({"LoginDeviceInfos":[{"DeviceId":"a"},{"DeviceId":"b"},null,{"DeviceId":"a"}]})");
    Account::SetLoginResult(data, AccountType::Official);
    Answer("user/removelogindevice", "{}");
    Finish(Manager->RemoveLoginDevice("a"));
    // Read through the test's own pointer: the account works on the login data it was given and
    // not on a copy.
    EXPECT_EQ(data->LoginDeviceInfos->size(), 2u);

    // With the clock at 100 a coupon that expires at 99 is over, whatever its state says. One that
    // expires at 100 isn't over yet and keeps its own state.
    Device->Now = [] { return std::chrono::system_clock::time_point(std::chrono::seconds(100)); };
    Answer("user/getcouponinfos", R"({"data":[{"ExpireAt":99,"State":2},null,{"ExpireAt":100,"State":1}]})");
    const CouponInfoResult coupons = Finish(Manager->UpdateCouponInfo()).value();
    EXPECT_EQ(coupons.Data, Account::Coupons());
    EXPECT_EQ(coupons.Data->at(0)->CouponState(), CouponState::Expired);
    // The null between the two coupons keeps its place, so the second coupon is at index 2.
    EXPECT_EQ(coupons.Data->at(2)->CouponState(), CouponState::Using);
}

TEST_F(FlowsTest, HaveAResultWhereTheServerHangsUp) {
    RawServer server([](const std::string&) { return std::nullopt; });
    server.HangUp();
    // Sends the manager to the server that hangs up instead of the usual test server.
    Manager->IpHost = server.Address();
    // Whether the connection breaks before or during the call depends on timing, so it is tried 20
    // times. Either way the caller gets a result with a negative code and no exception.
    for (int i = 0; i < 20; ++i) {
        const std::int32_t code = Finish(Manager->GuestLogin("device"))->Code;
        EXPECT_TRUE(code == -1 || code == -2) << code;  // it hung up before the call or during it
    }
}

TEST_F(FlowsTest, HaveADefaultForTexts) {
    // Both operations below meet status 500. Having no result object to carry an error, they
    // return a plain value: the calling code falls back to "86", and the address of the game is
    // absent.
    Server.Misbehave("/", {.Status = 500});
    EXPECT_EQ(Finish(Manager->GetCountryCallingCode()), "86");
    EXPECT_EQ(Finish(Manager->GetGameUrl("", "")), std::nullopt);
}

}  // namespace Dorrik::QuilpSDK
