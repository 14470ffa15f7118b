// Players who come from one store's game center get extras on that day.
#pragma once

#include "core/debug/attributes.hpp"

namespace Dorrik::QuilpSDK {

class VivoGameCenterPrivilege {
public:
    static void OpenGameCenter();
    // Today, by the device's clock. Once true it stays so until the date changes, also in later runs.
    static bool FromGameCenter();

    // What the editor pretends.
    static constexpr MenuCheckedItemAttribute SimFromGameCenterItem{"Tools/Vivo/FromGameCenter"};
    static bool SimFromGameCenter();
    static void SetSimFromGameCenter(bool value);
};

}  // namespace Dorrik::QuilpSDK
