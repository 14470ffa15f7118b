/*
 * Checks how a text is cut, sized and measured, with a font whose even letters make each expected
 * place a plain sum. Settings are changed first, then a frame is run, and only then are the drawn
 * quads or the chosen font size read. The preferred width is the exception, for it is read without
 * a frame.
 */
#include "widgets/text/custom_text.hpp"

#include "text_test.hpp"

using namespace Dorrik::CustomUI;
using platform::TextAnchor;
using platform::Vec2;

class CustomTextTest : public TextTest {
protected:
    // The base class has set the default font by the time this initializer adds the text.
    CustomTextTest() : Text(Add<CustomText>({100, 20})) { Text.UseEllipsis = true; }

    CustomText& Text;
};

TEST_F(CustomTextTest, EndsInDotsWhereItIsTooLong) {
    Text.SetText("ten letter");  // and nine quads
    RunFrames(1);
    EXPECT_EQ(Quads(Text), 9u);
    Text.SetText("abcdefghijklmnopqrst");
    // The dots fill the line up to 7 * 10 + 3 * 10 = 100, the whole width, so no alignment can
    // move it.
    for (const TextAnchor anchor : {TextAnchor::UpperLeft, TextAnchor::UpperCenter, TextAnchor::UpperRight}) {
        Text.SetAlignment(anchor);
        RunFrames(1);
        ASSERT_EQ(Quads(Text), 10u);  // seven letters and three dots
        EXPECT_EQ(Corner(Text, 0, 0), (Vec2{0, 0}));
        EXPECT_EQ(Corner(Text, 6, 2), (Vec2{70, -20}));
        EXPECT_EQ(Corner(Text, 7, 0), (Vec2{70, 0}));
        EXPECT_EQ(Corner(Text, 9, 2), (Vec2{100, -20}));
    }
    Text.Rectangle().SetSizeDelta({35, 20});
    RunFrames(1);
    EXPECT_EQ(Quads(Text), 0u);  // not even one letter beside the dots
    Text.UseEllipsis = false;
    Text.SetText("a b c");
    RunFrames(1);
    EXPECT_EQ(Quads(Text), 2u);  // a second line is below the rectangle
}

TEST_F(CustomTextTest, EndsInDotsOnACanvasOfMorePixels) {
    auto& canvas = World.Create("canvas").Add<platform::Canvas>();
    canvas.SetScaleFactor(2);
    // 50 units are 100 pixels here and a letter takes 20 of them. The dots need 60, which leaves
    // 40 for two letters.
    auto& text = Add<CustomText>({50, 20}, &canvas.Owner());
    text.UseEllipsis = true;
    text.SetText("abcdef");
    RunFrames(1);
    ASSERT_EQ(Quads(text), 5u);
    EXPECT_EQ(Corner(text, 1, 2), (Vec2{20, -20}));
    EXPECT_EQ(Corner(text, 4, 2), (Vec2{50, -20}));

    canvas.SetScaleFactor(1.03f);  // letters are painted for 21 pixels where they take 20.6
    text.SetText("abcde");
    RunFrames(1);
    EXPECT_EQ(Quads(text), 5u);
}

TEST_F(CustomTextTest, FindsOneSizeForAll) {
    Text.SetBestFit(true);
    Text.SetBestFitMinSize(10);
    Text.SetBestFitMaxSize(40);
    const auto sizeIn = [&](Vec2 room, const char* text) {
        Text.Rectangle().SetSizeDelta(room);
        Text.SetText(text);
        RunFrames(1);
        return Text.Layout().FontSize();
    };
    // Five letters at size 40 are 5 * 20 = 100 wide, just the room there is.
    EXPECT_EQ(sizeIn({100, 40}, "abcde"), 40);
    // From 25, which fits, up by ones.
    EXPECT_EQ(sizeIn({100, 28}, "ab"), 28);
    // The smallest size holds even where it is too high for the room.
    EXPECT_EQ(sizeIn({100, 8}, "ab"), 10);
    // What is measured has no markup.
    EXPECT_EQ(sizeIn({100, 40}, "<b>abcde</b>"), 40);
}

TEST_F(CustomTextTest, LimitsTheWidthThatItWants) {
    Text.LimitPreferredWidth = true;
    Text.MaxPreferredWidth = 200;
    Text.SetText("short");
    EXPECT_EQ(Text.PreferredWidth(), 50);
    // 30 letters would want 300.
    Text.SetText(std::string(30, 'a'));
    EXPECT_EQ(Text.PreferredWidth(), 200);
}
