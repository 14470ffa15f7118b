// Making weapons and taking them apart.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct WeaponCraftCfgItem : Row<WeaponCraftCfgItem> {
    std::int32_t Id{};      // of a weapon, or a UnitVariety for the general recipe of its weapons
    std::string DebugName;  // for designers
    std::int32_t Quality{};
    std::vector<std::int32_t> FitTypes;    // UnitVariety values, or a single troop type
    std::vector<ResAmount> CraftList;      // what it takes; the blueprint among it is the first "BP_"
    std::vector<ResAmount> DismantleList;  // what comes back
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("fitTypes", self.FitTypes);
        v("craftList", self.CraftList), v("dismantleList", self.DismantleList);
    }

    // False and null where it takes none.
    bool TryGetBlueprint(const ResAmount*& blueprint) const;
    // Whether it is for the weapons of a single troop type.
    bool IsSpecificWeapon() const;
    // An OverflowError for an amount beyond 32 bits.
    platform::OrderedMap<std::string, std::int32_t> GetWeaponCraftCost() const;
};

// Weapons and troops come from the installed configuration.
struct WeaponCraftCfgData : MapTable<WeaponCraftCfgItem> {
    const Map& AllWeaponMiscItem() const { return DataMap(); }
    WeaponCraftCfgItem* GetWeaponCraftItem(std::int32_t key) const { return GetOrDefault(key); }
    // Whether the weapon has a recipe of its own.
    bool IsSpecificWeapon(std::int32_t weaponCfgId) const { return GetOrDefault(weaponCfgId); }

    // The weapon's own recipe, else the general one for its troops; null without either.
    WeaponCraftCfgItem* GetWeaponCraftCfgItemByWeaponCfgId(std::int32_t weaponCfgId) const;
    // Null for an unknown blueprint.
    WeaponCraftCfgItem* GetWeaponMiscItemByBlueprint(const std::string& blueprintResId) const;
    WeaponCraftCfgItem* GetWeaponMiscItemByBlueprint(std::int32_t blueprintId) const;
    // The weapons' own recipes that take a blueprint, for troops of a country and variety.
    std::vector<WeaponCraftCfgItem*> GetBlueprintWeapon(BattleCountry country, UnitVariety variety) const;
    // What comes back from a weapon, by the installed recipes. Null where none fits.
    static const std::vector<ResAmount>* GetDismantleRes(std::int32_t quality, UnitVariety variety);
};

// The qualities that may come out where one is asked for.
struct GeneralWeaponCraftProbCfgItem : Row<GeneralWeaponCraftProbCfgItem> {
    std::int32_t Quality{};
    std::vector<float> Probs;  // weights of the qualities, in the order of the table's rows
    static void Members(auto& self, auto&& v) { v("quality", self.Quality), v("probs", self.Probs); }
};

struct GeneralWeaponCraftProbCfgData : MapTable<GeneralWeaponCraftProbCfgItem, &GeneralWeaponCraftProbCfgItem::Quality> {
    // The qualities of the table that was read last, installed or not.
    static inline std::vector<std::int32_t> ProbKeys;
    void PostInit() { ProbKeys = Qualities(); }

    std::vector<std::int32_t> Qualities() const;
};

}  // namespace Dorrik
