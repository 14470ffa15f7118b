/*
 * Checks the war order tables: the weekly draw of tasks, tasks with a time limit, levels by score
 * and the test for a reward. A task names a target, and the target's row says whether it is a
 * battle task, so the draw needs three tables installed together. DrawWeek builds and installs
 * them anew for each call and then draws, and the tests also read the texts that a draw leaves
 * behind.
 */
#include "config/progression/war_order.hpp"

#include "config/core/task_progress.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// The first two get a row in the target table. The third never does, so a task that uses it cannot
// be sorted into a kind.
constexpr TD battleTarget = TD::TD_050601, otherTarget = TD::TD_050602, unknownTarget = TD::TD_050603;

TaskMiscCfgItem Target(TD id, bool isBattleTask) {
    TaskMiscCfgItem row;
    row.Id = static_cast<std::int32_t>(id), row.IsBattleTask = isBattleTask;
    return row;
}

WarOrderTaskCfgItem Task(std::int32_t seasonId, std::int32_t taskId, WarOrderTaskType type, TD target) {
    WarOrderTaskCfgItem row;
    row.SeasonId = seasonId, row.TaskId = taskId, row.TaskType = type, row.SubTaskId = target;
    return row;
}

WarOrderRewardCfgItem Level(std::int32_t seasonId, std::int32_t level, std::int32_t targetScore) {
    WarOrderRewardCfgItem row;
    row.SeasonId = seasonId, row.Level = level, row.TargetScore = targetScore;
    return row;
}

}  // namespace

class WarOrder : public GameTest {
protected:
    // Season 1 has battle tasks from 101 and others from 201 on, season 2 a season task, season 3 a task of an unknown kind.
    template <std::size_t... I>
    static std::vector<std::int32_t> DrawWeek(std::int32_t seasonId, std::int32_t weeklyTaskCnt, std::index_sequence<I...>) {
        using enum WarOrderTaskType;
        // The number wanted comes from the shared constants and not from an argument of the draw,
        // so they are installed along with the tasks.
        MiscItem constants;
        constants.WarOrderWeeklyTaskCnt = weeklyTaskCnt;
        TestTables()
            .With(&Tables::MiscCfgData, constants)
            .With(&Tables::TaskMiscCfgData, Target(battleTarget, true), Target(otherTarget, false))
            .With(&Tables::WarOrderTaskCfgData, Task(1, 101 + I, WeeklyTask, battleTarget)...,
                  Task(1, 201 + I, WeeklyTask, otherTarget)..., Task(1, 301, SeasonTask, otherTarget),
                  Task(2, 1, SeasonTask, otherTarget), Task(3, 1, WeeklyTask, unknownTarget))
            .Install();
        return CfgProvider::GetWarOrderTaskCfgData()->RandomWeeklyTaskList(seasonId);
    }
    // Turns the number into an index sequence, which the overload above expands into one row for
    // each index: 10 gives tasks 101 to 110 and 201 to 210.
    template <std::size_t TasksOfEachKind>
    static std::vector<std::int32_t> DrawWeek(std::int32_t seasonId, std::int32_t weeklyTaskCnt) {
        return DrawWeek(seasonId, weeklyTaskCnt, std::make_index_sequence<TasksOfEachKind>());
    }
};

TEST_F(WarOrder, AWeekHasSevenBattleTasks) {
    // Counts the ids in the same hundred as from. A repeated id gives -1, so each count also
    // checks that no task was drawn twice.
    const auto count = [](const std::vector<std::int32_t>& week, std::int32_t from) {
        return std::set(week.begin(), week.end()).size() == week.size()
                   ? std::ranges::count_if(week, [&](std::int32_t id) { return id / 100 == from / 100; })
                   : -1;
    };
    // Of 12 tasks, 7 are battle tasks and the remaining 12 - 7 = 5 are others.
    const auto week = DrawWeek<10>(1, 12);
    EXPECT_THAT(week, SizeIs(12));
    EXPECT_EQ(count(week, 101), 7);
    EXPECT_EQ(count(week, 201), 5);
    // Battle tasks come first in the list.
    EXPECT_THAT(std::vector(week.begin(), week.begin() + 7), Each(Lt(200)));
    // The 7 battle tasks are drawn even when only 5 tasks are wanted.
    EXPECT_EQ(count(DrawWeek<10>(1, 5), 101), 7);
    EXPECT_THAT(TakeTexts(), IsEmpty());

    // Only 4 of the 7 battle tasks exist, and 10 - 7 = 3 others join them, which makes 7 and not
    // 10.
    EXPECT_THAT(DrawWeek<4>(1, 10), SizeIs(7)) << "others don't stand in for battle tasks";
    EXPECT_THAT(TakeTexts(), ElementsAre("ChooseCnt(4) is too big!"));
    // Season 2 has no weekly task, so the week is empty and two texts are left, but nothing is
    // thrown.
    EXPECT_THAT(DrawWeek<1>(2, 10), IsEmpty());
    EXPECT_THAT(TakeTexts(), ElementsAre("invalid args!", "invalid args!"));
    // A target without a row stops the draw, and so does a season without any task in the line
    // below.
    EXPECT_THROW(DrawWeek<1>(3, 10), platform::KeyNotFoundError);
    EXPECT_THROW(DrawWeek<1>(9, 10), platform::ArgumentError);
}

TEST_F(WarOrder, SomeTasksHaveTheirTime) {
    DkDateTimeDuration time;
    // The task is not put into a table here, so PostInit must be called by hand once the text is
    // set. The limits are 100 and 200 seconds.
    time.StartDateTime.DateTimeString = "1970-01-01T00:01:40+00:00", time.StartDateTime.PostInit();
    time.EndDateTime.DateTimeString = "1970-01-01T00:03:20+00:00", time.EndDateTime.PostInit();
    for (const WarOrderTaskType type : {WarOrderTaskType::LeagueTask, WarOrderTaskType::SeasonTask}) {
        WarOrderTaskCfgItem task = Task(1, 1, type, otherTarget);
        const auto isActive = [&](std::int64_t now) { return task.IsTimeLimitTaskActive(now, platform::TimeZone()); };
        // Without times not even a league task is active.
        EXPECT_FALSE(isActive(150));
        task.Time = time;
        // Only the league task heeds its times, both ends included. The season task stays inactive
        // even within them.
        const bool isLimited = type == WarOrderTaskType::LeagueTask;
        EXPECT_FALSE(isActive(99));
        EXPECT_EQ(isActive(100), isLimited);
        EXPECT_EQ(isActive(200), isLimited);
        EXPECT_FALSE(isActive(201));
    }
}

TEST_F(WarOrder, AScoreReachesALevel) {
    // The rows of the two seasons are mixed, so a lookup must keep to its own season.
    TestTables()
        .With(&Tables::WarOrderRewardCfgData, Level(1, 1, 50), Level(2, 1, 0), Level(1, 2, 100), Level(2, 2, 10),
              Level(1, 3, 250))
        .Install();
    const WarOrderRewardCfgData& table = *CfgProvider::GetWarOrderRewardCfgData();
    // A score below the first target, 10 against 50, still counts as level 1.
    const std::pair<std::int32_t, std::int32_t> levelsOfScores[]{{10, 1}, {99, 1}, {100, 2}, {249, 2}, {250, 3}, {9999, 3}};
    for (const auto& [score, level] : levelsOfScores) EXPECT_EQ(table.GetLevel(1, score), level) << score;
    EXPECT_EQ(table.GetLevel(2, 9999), 2);
    // An unknown season gives level 1 too.
    EXPECT_EQ(table.GetLevel(9, 9999), 1);

    // In season 1 levels beyond either end get the first or last target. Season 2 has no level 3,
    // and the same 9 throws there and does not fall back to its last level.
    EXPECT_EQ(table.GetTargetScore(1, -4), 50);
    EXPECT_EQ(table.GetTargetScore(1, 9), 250);
    EXPECT_THROW(table.GetTargetScore(2, 9), platform::InvalidOperationError);
    // With already refuses a reward table without rows.
    EXPECT_THROW(TestTables().With(&Tables::WarOrderRewardCfgData), platform::InvalidOperationError);
}

TEST_F(WarOrder, ARewardNeedsAnIdAndACount) {
    WarOrderRewardCfgItem row;
    row.SilverReward = {"gold", 0}, row.GoldReward = {"gold", 1};
    EXPECT_FALSE(row.HavSilverRwd());
    EXPECT_TRUE(row.HavGoldRwd());
    row.GoldReward.ResId = "";
    EXPECT_FALSE(row.HavGoldRwd());
    // 2 to the power of 32 does not fit 32 bits. It throws although the id is still empty, so an
    // empty id does not spare the count from being converted.
    row.GoldReward.Num = 1LL << 32;
    EXPECT_THROW(row.HavGoldRwd(), platform::OverflowError);
}

}  // namespace Dorrik
