// Errors by kind. Each remembers where it was made; the call stack is resolved only when FullText writes it.
#pragma once

#include <array>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace platform {

class Value;

class Exception : public std::exception {
public:
    // Without a message the error says its own type.
    explicit Exception(std::optional<std::string> message = std::nullopt);

    const char* what() const noexcept override;
    std::string Message() const { return what(); }
    // The functions that led here, one a line, innermost first.
    std::string StackTrace() const;

private:
    std::optional<std::string> _message;
    mutable std::string _typeText;
    std::array<const void*, 32> _frames{};
};

// What a log shows of an error: its type, its message, and its call stack where it has one.
std::string FullText(const std::exception& error);
std::string FullText(std::exception_ptr error);

#define PLATFORM_ERROR(name, base) \
    class name : public base {     \
    public:                        \
        using base::base;          \
    }

PLATFORM_ERROR(OverflowError, Exception);
PLATFORM_ERROR(KeyNotFoundError, Exception);
PLATFORM_ERROR(IndexOutOfRangeError, Exception);
PLATFORM_ERROR(NullReferenceError, Exception);
PLATFORM_ERROR(InvalidOperationError, Exception);
PLATFORM_ERROR(InvalidCastError, Exception);
PLATFORM_ERROR(FormatError, Exception);
PLATFORM_ERROR(NotImplementedError, Exception);
PLATFORM_ERROR(NotSupportedError, Exception);
PLATFORM_ERROR(TimedOutError, Exception);
PLATFORM_ERROR(CancelledError, Exception);
PLATFORM_ERROR(NotConnectedError, Exception);  // a call over a socket that has no connection
PLATFORM_ERROR(FileError, Exception);
PLATFORM_ERROR(JsonError, Exception);
PLATFORM_ERROR(JavaError, Exception);    // a Java exception, or no Java on this device
PLATFORM_ERROR(RecordError, Exception);  // bytes that are no record of the expected type

#undef PLATFORM_ERROR

// What went wrong in several things that were done together.
class AggregateError : public Exception {
public:
    explicit AggregateError(std::vector<std::exception_ptr> inner) : _inner(std::move(inner)) {}
    const std::vector<std::exception_ptr>& Inner() const { return _inner; }

private:
    std::vector<std::exception_ptr> _inner;
};

class ArgumentError : public Exception {
public:
    explicit ArgumentError(std::string message, std::string parameter = {});
    const std::string& Parameter() const { return _parameter; }

private:
    std::string _parameter;
};

class ArgumentNullError : public ArgumentError {
public:
    explicit ArgumentNullError(std::string parameter);
};

class DuplicateKeyError : public ArgumentError {
public:
    explicit DuplicateKeyError(std::string_view key);
};

class ArgumentOutOfRangeError : public ArgumentError {
public:
    explicit ArgumentOutOfRangeError(std::string parameter);
    ArgumentOutOfRangeError(std::string parameter, const Value& actual);
    // None when the error was raised without it.
    const Value& ActualValue() const { return *_actual; }

private:
    std::shared_ptr<const Value> _actual;
};

}  // namespace platform
