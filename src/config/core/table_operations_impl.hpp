// The bodies of TableOperations. Only the sources that the build writes for the tables need them, and tests with tables of
// their own.
#pragma once

#include "config/core/table_operations.hpp"

namespace Dorrik {

namespace detail {

template <class Owner, class... Arguments>
std::type_identity<Owner> OwnerOf(void (Owner::*)(Arguments...));

// A single-row table sees the hooks of its row too, but those have run with the row.
template <class T, auto Hook>
inline constexpr bool isOwnHook = !std::is_base_of_v<typename decltype(OwnerOf(Hook))::type, typename T::RowType>;

}  // namespace detail

template <class T>
std::shared_ptr<T> TableOperations<T>::Load(TableBuffer& buffer) {
    auto table = std::make_shared<T>();
    table->ReadRows(buffer);
    if constexpr (detail::HasPostInit<T>)
        if constexpr (detail::isOwnHook<T, &T::PostInit>) table->PostInit();
    return table;
}

template <class T>
BattleCopies<T> TableOperations<T>::Split(const T* table) {
    if constexpr (std::is_base_of_v<BattleBaseCfgData, T>) return BattleBaseCfgData::Export(table);
    else return {};
}

template <class T>
void TableOperations<T>::ResolveRef(T& table, const Tables& tables) {
    if constexpr (requires { table.DataList(); }) {
        for (auto* row : table.DataList()) row->ResolveRef(tables);
    } else {
        table.ResolveRef(tables);
    }
    if constexpr (detail::HasPostResolve<T>)
        if constexpr (detail::isOwnHook<T, &T::PostResolve>) table.PostResolve(tables);
}

template <class T>
void TableOperations<T>::CacheCfgInit(T& table) {
    if constexpr (detail::HasCacheCfgInit<T>) table.CacheCfgInit();
}

template <class T>
void TableOperations<T>::PostProviderReady(T& table) {
    if constexpr (detail::HasPostProviderReady<T> && !std::is_base_of_v<BattleBaseCfgData, T>) table.PostProviderReady();
}

template <class T>
void TableOperations<T>::PostProviderReady(const BattleCopies<T>& copies) {
    if constexpr (detail::HasPostProviderReady<T>)
        for (const auto& [battleId, copy] : copies) copy->PostProviderReady();
}

}  // namespace Dorrik
