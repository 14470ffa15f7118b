/*
 * Checks how the counts reported for a task target turn into progress, where the tag in the
 * target's table row picks the rule. The fixture installs rows for tags 0 to 6 before a test runs,
 * and its Select and Merge helpers wrap plain counts into records of one target and pass them to
 * TaskHelper. Selecting yields one amount, merging changes a stored list. The later cases cover
 * the records themselves and the battle check of a row.
 */
#include "config/core/task_progress.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// The target 100 + n has the merge tag n.
TaskMiscCfgItem Target(std::int32_t tag) {
    TaskMiscCfgItem row;
    row.Id = 100 + tag, row.TagId = tag;
    return row;
}

// No row is installed for this id, so it pins the fallback: it adds up as tag 0 does, yet a change
// from 5 to 3 brings it no progress towards 10.
constexpr std::int32_t unknown = 99;

}  // namespace

class TaskProgressTest : public GameTest {
protected:
    using Records = TaskHelper::TaskRecordList;

    void SetUp() override {
        TestTables()
            .With(&Tables::TaskMiscCfgData, Target(0), Target(1), Target(2), Target(3), Target(4), Target(5), Target(6))
            .Install();
    }
    static std::int32_t Select(std::int32_t td, std::vector<std::int64_t> counts, std::int64_t oldAmt) {
        // The foreign 1000 exposes a selection that ignores the target: with tag 0, the counts 5
        // and 3 and an old 2 must give 10, not 1010.
        Records records{{7, 1000}};
        for (const std::int64_t count : counts) records.emplace_back(td, count);
        return TaskHelper::SelectTaskAmt(records, td, oldAmt);
    }
    // The counts that stand for the target after those were merged into 4 and 9.
    static std::vector<std::int64_t> Merge(std::int32_t td, std::vector<std::int64_t> counts) {
        Records records{{7, 1000}, {td, 4}, {td, 9}}, added;
        for (const std::int64_t count : counts) added.emplace_back(td, count);
        TaskHelper::MergeTaskRecord(records, added);
        EXPECT_EQ(records[0], TaskRecord(7, 1000));
        std::vector<std::int64_t> result;
        // Index 0 holds the foreign record, which merging must leave in place.
        for (std::size_t i = 1; i < records.size(); ++i) result.push_back(records[i].Num);
        return result;
    }
};

TEST_F(TaskProgressTest, TheTagSaysHowRecordsAddUp) {
    for (const std::int32_t td : {100, unknown}) EXPECT_EQ(Select(td, {5, 3}, 2), 10);
    for (const std::int32_t td : {101, 105}) EXPECT_EQ(Select(td, {5, 3}, 4), 5);
    for (const std::int32_t td : {102, 106}) EXPECT_EQ(Select(td, {5, 3}, 2), 2);
    EXPECT_EQ(Select(103, {5, 3}, 4), 3);
    EXPECT_EQ(Select(104, {5, 3}, 2), 10);
    // For tag 4 the counts -1 and 0 are signals, not amounts: -1 makes the result 0, and in the
    // next case 0 makes it 1, without adding the counts around them. GenResetRecord and
    // GenRestartRecord make such counts.
    EXPECT_EQ(Select(104, {5, 3, -1, 7}, 0), 0);
    EXPECT_EQ(Select(104, {5, 0, 2}, 0), 1);
    EXPECT_EQ(Select(100, {}, 2), 2);
    // The sum 1 + 2147483647 is formed in 64 bits; as an int it wraps to -2147483648, and the
    // mismatch raises the error.
    EXPECT_THAT([] { Select(100, {2147483647}, 1); },
                ThrowsMessage<platform::OverflowError>("td:100 newAmt:2147483648 intAmt:-2147483648 超过了 int 型上限"));
}

TEST_F(TaskProgressTest, TheTagSaysHowARecordIsMerged) {
    // The sum goes into the target's first record, 4 + 3 + 0 + 2 = 9, and the second keeps its own
    // 9.
    for (const std::int32_t td : {100, unknown}) EXPECT_THAT(Merge(td, {3, 0, 2}), ElementsAre(9, 9));
    for (const std::int32_t td : {101, 105}) EXPECT_THAT(Merge(td, {3, 6}), ElementsAre(6, 9));
    // These tags keep counts apart: the new 9 becomes a third record beside the old 9, while the 0
    // leaves none.
    for (const std::int32_t td : {102, 104, 106}) EXPECT_THAT(Merge(td, {9, 0}), ElementsAre(4, 9, 9));
    EXPECT_THAT(Merge(103, {3, 6}), ElementsAre(3, 9));

    Records records;
    TaskHelper::MergeTaskRecord(records, {{101, 7}, {103, 7}, {102, 7}});
    // A missing record starts from 0: the larger of 0 and 7 is 7 for tag 1, the smaller is 0 for
    // tag 3.
    EXPECT_THAT(records, ElementsAre(TaskRecord(101, 7), TaskRecord(103, 0), TaskRecord(102, 7)));
    TaskRecord none;
    none.Num = 1;
    EXPECT_THROW(TaskHelper::MergeTaskRecord(records, none), platform::ArgumentError);
}

TEST_F(TaskProgressTest, TheTagSaysWhichAmountHoldsAndWhetherItCounts) {
    struct Case {
        std::int32_t Td, Merged;
        bool Rises, Falls;
    };
    // From 5 to 3, towards 10 or 1.
    for (const Case& c : {Case{100, 5, true, false},
                          {101, 5, false, false},
                          {102, 3, true, false},
                          {103, 3, false, true},
                          {104, 5, true, false},
                          {105, 5, false, false},
                          {106, 3, true, false},
                          {unknown, 5, false, false}}) {
        EXPECT_EQ(TaskHelper::PositiveMergeTaskAmt(c.Td, 3, 5), c.Merged) << c.Td;
        EXPECT_EQ(TaskHelper::AvailableTargetTypeAmt(TD{c.Td}, 3, 5, 10), c.Rises) << c.Td;
        EXPECT_EQ(TaskHelper::AvailableTargetTypeAmt(TD{c.Td}, 3, 5, 1), c.Falls) << c.Td;
        EXPECT_FALSE(TaskHelper::AvailableTargetTypeAmt(TD{c.Td}, 3, 5, 5)) << c.Td;
    }
    // Tag 1 goes by the maximum, so 3 after 5 was no progress but 6 is.
    EXPECT_TRUE(TaskHelper::AvailableTargetTypeAmt(TD{101}, 6, 5, 10));
    EXPECT_FALSE(TaskHelper::AvailableTargetTypeAmt(std::nullopt, 6, 5, 10));
}

TEST_F(TaskProgressTest, EachPlayerHasAList) {
    platform::OrderedMap<std::int64_t, Records> all;
    TaskHelper::TaskRecords(all, 5).emplace_back(101, 1);
    EXPECT_THAT(TaskHelper::TaskRecords(all, 5), SizeIs(1));
    // Asking for a player's list is enough to create it, hence the size of 2 below.
    EXPECT_THAT(TaskHelper::TaskRecords(all, 6), IsEmpty());
    EXPECT_EQ(all.size(), 2u);
}

TEST_F(TaskProgressTest, RecordsNeedATarget) {
    EXPECT_THAT([] { TaskRecord(0, 1); }, ThrowsMessage<platform::ArgumentError>("tt can't be 0"));
    EXPECT_THAT([] { TaskRecord::GenResetRecord(TD::None); }, ThrowsMessage<platform::ArgumentError>("tt can't be None"));
    EXPECT_EQ(TaskRecord::GenResetRecord(TD::TD_010101), TaskRecord(10101, -1));
    EXPECT_EQ(TaskRecord::GenRestartRecord(TD::TD_010101).Num, 0);
    EXPECT_TRUE(TaskRecord(1, 2).SameType({1, 3}));
    EXPECT_NE(TaskRecord(1, 2), TaskRecord(1, 3));
    // The halves of the 64-bit count are XORed, 5 ^ 3, and then XORed with the id times 397, 2 *
    // 397 = 794.
    EXPECT_EQ(TaskRecord(2, (3L << 32) + 5).GetHashCode(), (5 ^ 3) ^ 794);
    EXPECT_EQ(TaskRecord(1, -5).Amt(), -5);
    EXPECT_THAT([] { TaskRecord(1, 2147483648).Amt(); },
                ThrowsMessage<platform::OverflowError>("td:1 intNum:-2147483648 Num:2147483648 超过了 int 型上限"));
}

TEST_F(TaskProgressTest, TargetsMayBeMeantForOneBattle) {
    TaskMiscCfgItem row = Target(1);
    EXPECT_TRUE(row.CheckBattleCfgId(3, 4));
    // The two ids are compared only once this flag is set: 3 and 4 then fail and 4 and 4 pass,
    // while a second id of 0 fits 3 as well.
    row.IsBattleTask = true;
    EXPECT_FALSE(row.CheckBattleCfgId(3, 4));
    EXPECT_TRUE(row.CheckBattleCfgId(3, 0));
    EXPECT_TRUE(row.CheckBattleCfgId(4, 4));

    row.PageId = PageNo::UI_2100101, row.JumpType = TaskJumpType::RebelCamp;
    EXPECT_EQ(row.ToString(),
              "{ id:101,tagId:1,typeId:0,pageId:UI_2100101,jumpType:RebelCamp,jumpUnitType:0,jumpUnitMinLevel:0,"
              "jumpUnitMaxLevel:0,redirectId:0,isBattleTask:True,iconIndex:0,}");
    EXPECT_EQ(row.GetTypeId(), -1157766106);
}

}  // namespace Dorrik
