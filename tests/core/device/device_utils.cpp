#include "core/device/device_utils.hpp"

#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;

namespace Dorrik {

using DeviceUtilsTest = GameTest;

TEST_F(DeviceUtilsTest, TheScreenHasADensity) {
    Device->Dpi = 320;
    EXPECT_EQ(ScreenUtils::GetScreenDpi(), 320);
    Device->Dpi = 0;
    EXPECT_EQ(ScreenUtils::GetScreenDpi(), 96);
}

TEST_F(DeviceUtilsTest, TheDeviceDescribesItself) {
    Device->Info.DeviceModel = "Phone \"7\"";
    Device->Info.ProcessorCount = 8;
    const platform::Value info = platform::ParseJson(SystemInfoUtils::AllSystemInfo());
    const auto* members = info.TryGet<platform::ValueMap>();
    ASSERT_TRUE(members);
    EXPECT_EQ(members->at("DeviceModel"), platform::Value("Phone \"7\""));
    EXPECT_EQ(members->at("ProcessorCount").ToInt64(), 8);
}

TEST_F(DeviceUtilsTest, PathsStartAtTheAssets) {
    Device->ResourceFolder = "/game/Assets";
    EXPECT_EQ(PathUtils::GetRelativeAssetsPath("/game/Assets/Res/a.png"), "Assets/Res/a.png");
    EXPECT_EQ(PathUtils::GetRelativeAssetsPath("/game/Assets/Res/../b\\c.png"), "Assets/b/c.png");
    EXPECT_EQ(PathUtils::GetRelativeAssetsPath("/other/a.png"), "Assets/other/a.png");
    Device->ResourceFolder = "/";
    EXPECT_EQ(PathUtils::GetRelativeAssetsPath("/a.png"), "Assets/a.png");
}

TEST_F(DeviceUtilsTest, AllDataCanBeReset) {
    const TemporaryFolder folder;
    Device->DataFolder = folder / "data";
    Device->CacheFolder = folder / "cache";
    for (const auto& each : {Device->DataFolder, Device->CacheFolder}) platform::ReplaceFile(each + "/inside/file", "x");
    platform::Preferences::Use(std::make_shared<platform::Preferences>(folder / "data/preferences"));
    platform::Preferences::Current().SetInt("Coins", 3);
    RunFrames(1);

    Utility::ResetAllData();
    RunFrames(1);
    EXPECT_TRUE(std::filesystem::is_empty(folder.Path()));
    EXPECT_FALSE(platform::Preferences::Current().HasKey("Coins"));
    // The running game can store again.
    platform::Preferences::Current().SetInt("Coins", 1);
    RunFrames(1);
    EXPECT_TRUE(platform::FileExists(folder / "data/preferences"));
    EXPECT_THAT(TakeTexts(), IsEmpty());
}

TEST_F(DeviceUtilsTest, TheGameCanQuit) {
    Utility::Quit();
    EXPECT_TRUE(World.IsQuitting());
}

}  // namespace Dorrik
