// The game's random numbers: one source for all, which a test can set.
#pragma once

#include <cstdint>

namespace platform {

class Random {
public:
    static void Seed(std::uint64_t seed);
    static std::int32_t Below(std::int32_t limit);  // from 0 up to the limit, without it
    // Without the limit; the least where nothing lies between.
    static std::int32_t Between(std::int32_t least, std::int32_t limit);
    static float Between(float least, float most);  // with both ends
};

}  // namespace platform
