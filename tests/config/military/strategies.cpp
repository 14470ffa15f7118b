/*
 * Checks the order, upgrade costs and level-dependent values of strategies. Costs are looked up by
 * level for the row and by quality, counted from 1, for the position in its lists; where either is
 * absent the answer is 0. The tests of single items need no tables.
 */
#include "config/military/strategies.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

StrategyCfgItem Strategy(std::int32_t id, std::int32_t quality) {
    StrategyCfgItem strategy;
    strategy.Id = id, strategy.Quality = quality;
    return strategy;
}

StrategyUpgradeCfgItem Upgrade(std::int32_t level, std::vector<std::int32_t> cards, std::vector<std::int32_t> gold) {
    StrategyUpgradeCfgItem upgrade;
    upgrade.Level = level, upgrade.UpgradePrice = std::move(cards), upgrade.UpgradeGold = std::move(gold);
    return upgrade;
}

}  // namespace

class Strategies : public GameTest {};

TEST_F(Strategies, AreListedByQuality) {
    TestTables()
        .With(&Tables::StrategyCfgData, Strategy(1301, 3), Strategy(1105, 1), Strategy(1201, 2), Strategy(1101, 1))
        .Install();
    const StrategyCfgData& table = *CfgProvider::GetStrategyCfgData();
    std::vector<std::int32_t> ids;
    for (const StrategyCfgItem* strategy : table.DataList()) ids.push_back(strategy->Id);
    // Quality and id lead to the same order here, although the rows are installed unordered.
    EXPECT_THAT(ids, ElementsAre(1101, 1105, 1201, 1301));
    EXPECT_EQ(table.Get(1301).DisplayColor(), 5);
}

TEST_F(Strategies, ArePaidForByQualityAndLevel) {
    TestTables()
        .With(&Tables::StrategyUpgradeCfgData, Upgrade(9, {5, 0}, {50}), Upgrade(4, {4, 3, 2}, {40, 30, 20}),
              Upgrade(2, {1, 1, 1}, {}))
        .Install();
    const StrategyUpgradeCfgData& table = *CfgProvider::GetStrategyUpgradeCfgData();
    // This is the highest level with a nonzero card price for the quality. Row 9 has 0 for quality
    // 2 and no entry for quality 3, so both stop at 4. Qualities 0 and 4 have no entry in any row.
    const std::pair<std::int32_t, std::int32_t> maxLevels[] = {{0, 0}, {1, 9}, {2, 4}, {3, 4}, {4, 0}};
    for (const auto& [quality, level] : maxLevels) EXPECT_EQ(table.GetMaxLevel(quality), level);
    const std::tuple<std::int32_t, std::int32_t, std::int32_t, std::int32_t> prices[] = {
        {3, 4, 2, 20}, {1, 9, 5, 50}, {3, 9, 0, 0}, {0, 4, 0, 0}, {1, 3, 0, 0}};
    for (const auto& [quality, level, cards, gold] : prices) {
        EXPECT_EQ(table.GetUpgradeNeedCard(quality, level), cards);
        EXPECT_EQ(table.GetUpgradeNeedGold(quality, level), gold);
    }
    const std::pair<std::int32_t, std::int32_t> extraLevels[] = {{1, 0}, {2, 2}, {3, 4}, {4, 0}};
    for (const auto& [quality, extra] : extraLevels) EXPECT_EQ(table.GetDisplayExtraLevel(quality), extra);
}

TEST(StrategyCfgItem, ChangesWithTheLevel) {
    StrategyCfgItem strategy;
    strategy.EfxValue = 10, strategy.EfxLvAdd = 0.5f, strategy.DurationLvAdd = 4, strategy.CD = 30, strategy.CDLvDec = 20;
    EXPECT_EQ(strategy.GetEfxValue(1), 10);
    // Level 1 is the base, so increments apply level - 1 times: level 0 gives 10 - 0.5 = 9.5. The
    // cooldown at level 3 is 30 - 2 * 20 = -10, with no floor at 0.
    EXPECT_EQ(strategy.GetEfxValue(0), 9.5f);
    EXPECT_EQ(strategy.GetDuration(3), 8);
    EXPECT_EQ(strategy.GetCD(3), -10);
    EXPECT_TRUE(strategy.IsOneShot());
    EXPECT_TRUE(strategy.CanUnlock());
    strategy.UnlockType = -1;
    EXPECT_FALSE(strategy.CanUnlock());
}

TEST(RegionStrategyCfgItem, IsForGreatCities) {
    RegionStrategyCfgItem strategy;
    for (const std::int32_t tag : {0, 1, 2}) {
        strategy.Tag = tag;
        // Level 3 is accepted with each tag tried and level 2 only with tag 1. Level 4 is refused
        // again, so the rule is not a minimum level.
        const bool expected[] = {false, false, tag == 1, true, false};
        for (std::int32_t level = 0; level < 5; ++level) EXPECT_EQ(strategy.CanUseByCity(level), expected[level]);
    }
}

}  // namespace Dorrik
