// Activities of a festival: logins, daily tasks, exchanges, and rewards for purchases.
#pragma once

#include <cstdint>
#include <vector>

#include "config/economy/activity_base.hpp"

namespace Dorrik {

// An activity that is nothing but its tasks.
template <class T>
struct TaskActivityRow : Row<T> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> TaskList;
    // The visitor gets each key together with a reference to its field. Since `self` is deduced,
    // one list serves const and mutable rows alike. A new field has to be added here too, or the
    // visitor never sees it.
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("TaskList", self.TaskList); }
};

struct FestivalLoginCfgItem : TaskActivityRow<FestivalLoginCfgItem> {};
struct FestivalLoginCfgData : TaskActivityTable<FestivalLoginCfgItem> {};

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

struct FestivalDailyActiveTaskCfgData : OneTable<FestivalDailyActiveTaskCfgItem>, OABaseCfgData {
    using OABaseCfgData::RandomLotteryRewardOnce;
    // Looks up the rewards of the activity and leaves the draw to the inherited overload. Without
    // the using-declaration above, this overload would hide the inherited ones. The counts go on
    // by reference, so changes made to them there reach the caller.
    LotteryRewardCfgItem* RandomLotteryRewardOnce(std::int32_t actId, DrawnCounts& alreadyLotteryIdDict) const {
        return RandomLotteryRewardOnce(CheckLotteryRewardCfgList(actId), alreadyLotteryIdDict);
    }

protected:
    // Hands out the addresses of this table's own vectors, so the result is good only while the
    // table stays in place. The designators must keep the order in which ActivityLists declares
    // its fields, and a list not named here keeps its default.
    ActivityLists Lists() override {
        return {.Activities = &ActivityList, .Tasks = &TaskList, .LotteryRewards = &LotteryList, .DbGets = &DbGetList};
    }
};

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

struct FestivalExChangeCfgData : OneTable<FestivalExChangeCfgItem>, OABaseCfgData {
    // Two kinds of tasks: of a day, and of the whole activity.
    static constexpr std::int32_t TaskType_Daily = 0;
    static constexpr std::int32_t TaskType_Acc = 1;

protected:
    // Names the exchanges where the daily task table names its lottery rewards; the lottery stays
    // at its default here.
    ActivityLists Lists() override {
        return {.Activities = &ActivityList, .Tasks = &TaskList, .Exchanges = &ExchangeList, .DbGets = &DbGetList};
    }
};

// One that belongs to a purchase.
template <class T>
struct PurchaseActivityRow : Row<T> {
    std::vector<ActivityCfgItem> ActivityList;
    // One number for the whole row, so the activities in the list share it. It is 0 until a value
    // is read.
    std::int32_t IAPID{};
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("IAPID", self.IAPID), v("TaskList", self.TaskList);
    }
};

// Passing the item itself as T tells Row the finished type, while the fields and Members come from
// the shared template.
struct FestivalRewardSignCfgItem : PurchaseActivityRow<FestivalRewardSignCfgItem> {};
// Rows with and without an IAPID both have ActivityList and TaskList, so the same table template
// takes either.
struct FestivalRewardSignCfgData : TaskActivityTable<FestivalRewardSignCfgItem> {};

struct FestivalAnyRechargeCfgItem : TaskActivityRow<FestivalAnyRechargeCfgItem> {};
struct FestivalAnyRechargeCfgData : TaskActivityTable<FestivalAnyRechargeCfgItem> {};

struct FestivalRechargeRebateCfgItem : TaskActivityRow<FestivalRechargeRebateCfgItem> {};
struct FestivalRechargeRebateCfgData : TaskActivityTable<FestivalRechargeRebateCfgItem> {};

struct FestivalActiveRechargeCfgItem : PurchaseActivityRow<FestivalActiveRechargeCfgItem> {};
struct FestivalActiveRechargeCfgData : TaskActivityTable<FestivalActiveRechargeCfgItem> {};

struct FestivalConsumeRebateCfgItem : TaskActivityRow<FestivalConsumeRebateCfgItem> {};
struct FestivalConsumeRebateCfgData : TaskActivityTable<FestivalConsumeRebateCfgItem> {};

}  // namespace Dorrik
