/*
 * Supplies the identifiers of device and installation, each looked up in the same order: the copy
 * in memory, then the preferences, then a fresh source whose value is stored and cached. An empty
 * copy in memory means that it isn't known yet.
 */
#include "core/device/identifiers.hpp"

#include <utility>

#include "core/device/player_prefs.hpp"
#include "platform/basics/letter_case.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/crypto.hpp"
#include "platform/device/device.hpp"

namespace Dorrik {

namespace {

// Saves at once and returns the id, so that callers can store and cache it in one expression.
std::string Store(const char* key, const std::string& id) {
    DorrikPlayerPrefs::SetString(key, id);
    DorrikPlayerPrefs::Save();
    return id;
}

// A random identifier of the standard kind (version 4, variant 1), without hyphens.
std::string NewGuid() {
    std::string bytes = platform::RandomBytes(16);
    // The upper half of byte 6 becomes 4, so 0xab turns into 0x4b. Byte 8 gets the top bits 10, so
    // 0xff turns into 0xbf.
    bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);
    bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);
    return platform::ToHex(bytes);
}

}  // namespace

std::optional<std::string> Identifys::DeviceId() {
    if (!_deviceId.empty()) return _deviceId;
    // A stored id wins over what the device reports now.
    if (DorrikPlayerPrefs::HasKey(DeviceIdKey)) return _deviceId = DorrikPlayerPrefs::GetString(DeviceIdKey, "");
    const std::string& id = platform::Device::Current().UniqueId;
    // Returns before anything is cached or stored, so the next call asks the device again.
    if (platform::EqualIgnoringCase(id, SpecialMd5)) return std::nullopt;
    return _deviceId = Store(DeviceIdKey, id);
}

std::string Identifys::InstallId() {
    if (!_installId.empty()) return _installId;
    const bool stored = DorrikPlayerPrefs::HasKey(InstallIdKey);
    return _installId = stored ? DorrikPlayerPrefs::GetString(InstallIdKey, "") : Store(InstallIdKey, NewGuid());
}

void Identifys::SetUserData(std::string token, std::string userId) {
    UserToken = std::move(token);
    UserId = std::move(userId);
}

}  // namespace Dorrik
