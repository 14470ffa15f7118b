/*
 * Checks the settings of famous cities, which are found by their exact level within a battle.
 * Lists come back by reference, either from the row or from a shared empty list, so the test
 * compares addresses as well as contents.
 */
#include "config/military/famous_cities.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

TEST(FamousCities, GoByExactLevel) {
    FamousCityMiscCfgItem second;
    second.BattleId = 7, second.Level = 2;
    second.RewardList = {ResAmount("money:5")};
    second.TransportAirplaneGroupCount = 3, second.TransportAirplaneAmount = 4, second.TransportAirplanePrice = 5;
    FamousCityMiscCfgItem third = second;
    third.Level = 3, third.RewardList.clear();
    TestTables().With(&Tables::FamousCityMiscCfgData, second, third).Install();

    const FamousCityMiscCfgData& cities = *CfgProvider::GetFamousCityMiscCfgData(7);
    EXPECT_EQ(cities.MaxLevel, 3);
    EXPECT_EQ(cities.GetFamousCityMiscCfgItem(2), cities.Get(7, 2));
    EXPECT_THAT(cities.GetFirstOccupyReward(2), SizeIs(1));
    // The rewards of level 3 are empty, but they are still the row's own list. Comparing addresses
    // tells that apart from the shared list for unknown levels.
    EXPECT_EQ(&cities.GetFirstOccupyReward(3), &cities.Get(7, 3)->RewardList);
    EXPECT_EQ(&cities.GetGarrisonTroop(3), &cities.Get(7, 3)->GarrisonList);
    EXPECT_EQ(cities.GetTransportAirplaneGroupCount(3), 3);
    EXPECT_EQ(cities.GetTransportAirplaneAmount(3), 4);
    EXPECT_EQ(cities.GetTransportAirplanePrice(3), 5);
    // One level lies below the rows and one above, and neither is clamped to 2 or 3.
    for (const std::int32_t unknown : {1, 4}) {
        EXPECT_EQ(cities.GetFamousCityMiscCfgItem(unknown), nullptr);
        EXPECT_EQ(&cities.GetFirstOccupyReward(unknown), &FamousCityMiscCfgData::EmptyRewardList);
        EXPECT_EQ(&cities.GetGarrisonTroop(unknown), &FamousCityMiscCfgData::EmptyGarrisonList);
        EXPECT_EQ(cities.GetTransportAirplanePrice(unknown), 0);
    }
}

}  // namespace Dorrik
