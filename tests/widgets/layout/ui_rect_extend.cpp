/*
 * Checks helpers that place, measure and convert rectangles by plain numbers. The fixture puts a
 * child into a parent; the tests either move the child through a helper and read the rectangle, or
 * set it up and ask the helper. The parent's middle is at the origin of the world, so the expected
 * world points can be worked out by hand.
 */
#include "widgets/layout/ui_rect_extend.hpp"

#include "platform/basics/errors.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using Dorrik::CustomUI::UiRectExtend;
using platform::UiRectangle;
using platform::Vec2;
using platform::Vec3;
using testing::ElementsAre;

class UiRectExtendTest : public GameTest {
protected:
    // 400 x 200 at the origin; the rectangle in it is 100 x 50, its offsets (30, 0) and (130, 50).
    UiRectExtendTest()
        : Parent(World.Create("parent").Add<UiRectangle>()), Rect(World.Create("child", &Parent.Owner()).Add<UiRectangle>()) {
        Parent.SetSizeDelta({400, 200});
        Rect.SetSizeDelta({100, 50});
        Rect.SetAnchoredPosition({80, 25});
    }

    // The initialiser of Rect uses Parent, and members are initialised in the order of their
    // declaration, so Parent must stay first.
    UiRectangle& Parent;
    UiRectangle& Rect;
};

TEST_F(UiRectExtendTest, SidesMoveWithoutResizing) {
    // The distances count inwards from the side named: 20 from the right puts the maximum at -20
    // and, with a width of 100, the minimum at -120. When Set gets distances for opposite sides,
    // the right wins over the left and the bottom over the top.
    const struct {
        void (*Move)(UiRectangle&);
        Vec2 Min, Max;
    } cases[] = {
        {[](UiRectangle& rt) { UiRectExtend::Left(rt, 10); }, {10, 0}, {110, 50}},
        {[](UiRectangle& rt) { UiRectExtend::Right(rt, 20); }, {-120, 0}, {-20, 50}},
        {[](UiRectangle& rt) { UiRectExtend::Top(rt, 5); }, {30, -55}, {130, -5}},
        {[](UiRectangle& rt) { UiRectExtend::Bottom(rt, 15); }, {30, 15}, {130, 65}},
        {[](UiRectangle& rt) { UiRectExtend::Set(rt, 10, 20, 5, 15); }, {-120, 15}, {-20, 65}},
    };
    for (const auto& [move, min, max] : cases) {
        // The cases share one rectangle, so each starts from the same place.
        Rect.SetAnchoredPosition({80, 25});
        move(Rect);
        EXPECT_EQ(Rect.OffsetMin(), min);
        EXPECT_EQ(Rect.OffsetMax(), max);
    }
}

TEST_F(UiRectExtendTest, TheTrueSizeIsThatOnTheScreen) {
    EXPECT_EQ(UiRectExtend::TrueSize(Rect), (Vec2{100, 50}));
    UiRectExtend::SetAnchorMinMax(Rect, 0, 0.5f, 1, 0.5f);
    UiRectExtend::SetSizeDelta(Rect, -30, 20);
    // Anchors from 0 to 1 add the parent's width, 400 - 30 = 370. Those for the height coincide,
    // so 20 stays 20.
    EXPECT_EQ(UiRectExtend::TrueSize(Rect), (Vec2{370, 20}));
}

TEST_F(UiRectExtendTest, PointsGoToTheWorldAndBack) {
    UiRectExtend::SetPivot(Rect, 0, 1);
    // The new pivot stays at (80, 25) and the rectangle moves around it, to 80..180 and -25..25.
    // The point returned is the middle of that.
    EXPECT_THAT(UiRectExtend::GetWidgetWorldPoint(Rect), Near(Vec3{130, 0, 0}));
    EXPECT_THROW(UiRectExtend::GetWidgetWorldPoint(Parent), platform::ArgumentError);

    UiRectExtend::SetLocalEulerAngles(Rect, 0, 0, 90);
    float x = 10, y = 0, z = 2;
    UiRectExtend::LuaTransformPoint(Rect, x, y, z);
    // The quarter turn takes (10, 0) to (0, 10), and the pivot at (80, 25) is added. The floats
    // passed in are overwritten with the result.
    EXPECT_THAT((Vec3{x, y, z}), Near(Vec3{80, 35, 2}));
    EXPECT_THAT(UiRectExtend::GetWorldPointInWidget(Rect, {x, y, z}), Near(Vec3{10, 0, 2}));
    UiRectExtend::LuaInverseTransformPoint(Rect, x, y, z);
    EXPECT_THAT((Vec3{x, y, z}), Near(Vec3{10, 0, 2}));
}

TEST_F(UiRectExtendTest, CornersComeAsNumbers) {
    Parent.SetSizeDelta({100, 50});
    float c[12];
    UiRectExtend::LuaGetWorldCorners(Parent, c[0], c[1], c[2], c[3], c[4], c[5], c[6], c[7], c[8], c[9], c[10], c[11]);
    // Three numbers for each corner, clockwise from the lower left one.
    EXPECT_THAT(c, ElementsAre(-50, -25, 0, -50, 25, 0, 50, 25, 0, 50, -25, 0));
}

TEST_F(UiRectExtendTest, OneOffsetOrDepthLeavesTheOthers) {
    UiRectExtend::SetOffsetMaxX(Rect, 200);
    UiRectExtend::SetOffsetMinX(Rect, 20);
    // The sides move one at a time, so the width grows to 200 - 20 = 180 while the heights stay.
    EXPECT_EQ(Rect.OffsetMin(), (Vec2{20, 0}));
    EXPECT_EQ(Rect.OffsetMax(), (Vec2{200, 50}));
    UiRectExtend::SetAnchorPosition3D(Rect, 1, 2, 3);
    // Anchors and pivots are in the middle, so the anchored and the local position agree.
    EXPECT_EQ(Rect.LocalPosition(), (Vec3{1, 2, 3}));
    UiRectExtend::SetAnchorPosition(Rect, 4, 5);
    EXPECT_EQ(Rect.LocalPosition(), (Vec3{4, 5, 3}));
}
