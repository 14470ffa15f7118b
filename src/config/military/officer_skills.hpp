// The skills of officers, and what these do in a battle.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/CFCondition.hpp"

namespace Dorrik {

struct OfficerSkillCfgItem : Row<OfficerSkillCfgItem> {
    std::int32_t Id{};      // skills of one group differ in the last digit only
    std::string DebugName;  // for designers
    std::int32_t Quality{};
    std::vector<std::int32_t> Effect;        // rows of the table of effects
    std::vector<std::int32_t> UnionOfficer;  // officers who must be there together
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("effect", self.Effect);
        v("unionOfficer", self.UnionOfficer);
    }
};

struct OfficerSkillCfgData : MapTable<OfficerSkillCfgItem> {};

struct OfficerSkillEffectCfgItem : Row<OfficerSkillEffectCfgItem> {
    std::int32_t Id{};
    std::string DebugName;  // for designers
    CFCondition Trigger{};
    std::vector<std::int32_t>
        ArmsIdList;  // UnitVariety values, arms types (from 101) and troop types (above 1000); empty or 0 alone for all
    std::vector<AttributeAddition> AdditionList;
    std::int32_t Duration{};  // 0 or less for an effect without one
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("trigger", self.Trigger), v("armsIdList", self.ArmsIdList);
        v("additionList", self.AdditionList), v("duration", self.Duration);
    }
};

struct OfficerSkillEffectCfgData : MapTable<OfficerSkillEffectCfgItem> {};

}  // namespace Dorrik
