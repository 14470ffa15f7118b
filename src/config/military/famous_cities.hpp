// Famous cities by level: rewards, garrisons and the troops that they sell.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "enums/CityType.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// One kind of troop in a garrison: its type, its level and how many there are.
struct FcGarrisonTroopCfgItem : Row<FcGarrisonTroopCfgItem> {
    std::int32_t TypeId{};
    std::int32_t Level{};
    std::int32_t Amount{};
    static void Members(auto& self, auto&& v) { v("typeId", self.TypeId), v("level", self.Level), v("amount", self.Amount); }
};

// Unlike a garrison troop, this one has no level of its own.
struct FcManeuverTroopCfgItem : Row<FcManeuverTroopCfgItem> {
    std::int32_t SubTypeId{};
    std::int32_t Amount{};
    static void Members(auto& self, auto&& v) { v("subTypeId", self.SubTypeId), v("amount", self.Amount); }
};

// What one battle gives the famous cities of one level. The lists are held by value, so references
// to them are good only as long as the row is.
struct FamousCityMiscCfgItem : BattleRow<FamousCityMiscCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Level{};
    std::vector<ResAmount> RewardList;  // for whoever takes such a city first
    std::vector<FcGarrisonTroopCfgItem> GarrisonList;
    std::int32_t ManeuverTroopCount{};
    std::int32_t ManeuverPrice{};
    std::vector<FcManeuverTroopCfgItem> ManeuverList;
    std::int32_t TransportAirplaneGroupCount{};
    std::int32_t TransportAirplaneAmount{};  // in each group
    std::int32_t TransportAirplanePrice{};
    // The commas keep the visits in the order written. A new field has to be added here as well,
    // or the visitor passes over it.
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("level", self.Level), v("rewardList", self.RewardList);
        v("garrisonList", self.GarrisonList), v("maneuverTroopCount", self.ManeuverTroopCount);
        v("maneuverPrice", self.ManeuverPrice), v("maneuverList", self.ManeuverList);
        v("transportAirplaneGroupCount", self.TransportAirplaneGroupCount);
        v("transportAirplaneAmount", self.TransportAirplaneAmount), v("transportAirplanePrice", self.TransportAirplanePrice);
    }
};

// Rows are keyed by Level, which can repeat from one battle to another, so a level is only a clear
// answer within the copy of one battle.
struct FamousCityMiscCfgData : BattleTable<FamousCityMiscCfgItem, &FamousCityMiscCfgItem::Level> {
    // What a level without a row has.
    static const std::vector<ResAmount> EmptyRewardList;
    // Shared by all callers that ask for a missing level, hence const.
    static const std::vector<FcGarrisonTroopCfgItem> EmptyGarrisonList;

    // Stays 0 until SerializeUnionMap has run.
    std::int32_t MaxLevel = 0;  // at least 1 in the copy of a battle

    // Exactly this level; null where there is none.
    FamousCityMiscCfgItem* GetFamousCityMiscCfgItem(std::int32_t level) const;
    // The reference leads into the row, or to EmptyRewardList for a level without one.
    const std::vector<ResAmount>& GetFirstOccupyReward(std::int32_t cityLevel) const;
    // An empty list can mean a missing level or a row without a garrison. GetFamousCityMiscCfgItem
    // tells the two apart.
    const std::vector<FcGarrisonTroopCfgItem>& GetGarrisonTroop(std::int32_t cityLevel) const;
    // 0 for a level without a row.
    std::int32_t GetTransportAirplaneGroupCount(std::int32_t cityLevel) const;
    // This is for one group, so 2 groups with an amount of 3 make 6 airplanes.
    std::int32_t GetTransportAirplaneAmount(std::int32_t cityLevel) const;
    // A 0 can also mean that the level has no row, so it doesn't prove that the airplanes are
    // free.
    std::int32_t GetTransportAirplanePrice(std::int32_t cityLevel) const;

protected:
    // Sets MaxLevel from the rows, which have to be in the table by then.
    void SerializeUnionMap() override;
};

// Where a famous city stands.
struct FamousCityCfgItem : Row<FamousCityCfgItem> {
    // This row has no BattleId, so nothing in it tells which battle it is for.
    std::int32_t Id{};
    std::int32_t UnitType{};
    std::int32_t CityId{};
    platform::Vec3 Pos;
    platform::Vec3 Angle;
    std::int32_t Lv{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("unitType", self.UnitType), v("cityId", self.CityId), v("pos", self.Pos), v("angle", self.Angle);
        v("lv", self.Lv);
    }
};

// Ties a city's id to its type.
struct CityInfoCfgItem : Row<CityInfoCfgItem> {
    std::int32_t Id{};
    CityType Type{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("type", self.Type); }
};

}  // namespace Dorrik
