// The small static emoji of chat texts: cells of one texture, and the tags that stand for them in a text.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "platform/ui/image.hpp"

namespace Dorrik::CustomUI {

class EmojiSetting : public platform::Object {
public:
    // The game sets it; null until then.
    static inline std::shared_ptr<EmojiSetting> Current;

    static constexpr std::string_view SpecialRegex = R"(/\d\dE)";  // what a static emoji's tag looks like
    static constexpr std::int32_t ReplaceCount = 4;                // and its length
    static constexpr std::string_view TagFormat = "/{0}E", AniEmojTagFormat = "/{0}AE";

    std::shared_ptr<platform::Texture> EmojiTexture;
    std::int32_t SpriteRowCount = 4, SpriteColCount = 5;
    std::int32_t MaxEmojiCount = 17;  // the highest index in use

    // The tag with at least two digits: "/05E", "/1234AE".
    static std::string GetEmojiText(std::int32_t emojiIndex, bool isAniEmoji);

    // The size of a cell in texture coordinates.
    platform::Vec2 Step() const;
    // Shows that cell of the texture. They are counted in rows from the upper left.
    void SetUV(platform::RawImage& img, std::int32_t index) const;

    static void Members(auto& self, auto&& v) {
        v("EmojiTexture", self.EmojiTexture), v("SpriteRowCount", self.SpriteRowCount);
        v("SpriteColCount", self.SpriteColCount), v("MaxEmojiCount", self.MaxEmojiCount);
    }
};

}  // namespace Dorrik::CustomUI
