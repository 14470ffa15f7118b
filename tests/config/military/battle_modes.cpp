/*
 * Checks how battles are found, who may join them by score, and what they draw or charge for. Some
 * answers rest on the battle row alone, such as builder prices and computer players, so those
 * tests fill a BattleCfg directly. Others look into installed tables: the least score of a battle
 * comes from the unlock rows, and chapters come from a table of their own. The random draws are
 * seeded and checked against ranges rather than exact counts.
 */
#include "config/military/battle_modes.hpp"

#include <gmock/gmock.h>

#include "config/core/function_unlocks.hpp"
#include "platform/basics/random.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

BattleCfg Battle(std::int32_t id, GameMode mode = {}, TerrainName terrain = {}) {
    BattleCfg battle;
    battle.Id = id, battle.GameMode = mode, battle.TerrainName = terrain;
    return battle;
}

FunctionUnLockCfgItem Unlock(std::int32_t id, FunctionUnLockType type, std::int32_t amount) {
    FunctionUnLockCfgItem row;
    row.Id = id, row.UnLockType = type, row.RequireType = FunctionUnLockRequireType::RegularScore, row.RequireAmt = amount;
    return row;
}

}  // namespace

TEST(BattleModes, AreFoundByIdOrKind) {
    using enum GameMode;
    using enum TerrainName;
    TestTables()
        .With(&Tables::BattleCfgData, Battle(1, 常规新手, 新手场景), Battle(4, 天梯, 天梯场景), Battle(6, 常规新手, 新手场景_远))
        .Install();
    const BattleCfgData& table = *CfgProvider::GetBattleCfgData();
    EXPECT_EQ(table.GetBattleCfg(6).Id, 6);
    // An unknown id falls back to battle 1 instead of failing, unlike the search by mode and
    // terrain, which needs both to match and otherwise gives null.
    EXPECT_EQ(table.GetBattleCfg(99).Id, 1);
    EXPECT_EQ(table.LadderBattleCfg().Id, 4);
    EXPECT_EQ(table.GetBattleCfg(常规新手, 新手场景_远), &table.Get(6));
    EXPECT_EQ(table.GetBattleCfg(天梯, 新手场景), nullptr);
    EXPECT_THAT(table.GetBattleList(常规新手), ElementsAre(&table.Get(1), &table.Get(6)));
    EXPECT_EQ(table.Get(6).WorldName(), "新手场景_远");
    // The default terrain value has no name to return, so asking for it throws.
    EXPECT_THROW(Battle(1).WorldName(), platform::ArgumentOutOfRangeError);
}

TEST(BattleModes, AreJoinedWithinTheirScores) {
    using enum FunctionUnLockType;
    EXPECT_EQ(Battle(1).MinRegularPoint(), 0);
    TestTables().Install();
    // Battle 1 needs no unlock row, but battle 2 takes its least score from one and throws when
    // the table lacks it.
    EXPECT_THROW(Battle(2).MinRegularPoint(), platform::NullReferenceError);
    TestTables()
        .With(&Tables::FunctionUnLockCfgData, Unlock(1, Regular01BattleField, 100), Unlock(2, Regular02BattleField, 200),
              Unlock(3, LadderBattleField, 300), Unlock(4, LegionLeague, 400))
        .Install();
    struct Case {
        std::int32_t Id;
        std::int32_t MaxScore;
        std::int32_t Score;
        bool Joins;
        std::int32_t MinScore;
    };
    // Both bounds are inclusive, and a MaxScore of 0 means no upper bound. With a least score of
    // 100 and a most of 99, even 100 is turned away. Battle 4 uses the LegionLeague row and battle
    // 5 the LadderBattleField row, so the ids do not follow the order of the rows.
    for (const Case& c : {Case{1, 0, -1, false, 0},
                          {1, 0, 0, true, 0},
                          {2, 0, 100, true, 100},
                          {2, 0, 99, false, 100},
                          {2, 150, 150, true, 100},
                          {2, 150, 151, false, 100},
                          {2, 99, 100, false, 100},
                          {3, 0, 200, true, 200},
                          {4, 0, 399, false, 400},
                          {5, 0, 300, true, 300}}) {
        BattleCfg battle = Battle(c.Id);
        battle.MaxRegularPoint = c.MaxScore;
        // Both outputs are expected to be filled in even when joining is refused.
        std::int32_t least = -1, most = -1;
        EXPECT_EQ(battle.MeetsJoiningCondition(c.Score, least, most), c.Joins) << c.Id << ' ' << c.Score;
        EXPECT_EQ(least, c.MinScore);
        EXPECT_EQ(most, c.MaxScore);
    }
}

TEST(BattleModes, DrawAiPlayers) {
    platform::Random::Seed(1);
    BattleCfg battle;
    EXPECT_EQ(battle.GetRandomAiPlayerLevel(), 1);
    EXPECT_EQ(battle.GetRandomCountryForAi(), BattleCountry::DG);

    battle.AiPlayerLevel = {7, 8, 9};
    battle.AiPlayerLevelWeight = {0, 0, 0};
    EXPECT_EQ(battle.GetRandomAiPlayerLevel(), 1);
    // The weights add up to 8, so 8000 draws give about 1000 of level 7, none of 8 and 3000 of 9.
    // The 4000 that fall on the surplus weight have no level and come out as 1.
    battle.AiPlayerLevelWeight = {1, 0, 3, 4};  // one more than there are levels
    std::map<std::int32_t, int> levels;
    for (int i = 0; i < 8000; ++i) ++levels[battle.GetRandomAiPlayerLevel()];
    EXPECT_THAT(levels, ElementsAre(Pair(1, AllOf(Gt(3800), Lt(4200))), Pair(7, AllOf(Gt(850), Lt(1150))),
                                    Pair(9, AllOf(Gt(2800), Lt(3200)))));

    battle.AiCountry = {-2, 0, 3};
    std::map<BattleCountry, int> countries;
    for (int i = 0; i < 3000; ++i) ++countries[battle.GetRandomCountryForAi()];
    // Two of the three entries come out as DG, so about 2000 of 3000 draws do. ElementsAre admits
    // no third country, so SL has the rest and needs no range.
    EXPECT_THAT(countries, ElementsAre(Pair(BattleCountry::DG, AllOf(Gt(1850), Lt(2150))), Pair(BattleCountry::SL, _)));
}

TEST(BattleModes, PriceFurtherBuilders) {
    BattleCfg battle;
    battle.BuilderPrice = {ResAmount("money:5"), ResAmount("money:9")};
    // Prices are counted from 0, so 1 is the second. Past the end the answer is null, but a
    // negative index throws.
    EXPECT_EQ(battle.GetExtBuilderPrice(1), &battle.BuilderPrice[1]);
    EXPECT_EQ(battle.GetExtBuilderPrice(2), nullptr);
    EXPECT_THROW(battle.GetExtBuilderPrice(-1), platform::ArgumentOutOfRangeError);
}

TEST(BattleModes, CountChaptersFromOne) {
    BattleChapterCfgItem chapters;
    chapters.Id = 2, chapters.ChapterList = {31, 32};
    TestTables().With(&Tables::BattleChapterCfgData, chapters).Install();
    const BattleChapterCfgData& table = *CfgProvider::GetBattleChapterCfgData();
    // Chapters count from 1, so 0 is as unknown as 3 in a list of two, and both give 0.
    EXPECT_EQ(table.GetChapterId(2, 0), 0);
    EXPECT_EQ(table.GetChapterId(2, 1), 31);
    EXPECT_EQ(table.GetChapterId(2, 2), 32);
    EXPECT_EQ(table.GetChapterId(2, 3), 0);
    EXPECT_EQ(table.GetChapterId(3, 1), 0);
}

}  // namespace Dorrik
