// Whether the screen has a notch that layouts must keep clear of.
#pragma once

#include "core/debug/attributes.hpp"

namespace Dorrik::ScreenHelper {

class ScreenPaddingHelper {
public:
    static bool IsFringeScreen();

    // What the editor pretends. The padding itself asks only for the first.
    static constexpr MenuCheckedItemAttribute SimulateFringeScreenItem{"Tools/Ui/SimulateFringeScreen"};
    static constexpr MenuCheckedItemAttribute SimulateLandscapeRightItem{"Tools/Ui/SimulateLandscapeRight"};
    static bool SimulateFringeScreen();
    static void SetSimulateFringeScreen(bool value);
    static bool SimulateLandscapeRight();
    static void SetSimulateLandscapeRight(bool value);
};

}  // namespace Dorrik::ScreenHelper
