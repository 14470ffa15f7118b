/*
 * Reads which cities are joined by road, finds the nearest point of the coast, and ties
 * territories to regions. The roads come from a binary file that the constructor reads in full, so
 * lookups never touch it again. The regions come from table rows: SerializeUnionMap builds the
 * maps for both directions and the list of larger regions, and the other region methods read
 * these.
 */
#include "config/military/map_geography.hpp"

#include <algorithm>
#include <limits>

#include "config/core/cfg_data_collection.hpp"
#include "core/values/math_util.hpp"
#include "platform/data/byte_buffer.hpp"

namespace Dorrik {

const std::vector<std::int32_t> CityRoadAdjacentCfgData::EmptyList;

CityRoadAdjacentCfgData::CityRoadAdjacentCfgData(TerrainName terrainName) {
    const std::string fileName = "cityRoadAdjacent_" + platform::EnumText(terrainName);
    auto content = CfgDataCollection::ReadFileBytesContent(fileName);
    if (!content) throw platform::NullReferenceError("There is no file '" + fileName + "'.");
    platform::ByteBuffer bytes(std::move(*content));
    for (auto cities = bytes.Read<std::int32_t>(); cities > 0; --cities) {
        // Clearing the list means that a city recorded twice keeps its last record and doesn't
        // join the two.
        std::vector<std::int32_t>& neighbours = _cityRoadAdjacentDict[bytes.Read<std::int32_t>()];
        neighbours.clear();
        // A count of 0 or less reads no neighbours, and the city then has an empty list.
        for (auto count = bytes.Read<std::int32_t>(); count > 0; --count) neighbours.push_back(bytes.Read<std::int32_t>());
    }
}

const std::vector<std::int32_t>& CityRoadAdjacentCfgData::GetAdjacentCityList(std::int32_t cityId) const {
    const auto found = _cityRoadAdjacentDict.find(cityId);
    return found == _cityRoadAdjacentDict.end() ? EmptyList : found->second;
}

bool CoastalCfgData::FindNearestPoint(platform::Vec3 position, float range, CoastalCfgItem*& result) const {
    result = nullptr;
    // Distances are compared as squares, so the range is squared too. The cap matters for a huge
    // range whose square overflows to infinity: a point at infinite distance still isn't accepted.
    float least = std::min(range * range, std::numeric_limits<float>::max());
    // A point exactly at the range counts, and of equally near points the last one wins. With
    // range 5 the limit is 25, and squared distances of 16, 30 and 16 select the third point.
    for (CoastalCfgItem* point : DataList())
        if (const float distance = MathUtil::CalcHorizSqrDis(point->Position, position); distance <= least)
            least = distance, result = point;
    return result;
}

std::int32_t TerritoryRegionCfgData::GetRegionId(std::int32_t territoryId) const {
    const auto found = TerritoryToRegionDic.find(territoryId);
    return found == TerritoryToRegionDic.end() ? 0 : found->second;
}

std::vector<std::int32_t> TerritoryRegionCfgData::GetTerritoryList(std::int32_t regionId) const {
    const auto found = _regionDict.find(regionId);
    return found == _regionDict.end() ? std::vector<std::int32_t>() : found->second;
}

std::vector<std::int32_t> TerritoryRegionCfgData::Regions() const {
    std::vector<std::int32_t> regions;
    for (const auto& [region, territories] : _regionDict) regions.push_back(region);
    return regions;
}

std::vector<std::int32_t> TerritoryRegionCfgData::GetRegionList(std::int32_t superRegionId) const {
    std::vector<std::int32_t> regions = Regions();
    // Regions 305 and 312 both belong to larger region 3, as 305 / 100 is 3 in whole numbers.
    // Asking for 0 gives the regions below 100.
    std::erase_if(regions, [&](std::int32_t region) { return GetSuperRegionId(region) != superRegionId; });
    std::ranges::sort(regions);
    return regions;
}

// The lists are only added to, so this counts on starting with empty ones.
void TerritoryRegionCfgData::SerializeUnionMap() {
    for (const TerritoryRegionCfgItem* row : DataList()) {
        TerritoryToRegionDic[row->TerritoryId] = row->RegionId;
        _regionDict[row->RegionId].push_back(row->TerritoryId);
        // A region below 100 gives 0 and is left out.
        if (const std::int32_t superRegion = GetSuperRegionId(row->RegionId)) _superRegionList.push_back(superRegion);
    }
    // unique only drops equal neighbours, so sorting comes first: 3, 1, 3 becomes 1, 3, 3 and then
    // 1, 3. SuperRegionCount relies on this.
    std::ranges::sort(_superRegionList);
    _superRegionList.erase(std::unique(_superRegionList.begin(), _superRegionList.end()), _superRegionList.end());
}

}  // namespace Dorrik
