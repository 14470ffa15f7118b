/*
 * Passes two requests of the game on to the platform, opening an address and quitting; an empty
 * address is only reported on the console, on iOS too.
 */
#include "startup/application.hpp"

#include "platform/basics/console.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Console;
using platform::Device;

void DorrikApplication::OpenURL(const std::string& url) {
    if (url.empty()) return Console::Error("OpenURL failed: URL is null or empty.");
    if (Device::Current().Kind != platform::DeviceKind::Ios) Device::Current().OpenUrl(url);
}

void DorrikApplication::Quit() {
    Console::Info("Application is quitting.");
    platform::World::Current().Quit();
}

}  // namespace Dorrik
