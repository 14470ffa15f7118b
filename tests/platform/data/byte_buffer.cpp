/*
 * Checks that reads and writes share one position in a ByteBuffer, and that counts are stored in
 * groups of seven bits, lowest first.
 */
#include "platform/data/byte_buffer.hpp"

#include <gtest/gtest.h>

#include "platform/basics/errors.hpp"
#include "support/bytes.hpp"

using platform::ByteBuffer;

TEST(ByteBuffer, WritesAtItsPlace) {
    ByteBuffer buffer;
    buffer.WriteBytes("abcd");
    buffer.SetPosition(3);
    // The x replaces d at place 3, and y and z extend the buffer to six bytes.
    buffer.WriteBytes("xyz");
    EXPECT_EQ(buffer.Bytes(), "abcxyz");
    EXPECT_EQ(buffer.Position(), 6u);
    buffer.SetPosition(1);
    EXPECT_EQ(buffer.ReadBytes(2), "bc");
    EXPECT_THROW(buffer.ReadBytes(4), platform::IndexOutOfRangeError);
    // The refused read has not moved the position.
    EXPECT_EQ(buffer.Left(), 3u);
    EXPECT_THROW(buffer.SetPosition(7), platform::IndexOutOfRangeError);
}

TEST(ByteBuffer, CountsTakeAsFewBytesAsTheyNeed) {
    const std::pair<std::uint32_t, const char*> cases[] = {{0, "00"},     {127, "7F"},       {128, "8001"},
                                                           {300, "AC02"}, {16384, "808001"}, {4294967295, "FFFFFFFF0F"}};
    // For 300 the low seven bits are 0x2C, written as AC with the continuation bit, and the rest
    // is 2.
    for (const auto& [count, digits] : cases) {
        ByteBuffer buffer;
        buffer.WriteCount(count);
        EXPECT_EQ(buffer.Bytes(), Bytes(digits));
        buffer.SetPosition(0);
        EXPECT_EQ(buffer.ReadCount(), count);
    }
    // The fifth byte sets bit 32, one more than a count can hold.
    EXPECT_THROW(ByteBuffer(Bytes("FFFFFFFF1F")).ReadCount(), platform::FormatError);
    EXPECT_THROW(ByteBuffer(Bytes("808080808001")).ReadCount(), platform::FormatError);
}
