/*
 * Checks saving, appending and reading of text against real files in a temporary folder. Most
 * failures come back as false or nullopt and leave two messages in the log, but saving to a path
 * whose folder can't be made throws. TakeTexts empties the log as it returns it, so each check
 * sees only the messages since the one before.
 */
#include "core/texts/text_file_helper.hpp"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;

namespace Dorrik {

class TextFileHelperTest : public GameTest {
protected:
    TemporaryFolder Folder;
};

TEST_F(TextFileHelperTest, SavesAndAppends) {
    const std::string path = Folder / "new/notes.txt";
    EXPECT_TRUE(TextFileHelper::SaveTextToFile(path, "a long text"));
    EXPECT_THAT(TakeTexts(), ElementsAre("文件夹(" + Folder / "new" + ")不存在, 创建了文件夹!!"));
    // The new text is shorter than the old one, so bytes left over from an overwrite without
    // truncation would show up in the reads below.
    EXPECT_TRUE(TextFileHelper::SaveTextToFile(path, "短"));
    EXPECT_TRUE(TextFileHelper::AppendTextToFile(path, "!"));
    EXPECT_EQ(platform::ReadFile(path), "短!");
    EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), "短!");
    EXPECT_THAT(TakeTexts(), IsEmpty());
}

TEST_F(TextFileHelperTest, FailuresAreTold) {
    const std::string path = Folder / "missing/notes.txt";
    // Unlike saving, appending doesn't create the folder. Its failure is logged under the name
    // SaveTextToFile.
    EXPECT_FALSE(TextFileHelper::AppendTextToFile(path, "text"));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("No such file"), "SaveTextToFile ERROR:" + path));
    EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), std::nullopt);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("No such file"), "ReadTextToFile ERROR:" + path));
    EXPECT_FALSE(TextFileHelper::SaveTextToFile(Folder.Path(), "text"));
    EXPECT_THAT(TakeTexts(), ElementsAre(_, "SaveTextToFile ERROR:" + Folder.Path()));

    // A bare file name has no folder part to look for, and below, the folder part names a plain
    // file.
    EXPECT_THROW(TextFileHelper::SaveTextToFile("notes.txt", "text"), platform::ArgumentError);
    platform::ReplaceFile(Folder / "file", "");
    EXPECT_THROW(TextFileHelper::SaveTextToFile(Folder / "file/notes.txt", "text"), platform::FileError);
}

TEST_F(TextFileHelperTest, FilesInOtherHandsAreLeftAlone) {
    const std::string path = Folder / "notes.txt";
    platform::ReplaceFile(path, "theirs");
    // A flock lock belongs to the open file, not to the process, so the helper's own open of the
    // same path is refused even from within this test. Closing this descriptor gives the lock up.
    const int other = open(path.c_str(), O_RDONLY);
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    EXPECT_FALSE(TextFileHelper::SaveTextToFile(path, "ours"));
    EXPECT_FALSE(TextFileHelper::AppendTextToFile(path, "ours"));
    EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), std::nullopt);
    close(other);
    // Three refused calls with two messages each.
    EXPECT_THAT(TakeTexts(), SizeIs(6));
    EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), "theirs");
}

TEST_F(TextFileHelperTest, ReadingCreatesAMissingFile) {
    const std::string path = Folder / "notes.txt";
    // The folder exists here, so only the file is made; in FailuresAreTold the folder was missing
    // and reading failed.
    EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), "");
    EXPECT_TRUE(TextFileHelper::IsFileExist(path));
}

TEST_F(TextFileHelperTest, TheByteOrderMarkTellsTheEncoding) {
    const std::string path = Folder / "text";
    // The mark FFFE0000 begins with the bytes of FFFE, so the longer one has to be tried first. An
    // odd last byte, a lone surrogate (D800) and a value above 10FFFF each become one U+FFFD.
    // Without a mark the bytes are read as UTF-8.
    const std::pair<const char*, const char*> cases[] = {
        {"EFBBBF 41 E79FAD", "A短"},
        {"FFFE 4100 ED77 3DD8 00DE", "A短😀"},
        {"FEFF 0041 77ED D83D DE00 00", "A短😀\uFFFD"},
        {"FFFE0000 41000000 ED770000 00F60100", "A短😀"},
        {"0000FEFF 00000041 0001F600 0000D800 00110000", "A😀\uFFFD\uFFFD"},
        {"41 FF 42", "A\uFFFDB"},
    };
    for (const auto& [bytes, text] : cases) {
        platform::ReplaceFile(path, Bytes(bytes));
        EXPECT_EQ(TextFileHelper::ReadTextFromFile(path), text) << bytes;
    }
}

TEST_F(TextFileHelperTest, TriesSuffixesInTurn) {
    const std::string path = Folder / "a";
    // In contrast to ReadTextFromFile, this reading leaves no new file behind.
    EXPECT_EQ(TextFileHelper::ReadTextFromFileIgnoreSuffix(path), std::nullopt);
    EXPECT_FALSE(TextFileHelper::IsFileExistIgnoreSuffix(path));
    // Files from earlier turns stay in place, yet the newest is the one read: .txt is preferred to
    // .json.
    for (const auto& suffix : {"", ".json", ".txt"}) {
        platform::ReplaceFile(path + suffix, suffix);
        EXPECT_EQ(TextFileHelper::ReadTextFromFileIgnoreSuffix(path), suffix);
        EXPECT_TRUE(TextFileHelper::IsFileExistIgnoreSuffix(path));
    }
    EXPECT_FALSE(TextFileHelper::IsFileExist(path + ".xml"));
}

}  // namespace Dorrik
