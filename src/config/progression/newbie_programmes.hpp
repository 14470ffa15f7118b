// What new players get: rankings of their own, rebates, and tasks by day.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/progression/lists_by_id.hpp"
#include "config/progression/rank_range.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

// Rewards by rank for the three battles of beginners.
struct NewbieRankCfgItem : Row<NewbieRankCfgItem> {
    // Five rankings for each of three battles. Each list has to be in ascending order of R,
    // because the search takes the first range that ends above the rank. The numbers that callers
    // pass for a ranking follow the table in the source file, not the order of these members.
    std::vector<RankRewardItem> NewbieScore;
    std::vector<RankRewardItem> NewbieSuppress;
    std::vector<RankRewardItem> NewbieDestroy;
    std::vector<RankRewardItem> NewbieExpansion;
    std::vector<RankRewardItem> NewbieOccupy;
    std::vector<RankRewardItem> NormalScore;
    std::vector<RankRewardItem> NormalSuppress;
    std::vector<RankRewardItem> NormalDestroy;
    std::vector<RankRewardItem> NormalExpansion;
    std::vector<RankRewardItem> NormalOccupy;
    std::vector<RankRewardItem> EliteScore;
    std::vector<RankRewardItem> EliteSuppress;
    std::vector<RankRewardItem> EliteDestroy;
    std::vector<RankRewardItem> EliteExpansion;
    std::vector<RankRewardItem> EliteOccupy;
    // The index is the rank from 0; GetRankScore gives 0 past the end.
    std::vector<std::int32_t> Score;  // by rank
    // The order matters: a task's place here selects its amount and decides its group of four.
    std::vector<TD> TaskIds;
    std::vector<std::int32_t> TaskAmounts;  // of each of them
    std::vector<std::int32_t> Duration;     // by battle, from 1
    // Pairs each key with its field for the visitor. A field left out here is not visited, and a
    // key has to keep the spelling of the data even if the member is renamed.
    static void Members(auto& self, auto&& v) {
        v("NewbieScore", self.NewbieScore), v("NewbieSuppress", self.NewbieSuppress), v("NewbieDestroy", self.NewbieDestroy);
        v("NewbieExpansion", self.NewbieExpansion), v("NewbieOccupy", self.NewbieOccupy), v("NormalScore", self.NormalScore);
        v("NormalSuppress", self.NormalSuppress), v("NormalDestroy", self.NormalDestroy);
        v("NormalExpansion", self.NormalExpansion), v("NormalOccupy", self.NormalOccupy), v("EliteScore", self.EliteScore);
        v("EliteSuppress", self.EliteSuppress), v("EliteDestroy", self.EliteDestroy), v("EliteExpansion", self.EliteExpansion);
        v("EliteOccupy", self.EliteOccupy), v("Score", self.Score), v("TaskIds", self.TaskIds);
        v("TaskAmounts", self.TaskAmounts), v("Duration", self.Duration);
    }
};

// A table of a single row: the members of the row are used directly as members of the table.
struct NewbieRankCfgData : OneTable<NewbieRankCfgItem> {
    // Its place among the tasks, the task, its amount, and its group of four, from 1.
    using TaskItem = std::tuple<std::int32_t, TD, std::int32_t, std::int32_t>;

    // Fills the task index from TaskIds and TaskAmounts. Until it has run, GetTaskItem finds no
    // task. Throws if an amount is missing or a task is repeated.
    void PostInit();

    // Ranks count from 0, and so do the rankings: score, destroy, expansion, suppress, occupy. Null where there is no reward.
    const RankRewardItem* GetRankRewardItem(std::int32_t battleCfgId, std::int32_t taskIdx, std::int32_t rank) const;
    // Needs no table, only a list sorted by R. A negative rank, an empty list or a rank beyond the
    // last range gives null. The result points into the list passed in, so it must not outlive it.
    static const RankRewardItem* GetRankItemByRank(const std::vector<RankRewardItem>& items, std::int32_t rank);
    // 0 for a rank outside the list.
    std::int32_t GetRankScore(std::int32_t rankIdx) const;
    // Battles count from 1 to 3 and others give 0; throws if one of the three has no entry.
    std::int32_t GetDuration(std::int32_t battleCfgId) const;

    // The place -1 and otherwise 0 for what is no task of the programme.
    TaskItem GetTaskItem(std::int32_t taskId) const;
    // Acts count from 1 to 3, and only sub-acts 1 and 3 have a task; anything else gives 0.
    std::int32_t GetTaskAmount(std::int32_t actId, std::int32_t subActId) const;

private:
    // Keyed by the number of the TD, so that GetTaskItem can be asked with a plain integer.
    platform::OrderedMap<std::int32_t, TaskItem> _taskDict;
};

struct NewbieRebateCfgItem : Row<NewbieRebateCfgItem> {
    std::int32_t Id{};
    std::int32_t Cost{};
    std::int32_t Get{};  // what comes back
    float Rate{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("cost", self.Cost), v("get", self.Get), v("rate", self.Rate);
    }
};

struct NewbieRebateCfgData : MapTable<NewbieRebateCfgItem> {
    // Fifteen days in seconds, 1,296,000.
    static constexpr std::int32_t DurationTime = 15 * 24 * 60 * 60;
};

// A reward for reaching a target.
template <class T>
struct NewbieTargetRow : Row<T>, II18NKey {
    std::int32_t Id{};
    // Kept as a number and cast to a TD only for the text key.
    std::int32_t TargetType{};  // a TD
    std::int32_t TargetAmount{};
    std::vector<ResAmount> Rwds;
    std::string I18NKey;

    // The qualified name is needed: this override hides the two-argument function of the same name
    // in the base.
    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(static_cast<TD>(TargetType), I18NKey); }
    // Shared by the row types derived from this template, which add no fields of their own. A
    // field added to one of them would need a Members of its own that also visits these.
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("rwds", self.Rwds);
        v("I18NKey", self.I18NKey);
    }
};

struct NewbieScoreRewardsCfgItem : NewbieTargetRow<NewbieScoreRewardsCfgItem> {};
struct NewbieScoreRewardsCfgData : MapTable<NewbieScoreRewardsCfgItem> {
    // In the order in which the targets first appear: rows with targets 5, 7, 5 give 5, 7.
    std::vector<std::int32_t> AllTaskIds;  // the targets of the rows, each once
    // Adds to AllTaskIds without clearing it; targets already there are skipped.
    void PostInit();
};

struct NewbieSumRechargeRepayCfgItem : NewbieTargetRow<NewbieSumRechargeRepayCfgItem> {};
struct NewbieSumRechargeRepayCfgData : MapTable<NewbieSumRechargeRepayCfgItem> {};

struct NewbieWarFrontCfgItem : Row<NewbieWarFrontCfgItem>, II18NKey {
    std::int32_t Id{};
    std::int32_t BattleCfgId{};
    std::int32_t Slot{};
    std::int32_t Day{};  // when it opens
    // Held as a TD, unlike the number in NewbieTargetRow, so the text key needs no cast.
    TD TargetType{};
    std::int32_t TargetAmount{};
    ResAmount Rwd;
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(TargetType, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleCfgId", self.BattleCfgId), v("slot", self.Slot), v("day", self.Day);
        v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("rwd", self.Rwd), v("I18NKey", self.I18NKey);
    }
};

// Tasks grouped by battle. The lists hold pointers to the table's own rows, so they are good only
// as long as those rows stay in place.
struct NewbieWarFrontCfgData : MapTable<NewbieWarFrontCfgItem> {
    using TaskList = std::vector<NewbieWarFrontCfgItem*>;

    // Has to run once after loading: the queries by battle read only the lists it fills, and a
    // second run would append each row again.
    void PostInit();

    // Null, 0 or none for a battle without tasks.
    const TaskList* GetBattleTaskList(std::int32_t battleCfgId) const { return FindList(_dict, battleCfgId); }
    // The distinct targets of a battle's tasks, in the order in which they first appear.
    const std::vector<TD>* GetBattleTDList(std::int32_t battleCfgId) const { return FindList(_dictOfTD, battleCfgId); }
    // The latest day on which one of the battle's tasks opens.
    std::int32_t GetMaxDay(std::int32_t battleCfgId) const;
    // Only the tasks of that very day, not those of earlier ones. A day without tasks gives an
    // empty list, which differs from the missing value for a battle without tasks.
    std::optional<TaskList> GetDayTaskList(std::int32_t battleCfgId, std::int32_t dayId) const;

    // Those of all battles up to that day.
    TaskList GetAllOpenTaskList(std::int32_t disDay) const;

private:
    ListsById<NewbieWarFrontCfgItem*> _dict;
    ListsById<TD> _dictOfTD;  // each target once
};

struct NewbieWarFrontSumCfgItem : Row<NewbieWarFrontSumCfgItem> {
    std::int32_t Id{};
    std::int32_t BattleCfgId{};
    std::int32_t Target{};
    ResAmount Rwd;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleCfgId", self.BattleCfgId), v("target", self.Target), v("rwd", self.Rwd);
    }
};

struct NewbieWarFrontSumCfgData : MapTable<NewbieWarFrontSumCfgItem> {
    // Goes through all rows on each call, so no PostInit is needed; a battle without rows gives an
    // empty list.
    std::vector<NewbieWarFrontSumCfgItem*> FindByBattleCfgId(std::int32_t battleCfgId) const;
};

}  // namespace Dorrik
