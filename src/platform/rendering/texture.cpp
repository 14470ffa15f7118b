/*
 * Makes textures and sprites from PNG data, works out the measures of sprites, and writes textures
 * as PNG files. Loading reads no more than the header: FromPng takes the size from it and keeps
 * the whole file in the texture, with Pixels left empty. EncodePng hands such a file back as it is
 * and compresses only painted pixels.
 */
#include "platform/rendering/texture.hpp"

#include <png.h>

#include <algorithm>

#include "platform/basics/errors.hpp"
#include "platform/device/resources.hpp"

namespace platform {

const std::shared_ptr<Texture>& Texture::White() {
    // Made at the first call and shared by all later ones, so a change to it would show
    // everywhere.
    static const auto white = [] {
        const auto texture = std::make_shared<Texture>();
        texture->Name = "White";
        texture->Width = texture->Height = 1;
        texture->Opacity = {255};
        return texture;
    }();
    return white;
}

Vec2 Sprite::Size() const {
    // An area 90 wide with 5 of padding on both sides and 50 pixels per unit is 2 units wide.
    return Vec2{Padding.Left + Area.width + Padding.Right, Padding.Bottom + Area.height + Padding.Top} * (1 / PixelsPerUnit);
}

bool Sprite::HasOutline() const {
    // The test for an empty list is needed, since all_of accepts one. After true, each entry can
    // be used as an index into Vertices.
    return !Triangles.empty() && Triangles.size() % 3 == 0 && std::ranges::all_of(Triangles, [&](std::int32_t point) {
        return point >= 0 && static_cast<std::size_t>(point) < Vertices.size();
    });
}

Rect Sprite::Outline() const {
    if (Vertices.empty()) return {};
    // Starts from a real point, not from zero, or the rectangle would always include the origin.
    Vec2 min = Vertices.front(), max = min;
    for (const Vec2 point : Vertices) {
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

Rect Sprite::UvOf(const Sides& without) const {
    if (!Texture || Texture->Width <= 0 || Texture->Height <= 0) return {};
    const auto width = static_cast<float>(Texture->Width), height = static_cast<float>(Texture->Height);
    // In a texture 100 wide, an area from 20 with width 40 gives x 0.2 and width 0.4; without
    // borders of 10 left and right it is 0.3 and 0.2.
    return {(Area.x + without.Left) / width, (Area.y + without.Bottom) / height,
            (Area.width - without.Left - without.Right) / width, (Area.height - without.Bottom - without.Top) / height};
}

// A PNG file begins with eight fixed bytes and the chunk IHDR, which begins with width and height, high byte first.
std::shared_ptr<Texture> Texture::FromPng(std::string_view file, std::string_view path) {
    // 24 bytes reach to the end of the height: 8 fixed ones, 4 for the chunk's length, 4 for its
    // name, then 4 each for width and height.
    if (file.size() < 24 || !file.starts_with("\x89PNG\r\n\x1a\n") || file.substr(12, 4) != "IHDR") return nullptr;
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        // Bytes 0, 0, 1, 0 give 256. The cast keeps bytes above 127 from counting as negative.
        for (std::size_t i = at; i < at + 4; ++i) value = value * 256 + static_cast<unsigned char>(file[i]);
        return static_cast<int>(value);
    };
    const int width = number(16), height = number(20);
    // Also turns away sizes too large for an int, which have become negative.
    if (width <= 0 || height <= 0) return nullptr;
    auto texture = std::make_shared<Texture>();
    // Without a slash, npos + 1 is 0 and the whole path remains. "ui/star.png" gives "star".
    const std::string_view name = path.substr(path.rfind('/') + 1);
    texture->Name = name.substr(0, name.rfind('.'));
    texture->Width = width;
    texture->Height = height;
    texture->File = file;
    return texture;
}

// The texture must not be null. It is moved last, after its name and size have been read.
std::shared_ptr<Sprite> Sprite::Of(std::shared_ptr<platform::Texture> texture) {
    auto sprite = std::make_shared<Sprite>();
    sprite->Name = texture->Name;
    sprite->Area = {0, 0, static_cast<float>(texture->Width), static_cast<float>(texture->Height)};
    sprite->Texture = std::move(texture);
    return sprite;
}

std::shared_ptr<Texture> LoadTextureResource(const std::string& path) {
    const auto file = LoadResource(path + ".png");
    return file ? Texture::FromPng(*file, path + ".png") : nullptr;
}

std::shared_ptr<Sprite> LoadSpriteResource(const std::string& path) {
    auto texture = LoadTextureResource(path);
    return texture ? Sprite::Of(std::move(texture)) : nullptr;
}

std::string EncodePng(const Texture& texture) {
    if (texture.Pixels.empty() && !texture.File.empty()) return texture.File;
    const auto width = static_cast<std::size_t>(std::max(texture.Width, 0)),
               height = static_cast<std::size_t>(std::max(texture.Height, 0));
    // Four bytes a pixel: 2 by 3 pixels need 24. The test for empty pixels matters for a size of
    // zero, which they would match.
    if (texture.Pixels.empty() || texture.Pixels.size() != width * height * 4)
        throw ArgumentError("The texture has no pixels for its size.", "texture");
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string file(size, '\0');
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, texture.Pixels.data(), 0, nullptr))
        throw InvalidOperationError(image.message);
    // The buffer was made for the largest possible file; the call has set size to the bytes really
    // written.
    file.resize(size);
    return file;
}

}  // namespace platform
