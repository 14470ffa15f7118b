/*
 * Checks in which order cameras and render passes are carried out, and what command lists record.
 * The fixture registers a feature whose three passes write their names to a device that keeps the
 * commands as lines. RenderCameras asks the feature for its passes for each camera that draws, so
 * the kept lines show order, failure and clean-up. The last tests use a command list without any
 * camera.
 */
#include "platform/rendering/passes.hpp"

#include "support/game_test.hpp"
#include "support/kept_commands.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

struct Pass : RenderPass {
    std::string Name;
    bool Fails = false;
    Pass(std::string name, std::int32_t event) : Name(std::move(name)) { Event = event; }
    void Execute(const CameraFrame& frame) override {
        // Thrown before anything is written, so a failed pass leaves just its "done" line.
        if (Fails) throw InvalidOperationError(Name + " failed");
        Say(frame, Name);
    }
    void CleanUp(const CameraFrame& frame) override { Say(frame, Name + " done"); }
    static void Say(const CameraFrame& frame, const std::string& text) {
        CommandList commands;
        // An empty scope records a begin and an end. The end is taken off again, so each call
        // leaves a single "begin" line.
        commands.InScope(text, [] {});
        commands.Commands.pop_back();
        frame.Device.Run(commands);
    }
};

struct Feature : RenderFeature {
    // Late is handed over first although its event is the highest, so the order must come from
    // sorting. The two with event 100 must keep the order in which they were added.
    Pass Late{"late", 600}, Early{"early", 100}, AlsoEarly{"also early", 100};
    bool Disposed = false;
    void AddPasses(const CameraFrame&, std::vector<RenderPass*>& passes) override {
        // These are plain pointers into the feature, which has to live until the frame is done.
        passes.insert(passes.end(), {&Late, &Early, &AlsoEarly});
    }
    void Dispose(bool) override { Disposed = true; }
};

class PassesTest : public GameTest {
protected:
    PassesTest() { RenderFeature::Add(Added); }
    // The registration isn't tied to the fixture, so without this the feature would still be asked
    // in later tests.
    ~PassesTest() override { RenderFeature::Remove(Added); }
    Camera& AddCamera(const char* name, float depth) {
        Camera& camera = World.Create(name).Add<Camera>();
        camera.Depth = depth;
        return camera;
    }
    const std::shared_ptr<Feature> Added = std::make_shared<Feature>();
    // Hides the Device of GameTest.
    KeptCommands Device;
};

}  // namespace

TEST_F(PassesTest, CamerasDrawByDepthAndPassesByEvent) {
    AddCamera("above", 2);
    AddCamera("below", -1);
    AddCamera("off", 0).SetEnabled(false);
    // An empty view rectangle leaves nothing to draw, so this camera is passed over like the
    // disabled one.
    AddCamera("without pixels", 0).ViewRect = {};
    // One pass that needs depth is enough for the camera to provide it.
    Added->Late.NeedsDepth = true;
    RenderCameras();
    EXPECT_THAT(Device.Kept->Cameras, ElementsAre("below depth", "above depth"));
    const auto lines = Device.TakeLines();
    // Two cameras with three passes, each writing a line for Execute and one for CleanUp.
    ASSERT_EQ(lines.size(), 12u);
    EXPECT_THAT(std::vector(lines.begin(), lines.begin() + 6),
                ElementsAre("begin early", "begin early done", "begin also early", "begin also early done", "begin late",
                            "begin late done"));
}

TEST_F(PassesTest, AFailedPassIsCleanedUpAndStopsNoOther) {
    AddCamera("camera", 0);
    Added->Early.Fails = true;
    RenderCameras();
    EXPECT_THAT(Device.TakeLines(),
                ElementsAre("begin early done", "begin also early", "begin also early done", "begin late", "begin late done"));
    EXPECT_THAT(TakeTexts(), ElementsAre(testing::HasSubstr("early failed")));
}

TEST_F(PassesTest, ARemovedFeatureIsDisposedAndAskedNoMore) {
    AddCamera("camera", 0);
    RenderFeature::Remove(Added);
    // Disposed by the removal itself, though the fixture still holds the feature.
    EXPECT_TRUE(Added->Disposed);
    RenderCameras();
    EXPECT_THAT(Device.TakeLines(), ElementsAre());
}

TEST(CommandListTest, CommandsKeepTheValuesOfTheirMoment) {
    CommandList commands;
    Material material;
    ComputeProgram program;
    program.Kernels = {"First", "Second"};
    // The same material and program are changed between the rounds. The commands of the first
    // round must still show 1, so they can't refer to the shared objects.
    for (const float value : {1.f, 2.f}) {
        material.Set("_Size", value);
        program.Set("Size", value);
        commands.Copy(nullptr, nullptr, &material);
        commands.Run(program, program.FindKernel("Second"), 3, 4);
    }
    // Blits and dispatches alternate: 0 and 1 come from the first round, 2 and 3 from the second.
    EXPECT_EQ(*std::get<Blit>(commands.Commands[0]).Material->Find<float>("_Size"), 1);
    const auto& dispatch = std::get<Dispatch>(commands.Commands[1]);
    EXPECT_EQ(std::get<float>(dispatch.Program->Values.at(ShaderPropertyId("Size"))), 1);
    EXPECT_EQ(dispatch.Kernel, 1);
    EXPECT_EQ(*std::get<Blit>(commands.Commands[2]).Material->Find<float>("_Size"), 2);
    EXPECT_EQ(program.FindKernel("Third"), -1);
}

TEST(CommandListTest, AScopeEndsWithAnError) {
    CommandList commands;
    // The error passes through to the caller, but the scope is closed first, so begin and end stay
    // paired.
    EXPECT_THROW(commands.InScope("scope", [] { throw InvalidOperationError("failed"); }), InvalidOperationError);
    ASSERT_EQ(commands.Commands.size(), 2u);
    EXPECT_EQ(std::get<EndScope>(commands.Commands[1]).Name, "scope");
}
