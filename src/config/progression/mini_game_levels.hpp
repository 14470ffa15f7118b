// The course of the mini-game: player levels, maps with their stars and waves, strategies and achievements.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/BO/MiniGameMissionTaskType.hpp"
#include "enums/BO/StrategyType.hpp"
#include "enums/BO/UnitCode.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct MiniGameExpCfgItem : Row<MiniGameExpCfgItem> {
    std::int32_t Level{};
    std::int32_t Exp{};           // in all
    std::int32_t UnitMaxLevel{};  // of the player's units
    ResAmount Reward;
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("exp", self.Exp), v("unitMaxLevel", self.UnitMaxLevel), v("reward", self.Reward);
    }
};

// Levels stand by rising experience.
struct MiniGameExpCfgData : MapTable<MiniGameExpCfgItem, &MiniGameExpCfgItem::Level> {
    std::int32_t MaxLevel = 0;
    void PostInit();

    // The first level where the experience is below all. An empty table is an error here and wherever this is needed.
    MiniGameExpCfgItem& GetExpCfgByExp(std::int32_t exp) const;
    std::int32_t GetLevel(std::int32_t exp) const;
    // 0 for a level without a row.
    std::int32_t GetLevelNeedExp(std::int32_t level) const;
    // From 0 at the beginning of a level to 1 at the next.
    float GetExpProgress(std::int32_t exp) const;
    // The first player level that allows the unit level, or else the last.
    std::int32_t GetUnitMinNeedLevel(std::int32_t unitLevel) const;
};

// One map.
struct MiniGameLevelCfgItem : Row<MiniGameLevelCfgItem> {
    std::int32_t Id{};
    std::int32_t ParentId{};
    platform::Vec2 Pos;  // where the players choose it
    std::int32_t SceneId{};
    std::int32_t UnitCountLimit{};
    std::int32_t TurretHp{};
    std::int32_t TurretDamage{};
    std::int32_t TurretDeep{};
    std::int32_t TurretArmor{};
    std::int32_t FirstRwdExp{};  // for the first victory, like FirstRwdSilver
    std::int32_t RepeatRwdExp{};
    std::int32_t FirstRwdSilver{};
    std::int32_t RepeatRwdSilver{};
    std::int32_t KillStarLimit{};  // what the star asks for, here and below
    std::int32_t KillStarRwdSilver{};
    std::int32_t TimeStarLimit{};
    std::int32_t TimeStarRwdSilver{};
    std::int32_t LostStarLimit{};
    std::int32_t LostStarRwdSilver{};
    float RwdStrategyCount{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("parentId", self.ParentId), v("pos", self.Pos), v("sceneId", self.SceneId);
        v("unitCountLimit", self.UnitCountLimit), v("turretHp", self.TurretHp), v("turretDamage", self.TurretDamage);
        v("turretDeep", self.TurretDeep), v("turretArmor", self.TurretArmor), v("firstRwdExp", self.FirstRwdExp);
        v("repeatRwdExp", self.RepeatRwdExp), v("firstRwdSilver", self.FirstRwdSilver);
        v("repeatRwdSilver", self.RepeatRwdSilver), v("killStarLimit", self.KillStarLimit);
        v("killStarRwdSilver", self.KillStarRwdSilver), v("timeStarLimit", self.TimeStarLimit);
        v("timeStarRwdSilver", self.TimeStarRwdSilver), v("lostStarLimit", self.LostStarLimit);
        v("lostStarRwdSilver", self.LostStarRwdSilver), v("rwdStrategyCount", self.RwdStrategyCount);
    }

    // 0 for the victory itself.
    std::int32_t GetStarTarget(BO::MiniGameMissionTaskType taskType) const;
    std::int32_t GetStarRewardSilver(BO::MiniGameMissionTaskType taskType) const;
};

struct MiniGameLevelCfgData : MapTable<MiniGameLevelCfgItem> {
    // The bits of a star mask.
    static constexpr std::int32_t Win = 1;
    static constexpr std::int32_t KillStartMask = 2;
    static constexpr std::int32_t TimeStartMask = 4;
    static constexpr std::int32_t LoseStartMask = 8;

    void PostInit();

    // Ids beyond the last map mean that one. Null where there is none.
    MiniGameLevelCfgItem* GetLevelCfgItem(std::int32_t levelId) const;
    static bool IsTaskReached(BO::MiniGameMissionTaskType taskType, std::int32_t starMask);

private:
    std::int32_t _maxLevel = 0;
};

struct MiniGameMissionWaveCfgItem : Row<MiniGameMissionWaveCfgItem> {
    std::int32_t Id{};
    std::int32_t UnitLevel{};
    float LvAdd1{};                                                    // the probability of one level more
    float LvAdd2{};                                                    // of two
    platform::OrderedMap<std::string, std::int32_t> UnitSelectWeight;  // by UnitCode
    float Interval{};
    float SucProb{};
    float FailAddProb{};
    float FailNextInterval{};
    platform::OrderedMap<std::int32_t, float> UnitAmount;  // weights by amount
    std::vector<float> CreateGap;                          // one time, or the least and the most
    std::vector<std::int32_t> Trigger;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("unitLevel", self.UnitLevel), v("lvAdd1", self.LvAdd1), v("lvAdd2", self.LvAdd2);
        v("unitSelectWeight", self.UnitSelectWeight), v("interval", self.Interval), v("sucProb", self.SucProb);
        v("failAddProb", self.FailAddProb), v("failNextInterval", self.FailNextInterval), v("unitAmount", self.UnitAmount);
        v("createGap", self.CreateGap), v("trigger", self.Trigger);
    }

    std::int32_t TotalSelectWeight{};
    float TotalAmountWeight{};
    void PostInit();

    // These draw. False where nothing can be drawn.
    std::pair<bool, BO::UnitCode> ChooseRandomUnit() const;
    std::pair<bool, std::int32_t> ChooseRandomAmount() const;
    std::int32_t GetUnitLevel() const;
    float GetCreateGapTime() const;
};

struct MiniGameMissionWaveCfgData : MapTable<MiniGameMissionWaveCfgItem> {};

struct MiniGameStrategyCfgItem : Row<MiniGameStrategyCfgItem> {
    std::int32_t Id{};
    ResAmount Price;
    std::int32_t UseCount{};
    std::int32_t Unlocked{};
    ResAmount UnlockedPrice;
    float Prop{};
    std::string PropType;  // a StrategyType by name
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("price", self.Price), v("useCount", self.UseCount), v("unlocked", self.Unlocked);
        v("unlockedPrice", self.UnlockedPrice), v("prop", self.Prop), v("propType", self.PropType);
    }

    BO::StrategyType StrategyType{};  // the first one for an unknown name
    void PostInit();
};

struct MiniGameStrategyCfgData : MapTable<MiniGameStrategyCfgItem> {};

struct MiniGameAchievementCfgItem : Row<MiniGameAchievementCfgItem> {
    std::int32_t Id{};
    std::int32_t Target{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("target", self.Target), v("rewards", self.Rewards); }
};

struct MiniGameAchievementCfgData : MapTable<MiniGameAchievementCfgItem> {};

struct MiniGameBattleSlotUnlockCfgItem : Row<MiniGameBattleSlotUnlockCfgItem> {
    std::int32_t SlotId{};
    std::int32_t WeaponUnlockLevel{};
    std::int32_t SupportUnlockLevel{};
    std::int32_t StrategyUnlockLevel{};
    static void Members(auto& self, auto&& v) {
        v("SlotId", self.SlotId), v("WeaponUnlockLevel", self.WeaponUnlockLevel);
        v("SupportUnlockLevel", self.SupportUnlockLevel), v("StrategyUnlockLevel", self.StrategyUnlockLevel);
    }
};

// True up to the level in the row. An unknown slot is a KeyNotFoundError.
struct MiniGameBattleSlotUnlockCfgData : MapTable<MiniGameBattleSlotUnlockCfgItem, &MiniGameBattleSlotUnlockCfgItem::SlotId> {
    bool IsWeaponSlotUnlock(std::int32_t slotIndex, std::int32_t level) const {
        return Get(slotIndex).WeaponUnlockLevel >= level;
    }
    bool IsSupportSlotUnlock(std::int32_t slotIndex, std::int32_t level) const {
        return Get(slotIndex).SupportUnlockLevel >= level;
    }
    bool IsStrategySlotUnlock(std::int32_t slotIndex, std::int32_t level) const {
        return Get(slotIndex).StrategyUnlockLevel >= level;
    }
};

}  // namespace Dorrik
