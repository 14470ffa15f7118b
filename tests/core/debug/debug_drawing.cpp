#include "core/debug/debug_drawing.hpp"

#include "support/drawings.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace testing;

namespace Dorrik {

using platform::Vec3;

TEST(GLHelper, DrawsShapes) {
    Drawings drawings;
    platform::Material material;
    const platform::Color red{1, 0, 0, 1};
    const platform::Rect area{10, 20, 4, 2};
    GLHelper::DrawLine({1, 2, 3}, {4, 5, 6}, material, red);
    GLHelper::DrawRect(area, material, red);
    GLHelper::DrawRectCross(area, material, red);
    GLHelper::DrawSolidCircle({100, 50, 7}, 10, material, red);
    const auto drawn = drawings.TakeShapes();
    ASSERT_EQ(drawn.size(), 4u);
    EXPECT_THAT(drawn[0].Points, ElementsAre(Vec3{1, 2, 3}, Vec3{4, 5, 6}));
    EXPECT_EQ(drawn[0].Material, &material);
    EXPECT_EQ(drawn[0].Color, red);
    EXPECT_EQ(drawn[1].Kind, platform::Shape::Quad);
    EXPECT_THAT(drawn[1].Points, ElementsAre(Vec3{10, 20, 0}, Vec3{10, 22, 0}, Vec3{14, 22, 0}, Vec3{14, 20, 0}));
    EXPECT_EQ(drawn[2].Kind, platform::Shape::Line);
    EXPECT_THAT(drawn[2].Points, ElementsAre(Vec3{10, 21, 0}, Vec3{14, 21, 0}, Vec3{12, 20, 0}, Vec3{12, 22, 0}));
    ASSERT_EQ(drawn[3].Points.size(), 901u * 4);
    EXPECT_THAT(std::span(drawn[3].Points).subspan(300 * 4, 4),  // at 30 degrees
                ElementsAre(Near(Vec3{108.66025f, 55, 7}, 0.01f), Near(Vec3{91.33975f, 55, 7}, 0.01f),
                            Near(Vec3{91.33975f, 45, 7}, 0.01f), Near(Vec3{108.66025f, 45, 7}, 0.01f)));
}

class GUIScreenScopeTest : public GameTest {
protected:
    GUIScreenScopeTest() { Device->Screen = {2000, 1000, 60}; }
    // Where the lower right corner of the layout comes to stand, and its origin.
    static std::pair<Vec3, Vec3> Ends(const GUIScreen& screen) {
        const platform::Affine& matrix = platform::ImmediateGui::Matrix;
        return {matrix.Point({}), matrix.Point({screen.width, screen.height, 0})};
    }
};

TEST_F(GUIScreenScopeTest, StretchesTheLayout) {
    GUIScreen screen(1000, 1000, false);
    {
        const GUIScreenScope scope(screen, true, true);
        EXPECT_EQ(Ends(screen), std::pair(Vec3(500, 0, 0), Vec3(1500, 1000, 0)));
        const GUIScreenScope inner(screen, false, true);  // replaces the outer one
        EXPECT_EQ(Ends(screen), std::pair(Vec3(0, 0, 0), Vec3(2000, 1000, 0)));
    }
    EXPECT_EQ(Ends(screen), std::pair(Vec3(0, 0, 0), Vec3(1000, 1000, 0)));

    screen.matchWitch = true;
    const GUIScreenScope scope(screen, true, false);
    EXPECT_EQ(screen.height, 500);
    EXPECT_EQ(Ends(screen), std::pair(Vec3(0, 0, 0), Vec3(2000, 1000, 0)));
}

}  // namespace Dorrik
