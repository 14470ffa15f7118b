// Comparison of numbers that were reckoned in different ways.
#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace platform {

// Equal but for rounding.
inline bool Approximately(float a, float b) {
    return std::abs(b - a) <
           std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace platform
