/*
 * Checks the launch angle, speed and gravity worked out from a shot's start and target, and the
 * tilt of the models. The three values belong together: the speed split by the angle must lead to
 * the target under that gravity, which one test verifies by putting them back into the position
 * formula.
 */
#include "widgets/map/trajectory_utils.hpp"

#include <gtest/gtest.h>

#include <cmath>

using namespace Dorrik;
using platform::Vec3;

TEST(TrajectoryTest, ArcsSteepenWithTheDistance) {
    // At 29 units the shot goes straight, at speed 40 and without gravity; at 30 it becomes an
    // arc.
    const struct {
        const char* What;
        TrajectoryInfo Info;
        float Angle, Speed, G;
    } cases[] = {
        {"shell", TrajectoryUtils::CalcTrajectoryInfo({}, {150, 0, 0}, 1), 0.56723f, 355.71f, 764.48f},
        {"the lower of two arcs", TrajectoryUtils::CalcTrajectoryInfo({}, {600, 0, 0}, 1), 0.34907f, 1253.06f, 1682.13f},
        {"arrow", TrajectoryUtils::CalcTrajectoryInfo_ForArrow({}, {150, 0, 0}), 0.74176f, 111.01f, 81.85f},
        {"too near", TrajectoryUtils::CalcTrajectoryInfo({}, {29, 0, 0}, 1), 0, 40, 0},
        // 22.5 degrees in 0.26 s
        {"just far enough", TrajectoryUtils::CalcTrajectoryInfo({}, {30, 0, 0}, 1), 0.39270f, 124.89f, 367.65f},
    };
    for (const auto& [what, info, angle, speed, g] : cases) {
        // Angles are in radians. On level ground the square of the speed times sin(2 * angle) / g
        // gives the distance back: 355.71 squared * 0.906 / 764.48 is 150.
        EXPECT_NEAR(info.angle, angle, 1e-4) << what;
        EXPECT_NEAR(info.speed, speed, 0.01) << what;
        EXPECT_NEAR(info.g, g, 0.01) << what;
        EXPECT_EQ(info.xzNormalizedDir, (Vec3{1, 0, 0})) << what;
    }
}

TEST(TrajectoryTest, ATargetAtTheStartHasNoDirection) {
    for (const TrajectoryInfo& info :
         {TrajectoryUtils::CalcTrajectoryInfo({1, 2, 3}, {1, 2, 3}, 1), TrajectoryUtils::CalcTrajectoryInfo_ForArrow({}, {})}) {
        EXPECT_EQ(info.angle, 0);
        EXPECT_EQ(info.speed, 40);
        EXPECT_EQ(info.g, 0);
        // A zero vector can't be normalized, so the direction stays zero and doesn't become NaN.
        EXPECT_EQ(info.xzNormalizedDir, Vec3{});
    }
}

TEST(TrajectoryTest, AGivenAngleHitsTheTarget) {
    // The target is 150 away along -z and 20 higher, so both the direction and the difference in
    // height matter.
    const Vec3 start{10, 5, 0}, target{10, 25, -150};
    const TrajectoryInfo info = TrajectoryUtils::CalcTrajectoryInfoWithAngle(start, target, 0.8f, 2);
    const float time = 1;  // (0.3 + 0.2) * 4 / 2
    const Vec3 hit = TrajectoryUtils::CalcRealtimePosition(start, info.speed * std::cos(0.8f), info.speed * std::sin(0.8f),
                                                           info.xzNormalizedDir, info.g, time);
    EXPECT_NEAR(hit.x, 10, 1e-3);
    EXPECT_NEAR(hit.y, 25, 1e-3);
    EXPECT_NEAR(hit.z, -150, 1e-3);
}

TEST(TrajectoryTest, ModelsTiltUpwards) {
    // Negative is upwards: 32.5 degrees are the 0.56723 radians of the shell above.
    EXPECT_NEAR(TrajectoryUtils::CalcProjectileTiltAngle({}, {150, 0, 0}, 1), -32.5f, 1e-3);
    EXPECT_EQ(TrajectoryUtils::CalcProjectileTiltAnglePredict({}, {60, 0, 0}, 1, 10), 0);
    EXPECT_NEAR(TrajectoryUtils::CalcProjectileTiltAnglePredict({}, {0, 0, 300}, 0.5f, 10), 0.0872665f, 1e-5);
    EXPECT_NEAR(TrajectoryUtils::CalcFixedCurveTiltAngle({}, {100, 0, 0}), -16.69924f, 1e-3);
    // Straight up there is no horizontal distance to take a slope from.
    EXPECT_EQ(TrajectoryUtils::CalcFixedCurveTiltAngle({}, {0, 100, 0}), 0);
}
