/*
 * Wraps cctz. A TimeZone is a pointer into a table of Rules that the process shares, so copies are
 * cheap and equal zones have equal pointers. Find and Fixed get that pointer from Rules::Of, and
 * whatever asks a zone for its id or a time goes through Known, which throws for none.
 */
#include "platform/device/time_zones.hpp"

#include <cctz/time_zone.h>

#include <map>
#include <mutex>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"

namespace platform {

using std::chrono::floor;
using std::chrono::seconds;

struct TimeZone::Rules {
    std::string Id;
    cctz::time_zone Zone;

    // One for each zone in use, kept for good, so that zones are equal when their rules are the same object.
    static const Rules* Of(const cctz::time_zone& zone) {
        static std::mutex lock;
        static std::map<std::string, Rules> all;
        std::string id = zone.name();
        const std::lock_guard guard(lock);
        // A std::map doesn't move its entries when others are added, so the pointer stays good
        // after the lock is released.
        return &all.try_emplace(id, Rules{id, zone}).first->second;
    }
};

namespace {

cctz::time_zone::civil_lookup Lookup(const cctz::time_zone& zone, std::chrono::local_seconds local) {
    // A default civil_second is 1970-01-01 00:00:00, the same point from which local_seconds
    // counts.
    return zone.lookup(cctz::civil_second() + local.time_since_epoch().count());
}

}  // namespace

Instant FromUnixSeconds(std::int64_t seconds) {
    constexpr std::int64_t first = -377705116800, last = 253402300799;
    // Checked before the conversion, since turning seconds into milliseconds could overflow.
    if (seconds < first || seconds > last) throw ArgumentOutOfRangeError("seconds", seconds);
    return Instant(std::chrono::seconds(seconds));
}

// Rounds down also before 1970: -1 ms gives -1, where a cast would give 0.
std::int64_t ToUnixSeconds(Instant instant) { return floor<seconds>(instant).time_since_epoch().count(); }

TimeZone TimeZone::Get(std::string_view id) {
    const TimeZone zone = Find(id);
    if (!zone) throw KeyNotFoundError("There is no time zone '" + std::string(id) + "'.");
    return zone;
}

// The database is a folder of files. Ids come from servers and must not lead out of it.
TimeZone TimeZone::Find(std::string_view id) {
    constexpr std::string_view allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_+-/";
    // The dot is not allowed, so ".." can't occur; a slash at the start would make the path
    // absolute.
    if (id.empty() || id.starts_with('/') || id.find_first_not_of(allowed) != id.npos) return {};
    cctz::time_zone zone;
    return cctz::load_time_zone(std::string(id), &zone) ? TimeZone(Rules::Of(zone)) : TimeZone();
}

TimeZone TimeZone::Local() {
    const TimeZone zone = Find(Device::Current().TimeZoneId());
    return zone ? zone : Get("UTC");
}

TimeZone TimeZone::Fixed(seconds offset) {
    // cctz would quietly give UTC for a larger offset.
    if (std::chrono::abs(offset) > std::chrono::days(1)) throw ArgumentOutOfRangeError("offset", offset.count());
    return TimeZone(Rules::Of(cctz::fixed_time_zone(offset)));
}

const TimeZone::Rules& TimeZone::Known() const {
    if (!_rules) throw ArgumentNullError("timeZone");
    return *_rules;
}

const std::string& TimeZone::Id() const { return Known().Id; }
seconds TimeZone::OffsetAt(Instant instant) const { return seconds(Known().Zone.lookup(instant).offset); }
std::string TimeZone::AbbreviationAt(Instant instant) const { return Known().Zone.lookup(instant).abbr; }

// The offset that held before a change gives what is wanted in both cases.
ZonedDateTime TimeZone::At(LocalDateTime local) const {
    const auto second = floor<seconds>(local);
    // When clocks jump from 02:00 at +1 to 03:00 at +2, 02:30 is read at +1: 01:30 UTC, shown as
    // 03:30. When they go back, it is read at +2, which is the earlier one. cctz counts whole
    // seconds, so the milliseconds are added afterwards.
    return {Lookup(Known().Zone, second).pre + (local - second), *this};
}

ZonedDateTime TimeZone::StartOfDay(std::chrono::local_days date) const {
    const auto found = Lookup(Known().Zone, date);
    // If clocks jump from 23:30 to 00:30, the day starts at the jump, 00:30; pre would give 01:00.
    return {found.kind == found.SKIPPED ? found.trans : found.pre, *this};
}

}  // namespace platform
