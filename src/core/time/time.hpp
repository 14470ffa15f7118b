// The engine's clock as it stood at the start of this frame, so that everything in one frame agrees on the time, and the device's
// own clock.
#pragma once

#include <cstdint>

namespace Dorrik {

// Seconds, all copied from the engine by Update, which the start-up object calls before anything else runs in a frame.
class Time {
public:
    static inline float deltaTime = 0;
    static inline std::int32_t frameCount = 0;
    static inline float time = 0;
    static inline float fixedDeltaTime = 0;
    static inline float fixedTime = 0;
    static inline float timeScale = 0;
    static inline float unscaledTime = 0;
    static inline float fixedUnscaledTime = 0;
    static inline float realtimeSinceStartup = 0;  // independent of the time scale and of pauses
    static inline float smoothDeltaTime = 0;
    static inline float unscaledDeltaTime = 0;

    static void Update();
};

class TimeEngine {
public:
    static std::int64_t UnixTimeSeconds();
    static std::int64_t UnixTimeMilliseconds();
};

}  // namespace Dorrik
