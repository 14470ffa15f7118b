// The tasks that lead players through a battle, their first week, and what comrades do together.
#pragma once

#include <cstdint>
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
};

struct GrowUpTaskCfgData : BattleTable<GrowUpTaskCfgItem, &GrowUpTaskCfgItem::Id> {};

struct GrowUpChapterRwdItem : BattleRow<GrowUpChapterRwdItem> {
    std::int32_t BattleId{};
    std::int32_t Chapter{};
    std::vector<ResAmount> Rwds;
    static void Members(auto& self, auto&& v) { v("battleId", self.BattleId), v("chapter", self.Chapter), v("rwds", self.Rwds); }
};

struct GrowUpChapterRwdCfgData : BattleTable<GrowUpChapterRwdItem, &GrowUpChapterRwdItem::Chapter> {};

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
