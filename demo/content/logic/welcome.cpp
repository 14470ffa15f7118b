// The smallest game logic: it greets the player with the texts and the version that the start of the game has loaded.
#include "core/device/build_identity.hpp"
#include "core/texts/language_manager.hpp"
#include "platform/basics/console.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::WelcomeLogic {

class Welcome : public platform::Component {
public:
    void WhenStarted() override { platform::Console::Info(LanguageMgr::GetValue("Welcome", GameConfig::Version())); }
};

static const platform::RegisterComponents<Welcome> registered;

}  // namespace Dorrik::WelcomeLogic
