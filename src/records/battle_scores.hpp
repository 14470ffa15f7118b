// How well a player fought: five marks and the rank make a score, and the score a combat rate.
#pragma once

#include <cstdint>

#include "platform/basics/members.hpp"

namespace Dorrik {

struct BattleCfg;

struct BattleScoreUtils {
    // Twice the sum of the marks, and up to ten points for the rank. The calculation goes to the log.
    static float GetBattleScore(float cityBuildScoreScale, float areaScoreScale, float militaryExploitScoreScale,
                                float fieldAreaScoreScale, float killAiPlayerScoreScale, std::int32_t totalPlayerCount,
                                std::int32_t playerRank);
};

struct PlayerMarkData {
    float FieldAreaScore{};
    float AreaScore{};
    float CityBuildScore{};
    float KillAiPlayerScore{};
    float MilitaryExploitScore{};
    // As the server found them; the rules below count for themselves.
    float BattleCombatRateScore{};
    std::int32_t BattleCombatRate{};
    std::int32_t TotalPlayerCount{};
    std::int32_t PlayerRank{};

    float GetBattleScore() const;
    // From 5 for a score of grade S down to 1. Each mode of battle has its own grades.
    static std::int32_t GetBattleCombatRate(float battleScore, const BattleCfg& battleCfg);
    std::int32_t GetBattleCombatRate(const BattleCfg& battleCfg) const;

    static void Members(auto& self, auto&& v) {
        v("FieldAreaScore", self.FieldAreaScore), v("AreaScore", self.AreaScore), v("CityBuildScore", self.CityBuildScore);
        v("KillAiPlayerScore", self.KillAiPlayerScore), v("MilitaryExploitScore", self.MilitaryExploitScore);
        v("BattleCombatRateScore", self.BattleCombatRateScore), v("BattleCombatRate", self.BattleCombatRate);
        v("TotalPlayerCount", self.TotalPlayerCount), v("PlayerRank", self.PlayerRank);
    }
};

}  // namespace Dorrik
