/*
 * Checks the mini game's level tables: experience and progress, maps and their stars, the random
 * choices of a wave, strategies and battle slots. Table lookups go through installed rows, while
 * waves and strategies are used as bare items whose PostInit must run after their fields are set.
 * Random choices are checked by counting many draws from a fixed seed and comparing them with the
 * shares that the weights give.
 */
#include "config/progression/mini_game_levels.hpp"

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

using BO::MiniGameMissionTaskType;
using BO::UnitCode;

namespace {

MiniGameExpCfgItem Level(std::int32_t level, std::int32_t exp, std::int32_t unitMaxLevel) {
    MiniGameExpCfgItem row;
    row.Level = level, row.Exp = exp, row.UnitMaxLevel = unitMaxLevel;
    return row;
}

MiniGameLevelCfgItem Map(std::int32_t id) {
    MiniGameLevelCfgItem row;
    row.Id = id;
    return row;
}

// How often each answer came in 3000 draws.
template <class Draw>
auto Count(Draw draw) {
    std::map<decltype(draw()), int> counts;
    for (int i = 0; i < 3000; ++i) ++counts[draw()];
    return counts;
}

// Both bounds are exclusive. The expected count is a share of the 3000 draws made by Count, so the
// two must change together.
auto About(int count) { return AllOf(Gt(count - 100), Lt(count + 100)); }

}  // namespace

class MiniGameLevels : public GameTest {
protected:
    // Runs before each test, so the draws of one test don't depend on which tests ran earlier.
    void SetUp() override { platform::Random::Seed(1); }
};

TEST_F(MiniGameLevels, ExperienceReachesALevel) {
    TestTables().With(&Tables::MiniGameExpCfgData, Level(1, 50, 3), Level(2, 100, 5), Level(3, 300, 5)).Install();
    const MiniGameExpCfgData& table = *CfgProvider::GetMiniGameExpCfgData();
    struct Case {
        std::int32_t Exp, Level;
        float Progress;
    };
    // Progress is the way from this level's Exp to the next one's: 150 lies (150 - 100) / (300 -
    // 100) = 0.25 into level 2. Below the first level it goes negative, (10 - 50) / 50 = -0.8, and
    // at the last level it is 1 however much experience there is.
    for (const Case& c :
         {Case{50, 1, 0}, {10, 1, -0.8f}, {75, 1, 0.5f}, {100, 2, 0}, {150, 2, 0.25f}, {300, 3, 1}, {1000, 3, 1}}) {
        EXPECT_EQ(table.GetLevel(c.Exp), c.Level) << c.Exp;
        EXPECT_EQ(table.GetExpProgress(c.Exp), c.Progress) << c.Exp;
    }
    EXPECT_EQ(table.GetLevelNeedExp(2), 100);
    // Levels without a row, above or below, need 0 instead of throwing.
    EXPECT_EQ(table.GetLevelNeedExp(4), 0);
    EXPECT_EQ(table.GetLevelNeedExp(0), 0);
    // Level 1 allows units up to 3 and level 2 up to 5, so a unit of level 4 needs level 2. No
    // level allows 9, and the last one is given.
    EXPECT_EQ(table.GetUnitMinNeedLevel(4), 2);
    EXPECT_EQ(table.GetUnitMinNeedLevel(9), 3);
    EXPECT_THROW(MiniGameExpCfgData().GetLevel(0), platform::IndexOutOfRangeError);
    EXPECT_THROW(MiniGameExpCfgData().GetUnitMinNeedLevel(0), platform::IndexOutOfRangeError);
}

TEST_F(MiniGameLevels, MapsHaveStars) {
    TestTables().With(&Tables::MiniGameLevelCfgData, Map(30), Map(0), Map(7)).Install();
    const MiniGameLevelCfgData& table = *CfgProvider::GetMiniGameLevelCfgData();
    // Ids beyond either end give the map with the lowest or highest id, whatever the order of the
    // rows. A gap in between, such as 8, gives null.
    EXPECT_EQ(table.GetLevelCfgItem(-3)->Id, 0);
    EXPECT_EQ(table.GetLevelCfgItem(1000)->Id, 30);
    EXPECT_EQ(table.GetLevelCfgItem(8), nullptr);

    EXPECT_TRUE(table.IsTaskReached(MiniGameMissionTaskType::Win, MiniGameLevelCfgData::Win));
    EXPECT_TRUE(table.IsTaskReached(MiniGameMissionTaskType::Lose, MiniGameLevelCfgData::LoseStartMask));
    EXPECT_FALSE(table.IsTaskReached(MiniGameMissionTaskType::Kill, 5));

    MiniGameLevelCfgItem map;
    // Each limit equals the number of its task type and each reward is ten times that, so the loop
    // can compare with type itself. Type 0 has no star and gives 0 for both.
    map.KillStarLimit = 1, map.TimeStarLimit = 2, map.LostStarLimit = 3;
    map.KillStarRwdSilver = 10, map.TimeStarRwdSilver = 20, map.LostStarRwdSilver = 30;
    for (std::int32_t type = 0; type < 4; ++type) {
        EXPECT_EQ(map.GetStarTarget(static_cast<MiniGameMissionTaskType>(type)), type);
        EXPECT_EQ(map.GetStarRewardSilver(static_cast<MiniGameMissionTaskType>(type)), 10 * type);
    }
}

TEST_F(MiniGameLevels, AWaveChoosesUnitsByWeight) {
    MiniGameMissionWaveCfgItem wave;
    const auto choose = [&] { return wave.ChooseRandomUnit(); };
    // A wave without weights answers false and None, and does not throw.
    EXPECT_THAT(Count(choose), ElementsAre(Pair(Pair(false, UnitCode::None), 3000)));
    // The weights add up to 4, so T1 gets 3/4 of 3000 = 2250 and M1 gets 750. E1 with weight 0
    // must not appear.
    wave.UnitSelectWeight = {{"E1", 0}, {"T1", 3}, {"M1", 1}};
    wave.PostInit();
    EXPECT_THAT(Count(choose),
                ElementsAre(Pair(Pair(true, UnitCode::T1), About(2250)), Pair(Pair(true, UnitCode::M1), About(750))));
    wave.UnitSelectWeight = {{"t1", 5}, {"T1", 1}};
    // The total is set by hand, 5 + 1 = 6, because PostInit is not run again after the weights
    // change. All draws must give T1, although "t1" carries most of the weight.
    wave.TotalSelectWeight = 6;
    EXPECT_THAT(Count(choose), ElementsAre(Pair(Pair(true, UnitCode::T1), 3000)));
}

TEST_F(MiniGameLevels, AWaveChoosesAmountsLevelsAndGaps) {
    MiniGameMissionWaveCfgItem wave;
    const auto chooseAmount = [&] { return wave.ChooseRandomAmount(); };
    EXPECT_EQ(chooseAmount(), std::pair(false, 0));
    // Amounts have fractional weights that need not add up to 1: 0.5 of 2 is 750 draws and 1.5 of
    // 2 is 2250.
    wave.UnitAmount = {{1, 0.5f}, {2, 0.0f}, {3, 1.5f}};
    wave.PostInit();
    EXPECT_THAT(Count(chooseAmount), ElementsAre(Pair(Pair(true, 1), About(750)), Pair(Pair(true, 3), About(2250))));

    // LvAdd1 is the chance of one extra level and LvAdd2 that of two: 0.2 and 0.3 of 3000 are 600
    // and 900, and the other 1500 draws stay at 10.
    wave.UnitLevel = 10, wave.LvAdd1 = 0.2f, wave.LvAdd2 = 0.3f;
    EXPECT_THAT(Count([&] { return wave.GetUnitLevel(); }),
                ElementsAre(Pair(10, About(1500)), Pair(11, About(600)), Pair(12, About(900))));

    EXPECT_EQ(wave.GetCreateGapTime(), 0);
    wave.CreateGap = {2.5f};
    EXPECT_EQ(wave.GetCreateGapTime(), 2.5f);
    // With several values the gap lies between the first two; the third, 9, plays no part.
    wave.CreateGap = {1, 3, 9};
    for (int i = 0; i < 100; ++i) EXPECT_THAT(wave.GetCreateGapTime(), AllOf(Ge(1), Le(3)));
}

TEST_F(MiniGameLevels, StrategiesAndSlots) {
    MiniGameStrategyCfgItem strategy;
    strategy.PropType = "AtkSpeedAdd", strategy.PostInit();
    EXPECT_EQ(strategy.StrategyType, BO::StrategyType::AtkSpeedAdd);
    // Names must match in case. An unmatched one sets AddNormalAtk and does not keep the type from
    // the earlier PostInit.
    strategy.PropType = "atkspeedadd", strategy.PostInit();
    EXPECT_EQ(strategy.StrategyType, BO::StrategyType::AddNormalAtk);

    MiniGameBattleSlotUnlockCfgItem slot;
    // The three levels differ by one, so a check that read its neighbour's column would fail. The
    // answer is true at exactly the given level and false one above it.
    slot.SlotId = 1, slot.WeaponUnlockLevel = 5, slot.SupportUnlockLevel = 6, slot.StrategyUnlockLevel = 7;
    TestTables().With(&Tables::MiniGameBattleSlotUnlockCfgData, slot).Install();
    const MiniGameBattleSlotUnlockCfgData& table = *CfgProvider::GetMiniGameBattleSlotUnlockCfgData();
    EXPECT_TRUE(table.IsWeaponSlotUnlock(1, 5));
    EXPECT_FALSE(table.IsWeaponSlotUnlock(1, 6));
    EXPECT_TRUE(table.IsSupportSlotUnlock(1, 6));
    EXPECT_FALSE(table.IsSupportSlotUnlock(1, 7));
    EXPECT_TRUE(table.IsStrategySlotUnlock(1, 7));
    EXPECT_THROW(table.IsWeaponSlotUnlock(9, 1), platform::KeyNotFoundError);
}

}  // namespace Dorrik
