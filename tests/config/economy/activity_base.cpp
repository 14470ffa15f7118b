/*
 * Checks the base that the activity tables share: finding rows by activity, choosing the open
 * activity and drawing lottery rewards. Most tests build one table row with its lists, install it
 * and read it back through CfgProvider, so the indexes made while loading are covered too. One
 * test loads the tables from sample bytes instead, to pin which kinds of rows each of them offers
 * through the base.
 */
#include "config/economy/activity_base.hpp"

#include "config/core/sample_blob.hpp"
#include "config/economy/activity_samples.hpp"
#include "config/economy/board_activities.hpp"
#include "config/economy/festival_activities.hpp"
#include "config/economy/lotteries.hpp"
#include "config/economy/overseas_activities.hpp"
#include "config/economy/special_activities.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class ActivityBaseTest : public GameTest {
protected:
    // Uses the festival login table because it offers tasks and no other kind of row. The result
    // refers to the installed table, so finish with it before calling Load again.
    static OABaseCfgData& Load(std::vector<ActivityCfgItem> activities, std::vector<ActivityTaskCfgItem> tasks) {
        FestivalLoginCfgItem row;
        row.ActivityList = std::move(activities), row.TaskList = std::move(tasks);
        TestTables().With(&Tables::FestivalLoginCfgData, row).Install();
        return *CfgProvider::GetFestivalLoginCfgData();
    }
    static std::vector<std::int32_t> Ids(const std::vector<ActivityTaskCfgItem*>& tasks) {
        std::vector<std::int32_t> ids;
        for (const ActivityTaskCfgItem* task : tasks) ids.push_back(task->TaskId);
        return ids;
    }
};

TEST_F(ActivityBaseTest, ActivitiesWithoutRowsHaveThoseOfActivity0) {
    const OABaseCfgData& table =
        Load({Activity(5), Activity(3)}, {ActivityTask(3, 31, 1), ActivityTask(1, 11, 1), ActivityTask(0, 42, 1),
                                          ActivityTask(4, 41, 1), ActivityTask(3, 32, 1), ActivityTask(6, 61, 1)});
    // Rows are kept for the ids from the smallest to the largest activity, here 3 to 5, and for 0.
    // So 4 has its task 41 without being an activity, while the tasks of 1 and 6 cannot be reached
    // and both ids get task 42 of activity 0.
    EXPECT_THAT(Ids(table.CheckTaskCfgList(3, false)), ElementsAre(31, 32));
    EXPECT_THAT(Ids(table.CheckTaskCfgList(4, false)), ElementsAre(41));
    for (const std::int32_t actId : {0, 1, 5, 6, -1}) EXPECT_THAT(Ids(table.CheckTaskCfgList(actId, false)), ElementsAre(42));
    EXPECT_EQ(table.GetTaskCfgItem(5, 42)->TaskId, 42);
    // An activity with rows of its own does not see those of activity 0, even for a task id it
    // lacks.
    EXPECT_EQ(table.GetTaskCfgItem(3, 42), nullptr);
    EXPECT_THAT(table.CheckLotteryRewardCfgList(3), IsEmpty());
    EXPECT_EQ(table.GetActivityCfgItem(5)->Id, 5);
    // Looking up an activity itself has no such fallback.
    EXPECT_EQ(table.GetActivityCfgItem(4), nullptr);
}

TEST_F(ActivityBaseTest, NegativeActivitiesHaveNoRows) {
    // When the largest id is below 0, not even the rows of activity 0 are kept. One id of 1 beside
    // the negative one is enough to bring rows back.
    EXPECT_THAT(Load({Activity(-2), Activity(-1)}, {ActivityTask(0, 1, 1)}).CheckTaskCfgList(0, false), IsEmpty());
    EXPECT_THAT(Ids(Load({Activity(-2), Activity(1)}, {ActivityTask(1, 1, 1)}).CheckTaskCfgList(1, false)), ElementsAre(1));
    // Without activities there is no smallest or largest id to build the index from, and loading
    // fails.
    EXPECT_THROW(Load({}, {}), platform::InvalidOperationError);
}

TEST_F(ActivityBaseTest, TasksComeByTargetWhereWished) {
    const OABaseCfgData& table = Load({Activity(7)}, {ActivityTask(0, 1, 5), ActivityTask(0, 2, 9), ActivityTask(0, 3, 5)});
    // Target 9 comes before 5, and tasks 1 and 3, which share a target, keep their order from the
    // table.
    EXPECT_THAT(Ids(table.CheckTaskCfgList(7, true)), ElementsAre(2, 1, 3));
    EXPECT_THAT(Ids(table.CheckTaskCfgList(7, false)), ElementsAre(1, 2, 3));
}

TEST_F(ActivityBaseTest, TheFirstOpenActivityCounts) {
    // Noon of 1 May 2024 is second 1714564800.
    const OABaseCfgData& table = Load({Activity(1, "2024-05-01T10:00:00", "2024-05-01T12:00:00"),
                                       Activity(2, "2024-05-01T12:00:00+00:00", "2024-05-01T13:00:00+00:00"), Activity(3)},
                                      {});
    const auto open = [&](std::int64_t time, int hours) {
        const ActivityCfgItem* found = table.CheckActivityCfgItem(time, platform::TimeZone::Fixed(std::chrono::hours(hours)));
        return found ? found->Id : 0;
    };
    // Both ends of a period belong to it, so at noon activities 1 and 2 are open and the earlier
    // in the list wins. One second later just the second of them is.
    EXPECT_EQ(open(1714564800, 0), 1);
    EXPECT_EQ(open(1714564801, 0), 2);
    // Times without an offset are read in the zone given: at +8, activity 1 ends at 04:00 UTC and
    // is over by noon. Activity 2 names its offset and does not move.
    EXPECT_EQ(open(1714564800, 8), 2);
    EXPECT_EQ(open(1714564800 - 8 * 3600, 8), 1);
    EXPECT_EQ(open(1714564800 + 3601, 0), 3);
    EXPECT_EQ(open(1714564800 + 86400, 0), 0);
}

// The sample rows all have id 0 and belong to activity 0.
TEST_F(ActivityBaseTest, EachTableHasItsKindsOfRows) {
    const Tables tables(
        [](const std::string& key) {
            const auto blob = std::make_shared<std::string>(SampleBlob(key));
            // The second argument shares ownership of the bytes, which must outlive this call
            // because the buffer reads them after it returns.
            return TableBuffer(*blob, blob);
        },
        TableGroup::Client);
    // Names the kinds in a fixed order, each with a leading blank, and the expected texts must
    // follow both. An empty text means that none of the seven lookups found a row.
    const auto kinds = [](const OABaseCfgData& table) {
        std::string found;
        if (table.GetTaskCfgItem(0, 0)) found += " task";
        if (table.GetLotteryRewardCfgItem(0, 0)) found += " lottery";
        if (table.GetExchangeItem(0, 0)) found += " exchange";
        if (table.GetSumLotteryRewardCfgItem(0, 0)) found += " sum";
        if (table.GetLineRewardCfgItem(0, 0)) found += " line";
        if (!table.CheckActivityRankRewardCfgList(0).empty()) found += " rank";
        if (!table.CheckActivityDbGetCfgList(0).empty()) found += " source";
        return found;
    };
    EXPECT_EQ(kinds(*tables.ArmsCoatLotteryCfgData), "");
    EXPECT_EQ(kinds(*tables.CityCoatLotteryCfgData), " lottery sum line source");
    EXPECT_EQ(kinds(*tables.HeavenlyDivineWeaponCfgData), " task lottery exchange sum source");
    EXPECT_EQ(kinds(*tables.LuckyBreakLineLineCfgData), " task rank");
    EXPECT_EQ(kinds(*tables.LuckyPuzzleCfgData), " task lottery sum source");
    EXPECT_EQ(kinds(*tables.MinesweeperCfgData), " task rank");
    EXPECT_EQ(kinds(*tables.FestivalLoginCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalAnyRechargeCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalRechargeRebateCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalConsumeRebateCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalRewardSignCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalActiveRechargeCfgData), " task");
    EXPECT_EQ(kinds(*tables.FestivalDailyActiveTaskCfgData), " task lottery source");
    EXPECT_EQ(kinds(*tables.FestivalExChangeCfgData), " task exchange source");
    EXPECT_EQ(kinds(*tables.OSAccrueLoginCfgData), " task");
    EXPECT_EQ(kinds(*tables.OSAvatarIAPCfgData), "");
    EXPECT_EQ(kinds(*tables.OSContributionCfgData), " task lottery source");
    EXPECT_EQ(kinds(*tables.OSLegionActiveCfgData), " task source");
    EXPECT_EQ(kinds(*tables.OSLuckyTurnTableCfgData), " lottery source");
    EXPECT_EQ(kinds(*tables.OSPartyCarnivalCfgData), " exchange source");
    EXPECT_EQ(kinds(*tables.BetaActivityCfgData), "");
    EXPECT_EQ(kinds(*tables.ConsumeChestCfgData), " task lottery sum");
    EXPECT_EQ(kinds(*tables.OfficerExchangeCfgData), " task exchange source");
}

TEST_F(ActivityBaseTest, LotteryRewardsAreDrawnUpToTheirLimit) {
    FestivalDailyActiveTaskCfgItem row;
    row.ActivityList = {Activity(1)};
    row.LotteryList = {LotteryReward(1, 1, 5, 2), LotteryReward(1, 2, 5, 1), LotteryReward(1, 3, 5, 0),
                       LotteryReward(0, 4, 5, 9)};
    TestTables().With(&Tables::FestivalDailyActiveTaskCfgData, row).Install();
    const FestivalDailyActiveTaskCfgData& table = *CfgProvider::GetFestivalDailyActiveTaskCfgData();

    // The caller keeps the counts, and each draw adds to them under the reward's id. Passing the
    // same map again is what makes the limits hold across draws.
    OABaseCfgData::DrawnCounts counts;
    std::vector<std::int32_t> drawn;
    while (const LotteryRewardCfgItem* reward = table.RandomLotteryRewardOnce(1, counts)) drawn.push_back(reward->Id);
    // The draws end with null once the limits are used up: reward 1 comes twice, 2 once, and 3
    // also once, so a limit of 0 acts like 1. The order is random.
    EXPECT_THAT(drawn, UnorderedElementsAre(1, 1, 2, 3));
    EXPECT_THAT(counts, UnorderedElementsAre(Pair(1, 2), Pair(2, 1), Pair(3, 1)));
    // Activity 8 has no rewards, so the draw uses those of activity 0, where 4 is still below its
    // limit of 9.
    EXPECT_EQ(table.RandomLotteryRewardOnce(8, counts)->Id, 4);
}

TEST_F(ActivityBaseTest, LotteryRewardsKnowTheirCoat) {
    const auto coatOf = [](const std::string& reward) {
        // The coat id is worked out while a row is read, not when it is built, so the row has to
        // go through bytes.
        const std::string blob = BlobWriter().Put(LotteryReward(0, 0, 0, 0, reward)).Bytes;
        return TableBuffer(blob).Read<LotteryRewardCfgItem>().CoatId;
    };
    EXPECT_EQ(coatOf("TZ_1203:1"), 1203);
    // A second number after the coat's gives 0, as does another prefix.
    EXPECT_EQ(coatOf("TZ_1203_7:1"), 0);
    EXPECT_EQ(coatOf("WP_1203:1"), 0);
}

}  // namespace Dorrik
