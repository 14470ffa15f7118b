/*
 * Gathers facts about a Linux machine from system calls and from files under /proc and /sys. What
 * can't be read keeps its empty or default value.
 */
#include "platform/device/device_info.hpp"

#include <sys/utsname.h>
#include <unistd.h>

#include <fstream>

namespace platform {

namespace {

std::string FirstLine(const char* path) {
    std::string line;
    std::getline(std::ifstream(path), line);
    return line;
}

std::string ProcessorName() {
    std::ifstream lines("/proc/cpuinfo");
    // The value starts two past the colon; a matching line without ": " is passed over.
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("model name") || line.starts_with("Hardware"))
            if (const auto colon = line.find(": "); colon != line.npos) return line.substr(colon + 2);
    return {};
}

}  // namespace

DeviceInfo DeviceInfo::OfThisMachine() {
    // Read once, then copied to each caller, so the battery level stays that of the first call.
    static const DeviceInfo machine = [] {
        DeviceInfo info;
        utsname system{};
        uname(&system);
        info.DeviceModel = FirstLine("/sys/class/dmi/id/product_name");
        info.DeviceName = system.nodename;
        info.OperatingSystem = std::string(system.sysname) + " " + system.release;
        info.ProcessorType = ProcessorName();
        info.ProcessorCount = static_cast<std::int32_t>(sysconf(_SC_NPROCESSORS_ONLN));
        // Dividing in two steps keeps the product small: 4,000,000 pages of 4096 bytes give 3906,
        // then 15,998,976, then 15,624.
        info.SystemMemorySize = static_cast<std::int32_t>(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024);
        const std::string battery = FirstLine("/sys/class/power_supply/BAT0/capacity");
        if (!battery.empty()) info.BatteryLevel = std::stof(battery) / 100;
        return info;
    }();
    return machine;
}

}  // namespace platform
