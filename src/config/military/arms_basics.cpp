/*
 * Answers what the arms of a troop type are, what their levels cost, and which arms a country,
 * facility or tech offers. PostInit indexes arms by facility and level, while GetAllArms and
 * GetUnlockListByEra build their lists at the first request and keep them, so they change the
 * table and are not const. Level limits, prices and bonuses are found by first turning the type
 * into its quality and then asking the level tables of the installed configuration.
 */
#include "config/military/arms_basics.hpp"

#include <algorithm>
#include <tuple>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_levels.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

namespace {

std::int32_t SortKey(const ArmsMiscCfgItem& arms, std::int32_t sortIdx) {
    switch (sortIdx) {
        case 1: return arms.Tech;
        case 2: return static_cast<std::int32_t>(arms.Quality);
        case 3: {
            const auto& attributes = *CfgProvider::Installed().ArmsBattleAttrCfgData;
            // Armour is not in this table, so sorting by it needs a combat attribute row for each
            // of the arms listed.
            return static_cast<std::int32_t>(NeedRow(attributes.GetArmsBattleAttr(arms.Id)).ArmorType());
        }
        case 4: return arms.FormationArchLev;
        // With equal keys for all, GetAllArms is left with its second criterion, the id.
        default: return 0;
    }
}

}  // namespace

void ArmsMiscCfgData::PostInit() {
    for (ArmsMiscCfgItem* row : DataList())
        if (row->FormationArchId >= 1 && !UnitType::IsWildNpcTroop(row->Id))
            _unlocked[{row->FormationArchId, row->FormationArchLev}].push_back(row);
}

BattleCountry ArmsMiscCfgData::GetCountry(std::int32_t armsId) const {
    const ArmsMiscCfgItem* arms = GetOrDefault(armsId);
    return arms ? arms->Country : BattleCountry::None;
}
ArmsQuality ArmsMiscCfgData::GetArmsQuality(std::int32_t armsId) const {
    const ArmsMiscCfgItem* arms = GetOrDefault(armsId);
    return arms ? arms->Quality : ArmsQuality::精英;
}
std::int32_t ArmsMiscCfgData::GetTroopTrainFacilityType(std::int32_t troopTypeId) const {
    const ArmsMiscCfgItem* arms = GetOrDefault(troopTypeId);
    return arms ? arms->FormationArchId : 0;
}

bool ArmsMiscCfgData::IsArmyFormByFacility(std::int32_t troopTypeId, std::int32_t facilityTypeId) const {
    return GetTroopTrainFacilityType(troopTypeId) == facilityTypeId;
}
bool ArmsMiscCfgData::IsTroopFormByFacility(std::int32_t troopTypeId, std::int32_t facilityTypeId) const {
    // An unknown type reports facility 0, which would match a facilityTypeId of 0 without the
    // first test.
    return facilityTypeId > 0 && IsArmyFormByFacility(troopTypeId, facilityTypeId);
}

std::int32_t ArmsMiscCfgData::GetArmsMaxLevel(std::int32_t armsId) const {
    // A type without arms gets the limit of the quality that GetArmsQuality falls back to, not 0.
    return CfgProvider::Installed().ArmsUpgradeCfgData->GetMaxLevel(GetArmsQuality(armsId));
}

ArmsLevelCost* ArmsMiscCfgData::GetLevelCost(std::int32_t armsId, std::int32_t level) const {
    // The quality must come from a real row here, as the fallback quality would yield a price for
    // arms that don't exist. A level without a row gives null, which both callers turn into 0.
    const ArmsQuality quality = NeedRow(GetOrDefault(armsId)).Quality;
    return CfgProvider::Installed().ArmsUpgradeCfgData->GetArmsLevelCost(quality, level);
}
std::int32_t ArmsMiscCfgData::GetCurLevelUpgradeCard(std::int32_t armsId, std::int32_t curLevel) const {
    const ArmsLevelCost* cost = GetLevelCost(armsId, curLevel);
    return cost ? cost->Card : 0;
}
std::int32_t ArmsMiscCfgData::GetCurLevelUpgradeCoins(std::int32_t armsId, std::int32_t curLevel) const {
    const ArmsLevelCost* cost = GetLevelCost(armsId, curLevel);
    return cost ? cost->Gold : 0;
}

std::int32_t ArmsMiscCfgData::GetUpgradeArmsMaxLevelCardCnt(std::int32_t armsId, std::int32_t armsLev) const {
    const std::int32_t maxLevel = GetArmsMaxLevel(armsId);
    // From level 3 with a maximum of 5, the cards of levels 4 and 5 are added. At the maximum or
    // above it nothing is left to pay, and the sum is 0.
    std::int32_t cards = 0;
    // A price is that of reaching its level, so that of the present one is paid.
    for (const ArmsUpgradeCfgItem* row : CfgProvider::Installed().ArmsUpgradeCfgData->DataList())
        if (row->ArmsLevel > armsLev && row->ArmsLevel <= maxLevel) cards += GetCurLevelUpgradeCard(armsId, row->ArmsLevel);
    return cards;
}

float ArmsMiscCfgData::GetArmsAddition(ArmsQuality quality, std::int32_t level) const {
    // Level 0 means no bonus. Leaving here also avoids the error that the lookup logs for a level
    // without a row.
    if (level <= 0) return 0;
    const Tables& tables = CfgProvider::Installed();
    // With a maximum of 10, level 12 gets the bonus of level 10.
    return tables.ArmsLevelAdditionCfgData->GetArmsAtkAddition(quality,
                                                               std::min(level, tables.ArmsUpgradeCfgData->GetMaxLevel(quality)));
}

const std::vector<ArmsMiscCfgItem*>& ArmsMiscCfgData::GetAllArms(BattleCountry country, std::int32_t sortIdx) {
    const std::pair key(country, sortIdx);
    // Each pair of country and sortIdx has its own list, built once. Rows must not change their
    // sorting values afterwards, since a kept list is not sorted again.
    if (const auto found = _sorted.find(key); found != _sorted.end()) return found->second;
    std::vector<std::tuple<std::int32_t, std::int32_t, ArmsMiscCfgItem*>> keyed;
    for (ArmsMiscCfgItem* row : DataList())
        if (row->Country == country && !UnitType::IsCarrierBasedAircraft(row->Id))
            keyed.emplace_back(SortKey(*row, sortIdx), row->Id, row);
    // Tuples compare by key, then id: (2, 101) comes before (2, 205), and that before (3, 50). The
    // order of loading thus has no influence.
    std::ranges::sort(keyed);
    // The entry is made only now, so an exception from SortKey leaves no empty list that later
    // calls would take for the result.
    std::vector<ArmsMiscCfgItem*>& sorted = _sorted[key];
    for (const auto& [sortKey, id, row] : keyed) sorted.push_back(row);
    return sorted;
}

std::vector<std::int32_t> ArmsMiscCfgData::GetUnlockListId(std::int32_t facilityTypeId, std::int32_t lev,
                                                           BattleCountry country) const {
    std::vector<std::int32_t> ids;
    // The level must match exactly: arms unlocked at level 2 are not listed for level 3.
    if (const auto found = _unlocked.find({facilityTypeId, lev}); found != _unlocked.end())
        for (const ArmsMiscCfgItem* row : found->second)
            if (row->Country == country) ids.push_back(row->Id);
    return ids;
}

const std::vector<std::int32_t>& ArmsMiscCfgData::GetUnlockListByEra(std::int32_t tech) {
    // One lookup both finds and reserves the list. A tech without arms keeps its empty list and
    // isn't searched for again.
    const auto [found, isNew] = _unlockedByEra.try_emplace(tech);
    std::vector<std::int32_t>& ids = found->second;
    if (isNew) {
        for (const ArmsMiscCfgItem* row : DataList())
            if (row->Tech == tech) ids.push_back(row->Id);
        std::ranges::sort(ids);
    }
    return ids;
}

platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> ArmsMiscCfgData::GetArmsRequireLev(
    std::int32_t formationArchId) const {
    // This is built anew at each call and, unlike _unlocked, includes wild NPC troops. Levels that
    // unlock nothing have no entry.
    platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> idsByLevel;
    for (const ArmsMiscCfgItem* row : DataList())
        if (row->FormationArchId == formationArchId) idsByLevel[row->FormationArchLev].push_back(row->Id);
    return idsByLevel;
}

void ArmsInitLevelCfgItem::PostResolve(const Tables& tables) { Id_Ref = FindRow(tables.ArmsMiscCfgData, Id); }

bool ArmsInitLevelCfgData::IsDefaultUnlock(std::int32_t armsId) const {
    const ArmsInitLevelCfgItem* row = GetOrDefault(armsId);
    // Arms without a row count as locked, just like those with an InitLev of 0.
    return row && row->InitLev > 0;
}

}  // namespace Dorrik
