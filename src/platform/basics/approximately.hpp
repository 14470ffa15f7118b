// Comparison of numbers that were reckoned in different ways.
#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace platform {

// The smallest float above zero that this processor reckons with.
inline float SmallestFloat() {
    static const float smallest = [] {
        const volatile float denormal = std::numeric_limits<float>::denorm_min();
        return denormal == 0 ? std::numeric_limits<float>::min() : denormal;  // some processors take denormals for zero
    }();
    return smallest;
}

// Equal but for rounding.
inline bool Approximately(float a, float b) {
    static const float least = 8 * SmallestFloat();  // reckoning with denormals is slow
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), least);
}

}  // namespace platform
