/*
 * Checks an image that plays the frames of a numbered emoji in a loop. Setting the number shows
 * the first frame at once, and the world's frames then move it on. How many frames there are and
 * what they look like comes from two static loaders, which the fixture sets and clears.
 */
#include "widgets/text/text_emoji_item.hpp"

#include "support/game_test.hpp"
#include "widgets/text/image_text.hpp"

using namespace Dorrik::CustomUI;

class EmojiImageAniTest : public GameTest {
protected:
    EmojiImageAniTest() {
        ImageText::SpriteLoader = [](const std::string& name) {
            auto sprite = std::make_shared<platform::Sprite>();
            sprite->Name = name;
            return sprite;
        };
        // Emoji 7 has a single frame and so nothing to play.
        EmojiImageAni::FrameCountLoader = [](std::int32_t id) { return id == 7 ? 1 : 12; };
    }
    ~EmojiImageAniTest() override {
        ImageText::SpriteLoader = nullptr;
        EmojiImageAni::FrameCountLoader = nullptr;
    }

    // It is made before the constructor's body sets the loaders, so it may need them only once it
    // gets a number.
    EmojiImageAni& Image = World.Create("emoji").Add<EmojiImageAni>();
    const std::string& Shown() { return Image.Sprite()->Name; }
};

TEST_F(EmojiImageAniTest, ShowsItsFramesAgainAndAgain) {
    // The animation runs on real time, even while the game's time stands still.
    World.Clock.TimeScale = 0;
    ASSERT_TRUE(Image.SetAniEmojiId(1234));
    EXPECT_EQ(Shown(), "Emoji_1234_01");
    World.Frame(0.1);
    World.Frame(0.15 + 1.1);  // half of its 2.2 seconds, from the frame after it began
    const std::string middle = Shown();
    EXPECT_THAT(middle, testing::AnyOf("Emoji_1234_06", "Emoji_1234_07"));
    EXPECT_TRUE(Image.SetAniEmojiId(1234));
    EXPECT_EQ(Shown(), middle);  // not from the start again
    // That makes 2.05 of 2.2 seconds, and the next step goes past the end to 2.25.
    World.Frame(0.95);
    EXPECT_EQ(Shown(), "Emoji_1234_12");
    World.Frame(0.2);
    EXPECT_THAT(Shown(), testing::AnyOf("Emoji_1234_01", "Emoji_1234_02"));

    // 0 is no emoji.
    EXPECT_FALSE(Image.SetAniEmojiId(0));
    EXPECT_TRUE(Image.SetAniEmojiId(7));
    World.Frame(1);
    EXPECT_EQ(Shown(), "Emoji_7_01");
}

TEST_F(EmojiImageAniTest, PlaysOnWhileItsTextIsHidden) {
    Image.Owner().SetActive(false);
    Image.SetAniEmojiId(5);
    World.Frame(0.1);
    World.Frame(1.25);
    EXPECT_NE(Shown(), "Emoji_5_01");
    // Hiding the object doesn't stop the animation, but disabling the component does: it shows the
    // first frame and stays there.
    Image.SetEnabled(false);
    Image.SetAniEmojiId(5);
    World.Frame(1.25);
    EXPECT_EQ(Shown(), "Emoji_5_01");
}

TEST_F(EmojiImageAniTest, StaysEmptyWithoutPictures) {
    ImageText::SpriteLoader = nullptr;
    EmojiImageAni::FrameCountLoader = nullptr;
    // The number is accepted even though there is nothing to draw.
    EXPECT_TRUE(Image.SetAniEmojiId(5));
    RunFrames(1);
    EXPECT_TRUE(Image.DrawnMesh->Vertices.empty());
}
