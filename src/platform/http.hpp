// HTTP requests. They run on threads of their own; results arrive on the main thread.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/errors.hpp"
#include "platform/task.hpp"

namespace platform {

struct HttpRequest {
    std::string Method = "GET";
    std::string Url;  // http or https
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body;
    double Timeout = 0;  // seconds for the whole exchange; 0 waits as long as the connection lives
};

struct HttpResponse {
    int Status = 0;
    std::string Reason;
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body;

    std::string StatusLine() const;  // "HTTP/1.1 404 Not Found"
};

// No answer: no connection, a broken transfer, or a status that is none of success. The message of the last names the status line.
class HttpError : public Exception {
public:
    explicit HttpError(std::string message, int status = 0) : Exception(std::move(message)), _status(status) {}
    int Status() const { return _status; }  // 0 without an answer

private:
    int _status;
};

// Ends what was started with it; the task then fails with a CancelledError. Copies are one source.
class Cancellation {
public:
    void Cancel() const;
    bool IsCancelled() const;
    // Runs on the cancelling thread, or at once when it is cancelled already.
    void WhenCancelled(std::function<void()> action) const;

private:
    struct State;
    std::shared_ptr<State> _state;

public:
    Cancellation();
};

// A status from 200 to 299 is a success, all others an HttpError. A time-out is a TimedOutError.
Task<HttpResponse> SendHttp(HttpRequest request, Cancellation cancellation = {});

}  // namespace platform
