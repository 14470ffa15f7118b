#include "sdk/manager/quilp_sdk_mgr.hpp"

#include "platform/data/json.hpp"
#include "sdk/sdk_test.hpp"

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace Dorrik::QuilpSDK {

using Account = QuilpSDKAccountMgr;

class QuilpSDKMgrTest : public SdkTest {
protected:
    // A second manager, which starts with these servers.
    QuilpSDKMgr& ManagerOf(std::string host, std::vector<std::string> hosts) {
        QuilpSDKMgr::Installed.IpHost = std::move(host);
        QuilpSDKMgr::Installed.Hosts = std::move(hosts);
        return platform::World::Current().Create("other").Add<QuilpSDKMgr>();
    }
    std::string Address() const { return "127.0.0.1:" + std::to_string(Server.Port()); }
};

TEST_F(QuilpSDKMgrTest, SignsEveryRequest) {
    Device->Now = [] { return std::chrono::system_clock::time_point(std::chrono::seconds(1'700'000'000)); };
    std::vector<std::string> signatures;
    const auto answer = [&](const demo::HttpServer::Request& request) {
        signatures.push_back(request.Header("appId") + request.Header("timestamp") + request.Header("sign"));
        return std::string("{}");
    };
    Server.AnswerRequest("/quilpsdk_server/user/forgetpasswordwithemail", answer);
    Server.AnswerRequest("/quilpsdk_server/user/getcountrycallingcode", answer);
    Finish(Manager->ForgetPasswordWithEmail("a@b.c"));
    EXPECT_EQ(Finish(Manager->GetCountryCallingCode()), "{}");
    EXPECT_THAT(signatures, ElementsAre("app1700000000000F13E476FAD2B0EF923924648F66F2436",
                                        "app1700000000000A8E0CB04138460292638A4061B159D3B"));
}

TEST_F(QuilpSDKMgrTest, ReadsItsAssets) {
    EXPECT_TRUE(Manager->IsValidPhoneNumber("86", ""));
    EXPECT_FALSE(Manager->IsValidPhoneNumber("+86", "13800138000"));
    EXPECT_GT(Manager->SupportCallingCountryCodes().size(), 200u);

    QuilpSDKMgr::Installed.RsaPublicKeyAsset.reset();
    ManagerOf(Address(), {});
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("RsaPublicKeyAsset")));
}

TEST_F(QuilpSDKMgrTest, TakesTheHostThatAnswersFirst) {
    demo::HttpServer slow(Folder.Path());
    slow.Misbehave("/", {.Status = 404, .Delay = 0.5});
    Server.Misbehave("/", {.Status = 404, .Delay = 0.05});  // an answer within the same millisecond never wins
    const std::vector<std::string> hosts{"127.0.0.1:1", slow.Address(), Address()};
    World.Clock.TimeScale = 0.01f;  // the probes' limit is in game time
    QuilpSDKMgr& manager = ManagerOf("", hosts);
    EXPECT_EQ(Finish(manager.ForgetPasswordWithEmail("")).value().Code, -3);
    EXPECT_EQ(manager.IpHost, Address());

    World.Clock.TimeScale = 100;
    QuilpSDKMgr& hurried = ManagerOf("", hosts);
    EXPECT_EQ(Finish(hurried.ForgetPasswordWithEmail("")).value().Code, -1);
    EXPECT_EQ(hurried.IpHost, hosts[0]);

    QuilpSDKMgr& alone = ManagerOf(" ", {"127.0.0.1:1"});
    EXPECT_EQ(Finish(alone.ForgetPasswordWithEmail("")).value().Code, -1);
    EXPECT_EQ(alone.IpHost, "127.0.0.1:1");
}

TEST_F(QuilpSDKMgrTest, SaysWhyItCouldNotStart) {
    QuilpSDKMgr& manager = ManagerOf("", {});
    const ApiResult result = Finish(manager.ForgetPasswordWithEmail("")).value();
    EXPECT_EQ(result.Code, -1);
    EXPECT_EQ(result.Msg, "IpHost is not set and Hosts list is empty.");
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("IpHost is not set and Hosts list is empty.")));
}

TEST_F(QuilpSDKMgrTest, MakesResultsOfFailedCalls) {
    Answer("user/forgetpasswordwithemail", R"({"code":-400000,"msg":"who?"})");
    EXPECT_EQ(Finish(Manager->ForgetPasswordWithEmail("")).value().Code, -400000);
    EXPECT_THAT(TakeResults(), ElementsAre(HasSubstr("ForgetPasswordWithEmail result: ")));

    Server.Misbehave("/", {.Status = 500});
    const ApiResult failed = Finish(Manager->ForgetPasswordWithEmail("")).value();
    EXPECT_EQ(failed.Code, -3);
    EXPECT_EQ(failed.Msg, "Internal Server Error");
    Server.Behave();

    // The connection breaks; the next operation makes a new one.
    Server.Misbehave("/", {.BreakAfter = 3, .Times = 1});
    EXPECT_EQ(Finish(Manager->ForgetPasswordWithEmail("")).value().Code, -2);
    EXPECT_EQ(Finish(Manager->ForgetPasswordWithEmail("")).value().Code, -400000);
    EXPECT_EQ(TakeResults().size(), 1u);

    Answer("user/forgetpasswordwithemail", "null");
    EXPECT_EQ(Finish(Manager->ForgetPasswordWithEmail("")), std::nullopt);
    Answer("user/forgetpasswordwithemail", "[1]");
    EXPECT_ANY_THROW(Finish(Manager->ForgetPasswordWithEmail("")));
}

TEST_F(QuilpSDKMgrTest, CallsThatNeedAnAnswerFailWithoutOne) {
    for (const char* answer : {"null", "{}"}) {
        Answer("user/thirdpartlogin", answer);
        Answer("user/changepassword", answer);
        EXPECT_ANY_THROW(Finish(Manager->GuestLogin("id"))) << answer;
        EXPECT_ANY_THROW(Finish(Manager->ChangePassword("1", VerifyCodeType::Phone, "new", nullptr))) << answer;
    }
    EXPECT_FALSE(Account::IsLogin());
}

TEST_F(QuilpSDKMgrTest, SignsInAsGuest) {
    Answer("user/thirdpartlogin", R"({"data":{"SessionToken":"secret","RoleId":"7","AccountBalance":6.50}})");
    EXPECT_TRUE(Finish(Manager->GuestLogin("me")).value().Successful());
    EXPECT_TRUE(Account::IsLogin());
    EXPECT_EQ(Account::Session(), "secret");
    EXPECT_EQ(Account::AccountBalance().ToString(), "6.50");
    EXPECT_EQ(Account::GetSavedLoginCredential()->AccountType, AccountType::Guest);

    const Request request = TakeRequests().at(0);
    EXPECT_EQ(request.Value("channel"), "official");
    EXPECT_EQ(request.Value("accountType"), "Guest");
    const auto extra = platform::FromJson<TextMap>(request.Value("extraData"));
    EXPECT_EQ(extra.at("accountId"), "me");
    const auto device = platform::FromJson<platform::OrderedMap<std::string, platform::Value>>(*extra.at("deviceInfo"));
    EXPECT_EQ(device.at("deviceUniqueIdentifier"), platform::Value("this phone"));
    EXPECT_TRUE(device.contains("processorCount"));
    for (const char* changing : {"batteryLevel", "systemMemorySize", "graphicsMemorySize", "maxTextureSize"})
        EXPECT_FALSE(device.contains(changing)) << changing;
    EXPECT_THAT(TakeTexts(), Each(Not(HasSubstr("secret"))));
}

TEST_F(QuilpSDKMgrTest, WhoSignsOutMeanwhileStaysSignedOut) {
    Answer("user/thirdpartlogin", R"({"data":{"SessionToken":"secret"}})");
    AnswerNative("login", R"({"code":0,"data":{}})");
    const auto guest = Manager->GuestLogin("me");
    const auto outside = Manager->ThirdPartSDKLogin(nullptr, AccountType::Huawei, nullptr);
    Account::Logout(true);
    EXPECT_EQ(Finish(guest)->Code, -2);
    EXPECT_EQ(Finish(outside)->Code, -2);
    EXPECT_FALSE(Account::IsLogin());
    EXPECT_FALSE(Account::GetSavedLoginCredential());
    EXPECT_TRUE(Finish(Manager->GuestLogin("me"))->Successful());
    EXPECT_TRUE(Account::IsLogin());
}

TEST_F(QuilpSDKMgrTest, ServesCallsOfItsFirstFrameAfterASceneLoad) {
    Answer("user/thirdpartlogin", R"({"data":{}})");
    const auto login = Manager->GuestLogin("me");
    World.LoadScene("next");
    EXPECT_TRUE(Finish(login)->Successful());
}

TEST_F(QuilpSDKMgrTest, ForgetsASessionThatTheServerRefuses) {
    Answer("user/loginwithsession", R"({"data":{"SessionToken":"new"}})");
    Finish(Manager->LoginWithSession("old", AccountType::Official, nullptr));
    EXPECT_EQ(TakeRequests().at(0).Value("sessionToken"), "old");
    EXPECT_TRUE(Finish(Manager->IsCredentialValid(Account::GetSavedLoginCredential())));
    Answer("user/loginwithsession", R"({"code":-399998})");
    Finish(Manager->LoginWithSession("new", AccountType::Official, nullptr));
    EXPECT_TRUE(Account::GetSavedLoginCredential());
    Answer("user/loginwithsession", R"({"code":-399991})");
    Finish(Manager->LoginWithSession("new", AccountType::Official, nullptr));
    EXPECT_FALSE(Account::GetSavedLoginCredential());
    EXPECT_FALSE(Finish(Manager->IsCredentialValid(std::nullopt)));
}

TEST_F(QuilpSDKMgrTest, SignsInThroughTheDevicesSdk) {
    Answer("user/thirdpartlogin", R"({"data":{"ThirdPartAccountId":"outside"}})");
    AnswerNative("login", R"({"code":0,"data":{"token":1.50}})");
    const auto extraData = Map({{"mine", "1"}});
    EXPECT_TRUE(Finish(Manager->ThirdPartSDKLogin(Map({{"scope", "all"}}), AccountType::Huawei, extraData))->Successful());
    EXPECT_EQ(extraData->at("sdkData"), R"({"token":1.50})");
    EXPECT_EQ(extraData->at("scope"), "all");
    EXPECT_EQ(TakeRequests().at(0).Value("extraData"), platform::ToJson(extraData));
    EXPECT_EQ(Account::GetSavedLoginCredential()->AccountId, "outside");
    // The map already holds what the second one would add.
    EXPECT_THROW(Finish(Manager->ThirdPartSDKLogin(nullptr, AccountType::Huawei, extraData)), platform::ArgumentError);

    AnswerNative("login", R"({"code":5,"data":{"why":"closed"}})");
    const LoginResult refused = Finish(Manager->ThirdPartSDKLogin(nullptr, AccountType::Huawei, nullptr)).value();
    EXPECT_EQ(refused.Code, 5);
    EXPECT_EQ(refused.Msg, R"({"why":"closed"})");
    EXPECT_TRUE(TakeRequests().empty());
}

TEST_F(QuilpSDKMgrTest, SignsInWithTheDevicesNumber) {
    Answer("user/loginwithonekeytoken", R"({"data":{}})");
    AnswerNative("login", R"({"code":0,"data":{"token":"secret"}})");
    EXPECT_TRUE(Finish(Manager->OneKeyLogin(nullptr, nullptr))->Successful());
    EXPECT_EQ(TakeRequests().at(0).Value("token"), "secret");
    std::vector<std::string> lines = TakeTexts();
    EXPECT_THAT(lines, Each(Not(HasSubstr("secret"))));
    EXPECT_THAT(lines.back(), HasSubstr("OneKeyLogin result: "));
    AnswerNative("login", R"({"code":0,"data":["secret"]})");
    EXPECT_ANY_THROW(Finish(Manager->OneKeyLogin(nullptr, nullptr)));
}

}  // namespace Dorrik::QuilpSDK
