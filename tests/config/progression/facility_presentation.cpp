/*
 * Checks the tables that say how many facilities a city may hold, where the camera stands, which
 * icon a city starts with and what decorations cost. Most tests install a few rows and query them
 * through CfgProvider, but the default icon is set while rows are added, and decorations are
 * tested without a table. The limits are the most involved part: each row adds facility types per
 * kind of city once a given facility reaches a given level.
 */
#include "config/progression/facility_presentation.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// Each entry in a list allows one more facility of that type, so a type named twice counts twice.
// The list for fortresses stays empty.
AmendFacilityMiscCfgItem Amendment(std::int32_t id, std::int32_t level, std::vector<std::int32_t> resource,
                                   std::vector<std::int32_t> seaport = {}) {
    AmendFacilityMiscCfgItem row;
    row.Id = id, row.Level = level, row.AddTypeId1 = std::move(resource), row.AddTypeId3 = std::move(seaport);
    return row;
}

BuildIconCfgItem Icon(std::int32_t id, std::int32_t type) {
    BuildIconCfgItem row;
    row.Id = id, row.Type = type;
    row.Time.StartDateTime.DateTimeString = row.Time.EndDateTime.DateTimeString = "2024-05-01T10:00:00";
    return row;
}

}  // namespace

using FacilityPresentation = GameTest;

TEST_F(FacilityPresentation, HigherFacilitiesAllowMore) {
    TestTables()
        .With(&Tables::AmendFacilityMiscCfgData, Amendment(11001, 3, {11007, 11009}, {11007}),
              Amendment(11001, 1, {11007, 11009}), Amendment(11002, 1, {11007, 11007}))
        .Install();
    const AmendFacilityMiscCfgData& table = *CfgProvider::GetAmendFacilityMiscCfgData();
    // The answer is sorted by facility and level although level 3 was added first. 11002 appears
    // twice because its row names 11007 twice.
    EXPECT_THAT(table.GetAmendFacility(CityTag::Resource, 11007),
                ElementsAre(PrecondFaci(11001, 1), PrecondFaci(11001, 3), PrecondFaci(11002, 1), PrecondFaci(11002, 1)));
    EXPECT_THAT(table.GetAmendFacility(CityTag::Fortress, 11007), IsEmpty());
    EXPECT_EQ(table.GetTotalFacilityCnt(CityTag::Resource, 11009), 2);
    EXPECT_EQ(table.GetTotalFacilityCnt(CityTag::Seaport, 11007), 1);

    struct Case {
        PrecondFaci Present;
        std::int32_t TypeId, Limit, LimitForAi;
    };
    // Computer players get the first type of the first row, the second of the second, and again the first of the third.
    for (const Case& c : {Case{{11001, 2}, 11007, 1, 0},
                          {{11001, 3}, 11007, 2, 1},
                          {{11001, 3}, 11009, 2, 1},
                          {{11002, 9}, 11007, 2, 1},
                          {{11003, 9}, 11007, 0, 0}}) {
        EXPECT_EQ(table.GetUnlockFacilityLimit(c.Present, CityTag::Resource, c.TypeId), c.Limit) << c.Present.ToString();
        EXPECT_EQ(table.GetUnlockFacilityLimitForAi(c.Present, CityTag::Resource, c.TypeId), c.LimitForAi)
            << c.Present.ToString();
    }
    // A row has no list for this tag, and asking for one throws instead of giving an empty list.
    EXPECT_THROW((*table.DataList()[0])[static_cast<CityTag>(3)], platform::ArgumentOutOfRangeError);
}

TEST_F(FacilityPresentation, TheCameraFollowsTheScreen) {
    FacilityDetailCameraCfgItem row;
    row.Id = 1300132, row.Position = {0, 10, 4}, row.Position2 = {2, 20, 0};
    EXPECT_EQ(row.GetStartPosition(2.5f), row.Position);
    EXPECT_EQ(row.GetStartPosition(1), row.Position2);
    // 1.54 lies halfway between the two positions: x is (0 + 2) / 2 = 1 and y is (10 + 20) / 2 =
    // 15. The blend is in floats, hence the tolerance.
    const platform::Vec3 middle = row.GetStartPosition(1.54f);
    EXPECT_NEAR(middle.x, 1, 1e-5);
    EXPECT_NEAR(middle.y, 15, 1e-5);

    TestTables().With(&Tables::FacilityDetailCameraCfgData, row).Install();
    const FacilityDetailCameraCfgData& table = *CfgProvider::GetFacilityDetailCameraCfgData();
    // The row id 1300132 begins with the facility id 13001. Terrain 3 finds the row, and terrain 2
    // finds nothing instead of a nearby row.
    EXPECT_EQ(table.GetFamousCityPosAndRot(13001, FamousCityType::Capital, static_cast<TerrainName>(3)), table.DataList()[0]);
    EXPECT_EQ(table.GetFamousCityPosAndRot(13001, FamousCityType::Capital, static_cast<TerrainName>(2)), nullptr);
}

TEST_F(FacilityPresentation, TheFirstUsualIconIsTheDefault) {
    // With alone sets the default, which belongs to the class and not to an installed table. Icon
    // 5 comes first but has type 1, and 7 wins over 6 by row order, not by id. Without a row of
    // type 0 the table is refused.
    TestTables().With(&Tables::BuildIconCfgData, Icon(5, 1), Icon(7, 0), Icon(6, 0));
    EXPECT_EQ(BuildIconCfgData::DefaultCityIcon, 7);
    EXPECT_THROW(TestTables().With(&Tables::BuildIconCfgData, Icon(5, 1)), platform::InvalidOperationError);
}

TEST_F(FacilityPresentation, TrialsHaveTheirOwnPrice) {
    DecorationCfgItem decoration;
    decoration.DType = 1, decoration.Cost = ResAmount("gold", 5);
    EXPECT_FALSE(decoration.IsFree());
    // The ordinary cost does not stand in for a trial price that isn't set.
    EXPECT_FALSE(decoration.GetCost(true));
    EXPECT_EQ(decoration.GetCost(false)->Num, 5);
}

}  // namespace Dorrik
