// Layouts are made for a canvas of 2340 x 1080. On a narrower screen the canvas keeps that width and grows in height, on a wider one
// it keeps the height.
#pragma once

#include "platform/device/device.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik {

// Remembers for what size of the screen a component has done its work.
class ScreenSizeWatch {
public:
    // Whether the screen has a size, and another one than at the last call that was answered with yes.
    bool Changed();

private:
    std::int32_t _screenWidth = 0, _screenHeight = 0;
};

// Drives the canvas scaler on its object.
class CanvasScalerController : public platform::Component {
public:
    static constexpr float ReferenceWidth = 2340;
    static constexpr float ReferenceHeight = 1080;

    // On the screen as it is now: which side is kept, and the size of the canvas.
    static bool IsMatchWidth();
    static float ActiveWidth();
    static float ActiveHeight();

    void WhenCreated() override { EachFrame(); }
    void EachFrame() override;

private:
    ScreenSizeWatch _screen;
};

}  // namespace Dorrik
