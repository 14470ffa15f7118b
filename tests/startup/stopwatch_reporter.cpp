/*
 * Checks that a reporter logs one line when it is built and one with the elapsed milliseconds when
 * its scope ends.
 */
#include "startup/stopwatch_reporter.hpp"

#include <thread>

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class StopwatchReporterTest : public GameTest {};

TEST_F(StopwatchReporterTest, LogsStartAndDuration) {
    {
        const StopwatchReporter reporter("Load");
        EXPECT_THAT(TakeTexts(), ElementsAre("Load 开始执行"));
        // Long enough for the two digits that the pattern below asks for.
        std::this_thread::sleep_for(std::chrono::milliseconds(12));
    }
    EXPECT_THAT(TakeTexts(), ElementsAre(MatchesRegex("Load 执行时间: [1-9][0-9]+ ms")));
}

}  // namespace Dorrik
