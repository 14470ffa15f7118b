/*
 * Reads arbitrary bytes as a bundle and compares where each path and content starts and ends with
 * the input's range, since they are views into it.
 */
#include <cstdlib>

#include "platform/basics/errors.hpp"
#include "platform/content/package_format.hpp"

// Whatever reads lies inside the bundle.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    try {
        for (const auto& [path, bytes] : platform::ReadBundle({data, size}))
            if (path.data() < data || path.data() + path.size() > data + size || bytes.data() < data ||
                bytes.data() + bytes.size() > data + size)
                std::abort();
    } catch (const platform::FormatError&) {}
    return 0;
}
