// Rows that the tables of operating activities share. Each names its activity; those of activity 0 are the default set.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "config/core/task_items.hpp"
#include "enums/DBGetType.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct ActivityTaskCfgItem : Row<ActivityTaskCfgItem, BaseTaskCfgItem> {
    std::int32_t ActId{};
    std::optional<std::int32_t> ExtType;
    static void Members(auto& self, auto&& v) {
        BaseTaskCfgItem::Members(self, v);
        v("ActId", self.ActId), v("extType", self.ExtType);
    }
};

// Resources for others, read from a list of several kinds as std::unique_ptr<BaseExchangeCfgItem>.
struct BaseExchangeCfgItem : FamilyRow {
    std::int32_t Id{};
    std::vector<ResAmount> ExchangeRes;  // what the player gets
    std::vector<ResAmount> RequireRes;
    std::int32_t LimitCnt{};

    static std::unique_ptr<BaseExchangeCfgItem> ReadFamily(TableBuffer& buffer);
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("ExchangeRes", self.ExchangeRes), v("RequireRes", self.RequireRes), v("LimitCnt", self.LimitCnt);
    }
};

struct ExchangeCfgItem : Row<ExchangeCfgItem, BaseExchangeCfgItem> {};

struct ActivityExchangeCfgItem : Row<ActivityExchangeCfgItem, BaseExchangeCfgItem> {
    std::int32_t ActId{};
    static void Members(auto& self, auto&& v) {
        BaseExchangeCfgItem::Members(self, v);
        v("ActId", self.ActId);
    }
};

// One thing that a lottery may give.
struct LotteryRewardCfgItem : Row<LotteryRewardCfgItem> {
    std::int32_t ActId{};
    std::int32_t Id{};
    std::int32_t Probability{};  // its weight
    ResAmount Reward;
    std::int32_t LotteryCnt{};  // how often it can be drawn
    float DispProbability{};    // what players are told
    std::int32_t CoatId{};      // where it is a unit coat without a time limit

    void PostInit();
    static void Members(auto& self, auto&& v) {
        v("ActId", self.ActId), v("Id", self.Id), v("Probability", self.Probability), v("Reward", self.Reward);
        v("LotteryCnt", self.LotteryCnt), v("DispProbability", self.DispProbability);
    }
};

// For a number of draws in all.
struct SumLotteryRewardCfgItem : Row<SumLotteryRewardCfgItem> {
    std::int32_t ActId{};
    std::int32_t Id{};
    std::int32_t Amount{};
    ResAmount Reward;
    static void Members(auto& self, auto&& v) {
        v("ActId", self.ActId), v("Id", self.Id), v("Amount", self.Amount), v("Reward", self.Reward);
    }
};

// For a line of a lottery's rewards.
struct LineRewardCfgItem : Row<LineRewardCfgItem> {
    std::int32_t ActId{};
    std::int32_t Id{};
    std::vector<std::int32_t> CfgIdList;  // the rewards that make the line
    ResAmount Reward;
    static void Members(auto& self, auto&& v) {
        v("ActId", self.ActId), v("Id", self.Id), v("CfgIdList", self.CfgIdList), v("Reward", self.Reward);
    }
};

// For the final ranks from left to right.
struct ActivityRankRewardItem : Row<ActivityRankRewardItem> {
    std::int32_t ActId{};
    std::int32_t Left{};
    std::int32_t Right{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("ActId", self.ActId), v("left", self.Left), v("right", self.Right), v("rewards", self.Rewards);
    }
};

// For reaching an amount.
struct ActivityRewardCfgItem : Row<ActivityRewardCfgItem> {
    std::int32_t ActId{};
    std::int32_t Id{};
    std::int32_t TargetAmt{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("ActId", self.ActId), v("Id", self.Id), v("TargetAmt", self.TargetAmt), v("rewards", self.Rewards);
    }
};

// Under which source a resource of the activity is booked.
struct ActivityDbGetCfgItem : Row<ActivityDbGetCfgItem> {
    std::int32_t ActId{};
    ::Dorrik::DBGetType DBGetType{};
    ResType ResId{};
    static void Members(auto& self, auto&& v) { v("ActId", self.ActId), v("DBGetType", self.DBGetType), v("ResId", self.ResId); }
};

}  // namespace Dorrik
