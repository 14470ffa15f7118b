// What new players get: rankings of their own, rebates, and tasks by day.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/progression/rank_range.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

// Rewards by rank for the three battles of beginners.
struct NewbieRankCfgItem : Row<NewbieRankCfgItem> {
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
    std::vector<std::int32_t> Score;  // by rank
    std::vector<TD> TaskIds;
    std::vector<std::int32_t> TaskAmounts;  // of each of them
    std::vector<std::int32_t> Duration;     // by battle, from 1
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

struct NewbieRankCfgData : OneTable<NewbieRankCfgItem> {};

struct NewbieRebateCfgItem : Row<NewbieRebateCfgItem> {
    std::int32_t Id{};
    std::int32_t Cost{};
    std::int32_t Get{};  // what comes back
    float Rate{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("cost", self.Cost), v("get", self.Get), v("rate", self.Rate);
    }
};

struct NewbieRebateCfgData : MapTable<NewbieRebateCfgItem> {};

// A reward for reaching a target.
template <class T>
struct NewbieTargetRow : Row<T>, II18NKey {
    std::int32_t Id{};
    std::int32_t TargetType{};  // a TD
    std::int32_t TargetAmount{};
    std::vector<ResAmount> Rwds;
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(static_cast<TD>(TargetType), I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("rwds", self.Rwds);
        v("I18NKey", self.I18NKey);
    }
};

struct NewbieScoreRewardsCfgItem : NewbieTargetRow<NewbieScoreRewardsCfgItem> {};
struct NewbieScoreRewardsCfgData : MapTable<NewbieScoreRewardsCfgItem> {};

struct NewbieSumRechargeRepayCfgItem : NewbieTargetRow<NewbieSumRechargeRepayCfgItem> {};
struct NewbieSumRechargeRepayCfgData : MapTable<NewbieSumRechargeRepayCfgItem> {};

struct NewbieWarFrontCfgItem : Row<NewbieWarFrontCfgItem>, II18NKey {
    std::int32_t Id{};
    std::int32_t BattleCfgId{};
    std::int32_t Slot{};
    std::int32_t Day{};  // when it opens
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

struct NewbieWarFrontCfgData : MapTable<NewbieWarFrontCfgItem> {};

struct NewbieWarFrontSumCfgItem : Row<NewbieWarFrontSumCfgItem> {
    std::int32_t Id{};
    std::int32_t BattleCfgId{};
    std::int32_t Target{};
    ResAmount Rwd;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleCfgId", self.BattleCfgId), v("target", self.Target), v("rwd", self.Rwd);
    }
};

struct NewbieWarFrontSumCfgData : MapTable<NewbieWarFrontSumCfgItem> {};

}  // namespace Dorrik
