/*
 * Holds fixed game numbers, some written here and some copied from the misc table, and picks among
 * them by level, terrain, fort or army type. Init needs an installed table set, and InitTables
 * runs it before PostProviderReady, so that step already sees the new values. The lookups answer
 * unlisted input with a fallback instead of an error.
 */
#include "config/core/game_etc_conf.hpp"

#include <algorithm>
#include <ranges>

#include "config/core/cfg_provider.hpp"
#include "config/core/world_constants.hpp"

namespace Dorrik {

const std::vector<ResAmount> GameEtcConf::DestroyRebelCounterattackReward{
    {ResType::money, 50000}, {ResType::steel, 50000}, {ResType::oil, 50000}};
// Levels are inclusive at both ends, and the rows must stay in ascending order without gaps:
// GetRebelCampWaveTroops takes the first and last rows for levels outside the list, and a level in
// a gap would get the last row.
const std::vector<GameEtcConf::WaveTroops> GameEtcConf::RebelCampWaveTroops{
    {1, 2, {{1101, 50}}},
    {3, 4, {{1101, 100}}},
    {5, 6, {{1101, 100}, {1102, 20}}},
    {7, 8, {{1101, 150}, {1102, 30}, {1103, 5}}},
    {9, 10, {{1101, 200}, {1102, 50}, {1103, 10}}},
};
const platform::OrderedMap<std::int32_t, GameEtcConf::Troops> GameEtcConf::EmpireFortTroopsDic1{
    {16001, {{1202, 100}, {1101, 1000}}},
    {16002, {{1202, 100}, {1101, 1000}}},
};
// Both fort tables list the same type ids. One added to a single table would have no troops in the
// battles that use the other.
const platform::OrderedMap<std::int32_t, GameEtcConf::Troops> GameEtcConf::EmpireFortTroopsDic2{
    {16001, {{1202, 200}, {1101, 1000}}},
    {16002, {{1202, 500}, {1204, 100}}},
};
const std::vector<GameEtcConf::Troops> GameEtcConf::NewbieFirstNpcWaveTroops{
    {{1101, 20}}, {{1101, 20}, {1103, 5}}, {{1101, 20}, {1102, 10}}, {{1102, 10}}, {{1101, 20}}};
const ResAmount GameEtcConf::ChangeCityAliasCost(ResType::diamond, 50);
const ResAmount GameEtcConf::SetCapitalCost(ResType::diamond, 50);

void GameEtcConf::Init() {
    // Installed() throws when there is no set, so no value has changed yet in that case. The
    // values below are copies, so a change in the table shows only after another Init.
    const MiscItem& misc = CfgProvider::Installed().MiscCfgData->Data();
    TroopMergeNeedTime = misc.TroopMergeNeedTime;
    TroopSplitNeedTime = misc.TroopSplitNeedTime;
    // The table calls this value TroopEncampNeedTime, so a search for one name misses the other.
    TroopEnterNeedTime = misc.TroopEncampNeedTime;
    RapidMovePrepTime = misc.RapidMovePrepTime;
    RapidMoveDuration = misc.RapidMoveDuration;
    RapidMoveAddSpeed = misc.RapidMoveAddSpeed;
    DemobTroopNeedTime = misc.DemobTroopNeedTime;
    BridgeMoveSpeedDecrease = misc.BridgeMoveSpeedDecrease;
    InfantryAmbushAddAttack2Armor = misc.InfantryAmbushAddAttack2Armor;
    InfantryAmbushAddAttackRange = misc.InfantryAmbushAddAttackRange;
    InfantryAmbushBuffDuration = static_cast<float>(misc.InfantryAmbushBuffDuration);
    InfantryAmbushCmdCd = misc.InfantryAmbushCmdCd;
    FacilityRecoverHpRate = misc.FacilityRecoverHpRate;
    OccupyHqGetPopuRate = misc.OccupyHqGetPopuRate;
    OccupyNpcHqGetPopuRate = misc.OccupyNpcHqGetPopuRate;
    OccupyPlayerHqGetPopuRate = misc.OccupyPlayerHqGetPopuRate;
    OccupyAiPlayerHqGetPopuRate = misc.OccupyAiPlayerHqGetPopuRate;
    OccupyNpcCityGetResRate = misc.OccupyNpcCityGetResRate;
    OccupyPlayerCityGetResRate = misc.OccupyPlayerCityGetResRate;
    OccupyAiPlayerCityGetResRate = misc.OccupyAiPlayerCityGetResRate;
    SubmarineAmbushDuration = misc.SubmarineAmbushDuration;
    SubmarineAmbushPrepareTime = misc.SubmarineAmbushPrepareTime;
    SubmarineAmbushAddAtkRange = misc.SubmarineAmbushAddAtkRange;
    SubmarineAmbushAddDamageRate = misc.SubmarineAmbushAddDamageRate;
    SubmarineAmbushAddConsumeRate = misc.SubmarineAmbushAddConsumeRate;
    SubmarineDiveMoveSpeedDecrease = misc.SubmarineDiveMoveSpeedDecrease;
    SubmarineDiveViewRangeDecrease = misc.SubmarineDiveViewRangeDecrease;
    SubmarineAmbushCmdCd = misc.SubmarineAmbushCmdCd;
    SubmarineDiveOxygenThreshold = misc.SubmarineDiveOxygenThreshold;
    SubmarineRecoverOxygenRate = misc.SubmarineRecoverOxygenRate;
    SubmarineRecoverOxygenInterval = misc.SubmarineRecoverOxygenInterval;
    ForestShelterTiming = misc.ForestShelterTiming;
    DestroyerSonarActiveDuration = misc.DestroyerSonarActiveDuration;
    SonarScanCmdCd = misc.SonarScanCmdCd;
    SonarScanRange = misc.SonarScanRange;
    SonarScanSucProb = misc.SonarScanSucProb;
    SonarScanInterval = misc.SonarScanInterval;
    FacilityAutoRepairWait = misc.FacilityAutoRepairWait;
    FacilityAutoRepairInterval = misc.FacilityAutoRepairInterval;
    FacilityAutoRepairRate = misc.FacilityAutoRepairRate;
    MoraleFullAddAttack = misc.MoraleFullAddAttack;
    MoraleFullAddMoveSpeed = misc.MoraleFullAddMoveSpeed;
    MoraleFullAddArmor = misc.MoraleFullAddArmor;
    FleeLoseHpPerMin = misc.FleeLoseHpPerMin;
    CarrierBasedAircraftFlyDuration = misc.CarrierBasedAircraftFlyDuration;
    CarrierBasedAircraftGroupRate = misc.CarrierBasedAircraftGroupRate;
    CarrierBasedAircraftGroupCount = misc.CarrierBasedAircraftGroupCount;
    AircraftCarrierLoadPrepareTime = misc.AircraftCarrierLoadPrepareTime;
    LoadSingleCarrierBasedAircraftNeedTime = misc.LoadSingleCarrierBasedAircraftNeedTime;
}

std::int32_t GameEtcConf::GetFamousCityHqBeAttackRangeExtend(TerrainName terrainName, std::int32_t level) {
    if (terrainName == TerrainName::常规1号场景) {
        if (level == 1) return 30;
        if (level == 2) return 43;
        if (level == 3) return 70;
    } else if (terrainName == TerrainName::新手场景) {
        if (level == 1) return 30;
        // Level 2 is not listed for this terrain, so it gets the general value below, as level 4
        // would.
        if (level == 3) return 67;
    }
    return FamousCityHqBeAttackRangeExtend;
}

const GameEtcConf::Troops& GameEtcConf::GetRebelCampWaveTroops(std::int32_t level) {
    for (const WaveTroops& wave : RebelCampWaveTroops)
        if (wave.MinLevel <= level && level <= wave.MaxLevel) return wave.Troops;
    // Levels outside the list are clamped: 0 gets the troops of levels 1 to 2, and 11 those of 9
    // to 10.
    return level < RebelCampWaveTroops.front().MinLevel ? RebelCampWaveTroops.front().Troops : RebelCampWaveTroops.back().Troops;
}

const GameEtcConf::Troops& GameEtcConf::GetEmpireFortTroops(std::int32_t typeId, std::int32_t battleCfgId) {
    // The result is a reference, so the empty answer needs an object that outlives the call.
    static const Troops none;
    // Battle 1 has a table of its own and all others share the second: fort 16002 has 1000 of 1101
    // in battle 1, and 100 of 1204 with no 1101 in battle 2.
    const auto& forts = battleCfgId == 1 ? EmpireFortTroopsDic1 : EmpireFortTroopsDic2;
    const auto found = forts.find(typeId);
    return found == forts.end() ? none : found->second;
}

std::int32_t GameEtcConf::GetNpcTransportRefreshInterval(ArmyType armyType) {
    switch (armyType) {
        case ArmyType::Army: return NpcTransportRefreshIntervalLand;
        case ArmyType::Navy: return NpcTransportRefreshIntervalWater;
        case ArmyType::AirForce: return NpcTransportRefreshIntervalAir;
    }
    // Reached by a value outside the three cases, as the switch has no default; a caller that
    // takes the result as an interval must expect 0.
    return 0;
}

}  // namespace Dorrik
