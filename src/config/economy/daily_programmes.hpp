// What comes back every day or week: activities, the sign-in, and the offers of the combat assistant.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "enums/WeeklyDailyTag.hpp"

namespace Dorrik {

struct WeeklyDailyActivityCfgItem : Row<WeeklyDailyActivityCfgItem> {
    std::int32_t Id{};
    WeeklyDailyTag Tag{};
    std::int32_t WeeklyDay{};
    std::vector<TaskCfgItem> TaskList;

    // Null where there is none.
    TaskCfgItem* GetTaskByTaskId(std::int32_t taskId);
    // Of each type the task with the largest target, and of these the largest first.
    std::vector<TaskCfgItem*> GetTaskList();

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("weeklyDay", self.WeeklyDay), v("TaskList", self.TaskList);
    }
};

struct WeeklyDailyActivityCfgData : MapTable<WeeklyDailyActivityCfgItem, &WeeklyDailyActivityCfgItem::Tag> {
    // The first one of that day, or null.
    WeeklyDailyActivityCfgItem* GetByWeeklyDay(std::int32_t weeklyDay) const;
};

struct DailySignCfgItem : Row<DailySignCfgItem> {
    std::int32_t Day{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) { v("day", self.Day), v("rewards", self.Rewards); }
};

struct DailySignCfgData : MapTable<DailySignCfgItem, &DailySignCfgItem::Day> {};

struct CombatAssistantCfgItem : Row<CombatAssistantCfgItem> {
    std::int32_t Id{};
    std::int32_t Cost{};
    std::int32_t Discount{};
    std::int32_t BuyCntLimit{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("cost", self.Cost), v("discount", self.Discount), v("buyCntLimit", self.BuyCntLimit);
        v("rewards", self.Rewards);
    }
};

struct CombatAssistantCfgData : MapTable<CombatAssistantCfgItem> {};

}  // namespace Dorrik
