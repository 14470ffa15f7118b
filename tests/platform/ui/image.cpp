#include "platform/ui/image.hpp"

#include <png.h>

#include "platform/basics/errors.hpp"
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
    EXPECT_EQ(EncodePng(*texture), file);
    for (const char* none : {"Short", "Other", "Missing", "../Flags"}) EXPECT_FALSE(LoadSpriteResource(none)) << none;
}

TEST_F(ImageTest, BecomesAPngFile) {
    Texture texture;
    texture.Width = 2;
    texture.Height = 1;
    texture.Pixels = "\xFF\0\0\xFF\0\xFF\0\x80"s;
    const std::string file = EncodePng(texture);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    ASSERT_TRUE(png_image_begin_read_from_memory(&image, file.data(), file.size()));
    image.format = PNG_FORMAT_RGBA;
    ASSERT_EQ(PNG_IMAGE_SIZE(image), 8);
    std::string pixels(8, ' ');
    png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr);
    EXPECT_EQ(pixels, texture.Pixels);
    texture.Height = 2;
    EXPECT_THROW(EncodePng(texture), ArgumentError);
    EXPECT_THROW(EncodePng({}), ArgumentError);
}
