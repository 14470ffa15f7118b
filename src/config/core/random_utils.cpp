/*
 * Decides by probability or by weight, with Draw walking the running sums and Choose turning its
 * -1 into the last index.
 */
#include "config/core/random_utils.hpp"

namespace Dorrik {

bool RandomUtils::Choose(float prob) {
    if (prob <= 0) return false;
    return prob >= 1 || platform::Random::Between(0.0f, 1.0f) < prob;
}

std::int32_t RandomUtils::Choose(const std::vector<float>& probs) {
    const std::int32_t chosen = Draw(probs);
    return chosen < 0 ? static_cast<std::int32_t>(probs.size()) - 1 : chosen;
}

std::int32_t RandomUtils::Draw(const std::vector<float>& weights) {
    float total = 0;
    for (const float weight : weights) total += std::max(weight, 0.0f);
    const float drawn = platform::Random::Between(0.0f, total);
    float sum = 0;
    std::int32_t last = -1;  // a draw may reach the total itself
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (!(weights[i] > 0)) continue;
        last = static_cast<std::int32_t>(i);
        sum += weights[i];
        // With weights 1, 0 and 3, a draw of 2.5 passes index 0 at sum 1 and stops at index 2 at
        // sum 4.
        if (drawn < sum) break;
    }
    return last;
}

}  // namespace Dorrik
