// The longest frame of the fog's culling: 1,000 viewers, none of which lies inside another one.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "widgets/map/war_fog_data_mgr.hpp"

namespace {

// World, manager and viewers are made before the loop, so only frames are measured.
void LongestCullingFrame(benchmark::State& state) {
    platform::World world;
    auto& manager = world.Create("fog").Add<Dorrik::WarFog::WarFogDataMgr>();
    manager.RegisterDataProvider(
        [](std::span<platform::Vec4> viewers) {
            // Viewer 0 stands at 0, viewer 1 at 100 and viewer 999 at 99900, each with 10 as its
            // fourth number.
            for (std::size_t i = 0; i < viewers.size(); ++i) viewers[i] = {static_cast<float>(i) * 100, 0, 0, 10};
            return static_cast<std::int32_t>(viewers.size());
        },
        1000);
    for (auto _ : state) {
        // Each iteration reports the slowest of its three frames, so a costly one isn't averaged
        // away.
        double longest = 0;
        for (int frame = 0; frame < 3; ++frame) {  // a whole cycle
            const auto start = std::chrono::steady_clock::now();
            world.Frame(1.0 / 60);
            longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(longest);
    }
}
// Without manual time the library would count the whole loop body, all three frames together.
BENCHMARK(LongestCullingFrame)->UseManualTime();

}  // namespace
