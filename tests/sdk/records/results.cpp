/*
 * Follows server answers through three stages: JSON read into results, results made from a code
 * and a message, and results as a log would show them. Names are matched without regard to case,
 * and some members are computed or renamed, so the inputs hold decoys that must have no effect.
 * The last test puts a secret and a harmless value into each answer and looks for both in the
 * captured text.
 */
#include "sdk/records/results.hpp"

#include <gtest/gtest.h>

#include "platform/data/json.hpp"
#include "platform/log/log_capture.hpp"

using platform::FromJson;

namespace Dorrik::QuilpSDK {

TEST(Results, ReadAnAnswer) {
    const auto signedIn = FromJson<LoginResult>(R"({"CODE":0,"msg":"hi","Successful":false,"data":{
        "sessionToken":"secret","MOBILEPHONENUMBER":"","Coupons":[{"Id":4,"State":2,"CouponState":1,"currency":"USD"}]}})");
    // Worked out from the code 0; the "Successful":false in the answer counts for nothing.
    EXPECT_TRUE(signedIn.Successful());
    EXPECT_EQ(signedIn.Data->SessionToken, "secret");
    // An empty text stays empty, while the absent Email below becomes nullopt.
    EXPECT_EQ(signedIn.Data->MobilePhoneNumber, "");
    EXPECT_EQ(signedIn.Data->Email, std::nullopt);
    EXPECT_EQ(signedIn.Data->LoginDeviceInfos, nullptr);
    // Derived from State, where 2 means used. The "CouponState":1 sent along is ignored.
    EXPECT_EQ(signedIn.Data->Coupons->front()->CouponState(), CouponState::Used);

    const auto refused = FromJson<SessionResult>(R"({"code":7,"session":"x","data":"token"})");
    EXPECT_FALSE(refused.Successful());
    EXPECT_EQ(refused.Code, 7);
    // The session is read from "data", and the key "session" is a decoy.
    EXPECT_EQ(refused.Session, "token");

    // Enumerations may come as numbers or as names: 255 is Cancelled, 99 is EditorTestPay.
    const auto orders = FromJson<QueryDisplayOrderResult>(R"({"data":[{"PayStatus":255,"PayWay":"Google"},{"PayWay":99}]})");
    EXPECT_EQ(orders.Data->at(0)->PayStatus, PayStatus::Cancelled);
    EXPECT_EQ(orders.Data->at(0)->PayWay, PayWay::Google);
    EXPECT_EQ(orders.Data->at(1)->PayWay, PayWay::EditorTestPay);
    // This price is a text, so its trailing zero survives.
    EXPECT_EQ(FromJson<QueryOrderResult>(R"({"data":{"APPID":"a","price":"6.50"}})").Data->Price, "6.50");
}

TEST(Results, AreMadeFromACodeAndAMessage) {
    const CouponInfoResult late(QuilpSDKErrorCode::Timeout, "late");
    EXPECT_EQ(late.Code, -2);
    EXPECT_EQ(late.Msg, "late");
    EXPECT_EQ(late.Data, nullptr);
    // A result with a data member writes it even when null; the plain ApiResult below has none to
    // write.
    EXPECT_EQ(platform::ToJson(late), R"({"code":-2,"msg":"late","data":null})");
    EXPECT_EQ(platform::ToJson(ApiResult::TimeoutResult), R"({"code":-2,"msg":"请求超时"})");
}

// Each secret is called "secret"; a log shows none of them.
TEST(Results, KeepSecretsOutOfTheLog) {
    const auto logged = [](const auto& result) {
        // Capturing comes first because that is where secrets are left out; ToJson on the result
        // itself wouldn't show what a log gets.
        return platform::ToJson(platform::Capture<platform::CaptureAs::Structure>(result));
    };
    // The first argument only supplies the type T. Finding "seen" matters as much as not finding
    // "secret", since an empty capture would otherwise pass.
    const auto read = [&]<class T>(T, std::string json) {
        const std::string text = logged(FromJson<T>(json));
        EXPECT_NE(text.find("seen"), text.npos) << text;
        EXPECT_EQ(text.find("secret"), text.npos) << text;
    };
    read(LoginResult(), R"({"data":{"SessionToken":"secret","UserToken":"secret","NickName":"seen"}})");
    // Here the data as a whole is the secret, so the visible text has to be the message.
    read(SessionResult(), R"({"msg":"seen","data":"secret"})");
    read(UserTokenResult(), R"({"data":{"RoleId":"seen","UserToken":"secret"}})");
    read(ChangePasswordResult(), R"({"msg":"seen","data":{"SessionToken":"secret"}})");
    read(ChangeEmailOrPhoneNumberResult(), R"({"data":{"SessionToken":"secret","NewEmail":"seen"}})");
    read(RealNameInfoResult(), R"({"msg":"seen","data":{"RealName":"secret","IdentityCard":"secret"}})");
    read(SupplyOrderResult(), R"({"data":{"NotifyUrl":"seen","JsonContent":"secret"}})");
    read(TestPayResult(), R"({"data":{"NotifyUrl":"seen","JsonContent":"secret"}})");
    read(CreateOrderResult(), R"({"data":{"OrderNo":"seen","PurchaseToken":"secret"}})");
    read(QueryOrderResult(), R"({"data":{"OrderNo":"seen","PurchaseToken":"secret"}})");
    read(QueryDisplayOrderResult(), R"({"data":[{"OrderNo":"seen","PurchaseToken":"secret"}]})");
    // The secret sits inside a list under a lower-case key, and has to be hidden there too.
    read(VerifySDKPayDataResult(), R"({"msg":"seen","data":[{"purchaseToken":"secret"}]})");
}

}  // namespace Dorrik::QuilpSDK
