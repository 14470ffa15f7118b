// What troops gain by fighting and by their level, and how the exhibition shows them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/AttrAddId.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct ArmsRankExpCfgItem : Row<ArmsRankExpCfgItem> {
    std::int32_t Grade{};
    float KillRate{};  // killed enemies for each soldier at the beginning; the grade starts here
    static void Members(auto& self, auto&& v) { v("grade", self.Grade), v("killRate", self.KillRate); }
};

struct ArmsRankExpCfgData : MapTable<ArmsRankExpCfgItem, &ArmsRankExpCfgItem::Grade> {};

struct ArmsRankAddition : Row<ArmsRankAddition> {
    AttrAddId AttrId{};
    float Addition{};
    static void Members(auto& self, auto&& v) { v("attrId", self.AttrId), v("addition", self.Addition); }
};

struct ArmsRankAdditionCfgItem : Row<ArmsRankAdditionCfgItem> {
    std::int32_t ArmsType{};                     // see ArmsBattleAttr
    std::vector<ArmsRankAddition> AdditionList;  // by grade, from 1
    static void Members(auto& self, auto&& v) { v("armsType", self.ArmsType), v("additionList", self.AdditionList); }
};

struct ArmsRankAdditionCfgData : MapTable<ArmsRankAdditionCfgItem, &ArmsRankAdditionCfgItem::ArmsType> {};

struct ArmsLevelExtraAddCfgItem : Row<ArmsLevelExtraAddCfgItem> {
    std::int32_t Level{};
    platform::OrderedMap<std::string, float> AttrMap;  // by arms type and bonus: "101@309"
    static void Members(auto& self, auto&& v) { v("level", self.Level), v("attrMap", self.AttrMap); }
};

struct ArmsLevelExtraAddCfgData : MapTable<ArmsLevelExtraAddCfgItem, &ArmsLevelExtraAddCfgItem::Level> {};

// Where a model stands.
struct ArmsExhibitionCfgItem : Row<ArmsExhibitionCfgItem> {
    std::int32_t Id{};
    platform::Vec3 Position;
    platform::Vec3 Angle;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("position", self.Position), v("angle", self.Angle); }
};

struct ArmsExhibitionCfgData : MapTable<ArmsExhibitionCfgItem> {};

}  // namespace Dorrik
