// The classes by which players filter troops.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "enums/UnitFilterType.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct ArmsEstablishmentCfgItem : Row<ArmsEstablishmentCfgItem> {
    UnitFilterType Type{};
    std::vector<std::int32_t> ArmsTypes;  // see ArmsBattleAttr
    UnitVariety Variety{};
    std::int32_t Population{};
    static void Members(auto& self, auto&& v) {
        v("type", self.Type), v("armsTypes", self.ArmsTypes), v("variety", self.Variety), v("population", self.Population);
    }

    // The arms types and the classes of each UnitVariety, of all rows that were ever read.
    static inline platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> SuitFilterTroops;
    static inline platform::OrderedMap<std::int32_t, std::vector<UnitFilterType>> SuitFilterTroopsType;

    void PostInit();
};

// None for what belongs to no class. Troop types count by their arms type in the installed configuration.
struct ArmsEstablishmentCfgData : MapTable<ArmsEstablishmentCfgItem, &ArmsEstablishmentCfgItem::Type> {
    UnitFilterType GetUnitFilterTypeByArmsType(std::int32_t armsType) const;
    UnitFilterType GetUnitFilterTypeByTypeId(std::int32_t typeId) const;
    static UnitVariety GetTroopVarietyByArmsType(std::int32_t armsType);
    static UnitVariety GetTroopVarietyByArmsType(UnitFilterType armsType);
    static UnitVariety GetTroopVarietyByTypeId(std::int32_t typeId);
};

}  // namespace Dorrik
