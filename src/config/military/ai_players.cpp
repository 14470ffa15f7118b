/*
 * Answers questions about AI players from loaded tables: the row for a level, the stage of a
 * battle, a random profile, the assistant's event. The level lookups clamp to a maximum that
 * PostInit works out, so it must run before them.
 */
#include "config/military/ai_players.hpp"

#include <ranges>

#include "config/core/random_utils.hpp"
#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

constexpr std::int32_t OnUnitSelected = 1;
constexpr std::int32_t OnFacilityLevel = 2;

bool Fits(const AiAssistantBubbleCfgItem& bubble, std::int32_t battleId, AiBubbleTipTarget target, std::int32_t trigger) {
    return (bubble.BattleId == 0 || bubble.BattleId == battleId) && bubble.TipTarget == target && bubble.TriggerType == trigger;
}

// A result of 0 can mean that no bubble fits, or that the one found has 0 as its own event.
std::int32_t EventOf(const AiAssistantBubbleCfgItem* bubble) { return bubble ? bubble->AaAutoEvtType : 0; }

}  // namespace

AiLevelMiscCfgItem* AiLevelMiscCfgData::GetAiLevelMiscCfgItem(std::int32_t level) const {
    return GetOrDefault(ClampLevel(level, MaxLevel));
}

void AiLevelMiscCfgData::PostInit() { MaxLevel = Highest(DataList(), &AiLevelMiscCfgItem::Level); }

AiPlayerGradeCfgItem* AiPlayerGradeCfgData::GetAiPlayerGrade(std::int32_t level) const {
    return GetOrDefault(ClampLevel(level, MaxLevel));
}

void AiPlayerGradeCfgData::PostInit() { MaxLevel = Highest(DataList(), &AiPlayerGradeCfgItem::Level, 1); }

AiPlayerStageCfgItem* AiPlayerStageCfgData::GetBattleStageItem(float timeOffset) const {
    if (DataList().empty()) return nullptr;
    // Searches from the latest stage back, so the first hit is the current one. With stages from
    // 0, 60 and 120, an offset of 90 passes over 120 and returns 60; rows out of time order would
    // break this.
    for (AiPlayerStageCfgItem* stage : std::views::reverse(DataList()))
        if (static_cast<float>(stage->Time) <= timeOffset) return stage;
    return DataList().front();
}

void AiPlayerStageCfgData::SerializeUnionMap() { MaxStage = Highest(DataList(), &AiPlayerStageCfgItem::Stage); }

AIViewUserProfileCfgItem& AIViewUserProfileCfgData::GetNewbieAIViewUserProfileCfgItem() const {
    return *RandomUtils::AvgRandomChoose(
        AllRows(DataList(), [](const AIViewUserProfileCfgItem& profile) { return profile.RegularScore == 0; }));
}

AIViewUserProfileCfgItem& AIViewUserProfileCfgData::GetRegularAIViewUserProfileCfgItem() const {
    // The regular score isn't checked, so a level 3 profile with one game and a score of 0 can
    // come up in both draws.
    return *RandomUtils::AvgRandomChoose(AllRows(DataList(), [](const AIViewUserProfileCfgItem& profile) {
        return (profile.Level == 3 || profile.Level == 4) && profile.GameCount == 1;
    }));
}

std::int32_t AiAssistantBubbleCfgData::GetSelectUnitAaAutoEvtType(std::int32_t battleId, AiBubbleTipTarget tipTarget) const {
    // Table order decides: a bubble for all battles that stands before one for this battle wins.
    return EventOf(FirstRow(
        DataList(), [&](const AiAssistantBubbleCfgItem& bubble) { return Fits(bubble, battleId, tipTarget, OnUnitSelected); }));
}

std::int32_t AiAssistantBubbleCfgData::GetFacilityLevelAaAutoEvtType(std::int32_t battleId, AiBubbleTipTarget tipTarget,
                                                                     std::int32_t targetLevel) const {
    return EventOf(FirstRow(DataList(), [&](const AiAssistantBubbleCfgItem& bubble) {
        // The level must match exactly, so a bubble for level 3 doesn't fit a facility at level 4.
        return Fits(bubble, battleId, tipTarget, OnFacilityLevel) && bubble.LevelParam == targetLevel;
    }));
}

}  // namespace Dorrik
