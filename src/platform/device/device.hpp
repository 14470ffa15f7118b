// The device and the installed application, as the client sees them. Everything reported here is data: settings and tests can make
// this machine look like any device.
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/device/device_info.hpp"

namespace platform {

enum class DeviceKind { Desktop, Android, Ios, Windows };
enum class Reachability { None, MobileData, LocalNetwork };
// How the application came onto the device.
enum class InstallMode { Unknown, Store, DeveloperBuild, AdHoc, Enterprise, Editor };
enum class LoadingPriority { Low, BelowNormal, Normal, High };
// LandscapeLeft has the upper end of the device at the left.
enum class ScreenOrientation { Portrait = 1, PortraitUpsideDown = 2, LandscapeLeft = 3, LandscapeRight = 4, AutoRotation = 5 };

struct Resolution {
    std::int32_t Width = 0, Height = 0;
    double RefreshRate = 0;
    Vec2 Size() const { return {static_cast<float>(Width), static_cast<float>(Height)}; }
    std::string ToString() const;  // "2400 x 1080 @ 60Hz"
};

// What this machine itself says. The zone is an IANA id, empty where it can't be told.
std::string MachineTimeZoneId();
// Differs between applications. On a machine that has no identity it is a new one at every call.
std::string MachineUniqueId(const std::string& applicationId);

class Device {
public:
    virtual ~Device() = default;

    static Device& Current();
    static void Use(std::shared_ptr<Device> device);

    DeviceKind Kind = DeviceKind::Desktop;
    bool IsEditor = false;
    bool IsDebugBuild = false;
    bool IsAndroid() const { return Kind == DeviceKind::Android; }
    bool IsMobile() const { return Kind == DeviceKind::Android || Kind == DeviceKind::Ios; }

    std::string ApplicationId = "com.dorrikworks.wrg3d";
    std::string ApplicationVersion = "1.0.0";
    std::string ApplicationVersionCode = "1";
    std::string InstallerName;  // the store or installer, empty where it isn't known
    ::platform::InstallMode InstallMode = ::platform::InstallMode::Unknown;
    std::string PlatformVersion = "1.0.0";  // of the layer the client runs on
    std::string DataFolder;                 // kept between runs, written by the client
    std::string CacheFolder;                // for what can be made again; empty where the device has none
    std::string ResourceFolder = ".";       // part of the installed application

    std::string UniqueId = MachineUniqueId(ApplicationId);
    DeviceInfo Info = DeviceInfo::OfThisMachine();
    std::string Language = "en";
    Reachability Network = Reachability::LocalNetwork;

    // The user may change both at any time.
    std::function<std::chrono::system_clock::time_point()> Now = std::chrono::system_clock::now;
    std::function<std::string()> TimeZoneId = MachineTimeZoneId;

    // The main display's native size, and what is shown on it.
    std::int32_t DisplayWidth = 1920, DisplayHeight = 1080;
    Resolution Screen{1920, 1080, 60};
    ScreenOrientation Orientation = ScreenOrientation::LandscapeLeft;  // how it is held
    // What no notch or rounded corner covers, in pixels of the screen. None is all of it.
    std::optional<Rect> SafeArea;
    float Dpi = 96;
    bool FullScreen = false;
    std::int32_t QualityLevel = 0;
    bool RunsInBackground = false;
    bool NeverSleeps = false;
    LoadingPriority BackgroundLoading = LoadingPriority::Normal;

    virtual void SetResolution(std::int32_t width, std::int32_t height, bool fullScreen);
    // Opens the address in the browser or the store.
    virtual void OpenUrl(const std::string& url);

    // What the user has copied. A device without a clipboard of its own keeps the game's.
    virtual std::string Clipboard() const { return _clipboard; }
    virtual void SetClipboard(std::string text) { _clipboard = std::move(text); }

private:
    std::string _clipboard;
};

}  // namespace platform
