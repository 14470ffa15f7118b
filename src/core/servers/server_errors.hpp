// What a game server says when it refuses a request, and the exceptions that carry it through the client.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "enums/ErrorSource.hpp"
#include "enums/LogicErrorCode.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// The message by language key, in the server's order. A record and the exceptions made from it share one map.
using I18NMessages = std::shared_ptr<platform::OrderedMap<std::string, std::string>>;
using Text = std::optional<std::string>;

class DkException : public platform::Exception {
public:
    explicit DkException(Text message) : Exception(std::move(message)) {}
    explicit DkException(std::int32_t code, Text message = {}) : Exception(std::move(message)), _code(code) {}
    DkException(std::int32_t code, Text message, std::int32_t errorSource, Text innerStackTrace, I18NMessages i18NMessage)
        : Exception(std::move(message)),
          _code(code),
          _errorSource(static_cast<::Dorrik::ErrorSource>(errorSource)),
          _innerStackTrace(std::move(innerStackTrace)),
          _i18NMessage(std::move(i18NMessage)) {}
    DkException(std::int32_t code, I18NMessages i18NMessage, Text message = {})
        : Exception(std::move(message)), _code(code), _i18NMessage(std::move(i18NMessage)) {}

    std::int32_t Code() const { return _code; }
    ::Dorrik::ErrorSource ErrorSource() const { return _errorSource; }
    const I18NMessages& I18NMessage() const { return _i18NMessage; }
    // The call stack of the failure on the server.
    const Text& InnerStackTrace() const { return _innerStackTrace; }

    // The text to show the player: in the language, else the first there is; none where the server sent an empty list.
    Text GetHumanReadableMessage(std::string_view language) const;

    std::string ToJson() const;
    // None for a text that is no JSON object. A missing code or origin is a JsonError.
    static std::optional<DkException> FromJson(std::string_view json);

protected:
    void SetErrorSource(::Dorrik::ErrorSource source) { _errorSource = source; }

private:
    std::int32_t _code = 0;
    ::Dorrik::ErrorSource _errorSource{};
    Text _innerStackTrace;
    I18NMessages _i18NMessage;
};

// `MethodName` is the remote method whose call failed.
class DkRpcException : public DkException {
public:
    template <class... A>
    explicit DkRpcException(Text methodName, A&&... arguments)
        : DkException(std::forward<A>(arguments)...), _methodName(std::move(methodName)) {}
    const Text& MethodName() const { return _methodName; }

private:
    Text _methodName;
};

// A failure of the game's rules. Without a message it says the code's display text.
class LogicException : public DkException {
public:
    explicit LogicException(LogicErrorCode errorCode, Text message = {})
        : LogicException(errorCode, std::move(message), {}, {}) {}
    LogicException(LogicErrorCode errorCode, Text message, Text innerStackTrace, I18NMessages i18NMessage);
    LogicErrorCode ErrorCode() const { return _errorCode; }

private:
    LogicErrorCode _errorCode;
};

class LogicRpcException : public LogicException {
public:
    Text MethodName;

    template <class... A>
    explicit LogicRpcException(Text methodName, LogicErrorCode errorCode, A&&... arguments)
        : LogicException(errorCode, std::forward<A>(arguments)...), MethodName(std::move(methodName)) {}
};

// The error record as servers send it.
struct Error {
    std::int32_t Code{};
    ::Dorrik::ErrorSource ErrorSource{};
    Text ErrorMsg;
    Text StackTrace;
    I18NMessages I18NMsg;

    operator DkException() const {
        return DkException(Code, ErrorMsg, static_cast<std::int32_t>(ErrorSource), StackTrace, I18NMsg);
    }

    static void Members(auto& self, auto&& v) {
        v("Code", self.Code), v("ErrorSource", self.ErrorSource), v("ErrorMsg", self.ErrorMsg);
        v("StackTrace", self.StackTrace), v("I18NMsg", self.I18NMsg);
    }
};

}  // namespace Dorrik
