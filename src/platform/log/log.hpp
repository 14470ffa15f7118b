// The structured log. A message is a template with named holes, and what fills them stays with the event as properties:
//
//     Log::Information("Loaded {Count} tables from {@Source}", count, source);
//
// A hole takes the value's text; with the at sign it takes its structure, by the member list, without what is marked NotLogged.
// Any thread may write. A failure to log never reaches the caller.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <exception>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/log/log_capture.hpp"

namespace platform {

enum class LogLevel : std::int32_t { Verbose, Debug, Information, Warning, Error, Fatal };

template <>
struct EnumInfo<LogLevel> : PlainEnumInfo<LogLevel> {};

struct LogEvent {
    std::chrono::system_clock::time_point Timestamp;
    LogLevel Level;
    std::string Template;
    std::string Exception;  // the error's full text with its call stack, or empty
    std::vector<std::pair<std::string, Value>> Properties;

    const Value* Find(std::string_view name) const;
    void Set(std::string_view name, Value value);  // replaces one of that name
    void SetIfAbsent(std::string_view name, Value value);
    std::string Message() const;  // the template with its holes filled; a hole that got no value stays as it is
    // A line of output. Besides the names of properties its holes may be {Timestamp:yyyy-MM-dd ...}, {Level:u3} ("INF"),
    // {Message:lj}, {NewLine}, {Exception} (with a line end, or nothing) and {Properties}: as JSON, all that neither template uses.
    std::string ToLine(std::string_view lineTemplate) const;
};

// The minimum level, which any thread may read and change.
class LogLevelSwitch {
public:
    LogLevel MinimumLevel() const { return _level.load(std::memory_order_relaxed); }
    void SetMinimumLevel(LogLevel level) { _level.store(level, std::memory_order_relaxed); }

private:
    std::atomic<LogLevel> _level{LogLevel::Information};
};

// Both are called on the writing thread, by several threads at once. Enrichers run in their order.
using LogEnricher = std::function<void(LogEvent&)>;
using LogSink = std::function<void(const LogEvent&)>;

struct LogConfiguration {
    std::vector<LogEnricher> Enrichers;
    std::vector<LogSink> Sinks;  // without any, events go to the console as plain messages
};

class Log {
    using Text = std::string_view;
    using Cause = const std::exception_ptr&;

public:
    static void Configure(LogConfiguration configuration);
    static inline LogLevelSwitch Level;
    static bool IsEnabled(LogLevel level) { return level >= Level.MinimumLevel(); }

    template <class... A>
    static void Verbose(Text text, const A&... a) {
        Write(LogLevel::Verbose, {}, text, a...);
    }
    template <class... A>
    static void Debug(Text text, const A&... a) {
        Write(LogLevel::Debug, {}, text, a...);
    }
    template <class... A>
    static void Information(Text text, const A&... a) {
        Write(LogLevel::Information, {}, text, a...);
    }
    template <class... A>
    static void Warning(Text text, const A&... a) {
        Write(LogLevel::Warning, {}, text, a...);
    }
    template <class... A>
    static void Error(Text text, const A&... a) {
        Write(LogLevel::Error, {}, text, a...);
    }
    template <class... A>
    static void Fatal(Text text, const A&... a) {
        Write(LogLevel::Fatal, {}, text, a...);
    }
    // The same with the error that caused it: Log::Error(std::current_exception(), "Could not read {File}", name).
    template <class... A>
    static void Debug(Cause error, Text text, const A&... a) {
        Write(LogLevel::Debug, error, text, a...);
    }
    template <class... A>
    static void Warning(Cause error, Text text, const A&... a) {
        Write(LogLevel::Warning, error, text, a...);
    }
    template <class... A>
    static void Error(Cause error, Text text, const A&... a) {
        Write(LogLevel::Error, error, text, a...);
    }

private:
    // A value that is captured only when its hole has been read.
    struct Argument {
        template <class T>
        Argument(const T& value) : _value(&value), _capture(&CaptureEither<T>) {}
        Value Captured(CaptureAs as) const { return _capture(_value, as); }

    private:
        template <class T>
        static Value CaptureEither(const void* value, CaptureAs as) {
            const T& typed = *static_cast<const T*>(value);
            return as == CaptureAs::Structure ? Capture<CaptureAs::Structure>(typed) : Capture<CaptureAs::Text>(typed);
        }
        const void* _value;
        Value (*_capture)(const void*, CaptureAs);
    };

    template <class... A>
    static void Write(LogLevel level, Cause error, Text text, const A&... values) {
        if (IsEnabled(level)) [[unlikely]]
            Send(level, error, text, {values...});
    }
    static void Send(LogLevel level, Cause error, Text text, std::initializer_list<Argument> arguments) noexcept;
};

// Adds a property to every event of every thread until the scope ends. The enricher LogContext::Enrich puts them in.
class LogContext {
public:
    LogContext(std::string name, Value value);
    ~LogContext();
    LogContext(const LogContext&) = delete;
    static void Enrich(LogEvent& event);

private:
    std::string _name;
    Value _value;
};

// An enricher for "ThreadId": a small number for each thread, 1 for the first that writes.
void EnrichWithThreadId(LogEvent& event);

}  // namespace platform
