// The client as a program on a desktop without a screen.
//
//     client [--resources FOLDER] [--data FOLDER] [--settings FILE] [--seconds NUMBER]
//
// It runs for that long once the game's logic was entered. Without a terminal that must happen within a minute.
#include <chrono>
#include <csignal>
#include <cstdio>
#include <string_view>
#include <thread>

#include "app/settings.hpp"
#include "app/terminal.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device_desktop.hpp"
#include "platform/device/files.hpp"
#include "platform/device/preferences.hpp"
#include "platform/device/resources.hpp"
#include "platform/rendering/passes.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/templates.hpp"
#include "startup/app_settings.hpp"
#include "startup/application.hpp"
#include "startup/test_device.hpp"

namespace {

// A signal handler may write little else than this type. Play looks at it once in each frame.
volatile std::sig_atomic_t interrupted = 0;

// The first signal ends the game between two frames; a second one ends the process at once.
void QuitOnSignals() {
    struct sigaction action {};
    action.sa_handler = [](int) { interrupted = 1; };
    // The handler is dropped for each signal separately: after one SIGINT the next SIGINT has its
    // default effect, but a first SIGTERM still only sets the flag.
    action.sa_flags = static_cast<int>(SA_RESETHAND);
    sigaction(SIGINT, &action, nullptr);
    sigaction(SIGTERM, &action, nullptr);
}

struct Options {
    std::string Resources = ".";
    std::string Data = ".";
    std::string Settings;
    double Seconds = 3;
};

// Takes names and values in pairs; the last of a repeated option wins. An unknown name, a missing
// value or seconds that are no number give nullopt, upon which main prints the usage.
std::optional<Options> ReadOptions(int count, char** texts) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = texts[i];
        // Must come before the value is read, as texts[count] is a null pointer.
        if (i + 1 == count) return std::nullopt;
        const std::string_view value = texts[i + 1];
        if (name == "--resources") options.Resources = value;
        else if (name == "--data") options.Data = value;
        else if (name == "--settings") options.Settings = value;
        else if (const auto seconds = platform::ParseNumber(value); name == "--seconds" && seconds) options.Seconds = *seconds;
        else return std::nullopt;
    }
    return options;
}

int Play(const Options& options) {
    using Clock = std::chrono::steady_clock;
    constexpr double secondsToEnter = 60;
    constexpr auto frameTime = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / 60));

    // The device comes first: the path of the preferences, the settings and the terminal all ask
    // for the current one.
    platform::Device::Use(std::make_shared<platform::DesktopDevice>(options.Resources, options.Data));
    const std::string preferences = platform::JoinPath(platform::Device::Current().DataFolder, "preferences.txt");
    platform::Preferences::Use(std::make_shared<platform::Preferences>(preferences));
    Dorrik::Settings::Apply(options.Settings);
    // Made before the world and therefore destroyed after it, so the Java answers stay in place
    // while the world is taken down.
    Dorrik::Terminal terminal;
    platform::World world;
    Dorrik::AppSettings::Init();
    Dorrik::TestDevice::Init();
    world.LoadScene("Start");
    // A handle and not a reference, since the game may destroy the start object while the loop
    // still passes it on.
    const platform::Handle<platform::SceneObject> start =
        &world.Instantiate(*platform::ReadTemplate(platform::LoadResource("Start.json").value()));

    std::optional<double> entered;
    auto before = Clock::now();
    while (!world.IsQuitting()) {
        const auto now = Clock::now();
        world.Frame(std::chrono::duration<double>(now - before).count());
        platform::RenderCameras();
        before = now;
        // After the frame, so that the terminal shows the pages as this frame left them.
        terminal.Update(start.Get());
        const double time = world.Clock.UnscaledTime;
        // Kept from the first sighting on, even if the object goes away later.
        if (!entered && world.Find("EntryPoint")) entered = time;
        // With the default of 3 seconds, a game entered at 4.5 is told to quit in the first frame
        // at 7.5 or later. The limit of a minute holds only while nobody is at the terminal, since
        // a person may take longer over a question.
        if (interrupted || (entered && time >= *entered + options.Seconds)) {
            Dorrik::DorrikApplication::Quit();
        } else if (!entered && time >= secondsToEnter && !Dorrik::Terminal::IsAttended()) {
            platform::Console::Error("The game's logic was not entered in time.");
            world.Quit(1);
        }
        // Counted from the start of the frame, so its own work is part of the sixtieth of a
        // second. After a longer frame this returns at once, and lost time is not made up by
        // shorter frames.
        std::this_thread::sleep_until(now + frameTime);
    }
    // Reached only when the loop ends normally; an exception goes straight to main.
    platform::Preferences::Current().Save();
    return world.ExitCode();
}

}  // namespace

// The exit code is 2 for wrong options, 1 for an exception that reached this point, and otherwise
// the one the world was left with.
int main(int count, char** texts) {
    const auto options = ReadOptions(count, texts);
    if (!options) {
        std::fputs("client [--resources FOLDER] [--data FOLDER] [--settings FILE] [--seconds NUMBER]\n", stderr);
        return 2;
    }
    QuitOnSignals();
    try {
        return Play(*options);
    } catch (const std::exception& error) {
        platform::Console::Exception(error);
        return 1;
    }
}
