#include "core/device/identifiers.hpp"

#include "support/game_test.hpp"

using namespace testing;
using platform::Preferences;

namespace Dorrik {

class IdentifiersTest : public GameTest, protected Identifys {
protected:
    IdentifiersTest() { StartNewRun(); }
    static void StartNewRun() {
        _deviceId.clear();
        _installId.clear();
    }
};

TEST_F(IdentifiersTest, TheDeviceIdIsKept) {
    Device->UniqueId = "phone";
    EXPECT_EQ(DeviceId(), "phone");
    Device->UniqueId = "other";
    StartNewRun();
    EXPECT_EQ(DeviceId(), "phone");

    TemporaryDeviceIdModify("guest");
    EXPECT_EQ(DeviceId(), "guest");
    EXPECT_EQ(Preferences::Current().GetString("DeviceId"), "phone");
    TemporaryDeviceIdModify("");
    EXPECT_EQ(DeviceId(), "phone");

    Preferences::Current().SetString("DeviceId", "");
    StartNewRun();
    EXPECT_EQ(DeviceId(), "");
}

TEST_F(IdentifiersTest, SomeDevicesHaveNone) {
    Device->UniqueId = "CD9E459EA708A948D5C2F5A6CA8838CF";
    EXPECT_EQ(DeviceId(), std::nullopt);
    EXPECT_FALSE(Preferences::Current().HasKey("DeviceId"));
    Device->UniqueId = "phone";
    EXPECT_EQ(DeviceId(), "phone");
}

TEST_F(IdentifiersTest, TheInstallIdIsMadeOnce) {
    const std::string id = InstallId();
    EXPECT_THAT(id, MatchesRegex("[0-9a-f]{12}4[0-9a-f]{3}[89ab][0-9a-f]{15}"));
    EXPECT_EQ(InstallId(), id);
    StartNewRun();
    EXPECT_EQ(InstallId(), id);
    Preferences::Current().DeleteAll();
    StartNewRun();
    EXPECT_NE(InstallId(), id);
}

TEST_F(IdentifiersTest, TheUserIsNotStored) {
    SetUserData("token", "7");
    EXPECT_EQ(UserToken, "token");
    EXPECT_EQ(UserId, "7");
    SetUserData({}, {});
}

}  // namespace Dorrik
