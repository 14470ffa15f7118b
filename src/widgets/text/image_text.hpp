// A text with pictures in its lines: "costs <sprite name=gold /> 100".
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "widgets/pictures/plain_widgets.hpp"
#include "widgets/text/custom_text.hpp"

namespace Dorrik::CustomUI {

class ImageText : public CustomText {
public:
    // Where pictures in texts come from, by name; null for an unknown one. The game sets it.
    static inline std::function<std::shared_ptr<platform::Sprite>(const std::string& name)> SpriteLoader;

    float OffsetY = -5;      // of the pictures, in pixels
    float QuadScale = 1.5f;  // how much room a picture has, by the font's size
    float SpacingX = 0;      // pixels that are taken off its width

    void MarkVertices() override;

    float PreferredWidth() const override;
    float PreferredHeight() const override;

    void WhenValidated() override { ReadTags(); }

    static void Members(auto& self, auto&& v) {
        CustomText::Members(self, v);
        v("OffsetY", self.OffsetY), v("QuadScale", self.QuadScale), v("SpacingX", self.SpacingX);
        v("TargetImages", self._images);
    }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;

private:
    struct Picture {
        std::string Name;
        std::int32_t Quad = 0;  // its place among the letters
    };

    void ReadTags();
    void ShowPictures();
    platform::Image& GetImage(std::size_t index);
    std::shared_ptr<platform::Sprite> GetSprite(const std::string& name);

    std::u16string _output;  // what is laid out
    std::vector<Picture> _pictures;
    std::vector<platform::Handle<platform::Image>> _images;  // one for each picture, and some left from longer texts
    std::unordered_map<std::string, std::shared_ptr<platform::Sprite>> _sprites;
};

}  // namespace Dorrik::CustomUI
