/*
 * Checks growth tasks and chapter rewards, which one table holds for all battles and CfgProvider
 * hands out per battle. The same task id can occur in several battles, so lookups by id alone make
 * sense only on the table of one battle. The rows installed before each test cover tasks opened by
 * a chapter, by another task or from the start.
 */
#include "config/progression/growth_tasks.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

GrowUpTaskCfgItem Task(std::int32_t battleId, std::int32_t id, std::int32_t preChapter, std::int32_t preTask, std::int32_t typ,
                       bool collectInStart = false) {
    GrowUpTaskCfgItem row;
    row.BattleId = battleId, row.Id = id, row.PreChapter = preChapter, row.PreTask = preTask, row.Typ = typ;
    row.CollectInStart = collectInStart;
    return row;
}

// Makes one matcher per id, so both the order and the number of rows must agree.
auto HaveIds(auto... ids) { return ElementsAre(Pointee(Field(&GrowUpTaskCfgItem::Id, ids))...); }

}  // namespace

class GrowthTasks : public GameTest {
protected:
    void SetUp() override {
        GrowUpChapterRwdItem chapter;
        chapter.BattleId = 3, chapter.Chapter = 2, chapter.Rwds = {{"gold", 1}};
        TestTables()
            .With(&Tables::GrowUpTaskCfgData, Task(3, 7, 2, 0, 1), Task(3, 8, 4, 0, 2, true), Task(4, 7, 9, 0, 1),
                  Task(3, 9, 2, 7, 3), Task(3, 10, 2, 0, 4), Task(3, 11, 2, 0, 3), Task(3, 12, 2, 0, 0))
            .With(&Tables::GrowUpChapterRwdCfgData, chapter)
            .Install();
    }
};

TEST_F(GrowthTasks, AreOpenedByAChapterOrATask) {
    const GrowUpTaskCfgData& table = *CfgProvider::GetGrowUpTaskCfgData(3);
    // Task 9 also has chapter 2 but waits for task 7, so it is not opened by the chapter.
    EXPECT_THAT(table.GetOpenTaskList(2), HaveIds(7, 10, 11, 12));
    EXPECT_THAT(table.GetOpenTaskIdArray(7), ElementsAre(9));
    // Task 8 belongs to chapter 4 and is included because it collects from the start.
    EXPECT_THAT(table.GetOpenTaskListAndCollectInStart(2), HaveIds(7, 8, 10, 11, 12));
    EXPECT_THAT(table.GetNextTaskCfgItems(7), ElementsAre(Pair(9, table.Get(3, 9))));
    // Chapter 9 belongs to battle 4 and must not count here.
    EXPECT_EQ(table.MaxChapter(), 4);
    EXPECT_THROW(GrowUpTaskCfgData().MaxChapter(), platform::InvalidOperationError);
}

TEST_F(GrowthTasks, ListsOfTheMainPageStay) {
    const GrowUpTaskCfgData& table = *CfgProvider::GetGrowUpTaskCfgData(3);
    // The list is held by reference while many other chapters are asked for. Those calls must
    // neither move nor change it, or callers that keep a list would be left with a dangling
    // reference.
    const auto& list = table.GetMainPageTaskList(2);
    for (std::int32_t chapter = 3; chapter < 100; ++chapter) EXPECT_THAT(table.GetMainPageTaskList(chapter), Not(SizeIs(Gt(1u))));
    // Of the tasks chapter 2 opens, those with Typ 4 and 0 (10 and 12) stay off the main page.
    EXPECT_THAT(list, HaveIds(7, 11));
    EXPECT_EQ(&table.GetMainPageTaskList(2), &list);
    EXPECT_EQ(table.GetMainPageTaskListCount(2), 2);
    EXPECT_THAT(table.GetAllMainPageTaskIdArray(2), ElementsAre(7, 11));
}

TEST_F(GrowthTasks, BelongToABattle) {
    const GrowUpTaskCfgData& whole = *CfgProvider::Installed().GrowUpTaskCfgData;
    const GrowUpTaskCfgData& copy = *CfgProvider::GetGrowUpTaskCfgData(4);
    // The table of a battle gives the same row as the whole table does under battle 4, not the
    // task 7 of battle 3.
    EXPECT_EQ(copy.GetGrowUpTaskCfgItem(7), whole.Get(4, 7));
    EXPECT_FALSE(copy.IsGrowUpTask(8));
    // The whole table belongs to no battle, so even an existing id is not found this way.
    EXPECT_FALSE(whole.IsGrowUpTask(7));

    const GrowUpChapterRwdCfgData& chapters = *CfgProvider::GetGrowUpChapterRwdCfgData(3);
    EXPECT_THAT(chapters.GetReward(2), SizeIs(1));
    EXPECT_THAT(chapters.GetReward(3), IsEmpty());
}

}  // namespace Dorrik
