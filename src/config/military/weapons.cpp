/*
 * Completes the weapon rows after reading and looks up weapons and the worth of their levels. Attr
 * comes from the row alone in PostInit, but Variety and ArmorType need the troop table and wait
 * for PostResolve. GetWeapons and GetNormalWeapons both filter or group by that Variety, so they
 * must not be called before it is set. Display colours and the lists of normal weapons are worked
 * out at the first request and then kept.
 */
#include "config/military/weapons.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/display_colors.hpp"
#include "config/core/repository.hpp"
#include "config/core/row_search.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"

namespace Dorrik {

void Weapon::PostInit() { Attr = ConfiguredAttributes(AttrMap); }

void Weapon::PostResolve(const Tables& tables) {
    // Uses the tables passed in, as the installed set may be a different one. Without a troop row
    // the weapon gets None and Infantry.
    const ArmsBattleAttr* troop = FindRow(tables.ArmsBattleAttrCfgData, Suit);
    Variety = troop ? troop->Variety : UnitVariety::None;
    ArmorType = troop ? troop->ArmorType() : UnitArmorType::Infantry;
}

std::int32_t Weapon::DisplayColor() const {
    if (!_displayColor)
        _displayColor = CfgProvider::Installed().ResTypeCfgData->GetDisplayColor(RepositoryUtils::GetWeaponResId(WeaponId));
    return *_displayColor;
}

bool WeaponCfgData::ArmsCanInstallWeapon(std::int32_t unitId, std::int32_t cfgWeaponId) const {
    const Weapon* weapon = GetWeapon(cfgWeaponId);
    return weapon && weapon->IsSuit(unitId);
}
std::int32_t WeaponCfgData::ArmsInstallWeaponSlot(std::int32_t unitId, std::int32_t cfgWeaponId) const {
    // Get is reached only once the weapon is known to exist. Slot 0 is a real slot, hence -1 for a
    // refusal.
    return ArmsCanInstallWeapon(unitId, cfgWeaponId) ? Get(cfgWeaponId).Priority : -1;
}

std::vector<Weapon*> WeaponCfgData::GetSuitWeapons(std::int32_t unitId) const {
    return AllRows(DataList(), [&](const Weapon& weapon) { return weapon.IsSuit(unitId); });
}
std::vector<std::int32_t> WeaponCfgData::GetSuitWeaponsId(std::int32_t unitId) const {
    std::vector<std::int32_t> ids;
    for (const Weapon* weapon : GetSuitWeapons(unitId)) ids.push_back(weapon->WeaponId);
    return ids;
}

std::vector<Weapon*> WeaponCfgData::GetWeapons(BattleCountry country, UnitVariety variety) const {
    const ArmsMiscCfgData& arms = *CfgProvider::Installed().ArmsMiscCfgData;
    // The country is that of the troop in Suit; the weapon's own Country plays no part, unlike in
    // GetNormalWeapons.
    return AllRows(DataList(),
                   [&](const Weapon& weapon) { return weapon.Variety == variety && arms.GetCountry(weapon.Suit) == country; });
}

const std::vector<Weapon*>* WeaponCfgData::GetNormalWeapons(UnitVariety armorType, BattleCountry country) {
    if (!_normalWeapons) {
        // Set before the loop, so a table without normal weapons also counts as built. Rows
        // changed later are not picked up.
        _normalWeapons.emplace();
        for (Weapon* weapon : DataList())
            if (weapon->Category == 1) (*_normalWeapons)[{weapon->Variety, weapon->Country}].push_back(weapon);
    }
    // Uses find rather than [], so asking for an absent pair adds no empty list and yields null.
    const auto found = _normalWeapons->find({armorType, country});
    return found == _normalWeapons->end() ? nullptr : &found->second;
}

void WeaponLevelAttrCfgData::PostInit() {
    // Must come before the search below, because the maximum of an empty range is undefined.
    if (DataList().empty()) throw platform::InvalidOperationError("There are no levels of weapons.");
    // The degree is the last digit, so the highest id also has the highest quality: 53 gives 5.
    WeaponMaxQuality = std::ranges::max(DataList(), {}, &WeaponLevelAttr::Id)->Id / 10;
}

float WeaponLevelAttrCfgData::GetDamageBonusRate(std::int32_t level) const {
    const WeaponLevelAttr* row = GetOrDefault(level);
    return row ? row->DamageBonus : 0;
}
float WeaponLevelAttrCfgData::GetDamageCombatAddition(std::int32_t level) const {
    const WeaponLevelAttr* row = GetOrDefault(level);
    return row ? row->CombatAddition : 0;
}

platform::OrderedMap<std::int32_t, std::int32_t> WeaponLevelAttrCfgData::GetCraftRandomFactor(std::int32_t quality) const {
    platform::OrderedMap<std::int32_t, std::int32_t> weights;
    for (const WeaponLevelAttr* row : DataList())
        if (row->Id / 10 == quality) weights[row->Id] = row->Prop;
    return weights;
}

}  // namespace Dorrik
