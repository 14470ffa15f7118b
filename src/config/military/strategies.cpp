/*
 * Orders strategies, looks up what their levels cost and decides which cities may use a regional
 * one. Prices are found in two steps, first the row of the level, then the entry for the quality,
 * and a gap in either gives 0.
 */
#include "config/military/strategies.hpp"

#include <algorithm>
#include <tuple>

#include "config/military/unit_classes.hpp"

namespace Dorrik {

namespace {

// Qualities begin at 1.
std::int32_t OfQuality(const std::vector<std::int32_t>& list, std::int32_t quality) {
    // Quality 1 reads the first entry. The lower bound is tested first, so a negative quality
    // never reaches the cast to an unsigned size.
    return quality >= 1 && static_cast<std::size_t>(quality) <= list.size() ? list[quality - 1] : 0;
}

}  // namespace

void StrategyCfgData::PostInit() {
    std::ranges::sort(_dataList, {}, [](const StrategyCfgItem* row) { return std::tuple(row->Quality, row->Id); });
}

std::int32_t StrategyUpgradeCfgData::GetMaxLevel(std::int32_t quality) const {
    std::int32_t maxLevel = 0;
    // With card prices of 10, 20 and 0 for levels 1 to 3, the result is 2. It stays 0 if no level
    // takes cards.
    for (const StrategyUpgradeCfgItem* row : DataList())
        if (OfQuality(row->UpgradePrice, quality) >= 1) maxLevel = std::max(maxLevel, row->Level);
    return maxLevel;
}
std::int32_t StrategyUpgradeCfgData::GetUpgradeNeedCard(std::int32_t quality, std::int32_t level) const {
    const StrategyUpgradeCfgItem* row = GetOrDefault(level);
    return row ? OfQuality(row->UpgradePrice, quality) : 0;
}
std::int32_t StrategyUpgradeCfgData::GetUpgradeNeedGold(std::int32_t quality, std::int32_t level) const {
    const StrategyUpgradeCfgItem* row = GetOrDefault(level);
    return row ? OfQuality(row->UpgradeGold, quality) : 0;
}

bool RegionStrategyCfgItem::CanUseByCity(std::int32_t cityLevel) const {
    const FamousCityType city = FamousCityTypeUtils::GetFamousCityType(cityLevel);
    // Tag matters for capitals only; a centre passes whatever its value.
    return city == FamousCityType::Center || (city == FamousCityType::Capital && Tag == 1);
}

}  // namespace Dorrik
