#include "platform/basics/text.hpp"

#include <gmock/gmock.h>

#include <limits>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"

using namespace platform;

TEST(Text, NumbersHaveSevenOrFifteenDigits) {
    EXPECT_EQ(NumberText(1.0f), "1");
    EXPECT_EQ(NumberText(0.1f), "0.1");
    EXPECT_EQ(NumberText(1234567.8f), "1234568");
    EXPECT_EQ(NumberText(12345678.0f), "1.234568E+07");
    EXPECT_EQ(NumberText(0.0001f), "0.0001");
    EXPECT_EQ(NumberText(0.00001f), "1E-05");
    EXPECT_EQ(NumberText(-0.0f), "0");
    EXPECT_EQ(NumberText(0.1), "0.1");
    EXPECT_EQ(NumberText(1.0 / 3), "0.333333333333333");
    EXPECT_EQ(NumberText(-std::numeric_limits<double>::infinity()), "-Infinity");
}

TEST(Text, WholeTextsParse) {
    EXPECT_EQ(ParseInteger<std::int32_t>(" +12 "), 12);
    EXPECT_EQ(ParseInteger<std::int32_t>("-2147483648"), std::numeric_limits<std::int32_t>::min());
    for (const char* bad : {"", " ", "+-1", "1 2", "1.0", "2147483648", "0x1"})
        EXPECT_EQ(ParseInteger<std::int32_t>(bad), std::nullopt) << bad;
    EXPECT_EQ(ParseNumber("1,234.5e1"), 12345);
    EXPECT_EQ(ParseNumber(" -.5 "), -0.5);
    for (const char* bad : {"", "1.2.3", "abc", "1e", "inf"}) EXPECT_EQ(ParseNumber(bad), std::nullopt) << bad;
}

TEST(Text, SpacesOfAnyScriptAreBlank) {
    for (const char* blank : {"", " \t\r\n", "\u3000 \u00A0\u2003", "\xC2\x85"}) EXPECT_TRUE(IsBlank(blank)) << blank;
    for (const char* text : {"a", "\u3000钱", "\u200B", "\xE3\x80"}) EXPECT_FALSE(IsBlank(text)) << text;
}

TEST(Text, FloatsSaturate) {
    EXPECT_EQ(SaturatedInt32(2.9), 2);
    EXPECT_EQ(SaturatedInt32(1e20), std::numeric_limits<std::int32_t>::max());
    EXPECT_EQ(SaturatedInt64(1e20), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(SaturatedInt64(-1e20), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(SaturatedInt64(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(Text, HalvesGoAwayFromZero) {
    EXPECT_EQ(Format("{0:F0} {1:F0} {2:F2} {3:0.##} {4:F0}", {2.5, -3.5, 0.125, 0.375, 2.4999}), "3 -4 0.13 0.38 2");
}

TEST(Text, FormatsFillTheirHoles) {
    EXPECT_EQ(Format("{0} of {1}, {{{0}}}", {3, "five"}), "3 of five, {3}");
    EXPECT_EQ(Format("[{0,5}|{0,-5}]", {"钱x"}), "[   钱x|钱x   ]");
    EXPECT_EQ(Format("{0:F2} {1:D3} {2:X2} {3:0.##} {4:0.##}", {1.005f, -7, 10, 1.5, 2.0}), "1.00 -007 0A 1.5 2");
    EXPECT_EQ(Format("{0:00}:{1:00} {2:#,##0} {3:#,##0.0%} {4:#.#}|{5:#}", {7, 12, -1234567, 12.5, 0.5, 0}),
              "07:12 -1,234,567 1,250.0% .5|");
    EXPECT_EQ(Format("{0:N0} {1:n} {2:P1} {3:G} {4:G3} {5:x}", {-123456, 999.5, 0.25, 7, 12.345, 255}),
              "-123,456 999.50 25.0 % 7 12.3 ff");
    for (const char* bad : {"{", "}", "{1}", "{x}", "{0:Q}", "{0,x}", "{0:0,}", "{0:0.0.0}"})
        EXPECT_THROW(Format(bad, {1}), FormatError) << bad;
}

TEST(Text, AllAlphabetsHaveCapitals) { EXPECT_EQ(ToUpper("aZ_9éж钱"), "AZ_9ÉЖ钱"); }

TEST(Text, Utf16AndBack) {
    EXPECT_EQ(ToUtf16("aé钱😀"), u"aé钱😀");
    EXPECT_EQ(ToUtf8(u"aé钱😀"), "aé钱😀");
    EXPECT_EQ(Utf16Length("aé钱😀"), 5u);
    EXPECT_EQ(ToUtf8(std::u16string{0xD83D, u'x'}), "\uFFFDx");
    EXPECT_EQ(ToUtf16("plain text\xFFx"), u"plain text\uFFFDx");
}

TEST(Text, Base64BothWays) {
    for (const auto& [bytes, text] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xFF", "+/8="}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    for (const char* bad : {"Zg=", "Zg", "Z===", "Zm9\n"}) EXPECT_EQ(FromBase64(bad), std::nullopt) << bad;
}
