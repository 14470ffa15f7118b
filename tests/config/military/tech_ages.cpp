/*
 * Checks the price of a tech age, its production rates and the search for an age by rate. The ages
 * are installed out of id order, so the highest id differs from the last row and the first match
 * from the lowest id.
 */
#include "config/military/tech_ages.hpp"

#include <gmock/gmock.h>

#include "config/military/unit_types.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

TechAgeItem Age(std::int32_t id, std::int32_t money, std::int32_t steel, std::int32_t oil, float moneyRate) {
    TechAgeItem age(id + 10, moneyRate, 2.5f, 3.5f);
    age.Id = id, age.NeedMoney = money, age.NeedSteel = steel, age.NeedOil = oil;
    return age;
}

}  // namespace

TEST(TechAges, HaveAPrice) {
    TestTables().With(&Tables::TechAgeCfgData, Age(1, 0, 0, 0, 1), Age(4, 5, 0, 7, 1.1f), Age(3, 0, 0, 0, 1.1f)).Install();
    const TechAgeCfgData& ages = *CfgProvider::GetTechAgeCfgData();
    EXPECT_EQ(ages.MaxId(), 4);
    EXPECT_EQ(ages.GetTechAgeItem(2), nullptr);
    EXPECT_THAT(ages[1].UpgradeHqTechRes, IsEmpty());
    // GetNeedRes keeps all three resources even at 0, while UpgradeHqTechRes drops those that cost
    // nothing.
    EXPECT_THAT(ages[1].GetNeedRes(), ElementsAre(Pair("money", 0), Pair("steel", 0), Pair("oil", 0)));
    EXPECT_THAT(ages[4].UpgradeHqTechRes,
                ElementsAre(Property(&ResAmount::ToConfigString, "money:5"), Property(&ResAmount::ToConfigString, "oil:7")));

    // A tech age table without rows is an error, not an empty result.
    EXPECT_THROW(TestTables().With(&Tables::TechAgeCfgData), TableError);
}

TEST(TechAges, RaiseProduction) {
    TestTables().With(&Tables::TechAgeCfgData, Age(1, 0, 0, 0, 1), Age(4, 0, 0, 0, 1.1f), Age(3, 0, 0, 0, 1.1f)).Install();
    const TechAgeCfgData& ages = *CfgProvider::GetTechAgeCfgData();
    // Ages 4 and 3 share the money rate 1.1, and the earlier row wins. A rate that no row has
    // gives 0 instead of the nearest age.
    EXPECT_EQ(ages.GetTechId(ResType::money, 1.0f + 0.1f), 4);
    EXPECT_EQ(ages.GetTechId(ResType::money, 1.1001f), 0);
    EXPECT_EQ(ages.GetTechId(ResType::steel, 2.5f), 1);
    EXPECT_EQ(ages.GetTechId(ResType::oil, 3.5f), 1);
    EXPECT_EQ(ages.GetTechId(ResType::none, 1), 0);

    const TechAgeItem& age = ages[4];
    EXPECT_EQ(age.GetTechAdd(UnitType::MilitaryOffice), 1.1f);
    EXPECT_EQ(age.GetTechAdd(UnitType::SteelMill), 2.5f);
    EXPECT_EQ(age.GetTechAdd(UnitType::OilRefinery), 3.5f);
    EXPECT_EQ(age.GetTechAdd(UnitType::HQ), 1);

    const TechAgeItem gain = age - TechAgeItem(10, 0.1f, 2, 4);
    EXPECT_EQ(gain.Id, 0);
    // The helper sets Age to id + 10, so this is 14 - 10 = 4. The rates are subtracted one by one
    // and may turn negative, while the id is not carried over.
    EXPECT_EQ(gain.Age, 4);
    EXPECT_FLOAT_EQ(gain.MoneyProduceRate, 1);
    EXPECT_EQ(gain.SteelProduceRate, 0.5f);
    EXPECT_EQ(gain.OilProduceRate, -0.5f);
}

}  // namespace Dorrik
