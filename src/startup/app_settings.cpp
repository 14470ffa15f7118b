/*
 * Sets up the process at launch and then watches the display. Init makes a lasting scene object
 * whose component does the set-up in WhenCreated: first the launch facts, then the log that uses
 * them, then the device settings that write to that log. EachFrame compares the display with the
 * size kept from before and, on a change, tells the listeners and renders anew at the last scale.
 * The log level lives in the log's shared switch and in the preferences, so a change works at once
 * and in the next launch.
 */
#include "startup/app_settings.hpp"

#include <cmath>
#include <locale>
#include <string>
#include <utility>

#include "core/time/time.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/files.hpp"
#include "platform/device/preferences.hpp"
#include "platform/log/log_sinks.hpp"
#include "platform/scene/tween.hpp"
#include "platform/scene/world.hpp"
#include "startup/frame_count_enricher.hpp"
#include "startup/runtime_game_config.hpp"

namespace Dorrik {

using platform::Device;
using platform::Log;
using platform::Preferences;
using platform::Value;

namespace {

constexpr const char* consoleLine = "[{FrameCount}] [{Level:u3}] [{ThreadId}] {Message:lj}{NewLine}{Exception}";
// Only the file's lines carry a date and {Properties}, through which the launch facts added in
// SetUpLog get into the file; the console's lines do without both.
constexpr const char* fileLine =
    "{Timestamp:yyyy-MM-dd HH:mm:ss.fff zzz} [{FrameCount}] [{Level:u3}] [{ThreadId}] "
    "{Message:lj} {Properties}{NewLine}{Exception}";

// For the id "game" a release build gives "game_.log" in every launch. A debug build puts the
// launch time before the last underscore, so launches in different seconds get different names.
std::string LogFileName(const platform::LocalTime& launch) {
    const Device& device = Device::Current();
    return device.ApplicationId + (device.IsDebugBuild ? "_" + launch.ToString("yyyyMMddTHHmmss") : "") + "_.log";
}

}  // namespace

void AppSettings::Init() {
    platform::SceneObject& object = platform::World::Current().Create("AppSettings");
    object.Add<AppSettings>();
    object.KeepAcrossScenes();
}

// The order matters: SetUpLog needs LaunchTime for the file name and the launch facts, and
// SetUpDevice logs the sizes and the resolution read here, before it changes the full-screen
// setting.
void AppSettings::WhenCreated() {
    const Device& device = Device::Current();
    Inst = this;
    LaunchTime = platform::LocalTime();
    _displaySystemWidth = device.DisplayWidth;
    _displaySystemHeight = device.DisplayHeight;
    _resolution = device.Screen;
    About = ::Dorrik::About::Instance();

    SetUpLog();
    // Streams made from here on write numbers in the "C" locale, so 1.5 never becomes 1,5 on a
    // device with another language.
    std::locale::global(std::locale::classic());
    SetUpDevice();
    Log::Information("MinimumLevel:{MinimumLevel}", LogLevel());
}

void AppSettings::SetUpLog() {
    const Device& device = Device::Current();
    const auto usual = device.IsDebugBuild ? platform::LogLevel::Debug : platform::LogLevel::Information;
    // The build's usual level is just the fallback. A level once stored by SwitchLogLevelTo wins
    // over it, in debug and release builds alike.
    const std::int32_t stored = Preferences::Current().GetInt(LogLevelKey, static_cast<std::int32_t>(usual));
    _loggingLevelSwitch.SetMinimumLevel(static_cast<platform::LogLevel>(stored));

    platform::LogConfiguration log;
    FrameCountLoggerConfigurationExtensions::WithFrameCount(&log);
    log.Enrichers.push_back(platform::LogContext::Enrich);
    log.Enrichers.push_back(platform::EnrichWithThreadId);
    log.Sinks.push_back(platform::ConsoleLog(consoleLine));
    if (device.IsMobile()) {
        const std::pair<const char*, Value> launch[] = {
            {"LaunchTime", LaunchTime.ToString("yyyy-MM-dd HH:mm:ss.fff zzz")},
            {"BuildTime", ::Dorrik::About::BuildTime()},
            {"Builder", ::Dorrik::About::Builder()},
            {"CommitId", ::Dorrik::About::CommitId()},
            {"PlatformVersion", device.PlatformVersion},
            {"AppVersion", device.ApplicationVersion},
            {"AppVersionCode", device.ApplicationVersionCode},
        };
        // The lambdas outlive this function and its array, so each takes a copy of its value; the
        // names are literals and stay valid. SetIfAbsent lets a value that the event brings itself
        // win.
        for (const auto& [name, value] : launch)
            log.Enrichers.push_back([name, value](platform::LogEvent& event) { event.SetIfAbsent(name, value); });
        log.Sinks.push_back(platform::FileLog({platform::JoinPath(device.DataFolder, LogFileName(LaunchTime)), fileLine}));
    }
    Log::Configure(std::move(log));
}

void AppSettings::SetUpDevice() {
    Device& device = Device::Current();
    device.RunsInBackground = true;
    device.NeverSleeps = true;
    device.FullScreen = device.IsMobile();
    Log::Information("Display {Width}x{Height}", _displaySystemWidth, _displaySystemHeight);
    Log::Information("Screen {Width}x{Height}(dpi:{Dpi}) FullScreen:{FullScreen}", device.Screen.Width, device.Screen.Height,
                     device.Dpi, device.FullScreen);
    Log::Information("Resolution {Resolution}", _resolution);

    RuntimeGameConfigMgr::UpdateGameConfig();

    device.QualityLevel = 6;
    auto& tweens = platform::TweenSettings::Current();
    tweens.TweenCapacity = 1000;
    tweens.SequenceCapacity = 500;
    tweens.ReportsInEditor = true;
    // Outside the editor SafeMode keeps the value it had.
    if (device.IsEditor) tweens.SafeMode = false;
    device.BackgroundLoading = platform::LoadingPriority::High;
}

// The switch is set before the line is logged, so the new level already applies to it: after a
// change to Error this Information line doesn't appear, after one to Verbose it does.
void AppSettings::SwitchLogLevelTo(platform::LogLevel level) {
    _loggingLevelSwitch.SetMinimumLevel(level);
    Log::Information("SwitchLogLevelTo:{LogLevel}", LogLevel());
    Preferences::Current().SetInt(LogLevelKey, static_cast<std::int32_t>(LogLevel()));
    Preferences::Current().Save();
}

// Listeners of OnDisplaysUpdated run before Time::Update, so they still see the clock of the frame
// before.
void AppSettings::EachFrame() {
    if (!Device::Current().IsEditor) CheckDisplayChange();
    Time::Update();
}

void AppSettings::CheckDisplayChange() {
    const std::int32_t width = Device::Current().DisplayWidth, height = Device::Current().DisplayHeight;
    // Sizes higher than wide are passed over and not kept. From 2400x1080, a turn to 1080x2400 and
    // back changes nothing, while 2208x1840 counts as a new display.
    if (width < height || (width == _displaySystemWidth && height == _displaySystemHeight)) return;
    _displaySystemWidth = width;
    _displaySystemHeight = height;
    Log::Information("DisplaysUpdated {Width}x{Height}", width, height);
    // The listeners come first, so a scale that one of them sets through SetResolution is the one
    // DisplaysUpdated applies again.
    OnDisplaysUpdated();
    DisplaysUpdated();
}

void AppSettings::DisplaysUpdated() {
    if (Device::Current().IsMobile()) SetResolution(_screenScale);
}

// The size is always taken from the native display, not from the current resolution, so calls
// don't add up: 0.75 of 2400x1080 gives 1800x810, however often it is asked for. The scale is kept
// for DisplaysUpdated.
void AppSettings::SetResolution(float scale) {
    _screenScale = scale;
    Device& device = Device::Current();
    const auto scaled = [&](std::int32_t native) {
        return platform::SaturatedInt32(std::nearbyint(scale * static_cast<float>(native)));
    };
    const std::int32_t width = scaled(device.DisplayWidth), height = scaled(device.DisplayHeight);
    Log::Information("SetResolution {Width}x{Height} {FullScreen}", width, height, device.FullScreen);
    device.SetResolution(width, height, device.FullScreen);
}

}  // namespace Dorrik
