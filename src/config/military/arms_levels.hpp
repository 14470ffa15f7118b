// Levels of arms: what each costs and what it adds. Lists have an entry for each ArmsQuality, from 1.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "enums/ArmsQuality.hpp"
#include "enums/AttrID.hpp"

namespace Dorrik {

struct ArmsLevelCost : Row<ArmsLevelCost> {
    std::int32_t Card{};  // a number of cards
    std::int32_t Gold{};
    static void Members(auto& self, auto&& v) { v("card", self.Card), v("gold", self.Gold); }
};

// The price of reaching a level.
struct ArmsUpgradeCfgItem : Row<ArmsUpgradeCfgItem> {
    std::int32_t ArmsLevel{};
    std::vector<ArmsLevelCost> CostList;
    static void Members(auto& self, auto&& v) { v("armsLevel", self.ArmsLevel), v("costList", self.CostList); }
};

struct ArmsUpgradeCfgData : MapTable<ArmsUpgradeCfgItem, &ArmsUpgradeCfgItem::ArmsLevel> {
    void PostInit();

    // The highest level that costs something; 0 for a quality without levels.
    std::int32_t GetMaxLevel(ArmsQuality quality) const;
    // Null for a level that isn't there. A quality that the level doesn't have is an IndexOutOfRangeError, also below.
    ArmsLevelCost* GetArmsLevelCost(ArmsQuality quality, std::int32_t level) const;
    // The factor by which a level raises an attribute: above 1 for health only.
    float GetAttrAddition(ArmsQuality quality, AttrID attrID, std::int32_t lev) const;
    // How many levels more than there are is shown to players.
    static std::int32_t GetDisplayExtraLevel(ArmsQuality quality);

private:
    std::vector<std::int32_t> _maxLevels;  // by quality, from 1
};

// Shares of the value without levels.
struct ArmsLevelAddition : Row<ArmsLevelAddition> {
    float AttackAddition{};
    float HealthAddition{};
    float CombatAddition{};
    static void Members(auto& self, auto&& v) {
        v("attackAddition", self.AttackAddition), v("healthAddition", self.HealthAddition);
        v("combatAddition", self.CombatAddition);
    }
};

struct ArmsLevelAdditionCfgItem : Row<ArmsLevelAdditionCfgItem> {
    std::int32_t ArmsLevel{};
    std::vector<ArmsLevelAddition> AdditionList;
    static void Members(auto& self, auto&& v) { v("armsLevel", self.ArmsLevel), v("additionList", self.AdditionList); }
};

struct ArmsLevelAdditionCfgData : MapTable<ArmsLevelAdditionCfgItem, &ArmsLevelAdditionCfgItem::ArmsLevel> {
    // Null, and an error in the log, for a level or quality that can't be.
    ArmsLevelAddition* GetArmsLevelAddition(ArmsQuality quality, std::int32_t level) const;
    // For a troop type, which needs a row in ArmsMiscCfgData. Levels begin at 1.
    ArmsLevelAddition* GetArmsLevelAdditionByUnitType(std::int32_t typeId, std::int32_t level) const;

    // 0 where there is no such addition.
    float GetArmsAtkAddition(ArmsQuality quality, std::int32_t level) const;
    float GetArmsHpAddition(ArmsQuality quality, std::int32_t level) const;
    float GetArmsCombatAddition(ArmsQuality quality, std::int32_t level) const;
};

}  // namespace Dorrik
