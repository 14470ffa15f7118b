/*
 * Checks that a CustomButton plays its sound apart from its click event and that an EmptyGraphic
 * takes hits without drawing.
 */
#include "widgets/pictures/plain_widgets.hpp"

#include "support/game_test.hpp"

using namespace Dorrik::CustomUI;
using platform::Ui;

using PlainWidgetsTest = GameTest;

TEST_F(PlainWidgetsTest, AButtonSoundsWithEveryClick) {
    int clicks = 0, sounds = 0;
    auto& button = World.Create("button").Add<CustomButton>();
    button.Clicked.Add([&] { ++clicks; });
    // No sound is set yet, and the click has to work without one.
    Ui::Current().Click(button.Owner());
    CustomButton::OnPlaySound = [&] { ++sounds; };
    Ui::Current().Click(button.Owner());
    platform::PointerEvent right;
    right.Button = platform::PointerButton::Right;
    // The right button sounds but doesn't count as a click.
    Ui::Current().Click(button.Owner(), right);
    // The static handler refers to a local variable and must not outlive it.
    CustomButton::OnPlaySound = nullptr;
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(sounds, 2);
}

TEST_F(PlainWidgetsTest, AnEmptyGraphicDrawsNothing) {
    auto& graphic = World.Create("area").Add<EmptyGraphic>();
    RunFrames(1);
    EXPECT_TRUE(graphic.DrawnMesh->Vertices.empty());
    EXPECT_TRUE(graphic.TakesHits());
}
