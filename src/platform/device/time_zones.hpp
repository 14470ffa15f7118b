// Time zones by their IANA ids, and date-times in them. The calendar itself is std::chrono's.
#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

using Instant = std::chrono::sys_time<std::chrono::milliseconds>;
// What a calendar and a clock on the wall show, in no zone yet.
using LocalDateTime = std::chrono::local_time<std::chrono::milliseconds>;

// Seconds beyond the years -9998 to 9999 are an ArgumentOutOfRangeError.
Instant FromUnixSeconds(std::int64_t seconds);
// Whole seconds, counted down.
std::int64_t ToUnixSeconds(Instant instant);

class ZonedDateTime;

// A small value to copy; any thread may use it. One made without an id is none, and asking it for a time is an ArgumentNullError.
class TimeZone {
public:
    TimeZone() = default;

    // An unknown id is a KeyNotFoundError; for Find it is none.
    static TimeZone Get(std::string_view id);
    static TimeZone Find(std::string_view id);
    // The zone the device is set to, or UTC where that is not known.
    static TimeZone Local();
    // Always the same distance from UTC, east of it when positive, at most a day.
    static TimeZone Fixed(std::chrono::seconds offset);

    explicit operator bool() const { return _rules != nullptr; }
    bool operator==(const TimeZone&) const = default;

    const std::string& Id() const;
    std::chrono::seconds OffsetAt(Instant instant) const;
    // What people there call the time at that moment, such as "CEST".
    std::string AbbreviationAt(Instant instant) const;

    // A time that the clocks jumped over is moved forward by the jump; of one that occurs twice this is the earlier.
    ZonedDateTime At(LocalDateTime local) const;
    // The first moment of the date: midnight, or when the clocks have jumped over it.
    ZonedDateTime StartOfDay(std::chrono::local_days date) const;

private:
    struct Rules;
    explicit TimeZone(const Rules* rules) : _rules(rules) {}
    const Rules& Known() const;

    const Rules* _rules = nullptr;
};

class ZonedDateTime {
public:
    ZonedDateTime(Instant instant, TimeZone zone) : _instant(instant), _offset(zone.OffsetAt(instant)), _zone(zone) {}

    Instant ToInstant() const { return _instant; }
    TimeZone Zone() const { return _zone; }
    std::chrono::seconds Offset() const { return _offset; }
    LocalDateTime Local() const { return LocalDateTime(_instant.time_since_epoch() + _offset); }
    std::chrono::local_days Day() const { return std::chrono::floor<std::chrono::days>(Local()); }
    std::chrono::year_month_day Date() const { return std::chrono::year_month_day(Day()); }
    bool operator==(const ZonedDateTime&) const = default;

private:
    Instant _instant;
    std::chrono::seconds _offset;
    TimeZone _zone;
};

}  // namespace platform
