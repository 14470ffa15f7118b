/*
 * Checks the roads between cities, the nearest point of a coast and the regions that territories
 * lie in. Roads are read from binary content that a replaceable provider supplies by file name,
 * while the other two tables are installed as rows and split by battle. The provider is shared
 * static state, so the road fixture sets it for a load and clears it afterwards.
 */
#include "config/military/map_geography.hpp"

#include <gmock/gmock.h>

#include "config/core/cfg_data_collection.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

CoastalCfgItem Point(std::int32_t id, std::int32_t battle, platform::Vec3 position) {
    CoastalCfgItem point;
    point.Id = id, point.BattleId = battle, point.Position = position;
    return point;
}

TerritoryRegionCfgItem Territory(std::int32_t battle, std::int32_t id, std::int32_t region) {
    TerritoryRegionCfgItem territory;
    territory.BattleId = battle, territory.TerritoryId = id, territory.RegionId = region;
    return territory;
}

}  // namespace

class CityRoads : public Test {
protected:
    // The provider holds references to the locals of Load, which are gone once that returns, so it
    // must not outlive the test.
    ~CityRoads() override { CfgDataCollection::CfgBytesContentProvider = nullptr; }

    static CityRoadAdjacentCfgData Load(std::optional<std::string> content, TerrainName world = TerrainName::常规1号场景,
                                        const std::string& file = "cityRoadAdjacent_常规1号场景") {
        // The constructor asks for the content before Load returns, so capturing by reference is
        // enough here.
        CfgDataCollection::CfgBytesContentProvider = [&](const std::string& name) {
            EXPECT_EQ(name, file);
            return content;
        };
        return CityRoadAdjacentCfgData(world);
    }
};

TEST_F(CityRoads, JoinCities) {
    // The content is a count of records, then for each one a city, its number of neighbours and
    // the neighbours, as little-endian 32-bit integers. Here that is 4 + 16 + 12 = 32 bytes. The
    // length is spelled out because the text would otherwise end at the first zero byte.
    const std::string file(
        "\x02\0\0\0"
        "\x65\0\0\0\x02\0\0\0\x66\0\0\0\x67\0\0\0"
        "\x66\0\0\0\x01\0\0\0\x65\0\0\0",
        32);
    const CityRoadAdjacentCfgData roads = Load(file + "more");
    EXPECT_THAT(roads.CityRoadAdjacentDict(), ElementsAre(Pair(101, ElementsAre(102, 103)), Pair(102, ElementsAre(101))));
    EXPECT_THAT(roads.GetAdjacentCityList(101), ElementsAre(102, 103));
    // City 103 appears as a neighbour of 101 but has no record, and the road back is not added for
    // it.
    EXPECT_EQ(&roads.GetAdjacentCityList(103), &CityRoadAdjacentCfgData::EmptyList);

    // City 101 has two records, and the second, with no neighbours, replaces the first.
    const std::string again("\x02\0\0\0\x65\0\0\0\x01\0\0\0\x66\0\0\0\x65\0\0\0\0\0\0\0", 24);
    EXPECT_THAT(Load(again).CityRoadAdjacentDict(), ElementsAre(Pair(101, IsEmpty())));
    EXPECT_THAT(Load(std::string(4, '\0'), TerrainName(7), "cityRoadAdjacent_7").CityRoadAdjacentDict(), IsEmpty());

    EXPECT_THROW(Load(file.substr(0, 31)), platform::IndexOutOfRangeError);
    // The record claims 2147483647 neighbours but the content ends there, so reading fails as it
    // does when a single byte is missing.
    EXPECT_THROW(Load(std::string("\x01\0\0\0\x65\0\0\0\xFF\xFF\xFF\x7F", 12)), platform::IndexOutOfRangeError);
    EXPECT_THROW(Load(std::nullopt), platform::NullReferenceError);
}

TEST(Coast, HasANearestPoint) {
    TestTables()
        .With(&Tables::CoastalCfgData, Point(1, 7, {3, 0, 4}), Point(2, 7, {-3, 99, -4}), Point(3, 7, {30, 0, 40}),
              Point(4, 3, {0, 0, 0}))
        .Install();
    const CoastalCfgData& coast = *CfgProvider::GetCoastalCfgData(7);
    CoastalCfgItem* point = nullptr;
    // Height does not count: in x and z both points are 5 away, which the limit of 5 still admits.
    EXPECT_TRUE(coast.FindNearestPoint({0, 50, 0}, 5, point));  // of two at the same distance the later one
    EXPECT_EQ(point, coast.Get(7, 2));
    EXPECT_TRUE(coast.FindNearestPoint({3, 0, 5}, 99, point));
    EXPECT_EQ(point, coast.Get(7, 1));
    // A failed search sets the pointer to null, dropping the earlier result. The point of battle 3
    // lies right at this position but is not considered.
    EXPECT_FALSE(coast.FindNearestPoint({0, 0, 0}, 4.99f, point));
    EXPECT_EQ(point, nullptr);
}

TEST(Territories, LieInRegions) {
    TestTables()
        .With(&Tables::TerritoryRegionCfgData, Territory(7, 1, 1203), Territory(7, 2, 5), Territory(7, 3, 1201),
              Territory(7, 4, 1203), Territory(7, 5, -42), Territory(7, 6, 301), Territory(3, 7, 901))
        .Install();
    const TerritoryRegionCfgData& map = *CfgProvider::GetTerritoryRegionCfgData(7);
    EXPECT_EQ(map.GetRegionId(4), 1203);
    EXPECT_EQ(map.GetRegionId(7), 0);
    EXPECT_THAT(map.GetTerritoryList(1203), ElementsAre(1, 4));
    EXPECT_THAT(map.GetTerritoryList(901), IsEmpty());
    // Regions keep the order in which they first appear, whereas the lists below are sorted.
    EXPECT_THAT(map.Regions(), ElementsAre(1203, 5, 1201, -42, 301));
    EXPECT_THAT(map.GetRegionList(12), ElementsAre(1201, 1203));
    // A super region is the region divided by 100, rounded towards zero: 1203 gives 12 and -250
    // gives -2, but both 5 and -42 give 0. Super region 0 can be asked for, yet GetSuperRegionList
    // leaves it out.
    EXPECT_THAT(map.GetRegionList(0), ElementsAre(-42, 5));
    EXPECT_THAT(map.GetSuperRegionList(), ElementsAre(3, 12));
    EXPECT_EQ(map.SuperRegionCount(), 2);
    EXPECT_EQ(TerritoryRegionCfgData::GetSuperRegionId(-250), -2);
    EXPECT_EQ(CfgProvider::Installed().TerritoryRegionCfgData->GetRegionId(4), 0);
}

}  // namespace Dorrik
