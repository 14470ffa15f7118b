/*
 * Gives the server state checker the build's identity and a place to deliver addresses, then
 * starts the content update as soon as the component is created.
 */
#include "startup/level0.hpp"

#include "core/device/build_identity.hpp"
#include "platform/scene/component_registry.hpp"
#include "startup/asset_update_mgr.hpp"
#include "startup/asset_update_step.hpp"
#include "startup/server_config.hpp"
#include "startup/server_state_checker.hpp"

namespace Dorrik {

void Level0::WhenCreated() {
    ServerStateChecker& checker = *ServerStateChecker::Inst();
    // Set before Start, so that nothing in the update can meet the checker without them.
    checker.OnServerUrlUpdate = ServerConfig::SetServerAddress;
    checker.Platform = platform::EnumText(GameConfig::Platform());
    checker.ChannelId = GameConfig::ChannelId();
    checker.GameSymbol = GameConfig::GameSymbol();

    std::make_shared<AssetUpdateMgr>(std::make_shared<AssetUpdateStep>(*UIParent))->Start();
}

static const platform::RegisterComponents<Level0> registered;

}  // namespace Dorrik
