// Colours between their two forms.
#pragma once

#include <cmath>

#include "platform/basics/geometry.hpp"

namespace platform {

// Each channel cut to the range from 0 to 1 and rounded to the nearest of 256 steps, halves to the even one.
inline Color32 ToColor32(Color color) {
    const auto byte = [](float channel) {
        return static_cast<std::uint8_t>(std::nearbyint(std::fmax(0.0f, std::fmin(channel, 1.0f)) * 255));
    };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

constexpr Color ToColor(Color32 color) {
    const auto share = [](std::uint8_t channel) { return static_cast<float>(channel) / 255; };
    return {share(color.r), share(color.g), share(color.b), share(color.a)};
}

}  // namespace platform
