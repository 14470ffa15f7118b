/*
 * Checks how battle marks are sent, summed into a score with a share for the player's rank, and
 * turned into a rate from 5 down to 1 by the minimum scores of a battle mode.
 */
#include "records/battle_scores.hpp"

#include <gtest/gtest.h>

#include <cmath>

#include "config/military/battle_modes.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

namespace Dorrik {

namespace {

PlayerMarkData Marks(std::int32_t totalPlayerCount, std::int32_t playerRank) {
    PlayerMarkData marks;
    marks.CityBuildScore = 1, marks.AreaScore = 2, marks.MilitaryExploitScore = 3, marks.FieldAreaScore = 4;
    marks.KillAiPlayerScore = 5, marks.BattleCombatRateScore = 6, marks.BattleCombatRate = 7;
    marks.TotalPlayerCount = totalPlayerCount, marks.PlayerRank = playerRank;
    return marks;
}

BattleCfg Grades(std::int32_t s, std::int32_t a, std::int32_t b, std::int32_t c) {
    BattleCfg mode;
    mode.CombatRateSMinScore = s, mode.CombatRateAMinScore = a, mode.CombatRateBMinScore = b, mode.CombatRateCMinScore = c;
    return mode;
}

}  // namespace

TEST(BattleScores, TravelInWireOrder) {
    EXPECT_EQ(platform::Serialize(Marks(9, 8)),
              Bytes("09 00008040 00000040 0000803F 0000A040 00004040 0000C040 07000000 09000000 08000000"));
}

TEST(BattleScores, CountMarksAndRank) {
    // These marks give 30, and the rank adds 10 * (total - rank + 1) / total: rank 1 of 10 adds
    // 10, rank 10 adds 1. With no players, rank 1 divides 0 by 0 and rank 2 divides -1 by 0.
    EXPECT_EQ(Marks(10, 1).GetBattleScore(), 40);
    EXPECT_EQ(Marks(10, 10).GetBattleScore(), 31);
    EXPECT_EQ(Marks(3, 2).GetBattleScore(), 30 + 6.666667f);
    EXPECT_EQ(Marks(5, 0).GetBattleScore(), 42);
    EXPECT_TRUE(std::isnan(Marks(0, 1).GetBattleScore()));
    EXPECT_EQ(Marks(0, 2).GetBattleScore(), -INFINITY);
}

TEST(BattleScores, AreRated) {
    const BattleCfg mode = Grades(80, 60, 40, 20);
    // Each minimum is inclusive. NaN compares false with all of them and so ends at the lowest
    // rate.
    for (const auto& [score, rate] : {std::pair(80.0f, 5), {79.9f, 4}, {40.0f, 3}, {20.0f, 2}, {19.9f, 1}, {NAN, 1}})
        EXPECT_EQ(PlayerMarkData::GetBattleCombatRate(score, mode), rate) << score;
    // The S minimum is tried first, so 30 passes its 10 although the A minimum is higher.
    EXPECT_EQ(PlayerMarkData::GetBattleCombatRate(30, Grades(10, 50, 40, 20)), 5);
    EXPECT_EQ(Marks(10, 1).GetBattleCombatRate(mode), 3);
}

}  // namespace Dorrik
