/*
 * Gives arbitrary bytes to the reader of the roads between cities.
 */
#include "config/military/map_geography.hpp"

#include <cstdlib>

#include "config/core/cfg_data_collection.hpp"

// Whatever reads has no more numbers than the file.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    using namespace Dorrik;
    CfgDataCollection::CfgBytesContentProvider = [&](const std::string&) { return std::string(data, size); };
    try {
        const CityRoadAdjacentCfgData roads(TerrainName::新手场景);
        // One number for the whole, and two for each city besides its neighbours: one city with
        // three neighbours makes 1 + 2 + 3 = 6, which takes 24 bytes.
        std::size_t numbers = 1;
        for (const auto& [city, neighbours] : roads.CityRoadAdjacentDict()) numbers += 2 + neighbours.size();
        if (numbers * 4 > size) std::abort();
    } catch (const platform::IndexOutOfRangeError&) {}  // cut off
    return 0;
}
