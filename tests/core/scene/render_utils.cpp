/*
 * Checks helpers for measuring boxes on the screen, for plane, polygon and curve geometry, and for
 * renderer settings. The fixture sets up a screen and an orthographic camera with round numbers,
 * so that expected shares can be worked out by hand. Tests that need neither use no fixture and
 * pass plain values. Where a call has an output argument, its state after a failed call is checked
 * too.
 */
#include "core/scene/render_utils.hpp"

#include "platform/basics/errors.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace testing;

namespace Dorrik {

using platform::Camera;
using platform::Vec2;
using platform::Vec3;

// A picture of 1000 x 500 pixels in which a unit of the scene is a pixel; the middle of it is (0, 0).
class RenderUtilsTest : public GameTest {
protected:
    // The orthographic size is half the height of the view: 250 gives 500 units for 500 pixels.
    // The width follows from the shape of the screen.
    RenderUtilsTest() {
        Device->Screen = {1000, 500, 60};
        View.Orthographic = true;
        View.OrthographicSize = 250;
    }
    float Measure(const platform::Bounds& bounds) { return RenderUtils::GetRelativeHeight(bounds, &View, Seen, false); }

    Camera& View = World.Create("Camera").Add<Camera>();
    bool Seen = false;
};

TEST_F(RenderUtilsTest, MeasuresBoxesOnTheScreen) {
    // The result is the larger share of the two sides: 100 / 1000 is 0.1 and 300 / 500 is 0.6.
    EXPECT_FLOAT_EQ(Measure({{0, 0, 10}, {100, 300, 1}}), 0.6f);
    EXPECT_TRUE(Seen);
    EXPECT_FLOAT_EQ(Measure({{0, 0, 10}, {9000, 9000, 1}}), 1);
    // The box spans x from 300 to 700; the 200 pixels up to the edge at 500 give 200 / 1000.
    EXPECT_FLOAT_EQ(Measure({{500, 0, 10}, {400, 10, 1}}), 0.2f);  // half of it is beyond the edge
    EXPECT_FLOAT_EQ(Measure({{5000, 0, 10}, {400, 10, 1}}), 0);
    EXPECT_FALSE(Seen);

    EXPECT_FLOAT_EQ(RenderUtils::CalcHeightInScreen(View, {{0, 0, 10}, {10, 100, 10}}), 0.2f);
    // The box reaches from 200 to 300 in height and is cut at 250, which leaves 50 / 500.
    EXPECT_FLOAT_EQ(RenderUtils::CalcHeightInScreen(View, {{0, 250, 10}, {10, 100, 10}}), 0.1f);

    // A camera on the right half of the screen measures in its own half.
    View.ViewRect = {0.5f, 0, 0.5f, 1};
    // The box covers 250 of the 500 pixels in that half; measured against the whole screen it
    // would be 0.25.
    EXPECT_FLOAT_EQ(Measure({{0, 0, 10}, {250, 10, 1}}), 0.5f);
}

TEST_F(RenderUtilsTest, MeasuresNothingWithoutAPicture) {
    const platform::Bounds box{{0, 0, 10}, {0.1f, 300, 1}};
    // On a screen one pixel wide the answer is 0 although the box is 300 high. It is narrow enough
    // to fit, so it still counts as seen.
    Device->Screen.Width = 1;
    EXPECT_EQ(Measure(box), 0);
    EXPECT_TRUE(Seen);
    Device->Screen.Width = 1000;
    View.SetEnabled(false);
    EXPECT_EQ(Measure(box), 0);
    EXPECT_FALSE(Seen);
    EXPECT_EQ(RenderUtils::GetRelativeHeight(box, nullptr, Seen, true), 0);
    EXPECT_THAT(TakeTexts(), IsEmpty());
}

TEST_F(RenderUtilsTest, TellsWhatItMeasured) {
    // The limits are logged after cutting, so a height of 9000 shows as 0 to 500.
    RenderUtils::GetRelativeHeight({{0, 0, 10}, {100, 9000, 1}}, &View, Seen, true);
    EXPECT_THAT(TakeTexts(), ElementsAre("包围盒屏幕位置, minX: 450, maxX: 550, minY: 0, maxY: 500"));
}

TEST_F(RenderUtilsTest, KnowsWhatIsOnTheScreen) {
    EXPECT_TRUE(RenderUtils::IsInViewport(&View, {499, -249, 10}));
    // Depth does not count, so a point behind the camera is in. A point exactly on the left edge,
    // as in the next check, is out.
    EXPECT_TRUE(RenderUtils::IsInViewport(&View, {0, 0, -10}));
    EXPECT_FALSE(RenderUtils::IsInViewport(&View, {-500, 0, 10}));
    EXPECT_FALSE(RenderUtils::IsInViewport(nullptr, {0, 0, 10}));
}

TEST(RenderUtils, CutsPlanesWithSegments) {
    const platform::Plane ground{{0, 1, 0}, -2};  // at height 2
    Vec3 at{9, 9, 9};
    // Height 2 is a quarter of the way from 0 to 8, so the crossing is at x = 1.
    EXPECT_TRUE(RenderUtils::LineSegmentInterPlane(ground, {50, 2, 50}, {0, 0, 0}, {4, 8, 0}, at));
    EXPECT_THAT(at, Near(Vec3{1, 2, 0}));
    // A segment that merely ends on the plane is no crossing, and the output is cleared rather
    // than left at its former value.
    EXPECT_FALSE(RenderUtils::LineSegmentInterPlane(ground, {50, 2, 50}, {0, 0, 0}, {4, 2, 0}, at));
    EXPECT_EQ(at, Vec3());
}

TEST(RenderUtils, KnowsConvexPolygons) {
    std::vector<Vec2> square{{0, 0}, {2, 0}, {2, 2}, {0, 2}};
    // Both windings must give the same answer. Two reversals restore the order, so after the loop
    // the first edge is again the one at y = 0.
    for (int winding = 0; winding < 2; ++winding, std::ranges::reverse(square)) {
        EXPECT_TRUE(RenderUtils::IsPointInConvexPolygon({1, 1}, square));
        EXPECT_FALSE(RenderUtils::IsPointInConvexPolygon({3, 1}, square));
    }
    EXPECT_TRUE(RenderUtils::IsPointInConvexPolygon({5, 0}, square));  // on the line of the first edge
    EXPECT_FALSE(RenderUtils::IsPointInConvexPolygon({0, 0}, std::span(square).first(2)));
}

TEST(RenderUtils, MakesTerrainQuads) {
    const auto quad = RenderUtils::CreateTerrainQuad("Sea", 4, 2);
    EXPECT_EQ(quad->Name, "Sea");
    EXPECT_THAT(quad->Vertices, ElementsAre(Vec3{-2, 0, -1}, Vec3{2, 0, -1}, Vec3{-2, 0, 1}, Vec3{2, 0, 1}));
    EXPECT_THAT(quad->TextureCoordinates, ElementsAre(Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}));
    // The triangles share the diagonal from 0 to 3 and are wound to face up like the normals: for
    // the first, (4, 0, 2) x (4, 0, 0) is (0, 8, 0).
    EXPECT_THAT(quad->Triangles, ElementsAre(0, 3, 1, 3, 0, 2));
    EXPECT_THAT(quad->Normals, Each(Vec3{0, 1, 0}));
    EXPECT_EQ(quad->Bounds, (platform::Bounds{{0, 0, 0}, {4, 0, 2}}));
}

TEST(RenderUtils, FollowsSplines) {
    const Vec3 start{0, 0, 0}, end{4, 0, 0}, control{2, 4, 0};
    const auto points = RenderUtils::GetSplineCurvePointList(start, end, control, 0.25f);
    // The curve is quadratic. At 0.25 the control point weighs 0.375 and the end 0.0625, so x =
    // 0.75 + 0.25 = 1 and y = 0.375 * 4 = 1.5.
    EXPECT_THAT(points, ElementsAre(start, Near(Vec3{1, 1.5f, 0}), Near(Vec3{2, 2, 0}), Near(Vec3{3, 1.5f, 0}), end));
    EXPECT_THAT(RenderUtils::GetSplineCurvePointList(start, end, control, 1), ElementsAre(start, end));
    EXPECT_EQ(RenderUtils::GetSplineCurvePoint(start, end, control, -1), start);
    EXPECT_EQ(RenderUtils::GetSplineCurvePoint(start, end, control, 2), end);

    std::vector<Vec3> room(7);
    EXPECT_EQ(RenderUtils::GetSplineCurvePointListNonAlloc(start, end, control, 0.25f, room), 5);
    EXPECT_THAT(std::span(room).first(5), ElementsAreArray(points));
    // Points are written until the room runs out, so a caller who catches the error finds the
    // beginning of the curve in it.
    room.assign(2, {});
    EXPECT_THROW(RenderUtils::GetSplineCurvePointListNonAlloc(start, end, control, 0.25f, room), platform::IndexOutOfRangeError);
    EXPECT_EQ(room[1], points[1]);
    // None of these steps can be walked: 0, a negative step and NaN never reach the end, and 1e-9
    // would ask for about a billion points.
    for (const float step : {0.0f, -1.0f, 1e-9f, std::numeric_limits<float>::quiet_NaN()})
        EXPECT_THROW(RenderUtils::GetSplineCurvePointList(start, end, control, step), platform::ArgumentOutOfRangeError);
}

TEST(RenderUtils, FindsThePointBeside) {
    EXPECT_EQ(RenderUtils::GetPointVerticalToLineOnXZ({0, 7, 0}, {0, 0, 1}, true), (Vec3{1, 7, 0}));
    EXPECT_EQ(RenderUtils::GetPointVerticalToLineOnXZ({0, 7, 0}, {0, 0, 1}, false), (Vec3{-1, 7, 0}));
}

TEST_F(RenderUtilsTest, NamesTheWayToAChild) {
    auto& a = World.Create("A");
    auto& b = World.Create("B", &a);
    auto& c = World.Create("C", &b);
    EXPECT_EQ(RenderUtils::GetChildPath(a.Transform(), c.Transform()), "B/C");
    // b is not below c, so the path is given from the top of the tree instead.
    EXPECT_EQ(RenderUtils::GetChildPath(c.Transform(), b.Transform()), "A/B");
    EXPECT_EQ(RenderUtils::GetChildPath(b.Transform(), b.Transform()), "B");
}

TEST(RenderUtils, SwitchesTheRenderer) {
    auto& settings = platform::RenderSettings::Current();
    RenderUtils::ActiveCurveFog(true);
    EXPECT_TRUE(settings.Keywords.IsOn("CURVE_FOG_ON"));
    RenderUtils::ActiveCurveFog(false);
    EXPECT_FALSE(settings.Keywords.IsOn("CURVE_FOG_ON"));

    platform::Material material;
    RenderUtils::ActivateKeyword(material, "GLOW", true);
    EXPECT_TRUE(material.Keywords.IsOn("GLOW"));
    EXPECT_FALSE(settings.Keywords.IsOn("GLOW"));

    RenderUtils::SetFogDensity(0.5f);
    EXPECT_EQ(RenderUtils::GetCurrentFogDensity(), 0.5f);

    const auto standard = std::make_shared<platform::StandardPipelineSettings>();
    settings.Pipeline = standard;
    RenderUtils::SetShadowDistance(120);
    EXPECT_EQ(standard->ShadowDistance, 120);
    // Without a pipeline there is no distance to set, and the call must not fail. The settings are
    // shared with other tests, so they are put back to their defaults at the end.
    settings.Pipeline = nullptr;
    RenderUtils::SetShadowDistance(60);
    settings = {};
}

TEST(RenderUtils, ChangesOnlyTheAlpha) {
    struct {
        platform::Color Kept{0.1f, 0.2f, 0.3f, 1};
        platform::Color Color() const { return Kept; }
        void SetColor(platform::Color color) { Kept = color; }
    } graphic;
    RenderUtils::SetAlpha(graphic, 0.5f);
    EXPECT_EQ(graphic.Kept, (platform::Color{0.1f, 0.2f, 0.3f, 0.5f}));
}

TEST_F(RenderUtilsTest, ShaderPropertiesHaveIds) {
    EXPECT_EQ(ShaderPropertyUtils::WarFogMaskBlurSizeId, platform::ShaderPropertyId("_BlurSize"));
    EXPECT_NE(ShaderPropertyUtils::BaseMapId, ShaderPropertyUtils::AlphaMapId);
    ShaderPropertyUtils::LogAllPropertyId();
    const auto lines = TakeTexts();
    ASSERT_EQ(lines.size(), 56u);
    EXPECT_EQ(lines[0], "LogAllPropertyId");
    EXPECT_EQ(lines[1], "BaseMapId:" + std::to_string(ShaderPropertyUtils::BaseMapId));
    EXPECT_EQ(lines[55], "AlphaMapId:" + std::to_string(ShaderPropertyUtils::AlphaMapId));
}

TEST_F(RenderUtilsTest, LayersHaveTheirOwnDistances) {
    auto& distances = View.Owner().Add<CamLayerCullDistances>();
    EXPECT_THAT(distances.LayerCullDistances, AllOf(SizeIs(32), Each(0)));
    distances.LayerCullDistances[8] = 70;
    distances.SetCullDistances();
    EXPECT_EQ(View.LayerCullDistances[8], 70);
    // A list of the wrong length is replaced by 32 zeros; the three values are not carried over.
    distances.LayerCullDistances = {1, 2, 3};
    distances.WhenValidated();
    EXPECT_THAT(distances.LayerCullDistances, AllOf(SizeIs(32), Each(0)));
    // An object without a camera must get through the call as well.
    World.Create("No camera").Add<CamLayerCullDistances>().SetCullDistances();
}

}  // namespace Dorrik
