/*
 * Answers questions about what a player brings into a battle. Weapons come from two sources, the
 * player's own choice for a slot first and the configured default second. Officer skills go
 * through one checked lookup that turns an absent skill into an empty one. The JSON texts are
 * built on first request and kept, so the lists must be complete before either text is asked for.
 */
#include "records/battle_loadout.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

// Null for arms without a row.
const ArmsBattleAttr* AttributesOf(std::int32_t armsId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetArmsBattleAttr(armsId);
}

}  // namespace

std::optional<std::int32_t> ArmsInfo::OwnWeapon(std::int32_t slotId) const {
    if (!_weapon) return std::nullopt;
    const auto found = _weapon->find(slotId);
    return found == _weapon->end() ? std::nullopt : std::optional(found->second);
}

std::int32_t ArmsInfo::GetSlotWeaponId(std::int32_t armsId, std::int32_t slotId) const {
    // The row is read only for a slot without its own weapon, so arms without a row work as long
    // as their own weapons suffice.
    const auto own = OwnWeapon(slotId);
    return own ? *own : NeedRow(AttributesOf(armsId)).GetSlotDefaultWeaponId(slotId);
}

void ArmsInfo::SetSlotWeaponId(std::int32_t slotId, std::int32_t weaponId) {
    // The slot number is not checked: a weapon in slot 4 is stored, but GetAllSlotWeapon stops
    // after slot 3.
    if (!_weapon) _weapon.emplace();
    (*_weapon)[slotId] = weaponId;
}

platform::OrderedMap<std::int32_t, std::int32_t> ArmsInfo::GetAllSlotWeapon(std::int32_t armsId) const {
    platform::OrderedMap<std::int32_t, std::int32_t> weapons;
    for (std::int32_t slot = 0; slot < MaxSlotCount; ++slot) weapons[slot] = GetSlotWeaponId(armsId, slot);
    return weapons;
}

std::int32_t ArmsInfo::FindSlotByWeaponId(std::int32_t armsId, std::int32_t weaponId) const {
    const ArmsBattleAttr* const attributes = AttributesOf(armsId);
    // The lowest matching slot wins. The row is needed once a slot's own weapon fails to match,
    // even if a later slot would.
    for (std::int32_t slot = 0; slot < MaxSlotCount; ++slot)
        if (OwnWeapon(slot) == weaponId || NeedRow(attributes).GetSlotDefaultWeaponId(slot) == weaponId) return slot;
    return -1;
}

std::string OfficerInfo::ResId() const { return "JG_" + std::to_string(CfgId) + "_" + std::to_string(Id); }

SkillInfo OfficerInfo::SkillIn(std::int32_t slotIndex) const {
    if (slotIndex < 0) throw platform::ArgumentOutOfRangeError("slotIndex", slotIndex);
    if (!IsSkillSlotUnlocked(slotIndex)) return {};
    const auto& skill = (*Skill)[static_cast<std::size_t>(slotIndex)];
    return skill ? *skill : SkillInfo();
}

bool OfficerInfo::AnySKillUpgrade() const {
    return Skill && std::ranges::any_of(*Skill, [](const auto& skill) { return skill && skill->Level > 0; });
}

const std::string& BattlePlayerInfo::UnlockedArmsJson() {
    if (!_unlockedArmsJson) _unlockedArmsJson = platform::ToJson(UnlockedArms);
    return *_unlockedArmsJson;
}

const std::string& BattlePlayerInfo::OfficerInfosJson() {
    if (!_officerInfosJson) _officerInfosJson = platform::ToJson(OfficerInfos);
    return *_officerInfosJson;
}

}  // namespace Dorrik
