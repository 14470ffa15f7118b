// Coats of troops: where they come from, what they cost and add.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/ArmsCoatTimeLimitType.hpp"

namespace Dorrik {

struct ArmsCoatCfgItem : Row<ArmsCoatCfgItem> {
    std::int32_t Id{};
    std::int32_t Category{};  // 1 for sale, 3 of a season, 6 of an activity
    std::string GainWay;      // "ArmsCoatLotteryObtain", "BattlePassObtain_7" with a season, or something else
    std::int32_t Quality{};
    std::string MatName;  // the material that paints it
    std::int32_t Suit{};  // the troop type that wears it
    bool Open{};
    std::vector<AttributeAddition> AttrAddition;
    std::vector<ArmsCoatTimeLimitType> TimeTypes;
    std::string PriceType;               // a resource id
    std::vector<std::int32_t> PriceArr;  // by ArmsCoatTimeLimitType, from 1
    std::int32_t Weight{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("category", self.Category), v("gainWay", self.GainWay), v("quality", self.Quality);
        v("matName", self.MatName), v("suit", self.Suit), v("open", self.Open), v("attrAddition", self.AttrAddition);
        v("timeTypes", self.TimeTypes), v("priceType", self.PriceType), v("priceArr", self.PriceArr), v("weight", self.Weight);
    }
};

struct ArmsCoatCfgData : MapTable<ArmsCoatCfgItem> {};

}  // namespace Dorrik
