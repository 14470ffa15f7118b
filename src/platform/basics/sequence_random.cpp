/*
 * Keeps a ring of 55 numbers and makes each new one by subtracting two of them that lie a fixed
 * distance apart. The constructor fills and mixes the ring from the seed; Sample then replaces one
 * entry per call, so the sequence depends on how often it was called.
 */
#include "platform/basics/sequence_random.hpp"

#include <cstdlib>
#include <limits>

#include "platform/basics/errors.hpp"

namespace platform {

namespace {

constexpr std::int32_t most = std::numeric_limits<std::int32_t>::max();

std::int32_t Difference(std::int32_t one, std::int32_t other) {
    const std::int32_t difference = one - other;  // may wrap
    return difference < 0 ? difference + most : difference;
}

}  // namespace

SequenceRandom::SequenceRandom(std::int32_t seed) {
    // A seed and its negative give the same sequence. The lowest one has no positive counterpart,
    // so it is treated apart.
    std::int32_t last = 161803398 - (seed == std::numeric_limits<std::int32_t>::min() ? most : std::abs(seed));
    std::int32_t value = 1;
    _state[55] = last;
    for (std::size_t i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so this reaches each place from 1 to 54 once: 21, 42, 8 and
        // so on.
        std::int32_t& place = _state[21 * i % 55];
        place = value;
        value = Difference(last, value);
        last = place;
    }
    for (int round = 0; round < 4; ++round)
        for (std::size_t i = 1; i < 56; ++i) _state[i] = Difference(_state[i], _state[1 + (i + 30) % 55]);
}

std::int32_t SequenceRandom::Sample() {
    _next = _next % 55 + 1;
    _other = _other % 55 + 1;
    std::int32_t sample = _state[_next] - _state[_other];
    // With this value the share in Next would reach 1 and return the limit.
    if (sample == most) --sample;
    if (sample < 0) sample += most;
    return _state[_next] = sample;
}

std::int32_t SequenceRandom::Next(std::int32_t least, std::int32_t limit) {
    if (least > limit) throw ArgumentError("The least number is above the limit.", "least");
    const std::int64_t range = std::int64_t{limit} - least;
    if (range <= most) return least + static_cast<std::int32_t>(Sample() * (1.0 / most) * static_cast<double>(range));
    // A range too wide for one number takes two: the second decides the sign of the first.
    double sample = Sample();
    if (Sample() % 2 == 0) sample = -sample;
    const double share = (sample + (most - 1)) / (2.0 * most - 1);
    return static_cast<std::int32_t>(static_cast<std::int64_t>(share * static_cast<double>(range)) + least);
}

}  // namespace platform
