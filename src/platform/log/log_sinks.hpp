// Where log events go. Each makes its lines from a template; LogEvent::ToLine tells what may stand in it.
#pragma once

#include <cstdint>
#include <string>

#include "platform/log/log.hpp"

namespace platform {

// To the console: warnings as warnings, errors as errors, the rest as information.
LogSink ConsoleLog(std::string lineTemplate);

// To a file for each day, "game_20250131.log" for the path "game_.log", unbuffered. What can't be written is dropped, and the
// console is told once a day.
struct FileLogSettings {
    std::string Path;
    std::string LineTemplate;
    std::int64_t MostBytes = 1 << 30;  // a file that has reached this takes no more events
    std::size_t MostFiles = 31;        // the oldest beyond that are deleted when a day begins
};
LogSink FileLog(FileLogSettings settings);

}  // namespace platform
