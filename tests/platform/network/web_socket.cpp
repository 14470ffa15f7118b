/*
 * Runs the web socket client, a component in the test's world, against local servers with and
 * without TLS. The fixture's handlers write down state changes and messages in the order they are
 * told, and RunUntil lets frames pass until the awaited state or text is there. The tests cover
 * the order of messages, the report of a failed connection, pings, and which certificates a given
 * trust anchor accepts.
 */
#include "platform/network/web_socket.hpp"

#include <chrono>
#include <thread>

#include "platform/basics/errors.hpp"
#include "support/game_test.hpp"
#include "support/run_until.hpp"
#include "support/web_socket_server.hpp"

using namespace platform;
using namespace testing;

class WebSocketTest : public GameTest {
protected:
    WebSocketTest() {
        Client.StateChanged.Add([this](WebSocketClient&, WebSocketState, WebSocketState state) { States.push_back(state); });
        Client.MessageReceived.Add([this](WebSocketClient&, const WebSocketMessage& message) {
            // The prefix lets one list show both the content and whether it came as binary.
            Received.push_back((message.IsBinary ? "bytes " : "") + message.Content);
        });
    }

    // Counts on Connect setting the state to Connecting at once, since otherwise the wait would
    // end on the state from before. It may be called again while the client is still connected.
    bool ConnectsWith(const WebSocketServer& server, const std::string& anchor) {
        Client.Connect({.Url = server.Url(), .TrustAnchor = anchor});
        RunUntil([this] { return Client.State() != WebSocketState::Connecting; });
        return Client.State() == WebSocketState::Connected;
    }

    WebSocketClient& Client = World.Create("client").Add<WebSocketClient>();
    std::vector<WebSocketState> States;
    std::vector<std::string> Received;
};

TEST_F(WebSocketTest, ExchangesMessagesInOrder) {
    WebSocketServer server;
    EXPECT_EQ(Client.State(), WebSocketState::Invalid);
    EXPECT_TRUE(ConnectsWith(server, ""));
    // The address was plain ws, so no certificate has proved who the server is.
    EXPECT_FALSE(Client.IsServerAuthenticated());
    for (int i = 0; i < 100; ++i) Client.Send(std::to_string(i));
    std::vector<std::string> texts;
    RunUntil([&] {
        // TakeTexts hands over what has arrived so far, so the hundred texts are gathered over
        // several rounds.
        for (std::string& text : server.TakeTexts()) texts.push_back(std::move(text));
        return texts.size() == 100;
    });
    for (std::size_t i = 0; i < texts.size(); ++i) EXPECT_EQ(texts[i], std::to_string(i));

    server.Send("hello");
    server.Send("\x01", true);
    // Drops the link right behind the messages. Both must still be delivered before the state
    // turns to Disconnected.
    server.Drop();
    RunUntil([this] { return Client.State() == WebSocketState::Disconnected; });
    EXPECT_THAT(Received, ElementsAre("hello", "bytes \x01"));
    EXPECT_THAT(States, ElementsAre(WebSocketState::Connecting, WebSocketState::Connected, WebSocketState::Disconnected));
}

TEST_F(WebSocketTest, SaysBrieflyWhyThereIsNoConnection) {
    Client.Connect({.Url = "ws://127.0.0.1:1"});
    RunUntil([this] { return Client.State() == WebSocketState::Disconnected; });
    // One short line is logged, with the system's reason at its end.
    EXPECT_THAT(TakeTexts(), ElementsAre("The web socket has no connection: Connection refused"));
}

// Whoever looks once a frame must not miss a link that was there for a moment.
TEST_F(WebSocketTest, TellsOneChangeAFrame) {
    WebSocketServer server;
    // From here to the sleep no frame runs. The link opens, carries "bye" and closes before the
    // client's state is looked at again.
    Client.Connect({.Url = server.Url()});
    while (server.Connections() == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    server.Send("bye");
    server.Drop();
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    RunUntil([this] { return Client.State() != WebSocketState::Connecting; });
    // The link is already gone, yet Connected is shown first, and Disconnected comes in a later
    // frame.
    EXPECT_EQ(Client.State(), WebSocketState::Connected);
    RunUntil([this] { return Client.State() != WebSocketState::Connected; });
    EXPECT_THAT(Received, ElementsAre("bye"));
}

TEST_F(WebSocketTest, PingsWhileConnected) {
    WebSocketServer server;
    Client.Connect({.Url = server.Url(), .PingInterval = 0.02, .PingMessage = "{}"});
    std::vector<std::string> texts;
    RunUntil([&] {
        for (std::string& text : server.TakeTexts()) texts.push_back(std::move(text));
        // Waits for three, so that a single ping on connecting isn't enough.
        return texts.size() >= 3;
    });
    EXPECT_THAT(texts, Each("{}"));
}

TEST_F(WebSocketTest, TrustsOnlyTheAnchor) {
    // The second one bears the server's host name but has nothing to do with the authority, so a
    // matching name alone mustn't be enough.
    const Certificate authority = Certificate::For("authority.test"), other = Certificate::For("127.0.0.1");
    const Certificate here = Certificate::For("127.0.0.1", &authority),
                      elsewhere = Certificate::For("elsewhere.test", &authority);
    WebSocketServer server(here), wrongHost(elsewhere);

    EXPECT_TRUE(ConnectsWith(server, authority.Pem));
    EXPECT_TRUE(Client.IsServerAuthenticated());
    // The server's own certificate, or just its public key, serves as an anchor as well as the
    // authority does.
    EXPECT_TRUE(ConnectsWith(server, here.Pem));
    EXPECT_TRUE(ConnectsWith(server, here.PublicKey));
    EXPECT_TRUE(ConnectsWith(wrongHost, elsewhere.Pem));  // the anchor itself has proved who it is

    // The authority did sign this certificate, but for "elsewhere.test" and not for the host in
    // the address.
    EXPECT_FALSE(ConnectsWith(wrongHost, authority.Pem));
    EXPECT_FALSE(ConnectsWith(server, other.Pem));
    EXPECT_FALSE(ConnectsWith(server, other.PublicKey));
    EXPECT_FALSE(ConnectsWith(server, ""));  // no authority of this device knows it
    EXPECT_FALSE(Client.IsServerAuthenticated());
    // Three connections to this server were accepted above; the refused ones never got as far as
    // being counted.
    EXPECT_EQ(server.Connections(), 3);
}

TEST_F(WebSocketTest, RefusesBadSettings) {
    EXPECT_THROW(Client.Connect({.Url = "http://localhost"}), FormatError);
    EXPECT_THROW(Client.Connect({.Url = "wss://localhost", .TrustAnchor = "no PEM"}), FormatError);
    // Both settings are refused inside Connect, before the state leaves Invalid, so no change is
    // told.
    EXPECT_THAT(States, IsEmpty());
}
