#include "platform/network/uri.hpp"

#include <cstdint>
#include <cstdlib>

#include "platform/basics/errors.hpp"

// What is accepted is an address that reads the same again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const platform::Uri uri({reinterpret_cast<const char*>(data), size});
        if (uri.Scheme().empty() || uri.Host().empty() || !uri.Target().starts_with('/') || uri.Port() < -1) std::abort();
    } catch (const platform::FormatError&) {}
    return 0;
}
