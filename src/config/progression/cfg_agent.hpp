// Short ways to what is often asked about a city and its troops. All answers are those of the installed configuration.
#pragma once

#include <cstdint>

#include "platform/basics/geometry.hpp"

namespace Dorrik {

class CfgAgent {
public:
    static platform::Vec2Int CityAreaSize();
    static platform::Vec2Int GetFacilitySize(std::int32_t typeId);
    // The population that one unit of the type needs.
    static std::int32_t GetTroopPopu(std::int32_t typeId);

    static std::int32_t GetFixedBuilderCount();
    static constexpr std::int32_t GetExtBuilderCount() { return 2; }
    static constexpr std::int32_t GetExtBuilderValidTime() { return 7 * 24 * 60 * 60; }

    // By the enemies killed for each soldier at the beginning.
    static std::int32_t CalcTroopMilitaryGrade(std::int32_t initPopu, std::int32_t killPopu);
};

}  // namespace Dorrik
