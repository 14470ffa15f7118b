// The combat attributes of troop types, and what each type can do.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/AttrID.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct ArmsBattleAttr : Row<ArmsBattleAttr> {
    std::int32_t Id{};  // a troop type
    std::string DebugName;
    std::int32_t ArmsType{};  // the group of troop types, from 101 to 1000
    std::string ArmsTypeName;
    UnitVariety Variety{};
    platform::OrderedMap<AttrID, float> AttrMap;
    std::vector<std::int32_t> Cmds;           // bit numbers of UnitSpecCmd
    std::vector<std::int32_t> EnterTypeList;  // bit numbers too
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("armsType", self.ArmsType), v("armsTypeName", self.ArmsTypeName);
        v("variety", self.Variety), v("attrMap", self.AttrMap), v("cmds", self.Cmds), v("enterTypeList", self.EnterTypeList);
    }
};

struct ArmsBattleAttrCfgData : MapTable<ArmsBattleAttr> {};

}  // namespace Dorrik
