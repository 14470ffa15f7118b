// Weapons, and what their levels are worth.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/unit_attributes.hpp"
#include "enums/AttrID.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/UnitArmorType.hpp"
#include "enums/UnitVariety.hpp"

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

    AttrWrapper Attr;
    // Those of the troop type that can carry it.
    UnitVariety Variety{};
    UnitArmorType ArmorType{};

    void PostInit();
    void PostResolve(const Tables& tables);

    bool IsMajorWeapon() const { return Priority == 0; }
    bool IsSuit(std::int32_t unitTypeId) const { return unitTypeId == Suit; }
    // Keeps the answer of the table set that was installed when it was first asked.
    std::int32_t DisplayColor() const;

private:
    mutable std::optional<std::int32_t> _displayColor;
};

// Lists are in the order of the rows.
struct WeaponCfgData : MapTable<Weapon, &Weapon::WeaponId> {
    const Map& GetAllWeapon() const { return DataMap(); }
    Weapon* GetWeapon(std::int32_t id) const { return GetOrDefault(id); }
    Weapon* GetDefaultWeapon() const { return DataList().empty() ? nullptr : DataList()[0]; }

    bool ArmsCanInstallWeapon(std::int32_t unitId, std::int32_t cfgWeaponId) const;
    // -1 where the unit can't carry it.
    std::int32_t ArmsInstallWeaponSlot(std::int32_t unitId, std::int32_t cfgWeaponId) const;
    std::vector<Weapon*> GetSuitWeapons(std::int32_t unitId) const;
    std::vector<std::int32_t> GetSuitWeaponsId(std::int32_t unitId) const;

    // By the country of the troops that carry them, in the installed configuration.
    std::vector<Weapon*> GetWeapons(BattleCountry country, UnitVariety variety) const;
    // The ordinary ones, by their own country: the same list at every call, null where there are none.
    const std::vector<Weapon*>* GetNormalWeapons(UnitVariety armorType, BattleCountry country);

private:
    std::optional<std::map<std::pair<UnitVariety, BattleCountry>, std::vector<Weapon*>>> _normalWeapons;
};

struct WeaponLevelAttr : Row<WeaponLevelAttr> {
    std::int32_t Id{};    // quality * 10 + degree
    std::int32_t Prop{};  // the weight of the level among those of its quality, when a weapon is made
    float DamageBonus{};
    float CombatAddition{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("prop", self.Prop), v("damageBonus", self.DamageBonus), v("combatAddition", self.CombatAddition);
    }
};

struct WeaponLevelAttrCfgData : MapTable<WeaponLevelAttr> {
    std::int32_t WeaponMaxQuality = 0;
    void PostInit();

    // 0 for a level that isn't there.
    float GetDamageBonusRate(std::int32_t level) const;
    float GetDamageCombatAddition(std::int32_t level) const;
    // The levels of a quality with their weights.
    platform::OrderedMap<std::int32_t, std::int32_t> GetCraftRandomFactor(std::int32_t quality) const;
};

}  // namespace Dorrik
