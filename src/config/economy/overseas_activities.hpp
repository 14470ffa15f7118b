// Activities of the servers overseas.
#pragma once

#include <cstdint>
#include <vector>

#include "config/economy/activity_base.hpp"

namespace Dorrik {

// The row holds plain lists, and Members hands each field to a visitor together with its text
// name. Because self is a deduced reference, the same function serves constant and changeable
// rows. A field added here but not to Members stays unknown to such visitors.
struct OSAccrueLoginCfgItem : Row<OSAccrueLoginCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("TaskList", self.TaskList); }
};

// Declares no Lists override of its own, unlike the tables below, so what it offers comes from its
// base.
struct OSAccrueLoginCfgData : TaskActivityTable<OSAccrueLoginCfgItem> {};

struct OSContributionCfgItem : Row<OSContributionCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::vector<SumLotteryRewardCfgItem> ContributionRewardList;        // for what a player gave
    std::vector<SumLotteryRewardCfgItem> ServerContributionRewardList;  // for what all of a server gave
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    // The comma operators run from left to right, so the visitor meets the fields in the order
    // written here.
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("ContributionRewardList", self.ContributionRewardList);
        v("ServerContributionRewardList", self.ServerContributionRewardList), v("LotteryList", self.LotteryList);
        v("TaskList", self.TaskList), v("DbGetList", self.DbGetList);
    }
};

// The lists of the row are used here by plain name, as inherited members. Lists passes their
// addresses on, so lookups through it work on the table's own rows and not on copies.
struct OSContributionCfgData : OneTable<OSContributionCfgItem>, OABaseCfgData {
    static constexpr ResType DrawCostResId = ResType::DB_1013;  // what a draw costs

    // However often each was drawn before.
    using OABaseCfgData::RandomLotteryRewardOnce;
    // A declaration of this name would hide the base overloads, so the using line above is needed
    // to keep those callable on this type too.
    LotteryRewardCfgItem* RandomLotteryRewardOnce(std::int32_t actId) const;

    // The rewards for what one player gave, or for all of a server. The table answers for neither until one is set.
    void SetSumLotteryRewardCfgItems(bool isSingle);
    // Picks by its argument alone and ignores the choice stored in _sumLotteryRewardCfgItems, so
    // it works before that is set. The reference is to the table's own list, and changes through
    // it stay.
    std::vector<SumLotteryRewardCfgItem>& GetSumLotteryRewardCfgItems(bool isSingle) {
        return isSingle ? ContributionRewardList : ServerContributionRewardList;
    }

protected:
    // SumLotteryRewards is the stored pointer as it is at the time of the call: null before a
    // choice is made, and a result taken earlier does not follow a later switch.
    ActivityLists Lists() override {
        return {.Activities = &ActivityList,
                .Tasks = &TaskList,
                .LotteryRewards = &LotteryList,
                .SumLotteryRewards = _sumLotteryRewardCfgItems,
                .DbGets = &DbGetList};
    }

private:
    // Points at one of the two reward lists and does not own it. The choice belongs to the table,
    // so everyone who uses the same table shares it.
    std::vector<SumLotteryRewardCfgItem>* _sumLotteryRewardCfgItems = nullptr;
};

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

// LegionActivePointRewardList is not among the lists that Lists hands over, which is why this type
// has getters of its own for rewards.
struct OSLegionActiveCfgData : OneTable<OSLegionActiveCfgItem>, OABaseCfgData {
    // These leave activity 0 out.
    ActivityRewardCfgItem* GetActivityRewardCfgItem(std::int32_t actId, std::int32_t cfgId);
    std::vector<ActivityRewardCfgItem*> GetActivityRewardList(std::int32_t actId);

protected:
    // The legion tasks go in as ordinary Tasks, so code that works on ActivityLists needs no
    // special case for them.
    ActivityLists Lists() override { return {.Activities = &ActivityList, .Tasks = &LegionTaskList, .DbGets = &DbGetList}; }
};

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

struct OSPartyCarnivalCfgData : OneTable<OSPartyCarnivalCfgItem>, OABaseCfgData {
protected:
    // BoxLimitDaily and BoxProp are single values, not lists, and are read from the row directly.
    ActivityLists Lists() override { return {.Activities = &ActivityList, .Exchanges = &ExchangeList, .DbGets = &DbGetList}; }
};

struct OSAvatarIAPCfgItem : Row<OSAvatarIAPCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t IAPID{};
    static void Members(auto& self, auto&& v) { v("ActivityList", self.ActivityList), v("IAPID", self.IAPID); }
};

struct OSAvatarIAPCfgData : OneTable<OSAvatarIAPCfgItem>, OABaseCfgData {
protected:
    // Just the activities are handed over; the other members of ActivityLists keep their defaults,
    // and IAPID is read from the row.
    ActivityLists Lists() override { return {.Activities = &ActivityList}; }
};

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

struct OSLuckyTurnTableCfgData : OneTable<OSLuckyTurnTableCfgItem>, OABaseCfgData {
    // However often each was drawn before.
    using OABaseCfgData::RandomLotteryRewardOnce;
    // As with the contribution table, the using line keeps the base overloads visible beside this
    // one.
    LotteryRewardCfgItem* RandomLotteryRewardOnce(std::int32_t actId) const;

    // Leaves activity 0 out.
    ActivityRewardCfgItem* GetActivityRewardCfg(std::int32_t actId, std::int32_t cfgId);

protected:
    // RewardList is left out here and has to be reached through GetActivityRewardCfg or by its
    // name.
    ActivityLists Lists() override { return {.Activities = &ActivityList, .LotteryRewards = &LotteryList, .DbGets = &DbGetList}; }
};

}  // namespace Dorrik
