/*
 * Surrounds each test with its own console, device, preferences, log settings and scene, and
 * judges the console lines that are left over at its end.
 */
#include "support/game_test.hpp"

#include "platform/log/log.hpp"

using platform::Console;

// The sink writes to _lines, which is declared before _console and so exists already. Redirect
// returns the former sink, which the destructor puts back.
GameTest::GameTest()
    : _console(Console::Redirect([this](Console::Kind kind, std::string_view text, const platform::Object*) {
          _lines.push_back({kind, std::string(text)});
      })),
      Device(std::make_shared<platform::Device>()) {
    platform::Device::Use(Device);
    platform::Preferences::Use(std::make_shared<platform::Preferences>());
    platform::Log::Configure({});
    platform::Log::Level.SetMinimumLevel(platform::LogLevel::Information);
    World.LoadScene("Test");
}

GameTest::~GameTest() {
    // The members of derived fixtures are gone by now, so errors logged by their destructors count
    // too.
    for (const Line& line : _lines)
        if (line.Kind == Console::Kind::Error || line.Kind == Console::Kind::Exception)
            ADD_FAILURE() << "Unexpected: " << line.Text;
    Console::Redirect(_console);
}

void GameTest::RunFrames(int count) {
    for (int i = 0; i < count; ++i) World.Frame(0.1);
}

std::vector<std::string> GameTest::TakeTexts() {
    std::vector<std::string> texts;
    for (Line& line : TakeLines()) texts.push_back(std::move(line.Text));
    return texts;
}
