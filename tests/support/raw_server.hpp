// A server on this machine that sees every byte of the HTTP requests it gets, and answers bytes that a test chooses.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class RawServer {
public:
    // From a whole request to the whole answer; none leaves the request without one. It is called on the server's thread.
    using Answers = std::function<std::optional<std::string>(const std::string& request)>;
    explicit RawServer(Answers answers);
    ~RawServer();

    std::string Address() const;  // "127.0.0.1:8080"
    std::vector<std::string> Requests() const;
    int Connections() const;  // so far
    // To the newest connection, unasked.
    void Send(const std::string& bytes);
    void Drop();
    // From now on whoever connects is disconnected at once.
    void HangUp();

    // A success with this body.
    static std::string Ok(std::string_view body);

private:
    class Service;
    std::unique_ptr<Service> _service;
};
