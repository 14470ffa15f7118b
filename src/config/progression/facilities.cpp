/*
 * Turns the rows of facility levels into answers about cost, output, limits and unlocking.
 * FacilityMisc::PostInit gathers the costs and outputs of one row, while the PostInit of the table
 * goes over all rows for the highest level of each type and for what a headquarters level unlocks.
 * PostProviderReady adds the levels that open strategy slots, so questions about slots have their
 * answers only after it. Other questions look up a row by type and level, or go through all rows,
 * when they are asked.
 */
#include "config/progression/facilities.hpp"

#include <algorithm>
#include <limits>
#include <tuple>

#include "config/core/cfg_provider.hpp"
#include "config/core/row_search.hpp"
#include "config/military/battle_modes.hpp"
#include "config/military/unit_categories.hpp"
#include "config/military/unit_classes.hpp"

namespace Dorrik {

namespace {

// 0 for what needs another facility.
std::int32_t RequiredHqLevel(const FacilityMisc& row) { return row.PreFaci1 == UnitType::HQ ? row.PreFaci1Lv : 0; }

}  // namespace

// Different ids give unordered, so a condition on one facility is not met by any level of another.
// With equal ids the levels decide: level 2 is less than level 3.
std::partial_ordering PrecondFaci::operator<=>(const PrecondFaci& other) const {
    if (id != other.id) return std::partial_ordering::unordered;
    return level <=> other.level;
}

std::string PrecondFaci::ToString() const { return "id:" + std::to_string(id) + ",level:" + std::to_string(level); }

// One list serves both sum and difference, and each member keeps its own type, so ProduceSpeed is
// worked out as a float. Level is in it too: level 5 minus level 4 gives a Level of 1. The output
// fields of the single resources are not, so GetOutput answers 0 on the result and the amount has
// to be read from Output.
FacilityMisc::FacilityMisc(const FacilityMisc& misc1, const FacilityMisc& misc2, bool positive) {
    const auto combine = [&](auto... members) {
        ((this->*members = positive ? misc1.*members + misc2.*members : misc1.*members - misc2.*members), ...);
    };
    using Self = FacilityMisc;
    combine(&Self::Output, &Self::ProduceSpeed, &Self::TerritoryScoreReward, &Self::MaxProduceQueue, &Self::MoneyLimit,
            &Self::SteelLimit, &Self::OilLimit, &Self::PopulationLimit, &Self::ProvideFlourish, &Self::OccupyPoint, &Self::BmSlot,
            &Self::FmSlot, &Self::FmAmtMult, &Self::InjuredTroopCapacity, &Self::Level, &Self::RegionStrategySlot);
}

std::optional<FacilityMisc> operator-(const FacilityMisc& misc1, const FacilityMisc& misc2) {
    if (misc1.Id != misc2.Id) return std::nullopt;
    return FacilityMisc(misc1, misc2, false);
}

void FacilityMisc::PostInit() {
    // The entry is added even when PreFaci1 is 0. A second call would append another one.
    PrecondFaci.emplace_back(PreFaci1, PreFaci1Lv);
    for (const ResType type : {ResType::money, ResType::steel, ResType::oil, ResType::popu})
        if (const std::int32_t output = GetOutput(type); output > 0) AllOutput[type] = output;
    // With several outputs only the first entry of AllOutput is taken. Without any, both members
    // keep their defaults, because begin() of an empty map must not be read.
    if (!AllOutput.empty()) std::tie(OutputType, Output) = *AllOutput.begin();
    for (const ResType type : {ResType::money, ResType::steel, ResType::oil}) {
        // This text has to be one of the names that GetBuildRequire compares with. With any other
        // spelling the cost would be 0 and the resource would drop out of both lists.
        const std::string name = platform::EnumText(type);
        const std::int32_t cost = GetBuildRequire(name);
        if (cost <= 0) continue;
        BuildNeedRes[name] = cost;
        FacilityBuildNeedResList.emplace_back(name, cost);
    }
}

std::int32_t FacilityMisc::MaxLev() const { return CfgProvider::Installed().FacilityMiscCfgData->GetMaxLevel(Id); }

std::int32_t FacilityMisc::GetBuildRequire(std::string_view resType) const {
    return resType == "money" ? RequireMilitaryCash : resType == "steel" ? RequireSteel : resType == "oil" ? RequireOil : 0;
}

std::int32_t FacilityMisc::GetStorageLimit(ResType resType) const {
    switch (resType) {
        case ResType::money: return MoneyLimit;
        case ResType::steel: return SteelLimit;
        case ResType::oil: return OilLimit;
        case ResType::popu: return PopulationLimit;
        default: return 0;
    }
}

std::int32_t FacilityMisc::GetStorageLimit(std::string_view resType) const {
    ResType type;
    return ResTypeExtensions::TryParse(resType, type) ? GetStorageLimit(type) : 0;
}

std::int32_t FacilityMisc::GetOutput(ResType outputType) const {
    switch (outputType) {
        case ResType::money: return MilitaryCashOutput;
        case ResType::steel: return SteelOutput;
        case ResType::oil: return OilOutput;
        case ResType::popu: return PopulationOutput;
        default: return 0;
    }
}

void FacilityMiscCfgData::PostInit() {
    for (const FacilityMisc* row : DataList()) {
        std::int32_t& maxLevel = _maxLevDict[row->Id];
        maxLevel = std::max(maxLevel, row->Level);

        // The row of the first level tells when a facility becomes possible, so higher levels are
        // passed over. A first level that needs headquarters level 3 is listed under 3, and one
        // that needs no headquarters is not listed.
        if (!UnitType::IsCityAncillaryFacility(row->Id) || row->Level > 1 || RequiredHqLevel(*row) < 1) continue;
        std::vector<std::int32_t>& unlocked = _hqUnlockDic[RequiredHqLevel(*row)];
        // A row of level 0 passes the test above as well as one of level 1, so the same type could
        // come twice.
        if (!Contains(unlocked, row->Id)) unlocked.push_back(row->Id);
    }
}

void FacilityMiscCfgData::PostProviderReady() {
    _regionStrategySlotUnlockLevel.clear();
    for (const FacilityMisc* row : DataList()) {
        if (!UnitType::IsFamousCityTacticalDep(row->Id)) continue;
        // The first row for a slot sets its level and later rows can only lower it: a slot found
        // at level 4 and then at level 3 ends with 3.
        std::int32_t& level = _regionStrategySlotUnlockLevel.emplace(row->RegionStrategySlot, row->Level).first.value();
        level = std::min(level, row->Level);
        MaxRegionStrategySlot = std::max(MaxRegionStrategySlot, row->RegionStrategySlot);
    }
}

std::int32_t FacilityMiscCfgData::GetMaxLevel(std::int32_t typeId) const {
    const auto found = _maxLevDict.find(typeId);
    return found == _maxLevDict.end() ? 1 : found->second;
}

// Wild resource points have a fixed limit and other facilities outside the military ones go by the
// table alone. Only military facilities depend on the battle, by way of the headquarters level it
// permits.
std::int32_t FacilityMiscCfgData::GetUpgradeMaxLevel(std::int32_t typeId, std::int32_t battleCfgId) const {
    constexpr std::int32_t maxLevelOfResourcePoints = 6;
    if (UnitType::IsWildResFacility(typeId)) return maxLevelOfResourcePoints;
    if (!UnitType::IsMilitaryFacility(typeId)) return GetMaxLevel(typeId);

    const std::int32_t cityLevelLimit = CfgProvider::Installed().BattleCfgData->GetBattleCfg(battleCfgId).CityLevelLimit;
    const std::int32_t maxHqLevel = std::min(cityLevelLimit, GetMaxLevel(UnitType::HQ));
    if (typeId == UnitType::HQ) return maxHqLevel;
    // Going down from the top, the first level whose headquarters requirement fits is the highest.
    // If the limit is 8 and levels 5 and 4 need headquarters 9 and 7, the answer is 4. A level
    // that names another facility as its condition is passed over, and 0 means that no level fits.
    for (std::int32_t level = GetMaxLevel(typeId); level >= 1; --level) {
        const FacilityMisc* row = Get(typeId, level);
        if (row && row->PreFaci1 == UnitType::HQ && row->PreFaci1Lv <= maxHqLevel) return level;
    }
    return 0;
}

std::int32_t FacilityMiscCfgData::GetHeadquartersFlourishLevel(std::int32_t flourish) const {
    std::int32_t reached = 1;
    // The walk ends at the first missing level, so the headquarters rows must follow each other
    // from 1 without a gap. With needs of 0, 100 and 300, a value of 250 gives level 2. Level 1 is
    // the least answer, whatever it needs.
    for (std::int32_t level = 1; const FacilityMisc* row = Get(UnitType::HQ, level); ++level)
        if (row->NeedFlourish <= flourish) reached = level;
    return reached;
}

std::vector<std::int32_t> FacilityMiscCfgData::GetHqLevelByTech(std::int32_t tech) const {
    std::vector<std::int32_t> levels;
    for (const FacilityMisc* row : DataList())
        if (row->Tech == tech) levels.push_back(row->Level);
    return levels;
}

// Unlike the lists made in PostInit, this one is not limited to ancillary facilities: the first
// level of any type but the headquarters counts if its required headquarters level is among those
// found for the tech.
std::vector<std::int32_t> FacilityMiscCfgData::GetHQUnlockListByTech(std::int32_t tech) const {
    const std::vector<std::int32_t> hqLevels = GetHqLevelByTech(tech);
    std::vector<std::int32_t> unlocked;
    for (const FacilityMisc* row : DataList())
        if (row->Level == 1 && row->Id != UnitType::HQ && Contains(hqLevels, RequiredHqLevel(*row)) &&
            !Contains(unlocked, row->Id))
            unlocked.push_back(row->Id);
    return unlocked;
}

platform::OrderedMap<std::int32_t, FacilityMisc*> FacilityMiscCfgData::GetInnerBasicFacility() const {
    platform::OrderedMap<std::int32_t, FacilityMisc*> facilities;
    for (FacilityMisc* row : DataList())
        if (row->Level == 1 && FacilitySeriesType::IsInnerBasicFacility(row->SeriesType)) facilities[row->Id] = row;
    return facilities;
}

// Being the capital helps only with the second build type. A capital that is no seaport still
// can't have what is kept for seaports, and an unknown build type is refused.
bool FacilityMiscCfgData::IsCityAncillaryFacilityCanBeBuild(const FacilityMisc* misc, CityTag cityTag, bool isCapital) {
    if (!misc || !UnitType::IsCityAncillaryFacility(misc->Id)) return false;
    switch (misc->BuildType) {
        case FacilityBuildType::所有城市可建造: return true;
        case FacilityBuildType::仅首都可建造: return isCapital;
        case FacilityBuildType::只有海港城市可以建造: return cityTag == CityTag::Seaport;
        case FacilityBuildType::海港和要塞城市: return cityTag == CityTag::Seaport || cityTag == CityTag::Fortress;
        default: return false;
    }
}

std::int32_t FacilityMiscCfgData::Field(std::int32_t typeId, std::int32_t level, std::int32_t FacilityMisc::*field) const {
    const FacilityMisc* row = Get(typeId, level);
    return row ? row->*field : 0;
}

// Field can't serve here, since it reads whole numbers and falls back to 0 instead of 1.
float FacilityMiscCfgData::GetProduceSpeedRate(std::int32_t typeId, std::int32_t level) const {
    const FacilityMisc* row = Get(typeId, level);
    return row ? row->ProduceSpeed : 1;
}

std::int32_t FacilityMiscCfgData::GetLevelAddFlourish(std::int32_t typeId, std::int32_t level) const {
    // Without this check, a level just above the top one would give the whole amount of the top
    // level as a loss. Level 1 needs no such care: if there is no row for level 0, Field gives 0
    // and the full amount remains. Totals of 100 and 250 make 150 for level 2.
    if (!Get(typeId, level)) return 0;
    return Field(typeId, level, &FacilityMisc::ProvideFlourish) - Field(typeId, level - 1, &FacilityMisc::ProvideFlourish);
}

std::int32_t FacilityMiscCfgData::GetTerritoryScore(std::int32_t typeId, std::int32_t level) const {
    return level < 1 ? 0 : Field(typeId, level, &FacilityMisc::TerritoryScoreReward);
}

std::int32_t FacilityMiscCfgData::GetOccupyPoint(std::int32_t typeId, std::int32_t level) const {
    return Field(typeId, level, &FacilityMisc::OccupyPoint);
}

std::int32_t FacilityMiscCfgData::GetFacilityModelNum(std::int32_t typeId, std::int32_t level) const {
    const FacilityMisc* row = Get(typeId, level);
    return row ? row->ModelNum.value_or(0) : 0;
}

std::int32_t FacilityMiscCfgData::GetReservistPopuLimit(std::int32_t hqLevel) const {
    // A level above the highest gets the limit of the highest, not the 0 that Field gives for a
    // missing row.
    return Field(UnitType::HQ, ClampLevel(hqLevel, GetMaxLevel(UnitType::HQ)), &FacilityMisc::ReservistPopuLimit);
}

std::int32_t FacilityMiscCfgData::GetRegionStrategySlotUnlockLevel(std::int32_t slot) const {
    const auto found = _regionStrategySlotUnlockLevel.find(slot);
    // With the largest number as the answer, a test whether a level has reached the slot fails for
    // ordinary levels.
    return found == _regionStrategySlotUnlockLevel.end() ? std::numeric_limits<std::int32_t>::max() : found->second;
}

platform::Vec2Int FaciSizeCfgData::GetFacilitySize(std::int32_t unitType) const {
    const FaciSizeCfgItem* row = GetOrDefault(unitType);
    return row ? platform::Vec2Int{row->Width, row->Height} : platform::Vec2Int{1, 1};
}

}  // namespace Dorrik
