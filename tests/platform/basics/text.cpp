/*
 * Pins the text routines by example: numbers to text and back, composite formats, blank texts,
 * capitals, UTF-8, UTF-16 and Base64. Parsers answer unusable input with nullopt, while Format
 * throws a FormatError. Rounding goes by a number's decimal digits with halves away from zero, and
 * the format tests depend on that throughout.
 */
#include "platform/basics/text.hpp"

#include <gmock/gmock.h>

#include <limits>
#include <tuple>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"

using namespace platform;

TEST(Text, NumbersHaveSevenOrFifteenDigits) {
    EXPECT_EQ(NumberText(1.0f), "1");
    EXPECT_EQ(NumberText(0.1f), "0.1");
    // Seven digits are kept, so this rounds to a whole number, while the eight digits of the next
    // one need an exponent.
    EXPECT_EQ(NumberText(1234567.8f), "1234568");
    EXPECT_EQ(NumberText(12345678.0f), "1.234568E+07");
    EXPECT_EQ(NumberText(0.0001f), "0.0001");
    EXPECT_EQ(NumberText(0.00001f), "1E-05");
    // Minus zero loses its sign.
    EXPECT_EQ(NumberText(-0.0f), "0");
    EXPECT_EQ(NumberText(0.1), "0.1");
    EXPECT_EQ(NumberText(1.0 / 3), "0.333333333333333");
    EXPECT_EQ(NumberText(-std::numeric_limits<double>::infinity()), "-Infinity");
}

TEST(Text, WholeTextsParse) {
    EXPECT_EQ(ParseInteger<std::int32_t>(" +12 "), 12);
    EXPECT_EQ(ParseInteger<std::int32_t>("-2147483648"), std::numeric_limits<std::int32_t>::min());
    // 2147483648 is one more than 32 bits can hold, and is refused rather than clamped.
    for (const char* bad : {"", " ", "+-1", "1 2", "1.0", "2147483648", "0x1"})
        EXPECT_EQ(ParseInteger<std::int32_t>(bad), std::nullopt) << bad;
    // The comma is dropped, and 1234.5 times ten is 12345.
    EXPECT_EQ(ParseNumber("1,234.5e1"), 12345);
    EXPECT_EQ(ParseNumber(" -.5 "), -0.5);
    for (const char* bad : {"", "1.2.3", "abc", "1e", "inf"}) EXPECT_EQ(ParseNumber(bad), std::nullopt) << bad;
}

TEST(Text, SpacesOfAnyScriptAreBlank) {
    for (const char* blank : {"", " \t\r\n", "\u3000 \u00A0\u2003", "\xC2\x85"}) EXPECT_TRUE(IsBlank(blank)) << blank;
    // U+200B has no width but isn't white space, and the last text is U+3000 without its third
    // byte.
    for (const char* text : {"a", "\u3000钱", "\u200B", "\xE3\x80"}) EXPECT_FALSE(IsBlank(text)) << text;
}

TEST(Text, FloatsSaturate) {
    EXPECT_EQ(SaturatedInt32(2.9), 2);
    // A plain cast of a number out of range is undefined in C++, so the functions clamp it, and
    // NaN becomes 0.
    EXPECT_EQ(SaturatedInt32(1e20), std::numeric_limits<std::int32_t>::max());
    EXPECT_EQ(SaturatedInt64(1e20), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(SaturatedInt64(-1e20), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(SaturatedInt64(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(Text, HalvesGoAwayFromZero) {
    // 2.5 and 0.125 are exact in binary and tell this rule from rounding to even, which would give
    // 2 and 0.12.
    EXPECT_EQ(Format("{0:F0} {1:F0} {2:F2} {3:0.##} {4:F0}", {2.5, -3.5, 0.125, 0.375, 2.4999}), "3 -4 0.13 0.38 2");
}

TEST(Text, NumbersByPattern) {
    // Semicolons part the forms for positive, negative and zero. The double 2.675 is stored
    // slightly below its decimal value and must still give 2.68. 9007199254740993 is 2^53 + 1,
    // which a double can't hold, so whole numbers must not pass through one. In "0,.0K" the comma
    // before the point divides by a thousand: 12345 becomes 12.3.
    const std::tuple<const char*, Value, const char*> cases[] = {
        {"{0:0.0万}", 12.34, "12.3万"},
        {"{0:+0;-0}", 5, "+5"},
        {"{0:+0;-0}", -5, "-5"},
        {"{0:+0;-0}", 0, "+0"},
        {"{0:+0;-0;none}", 0.4, "none"},  // nothing is left after rounding
        {"{0:+0;;none}", -5, "-+5"},      // an empty form leaves it to the first
        {"{0:0 'km/h'}", -7.5, "-8 km/h"},
        {"{0:\\#0}", 3, "#3"},
        {"{0:(000) 000-0000}", 5551234567, "(555) 123-4567"},
        {"{0:#,##0}", 9007199254740993, "9,007,199,254,740,993"},
        {"{0:0,.0K}", 12345, "12.3K"},
        {"{0:.00}", 12.5, "12.50"},
        {"{0:0.0#%}", 0.12345, "12.35%"},
        {"{0:0%}", 0.285, "29%"},
        {"{0:F2}", 2.675f, "2.68"},
        {"{0:F2}", 2.675, "2.68"},
        {"{0:F1}", -0.04, "0.0"},
        {"{0:F0}", 99.5, "100"},
        {"{0:F3}", 0.0625, "0.063"},
        {"{0:N1}", 1e15, "1,000,000,000,000,000.0"},
        {"{0:D}", 0, "0"},
        {"{0:0.0}", std::numeric_limits<double>::infinity(), "Infinity"},
        {"{0:F1}", -std::numeric_limits<float>::infinity(), "-Infinity"},
        {"{0:N0}", std::numeric_limits<double>::quiet_NaN(), "NaN"},
    };
    for (const auto& [format, number, text] : cases) EXPECT_EQ(Format(format, {number}), text) << format;
}

TEST(Text, FormatsFillTheirHoles) {
    // Doubled braces stand for one brace, so the last group is a brace, the value and a brace.
    EXPECT_EQ(Format("{0} of {1}, {{{0}}}", {3, "five"}), "3 of five, {3}");
    // Width counts characters, not bytes: 钱x takes 2 of 5 places though it has four bytes, which
    // leaves three blanks.
    EXPECT_EQ(Format("[{0,5}|{0,-5}]", {"钱x"}), "[   钱x|钱x   ]");
    // D3 pads the digits alone, so -7 becomes -007 with the sign on top.
    EXPECT_EQ(Format("{0:F2} {1:D3} {2:X2} {3:0.##} {4:0.##}", {1.005f, -7, 10, 1.5, 2.0}), "1.01 -007 0A 1.5 2");
    EXPECT_EQ(Format("{0:00}:{1:00} {2:#,##0} {3:#,##0.0%} {4:#.#}|{5:#}", {7, 12, -1234567, 12.5, 0.5, 0}),
              "07:12 -1,234,567 1,250.0% .5|");
    EXPECT_EQ(Format("{0:N0} {1:n} {2:P1} {3:G} {4:G3} {5:x}", {-123456, 999.5, 0.25, 7, 12.345, 255}),
              "-123,456 999.50 25.0 % 7 12.3 ff");
    // One argument is given, so {1} already points past the end.
    for (const char* bad : {"{", "}", "{1}", "{x}", "{0:Q}", "{0,x}", "{0:F100}"})
        EXPECT_THROW(Format(bad, {1}), FormatError) << bad;
}

TEST(Text, AllAlphabetsHaveCapitals) { EXPECT_EQ(ToUpper("aZ_9éж钱"), "AZ_9ÉЖ钱"); }

TEST(Text, Utf16AndBack) {
    EXPECT_EQ(ToUtf16("aé钱😀"), u"aé钱😀");
    EXPECT_EQ(ToUtf8(u"aé钱😀"), "aé钱😀");
    // The emoji needs a surrogate pair, so the four characters count 1 + 1 + 1 + 2 = 5.
    EXPECT_EQ(Utf16Length("aé钱😀"), 5u);
    EXPECT_EQ(Utf16Length("a long 钱钱 text 😀😀😀"), 21u);
    // 0xD83D is the first half of a pair without its second, and becomes the replacement
    // character.
    EXPECT_EQ(ToUtf8(std::u16string{0xD83D, u'x'}), "\uFFFDx");
    EXPECT_EQ(ToUtf16("plain text\xFFx"), u"plain text\uFFFDx");
}

// The first and last character of each length, and what lies beside them; each alone, and inside longer texts, which are checked
// several characters at a time.
TEST(Text, KnowsValidUtf8) {
    using namespace std::string_view_literals;
    // The sv suffix on the last entry keeps its zero byte, which would end an ordinary literal.
    const std::string_view valid[] = {"",
                                      "\x7F",
                                      "\xC2\x80",
                                      "\xDF\xBF",
                                      "\xE0\xA0\x80",
                                      "\xED\x9F\xBF",
                                      "\xEE\x80\x80",
                                      "\xEF\xBF\xBF",
                                      "\xF0\x90\x80\x80",
                                      "\xF4\x8F\xBF\xBF",
                                      "钱",
                                      "\0"sv};
    // Among these are characters written longer than needed (C1 BF, E0 9F BF), a surrogate (ED A0
    // 80), a value past U+10FFFF (F4 90 80 80) and sequences cut short.
    const std::string_view broken[] = {
        "\x80",         "\xC1\xBF",     "\xC2",         "\xC2\x41",         "\xE0\x9F\xBF",     "\xE4\xBD",
        "\xE4\x41\x80", "\xE4\xBD\xC0", "\xED\xA0\x80", "\xF0\x8F\xBF\xBF", "\xF4\x90\x80\x80", "\xF5\x80\x80\x80",
        "\xF0\x90\x80", "\xFF"};
    // The surroundings differ in length and kind, which moves the tested bytes to other offsets;
    // the empty one puts a cut-off sequence at the very end.
    for (const std::string around : {"", "plain text", "钱钱钱钱", "a钱", "ééééé", "😀x"}) {
        for (const auto text : valid) EXPECT_TRUE(IsValidUtf8(around + std::string(text) + around)) << around << text;
        for (const auto text : broken) EXPECT_FALSE(IsValidUtf8(around + std::string(text) + around)) << around << text;
    }
}

TEST(Text, Base64BothWays) {
    // The last pair covers both signs of the alphabet, + and /.
    for (const auto& [bytes, text] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xFF", "+/8="}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    for (const char* bad : {"Zg=", "Zg", "Z===", "Zm9\n"}) EXPECT_EQ(FromBase64(bad), std::nullopt) << bad;
}
