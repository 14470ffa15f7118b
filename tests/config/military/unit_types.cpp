/*
 * Pins down which ids each unit type test accepts, by running it over a wide span of ids and
 * comparing everything it lets through. Continuous ranges are checked by their ends and size,
 * scattered types by full lists. The remaining tests cover the ready-made lists of types and the
 * arithmetic that links carriers to their aircraft. No tables are installed, because these answers
 * come from the id alone.
 */
#include "config/military/unit_types.hpp"

#include <gmock/gmock.h>

#include <algorithm>

using namespace testing;

namespace Dorrik {

namespace {

// Of all ids up to 100000, and some below 0.
std::vector<std::int32_t> IdsOf(bool (*test)(std::int32_t)) {
    std::vector<std::int32_t> ids;
    // Starting at -10 takes in the negative ids of configured cities and templates, -1 to -3. The
    // result is ascending and without duplicates, which both callers rely on.
    for (std::int32_t id = -10; id <= 100000; ++id)
        if (test(id)) ids.push_back(id);
    return ids;
}

}  // namespace

TEST(UnitType, RangesExcludeTheirBounds) {
    const struct {
        bool (*Test)(std::int32_t);
        // First and Last are the outermost ids accepted, so the excluded bounds lie one further
        // out: troops run from 1001 to 9999, between 1000 and 10000.
        std::int32_t First, Last;
    } ranges[] = {
        {UnitType::IsTroop, 1001, 9999},
        {UnitType::IsTrainableTroop, 1001, 3999},
        {UnitType::IsWildNpcTroop, 4001, 9999},
        {UnitType::IsFacility, 10001, 89999},
        {UnitType::IsMilitaryFacility, 11001, 11999},
        {UnitType::IsCityAncillaryFacility, 11002, 11999},
        {UnitType::IsFamousCityRuleFacility, 13001, 13999},
        {UnitType::IsFamousCityFacility, 13001, 13999},
        {UnitType::IsFamousCityAncillaryFacility, 13101, 13999},
        {UnitType::IsMiscUnit, 90001, 90999},
        {UnitType::IsMapExpEvt, 90301, 90306},
        {UnitType::IsFortification, 14001, 14005},
        {UnitType::IsBattleUnit, 1001, 100000},
    };
    for (const auto& [test, first, last] : ranges) {
        const auto ids = IdsOf(test);
        // The ids are distinct and ascending, so first, last and count together rule out gaps:
        // 90301 to 90306 must give exactly 6. A test that accepts nothing would leave front() and
        // back() without an element.
        EXPECT_EQ(std::tuple(ids.front(), ids.back(), std::ssize(ids)), std::tuple(first, last, last - first + 1));
    }
}

TEST(UnitType, TestsKnowTheirTypes) {
    using Ids = std::vector<std::int32_t>;
    // Several lists are unions of others and must change together. Infantry and motor infantry
    // repair bridges; transport planes and ships make up traffic troops; adding the carriers 1412
    // and 2412 to those gives the carriable ones.
    const std::pair<bool (*)(std::int32_t), Ids> tests[] = {
        {UnitType::IsHeadquarters, {11001}},
        {UnitType::IsMarket, {11006}},
        {UnitType::IsAirPort, {11008}},
        {UnitType::IsHospital, {11014}},
        {UnitType::IsSeaport, {11015}},
        {UnitType::IsCoastalTurret, {11016}},
        {UnitType::IsInnerResFacility, {11002, 11003, 11004}},
        {UnitType::IsTrainTroopFacility, {11008, 11009, 11012, 11013, 11015}},
        {UnitType::IsVarietyTurret, {11011, 11016, 13101, 13103}},
        {UnitType::IsVillage, {12001}},
        {UnitType::IsDiggings, {12002}},
        {UnitType::IsOilWell, {12003}},
        {UnitType::IsWildResFacility, {12001, 12002, 12003}},
        {UnitType::IsWall, {14001}},
        {UnitType::IsSentryTower, {14002}},
        {UnitType::IsLandmine, {14003}},
        {UnitType::IsBlockhouse, {14004}},
        {UnitType::IsAAGun, {14005}},
        {UnitType::IsEmpireFort, {16001, 16002}},
        {UnitType::IsRebelCamp, {16003}},
        {UnitType::IsNpcTransportTroop, {4001, 4002, 4003}},
        {UnitType::IsRebelTransportAirplane, {4004}},
        {UnitType::IsMarketTradeAirplane, {4005}},
        {UnitType::IsFcTransportAirplane, {4006}},
        {UnitType::IsUnitReviveIndicator, {90001}},
        {UnitType::IsWildExploreEvent, {90002}},
        {UnitType::IsWildPickupBox, {90003}},
        {UnitType::IsCfgCity, {-1}},
        {UnitType::IsCfgTemplate, {-2}},
        {UnitType::IsCfgFamousCity, {-3}},
        {UnitType::IsCfgAnyCity, {-3, -1}},
        {UnitType::IsInfantry, {1101, 2101, 3101}},
        {UnitType::IsMotorInfantry, {1210, 2210, 3210}},
        {UnitType::CanRepairBridge, {1101, 1210, 2101, 2210, 3101, 3210}},
        {UnitType::IsPiat, {1104, 2104, 3104}},
        {UnitType::IsScoutPlane, {1209, 2209, 3209}},
        {UnitType::IsLightFighterPlane, {1305, 2305, 3305}},
        {UnitType::IsSuperFighterPlane, {1502}},
        {UnitType::IsLightBomber, {1306, 2306, 3306}},
        {UnitType::IsSelfPropelledArtillery, {1304, 1403, 1503, 2304, 2403, 2503, 3304, 3403, 3503}},
        {UnitType::IsRocketGun, {3506}},
        {UnitType::IsSubmarine, {1307, 1409, 2307, 2409, 3307, 3409}},
        {UnitType::IsDestroyer, {1308, 2308, 3308}},
        {UnitType::IsBattleShip, {1411, 2411, 3411}},
        {UnitType::IsAircraftCarrier, {1412, 2412}},
        {UnitType::IsCarrierBasedAircraft, {1901, 2901}},
        {UnitType::IsTransportPlane, {1208, 2208, 3208, 4002, 4004, 4005, 4006}},
        {UnitType::IsTransportShip, {1211, 2211, 3211, 4003}},
        {UnitType::IsTrafficTroop, {1208, 1211, 2208, 2211, 3208, 3211, 4002, 4003, 4004, 4005, 4006}},
        {UnitType::IsCarriableTroop, {1208, 1211, 1412, 2208, 2211, 2412, 3208, 3211, 4002, 4003, 4004, 4005, 4006}},
    };
    for (const auto& [test, ids] : tests) EXPECT_EQ(IdsOf(test), ids);
}

TEST(UnitType, ListsAllTypes) {
    const auto troops = UnitType::AllTrainableTroopsType();
    EXPECT_EQ(std::tuple(troops.size(), troops.front(), troops.back()), std::tuple(119u, 1101, 3506));
    // The binary search below is only valid on a sorted list.
    EXPECT_TRUE(std::ranges::is_sorted(troops));
    // The third country lacks five of the 44 arms.
    EXPECT_EQ(std::ranges::count_if(troops, [](std::int32_t id) { return id > 3000; }), 39);
    // 2404 looks like a valid id, but the second country doesn't have arm 404. Country and arm
    // can't be combined freely.
    EXPECT_FALSE(std::ranges::binary_search(troops, 2404));

    const auto facilities = UnitType::AllFacilityType();
    EXPECT_EQ(std::tuple(facilities.size(), facilities.front(), facilities.back()), std::tuple(42u, 11001, 30007));
    EXPECT_EQ(std::ranges::count_if(facilities, UnitType::IsMilitaryFacility), 14);
    // This list keeps an order of its own, not that of the ids; its members are the fortifications
    // 14001 to 14005.
    EXPECT_THAT(UnitType::AllDefenceFacility, ElementsAre(14004, 14005, 14002, 14001, 14003));
    EXPECT_EQ(UnitSubType::Troop_901, 901);
}

TEST(UnitType, CarriersAndTheirAircraftShareTheCountry) {
    EXPECT_EQ(UnitType::GetAircraftCarrierPlaneTypeId(2412), 2901);
    // The result is computed from the country digit without asking whether the carrier exists:
    // 3412 isn't among the known carriers, yet gives 3901.
    EXPECT_EQ(UnitType::GetAircraftCarrierPlaneTypeId(3412), 3901);
    // Integer division truncates towards zero: -1500 / 1000 is -1, and -1000 + 901 is -99.
    EXPECT_EQ(UnitType::GetAircraftCarrierPlaneTypeId(-1500), -99);
    EXPECT_EQ(UnitType::GetAircraftCarrierTypeId(1901), 1412);
    // The argument needn't be an aircraft; any troop leads to the carrier of its country.
    EXPECT_EQ(UnitType::GetAircraftCarrierTypeId(1101), 1412);
}

}  // namespace Dorrik
