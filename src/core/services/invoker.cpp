/*
 * Keeps a list of pending calls and goes through it in EachFrame. The Invoke methods with a delay
 * or condition end in InvokeEventWhile, which appends a call; EachFrame tests the conditions,
 * hands due calls to Run and sweeps out what is finished. An id above zero means pending and -1
 * means done, so a call can be ended by a mark while the list is being walked. Callbacks may come
 * back into these methods, hence the copies of pointers and lists.
 */
#include "core/services/invoker.hpp"

#include <algorithm>

#include "platform/basics/flag_scope.hpp"

namespace Dorrik {

using platform::Console;

namespace {

// The start is read now, the clock anew at each test. The comparison is strict: with a start of 10
// and 1.5 seconds, 11.5 is still too early, and a delay of 0 waits until the clock has moved.
Invoker::Condition Passed(double platform::FrameClock::*time, float seconds) {
    const double start = platform::World::Current().Clock.*time;
    return [time, start, seconds] { return platform::World::Current().Clock.*time - start > seconds; };
}

}  // namespace

void Invoker::Construct() {
    Owner().Name = "Invoker";
    Owner().KeepAcrossScenes();
}

std::int32_t Invoker::InvokeDelay(Callback callback, float delay, std::int32_t groupId) {
    return InvokeEventWhile(std::move(callback), Passed(&platform::FrameClock::Time, delay), groupId);
}

std::int32_t Invoker::InvokeDelayRealTime(Callback callback, float delayRealTime, std::int32_t groupId) {
    return InvokeEventWhile(std::move(callback), Passed(&platform::FrameClock::UnscaledTime, delayRealTime), groupId);
}

std::int32_t Invoker::InvokeEventWhile(Callback callback, Condition cond, std::int32_t groupId) {
    _eventList.push_back(std::make_shared<InvokeEvent>(++_eventID, groupId, std::move(callback), std::move(cond)));
    return _eventID;
}

void Invoker::Run(InvokeEvent& event) {
    const platform::FlagScope running(event.running);
    if (event.callback) event.callback();
    // Reached only when the callback returns; after an exception the id stays, and whoever called
    // Run decides what becomes of the call.
    event.id = -1;
}

void Invoker::EachFrame() {
    // The size is read again each round, so calls that a callback appends are tested in this same
    // pass.
    for (std::size_t i = 0; i < _eventList.size(); ++i) {
        // A copy of the pointer, since a callback may grow the list or empty this place while the
        // event is still in use.
        const auto event = _eventList[i];
        if (!event || event->id < 0) continue;
        try {
            if (event->cond() && event->id > 0) Run(*event);  // the condition may have cancelled its own call
        } catch (const platform::Exception& error) {
            // A call whose condition or callback throws is dropped, so it is not tried again in
            // the next frame.
            event->id = -1;
            Console::Error(error.StackTrace());
        } catch (...) {
            event->id = -1;
            Console::Error(platform::FullText(std::current_exception()));
        }
    }
    // What goes may make new calls as it does, so it goes when the list is whole again.
    std::vector<std::shared_ptr<InvokeEvent>> finished;
    for (auto& event : _eventList)
        if (event && event->id < 0) finished.push_back(std::move(event));
    std::erase(_eventList, nullptr);
}

template <class F>
bool Invoker::Cancel(F matches, bool needRemove) {
    bool wasPending = false;
    std::vector<std::shared_ptr<InvokeEvent>> removed;  // until the list has been walked: what goes may make new calls
    for (auto& event : _eventList) {
        if (!event || !matches(*event)) continue;
        wasPending |= event->id > 0;
        event->id = -1;
        if (needRemove) removed.push_back(std::move(event));
    }
    return wasPending;
}

bool Invoker::CancelInvokeEvent(std::int32_t evtId, bool needRemove) {
    return Cancel([&](const InvokeEvent& event) { return event.id == evtId; }, needRemove);
}

bool Invoker::CancelInvokeEventByGroupId(std::int32_t groupId, bool needRemove) {
    return Cancel([&](const InvokeEvent& event) { return event.groupId == groupId; }, needRemove);
}

bool Invoker::ImmediatelyInvokeEvent(std::int32_t evtId) {
    const auto found = std::ranges::find_if(
        _eventList, [&](const auto& event) { return event && event->id > 0 && event->id == evtId && !event->running; });
    if (found == _eventList.end()) return false;
    const auto event = *found;
    Run(*event);
    return true;
}

bool Invoker::ImmediatelyInvokeEventByGroupId(std::int32_t groupId) {
    bool any = false;
    const auto calls = _eventList;  // those that a callback makes wait for their turn
    for (const auto& event : calls) {
        // The copied list shares its events, so a call that an earlier callback cancelled shows -1
        // here and is skipped.
        if (!event || event->id <= 0 || event->groupId != groupId || event->running) continue;
        Run(*event);
        any = true;
    }
    return any;
}

void Invoker::LogInfo() {
    Console::Info("打印计时器信息!");
    const auto calls = _eventList;
    for (const auto& event : calls)
        if (event) Console::Info(std::to_string(event->id) + "  cond result = " + (event->cond() ? "True" : "False"));
}

void Invoker::Clear() {
    // Asks Exist first, because Inst would create the service just to empty it.
    if (Exist()) Inst()->Cancel([](const InvokeEvent&) { return true; }, true);
}

}  // namespace Dorrik
