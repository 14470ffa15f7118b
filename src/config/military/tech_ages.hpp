// The ages of technology, with their price and what they add to production.
#pragma once

#include <cstdint>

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
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("age", self.Age), v("needLevel", self.NeedLevel), v("needMoney", self.NeedMoney);
        v("needSteel", self.NeedSteel), v("needOil", self.NeedOil), v("moneyProduceRate", self.MoneyProduceRate);
        v("steelProduceRate", self.SteelProduceRate), v("oilProduceRate", self.OilProduceRate);
    }
};

struct TechAgeCfgData : MapTable<TechAgeItem> {};

}  // namespace Dorrik
