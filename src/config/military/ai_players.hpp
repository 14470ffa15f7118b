// AI players: levels and grades, their limits as a battle goes on, made-up profiles, and the tips of the assistant.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/AiBubbleTipTarget.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

struct AiLevelMiscCfgItem : Row<AiLevelMiscCfgItem> {
    std::int32_t Level{};
    std::int32_t Exp{};
    std::vector<std::int32_t> ExpRndAdd;
    std::int32_t MaxTroopCount{};
    std::int32_t MaxOccupyCount{};
    std::int32_t MaxCityCount{};
    std::int32_t MaxSingleTroopPopu{};
    std::int32_t MinSingleTroopPopu{};
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("exp", self.Exp), v("expRndAdd", self.ExpRndAdd), v("maxTroopCount", self.MaxTroopCount);
        v("maxOccupyCount", self.MaxOccupyCount), v("maxCityCount", self.MaxCityCount);
        v("maxSingleTroopPopu", self.MaxSingleTroopPopu), v("minSingleTroopPopu", self.MinSingleTroopPopu);
    }
};

struct AiLevelMiscCfgData : MapTable<AiLevelMiscCfgItem, &AiLevelMiscCfgItem::Level> {
    std::int32_t MaxLevel = 0;

    // Levels beyond either end count as 1 or the highest; null for a gap.
    AiLevelMiscCfgItem* GetAiLevelMiscCfgItem(std::int32_t level) const;

    void PostInit();
};

struct AiPlayerGradeCfgItem : Row<AiPlayerGradeCfgItem> {
    std::int32_t Level{};
    float ResProRate{};  // of production
    float AggAdd{};      // to aggressiveness
    float TroForRate{};  // of the troops' strength
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("resProRate", self.ResProRate), v("aggAdd", self.AggAdd), v("troForRate", self.TroForRate);
    }
};

struct AiPlayerGradeCfgData : MapTable<AiPlayerGradeCfgItem, &AiPlayerGradeCfgItem::Level> {
    std::int32_t MaxLevel = 1;

    // Levels beyond either end count as 1 or the highest; null for a gap.
    AiPlayerGradeCfgItem* GetAiPlayerGrade(std::int32_t level) const;

    void PostInit();
};

struct AiPlayerStageCfgItem : BattleRow<AiPlayerStageCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Stage{};
    std::int32_t Time{};  // of the battle, when the stage begins
    std::int32_t CityLevelLimit{};
    std::int32_t CityCountLimit{};
    std::int32_t WildLevelLimit{};
    std::int32_t WildCountLimit{};
    float TrainPriceScale{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("stage", self.Stage), v("time", self.Time), v("cityLevelLimit", self.CityLevelLimit);
        v("cityCountLimit", self.CityCountLimit), v("wildLevelLimit", self.WildLevelLimit);
        v("wildCountLimit", self.WildCountLimit), v("trainPriceScale", self.TrainPriceScale);
    }
};

// Ask the copy of a battle. Rows are expected by rising time.
struct AiPlayerStageCfgData : BattleTable<AiPlayerStageCfgItem, &AiPlayerStageCfgItem::Stage> {
    std::int32_t MaxStage = 0;

    // The last that has begun, and before them all the first; null where there are none.
    AiPlayerStageCfgItem* GetBattleStageItem(float timeOffset) const;

protected:
    void SerializeUnionMap() override;
};

// What other players see of an AI player.
struct AIViewUserProfileCfgItem : Row<AIViewUserProfileCfgItem> {
    std::int32_t Id{};
    std::int32_t Level{};
    std::int32_t BattleCfgId{};
    std::int32_t RegularScore{};  // 0 for a newcomer
    std::int32_t GameCount{};
    std::int32_t WinCount{};
    std::int32_t SCombatRateCnt{};  // battles that were rated S
    std::int32_t ACombatRateCnt{};  // battles that were rated A
    BattleCountry MostUseCountry{};
    std::int32_t FavorArmsId{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("level", self.Level), v("battleCfgId", self.BattleCfgId), v("regularScore", self.RegularScore);
        v("gameCount", self.GameCount), v("winCount", self.WinCount), v("sCombatRateCnt", self.SCombatRateCnt);
        v("aCombatRateCnt", self.ACombatRateCnt), v("mostUseCountry", self.MostUseCountry), v("favorArmsId", self.FavorArmsId);
    }
};

// Both draws are an IndexOutOfRangeError where no profile fits.
struct AIViewUserProfileCfgData : MapTable<AIViewUserProfileCfgItem> {
    // One without a regular score.
    AIViewUserProfileCfgItem& GetNewbieAIViewUserProfileCfgItem() const;
    // One of level 3 or 4 after its first game.
    AIViewUserProfileCfgItem& GetRegularAIViewUserProfileCfgItem() const;
};

struct AiAssistantBubbleCfgItem : Row<AiAssistantBubbleCfgItem> {
    std::int32_t Id{};
    std::int32_t BattleId{};  // 0 for all battles
    AiBubbleTipTarget TipTarget{};
    std::int32_t TriggerType{};  // 1 for the selection of a unit, 2 for the level of a facility
    std::int32_t LevelParam{};   // the level that triggers it
    std::int32_t AaAutoEvtType{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleId", self.BattleId), v("tipTarget", self.TipTarget), v("triggerType", self.TriggerType);
        v("levelParam", self.LevelParam), v("aaAutoEvtType", self.AaAutoEvtType);
    }
};

// What the assistant does by itself, an AaAutoEvtType: that of the first bubble that fits, else 0.
struct AiAssistantBubbleCfgData : MapTable<AiAssistantBubbleCfgItem> {
    std::int32_t GetSelectUnitAaAutoEvtType(std::int32_t battleId, AiBubbleTipTarget tipTarget) const;
    std::int32_t GetFacilityLevelAaAutoEvtType(std::int32_t battleId, AiBubbleTipTarget tipTarget,
                                               std::int32_t targetLevel) const;
};

}  // namespace Dorrik
