// What stands on the map when a battle begins.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/CityTag.hpp"
#include "enums/CityType.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct BattlefieldStartupCfgItem : BattleRow<BattlefieldStartupCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Id{};    // of its battle only
    std::int32_t Type{};  // a unit type, or one of the marks for cities and templates
    std::int32_t City{};  // the city that it belongs to, or is
    platform::Vec3 Pos;
    platform::Vec3 Rot;
    std::int32_t Template{};  // 0 for none
    std::int32_t Lv{};        // of a famous city's headquarters, the level of the city
    std::int32_t Actor{};
    std::int32_t Amt{};  // 1 for a city where players may begin
    std::int32_t ResDrop{};
    std::int32_t Revive{};
    std::int32_t Group{};  // the entry that lends its template where there is none here; 0 for none
    std::int32_t Tech{};   // of a city, its CityTag in code

    bool IsCfgCity() const;
    bool IsCfgTemplate() const;
    bool IsCfgFamousCity() const;
    bool IsBirthPoint() const { return Amt == 1; }

    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("id", self.Id), v("type", self.Type), v("city", self.City), v("pos", self.Pos);
        v("rot", self.Rot), v("template", self.Template), v("lv", self.Lv), v("actor", self.Actor), v("amt", self.Amt);
        v("resDrop", self.ResDrop), v("revive", self.Revive), v("group", self.Group), v("tech", self.Tech);
    }
};

// The copy of a battle answers once the table set is installed, since it asks for the categories of units. Where something is
// not there the answers are null, 0 and what an ordinary city is.
struct BattlefieldStartupCfgData : BattleTable<BattlefieldStartupCfgItem, &BattlefieldStartupCfgItem::Id> {
    // By id, and of cities, famous ones too, by city. Where one city has several entries the last one counts here.
    platform::OrderedMap<std::int32_t, BattlefieldStartupCfgItem*> DataDic;
    platform::OrderedMap<std::int32_t, BattlefieldStartupCfgItem*> AllCityData;
    std::vector<std::int32_t> AllCityIdList;  // one for each entry
    std::vector<std::int32_t> AllBirthCityIdList;
    std::vector<BattlefieldStartupCfgItem*> AllBridgeCfgItem;
    std::int32_t MilitaryCityCount = 0;   // without famous ones
    std::int32_t GreaterNormalFcCnt = 0;  // famous cities above the lowest level
    // The headquarters of the famous city in the middle, or of the first one where none is marked so.
    std::int32_t CenterFamousCityHqId = 0;

    BattlefieldStartupCfgItem* GetCfgItem(std::int32_t id) const;
    std::int32_t GetResDrop(std::int32_t id) const;
    std::int32_t GetReviveId(std::int32_t id) const;
    // Its own template, or else that of its group.
    std::int32_t GetRealTemplateId(const BattlefieldStartupCfgItem* cfgItem) const;
    std::int32_t GetRealTemplateId(std::int32_t id) const { return GetRealTemplateId(GetCfgItem(id)); }

    BattlefieldStartupCfgItem* GetCityCfgData(std::int32_t cityId) const;
    CityType GetCityType(std::int32_t cityId) const;
    CityTag GetCityTag(std::int32_t cityId) const;
    bool IsBirthCity(std::int32_t cityId) const;
    // The headquarters, and their level.
    std::int32_t GetCityMajorFacilityId(std::int32_t cityId) const;
    std::int32_t GetCityCfgLevel(std::int32_t cityId) const;
    BattlefieldStartupCfgItem* GetCitySeaport(std::int32_t cityId) const;
    // The command post of a famous city.
    BattlefieldStartupCfgItem* GetFcTacticalDep(std::int32_t cityId) const;
    const std::vector<BattlefieldStartupCfgItem*>* GetCityRelativeTroopList(std::int32_t cityId) const;

    void PostProviderReady();

private:
    platform::OrderedMap<std::int32_t, std::int32_t> _cityMajorFacilityIdDic;
    platform::OrderedMap<std::int32_t, BattlefieldStartupCfgItem*> _cityFcTacticalDic;
    platform::OrderedMap<std::int32_t, std::vector<BattlefieldStartupCfgItem*>> _cityRelativeTroopDic;
};

}  // namespace Dorrik
