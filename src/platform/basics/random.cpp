/*
 * Draws all numbers from one generator, seeded from the system on first use and again by each call
 * of Seed.
 */
#include "platform/basics/random.hpp"

#include <random>

namespace platform {

namespace {

std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

}  // namespace

void Random::Seed(std::uint64_t seed) { Source().seed(seed); }

std::int32_t Random::Below(std::int32_t limit) { return Between(0, limit); }

std::int32_t Random::Between(std::int32_t least, std::int32_t limit) {
    // An empty range takes nothing from the source.
    if (limit <= least) return least;
    return std::uniform_int_distribution(least, limit - 1)(Source());
}

float Random::Between(float least, float most) {
    constexpr double steps = (1 << 24) - 1;
    // The upper 24 bits, divided by their highest value, so that 0 and 1 are both reached.
    const double share = static_cast<double>(Source()() >> 40) / steps;
    return static_cast<float>(least + (double{most} - least) * share);
}

}  // namespace platform
