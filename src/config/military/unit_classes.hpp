// The classes of unit types that battle and presentation tell apart. All but the constant rules read the installed configuration.
#pragma once

#include <cstdint>
#include <string>

#include "enums/ArmyType.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/BfCmd.hpp"
#include "enums/FamousCityType.hpp"
#include "enums/NaviType.hpp"
#include "enums/UnitArmorType.hpp"
#include "enums/UnitSpecCmd.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

class UnitTypeUtils {
public:
    // Unknown, Army, 0 and 0 for what is no troop in the configuration.
    static NaviType GetNaviType(std::int32_t typeId);
    static ArmyType GetArmyType(std::int32_t typeId) { return GetArmyTypeByNaviType(GetNaviType(typeId)); }
    static std::int32_t GetUnitTag(std::int32_t typeId);
    static UnitArmorType GetArmorType(std::int32_t typeId);
    // Of troops and facilities.
    static UnitVariety GetUnitVariety(std::int32_t typeId);

    static constexpr ArmyType GetArmyTypeByNaviType(NaviType naviType) {
        return naviType == NaviType::Navy ? ArmyType::Navy : naviType == NaviType::Air ? ArmyType::AirForce : ArmyType::Army;
    }
    static constexpr ArmyType GetArmyTypeByNaviType(std::int32_t naviType) {
        return GetArmyTypeByNaviType(static_cast<NaviType>(naviType));
    }

    static constexpr bool IsInfantry(UnitVariety v) { return v == UnitVariety::步兵; }
    static constexpr bool IsScoutVehicle(UnitVariety v) { return v == UnitVariety::侦察车; }
    static constexpr bool IsTank(UnitVariety v) { return v == UnitVariety::坦克; }
    static constexpr bool IsAntiTank(UnitVariety v) { return v == UnitVariety::反坦; }
    static constexpr bool IsArtillery(UnitVariety v) { return v == UnitVariety::火炮; }
    static constexpr bool IsAirplane(UnitVariety v) { return v == UnitVariety::飞机; }
    static constexpr bool IsShip(UnitVariety v) { return v == UnitVariety::舰船; }
    static constexpr bool IsSubmarine(UnitVariety v) { return v == UnitVariety::潜艇; }
};

class UnitSpecCmdUtils {
public:
    // The battlefield command for a single special command; None for sets of them.
    static BfCmd Convert(UnitSpecCmd specCmd);
};

// How the facilities of a city are grouped.
class FacilitySeriesType {
public:
    static constexpr std::int32_t Hq = 1;
    static constexpr std::int32_t CitySpecial = 11;
    static constexpr std::int32_t CityMilitary = 12;
    static constexpr std::int32_t CityResource = 13;

    static constexpr bool IsInnerBasicFacility(std::int32_t seriesType) { return seriesType > 10; }
    static constexpr bool IsCityMilitary(std::int32_t seriesType) { return seriesType == CityMilitary; }
    static constexpr bool IsCityResource(std::int32_t seriesType) { return seriesType == CityResource; }
};

class FamousCityTypeUtils {
public:
    // Levels are the values of the types.
    static constexpr FamousCityType GetFamousCityType(std::int32_t cityLevel) {
        return cityLevel >= 1 && cityLevel <= 3 ? static_cast<FamousCityType>(cityLevel) : FamousCityType::None;
    }
    static constexpr bool IsNormalFamousCity(std::int32_t cityLevel, bool& isSmall) {
        return isSmall = GetFamousCityType(cityLevel) == FamousCityType::Normal;
    }
};

class CountryUtils {
public:
    // None for what is no troop in the configuration.
    static BattleCountry GetUnitCountry(std::int32_t typeId);
    // The end of the names of a unit's sounds, and by how much to scale their volume.
    static std::string GetUnitAudioSuffix(BattleCountry country, float& volumeScale);
    static std::string GetUnitAudioSuffix(std::int32_t typeId, float& volumeScale) {
        return GetUnitAudioSuffix(GetUnitCountry(typeId), volumeScale);
    }
};

}  // namespace Dorrik
