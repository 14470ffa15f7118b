// This machine as the device: a desktop without a screen.
#pragma once

#include "platform/device/device.hpp"

namespace platform {

class DesktopDevice : public Device {
public:
    // Both folders are made absolute; the data folder is created where it is missing.
    DesktopDevice(const std::string& resourceFolder, const std::string& dataFolder);
    // There is no browser to show it: the console names the address.
    void OpenUrl(const std::string& url) override;
};

}  // namespace platform
