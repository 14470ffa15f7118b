/*
 * Checks that the values of Time change only when Update is called, and that TimeEngine reads the
 * device's clock.
 */
#include "core/time/time.hpp"

#include "support/game_test.hpp"

namespace Dorrik {

class TimeTest : public GameTest {};

TEST_F(TimeTest, StandsStillBetweenUpdates) {
    World.Clock.TimeScale = 0.5f;
    World.Frame(0.25);
    Time::Update();
    World.Frame(1);
    EXPECT_EQ(Time::frameCount, 1);
    EXPECT_EQ(Time::deltaTime, 0.125f);
    EXPECT_EQ(Time::unscaledDeltaTime, 0.25f);
    EXPECT_EQ(Time::timeScale, 0.5f);
    Time::Update();
    EXPECT_EQ(Time::frameCount, 2);
    // The frames add up to 0.25 + 1 = 1.25 real seconds, halved by the scale to 0.625.
    EXPECT_EQ(Time::time, 0.625f);
    EXPECT_EQ(Time::realtimeSinceStartup, 1.25f);
}

TEST_F(TimeTest, TellsTheDevicesClock) {
    // One microsecond short of a full second: both readings cut down instead of rounding.
    Device->Now = [] { return std::chrono::system_clock::time_point(std::chrono::microseconds(1'704'067'199'999'999)); };
    EXPECT_EQ(TimeEngine::UnixTimeSeconds(), 1'704'067'199);
    EXPECT_EQ(TimeEngine::UnixTimeMilliseconds(), 1'704'067'199'999);
}

}  // namespace Dorrik
