/*
 * Sorts arms types into filter classes and varieties. The filter class comes from a scan of the
 * table's own rows, while the variety comes from static maps that PostInit of each row fills, so
 * those lookups need no table but return None until rows were read. Troop types are first turned
 * into their arms type.
 */
#include "config/military/troop_establishment.hpp"

#include "config/core/row_search.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

namespace {

// The first variety with this in its list.
template <class T>
UnitVariety VarietyWith(const platform::OrderedMap<std::int32_t, std::vector<T>>& lists, T value) {
    for (const auto& [variety, list] : lists)
        if (Contains(list, value)) return static_cast<UnitVariety>(variety);
    return UnitVariety::None;
}

}  // namespace

void ArmsEstablishmentCfgItem::PostInit() {
    const auto variety = static_cast<std::int32_t>(Variety);
    std::vector<std::int32_t>& arms = SuitFilterTroops[variety];
    // Appends without clearing, so rows read again repeat their entries; lookups stop at the first
    // match, and repeats do not change the result.
    arms.insert(arms.end(), ArmsTypes.begin(), ArmsTypes.end());
    SuitFilterTroopsType[variety].push_back(Type);
}

UnitFilterType ArmsEstablishmentCfgData::GetUnitFilterTypeByArmsType(std::int32_t armsType) const {
    // If several rows list the same arms type, the first in the table decides.
    for (const ArmsEstablishmentCfgItem* row : DataList())
        if (Contains(row->ArmsTypes, armsType)) return row->Type;
    return UnitFilterType::None;
}
UnitFilterType ArmsEstablishmentCfgData::GetUnitFilterTypeByTypeId(std::int32_t typeId) const {
    return GetUnitFilterTypeByArmsType(UnitType::GetUnitSubType(typeId));
}

UnitVariety ArmsEstablishmentCfgData::GetTroopVarietyByArmsType(std::int32_t armsType) {
    return VarietyWith(ArmsEstablishmentCfgItem::SuitFilterTroops, armsType);
}
UnitVariety ArmsEstablishmentCfgData::GetTroopVarietyByArmsType(UnitFilterType armsType) {
    return VarietyWith(ArmsEstablishmentCfgItem::SuitFilterTroopsType, armsType);
}
UnitVariety ArmsEstablishmentCfgData::GetTroopVarietyByTypeId(std::int32_t typeId) {
    return GetTroopVarietyByArmsType(UnitType::GetUnitSubType(typeId));
}

}  // namespace Dorrik
