/*
 * Checks that ids survive the way between text, bytes and time, and that they sort by time.
 */
#include "platform/data/ulid.hpp"

#include <gmock/gmock.h>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using platform::Ulid;

TEST(Ulid, TextAndBytes) {
    // Worked out by hand: 1469918176385 is 1563DF36481 in hexadecimal, and 01ARYZ6S41 in digits of five bits.
    const auto id = Ulid::Parse("01ARYZ6S410000000000000001");
    ASSERT_TRUE(id);
    EXPECT_EQ(id->UnixMilliseconds(), 1469918176385);
    EXPECT_EQ(platform::Serialize(*id), Bytes("01563DF36481 00000000000000000001"));
    EXPECT_EQ(id->ToString(), "01ARYZ6S410000000000000001");
    EXPECT_EQ(Ulid::Parse("01aryz6s410000000000000001"), id);
    // In order: empty, more than 128 bits (26 digits hold 130, so the first can't exceed 7), a
    // letter that is no digit, and one digit too few.
    for (const char* bad : {"", "81ARYZ6S410000000000000001", "01ARYZ6S41000000000000000U", "01ARYZ6S41000000000000000"})
        EXPECT_EQ(Ulid::Parse(bad), std::nullopt);
}

TEST(Ulid, SortsByTime) {
    EXPECT_LT(Ulid::New(1000), Ulid::New(1001));
    EXPECT_NE(Ulid::New(1000), Ulid::New(1000));
}
