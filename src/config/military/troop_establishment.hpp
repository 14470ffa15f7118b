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
};

struct ArmsEstablishmentCfgData : MapTable<ArmsEstablishmentCfgItem, &ArmsEstablishmentCfgItem::Type> {};

}  // namespace Dorrik
