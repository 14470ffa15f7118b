/*
 * Caches a switch's state and writes changes through to the preferences.
 */
#include "core/debug/editor_switch.hpp"

#include "platform/device/preferences.hpp"

namespace Dorrik {

using platform::Preferences;

bool EditorSwitch::Get() {
    if (!_on) _on = Preferences::Current().GetInt(_item.MenuItemName, _item.DefaultVal) != 0;
    return *_on;
}

void EditorSwitch::Set(bool on) {
    // Before the first read _on is empty and equals neither value, so Set saves.
    if (_on == on) return;
    _on = on;
    Preferences::Current().SetInt(_item.MenuItemName, on);
    Preferences::Current().Save();
}

}  // namespace Dorrik
