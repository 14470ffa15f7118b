// Frame routines: code that pauses until a later frame.
//
//     Routine Blink(Handle<Image> image) {
//         for (;;) {
//             co_yield Seconds(0.5f);
//             image->SetEnabled(!image->Enabled());
//         }
//     }
//     StartRoutine(*this, Blink(image));
//
// A routine belongs to a component and ends with it, or when its object is switched off. Parameters are taken by value: the
// caller's variables are gone by the second frame.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "platform/basics/object.hpp"

namespace platform {

class Component;

// What a routine waits for. One object may serve many routines: when each began to wait is kept with the routine.
class Wait : public Object {
public:
    enum class Kind { NextFrame, EndOfFrame, FixedStep, Seconds, Custom };

    explicit Wait(Kind kind, float seconds = 0) : _kind(kind), _seconds(seconds) {}
    Kind GetKind() const { return _kind; }
    float Duration() const { return _seconds; }

    // Asked once a frame, for custom waits.
    virtual bool KeepWaiting() { return false; }

private:
    Kind _kind;
    float _seconds;
};

inline std::shared_ptr<Wait> NextFrame() { return std::make_shared<Wait>(Wait::Kind::NextFrame); }
inline std::shared_ptr<Wait> EndOfFrame() { return std::make_shared<Wait>(Wait::Kind::EndOfFrame); }
inline std::shared_ptr<Wait> FixedStep() { return std::make_shared<Wait>(Wait::Kind::FixedStep); }
inline std::shared_ptr<Wait> Seconds(float scaledSeconds) { return std::make_shared<Wait>(Wait::Kind::Seconds, scaledSeconds); }

class [[nodiscard]] Routine {
public:
    struct promise_type {
        std::shared_ptr<Wait> Next;
        std::unique_ptr<Routine> Nested;
        std::exception_ptr Error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(std::shared_ptr<Wait> wait) {
            Next = std::move(wait);
            return {};
        }
        // Runs the other routine to its end first.
        std::suspend_always yield_value(Routine nested) {
            Nested = std::make_unique<Routine>(std::move(nested));
            return {};
        }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }
    };

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine() {
        if (_frame) _frame.destroy();
    }

private:
    friend class RoutineRunner;
    explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}
    std::coroutine_handle<promise_type> _frame;
};

class RunningRoutine {
public:
    bool IsRunning() const { return !_stack.empty(); }
    // From inside the routine itself this takes effect at its next wait.
    void Stop() { _stopped = true; }

private:
    friend class RoutineRunner;
    std::shared_ptr<Component> _owner;
    std::uint32_t _timesOff = 0;  // of the owner's object when it began
    std::vector<Routine> _stack;  // the innermost last
    std::shared_ptr<Wait> _wait;
    std::int32_t _since = 0;  // the frame in which the wait began
    double _until = 0;
    bool _stopped = false;
};

// Runs up to the first wait before it returns.
std::shared_ptr<RunningRoutine> StartRoutine(Component& owner, Routine routine);

// The world's list of routines, called by its frame loop.
class RoutineRunner {
public:
    std::shared_ptr<RunningRoutine> Start(Component& owner, Routine routine);
    // Resumes what waited for this moment; NextFrame also looks at seconds and custom waits.
    void Run(Wait::Kind moment);

private:
    static bool IsDue(const RunningRoutine& routine, Wait::Kind moment);
    void Resume(RunningRoutine& routine);

    std::vector<std::shared_ptr<RunningRoutine>> _running;
};

}  // namespace platform
