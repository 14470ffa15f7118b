// What a log line costs when its level is off, and when it is made.
#include "platform/log/log.hpp"

#include <benchmark/benchmark.h>

#include <string>

namespace {

using platform::Log;

void LogLine(benchmark::State& state, platform::LogLevel minimum) {
    const auto sink = [](const platform::LogEvent& event) {
        benchmark::DoNotOptimize(
            event.ToLine("{Timestamp:yyyy-MM-dd HH:mm:ss.fff zzz} [{Level:u3}] [{ThreadId}] {Message:lj}{NewLine}"));
    };
    Log::Configure({{platform::EnrichWithThreadId}, {sink}});
    Log::Level.SetMinimumLevel(minimum);
    const std::string name = "ResDropCfgData";
    for (auto _ : state) Log::Information("Loaded {Name} with {Count} rows", name, 120);
    Log::Configure({});
}
BENCHMARK_CAPTURE(LogLine, Off, platform::LogLevel::Warning);
BENCHMARK_CAPTURE(LogLine, Made, platform::LogLevel::Information);

}  // namespace
