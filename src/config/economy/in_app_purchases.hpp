// What is sold for money, the products of the stores behind it, and the rewards for purchases.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "enums/IAPType.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

struct IAPCfgItem : Row<IAPCfgItem> {
    std::int32_t Id{};
    IAPType IapType{};
    std::int32_t IapStoreType{};
    std::int32_t DisplayIndex{};
    float Price_CNY{};
    float Price_USD{};
    float Scale{};
    std::vector<ResAmount> Rewards;
    std::int32_t DiamondPerDay{};
    std::int32_t LimitCnt{};
    std::int32_t PeriodLimitCnt{};
    std::int32_t FirstRwd{};
    float PrimeCost_CNY{};                        // without the discount
    float PrimeCost_USD{};                        // likewise
    std::optional<DkDateTime> FirstPayResetTime;  // when the first purchase counts as such again
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("iapType", self.IapType), v("iapStoreType", self.IapStoreType), v("displayIndex", self.DisplayIndex);
        v("priceCNY", self.Price_CNY), v("priceUSD", self.Price_USD), v("scale", self.Scale), v("rewards", self.Rewards);
        v("diamondPerDay", self.DiamondPerDay), v("limitCnt", self.LimitCnt), v("periodLimitCnt", self.PeriodLimitCnt);
        v("firstRwd", self.FirstRwd), v("primeCostCNY", self.PrimeCost_CNY), v("primeCostUSD", self.PrimeCost_USD);
        v("firstPayResetTime", self.FirstPayResetTime);
    }
};

struct IAPCfgData : IdTable<IAPCfgItem> {};

struct IAPProductCfgItem : Row<IAPProductCfgItem> {
    std::int32_t Id{};
    std::int32_t Type{};
    platform::OrderedMap<std::string, std::string> Sku;  // by channel, "default" for all others
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("Type", self.Type), v("Sku", self.Sku); }
};

struct IAPProductCfgData : IdTable<IAPProductCfgItem> {};

struct IAPFestivalGiftCfgItem : Row<IAPFestivalGiftCfgItem> {
    std::int32_t Id{};
    std::string Tag;
    DkDateTimeDuration Time;
    platform::OrderedMap<std::int32_t, std::int32_t> IapList;  // the values are packs
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("time", self.Time), v("iapList", self.IapList);
    }
};

struct IAPFestivalGiftCfgData : MapTable<IAPFestivalGiftCfgItem> {};

struct FirstPurchaseRewardsCfgItem : Row<FirstPurchaseRewardsCfgItem>, II18NKey {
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

struct FirstPurchaseRewardsCfgData : MapTable<FirstPurchaseRewardsCfgItem> {};

struct DistributionRwdCfgItem : Row<DistributionRwdCfgItem> {
    std::int32_t Id{};
    std::int32_t Amt{};
    std::vector<ResAmount> Rwds;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("amt", self.Amt), v("rwds", self.Rwds); }
};

struct DistributionRwdCfgData : IdTable<DistributionRwdCfgItem> {};

struct GiftCodeRewardCfgItem : Row<GiftCodeRewardCfgItem> {
    std::int32_t Id{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("rewards", self.Rewards); }
};

struct GiftCodeRewardCfgData : MapTable<GiftCodeRewardCfgItem> {};

}  // namespace Dorrik
