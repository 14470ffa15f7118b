/*
 * Checks how local times and days become instants, with zones whose clocks jump, repeat an hour or
 * leave out a day. Expected values are Unix seconds. Zones come from the time zone database by Get
 * or Find, from a fixed offset, or from the device.
 */
#include "platform/device/time_zones.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "platform/device/device.hpp"

namespace platform {

using namespace std::chrono;

TEST(TimeZone, PlacesLocalTimes) {
    struct Case {
        const char* Zone;
        local_seconds Local;
        std::int64_t Unix;
    };
    // A time that was jumped over moves on by the length of the gap, and one that comes twice
    // means the first. So 02:30 in Berlin on 31 March becomes 03:30 at +02, which is 01:30 UTC.
    for (const Case& at : {
             Case{"Asia/Shanghai", local_days(2024y / 1 / 1), 1704038400},
             Case{"Europe/Berlin", local_days(2024y / 3 / 31) + 2h + 30min, 1711848600},        // jumped over: 03:30+02
             Case{"Europe/Berlin", local_days(2024y / 10 / 27) + 2h + 30min, 1729989000},       // twice: the one at +02
             Case{"Australia/Lord_Howe", local_days(2024y / 10 / 6) + 2h + 15min, 1728143100},  // a jump of 30 minutes: 02:45+11
         })
        EXPECT_EQ(ToUnixSeconds(TimeZone::Get(at.Zone).At(at.Local).ToInstant()), at.Unix) << at.Zone;
}

TEST(TimeZone, KnowsWhenDaysStart) {
    struct Case {
        const char* Zone;
        local_days Day;
        std::int64_t Unix;
    };
    // A day starts at its first moment that exists, not always at midnight. For the day that Apia
    // left out, this is the start of the next one: 10:00 UTC, midnight at +14.
    for (const Case& start : {
             Case{"Asia/Kathmandu", local_days(2024y / 1 / 1), 1704046500},      // +05:45
             Case{"America/Sao_Paulo", local_days(2018y / 11 / 4), 1541300400},  // at 01:00
             Case{"America/Havana", local_days(2024y / 11 / 3), 1730606400},     // midnight comes twice
             Case{"Pacific/Apia", local_days(2011y / 12 / 30), 1325239200},      // a day that was left out
         })
        EXPECT_EQ(ToUnixSeconds(TimeZone::Get(start.Zone).StartOfDay(start.Day).ToInstant()), start.Unix) << start.Zone;
}

TEST(TimeZone, KeepsItsRulesInTheFarFuture) {
    // Zone files may list no more transitions for such late years, so the offset has to come from
    // the zone's lasting rule.
    EXPECT_EQ(TimeZone::Get("Europe/London").OffsetAt(sys_days(2050y / 7 / 1)), 1h);
    EXPECT_EQ(TimeZone::Get("Europe/London").AbbreviationAt(sys_days(2050y / 7 / 1)), "BST");
}

TEST(TimeZone, FindsOnlyWhatTheDatabaseHas) {
    EXPECT_EQ(TimeZone::Get("America/Argentina/Buenos_Aires").Id(), "America/Argentina/Buenos_Aires");
    EXPECT_EQ(TimeZone::Find("Asia/Tokyo"), TimeZone::Get("Asia/Tokyo"));
    // Some of these would lead to a real file or folder if the id were simply joined to the
    // database's path.
    for (const char* id :
         {"", " ", "Mars/Olympus", "America", "/usr/share/zoneinfo/Asia/Tokyo", "../zoneinfo/Asia/Tokyo", "file:Asia/Tokyo"}) {
        EXPECT_FALSE(TimeZone::Find(id)) << id;
        EXPECT_THROW(TimeZone::Get(id), KeyNotFoundError) << id;
    }
    EXPECT_THROW(TimeZone().OffsetAt({}), ArgumentNullError);
}

TEST(TimeZone, FixedOffsets) {
    const TimeZone zone = TimeZone::Fixed(-(5h + 30min));
    EXPECT_EQ(zone, TimeZone::Fixed(-330min));
    // Midnight at -05:30 is 05:30 UTC: 5 * 3600 + 1800 = 19800.
    EXPECT_EQ(ToUnixSeconds(zone.At(local_days(1970y / 1 / 1)).ToInstant()), 19800);
    EXPECT_EQ(TimeZone::Fixed(0s), TimeZone::Get("UTC"));
    EXPECT_THROW(TimeZone::Fixed(25h), ArgumentOutOfRangeError);
}

TEST(TimeZone, LocalIsWhatTheDeviceSays) {
    const auto device = std::make_shared<Device>();
    Device::Use(device);
    device->TimeZoneId = [] { return std::string("Asia/Tokyo"); };
    EXPECT_EQ(TimeZone::Local().Id(), "Asia/Tokyo");
    // A valid rule for TZ but no name in the database, so UTC takes its place.
    device->TimeZoneId = [] { return std::string("CST6CDT,rules"); };
    EXPECT_EQ(TimeZone::Local().Id(), "UTC");
    // The device in use is shared by the whole program, so later tests need a fresh one.
    Device::Use(std::make_shared<Device>());
}

TEST(ZonedDateTime, CountsDownBeforeTheEpoch) {
    const ZonedDateTime time(Instant(-1ms), TimeZone::Get("UTC"));
    // Rounded down, not towards zero: -1 ms belongs to second -1.
    EXPECT_EQ(ToUnixSeconds(time.ToInstant()), -1);
    EXPECT_EQ(time.Date(), 1969y / 12 / 31);
    EXPECT_EQ(time.Zone().At(time.Local()), time);
    // The first second of the year 10000 is refused; the one before is the last that can be given.
    EXPECT_THROW(FromUnixSeconds(253402300800), ArgumentOutOfRangeError);
    EXPECT_EQ(FromUnixSeconds(253402300799), sys_days(9999y / 12 / 31) + 24h - 1s);
}

}  // namespace platform
