/*
 * Checks how the tasks of one battle are grouped into chapters. Asking the provider for battle 7
 * gives a view with that battle's rows and the stages built from them, whereas the whole installed
 * table finds rows by id but has no stage for chapter 2.
 */
#include "config/military/process_tasks.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

ProcessTaskCfgItem Task(std::int32_t battle, std::int32_t id, std::int32_t chapter, std::int32_t start, std::int32_t end) {
    ProcessTaskCfgItem task;
    task.BattleId = battle, task.Id = id, task.Chatper = chapter, task.StartTm = start, task.EndTm = end;
    return task;
}

}  // namespace

TEST(ProcessTasks, StandInChapters) {
    TestTables()
        .With(&Tables::ProcessTaskCfgData, Task(7, 1, 2, 10, 20), Task(3, 1, 9, 0, 0), Task(7, 5, 1, 0, 10), Task(7, 4, 2, 5, 50),
              Task(7, 9, 3, 0, 0))
        .Install();
    const ProcessTaskCfgData& tasks = *CfgProvider::GetProcessTaskCfgData(7);
    // Chapter 9 belongs to battle 3, so it does not raise the maximum. The stages below follow the
    // first task of each chapter in table order.
    EXPECT_EQ(tasks.MaxChapter, 3);
    EXPECT_THAT(tasks.GetAllProcessStageCfgItem(),
                ElementsAre(Field(&ProcessStageCfgItem::Chatper, 2), Field(&ProcessStageCfgItem::Chatper, 1),
                            Field(&ProcessStageCfgItem::Chatper, 3)));
    const ProcessStageCfgItem& second = *tasks.GetProcessStageCfgItem(2);
    EXPECT_EQ(second.BattleCfgId(), 7);
    // The times are those of the chapter's first row, task 1; task 4, with 5 to 50, does not widen
    // them.
    EXPECT_EQ(second.StartTime, 10);
    EXPECT_EQ(second.EndTime, 20);
    EXPECT_EQ(tasks.GetProcessStageCfgItem(4), nullptr);

    EXPECT_THAT(tasks.GetOpenTaskIdArray(2), ElementsAre(1, 4));
    EXPECT_THAT(tasks.GetOpenTaskList(2), ElementsAre(tasks.Get(7, 1), tasks.Get(7, 4)));
    EXPECT_THAT(tasks.GetOpenTaskList(9), IsEmpty());
    EXPECT_EQ(tasks.GetOrDefault(4), tasks.Get(7, 4));
    EXPECT_EQ(tasks.GetOrDefault(2), nullptr);

    const ProcessTaskCfgData& whole = *CfgProvider::Installed().ProcessTaskCfgData;
    EXPECT_EQ(whole.GetProcessStageCfgItem(2), nullptr);
    EXPECT_EQ(whole.GetOrDefault(9), tasks.Get(7, 9));
}

}  // namespace Dorrik
