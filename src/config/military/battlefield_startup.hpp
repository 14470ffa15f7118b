// What stands on the map when a battle begins.
#pragma once

#include <cstdint>

#include "config/core/battle_tables.hpp"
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
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("id", self.Id), v("type", self.Type), v("city", self.City), v("pos", self.Pos);
        v("rot", self.Rot), v("template", self.Template), v("lv", self.Lv), v("actor", self.Actor), v("amt", self.Amt);
        v("resDrop", self.ResDrop), v("revive", self.Revive), v("group", self.Group), v("tech", self.Tech);
    }
};

struct BattlefieldStartupCfgData : BattleTable<BattlefieldStartupCfgItem, &BattlefieldStartupCfgItem::Id> {};

}  // namespace Dorrik
