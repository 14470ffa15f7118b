// Asynchronous work on the main loop.
//
//     Task<std::string> Load(std::string name) {
//         std::string text = co_await OnPool([name] { return ReadAll(name); });
//         co_await Delay(0.5);
//         co_return text;
//     }
//
// A task runs at once up to its first wait and goes on in the frame loop, always on the main thread. Parameters are taken by
// value; a member function first takes a handle to its own object. An error goes to whoever awaits the task; when the last
// holder lets go without having awaited it, the console gets it.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/basics/main_thread.hpp"

namespace platform {

namespace detail {

// A coroutine that can still be resumed; the list of all is what the end of the world destroys.
struct TaskFrame {
    TaskFrame();
    ~TaskFrame();
    TaskFrame(const TaskFrame&) = delete;
    std::coroutine_handle<> Handle;
    std::shared_ptr<TaskFrame*> Alive;  // null inside once the frame is gone
    std::size_t Place;
};

struct TaskStateBase {
    ~TaskStateBase();
    void Finish();

    bool Done = false;
    bool Observed = false;
    std::exception_ptr Error;
    std::vector<std::shared_ptr<TaskFrame*>> Waiting;
};

template <class T>
struct TaskState : TaskStateBase {
    std::optional<T> Result;
};
template <>
struct TaskState<void> : TaskStateBase {};

void RunOnPool(std::function<void()> work);

}  // namespace detail

template <class T>
class TaskSource;

template <class T = void>
class Task {
public:
    struct promise_type;

    bool IsDone() const { return _state->Done; }

    // The result of a finished task, or its error. Also what `co_await task` gives.
    T Get() const {
        if (!_state->Done) throw InvalidOperationError("The task is still running.");
        _state->Observed = true;
        if (_state->Error) std::rethrow_exception(_state->Error);
        if constexpr (std::is_void_v<T>) return;
        else if constexpr (std::is_copy_constructible_v<T>) return *_state->Result;
        else return std::move(*_state->Result);
    }

    bool await_ready() const { return _state->Done; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting) const {
        _state->Observed = true;
        _state->Waiting.push_back(waiting.promise().Frame.Alive);
    }
    T await_resume() const { return Get(); }

private:
    friend class TaskSource<T>;
    explicit Task(std::shared_ptr<detail::TaskState<T>> state) : _state(std::move(state)) {}
    std::shared_ptr<detail::TaskState<T>> _state;
};

// The other end of a task that code completes by hand, once. It is used on the main thread.
template <class T = void>
class TaskSource {
public:
    TaskSource() : _state(std::make_shared<detail::TaskState<T>>()) {}

    platform::Task<T> Task() const { return platform::Task<T>(_state); }

    // False when the task was finished already; it keeps its first result.
    template <class... V>
    bool SetResult(V&&... value) const {
        if (_state->Done) return false;
        if constexpr (!std::is_void_v<T>) _state->Result.emplace(std::forward<V>(value)...);
        _state->Finish();
        return true;
    }
    bool SetError(std::exception_ptr error) const {
        if (_state->Done) return false;
        _state->Error = std::move(error);
        _state->Finish();
        return true;
    }

private:
    std::shared_ptr<detail::TaskState<T>> _state;
};

namespace detail {

template <class T>
struct TaskPromiseBase {
    TaskFrame Frame;
    TaskSource<T> Source;
    std::function<void()> Outcome;  // runs when the frame with its locals is gone

    Task<T> get_return_object() { return Source.Task(); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct End {
            bool await_ready() noexcept { return false; }
            void await_suspend(std::coroutine_handle<typename Task<T>::promise_type> frame) noexcept {
                const auto outcome = std::move(frame.promise().Outcome);
                frame.destroy();
                outcome();
            }
            void await_resume() noexcept {}
        };
        return End{};
    }
    void unhandled_exception() {
        Outcome = [source = Source, error = std::current_exception()] { source.SetError(error); };
    }
};

}  // namespace detail

template <class T>
struct Task<T>::promise_type : detail::TaskPromiseBase<T> {
    promise_type() { this->Frame.Handle = std::coroutine_handle<promise_type>::from_promise(*this); }
    template <class V>
    void return_value(V&& value) {
        this->Outcome = [source = this->Source, result = std::make_shared<T>(std::forward<V>(value))] {
            source.SetResult(std::move(*result));
        };
    }
};
template <>
struct Task<void>::promise_type : detail::TaskPromiseBase<void> {
    promise_type() { Frame.Handle = std::coroutine_handle<promise_type>::from_promise(*this); }
    void return_void() {
        Outcome = [source = Source] { source.SetResult(); };
    }
};

// The conditions that tasks wait for, asked once a frame by the world.
class FrameWaits {
public:
    Task<> Until(std::function<bool()> condition);
    void Poll();

private:
    struct Pending {
        std::function<bool()> Condition;
        TaskSource<> Source;
        std::int32_t Since;
    };
    std::vector<Pending> _pending;
};

// Done in the first later frame in which the condition holds. An error of the condition ends the wait with it.
Task<> WaitUntil(std::function<bool()> condition);
// In engine time, which stands still with the time scale at 0.
Task<> Delay(double scaledSeconds);
Task<> DelayRealtime(double seconds);

// Does the work on a pool thread.
template <class F>
auto OnPool(F work) -> Task<std::invoke_result_t<F>> {
    using T = std::invoke_result_t<F>;
    const TaskSource<T> source;
    detail::RunOnPool([source, work = std::move(work)]() mutable {
        std::function<void()> outcome;
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                outcome = [source] { source.SetResult(); };
            } else {
                outcome = [source, result = std::make_shared<T>(work())] { source.SetResult(std::move(*result)); };
            }
        } catch (...) {
            outcome = [source, error = std::current_exception()] { source.SetError(error); };
        }
        MainThread::Post(std::move(outcome));
    });
    return source.Task();
}

// The results in the order of the tasks, when the last is done. The first error in that order is the error of the whole.
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    std::vector<T> results;
    for (auto& task : tasks) results.push_back(co_await task);
    co_return results;
}
inline Task<> WhenAll(std::vector<Task<>> tasks) {
    for (auto& task : tasks) co_await task;
}

// Destroys every waiting task, at the end of the world.
void AbandonTasks();

}  // namespace platform
