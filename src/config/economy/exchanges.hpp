// One thing for another: resources, items with a time limit, skill books, coats; and what chests hold.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"

namespace Dorrik {

struct ResExchangeCfgItem : Row<ResExchangeCfgItem> {
    ResAmount DestRes;      // what the player gets
    ResAmount ExchangeRes;  // what it costs
    static void Members(auto& self, auto&& v) { v("destRes", self.DestRes), v("exchangeRes", self.ExchangeRes); }
};

struct ResExchangeCfgData : ListTable<ResExchangeCfgItem> {};

struct TimeLimitTypeResExchangeCfgItem : Row<TimeLimitTypeResExchangeCfgItem> {
    std::string ResId;
    std::string ToResType;
    std::vector<std::int32_t> ToResAmount;  // by ArmsCoatTimeLimitType, from 1
    static void Members(auto& self, auto&& v) {
        v("resId", self.ResId), v("toResType", self.ToResType), v("toResAmount", self.ToResAmount);
    }
};

struct TimeLimitTypeResExchangeCfgData : ListTable<TimeLimitTypeResExchangeCfgItem> {};

struct ExchangeSkillBookCfgItem : Row<ExchangeSkillBookCfgItem> {
    std::int32_t Id{};
    std::vector<std::int32_t> CrewList;
    std::int32_t BookId{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("crewList", self.CrewList), v("bookId", self.BookId); }
};

struct ExchangeSkillBookCfgData : MapTable<ExchangeSkillBookCfgItem> {};

struct ProbRewardCfgItem : Row<ProbRewardCfgItem> {
    std::string ResId;
    std::vector<std::int32_t> Amounts;  // one, or the least and the most
    float Prob{};
    static void Members(auto& self, auto&& v) { v("resId", self.ResId), v("amounts", self.Amounts), v("prob", self.Prob); }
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
};

struct ChestCfgData : MapTable<ChestCfgItem> {};

struct CoatExchangeCfgItem : Row<CoatExchangeCfgItem> {
    std::int32_t Id{};
    std::string Rwd;  // the resource id of a coat
    ResAmount Cost;
    std::int32_t Group{};  // 0 for all groups
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("rwd", self.Rwd), v("cost", self.Cost), v("group", self.Group);
    }
};

struct CoatExchangeCfgData : IdTable<CoatExchangeCfgItem> {};

}  // namespace Dorrik
