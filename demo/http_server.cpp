/*
 * Runs a web server on one thread of its own, with a coroutine for each connection. Listen
 * accepts, Serve keeps a connection going, and ServeOne reads a request, has Answer choose the
 * reply and writes it, as slowly or brokenly as the settings demand. HttpServer's methods are
 * called from other threads, so they change settings under the mutex or through atomics, while
 * opening and closing the acceptor is handed to the server's thread by Do.
 */
#include "demo/http_server.hpp"

#include <atomic>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <charconv>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/files.hpp"

namespace demo {

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;

// "bytes=100-" is the only form our downloads use; whatever else is asked for gets the whole file.
std::int64_t FirstByte(std::string_view range) {
    // Stays 0, the whole file, when the form doesn't fit or no number follows. "bytes=0-99" has no
    // dash at its end and so gives 0 too.
    std::int64_t first = 0;
    if (range.starts_with("bytes=") && range.ends_with('-'))
        std::from_chars(range.data() + 6, range.data() + range.size(), first);
    // "bytes=-5-" is read as -5 and becomes 0.
    return std::max<std::int64_t>(first, 0);
}

HttpServer::Request ToRequest(const http::request<http::string_body>& request) {
    HttpServer::Request result;
    for (const auto& field : request) result.Headers.emplace_back(field.name_string(), field.value());
    result.Body = request.body();
    return result;
}

// Turns "a%20b+c" into "a b c". After a percent sign the two hex digits are skipped as well.
std::string UnescapeForm(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%') plain += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16)), i += 2;
        else plain += text[i] == '+' ? ' ' : text[i];
    }
    return plain;
}

}  // namespace

class HttpServer::Service {
public:
    Service(std::string folder, std::uint16_t port) : _folder(std::move(folder)), _place(asio::ip::address_v4::loopback(), port) {
        // Opening before the thread starts means that the port is known once the constructor is
        // done, and that a failure to bind reaches the caller.
        Open();
        _thread = std::thread([this] { _io.run(); });
    }
    ~Service() {
        // The work guard would keep run going for ever, so it has to be stopped before the join.
        // Connections still waiting are dropped with the io_context.
        _io.stop();
        _thread.join();
    }

    std::uint16_t Port() const { return _place.port(); }
    // On the server's own thread, and done when this returns.
    void Do(std::function<void()> work) {
        // Must not be called from the server's own thread, for example in an answer: that thread
        // would wait for work that only it can do.
        std::atomic<bool> done = false;
        asio::post(_io, [&] {
            work();
            done = true;
            done.notify_one();
        });
        done.wait(false);
    }
    void Open() {
        _acceptor.open(tcp::v4());
        // Lets Open take the same port again while connections from before are still around.
        _acceptor.set_option(tcp::acceptor::reuse_address(true));
        _acceptor.bind(_place);
        _acceptor.listen();
        // Port 0 is replaced by the one the system chose, so opening again after Close binds the
        // same port.
        _place = _acceptor.local_endpoint();
        // Each opening needs a new Listen, since the one before ended when its acceptor was
        // closed.
        asio::co_spawn(_io, Listen(), asio::detached);
    }
    void Close() { _acceptor.close(); }

    // Held only for short copies and changes, never across a co_await or while an answer runs.
    mutable std::mutex Mutex;  // guards the next four
    std::map<std::string, std::function<std::string(const Request&)>> Answers;
    std::vector<std::pair<std::string, Fault>> Faults;
    std::vector<std::string> Requests;
    std::int64_t Rate = 0;
    std::atomic<std::int64_t> Sent = 0;
    std::atomic<double> ConnectionDelay = 0;
    // A count instead of a flag, so that old and new connections can be told apart. One opened at
    // 0 falls silent when this becomes 1, while one opened after that remembers 1 and is served.
    std::atomic<int> Silences = 0;

private:
    struct Reply {
        // 11 is Beast's way to write HTTP/1.1. The head has no body of its own because ServeOne
        // sends the body by hand, to slow it or cut it off.
        http::response<http::empty_body> Head{http::status::ok, 11};
        std::string Body;
        Fault Trouble;
    };

    asio::awaitable<void> Listen() {
        // Each connection gets its own coroutine, so a slow one doesn't keep the next from being
        // accepted. Closing the acceptor makes the accept throw, which ends the loop.
        for (;;) asio::co_spawn(_io, Serve(co_await _acceptor.async_accept(asio::use_awaitable)), asio::detached);
    }

    asio::awaitable<void> Serve(tcp::socket socket) {
        boost::beast::flat_buffer buffer;
        // Noted before the delay, so a Silence that comes during it already counts for this
        // connection.
        const int silences = Silences;
        socket.set_option(tcp::no_delay(true));  // a head and its body are written one after the other
        if (ConnectionDelay > 0) co_await Pause(ConnectionDelay);
        // When the client hangs up, the read throws and ends the coroutine; the socket closes with
        // it.
        while (co_await ServeOne(socket, buffer, silences)) {}
    }

    // Whether the connection goes on. `silences` is how many there had been when it was opened.
    asio::awaitable<bool> ServeOne(tcp::socket& socket, boost::beast::flat_buffer& buffer, int silences) {
        http::request<http::string_body> request;
        co_await http::async_read(socket, buffer, request, asio::use_awaitable);
        // The request is read and dropped, and the connection stays open. It appears in no list of
        // requests and uses up no fault.
        if (silences != Silences) co_return true;
        Reply reply = Answer(request);
        if (reply.Trouble.Delay > 0) co_await Pause(reply.Trouble.Delay);

        reply.Head.keep_alive(request.keep_alive());
        // Announces the full length even if the body will be cut: with BreakAfter 100 a body of
        // 1000 bytes is announced as 1000, and the client can tell that 900 are missing.
        reply.Head.content_length(reply.Body.size());
        http::response_serializer<http::empty_body> head(reply.Head);
        co_await http::async_write_header(socket, head, asio::use_awaitable);
        std::string_view rest = reply.Body;
        if (reply.Trouble.BreakAfter) rest = rest.substr(0, static_cast<std::size_t>(*reply.Trouble.BreakAfter));
        // The lock lasts until the rate is copied, not through the waits below. A new rate
        // therefore holds from the next reply on.
        const std::int64_t rate = (std::lock_guard(Mutex), Rate);
        while (!rest.empty()) {
            const std::string_view piece =
                rest.substr(0, rate ? static_cast<std::size_t>(std::max<std::int64_t>(rate / 100, 1)) : rest.size());
            co_await asio::async_write(socket, asio::buffer(piece.data(), piece.size()), asio::use_awaitable);
            Sent += static_cast<std::int64_t>(piece.size());
            rest.remove_prefix(piece.size());
            if (rate) co_await Pause(static_cast<double>(piece.size()) / static_cast<double>(rate));
        }
        co_return request.keep_alive() && !reply.Trouble.BreakAfter;
    }

    asio::awaitable<void> Pause(double seconds) {
        // Only this coroutine waits; the thread goes on serving the others.
        asio::steady_timer timer(_io, std::chrono::microseconds(static_cast<std::int64_t>(seconds * 1e6)));
        co_await timer.async_wait(asio::use_awaitable);
    }

    Reply Answer(const http::request<http::string_body>& request) {
        // Answers, faults and files go by the path without its query, while the list of requests
        // keeps the whole target.
        const std::string target(request.target()), path = target.substr(0, target.find('?'));
        const std::string range(request[http::field::range]);
        Reply reply;
        // Copied out under the lock and called after it, so an answer may itself call methods that
        // take the mutex, such as Misbehave.
        std::function<std::string(const Request&)> answer;
        {
            const std::lock_guard lock(Mutex);
            Requests.push_back(std::string(request.method_string()) + " " + target + (range.empty() ? "" : " " + range));
            if (const auto found = Answers.find(path); found != Answers.end()) answer = found->second;
            for (auto fault = Faults.rbegin(); fault != Faults.rend(); ++fault) {
                // A fault that is used up stays in the list but is passed over, so an older one
                // that fits gets its turn.
                if (fault->second.Times <= 0 || path.find(fault->first) == path.npos) continue;
                // Only the fault that is met is counted down: with Times at 2, two requests meet
                // it and the third doesn't.
                --fault->second.Times;
                reply.Trouble = fault->second;
                break;
            }
        }
        // "/a/../b.txt" becomes "b.txt". What still begins with ".." after that leads out of the
        // folder and is answered with 404, as is "/", which leaves an empty path.
        const auto file = std::filesystem::path(path).relative_path().lexically_normal();
        const std::string place = platform::JoinPath(_folder, file.string());
        // A status from a fault comes first: neither the answer function nor the file is touched,
        // and the body stays empty.
        if (reply.Trouble.Status) {
            reply.Head.result(static_cast<unsigned>(reply.Trouble.Status));
        } else if (answer && request.method() == http::verb::post) {
            reply.Body = answer(ToRequest(request));
        } else if (request.method() != http::verb::get || file.empty() || *file.begin() == ".." ||
                   !std::filesystem::is_regular_file(place)) {
            reply.Head.result(http::status::not_found);
        } else {
            reply.Body = platform::ReadFile(place);
            const auto size = static_cast<std::int64_t>(reply.Body.size());
            const std::int64_t first = FirstByte(range);
            // Of a file of 500 bytes, "bytes=100-" gets 400 bytes marked "bytes 100-499/500", and
            // "bytes=500-" gets 416 with no body. A start of 0 is left out, so an empty file is
            // answered normally.
            if (first >= size && first > 0) {
                reply.Body.clear();
                reply.Head.result(http::status::range_not_satisfiable);
            } else if (first > 0) {
                reply.Body.erase(0, static_cast<std::size_t>(first));
                reply.Head.result(http::status::partial_content);
                reply.Head.set(http::field::content_range,
                               "bytes " + std::to_string(first) + "-" + std::to_string(size - 1) + "/" + std::to_string(size));
            }
        }
        return reply;
    }

    std::string _folder;
    asio::io_context _io{1};
    // Keeps run from returning when nothing is pending, as after Close without connections.
    // Otherwise the work of a later Do would never be run.
    asio::executor_work_guard<asio::io_context::executor_type> _work = asio::make_work_guard(_io);
    tcp::endpoint _place;
    tcp::acceptor _acceptor{_io};
    std::thread _thread;
};

HttpServer::HttpServer(std::string folder, std::uint16_t port) : _service(std::make_unique<Service>(std::move(folder), port)) {}
// Defined here because the header only declares Service, and unique_ptr needs the whole class to
// delete it.
HttpServer::~HttpServer() = default;

std::uint16_t HttpServer::Port() const { return _service->Port(); }
std::string HttpServer::Address() const { return "http://127.0.0.1:" + std::to_string(Port()) + "/"; }

std::string HttpServer::Request::Header(std::string_view name) const {
    for (const auto& [known, value] : Headers)
        if (boost::beast::iequals(known, name)) return value;
    return {};
}

std::vector<std::pair<std::string, std::string>> HttpServer::Request::Form() const {
    std::vector<std::pair<std::string, std::string>> fields;
    for (std::string_view field : platform::Split(Body, '&')) {
        const auto mark = field.find('=');
        // The split comes before the unescaping, so escaped signs stay inside a value: "a=1%262"
        // gives a with "1&2". A part without an equals sign is left out.
        if (mark != field.npos) fields.emplace_back(UnescapeForm(field.substr(0, mark)), UnescapeForm(field.substr(mark + 1)));
    }
    return fields;
}
std::string HttpServer::Request::Field(std::string_view name) const {
    for (auto& [known, value] : Form())
        if (known == name) return value;
    return {};
}

void HttpServer::AnswerRequest(std::string path, std::function<std::string(const Request&)> answer) {
    const std::lock_guard lock(_service->Mutex);
    // A second function for the same path replaces the first.
    _service->Answers[std::move(path)] = std::move(answer);
}
void HttpServer::Misbehave(std::string pathPart, Fault fault) {
    const std::lock_guard lock(_service->Mutex);
    _service->Faults.emplace_back(std::move(pathPart), fault);
}
void HttpServer::Behave() {
    const std::lock_guard lock(_service->Mutex);
    _service->Faults.clear();
}
void HttpServer::Refuse() {
    // Only the acceptor closes; connections already open are still served. It runs on the server's
    // thread because Listen uses the acceptor there.
    _service->Do([this] { _service->Close(); });
}
void HttpServer::Accept() {
    // Goes with a Refuse before it, since an acceptor that is still open can't be opened again.
    _service->Do([this] { _service->Open(); });
}
void HttpServer::Silence() { ++_service->Silences; }
void HttpServer::SetBytesPerSecond(std::int64_t rate) {
    const std::lock_guard lock(_service->Mutex);
    _service->Rate = rate;
}
// Read when a connection begins, so those already being served keep their pace.
void HttpServer::SetConnectionDelay(double seconds) { _service->ConnectionDelay = seconds; }

std::vector<std::string> HttpServer::Requests() const {
    const std::lock_guard lock(_service->Mutex);
    return _service->Requests;
}
// Counts bodies without their heads, each piece once it has been written.
std::int64_t HttpServer::BytesSent() const { return _service->Sent; }

}  // namespace demo
