// The category of a unit, which battles ask for again and again, against one look-up in a map of all categories.
#include "config/military/unit_categories.hpp"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <random>
#include <unordered_map>
#include <vector>

#include "config/military/arms_attributes.hpp"
#include "support/test_tables.hpp"

namespace Dorrik {

namespace {

// The units of a full map, of all types and in no order.
const std::vector<std::int32_t>& Units() {
    static const auto units = [] {
        const auto troops = UnitType::AllTrainableTroopsType(), facilities = UnitType::AllFacilityType();
        std::vector<std::int32_t> all(troops.begin(), troops.end());
        std::vector<ArmsBattleAttr> rows(all.size());
        for (std::size_t i = 0; i < all.size(); ++i) rows[i].Id = all[i], rows[i].ArmsType = all[i] % 1000;
        TestTables().With(&Tables::ArmsBattleAttrCfgData, rows).Install();
        all.insert(all.end(), facilities.begin(), facilities.end());
        std::vector<std::int32_t> units(4096);
        std::ranges::generate(units, [&, random = std::mt19937()]() mutable { return all[random() % all.size()]; });
        return units;
    }();
    return units;
}

template <class Classify>
void Measure(benchmark::State& state, Classify classify) {
    for (auto _ : state)
        for (const std::int32_t unit : Units()) benchmark::DoNotOptimize(classify(unit));
    state.SetItemsProcessed(static_cast<std::int64_t>(state.iterations() * Units().size()));
}

void CategoryOfUnit(benchmark::State& state) {
    Measure(state, [](std::int32_t unit) { return UnitCategoryUtils::GetUnitCategory(unit); });
}

void LookUpInMap(benchmark::State& state) {
    std::unordered_map<std::int32_t, UnitCategory> categories;
    for (const std::int32_t unit : Units()) categories[unit] = UnitCategoryUtils::GetUnitCategory(unit);
    Measure(state, [&](std::int32_t unit) { return categories.find(unit)->second; });
}

BENCHMARK(CategoryOfUnit);
BENCHMARK(LookUpInMap);

}  // namespace

}  // namespace Dorrik
