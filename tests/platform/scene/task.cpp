/*
 * Checks coroutine tasks that wait on delays, on a source or on pool work and go on while the test
 * runs frames. Calling one of the small coroutines starts it; the test then runs frames and reads
 * the result with Get. Get throws while the task isn't done and rethrows the error that ended it.
 */
#include "platform/scene/task.hpp"

#include <thread>

#include "support/game_test.hpp"

using namespace platform;

namespace {

Task<int> Add(int a, int b) {
    co_await Delay(0.15);
    co_return a + b;
}
Task<int> Fail() {
    co_await Delay(0);
    throw FormatError("broken");
}
// The source is taken by value, so the coroutine keeps its own copy while it waits; a reference to
// the temporary in Twice({}) would dangle.
Task<int> Twice(TaskSource<int> source) {
    const int value = co_await source.Task();
    co_return value * 2;
}
Task<std::string> Caught() {
    try {
        co_await Fail();
    } catch (const FormatError& error) { co_return error.Message(); }
    co_return "none";
}

using TaskTest = GameTest;

}  // namespace

TEST_F(TaskTest, GoesOnInTheFrameLoop) {
    const Task<int> sum = Add(1, 2);
    RunFrames(1);
    EXPECT_FALSE(sum.IsDone());
    EXPECT_THROW(sum.Get(), InvalidOperationError);
    RunFrames(1);
    EXPECT_EQ(sum.Get(), 3);
}

TEST_F(TaskTest, ASourceFinishesItOnce) {
    const TaskSource<int> source;
    const Task<int> twice = Twice(source), again = Twice(source);
    // No frame runs before Get, so both waiting tasks must finish inside SetResult.
    EXPECT_TRUE(source.SetResult(4));
    EXPECT_FALSE(source.SetResult(5));
    EXPECT_EQ(twice.Get(), 8);
    EXPECT_EQ(again.Get(), 8);
}

TEST_F(TaskTest, ErrorsReachTheAwaiterOrTheConsole) {
    const Task<std::string> caught = Caught();
    RunFrames(1);
    EXPECT_EQ(caught.Get(), "broken");
    EXPECT_TRUE(TakeLines().empty());
    Fail();
    RunFrames(1);
    EXPECT_THAT(TakeTexts(), testing::ElementsAre(testing::HasSubstr("FormatError: broken")));
}

TEST_F(TaskTest, AllInTheirOrder) {
    const auto all = WhenAll(std::vector{Add(1, 0), Twice({}), Add(2, 0)});
    RunFrames(5);
    EXPECT_FALSE(all.IsDone());  // one never ends; the end of the world takes it
    const auto two = WhenAll(std::vector{Add(1, 0), Add(2, 0)});
    RunFrames(3);
    EXPECT_THAT(two.Get(), testing::ElementsAre(1, 2));
}

TEST_F(TaskTest, PoolWorkComesBackToTheMainThread) {
    const auto main = std::this_thread::get_id();
    // The id is a parameter, not a capture: the lambda object is gone after this statement, while
    // the coroutine may still be waiting.
    const auto work = [](std::thread::id main) -> Task<bool> {
        const auto there = co_await OnPool([] { return std::this_thread::get_id(); });
        co_return there != main&& std::this_thread::get_id() == main;
    }(main);
    const Task<> failing = OnPool([] { throw FormatError("broken"); });
    RunUntilDone(work);
    RunUntilDone(failing);
    EXPECT_TRUE(work.Get());
    EXPECT_THROW(failing.Get(), FormatError);
}
