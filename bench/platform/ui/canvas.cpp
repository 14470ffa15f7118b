// What a canvas costs in each frame in which nothing on it changes.
#include "platform/ui/canvas.hpp"

#include <benchmark/benchmark.h>

#include "platform/scene/world.hpp"
#include "platform/ui/image.hpp"

namespace {

// Builds rows of ten pictures each on a canvas, 30 rows for 300, and runs one frame ahead of the
// loop, so that the first drawing isn't timed. The loop then repeats frames without touching
// anything.
void DrawUnchangedCanvas(benchmark::State& state) {
    platform::World world;
    const auto& canvas = world.Create("canvas").Add<platform::Canvas>();
    for (int row = 0; row < state.range(0) / 10; ++row) {
        platform::SceneObject& parent = world.Create("row", &canvas.Owner());
        for (int i = 0; i < 10; ++i) world.Create("picture", &parent).Add<platform::Image>();
    }
    world.Frame(1.0 / 60);
    for (auto _ : state) {
        world.Frame(1.0 / 60);
        benchmark::DoNotOptimize(canvas.Drawings());
    }
}
BENCHMARK(DrawUnchangedCanvas)->Arg(300)->Arg(3000);

}  // namespace
