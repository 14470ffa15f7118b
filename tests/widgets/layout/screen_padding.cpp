/*
 * Checks how rectangles are moved off the covered parts of a screen, and how a screen with a notch
 * is recognised. PaddingData is first tried by itself with given insets. ScreenPadding then runs
 * as a component that applies its insets when it is activated, when the device turns and on
 * OnDisplaysUpdated. The last three tests ask ScreenPaddingHelper about a known model, the safe
 * area and the editor's switch. Device plays the phone, so a test sets it before the call that
 * reads it.
 */
#include "widgets/layout/screen_padding.hpp"

#include "platform/device/java_scripted.hpp"
#include "startup/app_settings.hpp"
#include "support/game_test.hpp"
#include "widgets/layout/screen_padding_helper.hpp"

using namespace Dorrik::ScreenHelper;
using platform::ScreenOrientation;
using platform::Vec2;

namespace {

constexpr auto operator|(PaddingMode a, PaddingMode b) {
    return static_cast<PaddingMode>(static_cast<int>(a) | static_cast<int>(b));
}

class ScreenPaddingTest : public GameTest {
protected:
    ScreenPaddingTest() {
        Device->Screen = {2340, 1080, 60};
        // 80 + 2260 = 2340, so just the left 80 pixels are cut off.
        Device->SafeArea = platform::Rect{80, 0, 2260, 1080};
    }
};

}  // namespace

TEST_F(ScreenPaddingTest, MovesSidesInwards) {
    using enum PaddingMode;
    using enum ScreenOrientation;
    struct Case {
        ScreenOrientation Held;
        PaddingMode Sides;
        bool Invert, Stretched;
        Vec2 Min, Max;  // how far the lower left and the upper right corner move
    };
    // In the order left, right, top, bottom.
    const ScreenInsets insets{80, 20, 7, 5};
    for (const Case& c : {
             // Portrait ignores the insets. In LandscapeRight left and right change places, so
             // Left takes 20 instead of 80. Invert turns the signs of the horizontal sides and
             // leaves the vertical ones. A rectangle that isn't stretched moves as a whole, so
             // both corners shift alike, and if Top and Bottom are both given, the -7 of the top
             // counts.
             Case{Portrait, Left, false, true, {0, 0}, {0, 0}},
             Case{LandscapeLeft, Left, false, true, {80, 0}, {0, 0}},
             Case{LandscapeRight, Left, false, true, {20, 0}, {0, 0}},
             Case{LandscapeLeft, Left | Right | Top | Bottom, false, true, {80, 5}, {-20, -7}},
             Case{LandscapeRight, Left | Right | Top | Bottom, false, true, {20, 5}, {-80, -7}},
             Case{LandscapeLeft, Left | Right | Top | Bottom, true, true, {-80, 5}, {20, -7}},
             Case{LandscapeLeft, Left, false, false, {80, 0}, {80, 0}},
             Case{LandscapeLeft, Right | Bottom, false, false, {-20, 5}, {-20, 5}},
             Case{LandscapeRight, Right | Top | Bottom, false, false, {-80, -7}, {-80, -7}},
         }) {
        SCOPED_TRACE(testing::Message() << static_cast<int>(c.Held) << ' ' << static_cast<int>(c.Sides) << ' ' << c.Stretched);
        auto& rectangle = World.Create("part").Add<platform::UiRectangle>();
        // This must come before the offsets are read, as they are measured from the anchors.
        if (c.Stretched) rectangle.SetAnchorMin({0, 0}), rectangle.SetAnchorMax({1, 1});
        const Vec2 min = rectangle.OffsetMin(), max = rectangle.OffsetMax();
        PaddingData data{&rectangle, c.Sides, c.Invert, {}, {}, {}, {}};
        data.Init();
        Device->Orientation = c.Held;
        // The second call must not add to the first: 80 stays 80 and doesn't become 160.
        for (int again = 0; again < 2; ++again) data.PaddingSet(insets);
        EXPECT_EQ(rectangle.OffsetMin() - min, c.Min);
        EXPECT_EQ(rectangle.OffsetMax() - max, c.Max);
    }
}

TEST_F(ScreenPaddingTest, FollowsTheDevice) {
    auto& object = World.Create("page");
    // Inactive until its members are set, so that activation finds the list and the insets.
    object.SetActive(false);
    auto& rectangle = object.Add<platform::UiRectangle>();
    auto& padding = object.Add<ScreenPadding>();
    // The second entry has no rectangle and has to be passed over.
    padding.posList = {{&rectangle, PaddingMode::Left, false, {}, {}, {}, {}}, {}};
    padding.SetPadding({80, 20, 0, 0});
    object.SetActive(true);
    // Activation alone applies the padding; no frame has run yet.
    EXPECT_EQ(rectangle.AnchoredPosition().x, 80);
    Device->Orientation = ScreenOrientation::LandscapeRight;
    RunFrames(1);
    EXPECT_EQ(rectangle.AnchoredPosition().x, 20);
    // A changed inset is not picked up by the next frame. It counts from OnDisplaysUpdated on,
    // which works at once.
    padding.Padding().right = 30;
    RunFrames(1);
    EXPECT_EQ(rectangle.AnchoredPosition().x, 20);
    Dorrik::AppSettings::OnDisplaysUpdated();
    EXPECT_EQ(rectangle.AnchoredPosition().x, 30);

    // While disabled it doesn't answer to updates: 30 stays although the inset is now 40.
    padding.SetEnabled(false);
    padding.Padding().right = 40;
    Dorrik::AppSettings::OnDisplaysUpdated();
    EXPECT_EQ(rectangle.AnchoredPosition().x, 30);
    Device->Orientation = ScreenOrientation::Portrait;
    padding.SetEnabled(true);
    // Enabling applies the padding without a frame, and upright there is none.
    EXPECT_EQ(rectangle.AnchoredPosition().x, 0);
}

TEST_F(ScreenPaddingTest, FollowsDisplaysThoughTheDeviceFailsToAnswer) {
    const auto java = std::make_shared<platform::ScriptedJava>();
    platform::Java::Use(java);
    Device->Kind = platform::DeviceKind::Android;
    Device->SafeArea.reset();
    // There is no safe area to go by, and an empty value is neither yes nor no, so activation ends
    // in a JavaError and moves nothing.
    java->Answer("NotchTools.getFullScreenTools().isNotchScreen", platform::Value());
    auto& object = World.Create("page");
    object.SetActive(false);
    auto& rectangle = object.Add<platform::UiRectangle>();
    auto& padding = object.Add<ScreenPadding>();
    padding.posList = {{&rectangle, PaddingMode::Left, false, {}, {}, {}, {}}};
    padding.SetPadding({80, 20, 0, 0});
    object.SetActive(true);
    EXPECT_THAT(TakeTexts(), testing::ElementsAre(testing::HasSubstr("JavaError")));
    EXPECT_EQ(rectangle.AnchoredPosition().x, 0);

    java->Answer("NotchTools.getFullScreenTools().isNotchScreen", true);
    // This reaches the padding only if it listens for updates in spite of the error during its
    // activation.
    Dorrik::AppSettings::OnDisplaysUpdated();
    EXPECT_EQ(rectangle.AnchoredPosition().x, 80);
    // The scripted Java would outlast this test. The checks above are EXPECTs, so this line is
    // reached even if one of them fails.
    platform::Java::Use(nullptr);
}

TEST_F(ScreenPaddingTest, KnownScreensCountBeforeTheSafeArea) {
    Device->Info.DeviceModel = "HUAWEI ALT-AL10";
    Device->DisplayWidth = 2496, Device->DisplayHeight = 2224;
    // The safe area of the fixture leaves out 80 pixels and would speak for a notch, so this
    // answer comes from the model and its display size.
    EXPECT_FALSE(ScreenPaddingHelper::IsFringeScreen());
    Device->DisplayWidth = 2340, Device->DisplayHeight = 1080;
    EXPECT_TRUE(ScreenPaddingHelper::IsFringeScreen());
    Device->SafeArea.reset();
    EXPECT_TRUE(ScreenPaddingHelper::IsFringeScreen());  // it asked once
}

TEST_F(ScreenPaddingTest, TwoPixelsAreNoNotch) {
    // Two pixels less than the screen's width of 2340.
    Device->SafeArea = platform::Rect{0, 0, 2338, 1080};
    EXPECT_FALSE(ScreenPaddingHelper::IsFringeScreen());
}

TEST_F(ScreenPaddingTest, TheEditorPretends) {
    Device->IsEditor = true;
    // In the editor the fixture's safe area has no say; the switch below decides.
    EXPECT_FALSE(ScreenPaddingHelper::IsFringeScreen());
    ScreenPaddingHelper::SetSimulateFringeScreen(true);
    EXPECT_TRUE(ScreenPaddingHelper::IsFringeScreen());
    // The switch is kept in the preferences, and it leaves the one for LandscapeRight alone.
    EXPECT_EQ(platform::Preferences::Current().GetInt("Tools/Ui/SimulateFringeScreen"), 1);
    EXPECT_FALSE(ScreenPaddingHelper::SimulateLandscapeRight());
}
