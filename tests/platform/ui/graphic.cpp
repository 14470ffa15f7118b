/*
 * Checks when graphics rebuild and how their meshes are made up. A setter marks a graphic, and the
 * next frame rebuilds what was marked; mesh effects on the same object change the vertices before
 * they are drawn. Picture records its rebuilds in place of doing them, so the tests can count
 * them. The last tests convert and join meshes without a world.
 */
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
    void RebuildVertices() override {
        Done.push_back("vertices");
        if (Neighbour) Neighbour->MarkVertices();
    }
    void RebuildMaterial() override { Done.push_back("material"); }
};

class Shift : public MeshEffect {
public:
    float By = 0, Times = 1;
    void ModifyMesh(MeshBuilder& mesh) override {
        for (UiVertex& vertex : mesh.Vertices) vertex.Position.x = vertex.Position.x * Times + By;
    }
};

class GraphicTest : public GameTest {
protected:
    std::vector<std::string> Frame(Picture& picture) {
        RunFrames(1);
        // Taking the record leaves it empty, so the next check starts afresh.
        return std::exchange(picture.Done, {});
    }
};

}  // namespace

TEST_F(GraphicTest, IsRebuiltOnceAFrameWhereItWasMarked) {
    Picture& picture = World.Create("a").Add<Picture>();
    EXPECT_THAT(Frame(picture), ElementsAre("vertices", "material"));
    EXPECT_THAT(Frame(picture), ElementsAre());

    int requests = 0;
    picture.VerticesMarked.Add([&] { ++requests; });
    picture.SetColor({1, 0, 0, 1});
    // The same colour again marks nothing: three calls make two requests and one rebuild.
    picture.SetColor({1, 0, 0, 1});
    picture.SetColor({0, 0, 0, 1});
    EXPECT_EQ(requests, 2);
    EXPECT_THAT(Frame(picture), ElementsAre("vertices"));
    picture.SetText("a");
    EXPECT_THAT(Frame(picture), ElementsAre("vertices"));
    picture.Rectangle().SetSizeDelta({7, 7});
    EXPECT_THAT(Frame(picture), ElementsAre("vertices"));

    picture.SetEnabled(false);
    picture.SetText("b");
    EXPECT_THAT(Frame(picture), ElementsAre());
    // The text set while it was disabled caused no rebuild; enabling has both vertices and
    // material built again.
    picture.SetEnabled(true);
    EXPECT_THAT(Frame(picture), ElementsAre("vertices", "material"));
}

TEST_F(GraphicTest, TwoThatMarkEachOtherDoNotHoldTheFrameUp) {
    Picture& a = World.Create("a").Add<Picture>();
    Picture& b = World.Create("b").Add<Picture>();
    RunFrames(1);
    a.Done.clear(), b.Done.clear();
    a.Neighbour = &b, b.Neighbour = &a;
    // `a` rebuilds and marks `b`, which rebuilds in the same frame and marks `a` again. That mark
    // waits for the next frame, or the two would go on without end.
    a.MarkVertices();
    RunFrames(1);
    EXPECT_THAT(std::exchange(a.Done, {}), ElementsAre("vertices"));
    EXPECT_THAT(b.Done, ElementsAre("vertices"));
    EXPECT_THAT(Frame(a), ElementsAre("vertices"));
}

TEST_F(GraphicTest, EffectsChangeItsMeshInTurn) {
    SceneObject& object = World.Create("a");
    Graphic& graphic = object.Add<Graphic>();  // 100 x 100
    object.Add<Shift>().By = 50;
    Shift& second = object.Add<Shift>();
    second.Times = 2;
    RunFrames(1);
    // Effects run in the order they were added: -50 to 50 is shifted to 0 to 100, then doubled to
    // 0 to 200. The other order would give the same width but begin at -50.
    EXPECT_EQ(graphic.DrawnMesh->Bounds.Min(), (Vec3{0, -50, 0}));
    EXPECT_EQ(graphic.DrawnMesh->Bounds.Size, (Vec3{200, 100, 0}));
    second.SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(graphic.DrawnMesh->Bounds.Size, (Vec3{100, 100, 0}));
    graphic.Rectangle().SetPivot({0, 0});
    RunFrames(1);
    EXPECT_EQ(graphic.DrawnMesh->Bounds.Min(), (Vec3{50, 0, 0}));
    // A negative width leaves nothing to draw, rather than a mirrored quad.
    graphic.Rectangle().SetSizeDelta({-10, 5});
    RunFrames(1);
    EXPECT_TRUE(graphic.DrawnMesh->Triangles.empty());
}

TEST(MeshBuilder, TriangleListsAndBack) {
    MeshBuilder mesh;
    mesh.AddQuad({0, 0, 1, 2}, {0, 0, 1, 1}, {255, 0, 0, 255});
    std::vector<UiVertex> list;
    mesh.ToTriangleList(list);
    std::vector<Vec3> places;
    for (const UiVertex& vertex : list) places.push_back(vertex.Position);
    EXPECT_THAT(places, ElementsAre(Vec3{0, 0, 0}, Vec3{0, 2, 0}, Vec3{1, 2, 0}, Vec3{1, 2, 0}, Vec3{1, 0, 0}, Vec3{0, 0, 0}));
    // The list replaces the quad and shares no corners, so the indices simply count from 0 to 5.
    mesh.SetTriangleList(list);
    Mesh drawn;
    mesh.Fill(drawn);
    EXPECT_THAT(drawn.Triangles, ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_EQ(drawn.Colors[5], (Color32{255, 0, 0, 255}));
    EXPECT_EQ(drawn.TextureCoordinates[2], (Vec2{1, 1}));
}

TEST(Mesh, JoinsOthersAtTheirPlaces) {
    Mesh plain, coloured, joined;
    plain.Vertices = coloured.Vertices = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}};
    plain.Triangles = coloured.Triangles = {0, 1, 2};
    coloured.Colors.assign(3, {1, 2, 3, 4});
    joined.Append(plain, {});
    // The indices of the second mesh move up by 3, and its corner at x = 1 goes to 10 + 2 * 1 =
    // 12. The first mesh has no colours, so its vertices get default ones to keep colours and
    // vertices equal in number.
    joined.Append(coloured, Affine::Of({10, 0, 0}, Quaternion::Identity(), {2, 2, 2}));
    EXPECT_EQ(joined.Vertices[5], (Vec3{12, 0, 0}));
    EXPECT_THAT(joined.Triangles, ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_THAT(joined.Colors,
                ElementsAre(Color32{}, Color32{}, Color32{}, Color32{1, 2, 3, 4}, Color32{1, 2, 3, 4}, Color32{1, 2, 3, 4}));
    EXPECT_TRUE(joined.Normals.empty());
    EXPECT_EQ(joined.Bounds.Size, (Vec3{12, 2, 0}));
}
