/*
 * Checks the facility table: what a row derives from its raw columns, what the table collects
 * across rows, and the shortcuts in CfgAgent. A facility is identified by its type and level
 * together, and its first precondition names another facility and the level that one needs. Many
 * answers depend on whether that other facility is the headquarters, so the rows mix such
 * preconditions with others. Most tests build rows with the helpers, pass them through Install and
 * query the table it returns; costs, comparisons and building rules are tested on plain values.
 */
#include "config/progression/facilities.hpp"

#include <limits>

#include "config/military/arms_ranks.hpp"
#include "config/military/battle_modes.hpp"
#include "config/military/unit_classes.hpp"
#include "config/military/unit_types.hpp"
#include "config/progression/cfg_agent.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

FacilityMisc Facility(std::int32_t id, std::int32_t level, std::int32_t preFaci1 = 0, std::int32_t preFaci1Lv = 0) {
    FacilityMisc row;
    row.Id = id, row.Level = level, row.PreFaci1 = preFaci1, row.PreFaci1Lv = preFaci1Lv;
    return row;
}

// The reservist limit is 100 times the level, so a result shows which level's row was used.
FacilityMisc Headquarters(std::int32_t level, std::int32_t needFlourish) {
    FacilityMisc row = Facility(UnitType::HQ, level);
    row.NeedFlourish = needFlourish, row.ReservistPopuLimit = 100 * level;
    return row;
}

}  // namespace

class Facilities : public GameTest {
protected:
    // Getting ready asks for the kinds of the facilities, which takes the attributes of troops.
    static const FacilityMiscCfgData& Install(TestTables tables) {
        tables.With(&Tables::ArmsBattleAttrCfgData).Install();
        return *CfgProvider::GetFacilityMiscCfgData();
    }
};

// The order is partial: two facilities with different ids are neither smaller, equal nor larger. A
// false "less than" therefore doesn't mean "greater or equal", and these operators don't fit a
// sorted container that mixes ids.
TEST(PrecondFaciTest, ComparesLevelsOfOneFacility) {
    const PrecondFaci low(11001, 3), high = std::pair(11001, 5), other(11002, 5);
    EXPECT_TRUE(low <= high && low < high && high > low && high >= high && low != high);
    EXPECT_FALSE(low < other || low <= other || low > other || low >= other || low == other);
    // This equals 11001 * 397 = 4367397, xored with the level 3.
    EXPECT_EQ(low.GetHashCode(), 4367398);
    EXPECT_EQ(low.ToString(), "id:11001,level:3");
}

TEST_F(Facilities, HaveCostsAndOutputs) {
    FacilityMisc row = Facility(11003, 1, UnitType::HQ, 2);
    row.SteelOutput = 5, row.OilOutput = 7, row.RequireOil = 9, row.RequireMilitaryCash = 8, row.PopulationLimit = 6;
    // No table is loaded here, so the step that fills the derived fields has to be called by hand,
    // after the raw columns are set.
    row.PostInit();
    EXPECT_THAT(row.PrecondFaci, ElementsAre(PrecondFaci(UnitType::HQ, 2)));
    EXPECT_THAT(row.AllOutput, ElementsAre(Pair(ResType::steel, 5), Pair(ResType::oil, 7)));
    // The first output counts as the main one: steel with 5, although oil gives more.
    EXPECT_EQ(row.OutputType, ResType::steel);
    EXPECT_EQ(row.Output, 5);
    EXPECT_THAT(row.BuildNeedRes, ElementsAre(Pair("money", 8), Pair("oil", 9)));
    EXPECT_THAT(row.FacilityBuildNeedResList,
                ElementsAre(Property(&ResAmount::ToConfigString, "money:8"), Property(&ResAmount::ToConfigString, "oil:9")));
    EXPECT_EQ(row.GetStorageLimit("popu"), 6);
    // Resource names are case sensitive, and an unknown one has a limit of 0.
    EXPECT_EQ(row.GetStorageLimit("Popu"), 0);

    FacilityMisc next = row;
    next.Output = 12, next.Level = 2, next.ProduceSpeed = 1.5f;
    // Subtracting takes the numbers one by one, 12 - 5 = 7 for the output and 2 - 1 = 1 for the
    // level. The lists of outputs are not filled in for a difference.
    const std::optional<FacilityMisc> gain = next - row;
    ASSERT_TRUE(gain);
    EXPECT_EQ(gain->Output, 7);
    EXPECT_EQ(gain->Level, 1);
    EXPECT_EQ(gain->ProduceSpeed, 1.5f);
    EXPECT_EQ(gain->Id, 0);
    EXPECT_THAT(gain->AllOutput, IsEmpty());
    // With true the two rows are added instead: 6 + 6 = 12.
    EXPECT_EQ(FacilityMisc(next, row, true).PopulationLimit, 12);
    // Rows of different facilities have no difference, so the result is empty.
    EXPECT_FALSE(next - Facility(11004, 1));
}

TEST_F(Facilities, AHeadquartersUnlocksOthers) {
    constexpr std::int32_t hq = UnitType::HQ;
    FacilityMisc tech = Facility(12001, 2);
    tech.Tech = 4;
    const FacilityMiscCfgData& table = Install(TestTables().With(
        &Tables::FacilityMiscCfgData, Facility(11002, 1, hq, 2), Facility(11002, 0, hq, 2), Facility(11003, 1, hq, 0),
        Facility(11004, 1, 11002, 2), Facility(11005, 2, hq, 2), Facility(11006, 1, hq, 2), Facility(13000, 1, hq, 2), tech));
    // What counts is a level 1 row whose precondition is the headquarters at the level asked for.
    // 11002 appears once although its level 0 row asks for the same, 11004 waits for another
    // facility, and 11005 has just a level 2 row. 13000 is left out here but is in the list by
    // tech below.
    EXPECT_THAT(table.GetHQUnlockListId(2), Pointee(ElementsAre(11002, 11006)));
    EXPECT_EQ(table.GetHQUnlockListId(0), nullptr);
    // Tech 4 stands on the level 2 row of 12001, which leads to headquarters level 2 and its
    // unlocks.
    EXPECT_THAT(table.GetHqLevelByTech(4), ElementsAre(2));
    EXPECT_THAT(table.GetHQUnlockListByTech(4), ElementsAre(11002, 11006, 13000));
}

TEST_F(Facilities, BattlesLimitTheirLevels) {
    constexpr std::int32_t hq = UnitType::HQ;
    BattleCfg battle;
    battle.Id = 1, battle.CityLevelLimit = 6;
    const FacilityMiscCfgData& table = Install(
        TestTables()
            .With(&Tables::BattleCfgData, battle)
            .With(&Tables::FacilityMiscCfgData, Headquarters(1, 10), Headquarters(2, 50), Headquarters(3, 40), Headquarters(9, 0),
                  Headquarters(4, 90), Facility(11002, 1, hq, 1), Facility(11002, 2, hq, 3), Facility(11002, 4, hq, 5),
                  Facility(11002, 5, hq, 7), Facility(11003, 1, 11002, 1), Facility(13001, 8), Facility(12002, 9)));
    // The battle caps the headquarters at 6, although it has a row for level 9. For 11002, level 4
    // needs headquarters 5 and level 5 needs 7, so 4 is the most. 11003 depends on 11002 instead
    // of the headquarters and gets 0. 12002 is cut from 9 to 6, 13001 keeps its 8, and 13002 has
    // no rows and gets 1.
    const std::pair<std::int32_t, std::int32_t> levels[]{{hq, 6}, {11002, 4}, {11003, 0}, {12002, 6}, {13001, 8}, {13002, 1}};
    for (const auto& [type, level] : levels) EXPECT_EQ(table.GetUpgradeMaxLevel(type, 1), level) << type;

    // With 45, level 3 is reached (it needs 40) although level 2 needs 50. Level 9 needs 0 and is
    // still not chosen, and a value too small for any other level gives 1.
    const std::pair<std::int32_t, std::int32_t> levelsByFlourish[]{{5, 1}, {10, 1}, {45, 3}, {89, 3}, {90, 4}};
    for (const auto& [flourish, level] : levelsByFlourish) EXPECT_EQ(table.GetHeadquartersFlourishLevel(flourish), level);

    // Levels beyond either end use the nearest row, so 0 reads level 1 and 99 reads level 9. A gap
    // inside the range, like 7, gives 0.
    EXPECT_EQ(table.GetReservistPopuLimit(0), 100);
    EXPECT_EQ(table.GetReservistPopuLimit(99), 900);
    EXPECT_EQ(table.GetReservistPopuLimit(7), 0);
    EXPECT_EQ(table.GetFacilityMisc(11002)->MaxLev(), 5);
}

TEST_F(Facilities, ACityBuildsWhatItsKindAllows) {
    using enum FacilityBuildType;
    struct Case {
        FacilityBuildType Type;
        std::string Cities;  // where it can be built: resource, fortress and seaport, then a resource capital
    };
    for (const Case& c : {Case{所有城市可建造, "1111"},
                          {仅首都可建造, "0001"},
                          {只有海港城市可以建造, "0010"},
                          {海港和要塞城市, "0110"},
                          {防御工事, "0000"}}) {
        FacilityMisc facility = Facility(11002, 1);
        facility.BuildType = c.Type;
        // The first and the last city share the tag Resource, so a difference between their digits
        // comes from the capital flag alone.
        const auto canBuild = [&](CityTag tag, bool isCapital = false) {
            return FacilityMiscCfgData::IsCityAncillaryFacilityCanBeBuild(&facility, tag, isCapital) ? "1" : "0";
        };
        EXPECT_EQ(std::string() + canBuild(CityTag::Resource) + canBuild(CityTag::Fortress) + canBuild(CityTag::Seaport) +
                      canBuild(CityTag::Resource, true),
                  c.Cities);
        // With the id of the headquarters the answer is no for each build type, even in a capital.
        facility.Id = UnitType::HQ;
        EXPECT_STREQ(canBuild(CityTag::Seaport, true), "0");
    }
    EXPECT_FALSE(FacilityMiscCfgData::IsCityAncillaryFacilityCanBeBuild(nullptr, CityTag::Resource, true));
}

TEST_F(Facilities, AnswerByTypeAndLevel) {
    FacilityMisc first = Facility(11002, 1), second = Facility(11002, 2);
    first.ProvideFlourish = 30, second.ProvideFlourish = 50, second.ProduceSpeed = 2, second.ModelNum = 3;
    first.SeriesType = FacilitySeriesType::CityResource, second.TerritoryScoreReward = second.OccupyPoint = 4;
    const FacilityMiscCfgData& table =
        Install(TestTables().With(&Tables::FacilityMiscCfgData, first, second, Facility(11003, 1)));
    EXPECT_EQ(table.GetLevelAddFlourish(11002, 1), 30);
    // The flourish in a row is the total for its level, so level 2 adds 50 - 30 = 20. Level 1 adds
    // its whole 30, and a level without a row adds nothing.
    EXPECT_EQ(table.GetLevelAddFlourish(11002, 2), 20);
    EXPECT_EQ(table.GetLevelAddFlourish(11002, 3), 0);
    EXPECT_EQ(table.GetProduceSpeedRate(11002, 2), 2);
    // A missing row gives a rate of 1, not 0, so that multiplying by it changes nothing.
    EXPECT_EQ(table.GetProduceSpeedRate(11002, 3), 1);
    EXPECT_EQ(table.GetFacilityModelNum(11002, 1), 0);
    EXPECT_EQ(table.GetFacilityModelNum(11002, 2), 3);
    EXPECT_EQ(table.GetTerritoryScore(11002, 2), 4);
    EXPECT_EQ(table.GetOccupyPoint(11002, 3), 0);
    // Of the two types only 11002 is marked CityResource, on its level 1 row, and that row is the
    // one returned.
    EXPECT_THAT(table.GetInnerBasicFacility(), ElementsAre(Pair(11002, table.Get(11002, 1))));
}

TEST_F(Facilities, TacticalDepartmentsOpenStrategySlots) {
    // Searches upwards for the first id that counts as a tactical department. The loop ends only
    // if such an id exists from 13000 on.
    std::int32_t department = 13000;
    while (!UnitType::IsFamousCityTacticalDep(department)) ++department;
    const auto opens = [&](std::int32_t type, std::int32_t level, std::int32_t slot) {
        FacilityMisc row = Facility(type, level);
        row.RegionStrategySlot = slot;
        return row;
    };
    // Slot 1 is listed at level 3 before level 2, so the lowest level must win whatever the row
    // order. The slot 9 of 11002 must not count, as that is no tactical department.
    const FacilityMiscCfgData& table =
        Install(TestTables().With(&Tables::FacilityMiscCfgData, opens(department, 3, 1), opens(department, 2, 1),
                                  opens(department, 4, 2), opens(11002, 1, 9)));
    EXPECT_EQ(table.MaxRegionStrategySlot, 2);
    EXPECT_EQ(table.GetRegionStrategySlotUnlockLevel(1), 2);
    EXPECT_EQ(table.GetRegionStrategySlotUnlockLevel(2), 4);
    // A slot that no department opens asks for the largest integer, a level that can't be passed.
    EXPECT_EQ(table.GetRegionStrategySlotUnlockLevel(9), std::numeric_limits<std::int32_t>::max());
}

TEST_F(Facilities, ShortWaysToSizesAndGrades) {
    FaciSizeCfgItem size;
    size.Id = 11001, size.Width = 4, size.Height = 3;
    ArmsRankExpCfgItem grade;
    grade.Grade = 2, grade.KillRate = 0.5f;
    TestTables().With(&Tables::FaciSizeCfgData, size).With(&Tables::ArmsRankExpCfgData, grade).Install();
    EXPECT_EQ(CfgAgent::GetFacilitySize(11001), (platform::Vec2Int{4, 3}));
    // A facility without a size row takes up one tile.
    EXPECT_EQ(CfgAgent::GetFacilitySize(11002), (platform::Vec2Int{1, 1}));
    // The rate is the second number over the first: 50 / 100 just reaches the 0.5 of grade 2,
    // while 49 / 100 falls short and gives grade 0.
    EXPECT_EQ(CfgAgent::CalcTroopMilitaryGrade(100, 50), 2);
    EXPECT_EQ(CfgAgent::CalcTroopMilitaryGrade(100, 49), 0);
    EXPECT_EQ(CfgAgent::GetExtBuilderValidTime(), 604800);
}

}  // namespace Dorrik
