/*
 * Checks the sink that writes log events into one file a day. The date is put between the stem and
 * the extension of the path in Settings, and the time of the event, not the clock, picks the file.
 * Tests make events with On and then look at the files in a temporary folder.
 */
#include "platform/log/log_sinks.hpp"

#include <filesystem>
#include <thread>

#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/machine_time_zone.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using namespace platform;

class FileLogTest : public GameTest {
protected:
    // Events are dated in local time, so the zone has to be fixed for the file names to be known.
    MachineTimeZone Zone{"UTC"};
    TemporaryFolder Folder;
    // The dot within the name checks that the date goes before the last extension. Folder must be
    // declared earlier, as the path is made from it.
    FileLogSettings Settings{Folder / "game.v2_.log", "{Message:lj}{NewLine}"};

    // Days since 2025-01-31.
    static LogEvent On(int day, std::string text) {
        // 20119 days after 1970-01-01 is 2025-01-31.
        return {std::chrono::system_clock::time_point(std::chrono::days(20119 + day)),
                LogLevel::Information,
                std::move(text),
                "",
                {}};
    }
    std::vector<std::string> Files() const {
        std::vector<std::string> names;
        for (const auto& file : std::filesystem::directory_iterator(Folder.Path()))
            names.push_back(file.path().filename().string());
        return names;
    }
};

TEST_F(FileLogTest, BeginsAFileEachDay) {
    const LogSink log = FileLog(Settings);
    log(On(0, "one"));
    log(On(0, "two"));
    log(On(1, "three"));
    // A second sink stands for a restart and must append to the day's file.
    FileLog(Settings)(On(1, "next launch"));
    EXPECT_EQ(ReadFile(Folder / "game.v2_20250131.log"), "one\ntwo\n");
    EXPECT_EQ(ReadFile(Folder / "game.v2_20250201.log"), "three\nnext launch\n");
}

TEST_F(FileLogTest, AFullFileTakesNoMoreThatDay) {
    // The size is checked before writing: 5 bytes are below 6, so "5678" still goes in and makes
    // 10, and then the file is full. A new sink finds it full as well.
    Settings.MostBytes = 6;
    const LogSink log = FileLog(Settings);
    for (const char* text : {"1234", "5678", "dropped"}) log(On(0, text));
    FileLog(Settings)(On(0, "dropped, too"));
    log(On(1, "new day"));
    EXPECT_EQ(ReadFile(Folder / "game.v2_20250131.log"), "1234\n5678\n");
    EXPECT_EQ(ReadFile(Folder / "game.v2_20250201.log"), "new day\n");
}

TEST_F(FileLogTest, KeepsTheNewestFiles) {
    // Similar names that aren't dated files of this log, for example with seven digits or a
    // letter, must neither count nor be deleted.
    for (const char* other : {"game.v2_2025013.log", "game.v2_2025013x.log", "game.v3_20200101.log", "game.v2_20200101.txt"})
        ReplaceFile(Folder / other, "");
    Settings.MostFiles = 2;
    const LogSink log = FileLog(Settings);
    for (const int day : {0, 1, 9, 40}) log(On(day, "x"));
    EXPECT_THAT(Files(), UnorderedElementsAre("game.v2_20250209.log", "game.v2_20250312.log", "game.v2_2025013.log",
                                              "game.v2_2025013x.log", "game.v2_20200101.txt", "game.v3_20200101.log"));
}

TEST_F(FileLogTest, TheFileInUseStaysWhenTheClockGoesBack) {
    Settings.MostFiles = 1;
    const LogSink log = FileLog(Settings);
    // The file of day 5 has the later name but is the one removed, because the file being written
    // must stay.
    log(On(5, "x"));
    log(On(0, "y"));
    EXPECT_THAT(Files(), ElementsAre("game.v2_20250131.log"));
}

TEST_F(FileLogTest, AnUnusableFolderIsToldOnceADay) {
    // A plain file stands where a folder is needed, so opening fails; two events on one day give
    // one message.
    ReplaceFile(Folder / "file", "");
    Settings.Path = Folder / "file/game_.log";
    const LogSink log = FileLog(Settings);
    log(On(0, "x"));
    log(On(0, "x"));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("game_.log can't be written: Not a directory")));
}

TEST_F(FileLogTest, ThreadsDoNotMixLines) {
    const LogSink log = FileLog(Settings);
    {
        std::vector<std::jthread> threads;
        // The threads are joined at the end of the block, so all 400 lines are written before the
        // file is read.
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([&] {
                for (int k = 0; k < 100; ++k) log(On(0, std::string(50, 'a')));
            });
    }
    std::string expected;
    for (int i = 0; i < 400; ++i) expected += std::string(50, 'a') + '\n';
    EXPECT_EQ(ReadFile(Folder / "game.v2_20250131.log"), expected);
}
