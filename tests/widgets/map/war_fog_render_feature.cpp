/*
 * Renders cameras with the fog feature registered and inspects the recorded commands. The viewers
 * published by the data manager go to a compute kernel that writes a mask; the mask is reduced,
 * blurred in pairs of passes and blended with the camera's picture through another texture. Where
 * no mask can be made, the blend still runs, with a viewer count of zero. Viewers have to be
 * published before drawing, because the feature uses the list that is on show at that moment.
 */
#include "widgets/map/war_fog_render_feature.hpp"

#include "support/game_test.hpp"
#include "support/kept_commands.hpp"
#include "widgets/map/war_fog_data_mgr.hpp"

using namespace testing;

namespace Dorrik::WarFog {

using platform::Camera;
using platform::CameraKind;
using platform::ShaderPropertyId;

class WarFogRenderFeatureTest : public GameTest {
protected:
    WarFogRenderFeatureTest() {
        Device->Screen.Width = 2340;
        Device->Screen.Height = 1080;
        platform::RenderFeature::Add(Feature);
        Manager.m_Settings.BlurShader = "Blur";
        Manager.m_Settings.BlendShader = "Blend";
        Manager.cShader = std::make_shared<platform::ComputeProgram>();
        // The wanted kernel stands second, so that taking the first one would show in the recorded
        // dispatch.
        Manager.cShader->Kernels = {"Other", "WarFogMain"};
        Manager.SetMapSize({300, 200});
    }
    // The feature is registered outside the world, so it has to be taken out before the next test.
    ~WarFogRenderFeatureTest() override { platform::RenderFeature::Remove(Feature); }

    Camera& Make(const char* name) { return World.Create(name).Add<Camera>(); }
    void Publish(std::vector<platform::Vec4> viewers) {
        Manager.RegisterDataProvider(
            [viewers](std::span<platform::Vec4> places) {
                std::ranges::copy(viewers, places.begin());
                return static_cast<std::int32_t>(viewers.size());
            },
            static_cast<std::int32_t>(viewers.size()));
        // So few viewers need one frame for culling and one for publishing.
        RunFrames(2);
    }
    // The commands of one kind in the last frame.
    template <class T>
    std::vector<T> Recorded() {
        std::vector<T> found;
        for (const auto& list : Graphics.Kept->Lists)
            for (const auto& command : list.Commands)
                if (const T* const one = std::get_if<T>(&command)) found.push_back(*one);
        return found;
    }
    void Draw() {
        // Drops the lists of earlier frames, so that Recorded sees this one alone.
        Graphics.Kept->Lists.clear();
        platform::RenderCameras();
    }

    KeptCommands Graphics;
    std::shared_ptr<WarFogRenderFeature> Feature = std::make_shared<WarFogRenderFeature>();
    WarFogDataMgr& Manager = World.Create("Fog").Add<WarFogDataMgr>();
};

TEST_F(WarFogRenderFeatureTest, BlursTheMaskAndBlendsIt) {
    Make("Main");
    Publish({{1, 2, 3, 4}});
    Manager.m_Settings.Iteration = 3;
    Draw();
    EXPECT_THAT(Graphics.Kept->Cameras, ElementsAre("Main depth color"));

    std::vector<float> blurSizes;
    for (const auto& copy : Recorded<platform::Blit>())
        if (copy.Material && copy.Material->Shader == "Blur") blurSizes.push_back(*copy.Material->Find<float>("_BlurSize"));
    // An iteration has two passes of one size, and the size grows by one with the iteration. The
    // values are read after the frame and still differ, so the passes haven't overwritten each
    // other's.
    EXPECT_THAT(blurSizes, ElementsAre(1, 1, 2, 2, 3, 3));

    const auto taken = Recorded<platform::TakeTexture>();
    ASSERT_EQ(taken.size(), 4);
    // 2340 >> 4 is 146 and 1080 >> 4 is 67; the fractions are cut off.
    EXPECT_EQ(std::pair(taken[0].Texture->Width, taken[0].Texture->Height), std::pair(146, 67));
    EXPECT_EQ(std::pair(taken[2].Texture->Width, taken[2].Texture->Height), std::pair(2340, 1080));
    // The kernel writes the mask pixel by pixel, which needs random write access but no depth.
    EXPECT_TRUE(taken[3].Texture->RandomWrite);
    EXPECT_EQ(taken[3].Texture->DepthBits, 0);

    const auto copies = Recorded<platform::Blit>();
    // The last copy brings the picture back to the camera, so the blend is the one before it.
    const platform::Material& blend = *copies[copies.size() - 2].Material;
    EXPECT_EQ(*blend.Find<std::int32_t>("_WarFogVisibleCount"), 1);
    // Passes come in pairs, so the blurred mask ends in the texture it was first copied to.
    EXPECT_EQ(*blend.Find<std::shared_ptr<platform::Texture>>("_WarFogMaskTex"), taken[0].Texture);

    Manager.m_Settings.Iteration = 1;
    Draw();
    // The kernel works in groups of 8 x 8 pixels: 2340 / 8 gives 292 and 1080 / 8 gives 135.
    EXPECT_THAT(Graphics.TakeLines(),
                ElementsAre("begin WarFogRender", "take WarFogBlurred", "take WarFogHalfBlurred", "take WarFogBlended",
                            "take WarFogMask", "dispatch WarFogMain 292x135x1", "WarFogMask > WarFogBlurred",
                            "WarFogBlurred > WarFogHalfBlurred Blur 0", "WarFogHalfBlurred > WarFogBlurred Blur 1",
                            "Camera > WarFogBlended Blend 0", "WarFogBlended > Camera", "release WarFogBlurred",
                            "release WarFogHalfBlurred", "release WarFogBlended", "release WarFogMask", "end WarFogRender"));
}

TEST_F(WarFogRenderFeatureTest, GivesEachCameraItsOwnMask) {
    Camera& first = Make("First");
    first.FarClipPlane = 500;
    first.FieldOfView = 90;
    Camera& second = Make("Second");
    second.Depth = 1;
    second.Orthographic = true;
    second.OrthographicSize = 4;
    second.Owner().Transform().SetPosition({7, 8, 9});
    Publish({{1, 2, 3, 4}, {100, 0, 0, 5}});
    Graphics.Kept->ReversedDepth = true;
    Manager.CurrentAlpha = 0.75f;
    Draw();

    const auto dispatches = Recorded<platform::Dispatch>();
    ASSERT_EQ(dispatches.size(), 2);
    // The last argument serves just for its type. std::get throws if the value was stored as
    // another type, and at throws if the name was not set.
    const auto value = [&]<class T>(int camera, const char* name, T) {
        return std::get<T>(dispatches[std::size_t(camera)].Program->Values.at(ShaderPropertyId(name)));
    };
    EXPECT_EQ(value(0, "cameraFarPlane", 0.f), 500);
    EXPECT_EQ(value(1, "cameraFarPlane", 0.f), 1000);
    // Half of 90 degrees is 45, whose tangent is 1. The orthographic camera's 0.25 is 1 / 4, from
    // its size.
    EXPECT_FLOAT_EQ(value(0, "tanFov", 0.f), 1);
    EXPECT_FLOAT_EQ(value(1, "tanFov", 0.f), 0.25f);
    const auto place = value(1, "camera2worldMatrix", platform::Matrix4());
    // The last column of the matrix holds the camera's position.
    EXPECT_THAT((std::array{place.m[0][3], place.m[1][3], place.m[2][3], place.m[3][3]}), ElementsAre(7, 8, 9, 1));
    // The kernel gets the viewers in the published order, the larger radius first.
    EXPECT_EQ(value(0, "viewerData", std::vector<platform::Vec4>()), (std::vector<platform::Vec4>{{100, 0, 0, 5}, {1, 2, 3, 4}}));
    EXPECT_EQ(value(0, "_WarFogVisibleCount", 0), 2);
    EXPECT_EQ(value(0, "MapWidth", 0.f), 300);
    EXPECT_EQ(value(0, "MapHeight", 0.f), 200);
    EXPECT_EQ(value(0, "_WarFogAlpha", 0.f), 0.75f);
    EXPECT_EQ(value(0, "TextureWidth", 0.f), 2340);
    EXPECT_TRUE(value(0, "Reversed_Z", false));
    // Both dispatches are read after the second camera is done, and still name different textures.
    EXPECT_NE(value(0, "WarFogResult", std::shared_ptr<platform::RenderTexture>()),
              value(1, "WarFogResult", std::shared_ptr<platform::RenderTexture>()));
}

TEST_F(WarFogRenderFeatureTest, ReducesByWholeShifts) {
    Make("Main");
    // A shift by 32 counts as one by 0 and leaves the size alone. 1080 >> 11 is 0, which is raised
    // to 1, as a texture needs at least one pixel.
    for (const auto& [shift, width, height] : {std::tuple(0, 2340, 1080), {32, 2340, 1080}, {1, 1170, 540}, {11, 1, 1}}) {
        Manager.m_Settings.DownSample = shift;
        Draw();
        const auto& texture = *Recorded<platform::TakeTexture>().at(0).Texture;
        EXPECT_EQ(std::pair(texture.Width, texture.Height), std::pair(width, height)) << shift;
    }
}

TEST_F(WarFogRenderFeatureTest, BlendsWithoutAMask) {
    Make("Main");
    const auto expectNoMask = [&] {
        Draw();
        const auto copies = Recorded<platform::Blit>();
        // These are the blend and the copy back to the camera; the copy and blur passes for the
        // mask are left out.
        ASSERT_EQ(copies.size(), 2);
        EXPECT_EQ(*copies[0].Material->Find<std::int32_t>("_WarFogVisibleCount"), 0);
        EXPECT_FLOAT_EQ(*copies[0].Material->Find<float>("_WarFogAlpha"), 0.6f);
        EXPECT_THAT(Recorded<platform::Dispatch>(), IsEmpty());
    };
    expectNoMask();  // nobody sees anything
    Publish({{1, 2, 3, 4}});
    Graphics.Kept->Compute = false;
    expectNoMask();
    // Compute is back on, so that the missing program is the reason in the last case.
    Graphics.Kept->Compute = true;
    Manager.cShader = nullptr;
    expectNoMask();
}

TEST_F(WarFogRenderFeatureTest, SkipsTheKernelForTinyPictures) {
    Make("Main");
    Publish({{1, 2, 3, 4}});
    // 7 / 8 gives no groups across, so there is nothing to dispatch.
    Device->Screen.Width = 7;
    Draw();
    EXPECT_THAT(Recorded<platform::Dispatch>(), IsEmpty());
    // One copy of the mask, two iterations of two passes, the blend and the copy back make seven.
    EXPECT_EQ(Recorded<platform::Blit>().size(), 7);  // there is a mask
}

TEST_F(WarFogRenderFeatureTest, IsOnlyForOpenFogInGameCameras) {
    Camera& camera = Make("Main");
    const auto isDrawn = [&] {
        Draw();
        return !Graphics.Kept->Lists.empty();
    };
    // The fog is drawn although no viewers have been published.
    EXPECT_TRUE(isDrawn());
    for (const CameraKind kind : {CameraKind::SceneView, CameraKind::Preview}) {
        camera.Kind = kind;
        EXPECT_FALSE(isDrawn());
    }
    camera.Kind = CameraKind::Game;
    Manager.ModifyWarFogClosedFlag(WarFogDataMgr::WarFogClosedFlag_Spectator, true);
    EXPECT_FALSE(isDrawn());
    Manager.ModifyWarFogClosedFlag(WarFogDataMgr::WarFogClosedFlag_Spectator, false);
    // The flag is looked at again when drawing, so lifting it brings the fog back without
    // registering anything anew.
    EXPECT_TRUE(isDrawn());
    World.Destroy(Manager.Owner());
    RunFrames(1);
    // The feature is still registered, but without a manager it records nothing.
    EXPECT_FALSE(isDrawn());
}

TEST_F(WarFogRenderFeatureTest, RunsAtTheEventOfItsFeature) {
    const auto early = std::make_shared<WarFogRenderFeature>();
    // The event is set before Add, and the pass carries it afterwards. The fixture's own feature
    // shows the default of 500.
    early->Event = 300;
    platform::RenderFeature::Add(early);
    EXPECT_EQ(early->warFogPass->Event, 300);
    EXPECT_EQ(Feature->warFogPass->Event, 500);
    // The fixture's destructor takes out just its own feature.
    platform::RenderFeature::Remove(early);
}

}  // namespace Dorrik::WarFog
