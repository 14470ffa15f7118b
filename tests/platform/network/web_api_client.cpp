/*
 * Runs the web API client against small local servers that answer with prepared raw bytes. The
 * fixture's Server derives its answer from the path of the request, and Client has to be connected
 * before a call gets through. Call blocks until the result is there, while CallAsync starts a task
 * that Outcome finishes later. Both turn results and errors into text through Told, so that one
 * string tells how a call ended. Several tests also look at IsOnline, because a call that ends at
 * the wrong moment costs the connection.
 */
#include "platform/network/web_api_client.hpp"

#include "support/game_test.hpp"
#include "support/raw_server.hpp"
#include "support/run_until.hpp"

using namespace platform;
using namespace std::string_literals;
using testing::HasSubstr;
using testing::SizeIs;

struct Balance {
    // Stays 0 when the answer doesn't name it, which is why "{}" is told as "0".
    std::int32_t Coins = 0;
    // The name is matched without regard to case: the servers below write "coins" and "COINS".
    static void Members(auto& self, auto&& v) { v("Coins", self.Coins); }
};

// What became of a call: the result's number, "none", or kind and message of the error.
static std::string Told(auto&& get) {
    // Handlers are tried from top to bottom, so the general Exception stands last. Further up it
    // would take the errors derived from it, and they would all be told as "other".
    try {
        const std::optional<Balance> balance = get();
        return balance ? std::to_string(balance->Coins) : "none";
    } catch (const SocketError& error) { return "socket: " + error.Message(); } catch (const RemoteCallError& error) {
        return "remote call: " + error.Message();
    } catch (const TimedOutError& error) { return "time-out: " + error.Message(); } catch (const CancelledError& error) {
        return "cancelled: " + error.Message();
    } catch (const NotConnectedError&) { return "not connected"; } catch (const Exception& error) {
        return "other: " + error.Message();
    }
}

class WebApiClientTest : public GameTest {
protected:
    std::string Call(const std::string& key, const InvokeOption& option = {}) {
        return Told([&] { return Client.Invoke<Balance>(key, {}, option); });
    }
    Task<std::optional<Balance>> CallAsync(const std::string& key, const InvokeOption& option = {}) {
        return Client.InvokeAsync<Balance>(key, {}, option);
    }
    // An error kept in the task comes out of Finish and is told just as in Call, so both ways can
    // be compared with the same texts.
    std::string Outcome(const Task<std::optional<Balance>>& task) {
        return Told([&] { return Finish(task); });
    }
    // Counts what the server has received since it began, not since the last wait.
    void WaitForRequests(std::size_t count) {
        RunUntil([&] { return Server.Requests().size() >= count; });
    }

    // "/7" gets the number 7, "/silent" gets nothing, "/slow" an answer after a tenth of a second.
    RawServer Server{[](const std::string& request) -> std::optional<std::string> {
        // "POST " has five characters, so for "POST /7 HTTP/1.1" the path runs from index 5 to the
        // next space and is "/7".
        const std::string path = request.substr(5, request.find(' ', 5) - 5);
        if (path.starts_with("/silent")) return std::nullopt;
        if (path == "/slow") std::this_thread::sleep_for(std::chrono::milliseconds(100));
        // The path without its slash becomes the number: "/7" is answered with {"coins":7}.
        return RawServer::Ok(R"({"coins":)" + (path == "/slow" ? "1" : path.substr(1)) + "}");
    }};
    // Stands after Server because it needs the address. Members go in reverse order, so the client
    // is gone before its server.
    WebApiClient Client{Server.Address()};
};

TEST_F(WebApiClientTest, WritesARequestToTheByte) {
    // The hook runs when path and content are complete: it sees the slash that the caller left
    // out, and the encoded form of 32 bytes.
    Client.AddRequestHook([](WebApiClient::Request& request) {
        EXPECT_EQ(request.Path(), "/shop/buy");
        // Replaces the caller's "appId" in spite of the different case. The header keeps its first
        // spelling and place, while the new "sign" goes to the end.
        request.SetHeader("APPID", "hook");
        request.SetHeader("sign", std::to_string(request.Content().size()));
    });
    Client.Connect();
    Client.Invoke<std::string>(
        "shop/buy", {.Headers = {{"appId", "call"}, {"pragma", "ignored"}}, .Form = {{"token", {}}, {"name", "a b+c&你~"}}});
    EXPECT_THAT(Server.Requests(), testing::ElementsAre("POST /shop/buy HTTP/1.1\r\n"
                                                        "Connection: keep-alive\r\n"
                                                        "Pragma: no-cache\r\n"
                                                        "User-Agent: WebApiClient/1.0\r\n"
                                                        "appId: hook\r\n"
                                                        "Host: 127.0.0.1\r\n"
                                                        "Content-Length: 32\r\n"
                                                        "Content-Type: application/x-www-form-urlencoded\r\n"
                                                        "sign: 32\r\n"
                                                        "\r\n"
                                                        "token=&name=a+b%2Bc%26%E4%BD%A0~"s));
}

TEST_F(WebApiClientTest, WritesQueryAndBody) {
    Client.Connect();
    // The method is sent in capitals, and the ValueMap goes out as JSON.
    Client.Invoke<std::string>("/7", {.Method = "put", .Query = {{"a", "1"}, {"b", "2 3"}}, .Body = ValueMap{{"k", "v"}}});
    EXPECT_THAT(Server.Requests().at(0), testing::AllOf(testing::StartsWith("PUT /7?a=1&b=2+3 HTTP/1.1\r\n"),
                                                        testing::EndsWith("application/json\r\n\r\n{\"k\":\"v\"}")));
}

TEST_F(WebApiClientTest, NothingLeavesWithALineBreakInItsHead) {
    Client.Connect();
    // A line break in a header's value or in the path would start a header of its own. Both calls
    // throw before a byte is sent, so the connection stays usable and the server counts just the
    // call after them.
    EXPECT_THROW(Client.Invoke<Balance>("7", {.Headers = {{"appId", "a\r\nsign: b"}}}), ArgumentError);
    EXPECT_THROW(Client.Invoke<Balance>("7 HTTP/1.1\r\n", {}), ArgumentError);
    EXPECT_EQ(Call("7"), "7");
    EXPECT_THAT(Server.Requests(), SizeIs(1));
}

TEST(WebApiAnswers, AreJudged) {
    // The long HTML answer is cut to 200 characters in the error, 6 for "<html>" and 194 of the
    // rest, without its leading line break; "secret" isn't repeated at all. The chunks of 4 and 7
    // bytes join to {"coins":4}, and a "100 Continue" is passed over. For a failing status the
    // message comes from the body, or from the status when the body is empty, even if the server
    // left out the phrase.
    const struct {
        std::string Answer, Outcome;
        // False where nothing more can be read reliably: the server announces the close, its bytes
        // can't be parsed, or a second answer follows the first.
        bool StaysOnline = true;
    } cases[] = {
        {RawServer::Ok(R"({"COINS":3,"other":[]})"), "3"},
        {RawServer::Ok("null"), "none"},
        {RawServer::Ok(""), "other: 无法转换为Balance类型。"},
        {RawServer::Ok("secret"), "other: 无法转换为Balance类型。"},
        {RawServer::Ok("\n<html>" + std::string(1 << 20, 'a')),
         "other: <html>" + std::string(194, 'a') + "无法转换为Balance类型。"},
        {RawServer::Ok("\n{\"coins\":\"secret\"}"), "other: 无法转换为Balance类型。"},
        {"HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n4\r\n{\"co\r\n7\r\nins\":4}\r\n0\r\n\r\n", "4"},
        {"HTTP/1.1 100 Continue\r\n\r\n" + RawServer::Ok(R"({"coins":5})"), "5"},
        {"HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}", "0", false},
        {"HTTP/1.1 422 No\r\nContent-Length: 18\r\n\r\n{\"message\":\"poor\"}", "remote call: poor"},
        {"HTTP/1.1 422 No\r\nContent-Length: 4\r\n\r\nnull", "other: 无法转换为platform.Refusal类型。"},
        {"HTTP/1.1 500 Internal Server Error\r\nContent-Length: 0\r\n\r\n", "remote call: Internal Server Error"},
        {"HTTP/1.1 500\r\nContent-Length: 0\r\n\r\n", "remote call: Internal Server Error"},
        {"HTTP/1.1 200\r\nContent-Length: 11\r\n\r\n{\"coins\":6}", "6"},
        {"HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n2;" + std::string(1 << 20, 'a'),
         "other: The server's answer can't be read: buffer overflow", false},
        {"HTTP/1.1 200 OK\r\nContent-Length: 99999999999\r\n\r\n",
         "other: The server's answer can't be read: body limit exceeded", false},
        {"SMTP ready\r\n\r\n", "other: The server's answer can't be read: bad version", false},
        {RawServer::Ok("{}") + RawServer::Ok("{}"), "0", false},
    };
    for (const auto& each : cases) {
        RawServer server([&](const std::string&) { return each.Answer; });
        WebApiClient client(server.Address());
        client.Connect();
        EXPECT_EQ(Told([&] { return client.Invoke<Balance>("balance", {}); }), each.Outcome) << each.Answer;
        // Looked up right after the call with no frame in between, so the client must have given
        // up the connection by the time Invoke returns.
        EXPECT_EQ(client.IsOnline(), each.StaysOnline) << each.Answer;
    }
}

// With std::string the body isn't parsed, so the quotes around 86 stay. An empty body gives no
// value rather than an empty text.
TEST_F(WebApiClientTest, TakesATextAsItIs) {
    RawServer server([](const std::string& request) { return RawServer::Ok(request.starts_with("POST /none") ? "" : "\"86\""); });
    WebApiClient client(server.Address());
    client.Connect();
    EXPECT_EQ(client.Invoke<std::string>("code", {}), "\"86\"");
    EXPECT_EQ(client.Invoke<std::string>("none", {}), std::nullopt);
}

TEST_F(WebApiClientTest, OnlyWhoWaitsForTheAnswerGetsIt) {
    RawServer server([](const std::string&) { return "HTTP/1.1 500 Bad\r\nContent-Length: 0\r\n\r\n"; });
    WebApiClient client(server.Address());
    client.Connect();
    // The server answers 500 to these two as well, but they don't report it. Their answers mustn't
    // be taken for the one that the third call waits for on the same connection.
    for (const InvokeOption& option : {InvokeOption::OnlySend, InvokeOption::WaitSend})
        EXPECT_EQ(client.Invoke<Balance>("balance", {}, option), std::nullopt);
    EXPECT_THROW(client.Invoke<Balance>("balance", {}, InvokeOption::WaitInvoke), RemoteCallError);
}

// The frame loop stands still during the blocking call.
TEST_F(WebApiClientTest, CallsTakeTurns) {
    Client.Connect();
    // The slow answer takes 100 milliseconds, so the limit of 20 runs out while the late call is
    // still in the queue.
    const auto slow = CallAsync("slow"), second = CallAsync("2"), late = CallAsync("3", {.Timeout = 20});
    // Queues behind the calls already made. When it returns, "slow", "2" and "4" have reached the
    // server.
    EXPECT_EQ(Call("4"), "4");
    EXPECT_THAT(Server.Requests(), SizeIs(3));  // none for the late one
    EXPECT_EQ(Outcome(slow), "1");
    EXPECT_EQ(Outcome(second), "2");
    EXPECT_EQ(Outcome(late), "time-out: The call didn't get its turn in time.");
}

TEST_F(WebApiClientTest, ALateAnswerIsNobodys) {
    Client.Connect();
    // Here the late call has already been sent, so its answer may still arrive and would be taken
    // for that of "2". The client therefore closes the connection, which cancels the waiting call
    // too.
    const auto late = CallAsync("slow", {.Timeout = 20}), waiting = CallAsync("2");
    EXPECT_EQ(Outcome(late), "time-out: The operation has timed out.");
    EXPECT_FALSE(Client.IsOnline());
    EXPECT_EQ(Outcome(waiting), "cancelled: The operation was canceled.");
    EXPECT_EQ(Call("3"), "not connected");
    // Going offline isn't final: the same client can connect again.
    Client.Connect();
    EXPECT_EQ(Call("4"), "4");
}

// The server believes the head, and answers while the rest is still being sent.
TEST_F(WebApiClientTest, NoCallIsSentIntoAnother) {
    // The head promises 1 byte, but 64 MiB follow. The server answers after that byte, and would
    // read the rest as the beginning of the next request. The call keeps its answer, but the
    // connection has to go.
    Client.AddRequestHook([](WebApiClient::Request& request) {
        if (request.Path() != "/1") return;
        request.SetContent(std::string(64 << 20, 'a'), "text/plain");
        request.SetHeader("Content-Length", "1");
    });
    Client.Connect();
    EXPECT_EQ(Call("1"), "1");
    EXPECT_FALSE(Client.IsOnline());
    Client.Connect();
    EXPECT_EQ(Call("2"), "2");
}

TEST_F(WebApiClientTest, CanBeCancelled) {
    Client.Connect();
    std::stop_source first, second;
    const auto sent = CallAsync("silent", {.Cancel = first.get_token()});
    const auto waiting = CallAsync("2", {.Cancel = second.get_token()});
    // Makes sure that "silent" is under way and "2" still in the queue before either is cancelled.
    WaitForRequests(1);
    // The waiting call goes first, because it can leave without harm to the connection. Cancelling
    // the sent one closes the connection, and would end the waiting one as well.
    second.request_stop();
    EXPECT_EQ(Outcome(waiting), "cancelled: The operation was canceled.");
    EXPECT_TRUE(Client.IsOnline());
    first.request_stop();
    EXPECT_EQ(Outcome(sent), "cancelled: The operation was canceled.");
    EXPECT_FALSE(Client.IsOnline());
}

TEST_F(WebApiClientTest, NoticesAClosedConnection) {
    Client.Connect();
    const auto call = CallAsync("silent");
    // Without this the connection could drop before the call is on its way.
    WaitForRequests(1);
    Server.Drop();
    EXPECT_EQ(Outcome(call), "cancelled: The operation was canceled.");
    Client.Connect();
    EXPECT_EQ(Call("1"), "1");
    // Now no call is open that could fail, so the client has to notice the close by itself while
    // frames run.
    Server.Drop();
    RunUntil([&] { return !Client.IsOnline(); });
}

TEST_F(WebApiClientTest, AnUnaskedAnswerIsNobodys) {
    Client.Connect();
    EXPECT_EQ(Call("1"), "1");
    // If it were kept, the next call would get 9 as its result. The client disconnects instead.
    Server.Send(RawServer::Ok(R"({"coins":9})"));
    RunUntil([&] { return !Client.IsOnline(); });
}

TEST_F(WebApiClientTest, Connects) {
    EXPECT_EQ(Call("1"), "not connected");
    // Two attempts at the same time both succeed, and so does a third one when the client is
    // already online.
    const std::vector attempts{Client.ConnectAsync(), Client.ConnectAsync()};
    for (const auto& attempt : attempts) Finish(attempt);
    Finish(Client.ConnectAsync());
    EXPECT_TRUE(Client.IsOnline());
    WebApiClient full("http://" + Server.Address() + "/");
    full.Connect();
    EXPECT_TRUE(full.IsOnline());
    // The constructor refuses these before any connection is tried: no host, a scheme other than
    // http, a path, and a port above 65535.
    for (const char* wrong : {"", "https://127.0.0.1:1", "127.0.0.1:1/path", "127.0.0.1:99999"})
        EXPECT_THROW(WebApiClient{wrong}, FormatError) << wrong;
}

TEST_F(WebApiClientTest, ARefusedConnectionIsASocketError) {
    std::string address;
    {
        // Lives just long enough to hand out an address. After the block nobody listens there, so
        // connecting is refused.
        RawServer gone([](const std::string&) { return ""; });
        address = gone.Address();
    }
    WebApiClient client(address);
    EXPECT_THROW(client.Connect(), SocketError);
    EXPECT_THROW(Finish(client.ConnectAsync()), SocketError);
}

TEST_F(WebApiClientTest, WhoeverWaitsLearnsOfItsEnd) {
    // Held by pointer so that it can be destroyed while one call is open and another waits. Their
    // tasks outlive it and must still end, with an error.
    auto client = std::make_unique<WebApiClient>(Server.Address());
    client->Connect();
    const auto sent = client->InvokeAsync<Balance>("silent", {}), waiting = client->InvokeAsync<Balance>("2", {});
    client.reset();
    EXPECT_EQ(Outcome(sent), "other: The client was closed.");
    EXPECT_EQ(Outcome(waiting), "other: The client was closed.");
}

TEST_F(WebApiClientTest, AnswerHooksSeeTheAnswer) {
    // {"coins":7} has 11 bytes, and so have the answers for 8 and 9.
    Client.AddAnswerHook([](const WebApiClient::Request& request, const HttpResponse& answer) {
        EXPECT_EQ(*answer.Header("content-length"), "11");
        // An error thrown here reaches the caller in place of the result. The answer has been read
        // by then, so the connection stays and "9" goes through.
        if (request.Path() == "/8") throw FormatError("no eight");
    });
    Client.Connect();
    EXPECT_EQ(Call("7"), "7");
    EXPECT_EQ(Call("8"), "other: no eight");
    EXPECT_EQ(Call("9"), "9");
}
