// Making weapons and taking them apart.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"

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
};

struct WeaponCraftCfgData : MapTable<WeaponCraftCfgItem> {};

// The qualities that may come out where one is asked for.
struct GeneralWeaponCraftProbCfgItem : Row<GeneralWeaponCraftProbCfgItem> {
    std::int32_t Quality{};
    std::vector<float> Probs;  // weights of the qualities, in the order of the table's rows
    static void Members(auto& self, auto&& v) { v("quality", self.Quality), v("probs", self.Probs); }
};

struct GeneralWeaponCraftProbCfgData : MapTable<GeneralWeaponCraftProbCfgItem, &GeneralWeaponCraftProbCfgItem::Quality> {};

}  // namespace Dorrik
