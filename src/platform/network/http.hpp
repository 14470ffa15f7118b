// HTTP requests. They run on threads of their own; results arrive on the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <stop_token>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/scene/task.hpp"

namespace platform {

struct HttpResponse {
    int Status = 0;
    std::string Reason;
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body;

    // The first of that name, in whatever case; null when there is none.
    const std::string* Header(std::string_view name) const;
    std::string StatusLine() const;  // "HTTP/1.1 404 Not Found"
};

// Connections that stay open for later requests to the same server, as long as someone holds this.
class HttpConnections;
std::shared_ptr<HttpConnections> KeepHttpConnections();

struct HttpRequest {
    std::string Method = "GET";
    std::string Url{};  // http or https
    std::vector<std::pair<std::string, std::string>> Headers{};
    std::string Body{};
    std::int64_t LargestBody = 4 << 20;  // bytes of a response's Body; a longer one is an HttpError
    double Timeout = 0;                  // seconds for the whole exchange; 0 is no limit
    double StallTimeout = 0;             // seconds in which next to nothing arrives; 0 is no limit
    int Redirects = 0;  // so many are followed, but none from https to http; method and body stay unless the server says 303

    // Takes the body of a success piece by piece, in place of the response's Body. It is called on a thread of the network and
    // before its first piece with an empty one. An error that it throws ends the exchange and becomes the task's.
    std::function<void(const HttpResponse& head, std::string_view piece)> Receive{};
    // Works with the whole body of a success, on a pool thread, before the task is done. Its error becomes the task's.
    std::function<void()> Finish{};

    // The request takes one of these where it can. If the server closed that meanwhile, it is sent once more, over a new one.
    std::shared_ptr<HttpConnections> Connections{};
};

// No answer: no connection, a broken transfer, or a status that is none of success. The message of the last names the status
// line.
class HttpError : public Exception {
public:
    explicit HttpError(std::string message, int status = 0) : Exception(std::move(message)), _status(status) {}
    int Status() const { return _status; }  // 0 without an answer

private:
    int _status;
};

// A status from 200 to 299 is a success, all others an HttpError. A time-out is a TimedOutError. Asking `stop` to stop, from any
// thread, ends the exchange with a CancelledError.
Task<HttpResponse> SendHttp(HttpRequest request, std::stop_token stop = {});

}  // namespace platform
