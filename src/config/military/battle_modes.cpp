/*
 * Answers questions about a playable battle: who may join, what a further builder costs, and which
 * level and country an AI player gets. The table look-ups choose the battle by id, or by mode and
 * terrain. Minimum scores come from the installed configuration of function unlocks and not from
 * the battle's own row.
 */
#include "config/military/battle_modes.hpp"

#include <numeric>

#include "config/core/cfg_provider.hpp"
#include "config/core/function_unlocks.hpp"
#include "config/core/row_search.hpp"
#include "config/enums/enum_extensions.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

std::string BattleCfg::WorldName() const {
    // The member has the same name as its type, so the type needs its full qualification here.
    return std::string(EnumExtensions<::Dorrik::TerrainName>::ToDisplayFast(TerrainName));
}

std::int32_t BattleCfg::MinRegularPoint() const {
    const auto require = [](FunctionUnLockType type) {
        return CfgProvider::Installed().FunctionUnLockCfgData->GetUnLockRequire(type);
    };
    switch (Id) {
        case RegularNormalBattleCfgId: return require(FunctionUnLockType::Regular01BattleField);
        case RegularEliteBattleCfgId: return require(FunctionUnLockType::Regular02BattleField);
        // The configuration has the scores of these two the other way round.
        case LadderBattleCfgId: return require(FunctionUnLockType::LegionLeague);
        case LegionLeagueBattleCfgId: return require(FunctionUnLockType::LadderBattleField);
        default: return 0;
    }
}

bool BattleCfg::MeetsJoiningCondition(std::int32_t regularScore, std::int32_t& minScore, std::int32_t& maxScore) const {
    minScore = MinRegularPoint();
    maxScore = MaxRegularPoint;
    // With bounds 200 and 500, scores of 200 and 500 may join and 501 may not; with a highest
    // score of 0, 501 may. Both bounds are already written when the answer is false.
    return regularScore >= minScore && (maxScore == 0 || regularScore <= maxScore);
}

const ResAmount* BattleCfg::GetExtBuilderPrice(std::int32_t index) const {
    // Has to come before the cast, which would turn a negative index into a huge one and give null
    // instead of an error.
    if (index < 0) throw platform::ArgumentOutOfRangeError("index", index);
    return static_cast<std::size_t>(index) < BuilderPrice.size() ? &BuilderPrice[index] : nullptr;
}

std::int32_t BattleCfg::GetRandomAiPlayerLevel() const {
    const std::int32_t total = std::accumulate(AiPlayerLevelWeight.begin(), AiPlayerLevelWeight.end(), 0);
    if (total < 1) return 1;
    float drawn = platform::Random::Between(0.0f, static_cast<float>(total));
    std::size_t i = 0;
    for (; i < AiPlayerLevelWeight.size(); ++i) {
        const auto weight = static_cast<float>(AiPlayerLevelWeight[i]);
        // Takes each passed weight off the draw until the rest fits. With weights 1, 3 and 6, a
        // draw of 3.5 leaves 2.5 after the first, which fits into 3 and picks the second level.
        if (drawn <= weight) break;
        drawn -= weight;
    }
    // The index can lie past the levels if there are fewer of them than weights, or past both if
    // rounding leaves a rest after the last weight.
    return i < std::min(AiPlayerLevel.size(), AiPlayerLevelWeight.size()) ? AiPlayerLevel[i] : 1;
}

BattleCountry BattleCfg::GetRandomCountryForAi() const {
    if (AiCountry.empty()) return BattleCountry::DG;
    const std::int32_t country = AiCountry[platform::Random::Below(static_cast<std::int32_t>(AiCountry.size()))];
    // Configured values of 1 and below count as DG.
    return country > 1 ? static_cast<BattleCountry>(country) : BattleCountry::DG;
}

BattleCfg& BattleCfgData::GetBattleCfg(std::int32_t id) const {
    BattleCfg* const row = GetOrDefault(id);
    // LadderBattleCfg comes through here as well, so it gives the newbie battle if its own row is
    // absent.
    return row ? *row : Get(BattleCfg::NewbieBattleCfgId);
}

BattleCfg* BattleCfgData::GetBattleCfg(GameMode gameMode, TerrainName terrainName) const {
    return FirstRow(DataList(), [&](const BattleCfg& row) { return row.GameMode == gameMode && row.TerrainName == terrainName; });
}

std::vector<BattleCfg*> BattleCfgData::GetBattleList(GameMode gameMode) const {
    return AllRows(DataList(), [&](const BattleCfg& row) { return row.GameMode == gameMode; });
}

std::int32_t BattleChapterCfgItem::GetChapterId(std::int32_t chapter) const {
    // Chapter 1 is at index 0. Testing the lower bound first keeps 0 and negative chapters from
    // reaching the cast and the index.
    return chapter >= 1 && static_cast<std::size_t>(chapter) <= ChapterList.size() ? ChapterList[chapter - 1] : 0;
}

std::int32_t BattleChapterCfgData::GetChapterId(std::int32_t battleId, std::int32_t chapter) const {
    const BattleChapterCfgItem* row = GetOrDefault(battleId);
    return row ? row->GetChapterId(chapter) : 0;
}

}  // namespace Dorrik
