/*
 * Checks a text that keeps room in its line for sprite tags and shows the pictures in child
 * objects named Icon_0, Icon_1 and so on. Setting the text already asks the loader for sprites,
 * while the places are read after a frame. The loader is shared by all such texts, so the fixture
 * sets it and takes it away again.
 */
#include "widgets/text/image_text.hpp"

#include "text_test.hpp"

using namespace Dorrik::CustomUI;
using platform::Vec2;

class ImageTextTest : public TextTest {
protected:
    ImageTextTest() {
        auto texture = std::make_shared<platform::Texture>();
        texture->Width = 40, texture->Height = 20;
        ImageText::SpriteLoader = [this, sprite = platform::Sprite::Of(texture)](const std::string& name) {
            Asked += name + " ";
            return name == "none" ? nullptr : sprite;
        };
    }
    // The loader holds a pointer to this fixture and must not outlive it.
    ~ImageTextTest() override { ImageText::SpriteLoader = nullptr; }

    static const platform::UiRectangle& Place(const ImageText& text, const char* name) {
        return static_cast<platform::UiRectangle&>(text.Owner().FindChild(name)->Transform());
    }

    std::string Asked;
};

TEST_F(ImageTextTest, PutsPicturesIntoItsLine) {
    auto& text = Add<ImageText>({300, 40});
    text.SetRichText(false);
    text.SetText("P: <sprite name=gold /> 100 <sprite name=gold />");
    RunFrames(1);
    // Two tags of one name ask for the sprite once.
    EXPECT_EQ(Asked, "gold ");
    // "P: " is 30 wide. The picture's place is 20 high, 30 wide, and stands on the base line, 4 above the lower end of the line.
    EXPECT_EQ(Place(text, "Icon_0").AnchoredPosition(), (Vec2{45, -15}));
    // The picture keeps the 2 to 1 shape of its texture: 30 wide makes it 15 high.
    EXPECT_EQ(Place(text, "Icon_0").SizeDelta(), (Vec2{30, 15}));
    // " 100 " is 50 wide.
    EXPECT_EQ(Place(text, "Icon_1").AnchoredPosition(), (Vec2{125, -15}));
    // Spaces have no quads, so the third quad is the picture's place. It is drawn without any
    // extent.
    EXPECT_EQ(Corner(text, 2, 0), Corner(text, 2, 2));
    EXPECT_EQ(text.Owner().FindChild("Icon_0")->Get<CustomImage>()->DrawnMesh->Bounds.Size, (platform::Vec3{30, 15, 0}));
    EXPECT_EQ(text.PreferredWidth(), 140);
}

TEST_F(ImageTextTest, UsesItsPicturesAgain) {
    auto& text = Add<ImageText>({300, 40});
    text.SetText("<sprite name=a /><sprite name=b /><sprite name=c />");
    // Only "none" and "d" count as names here. The first has no sprite and hides its child, the
    // second takes Icon_1, and Icon_2 is left over.
    text.SetText("<sprite name=none /> <sprite name=unclosed <sprite name=d /> <sprite name= />");
    RunFrames(1);
    const auto isShown = [&](const char* name) { return text.Owner().FindChild(name)->Get<CustomImage>()->IsActive(); };
    EXPECT_FALSE(isShown("Icon_0"));
    EXPECT_TRUE(isShown("Icon_1"));
    EXPECT_FALSE(isShown("Icon_2"));
    EXPECT_EQ(Asked, "a b c none d ");
    // A copy has pictures of its own, and no second set.
    auto& copy = *World.Instantiate(text.Owner()).Get<ImageText>();
    EXPECT_EQ(copy.PreferredWidth(), text.PreferredWidth());
    RunFrames(1);
    EXPECT_EQ(copy.Owner().Children().size(), 3u);
}
