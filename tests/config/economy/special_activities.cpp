/*
 * Tests the beta activity table, with its login tasks and the parts that can be active, and the
 * lottery of the consume chest. One row holds the lists of several activities, so the tests mix in
 * entries of other activities to show which queries filter by activity and which do not.
 */
#include "config/economy/special_activities.hpp"

#include "config/economy/activity_samples.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class SpecialActivitiesTest : public GameTest {
protected:
    // The reference is to the table just installed. Calling this again installs another one, so
    // fetch the new reference.
    static BetaActivityCfgData& Load(const BetaActivityCfgItem& row) {
        TestTables().With(&Tables::BetaActivityCfgData, row).Install();
        return *CfgProvider::GetBetaActivityCfgData();
    }
};

TEST_F(SpecialActivitiesTest, LoginTasksComeOneAfterAnother) {
    BetaActivityCfgItem row;
    row.ActivityList = {Activity(7)};
    // The task of activity 6 sits between those of activity 7 on purpose. Looking up a task must
    // skip it, but the maximum runs over the whole list and finds its 99.
    row.LoginTaskList = {ActivityTask(7, 1, 1), ActivityTask(6, 9, 99), ActivityTask(7, 2, 3), ActivityTask(7, 3, 7)};
    BetaActivityCfgData& table = Load(row);
    // The task given is the first whose count is above the one reached: 0 gives the task for 1,
    // and 1 gives the task for 3. From 7 on there is none left and the last task stays.
    for (const auto& [reached, task] : {std::pair{0, 1}, {1, 2}, {3, 3}, {7, 3}, {100, 3}})
        EXPECT_EQ(table.GetReachLoginTaskCfgItem(7, reached)->TaskId, task) << reached;
    EXPECT_EQ(table.GetReachLoginTaskCfgItem(8, 0), nullptr);
    EXPECT_EQ(table.MaxLoginTaskCnt(), 99);
    EXPECT_THAT(table.CheckTaskCfgList(7, false), IsEmpty());
    row.LoginTaskList.clear();
    // A maximum of no tasks has no value, so it throws instead of giving 0.
    EXPECT_THROW(Load(row).MaxLoginTaskCnt(), platform::InvalidOperationError);
}

TEST_F(SpecialActivitiesTest, TheOpenActivityHasSomeOfTheParts) {
    BetaActivityCfgItem row;
    row.ActivityList = {Activity(7)};
    row.LoginTaskList = {ActivityTask(7, 1, 1)};
    // Belongs to activity 6 while 7 is open, so it must not make a part of the open activity
    // active.
    row.ContendTaskList = {ActivityTask(6, 1, 1)};
    row.ContendLegionRankReward = {RankReward(7, 1, 1)};
    const BetaActivityCfgData& table = Load(row);
    std::int32_t actId = 0;
    // The call writes the id of the open activity to actId. It does so even when the part asked
    // for is inactive, and resets it to 0 when no activity is open at that time.
    const auto isActive = [&](BetaActivityType type, std::int64_t time = 1714564800) {
        return table.IsActiveActivity(type, time, platform::TimeZone(), actId);
    };
    for (const auto& [type, active] : {std::pair{BetaActivityType::WelcomeGift, true},
                                       {BetaActivityType::FrontLineClash, false},
                                       {BetaActivityType::PeakDuel, false},
                                       {BetaActivityType::WoodpeckerPlan, true},
                                       {BetaActivityType::RechargeParty, false},
                                       {BetaActivityType::None, false}}) {
        EXPECT_EQ(isActive(type), active) << platform::EnumText(type);
        EXPECT_EQ(actId, 7);
    }
    EXPECT_FALSE(isActive(BetaActivityType::WoodpeckerPlan, 0));
    EXPECT_EQ(actId, 0);
}

TEST_F(SpecialActivitiesTest, ChestsGiveRewardsOfTheirActivity) {
    ConsumeChestCfgItem row;
    row.ActivityList = {Activity(1), Activity(2)};
    row.LotteryList = {LotteryReward(1, 1, 1, 1, "gold:1"), LotteryReward(2, 2, 1, 1, "oil:1")};
    TestTables().With(&Tables::ConsumeChestCfgData, row).Install();
    const ConsumeChestCfgData& table = *CfgProvider::GetConsumeChestCfgData();
    EXPECT_THAT(table.RandomLotteryResAmounts(1, 5), AllOf(SizeIs(5), Each(Field(&ResAmount::ResId, "gold"))));
    // Activity 3 is not in the table. The draw gives nothing and reports one text, which the next
    // line takes and checks.
    EXPECT_THAT(table.RandomLotteryResAmounts(3, 5), IsEmpty());
    EXPECT_THAT(TakeTexts(), ElementsAre("invalid args!"));
}

}  // namespace Dorrik
