// The activities of a beta test, of chests for spending, and of exchanging officers.
#pragma once

#include <cstdint>
#include <tuple>
#include <vector>

#include "config/economy/activity_base.hpp"
#include "enums/BetaActivityType.hpp"

namespace Dorrik {

struct BetaActivityCfgItem : Row<BetaActivityCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> LoginTaskList;
    std::vector<ActivityTaskCfgItem> ContendTaskList;
    std::vector<ActivityRankRewardItem> ContendPersonRankReward;
    std::vector<ActivityRankRewardItem> ContendLegionRankReward;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LoginTaskList", self.LoginTaskList), v("ContendTaskList", self.ContendTaskList);
        v("ContendPersonRankReward", self.ContendPersonRankReward), v("ContendLegionRankReward", self.ContendLegionRankReward);
    }
};

struct BetaActivityCfgData : OneTable<BetaActivityCfgItem>, OABaseCfgData {
    using Pair = std::tuple<std::int32_t, std::int32_t>;
    platform::OrderedMap<Pair, Pair, detail::TupleHash> RechargeClampDict;  // of the game logic

    std::int32_t MaxLoginTaskCnt() const;
    // The activity's first login task that so much does not reach, else its last one. Null if it has none.
    ActivityTaskCfgItem* GetReachLoginTaskCfgItem(std::int32_t actId, std::int32_t realAmt);
    // There are no rebates.
    std::vector<ResAmount> GetReachRebateRewards(std::int32_t, std::int32_t) const { return {}; }
    // Whether the activity that is open now, if any, has a part of this kind. `actId` is that activity, or 0.
    bool IsActiveActivity(BetaActivityType activityType, std::int64_t serverTimestamp, platform::TimeZone serverDateTimeZone,
                          std::int32_t& actId) const;

protected:
    ActivityLists Lists() override { return {.Activities = &ActivityList}; }
};

struct ConsumeChestCfgItem : Row<ConsumeChestCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LotteryList", self.LotteryList);
        v("SumLotteryRewardList", self.SumLotteryRewardList), v("TaskList", self.TaskList);
    }
};

struct ConsumeChestCfgData : OneTable<ConsumeChestCfgItem>, OABaseCfgData {
    using OABaseCfgData::RandomLotteryResAmounts;

protected:
    ActivityLists Lists() override {
        return {.Activities = &ActivityList,
                .Tasks = &TaskList,
                .LotteryRewards = &LotteryList,
                .SumLotteryRewards = &SumLotteryRewardList};
    }
};

struct OfficerExchangeCfgItem : Row<OfficerExchangeCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityExchangeCfgItem> ExchangeList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("ExchangeList", self.ExchangeList), v("TaskList", self.TaskList);
        v("DbGetList", self.DbGetList);
    }
};

struct OfficerExchangeCfgData : OneTable<OfficerExchangeCfgItem>, OABaseCfgData {
protected:
    ActivityLists Lists() override {
        return {.Activities = &ActivityList, .Tasks = &TaskList, .Exchanges = &ExchangeList, .DbGets = &DbGetList};
    }
};

}  // namespace Dorrik
