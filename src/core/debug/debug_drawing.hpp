// Drawing by hand: lines and areas in pixels of the screen, a GUI of fixed size on any screen, and markers for the scene.
#pragma once

#include <vector>

#include "platform/rendering/immediate_gui.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik {

// Points are in pixels, from the lower left corner of the screen.
class GLHelper {
public:
    using Vec3 = platform::Vec3;
    using Material = platform::Material;
    using Color = platform::Color;

    static void DrawLine(Vec3 start, Vec3 end, Material& mat, Color color);
    // Filled.
    static void DrawRect(const platform::Rect& rect, Material& mat, Color color);
    // A plus sign as large as the rectangle.
    static void DrawRectCross(const platform::Rect& rect, Material& mat, Color color);
    static void DrawCross(Vec3 start1, Vec3 end1, Vec3 start2, Vec3 end2, Material& mat, Color color);
    static void DrawSolidCircle(Vec3 center, float radius, Material& mat, Color color);
};

// The size of screen that a GUI was laid out for.
struct GUIScreen {
    float width;
    float height;
    bool matchWitch;  // the height follows from the width and the shape of the real screen
    GUIScreen(float width, float height, bool matchWitch) : width(width), height(height), matchWitch(matchWitch) {}
};

// Until it ends, labels are laid out on the given screen and stretched to the real one: alike in both directions with
// useUniformScaling, and then in the middle with centerContent. It sets the screen's height where that follows from the width.
class GUIScreenScope {
public:
    GUIScreenScope(GUIScreen& screen, bool useUniformScaling, bool centerContent);
    ~GUIScreenScope() { CloseScope(); }
    GUIScreenScope(const GUIScreenScope&) = delete;

    void CloseScope() { platform::ImmediateGui::Matrix = _originalMatrix; }

private:
    platform::Affine _originalMatrix = platform::ImmediateGui::Matrix;
};

// Markers carry the settings of visual aids; the client itself shows nothing of them.
struct DrawAxis : platform::Component {
    float Length = 100;
    static void Members(auto& self, auto&& v) { v("Length", self.Length); }
};

struct DrawCircle : platform::Component {
    float radius = 10;
    platform::Color color{1, 0, 0, 0.2f};
    static void Members(auto& self, auto&& v) { v("radius", self.radius), v("color", self.color); }
};

struct DrawWireCircle : platform::Component {
    float radius = 10;
    platform::Color color{1, 0, 0, 0.2f};
    static void Members(auto& self, auto&& v) { v("radius", self.radius), v("color", self.color); }
};

struct DrawGrid_2D : platform::Component {
    float cell = 5;
    platform::Vec2 range{10, 10};
    platform::Color horizColor{1, 0, 0, 0.6f};
    platform::Color vertColor{0, 0, 1, 0.6f};
    static void Members(auto& self, auto&& v) {
        v("cell", self.cell), v("range", self.range), v("horizColor", self.horizColor), v("vertColor", self.vertColor);
    }
};

struct DrawPath : platform::Component {
    std::vector<std::vector<platform::Vec3>> _vector3List;
    void Setup(std::vector<std::vector<platform::Vec3>> path) { _vector3List = std::move(path); }
    static void Members(auto& self, auto&& v) { v("_vector3List", self._vector3List); }
};

struct DrawPos : platform::Component {
    float nameLabelDis = 120;
    float radius = 100;
    platform::Color color{1, 0, 0, 1};
    bool hide = false;
    static void Members(auto& self, auto&& v) {
        v("nameLabelDis", self.nameLabelDis), v("radius", self.radius), v("color", self.color), v("hide", self.hide);
    }
};

}  // namespace Dorrik
