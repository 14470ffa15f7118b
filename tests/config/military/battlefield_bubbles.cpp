/*
 * Checks that a bubble is active from the first to the last second of its window, both included,
 * with times given in Unix seconds.
 */
#include "config/military/battlefield_bubbles.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

namespace Dorrik {

TEST(BattlefieldBubbles, AreActiveInTheirWindow) {
    BattlefieldBubbleCfgItem row;
    row.Time.StartDateTime.DateTimeString = "2024-05-01T10:00:00+08:00";
    row.Time.EndDateTime.DateTimeString = "2024-05-01T12:00:00+08:00";
    TestTables().With(&Tables::BattlefieldBubbleCfgData, row).Install();
    const BattlefieldBubbleCfgItem& bubble = CfgProvider::GetBattlefieldBubbleCfgData()->Get(0);

    EXPECT_FALSE(bubble.Price);
    // The window lasts two hours, so start + 7200 is its last active second.
    constexpr std::int64_t start = 1714528800;  // 02:00 in universal time
    for (const auto& [time, isActive] : {std::pair(start - 1, false), {start, true}, {start + 7200, true}, {start + 7201, false}})
        EXPECT_EQ(bubble.IsActive(time, {}), isActive) << time;
}

}  // namespace Dorrik
