// The tasks that lead players through a battle, their first week, and what comrades do together.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/task_items.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

struct GrowUpTaskCfgItem : BattleRow<GrowUpTaskCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Id{};          // of its battle only
    std::int32_t PreChapter{};  // opens the task where no other does
    std::int32_t PreTask{};     // opens it; 0 for none
    TD TargetType{};
    std::int32_t TargetAmount{};
    std::int32_t Typ{};  // 1 and 3 for the main page
    bool CollectInStart{};
    std::int32_t Exp{};
    std::vector<ResAmount> Rwds;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("id", self.Id), v("preChapter", self.PreChapter), v("preTask", self.PreTask);
        v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("typ", self.Typ);
        v("collectInStart", self.CollectInStart), v("exp", self.Exp), v("rwds", self.Rwds);
    }

    // What opens the task: another task or, where there is none, a chapter.
    std::int32_t Pre() const { return PreTask != 0 ? PreTask : PreChapter; }
    bool IsMainPageTask() const { return Typ == 1 || Typ == 3; }
};

// Task ids are those of the copy's battle. Lists have the table's order.
struct GrowUpTaskCfgData : BattleTable<GrowUpTaskCfgItem, &GrowUpTaskCfgItem::Id> {
    using TaskList = std::vector<GrowUpTaskCfgItem*>;

    // Null where there is none.
    GrowUpTaskCfgItem* GetGrowUpTaskCfgItem(std::int32_t taskId) const { return Get(BattleCfgId(), taskId); }
    bool IsGrowUpTask(std::int32_t taskId) const { return GetGrowUpTaskCfgItem(taskId); }
    // An error in an empty table.
    std::int32_t MaxChapter() const;

    // The tasks that a chapter opens. The first list is kept and stays as it is.
    const TaskList& GetMainPageTaskList(std::int32_t chapter) const;
    std::int32_t GetMainPageTaskListCount(std::int32_t chapter) const;
    std::vector<std::int32_t> GetAllMainPageTaskIdArray(std::int32_t chapter) const;
    TaskList GetOpenTaskList(std::int32_t chapter) const;
    std::vector<std::int32_t> GetOpenTaskIdArray(std::int32_t chapter) const;
    // With those that count from the start of the battle.
    TaskList GetOpenTaskListAndCollectInStart(std::int32_t chapter) const;

    // What a finished task opens, by id.
    platform::OrderedMap<std::int32_t, GrowUpTaskCfgItem*> GetNextTaskCfgItems(std::int32_t taskId) const;

private:
    mutable std::map<std::int32_t, TaskList> _chapterTaskList;
};

struct GrowUpChapterRwdItem : BattleRow<GrowUpChapterRwdItem> {
    std::int32_t BattleId{};
    std::int32_t Chapter{};
    std::vector<ResAmount> Rwds;
    static void Members(auto& self, auto&& v) { v("battleId", self.BattleId), v("chapter", self.Chapter), v("rwds", self.Rwds); }
};

struct GrowUpChapterRwdCfgData : BattleTable<GrowUpChapterRwdItem, &GrowUpChapterRwdItem::Chapter> {
    // In the copy's battle. Empty for a chapter without a row.
    const std::vector<ResAmount>& GetReward(std::int32_t chapter) const;
};

struct SevenDayLoginCfgItem : Row<SevenDayLoginCfgItem>, II18NKey {
    std::int32_t Id{};
    TD TargetType{};
    std::int32_t TargetAmount{};
    std::vector<ResAmount> Rwds;
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(TargetType, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("rwds", self.Rwds);
        v("I18NKey", self.I18NKey);
    }
};

struct SevenDayLoginCfgData : MapTable<SevenDayLoginCfgItem> {};

struct ComradeTaskCfgItem : Row<ComradeTaskCfgItem>, II18NKey {
    std::int32_t Id{};
    TD TaskType{};
    std::int32_t TargetAmt{};
    std::vector<ResAmount> Rwds;
    std::vector<ResAmount> Feedback;
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(TaskType, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("taskType", self.TaskType), v("targetAmt", self.TargetAmt), v("rwds", self.Rwds);
        v("feedback", self.Feedback), v("I18NKey", self.I18NKey);
    }
};

struct ComradeTaskCfgData : IdTable<ComradeTaskCfgItem> {};

}  // namespace Dorrik
