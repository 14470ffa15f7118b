/*
 * Answers whether the screen has a notch, from the first source that knows. In the editor that is
 * a switch; on a device it is a table of known screens, and after that a measurement whose result
 * is kept. The table is consulted before the kept result at every call, because a folding device
 * can change its size during the run.
 */
#include "widgets/layout/screen_padding_helper.hpp"

#include <algorithm>
#include <cmath>
#include <optional>
#include <string_view>

#include "core/debug/editor_switch.hpp"
#include "core/device/android.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::ScreenHelper {

namespace {

using platform::Device;

// Devices of which we know better than they do. One that folds has a size for each way to hold it.
struct KnownScreen {
    std::string_view Model;
    std::int32_t Width, Height;
    bool IsFringeScreen;
};
// Model, width and height all have to match; any other size of the same model goes on to the
// measurement.
constexpr KnownScreen fringeScreenData[] = {{"HUAWEI ALT-AL10", 2496, 2224, false}, {"HUAWEI ALT-AL10", 2504, 1080, true}};

// Remembered for the whole run.
struct Shared {
    // Empty until the measurement has been made, which sets it apart from a remembered no.
    std::optional<bool> IsFringeScreen;
    EditorSwitch SimulateFringeScreen{ScreenPaddingHelper::SimulateFringeScreenItem};
    EditorSwitch SimulateLandscapeRight{ScreenPaddingHelper::SimulateLandscapeRightItem};
};

Shared& State() { return platform::World::Current().Part<Shared>(); }

bool LeavesRoomForNotch(const Device& device) {
    const auto longest = static_cast<float>(std::max(device.Screen.Width, device.Screen.Height));
    // Without a safe area this equals the longest side, so the answer is no.
    const float safe = device.SafeArea ? std::floor(std::max(device.SafeArea->width, device.SafeArea->height)) : longest;
    // Allows for small differences: of 2400, a safe length of 2398 counts as full and 2397 as
    // leaving room.
    return safe + 2 < longest;
}

}  // namespace

bool ScreenPaddingHelper::IsFringeScreen() {
    const Device& device = Device::Current();
    if (device.IsEditor) return SimulateFringeScreen();
    for (const KnownScreen& known : fringeScreenData)
        if (known.Model == device.Info.DeviceModel && known.Width == device.DisplayWidth && known.Height == device.DisplayHeight)
            return known.IsFringeScreen;
    auto& remembered = State().IsFringeScreen;
    // The Android query runs just when the safe area shows no notch. If it throws, nothing is
    // stored and the next call asks again.
    if (!remembered) remembered = LeavesRoomForNotch(device) || AndroidNotchTool::IsNotchScreen();
    return *remembered;
}

bool ScreenPaddingHelper::SimulateFringeScreen() { return State().SimulateFringeScreen.Get(); }
// In the editor IsFringeScreen reads the switch at each call, so a new value counts from the next
// pass of the insets.
void ScreenPaddingHelper::SetSimulateFringeScreen(bool value) { State().SimulateFringeScreen.Set(value); }
bool ScreenPaddingHelper::SimulateLandscapeRight() { return State().SimulateLandscapeRight.Get(); }
void ScreenPaddingHelper::SetSimulateLandscapeRight(bool value) { State().SimulateLandscapeRight.Set(value); }

}  // namespace Dorrik::ScreenHelper
