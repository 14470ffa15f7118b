/*
 * Starts the settings object on a simulated device and checks what it leaves behind: console
 * lines, device switches, a log file and the stored log level. Each test fills the device and the
 * preferences first, because Init reads them. Frames are then run by hand to see how the settings
 * follow the clock and the display. Destroying the object and calling Init again plays the part of
 * a second launch.
 */
#include "startup/app_settings.hpp"

#include <filesystem>

#include "core/time/time.hpp"
#include "platform/device/files.hpp"
#include "platform/scene/tween.hpp"
#include "support/game_test.hpp"
#include "support/machine_time_zone.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using platform::Console;
using platform::Log;
using platform::LogLevel;
using platform::Preferences;

namespace Dorrik {

class AppSettingsTest : public GameTest {
protected:
    // The resources are read once in a process, so all tests share them.
    AppSettingsTest() {
        // Static, so that the folder lasts as long as the process and its path stays the same for
        // every test. The files are rewritten with the same content each time.
        static const TemporaryFolder resources;
        platform::ReplaceFile(resources / "GameConfig.json", R"({"_symbol": "wrg", "CurrentConfig": {}})");
        platform::ReplaceFile(resources / "About.json", R"({"builder": "Ann", "buildTime": 1735000000, "commitId": "c0ffee"})");
        Device->ResourceFolder = resources.Path();
    }
};

TEST_F(AppSettingsTest, SetsUpTheLogAndTheDevice) {
    // The lines below start with the frame number, so it has to be known.
    Time::frameCount = 0;
    Device->IsEditor = true;
    // The stored channel is what shows up as "ChannelId:taptap" below.
    Preferences::Current().SetString("Dorrik.Channel", "taptap");
    AppSettings::Init();
    // Both the order and the number of lines are fixed here; one more line of output fails the
    // test.
    EXPECT_THAT(TakeTexts(),
                ElementsAre(MatchesRegex(R"(\[0\] \[INF\] \[[0-9]+\] Display 1920x1080)"),
                            EndsWith("] Screen 1920x1080(dpi:96) FullScreen:False"), EndsWith("] Resolution 1920 x 1080 @ 60Hz"),
                            "identifier:com.dorrikworks.wrg3d", "GameConfig wrg Platform:Official,ChannelId:taptap,Version:1.0.0",
                            EndsWith("] MinimumLevel:Information")));
    EXPECT_EQ(AppSettings::Inst->About->Builder(), "Ann");
    EXPECT_EQ(Device->QualityLevel, 6);
    EXPECT_TRUE(Device->RunsInBackground && Device->NeverSleeps);
    EXPECT_EQ(Device->BackgroundLoading, platform::LoadingPriority::High);
    EXPECT_EQ(platform::TweenSettings::Current().TweenCapacity, 1000);
    EXPECT_FALSE(platform::TweenSettings::Current().SafeMode);

    // The settings belong to no single scene and must survive the change.
    World.LoadScene("Next");
    EXPECT_TRUE(AppSettings::Inst);
}

TEST_F(AppSettingsTest, TheLogLevelIsKept) {
    Device->IsDebugBuild = true;
    AppSettings::Init();
    EXPECT_EQ(AppSettings::Inst->LogLevel(), LogLevel::Debug);
    AppSettings::Inst->SwitchLogLevelToError();
    // The number 4 is what the next launch reads back as Error.
    EXPECT_EQ(Preferences::Current().GetInt("LogLevel"), 4);

    // Ends the first launch. The stored level must win over the Debug level that a debug build
    // starts with.
    World.DestroyNow(AppSettings::Inst->Owner());
    TakeLines();
    AppSettings::Init();
    Log::Warning("not written");
    Log::Error("written");
    // The display lines and the MinimumLevel line are informational and vanish at this level,
    // while the first two texts come regardless.
    EXPECT_THAT(TakeTexts(), ElementsAre(StartsWith("identifier"), StartsWith("GameConfig"), EndsWith("[ERR] [1] written")));
}

TEST_F(AppSettingsTest, PhonesHaveALogFile) {
    // In this notation the sign is reversed: "-8" is eight hours ahead of UTC, which the file
    // shows as +08:00.
    const MachineTimeZone zone("<+08>-8");
    const TemporaryFolder data;
    Device->DataFolder = data.Path();
    Device->Kind = platform::DeviceKind::Ios;
    AppSettings::Init();
    EXPECT_TRUE(Device->FullScreen);
    TakeLines();
    // One frame passes, so the warning carries the frame number 1.
    World.Frame(0.1);
    Log::Warning("Low on {What}", "memory");
    EXPECT_THAT(TakeTexts(), ElementsAre("[1] [WRN] [1] Low on memory"));

    const platform::LocalTime now;
    const std::string text = platform::ReadFile(data / ("com.dorrikworks.wrg3d_" + now.ToString("yyyyMMdd") + ".log"));
    // The text ends with a line break, so the search starts one character before it. For "a\nb\n"
    // it starts at index 2, finds the break at 1 and gives "b\n". With a single line rfind gives
    // npos, and npos + 1 is 0, the whole text.
    const std::string last = text.substr(text.rfind('\n', text.size() - 2) + 1);
    // The file has the full time with its offset and, after the message, properties of the build
    // as JSON. The console line has neither.
    EXPECT_THAT(
        last, MatchesRegex(
                  R"([0-9]{4}-[0-9]{2}-[0-9]{2} [0-9]{2}:[0-9]{2}:[0-9]{2}\.[0-9]{3} \+08:00 \[1\] \[WRN\] \[1\] Low on memory )"
                  R"(\{"LaunchTime":"[-0-9]{10} [:0-9]{8}\.[0-9]{3} \+08:00","BuildTime":1735000000,"Builder":"Ann",)"
                  R"("CommitId":"c0ffee","PlatformVersion":"1.0.0","AppVersion":"1.0.0","AppVersionCode":"1"\})"
                  "\n"));
}

TEST_F(AppSettingsTest, DebugBuildsHaveALogFileForEachLaunch) {
    const TemporaryFolder data;
    Device->DataFolder = data.Path();
    Device->Kind = platform::DeviceKind::Ios;
    Device->IsDebugBuild = true;
    AppSettings::Init();
    // The time of day and eight more digits make the name differ between launches, where other
    // builds have one name a day. A directory has no promised order, so taking the first entry
    // relies on the log being alone in the new folder.
    EXPECT_THAT(std::filesystem::directory_iterator(data.Path())->path().filename().string(),
                MatchesRegex("com.dorrikworks.wrg3d_[0-9]{8}T[0-9]{6}_[0-9]{8}.log"));
}

// Reads the clock snapshot in its own step.
class Reader : public platform::Component {
public:
    // Stays -1 if the step never ran.
    std::int32_t Seen = -1;
    void EachFrame() override { Seen = Time::frameCount; }
};

TEST_F(AppSettingsTest, RunsFirstInTheFrame) {
    // Created before the settings, so by order of creation it would run first and see 2 after
    // three frames. It sees 3 only if the settings count the frame ahead of it.
    const Reader& reader = World.Create("earlier").Add<Reader>();
    AppSettings::Init();
    RunFrames(3);
    EXPECT_EQ(reader.Seen, 3);
}

TEST_F(AppSettingsTest, FollowsTheDisplay) {
    // Static because the handler has to be a plain function pointer, which can't capture. It is
    // set back to 0 in case the test runs more than once in a process.
    static int updates;
    updates = 0;
    const auto count = +[] { ++updates; };
    AppSettings::OnDisplaysUpdated.Add(count);
    const TemporaryFolder data;
    Device->DataFolder = data.Path();
    Device->Kind = platform::DeviceKind::Android;
    Device->DisplayWidth = 2400;
    Preferences::Current().SetString("Dorrik.Channel", "x");  // spares the manifest
    AppSettings::Init();
    // The factor 0.5 is remembered and applied again when the display changes.
    AppSettings::Inst->SetResolution(0.5f);
    TakeLines();

    // Turning the phone upright and back only swaps the sides, and must not count as a new
    // display.
    Device->DisplayWidth = 1080, Device->DisplayHeight = 2400;  // upright
    RunFrames(1);
    Device->DisplayWidth = 2400, Device->DisplayHeight = 1080;
    RunFrames(1);
    EXPECT_TRUE(TakeLines().empty());

    // A really different width: half of 2340 x 1080 is 1170 x 540. Two frames run but only one
    // update is reported.
    Device->DisplayWidth = 2340;
    RunFrames(2);
    EXPECT_THAT(TakeTexts(), ElementsAre(EndsWith("DisplaysUpdated 2340x1080"), EndsWith("SetResolution 1170x540 True")));
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(Device->Screen.Width, 1170);
    // The event is static and outlives the test, so the handler has to go.
    AppSettings::OnDisplaysUpdated.Remove(count);
}

TEST_F(AppSettingsTest, HalfPixelsGoToTheEvenNeighbour) {
    AppSettings::Init();
    // 2401 gives 1200.5 and goes down to 1200; 2403 gives 1201.5 and goes up to 1202. Rounding
    // halves up would make the first 1201.
    for (const auto& [native, scaled] : {std::pair{2401, 1200}, {2403, 1202}}) {
        Device->DisplayWidth = native;
        AppSettings::Inst->SetResolution(0.5f);
        EXPECT_EQ(Device->Screen.Width, scaled);
    }
}

}  // namespace Dorrik
