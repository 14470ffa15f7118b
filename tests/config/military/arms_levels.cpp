/*
 * Checks the prices and additions that belong to each arms level and quality. Qualities count from
 * 1 while the lists in the rows count from 0, so quality 2 is read from index 1. The highest level
 * isn't stored but follows from the prices, and it in turn limits the level used for additions.
 * The fixture leaves out the addition for level 2 on purpose, and the tests count the messages
 * logged about it.
 */
#include "config/military/arms_levels.hpp"

#include "config/military/arms_basics.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// Cards and gold for each quality.
ArmsUpgradeCfgItem Cost(std::int32_t level, std::vector<std::pair<std::int32_t, std::int32_t>> costs) {
    ArmsUpgradeCfgItem item;
    item.ArmsLevel = level;
    // The first pair is for quality 1, the second for quality 2, and so on.
    for (const auto& [cards, gold] : costs) {
        ArmsLevelCost& cost = item.CostList.emplace_back();
        cost.Card = cards, cost.Gold = gold;
    }
    return item;
}

ArmsLevelAdditionCfgItem Addition(std::int32_t level, float attack, float health) {
    ArmsLevelAdditionCfgItem item;
    item.ArmsLevel = level;
    item.AdditionList.resize(2);
    item.AdditionList[1].AttackAddition = attack, item.AdditionList[1].HealthAddition = health;
    return item;
}

}  // namespace

class ArmsLevels : public GameTest {
protected:
    ArmsLevels() {
        ArmsMiscCfgItem arms;
        arms.Id = 1103, arms.Quality = Rare;
        // The levels are given out of order, so nothing may rely on the last row being the
        // highest.
        TestTables()
            .With(&Tables::ArmsUpgradeCfgData, Cost(3, {{0, 0}, {0, 30}, {0, 0}}), Cost(1, {{1, 0}, {10, 10}, {0, 0}}),
                  Cost(2, {{0, 0}, {20, 20}, {0, 0}}), Cost(4, {{0, 0}, {0, 0}, {0, 0}}))
            .With(&Tables::ArmsLevelAdditionCfgData, Addition(1, 0.25f, 0.5f), Addition(3, 0.75f, 1))
            .With(&Tables::ArmsMiscCfgData, arms)
            .Install();
    }

    static constexpr ArmsQuality Rare = ArmsQuality::稀有;  // 2
    static const ArmsUpgradeCfgData& Upgrades() { return *CfgProvider::GetArmsUpgradeCfgData(); }
    static const ArmsLevelAdditionCfgData& Additions() { return *CfgProvider::GetArmsLevelAdditionCfgData(); }
};

TEST_F(ArmsLevels, EndWhereNothingIsPaid) {
    // A level counts if it costs cards or gold: quality 1 pays one card at level 1, quality 2 pays
    // only gold at level 3. Quality 3 pays nothing, and the others lie outside the lists; these
    // get 0.
    const std::pair<std::int32_t, std::int32_t> levels[] = {{-1, 0}, {0, 0}, {1, 1}, {2, 3}, {3, 0}, {4, 0}};
    for (const auto& [quality, highest] : levels) EXPECT_EQ(Upgrades().GetMaxLevel(ArmsQuality{quality}), highest) << quality;
}

TEST_F(ArmsLevels, HaveAPriceForEachQuality) {
    EXPECT_EQ(Upgrades().GetArmsLevelCost(Rare, 2)->Card, 20);
    // The level is looked up first, so a level without a row gives null even for a quality that
    // would throw.
    EXPECT_EQ(Upgrades().GetArmsLevelCost(ArmsQuality{0}, 5), nullptr);
    for (const std::int32_t quality : {0, 4})
        EXPECT_THROW(Upgrades().GetArmsLevelCost(ArmsQuality{quality}, 2), platform::IndexOutOfRangeError);
}

TEST_F(ArmsLevels, AddToHealthAndAttack) {
    EXPECT_EQ(Additions().GetArmsAtkAddition(Rare, 3), 0.75f);
    EXPECT_EQ(Additions().GetArmsHpAddition(Rare, 1), 0.5f);
    // Level 0 is treated as level 1.
    EXPECT_EQ(Additions().GetArmsLevelAdditionByUnitType(1103, 0), Additions().GetArmsLevelAddition(Rare, 1));
    EXPECT_THROW(Additions().GetArmsLevelAdditionByUnitType(1101, 1), platform::KeyNotFoundError);
    // Three qualities have prices but just two have additions, so quality 3 is out of range here.
    EXPECT_THROW(Additions().GetArmsLevelAddition(ArmsQuality{3}, 1), platform::IndexOutOfRangeError);

    // Clears what the calls above may have logged, so that exactly the two messages below remain.
    TakeLines();
    // Both calls return 0 for different reasons: level 2 has no row, which is noticed before the
    // bad quality, while level 1 has one and so the quality is reported.
    EXPECT_EQ(Additions().GetArmsCombatAddition(ArmsQuality{0}, 2), 0);
    EXPECT_EQ(Additions().GetArmsCombatAddition(ArmsQuality{0}, 1), 0);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr(" ArmsLevelAdditionCfgData 中 Level : 2 不存在"),
                                         HasSubstr(" 单位评级是从 1 开始 0 评级错误")));
}

TEST_F(ArmsLevels, RaiseHealthOnly) {
    // The factor is 1 plus the health addition, and 1 for any other attribute such as ID_010.
    // Level -1 is raised to 1 and gives 1 + 0.5; level 99 is cut to the highest level, 3, and
    // gives 1 + 1.
    const std::tuple<AttrID, std::int32_t, float> factors[] = {{AttrID::ID_010, 3, 1},    {AttrID::ID_004, -1, 1.5f},
                                                               {AttrID::ID_004, 1, 1.5f}, {AttrID::ID_004, 2, 1},
                                                               {AttrID::ID_004, 3, 2},    {AttrID::ID_004, 99, 2}};
    for (const auto& [attribute, level, factor] : factors)
        EXPECT_EQ(Upgrades().GetAttrAddition(Rare, attribute, level), factor) << level;
    EXPECT_THAT(TakeTexts(), SizeIs(1));  // about level 2, which adds nothing
}

TEST(ArmsUpgradeCfgData, ShowsMoreLevelsOfGoodArms) {
    std::vector<std::int32_t> levels;
    for (std::int32_t quality = 0; quality <= 6; ++quality)
        levels.push_back(ArmsUpgradeCfgData::GetDisplayExtraLevel(ArmsQuality{quality}));
    // Qualities 3 to 5 show 2, 4 and 6 more levels, twice their distance from quality 2. Quality 6
    // falls back to 0 instead of going on to 8.
    EXPECT_THAT(levels, ElementsAre(0, 0, 0, 2, 4, 6, 0));
}

}  // namespace Dorrik
