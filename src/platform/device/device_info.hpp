// What kind of machine this is, for reports.
#pragma once

#include <cstdint>
#include <string>

namespace platform {

// Texts are empty and numbers 0 where the machine doesn't tell.
struct DeviceInfo {
    std::string DeviceModel;
    std::string DeviceName;
    std::string OperatingSystem;
    std::string ProcessorType;
    std::int32_t ProcessorCount = 0;
    std::int32_t SystemMemorySize = 0;  // in megabytes, as the graphics memory
    float BatteryLevel = -1;            // from 0 to 1, below 0 without a battery
    std::string GraphicsDeviceName;
    std::int32_t GraphicsMemorySize = 0;
    std::int32_t MaxTextureSize = 0;

    static DeviceInfo OfThisMachine();

    static void Members(auto& self, auto&& v) {
        v("DeviceModel", self.DeviceModel), v("DeviceName", self.DeviceName), v("OperatingSystem", self.OperatingSystem);
        v("ProcessorType", self.ProcessorType), v("ProcessorCount", self.ProcessorCount);
        v("SystemMemorySize", self.SystemMemorySize), v("BatteryLevel", self.BatteryLevel);
        v("GraphicsDeviceName", self.GraphicsDeviceName), v("GraphicsMemorySize", self.GraphicsMemorySize);
        v("MaxTextureSize", self.MaxTextureSize);
    }
};

}  // namespace platform
