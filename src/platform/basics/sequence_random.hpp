// Random numbers that everyone with the same seed gets in the same order (the subtractive method).
#pragma once

#include <array>
#include <cstdint>

namespace platform {

class SequenceRandom {
public:
    explicit SequenceRandom(std::int32_t seed);
    // Without the limit, unless that is the least. Takes a number from the sequence in any case. A limit below the least is an
    // ArgumentError.
    std::int32_t Next(std::int32_t least, std::int32_t limit);

private:
    std::int32_t Sample();

    std::array<std::int32_t, 56> _state{};  // the first is never used
    std::size_t _next = 0;
    std::size_t _other = 21;
};

}  // namespace platform
