// The table set: every configuration table of the chosen groups, loaded, linked to each other and handed out under its class
// name. Which tables there are, and in which orders they are treated, stands in data/tables.tsv.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/TableGroup.hpp"
#include "table_lists.hpp"

namespace Dorrik {

class AppCfg;
class AudioConfigData;
class GameAnalysisCfgData;
class IPlayerRandomAliasCfgData;
class ISquadNameCfgData;
class IVirtualPlayerNameCfgData;

constexpr TableGroup operator|(TableGroup one, TableGroup other) {
    return static_cast<TableGroup>(static_cast<std::int32_t>(one) | static_cast<std::int32_t>(other));
}

[[noreturn]] void FailNotLoaded(std::string_view table);
[[noreturn]] void FailMissingRow(std::string_view row);

// A table of the set, or none where its groups don't have it. Reaching through none is an error.
template <class T>
class TablePointer {
public:
    TablePointer() = default;
    TablePointer(std::shared_ptr<T> table) : _table(table.get()), _owner(std::move(table)) {}
    // As one of the interfaces that the table has.
    template <class Table>
        requires(std::is_base_of_v<T, Table>)
    TablePointer(const TablePointer<Table>& table) : _table(table._table), _owner(table._owner) {}

    explicit operator bool() const { return _table != nullptr; }
    T* Get() const { return _table; }
    T& operator*() const {
        if (!_table) FailNotLoaded(platform::TypeName<T>());
        return *_table;
    }
    T* operator->() const { return &**this; }

private:
    template <class>
    friend class TablePointer;

    T* _table = nullptr;
    std::shared_ptr<void> _owner;  // of no type, which saves 180 kinds of shared pointers in each source
};

// How rows find those of other tables that they name, in their `PostResolve`: Effect_Ref = FindRow(tables.EffectCfgData, Effect).
// Null where there is no such row or no such table.
template <class T>
typename T::RowType* FindRow(const TablePointer<T>& table, const typename T::KeyType& key) {
    return table ? table->GetOrDefault(key) : nullptr;
}
// One for each key, null among them.
template <class T>
std::vector<typename T::RowType*> FindRows(const TablePointer<T>& table, const std::vector<typename T::KeyType>& keys) {
    std::vector<typename T::RowType*> rows;
    for (const auto& key : keys) rows.push_back(FindRow(table, key));
    return rows;
}
// Whoever can't do without such a row reaches it through this: NeedRow(Effect_Ref).EfxValue. A KeyNotFoundError for null.
template <class R>
R& NeedRow(R* row) {
    if (!row) FailMissingRow(platform::TypeName<R>());
    return *row;
}

class Tables {
public:
    // Gives the blob for a table's class name in lower case. It is asked once for each table.
    using BlobLoader = std::function<std::optional<TableBuffer>(const std::string& key)>;
    // Gives the text of a text configuration.
    using TextLoader = std::function<std::optional<std::string>(const std::string& fileName)>;

    Tables(const BlobLoader& loader, TableGroup tableGroup);
    Tables(const BlobLoader& loader, const TextLoader& textLoader, TableGroup tableGroup,
           std::optional<std::string> serverRegion);
    Tables(const Tables&) = delete;
    Tables& operator=(const Tables&) = delete;

    // TablePointer<ResDropCfgData> ResDropCfgData, and so on.
#define TABLE(name) TablePointer<::Dorrik::name> name;
    ALL_TABLES(TABLE)
#undef TABLE

    // ResDropCfgDataDic has a copy of ResDropCfgData for each battle, and so on.
#define COPIES(name) BattleCopies<::Dorrik::name> name##Dic;
    BATTLE_TABLES(COPIES)
#undef COPIES

    // Only a set that was made with a text loader has these.
    TablePointer<::Dorrik::AppCfg> AppCfg;
    TablePointer<::Dorrik::AudioConfigData> AudioConfigData;
    TablePointer<::Dorrik::GameAnalysisCfgData> GameAnalysisCfgData;

    // Everywhere but in the region "Global".
    bool IsChinaVersion() const;
    // In the edition for that region.
    TablePointer<::Dorrik::IVirtualPlayerNameCfgData> IVirtualPlayerNameCfgData() const;
    TablePointer<::Dorrik::ISquadNameCfgData> ISquadNameCfgData() const;
    // In the edition for the channel of this installation, whatever the region.
    TablePointer<::Dorrik::IPlayerRandomAliasCfgData> IPlayerRandomAliasCfgData() const;
    void RefreshServerRegion(std::optional<std::string> serverRegion) { _serverRegion = std::move(serverRegion); }

    // The passes that link loaded tables. The constructors run the first two; the provider runs the last, whose hooks read other
    // tables through it.
    void PostInit();
    void ResolveRef();
    void PostProviderReady();

protected:
    // Without tables, for a set that is put together by hand.
    Tables() = default;

private:
    void PostResolve();

    std::optional<std::string> _serverRegion;
};

}  // namespace Dorrik
