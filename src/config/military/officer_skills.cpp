/*
 * Links skills to their effects and officers, and works out whom an effect suits, how it runs in
 * time and how strong it is. PostInit derives SuitAll, TimeType and Cooldown from the row alone,
 * and SuitType and the time checks read these fields, so they count only once it has run.
 * PostResolve takes its pointers from the tables passed in, while Effects() asks the installed
 * configuration and keeps the answer in the row.
 */
#include "config/military/officer_skills.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/item_at.hpp"
#include "config/core/row_search.hpp"
#include "config/core/unit_attributes.hpp"
#include "config/military/officers.hpp"

namespace Dorrik {

namespace {

bool IsBetween(CFCondition condition, CFCondition first, CFCondition last) { return first <= condition && condition <= last; }

}  // namespace

void OfficerSkillCfgItem::PostResolve(const Tables& tables) {
    Effect_Ref = FindRows(tables.OfficerSkillEffectCfgData, Effect);
    UnionOfficer_Ref = FindRows(tables.OfficerCfgData, UnionOfficer);
}

const std::vector<OfficerSkillEffectCfgItem*>& OfficerSkillCfgItem::Effects() const {
    if (_effects) return *_effects;
    const OfficerSkillEffectCfgData& table = *CfgProvider::Installed().OfficerSkillEffectCfgData;
    std::vector<OfficerSkillEffectCfgItem*> effects;
    for (const std::int32_t id : Effect) effects.push_back(table.GetOrDefault(id));
    return _effects.emplace(std::move(effects));
}

std::vector<OfficerSkillCfgItem*> OfficerSkillCfgData::GetOfficerUnionSkills(std::int32_t officerCfgId) const {
    return AllRows(DataList(), [&](const OfficerSkillCfgItem& skill) { return Contains(skill.UnionOfficer, officerCfgId); });
}

void OfficerSkillEffectCfgItem::PostInit() {
    // A 0 beside other entries doesn't open the effect to all: {0} does, {0, 3} doesn't.
    SuitAll = ArmsIdList.empty() || (ArmsIdList.size() == 1 && ArmsIdList[0] == 0);
    // Duration goes before the trigger, so an effect that starts on an attack but lasts 5 is
    // Timed, not Moment.
    TimeType = Duration >= 1                    ? EffectTimeType::Timed
               : IsMomentConditionType(Trigger) ? EffectTimeType::Moment
                                                : EffectTimeType::Enduring;
    Cooldown = std::ranges::count(AdditionList, AttrAddIdAlias::潜艇预警范围, &AttributeAddition::Id) > 0 ? 300 : 0;
}

bool OfficerSkillEffectCfgItem::SuitType(std::int32_t variety, std::int32_t armsType, std::int32_t typeId) const {
    return SuitAll || Contains(ArmsIdList, variety) || Contains(ArmsIdList, armsType) || Contains(ArmsIdList, typeId);
}

float OfficerSkillEffectCfgItem::GetEffectValue(std::int32_t lev, std::int32_t idx) const {
    const AttributeAddition& addition = ItemAt(AdditionList, idx);
    // The level counts in full: base 5 and 2 per level give 11 at level 3, and level 0 leaves the
    // base.
    return addition.BaseAttr + addition.AddAttr * static_cast<float>(lev);
}
AttrAddId OfficerSkillEffectCfgItem::GetAttrAddId(std::int32_t idx) const { return ItemAt(AdditionList, idx).Id; }

bool OfficerSkillEffectCfgItem::IsAttackerCondition(CFCondition condition) {
    using enum CFCondition;
    // The ranges include both ends and rely on the numeric order of the enumerators. The three
    // condition checks share no value.
    return IsBetween(condition, CF_0002, CF_0023) || IsBetween(condition, CF_0065, CF_0066);
}
bool OfficerSkillEffectCfgItem::IsBeAttackerCondition(CFCondition condition) {
    using enum CFCondition;
    return IsBetween(condition, CF_0024, CF_0046) || condition == CF_0068;
}
bool OfficerSkillEffectCfgItem::IsEnduringCondition(CFCondition condition) {
    using enum CFCondition;
    return IsBetween(condition, CF_0047, CF_0064) || condition == CF_0067 || IsBetween(condition, CF_0069, CF_0072);
}

}  // namespace Dorrik
