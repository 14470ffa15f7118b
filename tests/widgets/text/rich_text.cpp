/*
 * Checks text with sprites drawn into its own mesh, and images that can share that mesh. The mode
 * decides where the quads go: to the canvas, to a renderer of the text's own, or to a renderer on
 * a parent that gathers its children. Letters and sprites take their colors from two textures, so
 * extra coordinates tell for each vertex which one counts. Sprites are filled or cut by changing
 * their quads, and the expected corners follow from the area and border set in the fixture.
 */
#include "widgets/text/rich_text.hpp"

#include "platform/basics/errors.hpp"
#include "text_test.hpp"
#include "widgets/text/image_text.hpp"
#include "widgets/text/rich_image.hpp"
#include "widgets/text/rich_text_render.hpp"

using platform::Vec2;
using platform::Vec3;
using testing::SizeIs;

class RichTextTest : public TextTest {
protected:
    RichTextTest() {
        Atlas->Width = Atlas->Height = 100;
        // Left, bottom, width and height in the atlas of 100 by 100, so the texture coordinates
        // are these numbers divided by 100.
        Sprite->Area = {20, 40, 40, 20};
        // Left, bottom, right and top.
        Sprite->Border = {4, 3, 2, 1};
        Sprite->Texture = Atlas;
        Dorrik::CustomUI::ImageText::SpriteLoader = [this](const std::string&) { return Sprite; };
    }
    ~RichTextTest() override { Dorrik::CustomUI::ImageText::SpriteLoader = nullptr; }

    RichText& AddText(ERichTextMode mode, platform::SceneObject* parent = nullptr) {
        auto& text = Add<RichText>({200, 100}, parent);
        text.m_AtlasTexture = Atlas;
        text.m_UiMode = mode;
        return text;
    }

    std::shared_ptr<platform::Texture> Atlas = std::make_shared<platform::Texture>();
    std::shared_ptr<platform::Sprite> Sprite = std::make_shared<platform::Sprite>();
};

TEST_F(RichTextTest, DrawsSpritesInPlaceOfTheirTags) {
    auto& text = AddText(ERichTextMode::ERTM_UI);
    text.SetText("a <quad w=5 h=5 /> b <quad n=gold w='24' h=12 />");
    // The sprite is found by the name in its tag, so the text has to be set before.
    text.SetSpriteFillAmount("gold", 0.5f);
    text.SetSpriteFillAmount("gold", 0.5005f);  // too little to be seen
    RunFrames(1);
    ASSERT_EQ(Quads(text), 4u);
    // Letters, spaces and the other place before it are 10 + 10 + 20 + 30 wide. It begins on the base line, 20 below the top.
    EXPECT_EQ(Corner(text, 3, 0), (Vec2{70, -20}));
    // Half of the width of 24 is filled, which ends at 70 + 12 = 82. Sprites begin at their lower
    // left corner, unlike letters.
    EXPECT_EQ(Corner(text, 3, 2), (Vec2{82, -8}));
    EXPECT_EQ(text.DrawnMesh->TextureCoordinates[12], (Vec2{0.2f, 0.4f}));
    // The texture is cut along with the quad: half of 40 from 20 on ends at 40, while the height
    // is whole.
    EXPECT_EQ(text.DrawnMesh->TextureCoordinates[14], (Vec2{0.4f, 0.6f}));
    // This marks a vertex that is painted from the atlas. Letters have zeros.
    EXPECT_EQ(text.DrawnMesh->MoreCoordinates[0][12], (platform::Vec4{0, 1, 0, 0}));
    EXPECT_EQ(text.DrawnMesh->MoreCoordinates[0][0], platform::Vec4{});

    Sprite->Texture = nullptr;  // not in the atlas
    // The sprite was changed behind the text's back, and a new color gets it drawn again.
    text.SetColor({1, 0, 0, 1});
    RunFrames(1);
    EXPECT_EQ(text.DrawnMesh->MoreCoordinates[0][12], platform::Vec4{});
}

TEST_F(RichTextTest, ASlicedSpriteKeepsItsBorder) {
    auto& text = AddText(ERichTextMode::ERTM_UI);
    text.SetText("<quad n=frame w=50 h=30 t=s />a");
    RunFrames(1);
    // Nine parts of the sprite and one letter. The first part takes the quad of the tag, and the
    // other eight follow after the letters.
    ASSERT_EQ(Quads(text), 10u);
    EXPECT_EQ(Corner(text, 0, 0), (Vec2{0, -20}));
    EXPECT_EQ(Corner(text, 0, 2), (Vec2{4, -17}));
    EXPECT_EQ(Corner(text, 1, 0), (Vec2{20, -4}));  // the letter
    EXPECT_EQ(Corner(text, 9, 0), (Vec2{48, 9}));
    // The last part is the upper right corner, 2 wide and 1 high as the border says.
    EXPECT_EQ(Corner(text, 9, 2), (Vec2{50, 10}));
    text.SetText("<quad n=frame />");
    EXPECT_EQ(text.getRichSprite(0)->GetImageType(), platform::ImageKind::Sliced);  // it was used before
    text.SetText("");
    // An empty text resets the sprite object but keeps it for the next one.
    EXPECT_EQ(text.getRichSprite(0)->GetImageType(), platform::ImageKind::Simple);
    EXPECT_EQ(text.getRichSprite(-1), nullptr);
    EXPECT_THROW(RichTextSprite(nullptr), platform::ArgumentNullError);
}

TEST_F(RichTextTest, ReadsOnlyWholeTags) {
    const auto matches = [](std::u16string_view text) { return RichTextSprite::GetMatches(text).size(); };
    // Values may stand in either kind of quotes or in none, and spaces may surround the equals
    // sign.
    EXPECT_EQ(matches(u"<quad n=a w=\"2\" h = 3/><quad n='x/y' />"), 2u);
    // In turn: no attribute, no slash, an open quote, a dot outside quotes, no value, and another
    // tag inside.
    for (const auto text : {u"<quad />", u"<quad n=a >", u"<quad n='a />", u"<quad n=a.b />", u"<quad n />", u"<quad n=a <b>"})
        EXPECT_EQ(matches(text), 0u);
    auto& text = AddText(ERichTextMode::ERTM_UI);
    text.SetText("<quad n=a w=1e9 h=x />");
    // A size is held to 4096 at most, and one that is no number becomes 0.
    EXPECT_EQ(text.getRichSprite(0)->GetSize(), (Vec2{4096, 0}));
}

TEST_F(RichTextTest, DrawsItselfInTheWorld) {
    auto& text = AddText(ERichTextMode::ERTM_3DText);
    const auto material = std::make_shared<platform::Material>();
    text.SetMaterial(material);
    text.SetText("abc");
    RunFrames(1);
    const auto* const renderer = text.Owner().Get<platform::MeshRenderer>();
    EXPECT_THAT(renderer->Mesh->Vertices, SizeIs(12));
    EXPECT_EQ(renderer->Material, material);
    EXPECT_EQ(*material->Find<std::shared_ptr<platform::Texture>>("_SpriteTex"), Atlas);
    EXPECT_EQ(*material->Find<std::shared_ptr<platform::Texture>>("_MainTex"), Font->Texture());
    // Nothing is left for a canvas to draw.
    EXPECT_EQ(text.DrawnMesh, nullptr);

    // Another text with the material may be drawn from the font's next texture: this one must follow.
    Font->StartTexture();
    RunFrames(1);
    EXPECT_EQ(*material->Find<std::shared_ptr<platform::Texture>>("_MainTex"), Font->Texture());
    // Following the font's texture must not mean drawing the text in every frame: when nothing
    // changes, the count stays at 0.
    Font->Drawn = 0;
    RunFrames(2);
    EXPECT_EQ(Font->Drawn, 0);
}

TEST_F(RichTextTest, BecomesOneMeshWithItsNeighbours) {
    auto& label = World.Create("label").Add<RichTextRender>();
    // The vertices below are relative to this object, so its own position appears in none of them.
    label.Owner().Transform().SetLocalPosition({5, 5, 5});
    auto& text = AddText(ERichTextMode::ERTM_MergeText, &label.Owner());
    text.SetText("a");
    auto& image = World.Create("image", &label.Owner()).Add<RichImage>();
    image.SetSprite(Sprite);
    image.SetKind(platform::ImageKind::Filled);
    image.SetFillAmount(0.25f);
    image.SetColor({0.5f, 1, 0, 0.5f});
    image.Rectangle().SetSizeDelta({100, 20});
    image.Rectangle().SetLocalPosition({0, 0, 1});
    RunFrames(2);
    const auto* const renderer = label.Owner().Get<platform::MeshRenderer>();
    EXPECT_THAT(renderer->Mesh->Vertices, SizeIs(4));  // of filled images only the simple kind is known here

    image.SetKind(platform::ImageKind::Simple);
    RunFrames(2);
    ASSERT_THAT(renderer->Mesh->Vertices, SizeIs(8));
    EXPECT_EQ(renderer->Mesh->Vertices[0], (Vec3{-50, -10, 1}));  // the farther one first
    // The image reaches from -50 to 50, and a quarter of its width ends at -25.
    EXPECT_EQ(renderer->Mesh->Vertices[2], (Vec3{-25, 10, 1}));
    // Colors are turned from sRGB to linear: 0.5 becomes about 0.214, or 55 of 255. Alpha is not
    // converted and becomes 128.
    EXPECT_EQ(renderer->Mesh->Colors[0], (platform::Color32{55, 255, 0, 128}));

    text.Rectangle().SetLocalPosition({30, 0, 2});
    RunFrames(2);
    // Now the text lies at 2, farther than the image at 1, and changes places with it.
    EXPECT_EQ(renderer->Mesh->Vertices[0], (Vec3{30, 0, 2}));

    // A disabled component and an inactive object both leave the mesh, and with neither left the
    // renderer is turned off.
    text.SetEnabled(false);
    image.Owner().SetActive(false);
    RunFrames(1);
    EXPECT_FALSE(renderer->Enabled());
    EXPECT_TRUE(renderer->Mesh->Vertices.empty());
}

TEST_F(RichTextTest, ASlicedImageIsCutFromTheRight) {
    auto& image = World.Create("image").Add<RichImage>();
    image.SetSprite(Sprite);
    image.SetKind(platform::ImageKind::Sliced);
    image.Rectangle().SetPivot({0, 0});
    image.Rectangle().SetSizeDelta({10, 20});
    image.SetFillAmount(0.5f);
    RunFrames(1);
    // Nine parts of four vertices, even where a part has no width.
    ASSERT_THAT(image.Mesh()->Vertices, SizeIs(36));
    // Parts go column by column from the lower left. The left border would be 4 wide but gets only
    // 5 - 2 = 3, and the bottom border keeps its 3.
    EXPECT_EQ(image.Mesh()->Vertices[2], (Vec3{3, 3, 0}));   // 5 are left, of which the right border takes 2
    EXPECT_EQ(image.Mesh()->Vertices[12], (Vec3{3, 0, 0}));  // no middle column
    EXPECT_EQ(image.Mesh()->Vertices[34], (Vec3{5, 20, 0}));
}
