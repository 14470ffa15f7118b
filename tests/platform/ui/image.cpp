#include "platform/ui/image.hpp"

#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace platform;
using namespace std::string_literals;

using ImageTest = GameTest;

TEST_F(ImageTest, PicturesOfTheInstallation) {
    const TemporaryFolder folder;
    Device->ResourceFolder = folder.Path();
    const std::string file = "\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\x01\x2c\0\0\0\x40"s;  // 300 x 64
    ReplaceFile(folder / "Flags.png", file);
    ReplaceFile(folder / "Short.png", file.substr(0, 23));
    ReplaceFile(folder / "Other.png", "GIF89a, and then some more bytes");

    const auto texture = LoadTextureResource("Flags");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Name, "Flags");
    EXPECT_EQ(texture->Width, 300);
    EXPECT_EQ(texture->Height, 64);
    EXPECT_EQ(LoadSpriteResource("Flags")->Area, (Rect{0, 0, 300, 64}));
    for (const char* none : {"Short", "Other", "Missing", "../Flags"}) EXPECT_FALSE(LoadSpriteResource(none)) << none;
}
