/*
 * Pins the exact numbers that given seeds lead to, so that a change to the generator's arithmetic
 * shows up here.
 */
#include "platform/basics/sequence_random.hpp"

#include <gmock/gmock.h>

#include <limits>

#include "platform/basics/errors.hpp"

using platform::SequenceRandom;

namespace {

constexpr std::int32_t least = std::numeric_limits<std::int32_t>::min(), most = std::numeric_limits<std::int32_t>::max();

std::vector<std::int32_t> FirstFive(std::int32_t seed) {
    SequenceRandom random(seed);
    std::vector<std::int32_t> numbers;
    for (int i = 0; i < 5; ++i) numbers.push_back(random.Next(0, 100));
    return numbers;
}

}  // namespace

TEST(SequenceRandom, GivesTheSameNumbersForTheSameSeed) {
    EXPECT_THAT(FirstFive(0), testing::ElementsAre(72, 81, 76, 55, 20));
    EXPECT_THAT(FirstFive(42), testing::ElementsAre(66, 14, 12, 52, 16));
    EXPECT_THAT(FirstFive(-7), testing::ElementsAre(38, 87, 66, 5, 36));
    // The least seed has no positive counterpart in 32 bits; it gives the same sequence as the
    // greatest.
    EXPECT_EQ(FirstFive(least), FirstFive(most));
}

TEST(SequenceRandom, TakesTwoNumbersForWideRanges) {
    SequenceRandom random(5);
    // The distance from least to most is 2^32 - 1, which a signed 32-bit number can't hold. The
    // second call goes on where the first stopped.
    EXPECT_EQ(random.Next(least, most), 726643699);
    EXPECT_EQ(random.Next(least, most), 564707972);
    EXPECT_EQ(random.Next(7, 7), 7);
    EXPECT_THROW(random.Next(8, 7), platform::ArgumentError);
}
