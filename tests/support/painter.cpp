/*
 * Draws a canvas in software. PaintCanvas takes the canvas's drawings in their order and turns the
 * vertices of each mesh into corners, with a place on the screen and one on the canvas, a texture
 * point and a tinted colour. Paper fills the triangles between them pixel by pixel, blending each
 * over what is already there, so later drawings cover earlier ones. At the end the pixels are
 * saved as a PNG.
 */
#include "support/painter.hpp"

#include <algorithm>
#include <cmath>
#include <vector>

#include "platform/basics/color_bytes.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/ui/hits.hpp"

using namespace platform;

namespace {

struct Corner {
    Vec2 Place;  // in pixels, with y upward
    // Kept beside the pixels because the clip rectangle is tested in the canvas's own coordinates.
    Vec2 OnCanvas;
    Vec2 Uv;
    ::Color Color;
};

class Paper {
public:
    Paper(int width, int height) : _width(width), _height(height), _pixels(std::size_t(width * height), {90, 100, 115, 255}) {}

    void Paint(const Corner& a, const Corner& b, const Corner& c, const Canvas::Shown& shown) {
        // Twice the signed area of the triangle: (0,0), (4,0), (0,4) gives 16, the opposite turn
        // -16.
        const auto area = [](Vec2 from, Vec2 to, Vec2 point) {
            return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
        };
        const float whole = area(a.Place, b.Place, c.Place);
        // Corners on one line enclose nothing, and the area is divided by below.
        if (whole == 0) return;
        const auto [left, right] = std::minmax({a.Place.x, b.Place.x, c.Place.x});
        const auto [low, high] = std::minmax({a.Place.y, b.Place.y, c.Place.y});
        // Starts at the picture's edge when the triangle begins outside; the loops' conditions do
        // the same for the far edges.
        const auto first = [](float edge) { return std::max(static_cast<int>(std::floor(edge)), 0); };
        for (int y = first(low); y < std::min(high, float(_height)); ++y)
            for (int x = first(left); x < std::min(right, float(_width)); ++x) {
                const Vec2 middle{float(x) + 0.5f, float(y) + 0.5f};
                // The shares of the corners in this pixel, which add up to 1. Dividing by the
                // signed area makes them positive inside for either turn. For (0,0), (4,0), (0,4)
                // and the middle (0.5,0.5) they are 12/16, 2/16 and 2/16, that is 0.75, 0.125 and
                // 0.125.
                const float ofA = area(b.Place, c.Place, middle) / whole, ofB = area(c.Place, a.Place, middle) / whole;
                const float ofC = 1 - ofA - ofB;
                if (ofA < 0 || ofB < 0 || ofC < 0) continue;
                const auto mixed = [&](auto of) { return of(a) * ofA + of(b) * ofB + of(c) * ofC; };
                if (shown.Clip && !Contains(*shown.Clip, mixed([](const Corner& p) { return p.OnCanvas; }))) continue;
                ::Color color{mixed([](const Corner& p) { return p.Color.r; }), mixed([](const Corner& p) { return p.Color.g; }),
                              mixed([](const Corner& p) { return p.Color.b; }), mixed([](const Corner& p) { return p.Color.a; })};
                color.a *= Opacity(shown.Drawing->DrawnTexture.get(), mixed([](const Corner& p) { return p.Uv; }));
                // Places count y upward but rows are stored from the top: at a height of 1080, y =
                // 0 goes to row 1079.
                Color32& pixel = _pixels[std::size_t((_height - 1 - y) * _width + x)];
                const ::Color below = ToColor(pixel);
                pixel = ToColor32({std::lerp(below.r, color.r, color.a), std::lerp(below.g, color.g, color.a),
                                   std::lerp(below.b, color.b, color.a), 1});
            }
    }

    void Save(const std::string& file) const {
        Texture texture;
        texture.Width = _width;
        texture.Height = _height;
        texture.Pixels.assign(reinterpret_cast<const char*>(_pixels.data()), _pixels.size() * sizeof(Color32));
        ReplaceFile(file, EncodePng(texture));
    }

private:
    // Between the four pixels around the point.
    static float Opacity(const Texture* texture, Vec2 uv) {
        // Without a texture, or with one that has no opacity, the area is filled plainly.
        if (!texture || texture->Opacity.empty()) return 1;
        // The middles of pixels lie at halves. At a width of 2, u = 0.25 gives x = 0, exactly the
        // first column, and u = 0.5 gives x = 0.5, an even mix of both. The second coordinate is
        // turned round, as rows run downward.
        const float x = uv.x * float(texture->Width) - 0.5f, y = (1 - uv.y) * float(texture->Height) - 0.5f;
        const auto at = [&](float column, float row) {
            // Beyond the edge the outermost pixel is repeated.
            const int i = std::clamp(int(column), 0, texture->Width - 1), j = std::clamp(int(row), 0, texture->Height - 1);
            return float(texture->Opacity[std::size_t(j * texture->Width + i)]) / 255;
        };
        const float left = std::floor(x), top = std::floor(y);
        return std::lerp(std::lerp(at(left, top), at(left + 1, top), x - left),
                         std::lerp(at(left, top + 1), at(left + 1, top + 1), x - left), y - top);
    }

    int _width, _height;
    std::vector<Color32> _pixels;
};

}  // namespace

void PaintCanvas(const Canvas& canvas, const std::string& file) {
    Paper paper(Device::Current().Screen.Width, Device::Current().Screen.Height);
    // Leads from the world back to the canvas's own space, where clipping happens.
    const Affine toCanvas = canvas.Owner().Transform().LocalToWorld().Inverse();
    for (const Canvas::Shown& shown : canvas.Drawings()) {
        const Mesh& mesh = *shown.Drawing->DrawnMesh;
        const ::Color tint = shown.Drawing->Tint;
        const auto corner = [&](std::int32_t vertex) {
            const auto i = std::size_t(vertex);
            // Alpha scales only the opacity: a vertex at 1 with a tint of 0.5 and an Alpha of 0.5
            // ends at 0.25.
            const ::Color color = ToColor(mesh.Colors[i]);
            const Vec3 place = shown.ToWorld.Point(mesh.Vertices[i]), onCanvas = toCanvas.Point(place);
            return Corner{Camera::ToScreen(canvas.Camera.Get(), place),
                          {onCanvas.x, onCanvas.y},
                          mesh.TextureCoordinates[i],
                          {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a * shown.Alpha}};
        };
        // Adding to i instead of subtracting from the unsigned size keeps an empty mesh from
        // wrapping round.
        for (std::size_t i = 0; i + 2 < mesh.Triangles.size(); i += 3)
            paper.Paint(corner(mesh.Triangles[i]), corner(mesh.Triangles[i + 1]), corner(mesh.Triangles[i + 2]), shown);
    }
    paper.Save(file);
}
