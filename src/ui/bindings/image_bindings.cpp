/*
 * Puts the picture of a name on a sprite or texture widget and then sizes the widget. A new name
 * goes through Load and Show, and the size is touched only when a picture was really set.
 * MakePixelPerfect wins over UseCustomSize, and with neither the size stays. Sprites can also load
 * asynchronously, where a running number decides whether a finished picture is still wanted.
 */
#include "ui/bindings/image_bindings.hpp"

#include <cmath>

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding::Widgets {

using platform::Image;
using platform::RawImage;
using platform::Sprite;
using platform::Texture;
using platform::Vec2;

namespace {

// Null without a widget to show it, a name or a loader.
template <class Picture, class Widget>
std::shared_ptr<Picture> Load(const platform::Handle<Widget>& image, const std::string& name,
                              const PictureLoader<Picture>& loader) {
    // The tests come first, so the loader is never called for a missing widget or an empty name,
    // and an unset loader is never called at all.
    return image && !name.empty() && loader ? loader(name) : nullptr;
}

bool Show(const platform::Handle<Image>& image, const std::string& name, const PictureLoader<Sprite>& loader) {
    const auto sprite = Load(image, name, loader);
    if (sprite) image->SetSprite(sprite);
    return sprite != nullptr;
}

bool Show(const platform::Handle<RawImage>& image, const std::string& name, const PictureLoader<Texture>& loader) {
    const auto texture = Load(image, name, loader);
    if (texture) image->SetTexture(texture);
    return texture != nullptr;
}

void SetFreeSize(platform::UiRectangle& rectangle, Vec2 size) {
    // With both anchors in one point the rectangle no longer stretches with its parent, so the
    // size set next is the real one. The anchors must therefore come first.
    rectangle.SetAnchorMax(rectangle.AnchorMin());
    rectangle.SetSize(size);
}

void SetSpriteSize(Image& image, Vec2 scale) {
    // Images of another kind, such as sliced or tiled ones, keep their size, since theirs doesn't
    // follow from the sprite.
    if (image.Kind() == platform::ImageKind::Simple) UiImageBinding::SetNativeSize(image, scale);
}

// Keeps the length along the axis and gives the other one the proportions of the picture.
Vec2 InProportion(Vec2 size, Vec2 picture, ScreenAxis kept) {
    // A size of 100 x 100 and a picture of 50 x 25 give 100 x 50 when the horizontal length is
    // kept. The picture's sides are divisors and must not be 0.
    if (kept == ScreenAxis::Horizontal) return {size.x, size.x * picture.y / picture.x};
    return {size.y * picture.x / picture.y, size.y};
}

}  // namespace

void ShowPicture(const platform::Handle<Image>& image, const std::string& name, const PictureLoader<Sprite>& loader,
                 bool makePixelPerfect, Vec2 scale) {
    if (Show(image, name, loader) && makePixelPerfect) SetSpriteSize(*image, scale);
}

void ShowPicture(const platform::Handle<RawImage>& image, const std::string& name, const PictureLoader<Texture>& loader,
                 bool makePixelPerfect, Vec2 scale) {
    if (Show(image, name, loader) && makePixelPerfect) UiRawImageBinding::SetNativeSize(*image, scale);
}

// ---- Sprites ----

void UiImageBinding::SetNativeSize(platform::Image& image, Vec2 scale) {
    if (!image.Sprite()) return;
    const platform::Rect& area = image.Sprite()->Area;
    // An area of 200 x 100 pixels at 2 pixels per unit and a scale of 1 becomes 100 x 50.
    SetFreeSize(image.Rectangle(), scale * Vec2{area.width, area.height} * (1 / image.Sprite()->PixelsPerUnit));
    image.MarkAll();
}

void UiImageBinding::SetCustomSize(platform::Image& image, Vec2 customSize, bool clampLength, std::optional<ScreenAxis> fixedAxis,
                                   Vec2 scale) {
    Vec2 size = customSize * scale;
    if (image.Sprite()) {
        const Vec2 sprite{image.Sprite()->Area.width, image.Sprite()->Area.height};
        // Clamping keeps the shorter fit. A box of 200 x 100 and a sprite of 50 x 50 give 4 > 2,
        // so the box is wider, the height stays and the result is 100 x 100. A fixed axis takes
        // precedence over clamping.
        const bool isWider = size.x / sprite.x > size.y / sprite.y;  // the box than the sprite
        if (fixedAxis) size = InProportion(size, sprite, *fixedAxis);
        else if (clampLength) size = InProportion(size, sprite, isWider ? ScreenAxis::Vertical : ScreenAxis::Horizontal);
    }
    image.Rectangle().SetSize(size);
    image.MarkAll();
}

void UiImageBinding::Resize() {
    if (MakePixelPerfect) SetSpriteSize(*Image, Scale);
    else if (UseCustomSize) SetCustomSize(*Image, CustomSize, ClampSize, FixedAxis, Scale);
}

void UiImageBinding::UpdateScale(float scale) {
    // Kept even without an image, so that the next picture is sized with it.
    Scale = {scale, scale};
    if (Image) Resize();
}

void UiImageBinding::ApplyNewValue(const std::string& name) {
    if (UseAsyncSpriteLoader) return ApplyValueAsync(name);
    if (!Show(Image, name, SpriteLoader)) return;
    // Makes a picture that is still loading asynchronously outdated, or it would later replace
    // this one. A name that found no picture doesn't get here and outdates nothing.
    ++_latestName;
    Resize();
}

void UiImageBinding::ApplyValueAsync(const std::string& name) {
    // A name that is turned away here takes no number, so a picture already on its way is still
    // shown.
    if (Image && !name.empty() && AsyncSpriteLoader) ShowLoaded(this, name);
}

// The handle and the name are taken by value, because the coroutine outlives the call that started
// it.
platform::Task<> UiImageBinding::ShowLoaded(platform::Handle<UiImageBinding> self, std::string name) {
    // Taken before the wait: of names A and B, A gets 1 and B gets 2, and A's picture is dropped
    // whenever it comes, even if B turns out to have none.
    const std::int32_t number = ++self->_latestName;
    const auto sprite = co_await AsyncSpriteLoader(name);
    // During the wait the binding or its image may have been destroyed, so both are tested again,
    // and self before its members are read.
    if (!sprite || !self || !self->Image || number != self->_latestName) co_return;
    self->Image->SetSprite(sprite);
    self->Resize();
}

void UiImageBinding::ShowInPlainSize(const std::string& name, const PictureLoader<Sprite>& loader) {
    if (!Show(Image, name, loader)) return;
    // Without clamping or an axis the custom size is taken as it is, and the sprite's proportions
    // don't count.
    if (MakePixelPerfect) SetSpriteSize(*Image, Scale);
    else if (UseCustomSize) SetCustomSize(*Image, CustomSize, false, std::nullopt, Scale);
}

// ---- Textures ----

Vec2 UiRawImageBinding::GetTextureOrgSize() const {
    return RawImage && RawImage->Texture() ? GetTextureOrgSize(*RawImage->Texture()) : Vec2{};
}

Vec2 UiRawImageBinding::GetTextureOrgSize(const Texture& texture) {
    const Vec2 size = TextureSizeLoader ? TextureSizeLoader(texture.Name) : Vec2{};
    // The squared length is compared, so a size shorter than about 0.00001 counts as unknown and
    // the texture's own pixels are used.
    if (size.x * size.x + size.y * size.y >= 1e-10f) return size;
    return {static_cast<float>(texture.Width), static_cast<float>(texture.Height)};
}

void UiRawImageBinding::SetNativeSize(platform::RawImage& rawImage, Vec2 scale) {
    if (!rawImage.Texture()) return;
    const Vec2 whole = GetTextureOrgSize(*rawImage.Texture());
    const platform::Rect part = rawImage.UvRect();
    // Only the part in the UV rectangle counts: a texture of 256 x 128 with a part of 0.5 x 0.5
    // gives 128 x 64. Each side is rounded to whole pixels before the scale is applied.
    SetFreeSize(rawImage.Rectangle(), scale * Vec2{std::nearbyint(whole.x * part.width), std::nearbyint(whole.y * part.height)});
}

void UiRawImageBinding::SetCustomSize(platform::RawImage& rawImage, Vec2 customSize, Vec2 originSize, bool fixedLength,
                                      ScreenAxis fixedAxis, Vec2 scale) {
    const Vec2 size = customSize * scale;
    // The test for a texture also guards the division in InProportion, as Resize passes an origin
    // size of (0, 0) when there is none.
    rawImage.Rectangle().SetSize(rawImage.Texture() && fixedLength ? InProportion(size, originSize, fixedAxis) : size);
    rawImage.MarkAll();
}

void UiRawImageBinding::Resize() {
    // Unlike SetNativeSize, this takes the whole texture whatever the UV rectangle is, and leaves
    // the anchors alone.
    if (MakePixelPerfect) RawImage->Rectangle().SetSize(GetTextureOrgSize() * Scale);
    else if (UseCustomSize) SetCustomSize(*RawImage, CustomSize, GetTextureOrgSize(), FixedLength, FixedAxis, Scale);
}

void UiRawImageBinding::UpdateScale(float scale) {
    Scale = {scale, scale};
    if (RawImage) Resize();
}

void UiRawImageBinding::ApplyNewValue(const std::string& name) {
    if (Show(RawImage, name, TextureLoader)) Resize();
}

void UiResourcesRawImageBinding::ApplyNewValue(const std::string& path) {
    // Resize isn't used here: the native size follows the UV rectangle, and the custom size
    // ignores FixedLength and FixedAxis.
    if (!Show(RawImage, path, platform::LoadTextureResource)) return;
    if (MakePixelPerfect) SetNativeSize(*RawImage, Scale);
    else if (UseCustomSize) RawImage->Rectangle().SetSize(CustomSize * Scale);
}

// A binding class added to this file belongs in this list too, which is handed over while static
// objects are constructed.
static const platform::RegisterComponents<UiImageBinding, UiResourcesImageBinding, UiRuntimeImageBinding, UiRawImageBinding,
                                          UiResourcesRawImageBinding, UiActiveImageBinding, UiRuntimeActiveImageBinding,
                                          UiActiveRawImageBinding, UiButtonSpriteInteractableBinding, UiIndexActiveImageBinding,
                                          UiIndexActiveRawImageBinding>
    registered;

}  // namespace Dorrik::UIBinding::Widgets
