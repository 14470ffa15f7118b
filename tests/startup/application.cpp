/*
 * Checks how the application opens addresses and quits, using a device that only writes down what
 * it is told to open.
 */
#include "startup/application.hpp"

#include "support/game_test.hpp"

using namespace testing;
using platform::Console;

namespace Dorrik {

class ApplicationTest : public GameTest {};

TEST_F(ApplicationTest, OpensAddresses) {
    struct Browser : platform::Device {
        std::vector<std::string> Opened;
        void OpenUrl(const std::string& url) override { Opened.push_back(url); }
    };
    const auto device = std::make_shared<Browser>();
    platform::Device::Use(device);
    // An empty address is reported as an error and never gets to the device.
    DorrikApplication::OpenURL("");
    EXPECT_EQ(TakeLines(), (std::vector<Line>{{Console::Kind::Error, "OpenURL failed: URL is null or empty."}}));
    DorrikApplication::OpenURL("https://a.example");
    device->Kind = platform::DeviceKind::Ios;
    DorrikApplication::OpenURL("https://b.example");
    // The list holds just the first address: the one opened on iOS doesn't go through the device's
    // OpenUrl.
    EXPECT_THAT(device->Opened, ElementsAre("https://a.example"));
}

TEST_F(ApplicationTest, Quits) {
    DorrikApplication::Quit();
    EXPECT_THAT(TakeTexts(), ElementsAre("Application is quitting."));
    // Quitting shows in the world's state, so the test process itself goes on.
    EXPECT_TRUE(World.IsQuitting());
}

}  // namespace Dorrik
