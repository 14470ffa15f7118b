/*
 * Keeps the process's one current device, a plain Device until Use puts another in its place.
 */
#include "platform/device.hpp"

#include <utility>

#include "platform/text.hpp"
#include "platform/value.hpp"

namespace platform {

namespace {

// Made at the first call, so static initialisers elsewhere can already use it.
std::shared_ptr<Device>& InUse() {
    static std::shared_ptr<Device> device = std::make_shared<Device>();
    return device;
}

}  // namespace

std::string Resolution::ToString() const { return Format("{0} x {1} @ {2:F0}Hz", {Width, Height, RefreshRate}); }

Device& Device::Current() { return *InUse(); }
// References from Current stay valid only while someone still owns the old device.
void Device::Use(std::shared_ptr<Device> device) { InUse() = std::move(device); }

void Device::SetResolution(std::int32_t width, std::int32_t height, bool fullScreen) {
    Screen.Width = width;
    Screen.Height = height;
    FullScreen = fullScreen;
}

void Device::OpenUrl(const std::string&) {}

}  // namespace platform
