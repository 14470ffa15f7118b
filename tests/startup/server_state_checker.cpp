#include "startup/server_state_checker.hpp"

#include "demo/http_server.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/network/http.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/test_device.hpp"
#include "support/game_test.hpp"
#include "support/run_until.hpp"

using namespace testing;

namespace Dorrik {

class ServerStateCheckerTest : public GameTest {
protected:
    ServerStateCheckerTest() {
        Device->Kind = platform::DeviceKind::Android;
        Device->UniqueId = "unique";
        Server.Answer("/", [this](std::string_view body) {
            Asked = body;
            return Answer;
        });
        ServerStateChecker::URL = Server.Address();
    }

    void Check(const std::string& answer) {
        Answer = answer;
        const auto check = Checker.Check();
        RunUntil([&] { return check.IsDone(); });
        check.Get();
    }
    std::vector<std::string> Attempts() {
        std::vector<std::string> attempts;
        for (const std::string& text : TakeTexts())
            if (text.starts_with("Check Game State retryTimes ")) attempts.push_back(text.substr(28, text.find(" json") - 28));
        return attempts;
    }

    std::string Answer = "{}";
    std::string Asked;
    demo::HttpServer Server{"."};
    ServerStateChecker& Checker = *ServerStateChecker::Inst();
};

TEST_F(ServerStateCheckerTest, SaysWhoAsks) {
    Checker.GameSymbol = "wrg", Checker.Platform = "Official", Checker.ChannelId = "taptap";
    const auto check = Checker.Check(0, true);
    RunUntil([&] { return check.IsDone(); });
    EXPECT_EQ(Asked, R"({"cmd":"GetServerState","app":"wrg","version":null,"platform":"Official","channel":"taptap",)"
                     R"("bundleId":"com.dorrikworks.wrg3d","deviceUniqueIdentifier":"unique",)"
                     R"("buildTarget":"Android","checkVersion":true})");
    TestDevice::IsTestDevice = true;
    Check("{}");
    EXPECT_THAT(Asked, EndsWith(R"("buildTarget":"Android","test":true})"));
    TestDevice::IsTestDevice = false;
}

TEST_F(ServerStateCheckerTest, TakesWhatTheAnswerHas) {
    bool mandatory = true;
    std::optional<std::string> url = "x";
    EXPECT_FALSE(Checker.IsVersionUpgrade(mandatory, url));
    EXPECT_FALSE(mandatory || url);

    platform::Value directory;
    Checker.OnServerUrlUpdate = [&](const platform::Value& value) { directory = value; };
    Check(
        R"({"state": {"s1": true}, "url": {"chat": "a"}, "versionState": {"upgrade": true, "mandatory": true, "url": "http://u"},
              "assetVersion": "2024-05-01-0", "assetCDN": "http://cdn/", "new": 1})");
    EXPECT_EQ(directory, platform::ParseJson(R"({"chat": "a"})"));
    EXPECT_TRUE(Checker.IsVersionUpgrade(mandatory, url) && mandatory);
    EXPECT_EQ(url, "http://u");
    EXPECT_EQ(ResourcePackageUtils::PackageVersion, "2024-05-01-0");
    EXPECT_EQ(ResourcePackageUtils::AssetCDN, "http://cdn/");
    EXPECT_THAT(TakeTexts(), IsSupersetOf({R"(serverState.Url {"chat":"a"})", "serverState.AssetCDN http://cdn/"}));

    directory = {};
    Check("{}");
    Check(R"({"state": null, "url": null, "versionState": null, "assetVersion": null})");
    EXPECT_TRUE(directory.IsNone());
    EXPECT_TRUE(Checker.IsVersionUpgrade(mandatory, url));
    EXPECT_TRUE(Checker.GetState("s1", 0).first);

    ResourcePackageUtils::SetUseCustomCdnForAssetUpdate(true);
    Check(R"({"state": {}, "assetVersion": "2025-01-01-0", "assetCDN": "http://new/"})");
    ResourcePackageUtils::SetUseCustomCdnForAssetUpdate(false);
    EXPECT_EQ(ResourcePackageUtils::PackageVersion, "2024-05-01-0");
    EXPECT_EQ(ResourcePackageUtils::AssetCDN, "http://new/");
    EXPECT_FALSE(Checker.GetState("s1", 0).first);
}

TEST_F(ServerStateCheckerTest, ABadAnswerEndsInTheConsole) {
    Checker.OnServerUrlUpdate = +[](const platform::Value&) { throw platform::FormatError("no list"); };
    for (const char* answer : {"", "[]", "null", "<html>", R"({"state": {"s1": true}, "url": 1, "assetVersion": "late"})"}) {
        TakeLines();
        Check(answer);
        EXPECT_EQ(TakeLines().back().Kind, platform::Console::Kind::Exception) << answer;
    }
    EXPECT_TRUE(Checker.GetState("s1", 0).first);
    EXPECT_NE(ResourcePackageUtils::PackageVersion, "late");
}

TEST_F(ServerStateCheckerTest, KnowsWhenAServerIsOpen) {
    Check(R"({"state": {"on": true, "off": false, "window": {"st": 100, "et": 200}, "endless": {"st": 100}, "none": null,
                        "number": 0, "text": "x", "list": [], "empty": {}, "odd": {"st": "100"}}})");
    struct Case {
        const char* Server;
        std::int64_t Now;
        bool Open;
        std::int64_t Time;
    };
    for (const Case& c : {Case{"on", 0, true, -1},
                          {"off", 0, false, -1},
                          {"none", 0, true, -1},
                          {"number", 0, true, -1},
                          {"text", 0, true, -1},
                          {"list", 0, true, -1},
                          {"empty", 0, true, -1},
                          {"odd", 150, true, -1},
                          {"unknown", 0, false, -1},
                          {"window", 99, true, 100},
                          {"window", 100, false, -1},
                          {"window", 199, false, -1},
                          {"window", 200, true, 100},
                          {"endless", 99, true, 100},
                          {"endless", 1000, false, -1}})
        EXPECT_EQ(Checker.GetState(c.Server, c.Now), std::pair(c.Open, c.Time)) << c.Server << " at " << c.Now;
    EXPECT_EQ(Checker.GetState("unknown", 0, true), std::pair(true, std::int64_t{-1}));
}

TEST_F(ServerStateCheckerTest, TriesAgain) {
    Server.Misbehave("/", {.Status = 500});
    TakeLines();
    const auto loud = Checker.Check(3, false, false);
    RunUntil([&] { return loud.IsDone(); });
    EXPECT_THROW(loud.Get(), platform::HttpError);
    EXPECT_THAT(Attempts(), ElementsAre("3 silence : False", "2 silence : False", "1 silence : False", "0 silence : False"));
    Check("{}");
    EXPECT_THAT(Attempts(), ElementsAre("0 silence : True"));

    Server.Behave();
    Server.Misbehave("/", {.Status = 500, .Times = 1});
    const auto second = Checker.Check(3, false, false);
    RunUntil([&] { return second.IsDone(); });
    second.Get();
    EXPECT_THAT(Attempts(), SizeIs(2));
}

TEST_F(ServerStateCheckerTest, WaitsTenSecondsOfGameTime) {
    Server.Misbehave("/", {.Delay = 60});
    const auto check = Checker.Check(0, false, false);
    World.Clock.TimeScale = 0;
    World.Frame(100);
    World.Clock.TimeScale = 1;
    World.Frame(9.9);
    EXPECT_FALSE(check.IsDone());
    World.Frame(0.2);
    RunUntil([&] { return check.IsDone(); });
    EXPECT_THROW(check.Get(), platform::HttpError);
}

TEST_F(ServerStateCheckerTest, FailsAtOnceOnOtherPlatforms) {
    using platform::DeviceKind;
    EXPECT_EQ(ServerStateChecker::GetPlatform(DeviceKind::Windows), "WindowsPlayer");
    EXPECT_EQ(ServerStateChecker::GetPlatform(DeviceKind::Ios), "iOS");
    Device->Kind = DeviceKind::Desktop;
    EXPECT_THROW(Checker.Check().Get(), platform::ArgumentOutOfRangeError);
    EXPECT_THAT(Server.Requests(), IsEmpty());
}

TEST_F(ServerStateCheckerTest, ChecksFromTimeToTime) {
    TakeLines();
    Checker.StartScheduleCheck();
    Checker.StartScheduleCheck();
    World.Frame(59);
    EXPECT_THAT(Attempts(), IsEmpty());
    World.Frame(2);
    EXPECT_THAT(Attempts(), ElementsAre("0 silence : True"));
    World.Frame(599);
    EXPECT_THAT(Attempts(), IsEmpty());
    World.Frame(2);
    EXPECT_THAT(Attempts(), SizeIs(1));
    Checker.StopScheduleCheck();
    World.Frame(700);
    EXPECT_THAT(Attempts(), IsEmpty());
    Checker.StartScheduleCheck();
    World.Frame(61);
    EXPECT_THAT(Attempts(), SizeIs(1));
}

TEST_F(ServerStateCheckerTest, StaysAcrossScenes) {
    World.LoadScene("Next");
    EXPECT_EQ(ServerStateChecker::Inst(), &Checker);
    EXPECT_EQ(Checker.Owner().Name, "Dorrik.ServerStateChecker");
    World.DestroyNow(Checker.Owner());
    EXPECT_FALSE(ServerStateChecker::Exist());
}

}  // namespace Dorrik
