/*
 * Pins down the geometry helpers: polygons, segments, circles, rotations, arcs of angles, the
 * sides of a box and what a camera sees. Pure arithmetic is tested directly, while cases that need
 * scene objects or captured messages use the BoxTest fixture. Many cases sit on a boundary, such
 * as a corner, a tie or a touching face, where a changed comparison shows first. Angles are in
 * degrees, and where results come back through reference parameters, some tests also check what a
 * failed call leaves there.
 */
#include "core/values/math_util.hpp"

#include <limits>

#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace testing;

namespace Dorrik {

using platform::Vec2;
using platform::Vec3;

constexpr float infinity = std::numeric_limits<float>::infinity();
constexpr float nan = std::numeric_limits<float>::quiet_NaN();

TEST(MathUtil, KnowsWhatIsInsideAPolygon) {
    // A square with a notch cut into its top, down to (2, 1).
    const Vec2 corners[] = {{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};
    // (2, 3) lies in the notch and is outside, though within the square. The border belongs to the
    // polygon: (4, 4) and (2, 1) are corners, and (3, 2.5) and (0, 2) lie on edges.
    const struct {
        Vec2 Point;
        bool Inside;
    } cases[] = {{{1, 1}, true},   {{3.5f, 3}, true}, {{2, 3}, false}, {{5, 1}, false},   {{-1, 0}, false},
                 {{-1, 1}, false}, {{4, 4}, true},    {{2, 1}, true},  {{3, 2.5f}, true}, {{0, 2}, true}};
    for (const auto& [point, inside] : cases)
        EXPECT_EQ(MathUtil::IsPointInPolygon(point, corners), inside) << point.x << ", " << point.y;
    EXPECT_FALSE(MathUtil::IsPointInPolygon({0, 0}, {}));
}

TEST(MathUtil, CrossesSegments) {
    // Starts with a value no case produces, so that a call which fails to write it is noticed.
    Vec2 at{9, 9};
    EXPECT_TRUE(MathUtil::SegmentIntr({0, 0}, {1, 1}, {0, 1}, {1, 0}, at));
    EXPECT_EQ(at, (Vec2{0.5f, 0.5f}));
    // The second segment climbs from y = -1 to 3 and reaches 0 after a quarter of its length, at x
    // = 2 + 0.25 * 2 = 2.5.
    EXPECT_TRUE(MathUtil::SegmentIntr({0, 0}, {10, 0}, {2, -1}, {4, 3}, at));
    EXPECT_EQ(at, (Vec2{2.5f, 0}));
    // A shared end, one beside the other, one behind the other, and too short.
    for (const auto& [c, d] : {std::pair{Vec2{1, 1}, Vec2{2, 0}}, {{0, 1}, {1, 2}}, {{2, 2}, {3, 3}}, {{3, 0}, {2, 1}}}) {
        EXPECT_FALSE(MathUtil::SegmentIntr({0, 0}, {1, 1}, c, d, at));
        // A miss resets the point to zero, so callers must go by the returned flag and cannot keep
        // an earlier point in the same variable.
        EXPECT_EQ(at, Vec2());
    }
    const Vec2 square[] = {{0, 0}, {4, 0}, {4, 4}, {0, 4}};
    EXPECT_TRUE(MathUtil::IsSegmentCrossPolygon({-1, 2}, {1, 2}, square));  // through the edge that closes it
    // A segment wholly inside touches no edge and so does not cross the polygon.
    EXPECT_FALSE(MathUtil::IsSegmentCrossPolygon({1, 1}, {3, 3}, square));
    EXPECT_FALSE(MathUtil::IsSegmentCrossPolygon({1, 1}, {3, 3}, {}));
}

TEST(MathUtil, CrossesCircles) {
    // Marks a crossing that does not exist; the function writes it into the outputs itself.
    const Vec2 none{65536, 65536};
    const struct {
        Vec2 End, Center;
        // The squared radius: 4 around (5, 0) means a radius of 2, hence the crossings at 3 and 7.
        float Square;
        // Also true when the segment lies wholly inside, as with the squared radius 100, although
        // there is no crossing point then.
        bool Meets;
        // First is where the segment enters the circle and Second where it leaves. A segment that
        // starts inside has only a Second, one that ends inside only a First.
        Vec2 First, Second;
    } cases[] = {
        {{10, 0}, {5, 0}, 4, true, {3, 0}, {7, 0}}, {{10, 0}, {5, 0}, 100, true, none, none},
        {{10, 0}, {5, 5}, 1, false, none, none},    {{10, 0}, {0, 0}, 4, true, none, {2, 0}},
        {{10, 0}, {10, 0}, 4, true, {8, 0}, none},  {{0, 0}, {5, 0}, 4, true, none, none},
    };
    for (const auto& each : cases) {
        Vec2 first, second;
        EXPECT_EQ(MathUtil::LineInterCircle({0, 0}, each.End, each.Center, each.Square, first, second), each.Meets);
        EXPECT_EQ(first, each.First);
        EXPECT_EQ(second, each.Second);
    }
}

TEST(MathUtil, TurnsVectors) {
    EXPECT_EQ(MathUtil::GetVerticalVec({1, 0}, true), (Vec2{0, -1}));
    EXPECT_EQ(MathUtil::GetVerticalVec({1, 0}, false), (Vec2{0, 1}));
    EXPECT_TRUE(MathUtil::IsVectorClockwise({0, 1}, {1, 0}));
    EXPECT_FALSE(MathUtil::IsVectorClockwise({1, 0}, {0, 1}));
    // Parallel vectors do not count as clockwise.
    EXPECT_FALSE(MathUtil::IsVectorClockwise({1, 0}, {2, 0}));
    EXPECT_THAT(MathUtil::RotateVector2({1, 0}, 90), Near(Vec3{0, 1, 0}));
    EXPECT_THAT(MathUtil::RotateVector2(0, 2, 90), Near(Vec2{-2, 0}));
    // The part along the axis is kept: z stays 5 while x turns into y.
    EXPECT_THAT(MathUtil::RotateVector3({1, 0, 5}, {0, 0, 1}, 90), Near(Vec3{0, 1, 5}));
    EXPECT_THAT(MathUtil::RotateVector3({0, 0, 1}, {0, 1, 0}, 90), Near(Vec3{1, 0, 0}));
    // The axis is the unit diagonal, about which a turn of 120 degrees moves each coordinate axis
    // onto the next.
    EXPECT_THAT(MathUtil::RotateVector3({1, 0, 0}, {0.57735f, 0.57735f, 0.57735f}, 120), Near(Vec3{0, 1, 0}));
}

TEST(MathUtil, ComparesDirectionsInAPlane) {
    const Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, down{0, -1, 0};
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(y, x, CoordinatePlane::XOY), 90);
    // The result is the first direction's angle minus the second's, not folded into -180 to 180:
    // 270 - 0 here, and 0 - 270 with the arguments swapped.
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(down, x, CoordinatePlane::XOY), 270);
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(x, down, CoordinatePlane::XOY), -270);
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(z, x, CoordinatePlane::XOZ), 90);
    // In this plane angles start at z and grow towards y.
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(y, z, CoordinatePlane::YOZ), 90);
    // A zero vector counts as angle 0, so the result is 0 - 90.
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle({}, y, CoordinatePlane::XOY), -90);
    // An unknown plane gives 0 instead of an error.
    EXPECT_FLOAT_EQ(MathUtil::GetSignedAngle(y, x, static_cast<CoordinatePlane>(7)), 0);
}

TEST(MathUtil, CountsAnglesAroundTheCircle) {
    EXPECT_EQ(MathUtil::PruneAngleTo_0_360(-90), 270);
    EXPECT_EQ(MathUtil::PruneAngleTo_0_360(720), 0);
    // The short way from the first angle to the second, with its sign: 350 to 10 crosses zero and
    // gives 20. Opposite directions give +180 in either order.
    EXPECT_EQ(MathUtil::CalcIncludedAngle(350, 10), 20);
    EXPECT_EQ(MathUtil::CalcIncludedAngle(10, 350), -20);
    EXPECT_EQ(MathUtil::CalcIncludedAngle(10, 190), 180);
    EXPECT_EQ(MathUtil::CalcIncludedAngle(190, 10), 180);
    // The arc runs from 350 across zero to 10. The angle is compared as given, so -5 is outside
    // although 355, the same direction, is inside; angle and bounds must be written in the same
    // turn.
    for (const auto& [angle, between] : {std::pair{5.0f, true}, {355.0f, true}, {180.0f, false}, {-5.0f, false}})
        EXPECT_EQ(MathUtil::IsAngleBetween(angle, 350, 10), between) << angle;
    EXPECT_TRUE(MathUtil::IsAngleBetween(-5, -10, 10));
}

TEST(MathUtil, ClampsIntoAnArc) {
    // Outside the arc the nearer end wins, measured round the circle. For 0 to 90 the gap's middle
    // is 225: 224 goes to 90, and the tie at 225 goes to From. For 270 to 90, which crosses zero,
    // the tie at 180 goes to To.
    const struct {
        float Angle, From, To, Expected;
    } cases[] = {
        {45, 0, 90, 45},     {405, 0, 90, 45},    {100, 0, 90, 90},     {300, 0, 90, 0},     {225, 0, 90, 0},
        {224, 0, 90, 90},    {0, 270, 90, 0},     {180, 270, 90, 90},   {181, 270, 90, 270}, {350, 200, 300, 300},
        {60, 200, 300, 300}, {70, 200, 300, 200}, {150, 200, 300, 200},
    };
    for (const auto& each : cases)
        EXPECT_EQ(MathUtil::ClampAngle(each.Angle, each.From, each.To), each.Expected)
            << each.Angle << " into " << each.From << " to " << each.To;
}

TEST(MathUtil, MeasuresDistancesAndDensities) {
    // Height is ignored: 3 * 3 + 4 * 4 = 25.
    EXPECT_EQ(MathUtil::CalcHorizSqrDis({1, 50, 1}, {4, -7, 5}), 25);
    EXPECT_NEAR(MathUtil::GetNormal(1), 0.3989423, 1e-6);
    // The values match the log-normal density: 0.39894 / 2 * exp(-(ln 2)^2 / 2) = 0.15687.
    EXPECT_NEAR(MathUtil::GetNormal(2), 0.1568740, 1e-6);
    // At zero and below the result is not a number, which callers have to expect.
    EXPECT_TRUE(std::isnan(MathUtil::GetNormal(0)));
    EXPECT_TRUE(std::isnan(MathUtil::GetNormal(-1)));
}

TEST(MathUtil, TellsTheSideOfABox) {
    const auto side = [](Vec3 target, bool ignoreVert = false) {
        // Far from the origin, so that forgetting to subtract the centre would change the answers.
        const Vec3 center{1000, 0, -1000};
        return MathUtil::CalcPointInBoxWhichSide(center, {0.5f, 0.5f, 0.5f}, {0, 0, 1}, {1, 0, 0}, {0, 1, 0}, center + target,
                                                 ignoreVert);
    };
    // The codes are 1 front, 2 left, 3 back, 4 right, 5 top and 6 bottom, relative to the axes
    // passed in.
    EXPECT_EQ(side({0, 0, 5}), 1);
    EXPECT_EQ(side({-5, 0, 0}), 2);
    EXPECT_EQ(side({0, 0, -5}), 3);
    EXPECT_EQ(side({5, 0, 0}), 4);
    EXPECT_EQ(side({0, 5, 0}), 5);
    EXPECT_EQ(side({0, -5, 0}), 6);
    EXPECT_EQ(side({1, 5, 0}), 5);
    // Without the vertical faces the small offset to the right decides.
    EXPECT_EQ(side({1, 5, 0}, true), 4);
    EXPECT_EQ(side({-0.2f, 0, -0.1f}), 2);  // also from inside
    EXPECT_EQ(side({-3, 0, -3}), 2);        // through an edge: the first of the two faces
    EXPECT_EQ(side({}), 1);
}

// Gives each test a new box object. Object must be declared before Collider, since members are
// initialised in order and the collider is added to the object.
class BoxTest : public GameTest {
protected:
    platform::SceneObject& Object = World.Create("Box");
    platform::BoxCollider& Collider = Object.Add<platform::BoxCollider>();
};

TEST_F(BoxTest, CollidersAndBoundsHaveSides) {
    Object.Transform().SetPosition({10, 0, 0});
    Object.Transform().SetEulerAngles({0, 90, 0});  // its front looks along +x
    // The offset is local: after the turn it points along +x, so the box is centred at (15, 0, 0)
    // and x = 12 lies behind it.
    Collider.Center = {0, 0, 5};
    Collider.Size = {2, 2, 2};
    EXPECT_EQ(MathUtil::CalcPointInBoxColliderWhichSide(&Collider, {20, 0, 0}, false), 1);
    EXPECT_EQ(MathUtil::CalcPointInBoxColliderWhichSide(&Collider, {12, 0, 0}, false), 3);
    EXPECT_EQ(MathUtil::CalcPointInBoxColliderWhichSide(&Collider, {15, 0, 9}, false), 2);
    EXPECT_EQ(MathUtil::CalcPointInBoxColliderWhichSide(nullptr, {15, 0, 9}, false), 1);
    EXPECT_THAT(TakeTexts(), IsEmpty());

    // The faces follow the second transform, which is not turned, so +x is the right side here and
    // not the front.
    EXPECT_EQ(MathUtil::CalcPointInBoundsWhichSide(&Object.Transform(), {{}, {2, 2, 2}}, &World.Create("Straight").Transform(),
                                                   {20, 0, 0}, false),
              4);
    // Without that transform the answer is still 1, but two messages are logged; the null collider
    // above is silent.
    EXPECT_EQ(MathUtil::CalcPointInBoundsWhichSide(&Object.Transform(), {{}, {2, 2, 2}}, nullptr, {20, 0, 0}, false), 1);
    EXPECT_THAT(TakeTexts(), ElementsAre("!!!!!! 射入面的运算发生错误!!! 请立即联系开发!", HasSubstr("at ")));
}

TEST_F(BoxTest, CollidersHaveAHorizontalSection) {
    Object.Transform().SetPosition({10, 0, 0});
    Object.Transform().SetLocalScale({2, 2, 2});
    // The scale doubles offset and size, so the section lies at height 6 and reaches 2 along x and
    // 4 along z from the centre. The height of 100 has no influence.
    Collider.Center = {0, 3, 0};
    Collider.Size = {2, 100, 4};
    Vec3 p1, p2, p3, p4;
    MathUtil::GetBoxColliderWorldXZVertices(Collider, p1, p2, p3, p4);
    EXPECT_THAT(p1, Near(Vec3{8, 6, -4}));
    EXPECT_THAT(p2, Near(Vec3{8, 6, 4}));
    EXPECT_THAT(p3, Near(Vec3{12, 6, 4}));
    EXPECT_THAT(p4, Near(Vec3{12, 6, -4}));
}

TEST(BoundsEx, CodesTellThePlanesAPointIsBeyond) {
    const platform::Matrix4 same;
    // One bit for each plane: 1 and 2 for x below and above, 4 and 8 for y, 16 and 32 for z. So
    // (2, -2) gives 2 + 4 = 6. A point on a plane is not beyond it, and a negative w puts the
    // origin beyond all six.
    for (const auto& [point, code] : {std::pair{platform::Vec4{0, 0, 0, 1}, 0},
                                      {{-2, 0, 0, 1}, 1},
                                      {{2, -2, 0, 1}, 6},
                                      {{0, 2, -2, 1}, 24},
                                      {{0, 0, 2, 1}, 32},
                                      {{1, 1, 1, 1}, 0},
                                      {{0, 0, 0, -1}, 63}})
        EXPECT_EQ(BoundsEx::ComputeOutCode(point, same), code);
    // The offsets, for left, right, bottom and top, are added to the plane's position: 0.2 moves
    // the left plane inwards to -0.8 but the right one outwards to 1.2.
    EXPECT_EQ(BoundsEx::ComputeOutCodeEx({-0.9f, -0.9f, 0, 1}, same, 0.2f, 0, 0.2f, 0), 5);
    EXPECT_EQ(BoundsEx::ComputeOutCodeEx({1.1f, 1.1f, 0, 1}, same, 0, 0.2f, 0, 0.2f), 0);
}

TEST_F(BoxTest, CamerasSeeBoxes) {
    Device->Screen = {1000, 1000, 60};
    platform::Camera& camera = World.Create("Camera").Add<platform::Camera>();
    camera.FieldOfView = 90;  // as wide and high as twice the distance
    const auto seen = [&](Vec3 center, Vec3 size) { return BoundsEx::IsBoundsInCamera({center, size}, camera); };
    EXPECT_TRUE(seen({0, 0, 10}, {1, 1, 1}));
    EXPECT_TRUE(seen({-10, 0, 10}, {2, 2, 2}));      // over the left edge
    EXPECT_TRUE(seen({0, 0, 0}, {100, 100, 100}));   // the camera is inside
    EXPECT_TRUE(seen({-11, 11, 10}, {4, 4, 0.1f}));  // unseen, but beyond no single plane
    // Its nearest corner has x = -13 at depth 11, where the view reaches only to -11.
    EXPECT_FALSE(seen({-14, 0, 10}, {2, 2, 2}));
    EXPECT_FALSE(seen({0, 0, -10}, {2, 2, 2}));
    EXPECT_FALSE(seen({0, 0, 2000}, {2, 2, 2}));
    // The right plane moves out to 1.5 times the depth, and the corner at 13 / 11 = 1.18 falls
    // within it.
    EXPECT_TRUE(BoundsEx::IsBoundsInCameraEx({{14, 0, 10}, {2, 2, 2}}, camera, 0, 0.5f, 0, 0));
    EXPECT_FALSE(BoundsEx::IsBoundsInCameraEx({{-8, 0, 10}, {1, 1, 1}}, camera, 0.5f, 0, 0, 0));
}

TEST(BoundsEx, HoldsAnotherBox) {
    const platform::Bounds box{{0, 0, 0}, {4, 4, 4}};
    // The inner box fills the full height from -2 to 2, and touching faces still count as
    // contained.
    EXPECT_TRUE(BoundsEx::IsBoundsContainsAnotherBounds(box, {{1, 0, 0}, {2, 4, 1}}));
    EXPECT_FALSE(BoundsEx::IsBoundsContainsAnotherBounds(box, {{1, 0, 0}, {2.1f, 1, 1}}));
    EXPECT_FALSE(BoundsEx::IsBoundsContainsAnotherBounds(box, {{0, 0, -1}, {1, 1, 2.1f}}));
}

TEST(Sphere, GoesThroughTheCorners) {
    const Sphere sphere(platform::Bounds{{1, 2, 3}, {2, 4, 4}});
    EXPECT_EQ(sphere.Center, (Vec3{1, 2, 3}));
    // Half the diagonal: sqrt(4 + 16 + 16) / 2 = 3.
    EXPECT_EQ(sphere.Radius, 3);
}

TEST(VectorUtils, FindsWhatIsNoNumber) {
    using Common::VectorUtils;
    EXPECT_TRUE(VectorUtils::IsValid(Vec2{1, 2}) && VectorUtils::IsValid(platform::Quaternion::Identity()));
    // One bad component is enough, whether not a number or infinite.
    EXPECT_FALSE(VectorUtils::IsValid(Vec2{1, nan}));
    EXPECT_FALSE(VectorUtils::IsValid(Vec3{0, 0, -infinity}));
    EXPECT_FALSE(VectorUtils::IsValid(platform::Vec4{0, 0, 0, infinity}));
    EXPECT_FALSE(VectorUtils::IsValid(platform::Quaternion{nan, 0, 0, 1}));
}

}  // namespace Dorrik
