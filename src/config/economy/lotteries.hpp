// Activities with a lottery of coats or weapons. Prices are in diamonds.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/activity_rows.hpp"

namespace Dorrik {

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

struct ArmsCoatLotteryCfgData : OneTable<ArmsCoatLotteryCfgItem> {};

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

struct CityCoatLotteryCfgData : OneTable<CityCoatLotteryCfgItem> {};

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

struct HeavenlyDivineWeaponCfgData : OneTable<HeavenlyDivineWeaponCfgItem> {};

}  // namespace Dorrik
