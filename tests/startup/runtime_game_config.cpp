#include "startup/runtime_game_config.hpp"

#include "core/device/build_identity.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class RuntimeGameConfigTest : public GameTest {};

TEST_F(RuntimeGameConfigTest, FindsChannelAndPlatform) {
    const struct {
        const char* Preference;
        const char* Identifier;
        const char* Channel;
        ::Dorrik::Platform Platform;
    } cases[] = {
        {"Official", "", "Official", Platform::Official},
        {"appstore_x", "", "appstore_x", Platform::China},
        {"AppStore_x", "", "AppStore_x", Platform::AppStore},
        {"Amazon", "", "Amazon", Platform::Amazon},
        {nullptr, "com.dorrikworks.wrg3d.ru", "Overseas_rustore", Platform::Overseas},
        {nullptr, "com.dorrikworks.wrg.taptap", "taptap", Platform::Official},
        {nullptr, "com.dorrikworks.wrg.huawei", "huawei", Platform::China},
        {nullptr, " ", "GooglePlay_Dorrik", Platform::GooglePlay},
        {nullptr, "com.dorrikworks.WRG3D", "Undefined", Platform::China},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.Channel);
        platform::Preferences::Current().DeleteAll();
        if (each.Preference) platform::Preferences::Current().SetString("Dorrik.Channel", each.Preference);
        Device->ApplicationId = each.Identifier;
        RuntimeGameConfigMgr::UpdateGameConfig();
        EXPECT_EQ(GameConfig::ChannelId(), each.Channel);
        EXPECT_EQ(GameConfig::Platform(), each.Platform);
    }
    TakeLines();
}

}  // namespace Dorrik
