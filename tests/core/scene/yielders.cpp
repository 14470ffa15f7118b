/*
 * Checks that equal waits are shared and that a real-time wait can be used again. The switch, the
 * counter and the shared waits are static, so they last beyond a single test.
 */
#include "core/scene/yielders.hpp"

#include "support/game_test.hpp"

namespace Dorrik {

namespace {
class Host : public platform::Component {};
// The same wait is yielded twice to show that it starts anew. The counter is held by reference and
// must outlive the routine.
platform::Routine WaitTwice(std::shared_ptr<platform::Wait> wait, int& over) {
    for (int i = 0; i < 2; ++i) {
        co_yield wait;
        ++over;
    }
}
}  // namespace

class YieldersTest : public GameTest {
protected:
    // Puts the static state back, so the next test does not start with sharing switched off.
    ~YieldersTest() override {
        Yielders::Enabled = true;
        Yielders::ClearWaitForSeconds();
    }
};

TEST_F(YieldersTest, SharesWaits) {
    const int before = Yielders::InternalCounter;
    const auto half = Yielders::GetWaitForSeconds(0.5f);
    EXPECT_EQ(half->Duration(), 0.5f);
    EXPECT_EQ(Yielders::GetWaitForSeconds(0.505f), half);
    EXPECT_EQ(Yielders::GetWaitForSeconds(0.495f), half);
    EXPECT_NE(Yielders::GetWaitForSeconds(0.52f), half);
    EXPECT_EQ(Yielders::GetWaitForSeconds(0.5f), half);
    EXPECT_EQ(Yielders::EndOfFrame(), Yielders::EndOfFrame());
    EXPECT_NE(Yielders::GetWaitForSecondsRealtime(1), Yielders::GetWaitForSecondsRealtime(1));
    // The counter rises with each request, shared or not: five timed waits, two frame ends and two
    // real-time waits.
    EXPECT_EQ(Yielders::InternalCounter, before + 9);

    Yielders::Enabled = false;
    EXPECT_NE(Yielders::GetWaitForSeconds(0.5f), half);
    EXPECT_NE(Yielders::FixedStep(), Yielders::FixedStep());
}

TEST_F(YieldersTest, RealTimeCountsFromTheFirstPoll) {
    const auto wait = std::make_shared<MyWaitForSecondsRealtime>(0.95f);
    World.Clock.TimeScale = 0;
    RunFrames(30);
    int over = 0;
    platform::StartRoutine(World.Create("host").Add<Host>(), WaitTwice(wait, over));
    // Counted from the first poll, the tenth frame is at 0.9 s and the eleventh at 1.0, past 0.95.
    // The 30 frames before do not count.
    RunFrames(10);  // the first of them polls first
    EXPECT_EQ(over, 0);
    RunFrames(1);
    EXPECT_EQ(over, 1);
    RunFrames(10);
    EXPECT_EQ(over, 1);
    RunFrames(1);
    EXPECT_EQ(over, 2);
}

}  // namespace Dorrik
