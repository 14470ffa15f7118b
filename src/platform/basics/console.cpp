/*
 * Passes each line to the current sink or, where that is empty, to a standard stream. Write and
 * Redirect share one lock, held until the line is out.
 */
#include "platform/basics/console.hpp"

#include <cstdio>
#include <mutex>
#include <string>
#include <utility>

#include "platform/basics/errors.hpp"

namespace platform {

namespace {

// Recursive: a sink may itself write a line.
std::recursive_mutex mutex;

Console::Sink& CurrentSink() {
    static Console::Sink sink;
    return sink;
}

}  // namespace

void Console::Exception(const std::exception& error, const Object* context) { Write(Kind::Exception, FullText(error), context); }
void Console::Exception(std::exception_ptr error, const Object* context) { Write(Kind::Exception, FullText(error), context); }

void Console::Write(Kind kind, std::string_view text, const Object* context) {
    const std::lock_guard lock(mutex);
    // Called through a copy, because a sink may call Redirect on the same thread and so replace
    // the stored function while it is still running.
    if (const Sink sink = CurrentSink()) return sink(kind, text, context);
    std::FILE* out = kind == Kind::Info ? stdout : stderr;
    // The line break joins the text first, so that both go out in one fwrite.
    const std::string line = std::string(text) + '\n';
    std::fwrite(line.data(), 1, line.size(), out);
    std::fflush(out);
}

Console::Sink Console::Redirect(Sink sink) {
    const std::lock_guard lock(mutex);
    return std::exchange(CurrentSink(), std::move(sink));
}

}  // namespace platform
