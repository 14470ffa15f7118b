// Orders on their way from the payment to the game.
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "sdk/sdk_test.hpp"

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
    static std::string Pending() { return platform::ReadFile(QuilpSDKMgr::UncompletedOrderNoFilePath()); }
    std::vector<std::string> Operations() {
        std::vector<std::string> operations;
        for (const Request& request : TakeRequests()) operations.push_back(request.Operation);
        return operations;
    }

    std::string GameAnswer = "{}";
    std::vector<std::string> Delivered;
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
    for (const char* answer : {R"({"code":1})", "null", "", "no json"}) {
        GameAnswer = answer;
        EXPECT_TRUE(Finish(Manager->SupplyOrder(order))->Successful());
        EXPECT_THAT(Operations(), ElementsAre("iap/supplyorder")) << answer;
        EXPECT_EQ(order->NotifyStatus, NotifyStatus::Unnotified);
    }
    Server.Misbehave("notify", {.Status = 500});
    Finish(Manager->SupplyOrder(order));
    EXPECT_THAT(Operations(), ElementsAre("iap/supplyorder"));
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("Failed to send supply order notification to " + Server.Address())));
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

TEST_F(PaymentTest, DeliversWhatTheStoreFailsToConsume) {
    Java->Answer("activity.consumeOrder", [](auto) -> platform::Value { throw platform::JavaError("broken"); });
    Answer("iap/verifysdkpaydata", R"({"data":[)" + Verified("1") + "," + Verified("2") + "]}");
    EXPECT_TRUE(Finish(Manager->VerifySDKPayData(PayWay::Google, "", "1"))->Successful());
    EXPECT_THAT(Delivered, ElementsAre("order 1", "order 2"));
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("The store could not consume an order")));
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
    auto& other = platform::World::Current().Create("other").Add<QuilpSDKMgr>();
    Finish(other.SDKPay(Order("new", "6"), PayWay::Google));
    EXPECT_THAT(Pending(), HasSubstr("\"new\""));
    EXPECT_EQ(platform::ReadFile(path + ".unreadable"), R"([{"OrderNo":["secret"]}])");
    EXPECT_THAT(TakeTexts(), AllOf(Contains(HasSubstr("The pending orders can't be read")), Each(Not(HasSubstr("secret")))));
}

TEST_F(PaymentTest, ALostFileLosesNoPayment) {
    Device->DataFolder = "/proc/nowhere";
    auto& other = platform::World::Current().Create("other").Add<QuilpSDKMgr>();
    AnswerNative("pay", R"({"code":0,"data":"receipt"})");
    EXPECT_EQ(Finish(other.SDKPay(Order("1", "6"), PayWay::Google)).Data, R"("receipt")");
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
