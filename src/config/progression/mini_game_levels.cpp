/*
 * Works out player levels and progress from experience, reads star goals and masks, and draws the
 * units, amounts, levels and gaps of a wave. The `PostInit` methods prepare highest levels, weight
 * totals and the parsed strategy type, which the lookups and draws then use, so they must run
 * first. Experience searches expect rows by rising experience.
 */
#include "config/progression/mini_game_levels.hpp"

#include <algorithm>
#include <ranges>

#include "config/core/row_search.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

using BO::MiniGameMissionTaskType;

void MiniGameExpCfgData::PostInit() { MaxLevel = Highest(DataList(), &MiniGameExpCfgItem::Level); }

MiniGameExpCfgItem& MiniGameExpCfgData::GetExpCfgByExp(std::int32_t exp) const {
    if (DataList().empty()) throw platform::IndexOutOfRangeError("The mini-game has no levels.");
    // The first match from the back is the highest level reached. Experience below every row falls
    // through to the first one.
    for (MiniGameExpCfgItem* row : DataList() | std::views::reverse)
        if (row->Exp <= exp) return *row;
    return *DataList().front();
}

// Never less than 1, even if the row found has a lower number.
std::int32_t MiniGameExpCfgData::GetLevel(std::int32_t exp) const { return std::max(GetExpCfgByExp(exp).Level, 1); }

std::int32_t MiniGameExpCfgData::GetLevelNeedExp(std::int32_t level) const {
    const MiniGameExpCfgItem* row = GetOrDefault(level);
    return row && level <= MaxLevel ? row->Exp : 0;
}

float MiniGameExpCfgData::GetExpProgress(std::int32_t exp) const {
    const std::int32_t level = GetLevel(exp);
    // The highest level has no next row to measure against, so it counts as full.
    if (level >= MaxLevel) return 1;
    const std::int32_t from = GetLevelNeedExp(level), to = GetLevelNeedExp(level + 1);
    // Equal thresholds would divide by zero. If a level starts at 100 and the next at 300, 150
    // experience gives 50 / 200 = 0.25.
    return from == to ? 1 : static_cast<float>(exp - from) / static_cast<float>(to - from);
}

std::int32_t MiniGameExpCfgData::GetUnitMinNeedLevel(std::int32_t unitLevel) const {
    if (DataList().empty()) throw platform::IndexOutOfRangeError("The mini-game has no levels.");
    const auto* row = FirstRow(DataList(), [&](const MiniGameExpCfgItem& row) { return row.UnitMaxLevel >= unitLevel; });
    return (row ? row : DataList().back())->Level;
}

std::int32_t MiniGameLevelCfgItem::GetStarTarget(MiniGameMissionTaskType taskType) const {
    switch (taskType) {
        case MiniGameMissionTaskType::Kill: return KillStarLimit;
        case MiniGameMissionTaskType::Time: return TimeStarLimit;
        case MiniGameMissionTaskType::Lose: return LostStarLimit;
        default: return 0;
    }
}

std::int32_t MiniGameLevelCfgItem::GetStarRewardSilver(MiniGameMissionTaskType taskType) const {
    switch (taskType) {
        case MiniGameMissionTaskType::Kill: return KillStarRwdSilver;
        case MiniGameMissionTaskType::Time: return TimeStarRwdSilver;
        case MiniGameMissionTaskType::Lose: return LostStarRwdSilver;
        default: return 0;
    }
}

void MiniGameLevelCfgData::PostInit() { _maxLevel = Highest(DataList(), &MiniGameLevelCfgItem::Id); }

MiniGameLevelCfgItem* MiniGameLevelCfgData::GetLevelCfgItem(std::int32_t levelId) const {
    // With 12 as the highest id, 15 becomes 12 and -3 becomes 0. Before `PostInit` every id would
    // become 0.
    return GetOrDefault(std::clamp(levelId, 0, _maxLevel));
}

bool MiniGameLevelCfgData::IsTaskReached(MiniGameMissionTaskType taskType, std::int32_t starMask) {
    // The type's number is the position of its bit. Mask 5 has bits 0 and 2 set, so type 2 is
    // reached and type 1 is not. The & 31 keeps the shift within 32 bits.
    return starMask >> (static_cast<std::int32_t>(taskType) & 31) & 1;
}

void MiniGameMissionWaveCfgItem::PostInit() {
    // The totals are added to, not reset, so a second run on the same row would double them.
    for (const auto& [code, weight] : UnitSelectWeight) TotalSelectWeight += weight;
    for (const auto& [amount, weight] : UnitAmount) TotalAmountWeight += weight;
}

std::pair<bool, BO::UnitCode> MiniGameMissionWaveCfgItem::ChooseRandomUnit() const {
    std::int32_t left = platform::Random::Below(TotalSelectWeight);
    for (const auto& [name, weight] : UnitSelectWeight) {
        if (weight < 1) continue;
        // With weights 3 and 2, a draw of 2 falls to -1 at the first unit, while 3 leaves 0 there
        // and goes to the second.
        left -= weight;
        // The weight of an unknown name falls to the unit after it.
        if (BO::UnitCode code; left < 0 && UnitCodeExtensions::TryParse(name, code)) return {true, code};
    }
    return {false, BO::UnitCode::None};
}

std::pair<bool, std::int32_t> MiniGameMissionWaveCfgItem::ChooseRandomAmount() const {
    float left = platform::Random::Between(0.0f, TotalAmountWeight);
    for (const auto& [amount, weight] : UnitAmount) {
        if (weight <= 0) continue;
        if (left < weight) return {true, amount};
        left -= weight;
    }
    // Reached, for one, when no amount has a positive weight.
    return {false, 0};
}

std::int32_t MiniGameMissionWaveCfgItem::GetUnitLevel() const {
    // A single draw decides both bonuses, so they exclude each other. With `LvAdd1` 0.2 and
    // `LvAdd2` 0.1, 0.15 adds one level, 0.25 adds two and 0.6 none.
    const float drawn = platform::Random::Between(0.0f, 1.0f);
    if (drawn < LvAdd1) return UnitLevel + 1;
    return drawn - LvAdd1 < LvAdd2 ? UnitLevel + 2 : UnitLevel;
}

float MiniGameMissionWaveCfgItem::GetCreateGapTime() const {
    if (CreateGap.empty()) return 0;
    // A single entry is a fixed gap; with more, the first two are the bounds and the rest are
    // ignored.
    return CreateGap.size() == 1 ? CreateGap[0] : platform::Random::Between(CreateGap[0], CreateGap[1]);
}

void MiniGameStrategyCfgItem::PostInit() { StrategyTypeExtensions::TryParse(PropType, StrategyType); }

}  // namespace Dorrik
