// A column of many rows: a frame costs more with every row only when all of them are laid out anew.
#include <benchmark/benchmark.h>

#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/image.hpp"
#include "widgets/layout/auto_fit_layout_group.hpp"

namespace {

// Fills a column with rows of a preferred height of 40 and times a frame after each call of
// change. The three benchmarks differ in that function alone: it does nothing, recolors one
// picture, or resizes the column. A first frame ahead of the loop takes the initial layout out of
// the measurement.
void RunColumn(benchmark::State& state, void (*change)(Dorrik::CustomUI::AutoFitLayoutGroup& column)) {
    platform::World world;
    auto& column = world.Create("column").Add<Dorrik::CustomUI::AutoFitLayoutGroup>();
    column.SetControlChildOtherAxisSize(true);
    column.SetExpandChildOtherAxisSize(true);
    column.SetContainerStyle(Dorrik::CustomUI::AutoFitLayoutGroup::AutoFitType::ContainerExpand);
    for (int i = 0; i < state.range(0); ++i) {
        platform::SceneObject& row = world.Create("row", &column.Owner());
        row.Add<platform::Image>();
        row.Add<platform::LayoutElement>().Height.Preferred = 40;
    }
    world.Frame(1.0 / 60);
    for (auto _ : state) {
        change(column);
        world.Frame(1.0 / 60);
    }
}

void IdleColumn(benchmark::State& state) {
    RunColumn(state, [](auto&) {});
}
BENCHMARK(IdleColumn)->Arg(100)->Arg(10000);

void ColumnWithOneColorChanged(benchmark::State& state) {
    RunColumn(state, [](auto& column) {
        // Index 50 needs at least 51 rows, which the smallest argument of 100 provides.
        auto& image = *column.Owner().Children()[50]->template Get<platform::Image>();
        // Green becomes 1 minus itself, so 1 and 0 take turns and the color does change in each
        // frame.
        image.SetColor({1, 1 - image.Color().g, 1, 1});
    });
}
BENCHMARK(ColumnWithOneColorChanged)->Arg(100)->Arg(10000);

void ColumnLaidOutAnew(benchmark::State& state) {
    RunColumn(state, [](auto& column) {
        const platform::Vec2 size = column.Rectangle().Size();
        column.Rectangle().SetSize({300 - size.x, size.y});  // 100 and 200 in turn
    });
}
BENCHMARK(ColumnLaidOutAnew)->Arg(100)->Arg(10000);

}  // namespace
