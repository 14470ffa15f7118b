/*
 * Checks the tags written for emoji numbers, which are padded to two digits, and the part of the
 * texture that each number picks.
 */
#include "widgets/text/emoji_setting.hpp"

#include "support/game_test.hpp"

using namespace Dorrik::CustomUI;
using platform::Rect;

TEST(EmojiSettingTest, WritesTags) {
    EXPECT_EQ(EmojiSetting::GetEmojiText(3, false), "/03E");
    EXPECT_EQ(EmojiSetting::GetEmojiText(123, false), "/123E");
    EXPECT_EQ(EmojiSetting::GetEmojiText(1234, true), "/1234AE");
}

using EmojiSettingCells = GameTest;

TEST_F(EmojiSettingCells, AreCountedInRowsFromTheTop) {
    EmojiSetting setting;
    auto& image = World.Create("emoji").Add<platform::RawImage>();
    const auto cell = [&](std::int32_t index) {
        setting.SetUV(image, index);
        return image.UvRect();
    };
    EXPECT_EQ(cell(0), (Rect{0, 0.75f, 0.2f, 0.25f}));
    // With five columns and four rows, 7 is column 2 of row 1. Texture coordinates count from
    // below, so y is 1 - 2 * 0.25.
    EXPECT_EQ(cell(7), (Rect{0.4f, 0.5f, 0.2f, 0.25f}));
    EXPECT_EQ(cell(17), (Rect{0.4f, 0, 0.2f, 0.25f}));
    // Without a grid the whole texture is shown.
    setting.SpriteColCount = setting.SpriteRowCount = 0;
    EXPECT_EQ(cell(0), (Rect{0, 0, 1, 1}));
}
