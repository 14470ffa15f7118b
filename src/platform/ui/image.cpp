#include "platform/ui/image.hpp"

#include <png.h>

#include <algorithm>
#include <utility>

#include "platform/basics/errors.hpp"
#include "platform/device/resources.hpp"

namespace platform {

void Image::SetSprite(std::shared_ptr<platform::Sprite> sprite) {
    if (sprite == _sprite) return;
    _sprite = std::move(sprite);
    MarkAll();
}

void Image::SetKind(ImageKind kind) {
    if (std::exchange(_kind, kind) != kind) MarkVertices();
}

void Image::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(_fillAmount, amount) != amount) MarkVertices();
}

void RawImage::SetTexture(std::shared_ptr<platform::Texture> texture) {
    if (texture == _texture) return;
    _texture = std::move(texture);
    MarkVertices();
    MarkMaterial();
}

void RawImage::SetUvRect(Rect part) {
    if (std::exchange(_uvRect, part) != part) MarkVertices();
}

// A PNG file begins with eight fixed bytes and the chunk IHDR, which begins with width and height, high byte first.
std::shared_ptr<Texture> LoadTextureResource(const std::string& path) {
    const auto file = LoadResource(path + ".png");
    if (!file || file->size() < 24) return nullptr;
    if (!file->starts_with("\x89PNG\r\n\x1a\n") || file->compare(12, 4, "IHDR") != 0) return nullptr;
    const auto number = [&](std::size_t at) {
        int value = 0;
        for (std::size_t i = at; i < at + 4; ++i) value = value * 256 + static_cast<unsigned char>((*file)[i]);
        return value;
    };
    auto texture = std::make_shared<Texture>();
    texture->Name = path.substr(path.rfind('/') + 1);
    texture->Width = number(16);
    texture->Height = number(20);
    texture->File = *file;
    return texture;
}

std::shared_ptr<Sprite> LoadSpriteResource(const std::string& path) {
    const auto texture = LoadTextureResource(path);
    if (!texture) return nullptr;
    auto sprite = std::make_shared<Sprite>();
    sprite->Area = {0, 0, static_cast<float>(texture->Width), static_cast<float>(texture->Height)};
    return sprite;
}

std::string EncodePng(const Texture& texture) {
    if (texture.Pixels.empty() && !texture.File.empty()) return texture.File;
    const auto width = static_cast<std::size_t>(std::max(texture.Width, 0)),
               height = static_cast<std::size_t>(std::max(texture.Height, 0));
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
    file.resize(size);
    return file;
}

}  // namespace platform
