/*
 * Finds the tasks and the programme of a day. The pointers returned lead into the loaded rows, so
 * changes through them change the configuration.
 */
#include "config/economy/daily_programmes.hpp"

#include <algorithm>

namespace Dorrik {

TaskCfgItem* WeeklyDailyActivityCfgItem::GetTaskByTaskId(std::int32_t taskId) {
    const auto found = std::ranges::find(TaskList, taskId, &TaskCfgItem::TaskId);
    return found == TaskList.end() ? nullptr : &*found;
}

std::vector<TaskCfgItem*> WeeklyDailyActivityCfgItem::GetTaskList() {
    std::vector<TaskCfgItem*> sorted, largest;
    for (TaskCfgItem& task : TaskList) sorted.push_back(&task);
    // With the largest targets in front, the first task met of each type is the one to keep.
    // Targets 5 and 9 of one type leave 9; equal targets keep their order in the list.
    std::ranges::stable_sort(sorted, std::ranges::greater(), &TaskCfgItem::TargetAmt);
    for (TaskCfgItem* task : sorted)
        if (std::ranges::find(largest, task->TaskType, &TaskCfgItem::TaskType) == largest.end()) largest.push_back(task);
    return largest;
}

WeeklyDailyActivityCfgItem* WeeklyDailyActivityCfgData::GetByWeeklyDay(std::int32_t weeklyDay) const {
    const auto found = std::ranges::find(DataList(), weeklyDay, &WeeklyDailyActivityCfgItem::WeeklyDay);
    return found == DataList().end() ? nullptr : *found;
}

}  // namespace Dorrik
