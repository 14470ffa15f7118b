/*
 * Serves HTTP over plain TCP on the loopback address, with answers taken byte for byte from a
 * function, and lets a test send bytes or close the connection by itself. One thread runs the
 * io_context, on which coroutines accept, read and answer. Do posts the test's own work there too,
 * so the sockets are used by that thread alone. The counter and the flag are atomic, and a mutex
 * guards the requests.
 */
#include "support/raw_server.hpp"

#include <atomic>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <future>
#include <mutex>
#include <thread>

namespace asio = boost::asio;
using asio::ip::tcp;

class RawServer::Service {
public:
    explicit Service(Answers answers) : _answers(std::move(answers)) {
        // Queued before the thread starts, as run would return at once without work. The acceptor
        // already listens, so a client may connect right away.
        asio::co_spawn(_io, Listen(), asio::detached);
        _thread = std::thread([this] { _io.run(); });
    }
    ~Service() {
        // The thread must have ended before the members it uses are destroyed.
        _io.stop();
        _thread.join();
    }

    // The acceptor was bound to port 0, so the system chose a free port, which is asked for here.
    std::string Address() { return "127.0.0.1:" + std::to_string(_acceptor.local_endpoint().port()); }
    // With the newest connection; done when this returns.
    void Do(std::function<void(tcp::socket& socket)> work) {
        std::promise<void> done;
        // Capturing by reference works because this call waits until the work is done.
        asio::post(_io, [&] {
            work(*_newest);
            done.set_value();
        });
        done.get_future().wait();
    }

    std::atomic<int> Connections = 0;
    std::mutex Mutex;  // guards the requests
    std::vector<std::string> Requests;
    std::atomic<bool> HangsUp = false;

private:
    asio::awaitable<void> Listen() {
        for (;;) {
            _newest = std::make_shared<tcp::socket>(co_await _acceptor.async_accept(asio::use_awaitable));
            // Only later connections are closed, and they are not counted; those already open go
            // on being served.
            if (HangsUp) {
                _newest->close();
                continue;
            }
            // Sends small pieces at once instead of gathering them.
            _newest->set_option(tcp::no_delay(true));
            ++Connections;
            asio::co_spawn(_io, Serve(_newest), asio::detached);
        }
    }
    asio::awaitable<void> Serve(std::shared_ptr<tcp::socket> socket) {
        for (std::string received;;) {  // until reading fails
            const auto buffer = asio::dynamic_buffer(received);
            // May read beyond the blank line; head counts only up to and including it.
            const std::size_t head = co_await asio::async_read_until(*socket, buffer, "\r\n\r\n", asio::use_awaitable);
            // The header's name with colon and space is 16 characters long. If it is missing, npos
            // is not below head, and the body counts as empty; a match inside the body is ignored
            // likewise. A head of 80 bytes with a length of 5 makes a request of 85.
            const std::size_t length = received.find("Content-Length: ");
            const std::size_t size = head + (length < head ? std::stoul(received.substr(length + 16)) : 0);
            if (received.size() < size)
                co_await asio::async_read(*socket, buffer, asio::transfer_exactly(size - received.size()), asio::use_awaitable);
            const std::string request = received.substr(0, size);
            // What is left is the start of the next request and stays for the next round.
            received.erase(0, size);
            {
                const std::lock_guard lock(Mutex);
                Requests.push_back(request);
            }
            // Without an answer the connection stays open and silent, so that a test can use Send
            // instead.
            if (const auto answer = _answers(request))
                co_await asio::async_write(*socket, asio::buffer(*answer), asio::use_awaitable);
        }
    }

    const Answers _answers;
    // Declared before the acceptor, which is built on it. The 1 tells asio that a single thread
    // runs it.
    asio::io_context _io{1};
    tcp::acceptor _acceptor{_io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    std::shared_ptr<tcp::socket> _newest;
    std::thread _thread;
};

RawServer::RawServer(Answers answers) : _service(std::make_unique<Service>(std::move(answers))) {}
// Defined here because deleting the Service needs its complete type.
RawServer::~RawServer() = default;

std::string RawServer::Address() const { return _service->Address(); }
std::vector<std::string> RawServer::Requests() const {
    const std::lock_guard lock(_service->Mutex);
    return _service->Requests;
}
int RawServer::Connections() const { return _service->Connections; }
void RawServer::Send(const std::string& bytes) {
    _service->Do([&](tcp::socket& socket) { asio::write(socket, asio::buffer(bytes)); });
}
void RawServer::Drop() {
    _service->Do([](tcp::socket& socket) { socket.close(); });
}
void RawServer::HangUp() { _service->HangsUp = true; }

std::string RawServer::Ok(std::string_view body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + std::string(body);
}
