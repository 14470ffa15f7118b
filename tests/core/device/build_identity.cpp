#include "core/device/build_identity.hpp"

#include "platform/device/files.hpp"
#include "platform/device/java_scripted.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;

namespace Dorrik {

// The resources are read once in a process, so all tests share them.
class BuildIdentityTest : public GameTest {
protected:
    BuildIdentityTest() {
        static const TemporaryFolder resources;
        platform::ReplaceFile(
            resources / "GameConfig.json",
            R"({"_symbol": "wrg", "CurrentConfig": {"ChannelId": "taptap", "Platform": 3, "ServerRegion": "China"}})");
        platform::ReplaceFile(resources / "About.json", R"({"builder": "", "buildTime": 1735000000, "commitCount": 7})");
        Device->ResourceFolder = resources.Path();
    }
};

TEST_F(BuildIdentityTest, ComesFromTheResources) {
    EXPECT_EQ(GameConfig::GameSymbol(), "wrg");
    EXPECT_EQ(GameConfig::Version(), "1.0.0");
    EXPECT_EQ(GameConfig::ServerId(), std::nullopt);
    EXPECT_TRUE(GameConfigExtensions::IsChinaServerRegion());
    EXPECT_EQ(About::Builder(), "");
    EXPECT_EQ(About::CommitId(), "Unknown");
    EXPECT_EQ(About::Instance()->ToString(), "Builder:\nTime:1735000000\nCommitId:Unknown");
    GameConfig::SetPlatform(Platform::China);
    GameConfig::SetChannelId("taptap");
    GameConfig::PrintInfo();
    EXPECT_THAT(TakeTexts(),
                ElementsAre("identifier:com.dorrikworks.wrg3d", "GameConfig wrg Platform:China,ChannelId:taptap,Version:1.0.0"));
}

TEST_F(BuildIdentityTest, ChannelAndPlatformTellTheVersion) {
    GameConfig::SetPlatform(Platform::Amazon);
    GameConfig::SetChannelId("AppStore_Dorrik_China");
    EXPECT_TRUE(GameConfigExtensions::IsChinaVersion());
    EXPECT_TRUE(GameConfigExtensions::IsAppStoreChinaVersion());
    EXPECT_FALSE(GameConfigExtensions::IsOfficialVersion());
    GameConfig::SetChannelId("appstore_dorrik_china");
    EXPECT_TRUE(GameConfig::IsChannel("AppStore_Dorrik_China"));
    EXPECT_FALSE(GameConfigExtensions::IsChinaVersion());
}

TEST_F(BuildIdentityTest, TheChannelCanBeOverridden) {
    GameConfig::SetChannelId("built in");
    EXPECT_FALSE(GameConfig::SetupChannelId());

    const auto java = std::make_shared<platform::ScriptedJava>();
    platform::Java::Use(java);
    Device->Kind = platform::DeviceKind::Android;
    const std::string metaData = "activity.getPackageManager().getApplicationInfo().metaData.getString";
    java->Answer(metaData, " ");
    EXPECT_FALSE(GameConfig::SetupChannelId());
    EXPECT_EQ(GameConfig::ChannelId(), "built in");
    java->Answer(metaData, "manifest");
    EXPECT_TRUE(GameConfig::SetupChannelId());
    EXPECT_EQ(GameConfig::ChannelId(), "manifest");
    platform::Java::Use(nullptr);

    platform::Preferences::Current().SetString(GameConfig::ChannelIdKey, "");
    EXPECT_TRUE(GameConfig::SetupChannelId());
    EXPECT_EQ(GameConfig::ChannelId(), "");

    Device->IsEditor = true;
    GameConfig::SetChannelId("ignored");
    EXPECT_EQ(GameConfig::ChannelId(), "");
}

TEST(VersionNumber, TakesThreeNumbers) {
    for (const auto& [text, normal] :
         {std::pair{"1.2.3.4", "1.2.3"}, {"2.05", "2.5.0"}, {"x", "0.0.0"}, {"", "0.0.0"}, {".7", "0.7.0"}})
        EXPECT_EQ(VersionNumber(text).ToString(), normal);
    EXPECT_EQ(VersionNumber("1.2").Minor(), 2);
}

}  // namespace Dorrik
