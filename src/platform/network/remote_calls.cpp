/*
 * Turns an operation that tells its end through a callback into one that can be waited for:
 * WaitForEnd blocks the calling thread, EndOf gives a task to the main thread. In both, an error
 * handed to the callback comes out as an exception where the wait is.
 */
#include "platform/network/remote_calls.hpp"

#include <future>

#include "platform/basics/main_thread.hpp"

namespace platform {

const InvokeOption InvokeOption::OnlySend{.Feedback = Feedback::SendOnly};
const InvokeOption InvokeOption::WaitSend{.Feedback = Feedback::WaitUntilSent};
const InvokeOption InvokeOption::WaitInvoke{};

void WaitForEnd(const std::function<void(WhenEnded end)>& start) {
    const auto ended = std::make_shared<std::promise<void>>();  // shared: who tells the end may hold it longer than this waits
    start([ended](std::exception_ptr error) {
        if (error) ended->set_exception(error);
        else ended->set_value();
    });
    // The end has to come from another thread or from within start: if only this thread could tell
    // it, the wait would never finish.
    ended->get_future().get();
}

Task<> EndOf(const std::function<void(WhenEnded end)>& start) {
    const TaskSource<> source;
    // What start throws at once becomes the task's error too.
    try {
        start([source](std::exception_ptr error) {
            MainThread::Post([=] {
                if (error) source.SetError(error);
                else source.SetResult();
            });
        });
    } catch (...) { source.SetError(std::current_exception()); }
    return source.Task();
}

void RefuseAnswer(std::string_view body, std::string_view type) {
    constexpr std::string_view blank = " \t\r\n\xEF\xBB\xBF";  // the last three mark a file as UTF-8
    const std::size_t start = body.find_first_not_of(blank);
    const bool isPage = start != body.npos && body[start] == '<';
    std::string message;
    AssignUtf8(message, isPage ? body.substr(start, 200) : "");
    throw Exception(message + "无法转换为" + std::string(type) + "类型。");
}

}  // namespace platform
