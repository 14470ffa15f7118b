/*
 * Turns simple figures into point lists for ImmediateGui and scales a GUI laid out for one screen
 * size to the real one. Lines, crosses and discs share the line shape, in which two successive
 * points make one line. The scope works through the global ImmediateGui::Matrix, so scopes must
 * end in the reverse order of their start.
 */
#include "core/debug/debug_drawing.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/device/device.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik {

using platform::ImmediateGui;
using platform::Rect;
using platform::Shape;
using platform::Vec3;

void GLHelper::DrawLine(Vec3 start, Vec3 end, Material& mat, Color color) {
    const Vec3 points[] = {start, end};
    ImmediateGui::Shapes(Shape::Line, points, mat, color);
}

void GLHelper::DrawRect(const Rect& rect, Material& mat, Color color) {
    const float right = rect.x + rect.width, top = rect.y + rect.height;
    // Corners go around the outline; swapping two neighbours would make the quad cross itself.
    const Vec3 points[] = {{rect.x, rect.y, 0}, {rect.x, top, 0}, {right, top, 0}, {right, rect.y, 0}};
    ImmediateGui::Shapes(Shape::Quad, points, mat, color);
}

void GLHelper::DrawRectCross(const Rect& rect, Material& mat, Color color) {
    const float middleX = rect.x + rect.width / 2, middleY = rect.y + rect.height / 2;
    const float right = rect.x + rect.width, top = rect.y + rect.height;
    DrawCross({rect.x, middleY, 0}, {right, middleY, 0}, {middleX, rect.y, 0}, {middleX, top, 0}, mat, color);
}

void GLHelper::DrawCross(Vec3 start1, Vec3 end1, Vec3 start2, Vec3 end2, Material& mat, Color color) {
    const Vec3 points[] = {start1, end1, start2, end2};
    ImmediateGui::Shapes(Shape::Line, points, mat, color);
}

// Chords close enough to fill the disc, one above and one below the centre for each step of the angle.
void GLHelper::DrawSolidCircle(Vec3 center, float radius, Material& mat, Color color) {
    std::vector<Vec3> points;
    // 901 steps from 0 to 90 degrees, with four points each.
    points.reserve(4 * 901);
    for (float angle = 0; angle <= 90; angle += 0.1f) {
        const float radians = angle * std::numbers::pi_v<float> / 180;
        const float dx = radius * std::cos(radians), dy = radius * std::sin(radians);
        for (const auto& [x, y] : {std::pair{dx, dy}, {-dx, dy}, {-dx, -dy}, {dx, -dy}}) points.push_back(center + Vec3{x, y, 0});
    }
    ImmediateGui::Shapes(Shape::Line, points, mat, color);
}

GUIScreenScope::GUIScreenScope(GUIScreen& screen, bool useUniformScaling, bool centerContent) {
    const platform::Resolution& real = platform::Device::Current().Screen;
    const auto width = static_cast<float>(real.Width), height = static_cast<float>(real.Height);
    // Must precede the scale, which divides by this height. A layout 1000 wide on a 2000 x 1000
    // screen gets the height 500, and both scales become 2.
    if (screen.matchWitch) screen.height = screen.width * height / width;
    Vec3 scale{width / screen.width, height / screen.height, 1}, offset;
    if (useUniformScaling) {
        // The smaller scale keeps the whole layout visible: 1000 x 500 on 2000 x 1500 gives 2 and
        // 3, so 2 is used, and centring leaves 250 pixels above and below.
        scale.x = scale.y = std::min(scale.x, scale.y);
        if (centerContent) offset = {(width - scale.x * screen.width) * 0.5f, (height - scale.y * screen.height) * 0.5f, 0};
    }
    // Replaces the matrix instead of multiplying it, so nested scopes don't add up. The old one is
    // already in _originalMatrix, as member initializers run before this body.
    ImmediateGui::Matrix = platform::Affine::Of(offset, platform::Quaternion::Identity(), scale);
}

static const platform::RegisterComponents<DrawAxis, DrawCircle, DrawWireCircle, DrawGrid_2D, DrawPath, DrawPos> registered;

}  // namespace Dorrik
