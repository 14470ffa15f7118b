// A running world for one test, with fresh preferences and a fresh device, and the console's lines to look at.
// An error line that the test did not take fails it.
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "platform/console.hpp"
#include "platform/device.hpp"
#include "platform/preferences.hpp"
#include "platform/world.hpp"

class GameTest : public testing::Test {
protected:
    GameTest();
    ~GameTest() override;

    // Frames of a tenth of a second.
    void RunFrames(int count);

    struct Line {
        platform::Console::Kind Kind;
        std::string Text;
        bool operator==(const Line&) const = default;
    };
    std::vector<Line> TakeLines() { return std::exchange(_lines, {}); }
    // Only the texts.
    std::vector<std::string> TakeTexts();

private:
    std::vector<Line> _lines;
    platform::Console::Sink _console;

protected:
    std::shared_ptr<platform::Device> Device;
    platform::World World;
};
