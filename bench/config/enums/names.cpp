// Name to member and back among the 3597 kinds of resources.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <random>
#include <unordered_map>

#include "enums/ResType.hpp"

using Dorrik::ResType;
using Dorrik::ResTypeExtensions;

namespace {

// As they come from tables and records: texts of their own, in an order that the processor can't learn.
std::vector<std::string> DrawNames() {
    auto names = ResTypeExtensions::GetNamesFast();
    // A fixed seed draws the same names in each run.
    std::mt19937 random(1);
    std::vector<std::string> drawn;
    // Drawn with repetition: among 3597 names, each comes about nine times on average.
    for (int i = 0; i < 32768; ++i) drawn.emplace_back(names[random() % names.size()]);
    return drawn;
}

void NameToMember_Table(benchmark::State& state) {
    auto names = DrawNames();
    for (auto _ : state) {
        for (const auto& name : names) {
            ResType value;
            benchmark::DoNotOptimize(ResTypeExtensions::TryParse(name, value));
            // Both the result and the member are kept alive, or the compiler could drop part of
            // the parsing.
            benchmark::DoNotOptimize(value);
        }
    }
    state.SetItemsProcessed(state.iterations() * names.size());
}
BENCHMARK(NameToMember_Table);

void NameToMember_UnorderedMap(benchmark::State& state) {
    std::unordered_map<std::string_view, int> map;
    // The keys are views, so the map holds no texts of its own and comparing has to follow a
    // pointer to them.
    for (auto [value, name] : ResTypeExtensions::DisplayDescriptionsDictionary) map.emplace(name, static_cast<int>(value));
    auto names = DrawNames();
    for (auto _ : state) {
        for (const auto& name : names) {
            auto found = map.find(name);
            // Checking for a name that isn't there belongs to the cost, as TryParse reports that
            // too.
            int value = found == map.end() ? 0 : found->second;
            benchmark::DoNotOptimize(value);
        }
    }
    state.SetItemsProcessed(state.iterations() * names.size());
}
BENCHMARK(NameToMember_UnorderedMap);

void MemberToName(benchmark::State& state) {
    auto values = ResTypeExtensions::GetValuesFast();
    // Shuffled, so that the members aren't asked for in the order in which they are listed; the
    // fixed seed repeats that order in each run.
    std::ranges::shuffle(values, std::mt19937(1));
    for (auto _ : state) {
        for (ResType value : values) benchmark::DoNotOptimize(ResTypeExtensions::ToStringFast(value));
    }
    state.SetItemsProcessed(state.iterations() * values.size());
}
BENCHMARK(MemberToName);

}  // namespace
