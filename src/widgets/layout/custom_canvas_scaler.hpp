// Stands its canvas in the world, in front of a perspective camera, at the scale that it would have on the screen.
#pragma once

#include "platform/ui/canvas_scaler.hpp"

namespace Dorrik::CustomUI {

class CustomCanvasScaler : public platform::CanvasScaler {
public:
    bool ForceWorldRend = true;  // else it is a plain canvas scaler

    // Done once, as soon as the canvas has a camera.
    void ForceWorldMode();

    // Before the canvas covers the screen, which would move it.
    void WhenValidated() override { PutIntoWorld(); }
    void WhenCreated() override { PutIntoWorld(); }
    void EachFrame() override;

    static void Members(auto& self, auto&& v) {
        CanvasScaler::Members(self, v);
        v("ForceWorldRend", self.ForceWorldRend);
    }

protected:
    // In the world the scale is set once, whatever becomes of the screen and the settings.
    void Scale() override;

private:
    void PutIntoWorld();
    bool StandsInWorld() const;

    bool worldForced = false;
    platform::Vec2 _ScreenSize;  // the first one known
};

}  // namespace Dorrik::CustomUI
