// Officers and their promotion.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/ArmyType.hpp"

namespace Dorrik {

struct OfficerCfgItem : Row<OfficerCfgItem> {
    std::int32_t Id{};
    std::string DebugName;   // for designers
    std::int32_t Quality{};  // from 3 to 5
    ArmyType SuitArmyType{};
    std::int32_t RetireExploit{};
    std::string SuitTypeName;
    std::vector<std::int32_t> SuitTroop;  // UnitVariety values up to 99, arms types from 100; only the first counts
    std::vector<AttributeAddition> AdditionList;
    std::string SkillName;
    std::int32_t SkillId{};                      // in the table of officer skills
    std::vector<std::int32_t> CooperateSkillId;  // there too
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("suitArmyType", self.SuitArmyType);
        v("retireExploit", self.RetireExploit), v("suitTypeName", self.SuitTypeName), v("suitTroop", self.SuitTroop);
        v("additionList", self.AdditionList), v("skillName", self.SkillName), v("skillId", self.SkillId);
        v("cooperateSkillId", self.CooperateSkillId);
    }
};

struct OfficerCfgData : MapTable<OfficerCfgItem> {};

struct OfficerPromoteCfgItem : Row<OfficerPromoteCfgItem> {
    std::int32_t Id{};      // the rank
    std::string DebugName;  // for designers
    float AddPercent{};
    std::int32_t NeedAmt{};  // officers that it takes
    std::int32_t NeedQuality{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("addPercent", self.AddPercent), v("needAmt", self.NeedAmt);
        v("needQuality", self.NeedQuality);
    }
};

struct OfficerPromoteCfgData : MapTable<OfficerPromoteCfgItem> {};

}  // namespace Dorrik
