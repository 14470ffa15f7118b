/*
 * Tests settings that have built-in values until a table set is installed and then follow each new
 * set, and beside them rules for ranges, troops, costs and rewards. An installed set changes the
 * settings for the whole program, so the built-in values are copied while the program starts,
 * before any test runs.
 */
#include "config/core/game_etc_conf.hpp"

#include "config/core/world_constants.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// Taken before any test installs a table set.
const std::tuple atStart(GameEtcConf::RapidMoveDuration(), GameEtcConf::InfantryAmbushBuffDuration(),
                         GameEtcConf::FacilityAutoRepairRate(), GameEtcConf::TroopEnterNeedTime(),
                         GameEtcConf::OccupyAiPlayerCityGetResRate);

}  // namespace

class GameEtcConfTest : public GameTest {};

TEST_F(GameEtcConfTest, TakesItsValuesFromEachTableSet) {
    // Holds whichever test ran before, since this compares the early copy and not the present
    // values.
    EXPECT_EQ(atStart, std::tuple(3600, 600.0f, 0.01f, 60, 0.1f));

    MiscItem misc;
    // TroopEncampNeedTime is what TroopEnterNeedTime gives back, despite the different name.
    misc.TroopEncampNeedTime = 45, misc.InfantryAmbushBuffDuration = 7, misc.OccupyAiPlayerCityGetResRate = 0.25f;
    TestTables().With(&Tables::MiscCfgData, misc).Install();
    EXPECT_EQ(GameEtcConf::TroopEnterNeedTime(), 45);
    EXPECT_EQ(GameEtcConf::InfantryAmbushBuffDuration(), 7.0f);
    EXPECT_EQ(GameEtcConf::OccupyAiPlayerCityGetResRate, 0.25f);
    // misc leaves this field at 0, and that 0 replaces the built-in 3600: once a set is installed,
    // no built-in value shines through.
    EXPECT_EQ(GameEtcConf::RapidMoveDuration(), 0);

    // A second set must win over the first, so a value may not be kept from the first Install.
    misc.TroopEncampNeedTime = 46;
    TestTables().With(&Tables::MiscCfgData, misc).Install();
    EXPECT_EQ(GameEtcConf::TroopEnterNeedTime(), 46);
}

TEST_F(GameEtcConfTest, ExtendsTheRangeOfFamousCities) {
    // Levels without a value of their own get 40, as level 4 of the first scene and level 0 of the
    // second do. The third scene gives 40 even for level 1, which has 30 in the other two. Level 2
    // differs between the first two scenes, with 43 and 40.
    const struct {
        TerrainName Terrain;
        int Level, Extension;
    } ranges[] = {
        {TerrainName::常规1号场景, 1, 30}, {TerrainName::常规1号场景, 2, 43}, {TerrainName::常规1号场景, 3, 70},
        {TerrainName::常规1号场景, 4, 40}, {TerrainName::新手场景, 1, 30},    {TerrainName::新手场景, 2, 40},
        {TerrainName::新手场景, 3, 67},    {TerrainName::新手场景, 0, 40},    {TerrainName::天梯场景, 1, 40},
    };
    for (const auto& [terrain, level, extension] : ranges)
        EXPECT_EQ(GameEtcConf::GetFamousCityHqBeAttackRangeExtend(terrain, level), extension);
}

TEST_F(GameEtcConfTest, SendsTroopsByLevelAndFort) {
    using Troops = GameEtcConf::Troops;
    // The two ends of the scale. Levels past an end take the troops of that end: 0 gives the same
    // as 2, and 11 the same as 10.
    const Troops weakest{{1101, 50}}, strongest{{1101, 200}, {1102, 50}, {1103, 10}};
    EXPECT_EQ(GameEtcConf::GetRebelCampWaveTroops(0), weakest);
    EXPECT_EQ(GameEtcConf::GetRebelCampWaveTroops(2), weakest);
    EXPECT_EQ(GameEtcConf::GetRebelCampWaveTroops(6), (Troops{{1101, 100}, {1102, 20}}));
    EXPECT_EQ(GameEtcConf::GetRebelCampWaveTroops(10), strongest);
    EXPECT_EQ(GameEtcConf::GetRebelCampWaveTroops(11), strongest);

    EXPECT_EQ(GameEtcConf::GetEmpireFortTroops(16002, 1), (Troops{{1202, 100}, {1101, 1000}}));
    EXPECT_EQ(GameEtcConf::GetEmpireFortTroops(16002, 2), (Troops{{1202, 500}, {1204, 100}}));
    // Level 0 has no troops of its own and gets those of level 2, not those of level 1.
    EXPECT_EQ(GameEtcConf::GetEmpireFortTroops(16002, 0), GameEtcConf::GetEmpireFortTroops(16002, 2));
    // Another fort number gives an empty list and no error.
    EXPECT_THAT(GameEtcConf::GetEmpireFortTroops(16003, 1), IsEmpty());

    EXPECT_EQ(GameEtcConf::GetNpcTransportRefreshInterval(ArmyType::Army), 3600);
    EXPECT_EQ(GameEtcConf::GetNpcTransportRefreshInterval(ArmyType::AirForce), 7200);
    // An army type without an interval gives 0, which a caller has to tell apart from a real time.
    EXPECT_EQ(GameEtcConf::GetNpcTransportRefreshInterval(ArmyType{0}), 0);
}

TEST_F(GameEtcConfTest, NamesItsCostsAndRewards) {
    // Compares an amount by its config text, so resource and number are checked at once.
    const auto is = [](const char* text) { return Property(&ResAmount::ToConfigString, text); };
    EXPECT_THAT(GameEtcConf::SetCapitalCost, is("diamond:50"));
    // ElementsAre also fixes the order of the rewards.
    EXPECT_THAT(GameEtcConf::DestroyRebelCounterattackReward, ElementsAre(is("money:50000"), is("steel:50000"), is("oil:50000")));
}

}  // namespace Dorrik
