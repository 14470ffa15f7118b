// Calls of operations on a server, whatever carries them. web_api_client.hpp carries them over HTTP.
//
//     std::optional<Balance> answer = co_await client.InvokeAsync<Balance>("shop/balance", {.Form = {{"account", "7"}}});
//
// An answer is read into a record from its JSON, or taken as it is into a text. The result is none for the answer `null`, for an
// empty text, and where the option asks for no answer.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "platform/data/json.hpp"
#include "platform/scene/task.hpp"

namespace platform {

// The server can't be reached: refused, unknown, reset.
class SocketError : public Exception {
public:
    using Exception::Exception;
};
// The server refuses the call, or the call has no client to go through.
class RemoteCallError : public Exception {
public:
    using Exception::Exception;
};

// Names with values, in their order. An absent value is sent as an empty one.
using RequestFields = std::vector<std::pair<std::string, std::optional<std::string>>>;

struct RemoteRequest {
    std::string Method = "POST";
    RequestFields Headers{};
    RequestFields Query{};
    RequestFields Form{};
    Value Body{};  // sent as JSON in place of the form
};

enum class Feedback { SendOnly, WaitUntilSent, WaitForAnswer };

struct InvokeOption {
    std::int32_t Timeout = 5000;  // milliseconds until the call gets its turn, and again until the whole answer is there
    ::platform::Feedback Feedback = ::platform::Feedback::WaitForAnswer;  // only the last kind looks at the answer
    std::stop_token Cancel{};

    static const InvokeOption OnlySend, WaitSend, WaitInvoke;  // one for each kind of feedback
};

// Takes the error that something ended with, or null, on any thread.
using WhenEnded = std::function<void(std::exception_ptr error)>;
// Starts what tells its end so, and waits for it: on the calling thread, or as a task of the main thread.
void WaitForEnd(const std::function<void(WhenEnded end)>& start);
Task<> EndOf(const std::function<void(WhenEnded end)>& start);

class RemoteClient {
public:
    virtual ~RemoteClient() = default;

    // Waits on the calling thread, which may be any.
    template <class T>
    std::optional<T> Invoke(std::string_view key, RemoteRequest request, const std::optional<InvokeOption>& option = {});
    // For the main thread. Every error is the task's.
    template <class T>
    Task<std::optional<T>> InvokeAsync(std::string_view key, RemoteRequest request, std::optional<InvokeOption> option = {});

protected:
    struct Call {
        std::function<void(const std::string& body)> Read;  // throws where the body is no answer of the expected type
        WhenEnded End;                                      // once, when the next call can go ahead
    };
    // May throw instead of calling End.
    virtual void Start(std::string_view key, RemoteRequest request, const InvokeOption& option, Call call) = 0;
};

// What offers its operations as functions that call them through a client.
class RemoteServer {
public:
    virtual ~RemoteServer() = default;
    virtual RemoteClient* Client() const = 0;
};

// Says that the body is no such type. Of a page it quotes the beginning; anything else could hold secrets.
[[noreturn]] void RefuseAnswer(std::string_view body, std::string_view type);

template <class T>
std::optional<T> ReadAnswer(const std::string& body) {
    if constexpr (std::is_same_v<T, std::string>) {
        if (body.empty()) return std::nullopt;
        std::string text;
        AssignUtf8(text, body);
        return text;
    } else {
        try {
            return FromJson<std::optional<T>>(body);
        } catch (const Exception&) { RefuseAnswer(body, TypeName<T>()); }
    }
}

template <class T>
std::optional<T> RemoteClient::Invoke(std::string_view key, RemoteRequest request, const std::optional<InvokeOption>& option) {
    const auto result = std::make_shared<std::optional<T>>();
    const auto read = [result](const std::string& body) { *result = ReadAnswer<T>(body); };
    WaitForEnd([&](WhenEnded end) { Start(key, std::move(request), option.value_or(InvokeOption::WaitInvoke), {read, end}); });
    return std::move(*result);
}

template <class T>
Task<std::optional<T>> RemoteClient::InvokeAsync(std::string_view key, RemoteRequest request,
                                                 std::optional<InvokeOption> option) {
    const auto result = std::make_shared<std::optional<T>>();
    const auto read = [result](const std::string& body) { *result = ReadAnswer<T>(body); };
    co_await EndOf([&](WhenEnded end) {
        Start(key, std::move(request), option.value_or(InvokeOption::WaitInvoke), {read, end});
    });
    co_return std::move(*result);
}

}  // namespace platform
