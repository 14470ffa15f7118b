// Pictures: textures, and the parts of them that are shown.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/rendering/loaded_asset.hpp"

namespace platform {

class Texture : public LoadedAsset {
public:
    std::string Name;
    int Width = 0, Height = 0;  // in pixels
    std::string File;           // the PNG file that it comes from
    // What the program itself painted, row by row from the top: red, green, blue and opacity, a byte each; or the opacity alone,
    // for the letters of a font.
    std::string Pixels;
    std::vector<std::uint8_t> Opacity;
    // Grows when more was painted: copies of the texture, as on the device's graphics chip, are out of date then.
    std::uint32_t Revision = 0;

    // One opaque pixel, for what has a colour but no picture.
    static const std::shared_ptr<Texture>& White();
    // Null when the bytes are no PNG file. Its name is that of the path, without folders and ending.
    static std::shared_ptr<Texture> FromPng(std::string_view file, std::string_view path);
};

// Widths at the four sides of a rectangle.
struct Sides {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
    bool operator==(const Sides&) const = default;
    static void Members(auto& self, auto&& v) {
        v("Left", self.Left), v("Bottom", self.Bottom), v("Right", self.Right), v("Top", self.Top);
    }
};

// A part of a texture.
class Sprite : public LoadedAsset {
public:
    std::string Name;
    std::shared_ptr<platform::Texture> Texture;
    Rect Area;                // in pixels of the texture, from its lower left corner
    float PixelsPerUnit = 1;  // pixels for one unit of the canvas
    Sides Border;             // in pixels: what keeps its size when a sliced picture is stretched
    Sides Padding;            // in pixels: empty sides that were cut off from the area, but count for the size

    // Its outline, where it is drawn as more than a rectangle: points in units from the middle of the area, and their texture
    // coordinates. Three points a triangle.
    std::vector<Vec2> Vertices, TextureCoordinates;
    std::vector<std::int32_t> Triangles;

    // With the padding, in units of the canvas.
    Vec2 Size() const;
    // Whether it has triangles of its own, all of whose points are there.
    bool HasOutline() const;
    // The smallest rectangle around its points.
    Rect Outline() const;
    // In texture coordinates: the whole area, and what the border leaves of it.
    Rect OuterUv() const { return UvOf({}); }
    Rect InnerUv() const { return UvOf(Border); }

    // All of the texture.
    static std::shared_ptr<Sprite> Of(std::shared_ptr<platform::Texture> texture);

    static void Members(auto& self, auto&& v) {
        v("Name", self.Name), v("Texture", self.Texture), v("Area", self.Area), v("PixelsPerUnit", self.PixelsPerUnit);
        v("Border", self.Border), v("Padding", self.Padding);
        v("Vertices", self.Vertices), v("TextureCoordinates", self.TextureCoordinates), v("Triangles", self.Triangles);
    }

private:
    Rect UvOf(const Sides& without) const;
};

// The texture as a PNG file. Without pixels for its size this is an ArgumentError.
std::string EncodePng(const Texture& texture);

// Pictures that are part of the installed application, by their path without the ending ".png". Null when there is none.
std::shared_ptr<Texture> LoadTextureResource(const std::string& path);
std::shared_ptr<Sprite> LoadSpriteResource(const std::string& path);

}  // namespace platform
