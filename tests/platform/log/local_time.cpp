/*
 * Checks the patterns for local times, under time zones set for the duration of a block.
 */
#include "platform/log/local_time.hpp"

#include <gtest/gtest.h>

#include "support/machine_time_zone.hpp"

using platform::LocalTime;

TEST(LocalTime, FollowsThePattern) {
    const std::chrono::system_clock::time_point moment{
        std::chrono::milliseconds(1'738'299'909'007)};  // 2025-01-31 05:05:09.007 UTC
    {
        // In this notation the sign counts westwards, so -8 means eight hours ahead of UTC.
        const MachineTimeZone zone("<+08>-8");
        EXPECT_EQ(LocalTime(moment).ToString("yyyy-MM-dd HH:mm:ss.fff zzz"), "2025-01-31 13:05:09.007 +08:00");
        EXPECT_EQ(LocalTime(moment).ToString("yyyyMMddTHHmmss"), "20250131T130509");
        // "ms" is no unit of its own: minute 5 and second 9 give "59".
        EXPECT_EQ(LocalTime(moment).ToString("HH:mm:ss:ms"), "13:05:09:59");
    }
    const MachineTimeZone zone("<-0330>3:30");
    EXPECT_EQ(LocalTime(moment).ToString("HH:mm zzz"), "01:35 -03:30");
    EXPECT_EQ(LocalTime(std::chrono::system_clock::time_point{std::chrono::milliseconds(-1)}).ToString("yyyy s.fff"),
              "1969 59.999");
}
