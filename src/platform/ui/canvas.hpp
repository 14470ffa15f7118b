// A sheet of the user interface. The topmost one covers the screen and follows its size; world space is then in pixels of the
// screen, from its lower left corner.
#pragma once

#include "platform/rendering/camera.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

class Canvas : public Component {
public:
    using Needs = UiRectangle;

    Handle<platform::Camera> Camera;  // through which it is seen; without one it lies right on the screen

    // Pixels of the screen for one unit of the canvas. A canvas inside another one has that one's.
    float ScaleFactor() const;
    virtual void SetScaleFactor(float factor);

    void WhenEnabled() override { CoverScreen(); }
    void EachFrameLate() override { CoverScreen(); }

    static void Members(auto& self, auto&& v) { v("Camera", self.Camera), v("ScaleFactor", self._scaleFactor); }

private:
    const Canvas* Above() const;
    void CoverScreen();

    float _scaleFactor = 1;
    Vec3 _covered;  // width, height and scale
};

// Fades everything on its object and below it.
class CanvasGroup : public Component {
public:
    float Alpha = 1;

    static void Members(auto& self, auto&& v) { v("Alpha", self.Alpha); }
};

}  // namespace platform
