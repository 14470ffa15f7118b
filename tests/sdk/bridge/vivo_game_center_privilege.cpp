/*
 * Checks the privilege for players who start the game from the Vivo game center. On Android a Java
 * field tells whether they did, and a yes is remembered until the day changes. In the editor a
 * stored preference takes the place of that field.
 */
#include "sdk/bridge/vivo_game_center_privilege.hpp"

#include "platform/device/java_scripted.hpp"
#include "support/game_test.hpp"

namespace Dorrik::QuilpSDK {

using testing::ElementsAre;
using testing::IsEmpty;

class VivoGameCenterPrivilegeTest : public GameTest {
protected:
    // Java::Use sets a shared bridge, so the destructor has to take it back before the next test.
    // The member below is initialised before this body runs.
    VivoGameCenterPrivilegeTest() { platform::Java::Use(Java); }
    ~VivoGameCenterPrivilegeTest() override { platform::Java::Use(nullptr); }

    const std::shared_ptr<platform::ScriptedJava> Java = std::make_shared<platform::ScriptedJava>();
};

TEST_F(VivoGameCenterPrivilegeTest, HoldsForTheDay) {
    constexpr const char* field = "com.dorrikworks.quilpsdk.VivoSDK.getInstance().fromGameCenter";
    auto now = std::chrono::system_clock::time_point(std::chrono::hours(24 * 365));
    Device->Now = [&] { return now; };
    Device->Kind = platform::DeviceKind::Android;
    // A no isn't remembered, so the later yes counts at once. That yes then outlasts the field
    // turning false, until 24 hours later the field is asked again.
    Java->Answer(field, false);
    EXPECT_FALSE(VivoGameCenterPrivilege::FromGameCenter());
    Java->Answer(field, true);
    EXPECT_TRUE(VivoGameCenterPrivilege::FromGameCenter());
    Java->Answer(field, false);
    EXPECT_TRUE(VivoGameCenterPrivilege::FromGameCenter());
    now += std::chrono::hours(24);
    EXPECT_FALSE(VivoGameCenterPrivilege::FromGameCenter());

    VivoGameCenterPrivilege::OpenGameCenter();
    EXPECT_THAT(Java->TakeCalls(), ElementsAre("com.dorrikworks.quilpsdk.VivoSDK.getInstance()",
                                               "com.dorrikworks.quilpsdk.VivoSDK.getInstance().showGameCenter()"));
}

TEST_F(VivoGameCenterPrivilegeTest, IsNowhereElseButPretendedInTheEditor) {
    VivoGameCenterPrivilege::OpenGameCenter();
    EXPECT_FALSE(VivoGameCenterPrivilege::FromGameCenter());
    Device->IsEditor = true;
    // Opening the center in the editor sets the preference to 1, which FromGameCenter then reads
    // as a yes. Without the editor flag the same call changes nothing.
    VivoGameCenterPrivilege::OpenGameCenter();
    EXPECT_TRUE(VivoGameCenterPrivilege::FromGameCenter());
    EXPECT_EQ(platform::Preferences::Current().GetInt("Tools/Vivo/FromGameCenter"), 1);
    EXPECT_THAT(Java->TakeCalls(), IsEmpty());
}

}  // namespace Dorrik::QuilpSDK
