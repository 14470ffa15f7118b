/*
 * Loads arbitrary bytes as a table whose rows mix numbers, lists, a map and an optional member,
 * then checks what was loaded in two ways. Written, read and written again, it must give the same
 * bytes. Split by battle, the copies together must have as many rows as the table.
 */
#include <cstdlib>

#include "config/core/table_operations_impl.hpp"
#include "config/core/task_items.hpp"
#include "support/table_blob.hpp"

namespace {

using namespace Dorrik;

struct Everything : BattleRow<Everything> {
    std::int32_t BattleId{};
    std::int32_t Id{};
    std::int64_t Number{};
    float Share{};
    bool Flag{};
    std::vector<ActivityCfgItem> Activities;
    platform::OrderedMap<std::string, std::vector<std::string>> Groups;
    std::optional<ResAmount> Price;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("id", self.Id), v("number", self.Number), v("share", self.Share), v("flag", self.Flag);
        v("activities", self.Activities), v("groups", self.Groups), v("price", self.Price);
    }
};

struct Table : BattleTable<Everything, &Everything::Id> {};

std::string Written(const Table& table) {
    // The number of rows goes first, as 32 bits, and then the rows in the order of DataList.
    BlobWriter blob;
    blob.Put(static_cast<std::int32_t>(table.DataList().size()));
    for (const Everything* row : table.DataList()) blob.Put(*row);
    return blob.Bytes;
}

std::shared_ptr<Table> Read(std::string_view bytes) {
    TableBuffer buffer(bytes);
    return TableOperations<Table>::Load(buffer);
}

}  // namespace

// Whatever reads must write and read again as the same bytes, and lie in the copies of its battles.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    std::shared_ptr<Table> table;
    try {
        table = Read({data, size});
    } catch (const platform::Exception&) { return 0; }
    const std::string written = Written(*table);
    // The comparison is with the first writing, not with the input. This Read is outside the try,
    // so refusing bytes that were just written fails the run.
    if (Written(*Read(written)) != written) std::abort();
    std::size_t rows = 0;
    for (const auto& [battleId, copy] : TableOperations<Table>::Split(table.get())) rows += copy->DataList().size();
    if (rows != table->DataList().size()) std::abort();
    return 0;
}
