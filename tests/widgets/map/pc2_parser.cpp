/*
 * Plays vertex animations on a mesh and checks the positions shown after a known number of frames.
 * The player interpolates between samples, loops, fades from one animation to another, and slows
 * or stops its updates according to how large the main camera shows the object. The animations
 * shift the whole triangle sideways, so the x of its first vertex, read by Aside, tells how far
 * playback has come.
 */
#include "widgets/map/pc2_parser.hpp"

#include "platform/ui/templates.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"
#include "widgets/map/camera_mgr.hpp"

using namespace testing;
using platform::Vec3;

// A picture of 1000 x 500 units, and a triangle 100 high that animations move aside. A frame is a sixteenth of a second and a
// quarter of a sample.
class PC2ParserTest : public GameTest {
protected:
    PC2ParserTest() {
        Device->Screen = {1000, 500, 60};
        Lens.Orthographic = true;
        // This is half the height in units: 500 units on 500 pixels, and so 1000 across.
        Lens.OrthographicSize = 250;
        Cameras.mainCamera = &Lens;
        Cameras.SwitchCamera(Dorrik::CamType::MainCamera);
        Shape->Vertices = {{0, 0, 10}, {0, 100, 10}, {10, 0, 10}};
        Shape->Triangles = {0, 1, 2};
        Shape->RecalculateBounds();
        Player.Owner().Get<platform::MeshRenderer>()->Mesh = Shape;
        Player.framerate = 4;
        Player.pc2Animations = {Moving({0, 8, 16, 40}), Moving({100, 100})};
    }

    std::shared_ptr<PC2Animation> Moving(const std::vector<float>& aside) const {
        const auto animation = std::make_shared<PC2Animation>();
        animation->sampleCount = static_cast<std::int32_t>(aside.size());
        // Samples follow one another, each with a position for every vertex of the mesh: four
        // samples of this triangle take 12.
        for (const float x : aside)
            for (const Vec3 vertex : Shape->Vertices) animation->vertices.push_back(vertex + Vec3{x, 0, 0});
        return animation;
    }
    void Frames(int count) {
        while (count-- > 0) World.Frame(1.0 / 16);
    }
    const platform::Mesh& Shown() const { return *Player.Owner().Get<platform::MeshRenderer>()->Mesh; }
    float Aside() const { return Shown().Vertices[0].x; }
    int ChangesInSecond() {
        int changes = 0;
        for (int i = 0; i < 16; ++i) {
            const float before = Aside();
            Frames(1);
            changes += Aside() != before;
        }
        return changes;
    }

    platform::Camera& Lens = World.Create("Lens").Add<platform::Camera>();
    Dorrik::CameraMgr& Cameras = World.Create("Cameras").Add<Dorrik::CameraMgr>();
    std::shared_ptr<platform::Mesh> Shape = std::make_shared<platform::Mesh>();
    PC2Parser& Player = World.Create("Flag").Add<PC2Parser>();
};

TEST_F(PC2ParserTest, MovesBetweenSamplesRoundAndRound) {
    Player.frameOffset = 2;
    Frames(1);
    EXPECT_EQ(Aside(), 16);
    Frames(1);
    EXPECT_EQ(Aside(), 22);  // three quarters of 16 and one of 40
    // With the frame before, six quarter steps lead from sample 2 to 3.5, halfway between 40 and
    // the 0 of the first sample.
    Frames(5);
    EXPECT_EQ(Aside(), 20);  // from the last sample to the first
    EXPECT_EQ(Shown().Vertices[2], (Vec3{30, 0, 10}));
    EXPECT_EQ(Shown().Bounds.Center, (Vec3{25, 50, 10}));
    EXPECT_THAT(Shown().Normals, Each(Vec3{0, 0, -1}));
    EXPECT_EQ(Shape->Vertices[0].x, 0);  // others may show it too
}

TEST_F(PC2ParserTest, TemplatesNameAnimationsByPath) {
    platform::UseAssetFiles([](const std::string& path) {
        return path == "Wave.json" ? std::optional<std::string>(R"({"sampleCount": 2, "vertices": [{}, {"x": 4}]})")
                                   : std::nullopt;
    });
    const auto flag = platform::ReadTemplate(
        R"({"Components": [{"Type": "PC2Parser", "Members": {"pc2Animations": ["Wave.json", "Wave.json", "None.json"]}}]})");
    EXPECT_THAT(TakeTexts(), ElementsAre("No PC2Animation from None.json: it isn't there"));
    const auto& animations = flag->Get<PC2Parser>()->pc2Animations;
    EXPECT_EQ(animations[0]->sampleCount, 2);
    EXPECT_EQ(animations[0]->vertices[1], (Vec3{4, 0, 0}));
    // The same path gives the same shared object, not a second copy.
    EXPECT_EQ(animations[1], animations[0]);
    EXPECT_THAT(platform::WriteTemplate(*flag), HasSubstr("\"Wave.json\""));
    platform::UseAssetFiles(nullptr);
}

TEST_F(PC2ParserTest, BlendsIntoAnother) {
    EXPECT_FALSE(Player.Blend(1, 1));  // not before it has started
    Player.pc2Animations[0] = Moving({0});
    Frames(1);
    EXPECT_TRUE(Player.Blend(0, 5));  // is playing already
    // Half a second is eight frames and the target stands at 100: two frames give 2/8 or 25, seven
    // give 87.5 and the eighth 100.
    EXPECT_TRUE(Player.Blend(1, 0.5f));
    // Another blend is refused while this one runs, up to its last frame.
    EXPECT_FALSE(Player.Blend(0, 1));
    Frames(2);
    EXPECT_EQ(Aside(), 25);
    Frames(5);
    EXPECT_EQ(Aside(), 87.5f);
    EXPECT_FALSE(Player.Blend(0, 1));
    Frames(1);
    EXPECT_EQ(Aside(), 100);
    // A duration of zero takes effect with the next frame.
    EXPECT_TRUE(Player.Blend(0, 0));
    Frames(1);
    EXPECT_EQ(Aside(), 0);
}

TEST_F(PC2ParserTest, LeavesOutWhatDoesNotFitTheMesh) {
    // This leaves 11 positions where four samples of three vertices need 12.
    Player.pc2Animations[0]->vertices.pop_back();
    Player.frameOffset = -3;
    Frames(2);
    // Two frames have passed, but the message comes once.
    EXPECT_THAT(TakeTexts(), ElementsAre("Animation 0 has too few positions for its mesh."));
    EXPECT_EQ(Aside(), 0);
    // Below the range, the animation that was left out, and past the end.
    for (const int index : {-1, 0, 2}) EXPECT_FALSE(Player.Blend(index, 1)) << index;
    EXPECT_TRUE(Player.Blend(1, 1));
    Frames(1);
    // There was nothing to fade from, so it shows at full strength at once; a fade over a second
    // would stand at 6.25.
    EXPECT_EQ(Aside(), 100);
}

TEST_F(PC2ParserTest, SparesWhatIsHardlySeen) {
    Player.SlowFramerate = 4;
    Player.framerate = 8;
    Frames(17);  // measured after the first second
    // The triangle takes 100 of the picture's 500 units in height.
    EXPECT_FLOAT_EQ(Player.currentRadio, 0.2f);
    EXPECT_EQ(ChangesInSecond(), 8);

    Player.Owner().Transform().SetLocalScale({0.2f, 0.2f, 1});
    Frames(17);
    // At a fifth of its size it takes 20 / 500, small enough for SlowFramerate to replace
    // framerate.
    EXPECT_FLOAT_EQ(Player.currentRadio, 0.04f);
    EXPECT_EQ(ChangesInSecond(), 4);

    // Only another camera sees it.
    World.Create("MiniMap").Add<platform::Camera>().Owner().Transform().SetPosition({5000, 0, 0});
    // The main camera's picture reaches 500 units to either side, so 5000 is far outside it.
    Player.Owner().Transform().SetPosition({5000, 0, 0});
    Frames(17);
    EXPECT_EQ(Player.currentRadio, 0);
    EXPECT_EQ(ChangesInSecond(), 0);

    Player.Owner().Transform().SetPosition({});
    Frames(17);
    EXPECT_GT(ChangesInSecond(), 0);
    // This needs no new measurement: with the main camera off, playback stops at once.
    Lens.SetEnabled(false);
    EXPECT_EQ(ChangesInSecond(), 0);
}
