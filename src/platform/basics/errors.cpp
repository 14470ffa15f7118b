/*
 * Builds the texts of errors in two stages. The Exception constructor only stores the addresses on
 * the stack; StackTrace later looks up a name for each and falls back on PlaceInFile. FullText
 * joins that trace to the type and the message, and TypeName supplies the type both there and in
 * what().
 */
#include "platform/basics/errors.hpp"

#include <cxxabi.h>
#include <dlfcn.h>
#include <fmt/format.h>

#include <boost/stacktrace.hpp>
#include <filesystem>

#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace platform {

namespace {

// For a function whose name isn't exported: the file, and the place in it that a symboliser wants. The file of a code module is a
// link, which says the module's name.
std::string PlaceInFile(const void* address) {
    Dl_info file;
    // An address that lies in no loaded file is written as the bare number.
    if (!dladdr(address, &file)) return fmt::format("{}", address);
    std::error_code isNoLink;
    const auto target = std::filesystem::read_symlink(file.dli_fname, isNoLink);
    const std::filesystem::path path = isNoLink ? file.dli_fname : target;
    const auto offset = static_cast<const char*>(address) - static_cast<const char*>(file.dli_fbase);
    return fmt::format("{}+{:#x}", path.filename().string(), offset);
}

}  // namespace

// The demangler allocates with malloc, hence std::free. If it fails it returns null, and the
// mangled name stands in. "platform::FormatError" becomes "platform.FormatError".
std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> demangled{abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                           std::free};
    std::string name = demangled ? demangled.get() : type.name();
    for (std::size_t at = 0; (at = name.find("::", at)) != std::string::npos;) name.replace(at, 2, ".");
    return name;
}

// With a frame of its own on every build: the one that the stack leaves out.
[[gnu::noinline, clang::disable_tail_calls]] Exception::Exception(std::optional<std::string> message)
    : _message(std::move(message)) {
    // The size is in bytes, not in entries.
    boost::stacktrace::safe_dump_to(1, _frames.data(), sizeof(_frames));
}

// The type text can't be made in the constructor, where typeid would still say Exception and not
// the derived class. It is kept in the object because the caller gets a bare pointer.
const char* Exception::what() const noexcept {
    if (_message) return _message->c_str();
    if (_typeText.empty()) _typeText = TypeName(typeid(*this)) + " was raised.";
    return _typeText.c_str();
}

std::string Exception::StackTrace() const {
    std::string text;
    for (const void* address : _frames) {
        // The array starts zeroed, so the first null ends a stack shorter than the array.
        if (!address) break;
        const std::string name = boost::stacktrace::frame(address).name();
        text += fmt::format("   at {}\n", name.empty() ? PlaceInFile(address) : name);
    }
    if (!text.empty()) text.pop_back();
    return text;
}

std::string FullText(const std::exception& error) {
    std::string text = fmt::format("{}: {}", TypeName(typeid(error)), error.what());
    if (auto* own = dynamic_cast<const Exception*>(&error)) text += "\n" + own->StackTrace();
    return text;
}

std::string FullText(std::exception_ptr error) {
    // Rethrowing needs a non-null pointer, so null gives an empty text here.
    if (!error) return {};
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) { return FullText(known); } catch (...) {
        return "An error of an unknown type.";
    }
}

// The base is built before the member, so the parameter is still whole when the message is
// formatted and is moved only afterwards.
ArgumentError::ArgumentError(std::string message, std::string parameter)
    : Exception(parameter.empty() ? std::move(message) : fmt::format("{} (Parameter '{}')", message, parameter)),
      _parameter(std::move(parameter)) {}

ArgumentNullError::ArgumentNullError(std::string parameter) : ArgumentError("The value cannot be null.", std::move(parameter)) {}

DuplicateKeyError::DuplicateKeyError(std::string_view key) : ArgumentError(fmt::format("The key '{}' is there already.", key)) {}

// Stores an empty Value rather than a null pointer, because ActualValue dereferences it unchecked.
ArgumentOutOfRangeError::ArgumentOutOfRangeError(std::string parameter)
    : ArgumentError("The value is out of range.", std::move(parameter)), _actual(std::make_shared<Value>()) {}

ArgumentOutOfRangeError::ArgumentOutOfRangeError(std::string parameter, const Value& actual)
    : ArgumentError(fmt::format("The value {} is out of range.", actual.ToText()), std::move(parameter)),
      _actual(std::make_shared<Value>(actual)) {}

}  // namespace platform
