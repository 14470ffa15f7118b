// A running world for one test, with fresh preferences and a fresh device, and the console's lines to look at.
// An error line that the test did not take fails it.
#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <string>
#include <thread>
#include <vector>

#include "platform/basics/console.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"
#include "platform/scene/task.hpp"
#include "platform/scene/world.hpp"

class GameTest : public testing::Test {
protected:
    GameTest();
    ~GameTest() override;

    // Frames of a tenth of a second.
    void RunFrames(int count);
    // Frames until the task is done; work on other threads takes its own time.
    template <class T>
    void RunUntilDone(const platform::Task<T>& task) {
        for (int i = 0; i < 20000 && !task.IsDone(); ++i) {
            RunFrames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    template <class T>
    T Finish(const platform::Task<T>& task) {
        RunUntilDone(task);
        return task.Get();
    }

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
