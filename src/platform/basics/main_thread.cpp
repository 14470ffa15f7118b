/*
 * Collects work from any thread in a locked list, which RunPosted empties on the thread that
 * called Adopt.
 */
#include "platform/basics/main_thread.hpp"

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/basics/console.hpp"

namespace platform {

namespace {

std::atomic<std::thread::id> mainThread;
// Lets RunPosted return without the lock when nothing waits. It changes only under the mutex,
// together with the list.
std::atomic<bool> anyPosted;
std::mutex mutex;
std::vector<std::function<void()>> posted;

// An error in one piece of work must not stop those after it.
void Guarded(const std::function<void()>& work) {
    try {
        work();
    } catch (...) { Console::Exception(std::current_exception()); }
}

std::vector<std::function<void()>> TakePosted() {
    const std::lock_guard lock(mutex);
    anyPosted = false;
    // Work runs after the lock is released, so it may post again; that waits for the next
    // RunPosted.
    return std::exchange(posted, {});
}

}  // namespace

bool MainThread::IsCurrent() { return std::this_thread::get_id() == mainThread.load(); }

void MainThread::Post(std::function<void()> work) {
    const std::lock_guard lock(mutex);
    posted.push_back(std::move(work));
    anyPosted = true;
}

void MainThread::Run(std::function<void()> work) {
    if (IsCurrent()) Guarded(work);
    else Post(std::move(work));
}

void MainThread::Adopt() { mainThread = std::this_thread::get_id(); }

void MainThread::RunPosted() {
    if (!anyPosted) return;
    for (const auto& work : TakePosted()) Guarded(work);
}

void MainThread::Discard() { TakePosted(); }

}  // namespace platform
