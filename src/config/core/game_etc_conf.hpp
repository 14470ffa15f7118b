// Constants of battles and of the world for the game's logic. Most are fixed; those that the configuration sets are read like
// functions, GameEtcConf::RapidMoveDuration(), and have a default until the first table set is installed.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "enums/ArmyType.hpp"
#include "enums/TerrainName.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// Battle and world values live here in three forms: refreshed ones, which callers read through a
// call and only this class can set to a new number, plain statics that any code may write, and
// constants. Init replaces the defaults of the settable ones, so a read gives whatever was last
// stored and may differ before and after it. The lookup functions are static as well, so no object
// of this class is needed. All the values are shared by the whole program and carry no lock, so a
// read must not overlap with a write from another thread.
class GameEtcConf {
    // A value that everyone can read but only GameEtcConf can set. Reading goes through the call
    // operator and writing through a private assignment, so a stray assignment of a number
    // elsewhere fails to compile instead of changing the rules of a running battle.
    template <class T>
    class Refreshed {
    public:
        // Left implicit on purpose of the declarations below: it lets them be written with a plain
        // "= 5". Being constexpr, it also sets the defaults before any code runs, so even the
        // initializer of another static object finds 5 in TroopMergeNeedTime and not 0.
        constexpr Refreshed(T initial) : _value(initial) {}
        // Returns a copy. Code that keeps the result goes on with the old number after a later
        // Init, so call again wherever the current value matters.
        T operator()() const { return _value; }

    private:
        // Needed because an enclosing class has no access to the private members of a class nested
        // in it. Without this line Init could not store anything.
        friend GameEtcConf;
        // For a number this overload is a better match than a conversion to Refreshed followed by
        // a copy, so outside code that tries it is refused. It returns nothing, so assignments
        // cannot be chained.
        void operator=(T value) { _value = value; }
        T _value;
    };

public:
    // Unit types and how many of each.
    using Troops = std::vector<std::pair<std::int32_t, std::int32_t>>;
    // One range of levels with the troops that belong to it. The type of the last member is
    // written with its class in front because the member has the same name as the type; the short
    // form would give that name two meanings within one struct, which compilers may reject.
    struct WaveTroops {
        std::int32_t MinLevel, MaxLevel;
        GameEtcConf::Troops Troops;
    };

    // Takes over what the installed table set says.
    static void Init();

    static std::int32_t GetFamousCityHqBeAttackRangeExtend(TerrainName terrainName, std::int32_t level);
    // Levels beyond all ranges get the troops of the nearest one.
    static const Troops& GetRebelCampWaveTroops(std::int32_t level);
    // Empty for what is no fort.
    static const Troops& GetEmpireFortTroops(std::int32_t typeId, std::int32_t battleCfgId);
    static std::int32_t GetNpcTransportRefreshInterval(ArmyType armyType);

    // Set by the configuration.
    static inline Refreshed<std::int32_t> TroopMergeNeedTime = 5;
    static inline Refreshed<std::int32_t> TroopSplitNeedTime = 5;
    static inline Refreshed<std::int32_t> TroopEnterNeedTime = 60;
    static inline Refreshed<std::int32_t> RapidMovePrepTime = 60;
    static inline Refreshed<std::int32_t> RapidMoveDuration = 3600;
    // The template argument decides the type, not the literal. The 1 becomes a float before it is
    // stored, so RapidMoveAddSpeed() / 2 gives 0.5, where an integer would give 0.
    static inline Refreshed<float> RapidMoveAddSpeed = 1;

    static inline Refreshed<std::int32_t> DemobTroopNeedTime = 30;
    static inline Refreshed<float> BridgeMoveSpeedDecrease = 0.3f;

    static inline Refreshed<float> InfantryAmbushAddAttack2Armor = 3;
    static inline Refreshed<float> InfantryAmbushAddAttackRange = 1;
    static inline Refreshed<float> InfantryAmbushBuffDuration = 600;
    static inline Refreshed<std::int32_t> InfantryAmbushCmdCd = 600;

    static inline Refreshed<float> FacilityRecoverHpRate = 0.2f;
    // This rate and the next three start out equal at 0.1 but are separate values. The
    // configuration can set them apart, so code must read the one that fits its case even though
    // the defaults make them look interchangeable.
    static inline Refreshed<float> OccupyHqGetPopuRate = 0.1f;
    static inline Refreshed<float> OccupyNpcHqGetPopuRate = 0.1f;
    static inline Refreshed<float> OccupyPlayerHqGetPopuRate = 0.1f;
    static inline Refreshed<float> OccupyAiPlayerHqGetPopuRate = 0.1f;

    static inline Refreshed<std::int32_t> SubmarineAmbushDuration = 600;
    static inline Refreshed<std::int32_t> SubmarineAmbushPrepareTime = 60;
    static inline Refreshed<float> SubmarineAmbushAddAtkRange = 0.5f;
    static inline Refreshed<float> SubmarineAmbushAddDamageRate = 4;
    static inline Refreshed<float> SubmarineAmbushAddConsumeRate = 4;
    static inline Refreshed<float> SubmarineDiveMoveSpeedDecrease = 0.5f;
    static inline Refreshed<float> SubmarineDiveViewRangeDecrease = 0.5f;
    static inline Refreshed<std::int32_t> SubmarineAmbushCmdCd = 1800;
    static inline Refreshed<float> SubmarineDiveOxygenThreshold = 0.2f;
    static inline Refreshed<float> SubmarineRecoverOxygenRate = 0.25f;
    static inline Refreshed<std::int32_t> SubmarineRecoverOxygenInterval = 15;

    static inline Refreshed<std::int32_t> ForestShelterTiming = 10;
    static inline Refreshed<std::int32_t> DestroyerSonarActiveDuration = 600;
    static inline Refreshed<std::int32_t> SonarScanCmdCd = 1800;
    static inline Refreshed<std::int32_t> SonarScanRange = 200;
    static inline Refreshed<float> SonarScanSucProb = 0.5f;
    static inline Refreshed<std::int32_t> SonarScanInterval = 5;

    static inline Refreshed<std::int32_t> FacilityAutoRepairWait = 600;
    static inline Refreshed<std::int32_t> FacilityAutoRepairInterval = 10;
    static inline Refreshed<float> FacilityAutoRepairRate = 0.01f;

    static inline Refreshed<float> MoraleFullAddAttack = 0.25f;
    static inline Refreshed<float> MoraleFullAddMoveSpeed = 0.25f;
    static inline Refreshed<float> MoraleFullAddArmor = 0.25f;
    static inline Refreshed<float> FleeLoseHpPerMin = 0.05f;

    static inline Refreshed<std::int32_t> CarrierBasedAircraftFlyDuration = 1800;
    static inline Refreshed<std::int32_t> CarrierBasedAircraftGroupRate = 10;
    static inline Refreshed<std::int32_t> CarrierBasedAircraftGroupCount = 4;
    static inline Refreshed<std::int32_t> AircraftCarrierLoadPrepareTime = 10;
    static inline Refreshed<std::int32_t> LoadSingleCarrierBasedAircraftNeedTime = 30;

    // Set by the configuration, but open to everyone.
    static inline float OccupyNpcCityGetResRate = 0.2f;
    // Without the wrapper these are read by name, with no parentheses, and a write from any place
    // is seen at once by every reader, because an inline static is a single object for the whole
    // program.
    static inline float OccupyPlayerCityGetResRate = 0.2f;
    static inline float OccupyAiPlayerCityGetResRate = 0.1f;

    // Fixed.
    static const std::vector<ResAmount> DestroyRebelCounterattackReward;
    // Only declared here, like the other lists, maps and costs marked const without constexpr;
    // each needs one definition in a source file. If that definition is initialized at run time,
    // its order relative to statics in other source files is not fixed, so their initializers
    // should not read it.
    static const std::vector<WaveTroops> RebelCampWaveTroops;
    static const platform::OrderedMap<std::int32_t, Troops> EmpireFortTroopsDic1;
    static const platform::OrderedMap<std::int32_t, Troops> EmpireFortTroopsDic2;
    static const std::vector<Troops> NewbieFirstNpcWaveTroops;
    static const ResAmount ChangeCityAliasCost;
    static const ResAmount SetCapitalCost;
    static constexpr platform::Vec2 GuardCoastalTurretOffset{70, 30};

    // The four modes are plain integers and not an enum, so the compiler does not notice when some
    // other number is passed for a mode. Their values must stay distinct.
    static constexpr std::int32_t NightProtectionModeNone = 0;
    static constexpr std::int32_t NightProtectionModeEarlyNight = 1;
    static constexpr std::int32_t NightProtectionModeLateNight = 2;
    static constexpr std::int32_t NightProtectionModeMidday = 3;
    static constexpr std::int32_t NewbieFirstNpcWaveTroopsRange = 220;

    static constexpr std::int32_t TroopBuildDefenceFacilityDistance = 15;
    static constexpr std::int32_t TroopOccupyFacilityDistance = 20;
    static constexpr std::int32_t TroopOccupyFacilityNeedTime = 60;
    static constexpr std::int32_t TroopEnterDistance = 50;
    static constexpr std::int32_t TroopMergeDistance = 80;
    static constexpr std::int32_t TroopExploreWildArriveDistance = 10;

    static constexpr float RapidSupplyConsumeAdd = 1;
    static constexpr std::int32_t TroopAmbushPrepareTime = 10;
    static constexpr std::int32_t DefenseFacilityBuildNeedTime = 60;
    static constexpr float RoadMoveAddSpeed = 0.5f;
    static constexpr float InfantryAmbushAmmoConsumeAdd = 0.5f;
    // As with every constexpr value here, the number is built into the code that uses it. Init
    // cannot change it, and a new value takes effect only in files that are compiled again. To
    // make one configurable it has to become a Refreshed, and its readers then need the
    // parentheses.
    static constexpr float OccupyHqRecoverHpRate = 0.1f;

    static constexpr float FacilityRebuildResRate = 0.2f;
    // The name gives the unit, seconds. Most of the other times in this class have no unit in
    // their names, so check how one is used before combining it with this.
    static constexpr std::int32_t FcGarrisonTroopRecoverDelaySec = 3600;
    static constexpr float CancelFacilityUpgradeRefund = 0.5f;
    static constexpr float CancelFacilityRebuildRefund = 0.5f;
    static constexpr std::int32_t SubmarineDivePrepareTime = 10;
    static constexpr std::int32_t SubmarineSurfacePrepareTime = 10;

    static constexpr float MoralFullDuration = 300;
    static constexpr float MoraleFullCost = 0.2f;
    static constexpr std::int32_t TowedTroopDeployTime = 20;

    static constexpr std::int32_t NpcTransportRefreshIntervalLand = 3600;
    // Equal to the interval for water at present, but kept as a constant of its own so that either
    // can change without the other.
    static constexpr std::int32_t NpcTransportRefreshIntervalAir = 7200;
    static constexpr std::int32_t NpcTransportRefreshIntervalWater = 7200;
    static constexpr std::int32_t PlayerInitStrategyPoint = 120;
    static constexpr std::int32_t MoraleFleeDuration = 300;
    static constexpr std::int32_t FleeFinishMorale = 20;

    static constexpr std::int32_t EmpireFortMaxWave = 3;
    static constexpr std::int32_t EmpireFortWaveInterval = 300;
    static constexpr std::int32_t RebelCampCheckInterval = 300;
    static constexpr std::int32_t RebelCampMusterDuration = 300;
    static constexpr std::int32_t RebelCampMaxWave = 3;
    static constexpr std::int32_t FleeCostMoney = 1000;
    static constexpr float FleeFailHurtRate = 0.5f;

    static constexpr std::int32_t ResDropTableId_Vehicle = 24;
    static constexpr std::int32_t ResDropTableId_Airplane = 25;
    static constexpr std::int32_t ResDropTableId_Ship = 26;
    static constexpr std::int32_t ResDropTableId_CombatEventRescue = 31;
    static constexpr std::int32_t ResDropTableId_RebelCounterattack = 21;

    static constexpr float WildExploreEventOpenDuration = 86400;
    // Not a fraction: 65 lies outside the range from 0 to 1, as does the 50 of
    // WildExploreCombatEventRescueFleeSucProb, while SonarScanSucProb defaults to 0.5. Code that
    // tests a chance must not treat these scales alike.
    static constexpr float WildExploreEventOccurProb = 65;
    static constexpr std::int32_t WildExploreEventOccurDistance = 50;
    static constexpr std::int32_t WildExploreCombatEventRescueFleeSucProb = 50;

    static constexpr float DemobRefundMoneyRate = 0.5f;
    static constexpr float DemobRefundPopuRate = 0.5f;

    static constexpr float UnderAttackMoveSpeedReduce = 0.5f;
    static constexpr float UnderAttackMoveSpeedReduceDuration = 3;

    static constexpr float AirplaneAutoReturnThresholdOilRate1 = 0.3f;
    static constexpr float AirplaneAutoReturnThresholdOilRate2 = 0.2f;
    static constexpr float AirplaneAutoReturnThresholdOilRate3 = 0.1f;
    static constexpr std::int32_t StrategyCollectExtraCityOutputResAdd = 2000;
    static constexpr std::int32_t StrategyCollectExtraCityOutputPopuAdd = 2000;

    static constexpr float NightProtectCityDamageReduce = 0.9f;
    static constexpr float LateNightProtectCityDamageReduce = 0.9f;
    static constexpr float LateNightProtectViewRangeReduce = 0.5f;
    static constexpr float LateNightAttackRangeReduce = 0.5f;
    static constexpr float LateNightNotSelfTerritoryTroopAttackReduce = 0.95f;
    static constexpr float LateNightResOutputReduce = 0.5f;
    static constexpr float NightProtectionSustainTime = 3600;
    static constexpr float LateNightProtectionSustainTime = 21600;

    static constexpr std::int32_t TroopAliasLengthLimit = 20;
    static constexpr float AttackPendingFilterTime = 1;
    static constexpr std::int32_t UnderAttackingDuration = 30;
    static constexpr std::int32_t LegionLeagueSquadOccupyCenterFamousCityWinDelay = 1200;
    static constexpr std::int32_t FamousCityManeuverLogMaxCount = 20;
    static constexpr std::int32_t FamousCityBuilderCount = 1;

    static constexpr std::int32_t AirplaneCirclingRadius = 20;
    // The square of AirplaneCirclingRadius, 20 * 20 = 400, for comparing squared distances without
    // taking a root. It is written out and not computed, so a new radius must be entered here too.
    static constexpr std::int32_t SqrAirplaneCirclingRadius = 400;
    // Slightly above the exact square: 410 corresponds to a distance of about 20.25 against a
    // radius of 20. It has to move along with the two values above, or the margin vanishes or
    // grows.
    static constexpr std::int32_t ToleranceSqrAirplaneCirclingRadius = 410;

    static constexpr std::int32_t FamousCityHqBeAttackRangeExtend = 40;
    static constexpr float CapitalAddHp = 0.5f;
    static constexpr std::int32_t BatchUpgradeWallRange = 400;
    static constexpr std::int32_t RebelCounterattackDelay = 43200;

    static constexpr std::int32_t TroopFollowNearThreshold = 40;
    static constexpr std::int32_t TroopFollowFarThreshold = 400;
    static constexpr std::int32_t MapEvtExploreRange = 500;

    static constexpr std::int32_t SupportCureInjuredTroopsRateAddDuration = 28800;
    static constexpr float SupportCureInjuredTroopsRate = 1;
    static constexpr std::int32_t NewbieTrainSpeedAddDuration = 259200;
    static constexpr float NewbieTrainSpeedAddRate = 0.5f;
};

}  // namespace Dorrik
