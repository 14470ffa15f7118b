/*
 * Checks what turns a device into a test device, a preference or a file in the data folder, and
 * what follows from it: the object outlives a scene change, and a red label is drawn.
 */
#include "startup/test_device.hpp"

#include "platform/device/files.hpp"
#include "support/drawings.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using platform::Preferences;

namespace Dorrik {

class TestDeviceTest : public GameTest {
protected:
    // The folder is declared further down but exists already, as members are built before this
    // body runs.
    TestDeviceTest() { Device->DataFolder = Folder.Path(); }
    // Both flags are static and would otherwise carry over into the next test.
    ~TestDeviceTest() override { TestDevice::IsTestDevice = TestDevice::HideTestDeviceShown = false; }

    const TemporaryFolder Folder;
};

TEST_F(TestDeviceTest, IsKnownByEitherMarker) {
    // The key alone is not enough: 2 does not count, 1 does.
    Preferences::Current().SetInt("test.test", 2);
    TestDevice::Check();
    EXPECT_FALSE(TestDevice::IsTestDevice);
    Preferences::Current().SetInt("test.test", 1);
    TestDevice::Check();
    EXPECT_TRUE(TestDevice::IsTestDevice);

    Preferences::Current().DeleteAll();
    // With the marker gone, Check leaves the flag as it is, so the test has to clear it by hand
    // before it tries the file.
    TestDevice::Check();
    EXPECT_TRUE(TestDevice::IsTestDevice);
    TestDevice::IsTestDevice = false;
    platform::ReplaceFile(Folder / "test.test", "", false);
    EXPECT_FALSE(TestDevice::IsTestDevice);
    TestDevice::Check();
    EXPECT_TRUE(TestDevice::IsTestDevice);
}

TEST_F(TestDeviceTest, ItsObjectStaysOnlyOnATestDevice) {
    TestDevice::Init();
    EXPECT_TRUE(World.Find("TestDevice"));
    World.LoadScene("Next");
    EXPECT_FALSE(World.Find("TestDevice"));

    Preferences::Current().SetInt("test.test", 1);
    TestDevice::Init();
    World.LoadScene("Next");
    EXPECT_TRUE(World.Find("TestDevice"));
}

TEST_F(TestDeviceTest, SaysSoAcrossTheScreen) {
    Drawings screen;
    TestDevice::Init();
    RunFrames(1);
    EXPECT_THAT(screen.TakeLabels(), IsEmpty());
    TestDevice::IsTestDevice = true;
    RunFrames(1);
    const auto labels = screen.TakeLabels();
    // Stops the test on a wrong count, as the next lines index the first label.
    ASSERT_EQ(labels.size(), 1u);
    EXPECT_EQ(labels[0].Text, "<size=50>测试设备</size>");
    EXPECT_EQ(labels[0].Area, (platform::Rect{0, 0, 1920, 1080}));
    EXPECT_EQ(labels[0].Style.Color, (platform::Color{1, 0, 0, 1}));
    TestDevice::HideTestDeviceShown = true;
    RunFrames(1);
    EXPECT_THAT(screen.TakeLabels(), IsEmpty());
}

}  // namespace Dorrik
