/*
 * Tests the tables of three board games: the highest score derived from the board, the lookup of
 * levels and rank rewards, and a puzzle that runs out of pieces. Each test installs one row and
 * checks the table that CfgProvider then returns.
 */
#include "config/economy/board_activities.hpp"

#include "config/economy/activity_samples.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class BoardActivitiesTest : public GameTest {};

TEST_F(BoardActivitiesTest, LinkingLinesHasALargestScore) {
    struct Case {
        platform::Vec2 Size;
        std::int32_t LinkScore, MaxScore;
    };
    // The score is width * height * score / 2, cut to a whole number only at the end. 3 * 3 * 10 /
    // 2 is 45, where four whole pairs would give 40, and 2.5 * 3 * 2 / 2 = 7.5 becomes 7.
    for (const Case& c : {Case{{8, 10}, 5, 200}, Case{{3, 3}, 10, 45}, Case{{2.5f, 3}, 2, 7}}) {
        LuckyBreakLineLineCfgItem row;
        row.ActivityList = {Activity(1)}, row.MapSize = c.Size, row.LinkingRewardScore = c.LinkScore;
        TestTables().With(&Tables::LuckyBreakLineLineCfgData, row).Install();
        EXPECT_EQ(CfgProvider::GetLuckyBreakLineLineCfgData()->MaxScore, c.MaxScore);
    }
}

TEST_F(BoardActivitiesTest, MinesweeperHasLevels) {
    MinesweeperCfgItem row;
    row.ActivityList = {Activity(1), Activity(2)};
    row.BombNum = {10, 15, 20}, row.Size = {{8, 8}, {9, 10}}, row.BombRewardScore = 4;
    row.RankReward = {RankReward(0, 1, 1), RankReward(0, 2, 3), RankReward(0, 3, 10), RankReward(2, 1, 5)};
    TestTables().With(&Tables::MinesweeperCfgData, row).Install();
    const MinesweeperCfgData& table = *CfgProvider::GetMinesweeperCfgData();
    // All bombs of all levels count: (10 + 15 + 20) * 4 = 180.
    EXPECT_EQ(table.MaxScore, 180);
    EXPECT_EQ(table.GetBombNum(1), 10);
    EXPECT_EQ(table.GetBombNum(3), 20);
    EXPECT_EQ(table.GetMapSize(2), (platform::Vec2{9, 10}));
    // Levels start at 1, so 0 is as much out of range as 4.
    for (const std::int32_t level : {-1, 0, 4}) EXPECT_THROW(table.GetBombNum(level), platform::IndexOutOfRangeError);

    // Rank 3 lies in both 2 to 3 and 3 to 10, and the earlier row wins.
    EXPECT_EQ(table.GetRankRewardItem(1, 3)->Right, 3);
    EXPECT_EQ(table.GetRankRewardItem(1, 4)->Right, 10);
    // Activity 2 has a row of its own, which goes before the common ones of activity 0 although
    // they stand first.
    EXPECT_EQ(table.GetRankRewardItem(2, 3)->Right, 5);
    EXPECT_EQ(table.GetRankRewardItem(1, 0), nullptr);
    EXPECT_EQ(table.GetRankRewardItem(1, 11), nullptr);
    // This is noon UTC on 1 May 2024. Both activities are open then, and the first is returned.
    EXPECT_EQ(table.GetActivityCfgItem(1714564800, platform::TimeZone())->Id, 1);
    EXPECT_EQ(table.GetActivityCfgItem(2)->Id, 2);
}

TEST_F(BoardActivitiesTest, ThePuzzleGivesEachPieceOnce) {
    LuckyPuzzleCfgItem row;
    row.ActivityList = {Activity(1)};
    row.LotteryList = {LotteryReward(1, 3, 1, 1, "a:1"), LotteryReward(1, 1, 1, 1, "b:1"), LotteryReward(1, 2, 1, 1, "c:1")};
    TestTables().With(&Tables::LuckyPuzzleCfgData, row).Install();
    const LuckyPuzzleCfgData& table = *CfgProvider::GetLuckyPuzzleCfgData();
    EXPECT_EQ(table.GetMaxCfgId(1), 3);
    EXPECT_THROW(table.GetMaxCfgId(0), platform::InvalidOperationError);

    OABaseCfgData::DrawnCounts counts;
    // The order of the draws is random, so the pieces are gathered in a sorted set. The loop ends
    // because each piece may come once and the counts remember it.
    std::set<std::string> pieces;
    while (const ResAmount* piece = table.RandomLotteryRewardOnce(1, counts)) pieces.insert(*piece->ResId);
    EXPECT_THAT(pieces, ElementsAre("a", "b", "c"));
}

}  // namespace Dorrik
