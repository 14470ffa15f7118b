// Labels and plain shapes that are drawn anew in every frame, on top of everything: counters, markers, visual aids.
// A component that draws them subscribes to World::Drawing while it is enabled.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

#include "platform/basics/geometry.hpp"
#include "platform/rendering/rendering.hpp"

namespace platform {

// Where a label's text stands in its rectangle.
enum class LabelAnchor { UpperLeft, UpperCenter };

struct LabelStyle {
    ::platform::Color Color = ::platform::Color::White();
    std::int32_t FontSize = 13;
    LabelAnchor Anchor = LabelAnchor::UpperLeft;
    bool Clips = true;  // shows only what is inside the rectangle
};

enum class Shape { Line, Quad };  // two and four points each

// Puts on the screen what the GUI draws. There is none on a device without a screen.
class GuiPainter {
public:
    virtual ~GuiPainter() = default;
    // The matrix leads from the rectangle's units to pixels of the screen with y downward. Tags like <size=50> format the text.
    virtual void Label(const Affine& matrix, const Rect& area, std::string_view text, const LabelStyle& style) = 0;
    // Points in pixels of the screen, in the material's first pass. The painter's other drawing goes on as before.
    virtual void Shapes(Shape shape, std::span<const Vec3> points, Material& material, Color color) = 0;
};

class ImmediateGui {
public:
    // Replaces where labels and shapes go; null is nowhere.
    static void Use(std::shared_ptr<GuiPainter> painter);

    // For all labels from now on; whoever sets it sets it back.
    static inline Affine Matrix;

    static void Label(const Rect& area, std::string_view text, const LabelStyle& style);
    static void Shapes(Shape shape, std::span<const Vec3> points, Material& material, Color color);
};

}  // namespace platform
