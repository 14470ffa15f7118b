/*
 * Parses the written date and time once in PostInit and answers later questions from the parsed
 * parts. The shape of the text decides between absolute and relative, and that flag decides which
 * getters throw. Windows turn both ends into Unix seconds and compare those, so PostInit must have
 * run on both ends first.
 */
#include "config/core/dk_date_time.hpp"

#include <algorithm>

namespace Dorrik {

using namespace std::chrono;

namespace {

// Whether the text has a digit for each 0 of the shape and its other characters as they are. '+' also stands for '-'.
bool HasShape(std::string_view text, std::string_view shape) {
    // Texts of another length fail too, since ranges::equal compares the sizes, so a text can
    // match at most one of the two shapes.
    return std::ranges::equal(text, shape, [](char letter, char wanted) {
        if (wanted == '0') return letter >= '0' && letter <= '9';
        return letter == wanted || (wanted == '+' && letter == '-');
    });
}

constexpr std::string_view relativeShape = "0000-00-00T00:00:00";
constexpr std::string_view absoluteShape = "0000-00-00T00:00:00+00:00";

}  // namespace

void DkDateTime::PostInit() {
    const std::string_view text = DateTimeString;
    _isAbsolute = HasShape(text, absoluteShape);
    if (!_isAbsolute && !HasShape(text, relativeShape))
        throw platform::Exception("DateTimeString格式错误(" + DateTimeString + ")");

    const auto number = [&](std::size_t at, std::size_t digits) {
        unsigned value = 0;
        // The shape check has made sure that these are digits, so subtracting '0' is enough.
        for (const char digit : text.substr(at, digits)) value = value * 10 + static_cast<unsigned>(digit - '0');
        return value;
    };
    const year_month_day date{year(static_cast<int>(number(0, 4))), month(number(5, 2)), day(number(8, 2))};
    const unsigned hour = number(11, 2), minute = number(14, 2), second = number(17, 2);
    // date.ok() knows the length of each month: 2024-02-29 passes and 2023-02-29 does not. Second
    // 60 is refused.
    bool valid = date.ok() && date.year() > year(0) && hour < 24 && minute < 60 && second < 60;
    _local = local_days(date) + hours(hour) + minutes(minute) + seconds(second);
    if (_isAbsolute) {
        const minutes offset = hours(number(20, 2)) + minutes(number(23, 2));
        // +14:00 is the widest offset that passes; +14:01 and +05:60 fail.
        valid &= number(23, 2) < 60 && offset <= hours(14);
        _offset = text[19] == '-' ? -offset : offset;
    }
    if (!valid) throw platform::FormatError("'" + DateTimeString + "' is no date and time.");
}

platform::LocalDateTime DkDateTime::LocalDateTime() const {
    if (_isAbsolute) throw platform::Exception("当前时间为绝对时间,无法获取LocalDateTime");
    return _local;
}

platform::ZonedDateTime DkDateTime::ZonedDateTime() const {
    if (!_isAbsolute) throw platform::Exception("当前时间为相对时间,无法获取ZonedDateTime");
    return platform::TimeZone::Fixed(_offset).At(_local);
}

platform::ZonedDateTime DkDateTime::CombineWithZone(platform::TimeZone zone) const {
    if (_isAbsolute) throw platform::Exception("只能使用相对时间组合时区");
    return zone.At(_local);
}

std::int64_t DkDateTime::GetUnixTime(platform::TimeZone zone) const {
    if (!_isAbsolute) return platform::ToUnixSeconds(zone.At(_local).ToInstant());
    // 10:00:00+08:00 on 2024-05-01 is 02:00:00 UTC, so the offset is subtracted and the result is
    // 1714528800.
    return floor<seconds>(_local.time_since_epoch() - _offset).count();
}

std::pair<std::int64_t, std::int64_t> DkDateTimeDuration::GetStartEndUnixTime(platform::TimeZone zone) const {
    return {StartDateTime.GetUnixTime(zone), EndDateTime.GetUnixTime(zone)};
}

bool DkDateTimeDuration::IsBeforeStart(std::int64_t unixTime, platform::TimeZone zone) const {
    return unixTime < GetStartEndUnixTime(zone).first;
}
bool DkDateTimeDuration::IsOnOrAfterStart(std::int64_t unixTime, platform::TimeZone zone) const {
    // Negating the opposite test puts the border second inside the window: a time equal to the
    // start is not before it.
    return !IsBeforeStart(unixTime, zone);
}
bool DkDateTimeDuration::IsAfterEnd(std::int64_t unixTime, platform::TimeZone zone) const {
    return unixTime > GetStartEndUnixTime(zone).second;
}
bool DkDateTimeDuration::IsOnOrBeforeEnd(std::int64_t unixTime, platform::TimeZone zone) const {
    return !IsAfterEnd(unixTime, zone);
}

bool DkDateTimeDuration::Between(std::int64_t unixTime, platform::TimeZone zone) const {
    const auto [start, end] = GetStartEndUnixTime(zone);
    return start <= unixTime && unixTime <= end;
}
bool DkDateTimeDuration::Between(platform::Instant instant, platform::TimeZone zone) const {
    return Between(platform::ToUnixSeconds(instant), zone);
}
bool DkDateTimeDuration::Between(const platform::ZonedDateTime& dateTime, platform::TimeZone zone) const {
    return Between(dateTime.ToInstant(), zone);
}

std::int32_t TimestampDuration::GetHashCode() const {
    // >> binds tighter than ^, so the upper half is folded into the lower: 4294967301 has the
    // halves 1 and 5 and gives 4.
    const auto hash = [](std::int64_t time) { return static_cast<std::int32_t>(time ^ time >> 32); };
    // The order of the ends counts: 1 and 2 give 16370, 2 and 1 give 16400.
    return (17 * 31 + hash(StartTime)) * 31 + hash(EndTime);
}

}  // namespace Dorrik
