/*
 * Carries calls over one kept HTTP/1.1 connection, one call at a time. Start builds the request on
 * the caller's thread and posts it to the network's thread, where it queues until Next writes it;
 * Listen reads the answers, and Answer judges each one and ends the current call. No call opens
 * the connection: Connect must have succeeded first, and is needed again after every disconnect.
 * The connection's state is changed on the network's thread, which is why it has no locks.
 */
#include "platform/network/web_api_client.hpp"

#include <algorithm>
#include <atomic>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/connect.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <deque>

#include "platform/network/network.hpp"
#include "platform/network/status_line.hpp"
#include "platform/network/uri.hpp"

namespace platform {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

// How a server says why it refuses a call.
struct Refusal {
    std::optional<std::string> Message;
    static void Members(auto& self, auto&& v) { v("Message", self.Message); }
};

namespace {

constexpr std::string_view productToken = "WebApiClient/1.0";
// 16 << 20 is 16,777,216 bytes. A longer body is a parser error, which ends the connection and not
// just the call.
constexpr std::size_t largestAnswer = 16 << 20;
constexpr std::size_t pieceSize = 65536;

// An absent value keeps its name: a = "1 2" and b without a value give "a=1+2&b=".
std::string FormText(const RequestFields& fields) {
    std::string text;
    for (const auto& [name, value] : fields)
        (((text += text.empty() ? "" : "&") += EscapeForm(name)) += '=') += EscapeForm(value.value_or(""));
    return text;
}

std::string Bytes(const WebApiClient::Request& request) {
    const auto line = [](std::string_view text) {
        // The length 3 is given because the text begins with a zero and would otherwise count as
        // empty. A line break in a name or value would start a header line of its own. The content
        // isn't checked, since its end is known by its length.
        if (text.find_first_of(std::string_view("\0\r\n", 3)) != text.npos)
            throw ArgumentError("A request's head can't have line breaks.", "request");
        return text;
    };
    std::string bytes;
    bytes.reserve(512 + request.Content().size());
    ((((bytes += line(request.Method())) += ' ') += line(request.Path())) += " HTTP/1.1\r\n");
    for (const auto& [name, value] : request.Headers()) (((bytes += line(name)) += ": ") += line(value)) += "\r\n";
    return (bytes += "\r\n") += request.Content();
}

}  // namespace

// Works on the network's thread alone, but for IsOnline.
class WebApiClient::Connection : public std::enable_shared_from_this<Connection> {
public:
    // What a call sends, and who waits for its answer.
    struct Exchange {
        WebApiClient::Request Request;
        // The write reads straight from here, so its handler holds the exchange until it is done.
        std::string Bytes;
        InvokeOption Option;
        Call Waiting;
        // Set once the write has ended, even with an error. An answer can come sooner, and then
        // the connection isn't used again.
        bool IsSent = false;
        // Serves both limits in turn: first the wait in the queue, then the sending and the
        // answer. With the default of 5000 a call may so take up to ten seconds.
        asio::steady_timer Timer{NetworkThread()};
        std::optional<std::stop_callback<std::function<void()>>> WhenCancelled{};
    };
    using ExchangePtr = std::shared_ptr<Exchange>;

    Connection(std::string host, std::string port) : _host(std::move(host)), _port(std::move(port)) {}

    std::atomic<bool> IsOnline = false;
    // Judge goes through these on the network's thread without a lock, so hooks have to be in
    // place before calls are made.
    std::vector<AnswerHook> AnswerHooks;

    void Connect(std::int32_t timeout, WhenEnded end) {
        asio::post(_io, [self = shared_from_this(), timeout, end = std::move(end)]() mutable {
            if (self->IsOnline) return end(nullptr);
            self->_connecting.push_back(std::move(end));
            // Who asks during an attempt joins it and shares its result; the timeout of the first
            // one holds for all.
            if (!self->_attempt) self->Attempt(timeout);
        });
    }
    void Send(ExchangePtr call) {
        asio::post(_io, [self = shared_from_this(), call = std::move(call)] { self->Queue(call); });
    }
    void Close() {
        asio::post(_io, [self = shared_from_this()] {
            const auto closed = std::make_exception_ptr(InvalidOperationError("The client was closed."));
            self->EndAttempt(self->_attempt, closed);
            self->Disconnect(closed, closed);
        });
    }

private:
    using Socket = std::shared_ptr<tcp::socket>;

    static std::exception_ptr Cancelled() { return std::make_exception_ptr(CancelledError("The operation was canceled.")); }
    static std::exception_ptr TimedOut() { return std::make_exception_ptr(TimedOutError("The operation has timed out.")); }
    static std::exception_ptr Failed(const beast::error_code& error) {
        return std::make_exception_ptr(SocketError(error.message()));
    }

    void Attempt(std::int32_t timeout) {
        // The socket also identifies the attempt: handlers keep their own pointer, and when
        // _attempt no longer equals it, they come too late and change nothing.
        const Socket socket = _attempt = std::make_shared<tcp::socket>(_io);
        _attemptTimer.expires_after(std::chrono::milliseconds(timeout));
        _attemptTimer.async_wait([self = shared_from_this(), socket](beast::error_code ended) {
            if (!ended) self->EndAttempt(socket, TimedOut());
        });
        asio::co_spawn(
            _io, [self = shared_from_this(), socket] { return self->Reach(socket); }, asio::detached);
    }
    asio::awaitable<void> Reach(Socket socket) {
        try {
            const auto places = co_await _resolver.async_resolve(_host, _port, asio::use_awaitable);
            // The timer may have ended the attempt during the lookup, which closing the socket
            // doesn't interrupt. Going on would connect a socket that nobody waits for.
            if (_attempt != socket) co_return;
            co_await asio::async_connect(*socket, places, asio::use_awaitable);
            socket->set_option(tcp::no_delay(true));
            EndAttempt(socket, nullptr);
        } catch (const boost::system::system_error& error) { EndAttempt(socket, Failed(error.code())); }
    }
    void EndAttempt(const Socket& socket, std::exception_ptr error) {
        if (!socket || _attempt != socket) return;  // it has ended
        _attempt = nullptr;
        _attemptTimer.cancel();
        if (error) {
            Close(*socket);
        } else {
            _socket = socket;
            IsOnline = true;
            asio::co_spawn(
                _io, [self = shared_from_this(), socket] { return self->Listen(socket); }, asio::detached);
        }
        for (const WhenEnded& end : std::exchange(_connecting, {})) end(error);
    }

    void Queue(const ExchangePtr& call) {
        if (call->Option.Cancel.stop_possible())
            call->WhenCancelled.emplace(call->Option.Cancel, [weak = weak_from_this(), waiting = std::weak_ptr(call), &io = _io] {
                // The callback runs on the thread that asks for the stop, or right here if that
                // was asked before. Posting brings it to the network's thread and behind the
                // push_back below, so that GiveUp finds the call. The pointers are weak because
                // the call owns the callback and would otherwise keep itself alive.
                asio::post(io, [weak, waiting] {
                    const auto self = weak.lock();
                    const auto call = waiting.lock();
                    if (self && call) self->GiveUp(call, Cancelled());
                });
            });
        _waiting.push_back(call);
        if (_current) Limit(call, "The call didn't get its turn in time.");
        else Next();
    }
    void Next() {
        // Goes on until one call is being sent or none is left, so while offline it empties the
        // whole queue with errors.
        while (!_current && !_waiting.empty()) {
            const ExchangePtr call = std::move(_waiting.front());
            _waiting.pop_front();
            if (!IsOnline) {
                Finish(call, std::make_exception_ptr(NotConnectedError("The client isn't connected.")));
                continue;
            }
            _current = call;
            // Setting the timer anew cancels the wait for the turn. The new limit starts before
            // the write and so covers sending as well.
            Limit(call, "The operation has timed out.");
            asio::async_write(*_socket, asio::buffer(call->Bytes),
                              [self = shared_from_this(), socket = _socket, call](beast::error_code error, std::size_t) {
                                  call->IsSent = true;
                                  // The comparison keeps a late error of an old socket from ending
                                  // a newer connection. Success ends nothing here: the call stays
                                  // current until its answer has come.
                                  if (error && self->_socket == socket) self->Disconnect(Failed(error));
                              });
        }
    }
    void Limit(const ExchangePtr& call, const char* message) {
        call->Timer.expires_after(std::chrono::milliseconds(call->Option.Timeout));
        call->Timer.async_wait([self = shared_from_this(), call, message](beast::error_code ended) {
            // One that was about to end when the next one began isn't over.
            if (!ended && call->Timer.expiry() <= std::chrono::steady_clock::now())
                self->GiveUp(call, std::make_exception_ptr(TimedOutError(message)));
        });
    }
    // Giving up the current call costs the connection, and the calls behind it end as cancelled.
    // Giving up a waiting one touches no other.
    void GiveUp(const ExchangePtr& call, std::exception_ptr error) {
        // Its late answer would become that of the next call.
        if (call == _current) return Disconnect(error);
        // A call found in neither place has ended already, so a late timer or stop does nothing
        // and End isn't called twice.
        if (std::erase(_waiting, call) > 0) Finish(call, error);
    }

    // Reads all the time, so that a connection that the server closes is known to be closed.
    asio::awaitable<void> Listen(Socket socket) {
        // Stays the reason when the server closes the connection, when an answer comes unasked and
        // when the network fails.
        std::exception_ptr reason = Cancelled();
        try {
            beast::flat_buffer buffer(2 * pieceSize);  // a line without end is an error
            buffer.reserve(pieceSize);                 // else it reads half a kilobyte at a time
            for (bool isOpen = true; isOpen;) {
                // A parser takes one message, so each gets a new one. The buffer lives on, as a
                // read may already have brought the start of the next message, such as the real
                // answer after a 100.
                http::response_parser<http::string_body> parser;
                parser.body_limit(largestAnswer);
                co_await ReadStatusLine(*socket, buffer);
                co_await http::async_read(*socket, buffer, parser, asio::use_awaitable);
                if (_socket != socket || !_current) break;           // nobody asked
                // Codes 100 to 199 give 1. The call stays current and its limit keeps running.
                if (parser.get().result_int() / 100 == 1) continue;  // the answer is still to come
                // What follows an answer at once belongs to no call, and what is still to be sent would mix with the next one.
                isOpen = parser.get().keep_alive() && buffer.size() == 0 && _current->IsSent;
                Answer(parser.release(), isOpen);
            }
        } catch (const boost::system::system_error& error) {
            const bool closed = error.code() == http::error::end_of_stream || error.code() == http::error::partial_message;
            // bad_version only serves to get the category that the parser's errors share. An
            // ordinary close belongs to it too and is sorted out above.
            if (!closed && error.code().category() == http::make_error_code(http::error::bad_version).category())
                reason = std::make_exception_ptr(FormatError("The server's answer can't be read: " + error.code().message()));
        }
        // No longer true where Answer or GiveUp has disconnected; by then _socket may even be that
        // of a new connection.
        if (_socket == socket) Disconnect(reason);
    }
    void Answer(http::response<http::string_body> message, bool isOpen) {
        HttpResponse answer{static_cast<int>(message.result_int()), {}, {}, std::move(message.body())};
        AssignUtf8(answer.Reason, {message.reason().data(), message.reason().size()});
        for (const auto& field : message) answer.Headers.emplace_back(field.name_string(), field.value());
        const ExchangePtr call = _current;
        std::exception_ptr error;
        try {
            // What a hook or Read throws is the error of this call alone. Uncaught, it would end
            // Listen and with it the reading for all later calls.
            Judge(*call, answer);
        } catch (...) { error = std::current_exception(); }
        // Must come first: Next starts nothing while a call is current, and Disconnect would end
        // this one with its own reason before Finish ends it again.
        _current = nullptr;
        if (isOpen) Next();
        else Disconnect(Cancelled());
        // Comes last, so that whoever hears of the end already finds IsOnline up to date.
        Finish(call, error);
    }
    void Judge(const Exchange& call, const HttpResponse& answer) const {
        for (const AnswerHook& hook : AnswerHooks) hook(call.Request, answer);
        // The other kinds of feedback ignore status and body, so a refusal is no error for them.
        // They too end only now, when the answer is off the connection.
        if (call.Option.Feedback != Feedback::WaitForAnswer) return;
        // Only 200 brings a result; even a 204 is thrown as an error, with the reason from its
        // status line.
        if (answer.Status == 200) return call.Waiting.Read(answer.Body);
        if (answer.Status != 422) throw RemoteCallError(answer.Reason.empty() ? std::nullopt : std::optional(answer.Reason));
        const auto refusal = ReadAnswer<Refusal>(answer.Body);
        // Reached for the body `null`, which reads as none. A body that isn't JSON has thrown in
        // ReadAnswer.
        if (!refusal) RefuseAnswer(answer.Body, TypeName<Refusal>());
        throw RemoteCallError(refusal->Message);
    }

    // The socket, the queue and the current call are taken out before the first End, so that what
    // the ends set off meets an offline connection and no call is ended twice. Closing the socket
    // also makes the pending read in Listen fail, which lets its coroutine finish.
    void Disconnect(std::exception_ptr reason, std::exception_ptr reasonOfWaiting = Cancelled()) {
        IsOnline = false;
        if (const Socket socket = std::exchange(_socket, nullptr)) Close(*socket);
        const auto waiting = std::exchange(_waiting, {});
        if (const ExchangePtr current = std::exchange(_current, nullptr)) Finish(current, reason);
        for (const ExchangePtr& call : waiting) Finish(call, reasonOfWaiting);
    }
    static void Close(tcp::socket& socket) {
        // Without an error code close would throw; a socket given up needs no report.
        beast::error_code ignored;
        socket.close(ignored);
    }
    static void Finish(const ExchangePtr& call, std::exception_ptr error) {
        call->Timer.cancel();
        // Takes the callback off a token that may outlive the call. If it is running on another
        // thread this waits for it, which is short since it only posts.
        call->WhenCancelled.reset();
        call->Waiting.End(error);
    }

    // Has to stand before the resolver and the timer, which are built from it.
    asio::io_context& _io = NetworkThread();
    const std::string _host, _port;
    tcp::resolver _resolver{_io};
    Socket _attempt;
    asio::steady_timer _attemptTimer{_io};
    std::vector<WhenEnded> _connecting;
    Socket _socket;  // null while it is offline
    // The call being sent or awaiting its answer; while it is set, others stay in _waiting.
    ExchangePtr _current;
    std::deque<ExchangePtr> _waiting;
};

// Ignores case, as header names do. The pointer goes stale when a header is added.
std::string* WebApiClient::Request::Find(std::string_view name) {
    const auto found = std::ranges::find_if(_headers, [&](const auto& header) {
        return beast::iequals(header.first, {name.data(), name.size()});
    });
    return found == _headers.end() ? nullptr : &found->second;
}

void WebApiClient::Request::SetHeader(std::string_view name, std::string value) {
    if (std::string* old = Find(name)) *old = std::move(value);
    else _headers.emplace_back(name, std::move(value));
}

void WebApiClient::Request::AddHeader(std::string_view name, std::string value) {
    if (!Find(name)) _headers.emplace_back(name, std::move(value));
}

void WebApiClient::Request::SetContent(std::string content, std::string type) {
    _content = std::move(content);
    // Set together with the content, as the server finds the end of the body by this count of
    // bytes.
    SetHeader("Content-Length", std::to_string(_content.size()));
    SetHeader("Content-Type", std::move(type));
}

WebApiClient::WebApiClient(std::string_view address) : _address(address) {
    const Uri uri(address.find("://") == address.npos ? "http://" + _address : _address);
    if (uri.Scheme() != "http" || uri.Target() != "/") throw FormatError("This is no address of a server: " + _address);
    // Uri gives "::1" without brackets, which suits the name lookup; the Host header needs
    // "[::1]".
    _host = uri.Host().find(':') == std::string::npos ? uri.Host() : "[" + uri.Host() + "]";
    _connection = std::make_shared<Connection>(uri.Host(), std::to_string(uri.Port() < 0 ? 80 : uri.Port()));
}

// Dropping the pointer isn't enough: the coroutine of Listen holds the connection as long as its
// socket is open.
WebApiClient::~WebApiClient() { _connection->Close(); }

bool WebApiClient::IsOnline() const { return _connection->IsOnline; }

void WebApiClient::AddAnswerHook(AnswerHook hook) { _connection->AnswerHooks.push_back(std::move(hook)); }

void WebApiClient::Connect(std::int32_t timeout) {
    WaitForEnd([&](WhenEnded end) { _connection->Connect(timeout, std::move(end)); });
}
Task<> WebApiClient::ConnectAsync(std::int32_t timeout) {
    return EndOf([&](WhenEnded end) { _connection->Connect(timeout, std::move(end)); });
}

void WebApiClient::Start(std::string_view key, RemoteRequest request, const InvokeOption& option, Call call) {
    std::string path = (key.starts_with('/') ? "" : "/") + std::string(key);
    if (!request.Query.empty()) path += "?" + FormText(request.Query);
    Request prepared(ToUpper(request.Method), std::move(path));
    // AddHeader keeps what is there, so the order decides: these three win over the request's own
    // headers, while a Host of the request wins over the client's.
    prepared.AddHeader("Connection", "keep-alive");
    prepared.AddHeader("Pragma", "no-cache");
    prepared.AddHeader("User-Agent", std::string(productToken));
    for (auto& [name, value] : request.Headers) prepared.AddHeader(name, std::move(value).value_or(""));
    prepared.AddHeader("Host", _host);
    if (!request.Body.IsNone()) prepared.SetContent(ToJson(request.Body), "application/json");
    else if (!request.Form.empty()) prepared.SetContent(FormText(request.Form), "application/x-www-form-urlencoded");
    // Hooks see the finished head and content, and what they change is still sent, because the
    // bytes are made afterwards.
    for (const RequestHook& hook : _requestHooks) hook(prepared);

    // Made before prepared is moved away, and on the caller's thread: a bad header throws from
    // here and nothing gets queued.
    std::string bytes = Bytes(prepared);
    _connection->Send(std::make_shared<Connection::Exchange>(std::move(prepared), std::move(bytes), option, std::move(call)));
}

}  // namespace platform
