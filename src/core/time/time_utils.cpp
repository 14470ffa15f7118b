/*
 * Answers calendar questions about Unix seconds or zoned times. Unix times are first turned into a
 * local day of the given zone, and weeks, months and differences are then reckoned on such days
 * without regard to the time of day. The starts of days, weeks and months go back through the zone
 * to become moments again, from which the remaining seconds are counted.
 */
#include "core/time/time_utils.hpp"

#include <algorithm>
#include <cmath>

namespace Dorrik {

using platform::TimeZone;
using platform::ZonedDateTime;
using std::chrono::days;
using std::chrono::local_days;
using std::chrono::months;
using std::chrono::weekday;
using std::chrono::year_month_day;

namespace {

local_days Day(std::int64_t unixTime, TimeZone zone) { return TimeUtils::ConvertUnixToZonedDateTime(unixTime, zone).Day(); }
year_month_day Date(std::int64_t unixTime, TimeZone zone) { return year_month_day(Day(unixTime, zone)); }
local_days FirstOfYear(local_days day) { return local_days(year_month_day(day).year() / 1 / 1); }

// The first such day that is on the given one or after it.
local_days OnOrAfter(local_days day, weekday wanted) { return day + (wanted - weekday(day)); }
// Subtracting weekdays gives 0 to 6, so Monday stays put and Sunday goes back six days. Weeks here
// run from Monday to Sunday.
local_days MondayOf(local_days day) { return day - (weekday(day) - std::chrono::Monday); }

std::int32_t Week(local_days day) {
    // A week belongs to the year that holds its Thursday, as in ISO 8601. For Friday 2021-01-01
    // the Thursday is 2020-12-31, which is 365 days after 2020-01-01; 365 / 7 is 52, plus 1 gives
    // week 53.
    const local_days thursday = MondayOf(day) + days(3);
    return static_cast<std::int32_t>((thursday - FirstOfYear(thursday)) / days(7)) + 1;
}

// Counts full months, negative when `to` is earlier. From January 15 to March 14 the calendar
// months differ by 2, but March 15 isn't reached yet, so the result is 1.
std::int32_t Months(local_days from, local_days to) {
    const year_month_day start(from), end(to);
    const auto between = (end.year() / end.month()) - (start.year() / start.month());
    const auto target = start.year() / start.month() + between;
    // A day that the target month lacks would run over into the next month, so the month's last
    // day limits it. January 31 to February 28, 2023 thus counts as one full month.
    const local_days reached = std::min(local_days(target / start.day()), local_days(target / std::chrono::last));
    const auto count = static_cast<std::int32_t>(between.count());
    if (from <= to) return reached <= to ? count : count - 1;
    // Going back, the correction is towards zero as well: March 15 to February 20 differs by -1,
    // but February 15 isn't reached, which gives 0.
    return reached >= to ? count : count + 1;
}

// The zone is asked for each day's start rather than 24 hours being added, since a day on which
// the clocks change may be shorter or longer.
ZonedDateTime StartOfDay(const ZonedDateTime& sameZone, local_days day) { return sameZone.Zone().StartOfDay(day); }

// Measures between instants, so an hour skipped or repeated by a clock change is accounted for.
std::int32_t SecondsBetween(const ZonedDateTime& from, const ZonedDateTime& to) {
    return static_cast<std::int32_t>(std::chrono::duration_cast<std::chrono::seconds>(to.ToInstant() - from.ToInstant()).count());
}

}  // namespace

bool TimeUtils::IsSameWeek(std::int64_t t1, std::int64_t t2, TimeZone timeZone) {
    return GetWeekOfYear(t1, timeZone) == GetWeekOfYear(t2, timeZone);
}
bool TimeUtils::IsSameMonth(std::int64_t t1, std::int64_t t2, TimeZone timeZone) {
    return Date(t1, timeZone).month() == Date(t2, timeZone).month();
}
bool TimeUtils::IsSameDay(std::int64_t t1, std::int64_t t2, TimeZone timeZone) { return Day(t1, timeZone) == Day(t2, timeZone); }
bool TimeUtils::IsWeekend(std::int64_t unix, TimeZone timeZone) { return GetDayOfWeek(unix, timeZone) >= IsoDayOfWeek::Saturday; }

std::int32_t TimeUtils::GetWeekOfYear(std::int64_t t, TimeZone timeZone) { return Week(Day(t, timeZone)); }
std::int32_t TimeUtils::GetWeekOfYear(const ZonedDateTime& dateTime) { return Week(dateTime.Day()); }
IsoDayOfWeek TimeUtils::GetDayOfWeek(std::int64_t t, TimeZone timeZone) {
    // The ISO numbering runs from Monday as 1 to Sunday as 7, which lets IsWeekend cover both days
    // with one comparison.
    return static_cast<IsoDayOfWeek>(weekday(Day(t, timeZone)).iso_encoding());
}
std::int32_t TimeUtils::GetDayOfYear(std::int64_t t, TimeZone timeZone) {
    const local_days day = Day(t, timeZone);
    return static_cast<std::int32_t>((day - FirstOfYear(day)).count()) + 1;
}
std::int32_t TimeUtils::GetMonthOfYear(std::int64_t t, TimeZone timeZone) {
    return static_cast<std::int32_t>(static_cast<unsigned>(Date(t, timeZone).month()));
}

// Counts changes of date, not spans of 24 hours: 00:01 against 23:59 of the evening before gives
// 1. The result is positive when the first time is the later one.
std::int32_t TimeUtils::GetDiffDay(std::int64_t t1, std::int64_t t2, TimeZone timeZone) {
    return static_cast<std::int32_t>((Day(t1, timeZone) - Day(t2, timeZone)).count());
}
std::int32_t TimeUtils::GetDiffDay(const ZonedDateTime& zdt1, const ZonedDateTime& zdt2) {
    return static_cast<std::int32_t>((zdt1.Day() - zdt2.Day()).count());
}
std::int32_t TimeUtils::GetDiffMonth(std::int64_t t1, std::int64_t t2, TimeZone timeZone) {
    // The arguments are swapped because Months counts from its first to its second, while a later
    // t1 has to give a positive result here, as in GetDiffDay.
    return Months(Day(t2, timeZone), Day(t1, timeZone));
}
std::int32_t TimeUtils::GetDiffMonth(const ZonedDateTime& zdt1, const ZonedDateTime& zdt2) {
    return Months(zdt2.Day(), zdt1.Day());
}

// The digits after the point are minutes, not a fraction of an hour: 1.30 means 1 hour and 30
// minutes and gives about 0.30 * 100 * 60 + 3600 = 5400.
float TimeUtils::Hour2Seconds(float hour) {
    const float whole = std::trunc(hour);
    return (hour - whole) * 100 * SecondsPerMinute + whole * SecondsPerHour;
}

ZonedDateTime TimeUtils::ConvertUnixToZonedDateTime(std::int64_t unixTime, TimeZone timeZone) {
    return {platform::FromUnixSeconds(unixTime), timeZone};
}
std::int64_t TimeUtils::ConvertZonedDateTimeToUnixTimeStamp(const ZonedDateTime& dateTime) {
    return platform::ToUnixSeconds(dateTime.ToInstant());
}

ZonedDateTime TimeUtils::GetStartOfToday(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, currentDateTime.Day());
}
ZonedDateTime TimeUtils::GetStartOfNextDay(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, currentDateTime.Day() + days(1));
}
ZonedDateTime TimeUtils::GetStartOfWeek(const ZonedDateTime& currentDateTime, IsoDayOfWeek isoDayOfWeek) {
    // The day is taken from the current Monday-based week, so it may lie ahead or behind: on a
    // Tuesday the Saturday is still to come, on a Sunday it was yesterday.
    return StartOfDay(currentDateTime, MondayOf(currentDateTime.Day()) + days(static_cast<std::int32_t>(isoDayOfWeek) - 1));
}
ZonedDateTime TimeUtils::GetStartOfSaturday(const ZonedDateTime& currentDateTime) {
    return GetStartOfWeek(currentDateTime, IsoDayOfWeek::Saturday);
}
ZonedDateTime TimeUtils::GetStartOfSunday(const ZonedDateTime& currentDateTime) {
    return GetStartOfWeek(currentDateTime, IsoDayOfWeek::Sunday);
}
ZonedDateTime TimeUtils::GetStartOfNextWeek(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, MondayOf(currentDateTime.Day()) + days(7));
}
ZonedDateTime TimeUtils::GetStartOfNextSaturday(const ZonedDateTime& currentDateTime) {
    // Starting the search a day later makes a Saturday lead to the one a week on; the "OrSame"
    // variant starts today and keeps it.
    return StartOfDay(currentDateTime, OnOrAfter(currentDateTime.Day() + days(1), std::chrono::Saturday));
}
ZonedDateTime TimeUtils::GetStartOfNextOrSameSaturday(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, OnOrAfter(currentDateTime.Day(), std::chrono::Saturday));
}
ZonedDateTime TimeUtils::GetStartOfNextSunday(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, OnOrAfter(currentDateTime.Day() + days(1), std::chrono::Sunday));
}
ZonedDateTime TimeUtils::GetStartOfNextOrSameSunday(const ZonedDateTime& currentDateTime) {
    return StartOfDay(currentDateTime, OnOrAfter(currentDateTime.Day(), std::chrono::Sunday));
}
ZonedDateTime TimeUtils::GetStartOfMonth(const ZonedDateTime& currentDateTime, std::int32_t monthOffset) {
    const year_month_day date = currentDateTime.Date();
    // The offset is added to year and month before day 1 is set, so it carries across years, and
    // the 31st can't overrun a shorter month.
    return StartOfDay(currentDateTime, local_days((date.year() / date.month() + months(monthOffset)) / 1));
}

std::int64_t TimeUtils::GetStartOfTodayTimeStamp(std::int64_t time, TimeZone zone) {
    return ConvertZonedDateTimeToUnixTimeStamp(GetStartOfToday(ConvertUnixToZonedDateTime(time, zone)));
}
std::int64_t TimeUtils::GetTimestampCurrentHour(std::int64_t time, TimeZone zone) {
    // Rounds the local time, because zones may be off by part of an hour. At +05:30, 10:45 becomes
    // 10:00, while rounding the Unix time would give 10:30.
    const auto hour = std::chrono::floor<std::chrono::hours>(ConvertUnixToZonedDateTime(time, zone).Local());
    return ConvertZonedDateTimeToUnixTimeStamp(zone.At(hour));
}

std::int32_t TimeUtils::GetTotalSecondToNextDay(std::int64_t unixTime, TimeZone timeZone) {
    const ZonedDateTime now = ConvertUnixToZonedDateTime(unixTime, timeZone);
    // The next start lies after now, so at the very start of an ordinary day this is the full
    // 86400.
    return SecondsBetween(now, GetStartOfNextDay(now));
}
std::int32_t TimeUtils::GetTotalSecondToNextWeek(std::int64_t unixTime, TimeZone timeZone) {
    return GetTotalSecondToNextWeek(ConvertUnixToZonedDateTime(unixTime, timeZone));
}
std::int32_t TimeUtils::GetTotalSecondToNextWeek(const ZonedDateTime& zonedDateTime) {
    return SecondsBetween(zonedDateTime, GetStartOfNextWeek(zonedDateTime));
}
std::int32_t TimeUtils::GetTotalSecondToNextMonth(std::int64_t unixTime, TimeZone timeZone) {
    const ZonedDateTime now = ConvertUnixToZonedDateTime(unixTime, timeZone);
    return SecondsBetween(now, GetStartOfNextMonth(now));
}

}  // namespace Dorrik
