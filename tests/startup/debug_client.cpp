#include "startup/debug_client.hpp"

#include "core/device/build_identity.hpp"
#include "platform/data/json.hpp"
#include "startup/script_env_manager.hpp"
#include "support/game_test.hpp"
#include "support/machine_time_zone.hpp"
#include "support/run_until.hpp"
#include "support/web_socket_server.hpp"

using namespace testing;
using platform::Preferences;
using platform::WebSocketState;

namespace Dorrik {

class DebugClientTest : public GameTest {
protected:
    DebugClientTest() {
        Device->IsDebugBuild = true;
        Device->Info.DeviceName = "phone";
        Device->Info.OperatingSystem = "Android 14";
        Device->InstallerName = "store";
        Device->InstallMode = platform::InstallMode::Store;
        GameConfig::SetGameSymbol("wrg");
        GameConfig::SetChannelId("taptap");
        GameConfig::SetVersion("1.0.0");
        TakeLines();  // the build identity may have been read just now
        DebugClient::TrustAnchor = ServerCertificate().Pem;
    }
    static const Certificate& ServerCertificate() {
        static const Certificate certificate = Certificate::For("127.0.0.1");
        return certificate;
    }

    DebugClient& Open(const std::string& url) {
        DebugClient& client = World.Create("console").Add<DebugClient>();
        client.DebugUrl = url;
        return client;
    }
    // The next text from the client.
    static std::string Next(const WebSocketServer& server) {
        std::vector<std::string> texts;
        RunUntil([&] { return !(texts = server.TakeTexts()).empty(); });
        EXPECT_THAT(texts, SizeIs(1));
        return texts.at(0);
    }

    static constexpr const char* hello =
        R"({"cmd":"OstrelClientLogin","data":{"deviceName":"phone","operatingSystem":"Android 14","IsEditor":false,)"
        R"("version":"1.0.0","identifier":"com.dorrikworks.wrg3d","installerName":"store","installMode":1,)"
        R"("gVersion":"1.0.0","gChannel":"taptap","gGameSymbol":"wrg"}})";
};

TEST_F(DebugClientTest, RunsScriptsOfTheServer) {
    const MachineTimeZone zone("<+08>-8");
    Device->Now = [] { return std::chrono::system_clock::from_time_t(1714536000); };  // noon, in that zone
    WebSocketServer server(ServerCertificate());
    const DebugClient& client = Open(server.Url());
    EXPECT_EQ(Next(server), hello);
    EXPECT_EQ(client.State(), WebSocketState::Connected);

    server.Send(R"({"cmd": "exec-lua", "script": "x = 5 return 1, 'x', 2.0, true, nil", "mId": 9007199254740993})");
    EXPECT_EQ(Next(server), R"({"cmd":"LuaResult","toId":9007199254740993,"result":)"
                            R"("(2024-05-01 12:00:00)phone_wrg(1.0.0)[x = 5 return 1, 'x', 2.0, true, nil]:1\nx\n2\nTrue\n\n"})");
    server.Send(R"({"CMD": "exec-lua", "script": "return x"})");
    EXPECT_EQ(Next(server), R"({"cmd":"LuaResult","toId":0,"result":"(2024-05-01 12:00:00)phone_wrg(1.0.0)[return x]:5\n"})");
    server.Send(R"({"cmd": "exec-lua", "script": "error '{0}'"})");
    EXPECT_THAT(Next(server), HasSubstr(R"([error '{0}']:chunk:1: {0}\nstack traceback:\n)"));
}

TEST_F(DebugClientTest, IgnoresWhatIsNoCommand) {
    WebSocketServer server(ServerCertificate());
    Open(server.Url());
    Next(server);
    server.Send("{}");
    server.Send(R"({"cmd": "EXEC-LUA", "script": "ran = 1"})");
    server.Send(R"({"cmd": "exec-lua", "script": "ran = 1"})", true);
    server.Send("null");
    EXPECT_EQ(Next(server), "message DeserializeObject 失败");
    TakeLines();
    server.Send("no JSON");
    server.Send(R"({"cmd": "exec-lua", "script": "return ran"})");
    EXPECT_THAT(Next(server), HasSubstr(R"([return ran]:\n")"));
    EXPECT_THAT(TakeLines(), Contains(Field(&Line::Kind, platform::Console::Kind::Exception)));
}

// An open link may greet the server, but nobody can vouch for who answers.
TEST_F(DebugClientTest, RunsNothingForAnUnknownServer) {
    WebSocketServer open;
    Open(open.Url());
    EXPECT_EQ(Next(open), hello);
    TakeLines();
    open.Send(R"({"cmd": "exec-lua", "script": "print 'ran'"})");
    open.Send("null");
    EXPECT_EQ(Next(open), "message DeserializeObject 失败");
    EXPECT_THAT(TakeTexts(), Not(Contains("ran")));

    const Certificate other = Certificate::For("127.0.0.1");
    WebSocketServer false_(other);
    const DebugClient& client = Open(false_.Url());
    RunUntil([&] { return client.State() == WebSocketState::Disconnected; });
    EXPECT_EQ(false_.Connections(), 0);
}

TEST_F(DebugClientTest, ConnectsAgainAndGreetsOnce) {
    WebSocketServer server(ServerCertificate());
    Open(server.Url());
    for (int i = 1; i <= 3; ++i) {
        EXPECT_EQ(Next(server), hello);
        EXPECT_EQ(server.Connections(), i);
        server.Drop();
    }
    EXPECT_EQ(Next(server), hello);
}

TEST_F(DebugClientTest, ConnectsOnlyWhenAllowed) {
    const auto connects = [this] {
        const DebugClient& client = Open("ws://127.0.0.1:1");
        RunFrames(2);
        return client.State() != WebSocketState::Invalid;
    };
    Preferences::Current().SetInt("DisableDebugClient", 1);
    EXPECT_FALSE(connects());
    Preferences::Current().DeleteAll();
    Device->IsEditor = true;
    EXPECT_FALSE(connects());
    Device->IsEditor = false;
    EXPECT_TRUE(connects());

    Device->IsDebugBuild = false;
    const DebugClient& client = Open("ws://127.0.0.1:1");
    RunFrames(5);
    EXPECT_EQ(client.State(), WebSocketState::Invalid);
    Preferences::Current().SetInt("AgreedAgreement", 1);
    RunFrames(1);
    EXPECT_NE(client.State(), WebSocketState::Invalid);
}

TEST_F(DebugClientTest, SharesTheHoldersEnvironment) {
    ScriptEnvManager& holder = World.Create("holder").Add<ScriptEnvManager>();
    holder.Env()->Run("x = 'shared'", "chunk");
    DebugClient& client = Open("");
    client.Exec();
    client.LuaScript = "return x, 1";
    TakeLines();
    client.Exec();
    holder.Unload();
    client.Exec();
    EXPECT_THAT(TakeTexts(), ElementsAre("shared\n1\n", "shared\n1\n"));
}

}  // namespace Dorrik
