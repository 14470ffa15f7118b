// One content package: its versions, and the assets of the active one.
#pragma once

#include <memory>
#include <string>

#include "platform/content/assets.hpp"

namespace platform {

std::shared_ptr<AssetPackage> MakePackage(std::string name);

}  // namespace platform
