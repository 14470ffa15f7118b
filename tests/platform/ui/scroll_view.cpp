#include "platform/ui/scroll_view.hpp"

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
