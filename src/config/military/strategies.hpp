// Strategies of players and regions: price, effect and duration by level.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"

namespace Dorrik {

struct StrategyCfgItem : Row<StrategyCfgItem> {
    std::int32_t Id{};            // a StrategyId
    std::string DebugName;        // for designers
    std::int32_t Quality{};       // a StrategyQuality
    std::int32_t SelectTarget{};  // a StrategySelectTarget
    std::int32_t ApplyObj{};      // a StrategyApplyObj
    std::int32_t CostPoint{};
    float EfxValue{};  // at level 1, like the next two; the fields behind them say what each level adds
    float EfxLvAdd{};
    float Duration{};  // 0 for what happens at once
    float DurationLvAdd{};
    float CD{};
    float CDLvDec{};            // taken off with each level
    std::int32_t UnlockType{};  // -1 for never, 0 for always, 1 by regular score
    std::int32_t UnlockRequire{};
    std::int32_t ReleaseRequire{};
    std::int32_t BlockTime{};
    std::int32_t BaseCombatPower{};
    float CombatPowerAdd{};
    std::int32_t SortId{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("selectTarget", self.SelectTarget);
        v("applyObj", self.ApplyObj), v("costPoint", self.CostPoint), v("efxValue", self.EfxValue), v("efxLvAdd", self.EfxLvAdd);
        v("duration", self.Duration), v("durationLvAdd", self.DurationLvAdd), v("cD", self.CD), v("cDLvDec", self.CDLvDec);
        v("unlockType", self.UnlockType), v("unlockRequire", self.UnlockRequire), v("releaseRequire", self.ReleaseRequire);
        v("blockTime", self.BlockTime), v("baseCombatPower", self.BaseCombatPower), v("combatPowerAdd", self.CombatPowerAdd);
        v("sortId", self.SortId);
    }
};

struct StrategyCfgData : MapTable<StrategyCfgItem> {};

// The price of a level by StrategyQuality, from 1.
struct StrategyUpgradeCfgItem : Row<StrategyUpgradeCfgItem> {
    std::int32_t Level{};
    std::vector<std::int32_t> UpgradePrice;  // cards
    std::vector<std::int32_t> UpgradeGold;
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("upgradePrice", self.UpgradePrice), v("upgradeGold", self.UpgradeGold);
    }
};

struct StrategyUpgradeCfgData : MapTable<StrategyUpgradeCfgItem, &StrategyUpgradeCfgItem::Level> {};

struct RegionStrategyCfgItem : Row<RegionStrategyCfgItem> {
    std::int32_t Id{};        // a StrategyId
    std::string DebugName;    // for designers
    std::int32_t Tag{};       // 1 where capital cities can use it
    std::int32_t Quality{};   // a StrategyQuality
    std::int32_t ApplyObj{};  // a StrategyApplyObj
    float EfxValue{};         // at level 1, like the next two
    float EfxLvAdd{};
    float Duration{};
    float DurationLvAdd{};
    float CD{};
    float CDLvDec{};  // taken off with each level
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("tag", self.Tag), v("quality", self.Quality);
        v("applyObj", self.ApplyObj), v("efxValue", self.EfxValue), v("efxLvAdd", self.EfxLvAdd), v("duration", self.Duration);
        v("durationLvAdd", self.DurationLvAdd), v("cD", self.CD), v("cDLvDec", self.CDLvDec);
    }
};

struct RegionStrategyCfgData : IdTable<RegionStrategyCfgItem> {};

}  // namespace Dorrik
