/*
 * Turns a unit's ranked target tags into priorities, where a lower rank gives a higher number;
 * PostInit must run before GetPriority can answer from the ranking.
 */
#include "config/military/unit_ai.hpp"

#include <gmock/gmock.h>

using namespace testing;

namespace Dorrik {

namespace {

UnitAICfgItem Unit(const platform::OrderedMap<std::int32_t, std::int32_t>& priorities) {
    UnitAICfgItem unit;
    unit.AttackPriority = priorities;
    unit.PostInit();
    return unit;
}

}  // namespace

TEST(UnitAI, PrefersTargetsByRank) {
    // Priority is 1000 minus the rank: rank 1 gives 999 and rank 1001 gives -1. Tag 31 is listed
    // twice and keeps the later rank, 6. Unlisted tag 4 gets 0.
    const UnitAICfgItem unit = Unit({{1, 5}, {2, 3}, {4, 31}, {6, 31}, {1001, 0}});
    const std::pair<std::int32_t, std::int32_t> priorities[] = {{5, 999}, {3, 998}, {31, 994}, {4, 0}, {0, -1}};
    for (const auto& [tag, priority] : priorities) EXPECT_EQ(unit.GetPriority(tag), priority);
    for (const std::int32_t tag : {-1, 32}) {
        EXPECT_THROW(unit.GetPriority(tag), platform::IndexOutOfRangeError);
        EXPECT_THROW(Unit({{1, tag}}), platform::IndexOutOfRangeError);
    }
}

}  // namespace Dorrik
