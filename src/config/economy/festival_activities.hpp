// Activities of a festival: logins, daily tasks, exchanges, and rewards for purchases.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/activity_rows.hpp"

namespace Dorrik {

// An activity that is nothing but its tasks.
template <class T>
struct TaskActivityRow : Row<T> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("TaskList", self.TaskList); }
};

struct FestivalLoginCfgItem : TaskActivityRow<FestivalLoginCfgItem> {};
struct FestivalLoginCfgData : OneTable<FestivalLoginCfgItem> {};

struct FestivalDailyActiveTaskCfgItem : Row<FestivalDailyActiveTaskCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LotteryList", self.LotteryList), v("TaskList", self.TaskList);
        v("DbGetList", self.DbGetList);
    }
};

struct FestivalDailyActiveTaskCfgData : OneTable<FestivalDailyActiveTaskCfgItem> {};

struct FestivalExChangeCfgItem : Row<FestivalExChangeCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityExchangeCfgItem> ExchangeList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("ExchangeList", self.ExchangeList), v("TaskList", self.TaskList);
        v("DbGetList", self.DbGetList);
    }
};

struct FestivalExChangeCfgData : OneTable<FestivalExChangeCfgItem> {};

// One that belongs to a purchase.
template <class T>
struct PurchaseActivityRow : Row<T> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t IAPID{};
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("IAPID", self.IAPID), v("TaskList", self.TaskList);
    }
};

struct FestivalRewardSignCfgItem : PurchaseActivityRow<FestivalRewardSignCfgItem> {};
struct FestivalRewardSignCfgData : OneTable<FestivalRewardSignCfgItem> {};

struct FestivalAnyRechargeCfgItem : TaskActivityRow<FestivalAnyRechargeCfgItem> {};
struct FestivalAnyRechargeCfgData : OneTable<FestivalAnyRechargeCfgItem> {};

struct FestivalRechargeRebateCfgItem : TaskActivityRow<FestivalRechargeRebateCfgItem> {};
struct FestivalRechargeRebateCfgData : OneTable<FestivalRechargeRebateCfgItem> {};

struct FestivalActiveRechargeCfgItem : PurchaseActivityRow<FestivalActiveRechargeCfgItem> {};
struct FestivalActiveRechargeCfgData : OneTable<FestivalActiveRechargeCfgItem> {};

struct FestivalConsumeRebateCfgItem : TaskActivityRow<FestivalConsumeRebateCfgItem> {};
struct FestivalConsumeRebateCfgData : OneTable<FestivalConsumeRebateCfgItem> {};

}  // namespace Dorrik
