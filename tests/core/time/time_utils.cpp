/*
 * Checks the calendar arithmetic of TimeUtils: days, weeks, months and the seconds left until
 * their boundaries. Timestamps are whole Unix seconds and need a zone to become a date, while a
 * ZonedDateTime brings its own. Most cases use Shanghai, at UTC+8 and without clock changes in the
 * years tested, so that local dates are easy to follow; WhereTheClocksChange covers zones where a
 * day or an hour has an unusual length. The fixture derives from TimeUtils to call its functions
 * unqualified.
 */
#include "core/time/time_utils.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"

using namespace std::chrono;
using namespace testing;

namespace Dorrik {

using platform::TimeZone;
using platform::ZonedDateTime;

class TimeUtilsTest : public Test, protected TimeUtils {
protected:
    TimeZone Shanghai = TimeZone::Get("Asia/Shanghai");

    // The date and time are those on a clock in Shanghai, not in UTC.
    ZonedDateTime Zoned(year_month_day date, seconds time = 0s) const { return Shanghai.At(local_days(date) + time); }
    std::int64_t Unix(year_month_day date, seconds time = 0s) const {
        return ConvertZonedDateTimeToUnixTimeStamp(Zoned(date, time));
    }
};

TEST_F(TimeUtilsTest, DaysBeginAtLocalMidnight) {
    constexpr std::int64_t newYear = 1'704'038'400;  // 2024-01-01T00:00:00+08:00
    // 86399 is the last second of the day and 86400 the first of the next.
    EXPECT_TRUE(IsSameDay(newYear, newYear + 86399, Shanghai));
    EXPECT_FALSE(IsSameDay(newYear + 86399, newYear + 86400, Shanghai));
    // The result is the first day minus the second, and only dates count: one second across
    // midnight makes a whole day, in either direction.
    EXPECT_EQ(GetDiffDay(newYear + 86400, newYear + 86399, Shanghai), 1);
    EXPECT_EQ(GetDiffDay(newYear - 1, newYear, Shanghai), -1);
    EXPECT_EQ(GetStartOfTodayTimeStamp(newYear + 50000, Shanghai), newYear);
    EXPECT_EQ(GetTotalSecondToNextDay(newYear - 30, Shanghai), 30);
    // One second before 2024 is the last day of 2023, a year of 365 days; 2024 is a leap year.
    EXPECT_EQ(GetDayOfYear(newYear - 1, Shanghai), 365);
    EXPECT_EQ(GetDayOfYear(Unix(2024y / 12 / 31), Shanghai), 366);
    EXPECT_EQ(GetMonthOfYear(newYear, Shanghai), 1);
}

TEST_F(TimeUtilsTest, ZonedTimesCountInTheirOwnZone) {
    // The same instant is 00:00 on January 1 in Shanghai and 16:00 on December 31 in UTC. The
    // local dates are a day apart, though no time lies between the two.
    const ZonedDateTime here = Zoned(2024y / 1 / 1), there(here.ToInstant(), TimeZone::Get("UTC"));
    EXPECT_EQ(GetDiffDay(here, there), 1);
    EXPECT_EQ(GetDiffMonth(there, here), 0);
    EXPECT_EQ(GetStartOfToday(there).Zone(), there.Zone());
}

TEST_F(TimeUtilsTest, WeeksOfTheYear) {
    // ISO weeks begin on Monday, and week 1 is the one with January 4. So January 3, 2021, a
    // Sunday, still belongs to week 53 of 2020, and December 30, 2024, a Monday, already to week 1
    // of 2025.
    for (const auto& [date, week] :
         {std::pair{2021y / 1 / 3, 53}, {2021y / 1 / 4, 1}, {2023y / 1 / 1, 52}, {2024y / 12 / 29, 52}, {2024y / 12 / 30, 1}})
        EXPECT_EQ(GetWeekOfYear(Zoned(date)), week) << int(date.year());
    EXPECT_TRUE(IsSameWeek(Unix(2024y / 1 / 1), Unix(2024y / 1 / 7), Shanghai));
    EXPECT_FALSE(IsSameWeek(Unix(2024y / 1 / 7), Unix(2024y / 1 / 8), Shanghai));
    // Only the week's number is compared, not the year: both dates lie in a week 1. Months are
    // compared the same way, March with March.
    EXPECT_TRUE(IsSameWeek(Unix(2024y / 1 / 3), Unix(2025y / 1 / 1), Shanghai));
    EXPECT_TRUE(IsSameMonth(Unix(2024y / 3 / 10), Unix(2025y / 3 / 20), Shanghai));
}

TEST_F(TimeUtilsTest, DaysOfTheWeek) {
    for (int day = 1; day <= 7; ++day) {
        const std::int64_t time = Unix(2024y / 1 / day, 23h);  // the first is a Monday
        EXPECT_EQ(static_cast<int>(GetDayOfWeek(time, Shanghai)), day);
        EXPECT_EQ(IsWeekend(time, Shanghai), day >= 6);
    }
}

// Where each boundary lies, seen from noon of three days of one week; the days are those of January 2024, the first is a Monday.
TEST_F(TimeUtilsTest, BoundariesOfTheWeek) {
    // FromMonday8 and the other two hold the day of January on which the boundary is expected,
    // seen from the day in their name.
    struct Case {
        const char* Name;
        ZonedDateTime (*Start)(const ZonedDateTime&);
        int FromMonday8, FromSaturday13, FromSunday14;
    };
    // Next always moves on, so from Saturday 13 the next Saturday is the 20th, while NextOrSame
    // stays on the 13th. The plain names stay within the Monday-to-Sunday week: from Sunday 14,
    // GetStartOfSaturday goes back to the 13th.
    for (const Case& at : {
             Case{"Today", GetStartOfToday, 8, 13, 14},
             Case{"NextDay", GetStartOfNextDay, 9, 14, 15},
             Case{"Monday", GetMonday, 8, 8, 8},
             Case{"Thursday", [](const ZonedDateTime& now) { return GetStartOfWeek(now, IsoDayOfWeek::Thursday); }, 11, 11, 11},
             Case{"Saturday", GetStartOfSaturday, 13, 13, 13},
             Case{"Sunday", GetStartOfSunday, 14, 14, 14},
             Case{"NextWeek", GetStartOfNextWeek, 15, 15, 15},
             Case{"NextSaturday", GetStartOfNextSaturday, 13, 20, 20},
             Case{"NextOrSameSaturday", GetStartOfNextOrSameSaturday, 13, 13, 20},
             Case{"NextSunday", GetStartOfNextSunday, 14, 14, 21},
             Case{"NextOrSameSunday", GetStartOfNextOrSameSunday, 14, 14, 14},
         }) {
        EXPECT_EQ(at.Start(Zoned(2024y / 1 / 8, 12h)), Zoned(2024y / 1 / at.FromMonday8)) << at.Name;
        EXPECT_EQ(at.Start(Zoned(2024y / 1 / 13, 12h)), Zoned(2024y / 1 / at.FromSaturday13)) << at.Name;
        EXPECT_EQ(at.Start(Zoned(2024y / 1 / 14, 12h)), Zoned(2024y / 1 / at.FromSunday14)) << at.Name;
    }
    EXPECT_EQ(GetTotalSecondToNextWeek(Unix(2024y / 1 / 8, 12h), Shanghai), 7 * SecondsPerDay - 12 * SecondsPerHour);
}

TEST_F(TimeUtilsTest, BoundariesOfTheMonth) {
    // The 31st has no counterpart in February or April, so the step has to be made from the month
    // and not from the day.
    const ZonedDateTime now = Zoned(2024y / 3 / 31, 12h);
    EXPECT_EQ(GetStartOfPreviousMonth(now), Zoned(2024y / 2 / 1));
    EXPECT_EQ(GetStartOfNextMonth(now), Zoned(2024y / 4 / 1));
    EXPECT_EQ(GetStartOfMonth(now, -1), Zoned(2024y / 2 / 1));
    // Twelve months back is March 2023, three more is December 2022.
    EXPECT_EQ(GetStartOfMonth(now, -15), Zoned(2022y / 12 / 1));
    EXPECT_EQ(GetTotalSecondToNextMonth(Unix(2024y / 12 / 31, 23h), Shanghai), SecondsPerHour);
}

TEST_F(TimeUtilsTest, MonthsBetween) {
    struct Case {
        year_month_day To, From;
        int Months;
    };
    // Only full months count, and the remainder is cut toward zero. A day the target month lacks
    // is moved to that month's end: January 31 plus one month is February 29, so that already
    // makes 1, and two months back is November 30, which makes -2.
    for (const Case& at : {
             Case{2024y / 3 / 15, 2024y / 1 / 15, 2},
             Case{2024y / 1 / 15, 2024y / 3 / 15, -2},
             Case{2024y / 3 / 14, 2024y / 1 / 15, 1},
             Case{2024y / 2 / 29, 2024y / 1 / 31, 1},
             Case{2024y / 3 / 1, 2024y / 1 / 31, 1},
             Case{2023y / 11 / 30, 2024y / 1 / 31, -2},
             Case{2023y / 12 / 16, 2024y / 1 / 15, 0},
         })
        EXPECT_EQ(GetDiffMonth(Unix(at.To), Unix(at.From), Shanghai), at.Months);
}

TEST_F(TimeUtilsTest, WhereTheClocksChange) {
    // The repeated 02:15 lies 75 minutes, or 4500 seconds, after the first 02:00. The day in São
    // Paulo begins at 01:00, the first time that its clocks showed.
    const TimeZone berlin = TimeZone::Get("Europe/Berlin"), saoPaulo = TimeZone::Get("America/Sao_Paulo");
    // The last Sunday of March has 23 hours, that of October 25.
    EXPECT_EQ(GetTotalSecondToNextDay(1'711'839'600, berlin), 23 * SecondsPerHour);
    EXPECT_EQ(GetTotalSecondToNextDay(1'729'980'000, berlin), 25 * SecondsPerHour);
    // 02:15 for the second time: the hour is found at its first.
    EXPECT_EQ(GetTimestampCurrentHour(1'729'991'700, berlin), 1'729'987'200);
    // Midnight of 2018-11-04 didn't exist.
    EXPECT_EQ(GetStartOfTodayTimeStamp(1'541'340'000, saoPaulo), 1'541'300'400);
    // The half hour before 02:30 was left out, so 02:45 belongs to an hour that began at 02:30.
    EXPECT_EQ(GetTimestampCurrentHour(1'728'143'100, TimeZone::Get("Australia/Lord_Howe")), 1'728'142'200);
}

TEST_F(TimeUtilsTest, FractionsOfASecond) {
    const ZonedDateTime now(platform::Instant(-500ms), TimeZone::Get("UTC"));  // a Wednesday
    EXPECT_EQ(ConvertZonedDateTimeToUnixTimeStamp(now), -1);
    // 4 days and half a second remain until Monday, and the half is cut off. From 500 ms after the
    // epoch it is half a second less than 4 days, which is cut to one second less.
    EXPECT_EQ(GetTotalSecondToNextWeek(now), 4 * SecondsPerDay);
    EXPECT_EQ(GetTotalSecondToNextWeek(ZonedDateTime(platform::Instant(500ms), now.Zone())), 4 * SecondsPerDay - 1);
}

TEST_F(TimeUtilsTest, Numbers) {
    // The digits after the point are minutes, not a fraction of an hour: 1.5 is 1 hour 50 minutes,
    // 3600 + 3000 seconds, and 2.25 is 2 hours 25.
    for (const auto& [hour, seconds] : {std::pair{1.5f, 6600.f}, {2.25f, 8700.f}, {-1.5f, -6600.f}})
        EXPECT_EQ(Hour2Seconds(hour), seconds);
    // The sum is wrapped into 0 to 23, also over several days: 0 - 49 + 72 = 23.
    EXPECT_EQ(HourOffset(2, -5), 21);
    EXPECT_EQ(HourOffset(23, 1), 0);
    EXPECT_EQ(HourOffset(0, -49), 23);
    // Both bounds belong to the range.
    EXPECT_TRUE(IsBetween(5, 5, 6) && IsBetween(6, 5, 6));
    EXPECT_FALSE(IsBetween(7, 5, 6) || IsBetween(4, 5, 6));
    // A zone that was never set is refused.
    EXPECT_THROW(GetDayOfWeek(0, {}), platform::ArgumentNullError);
}

}  // namespace Dorrik
