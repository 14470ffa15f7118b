/*
 * Reads a named file through one of two replaceable callbacks, one for text and one for bytes, and
 * refuses to read while the callback is unset.
 */
#include "config/core/cfg_data_collection.hpp"

#include "platform/basics/errors.hpp"

namespace Dorrik {

namespace {

std::optional<std::string> ReadFrom(const auto& source, const std::string& fileName) {
    // Calling an empty std::function would throw bad_function_call, which names no file.
    if (!source) throw platform::NullReferenceError("There is no source yet to read '" + fileName + "' from.");
    return source(fileName);
}

}  // namespace

std::optional<std::string> CfgDataCollection::ReadFileContent(const std::string& fileName) {
    return ReadFrom(CfgContentProvider, fileName);
}

std::optional<std::string> CfgDataCollection::ReadFileBytesContent(const std::string& fileName) {
    return ReadFrom(CfgBytesContentProvider, fileName);
}

}  // namespace Dorrik
