/*
 * Groups the rows of tasks and levels by season once the tables are loaded, and answers questions
 * from these groups. PostInit has to run before the lookups by season, which otherwise find no
 * lists. A score leads to a level through the season's own list, while a wanted level is first
 * clamped to the table's MaxLevel and then looked up by season and level.
 */
#include "config/progression/war_order.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/random_utils.hpp"
#include "config/core/row_search.hpp"
#include "config/core/task_progress.hpp"
#include "config/core/world_constants.hpp"

namespace Dorrik {

bool WarOrderTaskCfgItem::IsTimeLimitTask() const {
    return TaskType == WarOrderTaskType::LeagueTask || TaskType == WarOrderTaskType::ActivityTask ||
           TaskType == WarOrderTaskType::LadderTask;
}

bool WarOrderTaskCfgItem::IsTimeLimitTaskActive(std::int64_t now, platform::TimeZone dateTimeZone) const {
    // The order matters: Time is tested before it is read, so a limited task without a time is
    // never active.
    return IsTimeLimitTask() && Time && Time->Between(now, dateTimeZone);
}

void WarOrderTaskCfgData::PostInit() {
    // Rows keep their table order within a season. A second run would append them all again.
    for (WarOrderTaskCfgItem* row : DataList()) _seasons[row->SeasonId].push_back(row);
}

std::vector<std::int32_t> WarOrderTaskCfgData::RandomWeeklyTaskList(std::int32_t seasonId) const {
    constexpr std::int32_t battleTaskCnt = 7;
    const auto* season = GetWarOrderTaskItemList(seasonId);
    if (!season) throw platform::ArgumentError("The season has no tasks.", "seasonId");
    const Tables& tables = CfgProvider::Installed();
    const std::int32_t taskCnt = tables.MiscCfgData->WarOrderWeeklyTaskCnt;

    std::vector<std::int32_t> battleTasks, otherTasks;
    for (const WarOrderTaskCfgItem* row : *season) {
        if (row->TaskType != WarOrderTaskType::WeeklyTask) continue;
        const bool isBattleTask = tables.TaskMiscCfgData->Get(static_cast<std::int32_t>(row->SubTaskId)).IsBattleTask;
        (isBattleTask ? battleTasks : otherTasks).push_back(row->TaskId);
    }
    const auto draw = [](const std::vector<std::int32_t>& tasks, std::int32_t count) {
        // Equal weights, so no task is preferred over another.
        return RandomUtils::RandomChoose(tasks, std::vector<float>(tasks.size(), 1), count, false);
    };
    std::vector<std::int32_t> drawn = draw(battleTasks, battleTaskCnt);
    // The others fill what the battle tasks leave: with 10 configured, 3 are drawn here.
    std::ranges::copy(draw(otherTasks, taskCnt - battleTaskCnt), std::back_inserter(drawn));
    return drawn;
}

void WarOrderRewardCfgData::PostInit() {
    if (DataList().empty()) throw platform::InvalidOperationError("The war order has no levels.");
    MaxLevel = DataList().back()->Level;
    for (WarOrderRewardCfgItem* row : DataList()) _seasons[row->SeasonId].push_back(row);
}

std::int32_t WarOrderRewardCfgData::GetLevel(std::int32_t seasonId, std::int32_t score) const {
    const auto* season = GetWarOrderRewardItemList(seasonId);
    const WarOrderRewardCfgItem* row = season ? LastReached(*season, &WarOrderRewardCfgItem::TargetScore, score) : nullptr;
    return row ? row->Level : 1;
}

WarOrderRewardCfgItem& WarOrderRewardCfgData::GetRewardCfgItem(std::int32_t seasonId, std::int32_t targetLevel) const {
    // With a MaxLevel of 50, a target of 60 asks for level 50, and a season whose rows end at 40
    // then throws.
    if (WarOrderRewardCfgItem* row = Get(seasonId, ClampLevel(targetLevel, MaxLevel))) return *row;
    throw platform::InvalidOperationError("The season has no such war order level.");
}

}  // namespace Dorrik
