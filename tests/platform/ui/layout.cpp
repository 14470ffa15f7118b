/*
 * Checks that layout groups, fitters and grids size and place their children, and that they notice
 * when those change. Column is a small group made for these tests, and Reacting runs code of the
 * test in the middle of a layout pass. A test builds a tree, runs a frame in which marked parts
 * are laid out, and reads the results with PlaceOf, which measures down from the parent's upper
 * left corner. With letters of 10 x 20, the expected numbers follow from counting letters and
 * lines.
 */
#include "platform/ui/layout.hpp"

#include "platform/ui/content_size_fitter.hpp"
#include "platform/ui/grid_layout_group.hpp"
#include "platform/ui/label.hpp"
#include "support/even_font.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

// Its children one below the other, as wide as itself.
class Column : public LayoutGroup {
public:
    // Goes up once for each axis, so one full pass counts as two.
    int Placed = 0;

protected:
    // Leaves each child's size in Child.Size, where Place reads it. Both axes share that field, so
    // the vertical placing needs the vertical measuring to be the last one before it.
    WantedSize Measure(LayoutAxis axis) override {
        for (Child& child : Children()) child.Size = WantedSizeOf(child.Rectangle->Owner(), axis);
        return axis == LayoutAxis::Vertical ? InLine(axis, 0) : SideBySide(axis);
    }
    // Across, children get the full width less the padding: 100 with 5 at each side leaves 90.
    // Downwards, they get their preferred height and the next one starts below. The height of a
    // wrapped text depends on its width, so the horizontal axis has to be placed before the
    // vertical one is measured.
    void Place(LayoutAxis axis) override {
        ++Placed;
        float place = PaddingBefore(axis);
        for (const Child& child : Children()) {
            const bool wide = axis == LayoutAxis::Horizontal;
            PlaceChild(*child.Rectangle, axis, place, wide ? Length(axis) - PaddingOf(axis) : child.Size.Preferred);
            if (!wide) place += child.Size.Preferred;
        }
    }
};

// Does while layouts run what the test says.
class Reacting : public Component, public LayoutSizes {
public:
    // They start as lambdas that do nothing, because calling an empty std::function would throw.
    std::function<void()> Measured = [] {}, Resized = [] {};
    void MeasureHorizontally() override { Measured(); }
    void WhenResized() override { Resized(); }
};

// From the upper left corner of the parent: left, top, width, height.
Rect PlaceOf(const SceneObject& object) {
    // The casts rely on both the object and its parent having a UiRectangle, so this isn't for
    // objects at the root.
    const auto& child = static_cast<const UiRectangle&>(object.Transform());
    const auto& parent = static_cast<const UiRectangle&>(object.Parent()->Transform());
    const Rect area = child.Area(), around = parent.Area();
    const Vec3 at = child.LocalPosition();
    // An area is relative to its own pivot, so the local position is added to bring the child's
    // into the parent's. The y axis points up and is turned around: under a parent whose top is at
    // 150, a child whose top is at 110 gets 40.
    return {at.x + area.x - around.x, around.y + around.height - (at.y + area.y + area.height), area.width, area.height};
}

class LayoutTest : public GameTest {
protected:
    LayoutTest() {
        Label::DefaultFont = std::make_shared<EvenFont>();
        Top.Rectangle().SetSize({100, 300});
    }
    ~LayoutTest() override { Label::DefaultFont = nullptr; }

    // Letters of 10 x 20.
    Label& AddText(std::string text, SceneObject& parent) {
        Label& label = World.Create("text", &parent).Add<Label>();
        label.SetFontSize(20);
        label.SetText(std::move(text));
        return label;
    }
    Column& Top = World.Create("top").Add<Column>();
};

}  // namespace

TEST_F(LayoutTest, GroupsInGroupsAreRightAfterOneFrame) {
    Column& inner = World.Create("inner", &Top.Owner()).Add<Column>();
    inner.SetPadding({5, 0, 5, 0});
    Label& wraps = AddText("aaaa bbbb cccc", inner.Owner());  // three words, of which two fit in 90
    Label& last = AddText("last", Top.Owner());
    RunFrames(1);
    // "aaaa bbbb" takes exactly 90 with its space, so "cccc" goes to a second line, and two lines
    // are 40 high.
    EXPECT_EQ(PlaceOf(wraps.Owner()), (Rect{5, 0, 90, 40}));
    EXPECT_EQ(PlaceOf(inner.Owner()), (Rect{0, 0, 100, 40}));
    EXPECT_EQ(PlaceOf(last.Owner()), (Rect{0, 40, 100, 20}));

    Top.Placed = 0;
    // A colour changes no size, so the group must not be placed again.
    last.SetColor({1, 0, 0, 1});
    RunFrames(2);
    EXPECT_EQ(Top.Placed, 0);

    wraps.SetText("aaaa");
    RunFrames(1);
    EXPECT_EQ(PlaceOf(last.Owner()), (Rect{0, 20, 100, 20}));
    EXPECT_EQ(Top.Placed, 2);  // once on each axis
}

TEST_F(LayoutTest, NoticesWhatHappensAmongTheChildren) {
    SceneObject& first = AddText("a", Top.Owner()).Owner();
    SceneObject& second = AddText("b", Top.Owner()).Owner();
    SceneObject& third = AddText("c", Top.Owner()).Owner();
    // The results keep the order first, second, third, whatever the order of the siblings is.
    const auto tops = [&] {
        RunFrames(1);
        return std::vector{PlaceOf(first).y, PlaceOf(second).y, PlaceOf(third).y};
    };
    EXPECT_THAT(tops(), ElementsAre(0, 20, 40));
    third.SetSiblingIndex(0);
    EXPECT_THAT(tops(), ElementsAre(20, 40, 0));
    first.SetActive(false);
    // Only the second is looked at, as the inactive first isn't placed and its old value means
    // nothing here.
    EXPECT_EQ(tops()[1], 20);
    first.SetActive(true);
    LayoutElement& element = third.Add<LayoutElement>();
    element.Height.Preferred = 50;
    EXPECT_THAT(tops(), ElementsAre(50, 70, 0));
    element.Ignored = true;
    // Ignored is a plain field, so nobody hears of the change without this call. The third then
    // keeps its old place at 0, and the others close up as if it weren't there.
    MarkForLayout(third);
    EXPECT_THAT(tops(), ElementsAre(0, 20, 0));
    World.DestroyNow(first);
    RunFrames(1);
    EXPECT_EQ(PlaceOf(second).y, 0);
}

TEST_F(LayoutTest, ALabelThatIsSwitchedOffOrRemovedWantsNothing) {
    Label &first = AddText("a", Top.Owner()), &second = AddText("b", Top.Owner()), &last = AddText("c", Top.Owner());
    RunFrames(1);
    // Only the label goes, here and below. Its object stays a child of the column, but with a
    // height of 0.
    first.SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(PlaceOf(last.Owner()).y, 20);
    World.DestroyNow(second);
    RunFrames(1);
    EXPECT_EQ(PlaceOf(last.Owner()).y, 0);
}

TEST_F(LayoutTest, WhoLeavesAGridFitsItselfAgain) {
    GridLayoutGroup& grid = World.Create("grid").Add<GridLayoutGroup>();
    Label& text = AddText("aaa", grid.Owner());
    text.Owner().Add<ContentSizeFitter>().SetHorizontalFit(FitMode::PreferredSize);
    RunFrames(1);
    // Inside the grid the cell size wins over the fitter.
    EXPECT_EQ(text.Rectangle().Size().x, grid.CellSize().x);
    text.Owner().SetParent(nullptr);
    RunFrames(1);
    // On its own again, the fitter applies: three letters of 10.
    EXPECT_EQ(text.Rectangle().Size().x, 30);
}

TEST_F(LayoutTest, WhatRunsMeanwhileMayChangeTheTree) {
    // A group that comes back places the children that it has now.
    Column& late = World.Create("late", &Top.Owner()).Add<Column>();
    for (const char* text : {"a", "b", "c"}) AddText(text, late.Owner());
    RunFrames(1);
    late.SetEnabled(false);
    while (late.Owner().Children().size() > 1) World.DestroyNow(*late.Owner().Children().front());
    RunFrames(1);
    Reacting& reacting = World.Create("reacting", &Top.Owner()).Add<Reacting>();
    // Top gives its children the new width, which calls this in the middle of the pass. The group
    // that comes back had three children when it was last laid out and now has one, so using its
    // old list would reach destroyed objects.
    reacting.Resized = [&] { late.SetEnabled(true); };
    Top.Rectangle().SetSize({200, 300});
    RunFrames(1);
    EXPECT_EQ(PlaceOf(*late.Owner().Children().front()), (Rect{0, 0, 200, 20}));

    reacting.Resized = [] {};
    // Measuring can happen again after the change, so done lets the tree be rebuilt only once. The
    // loop spares the last child, which is the reacting object itself; destroying that would end
    // this very lambda while it runs. The twenty new children can also move the storage of a list
    // that is being walked.
    reacting.Measured = [&, done = false]() mutable {
        if (std::exchange(done, true)) return;
        while (Top.Owner().Children().size() > 1) World.DestroyNow(*Top.Owner().Children().front());
        for (int i = 0; i < 20; ++i) AddText("new", Top.Owner());
    };
    MarkForLayout(Top.Owner());
    RunFrames(1);
    // Nineteen texts of 20 lie above the last one, and the reacting object adds no height.
    EXPECT_EQ(PlaceOf(*Top.Owner().Children().back()).y, 380);
}

TEST_F(LayoutTest, AFitterIsAsLargeAsItsContentWants) {
    SceneObject& outside = World.Create("outside");
    ContentSizeFitter& fitter = outside.Add<ContentSizeFitter>();
    fitter.SetVerticalFit(FitMode::PreferredSize);
    Column& column = outside.Add<Column>();
    column.Rectangle().SetSize({70, 10});
    Label& text = AddText("aaaa bbbb", outside);
    RunFrames(1);
    // 70 is too narrow for the nine letters, so they take two lines. Only the height is fitted,
    // and the width stays as it was set.
    EXPECT_EQ(column.Rectangle().Size(), (Vec2{70, 40}));
    column.Rectangle().SetSize({90, 40});
    RunFrames(1);
    // At 90 they fit in one line, so the fitter shrinks as well as grows.
    EXPECT_EQ(column.Rectangle().Size(), (Vec2{90, 20}));
    EXPECT_EQ(PlaceOf(text.Owner()), (Rect{0, 0, 90, 20}));
}

TEST_F(LayoutTest, OfSeveralWishesTheHighestPriorityCounts) {
    SceneObject& object = AddText("aaaa", Top.Owner()).Owner();
    LayoutElement& fixed = object.Add<LayoutElement>();
    fixed.Width.Min = 60;
    // Beats the 20 that the label wants, until the priority drops below the label's. No frame is
    // run, as WantedSizeOf measures on the spot.
    fixed.Height.Preferred = 5;
    EXPECT_EQ(WantedSizeOf(object, LayoutAxis::Horizontal).Preferred, 60);  // 40, but never below the minimum
    EXPECT_EQ(WantedSizeOf(object, LayoutAxis::Vertical).Preferred, 5);
    fixed.Priority = -1;
    EXPECT_EQ(WantedSizeOf(object, LayoutAxis::Vertical).Preferred, 20);
}

TEST_F(LayoutTest, AGridPlacesItsCells) {
    GridLayoutGroup& grid = World.Create("grid").Add<GridLayoutGroup>();
    grid.Rectangle().SetSize({100, 100});
    grid.SetCellSize({30, 20});
    grid.SetSpacing({5, 10});
    for (int i = 0; i < 4; ++i) World.Create("cell", &grid.Owner()).Add<Graphic>();
    const auto places = [&] {
        RunFrames(1);
        std::vector<Vec2> result;
        for (const auto& child : grid.Owner().Children()) result.push_back({PlaceOf(*child).x, PlaceOf(*child).y});
        return result;
    };
    // Three columns of 30 with 5 between them need exactly 100.
    EXPECT_THAT(places(), ElementsAre(Vec2{0, 0}, Vec2{35, 0}, Vec2{70, 0}, Vec2{0, 30}));
    // Two rows of 20 with 10 between them.
    EXPECT_EQ(grid.PreferredHeight(), 50);
    // The first cell takes the lower right place of the block and the rest go left, then up. The
    // block itself stays at the top of the grid, so its lower row is at 30 and not at 80.
    grid.SetStartCorner(GridCorner::LowerRight);
    EXPECT_THAT(places(), ElementsAre(Vec2{70, 30}, Vec2{35, 30}, Vec2{0, 30}, Vec2{70, 0}));
    grid.SetStartCorner(GridCorner::UpperLeft);
    grid.SetStartAxis(LayoutAxis::Vertical);
    grid.SetConstraint(GridConstraint::FixedRowCount);
    // With one row, the fourth cell goes to 105, beyond the width of 100, instead of starting
    // another row.
    grid.SetConstraintCount(0);  // counts as one
    EXPECT_THAT(places(), ElementsAre(Vec2{0, 0}, Vec2{35, 0}, Vec2{70, 0}, Vec2{105, 0}));
    grid.SetConstraint(GridConstraint::Flexible);
    grid.SetCellSize({0, 0});
    // Cell and spacing add up to 0, by which the width can't be divided to count columns.
    grid.SetSpacing({0, 0});  // any number fits
    EXPECT_THAT(places(), ElementsAre(Vec2{}, Vec2{}, Vec2{}, Vec2{}));
}
