#include "platform/data/json.hpp"

#include <cstdlib>

// Whatever parses must write as a text that parses to the same value.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    platform::Value parsed;
    try {
        parsed = platform::ParseJson({data, size});
    } catch (const platform::JsonError&) { return 0; }
    if (platform::ParseJson(platform::ToJson(parsed)) != parsed) std::abort();
    const std::string exact = platform::ToJson(platform::ParseJson({data, size}, platform::JsonFractions::Exact));
    if (platform::ToJson(platform::ParseJson(exact, platform::JsonFractions::Exact)) != exact) std::abort();
    return 0;
}
