// One thing for another: resources, items with a time limit, skill books, coats; and what chests hold.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/ArmsCoatTimeLimitType.hpp"
#include "enums/ArmsQuality.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct ResExchangeCfgItem : Row<ResExchangeCfgItem> {
    ResAmount DestRes;      // what the player gets
    ResAmount ExchangeRes;  // what it costs
    static void Members(auto& self, auto&& v) { v("destRes", self.DestRes), v("exchangeRes", self.ExchangeRes); }

    // The price, in whole batches. An OverflowError for one beyond 32 bits.
    std::int32_t NeedExchangeAmount(std::int64_t destAmount) const;
};

struct ResExchangeCfgData : ListTable<ResExchangeCfgItem> {
    // "diamond" for each resource that diamonds buy, directly or by way of other resources.
    platform::OrderedMap<std::string, std::string> ExchangeTopRes;

    bool CanExchange(const std::string& destStr) const { return FindExchange(destStr); }
    // The price of an amount. False for a resource that can't be bought.
    bool TryGetExchangeAmt(const std::string& destStr, std::int64_t destAmt, std::optional<std::string>& exchangeRes,
                           std::int32_t& exchangeAmt) const;
    // Here a negative amount is an ArgumentOutOfRangeError.
    bool TryGetExchangeAmt(const std::string& destStr, std::int64_t destAmt, std::optional<ResAmount>& exchangeAmt) const;
    bool TryGetExchangeAmt(ResType destType, std::int64_t destAmt, std::optional<ResAmount>& exchangeAmt) const;

    void PostInit();

private:
    // The first that yields something of the resource; null where none does.
    ResExchangeCfgItem* FindExchange(const std::optional<std::string>& destRes) const;
};

struct TimeLimitTypeResExchangeCfgItem : Row<TimeLimitTypeResExchangeCfgItem> {
    std::string ResId;
    std::string ToResType;
    std::vector<std::int32_t> ToResAmount;  // by ArmsCoatTimeLimitType, from 1
    static void Members(auto& self, auto&& v) {
        v("resId", self.ResId), v("toResType", self.ToResType), v("toResAmount", self.ToResAmount);
    }

    // False and 0 for a time limit that isn't there.
    bool GetAmount(ArmsCoatTimeLimitType timeLimitType, std::int32_t& amount) const;
};

struct TimeLimitTypeResExchangeCfgData : ListTable<TimeLimitTypeResExchangeCfgItem> {
    // What the resource turns into. False for one that stays as it is; the amount is 0 for a time limit that isn't there.
    bool GetExchangeResAmount(const std::string& resId, ArmsCoatTimeLimitType timeLimitType,
                              std::optional<std::string>& exchangeResId, std::int32_t& exchangeResAmount) const;
    bool GetExchangeResAmount(const std::string& resId, ArmsCoatTimeLimitType timeLimitType,
                              std::optional<ResAmount>& resAmount) const;
};

struct ExchangeSkillBookCfgItem : Row<ExchangeSkillBookCfgItem> {
    std::int32_t Id{};
    std::vector<std::int32_t> CrewList;
    std::int32_t BookId{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("crewList", self.CrewList), v("bookId", self.BookId); }
};

struct ExchangeSkillBookCfgData : MapTable<ExchangeSkillBookCfgItem> {};

// Both ends are inside.
struct ChestRwdThreshold {
    std::int32_t Min = 0;
    std::int32_t Max = 0;

    ChestRwdThreshold() = default;
    ChestRwdThreshold(std::int32_t value) : Min(value), Max(value) {}
    // From one value, or from two in any order.
    ChestRwdThreshold(const std::vector<std::int32_t>& amounts);

    std::int32_t GetRandomValue() const;
    std::string ToDisplayString() const;  // "5", "3~10"
};

struct ProbRewardCfgItem : Row<ProbRewardCfgItem> {
    std::string ResId;
    std::vector<std::int32_t> Amounts;  // one, or the least and the most
    float Prob{};
    static void Members(auto& self, auto&& v) { v("resId", self.ResId), v("amounts", self.Amounts), v("prob", self.Prob); }

    ChestRwdThreshold Threshold;
    void PostInit() { Threshold = Amounts; }
};

struct ChestCfgItem : Row<ChestCfgItem> {
    std::int32_t Id{};  // the number in the resource id "BOX_1"
    std::string Key;
    std::vector<std::string> Param;
    std::int32_t Special{};  // 1 where players choose, 2 where they choose arms
    std::int32_t MaxRwdCnt{};
    std::optional<ResAmount> CostRes;  // none for what opens free of charge
    std::vector<ProbRewardCfgItem> RwdList;
    std::vector<ProbRewardCfgItem> ProbRwdList;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("key", self.Key), v("param", self.Param), v("special", self.Special), v("maxRwdCnt", self.MaxRwdCnt);
        v("costRes", self.CostRes), v("rwdList", self.RwdList), v("probRwdList", self.ProbRwdList);
    }

    // Of the arms that players choose from; 0 for other chests.
    ::Dorrik::ArmsQuality ArmsQuality{};
    ::Dorrik::BattleCountry BattleCountry{};

    bool IsChooseBox() const { return Special == 1; }
    bool IsOptionArmsBox() const { return Special == 2; }

    void PostInit();
};

struct ChestCfgData : MapTable<ChestCfgItem> {
    // 0 for what is no chest.
    static std::int32_t GetBoxId(std::string_view resId);
};

struct CoatExchangeCfgItem : Row<CoatExchangeCfgItem> {
    std::int32_t Id{};
    std::string Rwd;  // the resource id of a coat
    ResAmount Cost;
    std::int32_t Group{};  // 0 for all groups
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("rwd", self.Rwd), v("cost", self.Cost), v("group", self.Group);
    }
};

struct CoatExchangeCfgData : IdTable<CoatExchangeCfgItem> {
    platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> GroupDict;  // the ids of each group
    std::int32_t GroupCnt = 0;

    // Whether a group has the offer, which is null for an unknown id.
    bool IsAvailableCfgId(std::int32_t exchangeId, std::int32_t groupId, CoatExchangeCfgItem*& cfgItem) const;

    void PostInit();
};

}  // namespace Dorrik
