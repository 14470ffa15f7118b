/*
 * Checks that Decimal keeps its digits, trailing zeros included, through text, JSON and binary
 * records, and refuses what it cannot hold exactly.
 */
#include "platform/data/decimal.hpp"

#include <gmock/gmock.h>

#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using platform::Decimal;

TEST(Decimal, KeepsEveryDigit) {
    // The long whole number is 2^96 - 1, the largest that fits, and the long fraction has the full
    // 28 places. One step beyond either is refused below.
    for (const char* text : {"0", "12.50", "-0.01", "79228162514264337593543950335", "0.0000000000000000000000000001"})
        EXPECT_EQ(Decimal::Parse(text).value().ToString(), text);
    for (const char* bad :
         {"", "-", ".", "1.2.3", "1e", "1,2e1.5", "79228162514264337593543950336", "0.00000000000000000000000000001"})
        EXPECT_EQ(Decimal::Parse(bad), std::nullopt) << bad;
}

TEST(Decimal, ReadsPricesAsPeopleAndProgramsWriteThem) {
    // Exponents are worked into the digits, so 125e-4 becomes 0.0125. Zero stays zero even with an
    // exponent that is refused for 1.
    for (const auto& [text, digits] :
         {std::pair{" +1,234.50 ", "1234.50"}, {"1.5E+3", "1500"}, {"125e-4", "0.0125"}, {"0e99", "0"}})
        EXPECT_EQ(Decimal::Parse(text).value().ToString(), digits) << text;
    for (const char* bad : {"1e99", "1e-29", "1.2,3", ",1", "1 2"}) EXPECT_EQ(Decimal::Parse(bad), std::nullopt) << bad;
}

TEST(Decimal, KeepsItsDigitsInJson) {
    // A whole number gains ".0" when written, while existing trailing zeros stay.
    for (const auto& [json, written] : {std::pair{"6.990", "6.990"},
                                        {"6", "6.0"},
                                        {"\"12.50\"", "12.50"},
                                        {"0.1234567890123456789012345678", "0.1234567890123456789012345678"}})
        EXPECT_EQ(platform::ToJson(platform::FromJson<Decimal>(json)), written) << json;
    Decimal price;
    // A double gives the shortest digits that read back as the same double.
    ReadJsonForm(0.1 + 0.2, price);
    EXPECT_EQ(price.ToString(), "0.30000000000000004");
    for (const char* bad : {"null", "true", "{}", "\"a\""})
        EXPECT_THROW(platform::FromJson<Decimal>(bad), platform::JsonError) << bad;
}

TEST(Decimal, HasSixteenBytesInARecord) {
    // 2^64 + 2 * 2^32 + 3, with two digits behind the point and a minus sign.
    EXPECT_EQ(platform::Serialize(Decimal::Parse("-184467440822994862.11").value()),
              Bytes("00000280 01000000 03000000 02000000"));
}
