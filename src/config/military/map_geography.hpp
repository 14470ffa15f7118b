// The coast and the territories of a battle's map.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// A point of the coast.
struct CoastalCfgItem : BattleRow<CoastalCfgItem> {
    std::int32_t Id{};  // of its battle only
    std::int32_t BattleId{};
    std::vector<std::int32_t> Link;  // the points next to it
    platform::Vec3 Position;
    platform::Vec3 Rotation;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleId", self.BattleId), v("link", self.Link), v("position", self.Position);
        v("rotation", self.Rotation);
    }
};

struct CoastalCfgData : BattleTable<CoastalCfgItem, &CoastalCfgItem::Id> {};

struct TerritoryRegionCfgItem : BattleRow<TerritoryRegionCfgItem> {
    std::int32_t BattleId{};
    std::int32_t TerritoryId{};
    std::int32_t RegionId{};  // its hundreds are the larger region
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("territoryId", self.TerritoryId), v("regionId", self.RegionId);
    }
};

struct TerritoryRegionCfgData : BattleTable<TerritoryRegionCfgItem, &TerritoryRegionCfgItem::TerritoryId> {};

}  // namespace Dorrik
