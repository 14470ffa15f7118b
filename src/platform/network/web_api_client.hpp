// Remote calls over HTTP/1.1, on one connection that stays open.
//
//     WebApiClient client("127.0.0.1:8090");
//     client.AddRequestHook([](WebApiClient::Request& request) { request.SetHeader("sign", Sign(request.Content())); });
//     co_await client.ConnectAsync();
//     co_await client.InvokeAsync<Balance>("shop/balance", {});  // POST /shop/balance
//
// The connection carries one call at a time; others wait for their turn. It isn't opened again by itself: when it has closed, what
// waits ends as cancelled and IsOnline is false at once.
//
// A call ends with a SocketError, a RemoteCallError (any status but 200), a TimedOutError, a CancelledError, a NotConnectedError
// before ConnectAsync, or another error where the answer can't be read.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/network/http.hpp"
#include "platform/network/remote_calls.hpp"

namespace platform {

class WebApiClient : public RemoteClient {
public:
    // A request that is about to be sent. Header names are the same in any letter case.
    class Request {
    public:
        Request(std::string method, std::string path) : _method(std::move(method)), _path(std::move(path)) {}

        const std::string& Method() const { return _method; }
        const std::string& Path() const { return _path; }
        const std::string& Content() const { return _content; }
        const std::vector<std::pair<std::string, std::string>>& Headers() const { return _headers; }

        // The value in place of the one it has, else at the end.
        void SetHeader(std::string_view name, std::string value);
        // Changes nothing when there is one of that name.
        void AddHeader(std::string_view name, std::string value);
        void SetContent(std::string content, std::string type);

    private:
        std::string* Find(std::string_view name);
        std::string _method, _path, _content;
        std::vector<std::pair<std::string, std::string>> _headers;
    };
    using RequestHook = std::function<void(Request& request)>;
    using AnswerHook = std::function<void(const Request& request, const HttpResponse& answer)>;

    // "127.0.0.1:8090", with "http://" before it or not. What is no such address is a FormatError.
    explicit WebApiClient(std::string_view address);
    ~WebApiClient() override;
    WebApiClient(const WebApiClient&) = delete;

    const std::string& RemoteAddress() const { return _address; }
    bool IsOnline() const;

    // Nothing to do while it is online. Callers during an attempt share it. The limit is in milliseconds.
    void Connect(std::int32_t timeout = 5000);
    Task<> ConnectAsync(std::int32_t timeout = 5000);

    // They run in their order, and before the first call they must all be there. An error fails the call. Request hooks run on the
    // caller's thread before the call waits for its turn, answer hooks on a thread of the network.
    void AddRequestHook(RequestHook hook) { _requestHooks.push_back(std::move(hook)); }
    void AddAnswerHook(AnswerHook hook);

protected:
    void Start(std::string_view key, RemoteRequest request, const InvokeOption& option, Call call) override;

private:
    class Connection;

    std::string _address;
    std::string _host;
    std::vector<RequestHook> _requestHooks;
    std::shared_ptr<Connection> _connection;
};

}  // namespace platform
