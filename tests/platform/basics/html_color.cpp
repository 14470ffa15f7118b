/*
 * Checks which texts are read as colours, by digits after a # or by name in either case, and which
 * give none.
 */
#include "platform/basics/html_color.hpp"

#include <gtest/gtest.h>

namespace platform {

TEST(HtmlColor, IsReadFromDigitsAndNames) {
    const Color orange{1, 136 / 255.f, 0, 1};
    // Each short digit counts twice: F80 is FF8800, so 8 becomes 0x88 = 136, and C becomes 0xCC =
    // 204.
    EXPECT_EQ(ParseHtmlColor("#F80"), orange);
    EXPECT_EQ(ParseHtmlColor("#ff8800"), orange);
    EXPECT_EQ(ParseHtmlColor("#F80C"), (Color{1, 136 / 255.f, 0, 204 / 255.f}));
    EXPECT_EQ(ParseHtmlColor("#FF880000"), (Color{1, 136 / 255.f, 0, 0}));
    EXPECT_EQ(ParseHtmlColor("Lime"), (Color{0, 1, 0, 1}));
    EXPECT_EQ(ParseHtmlColor("blue"), (Color{0, 0, 1, 1}));
}

TEST(HtmlColor, IsNoneForOtherTexts) {
    for (const char* text :
         {"", "#", "F80", "#F8", "#F8800", "#FF88000", "#FF8800CC0", "#GG0000", "#-F80", "#F80 ", "blu", "blue "})
        EXPECT_FALSE(ParseHtmlColor(text)) << text;
}

}  // namespace platform
