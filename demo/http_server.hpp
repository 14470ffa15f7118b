// A small web server on this machine. It serves the files of a folder and answers what it is given functions for; for tests it
// breaks off, dawdles, refuses and fails when told to. A connection stays open for as long as the client wants.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace demo {

class HttpServer {
public:
    // Port 0 takes a free one.
    explicit HttpServer(std::string folder, std::uint16_t port = 0);
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;

    std::uint16_t Port() const;
    std::string Address() const;  // "http://127.0.0.1:8080/"

    struct Request {
        std::vector<std::pair<std::string, std::string>> Headers;
        std::string Body;

        std::string Header(std::string_view name) const;  // in any letter case; empty without one
        // The body's fields, where it is a web form, as they were before they were escaped.
        std::vector<std::pair<std::string, std::string>> Form() const;
        std::string Field(std::string_view name) const;  // of that form; empty without one
    };
    // What the path answers to a POST. It is called on the server's thread.
    void AnswerRequest(std::string path, std::function<std::string(const Request& request)> answer);
    // The same from the request's body alone.
    void Answer(std::string path, std::function<std::string(std::string_view body)> answer) {
        AnswerRequest(std::move(path), [answer = std::move(answer)](const Request& request) { return answer(request.Body); });
    }

    struct Fault {
        int Status = 0;                            // answered in place of the content
        std::optional<std::int64_t> BreakAfter{};  // bytes of the body; then the connection ends
        double Delay = 0;                          // seconds before the answer
        int Times = 1 << 30;                       // requests that meet the fault
    };
    // Requests whose path contains the text meet the fault; the newest one that fits counts.
    void Misbehave(std::string pathPart, Fault fault);
    void Behave();
    // From then on connections are refused, until they are accepted again on the same port.
    void Refuse();
    void Accept();
    // The connections that are open stay so and get no more answers, as when the network has forgotten them. New ones are served.
    void Silence();
    // Bodies are sent no faster than this; 0 is as fast as it goes.
    void SetBytesPerSecond(std::int64_t rate);
    // What a new connection costs before its first request is read, as over a long way.
    void SetConnectionDelay(double seconds);

    // One line a request, with the range where one was asked for: "GET /a.bundle bytes=100-".
    std::vector<std::string> Requests() const;
    std::int64_t BytesSent() const;

private:
    class Service;
    std::unique_ptr<Service> _service;
};

}  // namespace demo
