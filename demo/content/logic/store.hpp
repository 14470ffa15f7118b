// Stands in for the device's store, which on a phone is native code. It sells everything at once. What was sold and not yet consumed
// it keeps in a file, because a real store outlives the game.
#pragma once

#include <string>

#include "platform/device/java_scripted.hpp"

namespace Dorrik::ShopLogic {

void InstallStore(platform::ScriptedJava& java, const std::string& file);

}  // namespace Dorrik::ShopLogic
