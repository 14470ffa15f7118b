/*
 * Prepares the price list of an age and the highest id of the table in the PostInit steps, and
 * answers questions about production rates. The price exists in two forms: GetNeedRes builds a map
 * of all three amounts on each call, while UpgradeHqTechRes holds just the positive ones.
 * GetTechAdd goes from a facility to a rate, GetTechId from a rate back to an id.
 */
#include "config/military/tech_ages.hpp"

#include <algorithm>

#include "config/core/row_search.hpp"
#include "config/military/unit_types.hpp"
#include "platform/basics/approximately.hpp"

namespace Dorrik {

TechAgeItem::TechAgeItem(std::int32_t age, float moneyProduceRate, float steelProduceRate, float oilProduceRate)
    : Age(age), MoneyProduceRate(moneyProduceRate), SteelProduceRate(steelProduceRate), OilProduceRate(oilProduceRate) {}

platform::OrderedMap<std::string, std::int32_t> TechAgeItem::GetNeedRes() const {
    return {{"money", NeedMoney}, {"steel", NeedSteel}, {"oil", NeedOil}};
}

float TechAgeItem::GetTechAdd(std::int32_t typeId) const {
    switch (typeId) {
        case UnitType::MilitaryOffice: return MoneyProduceRate;
        case UnitType::SteelMill: return SteelProduceRate;
        case UnitType::OilRefinery: return OilProduceRate;
        default: return 1;
    }
}

TechAgeItem TechAgeItem::operator-(const TechAgeItem& other) const {
    return {Age - other.Age, MoneyProduceRate - other.MoneyProduceRate, SteelProduceRate - other.SteelProduceRate,
            OilProduceRate - other.OilProduceRate};
}

// Appends in the order money, steel, oil: amounts of 500, 0 and 20 give two entries, money 500 and
// oil 20.
void TechAgeItem::PostInit() {
    for (const auto& [type, amount] :
         {std::pair(ResType::money, NeedMoney), {ResType::steel, NeedSteel}, {ResType::oil, NeedOil}})
        if (amount > 0) UpgradeHqTechRes.emplace_back(type, amount);
}

std::int32_t TechAgeCfgData::GetTechId(ResType addResType, float addRate) const {
    // A pointer to member picks the column once, so one search serves all three resources; null
    // marks any other resource.
    float TechAgeItem::*const rate = addResType == ResType::money   ? &TechAgeItem::MoneyProduceRate
                                     : addResType == ResType::steel ? &TechAgeItem::SteelProduceRate
                                     : addResType == ResType::oil   ? &TechAgeItem::OilProduceRate
                                                                    : nullptr;
    if (!rate) return 0;
    const TechAgeItem* const age =
        FirstRow(DataList(), [&](const TechAgeItem& row) { return platform::Approximately(row.*rate, addRate); });
    return age ? age->Id : 0;
}

void TechAgeCfgData::PostInit() {
    // Must come before the next line, which reads the first row.
    if (DataList().empty()) throw TableError("There are no ages of technology.");
    MaxTech = Highest(DataList(), &TechAgeItem::Id, DataList()[0]->Id);
}

}  // namespace Dorrik
