#include <algorithm>
#include <functional>

#include "all_tables.hpp"
#include "config/core/cfg_provider.hpp"
#include "config/core/sample_blob.hpp"
#include "config/core/table_operations.hpp"
#include "config/core/tables.hpp"

using namespace Dorrik;

namespace {

struct OneOf : Tables {};

template <class T>
void Run(TablePointer<T> Tables::*place, std::string_view blob) {
    OneOf set;
    try {
        TableBuffer buffer(blob);
        set.*place = TableOperations<T>::Load(buffer);
        T& table = *(set.*place);
        TableOperations<T>::Split(&table);
        TableOperations<T>::ResolveRef(table, set);
        TableOperations<T>::CacheCfgInit(table);
        TableOperations<T>::PostProviderReady(table);
    } catch (const platform::Exception&) {}
}

}  // namespace

// Each table of the game takes its rows in or refuses them. The first byte chooses the table, the rest changes the bytes of a row
// that is in order, and what goes beyond these follows them.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    if (size == 0) return 0;
    int left = static_cast<unsigned char>(*data);
#define RUN(table)                                                          \
    if (left-- == 0) {                                                      \
        static const std::string sample = SampleBlob(#table);               \
        std::string blob(data + 1, size - 1);                               \
        blob.resize(std::max(blob.size(), sample.size()));                  \
        std::ranges::transform(sample, blob, blob.begin(), std::bit_xor()); \
        Run(&Tables::table, blob);                                          \
    }
    ALL_TABLES(RUN)
#undef RUN
    return 0;
}
