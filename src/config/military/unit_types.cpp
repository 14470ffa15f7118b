/*
 * Builds the fixed tables of unit types at compile time and answers the tests that need more than
 * an id. ARMS and FACILITIES are unrolled into two lists of ids and into a table from id to kind,
 * which UnitKind::Of reads. That part never touches the configuration. The tests by sub type,
 * variety and category ask the installed tables on each call, so a configuration has to be
 * installed first.
 */
#include "config/military/unit_types.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/unit_categories.hpp"
#include "config/military/unit_classes.hpp"

namespace Dorrik {

namespace {

#define TROOP(id) id,
#define TROOPS(code, name, category, troops) troops
// ARMS groups the ids by arm, so they are sorted here to give the rising order that the header
// promises.
constexpr auto trainableTroops = [] {
    std::array troops{ARMS(TROOPS, TROOP)};
    std::ranges::sort(troops);
    return troops;
}();

#define FACILITY(name, id, category) id,
constexpr std::array facilities{FACILITIES(FACILITY)};
#undef FACILITY
// The facilities are checked, not sorted: an entry out of order in FACILITIES stops the build.
static_assert(std::ranges::is_sorted(facilities));

// The kinds, and the place of each type's kind among them. Types without one have the first.
struct Kinds {
    // Place 0 stays empty, which leaves room for 127 kinds. One more would be an index out of
    // range in a constant expression and fail to compile.
    std::array<UnitKind, 128> All{};
    std::array<std::uint8_t, UnitKind::End> Places{};
};

constexpr Kinds kinds = [] {
    Kinds result;
    std::uint8_t count = 0;
    const auto add = [&](UnitKind kind, std::initializer_list<std::int32_t> types) {
        result.All[++count] = kind;
        for (const std::int32_t type : types) result.Places[type] = count;
    };
#define ARM(code, name, category, troops) add({code, UnitCategory::category}, {troops});
    ARMS(ARM, TROOP)
#undef ARM
#define FACILITY(name, id, category) \
    if ((category) != UnitCategory::None) add({0, category}, {id});
    FACILITIES(FACILITY)
#undef FACILITY
    result.Places[UnitType::NPC_TransportVehicle] = result.Places[UnitType::Troop_1102];
    // Copies the place of an ordinary transport ship, so arm tests such as IsTransportShip hold
    // for 4003 too. This has to come after the ARMS lines, or the place copied would still be 0.
    result.Places[UnitType::NPC_TransportShip] = result.Places[UnitType::Troop_1211];
    for (const std::int32_t plane : {UnitType::NPC_TransportAirplane, UnitType::RebelTransportAirplane,
                                     UnitType::MarketTradeAirplane, UnitType::FcTransportAirplane})
        result.Places[plane] = result.Places[UnitType::Troop_1208];
    return result;
}();

}  // namespace

const UnitKind& UnitKind::Of(std::int32_t typeId) {
    // As unsigned, -1 becomes 4294967295, so one comparison turns away negative and too large
    // numbers alike.
    const auto type = static_cast<std::uint32_t>(typeId);
    return kinds.All[type < kinds.Places.size() ? kinds.Places[type] : 0];
}

std::span<const std::int32_t> UnitType::AllTrainableTroopsType() { return trainableTroops; }
std::span<const std::int32_t> UnitType::AllFacilityType() { return facilities; }

std::int32_t UnitType::GetUnitSubType(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetUnitSubType(typeId);
}

bool UnitType::IsSuperUnit(std::int32_t typeId) {
    const std::int32_t subType = GetUnitSubType(typeId);
    return subType >= 501 && subType <= 600;
}

bool UnitType::IsAirPlane(std::int32_t typeId) { return UnitTypeUtils::GetUnitVariety(typeId) == UnitVariety::飞机; }
bool UnitType::IsSurfaceShip(std::int32_t typeId) { return UnitTypeUtils::GetUnitVariety(typeId) == UnitVariety::舰船; }
bool UnitType::IsDefenceFacility(std::int32_t typeId) { return UnitTypeUtils::GetUnitVariety(typeId) == UnitVariety::防御工事; }
bool UnitType::IsDecorFacility(std::int32_t typeId) { return UnitTypeUtils::GetUnitVariety(typeId) == UnitVariety::装饰建筑; }
// Submarines have a variety of their own, which the test for surface ships misses, so they are
// added by arm.
bool UnitType::IsShip(std::int32_t typeId) { return IsSurfaceShip(typeId) || IsSubmarine(typeId) || IsTransportShip(typeId); }

// The first name is the method of UnitType, the second the test in UnitCategoryUtils that it
// passes the category to.
#define BY_CATEGORY(test, categoryTest)                                                     \
    bool UnitType::test(std::int32_t typeId) {                                              \
        return UnitCategoryUtils::categoryTest(UnitCategoryUtils::GetUnitCategory(typeId)); \
    }
BY_CATEGORY(IsScoutVehicle, IsScoutVehicle)
BY_CATEGORY(IsLightTank, IsLightTank)
BY_CATEGORY(IsTankDestroyer, IsTankDestroyer)
BY_CATEGORY(IsBomberPlane, IsBomberPlane)
BY_CATEGORY(IsBridge, IsBridge)
BY_CATEGORY(IsGeneralTurret, IsGeneralTurret)
BY_CATEGORY(IsWildEmpireFort, IsEmpireFort)
BY_CATEGORY(IsFamousCityHq, IsFamousCityHq)
BY_CATEGORY(IsFamousCityTurret, IsFamousCityTurret)
BY_CATEGORY(IsFamousCityTacticalDep, IsFamousCityTacticalDep)
BY_CATEGORY(IsTowedTroop, IsTowedTroop)
BY_CATEGORY(CanUseStereoArrow, IsAttackCmdUseStereoArrow)
#undef BY_CATEGORY

bool UnitType::IsPlayerTransportTroop(std::int32_t typeId) {
    // HasAny needs just one of the joined flags, so a ship or a plane will do.
    return UnitCategoryUtils::HasAny(UnitCategoryUtils::GetUnitCategory(typeId), UnitCategory::运输船 | UnitCategory::运输机);
}
bool UnitType::IsWildNpcFacility(std::int32_t typeId) { return typeId == RebelCamp || IsWildEmpireFort(typeId); }
bool UnitType::CentralFacility(std::int32_t typeId) { return typeId == HQ || OuterCentralFacility(typeId); }
bool UnitType::OuterCentralFacility(std::int32_t typeId) { return IsWildResFacility(typeId) || IsFamousCityHq(typeId); }
bool UnitType::IsTerritoryFlagFacility(std::int32_t typeId) {
    return IsFamousCityHq(typeId) || typeId == HQ || IsWildResFacility(typeId);
}

}  // namespace Dorrik
