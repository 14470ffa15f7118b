// Settings of the animations between two values.
#pragma once

#include <cstdint>

namespace platform {

struct TweenSettings {
    std::int32_t TweenCapacity = 200;  // room made ahead; more are possible
    std::int32_t SequenceCapacity = 50;
    bool ReportsInEditor = false;
    bool SafeMode = true;  // an animation whose target is gone ends quietly

    static TweenSettings& Current() {
        static TweenSettings settings;
        return settings;
    }
};

}  // namespace platform
