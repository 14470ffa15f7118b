/*
 * Checks that preferences keep their values and kinds in a file with one JSON object per line.
 * Changes are appended once per frame, so a later line for a key overrides an earlier one;
 * deleting a key, calling Save or too much growth writes the file anew. Damaged lines are logged
 * and skipped.
 */
#include "platform/device/preferences.hpp"

#include <filesystem>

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
    // Volume was stored as a float, even though its value is whole, so asking for an int gives the
    // default.
    EXPECT_EQ(preferences.GetInt("Volume", 7), 7);
    EXPECT_EQ(preferences.GetString("Name"), "a\n\"钱\"");
    EXPECT_FALSE(preferences.HasKey("Gone"));
}

TEST_F(PreferencesTest, TheFrameLoopWritesChanges) {
    Preferences::Use(std::make_shared<Preferences>(Path));
    Preferences& preferences = Preferences::Current();
    // Lets one frame pass, in which pending changes are written, and returns the file's text.
    const auto next = [&] {
        RunFrames(1);
        return platform::ReadFile(Path);
    };
    preferences.SetInt("Level", 4), preferences.SetString("Name", "x");
    EXPECT_EQ(next(), "{\"Level\":4}\n{\"Name\":\"x\"}\n");
    // Two changes of a key within a frame give one line, with the last value.
    preferences.SetInt("Level", 5), preferences.SetInt("Level", 6);
    EXPECT_EQ(next(), "{\"Level\":4}\n{\"Name\":\"x\"}\n{\"Level\":6}\n");
    EXPECT_EQ(Preferences(Path).GetInt("Level"), 6);
    preferences.DeleteKey("Name");  // nothing of it may stay
    EXPECT_EQ(next(), "{\"Level\":6}\n");

    // Appending alone would come to about 74,000 bytes, so the file must have been shortened on
    // the way.
    for (int i = 0; i < 5000; ++i) preferences.SetInt("Level", i), preferences.WriteChanges();
    EXPECT_LT(next().size(), 50'000u);
    EXPECT_EQ(Preferences(Path).GetInt("Level"), 4999);
    preferences.Save();
    EXPECT_EQ(next(), "{\"Level\":4999}\n");

    // The same for long values: 26 of them would take more than 260,000 bytes.
    for (char letter = 'a'; letter <= 'z'; ++letter) preferences.SetString("Long", std::string(10'000, letter)), RunFrames(1);
    EXPECT_LT(next().size(), 70'000u);
    EXPECT_EQ(Preferences(Path).GetString("Long"), std::string(10'000, 'z'));
}

TEST_F(PreferencesTest, AFileThatIsBrokenOrGoneIsWrittenAnew) {
    platform::ReplaceFile(Path, "{\"Level\":4}\n{\"Na");  // the disk was full
    Preferences preferences(Path);
    EXPECT_EQ(TakeLines().size(), 1u);
    // Appending behind the half line would spoil the new one too, so the whole file is written
    // again without the fragment.
    preferences.SetInt("A", 1);
    preferences.WriteChanges();
    EXPECT_EQ(platform::ReadFile(Path), "{\"Level\":4}\n{\"A\":1}\n");

    std::filesystem::remove(Path);
    // A folder in the file's place makes writing fail.
    std::filesystem::create_directory(Path);
    preferences.SetInt("B", 2);
    preferences.WriteChanges();
    EXPECT_EQ(TakeLines().size(), 1u);
    std::filesystem::remove(Path);
    preferences.WriteChanges();  // not again in every frame
    EXPECT_FALSE(platform::FileExists(Path));
    // After a failure the next change triggers a new attempt, which writes all values and thereby
    // also B.
    preferences.SetInt("A", 3);
    preferences.WriteChanges();
    EXPECT_EQ(platform::ReadFile(Path), "{\"Level\":4}\n{\"A\":3}\n{\"B\":2}\n");
}

TEST_F(PreferencesTest, ADamagedLineCostsOnlyItself) {
    // Three lines are damaged: a text without an end, bytes that aren't UTF-8, and a float that is
    // a list.
    platform::ReplaceFile(Path, "{\"Level\":4}\n{\"Name\":\"br\n\xFF\xFE\n{\"Volume\":{\"float\":[]}}\n{\"Last\":\"x\"}\n");
    const Preferences preferences(Path);
    EXPECT_EQ(TakeLines().size(), 3u);
    EXPECT_EQ(preferences.GetInt("Level"), 4);
    EXPECT_EQ(preferences.GetString("Last"), "x");
    EXPECT_FALSE(preferences.HasKey("Name"));
}
