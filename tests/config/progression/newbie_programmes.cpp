/*
 * Checks the newbie tables: rewards by rank, battle and ranking, scores and durations, task places
 * and amounts, and the task lists by battle and day. Rows come from small helpers and are read
 * back after Install, apart from the range lookup, which takes a plain list. Missing entries are
 * answered in different ways, by null, 0, -1, an empty optional or an exception, and the tests pin
 * down which lookup does what.
 */
#include "config/progression/newbie_programmes.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

RankRewardItem Range(std::int32_t l, std::int32_t r) {
    RankRewardItem range;
    range.L = l, range.R = r;
    return range;
}

NewbieWarFrontCfgItem WarFront(std::int32_t id, std::int32_t battleCfgId, std::int32_t day, TD target) {
    NewbieWarFrontCfgItem row;
    row.Id = id, row.BattleCfgId = battleCfgId, row.Day = day, row.TargetType = target;
    return row;
}

NewbieScoreRewardsCfgItem ScoreReward(std::int32_t id, std::int32_t target) {
    NewbieScoreRewardsCfgItem row;
    row.Id = id, row.TargetType = target;
    return row;
}

// Builds one matcher for each id, so a list of row pointers must have exactly these ids in this
// order.
auto HaveIds(auto... ids) { return ElementsAre(Pointee(Field(&NewbieWarFrontCfgItem::Id, ids))...); }

}  // namespace

using NewbieProgrammes = GameTest;

TEST_F(NewbieProgrammes, RanksCountFromZero) {
    const std::vector<RankRewardItem> ranges{Range(1, 1), Range(2, 3), Range(4, 10), Range(11, 0)};
    // Ranks start at 0 but ranges at 1, so rank 3 is place 4 and falls into the third range. An R
    // of 0 does not mean an open end here: rank 10, place 11, finds nothing.
    const std::pair<std::int32_t, const RankRewardItem*> cases[]{
        {-1, nullptr}, {0, &ranges[0]}, {1, &ranges[1]}, {2, &ranges[1]}, {3, &ranges[2]}, {9, &ranges[2]}, {10, nullptr}};
    for (const auto& [rank, range] : cases) EXPECT_EQ(NewbieRankCfgData::GetRankItemByRank(ranges, rank), range) << rank;
}

TEST_F(NewbieProgrammes, EachBattleAndRankingHasItsRewards) {
    // The ranges below have L above R and are still found for rank 0. Place 1 is within R = 1 and
    // L is not compared, which leaves L free to mark the list.
    NewbieRankCfgItem row;
    // Told apart by their first rank.
    row.NewbieScore = {Range(10, 1)}, row.NewbieSuppress = {Range(13, 1)}, row.NormalDestroy = {Range(21, 1)};
    row.NormalOccupy = {Range(24, 1)}, row.EliteScore = {Range(30, 1)}, row.EliteExpansion = {Range(32, 1)};
    row.Score = {50, 40}, row.Duration = {5, 6};
    TestTables().With(&Tables::NewbieRankCfgData, row).Install();
    const NewbieRankCfgData& table = *CfgProvider::GetNewbieRankCfgData();

    struct Case {
        std::int32_t BattleCfgId, TaskIdx, First;
    };
    // The battle picks the group of lists and the task index the list within it: battle 2 uses
    // NormalDestroy for task 1 and NormalOccupy for task 4.
    for (const Case& c : {Case{1, 0, 10}, {1, 3, 13}, {2, 1, 21}, {2, 4, 24}, {3, 0, 30}, {5, 2, 32}})
        EXPECT_THAT(table.GetRankRewardItem(c.BattleCfgId, c.TaskIdx, 0), Pointee(Field(&RankRewardItem::L, c.First)));
    EXPECT_EQ(table.GetRankRewardItem(2, 5, 0), nullptr);
    EXPECT_EQ(table.GetRankRewardItem(2, -1, 0), nullptr);

    // Scores are indexed from 0, and an index outside the list gives 0.
    EXPECT_EQ(table.GetRankScore(1), 40);
    EXPECT_EQ(table.GetRankScore(-1), 0);
    EXPECT_EQ(table.GetRankScore(2), 0);
    // Durations count battles from 1, so battle 2 has the second value. Ids 0 and 4 give 0, but 3
    // is looked up in a list of only two values and throws.
    EXPECT_EQ(table.GetDuration(2), 6);
    EXPECT_EQ(table.GetDuration(0), 0);
    EXPECT_EQ(table.GetDuration(4), 0);
    EXPECT_THROW(table.GetDuration(3), platform::IndexOutOfRangeError);
}

TEST_F(NewbieProgrammes, ATaskHasItsPlaceAndAmount) {
    NewbieRankCfgItem row;
    // Target and amount rise together, so an amount of 105 shows that the entry at index 5 was
    // read.
    for (std::int32_t i = 0; i < 9; ++i) row.TaskIds.push_back(static_cast<TD>(50601 + i)), row.TaskAmounts.push_back(100 + i);
    TestTables().With(&Tables::NewbieRankCfgData, row).Install();
    const NewbieRankCfgData& table = *CfgProvider::GetNewbieRankCfgData();
    EXPECT_EQ(table.GetTaskItem(50606), std::tuple(5, TD::TD_050606, 105, 2));
    EXPECT_EQ(table.GetTaskItem(50610), std::tuple(-1, TD{}, 0, 0));

    struct Case {
        std::int32_t ActId, SubActId, Amount;
    };
    // The blocks of the three activities start at index 0, 4 and 8. Sub-activity 3 takes the first
    // entry and 1 the second, so (2, 1) is index 5 with 105. For (3, 1) that would be index 9,
    // past the end, and gives 0.
    for (const Case& c :
         {Case{1, 1, 101}, {1, 3, 100}, {2, 1, 105}, {2, 3, 104}, {3, 1, 0}, {3, 3, 108}, {2, 2, 0}, {4, 1, 0}, {0, 1, 0}})
        EXPECT_EQ(table.GetTaskAmount(c.ActId, c.SubActId), c.Amount) << c.ActId << ' ' << c.SubActId;

    // Nine ids with eight amounts are refused while the table is built, before Install.
    row.TaskAmounts.pop_back();
    EXPECT_THROW(TestTables().With(&Tables::NewbieRankCfgData, row), platform::IndexOutOfRangeError);
    // Restores the number of amounts, so that the repeated id is the only thing left to object to.
    row.TaskIds.back() = row.TaskIds.front(), row.TaskAmounts.push_back(0);
    EXPECT_THROW(TestTables().With(&Tables::NewbieRankCfgData, row), platform::DuplicateKeyError);
}

TEST_F(NewbieProgrammes, TasksAreFoundByBattleAndDay) {
    TestTables()
        .With(&Tables::NewbieWarFrontCfgData, WarFront(1, 1, 1, TD::TD_050601), WarFront(2, 1, 3, TD::TD_050601),
              WarFront(3, 2, 2, TD::TD_050602))
        .With(&Tables::NewbieScoreRewardsCfgData, ScoreReward(1, 5), ScoreReward(2, 3), ScoreReward(3, 5))
        .Install();
    const NewbieWarFrontCfgData& table = *CfgProvider::GetNewbieWarFrontCfgData();
    EXPECT_THAT(table.GetBattleTaskList(1), Pointee(HaveIds(1, 2)));
    EXPECT_EQ(table.GetBattleTaskList(9), nullptr);
    // Tasks 1 and 2 share a target, which is listed once.
    EXPECT_THAT(table.GetBattleTDList(1), Pointee(ElementsAre(TD::TD_050601)));
    EXPECT_EQ(table.GetMaxDay(1), 3);
    EXPECT_EQ(table.GetMaxDay(9), 0);
    EXPECT_THAT(table.GetDayTaskList(1, 3), Optional(HaveIds(2)));
    // A known battle without tasks on that day gives an empty list; only an unknown battle gives
    // no list.
    EXPECT_THAT(table.GetDayTaskList(1, 2), Optional(IsEmpty()));
    EXPECT_EQ(table.GetDayTaskList(9, 1), std::nullopt);
    // Collects the tasks of all battles that have begun by day 2, so task 2 of day 3 is left out.
    EXPECT_THAT(table.GetAllOpenTaskList(2), HaveIds(1, 3));
    // The targets 5, 3, 5 lose their repeat and keep the order of first appearance.
    EXPECT_THAT(CfgProvider::GetNewbieScoreRewardsCfgData()->AllTaskIds, ElementsAre(5, 3));
}

}  // namespace Dorrik
