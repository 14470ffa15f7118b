// Logs how long a block took:
//
//     const StopwatchReporter reporter("LoadTables");
#pragma once

#include <chrono>
#include <string>

#include "platform/log/log.hpp"

namespace Dorrik {

class StopwatchReporter {
public:
    explicit StopwatchReporter(std::string name) : _name(std::move(name)) {
        platform::Log::Information("{Name} 开始执行", _name);
    }
    ~StopwatchReporter() {
        const auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - _stopwatch);
        platform::Log::Information("{Name} 执行时间: {ExecutionTime} ms", _name, elapsed.count());
    }
    StopwatchReporter(const StopwatchReporter&) = delete;

private:
    const std::string _name;
    const std::chrono::steady_clock::time_point _stopwatch = std::chrono::steady_clock::now();
};

}  // namespace Dorrik
