/*
 * Answers what a famous city of a given level has to offer. The getters share one search for the
 * exact level and fall back to an empty list or 0 where no row matches. SerializeUnionMap works
 * out the highest level from the rows.
 */
#include "config/military/famous_cities.hpp"

#include "config/core/row_search.hpp"

namespace Dorrik {

// The list getters return references, so a missing level needs a list that outlives the call.
const std::vector<ResAmount> FamousCityMiscCfgData::EmptyRewardList;
const std::vector<FcGarrisonTroopCfgItem> FamousCityMiscCfgData::EmptyGarrisonList;

FamousCityMiscCfgItem* FamousCityMiscCfgData::GetFamousCityMiscCfgItem(std::int32_t level) const {
    // Only Level is compared, not BattleId, and the first matching row wins.
    return FirstRow(DataList(), [&](const FamousCityMiscCfgItem& row) { return row.Level == level; });
}

const std::vector<ResAmount>& FamousCityMiscCfgData::GetFirstOccupyReward(std::int32_t cityLevel) const {
    const FamousCityMiscCfgItem* const row = GetFamousCityMiscCfgItem(cityLevel);
    // Both sides are const vectors that already exist, so the reference binds to one of them and
    // not to a temporary copy.
    return row ? row->RewardList : EmptyRewardList;
}

const std::vector<FcGarrisonTroopCfgItem>& FamousCityMiscCfgData::GetGarrisonTroop(std::int32_t cityLevel) const {
    const FamousCityMiscCfgItem* const row = GetFamousCityMiscCfgItem(cityLevel);
    return row ? row->GarrisonList : EmptyGarrisonList;
}

std::int32_t FamousCityMiscCfgData::GetTransportAirplaneGroupCount(std::int32_t cityLevel) const {
    const FamousCityMiscCfgItem* const row = GetFamousCityMiscCfgItem(cityLevel);
    return row ? row->TransportAirplaneGroupCount : 0;
}

std::int32_t FamousCityMiscCfgData::GetTransportAirplaneAmount(std::int32_t cityLevel) const {
    const FamousCityMiscCfgItem* const row = GetFamousCityMiscCfgItem(cityLevel);
    return row ? row->TransportAirplaneAmount : 0;
}

std::int32_t FamousCityMiscCfgData::GetTransportAirplanePrice(std::int32_t cityLevel) const {
    const FamousCityMiscCfgItem* const row = GetFamousCityMiscCfgItem(cityLevel);
    return row ? row->TransportAirplanePrice : 0;
}

// The 1 is the lowest possible result: levels 2, 5, 3 give 5, and a table without rows gives 1.
void FamousCityMiscCfgData::SerializeUnionMap() { MaxLevel = Highest(DataList(), &FamousCityMiscCfgItem::Level, 1); }

}  // namespace Dorrik
