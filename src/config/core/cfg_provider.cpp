/*
 * Installs a table set for the whole program and answers lookups per battle from it. InitTables
 * must come before the getters that go through Installed, and it sets the pointer first because
 * GameEtcConf::Init reads the set back through CfgProvider.
 */
#include "config/core/cfg_provider.hpp"

#include <algorithm>
#include <vector>

#include "config/core/game_etc_conf.hpp"
#include "config/military/ai_players.hpp"
#include "config/military/officers.hpp"
#include "config/military/transport_lines.hpp"

namespace Dorrik {

namespace {

void Keep(const std::shared_ptr<::Dorrik::Tables>& tables) {
    // _installed is a plain pointer, so this list is what keeps a set alive once the caller lets
    // go of it; a set installed twice is listed once.
    static std::vector<std::shared_ptr<::Dorrik::Tables>> all;
    if (std::ranges::find(all, tables) == all.end()) all.push_back(tables);
}

}  // namespace

void CfgProvider::FailNotInstalled() { throw platform::InvalidOperationError("No table set is installed."); }

void CfgProvider::InitTables(std::shared_ptr<::Dorrik::Tables> tables) {
    _installed = tables.get();
    Installed();  // none is an error, also for the getters from now on
    Keep(tables);
    GameEtcConf::Init();
    _installed->PostProviderReady();
}

std::shared_ptr<TransportLineData> CfgProvider::GetTransportLineData(std::int32_t battleId) {
    const auto& copies = Installed().TransportLineDataDic;
    const auto found = copies.find(battleId);
    return found == copies.end() ? std::make_shared<TransportLineData>() : found->second;
}

AiPlayerStageCfgData* CfgProvider::GetAiPlayerStageCfgData(std::int32_t battleId) {
    const auto& copies = Installed().AiPlayerStageCfgDataDic;
    if (copies.empty()) throw platform::InvalidOperationError("No battle has stages of AI players.");
    const auto found = copies.find(battleId);
    // With stages for battles 3 and 5, battle 5 gets its own and battle 9 gets those of battle 3,
    // if 3 was added first.
    return (found == copies.end() ? copies.begin() : found)->second.get();
}

OfficerMiscCfgData* CfgProvider::GetOfficerMiscCfgData() {
    static ::Dorrik::OfficerMiscCfgData rules;
    return &rules;
}

void CfgProvider::RefreshServerRegion(std::optional<std::string> serverRegion) {
    if (_installed) _installed->RefreshServerRegion(std::move(serverRegion));
}

}  // namespace Dorrik
