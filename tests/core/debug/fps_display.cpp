#include "core/debug/fps_display.hpp"

#include "platform/data/json.hpp"
#include "support/drawings.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class FPSDisplayTest : public GameTest {
protected:
    FPSDisplay& Display = World.Create("FPS").Add<FPSDisplay>();
    Drawings Screen;
};

TEST_F(FPSDisplayTest, AveragesTheRealRate) {
    World.Frame(0.1);
    EXPECT_FLOAT_EQ(Display.FPS, 10);
    World.Clock.TimeScale = 2;  // game time passes twice as fast
    World.Frame(0.125);
    World.Frame(0.0625);
    EXPECT_FLOAT_EQ(Display.FPS, 10);
    World.Frame(0.0625);  // half a second of game time
    EXPECT_FLOAT_EQ(Display.FPS, 40.0f / 3);
    World.Clock.TimeScale = 0;
    World.Frame(0.1);
    World.Clock.TimeScale = 1;
    World.Frame(0.5);
    EXPECT_FLOAT_EQ(Display.FPS, 2);
}

TEST_F(FPSDisplayTest, IsDrawnInTheColourOfItsRate) {
    World.Frame(0.1);
    Screen.TakeLabels();
    for (const auto& [rate, color] : {std::pair{9.0f, 2}, {10.0f, 1}, {27.9f, 1}, {28.0f, 0}}) {
        Display.FPS = rate;
        World.Frame(0.001);
        const auto labels = Screen.TakeLabels();
        ASSERT_EQ(labels.size(), 1u);
        EXPECT_EQ(labels[0].Style.Color, Display.Colors[std::size_t(color)]) << rate;
        EXPECT_EQ(labels[0].Area, (platform::Rect{960, 0, 0, 0}));
        if (color == 0) EXPECT_EQ(labels[0].Text, "28.00");
    }
    Display.Colors.resize(2);
    Display.FPS = 1;
    World.Frame(0.001);
    EXPECT_EQ(Screen.TakeLabels().at(0).Style.Color, Display.Colors[1]);
    Display.SetEnabled(false);
    World.Frame(0.1);
    EXPECT_THAT(Screen.TakeLabels(), IsEmpty());
}

TEST_F(FPSDisplayTest, TemplatesSetItsColours) {
    platform::FillFromJson(R"({"Colors": [{"r": 0.5, "g": 0, "b": 0, "a": 1}]})", Display);
    EXPECT_THAT(Display.Colors, ElementsAre(platform::Color{0.5f, 0, 0, 1}));
}

}  // namespace Dorrik
