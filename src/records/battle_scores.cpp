/*
 * Turns a player's five marks and rank into a battle score, and a score into a combat rate. The
 * rate overload without a score counts the score first and then grades it. Neither reads nor
 * changes the stored BattleCombatRate.
 */
#include "records/battle_scores.hpp"

#include "config/military/battle_modes.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

float BattleScoreUtils::GetBattleScore(float cityBuildScoreScale, float areaScoreScale, float militaryExploitScoreScale,
                                       float fieldAreaScoreScale, float killAiPlayerScoreScale, std::int32_t totalPlayerCount,
                                       std::int32_t playerRank) {
    // Needs a player count above 0. Among 20 players, the first gets 20 / 20 * 10 = 10 points and
    // the last 1 / 20 * 10 = 0.5. The casts keep the fractions.
    const float rankScore = static_cast<float>(totalPlayerCount - playerRank + 1) / static_cast<float>(totalPlayerCount) * 10;
    const float fiveDimensionScore =
        (cityBuildScoreScale + areaScoreScale + militaryExploitScoreScale + fieldAreaScoreScale + killAiPlayerScoreScale) * 2;
    const float overallScore = fiveDimensionScore + rankScore;
    platform::Log::Debug(
        "### 城建分:{cityBuildScoreScale}, 势力分:{areaScoreScale}, 军功分:{militaryExploitScoreScale}, "
        "野地评分:{fieldAreaScoreScale}, 围剿分:{killAiPlayerScoreScale}, 玩家排名:{playerRank}, "
        "战场总人数:{totalPlayerCount}, 排名分:{rankScore}, 5维评分:{fiveDimensionScore}, 综合评分:{overallScore}",
        cityBuildScoreScale, areaScoreScale, militaryExploitScoreScale, fieldAreaScoreScale, killAiPlayerScoreScale, playerRank,
        totalPlayerCount, rankScore, fiveDimensionScore, overallScore);
    return overallScore;
}

float PlayerMarkData::GetBattleScore() const {
    return BattleScoreUtils::GetBattleScore(CityBuildScore, AreaScore, MilitaryExploitScore, FieldAreaScore, KillAiPlayerScore,
                                            TotalPlayerCount, PlayerRank);
}

std::int32_t PlayerMarkData::GetBattleCombatRate(float battleScore, const BattleCfg& battleCfg) {
    std::int32_t rate = 5;
    // The thresholds must fall from S to C, since the first one reached ends the search. With 80,
    // 60, 40 and 20, a score of 65 stops at 60 and rates 4, while 10 misses all four and rates 1.
    for (const std::int32_t minScore : {battleCfg.CombatRateSMinScore, battleCfg.CombatRateAMinScore,
                                        battleCfg.CombatRateBMinScore, battleCfg.CombatRateCMinScore}) {
        if (battleScore >= static_cast<float>(minScore)) break;
        --rate;
    }
    return rate;
}

std::int32_t PlayerMarkData::GetBattleCombatRate(const BattleCfg& battleCfg) const {
    return GetBattleCombatRate(GetBattleScore(), battleCfg);
}

}  // namespace Dorrik
