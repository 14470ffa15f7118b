// A web-socket server on this machine that keeps what clients say. One connection at a time is in use, the newest.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "support/certificate.hpp"

class WebSocketServer {
public:
    WebSocketServer();  // without TLS
    explicit WebSocketServer(const Certificate& certificate);
    ~WebSocketServer();

    std::string Url() const;
    int Connections() const;                     // so far
    std::vector<std::string> TakeTexts() const;  // received since the last call
    void Send(const std::string& content, bool isBinary = false);
    void Drop();

private:
    class Service;
    std::unique_ptr<Service> _service;
};
