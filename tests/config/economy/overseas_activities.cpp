/*
 * Tests the tables of overseas activities: contribution rewards, legion activity points and the
 * lucky turntable. Rows are built in memory, installed through TestTables and read back through
 * CfgProvider, so the lookups run on loaded tables. The contribution table carries state: a call
 * chooses which reward list later checks return, while lookups for the other tables depend on the
 * activity id alone.
 */
#include "config/economy/overseas_activities.hpp"

#include "config/economy/activity_samples.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class OverseasActivitiesTest : public GameTest {};

TEST_F(OverseasActivitiesTest, ContributionsHaveTwoListsOfRewards) {
    OSContributionCfgItem row;
    row.ActivityList = {Activity(1)};
    row.ContributionRewardList = {ActivityRow<SumLotteryRewardCfgItem>(1, 11), ActivityRow<SumLotteryRewardCfgItem>(1, 12)};
    row.ServerContributionRewardList = {ActivityRow<SumLotteryRewardCfgItem>(1, 21)};
    row.LotteryList = {LotteryReward(1, 5, 1, 1)};
    TestTables().With(&Tables::OSContributionCfgData, row).Install();
    OSContributionCfgData& table = *CfgProvider::GetOSContributionCfgData();
    // Until a list has been chosen the check gives nothing, although both reward lists have rows
    // for activity 1.
    EXPECT_THAT(table.CheckSumLotteryRewardCfgList(1), IsEmpty());

    // True selects the personal list (11, 12) and false the server list (21). The getter on the
    // line after next takes its own flag, so it still reads the server list while the personal one
    // is selected.
    table.SetSumLotteryRewardCfgItems(true);
    const auto& personal = table.CheckSumLotteryRewardCfgList(1);
    EXPECT_EQ(table.GetSumLotteryRewardCfgItems(false).at(0).Id, 21);
    EXPECT_EQ(table.GetSumLotteryRewardCfgItem(1, 12)->Id, 12);

    table.SetSumLotteryRewardCfgItems(false);
    EXPECT_THAT(table.CheckSumLotteryRewardCfgList(1), ElementsAre(Pointee(Field(&SumLotteryRewardCfgItem::Id, 21))));
    EXPECT_THAT(personal, SizeIs(2));  // what was handed out stays
    table.SetSumLotteryRewardCfgItems(true);
    EXPECT_THAT(table.CheckSumLotteryRewardCfgList(1), SizeIs(2));

    for (int i = 0; i < 3; ++i) EXPECT_EQ(table.RandomLotteryRewardOnce(1)->Id, 5);
    // Activity 0 has no lottery rows, which gives null rather than an error.
    EXPECT_EQ(table.RandomLotteryRewardOnce(0), nullptr);
}

TEST_F(OverseasActivitiesTest, TargetRewardsBelongToTheirActivityOnly) {
    // Reward 1 exists for activities 0 and 2, so a search by reward id alone would stop at the row
    // of activity 0. The tables list only activity 1 as an activity, which has no rewards here.
    const std::vector rewards{ActivityRow<ActivityRewardCfgItem>(0, 1), ActivityRow<ActivityRewardCfgItem>(2, 1),
                              ActivityRow<ActivityRewardCfgItem>(2, 3)};
    OSLegionActiveCfgItem legions;
    legions.ActivityList = {Activity(1)}, legions.LegionActivePointRewardList = rewards;
    OSLuckyTurnTableCfgItem turntable;
    turntable.ActivityList = {Activity(1)}, turntable.RewardList = rewards;
    TestTables().With(&Tables::OSLegionActiveCfgData, legions).With(&Tables::OSLuckyTurnTableCfgData, turntable).Install();

    OSLegionActiveCfgData& table = *CfgProvider::GetOSLegionActiveCfgData();
    EXPECT_THAT(table.GetActivityRewardList(2), SizeIs(2));
    EXPECT_THAT(table.GetActivityRewardList(1), IsEmpty());
    EXPECT_EQ(table.GetActivityRewardCfgItem(2, 1)->ActId, 2);
    EXPECT_EQ(table.GetActivityRewardCfgItem(1, 1), nullptr);
    EXPECT_EQ(CfgProvider::GetOSLuckyTurnTableCfgData()->GetActivityRewardCfg(2, 3)->Id, 3);
    EXPECT_EQ(CfgProvider::GetOSLuckyTurnTableCfgData()->GetActivityRewardCfg(1, 1), nullptr);
}

}  // namespace Dorrik
