#include "platform/device/device.hpp"

#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <string_view>
#include <utility>

#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"
#include "platform/data/crypto.hpp"

namespace platform {

namespace {

std::shared_ptr<Device>& InUse() {
    static std::shared_ptr<Device> device = std::make_shared<Device>();
    return device;
}

}  // namespace

// As the C library has it: the variable TZ, else what the system's file points to.
std::string MachineTimeZoneId() {
    if (const char* variable = std::getenv("TZ"); variable && *variable) {
        variable += *variable == ':';
        if (*variable != '/') return variable;  // a path is that of the system's file
    }
    char target[256];
    const ssize_t length = readlink("/etc/localtime", target, sizeof target);
    const std::string_view path(target, length > 0 ? static_cast<std::size_t>(length) : 0);
    constexpr std::string_view folder = "/zoneinfo/";
    if (const auto place = path.find(folder); place != path.npos) return std::string(path.substr(place + folder.size()));
    std::string id;
    std::ifstream("/etc/timezone") >> id;
    return id;
}

// The machine's own identity is not for others to see.
std::string MachineUniqueId(const std::string& applicationId) {
    std::string machine;
    std::ifstream("/etc/machine-id") >> machine;
    return ToHex(machine.empty() ? RandomBytes(16) : Digest::Of(DigestKind::Md5, applicationId + machine));
}

std::string Resolution::ToString() const { return Format("{0} x {1} @ {2:F0}Hz", {Width, Height, RefreshRate}); }

Device& Device::Current() { return *InUse(); }
void Device::Use(std::shared_ptr<Device> device) { InUse() = std::move(device); }

void Device::SetResolution(std::int32_t width, std::int32_t height, bool fullScreen) {
    Screen.Width = width;
    Screen.Height = height;
    FullScreen = fullScreen;
}

void Device::OpenUrl(const std::string&) {}

}  // namespace platform
