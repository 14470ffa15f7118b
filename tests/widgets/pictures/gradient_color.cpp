/*
 * Checks DirectionGradientColor, which tints vertices by where they lie between the lowest and the
 * highest. Two tests pass bare vertices to ModifyVertices through Tint; the last one lets the
 * component work on the mesh of an Image on the same object and needs a frame after each change.
 */
#include "widgets/pictures/gradient_color.hpp"

#include "platform/ui/image.hpp"
#include "support/game_test.hpp"

using namespace Dorrik::CustomUI;
using platform::Color32;
using platform::UiVertex;
using testing::ElementsAre;

class GradientTest : public GameTest {
protected:
    GradientTest() : Gradient(World.Create("picture").Add<DirectionGradientColor>()) {
        Gradient.ColorData.Up = {0, 0, 1, 1};
        Gradient.ColorData.Down = {1, 0, 0, 1};
    }

    // White vertices at these heights.
    std::vector<Color32> Tint(std::initializer_list<float> heights) {
        std::vector<UiVertex> vertices;
        for (const float height : heights) vertices.emplace_back().Position.y = height;
        Gradient.ModifyVertices(vertices);
        std::vector<Color32> colors;
        for (const UiVertex& vertex : vertices) colors.push_back(vertex.Color);
        return colors;
    }

    DirectionGradientColor& Gradient;
    // Half of 255 is 127.5, which is rounded up to 128.
    static constexpr Color32 red{255, 0, 0, 255}, blue{0, 0, 255, 255}, middle{128, 0, 128, 255};
};

TEST_F(GradientTest, GoesFromTheLowestToTheHighest) {
    // The range is taken from all vertices, in whatever order they come: 0 lies halfway between
    // -10 and 10.
    EXPECT_THAT(Tint({-10, 10, 0}), ElementsAre(red, blue, middle));
    // The range is 0 here and can't be divided by; the vertices get the lower colour.
    EXPECT_THAT(Tint({5, 5}), ElementsAre(red, red));  // no height at all
    Gradient.m_gradientOffset = 1;
    EXPECT_THAT(Tint({-10, 10}), ElementsAre(blue, blue));
}

TEST_F(GradientTest, StartsAnewWithEachLetterWhereWanted) {
    // Two letters of six vertices, 4 and 8 high. Over the whole text a height of 4 is half of 8;
    // within the first letter it is the top.
    const auto heights = {0.f, 4.f, 4.f, 4.f, 0.f, 0.f, 0.f, 8.f, 8.f, 8.f, 0.f, 0.f};
    EXPECT_EQ(Tint(heights)[1], middle);
    Gradient.m_splitTextGradient = true;
    EXPECT_EQ(Tint(heights)[1], blue);
    EXPECT_EQ(Tint(heights)[7], blue);
    EXPECT_EQ(Tint(heights)[6], red);
}

TEST_F(GradientTest, TintsWhatItsObjectDraws) {
    Gradient.ColorData = {GradientDirection::Horizontal, {1, 1, 1, 0.5f}, {1, 1, 1, 0.5f}};
    auto& image = Gradient.Owner().Add<platform::Image>();
    image.SetColor({1, 1, 1, 128 / 255.f});
    RunFrames(1);
    ASSERT_EQ(image.DrawnMesh->Colors.size(), 6u);
    // The tint is multiplied with the vertex's own colour: alpha 128 * 0.5 = 64.
    EXPECT_EQ(image.DrawnMesh->Colors[0], (Color32{255, 255, 255, 64}));
    Gradient.ColorData.Up = Gradient.ColorData.Down = {0, 1, 0, 1};
    // ColorData is a plain field, so the change has to be announced before the mesh is built
    // again.
    Gradient.SetDirty();
    RunFrames(1);
    EXPECT_EQ(image.DrawnMesh->Colors[5], (Color32{0, 255, 0, 128}));
    Gradient.SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(image.DrawnMesh->Colors[0], (Color32{255, 255, 255, 128}));
}
