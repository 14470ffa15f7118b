// Levels of arms: what each costs and what it adds. Lists have an entry for each ArmsQuality, from 1.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"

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

struct ArmsUpgradeCfgData : MapTable<ArmsUpgradeCfgItem, &ArmsUpgradeCfgItem::ArmsLevel> {};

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

struct ArmsLevelAdditionCfgData : MapTable<ArmsLevelAdditionCfgItem, &ArmsLevelAdditionCfgItem::ArmsLevel> {};

}  // namespace Dorrik
