/*
 * Checks who gets which rank reward: military ranks by score, open-ended ranges, rewards for each
 * battle, and league rewards that depend on the stage. A stage is first mapped to a step, which
 * picks the row, while squads get an extra amount added to the row's own rewards. Several lookups
 * depend on the order of the rows, so the tests use rows that are out of order or overlap.
 */
#include "config/progression/rank_rewards.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

LadderMilitaryRankCfgItem MilitaryRank(std::int32_t military, std::int32_t score) {
    LadderMilitaryRankCfgItem row;
    row.Military = military, row.Score = score;
    return row;
}

RankRewardItem Range(std::int32_t l, std::int32_t r, std::vector<ResAmount> rewards = {}) {
    RankRewardItem range;
    range.L = l, range.R = r, range.Rewards = std::move(rewards);
    return range;
}

template <class R>
R RewardRow(std::int32_t battleId, std::int32_t minRank, std::int32_t maxRank) {
    R row;
    row.BattleId = battleId, row.MinRank = minRank, row.MaxRank = maxRank;
    return row;
}
// Battle and ranks are the same for every row, so that only the step can decide between them.
LeaguePlayerRankRwdItem OfStep(std::int32_t step) {
    auto row = RewardRow<LeaguePlayerRankRwdItem>(5, 1, 10);
    row.Step = step;
    return row;
}

}  // namespace

using RankRewards = GameTest;

TEST_F(RankRewards, AScoreGivesAMilitaryRank) {
    TestTables()
        .With(&Tables::LadderMilitaryRankCfgData, MilitaryRank(11, 0), MilitaryRank(12, 300), MilitaryRank(13, 100))
        .Install();
    const LadderMilitaryRankCfgData& table = *CfgProvider::GetLadderMilitaryRankCfgData();
    EXPECT_EQ(table.GetMilitaryRankCfgItem(-5).Military, 11);
    // The search follows the order of the rows and ends at the first one out of reach. The row for
    // 300 therefore hides the one for 100 until the score is 300, and then the search runs on to
    // the last row, 13.
    EXPECT_EQ(table.GetMilitaryRankCfgItem(299).Military, 11) << "a row within reach behind one that isn't";
    EXPECT_EQ(table.GetMilitaryRankCfgItem(300).Military, 13);
    EXPECT_EQ(table.GetMilitaryRankCfgItemBuyMilitaryOrMax(12).Military, 12);
    // An unknown military rank gives the last row.
    EXPECT_EQ(table.GetMilitaryRankCfgItemBuyMilitaryOrMax(99).Military, 13);
    EXPECT_THROW(LadderMilitaryRankCfgData().GetMilitaryRankCfgItem(0), platform::IndexOutOfRangeError);
    EXPECT_THROW(LadderMilitaryRankCfgData().GetMilitaryRankCfgItemBuyMilitaryOrMax(0), platform::IndexOutOfRangeError);
}

TEST_F(RankRewards, ARangeCanBeOpen) {
    // Ranks count from 1 here, and an R of 0 leaves the range open upwards. Rank 3 is in two
    // ranges, and the first one wins.
    const std::vector<RankRewardItem> ranges{Range(1, 3, {{"gold", 100}, {"food", 5}}), Range(3, 10), Range(11, 0, {{"oil", 1}})};
    const auto rewards = [&](std::int32_t rank) { return RankRewardCfgData::GetRankReward(ranges, rank); };
    EXPECT_EQ(rewards(0), nullptr);
    EXPECT_EQ(rewards(3), &ranges[0].Rewards);
    EXPECT_EQ(rewards(4), &ranges[1].Rewards);
    EXPECT_EQ(rewards(11), &ranges[2].Rewards);
    EXPECT_EQ(rewards(100000), &ranges[2].Rewards);
    EXPECT_EQ(RankRewardCfgData::GetAttachment(ranges, 1), "gold:100,food:5");
    // A range without rewards gives an empty text, while a rank outside all ranges gives no text
    // at all.
    EXPECT_EQ(RankRewardCfgData::GetAttachment(ranges, 10), "");
    EXPECT_EQ(RankRewardCfgData::GetAttachment(ranges, 0), std::nullopt);
}

TEST_F(RankRewards, ABattleHasItsOwn) {
    using Item = PlayerRankRwdItem;
    TestTables()
        .With(&Tables::PlayerRankRwdCfgData, RewardRow<Item>(1, 1, 5), RewardRow<Item>(2, 1, 1), RewardRow<Item>(2, 2, 9))
        .Install();
    // One is the installed table with the rows of all battles, the other holds only those of
    // battle 2.
    const PlayerRankRwdCfgData& whole = *CfgProvider::Installed().PlayerRankRwdCfgData;
    const PlayerRankRwdCfgData& copy = *CfgProvider::GetPlayerRankRwdCfgData(2);
    // GetRwdItem looks at the rank alone. In the whole table rank 2 therefore hits the row of
    // battle 1 with ranks 1 to 5, and only the copy leads to the right battle.
    EXPECT_EQ(whole.GetRwdItem(2), whole.DataList()[0]);
    // The addresses match, so the copy shares its rows with the installed table.
    EXPECT_EQ(copy.GetRwdItem(2), whole.DataList()[2]);
    EXPECT_EQ(copy.GetRwdItem(10), nullptr);
    EXPECT_EQ(copy.Get(2, 2), whole.Get(2, 2));
    EXPECT_EQ(copy.Get(1, 1), nullptr);
}

TEST_F(RankRewards, AStageOfTheLeagueBelongsToAStep) {
    TestTables().With(&Tables::LeaguePlayerRankRwdCfgData, OfStep(1), OfStep(2), OfStep(3)).Install();
    const LeaguePlayerRankRwdCfgData& table = *CfgProvider::GetLeaguePlayerRankRwdCfgData(5);
    // 999999 is step 1, and 8241, 8244, 162811 and 162842 are step 2. Their neighbours 8240 and
    // 162843 already belong to step 3, as does an unknown stage such as 0.
    const std::pair<std::int32_t, std::int32_t> stepsOfStages[]{{999999, 1}, {8240, 3},   {8241, 2}, {8244, 2}, {162811, 2},
                                                                {162842, 2}, {162843, 3}, {4221, 3}, {0, 3}};
    // Rank 10 is the last one in each row, so the pointer can be followed; rank 11 below gives
    // null.
    for (const auto& [stage, step] : stepsOfStages) EXPECT_EQ(table.GetRwdItem(stage, 10)->Step, step) << stage;
    EXPECT_EQ(table.GetRwdItem(LegionLeagueBattleStage::QualifyingCompetition, 11), nullptr);
}

TEST_F(RankRewards, ASquadGetsMoreInTheLeague) {
    struct Case {
        std::int32_t Stage;
        std::string First, Other;
    };
    const Case cases[]{{999999, "leagueScore:10", "leagueScore:1"}, {8241, "leaguePoint:2", "leaguePoint:1"},
                       {162842, "leaguePoint:2", "leaguePoint:1"},  {4221, "leaguePoint:4", "leaguePoint:2"},
                       {4222, "leaguePoint:4", "leaguePoint:2"},    {2211, "leaguePoint:4", "leaguePoint:2"},
                       {2212, "leaguePoint:2", "leaguePoint:1"}};
    // Both rows start at rank 1, so only MaxRank can tell the row for the first place from the one
    // for several places.
    auto first = RewardRow<SquadRankRwdItem>(5, 1, 1), other = RewardRow<SquadRankRwdItem>(5, 1, 3);
    first.Rewards = other.Rewards = {{"gold", 7}};
    for (const Case& c : cases) {
        // The row's own gold comes first and the league amount is added behind it.
        EXPECT_THAT(first.GetRewards(c.Stage), ElementsAre(_, Property(&ResAmount::ToConfigString, c.First))) << c.Stage;
        EXPECT_THAT(other.GetRewards(c.Stage), ElementsAre(_, Property(&ResAmount::ToConfigString, c.Other))) << c.Stage;
    }
    // Stage 1 is not one of the league's, and nothing is added to the row's rewards.
    EXPECT_THAT(first.GetRewards(1), ElementsAre(Property(&ResAmount::ToConfigString, "gold:7")));
    EXPECT_THAT(first.GetRewards(), SizeIs(1));
}

}  // namespace Dorrik
