#include "core/services/invoker.hpp"

#include "support/game_test.hpp"

using testing::ElementsAre;
using testing::HasSubstr;

namespace Dorrik {

// Frames last a tenth of a second.
class InvokerTest : public GameTest {
protected:
    InvokerTest() : Calls(*Invoker::Inst()) {
        RunFrames(1);
        TakeLines();
    }
    Invoker::Callback Say(std::string text) {
        return [this, text] { _heard.push_back(text); };
    }
    std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
    std::vector<std::string> HeardAfter(int frames) {
        RunFrames(frames);
        return Heard();
    }
    static bool Always() { return true; }
    static bool Never() { return false; }

    Invoker& Calls;

private:
    std::vector<std::string> _heard;
};

TEST_F(InvokerTest, CallsAfterADelay) {
    EXPECT_EQ(Calls.InvokeDelay(Say("now"), 0), 2);
    EXPECT_EQ(Calls.InvokeDelay(Say("game"), 0.25f), 3);
    Calls.InvokeDelayRealTime(Say("real"), 0.25f);
    World.Clock.TimeScale = 0;
    EXPECT_THAT(HeardAfter(2), ElementsAre());
    EXPECT_THAT(HeardAfter(5), ElementsAre("real"));
    World.Clock.TimeScale = 1;
    EXPECT_THAT(HeardAfter(1), ElementsAre("now"));
    EXPECT_THAT(HeardAfter(1), ElementsAre());
    World.LoadScene("Next");
    EXPECT_THAT(HeardAfter(9), ElementsAre("game"));
}

TEST_F(InvokerTest, CallsDueTogetherRunInOrder) {
    bool open = false;
    Calls.InvokeEventWhile(
        Say("a"), [&] { return open; }, 0);
    Calls.InvokeEventWhile([&] { Say("b")(), Calls.InvokeEventWhile(Say("c"), Always, 0); }, [&] { return open; }, 0);
    EXPECT_THAT(HeardAfter(1), ElementsAre());
    open = true;
    EXPECT_THAT(HeardAfter(3), ElementsAre("a", "b", "c"));
}

TEST_F(InvokerTest, Cancels) {
    const auto id = Calls.InvokeEventWhile(Say("one"), Always, 0);
    EXPECT_TRUE(Calls.CancelInvokeEvent(id));
    EXPECT_FALSE(Calls.CancelInvokeEvent(id));

    const auto held = std::make_shared<int>();
    for (int i = 0; i < 3; ++i) Calls.InvokeEventWhile([held] {}, Always, 5);
    Calls.InvokeEventWhile(Say("other"), Always, 6);
    EXPECT_TRUE(Calls.CancelInvokeEventByGroupId(5, true));
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_FALSE(Calls.CancelInvokeEventByGroupId(5, true));
    EXPECT_THAT(HeardAfter(1), ElementsAre("other"));

    // From within a callback: its own call, one before it and one after it.
    const auto before = Calls.InvokeEventWhile(Say("before"), Never, 0);
    Calls.InvokeEventWhile(
        [&] {
            Calls.CancelInvokeEvent(before, true);
            Calls.CancelInvokeEventByGroupId(7, true);
            Say("cancelling")();
        },
        Always, 7);
    Calls.InvokeEventWhile(Say("after"), Always, 7);
    Calls.InvokeEventWhile(Say("last"), Always, 0);
    EXPECT_THAT(HeardAfter(2), ElementsAre("cancelling", "last"));

    Calls.InvokeEventWhile(Say("dropped"), Always, 0);
    Invoker::Clear();
    EXPECT_THAT(HeardAfter(1), ElementsAre());
}

TEST_F(InvokerTest, WhatACallHeldMayMakeNewCallsAsItGoes) {
    struct Goodbye {
        std::function<void()> Say;
        ~Goodbye() {
            for (int i = 0; i < 100; ++i) Say();
        }
    };
    int heard = 0;
    const auto held = [&] {
        return [goodbye = std::make_shared<Goodbye>([&] { Calls.InvokeEventWhile([&] { ++heard; }, Always, 0); })] {};
    };
    for (int i = 0; i < 3; ++i) Calls.InvokeEventWhile(held(), Always, 0);
    RunFrames(2);
    EXPECT_EQ(heard, 300);
    for (int i = 0; i < 3; ++i) Calls.InvokeEventWhile(held(), Never, 5);
    Calls.CancelInvokeEventByGroupId(5, true);
    RunFrames(1);
    EXPECT_EQ(heard, 600);
    Calls.InvokeEventWhile(held(), Never, 0);
    Invoker::Clear();
    RunFrames(1);
    EXPECT_EQ(heard, 700);
}

TEST_F(InvokerTest, RunsPendingCallsAtOnce) {
    const auto id = Calls.InvokeEventWhile(Say("one"), Always, 0);
    EXPECT_TRUE(Calls.ImmediatelyInvokeEvent(id));
    EXPECT_FALSE(Calls.ImmediatelyInvokeEvent(id));
    EXPECT_THAT(HeardAfter(1), ElementsAre("one"));

    // A callback that asks for its own group again is not called twice.
    Calls.InvokeEventWhile([&] { Say("first")(), Calls.ImmediatelyInvokeEventByGroupId(5); }, Never, 5);
    Calls.InvokeEventWhile(Say("second"), Never, 5);
    EXPECT_TRUE(Calls.ImmediatelyInvokeEventByGroupId(5));
    EXPECT_FALSE(Calls.ImmediatelyInvokeEventByGroupId(5));
    EXPECT_THAT(Heard(), ElementsAre("first", "second"));

    bool fails = true;
    const auto failing =
        Calls.InvokeEventWhile([&] { fails ? throw platform::FormatError("broken") : Say("third")(); }, Never, 0);
    EXPECT_THROW(Calls.ImmediatelyInvokeEvent(failing), platform::FormatError);
    fails = false;
    EXPECT_TRUE(Calls.ImmediatelyInvokeEvent(failing));
    EXPECT_THAT(Heard(), ElementsAre("third"));
}

TEST_F(InvokerTest, AnErrorEndsOnlyItsCall) {
    Calls.InvokeEventWhile([] { throw platform::FormatError("broken"); }, Always, 0);
    Calls.InvokeEventWhile(
        Say("a"), [] { return throw std::runtime_error("no idea"), true; }, 0);
    Calls.InvokeEventWhile(Say("b"), nullptr, 0);
    Calls.InvokeEventWhile(nullptr, Always, 0);
    Calls.InvokeEventWhile(Say("c"), Always, 0);
    EXPECT_THAT(HeardAfter(2), ElementsAre("c"));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("   at "), HasSubstr("no idea"), HasSubstr("bad_function_call")));
}

TEST_F(InvokerTest, ListsItsCalls) {
    Calls.InvokeEventWhile({}, Always, 0);
    Calls.CancelInvokeEvent(Calls.InvokeEventWhile({}, Never, 0));
    Calls.LogInfo();
    EXPECT_THAT(TakeTexts(), ElementsAre("打印计时器信息!", "2  cond result = True", "-1  cond result = False"));
}

}  // namespace Dorrik
