// Where all code finds the installed table set, and the downloaded logic each table of it.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "config/core/tables.hpp"

namespace Dorrik {

class OfficerMiscCfgData;

class CfgProvider {
public:
    // Null before the first InitTables.
    static const ::Dorrik::Tables* Tables() { return _installed; }
    // The same for rules that can't do without: an InvalidOperationError when there is none.
    static const ::Dorrik::Tables& Installed() {
        if (!_installed) FailNotInstalled();
        return *_installed;
    }

    // Installs a set and lets its tables get ready. The set stays when that fails. Earlier sets are kept in memory, since rows
    // may hold on to rows they once found.
    static void InitTables(std::shared_ptr<::Dorrik::Tables> tables);
    // Changes the region of the installed set, if there is one.
    static void RefreshServerRegion(std::optional<std::string> serverRegion);

    // GetRandomResProbCfgData() and so on: null for a table that the set doesn't have.
#define GETTER(name) \
    static ::Dorrik::name* Get##name() { return Installed().name.Get(); }
    TABLES_WITH_GETTER(GETTER)
    GETTER(AppCfg)
    GETTER(AudioConfigData)
    GETTER(GameAnalysisCfgData)
#undef GETTER

    // In the right edition, see Tables.
    static IVirtualPlayerNameCfgData* GetVirtualPlayerNameCfgData() { return Installed().IVirtualPlayerNameCfgData().Get(); }
    static ISquadNameCfgData* GetSquadNameCfgData() { return Installed().ISquadNameCfgData().Get(); }
    static IPlayerRandomAliasCfgData* GetPlayerRandomAliasCfgData() { return Installed().IPlayerRandomAliasCfgData().Get(); }

    // GetResDropCfgData(battleId) and so on: null for a battle without rows.
#define GETTER(name) \
    static ::Dorrik::name* Get##name(std::int32_t battleId) { return Find(Installed().name##Dic, battleId); }
    BATTLE_TABLES_WITH_GETTER(GETTER)
#undef GETTER
    // A new empty table for a battle without lines.
    static std::shared_ptr<TransportLineData> GetTransportLineData(std::int32_t battleId);
    // The stages of the first battle for one without any; an InvalidOperationError where no battle has stages.
    static AiPlayerStageCfgData* GetAiPlayerStageCfgData(std::int32_t battleId);

    // Always the same one. It is there before any set is.
    static ::Dorrik::OfficerMiscCfgData* GetOfficerMiscCfgData();

private:
    [[noreturn]] static void FailNotInstalled();

    template <class T>
    static T* Find(const BattleCopies<T>& copies, std::int32_t battleId) {
        const auto found = copies.find(battleId);
        return found == copies.end() ? nullptr : found->second.get();
    }

    static inline ::Dorrik::Tables* _installed = nullptr;
};

}  // namespace Dorrik
