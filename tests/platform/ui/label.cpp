#include "platform/ui/label.hpp"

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
    EXPECT_EQ(label.DrawnMesh->Bounds.Min(), (Vec3{-50, 30, 0}));
    EXPECT_EQ(label.DrawnMesh->Bounds.Size, (Vec3{20, 20, 0}));
    EXPECT_EQ(label.DrawnTexture, Font->Texture());
    EXPECT_EQ(label.PreferredWidth(), 20);
    EXPECT_EQ(label.PreferredHeight(), 20);

    canvas.SetScaleFactor(2);
    RunFrames(1);
    EXPECT_EQ(label.Layout().Cursors()[1].Position.x, -80);
    EXPECT_EQ(label.DrawnMesh->Bounds.Size, (Vec3{20, 20, 0}));
    EXPECT_EQ(label.PreferredWidth(), 20);
}

TEST_F(LabelTest, FollowsItsFontToAnotherTexture) {
    Label& label = World.Create("label").Add<Label>();
    label.SetText("abc");
    RunFrames(1);
    Font->Drawn = 0;
    Font->Repack();
    RunFrames(1);
    EXPECT_EQ(Font->Drawn, 3);
    label.SetEnabled(false);
    EXPECT_EQ(Font->Repacked.Count(), 0u);
    label.SetFont(nullptr);
    Label::DefaultFont = nullptr;
    label.SetEnabled(true);
    RunFrames(1);
    EXPECT_THAT(label.DrawnMesh->Vertices, SizeIs(0));
}

// Set KEEP_PICTURES to a folder to look at it.
TEST_F(LabelTest, IsPaintedWithItsFriends) {
    Device->Screen = {640, 360, 60};
    const auto font = OpenFont(ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    Canvas& canvas = World.Create("canvas").Add<Canvas>();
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
    even.SetFontSize(24);
    even.SetText("ab c <quad width=2/> d\nlower line");
    RunFrames(2);

    const TemporaryFolder folder;
    const char* const kept = std::getenv("KEEP_PICTURES");
    const std::string file = kept ? std::string(kept) + "/labels.png" : folder / "labels.png";
    PaintCanvas(canvas, file);
    EXPECT_GT(ReadFile(file).size(), 5000u);
}
