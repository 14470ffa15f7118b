/*
 * Tells whether the game was started from the store's game center and keeps a yes in the
 * preferences for the rest of the day. In the editor a switch stands in for the Java object; on
 * Android that object is fetched when the shared state is built; elsewhere it stays null and
 * counts as no.
 */
#include "sdk/bridge/vivo_game_center_privilege.hpp"

#include <string>

#include "core/debug/editor_switch.hpp"
#include "platform/device/device.hpp"
#include "platform/device/java.hpp"
#include "platform/device/preferences.hpp"
#include "platform/log/local_time.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::QuilpSDK {

namespace {

using platform::Device;
using platform::Java;
using platform::Preferences;

// Holds the day of the last yes as text, not a flag, so it lapses by itself when the date changes.
constexpr const char* dayKey = "VivoGameCenterTime";

struct Shared {
    platform::JavaRef VivoSDK;  // null away from Android
    EditorSwitch SimFromGameCenter{VivoGameCenterPrivilege::SimFromGameCenterItem};

    Shared() {
        if (!Device::Current().IsAndroid()) return;
        Java& java = Java::Current();
        VivoSDK = java.CallForObject(java.Class("com.dorrikworks.quilpsdk.VivoSDK"), "getInstance");
    }
};

Shared& State() { return platform::World::Current().Part<Shared>(); }

bool StartedFromGameCenter() {
    if (Device::Current().IsEditor) return VivoGameCenterPrivilege::SimFromGameCenter();
    const auto& sdk = State().VivoSDK;
    return sdk && Java::As<bool>(Java::Current().Field(sdk, "fromGameCenter"));
}

}  // namespace

void VivoGameCenterPrivilege::OpenGameCenter() {
    // The editor has no game center to open, so it pretends that the player came from there.
    if (Device::Current().IsEditor) SetSimFromGameCenter(true);
    else if (const auto& sdk = State().VivoSDK) Java::Current().Call(sdk, "showGameCenter");
}

bool VivoGameCenterPrivilege::FromGameCenter() {
    Preferences& preferences = Preferences::Current();
    const std::string today = platform::LocalTime(Device::Current().Now()).ToString("yyyy-MM-dd");
    // Checked first, so an ordinary start later that day still counts.
    if (preferences.GetString(dayKey) == today) return true;
    // A no isn't stored, so a later start from the game center can still turn it into a yes.
    if (!StartedFromGameCenter()) return false;
    preferences.SetString(dayKey, today);
    preferences.Save();
    return true;
}

bool VivoGameCenterPrivilege::SimFromGameCenter() { return State().SimFromGameCenter.Get(); }
void VivoGameCenterPrivilege::SetSimFromGameCenter(bool value) { State().SimFromGameCenter.Set(value); }

}  // namespace Dorrik::QuilpSDK
