/*
 * Tests the ranges of float, int and long, and the pair of angles: how they are read and written,
 * how they place a value and how they draw random numbers. The constructors keep Min from
 * exceeding Max by lowering Min, so several odd texts end as equal ends. Malformed text mostly
 * gives zeros, but some shapes throw. The random draws are seeded so that a run can be repeated.
 */
#include "core/values/thresholds.hpp"

#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "platform/basics/errors.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

TEST(Threshold, ReadsItsText) {
    struct Case {
        std::string_view Text, Separator;
        float Min, Max;
    };
    // Matching outer brackets are removed; a lone one spoils the number it touches. An unreadable
    // number counts as 0, so "5,a" is first 5 and 0, and then Min drops to 0. With a separator
    // other than the comma, commas may group digits.
    for (const auto& [text, separator, min, max] : {Case{"(1.5,2.5)", ",", 1.5f, 2.5f},
                                                    {"1.5,2.5", ",", 1.5f, 2.5f},
                                                    {"((1.5,2.5))", ",", 1.5f, 2.5f},
                                                    {"(1.5,2.5", ",", 0, 2.5f},
                                                    {"1,2,3", ",", 0, 0},
                                                    {"a,5", ",", 0, 5},
                                                    {"5,a", ",", 0, 0},
                                                    {"1.5;2.5", ";", 1.5f, 2.5f},
                                                    {"1,000~ 2e3", "~", 1000, 2000},
                                                    {"()", ",", 0, 0},
                                                    {"(", ",", 0, 0},
                                                    {"3,1", ",", 1, 1}}) {
        const Threshold read(text, separator);
        EXPECT_EQ(read.Min, min) << text;
        EXPECT_EQ(read.Max, max) << text;
    }
    // An empty text throws, whereas "()" gives a range of zeros.
    EXPECT_THROW(Threshold("", ","), platform::IndexOutOfRangeError);

    EXPECT_EQ(IntThreshold("1,5", ","), IntThreshold(1, 5));
    EXPECT_EQ(IntThreshold(" -3 ;+7", ";"), IntThreshold(-3, 7));
    EXPECT_EQ(IntThreshold("1,2,3", ","), IntThreshold(0, 0));
    // The integer ranges do not strip brackets, so both parts are unreadable.
    EXPECT_EQ(IntThreshold("(1,5)", ","), IntThreshold(0, 0));
    // -1.5 is no whole number and 3000000000 exceeds an int, so each part becomes 0; the long
    // range below accepts the latter.
    EXPECT_EQ(IntThreshold("-1.5,3000000000", ","), IntThreshold(0, 0));
    EXPECT_EQ(LongThreshold("1,3000000000", ","), LongThreshold(1, 3'000'000'000));
    // Too few parts throw, while too many give zeros.
    EXPECT_THROW(IntThreshold("7", ","), platform::IndexOutOfRangeError);
}

TEST(Threshold, WritesItsText) {
    EXPECT_EQ(Threshold(1, 2.5f).ToString(), "(1.0000,2.5000)");
    // Placeholder 0 is Min and 1 is Max, and each may carry its own number format.
    EXPECT_EQ(Threshold(1, 2.5f).ToString("{1} to {0:F1}"), "2.5 to 1.0");
    EXPECT_EQ(IntThreshold(-3, 7).ToString(), "(-3,7)");
    EXPECT_EQ(LongThreshold(-3, 7'000'000'000).ToString(), "(-3,7000000000)");
}

TEST(Threshold, NeverHasMinAboveMax) {
    // The ends are not swapped: Min is lowered to Max, so 3 is lost.
    EXPECT_EQ(Threshold(3, 1), Threshold(1, 1));
    EXPECT_EQ(Threshold(platform::Vec2{3, 1}), Threshold(1, 1));
    EXPECT_EQ(IntThreshold(5, -2), IntThreshold(-2, -2));
}

TEST(Threshold, TellsWhereAValueIs) {
    const Threshold range(2, 4);
    for (const float inside : {2.0f, 3.0f, 4.0f}) EXPECT_TRUE(range.InRange(inside));
    for (const float outside : {1.9f, 4.1f, NAN}) EXPECT_FALSE(range.InRange(outside));
    EXPECT_EQ(range.Clamp(1), 2);
    EXPECT_EQ(range.Clamp(5), 4);
    EXPECT_EQ(range.Clamp(3), 3);
    // A value that is not a number comes out as Min.
    EXPECT_EQ(range.Clamp(NAN), 2);
    Threshold stored;
    // Writing the fields directly skips the ordering done by the constructor. Clamp compares with
    // Min first, so 3 becomes 5 although Max is 1.
    stored.Min = 5, stored.Max = 1;
    EXPECT_EQ(stored.Clamp(3), 5);
    // Progress may leave 0 to 1, here (5 - 2) / (4 - 2) = 1.5; Progress01 limits it.
    EXPECT_EQ(range.Progress(5), 1.5f);
    EXPECT_EQ(range.Progress01(5), 1);
    EXPECT_EQ(range.Progress01(1), 0);
    EXPECT_EQ(range.Progress01(2.5f), 0.25f);
    // With no width the division is 0 / 0: Progress01 answers 1 and Progress gives no number.
    EXPECT_EQ(Threshold(3, 3).Progress01(3), 1);
    EXPECT_TRUE(std::isnan(Threshold(3, 3).Progress(3)));

    // The division is done in floating point; whole numbers would give 0.
    EXPECT_EQ(IntThreshold(0, 4).Progress(1), 0.25f);
    // The width of the whole range wraps to -1.
    EXPECT_EQ(IntThreshold(INT32_MIN, INT32_MAX).Progress(0), -2147483648.0f);
    EXPECT_EQ(LongThreshold(0, 4'000'000'000).Progress01(1e9f), 0.25f);
}

TEST(Threshold, DrawsFromTheRange) {
    platform::Random::Seed(1);
    EXPECT_EQ(IntThreshold(4, 4).Random(), 4);
    std::set<std::int32_t> drawn;
    // For whole numbers the upper end is excluded, so 2 is never drawn, except that equal ends, as
    // above, return that value.
    for (int i = 0; i < 100; ++i) drawn.insert(IntThreshold(0, 2).Random());
    EXPECT_EQ(drawn, (std::set{0, 1}));

    // Both start outside the range on the wrong side, so the first draw replaces them.
    float least = 9, most = -9;
    for (int i = 0; i < 1000; ++i) {
        const float number = Threshold(-1, 3).Random();
        least = std::min(least, number), most = std::max(most, number);
    }
    EXPECT_GE(least, -1);
    EXPECT_LT(least, -0.9f);
    EXPECT_LE(most, 3);
    EXPECT_GT(most, 2.9f);
}

TEST(AngleThreshold, HoldsAnglesNearBothDirections) {
    struct Case {
        float One, Other, Angle;
        bool Inside;
    };
    // An angle is inside when its distance to each end, the short way round, is at most the
    // distance between the ends. For 0 and 120, the angle 240 is 120 from both and inside, while
    // 180 is 180 from 0 and outside.
    for (const auto& [one, other, angle, inside] : {Case{350, 10, 0, true},
                                                    {350, 10, 355, true},
                                                    {350, 10, 180, false},
                                                    {350, 10, 20.5f, false},
                                                    {10, 350, -5, true},
                                                    {0, 120, 60, true},
                                                    {0, 120, 240, true},
                                                    {0, 120, 180, false},
                                                    {0, 180, 271, true},
                                                    {0, -180, 90, true},
                                                    {30, 30, 390, true},
                                                    {30, 30, 31, false}})
        EXPECT_EQ(AngleThreshold(one, other).InRange(angle), inside) << one << " " << other << " " << angle;
}

}  // namespace Dorrik
