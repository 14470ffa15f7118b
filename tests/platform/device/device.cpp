/*
 * Checks the zone name and the machine id, which differs between applications.
 */
#include "platform/device/device.hpp"

#include <gmock/gmock.h>

#include <cstdlib>

namespace platform {

TEST(Device, TakesTheZoneFromTheEnvironment) {
    // The value is copied because setenv may invalidate the pointer; whether it was set at all
    // decides how it is restored.
    const char* const variable = std::getenv("TZ");
    const std::string before = variable ? variable : "";
    setenv("TZ", ":Asia/Tokyo", 1);
    EXPECT_EQ(Device().TimeZoneId(), "Asia/Tokyo");
    if (variable) setenv("TZ", before.c_str(), 1);
    else unsetenv("TZ");
}

TEST(Device, HasAnIdentityForEachApplication) {
    EXPECT_THAT(MachineUniqueId("a"), testing::MatchesRegex("[0-9a-f]{32}"));
    EXPECT_NE(MachineUniqueId("a"), MachineUniqueId("b"));
}

}  // namespace platform
