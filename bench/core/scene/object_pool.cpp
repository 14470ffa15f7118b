// Handing instances back to their pool and taking them out again. Each should cost the same however many there are.
#include "core/scene/object_pool.hpp"

#include <benchmark/benchmark.h>

#include "platform/scene/world.hpp"

namespace {

void ParkAndTake(benchmark::State& state) {
    platform::World world;
    platform::SceneObject& original = world.Create("bullet");
    const auto take = [&] { return &Dorrik::ObjectPoolManager::CreatePooled(original, {}, platform::Quaternion::Identity()); };
    std::vector<platform::SceneObject*> instances(static_cast<std::size_t>(state.range(0)));
    for (auto& instance : instances) instance = take();
    for (auto _ : state) {
        for (auto* instance : instances) Dorrik::ObjectPoolManager::DestroyPooled(*instance);
        for (auto& instance : instances) instance = take();
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(ParkAndTake)->Arg(1000)->Arg(16000)->Unit(benchmark::kMillisecond);

}  // namespace
