/*
 * Checks how a rectangle gets its size and place from anchors, pivot and offsets, and how it
 * relates to the screen. The fixture has a parent of 200 x 100 around the origin with one child,
 * and the tests set the child's anchors and then change the parent or the child. Sizes and places
 * are read back right after a change, without running a frame; only a new screen size waits for
 * the next one.
 */
#include "platform/ui/rectangle.hpp"

#include "platform/rendering/camera.hpp"
#include "platform/ui/canvas.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

class Listener : public Component {
public:
    int Resized = 0;
    void WhenResized() override { ++Resized; }
};

class RectangleTest : public GameTest {
protected:
    // 200 x 100, its centre at the origin.
    RectangleTest()
        : Parent(World.Create("parent").Add<UiRectangle>()), Child(World.Create("child", &Parent.Owner()).Transform()) {
        Parent.SetSizeDelta({200, 100});
    }
    // The cast relies on an object created under a UiRectangle having one as its transform.
    UiRectangle& Rect() { return static_cast<UiRectangle&>(Child); }

    // Must stay above Child, which is created under Parent's owner in the constructor.
    UiRectangle& Parent;
    Transform& Child;
};

}  // namespace

TEST_F(RectangleTest, HangsOnItsAnchors) {
    Rect().SetAnchorMin({0, 0});
    Rect().SetAnchorMax({0.5f, 1});
    Rect().SetSizeDelta({-20, -10});
    Rect().SetAnchoredPosition({3, 0});
    // The anchors span half the width and the whole height, 100 x 100, to which the size delta of
    // -20 and -10 is added.
    EXPECT_EQ(Rect().Size(), (Vec2{80, 90}));
    EXPECT_EQ(Rect().LocalPosition(), (Vec3{-47, 0, 0}));  // a quarter of the way, that is 50 left of the centre
    EXPECT_THAT(Rect().WorldCorners(), ElementsAre(Vec3{-87, -45, 0}, Vec3{-87, 45, 0}, Vec3{-7, 45, 0}, Vec3{-7, -45, 0}));
    // Offsets run from an anchor to the corner of the same side: the left edge at -87 is 13 from
    // the anchor at -100, and the right one at -7 is 7 short of the anchor at 0.
    EXPECT_EQ(Rect().OffsetMin(), (Vec2{13, 5}));
    EXPECT_EQ(Rect().OffsetMax(), (Vec2{-7, -5}));

    Parent.SetSizeDelta({400, 100});
    // The span grows to 200, less 20. Its middle moves to -100, and the 3 are added as before.
    EXPECT_EQ(Rect().Size(), (Vec2{180, 90}));
    EXPECT_EQ(Rect().LocalPosition(), (Vec3{-97, 0, 0}));
}

TEST_F(RectangleTest, WorldPositionsAndSizesAreWrittenBack) {
    Rect().SetAnchorMin({0, 0});
    Rect().SetAnchorMax({1, 0});
    Rect().SetPosition({10, 20, 5});
    // The anchors lie on the parent's lower edge at -50, so a height of 20 is 70 above them.
    EXPECT_EQ(Rect().AnchoredPosition(), (Vec2{10, 70}));
    EXPECT_EQ(Rect().Position(), (Vec3{10, 20, 5}));
    Rect().SetSize({150, 30});
    // Across, the anchors already span 200, so a width of 150 is stored as -50. Their vertical
    // span is 0, so the height is stored as it is.
    EXPECT_EQ(Rect().SizeDelta(), (Vec2{-50, 30}));
}

TEST_F(RectangleTest, AnOffsetMovesOneCorner) {
    Rect().SetPivot({0, 0.5f});
    Rect().SetOffsetMin({30, 0});
    Rect().SetOffsetMax({130, 50});
    EXPECT_EQ(Rect().OffsetMin(), (Vec2{30, 0}));
    EXPECT_EQ(Rect().SizeDelta(), (Vec2{100, 50}));
    // The pivot is in the middle of the left edge: x 30, and y halfway between 0 and 50.
    EXPECT_EQ(Rect().AnchoredPosition(), (Vec2{30, 25}));
}

TEST_F(RectangleTest, FindsItsPointBehindOneOfTheScreen) {
    Child.SetLocalPosition({10, 20, 50});
    Child.SetLocalScale({2, 2, 1});
    // Without a camera, screen and world coordinates are the same. Position and scale are undone:
    // (30 - 10) / 2 and (10 - 20) / 2.
    EXPECT_EQ(Rect().FromScreen({30, 10}, nullptr), (Vec2{10, -5}));

    Device->Screen = {1000, 500, 60};
    Camera& camera = World.Create("camera").Add<Camera>();
    // The view reaches 50 up and, on a screen twice as wide as high, 100 to the side. The point is
    // thus (100, 0) in the world, and (100 - 10) / 2 = 45.
    camera.FieldOfView = 90;  // 50 away, the right edge of the screen is at x 100
    EXPECT_THAT(Rect().FromScreen({1000, 250}, &camera), Near(Vec2{45, -10}));
}

TEST_F(RectangleTest, ComponentsHearOfANewSize) {
    Listener& listener = Child.Owner().Add<Listener>();
    Parent.SetSizeDelta({300, 100});
    EXPECT_EQ(listener.Resized, 0);  // its own size stays
    Rect().SetAnchorMin({0, 0.5f});
    Rect().SetAnchorMax({1, 0.5f});
    // Moving the anchors has changed the size too, so the count starts again.
    listener.Resized = 0;
    Parent.SetSizeDelta({350, 100});
    EXPECT_EQ(listener.Resized, 1);
    Child.Owner().SetParent(nullptr);
    // Without a parent the anchors span nothing, and the size falls from 450 to the size delta of
    // 100.
    EXPECT_EQ(listener.Resized, 2);
    EXPECT_EQ(Rect().Size(), (Vec2{100, 100}));
}

TEST_F(RectangleTest, ACopyFitsItsNewParent) {
    Rect().SetAnchorMin({0, 0});
    Rect().SetAnchorMax({1, 1});
    Rect().SetSizeDelta({});
    SceneObject& inner = World.Create("inner", &Child.Owner());
    static_cast<UiRectangle&>(inner.Transform()).SetAnchorMin({0, 0});
    SceneObject& other = World.Create("other", &Parent.Owner());
    SceneObject& copy = World.Instantiate(Child.Owner(), &other);
    // The child fills its parent, so the copy takes the 100 x 100 of the new one. The inner
    // anchors span half of that, which with the size delta of 100 makes 150, where the original
    // has 200 x 150.
    EXPECT_EQ(copy.Get<UiRectangle>()->Size(), (Vec2{100, 100}));
    EXPECT_EQ(copy.FindChild("inner")->Get<UiRectangle>()->Size(), (Vec2{150, 150}));
}

TEST_F(RectangleTest, TheTopmostCanvasCoversTheScreen) {
    Device->Screen = {1000, 500, 60};
    Canvas& canvas = World.Create("canvas").Add<Canvas>();
    canvas.SetScaleFactor(2);
    Canvas& inner = World.Create("inner", &canvas.Owner()).Add<Canvas>();
    auto* const rectangle = canvas.Owner().Get<UiRectangle>();
    // The size is that of the screen divided by the scale factor, while the world corners stay in
    // pixels.
    EXPECT_EQ(rectangle->Size(), (Vec2{500, 250}));
    EXPECT_THAT(rectangle->WorldCorners(), ElementsAre(Vec3{0, 0, 0}, Vec3{0, 500, 0}, Vec3{1000, 500, 0}, Vec3{1000, 0, 0}));
    // A canvas inside another takes over its scale factor but keeps a rectangle of its own.
    EXPECT_EQ(inner.ScaleFactor(), 2);
    EXPECT_EQ(inner.Owner().Get<UiRectangle>()->Size(), (Vec2{100, 100}));
    Device->Screen = {500, 1000, 60};
    RunFrames(1);
    EXPECT_EQ(rectangle->Size(), (Vec2{250, 500}));
    EXPECT_THROW(canvas.SetScaleFactor(0), ArgumentOutOfRangeError);
}
