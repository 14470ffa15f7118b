// The server's clock and the two time zones that calendar rules need: the device's and the game server's.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/basics/delegate.hpp"
#include "platform/device/time_zones.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik {

class TimeManager {
public:
    // The database that all zone ids are looked up in.
    using DateTimeZoneProvider = platform::TimeZone;

    // Starts to follow the device's time zone. Whatever asks for the system zone does this by itself.
    static void EnsureExist();

    // Unix milliseconds. From then on the server's clock advances with the frames, whatever happens to the device's clock; before
    // that, and after a 0, it is the device's clock.
    static void SetServerTimestamp(std::int64_t timestamp);
    static double ServerTimestampMs();
    static std::int64_t ServerTimestampMsL();
    static double ServerTimestamp();  // seconds
    static std::int64_t ServerTimestampL();

    // Any text is taken; an id that is unknown or was never set is an error for those that need the server's zone.
    static void SetServerZoneId(std::string zoneId);
    static const std::string& ServerZoneId() { return _serverZoneId; }
    static platform::TimeZone ServerTimeZone() { return GetTimeZone(_serverZoneId); }
    static platform::ZonedDateTime ServerZonedDateTime();
    // The server's time in Beijing.
    static platform::ZonedDateTime BJT();
    static platform::TimeZone GetTimeZone(std::string_view zoneId) { return DateTimeZoneProvider::Get(zoneId); }

    static const std::string& SystemTimeZoneId();
    static platform::TimeZone SystemTimeZone();

protected:
    // Keeps to a known zone, whatever the device does. Anything else takes the device's zone as it is now.
    static void SetSystemTimeZone(const std::string& zoneId);

    static inline std::string _systemTimeZoneId;  // the known zone; empty while the device's is followed

private:
    static void WhenTimeZoneChanged();

    static inline std::int64_t _lastSyncServerTimestamp = 0;
    static inline double _lastSyncClientTimestamp = 0;
    static inline std::string _systemTimeZoneIdInEffect;
    static inline std::string _serverZoneId;
};

// Watches the device's time zone.
class TimeManagerHelper : public platform::Component {
public:
    platform::Event<> OnTimeZoneChanged;

    void WhenCreated() override;
    void EachFrame() override;

private:
    bool Read();

    std::string _localZoneId;
    std::string _localZoneDisplayName;
};

}  // namespace Dorrik
