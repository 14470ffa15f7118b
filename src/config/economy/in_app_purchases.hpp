// What is sold for money, the products of the stores behind it, and the rewards for purchases.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/store_goods.hpp"
#include "enums/TD.hpp"
#include "platform/data/decimal.hpp"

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

    // In yuan or dollars, as this installation is sold.
    std::string CurrencyCode;
    std::int64_t MicroPrice = 0;  // in millionths
    std::string DisplayPrice;
    std::string DisplayPrimePrice;
    // How much of these is among the rewards.
    std::int32_t Diamond = 0;
    std::int32_t Gold = 0;
    std::int32_t Ticket = 0;
    ::Dorrik::StoreGoodsInfo StoreGoodsInfo;

    bool IsFree() const { return Price_CNY == 0 && Price_USD == 0; }
    bool IsAvailableFirstCharge() const { return Id != 800; }
    platform::Decimal Price(bool useCNY) const;
    operator ::Dorrik::StoreGoodsInfo() const;

    void PostInit();
};

struct IAPCfgData : GoodsTable<IAPCfgItem> {};

struct IAPProductCfgItem : Row<IAPProductCfgItem> {
    std::int32_t Id{};
    std::int32_t Type{};
    platform::OrderedMap<std::string, std::string> Sku;  // by channel, "default" for all others
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("Type", self.Type), v("Sku", self.Sku); }

    // A KeyNotFoundError where neither the channel nor "default" has one.
    const std::string& GetSku(const std::string& channelId) const;
};

// Products go by the names that the store of this installation's channel has for them, as it was when the table was read.
struct IAPProductCfgData : IdTable<IAPProductCfgItem> {
    // None and 0 for an unknown one.
    std::optional<std::string> GetSkuByProductId(std::int32_t productId) const;
    std::int32_t GetProductIdBySku(const std::string& sku) const;
    // What to ask the store for: for each type the names as a JSON array. It stays as it was at the first call.
    const platform::OrderedMap<std::string, std::string>& GetRequestProductParam();

    void PostInit();

private:
    platform::OrderedMap<std::int32_t, std::string> _productIdToSkuMap;
    platform::OrderedMap<std::string, std::int32_t> _skuToProductIdMap;
    std::optional<platform::OrderedMap<std::string, std::string>> _requestProductParam;
};

struct IAPFestivalGiftCfgItem : Row<IAPFestivalGiftCfgItem> {
    std::int32_t Id{};
    std::string Tag;
    DkDateTimeDuration Time;
    platform::OrderedMap<std::int32_t, std::int32_t> IapList;  // the values are packs
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("time", self.Time), v("iapList", self.IapList);
    }
};

// Times are in Unix seconds.
struct IAPFestivalGiftCfgData : MapTable<IAPFestivalGiftCfgItem> {
    // Whether the pack is on sale, and for how many seconds more.
    bool CanBuy(std::int32_t id, std::int64_t timestamp, platform::TimeZone timeZone) const;
    std::int32_t LeftTime(std::int32_t id, std::int64_t timestamp, platform::TimeZone timeZone) const;
    using MapTable::GetOrDefault;
    // The first that is open, or null.
    IAPFestivalGiftCfgItem* GetOrDefault(std::int64_t timestamp, platform::TimeZone timeZone) const;

private:
    IAPFestivalGiftCfgItem* FindSale(std::int32_t id, std::int64_t timestamp, platform::TimeZone timeZone) const;
};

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

struct DistributionRwdCfgData : IdTable<DistributionRwdCfgItem> {
    std::int32_t MaxAmt = 0;
    void PostInit();
};

struct GiftCodeRewardCfgItem : Row<GiftCodeRewardCfgItem> {
    std::int32_t Id{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("rewards", self.Rewards); }
};

struct GiftCodeRewardCfgData : MapTable<GiftCodeRewardCfgItem> {};

}  // namespace Dorrik
