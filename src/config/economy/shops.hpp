// The quartermaster, the black market and other shops, with their discounts.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/QuartermasterType.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct IAPCfgItem;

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

// What the quartermaster offers grows with the player's regular score. Goods are drawn by weight, and can come more than once.
struct QuartermasterCfgData : MapTable<QuartermasterCfgItem> {
    using Goods = std::vector<QuartermasterCfgItem*>;

    std::vector<std::int32_t> UnlockLimitsStage;  // the scores from which there is more, ascending

    // The last stage that the score reaches; -1 where it reaches none. For the draws that is an IndexOutOfRangeError.
    std::int32_t GetUnlockStage(std::int32_t regularScore) const;
    // All but drawings, for diamonds or for anything else.
    Goods GetRandomList(QuartermasterType quartermasterType, bool useDiamond, std::int32_t chooseCnt,
                        std::int32_t regularScore) const;
    // Drawings, and nothing of any other type.
    Goods GetRandomList(QuartermasterType quartermasterType, std::int32_t chooseCnt, std::int32_t regularScore) const;
    // Those with a discount, among the given goods.
    Goods GetDiscountRandomList(const Goods& list, std::int32_t chooseCnt) const;

    void PostInit();

private:
    template <class Matches>
    Goods Draw(std::int32_t chooseCnt, std::int32_t regularScore, Matches matches) const;
};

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

struct DiscountPriceCfgData : MapTable<DiscountPriceCfgItem> {
    // In the installed configuration. Of several discounts at a time the last counts; 1 without any.
    float GetDiscountRate(std::int64_t unix, platform::TimeZone timeZone, QuartermasterType quartermasterType) const;
    // Of several the first.
    DiscountPriceCfgItem* GetFirstDiscountOrDefault(std::int64_t unix, platform::TimeZone timeZone, QuartermasterType type) const;
};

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

struct BlackMarketGoodsCfgData : MapTable<BlackMarketGoodsItem> {
    // All are equally likely, and can come more than once.
    std::vector<BlackMarketGoodsItem*> GetRandomGoods(std::int32_t count) const;
};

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

    // The chance in each group that has it.
    platform::OrderedMap<std::int32_t, float> Probabilities;
    float GetProbability(std::int32_t groupIndex) const;
};

struct LuckyGoodsCfgData : ListTable<LuckyGoodsCfgItem> {
    using Goods = std::vector<LuckyGoodsCfgItem*>;

    // The goods of each group and their weights. The goods of all groups come after its own.
    platform::OrderedMap<std::int32_t, std::pair<Goods, std::vector<float>>> CategoryProbList;
    std::int32_t GroupCnt = 0;

    // Null and none for an unknown group.
    const Goods* GetGroupList(std::int32_t groupIndex) const;
    // Drawn by weight; each can come more than once.
    std::optional<Goods> GetRandomList(std::int32_t groupIndex, std::int32_t chooseCnt) const;

    void PostInit();
};

struct StoreGiveCfgItem : Row<StoreGiveCfgItem> {
    std::int32_t Id{};
    std::string ResId;  // "IAP_1" for a pack, "Ticket_1" for goods of the ticket store
    std::int32_t Amount{};
    ResAmount Price;
    std::int32_t Limit{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("ResId", self.ResId), v("Amount", self.Amount), v("price", self.Price), v("limit", self.Limit);
    }

    bool IsIap = false;
    bool IsTicketGoods = false;
    std::int32_t ProductId = 0;  // the number in ResId
    std::int32_t IapProductId() const { return ProductId; }
    std::int32_t TicketProductId() const { return ProductId; }
    // The pack of that id, as it was installed when it was first found. Null where there is none.
    ::Dorrik::IAPCfgItem* IAPCfgItem() const;

    void PostInit();

private:
    mutable ::Dorrik::IAPCfgItem* _iapCfgItem = nullptr;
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
