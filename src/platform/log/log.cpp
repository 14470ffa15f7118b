/*
 * Turns a log call into an event and hands it to the configured sinks. Walk splits a template into
 * plain text and holes: Send uses it to pair holes with arguments, Message and ToLine to put the
 * values back into text. Between the two, enrichers may add properties. Threads share the
 * configuration and the list of living LogContext objects behind one lock, which Send holds just
 * long enough to copy a pointer.
 */
#include "platform/log/log.hpp"

#include <algorithm>
#include <memory>
#include <mutex>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/log/local_time.hpp"
#include "platform/log/log_sinks.hpp"

namespace platform {

namespace {

// A name may follow an at sign. Braces around anything else, such as JSON, are text.
bool BeginsHole(char c) { return c == '@' || c == '_' || (c >= '0' && c <= '9') || ((c | 32) >= 'a' && (c | 32) <= 'z'); }

// Calls onText for each plain piece and onHole for what stands between single braces. A double brace is a plain one.
template <class Text, class Hole>
void Walk(std::string_view text, Text&& onText, Hole&& onHole) {
    while (!text.empty()) {
        const auto brace = text.find_first_of("{}");
        onText(text.substr(0, brace));
        if (brace == text.npos) return;
        text.remove_prefix(brace);
        // The search starts behind the first brace. In "{Count} tables" it finds 6, so the hole is
        // the 5 characters from 1 on and 7 are removed.
        const auto end = text.find_first_of("{}", 1);
        // Doubles are tested before holes, so "{{Count}}" comes out as the text "{Count}".
        if (text.size() > 1 && text[1] == text[0]) {
            onText(text.substr(0, 1));
            text.remove_prefix(2);
        } else if (text[0] == '}' || end == text.npos || text[end] == '{' || !BeginsHole(text[1])) {
            // A brace that opens no hole goes out alone and the walk continues right behind it, so
            // "{ {Count}" still finds its hole.
            onText(text.substr(0, 1));
            text.remove_prefix(1);
        } else {
            onHole(text.substr(1, end - 1));
            text.remove_prefix(end + 1);
        }
    }
}

// A hole of a message: a name, with an at sign where the structure is wanted.
struct MessageHole {
    std::string_view Name;
    CaptureAs As;

    explicit MessageHole(std::string_view hole)
        : Name(hole.substr(hole.starts_with('@'))), As(hole.starts_with('@') ? CaptureAs::Structure : CaptureAs::Text) {}
};

void AppendTo(std::string& text, const Value& value) {
    if (value.IsNone()) text += "null";
    else if (value.Is<ValueMap>() || value.Is<ValueList>()) text += ToJson(value);
    else text += value.ToText();
}

constexpr auto ignoreText = [](std::string_view) {};

// MessageHole drops the at sign before the comparison, so "{@Source}" uses "Source".
bool Uses(std::string_view text, std::string_view name) {
    bool found = false;
    Walk(text, ignoreText, [&](std::string_view hole) { found |= MessageHole(hole).Name == name; });
    return found;
}

// Indexed by the number of the LogLevel, so the order must be that of the enumeration: Error is 4,
// "ERR".
constexpr std::string_view levelTags[] = {"VRB", "DBG", "INF", "WRN", "ERR", "FTL"};

// Also makes the configuration that Shared starts with, so events written before Configure reach
// the console.
std::shared_ptr<const LogConfiguration> Complete(LogConfiguration configuration) {
    if (configuration.Sinks.empty()) configuration.Sinks.push_back(ConsoleLog("{Message:lj}{NewLine}{Exception}"));
    return std::make_shared<const LogConfiguration>(std::move(configuration));
}

// What threads share. It is never destroyed, since they may log to the very end.
struct Shared {
    std::mutex Lock;
    std::shared_ptr<const LogConfiguration> Logger = Complete({});
    std::vector<const LogContext*> Contexts;
};
Shared& InUse() {
    static auto& shared = *new Shared;
    return shared;
}

}  // namespace

const Value* LogEvent::Find(std::string_view name) const {
    const auto found = std::ranges::find(Properties, name, &std::pair<std::string, Value>::first);
    return found == Properties.end() ? nullptr : &found->second;
}

void LogEvent::Set(std::string_view name, Value value) {
    // Find is const but this event isn't, so the cast merely gives back the write access.
    if (auto* present = const_cast<Value*>(Find(name))) *present = std::move(value);
    else Properties.emplace_back(name, std::move(value));
}

void LogEvent::SetIfAbsent(std::string_view name, Value value) {
    if (!Find(name)) Properties.emplace_back(name, std::move(value));
}

std::string LogEvent::Message() const {
    std::string message;
    Walk(
        Template, [&](std::string_view text) { message += text; },
        [&](std::string_view hole) {
            if (const Value* value = Find(MessageHole(hole).Name)) AppendTo(message, *value);
            else message.append("{").append(hole).append("}");
        });
    return message;
}

std::string LogEvent::ToLine(std::string_view lineTemplate) const {
    std::string line;
    Walk(
        lineTemplate, [&](std::string_view text) { line += text; },
        [&](std::string_view hole) {
            constexpr std::string_view timestamp = "Timestamp:";
            // The fixed names come before the properties, so a property called "NewLine" can't be
            // shown by its own hole. A hole that matches nothing adds nothing here, while Message
            // puts it back with its braces.
            if (hole == "Message:lj") line += Message();
            else if (hole == "Level:u3") line += levelTags[static_cast<std::size_t>(Level)];
            else if (hole == "NewLine") line += '\n';
            else if (hole == "Exception") line += Exception.empty() ? "" : Exception + '\n';
            else if (hole.starts_with(timestamp)) line += LocalTime(Timestamp).ToString(hole.substr(timestamp.size()));
            else if (hole == "Properties") {
                ValueMap others;
                for (const auto& [name, value] : Properties)
                    if (!Uses(Template, name) && !Uses(lineTemplate, name)) others[name] = value;
                line += ToJson(others);
            } else if (const Value* value = Find(hole)) {
                AppendTo(line, *value);
            }
        });
    return line;
}

void Log::Configure(LogConfiguration configuration) {
    auto logger = Complete(std::move(configuration));
    // Declared after `logger`, so the lock is released before the old configuration goes. Its
    // sinks may then be destroyed without holding up other threads, and a Send that still has a
    // copy keeps it alive.
    const std::lock_guard lock(InUse().Lock);
    InUse().Logger.swap(logger);
}

void Log::Send(LogLevel level, Cause error, Text text, std::initializer_list<Argument> arguments) noexcept {
    try {
        LogEvent event{std::chrono::system_clock::now(), level, std::string(text), FullText(error), {}};
        const Argument* next = arguments.begin();
        Walk(text, ignoreText, [&](std::string_view hole) {
            // Arguments go to holes by position. Holes beyond the last argument get no property,
            // and surplus arguments are never captured.
            if (next == arguments.end()) return;
            const MessageHole parsed(hole);
            // A name used twice keeps its last value: "{A} {A}" with 1 and 2 reads "2 2".
            event.Set(parsed.Name, (next++)->Captured(parsed.As));
        });
        // Copied under the lock and used outside it: LogContext::Enrich takes the same lock, which
        // isn't recursive, and a sink may log as well.
        const auto logger = [] {
            const std::lock_guard lock(InUse().Lock);
            return InUse().Logger;
        }();
        for (const LogEnricher& enrich : logger->Enrichers) enrich(event);
        for (const LogSink& write : logger->Sinks) write(event);
    } catch (...) { Console::Exception(std::current_exception()); }
}

LogContext::LogContext(std::string name, Value value) : _name(std::move(name)), _value(std::move(value)) {
    const std::lock_guard lock(InUse().Lock);
    // The list holds the bare address, so the object has to stay where it is until its destructor
    // takes the entry out.
    InUse().Contexts.push_back(this);
}

LogContext::~LogContext() {
    const std::lock_guard lock(InUse().Lock);
    std::erase(InUse().Contexts, this);
}

void LogContext::Enrich(LogEvent& event) {
    const std::lock_guard lock(InUse().Lock);
    // From newest to oldest. As SetIfAbsent keeps what is there, the innermost scope wins over
    // outer ones, and a value from the message itself wins over them all.
    for (auto context = InUse().Contexts.rbegin(); context != InUse().Contexts.rend(); ++context)
        event.SetIfAbsent((*context)->_name, (*context)->_value);
}

void EnrichWithThreadId(LogEvent& event) {
    static std::atomic<std::int32_t> threads = 0;
    // Initialized at a thread's first call, so numbers follow the order in which threads get here
    // and stay the same for the thread's life.
    thread_local const std::int32_t id = ++threads;
    event.SetIfAbsent("ThreadId", id);
}

}  // namespace platform
