// The activities of a beta test, of chests for spending, and of exchanging officers.
#pragma once

#include <vector>

#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/activity_rows.hpp"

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

struct BetaActivityCfgData : OneTable<BetaActivityCfgItem> {};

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

struct ConsumeChestCfgData : OneTable<ConsumeChestCfgItem> {};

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

struct OfficerExchangeCfgData : OneTable<OfficerExchangeCfgItem> {};

}  // namespace Dorrik
