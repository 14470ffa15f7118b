/*
 * Finds the legion level, milestone stage, flag or task that fits a given honour, slot or id, and
 * builds the rewards of tasks. Level and stage searches walk the rows in table order and depend on
 * rising honour. `PostInit` must run before the highest level is read, since it is stored there
 * and not worked out on demand.
 */
#include "config/progression/legions.hpp"

#include <algorithm>
#include <ranges>

#include "config/core/random_utils.hpp"
#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

template <class R>
R& LastRow(const std::vector<R*>& rows) {
    // Calling back() on an empty vector is undefined, so the check has to come first.
    if (rows.empty()) throw platform::InvalidOperationError("The table has no rows.");
    return *rows.back();
}

}  // namespace

void LegionLevelCfgData::PostInit() {
    if (DataList().empty()) throw platform::InvalidOperationError("There are no legion levels.");
    _maxLevel = Highest(DataList(), &LegionLevelCfgItem::Level);
}

LegionLevelCfgItem& LegionLevelCfgData::GetLevelItem(std::int32_t honor) const {
    // Negative honour counts as 0, so a first level that starts at 0 covers it.
    honor = std::max(honor, 0);
    // From the back, the first match is the highest level reached. With thresholds 0, 100, 300 and
    // honour 250, the third row fails and the second is returned.
    for (LegionLevelCfgItem* row : std::views::reverse(DataList()))
        if (row->Honor <= honor) return *row;
    throw platform::ArgumentOutOfRangeError("honor", honor);
}

std::int32_t LegionLevelCfgData::GetStoreSlotUnlockLevel(std::int32_t slot) const {
    const auto* row = FirstRow(DataList(), [&](const LegionLevelCfgItem& level) { return Contains(level.StoreSlot, slot); });
    return row ? row->Level : LastRow(DataList()).Level;
}

std::vector<ResAmount> LegionTaskCfgData::GetTaskReward(std::int32_t id, bool excludeHonor) const {
    const LegionTaskCfgItem& task = Get(id);
    std::vector<ResAmount> rewards;
    // Honour, when wanted, stands first, so the positions of coin and gold shift by one with
    // `excludeHonor`.
    if (!excludeHonor) rewards.emplace_back(ResType::legionHonor, task.Honor);
    rewards.emplace_back(ResType::legionCoin, task.Coin);
    rewards.emplace_back(ResType::gold, task.Gold);
    return rewards;
}

LegionTaskCfgItem& LegionTaskCfgData::GenerateRandomTask(std::int32_t slot,
                                                         const std::vector<std::int32_t>& excludeTagArr) const {
    const auto candidates = AllRows(
        DataList(), [&](const LegionTaskCfgItem& row) { return row.Slot == slot && !Contains(excludeTagArr, row.Mutex); });
    // Weights are matched to candidates by position, so both lists must keep the same order and
    // length.
    std::vector<float> weights;
    for (const LegionTaskCfgItem* row : candidates) weights.push_back(static_cast<float>(row->Power));
    const auto drawn = RandomUtils::RandomChoose(candidates, weights, 1, true);
    if (drawn.empty()) throw platform::IndexOutOfRangeError("Slot " + std::to_string(slot) + " has no legion task to draw.");
    return *drawn[0];
}

std::vector<ResAmount> LegionMemberTaskCfgData::GetTaskReward(std::int32_t id) const {
    const LegionMemberTaskCfgItem& task = Get(id);
    return {{ResType::legionCoin, task.Coin}, {ResType::gold, task.Gold}};
}

const LegionFlagCfgDataItem* LegionFlagCfgData::GetFlagItem(std::int32_t flagId) const {
    return FindById(LegionFlagList, flagId);
}
const LegionFlagCfgDataItem* LegionFlagCfgData::GetPatternItem(std::int32_t patternId) const {
    return FindById(LegionPatternList, patternId);
}

std::int32_t LegionMilestoneCfgData::GetStageByHonor(std::int32_t honor) const {
    // The index of the first unfinished stage equals the number of finished ones. With targets
    // 100, 200, 300, honour 200 gives 2, since a target just met counts as finished. From 300 on,
    // the last row's `Stage` is returned, which continues the count if stages are numbered from 1
    // without gaps.
    const auto above = std::ranges::find_if(DataList(), [&](const LegionMilestoneCfgItem* row) { return row->Target > honor; });
    return above == DataList().end() ? GetMaxStage() : static_cast<std::int32_t>(above - DataList().begin());
}

std::int32_t LegionMilestoneCfgData::GetMaxStage() const { return LastRow(DataList()).Stage; }

}  // namespace Dorrik
