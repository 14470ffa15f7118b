// The plain console: lines of four kinds, each with the object it is about where there is one.
// The structured log has a sink that writes here too.
#pragma once

#include <exception>
#include <functional>
#include <string_view>

#include "platform/basics/object.hpp"

namespace platform {

class Console {
public:
    enum class Kind { Info, Warning, Error, Exception };
    using Sink = std::function<void(Kind kind, std::string_view text, const Object* context)>;

    static void Info(std::string_view text, const Object* context = nullptr) { Write(Kind::Info, text, context); }
    static void Warning(std::string_view text, const Object* context = nullptr) { Write(Kind::Warning, text, context); }
    static void Error(std::string_view text, const Object* context = nullptr) { Write(Kind::Error, text, context); }
    static void Exception(const std::exception& error, const Object* context = nullptr);
    static void Exception(std::exception_ptr error, const Object* context = nullptr);

    // Any thread may write; lines never mix.
    static void Write(Kind kind, std::string_view text, const Object* context = nullptr);

    // Replaces where lines go and returns what was there; an empty sink is the standard one: information on the standard
    // output, the rest on the standard error.
    static Sink Redirect(Sink sink);
};

}  // namespace platform
