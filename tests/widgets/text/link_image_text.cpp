/*
 * Checks a text with emoji codes and links, from its measured width to the clicks it answers.
 * Emoji are copies of a template, placed under a root object over room that the text leaves free,
 * and they are kept for later when a shorter text needs fewer. Links get one box for each line
 * they touch, and a click is matched against these boxes. Boxes and places are read after a frame,
 * whereas sizes and the vertical offset are there as soon as the text is set. The settings and
 * loaders are static, so the fixture sets them up for each test and clears them afterwards.
 */
#include "widgets/text/link_image_text.hpp"

#include "platform/ui/canvas.hpp"
#include "text_test.hpp"
#include "widgets/text/emoji_setting.hpp"
#include "widgets/text/image_text.hpp"

using namespace Dorrik::CustomUI;
using platform::Rect;
using platform::Vec2;
using testing::ElementsAre;

class LinkImageTextTest : public TextTest {
protected:
    LinkImageTextTest() {
        EmojiSetting::Current = std::make_shared<EmojiSetting>();
        EmojiSetting::Current->EmojiTexture = std::make_shared<platform::Texture>();
        // The template carries both kinds of image, and an item shows the one that its code asks
        // for.
        const auto item = World.CreateTemplate("Emoji");
        auto& parts = item->Add<TextEmojiItem>();
        parts.emoji = &World.Create("Static", item.get()).Add<CustomRawImage>();
        parts.aniEmoji = &World.Create("Animated", item.get()).Add<EmojiImageAni>();
        EmojiImageAni::FrameCountLoader = [](std::int32_t) { return 10; };
        // Each sprite bears the name it was asked by, so a test can tell which frame is shown.
        ImageText::SpriteLoader = [](const std::string& name) {
            auto sprite = std::make_shared<platform::Sprite>();
            sprite->Name = name;
            return sprite;
        };
        // Every number passes as an animated emoji here.
        LinkImageText::SetAniEmojiDel(
            item, [](std::int32_t) { return true; }, nullptr);
    }
    ~LinkImageTextTest() override {
        LinkImageText::SetAniEmojiDel(nullptr, nullptr, nullptr);
        EmojiImageAni::FrameCountLoader = nullptr;
        ImageText::SpriteLoader = nullptr;
        EmojiSetting::Current = nullptr;
    }

    // Where the emoji's middle is, from the upper left corner of the text.
    static std::vector<Vec2> Places(LinkImageText& text) {
        // Emoji are anchored to the middle of the text. In a text of 200 by 100, (-70, 40) becomes
        // (30, -10).
        const Vec2 size = text.Rectangle().Size();
        std::vector<Vec2> places;
        for (const auto& item : text.EmojiRoot().Owner().Children()) {
            const Vec2 place = static_cast<platform::UiRectangle&>(item->Transform()).AnchoredPosition();
            // -5000 marks an item that is put away, and it stays as it is so that tests can
            // recognize it.
            places.push_back(place.x == -5000 ? place : place + Vec2{size.x / 2, -size.y / 2});
        }
        return places;
    }
    static TextEmojiItem& Item(LinkImageText& text, std::size_t i) {
        return *text.EmojiRoot().Owner().Children()[i]->Get<TextEmojiItem>();
    }
};

TEST_F(LinkImageTextTest, PutsEmojiOverTheirPlaces) {
    auto& text = Add<LinkImageText>({200, 100});
    text.aniEmojiSize = 60;  // three places
    text.aniEmojiOffsetY = 3;
    text.SetText("ab/05E/07E /1234AE");
    // Two letters, two emoji of 20, a space and the animated one: 20 + 40 + 10 + 60.
    EXPECT_EQ(text.PreferredWidth(), 130);
    RunFrames(1);
    // The animated emoji begins at 70, so its middle is at 70 + 30 = 100, and its offset lifts it
    // from -10 to -7.
    EXPECT_THAT(Places(text), ElementsAre(Vec2{30, -10}, Vec2{50, -10}, Vec2{100, -7}));
    EXPECT_EQ(Item(text, 1).emoji->UvRect(), (Rect{0.4f, 0.5f, 0.2f, 0.25f}));
    EXPECT_FALSE(Item(text, 1).aniEmoji->IsActive());
    EXPECT_EQ(Item(text, 2).aniEmoji->Sprite()->Name, "Emoji_1234_01");
    // Quads 0 and 1 are the letters. The next five are two single places and the three of the
    // animated emoji, all without extent, so that nothing shows behind the pictures.
    for (std::size_t quad = 2; quad < 7; ++quad) EXPECT_EQ(Corner(text, quad, 0), Corner(text, quad, 2));

    const auto animation = Item(text, 2).aniEmoji;
    World.Frame(1);
    const std::string frame = animation->Sprite()->Name;
    text.SetColor({1, 1, 1, 0.5f});
    EXPECT_EQ(animation->Sprite()->Name, frame);  // a text that fades goes on playing

    text.SetText("/05E");
    World.Frame(1);
    // The first item is used again for the new text and the other two are put away, not destroyed.
    EXPECT_THAT(Places(text), ElementsAre(Vec2{10, -10}, Vec2{-5000, -5000}, Vec2{-5000, -5000}));
    EXPECT_EQ(animation->Sprite()->Name, frame);  // and one that is not needed stands still

    auto& copy = *World.Instantiate(text.Owner()).Get<LinkImageText>();
    EXPECT_EQ(copy.PreferredWidth(), 20);
    // The one child is the root of the emoji. The copy takes over the three items below it and
    // makes no second root.
    EXPECT_EQ(copy.Owner().Children().size(), 1u);
    EXPECT_EQ(copy.EmojiRoot().Owner().Children().size(), 3u);
}

// The offset is applied when the text is set, not when it is merely drawn anew. Otherwise a change
// of color would undo the position that a layout chose.
TEST_F(LinkImageTextTest, StaysWhereALayoutPutsIt) {
    auto& text = Add<LinkImageText>({200, 100});
    text.AnchorOffsetYWhenEmoji = 5;
    text.SetText("/05E");
    EXPECT_EQ(text.Rectangle().AnchoredPosition().y, 5);
    text.Rectangle().SetAnchoredPosition({0, -30});
    text.SetColor({1, 0, 0, 1});
    EXPECT_EQ(text.Rectangle().AnchoredPosition().y, -30);
    // Without emoji the other offset counts, which is 0 here.
    text.SetText("none");
    EXPECT_EQ(text.Rectangle().AnchoredPosition().y, 0);
}

TEST_F(LinkImageTextTest, AnAnimatedEmojiIsNotTornApart) {
    auto& text = Add<LinkImageText>({70, 100});
    text.aniEmojiSize = 60;
    text.SetText("ab/1234AE");
    RunFrames(1);
    // The letters and the emoji need 20 + 60 = 80 of 70, so all three places move to the next line
    // together.
    EXPECT_THAT(Places(text), ElementsAre(Vec2{30, -30}));  // in the middle of the second line
}

TEST_F(LinkImageTextTest, TheDotsTakeWholeEmojiAway) {
    auto& text = Add<LinkImageText>({100, 30});
    text.UseEllipsis = true;
    text.aniEmojiSize = 60;
    text.SetAlignment(platform::TextAnchor::UpperRight);
    // 10 + 20 + 60 + 30 wide, of which 70 remain beside the dots: the letter, an emoji and two thirds of the next.
    text.SetText("a/01E/1234AEbcd");
    RunFrames(1);
    // The animated emoji would keep only two of its three places, so it goes altogether.
    EXPECT_THAT(Places(text), ElementsAre(Vec2{20, -10}, Vec2{-5000, -5000}));
    // The letter, the empty place of the first emoji and three dots.
    ASSERT_EQ(Quads(text), 5u);
    // The line keeps the left end it had when it was 70 + 30 = 100 wide, although it is aligned to
    // the right and now ends at 60.
    EXPECT_EQ(Corner(text, 0, 0).x, 0);
    EXPECT_EQ(Corner(text, 2, 0).x, 30);  // right behind the emoji
}

TEST_F(LinkImageTextTest, AWrappedLinkIsClickedOnEitherLine) {
    auto& canvas = World.Create("canvas").Add<platform::Canvas>();
    auto& text = Add<LinkImageText>({80, 100}, &canvas.Owner());
    std::vector<std::string> heard;
    text.onHrefClick.Add([&](const std::string& name, const std::string& target) {
        heard.push_back(name + " " + target);
        // The handler changes the text while its click is still being handled, which must do no
        // harm to the link being reported. Each click therefore sets its message again.
        text.SetText("changed");
    });
    const auto click = [&](Vec2 point, const char* message) {
        text.SetText(message);
        RunFrames(1);
        // Points are given from the upper left corner, which is the pivot, and a click needs them
        // in the world.
        const platform::Vec3 place = text.Rectangle().ToWorld({point.x, point.y, 0});
        platform::Ui::Current().Click(text.Owner(), {{place.x, place.y}});
    };
    const char* const message = "abcd <a href=p:red>efg hi</a> j";
    text.SetText(message);
    RunFrames(1);
    // "abcd efg" fills the 80 units of the first line, so the link goes on with "hi" at the left
    // of the second. A box gives its lower left corner, then its size.
    EXPECT_THAT(text.Links()[0].boxes, ElementsAre(Rect{50, -20, 30, 20}, Rect{0, -40, 20, 20}));
    ASSERT_EQ(Quads(text), 12u);  // ten letters and two lines below them
    EXPECT_EQ(Corner(text, 11, 0), (Vec2{0, -40}));
    EXPECT_EQ(Corner(text, 11, 2), (Vec2{20, -42}));
    // Quad 11 begins at vertex 44. The line under the link has the color named after the colon in
    // href.
    EXPECT_EQ(text.DrawnMesh->Colors[44], (platform::Color32{255, 0, 0, 255}));

    text.SetText("<a href=p><size=10>a</size>b</a>");  // as high as its highest letter
    RunFrames(1);
    // The small letter is 5 wide and the other 10.
    EXPECT_THAT(text.Links()[0].boxes, ElementsAre(Rect{0, -20, 15, 20}));

    click({55, -5}, message);
    click({5, -35}, message);
    // This point lies on the first letter, so no link is heard, but the text itself is selected.
    click({5, -5}, message);  // beside it
    EXPECT_EQ(platform::Ui::Current().Selected(), &text.Owner());
    click({5, -5}, "<a href=q url=there>x</a>");
    // Without a url the handler gets the words of the link as its target, even if they are
    // wrapped.
    EXPECT_THAT(heard, ElementsAre("p efg hi", "p efg hi", "q there"));
    const platform::SceneObject* const bubble = platform::Ui::Current().Selected();
    ASSERT_EQ(bubble->Name, "bubbleRect");
    const auto& area = static_cast<platform::UiRectangle&>(bubble->Transform());
    // The selected object covers the box of the link: its middle is (5, -10) and its size 10 by
    // 20.
    EXPECT_EQ(area.AnchoredPosition(), (Vec2{5, -10}));
    EXPECT_EQ(area.Size(), (Vec2{10, 20}));
}

TEST_F(LinkImageTextTest, IsMeasuredBeforeItIsShown) {
    auto& text = Add<LinkImageText>({80, 100});
    // An inactive text gets no frame here, yet its offset and sizes must be right.
    text.Owner().SetActive(false);
    text.AnchorOffsetYWhenEmoji = 4;
    text.AnchorOffsetYWhenNoEmoji = 2;
    text.SetText("abcd /05E");
    EXPECT_EQ(text.Rectangle().AnchoredPosition().y, 4);
    // Five places of 10 and the emoji's 20.
    EXPECT_EQ(text.GetPreferredWidthWithoutCanvas(2), 70);
    // The emoji wraps to a second line, which reaches 20 above its base line and 4 below: 20 + 24
    // = 44.
    EXPECT_EQ(text.GetPreferredHeightOnWidth(60), 44);  // the emoji stands on the base line of the second one
    EXPECT_EQ(text.GetPreferredHeightOnWidthWithoutCanvas(60, 2), 44);
    text.SetText("abcd");
    EXPECT_EQ(text.Rectangle().AnchoredPosition().y, 2);
}

TEST_F(LinkImageTextTest, TellsWhatATextIs) {
    // Spaces don't count, but a letter or an animated emoji makes the answer false.
    EXPECT_TRUE(LinkImageText::IsPureEmojiText(" /05E/06E "));
    EXPECT_FALSE(LinkImageText::IsPureEmojiText("/05E a"));
    EXPECT_FALSE(LinkImageText::IsPureEmojiText("/1234AE"));
    EXPECT_TRUE(LinkImageText::IsLinkText("see <a href=x>y</a>"));
    EXPECT_FALSE(LinkImageText::IsLinkText("see <a href=x>y"));
    // The function turns the text into what is searched for links. If it returns nothing, there is
    // no link.
    EXPECT_TRUE(LinkImageText::IsLinkText("[y]", [](const std::string&) { return "<a href=x>y</a>"; }));
    EXPECT_FALSE(LinkImageText::IsLinkText("[y]", [](const std::string&) { return std::nullopt; }));
}
