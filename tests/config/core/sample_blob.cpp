/*
 * Builds a blob with a single row for a table found by its name, then loads the whole set from
 * such blobs and checks that the tables find their rows. SampleBlob picks the row type through
 * ALL_TABLES, and BlobWithRow makes the row, fills it and writes it. Fill has to run before
 * Complete, which overrides the general values where a row's own rules ask for more.
 */
#include "config/core/sample_blob.hpp"

#include <gtest/gtest.h>

#include "all_tables.hpp"
#include "config/core/tables.hpp"
#include "platform/basics/letter_case.hpp"
#include "support/table_blob.hpp"

namespace Dorrik {

namespace {

// What a row must have to load: times that can be read, and something in every list of records.
template <class T>
void Fill(T&) {}
void Fill(DkDateTime& time) { time.DateTimeString = "2024-05-01T10:00:00"; }
// Declared ahead for the list overload below. Without it that overload would see just the empty
// Fill, and records in lists would stay blank.
template <platform::Described T>
void Fill(T& record);
template <platform::Described T>
void Fill(std::vector<T>& list) {
    Fill(list.emplace_back());
}
template <platform::Described T>
void Fill(T& record) {
    T::Members(record, []<class M>(std::string_view, M&& member, auto...) {
        if constexpr (!platform::ComputedMember<M>) Fill(member);
    });
}

// A row whose rules ask for more gets a function of its own here.
template <class R>
void Complete(R&) {}
void Complete(RepositoryCfgItem& row) { row.Id = "accelTime"; }
void Complete(IAPProductCfgItem& row) { row.Sku = {{"default", ""}}; }
void Complete(StoreGiveCfgItem& row) { row.ResId = "IAP_1"; }

template <class R>
std::string BlobWithRow() {
    R row;
    Fill(row);
    Complete(row);
    return TableBlob(row);
}

template <class R, auto Key>
bool FindsItsRow(const MapTable<R, Key>& table) {
    // Compares pointers, so an equal copy of the row would not pass.
    return table.GetOrDefault(table.DataList().at(0)->*Key) == table.DataList()[0];
}
template <class R>
bool FindsItsRow(const IdTable<R>& table) {
    return table.GetById(table.DataList().at(0)->Id) == table.DataList()[0];
}
template <class R, auto... Keys>
bool FindsItsRow(const UnionTable<R, Keys...>& table) {
    // The pack gives one argument per key, in the order the table names them.
    return table.Get(table.DataList().at(0)->*Keys...) == table.DataList()[0];
}
template <class R>
bool FindsItsRow(const ListTable<R>& table) {
    return table.DataList().size() == 1;
}
template <class R>
bool FindsItsRow(const OneTable<R>&) {
    return true;
}

}  // namespace

std::string SampleBlob(const std::string& key) {
#define SAMPLE(table) \
    if (platform::EqualIgnoringCase(key, #table)) return BlobWithRow<table::RowType>();
    ALL_TABLES(SAMPLE)
#undef SAMPLE
    ADD_FAILURE() << "There is no table " << key << ".";
    return "";
}

TEST(EveryTable, FindsItsRow) {
    // Asks for all three groups, as a table outside the chosen groups stays unset and could not be
    // dereferenced below.
    const Tables tables(
        [](const std::string& key) {
            const auto blob = std::make_shared<std::string>(SampleBlob(key));
            return TableBuffer(*blob, blob);
        },
        TableGroup::Client | TableGroup::DataServer | TableGroup::BattleServer);
#define FINDS(table) EXPECT_TRUE(FindsItsRow(*tables.table)) << #table;
    ALL_TABLES(FINDS)
#undef FINDS
}

}  // namespace Dorrik
