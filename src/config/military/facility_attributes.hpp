// The combat attributes of facilities by level.
#pragma once

#include <cstdint>
#include <string>

#include "config/core/table.hpp"
#include "enums/AttrID.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct FacilityBattleAttr : Row<FacilityBattleAttr> {
    std::int32_t Id{};      // a facility type
    std::string DebugName;  // for designers
    std::int32_t Level{};
    UnitVariety Variety{};
    platform::OrderedMap<AttrID, float> AttrMap;
    std::int32_t KillProvideScore{};  // for whoever destroys it
    std::int32_t KillProvidePopu{};   // likewise
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("level", self.Level), v("variety", self.Variety);
        v("attrMap", self.AttrMap), v("killProvideScore", self.KillProvideScore), v("killProvidePopu", self.KillProvidePopu);
    }
};

struct FacilityBattleAttrCfgData : UnionTable<FacilityBattleAttr, &FacilityBattleAttr::Id, &FacilityBattleAttr::Level> {};

}  // namespace Dorrik
