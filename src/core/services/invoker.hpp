// Calls that run later: after a delay, or as soon as a condition holds. Each runs once at most.
//
//     const auto id = Invoker::Inst()->InvokeDelay([] { ... }, 1.5f);
//     Invoker::Inst()->CancelInvokeEvent(id);
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "core/services/singletons.hpp"

namespace Dorrik {

class Invoker : public ComponentSingletonAC<Invoker> {
public:
    using Callback = std::function<void()>;
    using Condition = std::function<bool()>;

    // Once more than so many seconds have passed, of game time or of real time. The result is the call's id.
    std::int32_t InvokeDelay(Callback callback, float delay, std::int32_t groupId = 0);
    std::int32_t InvokeDelayRealTime(Callback callback, float delayRealTime, std::int32_t groupId = 0);
    // In the first frame in which the condition is true. Calls due in the same frame run in the order they were made.
    std::int32_t InvokeEventWhile(Callback callback, Condition cond, std::int32_t groupId);

    // True when a call was still pending. With `needRemove` it gives up what its callback holds at once, not in the next frame.
    bool CancelInvokeEvent(std::int32_t evtId, bool needRemove = false);
    bool CancelInvokeEventByGroupId(std::int32_t groupId, bool needRemove = false);

    // Runs pending calls now, whatever their condition says; false when there is none. An error of a callback reaches the caller,
    // and its call stays pending.
    bool ImmediatelyInvokeEvent(std::int32_t evtId);
    bool ImmediatelyInvokeEventByGroupId(std::int32_t groupId);

    // Writes every call and whether its condition holds to the console.
    void LogInfo();
    // Drops all calls.
    static void Clear();

    void Construct() override;
    void Release() override {}
    void EachFrame() override;

private:
    struct InvokeEvent {
        std::int32_t id;  // -1 once it ran or was cancelled
        std::int32_t groupId;
        Callback callback;
        Condition cond;
        bool running = false;
    };
    static void Run(InvokeEvent& event);
    template <class F>
    bool Cancel(F matches, bool needRemove);

    // Callbacks may add and cancel calls while the list is walked. A removed one leaves an empty place, which only EachFrame
    // takes out.
    std::vector<std::shared_ptr<InvokeEvent>> _eventList;
    std::int32_t _eventID = 1;
};

}  // namespace Dorrik
