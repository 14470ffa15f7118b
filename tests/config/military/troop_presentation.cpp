/*
 * Checks how config rows become what a player sees of troops: view scales, model names, map
 * colours and formation names. The tests build rows with the small helpers, install them through
 * TestTables and then read them back through CfgProvider, so a lookup must come after its Install.
 * Much of the checking concerns the answer when no row fits.
 */
#include "config/military/troop_presentation.hpp"

#include <set>

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

EfxTroopViewScaleCfgItem Scale(std::int32_t id, std::vector<float> scales, float highlight) {
    EfxTroopViewScaleCfgItem scale;
    scale.Id = id, scale.ViewScaleArgs = std::move(scales), scale.SelectHighlightScale = highlight;
    return scale;
}

MiniMapColorCfgItem MapColor(std::int32_t id, std::string text) {
    MiniMapColorCfgItem color;
    color.Id = id, color.Color = std::move(text);
    return color;
}

TroopFormationCfgItem Formation(std::int32_t battle, std::int32_t grade, TroopFormation name, std::int32_t popu) {
    TroopFormationCfgItem formation;
    formation.BattleId = battle, formation.Grade = grade, formation.Name = name, formation.Popu = popu;
    return formation;
}

}  // namespace

class TroopPresentation : public GameTest {};

TEST_F(TroopPresentation, ScalesTroopsByTheirRowOrRow0) {
    // Troop 8 has no row, so row 0 answers for it: its highlight scale is 2, while the empty scale
    // list leaves nothing to index and throws.
    TestTables().With(&Tables::EfxTroopViewScaleCfgData, Scale(7, {1, 1.2f, 1.5f}, 3), Scale(0, {}, 2)).Install();
    const EfxTroopViewScaleCfgData& table = *CfgProvider::GetEfxTroopViewScaleCfgData();
    // Tilts are clamped to the list's indices 0 to 2: -3 reads the first scale and 9 the last.
    const std::pair<std::int32_t, float> tilts[] = {{-3, 1}, {1, 1.2f}, {9, 1.5f}};
    for (const auto& [tilt, scale] : tilts) EXPECT_EQ(table.GetTroopCameraViewScale(7, tilt), scale);
    EXPECT_EQ(table.GetSelectHighlightScale(7), 3);
    EXPECT_EQ(table.GetSelectHighlightScale(8), 2);
    EXPECT_THROW(table.GetTroopCameraViewScale(8, 0), platform::IndexOutOfRangeError);

    // Without a row 0 there is no fallback, so the same lookup for troop 8 now fails on the key.
    TestTables().With(&Tables::EfxTroopViewScaleCfgData, Scale(7, {1}, 3)).Install();
    EXPECT_THROW(CfgProvider::GetEfxTroopViewScaleCfgData()->GetSelectHighlightScale(8), platform::KeyNotFoundError);
}

TEST_F(TroopPresentation, HasDefaultsForOtherTroops) {
    TroopMiscCfgItem look;
    look.Id = 7, look.ModelName = "tank", look.TrajectoryTiltRate = 2, look.TrajectorySpeedRate = 3;
    TestTables().With(&Tables::TroopMiscCfgData, look).Install();
    const TroopMiscCfgData& table = *CfgProvider::GetTroopMiscCfgData();
    EXPECT_EQ(table.GetModelName(7), "tank");
    EXPECT_EQ(table.GetModelName(8), std::nullopt);
    EXPECT_EQ(table.GetTrajectoryTiltRate(7) + table.GetTrajectorySpeedRate(7), 5);
    EXPECT_EQ(table.GetTrajectoryTiltRate(8) + table.GetTrajectorySpeedRate(8), 2);
}

TEST_F(TroopPresentation, ColoursTheMap) {
    platform::Random::Seed(1);
    TestTables().With(&Tables::MiniMapColorCfgData, MapColor(1, "FF0000"), MapColor(4, "00FF0000"), MapColor(2, "?")).Install();
    const MiniMapColorCfgData& table = *CfgProvider::GetMiniMapColorCfgData();
    // Six digits get full alpha; with eight, the last pair is the alpha. Text that can't be parsed
    // gives opaque white.
    EXPECT_EQ(table.Get(1).Color32, (platform::Color{1, 0, 0, 1}));
    EXPECT_EQ(table.Get(4).Color32, (platform::Color{0, 1, 0, 0}));
    EXPECT_EQ(table.Get(2).Color32, (platform::Color{1, 1, 1, 1}));
    std::set<std::int32_t> drawn;
    // Draws run from 1 to the largest id, so 3 appears although it has no row. With the seed
    // fixed, the 100 draws are repeatable.
    for (int i = 0; i < 100; ++i) drawn.insert(table.RandomColorIndex());
    EXPECT_THAT(drawn, ElementsAre(1, 2, 3, 4));

    TestTables().With(&Tables::MiniMapColorCfgData, MapColor(-2, "")).Install();
    EXPECT_EQ(CfgProvider::GetMiniMapColorCfgData()->RandomColorIndex(), 1);
    // Install isn't called here, so the error comes from handing over a table without rows.
    EXPECT_THROW(TestTables().With(&Tables::MiniMapColorCfgData), platform::InvalidOperationError);
}

TEST_F(TroopPresentation, NamesFormationsBySize) {
    using enum TroopFormation;
    TestTables()
        .With(&Tables::TroopFormationCfgData, Formation(2, 1, 营, 100), Formation(1, 1, 军, 9), Formation(2, 2, 团, 300),
              Formation(2, 3, 师, 900))
        .Install();
    const TroopFormationCfgData& table = *CfgProvider::GetTroopFormationCfgData(2);
    // The smallest size that holds the troop names it: 301 is above 300, so it gets the 900 row.
    // Only an exact match is complete, and 5000 stays with the largest row.
    const std::tuple<std::int32_t, TroopFormation, bool> cases[] = {
        {50, 营, false}, {100, 营, true}, {301, 师, false}, {900, 师, true}, {5000, 师, false}};
    for (const auto& [popu, formation, isComplete] : cases) {
        // Starting from the opposite value proves that the call writes its output in both cases.
        bool complete = !isComplete;
        EXPECT_EQ(table.GetTroopFormation(popu, complete), formation);
        EXPECT_EQ(complete, isComplete);
        EXPECT_EQ(table.GetTroopFormation(popu), formation);
    }
    EXPECT_EQ(TroopFormationCfgData().GetTroopFormation(5), 营);
}

}  // namespace Dorrik
