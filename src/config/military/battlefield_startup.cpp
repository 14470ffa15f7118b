/*
 * Indexes a battle's starting entries and answers questions about its cities, their headquarters
 * and their troops. PostProviderReady goes through the rows once and fills the maps, lists and
 * counters, and the lookups then read what it left. Until it has run they find nothing and give
 * null, 0 or the answer for an ordinary city. The maps hold pointers to the table's own rows, not
 * copies.
 */
#include "config/military/battlefield_startup.hpp"

#include "config/core/mode_rules.hpp"
#include "config/core/row_search.hpp"
#include "config/military/unit_categories.hpp"
#include "config/military/unit_classes.hpp"

namespace Dorrik {

namespace {

// Gives a null pointer or 0 for a missing key, so a stored 0 looks the same as no entry. It uses
// find because the map is const and a lookup must not add keys.
template <class T>
T ValueOrNone(const platform::OrderedMap<std::int32_t, T>& map, std::int32_t key) {
    const auto found = map.find(key);
    return found == map.end() ? T{} : found->second;
}

}  // namespace

bool BattlefieldStartupCfgItem::IsCfgCity() const { return UnitType::IsCfgCity(Type); }
bool BattlefieldStartupCfgItem::IsCfgTemplate() const { return UnitType::IsCfgTemplate(Type); }
bool BattlefieldStartupCfgItem::IsCfgFamousCity() const { return UnitType::IsCfgFamousCity(Type); }

BattlefieldStartupCfgItem* BattlefieldStartupCfgData::GetCfgItem(std::int32_t id) const { return ValueOrNone(DataDic, id); }

std::int32_t BattlefieldStartupCfgData::GetResDrop(std::int32_t id) const {
    const BattlefieldStartupCfgItem* const entry = GetCfgItem(id);
    return entry ? entry->ResDrop : 0;
}

std::int32_t BattlefieldStartupCfgData::GetReviveId(std::int32_t id) const {
    const BattlefieldStartupCfgItem* const entry = GetCfgItem(id);
    return entry ? entry->Revive : 0;
}

// Follows the group one step only. An entry with Template 0 and Group 7 gets the Template of entry
// 7, and if that is 0 too the result is 0, even when entry 7 names a group of its own.
std::int32_t BattlefieldStartupCfgData::GetRealTemplateId(const BattlefieldStartupCfgItem* cfgItem) const {
    if (!cfgItem) return 0;
    if (cfgItem->Template != 0 || cfgItem->Group == 0) return cfgItem->Template;
    const BattlefieldStartupCfgItem* const group = GetCfgItem(cfgItem->Group);
    return group ? group->Template : 0;
}

BattlefieldStartupCfgItem* BattlefieldStartupCfgData::GetCityCfgData(std::int32_t cityId) const {
    return ValueOrNone(AllCityData, cityId);
}

CityType BattlefieldStartupCfgData::GetCityType(std::int32_t cityId) const {
    const BattlefieldStartupCfgItem* const city = GetCityCfgData(cityId);
    return city && city->IsCfgFamousCity() ? CityType::Famous : CityType::Normal;
}

// An unknown city is treated like one whose Tech is 0.
CityTag BattlefieldStartupCfgData::GetCityTag(std::int32_t cityId) const {
    const BattlefieldStartupCfgItem* const city = GetCityCfgData(cityId);
    return CityTagUtils::GetCityTag(city ? city->Tech : 0);
}

bool BattlefieldStartupCfgData::IsBirthCity(std::int32_t cityId) const {
    const BattlefieldStartupCfgItem* const city = GetCityCfgData(cityId);
    return city && city->IsBirthPoint();
}

std::int32_t BattlefieldStartupCfgData::GetCityMajorFacilityId(std::int32_t cityId) const {
    return ValueOrNone(_cityMajorFacilityIdDic, cityId);
}

// Goes from the city to the id of its headquarters, and from that id to the entry that holds the
// level.
std::int32_t BattlefieldStartupCfgData::GetCityCfgLevel(std::int32_t cityId) const {
    const BattlefieldStartupCfgItem* const facility = GetCfgItem(GetCityMajorFacilityId(cityId));
    return facility ? facility->Lv : 0;
}

BattlefieldStartupCfgItem* BattlefieldStartupCfgData::GetCitySeaport(std::int32_t cityId) const {
    // PostProviderReady fills DataDic, so this keeps the scan below in step with the lookups that
    // read the maps.
    if (DataDic.empty()) return nullptr;  // the whole table answers nothing
    // Seaports have no map, so each call scans the rows. The first match wins here, whereas in the
    // maps by city the last one does.
    return FirstRow(DataList(), [&](const BattlefieldStartupCfgItem& entry) {
        return UnitType::IsSeaport(entry.Type) && entry.City == cityId;
    });
}

BattlefieldStartupCfgItem* BattlefieldStartupCfgData::GetFcTacticalDep(std::int32_t cityId) const {
    return ValueOrNone(_cityFcTacticalDic, cityId);
}

// The list is null, not empty, for a city without troops, because a list is only created when a
// troop is added to it. The pointer leads into the map and must not be kept across another
// PostProviderReady.
const std::vector<BattlefieldStartupCfgItem*>* BattlefieldStartupCfgData::GetCityRelativeTroopList(std::int32_t cityId) const {
    const auto found = _cityRelativeTroopDic.find(cityId);
    return found == _cityRelativeTroopDic.end() ? nullptr : &found->second;
}

void BattlefieldStartupCfgData::PostProviderReady() {
    // A set can be installed again.
    DataDic.clear(), AllCityData.clear(), AllCityIdList.clear(), AllBirthCityIdList.clear(), AllBridgeCfgItem.clear();
    // CenterFamousCityHqId has to go back to 0, since the loop takes 0 to mean that no
    // headquarters has been found yet.
    MilitaryCityCount = GreaterNormalFcCnt = CenterFamousCityHqId = 0;
    _cityMajorFacilityIdDic.clear(), _cityFcTacticalDic.clear(), _cityRelativeTroopDic.clear();

    for (BattlefieldStartupCfgItem* const entry : DataList()) {
        const std::int32_t city = entry->City;
        DataDic[entry->Id] = entry;
        // A city with two entries is in AllCityIdList twice, while AllCityData keeps the later
        // entry. IsBirthCity therefore goes by the last entry, but AllBirthCityIdList has the city
        // if either one is a birth point.
        if (UnitType::IsCfgAnyCity(entry->Type)) {
            AllCityData[city] = entry;
            AllCityIdList.push_back(city);
            if (entry->IsBirthPoint()) AllBirthCityIdList.push_back(city);
        }
        if (entry->IsCfgCity()) ++MilitaryCityCount;
        // Troops with a city number below 1 are left out of the lists by city.
        if (UnitType::IsTroop(entry->Type) && city >= 1) _cityRelativeTroopDic[city].push_back(entry);

        const UnitCategory category = UnitCategoryUtils::GetUnitCategory(entry->Type);
        const bool isFamousCityHq = UnitCategoryUtils::IsFamousCityHq(category);
        if (isFamousCityHq || UnitType::IsHeadquarters(entry->Type)) _cityMajorFacilityIdDic[city] = entry->Id;
        if (isFamousCityHq) {
            const FamousCityType type = FamousCityTypeUtils::GetFamousCityType(entry->Lv);
            if (type == FamousCityType::Capital || type == FamousCityType::Center) ++GreaterNormalFcCnt;
            // The first headquarters fills the 0, and a Center replaces whatever is there. With 11
            // ordinary, 12 Center and 13 ordinary, the id goes from 11 to 12 and stays 12.
            if (type == FamousCityType::Center || CenterFamousCityHqId == 0) CenterFamousCityHqId = entry->Id;
        }
        if (UnitCategoryUtils::IsFamousCityTacticalDep(category)) _cityFcTacticalDic[city] = entry;
        if (UnitCategoryUtils::IsBridge(category)) AllBridgeCfgItem.push_back(entry);
    }
}

}  // namespace Dorrik
