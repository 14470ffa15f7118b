// Who this device, this installation and the signed-in user are. The first two are kept in the preferences once they are known.
#pragma once

#include <optional>
#include <string>

namespace Dorrik {

class Identifys {
public:
    static constexpr const char* DeviceIdKey = "DeviceId";
    static constexpr const char* InstallIdKey = "InstallId";
    // What devices without an identity of their own report. It is never used nor stored.
    static constexpr const char* SpecialMd5 = "cd9e459ea708a948d5c2f5a6ca8838cf";

    // None on a device that has no identity of its own.
    static std::optional<std::string> DeviceId();
    static std::string InstallId();
    // Stands for the device's identifier until the process ends, without being stored. An empty one takes that back.
    static void TemporaryDeviceIdModify(std::string deviceId) { _deviceId = std::move(deviceId); }

    // In memory only.
    static inline std::string UserToken;
    static inline std::string UserId;
    static void SetUserData(std::string token, std::string userId);

protected:
    // As they were first asked for in this run.
    static inline std::string _deviceId;
    static inline std::string _installId;
};

}  // namespace Dorrik
