/*
 * Checks how a scroll view places its content by dragging, gliding and setting a position between
 * 0 and 1. Each case builds a view with a content rectangle below it, changes sizes, velocity or
 * pointer events, runs frames and compares the content's anchored position. Setters and pointer
 * moves act at once, while gliding and the return into view need a frame. The last case mixes
 * these actions at random and checks one rule after each frame.
 */
#include "platform/ui/scroll_view.hpp"

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"

using namespace platform;

using ScrollViewTest = GameTest;

TEST_F(ScrollViewTest, ContentGlidesToItsEdge) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 160});
    view.Content = &content;
    // Only y can move: the content is as wide as the view, so the x velocity drops to 0. A frame
    // lasts 0.1 s, which gives 200 · 0.1 = 20.
    view.Velocity = {200, 200};
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 20}));
    EXPECT_EQ(view.Velocity.x, 0);
    EXPECT_NEAR(view.Velocity.y, 163.7, 0.1);  // 200 · 0.135^0.1
    RunFrames(5);
    // The content is 60 taller than the view, so its centre may move 30 either way. The second
    // frame would reach 20 + 16.4 = 36.4 and is cut to 30, which also ends the velocity.
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
    EXPECT_EQ(view.Velocity, Vec2{});

    view.Velocity = {0, -100};
    view.StopMovement();
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
}

TEST_F(ScrollViewTest, SaysAndSetsWhichPartIsSeen) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    // Without content there is nothing to measure, and the position reads 0.
    EXPECT_EQ(view.VerticalPosition(), 0);
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 300});
    view.Content = &content;
    // 300 in a view of 100 hides 200, so y runs from 100 at position 0 to -100 at position 1.
    // Centred content is at 0.5, and y = 50 gives (100 - 50) / 200 = 0.25.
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
    // This move only begins the drag. The content follows from here, so the next move to y = 40
    // shifts it by 20 and not by 40.
    ui.Move({.Position = {20, 20}});
    ui.Move({.Position = {30, 40}});
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 20}));
    RunFrames(1);
    ui.Move({.Position = {30, 500}});
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 50}));  // to its edge
    // The place is counted from where the drag began, not from the edge that stopped it: 30 - 20 =
    // 10. The velocity is still the 20 per 0.1 s of the last frame, so one more frame leads to 10
    // + 20 = 30.
    ui.Move({.Position = {30, 30}});
    ui.Release(nullptr);
    EXPECT_EQ(view.Velocity, (Vec2{0, 200}));
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 30}));
}

TEST_F(ScrollViewTest, ContentThatShrinksStaysInView) {
    ScrollView& view = World.Create("view").Add<ScrollView>();  // 100 x 100
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetPivot({0.5f, 1});
    content.SetSize({60, 300});
    // The pivot is the upper edge, so the content reaches from 250 down to -50, the view's lower
    // edge. At a height of 150 the same lower edge needs y = 100.
    content.SetAnchoredPosition({-5, 250});  // at its end
    view.Content = &content;
    view.Horizontal = false;
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{-5, 250}));
    content.SetSize({60, 150});
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{-5, 100}));
    content.SetSize({60, 80});
    // Switching an axis off stops scrolling but not the return into view: 80 high content at y =
    // 100 would stick out above, so it comes down to 50.
    view.Vertical = false;  // nothing is left to scroll
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{-5, 50}));
}

TEST_F(ScrollViewTest, KeepsAPositionSetWhileItsPageOpens) {
    SceneObject& page = World.Create("page");
    // At scale 0 the page has no extent in the world, so the position has to come from the
    // rectangles' own sizes: 100 - 0.25 · 200 = 50.
    page.Transform().SetLocalScale({0, 0, 0});
    ScrollView& view = World.Create("view", &page).Add<ScrollView>();  // 100 x 100
    auto& content = static_cast<UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 300});
    view.Content = &content;
    view.SetVerticalPosition(0.25f);
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition(), (Vec2{0, 50}));
    EXPECT_EQ(view.VerticalPosition(), 0.25f);
}

// Whatever happens to it, after each frame the content fills the window, or all of it is there.
TEST_F(ScrollViewTest, AlwaysShowsItsContent) {
    const auto any = [](float most) { return Random::Between(0.0f, most); };
    for (int round = 0; round < 40; ++round) {
        // Seeding with the round number gives each round the same draws in every run.
        Random::Seed(std::uint64_t(round));
        SceneObject& page = World.Create("page");
        ScrollView& view = World.Create("view", &page).Add<ScrollView>();
        auto& window = World.Create("window", &view.Owner()).Add<UiRectangle>();
        auto& content = World.Create("content", &window.Owner()).Add<UiRectangle>();
        content.SetPivot({any(1), any(1)});
        view.Viewport = &window;
        view.Content = &content;
        Ui& ui = Ui::Current();
        for (int step = 0; step < 100; ++step) {
            const int what = Random::Below(9);
            switch (what) {
                case 0: content.SetSize({any(400), any(400)}); break;
                case 1: window.SetSize({any(200), any(200)}); break;
                case 2: content.SetAnchoredPosition({any(2000) - 1000, any(2000) - 1000}); break;
                // Draws from -0.5 to 1.5, so positions beyond both ends are tried too.
                case 3: view.SetVerticalPosition(any(2) - 0.5f); break;
                case 4: ui.Press(&content.Owner(), {.Position = {any(300), any(300)}}); break;
                case 5: ui.Move({.Position = {any(300), any(300)}}); break;
                case 6: ui.Release(nullptr); break;
                case 7: page.SetActive(!page.IsActive()); break;
                case 8: page.Transform().SetLocalScale(Vec3{1, 1, 1} * any(1)); break;
            }
            RunFrames(1);
            // The rule is checked only while the page is active; the steps still go on and may
            // switch it on again.
            if (!page.IsActive()) continue;
            // How far the content's lower and upper edges lie from the window's. Opposite signs
            // mean that it fills the window or fits inside; equal signs mean a gap on one side and
            // a hidden part on the other. Window 100, content 160, pivot 0.5 at 20 gives -10 and
            // 50, which is fine; at 40 it gives 10 and 70, which is not.
            const Vec2 min = content.AnchoredPosition() - content.Size() * content.Pivot() + window.Size() * 0.5f,
                       max = min + content.Size() - window.Size();
            for (const auto axis : {&Vec2::x, &Vec2::y})
                EXPECT_FALSE(std::min(min.*axis, max.*axis) > 0.001f || std::max(min.*axis, max.*axis) < -0.001f)
                    << "round " << round << ", step " << step << ", done " << what;
        }
        World.DestroyNow(page);
    }
}
