#include "platform/ui/scroll_view.hpp"

#include "platform/ui/ui.hpp"
#include "support/game_test.hpp"

using namespace platform;

using ScrollViewTest = GameTest;

TEST_F(ScrollViewTest, ContentGlidesToItsEdge) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 160});
    view.Content = &content;
    view.Velocity = {200, 200};
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 20}));
    EXPECT_EQ(view.Velocity.x, 0);
    EXPECT_NEAR(view.Velocity.y, 163.7, 0.1);  // 200 · 0.135^0.1
    RunFrames(5);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
    EXPECT_EQ(view.Velocity, Vec2{});

    view.Velocity = {0, -100};
    view.StopMovement();
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
}

TEST_F(ScrollViewTest, SaysAndSetsWhichPartIsSeen) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    EXPECT_EQ(view.VerticalPosition(), 0);
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 300});
    view.Content = &content;
    EXPECT_FLOAT_EQ(view.VerticalPosition(), 0.5f);
    view.SetVerticalPosition(1);  // the upper edges meet
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, -100}));
    content.SetAnchoredPosition({0, 50});
    EXPECT_FLOAT_EQ(view.VerticalPosition(), 0.25f);

    view.SetHorizontalPosition(1);  // nothing is hidden on this axis
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 50}));
    EXPECT_EQ(view.HorizontalPosition(), 0);
}

TEST_F(ScrollViewTest, ContentFollowsTheFingerAndGlidesOn) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    auto& window = World.Create("window", &view.Owner()).Add<UiRectangle>();
    window.SetSize({100, 60});
    auto& content = World.Create("content", &window.Owner()).Add<UiRectangle>();
    content.SetSize({300, 160});
    view.Content = &content;
    view.Viewport = &window;
    view.Horizontal = false;
    Ui& ui = Ui::Current();
    ui.Press(&content.Owner());
    ui.Move({.Position = {20, 20}});
    ui.Move({.Position = {30, 40}});
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 20}));
    RunFrames(1);
    ui.Move({.Position = {30, 500}});
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 50}));  // to its edge
    ui.Move({.Position = {30, 30}});
    ui.Release(nullptr);
    EXPECT_EQ(view.Velocity, (Vec2{0, 200}));
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
}
