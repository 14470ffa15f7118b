/*
 * Finds the period and the stage that a battle is in from the time since its beginning. Both
 * look-ups take the first row whose time span holds that time and differ in what they give outside
 * the spans. The highest stage and the latest end are worked out beforehand in SerializeUnionMap.
 */
#include "config/military/battle_course.hpp"

#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

bool IsDuring(float time, std::int32_t start, std::int32_t end) {
    // The end is left out so that adjoining spans don't overlap: with 0 to 60 and 60 to 120, time
    // 60 is in the second alone.
    return static_cast<float>(start) <= time && time < static_cast<float>(end);
}

}  // namespace

BattlePeriodItem& BattlePeriodCfgData::GetBattlePeriodItem(float timeOffset) const {
    if (DataList().empty()) throw platform::IndexOutOfRangeError("There are no periods.");
    BattlePeriodItem* const period =
        FirstRow(DataList(), [&](const BattlePeriodItem& row) { return IsDuring(timeOffset, row.StartTime, row.EndTime); });
    // A time before the first period gets the last one too.
    return period ? *period : *DataList().back();
}

void BattlePeriodCfgData::SerializeUnionMap() { MaxStage = Highest(DataList(), &BattlePeriodItem::Stage); }

void BattleProcessCfgItem::PostInit() {
    // HasBattleEvt asks this set and not BattleEvts, so it finds nothing until this has run.
    for (const std::int32_t event : BattleEvts) _allBattleEvtIds.insert(static_cast<BattleEvtId>(event));
}

std::int32_t BattleProcessCfgData::GetStage(float timeOffset) const {
    const BattleProcessCfgItem* const stage =
        FirstRow(DataList(), [&](const BattleProcessCfgItem& row) { return IsDuring(timeOffset, row.FromTime, row.ToTime); });
    if (stage) return stage->Stage;
    // With stages from 0 to 100 and 200 to 300, time 150 gives 0 and time 300 gives MaxStage.
    return timeOffset >= static_cast<float>(_maxTimeOffset) ? MaxStage : 0;
}

BattleProcessCfgItem* BattleProcessCfgData::GetBattleProcessCfgItem(std::int32_t stage) const {
    return FirstRow(DataList(), [&](const BattleProcessCfgItem& row) { return row.Stage == stage; });
}

void BattleProcessCfgData::SerializeUnionMap() {
    MaxStage = Highest(DataList(), &BattleProcessCfgItem::Stage);
    _maxTimeOffset = Highest(DataList(), &BattleProcessCfgItem::ToTime);
}

}  // namespace Dorrik
