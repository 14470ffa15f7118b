// A sheet of the user interface. The topmost one covers the screen and follows its size; world space is then in pixels of the
// screen, from its lower left corner. With a camera it stands in the scene, where it covers what that camera sees. One that is in the
// world stands there like any other object.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "platform/rendering/camera.hpp"
#include "platform/rendering/rendering.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

// What a component puts on its canvas. Nothing without a mesh.
struct CanvasDrawing {
    std::shared_ptr<Mesh> DrawnMesh;  // in the space of its object
    std::shared_ptr<Material> DrawnMaterial;
    std::shared_ptr<Texture> DrawnTexture;
    Color Tint = Color::White();  // times the colours of the vertices
    bool Hidden = false;          // kept up to date, but not drawn
};

// Shows a mesh that others make.
class CanvasRenderer : public Component, public CanvasDrawing {
public:
    using Needs = UiRectangle;

    void Clear() { static_cast<CanvasDrawing&>(*this) = {}; }
};

class Canvas : public Component {
public:
    using Needs = UiRectangle;
    static constexpr int ExecutionOrder = 1000;  // after what moves its camera

    Handle<platform::Camera> Camera;  // through which it is seen; without one it lies right on the screen
    bool PixelPerfect = false;        // what can begins at whole pixels
    bool IsInWorld = false;           // it doesn't cover the screen
    float PlaneDistance = 100;        // how far from its camera it stands

    // Pixels of the screen for one unit of the canvas. A canvas inside another one has that one's.
    float ScaleFactor() const;
    virtual void SetScaleFactor(float factor);

    struct Shown {
        const CanvasDrawing* Drawing;
        Affine ToWorld;
        float Alpha;               // of the groups above
        std::optional<Rect> Clip;  // in the space of the canvas: masks hide what is outside
    };
    // All that is drawn on it, from back to front.
    std::vector<Shown> Drawings() const;

    void WhenEnabled() override { CoverScreen(); }
    void EachFrameLate() override { CoverScreen(); }

    static void Members(auto& self, auto&& v) {
        v("Camera", self.Camera), v("ScaleFactor", self._scaleFactor), v("PixelPerfect", self.PixelPerfect);
        v("IsInWorld", self.IsInWorld), v("PlaneDistance", self.PlaneDistance);
    }

private:
    const Canvas* Above() const;
    void CoverScreen();

    float _scaleFactor = 1;
};

// Fades everything on its object and below it.
class CanvasGroup : public Component {
public:
    float Alpha = 1;

    static void Members(auto& self, auto&& v) { v("Alpha", self.Alpha); }
};

}  // namespace platform
