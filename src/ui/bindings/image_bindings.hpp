// Bindings that show the picture of a name. Where pictures come from is the game's business: it sets the loaders at its start. A
// name that is empty or has no picture leaves everything as it was.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "enums/UIBinding/ScreenAxis.hpp"
#include "platform/basics/errors.hpp"
#include "platform/scene/task.hpp"
#include "ui/bindings/boolean_bindings.hpp"
#include "ui/bindings/value_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

template <class Picture>
using PictureLoader = std::function<std::shared_ptr<Picture>(const std::string& name)>;

// ---- Sprites ----

class UiImageBinding : public ShowOn<StringBinding, HasImage> {
public:
    static inline PictureLoader<platform::Sprite> SpriteLoader;
    static inline std::function<platform::Task<std::shared_ptr<platform::Sprite>>(const std::string& name)> AsyncSpriteLoader;
    static inline bool UseAsyncSpriteLoader = false;  // only for this class, not for those derived from it

    bool MakePixelPerfect = true;  // the size of the sprite; else, with UseCustomSize, the custom one; else it stays
    bool UseCustomSize = false;
    platform::Vec2 CustomSize{100, 100};
    platform::Vec2 Scale{1, 1};  // of either size
    // Of the custom size this axis counts, and the other one follows the sprite. Without an axis, ClampSize fits the sprite
    // inside.
    std::optional<ScreenAxis> FixedAxis = ScreenAxis::Horizontal;
    bool ClampSize = false;

    std::string GetValue() override { throw platform::NotImplementedError("An image isn't read back."); }
    // Of the picture that is there.
    void UpdateScale(float scale);
    // When names come faster than their pictures, the last name counts.
    void ApplyValueAsync(const std::string& name);

    // The size of its sprite, independent of the parent's size.
    static void SetNativeSize(platform::Image& image, platform::Vec2 scale);
    static void SetCustomSize(platform::Image& image, platform::Vec2 customSize, bool clampLength,
                              std::optional<ScreenAxis> fixedAxis, platform::Vec2 scale);

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v);
        v("MakePixelPerfect", self.MakePixelPerfect), v("UseCustomSize", self.UseCustomSize), v("CustomSize", self.CustomSize);
        v("Scale", self.Scale), v("FixedAxis", self.FixedAxis), v("ClampSize", self.ClampSize);
    }

protected:
    void ApplyNewValue(const std::string& name) override;
    // For the derived ones, which know neither a fixed axis nor a clamped size.
    void ShowInPlainSize(const std::string& name, const PictureLoader<platform::Sprite>& loader);

private:
    static platform::Task<> ShowLoaded(platform::Handle<UiImageBinding> self, std::string name);
    void Resize();

    std::int32_t _latestName = 0;  // numbers the names, so that a late picture is known to be outdated
};

// From the resources of the installed application.
class UiResourcesImageBinding : public UiImageBinding {
protected:
    void ApplyNewValue(const std::string& path) override { ShowInPlainSize(path, platform::LoadSpriteResource); }
};

class UiRuntimeImageBinding : public UiImageBinding {
public:
    static inline PictureLoader<platform::Sprite> RuntimeSpriteLoader;

protected:
    void ApplyNewValue(const std::string& name) override { ShowInPlainSize(name, RuntimeSpriteLoader); }
};

// ---- Textures ----

class UiRawImageBinding : public ShowOn<StringBinding, HasRawImage> {
public:
    static inline PictureLoader<platform::Texture> TextureLoader;
    // The size a texture had before it was packed, or (0, 0).
    static inline std::function<platform::Vec2(const std::string& name)> TextureSizeLoader;

    bool MakePixelPerfect = true;
    bool UseCustomSize = false;
    platform::Vec2 CustomSize{100, 100};
    platform::Vec2 Scale{1, 1};
    bool FixedLength = false;  // of the custom size only the fixed axis counts, and the other one follows the texture
    ScreenAxis FixedAxis = ScreenAxis::Horizontal;

    std::string GetValue() override { throw platform::NotImplementedError("An image isn't read back."); }
    virtual void UpdateScale(float scale);

    // (0, 0) without a texture.
    platform::Vec2 GetTextureOrgSize() const;
    static platform::Vec2 GetTextureOrgSize(const platform::Texture& texture);
    // The size of the part that is drawn, independent of the parent's size.
    static void SetNativeSize(platform::RawImage& rawImage, platform::Vec2 scale);
    static void SetCustomSize(platform::RawImage& rawImage, platform::Vec2 customSize, platform::Vec2 originSize,
                              bool fixedLength, ScreenAxis fixedAxis, platform::Vec2 scale);

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v);
        v("MakePixelPerfect", self.MakePixelPerfect), v("UseCustomSize", self.UseCustomSize), v("CustomSize", self.CustomSize);
        v("Scale", self.Scale), v("FixedLength", self.FixedLength), v("FixedAxis", self.FixedAxis);
    }

protected:
    void ApplyNewValue(const std::string& name) override;

private:
    void Resize();
};

// From the resources of the installed application.
class UiResourcesRawImageBinding : public UiRawImageBinding {
protected:
    void ApplyNewValue(const std::string& path) override;
};

// ---- One of two, or one of several ----

// Each shows the picture, if there is one, and gives the widget its size if that is asked for. Only a simple image takes the size
// of its sprite.
void ShowPicture(const platform::Handle<platform::Image>& image, const std::string& name,
                 const PictureLoader<platform::Sprite>& loader, bool makePixelPerfect, platform::Vec2 scale);
void ShowPicture(const platform::Handle<platform::RawImage>& image, const std::string& name,
                 const PictureLoader<platform::Texture>& loader, bool makePixelPerfect, platform::Vec2 scale);

template <class... Widgets>
class ActivePictureBinding : public ShowOn<BooleanBinding, Widgets...> {
public:
    std::string ActivePath, DeactivePath;
    platform::Vec2 ActiveScale{1, 1}, DeactiveScale{1, 1};
    bool MakePixelPerfect = true;

    static void Members(auto& self, auto&& v) {
        ShowOn<BooleanBinding, Widgets...>::Members(self, v);
        v("ActivePath", self.ActivePath), v("DeactivePath", self.DeactivePath), v("ActiveScale", self.ActiveScale);
        v("DeactiveScale", self.DeactiveScale), v("MakePixelPerfect", self.MakePixelPerfect);
    }

protected:
    void Show(bool val, const auto& image, const auto& loader) {
        ShowPicture(image, val ? ActivePath : DeactivePath, loader, MakePixelPerfect, val ? ActiveScale : DeactiveScale);
    }
};

class UiActiveImageBinding : public ActivePictureBinding<HasImage> {
protected:
    void ApplyNewValue(bool val) override { Show(val, Image, UiImageBinding::SpriteLoader); }
};

class UiRuntimeActiveImageBinding : public UiActiveImageBinding {
protected:
    void ApplyNewValue(bool val) override { Show(val, Image, UiRuntimeImageBinding::RuntimeSpriteLoader); }
};

class UiActiveRawImageBinding : public ActivePictureBinding<HasRawImage> {
protected:
    void ApplyNewValue(bool val) override { Show(val, RawImage, UiRawImageBinding::TextureLoader); }
};

class UiButtonSpriteInteractableBinding : public ActivePictureBinding<HasButton, HasImage> {
protected:
    void ApplyNewValue(bool val) override {
        if (Button) Button->SetInteractable(val);
        Show(val, Image, UiImageBinding::SpriteLoader);
    }
};

template <class Widget>
class IndexPictureBinding : public ShowOn<IndexActiveBinding, Widget> {
public:
    std::vector<std::string> ImagePaths;
    bool MakePixelPerfect = true;
    platform::Vec2 Scale{1, 1};

    static void Members(auto& self, auto&& v) {
        ShowOn<IndexActiveBinding, Widget>::Members(self, v);
        v("ImagePaths", self.ImagePaths), v("MakePixelPerfect", self.MakePixelPerfect), v("Scale", self.Scale);
    }

protected:
    void Show(std::int32_t index, const auto& image, const auto& loader) {
        if (const auto* path = Pick(ImagePaths, index)) ShowPicture(image, *path, loader, MakePixelPerfect, Scale);
    }
};

class UiIndexActiveImageBinding : public IndexPictureBinding<HasImage> {
protected:
    void ApplyNewValue(std::int32_t index) override { Show(index, Image, UiImageBinding::SpriteLoader); }
};

class UiIndexActiveRawImageBinding : public IndexPictureBinding<HasRawImage> {
protected:
    void ApplyNewValue(std::int32_t index) override { Show(index, RawImage, UiRawImageBinding::TextureLoader); }
};

}  // namespace Dorrik::UIBinding::Widgets
