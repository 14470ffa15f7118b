/*
 * Copies the world's frame clock into static floats, so that code between two updates sees one
 * consistent set of values. The Unix times bypass that copy and ask the device on each call.
 */
#include "core/time/time.hpp"

#include <atomic>
#include <chrono>

#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

void Time::Update() {
    const platform::FrameClock& clock = platform::World::Current().Clock;
    const auto seconds = [](double value) { return static_cast<float>(value); };
    std::atomic_ref(frameCount).store(clock.FrameCount, std::memory_order_relaxed);  // other threads read it for the log
    deltaTime = seconds(clock.DeltaTime);
    time = seconds(clock.Time);
    fixedDeltaTime = clock.FixedDeltaTime;
    fixedTime = seconds(clock.FixedTime);
    timeScale = clock.TimeScale;
    unscaledTime = seconds(clock.UnscaledTime);
    fixedUnscaledTime = seconds(clock.FixedUnscaledTime);
    // The same source as unscaledTime, so it too stands still between updates.
    realtimeSinceStartup = seconds(clock.UnscaledTime);
    smoothDeltaTime = seconds(clock.SmoothDeltaTime);
    unscaledDeltaTime = seconds(clock.UnscaledDeltaTime);
}

std::int64_t TimeEngine::UnixTimeSeconds() {
    // Floor rounds towards the past even before 1970: half a second before the epoch gives -1,
    // where a plain cast would give 0.
    return std::chrono::floor<std::chrono::seconds>(platform::Device::Current().Now()).time_since_epoch().count();
}
std::int64_t TimeEngine::UnixTimeMilliseconds() {
    return std::chrono::floor<std::chrono::milliseconds>(platform::Device::Current().Now()).time_since_epoch().count();
}

}  // namespace Dorrik
