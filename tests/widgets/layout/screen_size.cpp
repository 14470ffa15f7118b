/*
 * Checks how the canvas and its background follow the size of the screen, and that a template may
 * call the adapter's members by other names. The first two tests set Device->Screen, run a frame
 * and read the outcome, since the components react during a frame. What CanvasScalerController
 * reports and the adapter's texture hook are static, so they don't belong to one canvas or one
 * background.
 */
#include "platform/ui/canvas_scaler.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/templates.hpp"
#include "support/game_test.hpp"
#include "widgets/layout/ui_background_size_adapter.hpp"

using namespace Dorrik;
using platform::Vec2;

using ScreenSizeTest = GameTest;

TEST_F(ScreenSizeTest, TheCanvasKeepsTheSideThatFits) {
    auto& canvas = World.Create("canvas").Add<platform::Canvas>();
    auto& scaler = canvas.Owner().Add<platform::CanvasScaler>();
    scaler.SetReferenceSize({2340, 1080});
    // This is neither 0 nor 1, the values the controller sets below, so a change would show.
    scaler.SetMatchWeight(0.5f);
    Device->Screen = {};
    canvas.Owner().Add<CanvasScalerController>();
    RunFrames(1);
    EXPECT_EQ(scaler.MatchWeight(), 0.5f);  // no window yet

    struct Case {
        int Width, Height;
        bool MatchesWidth;
        Vec2 Active;
    };
    // The reference is 2340 / 1080, about 2.17. 1920 / 1080 is narrower, so the width is kept and
    // the height becomes 1080 * 2340 / 1920 = 1316.25, rounded up to 1317. A screen that is wider
    // or just as wide keeps the height.
    for (const Case& c : {Case{1920, 1080, true, {2340, 1317}}, Case{2400, 1080, false, {2400, 1080}},
                          Case{2340, 1080, false, {2340, 1080}}, Case{1080, 2340, true, {2340, 5070}}}) {
        SCOPED_TRACE(c.Width);
        Device->Screen = {c.Width, c.Height, 60};
        RunFrames(1);
        EXPECT_EQ(scaler.MatchWeight(), c.MatchesWidth ? 0 : 1);
        EXPECT_EQ(CanvasScalerController::IsMatchWidth(), c.MatchesWidth);
        EXPECT_EQ((Vec2{CanvasScalerController::ActiveWidth(), CanvasScalerController::ActiveHeight()}), c.Active);
    }
}

TEST_F(ScreenSizeTest, ABackgroundCoversTheCanvas) {
    auto& adapter = World.Create("background").Add<platform::RawImage>().Owner().Add<UiBackgroundSizeAdapter>();
    adapter.OriginalSize = {2048, 1024};
    std::vector<Vec2> sizes;
    adapter.OnSizeChanged.Add([&](Vec2 size) { sizes.push_back(size); });
    Device->Screen = {960, 540, 60};
    RunFrames(2);
    // 2048 x 1024 has to cover 2340 x 1317. The height needs the larger factor, and the width
    // follows as 2 * 1317 = 2634. The second frame changes nothing, so the size is told once.
    EXPECT_THAT(sizes, testing::ElementsAre(Vec2{2634, 1317}));
    EXPECT_EQ(adapter.RectTrans->Size(), (Vec2{2634, 1317}));

    const auto texture = std::make_shared<platform::Texture>();
    texture->Name = "City";
    adapter.Owner().Get<platform::RawImage>()->SetTexture(texture);
    adapter.UseFixedSize = true;
    adapter.FixedSize = {100, 100};
    // An unknown name gives a size of zero, from which no factor can be worked out.
    UiBackgroundSizeAdapter::GetTextureOriginalSize = [](const std::string& name) {
        return name == "City" ? Vec2{400, 200} : Vec2{};
    };
    Device->Screen = {540, 960, 60};
    RunFrames(1);
    // 400 x 200 covers 100 x 100 at half its size.
    EXPECT_EQ(adapter.RectTrans->Size(), (Vec2{200, 100}));
    texture->Name = "Unknown";  // the size stays
    Device->Screen = {960, 540, 60};
    RunFrames(1);
    EXPECT_EQ(adapter.RectTrans->Size(), (Vec2{200, 100}));
    // The hook is static and would otherwise outlast this test.
    UiBackgroundSizeAdapter::GetTextureOriginalSize = nullptr;
}

TEST_F(ScreenSizeTest, TemplatesMayUseTheOldNames) {
    // "rect" refers to an object by its name, and the text lists that object only further down.
    const auto root = platform::ReadTemplate(R"({"Name": "Page", "Components": [
        {"Type": "Dorrik.UiBackgroundSizeAdapter",
         "Members": {"rect": "Back", "originalSize": {"x": 20, "y": 10}, "useFixedSize": true, "fixedSize": {"x": 40, "y": 40}}}],
        "Children": [{"Name": "Back", "Components": [{"Type": "platform.Image"}]}]})");
    const auto& adapter = *root->Get<UiBackgroundSizeAdapter>();
    ASSERT_TRUE(adapter.RectTrans);
    EXPECT_EQ(adapter.RectTrans->Owner().Name, "Back");
    EXPECT_EQ(adapter.OriginalSize, (Vec2{20, 10}));
    EXPECT_TRUE(adapter.UseFixedSize);
    const std::string written = platform::WriteTemplate(*root);
    // Writing uses the member's own name, whatever the template said.
    EXPECT_THAT(written, testing::HasSubstr("\"RectTrans\""));
    EXPECT_THAT(written, testing::Not(testing::HasSubstr("\"rect\"")));
}
