// The structured log. A message is a template with named holes, and what fills them stays with the event as properties:
//
//     Log::Information("Loaded {Count} tables from {@Source}", count, source);
//
// A hole takes the value's text; with the at sign it takes its structure, by the member list, without what is marked NotLogged.
#pragma once

#include <atomic>
#include <chrono>
#include <exception>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/json.hpp"
#include "platform/members.hpp"
#include "platform/value.hpp"

namespace platform {

enum class LogLevel : std::int32_t { Verbose, Debug, Information, Warning, Error, Fatal };

struct LogEvent {
    std::chrono::system_clock::time_point Timestamp;
    LogLevel Level;
    std::string Template;
    std::string Exception;  // the error's full text with its call stack, or empty
    std::vector<std::pair<std::string, Value>> Properties;

    const Value* Find(std::string_view name) const;
    void Set(std::string name, Value value);  // replaces one of that name
    void SetIfAbsent(std::string name, Value value);
    std::string Message() const;  // the template with its holes filled
};

// Structure capture: member lists become maps, and what has a text of its own (a ToString, like identifiers and dates) that text.
template <class T>
Value CaptureStructure(const T& value);

class LogArgument {
public:
    template <class T>
    LogArgument(const T& value) : _value(&value), _text(&Text<T>), _structure(&Structure<T>) {}
    Value AsText() const { return _text(_value); }
    Value AsStructure() const { return _structure(_value); }

private:
    template <class T>
    static Value Text(const void* value);
    template <class T>
    static Value Structure(const void* value) { return CaptureStructure(*static_cast<const T*>(value)); }

    const void* _value;
    Value (*_text)(const void*);
    Value (*_structure)(const void*);
};

// The minimum level, shared by everything that filters; any thread may read and change it.
class LogLevelSwitch {
public:
    LogLevel MinimumLevel() const { return _level; }
    void SetMinimumLevel(LogLevel level) { _level = level; }

private:
    std::atomic<LogLevel> _level{LogLevel::Information};
};

using LogEnricher = std::function<void(LogEvent&)>;
using LogSink = std::function<void(const LogEvent&)>;

// What a logger is made from. Enrichers run in their order on the writing thread; sinks get one event at a time.
struct LogConfiguration {
    std::shared_ptr<LogLevelSwitch> Level = std::make_shared<LogLevelSwitch>();
    std::vector<LogEnricher> Enrichers;
    std::vector<LogSink> Sinks;
};

class Log {
public:
    // Replaces the process's logger. Before the first one, events go to the console as plain lines.
    static void Configure(LogConfiguration configuration);
    static bool IsEnabled(LogLevel level);

    template <class... A> static void Verbose(std::string_view text, const A&... arguments) { Write(LogLevel::Verbose, {}, text, {arguments...}); }
    template <class... A> static void Debug(std::string_view text, const A&... arguments) { Write(LogLevel::Debug, {}, text, {arguments...}); }
    template <class... A> static void Information(std::string_view text, const A&... arguments) { Write(LogLevel::Information, {}, text, {arguments...}); }
    template <class... A> static void Warning(std::string_view text, const A&... arguments) { Write(LogLevel::Warning, {}, text, {arguments...}); }
    template <class... A> static void Error(std::string_view text, const A&... arguments) { Write(LogLevel::Error, {}, text, {arguments...}); }
    template <class... A> static void Fatal(std::string_view text, const A&... arguments) { Write(LogLevel::Fatal, {}, text, {arguments...}); }
    // The same with the error that caused it: Log::Error(std::current_exception(), "Could not read {File}", name).
    template <class... A> static void Debug(std::exception_ptr error, std::string_view text, const A&... arguments) { Write(LogLevel::Debug, error, text, {arguments...}); }
    template <class... A> static void Warning(std::exception_ptr error, std::string_view text, const A&... arguments) { Write(LogLevel::Warning, error, text, {arguments...}); }
    template <class... A> static void Error(std::exception_ptr error, std::string_view text, const A&... arguments) { Write(LogLevel::Error, error, text, {arguments...}); }

    static void Write(LogLevel level, std::exception_ptr error, std::string_view text, std::initializer_list<LogArgument> arguments);
};

// Adds a property to every event until the scope ends; the enricher `LogContext::Enrich` puts them in.
class LogContext {
public:
    LogContext(std::string name, Value value);
    ~LogContext();
    LogContext(const LogContext&) = delete;
    static void Enrich(LogEvent& event);

private:
    std::size_t _id;
};

// An output line from a template such as "{Timestamp:yyyy-MM-dd HH:mm:ss.fff zzz} [{Level:u3}] {Message:lj} {Properties}{NewLine}{Exception}".
class LogFormatter {
public:
    explicit LogFormatter(std::string lineTemplate);
    std::string Format(const LogEvent& event) const;

private:
    std::string _template;
};

}  // namespace platform
