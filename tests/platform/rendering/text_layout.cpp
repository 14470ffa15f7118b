/*
 * Checks how text becomes lines, cursors and textured quads, and how a font paints letters into a
 * texture. The layout tests change Settings, call Layout.Update and read the results back from
 * Layout; most use a font with even letters, so that expected positions can be worked out by hand.
 * One test measures and lays out with a real font, where rounding matters. The font tests compare
 * pixels: they cut a letter out of a shared texture and expect the same picture that the letter
 * has in a font of its own.
 */
#include "platform/rendering/text_layout.hpp"

#include <gmock/gmock.h>

#include <cmath>

#include "platform/device/files.hpp"
#include "support/even_font.hpp"
#include "support/near.hpp"

using namespace platform;
using testing::Each;
using testing::ElementsAre;

namespace {

// Letters are 10 wide and 20 high, 4 of it below the base line. The rectangle is 100 x 60 with its pivot in the upper left corner.
class TextLayoutTest : public testing::Test {
protected:
    // With the pivot in the upper left corner x grows from 0 to the right and y falls from 0 to
    // -60, which is why the expected heights are negative.
    TextLayoutTest() {
        Settings.Font = Font;
        Settings.FontSize = 20;
        Settings.Extents = {100, 60};
        Settings.Pivot = {0, 1};
    }
    // Lays the text out and cuts it where the lines begin. Begin counts UTF-16 units, so the
    // cutting is done on the converted text; a line runs up to the beginning of the next one, and
    // the last runs to the end of the text. Break characters and hanging spaces therefore show up
    // at the end of their line.
    std::vector<std::string> Lines(std::string_view text) {
        Layout.Update(text, Settings);
        const std::u16string units = ToUtf16(text);
        std::vector<std::string> lines;
        for (std::size_t i = 0; i < Layout.Lines().size(); ++i) {
            const auto begin = std::size_t(Layout.Lines()[i].Begin);
            const auto end = i + 1 < Layout.Lines().size() ? std::size_t(Layout.Lines()[i + 1].Begin) : units.size();
            lines.push_back(ToUtf8(units.substr(begin, end - begin)));
        }
        return lines;
    }
    // Lower left corner and size.
    Rect Quad(std::size_t index) const {
        // Four vertices make a quad, in the order upper left, upper right, lower right, lower
        // left. Two opposite corners give the rectangle, and the other two are checked against
        // them. at() throws when the quad doesn't exist, so the plain indexing below stays in
        // range.
        const Vec3 upperLeft = Layout.Vertices().at(index * 4).Position,
                   lowerRight = Layout.Vertices().at(index * 4 + 2).Position;
        EXPECT_EQ(Layout.Vertices()[index * 4 + 1].Position, (Vec3{lowerRight.x, upperLeft.y, 0}));
        EXPECT_EQ(Layout.Vertices()[index * 4 + 3].Position, (Vec3{upperLeft.x, lowerRight.y, 0}));
        return {upperLeft.x, lowerRight.y, lowerRight.x - upperLeft.x, upperLeft.y - lowerRight.y};
    }
    std::size_t QuadCount() const { return Layout.Vertices().size() / 4; }

    std::shared_ptr<EvenFont> Font = std::make_shared<EvenFont>();
    TextSettings Settings;
    TextLayout Layout;
};

}  // namespace

TEST_F(TextLayoutTest, PlacesLettersLinesAndCursors) {
    ASSERT_TRUE(Layout.Update("a b\nc", Settings));
    ASSERT_EQ(QuadCount(), 3u);
    EXPECT_EQ(Quad(0), (Rect{0, -20, 10, 20}));
    EXPECT_EQ(Quad(1), (Rect{20, -20, 10, 20}));
    EXPECT_EQ(Quad(2), (Rect{0, -40, 10, 20}));
    EXPECT_THAT(Layout.LineOfQuad(), ElementsAre(0, 0, 1));
    // One entry for each UTF-16 unit and one for the end. The space and the line break have no
    // quad, so the count stays the same after them.
    EXPECT_THAT(Layout.QuadsBefore(), ElementsAre(0, 1, 1, 2, 2, 3));
    ASSERT_EQ(Layout.Lines().size(), 2u);
    EXPECT_EQ(Layout.Lines()[1].Begin, 4);
    EXPECT_EQ(Layout.Lines()[1].Top, -20);
    EXPECT_EQ(Layout.Lines()[1].Height, 20);
    std::vector<Vec3> cursors;
    for (const TextCursor& cursor : Layout.Cursors()) cursors.push_back({cursor.Position.x, cursor.Position.y, cursor.Advance});
    // x, y and advance of the cursor before each unit, and of one behind the text. The line break
    // is at 30 and has no advance; the c begins again at 0, one line of 20 lower.
    EXPECT_THAT(cursors, ElementsAre(Vec3{0, 0, 10}, Vec3{10, 0, 10}, Vec3{20, 0, 10}, Vec3{30, 0, 0}, Vec3{0, -20, 10},
                                     Vec3{10, -20, 0}));
    EXPECT_EQ(Layout.LineOf(3), 0);
    EXPECT_EQ(Layout.LineOf(5), 1);
    EXPECT_EQ(Layout.VisibleUnits(), 5);
}

TEST_F(TextLayoutTest, AnEmptyTextHasALineForTheCaret) {
    // A text that is empty or ends in a line break still needs a last line with the full height,
    // or a caret there would have no size and no place.
    for (const char* text : {"", "a\n"}) {
        ASSERT_TRUE(Layout.Update(text, Settings));
        EXPECT_EQ(Layout.Lines().back().Height, 20) << text;
        EXPECT_EQ(Layout.Cursors().back().Position, (Vec2{0, text[0] ? -20.0f : 0.0f})) << text;
    }
    // The layout before this one had a letter, so this also checks that old vertices are dropped
    // when there is no font.
    Settings.Font = nullptr;
    EXPECT_FALSE(Layout.Update("a", Settings));
    EXPECT_TRUE(Layout.Vertices().empty());
}

TEST_F(TextLayoutTest, BreaksLinesWhereReadersExpectIt) {
    // Ten letters fill the width of 100. "one two three" has 13, so it breaks after the last space
    // that leaves the first line short enough.
    EXPECT_THAT(Lines("one two three"), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines("0123456789 ab"), ElementsAre("0123456789 ", "ab"));  // the space hangs over the edge
    // A word that is longer than a line first moves to a line of its own and is then cut after ten
    // letters.
    EXPECT_THAT(Lines("a 0123456789012"), ElementsAre("a ", "0123456789", "012"));
    EXPECT_THAT(Lines("abcdefgh中文"), ElementsAre("abcdefgh中文"));
    // Chinese text may break between two letters without a space, even right behind Latin ones.
    EXPECT_THAT(Lines("abcdefghi中文"), ElementsAre("abcdefghi中", "文"));
    // The comma may not begin a line. Ten letters would fit, but the tenth moves down to go along
    // with it.
    EXPECT_THAT(Lines("一二三四五六七八九十，"), ElementsAre("一二三四五六七八九", "十，"));
    EXPECT_THAT(Lines("一二三四五六七八九十!"), ElementsAre("一二三四五六七八九", "十!"));
    // An opening bracket may not end a line, so it moves down to the letter it belongs to,
    // although it would fit as the tenth.
    EXPECT_THAT(Lines("一二三四五六七八九（十"), ElementsAre("一二三四五六七八九", "（十"));
    EXPECT_THAT(Lines("一二三四五六七八九(十"), ElementsAre("一二三四五六七八九", "(十"));
    EXPECT_THAT(Lines("一二三四五六七八“九”十"), ElementsAre("一二三四五六七八", "“九”十"));
    EXPECT_THAT(Lines("一二三四五六七八, 九十"), ElementsAre("一二三四五六七八, ", "九十"));
    EXPECT_THAT(Lines("Attack now !"), ElementsAre("Attack ", "now !"));
    EXPECT_THAT(Lines("0123456789!"), ElementsAre("012345678", "9!"));
    EXPECT_THAT(Lines("!!!!!!!!!!!!"), ElementsAre("!!!!!!!!!!", "!!"));  // there is no better place
    // A combining mark stays with its letter. The mark takes up room in this font, so the e, which
    // would fit alone, moves down with it.
    EXPECT_THAT(Lines("012345678e\u0301"), ElementsAre("012345678", "e\u0301"));
    EXPECT_THAT(Lines("一二三四五六七八e\u0301\u0302"), ElementsAre("一二三四五六七八", "e\u0301\u0302"));
    // The no-break space is no place to break, so the line ends after "one" although "two" would
    // fit.
    EXPECT_THAT(Lines("one two\u00A0three"), ElementsAre("one ", "two\u00A0three"));
    // Tags have no width: eight letters fit, and the space and "ij" would make eleven. The tags
    // still count as units of their line.
    EXPECT_THAT(Lines("<b>abcdefgh</b> ij"), ElementsAre("<b>abcdefgh</b> ", "ij"));
    Settings.Horizontal = HorizontalOverflow::Overflow;
    EXPECT_THAT(Lines("one two three\n4"), ElementsAre("one two three\n", "4"));
}

TEST_F(TextLayoutTest, RangesStayTogether) {
    const std::string quad = "<quad size=20 />";  // 16 units
    // Units 8 to 40 are the two quads of 16 units. The letters take 80 and a quad 20, so the first
    // quad would just fit; as the range may not be split, both go to the second line.
    Settings.Together = {{8, 40}};
    EXPECT_THAT(Lines("abcdefgh" + quad + quad), ElementsAre("abcdefgh", quad + quad));
    Settings.Together = {};
    EXPECT_THAT(Lines("abcdefgh" + quad + quad), ElementsAre("abcdefgh" + quad, quad));
}

TEST_F(TextLayoutTest, TagsFormatOrArePlainText) {
    Settings.Horizontal = HorizontalOverflow::Overflow;
    // The numbers are the quads before each unit, with the total at the end. A tag that works adds
    // nothing, while one that is unclosed, unopened or unknown adds a quad for each of its
    // characters. A quad tag counts as one from its first unit on, and so does a letter made of
    // two UTF-16 units.
    const std::tuple<const char*, std::vector<std::int32_t>> cases[]{
        {"<b>a</b>", {0, 0, 0, 0, 1, 1, 1, 1, 1}},
        {"<b>a", {0, 1, 2, 3, 4}},
        {"a</b>", {0, 1, 2, 3, 4, 5}},
        {"<u>", {0, 1, 2, 3}},
        {"<b", {0, 1, 2}},
        {"<quad n='x' w=1/>a", {0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 2}},
        {"\U0001F600a", {0, 1, 1, 2}},
    };
    for (const auto& [text, quads] : cases) {
        EXPECT_EQ(QuadsBefore(ToUtf16(text)), quads) << text;
        Layout.Update(text, Settings);
        // QuadsBefore works without a layout, so its total has to agree with the quads that the
        // layout really makes.
        EXPECT_EQ(QuadCount(), std::size_t(quads.back())) << text;
    }
    EXPECT_EQ(QuadsBefore(u"<b><i>a</b></i>").back(), 8);  // the i was not closed inside: both its tags are text
    // A color that can't be read turns both tags into text: 15 + 1 + 8 units.
    EXPECT_EQ(QuadsBefore(u"<color=nothing>a</color>").back(), 24);
    // With false as the second argument tags aren't interpreted, and all 8 units count.
    EXPECT_EQ(QuadsBefore(u"<b>a</b>", false).back(), 8);
}

TEST_F(TextLayoutTest, SizesAndQuads) {
    Settings.Extents = {1000, 1000};
    Layout.Update("a<size=40>b<quad width=1.5 /></size><quad size=10 kind=x /><quad/>", Settings);
    ASSERT_EQ(QuadCount(), 5u);
    // A quad tag stands on the base line with its whole height, here 40, so the base line is at
    // -40. The a reaches 4 below it, to -44, and the b, twice as large, 8 below it, to -48.
    EXPECT_EQ(Quad(0), (Rect{0, -44, 10, 20}));  // the line reaches 40 above its base line
    EXPECT_EQ(Quad(1), (Rect{10, -48, 20, 40}));
    // The width is a factor of the height: 1.5 * 40 = 60, with the size taken from the surrounding
    // tag.
    EXPECT_EQ(Quad(2), (Rect{30, -40, 60, 40}));
    EXPECT_EQ(Quad(3), (Rect{90, -40, 10, 10}));
    // Vertex 8 is the first of the third quad, which shows no letter. Zero is the lower left
    // corner of the texture, which the font test PaintsItsLetters expects to be empty.
    EXPECT_EQ(Layout.Vertices()[8].Uv0, Vec4{});
    Layout.Update("<size=1000>a</size><size=200>a</size>", Settings);  // as large as it gets
    EXPECT_EQ(Quad(0).width, Quad(1).width);
    Layout.Update("<size=1000000>a</size><quad size=1e30 width=-3/><size=nan>b</size>", Settings);
    // A comparison with nan is false, so this also fails for a position that isn't a number.
    for (const UiVertex& vertex : Layout.Vertices()) EXPECT_LT(std::abs(vertex.Position.x) + std::abs(vertex.Position.y), 10000);
}

TEST_F(TextLayoutTest, HangsOnItsAnchor) {
    // The first line is 40 wide and both lines together are 40 high. In the middle of 100 x 60
    // that leaves 30 at the left and 10 above, so the first letter spans -10 to -30. At the lower
    // right 60 and 20 are left.
    const std::pair<TextAnchor, Rect> cases[]{{TextAnchor::UpperLeft, {0, -20, 10, 20}},
                                              {TextAnchor::MiddleCenter, {30, -30, 10, 20}},
                                              {TextAnchor::LowerRight, {60, -40, 10, 20}}};
    for (const auto& [anchor, first] : cases) {
        Settings.Anchor = anchor;
        Layout.Update("abcd\nef", Settings);
        EXPECT_EQ(Quad(0), first) << int(anchor);
    }
    Settings.ScaleFactor = 2;
    Settings.Pivot = {0.5f, 0.5f};
    Settings.Anchor = TextAnchor::UpperLeft;
    Layout.Update("a", Settings);
    // Positions are in scaled pixels: the rectangle is 200 x 120 about its middle, so its upper
    // left corner is {-100, 60}, and the letter of 20 x 40 reaches down to 20.
    EXPECT_EQ(Quad(0), (Rect{-100, 20, 20, 40}));
}

TEST_F(TextLayoutTest, CutsOffLinesThatDoNotFit) {
    Settings.Extents = {100, 50};
    Layout.Update("a\nb\nc", Settings);
    EXPECT_EQ(QuadCount(), 2u);
    // Two lines of 20 fit into 50, and the third is cut off. Its c isn't visible, but it keeps its
    // cursor: there are still six for five units.
    EXPECT_EQ(Layout.VisibleUnits(), 4);
    EXPECT_EQ(Layout.Cursors().size(), 6u);
    EXPECT_FALSE(Layout.Fits());
    Settings.Vertical = VerticalOverflow::Overflow;
    Layout.Update("a\nb\nc", Settings);
    EXPECT_EQ(QuadCount(), 3u);
    // Overflow shows the third line, but Fits still tells that the text is higher than its
    // rectangle.
    EXPECT_FALSE(Layout.Fits());
    Settings.LineSpacing = 1.5f;  // the space below the last line doesn't count
    Layout.Update("a\nb", Settings);
    // The second line begins at 30 and ends at 50, which just fits. With the 10 of spacing below
    // it, it would need 60.
    EXPECT_TRUE(Layout.Fits());
    EXPECT_EQ(Layout.Lines()[1].Top, -30);
    EXPECT_EQ(Layout.Lines()[1].Leading, 10);
}

TEST_F(TextLayoutTest, FindsTheLargestSizeThatFits) {
    Settings.BestFit = true;
    Settings.Horizontal = HorizontalOverflow::Overflow;
    // Letters are half as wide as the font size. Eight of them fill 100 at size 25, and two lines
    // fill 60 at size 30. "ab" would have room up to 60 but stops at the upper limit of 40; the
    // alphabet would need less than 8, stays at the lower limit of 10 and doesn't fit.
    const std::pair<const char*, int> cases[]{{"ab", 40}, {"abcdefgh", 25}, {"a\nb", 30}, {"abcdefghijklmnopqrstuvwxyz", 10}};
    for (const auto& [text, size] : cases) {
        Layout.Update(text, Settings);
        EXPECT_EQ(Layout.FontSize(), size) << text;
        EXPECT_EQ(Layout.Fits(), size > 10) << text;
    }
}

TEST_F(TextLayoutTest, MeasuresWhatATextWants) {
    Settings.Extents = {};
    // Without a width nothing is wrapped: "three four" is 100 wide, and there are two lines of 20.
    EXPECT_EQ(MeasureText(u"one two\nthree four", Settings), (Vec2{100, 40}));
    Settings.Extents = {50, 1};
    // Both lines wrap at 50, which makes four. The height of 1 doesn't limit the result, and the
    // space hanging after "three" isn't counted.
    EXPECT_EQ(MeasureText(u"one two\nthree four", Settings), (Vec2{50, 80}));
    Settings.ScaleFactor = 2;
    EXPECT_EQ(MeasureText(u"one two\nthree four", Settings), (Vec2{100, 160}));
}

TEST_F(TextLayoutTest, LaysOutAgainOnlyWhatChanged) {
    const std::string text = "a<color=#FF000080>b</color>";
    Layout.Update(text, Settings);
    // Reads the count and sets it back to zero, so the next check sees only what was drawn after
    // this.
    EXPECT_EQ(std::exchange(Font->Drawn, 0), 2);
    Layout.Update(text, Settings);
    Settings.Color = {0, 0, 1, 0.5f};
    Layout.Update(text, Settings);
    EXPECT_EQ(Font->Drawn, 0);
    EXPECT_EQ(Layout.Vertices()[0].Color, (Color32{0, 0, 255, 128}));
    // The tag replaces the color, but its opacity is multiplied by that of the settings: 128 * 0.5
    // = 64.
    EXPECT_EQ(Layout.Vertices()[4].Color, (Color32{255, 0, 0, 64}));
    // Text and settings are the same, but letters placed in the old texture are no longer valid,
    // so both have to be drawn again.
    Font->StartTexture();
    Layout.Update(text, Settings);
    EXPECT_EQ(Font->Drawn, 2);
}

TEST_F(TextLayoutTest, LettersStandWholePixelsApart) {
    Settings.FontSize = 24;
    Settings.ScaleFactor = 1.03f;  // 24.72 pixels, painted as 25
    Settings.Anchor = TextAnchor::MiddleCenter;
    Layout.Update("<quad width=1.1 />one\ntwo", Settings);
    // Centering may put the whole text at a fraction of a pixel, so only distances from the first
    // quad are whole. The quad tag is about 27.19 wide and would push the letters behind it off
    // the grid if nothing were rounded.
    const Vec3 first = Layout.Vertices()[0].Position;
    for (std::size_t quad = 1; quad < QuadCount(); ++quad) {
        const Vec3 way = Layout.Vertices()[quad * 4].Position - first;
        EXPECT_EQ(way.x, std::round(way.x)) << quad;
        EXPECT_EQ(way.y, std::round(way.y)) << quad;
    }
    // Cursor 22 is before the t: the tag has 18 units, "one" and the line break 4. Three letters
    // advance by half of 24.72 each.
    EXPECT_FLOAT_EQ(Layout.Cursors().back().Position.x - Layout.Cursors()[22].Position.x, 3 * 12.36f);  // nothing else is rounded
}

TEST_F(TextLayoutTest, FitsAtEveryScaleWhereItFitsAtOne) {
    Settings.Font = OpenFont(ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    const std::u16string text = u"Attack at <b>dawn</b>, <size=13>commander</size>!";
    for (const int size : {11, 20, 33}) {
        Settings.FontSize = size;
        Settings.ScaleFactor = 1;
        // Measured without limits and at scale 1; the result then has to hold the text at each
        // scale tried below, where rounding to pixels must not make it wrap or overflow.
        Settings.Extents = {};
        Settings.Extents = MeasureText(text, Settings);
        for (Settings.ScaleFactor = 0.3f; Settings.ScaleFactor < 4; Settings.ScaleFactor += 0.013f) {
            Layout.Update(text, Settings);
            EXPECT_TRUE(Layout.Fits()) << size << " at " << Settings.ScaleFactor;
            EXPECT_EQ(Layout.Lines().size(), 1u) << size << " at " << Settings.ScaleFactor;
        }
    }

    std::u16string rules;
    // Over 300 lines even a small rounding error in the height of a line adds up.
    for (int i = 0; i < 300; ++i) rules += u"Whoever deserts the legion loses all honour of the season.\n";
    Settings.ScaleFactor = 1;
    Settings.Extents = {};
    Settings.Extents = MeasureText(rules, Settings);
    for (Settings.ScaleFactor = 0.3f; Settings.ScaleFactor < 4; Settings.ScaleFactor += 0.4f) {
        Layout.Update(rules, Settings);
        EXPECT_TRUE(Layout.Fits()) << "rules at " << Settings.ScaleFactor;
    }
}

namespace {

class FontTest : public testing::Test {
protected:
    std::shared_ptr<Font> Open(int textureSize, int largestTexture) const { return OpenFont(File, textureSize, largestTexture); }
    static std::vector<FontLetter> Letters(std::u32string_view text, int pixels = 32) {
        std::vector<FontLetter> letters;
        for (const char32_t letter : text) letters.push_back({letter, pixels, FontStyle::Normal});
        return letters;
    }
    // What the texture shows there.
    static std::vector<std::uint8_t> Picture(const Glyph& glyph, const Texture& texture) {
        const auto pixels = [&](float share) { return std::size_t(std::lround(share * float(texture.Width))); };
        const std::size_t side = pixels(1);
        std::vector<std::uint8_t> picture;
        for (std::size_t row = side - pixels(glyph.Uv.y + glyph.Uv.height); row < side - pixels(glyph.Uv.y); ++row)
            for (std::size_t column = pixels(glyph.Uv.x); column < pixels(glyph.Uv.x + glyph.Uv.width); ++column)
                picture.push_back(texture.Opacity[row * side + column]);
        return picture;
    }
    // The picture to compare with: a new font is opened each time, so no other letter shares the
    // texture.
    std::vector<std::uint8_t> Alone(char32_t letter) const {
        const auto font = Open(64, 64);
        return Picture(font->Find(Letters({&letter, 1}))[0], *font->Texture());
    }

    const std::string File = ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
};

}  // namespace

TEST_F(FontTest, PaintsItsLetters) {
    const auto font = Open(128, 128);
    ASSERT_TRUE(font);
    EXPECT_FALSE(OpenFont("no font"));
    EXPECT_TRUE(font->Has('A'));
    EXPECT_FALSE(font->Has(U'中'));
    // The advance isn't rounded to whole pixels: this is about 22.23.
    EXPECT_FLOAT_EQ(font->Advance('A', 32.5f, FontStyle::Normal), 32.5f * 1401 / 2048);

    // Its stem is painted: the middle of the letter, a quarter of its height up, is the bar of the A.
    const Glyph glyph = font->Find(Letters(U"A"))[0];
    const Texture& texture = *font->Texture();
    EXPECT_NEAR(glyph.Box.height, 32 * 1493 / 2048.0f, 1);
    const auto column = std::size_t((glyph.Uv.x + glyph.Uv.width / 2) * 128);
    int painted = 0;
    for (std::size_t row = 0; row < 128; ++row) painted += texture.Opacity[row * 128 + column] > 128;
    EXPECT_GE(painted, 3);
    EXPECT_EQ(texture.Opacity[127 * 128], 0);

    const std::uint32_t revision = texture.Revision;
    font->Find(Letters(U"A"));
    // A letter that is already painted leaves the revision alone; the new B must raise it, which
    // tells users of the texture that its content changed.
    EXPECT_EQ(texture.Revision, revision);
    font->Find(Letters(U"AB"));
    EXPECT_GT(texture.Revision, revision);
}

TEST_F(FontTest, TheLettersOfATextShareATexture) {
    // The cases run on one font, so their order matters: the texture doubles when a text needs
    // more room and doesn't shrink again, which is why the same twelve letters get 128 first and
    // 256 at the end.
    const auto font = Open(64, 256);
    const std::pair<std::u32string_view, int> cases[]{{U"AB", 64},
                                                      {U"BCDEFGH", 128},
                                                      {U"ABCDEFGHIJKL", 128},
                                                      {U"KLMNOPQRSTUVWXYZabcdefghijklmnopqrst", 256},
                                                      {U"ABCDEFGHIJKL", 256}};
    for (const auto& [text, size] : cases) {
        const auto glyphs = font->Find(Letters(text));
        EXPECT_EQ(font->Texture()->Width, size) << text.size();
        for (std::size_t i = 0; i < text.size(); ++i) EXPECT_EQ(Picture(glyphs[i], *font->Texture()), Alone(text[i])) << i;
    }
    // There is room for all of them by now.
    const auto texture = font->Texture();
    for (const auto& [text, size] : cases) font->Find(Letters(text));
    EXPECT_EQ(font->Texture(), texture);
}

TEST_F(FontTest, ALetterWithoutRoomIsEmptyAndNeverAnother) {
    const auto font = Open(64, 64);
    const std::u32string_view text = U"ABCDEFGHIJKLMNOP";
    // The texture may not grow here. Letters that find no room come back with a box of no width,
    // and those that have one must show their own picture.
    const auto glyphs = font->Find(Letters(text));
    std::size_t shown = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (glyphs[i].Box.width == 0) continue;
        ++shown;
        EXPECT_EQ(Picture(glyphs[i], *font->Texture()), Alone(text[i])) << i;
    }
    EXPECT_GE(shown, 4u);
    EXPECT_LT(shown, text.size());
    // A letter of 200 pixels can't fit into a texture of 64 at all.
    EXPECT_EQ(font->Find(Letters(U"A", 200))[0].Box, Rect());
    EXPECT_EQ(Picture(font->Find(Letters(U"P"))[0], *font->Texture()), Alone('P'));  // there is room for it alone
}
