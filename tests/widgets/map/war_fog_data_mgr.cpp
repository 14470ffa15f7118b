/*
 * Checks how the circles of viewers become a published list and how the fog's alpha fades. A
 * registered provider fills the places it is given; the manager drops circles that lie inside
 * others, over one to five frames, and publishes the rest in the frame after, largest first. Until
 * then the previous list stays up. Closing flags and finished fades both decide whether the fog
 * counts as closed.
 */
#include "widgets/map/war_fog_data_mgr.hpp"

#include <limits>

#include "platform/ui/templates.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik::WarFog {

using Viewer = WarFogDataMgr::Viewer;

class WarFogDataMgrTest : public GameTest {
protected:
    // The second argument of the registration is the number of places the provider gets. The
    // viewers are copied into the callback because it is still called after Provide has returned.
    void Provide(std::vector<Viewer> viewers) {
        Manager.RegisterDataProvider(
            [this, viewers](std::span<Viewer> places) {
                ++Asked;
                std::ranges::copy(viewers, places.begin());
                return static_cast<std::int32_t>(viewers.size());
            },
            static_cast<std::int32_t>(viewers.size()));
    }
    std::vector<Viewer> Published() const { return {Manager.Viewers().begin(), Manager.Viewers().end()}; }
    // Side by side, the largest last.
    static std::vector<Viewer> Apart(int count) {
        std::vector<Viewer> viewers;
        // Neighbours are 10000 apart and the largest radius used is 4000, so no circle covers
        // another.
        for (int i = 0; i < count; ++i) viewers.push_back({float(i) * 10000, 0, 0, float(i + 1)});
        return viewers;
    }

    WarFogDataMgr& Manager = World.Create("Fog").Add<WarFogDataMgr>();
    int Asked = 0;
};

TEST_F(WarFogDataMgrTest, DropsCirclesInsideOthers) {
    const Viewer large{0, 0, 0, 10};
    // x and z are the centre and w is the radius. A circle at 6 with radius 4 reaches exactly 10
    // and is dropped; at 6.01 it stays. A radius that isn't a number counts as 0.
    const struct {
        const char* Name;
        std::vector<Viewer> Viewers, Published;
    } cases[] = {
        {"none", {}, {}},
        {"one", {{1, 2, 3, 4}}, {{1, 2, 3, 4}}},
        {"the same twice", {large, large}, {large}},
        {"touches from inside", {{0, 0, 6, 4}, large}, {large}},
        {"pokes out", {{0, 0, 6.01f, 4}, large}, {large, {0, 0, 6.01f, 4}}},
        {"height doesn't count", {{1, 500, 0, 4}, large}, {large}},
        {"the small one between", {{0, 0, 1, 1}, {50, 0, 0, 5}, large}, {large, {50, 0, 0, 5}}},
        {"not a number", {{50, 0, 0, std::numeric_limits<float>::quiet_NaN()}, large}, {large, {50, 0, 0, 0}}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.Name);
        Provide(each.Viewers);
        // One frame culls so few viewers and the next publishes them.
        RunFrames(2);
        EXPECT_EQ(Published(), each.Published);
    }
}

TEST_F(WarFogDataMgrTest, SpreadsTheWorkOverFrames) {
    // Culling takes a frame for each full 500 viewers, at least one and at most five: 999 gives 1,
    // 1500 gives 3, and 4000 gives 5 instead of 8.
    const struct { int Viewers, CullingFrames; } cases[] = {{999, 1}, {1000, 2}, {1200, 2}, {1500, 3}, {2500, 5}, {4000, 5}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.Viewers);
        Provide({{0, 0, 0, 1}});
        // Puts a single known viewer on show and completes the cycle, so that the large provider
        // begins a fresh one.
        RunFrames(2);
        Provide(Apart(each.Viewers));
        RunFrames(each.CullingFrames);
        EXPECT_EQ(Manager.Viewers().size(), 1);  // still the previous ones
        RunFrames(1);
        ASSERT_EQ(Manager.Viewers().size(), std::min(each.Viewers, 1024));
        EXPECT_EQ(Manager.Viewers().front().w, float(each.Viewers));
        // At most 1024 are published and the smallest are left out: of 1200, the radii 1200 down
        // to 177 remain.
        EXPECT_EQ(Manager.Viewers().back().w, float(std::max(each.Viewers - 1023, 1)));
        Asked = 0;
        RunFrames(1);
        // The next cycle begins in the frame right after publishing and asks once.
        EXPECT_EQ(Asked, 1);
    }
}

TEST_F(WarFogDataMgrTest, KeepsWithinTheProvidersPlaces) {
    // The count a provider returns is held between 0 and the number of places it registered.
    for (const auto& [count, published] : {std::pair(1000000, 3), std::pair(-5, 0)}) {
        Manager.RegisterDataProvider(
            [count](std::span<Viewer> places) {
                std::ranges::copy(Apart(3), places.begin());
                return count;
            },
            3);
        RunFrames(2);
        EXPECT_EQ(Manager.Viewers().size(), published);
    }
    // A smaller one in the middle of a cycle.
    Provide(Apart(2500));
    RunFrames(3);
    // Registering abandons the running cycle, which needs five culling frames, so the new list is
    // out after two.
    Provide(Apart(2));
    RunFrames(2);
    EXPECT_EQ(Manager.Viewers().size(), 2);
}

TEST_F(WarFogDataMgrTest, FadesOutAndIn) {
    EXPECT_FLOAT_EQ(Manager.CurrentAlpha, 0.6f);
    Manager.ModifyWarFogClosedFlag(WarFogDataMgr::WarFogClosedFlag_Spectator, true);
    // With the fog closed there is nothing to fade, so the alpha stays.
    Manager.FadeOut();
    RunFrames(3);
    EXPECT_FLOAT_EQ(Manager.CurrentAlpha, 0.6f);  // closed already
    Manager.ModifyWarFogClosedFlag(WarFogDataMgr::WarFogClosedFlag_Spectator, false);

    Manager.FadeOut();
    // The way from 0.6 to 1 takes ten frames, so five bring half of the 0.4. The fog counts as
    // closed when the end is reached, not before.
    RunFrames(5);
    EXPECT_NEAR(Manager.CurrentAlpha, 0.8f, 0.001f);
    EXPECT_FALSE(Manager.WarFogClosed());
    RunFrames(6);
    EXPECT_EQ(Manager.CurrentAlpha, 1);
    EXPECT_TRUE(Manager.WarFogClosed());

    // This opens the fog at once, as it has to be drawn while the alpha comes down from 1.
    Manager.FadeIn();
    EXPECT_FALSE(Manager.WarFogClosed());
    RunFrames(11);
    EXPECT_FLOAT_EQ(Manager.CurrentAlpha, 0.6f);

    // One that is interrupted leaves nothing closed.
    Manager.FadeOut();
    RunFrames(2);
    Manager.FadeIn();
    // Fading in starts from 1, wherever the interrupted fade had got to.
    EXPECT_EQ(Manager.CurrentAlpha, 1);
    EXPECT_FALSE(Manager.WarFogClosed());
    RunFrames(5);
    EXPECT_NEAR(Manager.CurrentAlpha, 0.8f, 0.001f);
    // The fade ends with its manager.
    World.Destroy(Manager.Owner());
    // The fade was half done; frames that follow mustn't reach the destroyed manager.
    RunFrames(20);
}

TEST_F(WarFogDataMgrTest, IsSetUpByATemplate) {
    platform::UseAssetFiles([](const std::string& path) -> std::optional<std::string> {
        if (path == "Fog.json") return R"({"Kernels": ["Other", "WarFogMain"]})";
        return std::nullopt;
    });
    const auto page = platform::ReadTemplate(R"({"Components": [{"Type": "Dorrik.WarFog.WarFogDataMgr", "Members": {
        "m_Settings": {"BlurShader": "Blur", "FogAlpha": 0.5}, "cShader": "Fog.json"}}]})");
    // The program was loaded with the template, so instances can be made without the file reader.
    platform::UseAssetFiles(nullptr);
    const auto& manager = *World.Instantiate(*page).Get<WarFogDataMgr>();
    EXPECT_EQ(manager.CurrentAlpha, 0.5f);
    EXPECT_EQ(manager.Settings().BlurShader, "Blur");
    ASSERT_TRUE(manager.cShader);
    // A kernel's index is its place in the list.
    EXPECT_EQ(manager.cShader->FindKernel("WarFogMain"), 1);
}

}  // namespace Dorrik::WarFog
