/*
 * Serves web sockets from coroutines on one thread of its own. Listen accepts connections and
 * starts Serve for each, which adds TLS if there is a certificate; Talk then does the web-socket
 * handshake, points Write and Close at the stream and collects what arrives in Texts. Send and
 * Drop hand their work to that thread through Do, while Texts and Connections are shared under
 * Mutex.
 */
#include "support/web_socket_server.hpp"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <functional>
#include <future>
#include <mutex>
#include <thread>
#include <utility>

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::ip::tcp;

class WebSocketServer::Service {
public:
    explicit Service(const Certificate* certificate) {
        if (certificate) {
            _tls.emplace(asio::ssl::context::tls_server);
            _tls->use_certificate(asio::buffer(certificate->Pem), asio::ssl::context::pem);
            _tls->use_private_key(asio::buffer(certificate->PrivateKey), asio::ssl::context::pem);
        }
        asio::co_spawn(_io, Listen(), asio::detached);
        _thread = std::thread([this] { _io.run(); });
    }
    ~Service() {
        // Once the thread has ended, nothing else uses Write and Close. They are declared above
        // _io and would be destroyed after it, so the streams they hold are let go by hand.
        _io.stop();
        _thread.join();
        Write = nullptr;  // the connection must go before what it runs on
        Close = nullptr;
    }

    std::string Url() {
        return (_tls ? "wss" : "ws") + std::string("://127.0.0.1:") + std::to_string(_acceptor.local_endpoint().port());
    }
    // Done when this returns.
    void Do(std::function<void()> work) {
        // The one thread takes both posts in order, so the promise is kept only after work has
        // run. An exception from work, such as a write to a closed connection, stays in the
        // packaged task: the server's thread lives on and the caller isn't told. Calling this on
        // the server's thread would wait forever.
        asio::post(_io, std::packaged_task<void()>(std::move(work)));
        std::promise<void> done;
        asio::post(_io, [&] { done.set_value(); });
        done.get_future().wait();
    }

    std::function<void(const std::string& content, bool isBinary)> Write;  // to the newest connection
    std::function<void()> Close;

    std::mutex Mutex;  // guards the next two
    std::vector<std::string> Texts;
    int Connections = 0;

private:
    asio::awaitable<void> Listen() {
        for (;;) {
            tcp::socket socket = co_await _acceptor.async_accept(asio::use_awaitable);
            asio::co_spawn(_io, Serve(std::move(socket)), asio::detached);
        }
    }
    asio::awaitable<void> Serve(tcp::socket socket) {
        if (_tls) {
            using Stream = beast::websocket::stream<beast::ssl_stream<beast::tcp_stream>>;
            const auto stream = std::make_shared<Stream>(std::move(socket), *_tls);
            co_await stream->next_layer().async_handshake(asio::ssl::stream_base::server, asio::use_awaitable);
            co_await Talk(stream);
        } else {
            co_await Talk(std::make_shared<beast::websocket::stream<beast::tcp_stream>>(std::move(socket)));
        }
    }
    template <class Stream>
    asio::awaitable<void> Talk(std::shared_ptr<Stream> stream) {
        co_await stream->async_accept(asio::use_awaitable);
        Write = [stream](const std::string& content, bool isBinary) {
            stream->binary(isBinary);
            stream->write(asio::buffer(content));
        };
        // Cuts the TCP connection without a web-socket close or a TLS shutdown, so the client
        // meets a sudden loss.
        Close = [stream] { beast::get_lowest_layer(*stream).close(); };
        {
            // Counted after Write and Close are set, so a test that has seen the count go up can
            // send at once.
            const std::lock_guard lock(Mutex);
            ++Connections;
        }
        for (;;) {
            beast::flat_buffer buffer;
            // Throws when the connection ends, which ends the loop; detached drops the exception.
            co_await stream->async_read(buffer, asio::use_awaitable);
            const std::lock_guard lock(Mutex);
            Texts.push_back(beast::buffers_to_string(buffer.data()));
        }
    }

    asio::io_context _io{1};
    asio::executor_work_guard<asio::io_context::executor_type> _work = asio::make_work_guard(_io);
    std::optional<asio::ssl::context> _tls;
    // Port 0 lets the system choose a free one. The acceptor listens before the constructor's body
    // runs, so Url holds as soon as the server exists.
    tcp::acceptor _acceptor{_io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    std::thread _thread;
};

WebSocketServer::WebSocketServer() : _service(std::make_unique<Service>(nullptr)) {}
WebSocketServer::WebSocketServer(const Certificate& certificate) : _service(std::make_unique<Service>(&certificate)) {}
WebSocketServer::~WebSocketServer() = default;

std::string WebSocketServer::Url() const { return _service->Url(); }
int WebSocketServer::Connections() const {
    const std::lock_guard lock(_service->Mutex);
    return _service->Connections;
}
std::vector<std::string> WebSocketServer::TakeTexts() const {
    const std::lock_guard lock(_service->Mutex);
    return std::exchange(_service->Texts, {});
}
void WebSocketServer::Send(const std::string& content, bool isBinary) {
    _service->Do([&] { _service->Write(content, isBinary); });
}
void WebSocketServer::Drop() {
    _service->Do([this] { _service->Close(); });
}
