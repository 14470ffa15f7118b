#define EDITOR_ONLY
#include "core/debug/debugger.hpp"

#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using platform::Console;

namespace Dorrik {

class DebuggerTest : public GameTest {
protected:
    ~DebuggerTest() override { Debugger::SetLogLevel(Debugger::LOGLEVEL_ERROR); }

    // What the leveled calls print, each saying its own name.
    std::vector<std::string> Printed() {
        Debugger::Log("log");
        Debugger::LogFormat("log {0}", 1);
        Debugger::LogWarning("warning");
        Debugger::LogWarningFormat("warning {0:F1}", 2);
        Debugger::LogError("error");
        Debugger::LogErrorFormat("error {0}", "x");
        Debugger::LogException(std::runtime_error("exception"));
        return TakeTexts();
    }
};

TEST_F(DebuggerTest, TheMaskFilters) {
    EXPECT_THAT(Printed(), ElementsAre("error", "error x"));
    Debugger::SetLogLevel(9);
    EXPECT_THAT(Printed(), ElementsAre("log", "log 1", "std.runtime_error: exception"));
    Debugger::SetLogLevel(Debugger::LOGLEVEL_WARNING);
    EXPECT_THAT(Printed(), ElementsAre("warning", "warning 2.0"));
    Debugger::SetLogLevel(0);
    EXPECT_TRUE(Printed().empty());
    Debugger::LogForever(5);
    Debugger::LogFormatForever("{0}", 6);
    Debugger::EO_LogError("editor");
    EXPECT_EQ(TakeLines(),
              (std::vector<Line>{{Console::Kind::Info, "5"}, {Console::Kind::Info, "6"}, {Console::Kind::Error, "editor"}}));
}

TEST_F(DebuggerTest, OnlyEnabledCallsCanFail) {
    EXPECT_NO_THROW(Debugger::Log(nullptr));
    EXPECT_NO_THROW(Debugger::LogFormat("{0}"));
    EXPECT_THROW(Debugger::LogError(nullptr), platform::NullReferenceError);
    EXPECT_THROW(Debugger::LogErrorFormat("{0}"), platform::FormatError);
}

TEST_F(DebuggerTest, AndroidGetsLongTextsInPieces) {
    const auto lengths = [this](std::size_t length) {
        std::string text;
        for (std::size_t i = 0; i < length; ++i) text += "战";
        Debugger::LogError(text);
        std::vector<std::size_t> found;
        for (const Line& line : TakeLines()) found.push_back(line.Text.size() / 3);
        return found;
    };
    EXPECT_THAT(lengths(1801), ElementsAre(1801));
    Device->Kind = platform::DeviceKind::Android;
    EXPECT_THAT(lengths(1801), ElementsAre(900, 900, 1));
    EXPECT_THAT(lengths(900), ElementsAre(900, 0));
    EXPECT_THAT(lengths(0), ElementsAre(0));
}

TEST_F(DebuggerTest, TheEditorHasColours) {
    Debugger::EO_Log("red", platform::Color{2, -1, 0.5f, 1});
    Debugger::EO_Log("plain");
    EXPECT_THAT(TakeTexts(), ElementsAre("<color=#FF0080>red</color>", "plain"));
}

TEST_F(DebuggerTest, TheEditorWritesToFiles) {
    const TemporaryFolder folder;
    Device->DataFolder = folder.Path();
    Debugger::EO_LogToFile("one");
    Debugger::EO_LogToFile("two");
    Debugger::EO_LogToFile("three", folder / "other.txt");
    EXPECT_THAT(platform::ReadFile(folder / "logDebug.txt"),
                MatchesRegex("[0-9]{4}-[0-9]{2}-[0-9]{2} [0-9]{2}:[0-9]{2}:[0-9]{2}:[0-9]{2,4}:\none\n.*:\ntwo\n"));
    EXPECT_THAT(platform::ReadFile(folder / "other.txt"), EndsWith(":\nthree\n"));
    EXPECT_THROW(Debugger::EO_LogToFile("x", "missing/file.txt"), platform::FileError);
}

}  // namespace Dorrik
