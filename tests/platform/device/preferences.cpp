#include "platform/device/preferences.hpp"

#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using platform::Preferences;

class PreferencesTest : public GameTest {
protected:
    TemporaryFolder Folder;
    std::string Path = Folder / "preferences";
};

TEST_F(PreferencesTest, KeepTheirKindsBetweenRuns) {
    {
        Preferences preferences(Path);
        preferences.SetInt("Level", -3);
        preferences.SetFloat("Volume", 1);
        preferences.SetString("Name", "a\n\"钱\"");
        preferences.SetInt("Gone", 1);
        preferences.DeleteKey("Gone");
        preferences.Save();
    }
    const Preferences preferences(Path);
    EXPECT_EQ(preferences.GetInt("Level"), -3);
    EXPECT_EQ(preferences.GetFloat("Volume"), 1);
    EXPECT_EQ(preferences.GetInt("Volume", 7), 7);
    EXPECT_EQ(preferences.GetString("Name"), "a\n\"钱\"");
    EXPECT_FALSE(preferences.HasKey("Gone"));
}

TEST_F(PreferencesTest, TheFrameLoopWritesChanges) {
    Preferences::Use(std::make_shared<Preferences>(Path));
    Preferences::Current().SetInt("Level", 4);
    RunFrames(1);
    EXPECT_EQ(Preferences(Path).GetInt("Level"), 4);
}

TEST_F(PreferencesTest, ADamagedLineCostsOnlyItself) {
    platform::ReplaceFile(Path, "{\"Level\":4}\n{\"Name\":\"br\n\xFF\xFE\n{\"Volume\":{\"float\":[]}}\n{\"Last\":\"x\"}\n");
    const Preferences preferences(Path);
    EXPECT_EQ(TakeLines().size(), 3u);
    EXPECT_EQ(preferences.GetInt("Level"), 4);
    EXPECT_EQ(preferences.GetString("Last"), "x");
    EXPECT_FALSE(preferences.HasKey("Name"));
}
