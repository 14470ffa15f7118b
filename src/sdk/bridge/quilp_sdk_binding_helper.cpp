/*
 * Turns native calls that are answered later into tasks. CallAsync stores a task source under a
 * fresh index, starts the native call and waits; the answer comes in through Receive and OnResult,
 * while EndAfter runs beside it as the time-out. Whichever takes the entry out of the map first
 * ends the task, so it is ended only once. Events that the layer raises by itself go to
 * CallbackAction and touch no waiting call.
 */
#include "sdk/bridge/quilp_sdk_binding_helper.hpp"

#include <chrono>
#include <limits>

#include "core/services/task_extension.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/time_zones.hpp"
#include "platform/log/log.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::QuilpSDK {

using platform::Log;

namespace {

// The local time in units of 100 nanoseconds since the year 1.
std::int64_t LocalTicks() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
    // The ticks from the year 1 to 1970, where the system's count starts. One second after that,
    // in local time, gives 621355968010000000.
    constexpr std::int64_t unixEpoch = 621'355'968'000'000'000;
    const auto now = std::chrono::floor<std::chrono::milliseconds>(platform::Device::Current().Now());
    const auto local = now.time_since_epoch() + platform::TimeZone::Local().OffsetAt(now);
    return unixEpoch + std::chrono::duration_cast<Ticks>(local).count();
}

// A message may hold tokens, and an error about its text would quote it.
template <class T>
std::optional<T> ReadMessage(const std::string& json) {
    try {
        return platform::FromJson<T>(json);
    } catch (const platform::Exception&) { return std::nullopt; }
}

}  // namespace

QuilpSDKBindingHelper& QuilpSDKBindingHelper::CreateInst() {
    auto& object = platform::World::Current().Create("QuilpSDKBindingHelper_" + std::to_string(LocalTicks()));
    return object.Add<QuilpSDKBindingHelper>();
}

// Calls may still be waiting in this object's map when the scene changes.
void QuilpSDKBindingHelper::WhenCreated() { Owner().KeepAcrossScenes(); }

std::int32_t QuilpSDKBindingHelper::GetCallIndex() {
    using Limits = std::numeric_limits<std::int32_t>;
    std::int32_t last = Limits::max();
    // Acts only when the counter stands at 2147483647: it then becomes -2147483648, and the next
    // index is -2147483647. At any other value only the local `last` is overwritten.
    _callIndex.compare_exchange_strong(last, Limits::min());
    return ++_callIndex;
}

platform::Task<QuilpSDKResult> QuilpSDKBindingHelper::CallAsync(std::function<void(std::int32_t callIndex)> callMethod,
                                                                std::int32_t timeoutMilliseconds) {
    const platform::Handle self = this;
    const std::int32_t index = GetCallIndex();
    Log::Debug("GetCallIndex: {CallIndex}", index);
    const platform::TaskSource<QuilpSDKResult> source;
    // Stored before the native call starts, so that even an answer given during that call finds
    // its entry. An index can be taken already only after the counter has gone all the way round.
    if (!_requestToResponses.try_emplace(index, source).second) throw platform::Exception("获取CallIndex失败");
    try {
        callMethod(index);
    } catch (...) {
        // No time-out is running yet, so nothing else would clear the entry of a call that failed
        // to start.
        Remove(index);
        throw;
    }
    TaskExtension::Forget(EndAfter(timeoutMilliseconds ? timeoutMilliseconds : TimeoutMilliseconds, index));
    co_return co_await source.Task();
}

platform::Task<> QuilpSDKBindingHelper::EndAfter(std::int32_t milliseconds, std::int32_t callIndex) {
    const platform::Handle self = this;
    // Milliseconds become seconds, 1500 giving 1.5. A negative time is the largest 32-bit number,
    // nearly 25 days.
    co_await platform::Delay((milliseconds < 0 ? std::numeric_limits<std::int32_t>::max() : milliseconds) / 1000.0);
    const auto waiting = _requestToResponses.extract(callIndex);
    // Empty when the call was answered or removed in the meantime.
    if (waiting.empty()) co_return;
    waiting.mapped().SetError(std::make_exception_ptr(platform::TimedOutError(platform::Format("方法[{0}]超时", {callIndex}))));
}

bool QuilpSDKBindingHelper::Receive(std::string_view method, const std::string& text) {
    if (method == ResultMethodName) OnResult(text);
    else if (method == CallbackMethodName) OnCallback(text);
    else if (method == OnShareSucCallbackMethodName) OnShareSuc();
    else return false;
    return true;
}

void QuilpSDKBindingHelper::OnResult(const std::string& jsonResult) {
    const auto answer = ReadMessage<CallbackResult>(jsonResult);
    // The waiting call isn't ended here, even if its index could be read; it runs into its
    // time-out.
    if (!answer || !answer->Result) return Log::Error("An answer of the native SDK layer can't be read");
    Log::Debug("OnResult: {CallIndex}, {Code}", answer->CallIndex, answer->Result->Code);
    const auto waiting = _requestToResponses.extract(answer->CallIndex);
    // An answer that comes after the time-out ends up here, as its entry is gone.
    if (waiting.empty()) Log::Error("No CallIndex for {CallIndex}", answer->CallIndex);
    else waiting.mapped().SetResult(*answer->Result);
}

void QuilpSDKBindingHelper::OnCallback(const std::string& jsonResult) {
    const auto event = ReadMessage<CallbackData>(jsonResult);
    if (!event) return Log::Error("An event of the native SDK layer can't be read");
    Log::Debug("OnCallback: {Action}", event->Action);
    // The copy keeps the function alive while it runs, even if the handler replaces
    // CallbackAction.
    if (const auto action = CallbackAction) action(*event);  // it may remove itself
}

void QuilpSDKBindingHelper::OnShareSuc() { Log::Debug("用户分享成功"); }

}  // namespace Dorrik::QuilpSDK
