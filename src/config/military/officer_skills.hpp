// The skills of officers, and what these do in a battle.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/CFCondition.hpp"
#include "enums/SkillAttrAddId.hpp"

namespace Dorrik {

struct OfficerCfgItem;
struct OfficerSkillEffectCfgItem;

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

    std::int32_t SkillGroupId = 0;
    std::vector<OfficerSkillEffectCfgItem*> Effect_Ref;
    std::vector<OfficerCfgItem*> UnionOfficer_Ref;

    void PostInit() { SkillGroupId = Id / 10; }
    void PostResolve(const Tables& tables);

    // One for each entry of Effect, null for an unknown one. Keeps those of the table set that was installed when it was first
    // asked, which needs the table of effects.
    const std::vector<OfficerSkillEffectCfgItem*>& Effects() const;

private:
    mutable std::optional<std::vector<OfficerSkillEffectCfgItem*>> _effects;
};

struct OfficerSkillCfgData : MapTable<OfficerSkillCfgItem> {
    // The skills that need this officer among others.
    std::vector<OfficerSkillCfgItem*> GetOfficerUnionSkills(std::int32_t officerCfgId) const;
    // Whether they are of one group.
    static constexpr bool IsSeriesSKill(std::int32_t skill1, std::int32_t skill2) { return skill1 / 10 == skill2 / 10; }
};

struct OfficerSkillEffectCfgItem : Row<OfficerSkillEffectCfgItem> {
    std::int32_t Id{};
    std::string DebugName;  // for designers
    CFCondition Trigger{};
    // UnitVariety values, arms types (from 101) and troop types (above 1000); empty or 0 alone for all.
    std::vector<std::int32_t> ArmsIdList;
    std::vector<AttributeAddition> AdditionList;
    std::int32_t Duration{};  // 0 or less for an effect without one
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("trigger", self.Trigger), v("armsIdList", self.ArmsIdList);
        v("additionList", self.AdditionList), v("duration", self.Duration);
    }

    enum class EffectTimeType : std::int32_t { Enduring, Timed, Moment };

    bool SuitAll = false;
    EffectTimeType TimeType{};
    float Cooldown = 0;
    void PostInit();

    bool IsTimedType() const { return TimeType == EffectTimeType::Timed; }
    bool IsEnduringType() const { return TimeType == EffectTimeType::Enduring; }
    bool IsMomentType() const { return TimeType == EffectTimeType::Moment; }

    // Any of the three will do.
    bool SuitType(std::int32_t variety, std::int32_t armsType, std::int32_t typeId) const;
    // Of a bonus, from 0. An IndexOutOfRangeError beyond the last.
    float GetEffectValue(std::int32_t lev, std::int32_t idx) const;
    AttrAddId GetAttrAddId(std::int32_t idx) const;

    // An effect begins when its unit attacks or is attacked, which are moments, or holds as long as something lasts. CF_0001 and
    // CF_0073 are neither.
    static bool IsAttackerCondition(CFCondition condition);
    static bool IsBeAttackerCondition(CFCondition condition);
    static bool IsEnduringCondition(CFCondition condition);
    static bool IsMomentConditionType(CFCondition condition) {
        return IsAttackerCondition(condition) || IsBeAttackerCondition(condition);
    }
};

struct OfficerSkillEffectCfgData : MapTable<OfficerSkillEffectCfgItem> {
    // The bonus that acts on enemies.
    static constexpr SkillAttrAddId EffectToOtherAttrAddId = SkillAttrAddId::ID_334;
    // Whether none of these bonuses acts on enemies.
    static constexpr bool IsActiveEffect(SkillAttrAddId attrAddId) {
        return (static_cast<std::int64_t>(attrAddId) & static_cast<std::int64_t>(EffectToOtherAttrAddId)) == 0;
    }
};

}  // namespace Dorrik
