/*
 * Binds picture names to images and raw images and checks which picture appears and what size the
 * rectangle takes. The fixture replaces the static loaders with lookups in its own sprites and one
 * texture, and its destructor resets them. A name goes from the property through a loader to the
 * widget, after which the binding computes the size from the picture, a scale and the custom size
 * settings. Synchronous sprite requests are logged in Loaded, so a test can also tell that none
 * was made.
 */
#include "ui/bindings/image_bindings.hpp"

#include <map>

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using platform::Sprite;
using platform::Texture;
using platform::Vec2;
using testing::ElementsAre;

namespace {

using Name = Property<std::string>;

class ImageBindingsTest : public ElementTest {
protected:
    // The sprite and the texture called "map" differ in size, 200 by 100 against 256 by 128, so an
    // expected size shows which of them was used.
    ImageBindingsTest() {
        const auto makeSprite = [this](const std::string& name, float width, float height) {
            Sprites[name] = std::make_shared<Sprite>();
            // The area starts at 5, 5 so that a size computed from its far corner would be
            // noticed.
            Sprites[name]->Area = {5, 5, width, height};
        };
        makeSprite("flag", 64, 32);
        makeSprite("map", 200, 100);
        makeSprite("tower", 50, 100);
        Map->Name = "map";
        Map->Width = 256;
        Map->Height = 128;
        // Both static loaders share this function and it captures the fixture, so they must be
        // reset before the fixture is gone.
        UiImageBinding::SpriteLoader = UiRuntimeImageBinding::RuntimeSpriteLoader = [this](const std::string& name) {
            Loaded.push_back(name);
            const auto found = Sprites.find(name);
            return found == Sprites.end() ? nullptr : found->second;
        };
        UiRawImageBinding::TextureLoader = [this](const std::string& name) { return name == "map" ? Map : nullptr; };
    }
    // Resets the asynchronous settings too, because a test that turns them on would otherwise
    // change the next one.
    ~ImageBindingsTest() override {
        UiImageBinding::SpriteLoader = UiRuntimeImageBinding::RuntimeSpriteLoader = nullptr;
        UiImageBinding::AsyncSpriteLoader = nullptr;
        UiImageBinding::UseAsyncSpriteLoader = false;
        UiRawImageBinding::TextureLoader = nullptr;
        UiRawImageBinding::TextureSizeLoader = nullptr;
    }

    std::map<std::string, std::shared_ptr<Sprite>> Sprites;
    // Initialised before the constructor body, which fills in its name and size.
    std::shared_ptr<Texture> Map = std::make_shared<Texture>();
    std::vector<std::string> Loaded;
    platform::Image& Image = Widget<platform::Image>();
    platform::RawImage& RawImage = Widget<platform::RawImage>();
};

}  // namespace

TEST_F(ImageBindingsTest, ASimpleImageTakesTheSizeOfItsSprite) {
    Image.Rectangle().SetAnchorMin({0.25f, 0.5f});
    Image.Rectangle().SetAnchorMax({1, 1});
    auto& binding = Show(Add<UiImageBinding>(Image), std::string("flag"));
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{64, 32}));
    // The upper anchor is moved onto the lower one, so the size no longer depends on the parent's.
    EXPECT_EQ(Image.Rectangle().AnchorMax(), (Vec2{0.25f, 0.5f}));
    binding.UpdateScale(2);
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{128, 64}));
    // More pixels per unit make the picture smaller: 64 by 32 divided by 2 is 32 by 16. The new
    // value takes effect with the next UpdateScale.
    Sprites["flag"]->PixelsPerUnit = 2;
    binding.UpdateScale(1);
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{32, 16}));
    // The name can't be read back from the image; this binding only goes from model to view.
    EXPECT_THROW(binding.GetValue(), platform::NotImplementedError);
}

TEST_F(ImageBindingsTest, WhatHasNoPictureChangesNothing) {
    const auto name = std::make_shared<Name>("flag");
    Bind(Add<UiImageBinding>(Image), name);
    // An unknown name is asked for, but the null that comes back leaves the old sprite in place.
    name->SetValue("missing");
    name->SetValue("");
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
    EXPECT_THAT(Loaded, ElementsAre("flag", "missing"));
    // Neither a missing loader nor an object without an image may cause an error.
    UiImageBinding::SpriteLoader = nullptr;
    name->SetValue("map");
    Show(Add<UiImageBinding>(World.Create("bare")), std::string("flag"));
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
}

TEST_F(ImageBindingsTest, OtherKindsKeepTheirSize) {
    Image.SetKind(platform::ImageKind::Sliced);
    Show(Add<UiImageBinding>(Image), std::string("flag"));
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
    // A sliced image is made to be stretched, so it takes the sprite but stays at its 100 by 100.
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{100, 100}));
}

TEST_F(ImageBindingsTest, CustomSizes) {
    using enum ScreenAxis;
    // Each size is worked out from a box of 100 by 100, not from what the case before left. The
    // map is twice as wide as high: a fixed width of 100 gives a height of 50, and a fixed height
    // of 100 gives a width of 200, even with clamping on. Clamping without an axis fits the
    // picture into the box, so the map becomes 100 by 50 and the tower 50 by 100. With neither,
    // the box is filled and the proportions are lost.
    const struct {
        std::string Sprite;
        std::optional<ScreenAxis> Fixed;
        bool Clamp;
        Vec2 Size;
    } cases[] = {
        {"map", Horizontal, false, {100, 50}},    {"map", Vertical, true, {200, 100}},
        {"map", std::nullopt, true, {100, 50}},   {"tower", std::nullopt, true, {50, 100}},
        {"map", std::nullopt, false, {100, 100}},
    };
    for (const auto& each : cases) {
        auto& binding = Add<UiImageBinding>(Image);
        binding.MakePixelPerfect = false;
        binding.UseCustomSize = true;
        binding.FixedAxis = each.Fixed;
        binding.ClampSize = each.Clamp;
        Show(binding, each.Sprite);
        EXPECT_EQ(Image.Rectangle().Size(), each.Size);
    }
    auto& runtime = Add<UiRuntimeImageBinding>(Image);
    runtime.MakePixelPerfect = false;
    runtime.UseCustomSize = true;
    // The custom size is multiplied by the scale on each axis, 100 by 1 and 100 by 2.
    runtime.Scale = {1, 2};
    Show(runtime, std::string("map"));
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{100, 200}));  // knows no fixed axis
}

// The test holds the results back and delivers them in an order of its own, which is how a slow
// load can overtake a newer name.
TEST_F(ImageBindingsTest, OfSeveralLoadsTheLatestNameCounts) {
    std::map<std::string, platform::TaskSource<std::shared_ptr<Sprite>>> loads;
    UiImageBinding::UseAsyncSpriteLoader = true;
    const auto name = std::make_shared<Name>("flag");
    auto& binding = Bind(Add<UiImageBinding>(Image), name);
    // In asynchronous mode the synchronous loader is no substitute, even when no asynchronous one
    // is set.
    EXPECT_THAT(Loaded, ElementsAre());
    UiImageBinding::AsyncSpriteLoader = [&](const std::string& wanted) { return loads[wanted].Task(); };
    for (const char* wanted : {"map", "flag", ""}) name->SetValue(wanted);
    // "map" was wanted first but arrives last. Its result must be dropped, or the image would show
    // an outdated name.
    loads["flag"].SetResult(Sprites["flag"]);
    // A finished load reaches the image only when a frame runs.
    RunFrames(1);
    loads["map"].SetResult(Sprites["map"]);
    RunFrames(1);
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{64, 32}));

    name->SetValue("tower");
    // The load is still under way when its binding goes, so the result must not touch the image
    // any more.
    World.DestroyNow(binding);
    loads["tower"].SetResult(Sprites["tower"]);
    RunFrames(1);
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
}

TEST_F(ImageBindingsTest, ARawImageTakesTheOriginalSize) {
    RawImage.Rectangle().SetAnchorMax({0.75f, 0.75f});
    auto& binding = Show(Add<UiRawImageBinding>(RawImage), std::string("map"));
    EXPECT_EQ(RawImage.Texture(), Map);
    EXPECT_EQ(RawImage.Rectangle().Size(), (Vec2{256, 128}));
    // A size of zero from the loader means that none is known. The texture's own 256 by 128 is
    // used then, doubled here by the scale.
    Vec2 original{};
    UiRawImageBinding::TextureSizeLoader = [&](const std::string& name) { return name == "map" ? original : Vec2{1, 1}; };
    binding.UpdateScale(2);
    EXPECT_EQ(RawImage.Rectangle().Size(), (Vec2{512, 256}));
    // A known original size takes precedence over that of the loaded texture.
    original = {512, 256};
    binding.UpdateScale(1);
    EXPECT_EQ(RawImage.Rectangle().Size(), (Vec2{512, 256}));
    EXPECT_EQ(RawImage.Rectangle().AnchorMax(), (Vec2{0.75f, 0.75f}));

    binding.MakePixelPerfect = false;
    binding.UseCustomSize = binding.FixedLength = true;
    binding.FixedAxis = ScreenAxis::Vertical;
    binding.UpdateScale(1);
    // The height stays at 100 and the width follows the original's proportions of two to one.
    EXPECT_EQ(RawImage.Rectangle().Size(), (Vec2{200, 100}));

    // The original size is found by the texture's name and multiplied by the visible part: 101 and
    // 103 halved are 50.5 and 51.5, which become 50 and 52.
    original = {101, 103};
    RawImage.SetUvRect({0, 0, 0.5f, 0.5f});
    UiRawImageBinding::SetNativeSize(RawImage, {1, 1});
    EXPECT_EQ(RawImage.Rectangle().Size(), (Vec2{50, 52}));  // halves go to the even neighbour
    // Unlike UpdateScale, this function brings the anchors together.
    EXPECT_EQ(RawImage.Rectangle().AnchorMax(), RawImage.Rectangle().AnchorMin());
}

TEST_F(ImageBindingsTest, OneOfTwoPictures) {
    const auto state = std::make_shared<BoolProperty>(false);
    // Settings come before Bind, because binding shows the picture for the current state at once.
    const auto bind = [&]<class B>(B& binding) {
        binding.ActivePath = "map";
        binding.DeactivePath = "flag";
        binding.DeactiveScale = {0.5f, 0.5f};
        Bind(binding, state);
    };
    bind(Add<UiActiveImageBinding>(Image));
    // The state is false, so "flag" is shown at half of 64 by 32.
    EXPECT_EQ(Image.Rectangle().Size(), (Vec2{32, 16}));
    auto& other = Widget<platform::Image>();
    UiImageBinding::SpriteLoader = nullptr;  // which this one doesn't need
    bind(Add<UiRuntimeActiveImageBinding>(other));
    EXPECT_EQ(other.Rectangle().Size(), (Vec2{32, 16}));
    bind(Add<UiActiveRawImageBinding>(RawImage));
    state->SetValue(true);
    EXPECT_EQ(other.Sprite(), Sprites["map"]);
    EXPECT_EQ(RawImage.Texture(), Map);
}

TEST_F(ImageBindingsTest, AButtonIsSwitchedEvenWithoutAPicture) {
    auto& button = Image.Owner().Add<platform::Button>();
    auto& binding = Add<UiButtonSpriteInteractableBinding>(Image);
    binding.ActivePath = "flag";
    // There is no path for the inactive state. The button must still be switched off, while the
    // image keeps the sprite it has.
    const auto state = std::make_shared<BoolProperty>(true);
    Bind(binding, state);
    state->SetValue(false);
    EXPECT_FALSE(button.Interactable());
    EXPECT_EQ(Image.Sprite(), Sprites["flag"]);
}

TEST_F(ImageBindingsTest, OneOfSeveralPictures) {
    auto& binding = Add<UiIndexActiveImageBinding>(Image);
    // An index into an empty list of paths is ignored.
    Show(binding, 5);
    binding.ImagePaths = {"map", "flag", "tower"};
    // An index past the end takes the last of the three paths.
    Show(binding, 5);
    EXPECT_EQ(Image.Sprite(), Sprites["tower"]);
    auto& raw = Add<UiIndexActiveRawImageBinding>(RawImage);
    raw.ImagePaths = {"map"};
    Show(raw, 0);
    EXPECT_EQ(RawImage.Texture(), Map);
}
