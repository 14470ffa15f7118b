// What a signed call costs beside the exchange of the same bytes over a bare socket, with a server on this machine.
#include <benchmark/benchmark.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/write.hpp>
#include <thread>

#include "platform/basics/text.hpp"
#include "platform/data/crypto.hpp"
#include "platform/network/web_api_client.hpp"
#include "sdk/proxies/user_server.hpp"

namespace {

namespace asio = boost::asio;
using asio::ip::tcp;

// Times a login through the signing client and a bare exchange of the same bytes, both with one
// server on the loopback address. RunningServer starts it on first use in a thread of its own,
// where it replies to each complete request with this text and stores the request in Latest.
// BareExchange sends what Latest holds, so SignedCall has to run first, as the order of
// registration has it.
constexpr std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n{\"code\":0}";

// Answers each request, all of which have the same size; the first one tells it.
class Server {
public:
    std::string Address() const { return "127.0.0.1:" + std::to_string(_acceptor.local_endpoint().port()); }
    tcp::endpoint Place() const { return _acceptor.local_endpoint(); }
    // One connection after the other, each until it closes.
    void Run() {
        for (;;) {
            tcp::socket socket = _acceptor.accept();
            // Small packets go out at once instead of waiting for earlier ones to be acknowledged,
            // which would distort the times.
            socket.set_option(tcp::no_delay(true));
            boost::system::error_code closed;
            for (std::string request(65536, ' '); !closed;) {
                // Nothing is carried over from the request before, so a client must wait for its
                // answer before it sends more.
                std::size_t size = 0;
                while (!closed && !IsWhole({request.data(), size}))
                    size += socket.read_some(asio::buffer(request.data() + size, request.size() - size), closed);
                if (closed) break;
                Latest.assign(request, 0, size);
                asio::write(socket, asio::buffer(answer), closed);
            }
        }
    }
    std::string Latest;

private:
    static bool IsWhole(std::string_view request) {
        constexpr std::string_view name = "Content-Length: ";
        const std::size_t head = request.find("\r\n\r\n"), length = request.find(name);
        if (head == request.npos) return false;
        // The 4 is the blank line's "\r\n\r\n": with head at 180 and a length of 2100, the request
        // is whole at 2284 bytes.
        return request.size() == head + 4 + std::strtoul(request.data() + length + name.size(), nullptr, 10);
    }

    asio::io_context _io;
    // Port 0 lets the system choose a free one, which Address and Place read back.
    tcp::acceptor _acceptor{_io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
};

Server& RunningServer() {
    // Never deleted, as the detached thread uses it until the process ends.
    static Server& server = *[] {
        auto* const made = new Server;
        std::thread([made] { made->Run(); }).detach();
        return made;
    }();
    return server;
}

void SignedCall(benchmark::State& state) {
    platform::WebApiClient client(RunningServer().Address());
    client.AddRequestHook([](platform::WebApiClient::Request& request) {
        const std::string time = "1735000000000";
        const auto md5 = [](const std::string& text) {
            return platform::ToHex(platform::Digest::Of(platform::DigestKind::Md5, text), platform::HexCase::Upper);
        };
        request.SetHeader("timestamp", time);
        // The second digest is taken over the upper-case hex text of the first, not over its raw
        // bytes. The hook does this hashing within the measured call.
        request.SetHeader("sign", md5(md5("id" + request.Content() + time) + "key"));
    });
    // Connects ahead of the loop, which then times calls alone.
    client.Connect();
    Dorrik::QuilpSDK::UserServer server(&client);
    const std::string extraData = R"({"deviceInfo":")" + std::string(2000, 'x') + R"("})";
    for (auto _ : state) benchmark::DoNotOptimize(server.LoginWithSession("id", "session", extraData));
}
BENCHMARK(SignedCall)->UseRealTime();

void BareExchange(benchmark::State& state) {
    const std::string request = RunningServer().Latest;  // that of the signed call
    asio::io_context io;
    tcp::socket socket(io);
    socket.connect(RunningServer().Place());
    socket.set_option(tcp::no_delay(true));
    std::string received(answer.size(), ' ');
    for (auto _ : state) {
        asio::write(socket, asio::buffer(request));
        // Returns once the buffer is full, that is, when the whole answer has come.
        asio::read(socket, asio::buffer(received));
    }
}
BENCHMARK(BareExchange)->UseRealTime();

}  // namespace
