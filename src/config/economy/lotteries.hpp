// Activities with a lottery of coats or weapons. Prices are in diamonds.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "config/economy/activity_base.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

// What the three tables have in common.
template <class R>
struct LotteryTable : OneTable<R>, OABaseCfgData {
    std::int32_t GetLotteryDiamondPrice(std::int32_t cnt) const { return cnt == 1 ? this->OncePrice : this->TenPrice; }
};

struct ArmsCoatLotteryCfgItem : Row<ArmsCoatLotteryCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t OncePrice{};
    std::int32_t TenPrice{};
    std::vector<LotteryRewardCfgItem> LotteryList_1;  // for BattleCountry 1, and so on
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList_1;
    std::vector<LotteryRewardCfgItem> LotteryList_2;
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList_2;
    std::vector<LotteryRewardCfgItem> LotteryList_3;
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList_3;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("OncePrice", self.OncePrice), v("TenPrice", self.TenPrice);
        v("LotteryList1", self.LotteryList_1), v("SumLotteryRewardList1", self.SumLotteryRewardList_1);
        v("LotteryList2", self.LotteryList_2), v("SumLotteryRewardList2", self.SumLotteryRewardList_2);
        v("LotteryList3", self.LotteryList_3), v("SumLotteryRewardList3", self.SumLotteryRewardList_3);
    }
};

struct ArmsCoatLotteryCfgData : LotteryTable<ArmsCoatLotteryCfgItem> {
    // For each coat the activities that have it among their rewards.
    platform::OrderedMap<std::int32_t, std::set<std::int32_t>> CoatActIds;

    const LotteryRewards& GetLotteryList(std::int32_t actId, BattleCountry country) const;
    const std::vector<SumLotteryRewardCfgItem*>& GetSumLotteryRewardList(std::int32_t actId, BattleCountry country) const;
    using OABaseCfgData::GetSumLotteryRewardCfgItem;
    SumLotteryRewardCfgItem* GetSumLotteryRewardCfgItem(std::int32_t actId, BattleCountry country, std::int32_t cfgId) const;
    // The big rewards: those that can be drawn only once.
    std::vector<std::int32_t> GetSpecialRewardIdList(std::int32_t actId, BattleCountry country) const;
    // The first coat among the rewards. Without one that is an error.
    std::int32_t GetLotteryCoatId(std::int32_t actId, BattleCountry country) const;

    // One draw. With the last of the big rewards the player gets all that is left, and `earlyGetAllReward` tells that there was more.
    // Adds the coats to announce and the ids of the rewards to the two lists. Nothing when all was drawn before.
    using OABaseCfgData::RandomLotteryRewardOnce;
    std::optional<std::vector<ResAmount>> RandomLotteryRewardOnce(std::int32_t actId, std::int32_t totalLotteryCnt,
                                                                  BattleCountry country, bool& earlyGetAllReward,
                                                                  DrawnCounts& alreadyLotteryIdDict,
                                                                  std::vector<std::string>& noticeResIdList,
                                                                  std::vector<std::int32_t>& lotteryRewardIdList) const;

    // After so many draws, how many times their weight the big rewards have.
    static std::int32_t GetBigRewardLotteryScale(std::int32_t totalLotteryCnt);
    // How many draws are left until `scale`, the next step. -1 and 1 after the last.
    static std::int32_t GetBigRewardLotteryScaleTips(std::int32_t totalLotteryCnt, std::int32_t& scale);

    void PostInit();

protected:
    ActivityLists Lists() override { return {.Activities = &ActivityList}; }

private:
    void Take(BattleCountry country, std::vector<LotteryRewardCfgItem>& rewards,
              std::vector<SumLotteryRewardCfgItem>& sumRewards);

    // By country; None has nothing.
    std::array<RowsByActivity<LotteryRewardCfgItem>, 4> _lotteryRewardsOf;
    std::array<RowsByActivity<SumLotteryRewardCfgItem>, 4> _sumLotteryRewardsOf;
};

struct CityCoatLotteryCfgItem : Row<CityCoatLotteryCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t OncePrice{};
    std::int32_t TenPrice{};
    std::int32_t LuckyCnt{};  // so many draws of what one has already, and the next brings something new
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<LineRewardCfgItem> LineRewardList;
    std::vector<SumLotteryRewardCfgItem> SumLightCardRewardList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("OncePrice", self.OncePrice), v("TenPrice", self.TenPrice);
        v("LuckyCnt", self.LuckyCnt), v("LotteryList", self.LotteryList), v("LineRewardList", self.LineRewardList);
        v("SumLightCardRewardList", self.SumLightCardRewardList), v("DbGetList", self.DbGetList);
    }
};

struct CityCoatLotteryCfgData : LotteryTable<CityCoatLotteryCfgItem> {
    // So many draws. `luckyCnt` is how many in a row brought what the player has; at LuckyCnt the next one brings something else.
    std::vector<LotteryRewardCfgItem*> RandomLotteryResAmounts(std::int32_t actId, std::int32_t cnt,
                                                               const std::vector<std::int32_t>& alreadyLotteryCfgIdList,
                                                               std::int32_t& luckyCnt) const;

protected:
    ActivityLists Lists() override {
        return {.Activities = &ActivityList,
                .LotteryRewards = &LotteryList,
                .SumLotteryRewards = &SumLightCardRewardList,
                .LineRewards = &LineRewardList,
                .DbGets = &DbGetList};
    }
};

struct HeavenlyDivineWeaponCfgItem : Row<HeavenlyDivineWeaponCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    std::int32_t OncePrice{};
    std::int32_t TenPrice{};
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityExchangeCfgItem> ExchangeList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("OncePrice", self.OncePrice), v("TenPrice", self.TenPrice);
        v("LotteryList", self.LotteryList), v("SumLotteryRewardList", self.SumLotteryRewardList), v("TaskList", self.TaskList);
        v("ExchangeList", self.ExchangeList), v("DbGetList", self.DbGetList);
    }
};

struct HeavenlyDivineWeaponCfgData : LotteryTable<HeavenlyDivineWeaponCfgItem> {
    using OABaseCfgData::RandomLotteryResAmounts;

protected:
    ActivityLists Lists() override {
        return {.Activities = &ActivityList,
                .Tasks = &TaskList,
                .LotteryRewards = &LotteryList,
                .Exchanges = &ExchangeList,
                .SumLotteryRewards = &SumLotteryRewardList,
                .DbGets = &DbGetList};
    }
};

}  // namespace Dorrik
