/*
 * Calls the server proxies against a raw local server that refuses each request with code -400000,
 * and compares what arrives there byte by byte. The fixture owns the server, the client and the
 * proxies, and each of them is built from one before it. The first test pins down how arguments
 * become headers and form fields. The second shows that the member, extension, waiting and
 * asynchronous forms of a call all send the same request. The last takes the client away and looks
 * at the kind of error and the moment it comes.
 */
#include "platform/network/web_api_client.hpp"
#include "sdk/proxies/gm_server.hpp"
#include "sdk/proxies/iap_server.hpp"
#include "sdk/proxies/user_server.hpp"
#include "support/game_test.hpp"
#include "support/raw_server.hpp"

using namespace Dorrik::QuilpSDK;
using namespace std::string_literals;
using testing::Each;
using testing::ElementsAre;

class ServersTest : public GameTest {
protected:
    ServersTest() { Client.Connect(); }

    // The latest request without what all have in common.
    std::string Sent() const {
        const std::string request = Server.Requests().back();
        const std::string common = "Connection: keep-alive\r\nPragma: no-cache\r\nUser-Agent: WebApiClient/1.0\r\n";
        // The cut works because the three headers stand together in this order; what's left is the
        // path, the headers of the call itself and the body.
        const std::size_t at = request.find(common);
        return request.substr(0, at) + request.substr(at + common.size());
    }

    // Members are built in the order of their declaration: the client needs the server's address,
    // and the proxies keep company with the client's address. Moving one up would use something
    // not yet built.
    RawServer Server{[](const std::string&) { return RawServer::Ok(R"({"code":-400000,"msg":"no"})"); }};
    platform::WebApiClient Client{Server.Address()};
    UserServer User{&Client};
    IapServer Iap{&Client};
    GMServer GM{&Client};
};

TEST_F(ServersTest, SendToTheByte) {
    // This call hands back the server's text as it came, while the next one reads it into a result
    // with a code.
    EXPECT_EQ(User.GetCountryCallingCode(), R"({"code":-400000,"msg":"no"})");
    EXPECT_EQ(Sent(),
              "POST /quilpsdk_server/user/getcountrycallingcode HTTP/1.1\r\nAccept: text/plain\r\nHost: 127.0.0.1\r\n\r\n");

    // An absent argument is still sent, with an empty value. The space becomes "+" and the real
    // plus "%2B", so the body has 13 + 1 + 12 + 7 = 33 bytes.
    EXPECT_EQ(User.ChangeNickName(std::nullopt, "a b+c")->Code, -400000);
    EXPECT_EQ(Sent(),
              "POST /quilpsdk_server/user/changenickname HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 33\r\n"
              "Content-Type: application/x-www-form-urlencoded\r\n\r\nsessionToken=&newNickName=a+b%2Bc");

    // The first three arguments travel as headers and only the last two as form fields.
    Iap.VerifySDKPayData("id", "huawei", "Google", R"({"k":"v"})", "7");
    EXPECT_EQ(Sent(),
              "POST /quilpsdk_server/iap/verifysdkpaydata HTTP/1.1\r\nappId: id\r\nchannel: huawei\r\npayWay: Google\r\n"
              "Host: 127.0.0.1\r\nContent-Length: 46\r\nContent-Type: application/x-www-form-urlencoded\r\n\r\n"
              "sdkPayResult=%7B%22k%22%3A%22v%22%7D&orderNo=7");

    GM.QueryOrders("id", {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, -1);
    EXPECT_THAT(Sent(), testing::EndsWith("\r\n\r\norderNo=&payStatusString=&notifyStatusString=&productId=&startTime=&endTime=&"
                                          "roleId=&payWayString=&channel=&version=&page=-1"));
}

TEST_F(ServersTest, EveryFormSendsTheSame) {
    Iap.SupplyOrder("id", "token");
    Finish(Iap.SupplyOrderAsync("id", "token"));
    IapServerExtensions::SupplyOrder(&Client, "id", "token");
    Finish(IapServerExtensions::SupplyOrderAsync(&Client, "id", "token"));
    const std::vector<std::string> requests = Server.Requests();
    // Stops the test here if the count is off, because the next line reads the first element.
    ASSERT_EQ(requests.size(), 4);
    EXPECT_THAT(requests, Each(requests[0]));
}

TEST_F(ServersTest, WithoutAClientCallsFail) {
    // Catches only RemoteCallError; an unrelated exception leaves the lambda and fails the test.
    const auto fails = [](auto&& call, std::string_view message) {
        try {
            call();
            ADD_FAILURE() << "It went through.";
        } catch (const platform::RemoteCallError& error) { EXPECT_EQ(error.Message(), message); }
    };
    constexpr std::string_view message = "IRpcClient为空，请先初始化或者进行赋值";
    IapServer unset(nullptr);
    fails([&] { unset.CancelOrder("id", "token"); }, message);
    // The asynchronous call itself doesn't throw. Its task is done at once and holds the error
    // until Get.
    const auto task = unset.CancelOrderAsync("id", "token");
    EXPECT_TRUE(task.IsDone());
    fails([&] { task.Get(); }, message);
    // The extensions report a null client with another error type than a proxy that was built
    // without one.
    EXPECT_THROW(IapServerExtensions::CancelOrder(nullptr, "id", "token"), platform::NullReferenceError);
    EXPECT_THROW(IapServerExtensions::CancelOrderAsync(nullptr, "id", "token").Get(), platform::NullReferenceError);
}
