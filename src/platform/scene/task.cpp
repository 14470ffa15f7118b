/*
 * Runs blocking work on four threads and resumes coroutines when what they await is finished. Live
 * coroutine frames stand in one list, so that those still waiting can be destroyed together. A
 * finished task resumes its waiters directly, inside the call that set its result or error. Waits
 * for a condition or for time are kept in FrameWaits and asked again at each Poll.
 */
#include "platform/scene/task.hpp"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"

namespace platform {

namespace detail {

namespace {

std::vector<TaskFrame*>& LiveFrames() {
    static std::vector<TaskFrame*> frames;
    return frames;
}

// A few threads for work that blocks: files, sockets, digests.
class Pool {
public:
    Pool() {
        for (auto& thread : _threads) thread = std::jthread([this](std::stop_token stop) { Work(stop); });
    }
    ~Pool() {
        // All are asked to stop before the first is joined, so they wind down side by side.
        for (auto& thread : _threads) thread.request_stop();
    }
    void Add(std::function<void()> work) {
        {
            const std::lock_guard lock(_mutex);
            _queue.push_back(std::move(work));
        }
        _changed.notify_one();
    }

private:
    void Work(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        while (_changed.wait(lock, stop, [this] { return !_queue.empty(); })) {
            // The wait also returns true after a stop request while work is queued; that work is
            // dropped.
            if (stop.stop_requested()) return;
            auto work = std::move(_queue.front());
            _queue.pop_front();
            lock.unlock();
            work();
            // Frees what the work captured before the lock is taken again, so its destructors
            // don't hold up the queue.
            work = nullptr;
            lock.lock();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::deque<std::function<void()>> _queue;
    // Declared last, so the threads are joined before the queue and the mutex they use are
    // destroyed.
    std::jthread _threads[4];
};

}  // namespace

TaskFrame::TaskFrame() : Alive(std::make_shared<TaskFrame*>(this)), Place(LiveFrames().size()) { LiveFrames().push_back(this); }

TaskFrame::~TaskFrame() {
    *Alive = nullptr;
    // The last frame moves into the gap, which makes removal independent of the length. For the
    // last frame itself this changes nothing.
    auto& frames = LiveFrames();
    frames[Place] = frames.back();
    frames[Place]->Place = Place;
    frames.pop_back();
}

TaskStateBase::~TaskStateBase() {
    if (Error && !Observed) Console::Exception(Error);
}

void TaskStateBase::Finish() {
    Done = true;
    // The list is taken out first, and each entry is looked at just before its turn, because a
    // resumed task may destroy a frame that comes later.
    for (const auto& waiting : std::exchange(Waiting, {}))
        if (*waiting) (*waiting)->Handle.resume();
}

void RunOnPool(std::function<void()> work) {
    static Pool pool;
    pool.Add(std::move(work));
}

}  // namespace detail

void AbandonTasks() {
    // Destroying a frame runs ~TaskFrame, which takes it off this list, so the loop ends.
    auto& frames = detail::LiveFrames();
    while (!frames.empty()) frames.back()->Handle.destroy();
}

Task<> FrameWaits::Until(std::function<bool()> condition) {
    const TaskSource<> source;
    _pending.push_back({std::move(condition), source, World::Current().Clock.FrameCount});
    return source.Task();
}

void FrameWaits::Poll() {
    if (_pending.empty()) return;
    // Resumed tasks add waits, which are for a later frame.
    std::vector<Pending> still;
    // The list is taken out because SetResult and SetError resume tasks, which may call Until
    // while this loop runs.
    for (auto& wait : std::exchange(_pending, {})) {
        std::exception_ptr error;
        bool done = false;
        try {
            // A wait begun in this frame isn't asked yet, even if its condition already holds.
            done = wait.Since != World::Current().Clock.FrameCount && wait.Condition();
        } catch (...) { error = std::current_exception(); }
        if (error) wait.Source.SetError(error);
        else if (done) wait.Source.SetResult();
        else still.push_back(std::move(wait));
    }
    // Older waits go back in front of those added meanwhile, so they are asked in the order they
    // came.
    _pending.insert(_pending.begin(), std::make_move_iterator(still.begin()), std::make_move_iterator(still.end()));
}

Task<> WaitUntil(std::function<bool()> condition) { return World::Current().Waits().Until(std::move(condition)); }

Task<> Delay(double scaledSeconds) {
    const FrameClock& clock = World::Current().Clock;
    // The end is fixed now and the clock read at each poll: 0.5 seconds from time 2 ends in the
    // first later frame at 2.5 or beyond.
    return WaitUntil([&clock, end = clock.Time + scaledSeconds] { return clock.Time >= end; });
}

Task<> DelayRealtime(double seconds) {
    const FrameClock& clock = World::Current().Clock;
    return WaitUntil([&clock, end = clock.UnscaledTime + seconds] { return clock.UnscaledTime >= end; });
}

}  // namespace platform
