// Orders on their way from the payment to the game.
#include <algorithm>
#include <filesystem>

#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "sdk/sdk_test.hpp"
#include "support/run_until.hpp"

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace Dorrik::QuilpSDK {

class PaymentTest : public SdkTest {
protected:
    PaymentTest() {
        Server.Answer("/notify", [this](std::string_view body) {
            Delivered.emplace_back(body);
            return GameAnswer;
        });
        Answer("iap/consumeorder", "{}");
        for (const char* method : {"consumeOrder", "queryUncompletedOrders", "pay"}) AnswerNative(method, R"({"code":0})");
    }

    std::string Notify() const { return R"("NotifyUrl":")" + Server.Address() + R"(notify","JsonContent":"order")"; }
    // As the purchase server lists it.
    std::string Verified(const std::string& orderNo) const {
        return R"({"orderNo":")" + orderNo + R"(","purchaseToken":"token )" + orderNo + R"(","notifyUrl":")" + Server.Address() +
               R"(notify","jsonContent":"order )" + orderNo + R"("})";
    }
    static std::shared_ptr<TextMap> Order(std::string orderNo, std::string price) {
        return Map({{"orderNo", orderNo},
                    {"productId", "p"},
                    {"payWay", "Google"},
                    {"price", price},
                    {"currency", "USD"},
                    {"roleId", "r"},
                    {"channel", "c"},
                    {"version", "v"},
                    {"appId", "a"},
                    {"accountId", "i"}});
    }
    // The purchase server lists these until it is told that they were delivered.
    void List(std::vector<std::string> orderNos) {
        Paid = std::move(orderNos);
        Server.AnswerRequest("/quilpsdk_server/iap/verifysdkpaydata", [this](const demo::HttpServer::Request& request) {
            Verifications.push_back(request.Header("payWay") + " " + request.Field("orderNo") + " " +
                                    request.Field("sdkPayResult"));
            std::string orders;
            for (const std::string& orderNo : Paid) orders += (orders.empty() ? "" : ",") + Verified(orderNo);
            return R"({"data":[)" + orders + "]}";
        });
        Server.AnswerRequest("/quilpsdk_server/iap/consumeorder", [this](const demo::HttpServer::Request& request) {
            const std::string orderNo = request.Field("purchaseToken").substr(std::string("token ").size());
            Acknowledged.push_back(orderNo);
            std::erase(Paid, orderNo);
            return "{}";
        });
    }
    // The next run of the game, as far as the manager can tell.
    void StartAgain() {
        QuilpSDKMgr::Destroy();
        RunFrames(1);
        Manager = QuilpSDKMgr::InstAC();
    }
    static std::string Pending() { return platform::ReadFile(QuilpSDKMgr::UncompletedOrderNoFilePath()); }
    std::vector<std::string> Operations() {
        std::vector<std::string> operations;
        for (const Request& request : TakeRequests()) operations.push_back(request.Operation);
        return operations;
    }

    std::string GameAnswer = "{}";
    std::vector<std::string> Delivered;
    std::vector<std::string> Paid, Verifications, Acknowledged;
};

TEST_F(PaymentTest, TestPaymentsAreDelivered) {
    Answer("iap/testpayorder", R"({"data":{"Balance":12.30,)" + Notify() + "}}");
    EXPECT_TRUE(Finish(Manager->TestPayOrder("token"))->Successful());
    EXPECT_EQ(QuilpSDKAccountMgr::AccountBalance().ToString(), "12.30");
    EXPECT_THAT(Delivered, ElementsAre("order"));
    EXPECT_THAT(Operations(), ElementsAre("iap/testpayorder", "iap/consumeorder"));

    Answer("iap/testpayorder", R"({"data":{"Balance":1}})");
    EXPECT_TRUE(Finish(Manager->TestPayOrder("token"))->Successful());
    Answer("iap/testpayorder", "{}");
    EXPECT_TRUE(Finish(Manager->TestPayOrder("token"))->Successful());
    EXPECT_EQ(QuilpSDKAccountMgr::AccountBalance().ToString(), "1");
    EXPECT_EQ(Delivered.size(), 1u);
}

TEST_F(PaymentTest, OnlyAnAcceptedDeliveryIsAcknowledged) {
    Answer("iap/supplyorder", R"({"data":{)" + Notify() + "}}");
    const auto order = std::make_shared<DisplayOrderData>();
    order->PurchaseToken = "token";
    for (const char* answer : {R"({"code":1})", R"({"code":false})", R"({"code":0.4})", R"({"code":null})",
                               R"({"code":4294967296})", R"({"code":"secret"})", "null", "", "secret"}) {
        GameAnswer = answer;
        EXPECT_TRUE(Finish(Manager->SupplyOrder(order))->Successful());
        EXPECT_THAT(Operations(), ElementsAre("iap/supplyorder")) << answer;
        EXPECT_EQ(order->NotifyStatus, NotifyStatus::Unnotified);
    }
    Server.Misbehave("notify", {.Status = 500});
    Finish(Manager->SupplyOrder(order));
    EXPECT_THAT(Operations(), ElementsAre("iap/supplyorder"));
    EXPECT_THAT(TakeTexts(), AllOf(Contains(HasSubstr("Failed to send supply order notification to " + Server.Address())),
                                   Each(Not(HasSubstr("secret")))));
    Server.Behave();
    GameAnswer = "{}";
    Finish(Manager->SupplyOrder(order));
    EXPECT_THAT(Operations(), ElementsAre("iap/supplyorder", "iap/consumeorder"));
    EXPECT_EQ(order->NotifyStatus, NotifyStatus::Notified);
}

TEST_F(PaymentTest, GoesFromTheStoreToTheGame) {
    AnswerNative("pay", R"({"code":0,"data":{"receipt":1.10}})");
    const SDKPayResult paid = Finish(Manager->SDKPay(Order("1", " +1,299.00 "), PayWay::Google));
    EXPECT_EQ(paid.Data, R"({"receipt":1.10})");
    EXPECT_EQ(Pending(), R"([
  {
    "OrderNo": "1",
    "ProductId": "p",
    "PayWay": "Google",
    "Price": 1299.00,
    "Currency": "USD",
    "RoleId": "r",
    "Channel": "c",
    "Version": "v",
    "AppId": "a",
    "AccountId": "i",
    "SdkPayResult": "{\"receipt\":1.10}"
  }
])");
    Finish(Manager->SDKPay(Order("2", "6"), PayWay::Google));
    EXPECT_THAT(Pending(), HasSubstr("\"Price\": 6.0,"));
    Finish(Manager->SDKPay(Order("2", "7"), PayWay::Google));  // the first of a number stays
    EXPECT_THAT(Pending(), Not(HasSubstr("7")));

    Answer("iap/verifysdkpaydata", R"({"data":[)" + Verified("1") + ",null," + Verified("2") + "]}");
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, paid.Data, "1"))->Successful());
    EXPECT_EQ(Pending(), "[]");
    EXPECT_THAT(Delivered, ElementsAre("order 1", "order 2"));
    const std::vector<Request> requests = TakeRequests();
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].Value("sdkPayResult"), paid.Data);
    EXPECT_EQ(requests[2].Value("purchaseToken"), "token 2");
    EXPECT_THAT(TakeTexts(), Each(Not(HasSubstr("receipt"))));
}

// The next run tries once more, and no later one.
TEST_F(PaymentTest, DeliversWhatTheStoreFailsToConsume) {
    const auto consumed = [this] {
        return std::ranges::count_if(Java->TakeCalls(),
                                     [](const auto& call) { return call.starts_with("activity.consumeOrder("); });
    };
    GameConfig::SetPlatform(Platform::GooglePlay);
    AnswerNative("queryUncompletedOrders", R"({"code":0,"data":["receipt"]})");
    Java->Answer("activity.consumeOrder", [](auto) -> platform::Value { throw platform::JavaError("broken"); });
    Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
    List({"1", "2"});
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "1"))->Successful());
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("The store could not consume an order")));
    EXPECT_EQ(consumed(), 2);
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", std::nullopt))->Successful());
    EXPECT_EQ(consumed(), 0);
    EXPECT_THAT(Acknowledged, ElementsAre());

    AnswerNative("consumeOrder", R"({"code":5})");
    StartAgain();
    Manager->InitSDK(nullptr);
    RunUntil([] { return Pending() == "[]"; });
    EXPECT_EQ(consumed(), 2);
    EXPECT_THAT(Acknowledged, ElementsAre("1", "2"));
    EXPECT_THAT(Delivered, ElementsAre("order 1", "order 2"));
    TakeLines();
}

TEST_F(PaymentTest, ASlowCheckKeepsNobodyFromSigningIn) {
    platform::ReplaceFile(QuilpSDKMgr::UncompletedOrderNoFilePath(), R"([{"OrderNo":"1","PayWay":"Google"}])");
    Answer("user/thirdpartlogin", R"({"data":{}})");
    List({"1"});
    Server.Misbehave("verifysdkpaydata", {.BreakAfter = 0, .Delay = 0.5});
    Manager->InitSDK(nullptr);
    RunUntil([this] { return testing::Value(Server.Requests(), Contains(HasSubstr("verifysdkpaydata"))); });
    EXPECT_TRUE(Finish(Manager->GuestLogin("me"))->Successful());
}

TEST_F(PaymentTest, DeliversAtOnceHoweverLongTheGameLayIdle) {
    for (const char* orderNo : {"1", "2"}) {
        Finish(Manager->SDKPay(Order(orderNo, "6"), PayWay::Google));
        List({orderNo});
        EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", orderNo))->Successful());
        EXPECT_EQ(Pending(), "[]");
        Server.Silence();
    }
    EXPECT_THAT(Delivered, ElementsAre("order 1", "order 2"));
}

TEST_F(PaymentTest, PaysNothingWithoutTheOrdersData) {
    for (const char* missing : {"orderNo", "price", "accountId"}) {
        const auto order = Order("1", "6");
        order->erase(missing);
        EXPECT_THROW(Finish(Manager->SDKPay(order, PayWay::Google)), platform::ArgumentError) << missing;
    }
    EXPECT_THROW(Finish(Manager->SDKPay(Order("1", "six"), PayWay::Google)), platform::ArgumentError);
    EXPECT_THAT(Java->TakeCalls(), Not(Contains(HasSubstr("activity.pay("))));
    AnswerNative("pay", R"({"code":3,"data":"no money"})");
    const SDKPayResult refused = Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
    EXPECT_EQ(refused.Code, 3);
    EXPECT_EQ(refused.Msg, "no money");
    EXPECT_FALSE(platform::FileExists(QuilpSDKMgr::UncompletedOrderNoFilePath()));
}

TEST_F(PaymentTest, KeepsTheOrdersOfEarlierRuns) {
    const std::string path = QuilpSDKMgr::UncompletedOrderNoFilePath();
    platform::ReplaceFile(path, R"([{"OrderNo":"old","Price":1.50,"SdkPayResult":"data"}])");
    Finish(Manager->SDKPay(Order("new", "6"), PayWay::Google));
    EXPECT_THAT(Pending(), AllOf(HasSubstr("\"old\""), HasSubstr("1.50"), HasSubstr("\"new\"")));

    platform::ReplaceFile(path, R"([{"OrderNo":["secret"]}])");
    StartAgain();
    Finish(Manager->SDKPay(Order("new", "6"), PayWay::Google));
    EXPECT_THAT(Pending(), HasSubstr("\"new\""));
    EXPECT_EQ(platform::ReadFile(path + ".unreadable"), R"([{"OrderNo":["secret"]}])");
    EXPECT_THAT(TakeTexts(), AllOf(Contains(HasSubstr("The pending orders can't be read")), Each(Not(HasSubstr("secret")))));
}

TEST_F(PaymentTest, AFileThatCannotBeReadForAMomentStays) {
    const std::string path = QuilpSDKMgr::UncompletedOrderNoFilePath();
    platform::ReplaceFile(path + ".real", R"([{"OrderNo":"old"},{"OrderNo":"done"}])");
    std::filesystem::create_symlink(path, path);
    Finish(Manager->SDKPay(Order("new", "6"), PayWay::Google));
    List({"done"});
    Finish(Manager->VerifySDKPayData(PayWay::Google, "", "done"));
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("can't be read yet")));
    EXPECT_TRUE(std::filesystem::is_symlink(path));
    StartAgain();

    std::filesystem::rename(path + ".real", path);
    Finish(Manager->SDKPay(Order("newer", "6"), PayWay::Google));
    EXPECT_THAT(Pending(), AllOf(HasSubstr("\"old\""), HasSubstr("\"new\""), HasSubstr("\"newer\""), Not(HasSubstr("done"))));
}

TEST_F(PaymentTest, ALostFileLosesNoPayment) {
    Device->DataFolder = "/proc/nowhere";
    StartAgain();
    AnswerNative("pay", R"({"code":0,"data":"receipt"})");
    EXPECT_EQ(Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google)).Data, R"("receipt")");
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("The pending orders can't be written")));
}

TEST_F(PaymentTest, TakesUpWhatEarlierRunsLeft) {
    GameConfig::SetPlatform(Platform::GooglePlay);
    Answer("iap/verifysdkpaydata", R"({"data":[)" + Verified("1") + "]}");
    Manager->InitSDK(nullptr);
    RunFrames(20);
    EXPECT_TRUE(TakeRequests().empty());  // the store has none
    AnswerNative("queryUncompletedOrders", R"({"code":0,"data":[{"receipt":1}]})");
    Manager->InitSDK(Map({{"k", "v"}}));
    while (Delivered.empty() || Operations().empty()) RunFrames(1);
    EXPECT_THAT(Delivered, ElementsAre("order 1"));
    EXPECT_THAT(Java->TakeCalls(), Contains(R"(activity.init(null, {"k":"v"}))"));
}

// With a store that can list its unfinished orders and with one that can't.
TEST_F(PaymentTest, AnOrderStaysUntilTheGameHasIt) {
    for (const char* channel : {"huawei", "oppo"}) {
        GameConfig::SetChannelId(channel);
        StartAgain();
        AnswerNative("pay", R"({"code":0,"data":"receipt"})");
        const SDKPayResult paid = Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
        List({"1"});
        Server.Misbehave("notify", {.Status = 503, .Times = 2});
        for (int attempt = 1; attempt <= 2; ++attempt) {
            const auto answer = Finish(Manager->VerifySDKPayData(PayWay::Google, paid.Data, "1"));
            EXPECT_EQ(answer->Code, -4);
            EXPECT_EQ(answer->Msg, "发货失败");
        }
        EXPECT_THAT(Java->TakeCalls(), Not(Contains(HasSubstr("activity.consumeOrder("))));
        EXPECT_THAT(Pending(), HasSubstr(R"("OrderNo": "1")"));

        StartAgain();
        Verifications.clear();
        Manager->InitSDK(nullptr);
        RunUntil([] { return Pending() == "[]"; });
        EXPECT_THAT(Verifications, ElementsAre(R"(Google 1 "receipt")"));
        EXPECT_THAT(std::exchange(Delivered, {}), ElementsAre("order 1"));
        EXPECT_THAT(std::exchange(Acknowledged, {}), ElementsAre("1"));
        EXPECT_THAT(Java->TakeCalls(), Contains(HasSubstr("activity.consumeOrder(")));
    }
}

TEST_F(PaymentTest, ARefusedOrderHoldsUpNoOther) {
    platform::ReplaceFile(
        QuilpSDKMgr::UncompletedOrderNoFilePath(),
        R"([{"OrderNo":"refused","PayWay":"7"},{"OrderNo":"unknown","PayWay":"?"},{"OrderNo":"uncheckable","PayWay":"Oppo"},
            {"OrderNo":"good","PayWay":"Mi"}])");
    GameConfig::SetPlatform(Platform::AppStore);
    List({"refused", "good"});
    Server.Answer("/notify", [this](std::string_view body) {
        Delivered.emplace_back(body);
        return body == "order refused" ? R"({"code":1})" : "{}";
    });
    Manager->InitSDK(nullptr);
    RunUntil([&] { return Verifications.size() == 3; });
    EXPECT_THAT(Verifications, ElementsAre("Google refused ", "ApplePay unknown ", "Mi good "));
    EXPECT_THAT(Acknowledged, ElementsAre("good"));
    EXPECT_THAT(Pending(), AllOf(HasSubstr("refused"), HasSubstr("unknown"), HasSubstr("uncheckable"), Not(HasSubstr("good"))));

    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "good"))->Successful());
    EXPECT_EQ(Finish(Manager->VerifySDKPayData(PayWay::Google, "", std::nullopt))->Code, -4);
}

TEST_F(PaymentTest, TheGameGetsNoOrderTwice) {
    Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
    List({"1"});
    Server.Misbehave("consumeorder", {.Status = 500, .Times = 1});
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "1"))->Successful());
    EXPECT_THAT(Pending(), HasSubstr(R"("Delivered": true)"));
    StartAgain();
    Manager->InitSDK(nullptr);
    RunUntil([] { return Pending() == "[]"; });
    EXPECT_THAT(Acknowledged, ElementsAre("1"));
    EXPECT_THAT(Delivered, ElementsAre("order 1"));

    // The game ended when the purchase server had just been told, and that says so in one way or the other.
    for (const char* answer : {R"({"data":[]})", "{}", R"({"code":-399916})"}) {
        platform::ReplaceFile(QuilpSDKMgr::UncompletedOrderNoFilePath(), R"([{"OrderNo":"1","Delivered":true}])");
        Answer("iap/verifysdkpaydata", answer);
        StartAgain();
        Manager->InitSDK(nullptr);
        RunUntil([] { return Pending() == "[]"; });
    }
    EXPECT_EQ(Delivered.size(), 1u);
}

// The store lists an order whose payment was never recorded here.
TEST_F(PaymentTest, RemembersADeliveryThatOnlyTheGameKnowsOf) {
    List({"1"});
    Server.Misbehave("consumeorder", {.Status = 500, .Times = 2});
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Mi, "receipts", std::nullopt))->Successful());

    Answer("iap/supplyorder", R"({"data":{)" + Notify() + "}}");
    const auto order = std::make_shared<DisplayOrderData>();
    order->OrderNo = "1";
    order->PurchaseToken = "token 1";
    Finish(Manager->SupplyOrder(order));
    EXPECT_EQ(order->NotifyStatus, NotifyStatus::Unnotified);

    StartAgain();
    Manager->InitSDK(nullptr);
    RunUntil([] { return Pending() == "[]"; });
    EXPECT_THAT(Verifications, ElementsAre("Mi  receipts", "Mi 1 receipts"));
    EXPECT_THAT(Delivered, ElementsAre("order 1"));
    EXPECT_THAT(Acknowledged, ElementsAre("1"));
}

TEST_F(PaymentTest, AnAnswerWithoutANumberIsAboutTheOrderThatWasAskedFor) {
    Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
    Answer("iap/verifysdkpaydata", R"({"data":[{"notifyUrl":")" + Server.Address() + R"(notify","jsonContent":"order 1"}]})");
    GameAnswer = R"({"code":1})";
    EXPECT_EQ(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "1"))->Code, -4);
    GameAnswer = "{}";
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "1"))->Successful());
    EXPECT_EQ(Pending(), "[]");

    const std::string order = R"({"orderNo":"","notifyUrl":")" + Server.Address() + R"(notify","jsonContent":"unnumbered"})";
    Answer("iap/verifysdkpaydata", R"({"data":[)" + order + "," + order + "]}");
    Delivered.clear();
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", ""))->Successful());
    EXPECT_EQ(Delivered.size(), 2u);
}

TEST_F(PaymentTest, TwoRunsShareTheirOrders) {
    Finish(Manager->SDKPay(Order("1", "6"), PayWay::Google));
    List({"1", "2"});
    Server.Misbehave("notify", {.Delay = 0.05});
    const auto first = Manager->VerifySDKPayData(PayWay::Google, "", "1");
    const auto second = Manager->VerifySDKPayData(PayWay::Google, "", std::nullopt);
    RunUntil([&] { return Verifications.size() == 2; });
    StartAgain();  // a new scene, while the old manager is still at work
    Finish(Manager->SDKPay(Order("3", "6"), PayWay::Google));
    const auto third = Manager->VerifySDKPayData(PayWay::Google, "", "2");
    for (const auto& run : {first, second, third}) EXPECT_TRUE(Finish(run)->Successful());
    EXPECT_THAT(Delivered, ElementsAre("order 1", "order 2"));
    EXPECT_THAT(Acknowledged, ElementsAre("1", "2"));
    EXPECT_THAT(Pending(), AllOf(Not(HasSubstr(R"("OrderNo": "1")")), HasSubstr(R"("OrderNo": "3")")));
}

TEST_F(PaymentTest, ReadsTheStoresProducts) {
    AnswerNative("requestProduct", R"({"code":0,"data":[{"PRODUCTID":"p","price":"$6.99","microPrice":6990000}]})");
    const auto products = Finish(Manager->RequestProduct(nullptr, PayWay::Google));
    EXPECT_EQ(products.ProductInfos->at(0)->ProductId, "p");
    EXPECT_EQ(products.ProductInfos->at(0)->Price, "$6.99");
    AnswerNative("requestProduct", R"({"code":0,"data":{}})");
    EXPECT_TRUE(Finish(Manager->RequestProduct(nullptr, PayWay::Google)).ProductInfos->empty());
}

TEST_F(PaymentTest, KnowsTheBuildsWay) {
    const struct {
        const char* Channel;
        ::Dorrik::Platform Platform;
        PayWay Way;
        bool AsksForProducts, ListsOrders;
    } cases[] = {{"Overseas_samsung", Platform::Official, PayWay::Samsung, false, true},
                 {"HUAWEI", Platform::Official, PayWay::TestPay, false, false},
                 {"huawei", Platform::GooglePlay, PayWay::Huawei, true, true},
                 {"official", Platform::AppStore, PayWay::ApplePay, true, true},
                 {"vivo", Platform::Official, PayWay::Vivo, false, true},
                 {"oppo", Platform::Official, PayWay::Oppo, false, false}};
    for (const auto& [channel, platform, way, asksForProducts, listsOrders] : cases) {
        GameConfig::SetChannelId(channel);
        GameConfig::SetPlatform(platform);
        EXPECT_EQ(QuilpSDKMgr::GetPayWay(), way) << channel;
        EXPECT_EQ(QuilpSDKMgr::NeedRequestProduct(), asksForProducts) << channel;
        EXPECT_EQ(QuilpSDKMgr::SupportQueryUncompletedOrder(), listsOrders) << channel;
    }
}

}  // namespace Dorrik::QuilpSDK
