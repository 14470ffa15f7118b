// The roads, the coast and the territories of a battle's map.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/TerrainName.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// Which cities of a world a road joins. Its file is "cityRoadAdjacent_" and the world's name: 32-bit numbers, first how many
// cities follow, then each city, the number of its neighbours, and these.
class CityRoadAdjacentCfgData {
public:
    // What a city without a record has.
    static const std::vector<std::int32_t> EmptyList;

    // An IndexOutOfRangeError for a file that is too short, a NullReferenceError for none.
    explicit CityRoadAdjacentCfgData(TerrainName terrainName);

    const platform::OrderedMap<std::int32_t, std::vector<std::int32_t>>& CityRoadAdjacentDict() const {
        return _cityRoadAdjacentDict;
    }
    const std::vector<std::int32_t>& GetAdjacentCityList(std::int32_t cityId) const;

private:
    platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> _cityRoadAdjacentDict;
};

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

struct CoastalCfgData : BattleTable<CoastalCfgItem, &CoastalCfgItem::Id> {
    // The nearest point that is no farther than the range, without regard to height. Null and false where there is none.
    bool FindNearestPoint(platform::Vec3 position, float range, CoastalCfgItem*& result) const;
};

struct TerritoryRegionCfgItem : BattleRow<TerritoryRegionCfgItem> {
    std::int32_t BattleId{};
    std::int32_t TerritoryId{};
    std::int32_t RegionId{};  // its hundreds are the larger region
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("territoryId", self.TerritoryId), v("regionId", self.RegionId);
    }
};

// Only the copy of a battle knows its regions.
struct TerritoryRegionCfgData : BattleTable<TerritoryRegionCfgItem, &TerritoryRegionCfgItem::TerritoryId> {
    platform::OrderedMap<std::int32_t, std::int32_t> TerritoryToRegionDic;

    // 0 for an unknown territory.
    std::int32_t GetRegionId(std::int32_t territoryId) const;
    std::vector<std::int32_t> GetTerritoryList(std::int32_t regionId) const;
    std::vector<std::int32_t> Regions() const;  // by their first territories
    // These two are sorted. Region numbers below 100 belong to no larger region.
    std::vector<std::int32_t> GetRegionList(std::int32_t superRegionId) const;
    const std::vector<std::int32_t>& GetSuperRegionList() const { return _superRegionList; }
    std::int32_t SuperRegionCount() const { return static_cast<std::int32_t>(_superRegionList.size()); }
    static constexpr std::int32_t GetSuperRegionId(std::int32_t regionId) { return regionId / 100; }

protected:
    void SerializeUnionMap() override;

private:
    platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> _regionDict;
    std::vector<std::int32_t> _superRegionList;
};

}  // namespace Dorrik
