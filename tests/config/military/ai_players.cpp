/*
 * Checks how the AI tables answer lookups by level, by battle time, by random draw and by bubble
 * conditions. Small builders fill the fields a test depends on, TestTables installs the rows, and
 * the tests then read them back through CfgProvider, so Install comes before the lookups. Row
 * order matters to the bubbles, where an earlier match hides a later one. Empty tables are tried
 * as well, since some lookups then return null and others throw.
 */
#include "config/military/ai_players.hpp"

#include <gmock/gmock.h>

#include <set>

#include "platform/basics/random.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

template <class R>
R OfLevel(std::int32_t level) {
    R row;
    row.Level = level;
    return row;
}

AiPlayerStageCfgItem Stage(std::int32_t battle, std::int32_t stage, std::int32_t time) {
    AiPlayerStageCfgItem row;
    row.BattleId = battle, row.Stage = stage, row.Time = time;
    return row;
}

AIViewUserProfileCfgItem Profile(std::int32_t id, std::int32_t level, std::int32_t score, std::int32_t games) {
    AIViewUserProfileCfgItem row;
    row.Id = id, row.Level = level, row.RegularScore = score, row.GameCount = games;
    return row;
}

AiAssistantBubbleCfgItem Bubble(std::int32_t event, std::int32_t battle, AiBubbleTipTarget target, std::int32_t trigger,
                                std::int32_t level = 0) {
    AiAssistantBubbleCfgItem row;
    // The event number doubles as the row's Id, so the event a lookup returns tells which row was
    // picked.
    row.Id = row.AaAutoEvtType = event, row.BattleId = battle, row.TipTarget = target;
    row.TriggerType = trigger, row.LevelParam = level;
    return row;
}

}  // namespace

TEST(AiPlayers, HaveClampedLevels) {
    TestTables()
        .With(&Tables::AiLevelMiscCfgData, OfLevel<AiLevelMiscCfgItem>(1), OfLevel<AiLevelMiscCfgItem>(3))
        .With(&Tables::AiPlayerGradeCfgData)
        .Install();
    const AiLevelMiscCfgData& levels = *CfgProvider::GetAiLevelMiscCfgData();
    // Levels outside the rows are clamped to 1 and 3: -5 finds row 1 and 10 finds row 3.
    for (const auto& [asked, found] : {std::pair(-5, 1), {0, 1}, {1, 1}, {3, 3}, {10, 3}})
        EXPECT_EQ(levels.GetAiLevelMiscCfgItem(asked), &levels[found]) << asked;
    // Level 2 lies within the range but has no row; clamping doesn't move it to a neighbour.
    EXPECT_EQ(levels.GetAiLevelMiscCfgItem(2), nullptr);
    // Without rows the highest level is still 1, not 0.
    EXPECT_EQ(CfgProvider::GetAiPlayerGradeCfgData()->MaxLevel, 1);
    EXPECT_EQ(CfgProvider::GetAiPlayerGradeCfgData()->GetAiPlayerGrade(5), nullptr);
}

TEST(AiPlayers, PassStagesInTime) {
    TestTables()
        .With(&Tables::AiPlayerStageCfgData, Stage(7, 1, 0), Stage(3, 8, 0), Stage(7, 2, 300), Stage(7, 3, 900))
        .Install();
    const AiPlayerStageCfgData& stages = *CfgProvider::GetAiPlayerStageCfgData(7);
    // Stage 8 belongs to battle 3; counted here, it would make this 8.
    EXPECT_EQ(stages.MaxStage, 3);
    // The stage is the last one whose Time has been reached: 299.9 is still stage 1, 300 is
    // already stage 2. Times before the first stage give stage 1.
    for (const auto& [time, stage] : {std::pair(-1.0f, 1), {299.9f, 1}, {300.0f, 2}, {5000.0f, 3}})
        EXPECT_EQ(stages.GetBattleStageItem(time)->Stage, stage) << time;
    EXPECT_EQ(AiPlayerStageCfgData().GetBattleStageItem(0), nullptr);
}

TEST(AiPlayers, AreDrawnFromFittingProfiles) {
    platform::Random::Seed(1);
    TestTables()
        .With(&Tables::AIViewUserProfileCfgData, Profile(1, 2, 5, 1), Profile(2, 3, 5, 1), Profile(3, 4, 0, 1),
              Profile(4, 5, 0, 1), Profile(5, 3, 5, 0), Profile(6, 4, 5, 2))
        .Install();
    const AIViewUserProfileCfgData& profiles = *CfgProvider::Installed().AIViewUserProfileCfgData;
    std::set<std::int32_t> newcomers, regulars;
    // One draw shows a single profile, so many are gathered to see both fitting ones and none of
    // the others.
    for (int i = 0; i < 100; ++i) {
        newcomers.insert(profiles.GetNewbieAIViewUserProfileCfgItem().Id);
        regulars.insert(profiles.GetRegularAIViewUserProfileCfgItem().Id);
    }
    // Profiles 3 and 4 are the ones with a score of 0; level 5 doesn't keep profile 4 out.
    EXPECT_THAT(newcomers, ElementsAre(3, 4));
    // Profile 1 differs from 2 just in its level 2, profile 4 from 3 in its level 5, and profile 5
    // from 2 in having no games. Each of these differences shuts a profile out.
    EXPECT_THAT(regulars, ElementsAre(2, 3));
    EXPECT_THROW(AIViewUserProfileCfgData().GetNewbieAIViewUserProfileCfgItem(), platform::IndexOutOfRangeError);
}

TEST(AiAssistant, ActsOnTheFirstBubbleThatFits) {
    using enum AiBubbleTipTarget;
    TestTables()
        .With(&Tables::AiAssistantBubbleCfgData, Bubble(1, 0, 桥, 1), Bubble(2, 7, 桥, 1), Bubble(3, 7, 兵营, 1),
              Bubble(4, 0, 兵营, 2, 5), Bubble(5, 7, 兵营, 2, 6))
        .Install();
    const AiAssistantBubbleCfgData& bubbles = *CfgProvider::GetAiAssistantBubbleCfgData();
    // Row 1 has battle 0 and so fits battle 7 too, and it wins over row 2 by coming first. Battle
    // 8 gets 0, meaning no event, as the barracks row of this trigger type is for battle 7.
    for (const auto& [battle, target, event] : {std::tuple(7, 桥, 1), {7, 兵营, 3}, {8, 兵营, 0}, {7, 医院, 0}})
        EXPECT_EQ(bubbles.GetSelectUnitAaAutoEvtType(battle, target), event);
    // The level must match exactly: 5 finds row 4, 6 finds row 5 and 4 finds nothing. Row 5 is
    // tied to battle 7, so battle 8 gets 0 at level 6.
    for (const auto& [battle, level, event] : {std::tuple(7, 5, 4), {7, 6, 5}, {8, 6, 0}, {7, 4, 0}})
        EXPECT_EQ(bubbles.GetFacilityLevelAaAutoEvtType(battle, 兵营, level), event);
}

}  // namespace Dorrik
