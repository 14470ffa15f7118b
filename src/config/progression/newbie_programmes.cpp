/*
 * Answers questions about the beginners' programme from its loaded tables: rewards by rank, battle
 * durations, task amounts, and tasks by battle and day. The PostInit methods build the indexes
 * that later queries read, so they have to run after the rows are loaded and before GetTaskItem,
 * GetTaskAmount, GetMaxDay or GetDayTaskList is asked. Reward lookups go from battle and ranking
 * to a list of ranges, then to the range that holds the rank. Most unknown ids give a null, a 0 or
 * an empty result, while incomplete task or duration lists throw.
 */
#include "config/progression/newbie_programmes.hpp"

#include <algorithm>
#include <array>

#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

using Item = NewbieRankCfgItem;
// For each ranking the ranges of the newbie, the normal and the elite battle.
constexpr std::vector<RankRewardItem> Item::*rankings[][3]{
    {&Item::NewbieScore, &Item::NormalScore, &Item::EliteScore},
    {&Item::NewbieDestroy, &Item::NormalDestroy, &Item::EliteDestroy},
    {&Item::NewbieExpansion, &Item::NormalExpansion, &Item::EliteExpansion},
    {&Item::NewbieSuppress, &Item::NormalSuppress, &Item::EliteSuppress},
    {&Item::NewbieOccupy, &Item::NormalOccupy, &Item::EliteOccupy},
};

// By act, from 1.
constexpr std::array tasksOfSubAct1{TD::TD_050602, TD::TD_050606, TD::TD_050610};
// An act picks its task by position, so both arrays need the same length: GetTaskAmount checks the
// act against the first one only.
constexpr std::array tasksOfSubAct3{TD::TD_050601, TD::TD_050605, TD::TD_050609};

}  // namespace

void NewbieRankCfgData::PostInit() {
    // Amounts are matched to tasks by index, so each task needs one; surplus amounts are ignored.
    if (TaskAmounts.size() < TaskIds.size()) throw platform::IndexOutOfRangeError("A newbie task has no amount.");
    for (std::int32_t i = 0; i < std::ssize(TaskIds); ++i) {
        const auto id = static_cast<std::int32_t>(TaskIds[i]);
        // Places 0 to 3 form group 1, places 4 to 7 group 2, and so on. A task listed twice
        // throws, since one id can hold only one place and amount.
        if (!_taskDict.emplace(id, TaskItem(i, TaskIds[i], TaskAmounts[i], i / 4 + 1)).second)
            throw platform::DuplicateKeyError(std::to_string(id));
    }
}

const RankRewardItem* NewbieRankCfgData::GetRankRewardItem(std::int32_t battleCfgId, std::int32_t taskIdx,
                                                           std::int32_t rank) const {
    if (taskIdx < 0 || taskIdx >= std::ssize(rankings)) return nullptr;
    // Battle 1 is the newbie battle and 2 the normal one; any other id falls to the elite battle.
    // GetDuration is stricter and gives 0 outside 1 to 3.
    const std::int32_t battle = battleCfgId == 1 || battleCfgId == 2 ? battleCfgId - 1 : 2;
    return GetRankItemByRank(this->*rankings[taskIdx][battle], rank);
}

const RankRewardItem* NewbieRankCfgData::GetRankItemByRank(const std::vector<RankRewardItem>& items, std::int32_t rank) {
    if (rank < 0) return nullptr;
    // R is the end of a range and not part of it. With ends 1, 3 and 10, rank 0 gets the first
    // item, ranks 1 and 2 the second, ranks 3 to 9 the third, and rank 10 none.
    const auto found = std::ranges::find_if(items, [&](const RankRewardItem& item) { return item.R > rank; });
    return found == items.end() ? nullptr : &*found;
}

std::int32_t NewbieRankCfgData::GetRankScore(std::int32_t rankIdx) const {
    return rankIdx >= 0 && rankIdx < std::ssize(Score) ? Score[rankIdx] : 0;
}

std::int32_t NewbieRankCfgData::GetDuration(std::int32_t battleCfgId) const {
    if (battleCfgId < 1 || battleCfgId > 3) return 0;
    // An id from 1 to 3 is a real battle, so a missing entry for it is an error in the table and
    // not a 0.
    if (battleCfgId > std::ssize(Duration)) throw platform::IndexOutOfRangeError("A newbie battle has no duration.");
    return Duration[battleCfgId - 1];
}

NewbieRankCfgData::TaskItem NewbieRankCfgData::GetTaskItem(std::int32_t taskId) const {
    const auto found = _taskDict.find(taskId);
    return found == _taskDict.end() ? TaskItem(-1, TD{}, 0, 0) : found->second;
}

std::int32_t NewbieRankCfgData::GetTaskAmount(std::int32_t actId, std::int32_t subActId) const {
    if (actId < 1 || actId > std::ssize(tasksOfSubAct1) || (subActId != 1 && subActId != 3)) return 0;
    // Act 2 gives TD_050606 for sub-act 1 and TD_050605 for sub-act 3.
    const TD task = (subActId == 1 ? tasksOfSubAct1 : tasksOfSubAct3)[actId - 1];
    // The third part of the tuple is the amount, which is 0 when the task isn't in the programme.
    return std::get<2>(GetTaskItem(static_cast<std::int32_t>(task)));
}

void NewbieScoreRewardsCfgData::PostInit() {
    for (const NewbieScoreRewardsCfgItem* row : DataList())
        if (std::ranges::find(AllTaskIds, row->TargetType) == AllTaskIds.end()) AllTaskIds.push_back(row->TargetType);
}

void NewbieWarFrontCfgData::PostInit() {
    for (NewbieWarFrontCfgItem* row : DataList()) {
        _dict[row->BattleCfgId].push_back(row);
        // The target list is created along with the task list, so a battle has either both or
        // neither.
        std::vector<TD>& targets = _dictOfTD[row->BattleCfgId];
        if (std::ranges::find(targets, row->TargetType) == targets.end()) targets.push_back(row->TargetType);
    }
}

std::int32_t NewbieWarFrontCfgData::GetMaxDay(std::int32_t battleCfgId) const {
    const TaskList* tasks = GetBattleTaskList(battleCfgId);
    // The maximum can be dereferenced because PostInit creates a list only when it has a row to
    // put in it.
    return tasks ? (*std::ranges::max_element(*tasks, {}, &NewbieWarFrontCfgItem::Day))->Day : 0;
}

std::optional<NewbieWarFrontCfgData::TaskList> NewbieWarFrontCfgData::GetDayTaskList(std::int32_t battleCfgId,
                                                                                     std::int32_t dayId) const {
    const TaskList* tasks = GetBattleTaskList(battleCfgId);
    // No value means that the battle has no tasks at all; an empty list means that it has some,
    // but none on this day.
    if (!tasks) return std::nullopt;
    return AllRows(*tasks, [&](const NewbieWarFrontCfgItem& row) { return row.Day == dayId; });
}

NewbieWarFrontCfgData::TaskList NewbieWarFrontCfgData::GetAllOpenTaskList(std::int32_t disDay) const {
    // The day itself counts: 3 returns the tasks of day 3 and of the days before it.
    return AllRows(DataList(), [&](const NewbieWarFrontCfgItem& row) { return row.Day <= disDay; });
}

std::vector<NewbieWarFrontSumCfgItem*> NewbieWarFrontSumCfgData::FindByBattleCfgId(std::int32_t battleCfgId) const {
    return AllRows(DataList(), [&](const NewbieWarFrontSumCfgItem& row) { return row.BattleCfgId == battleCfgId; });
}

}  // namespace Dorrik
