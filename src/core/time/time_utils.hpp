// Calendar rules for the game's logic: where days, weeks and months begin, how far apart times are, and which belong together.
// Weeks start on Monday. Times are Unix seconds; nothing here reads a clock.
#pragma once

#include <cstdint>

#include "platform/device/time_zones.hpp"

namespace Dorrik {

enum class IsoDayOfWeek : std::int32_t { Monday = 1, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };

class TimeUtils {
public:
    using TimeZone = platform::TimeZone;
    using ZonedDateTime = platform::ZonedDateTime;

    static constexpr std::int32_t SecondsPerWeek = 604800;
    static constexpr std::int32_t SecondsPerDay = 86400;
    static constexpr std::int32_t SecondsPerHour = 3600;
    static constexpr std::int32_t SecondsPerMinute = 60;

    // These two compare the numbers of week and month alone: the third week of one year is the same as that of any other.
    static bool IsSameWeek(std::int64_t t1, std::int64_t t2, TimeZone timeZone);
    static bool IsSameMonth(std::int64_t t1, std::int64_t t2, TimeZone timeZone);
    static bool IsSameDay(std::int64_t t1, std::int64_t t2, TimeZone timeZone);
    static bool IsWeekend(std::int64_t unix, TimeZone timeZone);
    // Both ends are inside.
    static bool IsBetween(std::int64_t unix, std::int64_t unixStart, std::int64_t unixEnd) {
        return unixStart <= unix && unix <= unixEnd;
    }

    // The ISO week, 1 to 53. The first one holds the year's first Thursday.
    static std::int32_t GetWeekOfYear(std::int64_t t, TimeZone timeZone);
    static std::int32_t GetWeekOfYear(const ZonedDateTime& dateTime);
    static IsoDayOfWeek GetDayOfWeek(std::int64_t t, TimeZone timeZone);
    static std::int32_t GetDayOfYear(std::int64_t t, TimeZone timeZone);
    static std::int32_t GetMonthOfYear(std::int64_t t, TimeZone timeZone);

    // From the date of the second to that of the first, so positive when the first is later. Hours don't count.
    static std::int32_t GetDiffDay(std::int64_t t1, std::int64_t t2, TimeZone timeZone);
    static std::int32_t GetDiffDay(const ZonedDateTime& zdt1, const ZonedDateTime& zdt2);
    // Whole months. From 31 January it is one month to the last day of February.
    static std::int32_t GetDiffMonth(std::int64_t t1, std::int64_t t2, TimeZone timeZone);
    static std::int32_t GetDiffMonth(const ZonedDateTime& zdt1, const ZonedDateTime& zdt2);

    // Hours and minutes written H.MM: 1.5 is one hour and fifty minutes.
    static float Hour2Seconds(float hour);
    // The hour of the day, 0 to 23.
    static std::int32_t HourOffset(std::int32_t hour, std::int32_t offset) { return ((hour + offset) % 24 + 24) % 24; }

    static ZonedDateTime ConvertUnixToZonedDateTime(std::int64_t unixTime, TimeZone timeZone);
    static std::int64_t ConvertZonedDateTimeToUnixTimeStamp(const ZonedDateTime& dateTime);

    // All of these are the first moment of a day, in the zone of the time that is given.
    static ZonedDateTime GetStartOfToday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfNextDay(const ZonedDateTime& currentDateTime);
    // A day of the week that holds the time, so it may be past.
    static ZonedDateTime GetStartOfWeek(const ZonedDateTime& currentDateTime, IsoDayOfWeek isoDayOfWeek = IsoDayOfWeek::Monday);
    static ZonedDateTime GetMonday(const ZonedDateTime& currentDateTime) { return GetStartOfWeek(currentDateTime); }
    static ZonedDateTime GetMonday(std::int64_t time, TimeZone zone) {
        return GetStartOfWeek(ConvertUnixToZonedDateTime(time, zone));
    }
    static ZonedDateTime GetStartOfSaturday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfSunday(const ZonedDateTime& currentDateTime);
    // After the day of the time that is given; with OrSame it may be that day.
    static ZonedDateTime GetStartOfNextWeek(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfNextSaturday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfNextOrSameSaturday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfNextSunday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfNextOrSameSunday(const ZonedDateTime& currentDateTime);
    static ZonedDateTime GetStartOfMonth(const ZonedDateTime& currentDateTime, std::int32_t monthOffset);
    static ZonedDateTime GetStartOfNextMonth(const ZonedDateTime& currentDateTime) { return GetStartOfMonth(currentDateTime, 1); }
    static ZonedDateTime GetStartOfPreviousMonth(const ZonedDateTime& currentDateTime) {
        return GetStartOfMonth(currentDateTime, -1);
    }

    static std::int64_t GetStartOfTodayTimeStamp(std::int64_t time, TimeZone zone);
    static std::int64_t GetTimestampCurrentHour(std::int64_t time, TimeZone zone);

    static std::int32_t GetTotalSecondToNextDay(std::int64_t unixTime, TimeZone timeZone);
    static std::int32_t GetTotalSecondToNextWeek(std::int64_t unixTime, TimeZone timeZone);
    static std::int32_t GetTotalSecondToNextWeek(const ZonedDateTime& zonedDateTime);
    static std::int32_t GetTotalSecondToNextMonth(std::int64_t unixTime, TimeZone timeZone);
};

}  // namespace Dorrik
