#include "config/core/cfg_provider.hpp"

#include <algorithm>
#include <vector>

#include "config/core/game_etc_conf.hpp"

namespace Dorrik {

namespace {

::Dorrik::Tables* installed = nullptr;

void Keep(const std::shared_ptr<::Dorrik::Tables>& tables) {
    static std::vector<std::shared_ptr<::Dorrik::Tables>> all;
    if (std::ranges::find(all, tables) == all.end()) all.push_back(tables);
}

}  // namespace

const ::Dorrik::Tables* CfgProvider::Tables() { return installed; }

const ::Dorrik::Tables& CfgProvider::Installed() {
    if (!installed) throw platform::InvalidOperationError("No table set is installed.");
    return *installed;
}

void CfgProvider::InitTables(std::shared_ptr<::Dorrik::Tables> tables) {
    installed = tables.get();
    Installed();  // none is an error, also for the getters from now on
    Keep(tables);
    GameEtcConf::Init();
    installed->PostProviderReady();
}

void CfgProvider::RefreshServerRegion(std::optional<std::string> serverRegion) {
    if (installed) installed->RefreshServerRegion(std::move(serverRegion));
}

}  // namespace Dorrik
