/*
 * Checks ReadChatMarkup, which turns links into coloured text and emoji codes into quad tags in
 * one reading. Besides the output it gives the positions of links and emoji, counted in drawn
 * quads rather than characters: tags and white space don't count. Markup that isn't valid has to
 * come out unchanged.
 */
#include "widgets/text/chat_markup.hpp"

#include <gmock/gmock.h>

#include "platform/basics/text.hpp"

using namespace Dorrik::CustomUI;

namespace {

// An animated emoji needs 150 / 30 = 5 static ones for its width. Id 9 is missing on purpose.
ChatMarkupSettings AllEmoji() {
    ChatMarkupSettings settings;
    settings.EmojiSize = 30;
    settings.AniEmojiSize = 150;
    settings.HasStaticEmoji = true;
    settings.MaxEmojiIndex = 17;
    settings.HasAniEmoji = [](std::int32_t id) { return id != 9; };
    return settings;
}

std::string Output(std::string_view text, const ChatMarkupSettings& settings = AllEmoji()) {
    return platform::ToUtf8(ReadChatMarkup(text, settings).Output);
}

}  // namespace

TEST(ChatMarkupTest, LinksBecomeColouredText) {
    const auto read = ReadChatMarkup("Hello <a href=p1>Tom</a>!\t<a href=p2:#FF0000 url=a b>a\nb</a>", AllEmoji());
    EXPECT_EQ(platform::ToUtf8(read.Output), "Hello <color=blue>Tom</color>!\t<color=#FF0000>a\nb</color>");
    ASSERT_EQ(read.Links.size(), 2u);
    const HrefInfo &tom = read.Links[0], &other = read.Links[1];
    // "Hello" has the quads 0 to 4 and the space none, so "Tom" starts at 5; the end is exclusive.
    EXPECT_EQ(tom.startIndex, 5);
    EXPECT_EQ(tom.endIndex, 8);
    EXPECT_EQ(tom.name, "p1");
    EXPECT_EQ(tom.text, "Tom");
    EXPECT_EQ(tom.url, "");
    // Neither the tab nor the line break in the link has a quad.
    EXPECT_EQ(other.startIndex, 9);
    EXPECT_EQ(other.endIndex, 11);
    EXPECT_EQ(other.name, "p2");
    EXPECT_EQ(other.color, "#FF0000");
    EXPECT_EQ(other.url, "a b");
}

TEST(ChatMarkupTest, EmojiKeepTheirPlace) {
    const auto read = ReadChatMarkup("Hi/05E <b>/1234AE</b>/99E", AllEmoji());
    const std::string quad = "<quad size=30 />";
    EXPECT_EQ(platform::ToUtf8(read.Output), "Hi" + quad + " <b>" + quad + quad + quad + quad + quad + "</b>" + quad);
    // For translation each emoji becomes a single space, whatever its width.
    EXPECT_EQ(platform::ToUtf8(read.ForTranslation), "Hi  <b> </b> ");
    ASSERT_EQ(read.Emoji.size(), 3u);
    EXPECT_EQ(read.Emoji[0].Id, 5);
    EXPECT_EQ(read.Emoji[0].FirstQuad, 2);
    EXPECT_TRUE(read.Emoji[1].IsAnimated);
    EXPECT_EQ(read.Emoji[1].Id, 1234);
    EXPECT_EQ(read.Emoji[1].FirstQuad, 3);
    EXPECT_EQ(read.Emoji[1].Quads, 5);
    EXPECT_EQ(read.Emoji[2].Id, 17);  // the last one there is
    // The animated emoji starts at 3 and takes five quads, so the next one is at 8.
    EXPECT_EQ(read.Emoji[2].FirstQuad, 8);
    // A range of characters in the output: "Hi", a quad tag of 16, a space and "<b>" make 22, and
    // five tags add 80. The single quads need no range.
    EXPECT_THAT(read.Together, testing::ElementsAre(platform::TextRange{22, 102}));
}

TEST(ChatMarkupTest, WhatIsNoMarkupStaysText) {
    // Among these are links with a part missing or misspelt, codes with too few digits, id 0, and
    // id 9, which the settings deny.
    for (const char* text : {"<a href=x>no end", "<a href=>x</a>", "<a href=x uri=y>x</a>", "<ahref=x>x</a>", "<a href=x url=y",
                             "/5E", "/123AE", "/0000AE", "/0009AE", "/", "<"})
        EXPECT_EQ(Output(text), text);
    EXPECT_EQ(Output("/05E/0005AE", {}), "/05E/0005AE");  // before the game has any
}

TEST(ChatMarkupTest, TagsHideNothing) {
    // "<3" opens no tag that could swallow the link behind it, and an unknown colour name falls
    // back to blue.
    EXPECT_EQ(Output("<3 <b><a href=x:nocolour>T</a></b>"), "<3 <b><color=blue>T</color></b>");
    EXPECT_EQ(Output("<a href=x:#FF000000>T</a>"), "<color=blue>T</color>");  // it would not be seen
}
