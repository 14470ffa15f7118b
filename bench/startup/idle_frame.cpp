// A frame in which nothing happens, with every resident service there.
#include <benchmark/benchmark.h>

#include "platform/console.hpp"
#include "platform/world.hpp"
#include "startup/app_settings.hpp"

namespace {

void IdleFrame(benchmark::State& state) {
    const auto console = platform::Console::Redirect([](auto...) {});
    {
        platform::World world;
        Dorrik::AppSettings::Init();
        world.LoadScene("Start");
        for (auto _ : state) world.Frame(1.0 / 60);
    }
    platform::Console::Redirect(console);
}
BENCHMARK(IdleFrame);

}  // namespace
