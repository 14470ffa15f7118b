#include "platform/data/decimal.hpp"

#include <gmock/gmock.h>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using platform::Decimal;

TEST(Decimal, KeepsEveryDigit) {
    for (const char* text : {"0", "12.50", "-0.01", "79228162514264337593543950335", "0.0000000000000000000000000001"})
        EXPECT_EQ(Decimal::Parse(text).value().ToString(), text);
    for (const char* bad : {"", "-", ".", "1.2.3", "1e5", "79228162514264337593543950336", "0.00000000000000000000000000001"})
        EXPECT_EQ(Decimal::Parse(bad), std::nullopt) << bad;
}

TEST(Decimal, HasSixteenBytesInARecord) {
    // 2^64 + 2 * 2^32 + 3, with two digits behind the point and a minus sign.
    EXPECT_EQ(platform::Serialize(Decimal::Parse("-184467440822994862.11").value()),
              Bytes("00000280 01000000 03000000 02000000"));
}
