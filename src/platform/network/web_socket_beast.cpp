/*
 * Runs a web-socket connection as coroutines on the network's thread and hands what happens to the
 * main thread through a locked queue. Connect builds a Link and starts its Run, which connects,
 * shakes hands and then reads until an error ends it, while Write sends queued texts and pings
 * beside it. EachFrame empties the queue and raises the events. What Send and Close want is posted
 * to the network's thread, so apart from the news the state of a running link needs no lock.
 */
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <deque>
#include <functional>
#include <mutex>
#include <utility>
#include <variant>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/openssl.hpp"
#include "platform/network/network.hpp"
#include "platform/network/uri.hpp"
#include "platform/network/web_socket.hpp"
#include "platform/scene/component_registry.hpp"

namespace platform {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using Clock = std::chrono::steady_clock;

// Set once before connecting and lifted in Talk, so connecting and the TLS handshake share these
// seconds. The name lookup comes before it.
constexpr std::chrono::seconds longestAttempt{30};

// What a server must prove: that it has this key, or a certificate that leads to this one.
class TrustAnchor {
public:
    explicit TrustAnchor(const std::string& pem) {
        // Each attempt gets a source of its own, because the first one has read its source to the
        // end.
        _certificate.reset(PEM_read_bio_X509(Source(pem).get(), nullptr, nullptr, nullptr));
        if (!_certificate) _key.reset(PEM_read_bio_PUBKEY(Source(pem).get(), nullptr, nullptr, nullptr));
        // A failed parse leaves entries in this thread's OpenSSL error queue, where a later call
        // could take them for its own.
        ERR_clear_error();
        if (!_certificate && !_key) throw FormatError("The trust anchor is neither a certificate nor a public key.");
    }

    // The context keeps a bare pointer to this anchor, so the anchor must stay in its place for as
    // long as the context is used.
    void Guard(asio::ssl::context& tls) {
        if (_certificate) X509_STORE_add_cert(SSL_CTX_get_cert_store(tls.native_handle()), _certificate.get());
        SSL_CTX_set_cert_verify_callback(tls.native_handle(), Verify, this);
    }

private:
    // The BIO reads the string's own memory without a copy, so the text must outlive it.
    static std::unique_ptr<BIO, Freed<BIO_free>> Source(const std::string& pem) {
        return std::unique_ptr<BIO, Freed<BIO_free>>(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    }

    // Takes the place of OpenSSL's own chain check; 1 accepts the server and 0 fails the
    // handshake. With a key, only the key in the offered certificate is compared, and its name,
    // dates and issuer play no part.
    static int Verify(X509_STORE_CTX* context, void* self) {
        const auto& anchor = *static_cast<const TrustAnchor*>(self);
        X509* const offered = X509_STORE_CTX_get0_cert(context);
        if (anchor._key) {
            const bool matches = EVP_PKEY_eq(X509_get0_pubkey(offered), anchor._key.get()) == 1;
            if (!matches) X509_STORE_CTX_set_error(context, X509_V_ERR_CERT_UNTRUSTED);
            return matches;
        }
        // The anchor need not sign itself, and a server that has the anchor itself may be reached by any name.
        X509_VERIFY_PARAM* const rules = X509_STORE_CTX_get0_param(context);
        X509_VERIFY_PARAM_set_flags(rules, X509_V_FLAG_PARTIAL_CHAIN);
        // ExpectHost has set a name or number before the handshake; empty values take that demand
        // away for this check, while the rest of X509_verify_cert still applies.
        if (X509_cmp(offered, anchor._certificate.get()) == 0) {
            X509_VERIFY_PARAM_set1_host(rules, nullptr, 0);
            X509_VERIFY_PARAM_set1_ip(rules, nullptr, 0);
        }
        // An internal error can come back as a negative number, which must not count as true.
        return X509_verify_cert(context) == 1;
    }

    std::unique_ptr<X509, Freed<X509_free>> _certificate;
    std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>> _key;
};

// The certificate must be made out to this name or number.
void ExpectHost(SSL* ssl, const std::string& host) {
    X509_VERIFY_PARAM* const rules = SSL_get0_param(ssl);
    if (X509_VERIFY_PARAM_set1_ip_asc(rules, host.c_str()) == 1) return;
    if (!SSL_set_tlsext_host_name(ssl, host.c_str()) || !X509_VERIFY_PARAM_set1_host(rules, host.data(), host.size()))
        throw FormatError("This is no host name: " + host);
}

}  // namespace

// One connection. It works on the network's thread; only the news go to the main thread.
class WebSocketClient::Link : public std::enable_shared_from_this<Link> {
public:
    struct Ended {
        std::string Reason;
    };
    using News = std::variant<WebSocketState, WebSocketMessage, Ended>;

    explicit Link(WebSocketConfiguration configuration) : _configuration(std::move(configuration)), _address(_configuration.Url) {
        // An unencrypted link leaves _tls and _anchor empty. Run then takes its plain branch, and
        // Authenticates is false even if the configuration has an anchor.
        if (_address.Scheme() == "ws") return;
        if (_address.Scheme() != "wss") throw FormatError("This is no web-socket address: " + _configuration.Url);
        _tls.emplace(asio::ssl::context::tls_client);
        _tls->set_options(tlsOptions);
        _tls->set_verify_mode(asio::ssl::verify_peer);
        if (_configuration.TrustAnchor.empty()) _tls->set_default_verify_paths();
        else _anchor.emplace(_configuration.TrustAnchor).Guard(*_tls);
    }
    bool Authenticates() const { return _anchor.has_value(); }

    void Start() {
        // The lambda holds the link until Run has finished, so the client may drop its own pointer
        // earlier.
        asio::co_spawn(
            _io, [self = shared_from_this()] { return self->Run(); }, asio::detached);
    }
    void Send(std::string text) {
        // If Write is waiting, the cancelled timer wakes it. If it is in the middle of a write,
        // there is nothing to cancel, and it finds the text when it looks at the queue again.
        asio::post(_io, [self = shared_from_this(), text = std::move(text)]() mutable {
            self->_outgoing.push_back(std::move(text));
            self->_wake.cancel();
        });
    }
    void Close() {
        asio::post(_io, [self = shared_from_this()] { self->End(); });
    }

    // Hands out one piece at a time, so the lock is free while listeners run and the network's
    // thread is not held up by them.
    std::optional<News> NextNews() {
        const std::lock_guard lock(_mutex);
        if (_news.empty()) return std::nullopt;
        News next = std::move(_news.front());
        _news.pop_front();
        return next;
    }

private:
    asio::awaitable<void> Run() {
        std::string reason;
        try {
            if (_tls) {
                // Shared, because Run, Write and _close each hold the socket and may let go of it
                // in any order.
                const auto socket = std::make_shared<websocket::stream<beast::ssl_stream<beast::tcp_stream>>>(_io, *_tls);
                co_await Reach(socket);
                ExpectHost(socket->next_layer().native_handle(), _address.Host());
                co_await socket->next_layer().async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
                co_await Talk(socket);
            } else {
                const auto socket = std::make_shared<websocket::stream<beast::tcp_stream>>(_io);
                co_await Reach(socket);
                co_await Talk(socket);
            }
        } catch (const boost::system::system_error& error) {
            reason = error.code().message();
        } catch (const std::exception& error) { reason = error.what(); }
        // Talk reads until something throws, so a connection that was closed arrives here as an
        // error too. Ended is the last news of a link.
        End();
        Tell(Ended{std::move(reason)});
    }

    template <class Socket>
    asio::awaitable<void> Reach(std::shared_ptr<Socket> socket) {
        // Set before the first wait, so that End can break off connecting as well. It holds the
        // socket and not the link, which would otherwise keep itself alive.
        _close = [socket] { beast::get_lowest_layer(*socket).close(); };
        const std::string port = _address.Port() >= 0 ? std::to_string(_address.Port()) : _tls ? "443" : "80";
        const auto places = co_await _resolver.async_resolve(_address.Host(), port, asio::use_awaitable);
        // Close may come when the lookup is already done and can't be cancelled any more. Without
        // this check the link would go on to connect after its end.
        if (_ended) throw CancelledError();
        auto& connection = beast::get_lowest_layer(*socket);
        connection.expires_after(longestAttempt);
        co_await connection.async_connect(places, asio::use_awaitable);
        connection.socket().set_option(tcp::no_delay(true));
    }

    template <class Socket>
    asio::awaitable<void> Talk(std::shared_ptr<Socket> socket) {
        beast::get_lowest_layer(*socket).expires_never();  // the web socket has limits of its own
        socket->set_option(websocket::stream_base::timeout::suggested(beast::role_type::client));
        const std::string& url = _address.ToString();
        const std::size_t start = _address.Scheme().size() + 3;
        // Keeps the port, which the Host header needs when it isn't the usual one. For wss the
        // host starts at 3 + 3 = 6; when no path follows, the search finds nothing and substr
        // stops at the end of the address.
        const std::string host = url.substr(start, url.find_first_of("/?#", start) - start);
        co_await socket->async_handshake(host, _address.Target(), asio::use_awaitable);
        // Told before the first read, so no message can come ahead of Connected.
        Tell(WebSocketState::Connected);
        // Reading and writing may overlap on one stream, but two writes may not; all texts
        // therefore go through this single writer.
        asio::co_spawn(
            _io, [self = shared_from_this(), socket] { return self->Write(socket); }, asio::detached);
        for (;;) {
            beast::flat_buffer buffer;
            co_await socket->async_read(buffer, asio::use_awaitable);
            Tell(WebSocketMessage{socket->got_binary(), beast::buffers_to_string(buffer.data())});
        }
    }

    template <class Socket>
    asio::awaitable<void> Write(std::shared_ptr<Socket> socket) {
        const std::chrono::duration<double> seconds(_configuration.PingInterval);
        const auto interval = std::chrono::duration_cast<Clock::duration>(seconds);
        // Without an interval the time is never reached, and only Send or End wakes the writer.
        auto nextPing = interval > Clock::duration::zero() ? Clock::now() + interval : Clock::time_point::max();
        beast::error_code error;
        while (!_ended && !error) {
            if (_outgoing.empty() && Clock::now() < nextPing) {
                _wake.expires_at(nextPing);
                beast::error_code woken;
                // Whether time ran out or the wait was cancelled makes no difference: the loop
                // looks at everything again.
                co_await _wake.async_wait(asio::redirect_error(asio::use_awaitable, woken));
                continue;
            }
            // An empty queue here means that a ping is due. It goes out as an ordinary message.
            // With an interval of 20 they are due at 20, 40 and 60 seconds, counted from the due
            // time, so a late one doesn't shift the next.
            if (_outgoing.empty()) {
                _outgoing.push_back(_configuration.PingMessage);
                nextPing += interval;
            }
            // The buffer for the write only points to the text, so it has to live here until the
            // write is done.
            const std::string text = std::move(_outgoing.front());
            _outgoing.pop_front();
            co_await socket->async_write(asio::buffer(text), asio::redirect_error(asio::use_awaitable, error));
        }
        // After a failed write this closes the socket, so the read in Talk fails too and Run
        // reports the end.
        End();
    }

    // Whatever waits on the connection fails then.
    void End() {
        // Close, Write and Run may each get here; only the first call does the work.
        if (std::exchange(_ended, true)) return;
        _wake.cancel();
        _resolver.cancel();
        if (const auto close = std::exchange(_close, nullptr)) close();
    }

    void Tell(News news) {
        const std::lock_guard lock(_mutex);
        _news.push_back(std::move(news));
    }

    asio::io_context& _io = NetworkThread();
    const WebSocketConfiguration _configuration;
    const Uri _address;
    // Declared before _tls and so destroyed after it, since the context points to the anchor.
    std::optional<TrustAnchor> _anchor;
    std::optional<asio::ssl::context> _tls;
    tcp::resolver _resolver{_io};
    asio::steady_timer _wake{_io};  // the writer waits for it
    std::deque<std::string> _outgoing;
    std::function<void()> _close;
    bool _ended = false;

    std::mutex _mutex;  // guards the news
    std::deque<News> _news;
};

void WebSocketClient::Connect(WebSocketConfiguration configuration) {
    // Made first, because it throws on a bad address or anchor and the old link then stays as it
    // was. News still queued in a replaced link is never told.
    const auto link = std::make_shared<Link>(std::move(configuration));
    if (_link) _link->Close();
    _link = link;
    _authenticates = link->Authenticates();
    link->Start();
    ChangeState(WebSocketState::Connecting);
}

void WebSocketClient::Send(std::string text) {
    if (_state == WebSocketState::Connected) _link->Send(std::move(text));
}

void WebSocketClient::EachFrame() {
    while (_link) {
        // A listener may call Connect or destroy the component; this copy keeps the link alive
        // meanwhile, and the loop then looks at _link afresh.
        const auto link = _link;
        const auto news = link->NextNews();
        if (!news) return;
        if (const auto* message = std::get_if<WebSocketMessage>(&*news)) {
            MessageReceived(*this, *message);
            continue;
        }
        if (const auto* ended = std::get_if<Link::Ended>(&*news)) {
            Console::Info("The web socket has no connection: " + ended->Reason, this);
            // Cleared before the listeners run, so that one of them can call Connect and keep its
            // new link.
            _link = nullptr;
            return ChangeState(WebSocketState::Disconnected);
        }
        // Ends the step after one change. With Connected, two messages and Ended in the queue,
        // this frame tells Connected and the next one tells the rest.
        return ChangeState(std::get<WebSocketState>(*news));
    }
}

void WebSocketClient::WhenDestroyed() {
    // The link ends by itself on the network's thread, and no StateChanged is raised for it.
    if (_link) _link->Close();
    _link = nullptr;
}

void WebSocketClient::ChangeState(WebSocketState state) {
    // State already gives the new value while listeners run.
    const WebSocketState before = std::exchange(_state, state);
    StateChanged(*this, before, state);
}

static const RegisterComponents<WebSocketClient> registered;

}  // namespace platform
