/*
 * Checks which stage of a battle a time falls into, for two tables that treat gaps and outlying
 * times differently. Rows of several battles are installed together, and CfgProvider hands out the
 * part that belongs to one battle. Periods fall back to the last row when no window matches,
 * whereas processes answer stage 0. A last test looks up events within a single stage.
 */
#include "config/military/battle_course.hpp"

#include <gmock/gmock.h>

#include <limits>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

BattlePeriodItem Period(std::int32_t battle, std::int32_t stage, std::int32_t start, std::int32_t end) {
    BattlePeriodItem row;
    row.BattleId = battle, row.Stage = stage, row.StartTime = start, row.EndTime = end;
    return row;
}

BattleProcessCfgItem Process(std::int32_t battle, std::int32_t stage, std::int32_t start, std::int32_t end) {
    BattleProcessCfgItem row;
    row.BattleId = battle, row.Stage = stage, row.FromTime = start, row.ToTime = end;
    return row;
}

// Comparisons with NaN are false, so it shows which result a search gives when no window accepts
// the time.
constexpr float NotANumber = std::numeric_limits<float>::quiet_NaN();

}  // namespace

TEST(BattlePeriods, GoByTime) {
    TestTables().With(&Tables::BattlePeriodCfgData, Period(2, 1, 0, 60), Period(3, 9, 60, 120), Period(2, 2, 60, 120)).Install();
    const BattlePeriodCfgData& periods = *CfgProvider::GetBattlePeriodCfgData(2);
    EXPECT_EQ(periods.MaxStage, 2);
    // Windows include their start but not their end: 59.9 is stage 1 and 60 is stage 2. Times
    // outside both windows, even -1, get the last row.
    for (const auto& [time, stage] : {std::pair(0.0f, 1), {59.9f, 1}, {60.0f, 2}, {120.0f, 2}, {-1.0f, 2}, {NotANumber, 2}})
        EXPECT_EQ(periods.GetBattlePeriodItem(time).Stage, stage) << time;
    EXPECT_EQ(periods.Get(3, 9), nullptr);
    // Without rows there is no last one to fall back to, so the lookup throws.
    EXPECT_THROW(BattlePeriodCfgData().GetBattlePeriodItem(0), platform::IndexOutOfRangeError);
}

TEST(BattleProcess, HasAStageForMostTimes) {
    TestTables()
        .With(&Tables::BattleProcessCfgData, Process(2, 1, 0, 100), Process(3, 9, 0, 999), Process(2, 2, 150, 200))
        .Install();
    const BattleProcessCfgData& process = *CfgProvider::GetBattleProcessCfgData(2);
    // 120 lies in the gap between 100 and 150 and gives 0, as does a time before the start. Once
    // the last window is over, its stage goes on, so 250 is still stage 2.
    for (const auto& [time, stage] :
         {std::pair(-5.0f, 0), {99.9f, 1}, {120.0f, 0}, {150.0f, 2}, {200.0f, 2}, {250.0f, 2}, {NotANumber, 0}})
        EXPECT_EQ(process.GetStage(time), stage) << time;
    // The argument is a stage, not a time: time 2 would belong to stage 1. The 0 that GetStage
    // gives for no stage finds no row.
    EXPECT_EQ(process.GetBattleProcessCfgItem(2), process.Get(2, 2));
    EXPECT_EQ(process.GetBattleProcessCfgItem(0), nullptr);
}

TEST(BattleProcess, KnowsTheEventsOfAStage) {
    BattleProcessCfgItem stage = Process(2, 1, 0, 100);
    stage.BattleEvts = {1010, 1020, 1010};
    TestTables().With(&Tables::BattleProcessCfgData, stage).Install();
    const BattleProcessCfgItem& loaded = *CfgProvider::GetBattleProcessCfgData(2)->DataList()[0];
    EXPECT_TRUE(loaded.HasBattleEvt(BattleEvtId::Id_1010));
    EXPECT_FALSE(loaded.HasBattleEvt(BattleEvtId::Id_1030));
}

}  // namespace Dorrik
