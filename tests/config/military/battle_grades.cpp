/*
 * Checks lookups of battle grades by experience, level, command level and troop population, and of
 * daily rewards by rank. The rows of battle 7 are installed beside one of battle 3, whose values
 * would upset the results if the two were mixed. Lookups go through the part for one battle, and
 * some of them fail on the table that spans the battles. Results that come back through a
 * reference argument are checked along with the return value.
 */
#include "config/military/battle_grades.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

BattleGrade Grade(std::int32_t battle, std::int32_t level, std::int32_t exp, std::int32_t population, std::int32_t command) {
    BattleGrade grade;
    grade.BattleId = battle, grade.Level = level, grade.Exp = exp;
    grade.MaxSingleTroopPopu = population, grade.CmdLv = command;
    return grade;
}

DailyRankRwdCfgItem Ranks(std::int32_t battle, std::int32_t first, std::int32_t last) {
    DailyRankRwdCfgItem row;
    row.BattleId = battle, row.MinRank = first, row.MaxRank = last;
    return row;
}

}  // namespace

TEST(BattleGrades, FollowExperience) {
    TestTables()
        .With(&Tables::BattleGradeCfgData, Grade(7, 1, 0, 10, 1), Grade(3, 9, 5, 1, 1), Grade(7, 2, 100, 10, 3),
              Grade(7, 3, 300, 25, 4))
        .Install();
    const BattleGradeCfgData& grades = *CfgProvider::GetBattleGradeCfgData(7);

    struct Case {
        std::int32_t Exp, Level, Progress, UpLimit;
    };
    // Progress counts the rows whose Exp is reached, and the limit is the Exp of the next row, or
    // of the last one at the top. With 99 that is one row and a limit of 100. With -5 no row is
    // reached, so progress is 0, yet the level is still 1.
    for (const Case& c :
         {Case{-5, 1, 0, 0}, {99, 1, 1, 100}, {100, 2, 2, 300}, {299, 2, 2, 300}, {300, 3, 3, 300}, {999, 3, 3, 300}}) {
        // No case expects -1, so a limit left unwritten would show.
        std::int32_t limit = -1;
        EXPECT_EQ(grades.GetLevel(c.Exp), c.Level) << c.Exp;
        EXPECT_EQ(grades.GetExpProgress(c.Exp, limit), c.Progress) << c.Exp;
        EXPECT_EQ(limit, c.UpLimit) << c.Exp;
    }

    std::int32_t population = -1;
    EXPECT_EQ(grades.GetNextEstablishmentCntExp(9, population), 0);
    EXPECT_EQ(population, 10);
    // Level 2 has the same population of 10 and is passed over, so the next rise is to 25 at 300
    // experience. At the top population the last row comes back again.
    EXPECT_EQ(grades.GetNextEstablishmentCntExp(10, population), 300);
    EXPECT_EQ(population, 25);
    EXPECT_EQ(grades.GetNextEstablishmentCntExp(25, population), 300);
    EXPECT_EQ(population, 25);
}

TEST(BattleGrades, AreFoundByClampedLevels) {
    TestTables()
        .With(&Tables::BattleGradeCfgData, Grade(7, 1, 0, 10, 1), Grade(7, 2, 100, 10, 3), Grade(7, 4, 300, 25, 4))
        .Install();
    const BattleGradeCfgData& grades = *CfgProvider::GetBattleGradeCfgData(7);
    EXPECT_EQ(grades.GetBattleGrade(-3).Level, 1);
    EXPECT_EQ(grades.GetBattleGrade(2).Level, 2);
    EXPECT_EQ(grades.GetBattleGrade(9).Level, 4);
    EXPECT_EQ(grades.GetMaxSingleTroopPopu(9), 25);
    // Clamping covers just the ends. Level 3 lies between 1 and 4 but has no row, so it throws,
    // while a missing command level such as 2 gives null.
    EXPECT_THROW(grades.GetBattleGrade(3), platform::KeyNotFoundError);

    EXPECT_EQ(grades.GetBattleGradeByCmdLv(0), grades.Get(7, 1));
    EXPECT_EQ(grades.GetBattleGradeByCmdLv(2), nullptr);
    EXPECT_EQ(grades.GetBattleGradeByCmdLv(99), grades.Get(7, 4));

    // This is the table across battles, not the part for battle 7, and it refuses both lookups.
    const BattleGradeCfgData& whole = *CfgProvider::Installed().BattleGradeCfgData;
    EXPECT_THROW(whole.GetBattleGrade(1), platform::InvalidOperationError);
    EXPECT_THROW(whole.GetBattleGradeByCmdLv(1), platform::InvalidOperationError);
}

TEST(BattleGrades, RewardRanks) {
    // Both ends of a range count. Rank 3 lies in two ranges and goes to the earlier row, and rank
    // 11 belongs to battle 3, so battle 7 has nothing for it.
    TestTables().With(&Tables::DailyRankRwdCfgData, Ranks(7, 1, 1), Ranks(7, 2, 3), Ranks(7, 3, 10), Ranks(3, 11, 11)).Install();
    const DailyRankRwdCfgData& table = *CfgProvider::GetDailyRankRwdCfgData(7);
    EXPECT_EQ(table.GetRwdItem(0), nullptr);
    EXPECT_EQ(table.GetRwdItem(3), table.Get(7, 2));
    EXPECT_EQ(table.GetRwdItem(10), table.Get(7, 3));
    EXPECT_EQ(table.GetRwdItem(11), nullptr);
    EXPECT_THAT(table.GetRewardList(7), SizeIs(3));
    EXPECT_THAT(table.GetRewardList(3), IsEmpty());
}

}  // namespace Dorrik
