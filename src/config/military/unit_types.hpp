// The ids of everything that can stand on a battle map: troops, facilities and other units.
//
// A trainable troop is its series (1 to 3) times 1000 plus the code of its arm: 2103 is the light tank of the second series. Its
// country is another matter: CountryUtils::GetUnitCountry.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "enums/UnitCategory.hpp"
#include "unit_lists.hpp"

namespace Dorrik {

// The arms by their codes, which the attributes of troops call unit sub types.
struct UnitSubType {
// Only the code is used of what ARMS passes, so 101 gives Troop_101 = 101. These are codes of
// arms, not ids of units: the constants of UnitType have the series in front, as in Troop_1101.
#define CONSTANT(code, ...) static constexpr std::int32_t Troop_##code = code;
    ARMS(CONSTANT, )
#undef CONSTANT
};

// What a type is in every configuration.
struct UnitKind {
    // 0 stands for no arm, as with facilities, so the tests by arm are false for them.
    std::int32_t Arm = 0;  // of a trainable troop, or of an NPC transport, which counts to the arm it looks like
    UnitCategory Category{};

    // Works for any number: one that is negative, End or above, or without a kind gets the empty
    // kind. The reference is to a constant table and stays valid.
    static const UnitKind& Of(std::int32_t typeId);
    // The lookup table has one entry for each id below this, 32768 in all. A troop or a facility
    // with a category must have a smaller id, or the table does not compile. The misc units from
    // 90001 lie beyond it and get the empty kind.
    static constexpr std::int32_t End = 1 << 15;  // beyond all types that have either
};

// The tests take any number. Those at the end need the installed configuration.
class UnitType {
public:
    // Ids lie between these, which are no units themselves.
    static constexpr std::int32_t FixedMinTroop = 1000;
    // Splits the troops: 3999 still counts as trainable, 4001 as a wild NPC troop, and 4000 as
    // neither.
    static constexpr std::int32_t FixedMinWildNpcTroop = 4000;
    static constexpr std::int32_t FixedMaxTroop = 10000;
    // The same number as FixedMaxTroop. As both limits are exclusive, 10000 is neither troop nor
    // facility.
    static constexpr std::int32_t FixedMinFacility = 10000;
    static constexpr std::int32_t FixedMinCityFacility = 11000;
    static constexpr std::int32_t FixedMaxCityFacility = 12000;
    static constexpr std::int32_t FixedMinFamousCityFacility = 13000;
    // Starts a part of the famous city range, not a range after it: 13101 passes both tests, 13050
    // only the wider one.
    static constexpr std::int32_t FixedMinFamousCityAncillaryFacility = 13100;
    static constexpr std::int32_t FixedMaxFamousCityFacility = 14000;
    static constexpr std::int32_t FixedMaxFacility = 90000;
    static constexpr std::int32_t FixedMinMiscUnit = 90000;
    static constexpr std::int32_t FixedMaxMiscUnit = 91000;

    // Stand in the configuration where a unit is expected, for a city, a template or a famous city.
    static constexpr std::int32_t CfgCity = -1;
    // Like the other two markers it is negative, so the range tests are false for it and
    // UnitKind::Of gives the empty kind.
    static constexpr std::int32_t CfgTemplate = -2;
    static constexpr std::int32_t CfgFamousCity = -3;

    // Troop_1101 and so on.
#define CONSTANT(id) static constexpr std::int32_t Troop_##id = id;
// Keeps only the troops of each arm, which ARMS has already wrapped in CONSTANT, so each id
// becomes a constant of its own.
#define CONSTANTS(code, name, category, troops) troops
    ARMS(CONSTANTS, CONSTANT)
#undef CONSTANTS
#undef CONSTANT

    static constexpr std::int32_t NPC_TransportVehicle = 4001;
    // The transports from 4001 to 4006 lie in the wild NPC range, so IsTrainableTroop is false for
    // them although UnitKind::Of gives them the arm of a trainable troop.
    static constexpr std::int32_t NPC_TransportAirplane = 4002;
    static constexpr std::int32_t NPC_TransportShip = 4003;
    static constexpr std::int32_t RebelTransportAirplane = 4004;
    static constexpr std::int32_t MarketTradeAirplane = 4005;
    static constexpr std::int32_t FcTransportAirplane = 4006;

    // HQ and so on.
#define CONSTANT(name, id, category) static constexpr std::int32_t name = id;
    // Takes the names from the same list that fills AllFacilityType, so a facility added there
    // appears in both.
    FACILITIES(CONSTANT)
#undef CONSTANT

    static constexpr std::int32_t UnitReviveIndicator = 90001;
    static constexpr std::int32_t WildExploreEvent = 90002;
    static constexpr std::int32_t WildPickupBox = 90003;
    // IsMapExpEvt tests from this id to MapExpEvt_UnderFort, so a new event has to lie between
    // them or the test must change.
    static constexpr std::int32_t MapExpEvt_BrokenAirplane = 90301;
    static constexpr std::int32_t MapExpEvt_BrokenTank = 90302;
    static constexpr std::int32_t MapExpEvt_BrokenShip = 90303;
    static constexpr std::int32_t MapExpEvt_BrokenArsenal = 90304;
    static constexpr std::int32_t MapExpEvt_DrInstitute = 90305;
    static constexpr std::int32_t MapExpEvt_UnderFort = 90306;

    // By rising id.
    static std::span<const std::int32_t> AllTrainableTroopsType();
    // Holds every entry of FACILITIES, also those without a category. The span looks into a
    // constant array, so it can be kept.
    static std::span<const std::int32_t> AllFacilityType();

    // The same five as in IsFortification, so a change here belongs there too. IsDefenceFacility
    // goes by the variety in the configuration instead and does not read this list.
    static constexpr std::array AllDefenceFacility{Blockhouse, AAGun, SentryTower, Wall, Landmine};

    // Has no upper limit, so facilities and misc units pass as well as troops.
    static constexpr bool IsBattleUnit(std::int32_t typeId) { return typeId > FixedMinTroop; }
    static constexpr bool IsTroop(std::int32_t typeId) { return IsBetween(typeId, FixedMinTroop, FixedMaxTroop); }
    // Tests the range only: 3999 passes whether or not there is such a troop. The real ones are in
    // AllTrainableTroopsType.
    static constexpr bool IsTrainableTroop(std::int32_t typeId) { return IsBetween(typeId, FixedMinTroop, FixedMinWildNpcTroop); }
    static constexpr bool IsWildNpcTroop(std::int32_t typeId) { return IsBetween(typeId, FixedMinWildNpcTroop, FixedMaxTroop); }
    // From 10001 to 89999, which takes in the military and famous city ranges below.
    static constexpr bool IsFacility(std::int32_t typeId) { return IsBetween(typeId, FixedMinFacility, FixedMaxFacility); }
    static constexpr bool IsMilitaryFacility(std::int32_t typeId) {
        return IsBetween(typeId, FixedMinCityFacility, FixedMaxCityFacility);
    }
    // The headquarters is left out, so this is narrower than IsMilitaryFacility.
    static constexpr bool IsCityAncillaryFacility(std::int32_t typeId) { return IsMilitaryFacility(typeId) && typeId != HQ; }
    static constexpr bool IsFamousCityRuleFacility(std::int32_t typeId) {
        return IsBetween(typeId, FixedMinFamousCityFacility, FixedMaxFamousCityFacility);
    }
    static constexpr bool IsFamousCityFacility(std::int32_t typeId) { return IsFamousCityRuleFacility(typeId); }
    static constexpr bool IsFamousCityAncillaryFacility(std::int32_t typeId) {
        return IsBetween(typeId, FixedMinFamousCityAncillaryFacility, FixedMaxFamousCityFacility);
    }
    // From 90001 to 90999, so the map events pass here too.
    static constexpr bool IsMiscUnit(std::int32_t typeId) { return IsBetween(typeId, FixedMinMiscUnit, FixedMaxMiscUnit); }
    static constexpr bool IsMapExpEvt(std::int32_t typeId) {
        // Both ends count here, unlike in IsBetween, because they are events themselves.
        return typeId >= MapExpEvt_BrokenAirplane && typeId <= MapExpEvt_UnderFort;
    }

    static constexpr bool IsHeadquarters(std::int32_t typeId) { return typeId == HQ; }
    static constexpr bool IsMarket(std::int32_t typeId) { return typeId == Market; }
    static constexpr bool IsAirPort(std::int32_t typeId) { return typeId == Airport; }
    static constexpr bool IsHospital(std::int32_t typeId) { return typeId == Hospital; }
    static constexpr bool IsSeaport(std::int32_t typeId) { return typeId == Seaport; }
    static constexpr bool IsCoastalTurret(std::int32_t typeId) { return typeId == CoastalTurret; }
    static constexpr bool IsInnerResFacility(std::int32_t typeId) {
        return IsOneOf(typeId, MilitaryOffice, SteelMill, OilRefinery);
    }
    static constexpr bool IsTrainTroopFacility(std::int32_t typeId) {
        return IsOneOf(typeId, Airport, Barrack, ArmorBase, ArtilleryBase, Seaport);
    }
    // Goes by id and needs no configuration, while IsGeneralTurret asks for a category flag.
    static constexpr bool IsVarietyTurret(std::int32_t typeId) {
        return IsOneOf(typeId, Turret, CoastalTurret, FcTurret, FcTurret2);
    }
    static constexpr bool IsVillage(std::int32_t typeId) { return typeId == Village; }
    static constexpr bool IsDiggings(std::int32_t typeId) { return typeId == Diggings; }
    static constexpr bool IsOilWell(std::int32_t typeId) { return typeId == OilWell; }
    // CentralFacility, OuterCentralFacility and IsTerritoryFlagFacility build on this, so another
    // resource facility here changes them all.
    static constexpr bool IsWildResFacility(std::int32_t typeId) { return IsOneOf(typeId, Village, Diggings, OilWell); }
    static constexpr bool IsWall(std::int32_t typeId) { return typeId == Wall; }
    static constexpr bool IsSentryTower(std::int32_t typeId) { return typeId == SentryTower; }
    static constexpr bool IsLandmine(std::int32_t typeId) { return typeId == Landmine; }
    static constexpr bool IsBlockhouse(std::int32_t typeId) { return typeId == Blockhouse; }
    static constexpr bool IsAAGun(std::int32_t typeId) { return typeId == AAGun; }
    static constexpr bool IsFortification(std::int32_t typeId) {
        return IsOneOf(typeId, Wall, SentryTower, Landmine, Blockhouse, AAGun);
    }
    // By id alone. IsWildEmpireFort asks the category in the installed configuration, and
    // IsWildNpcFacility rests on that one.
    static constexpr bool IsEmpireFort(std::int32_t typeId) { return IsOneOf(typeId, EmpireFort1, EmpireFort2); }
    static constexpr bool IsRebelCamp(std::int32_t typeId) { return typeId == RebelCamp; }
    // Leaves out the planes 4004 to 4006, though they share the arm of 4002.
    static constexpr bool IsNpcTransportTroop(std::int32_t typeId) {
        return IsOneOf(typeId, NPC_TransportVehicle, NPC_TransportAirplane, NPC_TransportShip);
    }
    static constexpr bool IsRebelTransportAirplane(std::int32_t typeId) { return typeId == RebelTransportAirplane; }
    static constexpr bool IsMarketTradeAirplane(std::int32_t typeId) { return typeId == MarketTradeAirplane; }
    static constexpr bool IsFcTransportAirplane(std::int32_t typeId) { return typeId == FcTransportAirplane; }
    static constexpr bool IsUnitReviveIndicator(std::int32_t typeId) { return typeId == UnitReviveIndicator; }
    static constexpr bool IsWildExploreEvent(std::int32_t typeId) { return typeId == WildExploreEvent; }
    static constexpr bool IsWildPickupBox(std::int32_t typeId) { return typeId == WildPickupBox; }
    static constexpr bool IsCfgCity(std::int32_t typeId) { return typeId == CfgCity; }
    static constexpr bool IsCfgTemplate(std::int32_t typeId) { return typeId == CfgTemplate; }
    static constexpr bool IsCfgFamousCity(std::int32_t typeId) { return typeId == CfgFamousCity; }
    // A template is no city, so CfgTemplate is not among them.
    static constexpr bool IsCfgAnyCity(std::int32_t typeId) { return IsOneOf(typeId, CfgCity, CfgFamousCity); }

    // From here the tests compare the arm from UnitKind::Of, so one code covers all series: 1101
    // has arm 101 and passes. They need no installed configuration.
    static bool IsInfantry(std::int32_t typeId) { return IsOfArm(typeId, 101); }
    static bool IsMotorInfantry(std::int32_t typeId) { return IsOfArm(typeId, 210); }
    static bool CanRepairBridge(std::int32_t typeId) { return IsOfArm(typeId, 101, 210); }
    static bool IsPiat(std::int32_t typeId) { return IsOfArm(typeId, 104); }
    static bool IsScoutPlane(std::int32_t typeId) { return IsOfArm(typeId, 209); }
    static bool IsLightFighterPlane(std::int32_t typeId) { return IsOfArm(typeId, 305); }
    static bool IsSuperFighterPlane(std::int32_t typeId) { return IsOfArm(typeId, 502); }
    static bool IsLightBomber(std::int32_t typeId) { return IsOfArm(typeId, 306); }
    static bool IsSelfPropelledArtillery(std::int32_t typeId) { return IsOfArm(typeId, 304, 403, 503); }
    static bool IsRocketGun(std::int32_t typeId) { return IsOfArm(typeId, 506); }
    static bool IsSubmarine(std::int32_t typeId) { return IsOfArm(typeId, 307, 409); }
    static bool IsDestroyer(std::int32_t typeId) { return IsOfArm(typeId, 308); }
    static bool IsBattleShip(std::int32_t typeId) { return IsOfArm(typeId, 411); }
    static bool IsAircraftCarrier(std::int32_t typeId) { return IsOfArm(typeId, 412); }
    static bool IsCarrierBasedAircraft(std::int32_t typeId) { return IsOfArm(typeId, 901); }
    // True for the NPC planes 4002 and 4004 to 4006 as well, which share the kind of Troop_1208.
    static bool IsTransportPlane(std::int32_t typeId) { return IsOfArm(typeId, 208); }
    static bool IsTransportShip(std::int32_t typeId) { return IsOfArm(typeId, 211); }
    // Planes and ships only: the NPC vehicle 4001 has the arm of Troop_1102 and fails.
    static bool IsTrafficTroop(std::int32_t typeId) { return IsOfArm(typeId, 208, 211); }
    static bool IsCarriableTroop(std::int32_t typeId) { return IsOfArm(typeId, 208, 211, 412); }

    // Of the same series, whether it has them or not.
    static constexpr std::int32_t GetAircraftCarrierPlaneTypeId(std::int32_t typeId) { return typeId / 1000 * 1000 + 901; }
    // The integer division drops the code: 2901 / 1000 is 2, which gives 2000 and then 2412. The
    // argument is not checked, so 0 gives 412.
    static constexpr std::int32_t GetAircraftCarrierTypeId(std::int32_t typeId) { return typeId / 1000 * 1000 + 412; }

    // From here on the answers rest on the installed configuration. The arm of a troop by its attributes, 0 for others.
    static std::int32_t GetUnitSubType(std::int32_t typeId);
    // Reads the sub type from the attributes, unlike the tests with IsOfArm, so it cannot be used
    // before a configuration is installed.
    static bool IsHowitzer(std::int32_t typeId) { return GetUnitSubType(typeId) == 206; }
    static bool IsSuperUnit(std::int32_t typeId);

    // By variety, see UnitTypeUtils.
    static bool IsAirPlane(std::int32_t typeId);
    static bool IsSurfaceShip(std::int32_t typeId);
    static bool IsDefenceFacility(std::int32_t typeId);
    static bool IsDecorFacility(std::int32_t typeId);
    // Wider than IsSurfaceShip. The NPC transport ship passes through its arm, whatever its
    // variety.
    static bool IsShip(std::int32_t typeId);  // submarines and transport ships too

    // By category, see UnitCategoryUtils.
    static bool IsScoutVehicle(std::int32_t typeId);
    static bool IsLightTank(std::int32_t typeId);
    static bool IsTankDestroyer(std::int32_t typeId);
    static bool IsBomberPlane(std::int32_t typeId);
    // Either transport flag is enough. This goes by the category in the configuration, while
    // IsTrafficTroop goes by the fixed arm.
    static bool IsPlayerTransportTroop(std::int32_t typeId);
    static bool IsBridge(std::int32_t typeId);
    static bool IsGeneralTurret(std::int32_t typeId);
    static bool IsWildEmpireFort(std::int32_t typeId);
    static bool IsWildNpcFacility(std::int32_t typeId);
    static bool IsFamousCityHq(std::int32_t typeId);
    static bool IsFamousCityTurret(std::int32_t typeId);
    static bool IsFamousCityTacticalDep(std::int32_t typeId);
    static bool CentralFacility(std::int32_t typeId);
    // Wild resource facilities and famous city headquarters. CentralFacility adds the player's HQ
    // to these.
    static bool OuterCentralFacility(std::int32_t typeId);
    static bool IsTerritoryFlagFacility(std::int32_t typeId);
    static bool IsTowedTroop(std::int32_t typeId);
    static bool CanUseStereoArrow(std::int32_t typeId);

private:
    // Both limits are exclusive, which is why the Fixed constants are no units themselves and
    // neighbouring ranges can share one.
    static constexpr bool IsBetween(std::int32_t typeId, std::int32_t below, std::int32_t above) {
        return typeId > below && typeId < above;
    }
    // Compares from left to right and stops at the first match. With no numbers to compare, the
    // answer is false.
    static constexpr bool IsOneOf(std::int32_t number, auto... numbers) { return ((number == numbers) || ...); }
    // Looks the kind up once and compares its arm with each code. 0 must not be passed as a code,
    // since it would match every type without an arm.
    static bool IsOfArm(std::int32_t typeId, auto... codes) { return IsOneOf(UnitKind::Of(typeId).Arm, codes...); }
};

}  // namespace Dorrik
