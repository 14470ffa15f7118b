/*
 * Runs coroutines on a component of a test world and checks in which frame they go on. Say waits
 * once and then writes to the shared list heard; HeardAfter runs frames and takes the list, so
 * each expectation sees only what came since the last one.
 */
#include "platform/scene/routine.hpp"

#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

std::vector<std::string> heard;

class Host : public Component {};

class Door : public Wait {
public:
    Door() : Wait(Kind::Custom) {}
    bool KeepWaiting() override { return !Open; }
    bool Open = false;
};
class BrokenDoor : public Wait {
public:
    BrokenDoor() : Wait(Kind::Custom) {}
    bool KeepWaiting() override { throw FormatError("stuck"); }
};

// Both arguments are taken by value because the coroutine outlives the call; a reference could
// dangle by the time it goes on.
Routine Say(std::string text, std::shared_ptr<Wait> wait) {
    co_yield wait;
    heard.push_back(text);
}
Routine Twice(std::string text, std::shared_ptr<Wait> wait) {
    co_yield Say(text + "1", wait);
    co_yield Say(text + "2", wait);
    heard.push_back(text + " done");
}
Routine Fail() {
    co_yield NextFrame();
    throw FormatError("broken");
}

class RoutineTest : public GameTest {
protected:
    RoutineTest() : Owner(World.Create("host").Add<Host>()) { heard.clear(); }
    std::vector<std::string> HeardAfter(int frames) {
        RunFrames(frames);
        return std::exchange(heard, {});
    }
    Host& Owner;
};

}  // namespace

TEST_F(RoutineTest, WaitsForItsMoment) {
    StartRoutine(Owner, Say("next", NextFrame()));
    StartRoutine(Owner, Say("end", EndOfFrame()));
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_THAT(HeardAfter(1), ElementsAre("next", "end"));

    // Both routines use the same wait but count from their own start: b starts a frame after a and
    // is also heard a frame later.
    const auto shared = Seconds(0.15f);
    StartRoutine(Owner, Say("a", shared));
    EXPECT_THAT(HeardAfter(1), ElementsAre());
    StartRoutine(Owner, Say("b", shared));
    EXPECT_THAT(HeardAfter(1), ElementsAre("a"));
    EXPECT_THAT(HeardAfter(1), ElementsAre("b"));

    // While time stands still neither fixed steps nor seconds pass, however many frames run.
    World.Clock.TimeScale = 0;
    StartRoutine(Owner, Say("fixed", FixedStep()));
    StartRoutine(Owner, Say("paused", Seconds(0.1f)));
    EXPECT_THAT(HeardAfter(5), ElementsAre());
    World.Clock.TimeScale = 1;
    EXPECT_THAT(HeardAfter(2), ElementsAre("fixed", "paused"));

    const auto door = std::make_shared<Door>();
    StartRoutine(Owner, Say("open", door));
    EXPECT_THAT(HeardAfter(2), ElementsAre());
    door->Open = true;
    EXPECT_THAT(HeardAfter(1), ElementsAre("open"));
}

TEST_F(RoutineTest, RunsOthersInside) {
    StartRoutine(Owner, Twice("x", NextFrame()));
    // When the first inner routine ends, the outer one starts the second in the same frame; that
    // one then waits for the next.
    EXPECT_THAT(HeardAfter(1), ElementsAre("x1"));
    EXPECT_THAT(HeardAfter(1), ElementsAre("x2", "x done"));
}

TEST_F(RoutineTest, EndsWithItsOwnerOrWhenStopped) {
    const auto stopped = StartRoutine(Owner, Say("a", NextFrame()));
    stopped->Stop();
    const auto failing = StartRoutine(Owner, Fail());
    EXPECT_THAT(HeardAfter(1), ElementsAre());
    EXPECT_FALSE(stopped->IsRunning());
    EXPECT_FALSE(failing->IsRunning());
    EXPECT_THAT(TakeTexts(), ElementsAre(testing::HasSubstr("FormatError: broken")));

    const auto waiting = StartRoutine(Owner, Say("x", std::make_shared<BrokenDoor>()));
    // The error of the broken wait must end only its own routine, not the ones that come after it.
    StartRoutine(Owner, Say("behind it", NextFrame()));
    EXPECT_THAT(HeardAfter(2), ElementsAre("behind it"));
    EXPECT_FALSE(waiting->IsRunning());
    EXPECT_THAT(TakeTexts(), ElementsAre(testing::HasSubstr("FormatError: stuck")));

    StartRoutine(Owner, Say("b", Seconds(1)));
    Owner.Owner().SetActive(false);
    // Being inactive even for a moment ends the routine, so b must not return. c is started
    // afterwards and ends with the component.
    Owner.Owner().SetActive(true);  // within the frame
    StartRoutine(Owner, Say("c", Seconds(1)));
    World.Destroy(Owner);
    EXPECT_THAT(HeardAfter(20), ElementsAre());
}
