/*
 * Builds the table set in passes whose order matters. The constructor loads the tables of the
 * chosen groups, splits the battle tables into copies, links rows across tables and then runs the
 * cache hooks, which therefore find the links set. PostProviderReady is left to the caller. Tables
 * outside the groups stay null, so the later passes test each pointer first.
 */
#include "config/core/tables.hpp"

#include "config/core/app_cfg.hpp"
#include "config/core/audio_config_data.hpp"
#include "config/core/game_analysis_cfg_data.hpp"
#include "config/core/name_tables.hpp"
#include "config/core/table_operations.hpp"
#include "core/device/build_identity.hpp"

namespace Dorrik {

namespace {

template <class T>
void Load(TablePointer<T>& table, std::string_view name, const Tables::BlobLoader& loader) {
    // Blobs go by lower-case names: ResDropCfgData is asked for as "resdropcfgdata". Only A to Z
    // change, whatever the locale.
    std::string key(name);
    for (char& letter : key) letter = letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter | 0x20) : letter;
    std::optional<TableBuffer> buffer = loader(key);
    if (!buffer) throw platform::NullReferenceError("There is no blob '" + key + "'.");
    table = TableOperations<T>::Load(*buffer);
}

template <class T>
void Load(TablePointer<T>& configuration, const Tables::TextLoader& loader) {
    const auto made = std::make_shared<T>();
    configuration = made;
    made->LoadConfig(loader(*made->ConfigFileName()));
}

// One common bit is enough, so a combined value such as Client | DataServer takes in the lists of
// both.
bool Has(TableGroup groups, TableGroup group) {
    return (static_cast<std::int32_t>(groups) & static_cast<std::int32_t>(group)) != 0;
}

}  // namespace

void FailNotLoaded(std::string_view table) {
    throw platform::NullReferenceError("The table set has no " + std::string(platform::SimpleName(table)) + ".");
}

void FailMissingRow(std::string_view row) {
    throw platform::KeyNotFoundError("There is no such " + std::string(platform::SimpleName(row)) + ".");
}

Tables::Tables(const BlobLoader& loader, TableGroup tableGroup) {
#define LOAD(name) Load(name, #name, loader);
// A table may already be there from an earlier list; loading it again would ask for its blob twice
// and replace the first table.
#define LOAD_IF_MISSING(name) \
    if (!name) Load(name, #name, loader);
    COMMON_TABLES(LOAD)
    if (Has(tableGroup, TableGroup::Client)) { CLIENT_TABLES(LOAD) }
    if (Has(tableGroup, TableGroup::DataServer)) { DATA_SERVER_TABLES(LOAD_IF_MISSING) }
    if (Has(tableGroup, TableGroup::BattleServer)) { BATTLE_SERVER_TABLES(LOAD_IF_MISSING) }
#undef LOAD
#undef LOAD_IF_MISSING
    PostInit();
    ResolveRef();
}

Tables::Tables(const BlobLoader& loader, const TextLoader& textLoader, TableGroup tableGroup,
               std::optional<std::string> serverRegion)
    : Tables(loader, tableGroup) {
    // The delegated constructor has already run its passes: hooks called there find no text
    // configurations and a region not yet set.
    _serverRegion = std::move(serverRegion);
    Load(AppCfg, textLoader);
    Load(AudioConfigData, textLoader);
    Load(GameAnalysisCfgData, textLoader);
}

// An unset region differs from "Global" as well, so it counts as China.
bool Tables::IsChinaVersion() const { return _serverRegion != "Global"; }

TablePointer<IVirtualPlayerNameCfgData> Tables::IVirtualPlayerNameCfgData() const {
    if (IsChinaVersion()) return ChinaVirtualPlayerNameCfgData;
    return GlobalVirtualPlayerNameCfgData;
}

TablePointer<ISquadNameCfgData> Tables::ISquadNameCfgData() const {
    if (IsChinaVersion()) return ChinaSquadNameCfgData;
    return GlobalSquadNameCfgData;
}

TablePointer<IPlayerRandomAliasCfgData> Tables::IPlayerRandomAliasCfgData() const {
    if (GameConfigExtensions::IsChinaVersion()) return PlayerRandomAliasCnCfgData;
    return PlayerRandomAliasGlobalCfgData;
}

void Tables::PostInit() {
#define SPLIT(name) name##Dic = TableOperations<::Dorrik::name>::Split(name.Get());
    BATTLE_TABLES(SPLIT)
#undef SPLIT
}

// Cache hooks wait until the whole loop is done, since a row may link to a table that comes later
// in the list.
void Tables::ResolveRef() {
#define RESOLVE(name) \
    if (name) TableOperations<::Dorrik::name>::ResolveRef(*name, *this);
    ALL_TABLES(RESOLVE)
#undef RESOLVE
    PostResolve();
}

void Tables::PostResolve() {
#define CACHE(name) \
    if (name) TableOperations<::Dorrik::name>::CacheCfgInit(*name);
    ALL_TABLES(CACHE)
#undef CACHE
}

void Tables::PostProviderReady() {
// For battle tables the hook runs on the copies alone; the second loop passes over their whole
// tables, because TableOperations leaves those out.
#define READY_COPIES(name) TableOperations<::Dorrik::name>::PostProviderReady(name##Dic);
    BATTLE_TABLES(READY_COPIES)
#undef READY_COPIES
#define READY(name) \
    if (name) TableOperations<::Dorrik::name>::PostProviderReady(*name);
    ALL_TABLES(READY)
#undef READY
}

}  // namespace Dorrik
