// What laying out a text costs: one of a thousand letters, and one ten times as long.
#include "platform/rendering/text_layout.hpp"

#include <benchmark/benchmark.h>

#include "platform/device/files.hpp"

namespace {

void LayText(benchmark::State& state) {
    platform::TextSettings settings;
    settings.Font = platform::OpenFont(platform::ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    settings.Extents = {400, 300};
    settings.Vertical = platform::VerticalOverflow::Overflow;
    std::string text;
    for (int i = 0; i < state.range(0); i += 50) text += "<color=#FF8800>Attack</color> at dawn, <b>commander</b>! ";
    platform::TextLayout layout;
    for (auto _ : state) {
        settings.Pivot.x = 1 - settings.Pivot.x;  // or nothing would be laid out again
        benchmark::DoNotOptimize(layout.Update(text, settings));
    }
}
BENCHMARK(LayText)->Arg(1000)->Arg(10000);

}  // namespace
