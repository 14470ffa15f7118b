/*
 * Checks the statistics kept for each game mode: their bytes and JSON, averages per round, the
 * country used most, and sums over several modes. BattleStats owns a list with one entry per mode,
 * which GetOrCreateStatsData fills on demand. The getters for all, regular, ladder and league data
 * read that list and cope with missing or null entries.
 */
#include "records/battle_stats.hpp"

#include <gmock/gmock.h>

#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;
using namespace testing;

TEST(BattleStats, HaveTheirMembersInWireOrder) {
    GameModelStatsData stats;
    stats.GameMode = GameMode::天梯, stats.TotalTime = 1.5f, stats.UseCountrySLCnt = 2;
    // This is hex text, so 15 * 8 zero digits make 15 members of four bytes. With the mode, three
    // counts, the time and the last count that is 21, the leading 15 in hex.
    const std::string ladder = "15 04000000 00000000 00000000 00000000 0000C03F" + std::string(15 * 8, '0') + "02000000";
    EXPECT_EQ(platform::Serialize(stats), Bytes(ladder));

    BattleStats all;
    all.GameModeStatsDatas->push_back(std::make_shared<GameModelStatsData>(stats));
    all.FavorArmsId = 3;
    EXPECT_EQ(platform::Serialize(all), Bytes("02 01000000" + ladder + "03000000"));
    EXPECT_EQ(platform::ToJson(GameModelStatsData()),
              R"({"mode":0,"champions":0,"rounds":0,"wins":0,"time":0.0,"maxKills":0,"losses":0,"maxScore":0,"strategies":0,)"
              R"("builds":0,"rate":0.0,"cityScore":0.0,"areaScore":0.0,"militaryScore":0.0,"aiScore":0.0,"fieldScore":0.0,)"
              R"("sRateCnt":0,"aRateCnt":0,"dgCnt":0,"mgCnt":0,"slCnt":0})");
}

TEST(BattleStats, Averages) {
    GameModelStatsData stats;
    stats.MaxKillCnt = 7, stats.LoseCnt = -7, stats.CombatRate = 3, stats.FieldAreaScore = 5;
    EXPECT_EQ(stats.AveKill(), 0);
    EXPECT_EQ(stats.AveBattleScore(), 0);
    stats.TotalRound = 2;
    EXPECT_EQ(stats.AveKill(), 3);
    // Whole-number averages round down, not towards zero: 7 / 2 gives 3 and -7 / 2 gives -4.
    EXPECT_EQ(stats.AveLose(), -4);
    EXPECT_EQ(stats.AveBattleScore(), 1.5f);
    EXPECT_EQ(stats.AvgFieldAreaScore(), 2.5f);
}

TEST(BattleStats, TheCountryPlayedMost) {
    struct Case {
        int DG, MG, SL;
        BattleCountry Most;
    };
    // A country must be ahead of both others. A tie at the top gives None, as in 5, 3, 5, while a
    // tie below the winner, as in 2, 1, 1, does not matter.
    for (const Case& played : {Case{3, 3, 1, BattleCountry::None},
                               {5, 3, 5, BattleCountry::None},
                               {0, 0, 0, BattleCountry::None},
                               {2, 1, 1, BattleCountry::DG},
                               {1, 2, 0, BattleCountry::MG},
                               {0, 0, 1, BattleCountry::SL}}) {
        GameModelStatsData stats;
        for (int i = 0; i < played.DG; ++i) stats.AddUseCountryCount(BattleCountry::DG);
        for (int i = 0; i < played.MG; ++i) stats.AddUseCountryCount(BattleCountry::MG);
        for (int i = 0; i < played.SL; ++i) stats.AddUseCountryCount(BattleCountry::SL);
        // None has no counter, so this call must leave the result as it was.
        stats.AddUseCountryCount(BattleCountry::None);
        EXPECT_EQ(stats.GetMostUsedCountry(), played.Most) << played.DG << played.MG << played.SL;
    }
}

TEST(BattleStats, AddUpModes) {
    BattleStats stats;
    EXPECT_EQ(stats.GetAllStatsData()->TotalRound, 0);
    const auto regular = stats.GetOrCreateStatsData(GameMode::常规普通);
    // With a single entry the sum is that entry itself and no copy, so writing to the result would
    // change the stored statistics.
    EXPECT_EQ(stats.GetAllStatsData(), regular);
    stats.GameModeStatsDatas->push_back(nullptr);
    const auto ladder = stats.GetOrCreateStatsData(GameMode::天梯);
    EXPECT_EQ(stats.GetOrCreateStatsData(GameMode::天梯), ladder);
    EXPECT_EQ(stats.GetRegularStatsData(), regular);
    EXPECT_EQ(stats.GetLadderStatsData(), ladder);
    // Asking for a mode that has no entry gives blank data and adds nothing: the list still holds
    // regular, null and ladder.
    EXPECT_EQ(stats.GetLegionLeagueStatsData()->GameMode, GameMode{});
    EXPECT_EQ(stats.GameModeStatsDatas->size(), 3u);

    regular->MaxScore = 10, ladder->MaxScore = 4, regular->AreaScore = 1.5f, ladder->AreaScore = 1;
    const auto all = stats.GetAllStatsData();
    EXPECT_EQ(all->GameMode, GameMode{});
    // The maximum is added up like the other values, 10 + 4, into a new object that leaves the
    // entries untouched.
    EXPECT_EQ(all->MaxScore, 14);
    EXPECT_EQ(all->AreaScore, 2.5f);
    EXPECT_EQ(regular->MaxScore, 10);
    stats.GetOrCreateStatsData(GameMode::常规精英)->MaxScore = 1;
    EXPECT_EQ(stats.GetRegularStatsData()->MaxScore, 11);
}

TEST(BattleStats, AnAbsentListIsEmpty) {
    auto stats = platform::Deserialize<BattleStats>(Bytes("00"));
    EXPECT_EQ(stats.GameModeStatsDatas, std::nullopt);
    EXPECT_EQ(stats.GetAllStatsData()->TotalRound, 0);
    EXPECT_EQ(stats.GetLadderStatsData()->TotalRound, 0);
    // An absent list is written back as absent, not as an empty one with count zero.
    // GetOrCreateStatsData makes the list when it first needs it.
    EXPECT_EQ(platform::Serialize(stats), Bytes("02 FFFFFFFF 00000000"));
    stats.GetOrCreateStatsData(GameMode::军团联赛)->WinCnt = 1;
    EXPECT_EQ(stats.GetLegionLeagueStatsData()->WinCnt, 1);
}
