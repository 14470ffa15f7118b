/*
 * Gathers what concerns the installation as a whole: screen density, a JSON description of the
 * device, paths relative to its resources, and the wiping of its stored data. Nearly all of it
 * reads the current Device. The only state kept here is the description, which is made once and
 * doesn't follow later changes.
 */
#include "core/device/device_utils.hpp"

#include <algorithm>
#include <filesystem>

#include "core/device/player_prefs.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Device;

namespace {

struct DeviceReport {
    const Device& Reported;
    static void Members(auto& self, auto&& v) {
        v("DeviceUniqueIdentifier", self.Reported.UniqueId);
        // Hands on the same visitor, so these entries stand beside the identifier in one flat
        // object.
        platform::DeviceInfo::Members(self.Reported.Info, v);
    }
};

std::string FullPath(const std::string& path) { return std::filesystem::absolute(path).lexically_normal().string(); }

void DeleteFolder(const std::string& folder) {
    // With an error code, remove_all reports a failure there instead of throwing, so one stubborn
    // folder doesn't stop the rest of the reset.
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

}  // namespace

float ScreenUtils::GetScreenDpi() {
    const float dpi = Device::Current().Dpi;
    return dpi == 0 ? 96 : dpi;
}

const std::string& SystemInfoUtils::AllSystemInfo() {
    static const std::string json = platform::ToJson(DeviceReport{Device::Current()});
    return json;
}

std::string PathUtils::GetRelativeAssetsPath(const std::string& path) {
    std::string folder = FullPath(Device::Current().ResourceFolder), inside = FullPath(path);
    // The slash has to stay with the rest of the path. With the folder "/app/res",
    // "/app/res/Res/a.png" leaves "/Res/a.png" and so "Assets/Res/a.png".
    if (folder.ends_with('/')) folder.pop_back();
    // A folder of "/" is empty by now. An empty text is found everywhere and erases nothing, so
    // without this check the loop would never end.
    for (std::size_t at = 0; !folder.empty() && (at = inside.find(folder, at)) != inside.npos;) inside.erase(at, folder.size());
    std::ranges::replace(inside, '\\', '/');
    return "Assets" + inside;
}

// Values already in memory outlast this, such as the identifiers cached by Identifys.
void Utility::ResetAllData() {
    const Device& device = Device::Current();
    DorrikPlayerPrefs::DeleteAll();
    // Now rather than at the end of the frame, when that would bring the data folder back.
    platform::Preferences::Current().WriteChanges();
    DeleteFolder(device.DataFolder);  // with all downloaded content
    DeleteFolder(device.CacheFolder);
}

void Utility::Quit() { platform::World::Current().Quit(); }

}  // namespace Dorrik
