// Plane and space geometry for the map and the scene. Angles are in degrees.
#pragma once

#include <cstdint>
#include <span>

#include "platform/basics/geometry.hpp"
#include "platform/rendering/camera.hpp"
#include "platform/scene/box_collider.hpp"

namespace Dorrik {

// The two axes that GetSignedAngle looks at; YOZ counts from z to y.
enum class CoordinatePlane : std::int32_t { XOY, XOZ, YOZ };

class MathUtil {
public:
    using Vec2 = platform::Vec2;
    using Vec3 = platform::Vec3;

    // Polygons list their corners in turn, either way round. A point on a corner or a sloping edge is inside.
    static bool IsPointInPolygon(Vec2 point, std::span<const Vec2> vertices);
    static bool IsSegmentCrossPolygon(Vec2 fromPos, Vec2 toPos, std::span<const Vec2> vertices);
    // Whether ab and cd cross, and where. Segments that only touch, or lie on one line, don't.
    static bool SegmentIntr(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& intrPoint);
    // False where the line misses the circle. Of the two points where it meets the circle, one beyond the ends of the segment
    // stays at (NotOnSegment, NotOnSegment).
    static bool LineInterCircle(Vec2 ptStart, Vec2 ptEnd, Vec2 ptCenter, float Radius2, Vec2& ptInter1, Vec2& ptInter2);
    static constexpr float NotOnSegment = 65536;

    static bool IsVectorClockwise(Vec2 sourceVec, Vec2 tarVec);
    static Vec2 GetVerticalVec(Vec2 sourceVec, bool clockwise);
    // How far veca is from the plane's first axis, less the same of vecb: between -360 and 360.
    static float GetSignedAngle(Vec3 veca, Vec3 vecb, CoordinatePlane cp);
    static Vec3 RotateVector2(Vec2 sourceVec, float angle);
    static Vec2 RotateVector2(float x, float y, float angle);
    // About the axis n, which has length 1.
    static Vec3 RotateVector3(Vec3 p, Vec3 n, float angle);

    static float PruneAngleTo_0_360(float angle);
    // The shortest turn, from above -180 to 180.
    static float CalcIncludedAngle(float fromAngle, float toAngle);
    // Arcs run toward growing angles, through 360 where they end below their start.
    static bool IsAngleBetween(float angle, float angleFrom, float angleTo);
    // The angle, or the end of the arc that is nearer to it.
    static float ClampAngle(float angle, float angleFrom, float angleTo);

    // The density of the log-normal distribution with mean 0 and deviation 1.
    static float GetNormal(float x);
    // Squared, and without regard to height.
    static float CalcHorizSqrDis(Vec3 p1, Vec3 p2);

    // The face of a box through which its centre sees the target: 1 front, 2 left, 3 back, 4 right, 5 top, 6 bottom; 1 also when
    // there is no answer. With ignoreVert nearly everything is seen through the sides.
    static std::int32_t CalcPointInBoxWhichSide(Vec3 boxCenter, Vec3 halfSize, Vec3 forward, Vec3 right, Vec3 up, Vec3 target,
                                                bool ignoreVert);
    // The box stands in boundsRoot's space and is turned like trans.
    static std::int32_t CalcPointInBoundsWhichSide(const platform::Transform* boundsRoot, const platform::Bounds& box,
                                                   const platform::Transform* trans, Vec3 target, bool ignoreVert);
    static std::int32_t CalcPointInBoxColliderWhichSide(const platform::BoxCollider* box, Vec3 target, bool ignoreVert);
    // The corners of the horizontal section through the middle of the box, in the scene.
    static void GetBoxColliderWorldXZVertices(const platform::BoxCollider& box, Vec3& p1, Vec3& p2, Vec3& p3, Vec3& p4);
};

// Whether cameras can see a box. The margins move the edges of the view, in halves of its size: a positive leftex or downex
// narrows it, a positive rightex or upex widens it.
class BoundsEx {
public:
    // One bit for each plane of the view that the point lies beyond: left, right, below, above, too near, too far.
    static std::int32_t ComputeOutCode(platform::Vec4 pos, const platform::Matrix4& projection);
    static std::int32_t ComputeOutCodeEx(platform::Vec4 pos, const platform::Matrix4& projection, float leftex, float rightex,
                                         float downex, float upex);
    // False only for a box wholly beyond one plane of the view, so that a few unseen boxes count as seen.
    static bool IsBoundsInCamera(const platform::Bounds& bounds, const platform::Camera& camera);
    static bool IsBoundsInCameraEx(const platform::Bounds& bounds, const platform::Camera& camera, float leftex, float rightex,
                                   float downex, float upex);
    static bool IsBoundsContainsAnotherBounds(const platform::Bounds& bounds, const platform::Bounds& compareTo);
};

// The sphere around a box, through its corners.
struct Sphere {
    platform::Vec3 Center;
    float Radius;
    explicit Sphere(const platform::Bounds& box) : Center(box.Center), Radius(0.5f * Length(box.Max() - box.Min())) {}
};

namespace Common {

// Whether all components are finite numbers.
class VectorUtils {
public:
    static bool IsValid(platform::Vec2 v) { return std::isfinite(v.x) && std::isfinite(v.y); }
    static bool IsValid(platform::Vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }
    static bool IsValid(platform::Vec4 v) { return IsValid(platform::Vec3{v.x, v.y, v.z}) && std::isfinite(v.w); }
    static bool IsValid(platform::Quaternion q) { return IsValid(platform::Vec4{q.x, q.y, q.z, q.w}); }
};

}  // namespace Common

}  // namespace Dorrik
