#include "platform/ui/graphic.hpp"

#include "platform/ui/label.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

class Picture : public Label {
public:
    std::vector<std::string> Done;
    Graphic* Neighbour = nullptr;

protected:
    void RebuildLayout() override {
        Done.push_back("layout");
        if (Neighbour) Neighbour->MarkLayout(), Neighbour->MarkVertices();
    }
    void RebuildVertices() override { Done.push_back("vertices"); }
    void RebuildMaterial() override { Done.push_back("material"); }
};

class GraphicTest : public GameTest {
protected:
    std::vector<std::string> Frame(Picture& picture) {
        RunFrames(1);
        return std::exchange(picture.Done, {});
    }
};

}  // namespace

TEST_F(GraphicTest, IsRebuiltOnceAFrameWhereItWasMarked) {
    Picture& picture = World.Create("a").Add<Picture>();
    EXPECT_THAT(Frame(picture), ElementsAre("layout", "vertices", "material"));
    EXPECT_THAT(Frame(picture), ElementsAre());

    int requests = 0;
    picture.VerticesMarked.Add([&] { ++requests; });
    picture.SetColor({1, 0, 0, 1});
    picture.SetColor({1, 0, 0, 1});
    picture.SetColor({0, 0, 0, 1});
    EXPECT_EQ(requests, 2);
    EXPECT_THAT(Frame(picture), ElementsAre("vertices"));
    picture.SetText("a");
    EXPECT_THAT(Frame(picture), ElementsAre("layout", "vertices"));
    picture.Rectangle().SetSizeDelta({7, 7});
    EXPECT_THAT(Frame(picture), ElementsAre("layout", "vertices"));

    picture.SetEnabled(false);
    picture.SetText("b");
    EXPECT_THAT(Frame(picture), ElementsAre());
    picture.SetEnabled(true);
    EXPECT_THAT(Frame(picture), ElementsAre("layout", "vertices", "material"));
}

TEST_F(GraphicTest, TwoThatMarkEachOtherDoNotHoldTheFrameUp) {
    Picture& a = World.Create("a").Add<Picture>();
    Picture& b = World.Create("b").Add<Picture>();
    RunFrames(1);
    a.Done.clear(), b.Done.clear();
    a.Neighbour = &b, b.Neighbour = &a;
    a.MarkLayout();
    RunFrames(1);
    EXPECT_THAT(std::exchange(a.Done, {}), ElementsAre("layout", "vertices"));
    EXPECT_THAT(b.Done, ElementsAre("layout", "vertices"));
    EXPECT_THAT(Frame(a), ElementsAre("layout", "vertices"));
}
