/*
 * Checks how pictures are loaded from the resource folder, written as PNG, and turned into the
 * quads that Image and RawImage draw. The drawing tests change an image or its sprite, let a frame
 * rebuild the mesh, and compare the resulting quads exactly, place and texture part together. They
 * carry one image through several kinds in a row, so each step builds on the size, pivot and
 * sprite that earlier steps left behind.
 */
#include "platform/ui/image.hpp"

#include <png.h>

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace platform;
using namespace std::string_literals;

using testing::ElementsAre;

namespace {

class ImageTest : public GameTest {
protected:
    // Each quad as its place and its part of the texture.
    struct Quad {
        Rect Place, Uv;
        bool operator==(const Quad&) const = default;
    };
    // Runs a frame first, so that pending changes reach the mesh. A quad is four vertices in a
    // row, and its size is the difference between the first and the third, which lie on opposite
    // corners. A mesh of fewer than four vertices gives an empty list.
    std::vector<Quad> Drawn(const Graphic& graphic) {
        RunFrames(1);
        const Mesh& mesh = *graphic.DrawnMesh;
        std::vector<Quad> quads;
        for (std::size_t i = 0; i + 3 < mesh.Vertices.size(); i += 4) {
            const Vec3 size = mesh.Vertices[i + 2] - mesh.Vertices[i];
            const Vec2 uv = mesh.TextureCoordinates[i], uvSize = mesh.TextureCoordinates[i + 2] - uv;
            quads.push_back({{mesh.Vertices[i].x, mesh.Vertices[i].y, size.x, size.y}, {uv.x, uv.y, uvSize.x, uvSize.y}});
        }
        return quads;
    }
    // The lower left quarter of a texture of 64 x 64.
    static std::shared_ptr<Sprite> MakeSprite() {
        const auto sprite = std::make_shared<Sprite>();
        sprite->Texture = std::make_shared<Texture>();
        sprite->Texture->Width = sprite->Texture->Height = 64;
        sprite->Area = {0, 0, 32, 32};
        return sprite;
    }
};

}  // namespace

TEST_F(ImageTest, PicturesOfTheInstallation) {
    const TemporaryFolder folder;
    Device->ResourceFolder = folder.Path();
    // The s suffix keeps the zero bytes, at which a plain C string would end. The text ends right
    // after the height, at 24 bytes.
    const std::string file = "\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\x01\x2c\0\0\0\x40"s;  // 300 x 64
    ReplaceFile(folder / "Flags.png", file);
    // 23 bytes, so the last byte of the height is missing.
    ReplaceFile(folder / "Short.png", file.substr(0, 23));
    ReplaceFile(folder / "Other.png", "GIF89a, and then some more bytes");

    const auto texture = LoadTextureResource("Flags");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Name, "Flags");
    EXPECT_EQ(texture->Width, 300);
    EXPECT_EQ(texture->Height, 64);
    EXPECT_EQ(LoadSpriteResource("Flags")->Area, (Rect{0, 0, 300, 64}));
    // The file holds no image data, so equality means that the encoder hands back the loaded bytes
    // instead of packing pixels again.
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
    // libpng's simplified reader wants the structure zeroed and the version set before it begins.
    image.version = PNG_IMAGE_VERSION;
    ASSERT_TRUE(png_image_begin_read_from_memory(&image, file.data(), file.size()));
    // Goes between the two calls: beginning the read fills in the image's own format, and
    // finishing it converts to the one set here. PNG_IMAGE_SIZE depends on it too: 2 x 1 pixels of
    // 4 bytes are 8.
    image.format = PNG_FORMAT_RGBA;
    ASSERT_EQ(PNG_IMAGE_SIZE(image), 8);
    std::string pixels(8, ' ');
    png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr);
    EXPECT_EQ(pixels, texture.Pixels);
    // Two rows would need 16 bytes, but Pixels holds 8.
    texture.Height = 2;
    EXPECT_THROW(EncodePng(texture), ArgumentError);
    EXPECT_THROW(EncodePng({}), ArgumentError);
}

TEST_F(ImageTest, DrawsItsFourKinds) {
    Image& image = World.Create("image").Add<Image>();  // 100 x 100
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{-50, -50, 100, 100}, {0, 0, 1, 1}}));
    // From here on, places count from the lower left corner of the rectangle.
    image.Rectangle().SetPivot({0, 0});
    const auto sprite = MakeSprite();
    image.SetSprite(sprite);
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{0, 0, 100, 100}, {0, 0, 0.5f, 0.5f}}));
    EXPECT_EQ(image.DrawnTexture, sprite->Texture);
    EXPECT_EQ(image.PreferredWidth(), 32);

    image.SetKind(ImageKind::Filled);
    // A quarter of the width is 25, and the texture part shrinks with it: a quarter of 0.5 is
    // 0.125.
    image.SetFillAmount(0.25f);
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{0, 0, 25, 100}, {0, 0, 0.125f, 0.5f}}));

    // 8 at the left and 16 at the right keep their width, and the 8 between them stretch to 100 -
    // 8 - 16 = 76. Without borders above and below there is only one row.
    sprite->Border = {8, 0, 16, 0};
    image.SetKind(ImageKind::Sliced);
    EXPECT_THAT(Drawn(image),
                ElementsAre(Quad{{0, 0, 8, 100}, {0, 0, 0.125f, 0.5f}}, Quad{{8, 0, 76, 100}, {0.125f, 0, 0.125f, 0.5f}},
                            Quad{{84, 0, 16, 100}, {0.25f, 0, 0.25f, 0.5f}}));
    EXPECT_EQ(image.PreferredWidth(), 24);
    // The borders need 24 and get 12, so they shrink to 4 and 8 while still showing their whole
    // texture parts, and the middle disappears.
    image.Rectangle().SetSize({12, 100});  // half of what the borders need
    EXPECT_THAT(Drawn(image),
                ElementsAre(Quad{{0, 0, 4, 100}, {0, 0, 0.125f, 0.5f}}, Quad{{4, 0, 8, 100}, {0.25f, 0, 0.25f, 0.5f}}));

    sprite->Border = {};
    // One whole tile of 32 fits in 48. The second is cut to 16 and shows half the texture part,
    // 0.25, instead of being squeezed.
    image.Rectangle().SetSize({48, 32});
    image.SetKind(ImageKind::Tiled);
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{0, 0, 32, 32}, {0, 0, 0.5f, 0.5f}}, Quad{{32, 0, 16, 32}, {0, 0, 0.25f, 0.5f}}));

    // With its padding the sprite counts as 64 wide, so the 48 of the rectangle are split evenly:
    // 24 stay empty and 24 are drawn.
    sprite->Padding = {32, 0, 0, 0};  // its left half is empty
    image.SetKind(ImageKind::Simple);
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{24, 0, 24, 32}, {0, 0, 0.5f, 0.5f}}));
}

TEST_F(ImageTest, DrawsLessThanItsRectangle) {
    Image& image = World.Create("image").Add<Image>();
    image.Rectangle().SetPivot({0, 0});
    const auto sprite = MakeSprite();
    // Twice as wide as high, so of 100 x 100 only 100 x 50 is used, at the side where the pivot
    // is.
    sprite->Area = {0, 0, 64, 32};
    image.SetSprite(sprite);
    image.SetPreservesAspect(true);
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{0, 0, 100, 50}, {0, 0, 1, 0.5f}}));

    sprite->Border = {8, 0, 8, 0};
    image.SetKind(ImageKind::Sliced);
    // Leaves out the middle quad. The right border starts at 100 - 8 = 92 and in the texture at 56
    // / 64 = 0.875. The aspect set above has no effect on this kind, as the full height of 100
    // shows.
    image.SetFillsCenter(false);
    EXPECT_THAT(Drawn(image),
                ElementsAre(Quad{{0, 0, 8, 100}, {0, 0, 0.125f, 0.5f}}, Quad{{92, 0, 8, 100}, {0.875f, 0, 0.125f, 0.5f}}));
    image.SetNativeSize();
    EXPECT_EQ(image.Rectangle().SizeDelta(), (Vec2{64, 32}));

    // These points lie around the sprite's centre, so in a rectangle of 64 x 32 with its pivot at
    // the lower left they move by 32 and 16.
    sprite->Vertices = {{-32, -16}, {0, 16}, {32, -16}};
    sprite->TextureCoordinates = {{0, 0}, {0.5f, 0.5f}, {1, 0}};
    sprite->Triangles = {0, 1, 2};
    image.SetKind(ImageKind::Simple);
    image.SetUsesSpriteMesh(true);
    RunFrames(1);
    EXPECT_THAT(image.DrawnMesh->Vertices, ElementsAre(Vec3{0, 0, 0}, Vec3{32, 32, 0}, Vec3{64, 0, 0}));
    sprite->Triangles = {0, 1, 3};  // a point that isn't there: it counts as a rectangle
    // The sprite was changed in place, which the image isn't told, so it has to be marked by hand.
    image.MarkVertices();
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{0, 0, 64, 32}, {0, 0, 1, 0.5f}}));
}

TEST_F(ImageTest, ARawImageShowsAPartOfItsTexture) {
    RawImage& image = World.Create("image").Add<RawImage>();
    // Without a texture a raw image has no quads, whereas an Image without a sprite still draws
    // its whole rectangle.
    EXPECT_THAT(Drawn(image), ElementsAre());
    image.SetTexture(MakeSprite()->Texture);
    image.SetUvRect({0.5f, 0, 0.5f, 1});
    EXPECT_THAT(Drawn(image), ElementsAre(Quad{{-50, -50, 100, 100}, {0.5f, 0, 0.5f, 1}}));
}
