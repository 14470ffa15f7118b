/*
 * Checks where labels put their letters, when they build their mesh again, and how they fit the
 * pixels of a canvas. Most tests use the even font, whose letters have known sizes, so that places
 * can be worked out by hand. The fixture shares that font with the tests, which can then count the
 * letters drawn and swap the texture beneath a label. The last test paints a whole canvas with a
 * real font into a picture.
 */
#include "platform/ui/label.hpp"

#include <cmath>

#include "platform/device/files.hpp"
#include "platform/ui/button.hpp"
#include "platform/ui/canvas.hpp"
#include "platform/ui/image.hpp"
#include "support/even_font.hpp"
#include "support/game_test.hpp"
#include "support/painter.hpp"
#include "support/temporary_folder.hpp"

using namespace platform;
using testing::SizeIs;

namespace {

class LabelTest : public GameTest {
protected:
    LabelTest() { Label::DefaultFont = Font; }
    // The default font is static and would otherwise outlive the test.
    ~LabelTest() override { Label::DefaultFont = nullptr; }

    std::shared_ptr<EvenFont> Font = std::make_shared<EvenFont>();
};

}  // namespace

TEST_F(LabelTest, DrawsForThePixelsOfItsCanvas) {
    Canvas& canvas = World.Create("canvas").Add<Canvas>();
    Label& label = World.Create("label", &canvas.Owner()).Add<Label>();  // 100 x 100
    label.SetText("ab");
    label.SetFontSize(20);
    RunFrames(1);
    // The rectangle reaches from -50 to 50, and the text starts at its upper left: one line of 20
    // below 50 ends at 30.
    EXPECT_EQ(label.DrawnMesh->Bounds.Min(), (Vec3{-50, 30, 0}));
    EXPECT_EQ(label.DrawnMesh->Bounds.Size, (Vec3{20, 20, 0}));
    EXPECT_EQ(label.DrawnTexture, Font->Texture());
    EXPECT_EQ(label.PreferredWidth(), 20);
    EXPECT_EQ(label.PreferredHeight(), 20);

    canvas.SetScaleFactor(2);
    RunFrames(1);
    // The layout counts in pixels of the canvas: at a scale of 2 the left edge is at -100 and the
    // first letter is 20 wide, which gives -80. The mesh and the preferred sizes are scaled back,
    // so they stay 20.
    EXPECT_EQ(label.Layout().Cursors()[1].Position.x, -80);
    EXPECT_EQ(label.DrawnMesh->Bounds.Size, (Vec3{20, 20, 0}));
    EXPECT_EQ(label.PreferredWidth(), 20);
}

TEST_F(LabelTest, KeepsTheTextureThatItWasDrawnFrom) {
    Label& label = World.Create("label").Add<Label>();
    label.SetText("abc");
    RunFrames(1);
    const auto before = Font->Texture();
    Font->Drawn = 0;
    // The label's mesh refers to places in the old texture, so it must hold on to that texture
    // until it is built again.
    Font->StartTexture();
    RunFrames(1);
    EXPECT_EQ(Font->Drawn, 0);
    EXPECT_EQ(label.DrawnTexture, before);
    // A new colour means a new mesh, for which all three letters are fetched again, now from the
    // new texture.
    label.SetColor({1, 0, 0, 1});
    RunFrames(1);
    EXPECT_EQ(Font->Drawn, 3);
    EXPECT_EQ(label.DrawnTexture, Font->Texture());

    Label::DefaultFont = nullptr;
    // Both rebuilds give an empty mesh, but the message comes only once.
    for (int again = 0; again < 2; ++again) {
        label.MarkVertices();
        RunFrames(1);
        EXPECT_THAT(label.DrawnMesh->Vertices, SizeIs(0));
    }
    EXPECT_THAT(TakeTexts(), testing::ElementsAre(testing::HasSubstr("Texts stay empty")));
}

TEST_F(LabelTest, BeginsAtAWholePixelWhereItsCanvasWantsThat) {
    Canvas& canvas = World.Create("canvas").Add<Canvas>();
    canvas.PixelPerfect = true;
    Label& popup = World.Create("popup", &canvas.Owner()).Add<Label>();
    popup.SetText("one line");
    for (const float scale : {1.0f, 1.3f, 0.77f})
        for (float x = 0; x < 3; x += 0.17f) {
            canvas.SetScaleFactor(scale);
            popup.Rectangle().SetAnchoredPosition({x, x / 2});
            // Exactly as wide as the text, so the slightest rounding down would break it at the
            // space. A height of 14 shows that it's still one line.
            popup.Rectangle().SetSizeDelta({popup.PreferredWidth(), 100});
            EXPECT_FLOAT_EQ(popup.PreferredHeight(), 14) << scale << " at " << x;
            // Also when it was drawn before it grew.
            for (const float before : {1.0f, 0.01f, 0.0f}) {
                // The mesh is built at this scale and then seen at full size, as with a popup that
                // grows. A scale of 0 puts the whole rectangle on one point, and even then the
                // offset to a whole pixel must not become huge or undefined.
                popup.Rectangle().SetLocalScale({before, before, before});
                popup.MarkVertices();
                RunFrames(1);
                // The label isn't marked again, so the mesh of the smaller scale is the one that
                // gets measured.
                popup.Rectangle().SetLocalScale({1, 1, 1});
                const Vec2 place = Camera::ToScreen(nullptr, popup.Rectangle().ToWorld(popup.DrawnMesh->Vertices.at(0)));
                // Corner 1 is the upper left one, where the text begins.
                const Vec2 corner = Camera::ToScreen(nullptr, popup.Rectangle().WorldCorners()[1]);
                EXPECT_LE(std::hypot(place.x - corner.x, place.y - corner.y), 1.2f) << scale << " at " << x << " from " << before;
                // Whole pixels can be expected only if the label was built at the scale at which
                // it is seen.
                if (before == 1) EXPECT_NEAR(place.x, std::round(place.x), 0.001f) << scale << " at " << x;
                if (before == 1) EXPECT_NEAR(place.y, std::round(place.y), 0.001f) << scale << " at " << x;
            }
        }
}

// Set KEEP_PICTURES to a folder to look at it.
TEST_F(LabelTest, IsPaintedWithItsFriends) {
    Device->Screen = {640, 360, 60};
    // Needs this font to be installed on the machine that runs the test.
    const auto font = OpenFont(ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    Canvas& canvas = World.Create("canvas").Add<Canvas>();
    // The pointer is never used. It only lets the compiler deduce T, so callers pass a null
    // pointer of the wanted type.
    const auto add = [&]<class T>(T*, Vec2 position, Vec2 size) -> T& {
        T& made = World.Create("child", &canvas.Owner()).template Add<T>();
        made.Rectangle().SetAnchoredPosition(position);
        made.Rectangle().SetSizeDelta(size);
        return made;
    };
    add(static_cast<Image*>(nullptr), {-160, 0}, {300, 340}).SetColor({0.2f, 0.22f, 0.3f, 1});
    Label& text = add(static_cast<Label*>(nullptr), {-160, 0}, {280, 320});
    text.SetFont(font);
    text.SetFontSize(20);
    // Covers nested tags, a larger size within a line, a word longer than a line, an empty line
    // and a tag that is never closed.
    text.SetText(
        "Hello, commander! <b>Bold</b>, <i>slanted</i>, <b><i>both</i></b> and <size=34>large</size> or "
        "<color=orange>orange</color> words that break at spaces,evenwhentheyaremuchtoolongforone line.\n\n<b>no end");
    add(static_cast<Image*>(nullptr), {160, 110}, {280, 60}).SetColor({0.8f, 0.3f, 0.2f, 1});
    Label& title = add(static_cast<Label*>(nullptr), {160, 110}, {280, 60});
    title.SetFont(font);
    title.SetBestFit(true);
    title.SetHorizontalOverflow(HorizontalOverflow::Overflow);
    title.SetAlignment(TextAnchor::MiddleCenter);
    title.SetText("As large as fits");
    Label& even = add(static_cast<Label*>(nullptr), {160, -60}, {280, 120});
    // No font is set here, so this one uses the even font from the fixture.
    even.SetFontSize(24);
    even.SetText("ab c <quad width=2/> d\nlower line");
    RunFrames(2);

    const TemporaryFolder folder;
    const char* const kept = std::getenv("KEEP_PICTURES");
    // Without the variable, the picture goes to the temporary folder.
    const std::string file = kept ? std::string(kept) + "/labels.png" : folder / "labels.png";
    PaintCanvas(canvas, file);
    // Only the size is checked. How the texts look is for whoever opens the picture.
    EXPECT_GT(ReadFile(file).size(), 5000u);
}
