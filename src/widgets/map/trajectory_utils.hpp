// The arcs of shells and arrows: the farther the target, the steeper and longer the flight.
#pragma once

#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct TrajectoryInfo {
    float angle{};                   // of the launch above the horizontal, in radians
    platform::Vec3 xzNormalizedDir;  // level, towards the target; all zero when that is straight above or below
    float speed{};                   // at the launch, in map units per second
    float g{};                       // downwards, in map units per second squared
};

class TrajectoryUtils {
public:
    using Vec2 = platform::Vec2;
    using Vec3 = platform::Vec3;

    // Of a shell from a unit that fires every so many seconds. A target that is very near, or that no arc reaches, is shot at
    // straight ahead: angle 0, speed 40, g 0.
    static TrajectoryInfo CalcTrajectoryInfo(Vec3 startPos, Vec3 destPos, float fireInterval);
    // Steeper, and also for near targets.
    static TrajectoryInfo CalcTrajectoryInfo_ForArrow(Vec3 startPos, Vec3 destPos);
    // With this launch angle, in radians.
    static TrajectoryInfo CalcTrajectoryInfoWithAngle(Vec3 startPos, Vec3 destPos, float angle, float speedRate);

    // The lower angle that reaches p2 (the distance, and how much higher it is) at the speed v, and the time T of that flight. Not a
    // number when none does.
    static float CalcProjectile(float v, Vec2 p2, float g, float& T);
    static Vec3 CalcRealtimePosition(Vec3 startPoint, float horizSpeed, float vertSpeed, Vec3 xzNormalizedDir, float gravity,
                                     float t);

    // How far to tilt the model of what flies or shoots. Negative is up.
    static float CalcProjectileTiltAngle(Vec3 fromPos, Vec3 toPos, float fireInterval);  // in degrees
    // Less than desireAngle (in degrees) for targets nearer than 300, and never below 0. The result is in radians.
    static float CalcProjectileTiltAnglePredict(Vec3 fromPos, Vec3 toPos, float tiltRate, float desireAngle);
    static float CalcFixedCurveTiltAngle(Vec3 fromPos, Vec3 toPos);  // in degrees
};

}  // namespace Dorrik
