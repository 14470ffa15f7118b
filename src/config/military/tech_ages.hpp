// The ages of technology, with their price and what they add to production.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"

namespace Dorrik {

struct TechAgeItem : Row<TechAgeItem> {
    std::int32_t Id{};
    std::int32_t Age{};
    std::int32_t NeedLevel{};
    std::int32_t NeedMoney{};
    std::int32_t NeedSteel{};
    std::int32_t NeedOil{};
    float MoneyProduceRate{};
    float SteelProduceRate{};
    float OilProduceRate{};

    std::vector<ResAmount> UpgradeHqTechRes;  // the price: money, steel and oil, without what costs nothing

    TechAgeItem() = default;
    TechAgeItem(std::int32_t age, float moneyProduceRate, float steelProduceRate, float oilProduceRate);

    // The price with all three of them.
    platform::OrderedMap<std::string, std::int32_t> GetNeedRes() const;
    // The rate for a facility by its unit type; 1 for what produces none of the three.
    float GetTechAdd(std::int32_t typeId) const;
    // How far the age and its rates are above another's. The result has no id and no price.
    TechAgeItem operator-(const TechAgeItem& other) const;

    void PostInit();
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("age", self.Age), v("needLevel", self.NeedLevel), v("needMoney", self.NeedMoney);
        v("needSteel", self.NeedSteel), v("needOil", self.NeedOil), v("moneyProduceRate", self.MoneyProduceRate);
        v("steelProduceRate", self.SteelProduceRate), v("oilProduceRate", self.OilProduceRate);
    }
};

// It has one row at least.
struct TechAgeCfgData : MapTable<TechAgeItem> {
    std::int32_t MaxTech = 0;  // the highest id

    std::int32_t MaxId() const { return MaxTech; }
    // Null where there is none.
    TechAgeItem* GetTechAgeItem(std::int32_t id) const { return GetOrDefault(id); }
    // The first with this rate, but for rounding, of money, steel or oil; else 0.
    std::int32_t GetTechId(ResType addResType, float addRate) const;

    void PostInit();
};

}  // namespace Dorrik
