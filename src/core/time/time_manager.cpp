/*
 * Derives the server's time from the last synchronised timestamp plus the frame time passed since,
 * and keeps track of the system time zone. EnsureExist creates a helper component that compares
 * the device's zone in each frame and raises an event on a change. TimeManager answers that event
 * by taking over the new zone, unless a known one has been set.
 */
#include "core/time/time_manager.hpp"

#include <utility>

#include "core/device/android.hpp"
#include "core/time/time.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/log/log.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Log;
using platform::TimeZone;
using platform::ZonedDateTime;

namespace {

// Android knows its zone best; elsewhere, and where the database lacks that one, it is the platform's.
std::string DeviceZoneId() {
    try {
        std::string id = Android::GetCurrentTimeZone();
        // An id that the database doesn't know falls through to the platform's zone, as a
        // JavaError does.
        if (TimeZone::Find(id)) return id;
    } catch (const platform::JavaError&) {}
    return TimeZone::Local().Id();
}

}  // namespace

void TimeManager::EnsureExist() {
    static platform::Handle<TimeManagerHelper> helper;
    if (helper) return;
    SetSystemTimeZone({});
    helper = &platform::World::Current().Create("TimeManagerHelper").Add<TimeManagerHelper>();
    helper->OnTimeZoneChanged.Add(&TimeManager::WhenTimeZoneChanged);
}

void TimeManager::SetServerTimestamp(std::int64_t timestamp) {
    // The two values belong together: the server's milliseconds and the frame clock's seconds at
    // the same moment. ServerTimestampMs adds the time passed since to the first.
    _lastSyncServerTimestamp = timestamp;
    _lastSyncClientTimestamp = Time::realtimeSinceStartup;
}

double TimeManager::ServerTimestampMs() {
    if (_lastSyncServerTimestamp == 0) return static_cast<double>(TimeEngine::UnixTimeMilliseconds());
    // With 1000000 set at 20 s, a call at 23.5 s gives 3.5 * 1000 + 1000000 = 1003500.
    return (Time::realtimeSinceStartup - _lastSyncClientTimestamp) * 1000.0 + static_cast<double>(_lastSyncServerTimestamp);
}
std::int64_t TimeManager::ServerTimestampMsL() { return platform::SaturatedInt64(ServerTimestampMs()); }
double TimeManager::ServerTimestamp() { return ServerTimestampMs() / 1000.0; }
std::int64_t TimeManager::ServerTimestampL() { return platform::SaturatedInt64(ServerTimestamp()); }

void TimeManager::SetServerZoneId(std::string zoneId) {
    Log::Information("SetServerZoneId: {ZoneId}", zoneId);
    _serverZoneId = std::move(zoneId);
}

ZonedDateTime TimeManager::ServerZonedDateTime() { return {platform::FromUnixSeconds(ServerTimestampL()), ServerTimeZone()}; }
ZonedDateTime TimeManager::BJT() { return {platform::FromUnixSeconds(ServerTimestampL()), GetTimeZone("Asia/Shanghai")}; }

const std::string& TimeManager::SystemTimeZoneId() {
    EnsureExist();
    return _systemTimeZoneIdInEffect;
}

TimeZone TimeManager::SystemTimeZone() {
    const TimeZone zone = TimeZone::Find(SystemTimeZoneId());
    // Falls back to the local zone if the id in effect can't be found, so the result doesn't
    // depend on that lookup.
    return zone ? zone : TimeZone::Local();
}

void TimeManager::SetSystemTimeZone(const std::string& zoneId) {
    // Only a known id is stored in _systemTimeZoneId, and once that is filled WhenTimeZoneChanged
    // no longer follows the device.
    if (TimeZone::Find(zoneId)) _systemTimeZoneId = _systemTimeZoneIdInEffect = zoneId;
    else _systemTimeZoneIdInEffect = DeviceZoneId();
    Log::Information("SystemTimeZoneId: {SystemTimeZoneId}", _systemTimeZoneIdInEffect);
}

void TimeManager::WhenTimeZoneChanged() {
    if (_systemTimeZoneId.empty()) SetSystemTimeZone({});
}

void TimeManagerHelper::WhenCreated() {
    Owner().KeepAcrossScenes();
    // Sets the values to compare with and ignores the result. Otherwise the first frame would
    // report a change from the empty strings.
    Read();
}

void TimeManagerHelper::EachFrame() {
    if (Read()) OnTimeZoneChanged();
}

// True when the zone is not the one read before.
bool TimeManagerHelper::Read() {
    const TimeZone zone = TimeZone::Local();
    const auto now = std::chrono::floor<std::chrono::milliseconds>(platform::Device::Current().Now());
    // The abbreviation is compared as well because it can change under the same id: when
    // Europe/Berlin goes from CET to CEST, listeners are told.
    std::string displayName = zone.AbbreviationAt(now);
    if (zone.Id() == _localZoneId && displayName == _localZoneDisplayName) return false;
    _localZoneId = zone.Id();
    _localZoneDisplayName = std::move(displayName);
    return true;
}

}  // namespace Dorrik
