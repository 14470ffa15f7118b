/*
 * Tests which task of a day's programme is shown and which programme belongs to a weekday. Ties
 * and duplicates are settled by position: the first row wins.
 */
#include "config/economy/daily_programmes.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

TaskCfgItem Task(std::int32_t id, TD type, std::int32_t targetAmt) {
    TaskCfgItem task;
    task.TaskId = id, task.TaskType = type, task.TargetAmt = targetAmt;
    return task;
}

WeeklyDailyActivityCfgItem OnDay(std::int32_t day, WeeklyDailyTag tag) {
    WeeklyDailyActivityCfgItem row;
    row.WeeklyDay = day, row.Tag = tag;
    return row;
}

}  // namespace

TEST(DailyProgrammes, ShowTheLargestTaskOfEachType) {
    constexpr TD a = TD::TD_030206, b = TD::TD_030207;
    WeeklyDailyActivityCfgItem row;
    row.TaskList = {Task(1, a, 10), Task(2, b, 30), Task(3, a, 50), Task(4, b, 30), Task(1, b, 1)};
    // For type a the 50 beats the 10. For type b two tasks ask for 30 and the earlier one is kept.
    // The result points into the row's own TaskList, so the row must outlive it.
    EXPECT_THAT(row.GetTaskList(), ElementsAre(&row.TaskList[2], &row.TaskList[1]));
    // Id 1 is used twice, and the first task with it is found.
    EXPECT_EQ(row.GetTaskByTaskId(1), &row.TaskList[0]);
    EXPECT_EQ(row.GetTaskByTaskId(9), nullptr);
}

TEST_F(GameTest, ADayHasItsFirstActivity) {
    TestTables()
        .With(&Tables::WeeklyDailyActivityCfgData, OnDay(1, WeeklyDailyTag::LoginGift), OnDay(3, WeeklyDailyTag::KillEnemy),
              OnDay(3, WeeklyDailyTag::LuckyChest))
        .Install();
    EXPECT_EQ(CfgProvider::GetWeeklyDailyActivityCfgData()->GetByWeeklyDay(3)->Tag, WeeklyDailyTag::KillEnemy);
    EXPECT_EQ(CfgProvider::GetWeeklyDailyActivityCfgData()->GetByWeeklyDay(2), nullptr);
}

}  // namespace Dorrik
