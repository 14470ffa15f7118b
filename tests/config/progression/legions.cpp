/*
 * Checks the legion tables: honour to level, weighted task draws, task rewards, flags and
 * patterns, and honour to milestone stage. Small helpers build rows,
 * TestTables().With(...).Install() puts them in place, and the tests read them back through
 * CfgProvider. A table must be installed before it is fetched, but some bad tables already throw
 * inside With. The draws share the global random generator, so that test seeds it first.
 */
#include "config/progression/legions.hpp"

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

LegionLevelCfgItem Level(std::int32_t level, std::int32_t honor, std::vector<std::int32_t> storeSlots = {}) {
    LegionLevelCfgItem row;
    row.Level = level, row.Honor = honor, row.StoreSlot = std::move(storeSlots);
    return row;
}

// Honor 7 and Gold 9 are the same for every task, so the reward test can tell the two amounts
// apart in the texts.
LegionTaskCfgItem Task(std::int32_t id, std::int32_t slot, std::int32_t mutex, std::int32_t power) {
    LegionTaskCfgItem row;
    row.Id = id, row.Slot = slot, row.Mutex = mutex, row.Power = power, row.Honor = 7, row.Gold = 9;
    return row;
}

LegionMilestoneCfgItem Milestone(std::int32_t stage, std::int32_t target) {
    LegionMilestoneCfgItem row;
    row.Stage = stage, row.Target = target;
    return row;
}

std::vector<std::string> Texts(const std::vector<ResAmount>& amounts) {
    std::vector<std::string> texts;
    for (const ResAmount& amount : amounts) texts.push_back(amount.ToConfigString());
    return texts;
}

}  // namespace

class LegionsTest : public GameTest {};

TEST_F(LegionsTest, HonourReachesLevels) {
    // The level numbers are out of step with the honour on purpose: 300 honour gives level 2,
    // though 100 gives level 3. Lookups must go by the Honor column, while MaxLevel is the highest
    // number, 3, and not the level of the last row.
    TestTables().With(&Tables::LegionLevelCfgData, Level(1, 50, {1}), Level(3, 100, {1, 2}), Level(2, 300)).Install();
    const LegionLevelCfgData& table = *CfgProvider::GetLegionLevelCfgData();
    EXPECT_EQ(table.MaxLevel(), 3);
    for (const auto& [honor, level] : {std::pair(50, 1), {99, 1}, {100, 3}, {299, 3}, {300, 2}, {10000, 2}})
        EXPECT_EQ(table.GetLevelItem(honor).Level, level) << honor;
    // Honour below the first threshold of 50 is an error. The error reports 10 as it is but -3 as
    // 0, so negative honour is raised to 0 before it is looked up.
    for (const auto& [honor, actual] : {std::pair(10, 10), {-3, 0}}) {
        try {
            table.GetLevelItem(honor);
            ADD_FAILURE() << honor;
        } catch (const platform::ArgumentOutOfRangeError& error) {
            EXPECT_EQ(error.Parameter(), "honor");
            EXPECT_EQ(error.ActualValue(), platform::Value(actual));
        }
    }
    // A slot opens at the first row that lists it, so slot 2 opens at level 3. Slot 9 is in no row
    // and gets the level of the last row, 2.
    for (const auto& [slot, level] : {std::pair(1, 1), {2, 3}, {9, 2}})
        EXPECT_EQ(table.GetStoreSlotUnlockLevel(slot), level) << slot;
    // There is no Install here: With itself refuses a level table without rows.
    EXPECT_THROW(TestTables().With(&Tables::LegionLevelCfgData), platform::InvalidOperationError);
}

TEST_F(LegionsTest, TasksAreDrawnByWeight) {
    TestTables()
        .With(&Tables::LegionTaskCfgData, Task(1, 1, 10, 1), Task(2, 1, 20, 3), Task(3, 1, 30, 0), Task(4, 2, 10, 5))
        .Install();
    const LegionTaskCfgData& table = *CfgProvider::GetLegionTaskCfgData();
    platform::Random::Seed(1);
    std::map<std::int32_t, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[table.GenerateRandomTask(1, {}).Id];
    // Task 1 has weight 1 of 1 + 3, so about 1000 of 4000 draws. Listing exactly two keys also
    // proves that task 3 with weight 0 and task 4 of slot 2 are not drawn.
    EXPECT_THAT(drawn, ElementsAre(Pair(1, AllOf(Gt(850), Lt(1150))), Pair(2, _)));
    // The second argument holds mutex values to leave out. Without 20 only task 1 still has
    // weight, so the answer is certain.
    EXPECT_EQ(table.GenerateRandomTask(1, {20}).Id, 1);
    // What remains here is task 3 with weight 0, and in the next line no task at all. Both throw,
    // yet the two calls leave only one text between them.
    EXPECT_THROW(table.GenerateRandomTask(1, {10, 20}), platform::IndexOutOfRangeError);
    EXPECT_THROW(table.GenerateRandomTask(2, {10}), platform::IndexOutOfRangeError);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("invalid args!")));
}

TEST_F(LegionsTest, TasksAreRewarded) {
    LegionMemberTaskCfgItem memberTask;
    memberTask.Id = 1, memberTask.Coin = 4;
    TestTables().With(&Tables::LegionTaskCfgData, Task(1, 1, 1, 1)).With(&Tables::LegionMemberTaskCfgData, memberTask).Install();
    const LegionTaskCfgData& table = *CfgProvider::GetLegionTaskCfgData();
    // The flag drops the honour entry and nothing else. Amounts of 0 stay in the list, so callers
    // can meet "legionCoin:0".
    EXPECT_THAT(Texts(table.GetTaskReward(1, false)), ElementsAre("legionHonor:7", "legionCoin:0", "gold:9"));
    EXPECT_THAT(Texts(table.GetTaskReward(1, true)), ElementsAre("legionCoin:0", "gold:9"));
    EXPECT_THAT(Texts(CfgProvider::GetLegionMemberTaskCfgData()->GetTaskReward(1)), ElementsAre("legionCoin:4", "gold:0"));
    EXPECT_THROW(table.GetTaskReward(2, true), platform::KeyNotFoundError);
}

TEST_F(LegionsTest, FlagsAndPatternsAreApart) {
    LegionFlagCfgItem row;
    row.LegionPatternList.emplace_back().Id = 5;
    row.LegionFlagList.emplace_back().Id = 6;
    TestTables().With(&Tables::LegionFlagCfgData, row).Install();
    const LegionFlagCfgData& table = *CfgProvider::GetLegionFlagCfgData();
    // Comparing addresses shows that the lookup hands out the table's own element, not a copy.
    EXPECT_EQ(table.GetPatternItem(5), &table.LegionPatternList[0]);
    EXPECT_EQ(table.GetFlagItem(6), &table.LegionFlagList[0]);
    EXPECT_EQ(table.GetFlagItem(5), nullptr);
}

TEST_F(LegionsTest, HonourCompletesMilestones) {
    TestTables().With(&Tables::LegionMilestoneCfgData, Milestone(1, 100), Milestone(2, 200), Milestone(3, 300)).Install();
    const LegionMilestoneCfgData& table = *CfgProvider::GetLegionMilestoneCfgData();
    for (const auto& [honor, stage] : {std::pair(99, 0), {100, 1}, {250, 2}, {300, 3}, {999, 3}})
        EXPECT_EQ(table.GetStageByHonor(honor), stage) << honor;
    // Unlike the level table, an empty milestone table can be installed; it throws only when a
    // stage is asked for.
    TestTables().With(&Tables::LegionMilestoneCfgData).Install();
    EXPECT_THROW(CfgProvider::GetLegionMilestoneCfgData()->GetStageByHonor(1), platform::InvalidOperationError);
}

}  // namespace Dorrik
