/*
 * Checks which object a screen point hits, when a press and a release make a click, and how a
 * canvas is scaled to its screen. Add places an image by its lower left corner, and At gives the
 * name of the object hit, or an empty text where there is none. Images added later lie on top of
 * earlier ones, which decides the expected names.
 */
#include "platform/ui/hits.hpp"

#include "platform/ui/canvas_scaler.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/rect_mask.hpp"
#include "support/game_test.hpp"

using namespace platform;

namespace {

// A canvas of 200 x 100 pixels with the origin in its lower left corner.
class HitsTest : public GameTest {
protected:
    HitsTest() { Device->Screen = {200, 100, 60}; }

    Canvas& Sheet = World.Create("canvas").Add<Canvas>();
    Image& Add(const char* name, Rect area, SceneObject* parent = nullptr) {
        Image& image = World.Create(name, parent ? parent : &Sheet.Owner()).Add<Image>();
        UiRectangle& rectangle = image.Rectangle();
        // With anchors and pivot in the lower left corner, position and size delta equal the area
        // as written.
        for (const auto set : {&UiRectangle::SetAnchorMin, &UiRectangle::SetAnchorMax, &UiRectangle::SetPivot})
            (rectangle.*set)({0, 0});
        rectangle.SetAnchoredPosition({area.x, area.y});
        rectangle.SetSizeDelta({area.width, area.height});
        return image;
    }
    static std::string At(float x, float y) {
        const Hit hit = HitAt({x, y});
        return hit.Object ? hit.Object->Name : "";
    }
};

class Clicked : public Component, public ClickHandler {
public:
    int Clicks = 0;
    void WhenClicked(const PointerEvent&) override { ++Clicks; }
};

}  // namespace

TEST_F(HitsTest, TheTopmostGraphicIsHit) {
    RunFrames(1);
    Image& back = Add("back", {0, 0, 100, 100});
    Add("child", {50, 50, 100, 20}, &back.Owner());  // reaches out of its parent
    Image& front = Add("front", {0, 0, 60, 60});
    EXPECT_EQ(At(10, 10), "front");
    EXPECT_EQ(At(55, 55), "front");
    // x = 140 is beyond the parent, which ends at 100; without a mask the child can still be hit
    // there.
    EXPECT_EQ(At(140, 60), "child");
    EXPECT_EQ(At(10, 80), "back");
    EXPECT_EQ(At(180, 10), "");
    front.SetTakesHits(false);
    EXPECT_EQ(At(10, 10), "back");
    EXPECT_EQ(At(55, 55), "child");
    back.Hidden = true;
    EXPECT_EQ(At(10, 10), "");
}

TEST_F(HitsTest, OnlyWhatCanBeSeenIsHit) {
    RunFrames(1);
    Image& image = Add("image", {0, 0, 100, 100});
    // A scale of 0 along z keeps the flat image visible, while 0 along x or y, or a turn of 90
    // degrees, leaves no area to hit.
    const struct {
        Vec3 Scale;
        Vec3 Turn;
        const char* Hit;
    } cases[] = {
        {{1, 1, 0}, {}, "image"}, {{0, 0, 0}, {}, ""}, {{0, 1, 1}, {}, ""}, {{1, 0, 1}, {}, ""}, {{1, 1, 1}, {0, 90, 0}, ""}};
    for (const auto& [scale, turn, hit] : cases) {
        image.Rectangle().SetLocalScale(scale);
        image.Rectangle().SetLocalRotation(Quaternion::FromEuler(turn));
        EXPECT_EQ(At(50, 50), hit) << scale.x << scale.y << scale.z;
        EXPECT_EQ(At(180, 90), "");
    }
}

TEST_F(HitsTest, AMaskRefusesWhatItHides) {
    RunFrames(1);
    Image& window = Add("window", {0, 0, 100, 50});
    window.Owner().Add<RectMask>().Padding = {10, 0, 0, 0};
    Add("row", {0, 0, 100, 100}, &window.Owner());
    EXPECT_EQ(At(50, 40), "row");
    EXPECT_EQ(At(50, 60), "");
    // x = 5 lies in the padding of 10, so neither the row nor the window itself is hit.
    EXPECT_EQ(At(5, 40), "");
}

TEST_F(HitsTest, APressAndAReleaseOnOneObjectAreAClick) {
    RunFrames(1);
    const Clicked& clicked = Add("button", {0, 0, 50, 50}).Owner().Add<Clicked>();
    PressAt({10, 10});
    ReleaseAt({40, 40});
    EXPECT_EQ(clicked.Clicks, 1);
    PressAt({10, 10});
    // The release at x = 60 is past the button's edge at 50, so no click follows.
    ReleaseAt({60, 40});
    EXPECT_EQ(clicked.Clicks, 1);
}

TEST_F(HitsTest, ACanvasIsScaledToItsReference) {
    auto& scaler = Sheet.Owner().Add<CanvasScaler>();  // the screen is 200 x 100
    // The screen is 0.5 times the reference in width and 2 times in height. Weight 0 takes the
    // first, 1 the second, and 0.5 their geometric mean, the root of 0.5 * 2, which is 1; the
    // plain mean would be 1.25.
    scaler.SetReferenceSize({400, 50});
    EXPECT_EQ(Sheet.ScaleFactor(), 0.5f);
    scaler.SetMatchWeight(1);
    EXPECT_EQ(Sheet.ScaleFactor(), 2);
    scaler.SetMatchWeight(0.5f);
    EXPECT_FLOAT_EQ(Sheet.ScaleFactor(), 1);
    Device->Screen.Width = 800;
    // The setters above act at once, while the new screen size is given a frame. 800 / 400 and 100
    // / 50 are both 2, so the weight no longer matters.
    RunFrames(1);
    EXPECT_FLOAT_EQ(Sheet.ScaleFactor(), 2);
}
