// What a client of a crash-report service asks before it sends an event. None is part of this layer yet; one that comes calls the
// configuration once, before its first event.
#pragma once

#include <exception>
#include <functional>
#include <optional>
#include <string>

namespace platform {

struct CrashEvent {
    std::optional<std::string> Message;
    std::exception_ptr Error;  // null when the event is about none
};

struct CrashReportOptions {
    // Called on the thread that reports. What it returns is sent; none drops the event.
    std::function<std::optional<CrashEvent>(CrashEvent event)> BeforeSend;
};

}  // namespace platform
