// Points in time and windows as they are written in configuration tables: absolute with an offset, "2024-05-01T10:00:00+08:00",
// or relative, "2024-05-01T10:00:00", which means that time on the clocks of whatever zone the caller names.
#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <utility>

#include "config/core/row.hpp"
#include "platform/device/time_zones.hpp"

namespace Dorrik {

class DkDateTime : public Row<DkDateTime> {
public:
    static constexpr std::int32_t RowTypeId = -2085451663;

    std::string DateTimeString;

    bool IsAbsoluteTime() const { return _isAbsolute; }
    // Each is there for one kind of time and an error for the other.
    platform::LocalDateTime LocalDateTime() const;
    platform::ZonedDateTime ZonedDateTime() const;
    operator platform::ZonedDateTime() const { return ZonedDateTime(); }
    platform::ZonedDateTime CombineWithZone(platform::TimeZone zone) const;

    // Whole seconds. The zone matters to relative times only.
    std::int64_t GetUnixTime(platform::TimeZone zone) const;

    void PostInit();  // takes the text apart
    static void Members(auto& self, auto&& v) { v("DateTimeString", self.DateTimeString); }

private:
    bool _isAbsolute = false;
    platform::LocalDateTime _local;
    std::chrono::minutes _offset{};
};

// Both ends are inside.
class DkDateTimeDuration : public Row<DkDateTimeDuration> {
public:
    static constexpr std::int32_t RowTypeId = 201210149;

    DkDateTime StartDateTime;
    DkDateTime EndDateTime;

    std::pair<std::int64_t, std::int64_t> GetStartEndUnixTime(platform::TimeZone zone) const;
    bool IsBeforeStart(std::int64_t unixTime, platform::TimeZone zone) const;
    bool IsOnOrAfterStart(std::int64_t unixTime, platform::TimeZone zone) const;
    bool IsOnOrBeforeEnd(std::int64_t unixTime, platform::TimeZone zone) const;
    bool IsAfterEnd(std::int64_t unixTime, platform::TimeZone zone) const;
    bool Between(std::int64_t unixTime, platform::TimeZone zone) const;
    bool Between(platform::Instant instant, platform::TimeZone zone) const;
    bool Between(const platform::ZonedDateTime& dateTime, platform::TimeZone zone) const;

    static void Members(auto& self, auto&& v) { v("StartDateTime", self.StartDateTime), v("EndDateTime", self.EndDateTime); }
};

struct TimestampDuration {
    std::int64_t StartTime{};
    std::int64_t EndTime{};

    bool operator==(const TimestampDuration&) const = default;
    std::int32_t GetHashCode() const;
    static void Members(auto& self, auto&& v) { v("StartTime", self.StartTime), v("EndTime", self.EndTime); }
};

}  // namespace Dorrik
