// What the table set does with each of its tables. The build compiles this once for every line of data/tables.tsv, apart from the
// table set, which therefore knows no table's contents and stays quick to build.
#pragma once

#include <memory>

#include "config/core/battle_tables.hpp"

namespace Dorrik {

template <class T>
struct TableOperations {
    static std::shared_ptr<T> Load(TableBuffer& buffer);
    static BattleCopies<T> Split(const T* table);
    static void ResolveRef(T& table, const Tables& tables);
    // These run the hook of that name where the table has it. Of a battle table it is each copy that gets ready.
    static void CacheCfgInit(T& table);
    static void PostProviderReady(T& table);
    static void PostProviderReady(const BattleCopies<T>& copies);
};

}  // namespace Dorrik
