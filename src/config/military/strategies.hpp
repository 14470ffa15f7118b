// Strategies of players and regions: price, effect and duration by level.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/StrategyApplyObj.hpp"
#include "enums/StrategyId.hpp"

namespace Dorrik {

// What a strategy does at each level, from 1. Other levels are worked out in the same way.
struct StrategyStrength {
    float EfxValue{};  // at level 1, like the next two; the fields behind them say what each level adds
    float EfxLvAdd{};
    float Duration{};  // 0 for what happens at once
    float DurationLvAdd{};
    float CD{};
    float CDLvDec{};  // taken off with each level
    static void Members(auto& self, auto&& v) {
        v("efxValue", self.EfxValue), v("efxLvAdd", self.EfxLvAdd), v("duration", self.Duration);
        v("durationLvAdd", self.DurationLvAdd), v("cD", self.CD), v("cDLvDec", self.CDLvDec);
    }

    float GetEfxValue(std::int32_t level) const { return EfxValue + EfxLvAdd * static_cast<float>(level - 1); }
    float GetDuration(std::int32_t level) const { return Duration + DurationLvAdd * static_cast<float>(level - 1); }
    float GetCD(std::int32_t level) const { return CD - CDLvDec * static_cast<float>(level - 1); }
};

struct StrategyCfgItem : Row<StrategyCfgItem>, StrategyStrength {
    std::int32_t Id{};            // a StrategyId
    std::string DebugName;        // for designers
    std::int32_t Quality{};       // a StrategyQuality
    std::int32_t SelectTarget{};  // a StrategySelectTarget
    std::int32_t ApplyObj{};      // a StrategyApplyObj
    std::int32_t CostPoint{};
    std::int32_t UnlockType{};  // one of the table's constants
    std::int32_t UnlockRequire{};
    std::int32_t ReleaseRequire{};
    std::int32_t BlockTime{};
    std::int32_t BaseCombatPower{};
    float CombatPowerAdd{};
    std::int32_t SortId{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("selectTarget", self.SelectTarget);
        v("applyObj", self.ApplyObj), v("costPoint", self.CostPoint);
        StrategyStrength::Members(self, v);
        v("unlockType", self.UnlockType), v("unlockRequire", self.UnlockRequire), v("releaseRequire", self.ReleaseRequire);
        v("blockTime", self.BlockTime), v("baseCombatPower", self.BaseCombatPower), v("combatPowerAdd", self.CombatPowerAdd);
        v("sortId", self.SortId);
    }

    ::Dorrik::StrategyId StrategyId() const { return static_cast<::Dorrik::StrategyId>(Id); }
    std::int32_t DisplayColor() const { return Quality + 2; }
    bool IsOneShot() const { return Duration == 0; }
    bool CanUnlock() const;
};

// Listed by quality and id.
struct StrategyCfgData : MapTable<StrategyCfgItem> {
    static constexpr std::int32_t UnlockType_Never = -1;
    static constexpr std::int32_t UnlockType_NoNeed = 0;
    static constexpr std::int32_t UnlockType_NormalScore = 1;

    static constexpr std::int32_t MaxStrategyPoint = 120;
    static constexpr std::int32_t AutoRecoverEveryTime = 5;  // points
    static constexpr std::int32_t AutoRecoverInterval = 600;

    void PostInit();
};

inline bool StrategyCfgItem::CanUnlock() const { return UnlockType != StrategyCfgData::UnlockType_Never; }

// The price of a level by StrategyQuality, from 1.
struct StrategyUpgradeCfgItem : Row<StrategyUpgradeCfgItem> {
    std::int32_t Level{};
    std::vector<std::int32_t> UpgradePrice;  // cards
    std::vector<std::int32_t> UpgradeGold;
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("upgradePrice", self.UpgradePrice), v("upgradeGold", self.UpgradeGold);
    }
};

// 0 for a level or a quality that isn't there.
struct StrategyUpgradeCfgData : MapTable<StrategyUpgradeCfgItem, &StrategyUpgradeCfgItem::Level> {
    // The highest level that takes cards.
    std::int32_t GetMaxLevel(std::int32_t quality) const;
    std::int32_t GetUpgradeNeedCard(std::int32_t quality, std::int32_t level) const;
    std::int32_t GetUpgradeNeedGold(std::int32_t quality, std::int32_t level) const;
    // How many levels more than there are is shown to players.
    static std::int32_t GetDisplayExtraLevel(std::int32_t quality) { return quality == 3 ? 4 : quality == 2 ? 2 : 0; }
};

struct RegionStrategyCfgItem : Row<RegionStrategyCfgItem>, StrategyStrength {
    std::int32_t Id{};        // a StrategyId
    std::string DebugName;    // for designers
    std::int32_t Tag{};       // 1 where capital cities can use it
    std::int32_t Quality{};   // a StrategyQuality
    std::int32_t ApplyObj{};  // a StrategyApplyObj
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("tag", self.Tag), v("quality", self.Quality);
        v("applyObj", self.ApplyObj);
        StrategyStrength::Members(self, v);
    }

    StrategyApplyObj ApplyObjEnum{};
    void PostInit() { ApplyObjEnum = static_cast<StrategyApplyObj>(ApplyObj); }

    // Centres always, capitals by the tag, other cities never.
    bool CanUseByCity(std::int32_t cityLevel) const;
};

struct RegionStrategyCfgData : IdTable<RegionStrategyCfgItem> {
    bool HasRegionStrategy(std::int32_t strategyId) const { return GetById(strategyId); }
};

}  // namespace Dorrik
