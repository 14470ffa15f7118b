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
#include "config/progression/lists_by_id.hpp"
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

    bool IsTimeLimitTask() const;
    bool IsTimeLimitTaskActive(std::int64_t now, platform::TimeZone dateTimeZone) const;
};

struct WarOrderTaskCfgData : UnionTable<WarOrderTaskCfgItem, &WarOrderTaskCfgItem::SeasonId, &WarOrderTaskCfgItem::TaskId> {
    void PostInit();

    // Null for a season without tasks.
    const std::vector<WarOrderTaskCfgItem*>* GetWarOrderTaskItemList(std::int32_t seasonId) const {
        return FindList(_seasons, seasonId);
    }
    // Draws the ids of a week's tasks: seven that count in battles, then others up to the configured number.
    std::vector<std::int32_t> RandomWeeklyTaskList(std::int32_t seasonId) const;

private:
    ListsById<WarOrderTaskCfgItem*> _seasons;
};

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

    bool HavSilverRwd() const { return IsThere(SilverReward); }
    bool HavGoldRwd() const { return IsThere(GoldReward); }

private:
    static bool IsThere(const ResAmount& reward) { return reward.Amount() >= 1 && !reward.ResId.value_or("").empty(); }
};

struct WarOrderRewardCfgData
    : UnionTable<WarOrderRewardCfgItem, &WarOrderRewardCfgItem::SeasonId, &WarOrderRewardCfgItem::Level> {
    std::int32_t MaxLevel = 0;  // of the last row, whatever its season
    void PostInit();

    // Null for a season without levels.
    const std::vector<WarOrderRewardCfgItem*>* GetWarOrderRewardItemList(std::int32_t seasonId) const {
        return FindList(_seasons, seasonId);
    }
    // Levels stand by rising score. 1 below the first.
    std::int32_t GetLevel(std::int32_t seasonId, std::int32_t score) const;
    // The level is brought between 1 and MaxLevel. An InvalidOperationError where the season doesn't have it.
    WarOrderRewardCfgItem& GetRewardCfgItem(std::int32_t seasonId, std::int32_t targetLevel) const;
    std::int32_t GetTargetScore(std::int32_t seasonId, std::int32_t targetLevel) const {
        return GetRewardCfgItem(seasonId, targetLevel).TargetScore;
    }

private:
    ListsById<WarOrderRewardCfgItem*> _seasons;
};

}  // namespace Dorrik
