/*
 * Writes the tags of emoji, and finds the cell of the shared texture that belongs to an index.
 */
#include "widgets/text/emoji_setting.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"

namespace Dorrik::CustomUI {

std::string EmojiSetting::GetEmojiText(std::int32_t emojiIndex, bool isAniEmoji) {
    std::string digits = std::to_string(emojiIndex);
    if (digits.size() < 2) digits.insert(0, "0");
    return platform::Format(isAniEmoji ? AniEmojTagFormat : TagFormat, {digits});
}

// A texture without rows or columns is one cell.
platform::Vec2 EmojiSetting::Step() const {
    return {1 / static_cast<float>(std::max(SpriteColCount, 1)), 1 / static_cast<float>(std::max(SpriteRowCount, 1))};
}

// Rows count from the top but texture coordinates from the bottom. With 5 columns and 4 rows,
// index 7 is column 2, row 1: x is 0.4 and y is 1 - 2 * 0.25 = 0.5.
void EmojiSetting::SetUV(platform::RawImage& img, std::int32_t index) const {
    const std::int32_t columns = std::max(SpriteColCount, 1);
    const platform::Vec2 step = Step();
    const auto column = static_cast<float>(index % columns), row = static_cast<float>(index / columns);
    img.SetUvRect({column * step.x, 1 - (row + 1) * step.y, step.x, step.y});
}

}  // namespace Dorrik::CustomUI
