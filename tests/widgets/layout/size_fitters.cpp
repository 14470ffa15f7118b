/*
 * Checks components that take their size from what they hold or from the room they get: a fitter
 * with limits that also sizes its parent, one that switches scrolling on and off, and a grid that
 * widens its cells. The tests build a small tree, run a single frame and compare, so a result that
 * needs a second frame fails. Where a test writes plain members between frames, it marks the
 * layout itself.
 */
#include "widgets/layout/size_fitters.hpp"

#include "widgets/layout/auto_fit_layout_group.hpp"
#include "widgets/layout/layout_test.hpp"

using namespace Dorrik::CustomUI;
using platform::FitMode;
using platform::GridConstraint;
using platform::ScrollView;
using platform::UiRectangle;
using platform::Vec2;
using testing::ElementsAre;

using SizeFittersTest = LayoutTest;

TEST_F(SizeFittersTest, FitsWithinItsLimitsAndSizesItsParent) {
    auto& above = Add<AutoFitLayoutGroup>({200, 400});
    UiRectangle& parent = AddChild(above, {100, 100});
    // This takes the parent out of the group's control along its axis, so the height set by the
    // fitter stands instead of the 100 it was made with.
    above.IgnoreControlAlongAxisChildren = {&parent};
    AddChild(above, {100, 10});
    platform::SceneObject& object = World.Create("fitted", &parent.Owner());
    auto& fitter = object.Add<ParentSizeFitter>();
    auto& wish = object.Add<platform::LayoutElement>();
    wish.Width.Preferred = 80;
    wish.Height.Preferred = 50;
    fitter.SetHorizontalFit(FitMode::PreferredSize);
    fitter.SetVerticalFit(FitMode::PreferredSize);
    fitter.m_FitParentVertical = true;
    fitter.m_PaddingToParent = {1, 2, 10, 6};

    // The wish is 80. A maximum of 0 means no limit, and where the limits contradict each other,
    // as 100 and 60 do, the maximum wins.
    const struct { float Min, Max, Width; } cases[] = {{100, 0, 100}, {1, 0, 80}, {0, 60, 60}, {100, 60, 60}};
    for (const auto& [min, max, width] : cases) {
        fitter.m_MinSize.x = min;
        fitter.m_MaxSize.x = max;
        fitter.SetDirty();
        RunFrames(1);
        EXPECT_EQ(fitter.Rectangle().Size(), (Vec2{width, 50})) << min << ", " << max;
    }
    // The height of 50 and the paddings 10 and 6 make 66. The next child starts at 81, after the
    // group's gap of 15. The width isn't fitted to the parent and stays 100.
    EXPECT_EQ(parent.Size(), (Vec2{100, 66}));
    EXPECT_THAT(Places(above, Axis::Vertical), ElementsAre(Span{0, 66}, Span{81, 10}));
}

TEST_F(SizeFittersTest, ScrollsOnlyWhatIsLargerThanTheView) {
    ScrollView& view = World.Create("view").Add<ScrollView>();
    static_cast<UiRectangle&>(view.Owner().Transform()).SetSize({100, 400});
    platform::SceneObject& object = World.Create("content", &view.Owner());
    auto& wish = object.Add<platform::LayoutElement>();
    auto& fitter = object.Add<CustomContentSizeFitter>();
    view.Content = &fitter.Rectangle();
    fitter.Rectangle().SetPivot({0.5f, 1});
    // The pivot is the upper edge of the content. The view is 400 high with 0 in its middle, so
    // its own upper edge is at 200 and the content starts 50 above it.
    fitter.Rectangle().SetAnchoredPosition({0, 250});
    fitter.SetVerticalFit(FitMode::PreferredSize);
    fitter.controlInteractable = true;
    // Just this axis is switched, so Horizontal is still on at the end.
    fitter.controlAxis = Axis::Vertical;
    fitter.resetScrollPositionWhenContentInView = true;

    wish.Height.Preferred = 500;
    RunFrames(1);
    EXPECT_TRUE(view.Vertical);
    // 500 is more than the view's 400, so the content may be scrolled and its position is left
    // alone.
    EXPECT_EQ(fitter.Rectangle().AnchoredPosition(), (Vec2{0, 250}));
    wish.Height.Preferred = 300;
    MarkForLayout(object);
    RunFrames(1);
    EXPECT_FALSE(view.Vertical);
    EXPECT_TRUE(view.Horizontal);
    EXPECT_EQ(fitter.Rectangle().AnchoredPosition(), (Vec2{0, 200}));  // at the top
}

TEST_F(SizeFittersTest, CellsFillTheGridInOneFrame) {
    auto& above = Add<AutoFitLayoutGroup>({330, 400});
    above.SetControlChildOtherAxisSize(true);
    above.SetExpandChildOtherAxisSize(true);
    auto& grid = World.Create("grid", &above.Owner()).Add<GridLayoutGroupEx>();
    grid.childForceExpandWidth = grid.childForceExpandHeight = true;
    grid.SetSpacing({15, 0});
    grid.SetConstraint(GridConstraint::FixedColumnCount);
    grid.SetConstraintCount(3);
    AddChild(grid, {1, 1});
    RunFrames(1);
    // The group gives the grid its width, and the grid sizes its cells in the same frame: (330 - 2
    // * 15) / 3 = 100, and after the change (630 - 2 * 15) / 3 = 200.
    EXPECT_EQ(grid.CellSize(), (Vec2{100, 100}));
    above.Rectangle().SetSize({630, 400});
    RunFrames(1);
    EXPECT_EQ(grid.CellSize(), (Vec2{200, 100}));
    // The one child fills one of three cells and not the row, and its own width of 1 doesn't
    // count.
    EXPECT_THAT(Places(grid, Axis::Horizontal), ElementsAre(Span{0, 200}));
}
