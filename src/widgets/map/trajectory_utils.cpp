/*
 * Works out launch angle, speed and gravity for a flight between two points, and the tilt of the
 * models to go with it. Gravity isn't a constant here: flight time follows from the distance, and
 * gravity is then chosen so that the arc fits that time. The results are meant to be used
 * together, as an angle from one call doesn't hit with the gravity of another.
 * CalcRealtimePosition turns them into a place along the way.
 */
#include "widgets/map/trajectory_utils.hpp"

#include <algorithm>
#include <cmath>

// Single precision, in this order: the arcs are to come out the same everywhere.
namespace Dorrik {

namespace {

using platform::Vec3;

constexpr float referenceDistance = 300;
constexpr float minimumRatio = 0.1f;  // of the reference distance
constexpr float fallBackSpeed = 40;
constexpr float toRadians = 0.017453292f, toDegrees = 57.29578f;
constexpr float curveHeight = 0.15f;  // of the distance
constexpr float arrowInterval = 4;

float LevelLength(Vec3 way) { return platform::Length({way.x, 0, way.z}); }

Vec3 LevelDirection(Vec3 way) {
    const float distance = LevelLength(way);
    return distance > 1e-5f ? Vec3{way.x / distance, 0, way.z / distance} : Vec3{};
}

float FlightTime(float ratio, float interval) { return (ratio * 0.6f + 0.2f) * interval; }

// The degrees are those for a target at the reference distance.
TrajectoryInfo Arc(Vec3 way, float degrees, float interval) {
    const float distance = Length(way), ratio = distance / referenceDistance;
    // This adds 25 degrees for each 300 units beyond the reference distance and takes them off
    // below it: from 45 degrees, a target at 150 gets 32.5.
    const float steepness = (degrees + (1 - ratio) / -0.04f) * toRadians;
    const float time = FlightTime(ratio, interval);
    // Gravity and speed are those of a level shot that lands after this time. At 150 units with an
    // interval of 4, the time is 2, g about 47.8 and speed about 88.9.
    const float g = distance / time / time * 2 * std::tan(steepness);
    const float speed = distance / time / std::cos(steepness);
    float flight;
    const float angle = TrajectoryUtils::CalcProjectile(speed, {LevelLength(way), way.y}, g, flight);
    // Also the way out for an arrow whose start and target are the same point, where the angle
    // comes from 0 divided by 0.
    if (std::isnan(angle)) return {0, LevelDirection(way), fallBackSpeed, 0};
    return {angle, LevelDirection(way), speed, g};
}

}  // namespace

TrajectoryInfo TrajectoryUtils::CalcTrajectoryInfo(Vec3 startPos, Vec3 destPos, float fireInterval) {
    const Vec3 way = destPos - startPos;
    if (Length(way) / referenceDistance - minimumRatio < 0) return {0, LevelDirection(way), fallBackSpeed, 0};
    return Arc(way, 45, fireInterval);
}

TrajectoryInfo TrajectoryUtils::CalcTrajectoryInfo_ForArrow(Vec3 startPos, Vec3 destPos) {
    return Arc(destPos - startPos, 60, arrowInterval);
}

TrajectoryInfo TrajectoryUtils::CalcTrajectoryInfoWithAngle(Vec3 startPos, Vec3 destPos, float angle, float speedRate) {
    const Vec3 way = destPos - startPos;
    const float distance = LevelLength(way);
    const float time = FlightTime(distance / referenceDistance, arrowInterval) / speedRate;
    const float levelSpeed = distance / time;
    // The height equation solved for g, with angle and time given. For 150 level units at 45
    // degrees and a speedRate of 1, the time is 2, the level speed 75 and g 75. It turns negative
    // when the target lies above the line of launch.
    const float g = ((time + time) * (levelSpeed * std::tan(angle)) - (way.y + way.y)) / (time * time);
    return {angle, LevelDirection(way), levelSpeed / std::cos(angle), g};
}

float TrajectoryUtils::CalcProjectile(float v, Vec2 p2, float g, float& T) {
    const float v2 = v * v;
    // Below 0 when the target is out of reach; the root is then not a number, and neither are
    // angle and T.
    const float s = v2 * v2 - g * g * (p2.x * p2.x) + v2 * (p2.y * g * -2);
    const float angle = std::atan((v2 - std::sqrt(s)) / (p2.x * g));
    T = p2.x / (std::cos(angle) * v);
    return angle;
}

Vec3 TrajectoryUtils::CalcRealtimePosition(Vec3 startPoint, float horizSpeed, float vertSpeed, Vec3 xzNormalizedDir,
                                           float gravity, float t) {
    const float distance = horizSpeed * t;
    // Computed from the start each time, so errors don't add up and t may come in any order. The
    // two speeds are the launch speed times the cosine and the sine of its angle.
    return {startPoint.x + xzNormalizedDir.x * distance, startPoint.y + (vertSpeed * t + gravity * -0.5f * t * t),
            startPoint.z + xzNormalizedDir.z * distance};
}

float TrajectoryUtils::CalcProjectileTiltAngle(Vec3 fromPos, Vec3 toPos, float fireInterval) {
    return CalcTrajectoryInfo(fromPos, toPos, fireInterval).angle * -toDegrees;
}

float TrajectoryUtils::CalcProjectileTiltAnglePredict(Vec3 fromPos, Vec3 toPos, float tiltRate, float desireAngle) {
    const float degrees = desireAngle + (Length(toPos - fromPos) / -referenceDistance + 1) / -0.04f;
    return std::max(degrees, 0.0f) * tiltRate * toRadians;
}

float TrajectoryUtils::CalcFixedCurveTiltAngle(Vec3 fromPos, Vec3 toPos) {
    const Vec3 middle = (fromPos + toPos) * 0.5f;
    const Vec3 top = middle + Vec3{0, 1, 0} * Length(toPos - fromPos) * curveHeight;
    const Vec3 p = middle - fromPos, q = top - fromPos;
    const float lengths = std::sqrt(Dot(p, p) * Dot(q, q));
    // The clamp is needed because rounding can push the quotient just past 1, where acos gives no
    // number. Over level ground the angle is about 16.7 degrees, whatever the distance.
    const float angle = lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(p, q) / lengths, -1.0f, 1.0f)) * toDegrees;
    return Cross(p, q) == Vec3{} ? angle : -angle;
}

}  // namespace Dorrik
