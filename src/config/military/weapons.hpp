// Weapons, and what their levels are worth.
#pragma once

#include <cstdint>
#include <string>

#include "config/core/table.hpp"
#include "enums/AttrID.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

struct Weapon : Row<Weapon> {
    std::int32_t WeaponId{};  // from 100001 to 999998
    std::string DebugName;    // for designers
    std::int32_t Priority{};  // the slot that it goes into, 0 for the main weapon
    std::int32_t Category{};  // 1 for an ordinary weapon
    platform::OrderedMap<AttrID, float> AttrMap;
    BattleCountry Country{};
    std::int32_t Suit{};  // the troop type that can carry it
    static void Members(auto& self, auto&& v) {
        v("weaponId", self.WeaponId), v("debugName", self.DebugName), v("priority", self.Priority), v("category", self.Category);
        v("attrMap", self.AttrMap), v("country", self.Country), v("suit", self.Suit);
    }
};

struct WeaponCfgData : MapTable<Weapon, &Weapon::WeaponId> {};

struct WeaponLevelAttr : Row<WeaponLevelAttr> {
    std::int32_t Id{};    // quality * 10 + degree
    std::int32_t Prop{};  // the weight of the level among those of its quality, when a weapon is made
    float DamageBonus{};
    float CombatAddition{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("prop", self.Prop), v("damageBonus", self.DamageBonus), v("combatAddition", self.CombatAddition);
    }
};

struct WeaponLevelAttrCfgData : MapTable<WeaponLevelAttr> {};

}  // namespace Dorrik
