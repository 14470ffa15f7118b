// The quartermaster, the black market and other shops, with their discounts.
#pragma once

#include <cstdint>
#include <string>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/QuartermasterType.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct QuartermasterCfgItem : Row<QuartermasterCfgItem> {
    std::int32_t Id{};
    QuartermasterType TypeIndex{};
    ResAmount Res;
    ResAmount Price;  // diamonds make it an offer for diamonds
    std::int32_t Weight{};
    float DiscountRate{};
    std::int32_t DiscountWeight{};  // where goods are chosen for a discount
    std::int32_t ScoreLimit{};      // the regular score from which it is on offer
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("typeIndex", self.TypeIndex), v("res", self.Res), v("price", self.Price), v("weight", self.Weight);
        v("discountRate", self.DiscountRate), v("discountWeight", self.DiscountWeight), v("scoreLimit", self.ScoreLimit);
    }
};

struct QuartermasterCfgData : MapTable<QuartermasterCfgItem> {};

struct QuartermasterPropCfgItem : Row<QuartermasterPropCfgItem> {
    std::int32_t Id{};
    std::string ResId;
    ResAmount Price;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("resId", self.ResId), v("price", self.Price); }
};

struct QuartermasterPropCfgData : MapTable<QuartermasterPropCfgItem> {};

struct DiscountPriceCfgItem : Row<DiscountPriceCfgItem> {
    std::int32_t Id{};
    std::string Tag;
    DkDateTimeDuration Time;
    QuartermasterType DiscountPriceType{};
    float Rate{};  // multiplies the price
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("time", self.Time), v("discountPriceType", self.DiscountPriceType);
        v("rate", self.Rate);
    }
};

struct DiscountPriceCfgData : MapTable<DiscountPriceCfgItem> {};

struct BlackMarketGoodsItem : Row<BlackMarketGoodsItem> {
    std::int32_t Id{};
    ::Dorrik::ResType ResType{};  // what is sold
    std::int32_t ResAmount{};
    ::Dorrik::ResType PriceType{};  // what is paid
    std::int32_t Price{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("resType", self.ResType), v("resAmount", self.ResAmount), v("priceType", self.PriceType);
        v("price", self.Price);
    }
};

struct BlackMarketGoodsCfgData : MapTable<BlackMarketGoodsItem> {};

struct LuckyGoodsCfgItem : Row<LuckyGoodsCfgItem> {
    std::int32_t Id{};
    ResAmount Res;
    std::int32_t Weight{};
    std::int32_t Order{};
    std::int32_t Sequence{};
    std::int32_t Group{};  // 0 for all groups
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("res", self.Res), v("weight", self.Weight), v("order", self.Order), v("sequence", self.Sequence);
        v("group", self.Group);
    }
};

struct LuckyGoodsCfgData : ListTable<LuckyGoodsCfgItem> {};

struct StoreGiveCfgItem : Row<StoreGiveCfgItem> {
    std::int32_t Id{};
    std::string ResId;  // "IAP_1" for a pack, "Ticket_1" for goods of the ticket store
    std::int32_t Amount{};
    ResAmount Price;
    std::int32_t Limit{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("ResId", self.ResId), v("Amount", self.Amount), v("price", self.Price), v("limit", self.Limit);
    }
};

struct StoreGiveCfgData : IdTable<StoreGiveCfgItem> {};

struct DailyOfferCfgItem : Row<DailyOfferCfgItem> {
    std::int32_t Id{};
    std::int32_t Weight{};
    ResAmount Rwd;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("weight", self.Weight), v("rwd", self.Rwd); }
};

struct DailyOfferCfgData : MapTable<DailyOfferCfgItem> {};

}  // namespace Dorrik
