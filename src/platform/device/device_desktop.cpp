/*
 * Fills in the device's folders, language and debug flag from the build, the arguments and the
 * environment.
 */
#include "platform/device/device_desktop.hpp"

#include <cstdlib>
#include <filesystem>

#include "platform/basics/console.hpp"

namespace platform {

DesktopDevice::DesktopDevice(const std::string& resourceFolder, const std::string& dataFolder) {
#ifndef NDEBUG
    IsDebugBuild = true;
#endif
    // Made absolute now, so a later change of working directory doesn't move them.
    ResourceFolder = std::filesystem::absolute(resourceFolder).string();
    DataFolder = std::filesystem::absolute(dataFolder).string();
    std::filesystem::create_directories(DataFolder);
    if (const char* locale = std::getenv("LANG")) {
        const std::string_view name(locale);
        // "de_DE.UTF-8" gives "de"; without a separator the whole name is tested.
        const std::string_view language = name.substr(0, name.find_first_of("_.@"));
        if (language.size() == 2) Language = language;  // "C" and "POSIX" name none
    }
}

void DesktopDevice::OpenUrl(const std::string& url) { Console::Info("Open in a browser: " + url); }

}  // namespace platform
