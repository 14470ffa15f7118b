// The console for the downloadable game logic: calls filtered by a bit mask, calls that always print, and calls for the editor.
// None of this is part of the structured log.
#pragma once

#include <cstdint>
#include <exception>
#include <string>
#include <string_view>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

class Debugger {
    using Console = platform::Console;
    using Kind = Console::Kind;
    using Object = platform::Object;
    using Value = platform::Value;

public:
    static constexpr std::int32_t LOGLEVEL_NONE = 0;
    static constexpr std::int32_t LOGLEVEL_LOG = 1;
    static constexpr std::int32_t LOGLEVEL_WARNING = 2;
    static constexpr std::int32_t LOGLEVEL_ERROR = 4;
    static constexpr std::int32_t LOGLEVEL_EXCEPTION = 8;
    static constexpr std::int32_t LOGLEVEL_ALL = 15;

    static void SetLogLevel(std::int32_t logLevel) { LogLevel = logLevel; }

    // A message of none is a NullReferenceError, a format that doesn't fit its arguments a FormatError; but a call that the mask
    // leaves out does nothing at all.
    template <class T>
    static void Log(const T& message) {
        if (LogLevel & LOGLEVEL_LOG) Split(Kind::Info, message);
    }
    template <class T>
    static void LogWarning(const T& message) {
        if (LogLevel & LOGLEVEL_WARNING) Split(Kind::Warning, message);
    }
    template <class T>
    static void LogError(const T& message) {
        if (LogLevel & LOGLEVEL_ERROR) Split(Kind::Error, message);
    }
    template <class... A>
    static void LogFormat(std::string_view format, const A&... args) {
        if (LogLevel & LOGLEVEL_LOG) Split(Kind::Info, Format(format, args...));
    }
    template <class... A>
    static void LogWarningFormat(std::string_view format, const A&... args) {
        if (LogLevel & LOGLEVEL_WARNING) Split(Kind::Warning, Format(format, args...));
    }
    template <class... A>
    static void LogErrorFormat(std::string_view format, const A&... args) {
        if (LogLevel & LOGLEVEL_ERROR) Split(Kind::Error, Format(format, args...));
    }
    static void LogException(const std::exception& exception) {
        if (LogLevel & LOGLEVEL_EXCEPTION) Console::Exception(exception);
    }

    // Whatever the mask says.
    static void LogForever(const Value& message) { Split(Kind::Info, message); }
    template <class... A>
    static void LogFormatForever(std::string_view format, const A&... args) {
        Split(Kind::Info, Format(format, args...));
    }

    // For the editor only; see the end of this file.
    static void EO_Log(const Value& msg, platform::Color color = {});
    static void EO_Log(const Value& msg, const Object* context) { Console::Info(msg.ToText(), context); }
    static void EO_LogWarning(const Value& msg, const Object* context = nullptr) { Console::Warning(msg.ToText(), context); }
    static void EO_LogError(const Value& msg, const Object* context = nullptr) { Console::Error(msg.ToText(), context); }
    template <class... A>
    static void EO_LogFormat(std::string_view format, const A&... args) {
        Console::Info(Format(format, args...));
    }
    template <class... A>
    static void EO_LogWarningFormat(std::string_view format, const A&... args) {
        Console::Warning(Format(format, args...));
    }
    template <class... A>
    static void EO_LogErrorFormat(std::string_view format, const A&... args) {
        Console::Error(Format(format, args...));
    }
    static void EO_LogException(const std::exception& e) { Console::Exception(e); }
    // Adds the text with the local time to a file of the data folder, "logDebug.txt" without a name.
    static void EO_LogToFile(std::string_view txt, std::string_view fileName = {});
    static void LeftOut() {}

private:
    template <class... A>
    static std::string Format(std::string_view format, const A&... args) {
        return platform::Format(format, std::initializer_list<Value>{args...});
    }
    // The console of Android cuts long lines, so they go there in pieces.
    static void Split(Kind kind, const Value& message);

    static inline std::int32_t LogLevel = LOGLEVEL_ERROR;
};

}  // namespace Dorrik

// Code compiled for the editor defines one of these. Elsewhere the calls vanish with their arguments.
#if !defined(EDITOR_BUILD) && !defined(EDITOR_ONLY)
#define EO_Log(...) LeftOut()
#define EO_LogWarning(...) LeftOut()
#define EO_LogError(...) LeftOut()
#define EO_LogFormat(...) LeftOut()
#define EO_LogWarningFormat(...) LeftOut()
#define EO_LogErrorFormat(...) LeftOut()
#define EO_LogException(...) LeftOut()
#define EO_LogToFile(...) LeftOut()
#endif
