// What the operations of the manager have in common.
#pragma once

#include <type_traits>
#include <utility>

#include "platform/log/log.hpp"
#include "platform/network/remote_calls.hpp"
#include "sdk/manager/quilp_sdk_account_mgr.hpp"
#include "sdk/manager/quilp_sdk_mgr.hpp"
#include "sdk/proxies/gm_server.hpp"
#include "sdk/proxies/iap_server.hpp"
#include "sdk/proxies/user_server.hpp"

namespace Dorrik::QuilpSDK {

// Whether the server accepted. Without any answer that can't be told, which is an error.
template <class R>
bool Accepted(const std::optional<R>& answer) {
    if (!answer) throw platform::NullReferenceError("The server's answer is null.");
    return answer->Successful();
}

// Runs the body and makes a result of what went wrong on the way to the server. The body stays here while it runs: a coroutine
// loses what its lambda holds as soon as the lambda is gone.
template <class Body>
std::invoke_result_t<Body&> QuilpSDKMgr::SafeExecute(Body body) {
    using R = typename decltype(body().Get())::value_type;
    try {
        co_return co_await body();
    } catch (const platform::SocketError& error) {
        co_return R(QuilpSDKErrorCode::CanNotConnect, error.Message());
    } catch (const platform::NotConnectedError& error) {  // closed as soon as it was there
        co_return R(QuilpSDKErrorCode::CanNotConnect, error.Message());
    } catch (const platform::RemoteCallError& error) {
        co_return R(QuilpSDKErrorCode::RpcException, error.Message());
    } catch (const platform::TimedOutError& error) {
        co_return R(QuilpSDKErrorCode::Timeout, error.Message());
    } catch (const platform::CancelledError& error) { co_return R(QuilpSDKErrorCode::Timeout, error.Message()); }
}

// For what is only a text: whatever goes wrong, it is the default.
template <class Body>
platform::Task<QuilpSDKMgr::Text> QuilpSDKMgr::SafeExecute(Body body, Text defaultValue) {
    try {
        co_return co_await body();
    } catch (...) { co_return defaultValue; }
}

// The usual operation: connects, calls the server, and does with its answer what is to be done.
template <class Call, class Done>
std::invoke_result_t<Call&> QuilpSDKMgr::Request(Call call, Done done) {
    return SafeExecute(
        [self = platform::Handle(this), call = std::move(call), done = std::move(done)]() mutable -> std::invoke_result_t<Call&> {
            co_await self->Connect();
            const auto answer = co_await call();
            done(answer);
            co_return answer;
        });
}

// Writes an operation's answer to the log.
inline auto LogAnswer(const char* line) {
    return [line](const auto& answer) { platform::Log::Debug(line, answer); };
}
inline constexpr auto nothing = [](const auto&) {};

inline const ApiResult deliveryFailed{QuilpSDKErrorCode::DeliveryFailed, "发货失败"};

}  // namespace Dorrik::QuilpSDK
