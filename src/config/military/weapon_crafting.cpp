/*
 * Answers questions about recipes: which one makes a weapon, what it costs and what taking a
 * weapon apart gives back. A weapon's own row comes first; without one, the weapon's Suit leads to
 * its troop, whose Variety is the id of a general row. Blueprint lookups rest on TryGetBlueprint,
 * so a recipe is known by the first blueprint in its CraftList. Weapons and troops are read from
 * CfgProvider::Installed(), while the recipes are those of the table asked, except in the static
 * GetDismantleRes.
 */
#include "config/military/weapon_crafting.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/repository.hpp"
#include "config/core/row_search.hpp"
#include "config/enums/enum_extensions.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/weapons.hpp"

namespace Dorrik {

bool WeaponCraftCfgItem::TryGetBlueprint(const ResAmount*& blueprint) const {
    // Entries without a ResId must be passed over before the dereference.
    const auto found = std::ranges::find_if(
        CraftList, [](const ResAmount& cost) { return cost.ResId && RepositoryUtils::IsWeaponBlueprint(*cost.ResId); });
    // Points into CraftList, so it holds only while that list stays unchanged.
    blueprint = found == CraftList.end() ? nullptr : &*found;
    return blueprint;
}

bool WeaponCraftCfgItem::IsSpecificWeapon() const {
    // The size test comes first because FitTypes may be empty. A lone value that is a UnitVariety
    // still makes a general recipe.
    return FitTypes.size() == 1 && !EnumExtensions<UnitVariety>::IsDefinedFast(static_cast<UnitVariety>(FitTypes[0]));
}

platform::OrderedMap<std::string, std::int32_t> WeaponCraftCfgItem::GetWeaponCraftCost() const {
    platform::OrderedMap<std::string, std::int32_t> costs;
    // Amounts are assigned, not summed: of two entries with the same ResId, the later one stands.
    for (const ResAmount& cost : CraftList) costs[cost.ResId.value_or("")] = cost.Amount();
    return costs;
}

WeaponCraftCfgItem* WeaponCraftCfgData::GetWeaponCraftCfgItemByWeaponCfgId(std::int32_t weaponCfgId) const {
    if (WeaponCraftCfgItem* own = GetOrDefault(weaponCfgId)) return own;
    const Tables& tables = CfgProvider::Installed();
    const Weapon* weapon = tables.WeaponCfgData->GetWeapon(weaponCfgId);
    const ArmsBattleAttr* troop = weapon ? tables.ArmsBattleAttrCfgData->GetArmsBattleAttr(weapon->Suit) : nullptr;
    // Covers both an unknown weapon and a Suit without a troop row.
    if (!troop) return nullptr;
    const bool isScout = troop->Variety == UnitVariety::侦察车;  // its weapons are made like those of infantry
    return GetOrDefault(static_cast<std::int32_t>(isScout ? UnitVariety::步兵 : troop->Variety));
}

WeaponCraftCfgItem* WeaponCraftCfgData::GetWeaponMiscItemByBlueprint(const std::string& blueprintResId) const {
    return FirstRow(DataList(), [&](const WeaponCraftCfgItem& recipe) {
        // Left unset here because TryGetBlueprint writes it in either case; the && keeps a null
        // from being read.
        const ResAmount* blueprint;
        return recipe.TryGetBlueprint(blueprint) && blueprint->ResId == blueprintResId;
    });
}
WeaponCraftCfgItem* WeaponCraftCfgData::GetWeaponMiscItemByBlueprint(std::int32_t blueprintId) const {
    return GetWeaponMiscItemByBlueprint(RepositoryUtils::GetBlueprintResId(blueprintId));
}

std::vector<WeaponCraftCfgItem*> WeaponCraftCfgData::GetBlueprintWeapon(BattleCountry country, UnitVariety variety) const {
    const Tables& tables = CfgProvider::Installed();
    return AllRows(DataList(), [&](const WeaponCraftCfgItem& recipe) {
        const ResAmount* blueprint;
        // The recipe's Id is looked up as a weapon id, which drops general recipes, as theirs is a
        // UnitVariety.
        const Weapon* weapon = recipe.TryGetBlueprint(blueprint) ? tables.WeaponCfgData->GetWeapon(recipe.Id) : nullptr;
        if (!weapon) return false;
        const ArmsMiscCfgItem* arms = tables.ArmsMiscCfgData->GetArmsByArmsId(weapon->Suit);
        const ArmsBattleAttr* troop = tables.ArmsBattleAttrCfgData->GetArmsBattleAttr(weapon->Suit);
        return arms && arms->Country == country && troop && troop->Variety == variety;
    });
}

const std::vector<ResAmount>* WeaponCraftCfgData::GetDismantleRes(std::int32_t quality, UnitVariety variety) {
    // The first row in table order wins if several share the quality and variety.
    const WeaponCraftCfgItem* recipe =
        FirstRow(CfgProvider::Installed().WeaponCraftCfgData->DataList(), [&](const WeaponCraftCfgItem& row) {
            return row.Quality == quality && std::ranges::count(row.FitTypes, static_cast<std::int32_t>(variety)) > 0;
        });
    return recipe ? &recipe->DismantleList : nullptr;
}

std::vector<std::int32_t> GeneralWeaponCraftProbCfgData::Qualities() const {
    std::vector<std::int32_t> qualities;
    // Keeps the row order, since GenGeneralWeaponRandomQuality pairs these with Probs by position.
    for (const GeneralWeaponCraftProbCfgItem* row : DataList()) qualities.push_back(row->Quality);
    return qualities;
}

}  // namespace Dorrik
