/*
 * Checks the probabilities by which AI players choose troops and development. Rows are installed
 * through TestTables and read back through CfgProvider. A probability that isn't listed counts as
 * 0, while a whole list that isn't there is returned as null, so callers have to tell the two
 * apart.
 */
#include "config/military/ai_preferences.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

TEST(AiPreferences, KnowTroopTypesByProbability) {
    AiSelectArmPreferCfgItem first, second;
    first.Id = 1, first.ProbDic = {{305, 0.5f}, {101, 0.25f}};
    second.Id = 2, second.ProbDic = {{101, 1.0f}, {202, 0.75f}};
    TestTables().With(&Tables::AiSelectArmPreferCfgData, first, second).Install();
    const AiSelectArmPreferCfgData& table = *CfgProvider::GetAiSelectArmPreferCfgData();
    // Types appear in the order they are first met, row by row, unsorted; 101 from the second row
    // isn't added again.
    EXPECT_THAT(table.AllCommonTroopTypeList, ElementsAre(305, 101, 202));
    // The last two cases ask for a type the preference doesn't list and for a preference without a
    // row.
    for (const auto& [preference, type, probability] : {std::tuple(1, 101, 0.25f), {2, 101, 1}, {1, 202, 0}, {3, 101, 0}})
        EXPECT_EQ(table.GetArmProb(preference, type), probability);
}

TEST(AiPreferences, AreListedByCityAndLevel) {
    AiBirthCityPreferCfgItem city;
    // Tag 2 is what the lookups below ask for as CityTag::Seaport.
    city.CityTag = 2, city.DevPreferList = {0.5f}, city.ArmPreferList = {0.25f};
    AiPlayerLevelPreferCfgItem level;
    level.Level = 4, level.DevPreferList = {0.75f}, level.ArmPreferList = {1};
    AiDevArmPreferCfgItem below;
    below.DevPrefer = -3;
    TestTables()
        .With(&Tables::AiBirthCityPreferCfgData, city)
        .With(&Tables::AiPlayerLevelPreferCfgData, level)
        .With(&Tables::AiDevArmPreferCfgData, below)
        .With(&Tables::AiPreferParamCfgData)
        .Install();

    const AiBirthCityPreferCfgData& cities = *CfgProvider::GetAiBirthCityPreferCfgData();
    EXPECT_THAT(cities.GetDevPreferProb(CityTag::Seaport), Pointee(ElementsAre(0.5f)));
    EXPECT_THAT(cities.GetArmPreferProb(CityTag::Seaport), Pointee(ElementsAre(0.25f)));
    EXPECT_EQ(cities.GetDevPreferProb(CityTag::Fortress), nullptr);

    const AiPlayerLevelPreferCfgData& levels = *CfgProvider::GetAiPlayerLevelPreferCfgData();
    EXPECT_EQ(levels.MaxLevel, 4);
    EXPECT_THAT(levels.GetDevPreferProb(4), Pointee(ElementsAre(0.75f)));
    EXPECT_THAT(levels.GetArmPreferProb(4), Pointee(ElementsAre(1)));
    // Unlike a clamped lookup, a level above MaxLevel gets no list.
    EXPECT_EQ(levels.GetDevPreferProb(5), nullptr);

    // The maximum doesn't fall below 0, even when the one row holds -3.
    EXPECT_EQ(CfgProvider::GetAiDevArmPreferCfgData()->MaxDevPrefer, 0);
    EXPECT_EQ(CfgProvider::GetAiPreferParamCfgData()->MaxDevPrefer, 0);
}

}  // namespace Dorrik
