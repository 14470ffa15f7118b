/*
 * Sends HTTP and HTTPS requests with Boost.Asio and Beast. SendHttp checks address and headers on
 * the caller's thread, starts an Exchange and returns its task at once. On the network's thread
 * the coroutine Talk tries a kept connection, else opens a new one, and goes round again for each
 * redirect it follows. Success, errors, time-outs and cancellation meet in Close, which lets the
 * first through; its outcome is posted to the main thread, after a detour over the pool if there
 * is a Finish. The exchange's state has no lock, since it stays on the one thread.
 */
#include <array>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/connect.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <limits>
#include <map>
#include <optional>

#include "platform/basics/main_thread.hpp"
#include "platform/network/http.hpp"
#include "platform/network/network.hpp"
#include "platform/network/status_line.hpp"
#include "platform/network/uri.hpp"

namespace platform {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

constexpr std::size_t pieceSize = 65536;
constexpr double slowest = 100;  // bytes a second; less is a stall

using Parser = http::response_parser<http::buffer_body>;

// Never destroyed: connections may outlast the main function.
asio::ssl::context& Tls() {
    static asio::ssl::context& tls = *[] {
        auto* const made = new asio::ssl::context(asio::ssl::context::tls_client);
        made->set_options(tlsOptions);
        made->set_default_verify_paths();
        // Without this, a client accepts a server's certificate unchecked, and the host name check
        // that Connect installs would decide nothing.
        made->set_verify_mode(asio::ssl::verify_peer);
        return made;
    }();
    return tls;
}

struct Address {
    bool IsSecure = false;
    std::string Host;  // without the brackets of an IPv6 address
    std::string Port;
    std::string Authority;  // as the "Host" header says it
    std::string Target;

    // Serves as the key for kept connections and as the base for relative redirects. It uses the
    // authority as written, so "a.com" and "a.com:443" count as two servers.
    std::string Server() const { return (IsSecure ? "https://" : "http://") + Authority; }
};

// Looks just for NUL and line breaks, which would end a header line early. The length is given
// because the text begins with NUL and would otherwise be empty.
bool IsPrintable(std::string_view text) { return text.find_first_of(std::string_view("\0\r\n", 3)) == text.npos; }

// Everything that can't stand in a request line is escaped.
std::string EscapedTarget(std::string_view target) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : target) {
        const auto byte = static_cast<unsigned char>(c);
        // A space becomes "%20", the two bytes of "é" become "%C3%A9". A percent sign passes, so
        // what is already escaped isn't escaped twice.
        if (byte > ' ' && byte < 0x7F) escaped += c;
        else (escaped += '%') += digits[byte >> 4], escaped += digits[byte & 15];
    }
    return escaped;
}

Address ParseAddress(std::string_view url) {
    const auto refuse = [&]() -> Address { throw ArgumentError("This is no HTTP address: " + std::string(url), "Url"); };
    Address address;
    std::string_view rest = url.substr(0, url.find('#'));
    const std::size_t colon = rest.find("://");
    if (colon == rest.npos) return refuse();
    std::string scheme(rest.substr(0, colon));
    // Setting this bit turns ASCII capitals into small letters.
    for (char& c : scheme) c |= 32;
    if (scheme != "http" && scheme != "https") return refuse();
    address.IsSecure = scheme == "https";
    rest.remove_prefix(colon + 3);

    const std::size_t end = std::min(rest.find_first_of("/?"), rest.size());
    const std::string_view authority = rest.substr(0, end), target = rest.substr(end);
    address.Target = (target.starts_with('/') ? "" : "/") + EscapedTarget(target);

    if (authority.find_first_of("@ \\") != authority.npos || !IsPrintable(authority)) return refuse();
    const std::size_t host = authority.starts_with('[') ? authority.find(']') : std::min(authority.find(':'), authority.size());
    // The first case is a bracket that isn't closed, the second an address without a host.
    if (host == authority.npos || host == 0) return refuse();
    const bool isNumeric = authority.starts_with('[');
    address.Host = isNumeric ? authority.substr(1, host - 1) : authority.substr(0, host);
    std::string_view port = authority.substr(host + isNumeric);
    if (!port.empty() && port.front() != ':') return refuse();
    // A colon with nothing behind it counts as no port and takes the default of the scheme.
    if (port.size() > 1) {
        port.remove_prefix(1);
        if (port.size() > 5 || port.find_first_not_of("0123456789") != port.npos) return refuse();
        address.Port = port;
    } else {
        address.Port = address.IsSecure ? "443" : "80";
    }
    address.Authority = authority;
    return address;
}

struct Connection {
    Connection() { Buffer.reserve(pieceSize); }  // else it reads half a kilobyte at a time
    // The TCP layer under the TLS stream. Plain HTTP talks over it directly, and connecting and
    // closing work on it for both schemes.
    auto& Socket() { return beast::get_lowest_layer(Stream); }

    asio::ssl::stream<beast::tcp_stream> Stream{beast::tcp_stream(NetworkThread()), Tls()};
    // What arrived and isn't read yet. Only a header or a chunk's extension without end could fill it.
    beast::flat_buffer Buffer{2 * pieceSize};
};

}  // namespace

// Only the network's thread uses it.
class HttpConnections {
public:
    // Null when there is none.
    std::unique_ptr<Connection> Take(const std::string& server) {
        // Taken out of the map, not looked up, so two exchanges can't talk over one connection.
        // The map may hold several for a server, left by requests that ran side by side.
        auto found = _idle.extract(server);
        return found ? std::move(found.mapped()) : nullptr;
    }
    void Keep(const std::string& server, std::unique_ptr<Connection> connection) {
        if (!_isUseless) _idle.emplace(server, std::move(connection));
    }
    // For a server that leaves later requests without an answer.
    void GiveUp() {
        _isUseless = true;
        _idle.clear();
    }

private:
    std::multimap<std::string, std::unique_ptr<Connection>> _idle;
    bool _isUseless = false;
};

namespace {

// One request and its answer. Only the network's thread touches it once it runs.
class Exchange : public std::enable_shared_from_this<Exchange> {
public:
    Exchange(HttpRequest request, Address address, TaskSource<HttpResponse> source)
        : _request(std::move(request)), _address(std::move(address)), _source(std::move(source)) {}

    void Start(std::stop_token stop) {
        // Callers may be on any thread; from here on the work is on the network's. The handler's
        // pointer keeps the exchange alive, which is why this can't happen in the constructor,
        // where no shared_ptr owns it yet.
        asio::post(_io, [self = shared_from_this(), stop = std::move(stop)] { self->Run(stop); });
    }

private:
    void Run(const std::stop_token& stop) {
        // The callback runs on the thread that asks for the stop, or right here if that has
        // already happened, so it only posts. The weak pointer avoids a circle, as the exchange
        // owns the callback.
        _stopped.emplace(stop, [weak = weak_from_this(), &io = _io] {
            asio::post(io, [weak] {
                if (const auto self = weak.lock())
                    self->Fail(std::make_exception_ptr(CancelledError("The request was cancelled.")));
            });
        });
        // Set once, outside the loop in Talk, so the limit covers redirects and second attempts
        // together.
        if (_request.Timeout > 0) Limit(_whole, _request.Timeout);
        Progress();
        asio::co_spawn(
            _io, [self = shared_from_this()] { return self->Talk(); }, asio::detached);
    }

    asio::awaitable<void> Talk() {
        do {
            // Cleared for each round: an error before the next answer would otherwise leave it
            // true and repeat the loop.
            _isRedirected = false;
            try {
                if (!co_await AskAgain()) {
                    co_await Connect();
                    co_await Ask();
                }
            } catch (const boost::system::system_error& error) {
                // If the exchange has already ended, this is just the echo of its closed socket,
                // and Fail ignores it.
                Fail(std::make_exception_ptr(HttpError(What() + ": " + error.code().message())));
            } catch (...) { Fail(std::current_exception()); }
        } while (_isRedirected && !_ended);
    }

    // Over a connection that an earlier request left. False when there is none, or when it breaks without a byte of an answer.
    asio::awaitable<bool> AskAgain() {
        _connection = _request.Connections ? _request.Connections->Take(_address.Server()) : nullptr;
        if (!_connection) co_return false;
        try {
            co_await Ask();
            co_return true;
        } catch (const boost::system::system_error&) {
            // A server may close an idle connection just as the request goes out; then nothing has
            // arrived and Talk can ask anew. Once part of an answer is here, the error is real.
            if (_connection->Buffer.size() > 0 || _response.Status != 0) throw;
            if (_ended) _request.Connections->GiveUp();  // it took too long
        }
        // True after an end, so that Talk doesn't open another connection for a request nobody
        // waits for.
        co_return _ended;
    }

    asio::awaitable<void> Connect() {
        _connection = std::make_unique<Connection>();
        const auto places = co_await _resolver.async_resolve(_address.Host, _address.Port, asio::use_awaitable);
        // Cancelling the resolver can come too late, with the result already queued. Connecting
        // would then open the socket again after Close.
        if (_ended) throw CancelledError();
        co_await _connection->Socket().async_connect(places, asio::use_awaitable);
        _connection->Socket().socket().set_option(tcp::no_delay(true));
        Progress();
        if (!_address.IsSecure) co_return;
        auto& stream = _connection->Stream;
        // Must precede the handshake: the server chooses its certificate by this name.
        if (!SSL_set_tlsext_host_name(stream.native_handle(), _address.Host.c_str()))
            throw ArgumentError("The host name is too long.", "Url");
        // Ties the certificate to this host; a valid one for some other name would pass otherwise.
        stream.set_verify_callback(asio::ssl::host_name_verification(_address.Host));
        co_await stream.async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
        Progress();
    }

    asio::awaitable<void> Ask() {
        if (_address.IsSecure) co_await Ask(_connection->Stream);
        else co_await Ask(_connection->Socket());
    }

    asio::awaitable<void> Ask(auto& stream) {
        http::request<http::string_body> request;
        request.method_string(_request.Method);
        request.target(_address.Target);
        request.set(http::field::host, _address.Authority);
        if (!_request.Connections) request.set(http::field::connection, "close");
        // `set` replaces a field of the same name, so the caller's headers win over the two above.
        for (const auto& [name, value] : _request.Headers) request.set(name, value);
        request.body() = _request.Body;
        // Derives the length header from the body, so it comes after the body is in place.
        request.prepare_payload();
        co_await http::async_write(stream, request, asio::use_awaitable);
        Progress();

        std::optional<Parser> parser;
        do {  // "100 Continue" and its like come before the answer
            // A parser reads one message, so each interim answer needs a fresh one. With Receive
            // the pieces aren't collected, hence no limit on the size.
            parser.emplace();
            parser->body_limit(_request.Receive ? std::numeric_limits<std::uint64_t>::max()
                                                : static_cast<std::uint64_t>(_request.LargestBody));
            co_await ReadStatusLine(stream, _connection->Buffer);
            co_await http::async_read_header(stream, _connection->Buffer, *parser, asio::use_awaitable);
        } while (parser->get().result_int() < 200);
        const auto& head = parser->get();
        _response.Status = static_cast<int>(head.result_int());
        _response.Reason = std::string(head.reason());
        for (const auto& field : head) _response.Headers.emplace_back(field.name_string(), field.value());
        // Before the status check, which would turn a redirect into an error. The body is left
        // unread, so this connection isn't kept.
        if ((_isRedirected = Redirect())) co_return;
        if (_response.Status < 200 || _response.Status > 299)
            throw HttpError(What() + ": " + _response.StatusLine(), _response.Status);

        co_await ReadBody(stream, *parser);
        // Bytes left in the buffer would be taken for the start of the next answer, and after an
        // end the socket is closed. Keep has to come before Succeed: with `_connection` moved
        // away, Close finds no socket to close.
        if (_request.Connections && parser->keep_alive() && _connection->Buffer.size() == 0 && !_ended)
            _request.Connections->Keep(_address.Server(), std::move(_connection));
        Succeed();
    }

    asio::awaitable<void> ReadBody(auto& stream, Parser& parser) {
        Take({});
        std::array<char, pieceSize> piece;
        double sinceProgress = 0;
        while (!parser.is_done()) {
            auto& body = parser.get().body();
            // The parser writes into this space and leaves in `size` what remained free: 65000
            // left of 65536 means 536 bytes came. need_buffer just says that the space is full.
            body.data = piece.data();
            body.size = piece.size();
            beast::error_code error;
            co_await http::async_read_some(stream, _connection->Buffer, parser, asio::redirect_error(asio::use_awaitable, error));
            if (error && error != http::error::need_buffer) throw boost::system::system_error(error);
            const std::size_t count = piece.size() - body.size;
            if (count == 0) continue;
            // With a StallTimeout of 30 the timer starts anew after 3000 bytes, so a trickle that
            // brings fewer in 30 seconds still times out.
            if ((sinceProgress += static_cast<double>(count)) >= slowest * _request.StallTimeout) {
                sinceProgress = 0;
                Progress();
            }
            Take({piece.data(), count});
        }
    }

    // Turns to where the answer sends the request; false when it doesn't, or when that may not be followed.
    bool Redirect() {
        const std::string* const location = _response.Header("Location");
        const int status = _response.Status;
        const bool seeOther = status == 303;
        if (_request.Redirects <= 0 || !location) return false;
        if (!seeOther && status != 301 && status != 302 && status != 307 && status != 308) return false;
        std::string url = ResolveUri(_address.Server() + _address.Target, *location);
        Address address = ParseAddress(url);
        // Nothing has been changed up to here, so Ask can still report the original answer as an
        // HttpError, as with the refusals above.
        if (_address.IsSecure && !address.IsSecure) return false;
        --_request.Redirects;
        _request.Url = std::move(url);
        _address = std::move(address);
        // `location` points into this response, so it goes after the new address is made. An empty
        // one keeps these headers out of the next answer and lets AskAgain see that nothing has
        // arrived.
        _response = {};
        if (seeOther) {
            _request.Method = "GET";
            _request.Body.clear();
        }
        return true;
    }

    void Take(std::string_view piece) {
        // A piece may have been read already when the end came. Close has cleared Receive by then,
        // so it would land in Body.
        if (_ended) return;
        if (_request.Receive) _request.Receive(_response, piece);
        else _response.Body += piece;
    }

    void Progress() {
        if (_request.StallTimeout > 0 && !_ended) Limit(_stall, _request.StallTimeout);
    }
    void Limit(asio::steady_timer& timer, double seconds) {
        // A new expiry cancels the wait still pending on this timer; that handler is called with
        // an error and does nothing.
        timer.expires_after(
            std::chrono::duration_cast<std::chrono::steady_clock::duration>(std::chrono::duration<double>(seconds)));
        timer.async_wait([self = shared_from_this()](beast::error_code cancelled) {
            if (!cancelled) self->Fail(std::make_exception_ptr(TimedOutError(self->What() + ": no answer in time")));
        });
    }

    void Succeed() {
        // Taken out first, because Close clears it.
        auto finish = std::exchange(_request.Finish, nullptr);
        if (!Close()) return;
        const auto response = std::make_shared<HttpResponse>(std::move(_response));
        // The shared pointer makes the function copyable without copying the body, which is moved
        // out when the outcome runs.
        std::function<void()> outcome = [response, source = _source] { source.SetResult(std::move(*response)); };
        if (!finish) return MainThread::Post(std::move(outcome));
        detail::RunOnPool([finish = std::move(finish), outcome, source = _source]() mutable {
            try {
                finish();
            } catch (...) {
                // Replaces the success, so the task gets one outcome, whichever way `finish` ends.
                outcome = [source, error = std::current_exception()] { source.SetError(error); };
            }
            finish = nullptr;  // what it holds is free before anyone hears of the end
            MainThread::Post(std::move(outcome));
        });
    }
    void Fail(std::exception_ptr error) {
        if (Close()) MainThread::Post([error, source = _source] { source.SetError(error); });
    }
    // The first end counts; false for others. It doesn't wait for the connection's own, which may hang in a name server.
    bool Close() {
        if (std::exchange(_ended, true)) return false;
        // Dropped at once, so that what the callbacks hold doesn't wait for the coroutine to wind
        // down.
        _request.Receive = nullptr;
        _request.Finish = nullptr;
        _whole.cancel();
        _stall.cancel();
        _resolver.cancel();
        // Makes a pending read or write fail, which brings the coroutine to its end.
        if (_connection) _connection->Socket().close();
        return true;
    }

    // The query stays out of error texts: it can hold what is nobody's business.
    std::string What() const { return _request.Method + " " + _request.Url.substr(0, _request.Url.find('?')); }

    asio::io_context& _io = NetworkThread();
    HttpRequest _request;
    Address _address;
    TaskSource<HttpResponse> _source;
    HttpResponse _response;
    tcp::resolver _resolver{_io};
    std::unique_ptr<Connection> _connection;
    asio::steady_timer _whole{_io};
    asio::steady_timer _stall{_io};
    bool _isRedirected = false;
    bool _ended = false;
    std::optional<std::stop_callback<std::function<void()>>> _stopped;
};

}  // namespace

// The pointer leads into Headers and holds until that list changes or the response goes.
const std::string* HttpResponse::Header(std::string_view name) const {
    for (const auto& [each, value] : Headers)
        if (beast::iequals(each, {name.data(), name.size()})) return &value;
    return nullptr;
}

std::string HttpResponse::StatusLine() const { return "HTTP/1.1 " + std::to_string(Status) + " " + Reason; }

std::shared_ptr<HttpConnections> KeepHttpConnections() { return std::make_shared<HttpConnections>(); }

Task<HttpResponse> SendHttp(HttpRequest request, std::stop_token stop) {
    const TaskSource<HttpResponse> source;
    // Errors in the arguments come through the task like later ones, so callers have one place to
    // look. The address is parsed before the request is moved away.
    try {
        Address address = ParseAddress(request.Url);
        for (const auto& [name, value] : request.Headers)
            if (!IsPrintable(name) || !IsPrintable(value)) throw ArgumentError("A header can't have line breaks.", name);
        std::make_shared<Exchange>(std::move(request), std::move(address), source)->Start(std::move(stop));
    } catch (...) { source.SetError(std::current_exception()); }
    return source.Task();
}

}  // namespace platform
