/*
 * Groups the unit rows of a battle by template, so that a whole group is found at once, and finds
 * the power needed in a region by searching the rows.
 */
#include "config/military/unit_templates.hpp"

#include "config/core/row_search.hpp"

namespace Dorrik {

bool BattleUnitTemplateCfgData::GetTemplateList(std::int32_t templateId,
                                                const std::vector<BattleUnitTemplateCfgItem*>*& result) const {
    const auto found = _templateMap.find(templateId);
    result = found == _templateMap.end() ? nullptr : &found->second;
    return result;
}

void BattleUnitTemplateCfgData::SerializeUnionMap() {
    for (BattleUnitTemplateCfgItem* unit : DataList()) _templateMap[unit->Template].push_back(unit);
}

std::int32_t NpcRegionPowerCfgData::GetRegionPower(std::int32_t regionType, std::int32_t level) const {
    const NpcRegionPowerCfgItem* const region = FirstRow(DataList(), [&](const NpcRegionPowerCfgItem& row) {
        // Both ends count: a row for levels 3 to 5 matches 3, 4 and 5.
        return row.TargetType == regionType && row.MinLevel <= level && level <= row.MaxLevel;
    });
    return region ? region->NeedPower : 0;
}

}  // namespace Dorrik
