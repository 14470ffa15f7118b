/*
 * Renders cameras with the outline feature registered and compares the recorded commands as text.
 * A static callback hands the pass the renderers to outline; the pass draws their silhouettes into
 * a texture, blurs and cuts it, and blends the result with the camera's picture through a spare
 * buffer. The fixture supplies the materials, one camera and one renderer, and each test registers
 * the feature once its settings are made. The callback and the registration would outlive a test,
 * so the destructor undoes both.
 */
#include "widgets/map/outline_renderer_feature.hpp"

#include "support/game_test.hpp"
#include "support/kept_commands.hpp"

using namespace platform;
using Dorrik::OutlineRendererFeature;
using Dorrik::OutlineRendererPass;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Lines = std::vector<std::string>;

std::shared_ptr<Material> Through(const char* shader) {
    auto material = std::make_shared<Material>();
    material->Shader = shader;
    return material;
}

class OutlineTest : public GameTest {
protected:
    OutlineTest() {
        Feature->settings->BlurMat = Through("blur");
        Feature->settings->CutMat = Through("cut");
        Feature->settings->BlendMat = Through("blend");
        Eye.Owner().Name = "eye";
        // Just the first place is filled, whatever Count says, so that tests can claim none, a
        // negative number or more renderers than there are.
        OutlineRendererPass::RenderersSetter = [this](OutlineRendererPass::Renderers& renderers) {
            renderers[0] = &Tank;
            return Count;
        };
    }
    ~OutlineTest() override {
        RenderFeature::Remove(Feature);
        // The callback holds this fixture's address and mustn't be called once the fixture is
        // gone.
        OutlineRendererPass::RenderersSetter = nullptr;
    }

    // What is drawn for one frame, without the textures taken before and released after.
    Lines Frame() {
        RenderCameras();
        Lines lines = Device.TakeLines();
        std::erase_if(lines, [](const std::string& line) { return line.starts_with("take ") || line.starts_with("release "); });
        return lines;
    }

    Camera& Eye = World.Create("eye").Add<Camera>();
    MeshRenderer& Tank = World.Create("tank").Add<MeshRenderer>();
    std::int32_t Count = 1;
    const std::shared_ptr<OutlineRendererFeature> Feature = std::make_shared<OutlineRendererFeature>();
    KeptCommands Device;
};

}  // namespace

TEST_F(OutlineTest, TwoCamerasGetTheirOwnOutline) {
    Feature->settings->Iteration = 1;
    Camera& second = World.Create("second").Add<Camera>();
    // The higher depth puts it second in the frame. Its half-width view gives the 960 below, half
    // of 1920.
    second.Depth = 1;
    second.ViewRect = {0, 0, 0.5f, 0.5f};
    RenderFeature::Add(Feature);
    RenderCameras();
    EXPECT_THAT(Device.Kept->Cameras, ElementsAre("eye depth color", "second depth color"));
    const auto& lists = Device.Kept->Lists;
    ASSERT_EQ(lists.size(), 8u);  // for each: textures, silhouettes, the rest, textures
    EXPECT_EQ(std::get<TakeTexture>(lists[0].Commands[0]).Texture->Width, 1920);
    EXPECT_EQ(std::get<TakeTexture>(lists[4].Commands[0]).Texture->Width, 960);
    EXPECT_EQ(std::get<ClearTarget>(lists[1].Commands[0]).Color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(lists[2].Name, "OutlineRendererPass");
    // The blur leaves the two buffers exchanged for the next camera.
    const Lines expected{"take _OutlineRendererTex",
                         "take _TempBuffer",
                         "take _TempBuffer2",
                         "clear _OutlineRendererTex",
                         "draw tank",
                         "begin OutlineRendererPass",
                         "_OutlineRendererTex > _TempBuffer",
                         "_TempBuffer > _TempBuffer2 blur 0",
                         "_TempBuffer2 > _TempBuffer blur 1",
                         "_TempBuffer > _TempBuffer2 cut 0",
                         "_TempBuffer2 > _OutlineRendererTex",
                         "Camera > _TempBuffer2 blend 0",
                         "_TempBuffer2 > Camera",
                         "end OutlineRendererPass",
                         "release _OutlineRendererTex",
                         "release _TempBuffer2",
                         "release _TempBuffer",
                         "take _OutlineRendererTex",
                         "take _TempBuffer2",
                         "take _TempBuffer"};
    // Each camera accounts for 17 lines, 34 for both. The list above covers the first camera and
    // the three textures taken for the second, which is where the exchanged order shows.
    const Lines lines = Device.TakeLines();
    ASSERT_EQ(lines.size(), 34u);
    EXPECT_EQ(Lines(lines.begin(), lines.begin() + 20), expected);
}

TEST_F(OutlineTest, WithoutBlurNothingIsCut) {
    // Without this material the copy, the blur and the cut are skipped together. Nothing has been
    // exchanged, so the blend goes through _TempBuffer.
    Feature->settings->BlurMat = nullptr;
    RenderFeature::Add(Feature);
    EXPECT_THAT(Frame(), ElementsAre("clear _OutlineRendererTex", "draw tank", "begin OutlineRendererPass",
                                     "Camera > _TempBuffer blend 0", "_TempBuffer > Camera", "end OutlineRendererPass"));
}

TEST_F(OutlineTest, WithoutIterationsTheSilhouetteItselfIsCut) {
    Feature->settings->Iteration = 0;
    RenderFeature::Add(Feature);
    const Lines lines = Frame();
    // Clear, draw and begin, then the three copies checked below, then blend, copy back and end.
    // The cut reads the unblurred copy.
    ASSERT_EQ(lines.size(), 9u);
    EXPECT_EQ(lines[3], "_OutlineRendererTex > _TempBuffer");
    EXPECT_EQ(lines[4], "_TempBuffer > _TempBuffer2 cut 0");
    EXPECT_EQ(lines[5], "_TempBuffer2 > _OutlineRendererTex");
}

TEST_F(OutlineTest, NothingToDrawOrNobodyToSeeIt) {
    RenderFeature::Add(Feature);
    // A negative count is treated like none.
    for (const std::int32_t none : {0, -1}) {
        Count = none;
        // Frame drops the lines about textures, so this doesn't tell whether any were taken.
        EXPECT_THAT(Frame(), IsEmpty());
    }
    Count = 1;
    for (const CameraKind kind : {CameraKind::SceneView, CameraKind::Preview}) {
        Eye.Kind = kind;
        EXPECT_THAT(Frame(), IsEmpty());
    }
    Eye.Kind = CameraKind::Game;
    // Drawing again shows that the count and the camera kinds emptied the frames above, not a
    // broken setup.
    EXPECT_THAT(Frame(), testing::Contains("draw tank"));
    // A missing callback counts as no renderers.
    OutlineRendererPass::RenderersSetter = nullptr;
    EXPECT_THAT(Frame(), IsEmpty());
}

TEST_F(OutlineTest, TooManyRenderersAndMissingOnes) {
    Feature->settings->BlurMat = nullptr;
    RenderFeature::Add(Feature);
    Count = 101;  // one more than there is room for; all but the first are missing
    // The same six lines as for a single renderer: the surplus and the empty places add no draws.
    EXPECT_EQ(Frame().size(), 6u);
    // Removing the feature also clears the static callback. The destructor then repeats the
    // removal.
    RenderFeature::Remove(Feature);
    EXPECT_FALSE(OutlineRendererPass::RenderersSetter);
}
