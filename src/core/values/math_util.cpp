#include "core/values/math_util.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"

namespace Dorrik {

using platform::Bounds;
using platform::Vec2;
using platform::Vec3;

namespace {

constexpr float radian = 57.29578f;
constexpr float degree = 0.017453292f;

// From 0 to 360, counted from (1, 0) toward (0, 1).
float PolarAngle(Vec2 v) {
    const float length = std::sqrt(v.x * v.x + v.y * v.y);
    const float angle = length < 1e-15f ? 0 : std::acos(std::clamp(v.x / length, -1.0f, 1.0f)) * radian;
    return v.y < 0 ? 360 - angle : angle;
}

}  // namespace

bool MathUtil::IsPointInPolygon(Vec2 point, std::span<const Vec2> vertices) {
    bool inside = false;
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        const Vec2 a = vertices[i], b = vertices[i == 0 ? vertices.size() - 1 : i - 1];
        if (point == a || point == b) return true;
        if ((a.y < point.y) == (b.y < point.y)) continue;
        const float x = a.x + (point.y - a.y) * (b.x - a.x) / (b.y - a.y);
        if (x == point.x) return true;
        if (x > point.x) inside = !inside;
    }
    return inside;
}

bool MathUtil::IsSegmentCrossPolygon(Vec2 fromPos, Vec2 toPos, std::span<const Vec2> vertices) {
    Vec2 ignored;
    for (std::size_t i = 0; i < vertices.size(); ++i)
        if (SegmentIntr(fromPos, toPos, vertices[i], vertices[(i + 1) % vertices.size()], ignored)) return true;
    return false;
}

bool MathUtil::SegmentIntr(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& intrPoint) {
    intrPoint = {};
    // Areas of triangles, whose signs tell on which side of a segment the other one's ends lie.
    const float abc = (a.x - c.x) * (b.y - c.y) - (a.y - c.y) * (b.x - c.x);
    const float abd = (a.x - d.x) * (b.y - d.y) - (a.y - d.y) * (b.x - d.x);
    if (abc * abd >= 0) return false;
    const float cda = (c.x - a.x) * (d.y - a.y) - (c.y - a.y) * (d.x - a.x);
    const float cdb = cda + abc - abd;
    if (cda * cdb >= 0) return false;
    intrPoint = a + (b - a) * (cda / (abd - abc));
    return true;
}

bool MathUtil::LineInterCircle(Vec2 ptStart, Vec2 ptEnd, Vec2 ptCenter, float Radius2, Vec2& ptInter1, Vec2& ptInter2) {
    ptInter1 = ptInter2 = {NotOnSegment, NotOnSegment};
    const Vec2 line = ptEnd - ptStart, toCenter = ptCenter - ptStart;
    const float length = std::sqrt(line.x * line.x + line.y * line.y);
    const Vec2 direction{line.x / length, line.y / length};
    const float along = toCenter.x * direction.x + toCenter.y * direction.y;
    const float square = Radius2 - (toCenter.x * toCenter.x + toCenter.y * toCenter.y) + along * along;
    if (square < 0) return false;
    const float half = std::sqrt(square);
    const auto place = [&](float t, Vec2& point) {
        if (0 <= t && t <= length) point = ptStart + direction * t;
    };
    place(along - half, ptInter1);
    place(along + half, ptInter2);
    return true;
}

bool MathUtil::IsVectorClockwise(Vec2 sourceVec, Vec2 tarVec) { return sourceVec.y * tarVec.x > sourceVec.x * tarVec.y; }

Vec2 MathUtil::GetVerticalVec(Vec2 sourceVec, bool clockwise) {
    return clockwise ? Vec2{sourceVec.y, -sourceVec.x} : Vec2{-sourceVec.y, sourceVec.x};
}

float MathUtil::GetSignedAngle(Vec3 veca, Vec3 vecb, CoordinatePlane cp) {
    const auto inPlane = [cp](Vec3 v) -> Vec2 {
        switch (cp) {
            case CoordinatePlane::XOY: return {v.x, v.y};
            case CoordinatePlane::XOZ: return {v.x, v.z};
            case CoordinatePlane::YOZ: return {v.z, v.y};
        }
        return {};
    };
    return PolarAngle(inPlane(veca)) - PolarAngle(inPlane(vecb));
}

Vec3 MathUtil::RotateVector2(Vec2 sourceVec, float angle) {
    const Vec2 rotated = RotateVector2(sourceVec.x, sourceVec.y, angle);
    return {rotated.x, rotated.y, 0};
}

Vec2 MathUtil::RotateVector2(float x, float y, float angle) {
    const float c = std::cos(angle * degree), s = std::sin(angle * degree);
    return {x * c - y * s, x * s + y * c};
}

Vec3 MathUtil::RotateVector3(Vec3 p, Vec3 n, float angle) {
    const float c = std::cos(angle * degree), s = std::sin(angle * degree);
    return p * c + Cross(n, p) * s + n * (Dot(n, p) * (1 - c));
}

float MathUtil::PruneAngleTo_0_360(float angle) { return std::clamp(angle - std::floor(angle / 360) * 360, 0.0f, 360.0f); }

float MathUtil::CalcIncludedAngle(float fromAngle, float toAngle) {
    const float turn = PruneAngleTo_0_360(toAngle - fromAngle);
    return turn > 180 ? turn - 360 : turn;
}

bool MathUtil::IsAngleBetween(float angle, float angleFrom, float angleTo) {
    if (angleFrom <= angleTo) return angleFrom <= angle && angle <= angleTo;
    return (0 <= angle && angle <= angleTo) || (angleFrom <= angle && angle <= 360);
}

float MathUtil::ClampAngle(float angle, float angleFrom, float angleTo) {
    const float a = PruneAngleTo_0_360(angle), from = PruneAngleTo_0_360(angleFrom), to = PruneAngleTo_0_360(angleTo);
    if (IsAngleBetween(a, from, to)) return a;
    // The gap runs from the arc's end to its start; its middle parts what is nearer to either.
    if (to < from) return a <= (from + to) * 0.5f ? to : from;
    const float middle = PruneAngleTo_0_360((from + to) * 0.5f + 180);
    if (from >= middle) return a > from || a < middle ? to : from;
    return a >= from && a < middle ? to : from;
}

float MathUtil::GetNormal(float x) {
    const double logarithm = std::log(static_cast<double>(x));
    return static_cast<float>(1 / (x * 2.5066283) * std::exp(-0.5 * logarithm * logarithm));
}

float MathUtil::CalcHorizSqrDis(Vec3 p1, Vec3 p2) {
    const float x = p2.x - p1.x, z = p2.z - p1.z;
    return x * x + z * z;
}

std::int32_t MathUtil::CalcPointInBoxWhichSide(Vec3 boxCenter, Vec3 halfSize, Vec3 forward, Vec3 right, Vec3 up, Vec3 target,
                                               bool ignoreVert) {
    struct Axis {
        Vec3 Direction;
        float Half;
    };
    const Axis f{forward, halfSize.z}, r{right, halfSize.x}, u{up, halfSize.y * (ignoreVert ? 100.0f : 1.0f)};
    const struct {
        Axis Normal;
        float Side;
        Axis First, Second;
    } faces[] = {{f, 1, u, r}, {r, -1, u, f}, {f, -1, u, r}, {r, 1, u, f}, {u, 1, f, r}, {u, -1, f, r}};

    // Everything is measured from the centre, so that boxes far out on the map lose no precision.
    const Vec3 ray = target - boxCenter;
    const float parallel = Length(ray) * 1e-6f;
    const auto within = [](Vec3 point, const Axis& axis) {
        return std::abs(Dot(point, axis.Direction)) <= axis.Half * 1.00001f + 1e-6f;
    };
    for (std::int32_t i = 0; i < 6; ++i) {
        const auto& face = faces[i];
        const float approach = Dot(ray, face.Normal.Direction) * face.Side;
        if (!(approach > parallel)) continue;
        const Vec3 hit = ray * (face.Normal.Half / approach);
        if (within(hit, face.First) && within(hit, face.Second)) return i + 1;
    }
    return 1;
}

std::int32_t MathUtil::CalcPointInBoundsWhichSide(const platform::Transform* boundsRoot, const Bounds& box,
                                                  const platform::Transform* trans, Vec3 target, bool ignoreVert) {
    if (IsMissing(boundsRoot) || IsMissing(trans)) {
        platform::Console::Error("!!!!!! 射入面的运算发生错误!!! 请立即联系开发!");
        platform::Console::Error(platform::NullReferenceError().StackTrace());
        return 1;
    }
    return CalcPointInBoxWhichSide(boundsRoot->ToWorld(box.Center), box.Extents(), trans->Forward(), trans->Right(), trans->Up(),
                                   target, ignoreVert);
}

std::int32_t MathUtil::CalcPointInBoxColliderWhichSide(const platform::BoxCollider* box, Vec3 target, bool ignoreVert) {
    if (IsMissing(box)) return 1;
    const platform::Transform& place = box->Owner().Transform();
    return CalcPointInBoundsWhichSide(&place, {box->Center, box->Size}, &place, target, ignoreVert);
}

void MathUtil::GetBoxColliderWorldXZVertices(const platform::BoxCollider& box, Vec3& p1, Vec3& p2, Vec3& p3, Vec3& p4) {
    const platform::Affine toWorld = box.Owner().Transform().LocalToWorld();
    const float x = box.Size.x / 2, z = box.Size.z / 2;
    p1 = toWorld.Point(box.Center + Vec3{-x, 0, -z});
    p2 = toWorld.Point(box.Center + Vec3{-x, 0, z});
    p3 = toWorld.Point(box.Center + Vec3{x, 0, z});
    p4 = toWorld.Point(box.Center + Vec3{x, 0, -z});
}

std::int32_t BoundsEx::ComputeOutCode(platform::Vec4 pos, const platform::Matrix4& projection) {
    return ComputeOutCodeEx(pos, projection, 0, 0, 0, 0);
}

std::int32_t BoundsEx::ComputeOutCodeEx(platform::Vec4 pos, const platform::Matrix4& projection, float leftex, float rightex,
                                        float downex, float upex) {
    const platform::Vec4 clip = projection * pos;
    return (clip.x < (leftex - 1) * clip.w ? 1 : 0) | (clip.x > (rightex + 1) * clip.w ? 2 : 0) |
           (clip.y < (downex - 1) * clip.w ? 4 : 0) | (clip.y > (upex + 1) * clip.w ? 8 : 0) | (clip.z < -clip.w ? 16 : 0) |
           (clip.z > clip.w ? 32 : 0);
}

bool BoundsEx::IsBoundsInCamera(const Bounds& bounds, const platform::Camera& camera) { return camera.Sees(bounds); }

bool BoundsEx::IsBoundsInCameraEx(const Bounds& bounds, const platform::Camera& camera, float leftex, float rightex, float downex,
                                  float upex) {
    const platform::Matrix4 worldToClip = camera.WorldToClip();
    std::int32_t beyondAll = -1;
    for (const Vec3 corner : bounds.Corners())
        beyondAll &= ComputeOutCodeEx({corner.x, corner.y, corner.z, 1}, worldToClip, leftex, rightex, downex, upex);
    return beyondAll == 0;
}

bool BoundsEx::IsBoundsContainsAnotherBounds(const Bounds& bounds, const Bounds& compareTo) {
    return bounds.Contains(compareTo.Min()) && bounds.Contains(compareTo.Max());
}

}  // namespace Dorrik
