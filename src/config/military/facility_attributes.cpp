/*
 * Prepares the combat attributes of facilities and looks them up by type and level. Each row turns
 * its configured map into Attr and its weapons, and the table then sums up each type over its
 * levels. That summary reads Attr, so the rows have to be prepared before the table.
 */
#include "config/military/facility_attributes.hpp"

#include <algorithm>

namespace Dorrik {

void FacilityBattleAttr::PostInit() {
    Attr = ConfiguredAttributes(AttrMap);
    Attr.Verify();
    // This reads Attr, so it has to come after Attr is filled.
    _weapons = DefaultWeaponsOf(Attr);
}

bool FacilityBattleAttr::IsSuitable(const std::vector<std::int32_t>& cfgSuitList) const {
    // Numbers above 1000 are compared with Id, others with Variety: {3, 1205} suits a facility of
    // variety 3 or of id 1205. An empty list suits none.
    return std::ranges::any_of(
        cfgSuitList, [this](std::int32_t suit) { return suit == (suit > 1000 ? Id : static_cast<std::int32_t>(Variety)); });
}

void FacilityBattleAttrCfgData::PostInit() {
    for (const FacilityBattleAttr* row : DataList()) {
        Type& type = _types[row->Id];
        // The old MaxLevel is read before the entry is overwritten. Levels 1, 3, 2 give 3, while
        // tag and variety come from the row of level 2.
        type = {std::max(type.MaxLevel, row->Level), row->Attr.UnitTag(), row->Variety};
    }
}

FacilityBattleAttrCfgData::Type FacilityBattleAttrCfgData::TypeOf(std::int32_t unitTypeId) const {
    const auto found = _types.find(unitTypeId);
    return found == _types.end() ? Type() : found->second;
}

AttrWrapper* FacilityBattleAttrCfgData::GetAttrWrapper(std::int32_t unitTypeId, std::int32_t level) const {
    FacilityBattleAttr* row = Get(unitTypeId, level);
    return row ? &row->Attr : nullptr;
}
const DefaultWeapons* FacilityBattleAttrCfgData::GetDefaultWeapons(std::int32_t id, std::int32_t level) const {
    const FacilityBattleAttr* row = Get(id, level);
    return row ? &row->GetDefaultWeapons() : nullptr;
}
std::int32_t FacilityBattleAttrCfgData::GetKillProvideScore(std::int32_t unitTypeId, std::int32_t level) const {
    const FacilityBattleAttr* row = Get(unitTypeId, level);
    return row ? row->KillProvideScore : 0;
}
std::int32_t FacilityBattleAttrCfgData::GetKillProvidePopu(std::int32_t unitTypeId, std::int32_t level) const {
    const FacilityBattleAttr* row = Get(unitTypeId, level);
    return row ? row->KillProvidePopu : 0;
}

}  // namespace Dorrik
