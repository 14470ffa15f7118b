/*
 * Drives the bridge to the Android layer from both ends. Calls go out to a scripted Java activity,
 * which records them as text, and answers come back as scene messages to the helper object. A
 * running index ties the two together: each call carries its number, and OnResult finishes the
 * call with the same "i". Calls that get no answer end by a timeout, and calls the plugin can't do
 * end at once with a code of their own.
 */
#include "sdk/bridge/quilp_sdk_binding.hpp"

#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "sdk/sdk_test.hpp"

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace Dorrik::QuilpSDK {

class QuilpSDKBindingTest : public SdkTest {
protected:
    // Init must come first, since Helper dereferences what it finds in the world. The calls and
    // texts recorded so far are then dropped, so that tests see only their own.
    QuilpSDKBindingTest() {
        QuilpSDKBinding::Init(nullptr);
        Java->TakeCalls();
        TakeTexts();
    }
    static QuilpSDKBindingHelper& Helper() { return *platform::World::Current().Find<QuilpSDKBindingHelper>(); }
    void Send(const char* method, std::string text) {
        // The message goes by object and method name, as text, so a renamed helper method would be
        // noticed here.
        platform::SendSceneMessage(Helper().Owner().Name, method, std::move(text));
    }
};

TEST_F(QuilpSDKBindingTest, PairsAnswersWithCalls) {
    // Login and Pay share one counter, giving 1, 2 and 3. A guest has no plugin, so its name goes
    // out as null.
    const auto first = QuilpSDKBinding::Login(Map({{"scope", "all"}}), AccountType::Huawei);
    const auto second = QuilpSDKBinding::Pay(nullptr, PayWay::WechatPayV2);
    const auto third = QuilpSDKBinding::Login(nullptr, AccountType::Guest);
    EXPECT_THAT(Java->TakeCalls(),
                ElementsAre(R"(activity.login(com.dorrikworks.quilpsdk.HuaweiUser, 1, {"scope":"all"}))",
                            "activity.pay(com.dorrikworks.quilpsdk.WechatPay, 2, null)", "activity.login(null, 3, null)"));
    // The second call is answered before the first, and only it may finish. Numbers must keep
    // their exact digits: as a double, 6.90 would lose its zero and the long number most of its
    // tail.
    Send("OnResult", R"({"i":2,"result":{"code":0,"data":{"price":6.90,"big":12345678901234567890.123}}})");
    EXPECT_FALSE(first.IsDone());
    ASSERT_TRUE(second.IsDone());
    EXPECT_EQ(platform::ToJson(second.Get().Data), R"({"price":6.90,"big":12345678901234567890.123})");
    Send("OnResult", R"({"i":1,"result":{"code":7,"data":"refused"}})");
    EXPECT_EQ(first.Get().Code, 7);
    EXPECT_EQ(first.Get().DataText(), "refused");

    TakeTexts();
    // Call 1 is already answered, so its index is gone and a repeated answer is only reported.
    Send("OnResult", R"({"i":1,"result":{}})");
    EXPECT_THAT(TakeTexts(), Contains("No CallIndex for 1"));
}

TEST_F(QuilpSDKBindingTest, EndsCallsWithoutAnAnswer) {
    const auto login = QuilpSDKBinding::Login(nullptr, AccountType::Google);
    const auto pay = QuilpSDKBinding::Pay(nullptr, PayWay::Google);
    // Without a result it can't be told what the answer is.
    Send("OnResult", R"({"i":1})");
    EXPECT_THAT(TakeTexts(), Contains("An answer of the native SDK layer can't be read"));
    // Frames with a time scale of 0 don't count towards the timeout, or the login would have ended
    // within these 400.
    World.Clock.TimeScale = 0;
    RunFrames(400);
    World.Clock.TimeScale = 1;
    // The login ends between 295 and 305 running frames. Pay waits four times as long: 295 + 10 +
    // 890 is 1195, still open, and ten more end it.
    RunFrames(295);
    EXPECT_FALSE(login.IsDone());
    RunFrames(10);
    EXPECT_EQ(login.Get().Code, -399923);
    EXPECT_EQ(login.Get().DataText(), "login 方法[1]超时");
    RunFrames(890);
    EXPECT_FALSE(pay.IsDone());
    RunFrames(10);
    EXPECT_EQ(pay.Get().DataText(), "pay 方法[2]超时");
}

TEST_F(QuilpSDKBindingTest, AsksWhatThePluginCan) {
    // With this answer Logout and ConsumeOrder finish without reaching the plugin; the recorded
    // calls below hold only the questions. Support for a guest is denied without even a question.
    Java->Answer("activity.isMethodSupport", false);
    EXPECT_EQ(Finish(QuilpSDKBinding::Logout(nullptr, AccountType::Vivo)).Code, -399946);
    EXPECT_EQ(Finish(QuilpSDKBinding::ConsumeOrder(nullptr, PayWay::Vivo)).DataText(), "当前渠道不支持消耗订单");
    EXPECT_FALSE(QuilpSDKBinding::Exit(nullptr));
    EXPECT_FALSE(QuilpSDKBinding::IsAccountTypeSupport(AccountType::Guest));
    EXPECT_TRUE(QuilpSDKBinding::IsAccountTypeSupport(AccountType::AppleId));
    EXPECT_TRUE(QuilpSDKBinding::IsOneKeyLoginSupport());
    EXPECT_THAT(Java->TakeCalls(), ElementsAre("activity.isMethodSupport(com.dorrikworks.quilpsdk.VivoUser, logout)",
                                               "activity.isMethodSupport(com.dorrikworks.quilpsdk.VivoPay, consumeOrder)",
                                               "activity.isMethodSupport(null, exit)", "activity.isPluginSupport(AppleId)",
                                               "activity.isPluginSupport(com.dorrikworks.quilpsdk.AuthNumber)"));

    Java->Answer("activity.isMethodSupport", true);
    // The index is 1, so the two refused calls above used none. The product type travels as the
    // text "0".
    const auto orders = QuilpSDKBinding::QueryUncompletedOrders(ProductType::Consumable, PayWay::Google);
    EXPECT_THAT(Java->TakeCalls(),
                Contains(R"(activity.queryUncompletedOrders(com.dorrikworks.quilpsdk.GoogleIab, 1, {"productType":"0"}))"));
}

TEST_F(QuilpSDKBindingTest, ForgetsACallThatFails) {
    // The exception must reach the caller, and the index must be released with it; otherwise the
    // late answer below would find a call nobody waits for.
    Java->Answer("activity.login", [](auto) -> platform::Value { throw platform::JavaError("broken"); });
    EXPECT_THROW(Finish(QuilpSDKBinding::Login(nullptr, AccountType::Google)), platform::JavaError);
    TakeTexts();
    Send("OnResult", R"({"i":1,"result":{}})");
    EXPECT_THAT(TakeTexts(), Contains("No CallIndex for 1"));
}

TEST_F(QuilpSDKBindingTest, NeverShowsWhatTheLayerSays) {
    std::vector<std::string> actions;
    QuilpSDKBindingHelper::CallbackAction = [&](const auto& event) {
        // Params may be absent, which is a null pointer and not an empty list.
        actions.push_back(*event.Action + (event.Params ? *event.Params->at(0) : " alone"));
    };
    Send("OnCallback", R"({"action":"login","params":["secret"]})");
    Send("OnCallback", R"({"action":"logout","params":null})");
    EXPECT_THAT(actions, ElementsAre("loginsecret", "logout alone"));
    // This callback clears itself while it runs and then reads its captured name, so the helper
    // has to keep the function alive until it returns. The text is too long for the usual
    // small-string buffer, so it lives on the heap with the function. Clearing also leaves no
    // reference to the local list behind.
    QuilpSDKBindingHelper::CallbackAction = [&, name = std::string("a text of its own, and a long one")](const auto&) {
        QuilpSDKBindingHelper::CallbackAction = nullptr;
        actions.push_back(name);
    };
    Send("OnCallback", R"({"action":"login"})");
    EXPECT_EQ(actions.back(), "a text of its own, and a long one");
    const auto login = QuilpSDKBinding::Login(nullptr, AccountType::Google);
    Send("OnResult", R"({"i":1,"result":{"code":0,"data":"secret"}})");
    // Text that isn't JSON, a list, an index of the wrong type and an action of the wrong type:
    // reports about these may not quote their content, which can hold tokens.
    for (const char* text : {"secret", "[]", R"({"i":"secret"})", R"({"action":{"secret":1}, "result":"secret"})"}) {
        Send("OnResult", text);
        Send("OnCallback", text);
    }
    EXPECT_THAT(TakeTexts(), Each(Not(HasSubstr("secret"))));
}

TEST_F(QuilpSDKBindingTest, SharesATextureAsAFile) {
    const auto texture = std::make_shared<platform::Texture>();
    texture->Width = texture->Height = 1;
    texture->Pixels = "abcd";
    QuilpSDKBinding::ShareImgTo(texture);
    const std::vector<std::string> calls = Java->TakeCalls();
    ASSERT_THAT(calls, ElementsAre(HasSubstr("activity.shareImgTo(" + Folder.Path() + "/share_")));
    // 20 is the length of "activity.shareImgTo(", so the path runs from there to the first comma.
    const std::string path = calls[0].substr(20, calls[0].find(',') - 20);
    EXPECT_THAT(platform::ReadFile(path), HasSubstr("PNG"));
    // Sharing the same pixels again gives the same path.
    QuilpSDKBinding::ShareImgTo(texture);
    EXPECT_EQ(Java->TakeCalls(), calls);

    QuilpSDKBinding::ShareImgTo(nullptr);
    EXPECT_THAT(TakeTexts(), Contains("ShareImgTo: texture is null"));
}

TEST_F(QuilpSDKBindingTest, DoesNothingElsewhere) {
    // Off Android nothing is sent to Java and questions get false or nothing. Logout still returns
    // a pending call, which only the timeout ends.
    Device->Kind = platform::DeviceKind::Desktop;
    const auto logout = QuilpSDKBinding::Logout(nullptr, AccountType::Google);
    QuilpSDKBinding::ShareTextTo("text", "");
    EXPECT_FALSE(QuilpSDKBinding::IsRewardVideoAdLoaded(nullptr));
    EXPECT_FALSE(QuilpSDKBinding::IsPayWaySupport(PayWay::Google));
    EXPECT_EQ(QuilpSDKBinding::GetSDKPayInfo(PayWay::Google), std::nullopt);
    EXPECT_THAT(Java->TakeCalls(), IsEmpty());
    RunFrames(305);
    EXPECT_EQ(logout.Get().Code, -399923);
}

}  // namespace Dorrik::QuilpSDK
