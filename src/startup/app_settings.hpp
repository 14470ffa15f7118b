// The first object of the game. Making it sets up the log, the screen and the build identity; then, first in every frame, it
// takes the clock snapshot and looks whether the display has changed.
#pragma once

#include <cstdint>
#include <limits>

#include "core/device/build_identity.hpp"
#include "platform/basics/delegate.hpp"
#include "platform/basics/object.hpp"
#include "platform/device/device.hpp"
#include "platform/log/local_time.hpp"
#include "platform/log/log.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik {

class AppSettings : public platform::Component {
public:
    static constexpr int ExecutionOrder = std::numeric_limits<int>::min();
    static constexpr const char* LogLevelKey = "LogLevel";

    // Called once, before the first scene is loaded.
    static void Init();

    static inline platform::Handle<AppSettings> Inst;
    static inline platform::LocalTime LaunchTime;
    const ::Dorrik::About* About = nullptr;  // null when the build has no record
    static inline platform::Event<> OnDisplaysUpdated;

    // The lowest level that is logged. It is kept for the next launch.
    platform::LogLevel LogLevel() const { return _loggingLevelSwitch.MinimumLevel(); }
    void SwitchLogLevelTo(platform::LogLevel level);
    void SwitchLogLevelToVerbose() { SwitchLogLevelTo(platform::LogLevel::Verbose); }
    void SwitchLogLevelToDebug() { SwitchLogLevelTo(platform::LogLevel::Debug); }
    void SwitchLogLevelToInfo() { SwitchLogLevelTo(platform::LogLevel::Information); }
    void SwitchLogLevelToError() { SwitchLogLevelTo(platform::LogLevel::Error); }

    // Renders at this share of the display's native size.
    void SetResolution(float scale);

    void WhenCreated() override;
    void EachFrame() override;

private:
    void SetUpLog();
    void SetUpDevice();
    void CheckDisplayChange();
    void DisplaysUpdated();

    platform::LogLevelSwitch& _loggingLevelSwitch = platform::Log::Level;
    std::int32_t _displaySystemWidth = 0;
    std::int32_t _displaySystemHeight = 0;
    platform::Resolution _resolution;
    float _screenScale = 1;
};

}  // namespace Dorrik
