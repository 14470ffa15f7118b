#include "startup/test_device.hpp"

#include "core/device/player_prefs.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/rendering/immediate_gui.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Device;
using platform::World;

void TestDevice::Init() { World::Current().Create("TestDevice").Add<TestDevice>(); }

void TestDevice::WhenCreated() {
    Check();
    if (IsTestDevice) Owner().KeepAcrossScenes();
}

void TestDevice::Check() {
    IsTestDevice = IsTestDevice || DorrikPlayerPrefs::GetInt(Marker, 0) == 1 ||
                   platform::FileExists(platform::JoinPath(Device::Current().DataFolder, Marker));
}

void TestDevice::WhenEnabled() { World::Current().Drawing.Add({this, &TestDevice::Draw}); }
void TestDevice::WhenDisabled() { World::Current().Drawing.Remove({this, &TestDevice::Draw}); }

void TestDevice::Draw() {
    if (!IsTestDevice || HideTestDeviceShown) return;
    const platform::Resolution& screen = Device::Current().Screen;
    platform::ImmediateGui::Label({0, 0, static_cast<float>(screen.Width), static_cast<float>(screen.Height)},
                                  "<size=50>测试设备</size>", {.Color = {1, 0, 0, 1}});
}

}  // namespace Dorrik
