/*
 * Feeds events to the BeforeSend filter that the configuration installs and checks which are
 * dropped. Report returns the console line that explains a drop, or "sent" when the event came
 * through unchanged and silently.
 */
#include "startup/crash_report_option_configuration.hpp"

#include "core/servers/server_errors.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class CrashReportsTest : public GameTest {
protected:
    // What the console says about the dropped event; "sent" otherwise.
    std::string Report(std::optional<std::string> message, std::exception_ptr error) {
        platform::CrashReportOptions options;
        CrashReportOptionConfiguration().Configure(options);
        const auto sent = options.BeforeSend({message, error});
        const auto lines = TakeTexts();
        // A drop must leave exactly one line; any other number yields a text that matches no
        // expectation.
        if (!sent) return lines.size() == 1 ? lines[0] : "dropped without one line";
        EXPECT_THAT(lines, IsEmpty());
        EXPECT_EQ(sent->Message, message);
        EXPECT_EQ(sent->Error, error);
        return "sent";
    }
};

TEST_F(CrashReportsTest, DropWhatIsExpectedInNormalPlay) {
    const auto timeout = std::make_exception_ptr(platform::TimedOutError("RPC方法 Login"));
    const auto otherTimeout = std::make_exception_ptr(platform::TimedOutError("a file"));
    // Wraps an error once. The filter looks into one such layer only: a wrapped RPC timeout is
    // dropped, a doubly wrapped one is sent.
    const auto together = [](std::exception_ptr inner) { return std::make_exception_ptr(platform::AggregateError({inner})); };
    const std::string badLocation = "x Failed to load asset ! The location is invalid : y";

    EXPECT_EQ(Report(badLocation, nullptr), "丢弃加载资源失败的事件");
    // The message is judged before the error, so the asset's line wins over the timeout's.
    EXPECT_EQ(Report(badLocation, timeout), "丢弃加载资源失败的事件");
    EXPECT_EQ(Report("other", timeout), "RPC方法超时异常，丢弃该事件");
    EXPECT_EQ(Report({}, together(timeout)), "RPC方法超时异常，丢弃该事件");
    EXPECT_EQ(Report({}, std::make_exception_ptr(platform::NotConnectedError())), "客户端未连接异常，丢弃该事件");
    EXPECT_EQ(Report({}, std::make_exception_ptr(LogicRpcException("Login", LogicErrorCode::ProfileNotExist))),
              "逻辑RPC异常，丢弃该事件");

    // Has the same code as the dropped LogicRpcException but is sent, so the type decides. The
    // empty aggregate below has no inner error to look at and must pass as well.
    const auto refusal = std::make_exception_ptr(LogicException(LogicErrorCode::ProfileNotExist));
    const auto nothing = std::make_exception_ptr(platform::AggregateError({}));
    for (const auto& error :
         {std::exception_ptr(), otherTimeout, together(otherTimeout), together(together(timeout)), refusal, nothing})
        EXPECT_EQ(Report("other", error), "sent");
    EXPECT_EQ(Report({}, nullptr), "sent");
}

}  // namespace Dorrik
