// The war order: tasks of a season, and the rewards of its levels.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "enums/TD.hpp"
#include "enums/WarOrderTaskType.hpp"

namespace Dorrik {

struct WarOrderTaskCfgItem : Row<WarOrderTaskCfgItem>, II18NKey {
    std::int32_t SeasonId{};
    std::int32_t TaskId{};
    WarOrderTaskType TaskType{};
    std::optional<DkDateTimeDuration> Time;  // none where it counts all season
    TD SubTaskId{};
    std::int32_t TaskTargetAmt{};
    std::int32_t TaskRwdScore{};
    std::vector<std::int32_t> LimitBattle;  // the battles in which it counts
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(SubTaskId, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("SeasonId", self.SeasonId), v("TaskId", self.TaskId), v("TaskType", self.TaskType), v("time", self.Time);
        v("SubTaskId", self.SubTaskId), v("TaskTargetAmt", self.TaskTargetAmt), v("TaskRwdScore", self.TaskRwdScore);
        v("limitBattle", self.LimitBattle), v("I18NKey", self.I18NKey);
    }
};

struct WarOrderTaskCfgData : UnionTable<WarOrderTaskCfgItem, &WarOrderTaskCfgItem::SeasonId, &WarOrderTaskCfgItem::TaskId> {};

struct WarOrderRewardCfgItem : Row<WarOrderRewardCfgItem> {
    std::int32_t SeasonId{};
    std::int32_t Level{};
    std::int32_t TargetScore{};  // from which the level holds
    ResAmount SilverReward;
    ResAmount GoldReward;
    static void Members(auto& self, auto&& v) {
        v("SeasonId", self.SeasonId), v("Level", self.Level), v("TargetScore", self.TargetScore);
        v("SilverReward", self.SilverReward), v("GoldReward", self.GoldReward);
    }
};

struct WarOrderRewardCfgData
    : UnionTable<WarOrderRewardCfgItem, &WarOrderRewardCfgItem::SeasonId, &WarOrderRewardCfgItem::Level> {};

}  // namespace Dorrik
