// Activities of the servers overseas.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/activity_rows.hpp"

namespace Dorrik {

struct OSAccrueLoginCfgItem : Row<OSAccrueLoginCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("TaskList", self.TaskList); }
};

struct OSAccrueLoginCfgData : OneTable<OSAccrueLoginCfgItem> {};

struct OSContributionCfgItem : Row<OSContributionCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<SumLotteryRewardCfgItem> ContributionRewardList;        // for what a player gave
    std::vector<SumLotteryRewardCfgItem> ServerContributionRewardList;  // for what all of a server gave
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("ContributionRewardList", self.ContributionRewardList);
        v("ServerContributionRewardList", self.ServerContributionRewardList), v("LotteryList", self.LotteryList);
        v("TaskList", self.TaskList), v("DbGetList", self.DbGetList);
    }
};

struct OSContributionCfgData : OneTable<OSContributionCfgItem> {};

struct OSLegionActiveCfgItem : Row<OSLegionActiveCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> LegionTaskList;
    std::vector<ActivityRewardCfgItem> LegionActivePointRewardList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LegionTaskList", self.LegionTaskList);
        v("LegionActivePointRewardList", self.LegionActivePointRewardList), v("DbGetList", self.DbGetList);
    }
};

struct OSLegionActiveCfgData : OneTable<OSLegionActiveCfgItem> {};

struct OSPartyCarnivalCfgItem : Row<OSPartyCarnivalCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t BoxLimitDaily{};  // of boxes
    float BoxProp{};
    std::vector<ActivityExchangeCfgItem> ExchangeList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("BoxLimitDaily", self.BoxLimitDaily), v("BoxProp", self.BoxProp);
        v("ExchangeList", self.ExchangeList), v("DbGetList", self.DbGetList);
    }
};

struct OSPartyCarnivalCfgData : OneTable<OSPartyCarnivalCfgItem> {};

struct OSAvatarIAPCfgItem : Row<OSAvatarIAPCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t IAPID{};
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("IAPID", self.IAPID); }
};

struct OSAvatarIAPCfgData : OneTable<OSAvatarIAPCfgItem> {};

struct OSLuckyTurnTableCfgItem : Row<OSLuckyTurnTableCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<ActivityRewardCfgItem> RewardList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LotteryList", self.LotteryList), v("RewardList", self.RewardList);
        v("DbGetList", self.DbGetList);
    }
};

struct OSLuckyTurnTableCfgData : OneTable<OSLuckyTurnTableCfgItem> {};

}  // namespace Dorrik
