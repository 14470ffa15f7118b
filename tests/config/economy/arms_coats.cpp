/*
 * Tests what a coat row derives from its raw fields, and what the coat table and the damage
 * formulas then make of it. Tests of a single row call PostInit or a getter directly. Tests of
 * lookups install tables first and read them back through CfgProvider, because the code under test
 * finds its rows there.
 */
#include "config/economy/arms_coats.hpp"

#include <cmath>

#include "config/economy/activity_samples.hpp"
#include "config/economy/lotteries.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/arms_levels.hpp"
#include "config/military/weapons.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

AttributeAddition Bonus(AttrAddId id, float value) {
    AttributeAddition bonus;
    bonus.Id = id, bonus.BaseAttr = value;
    return bonus;
}

ArmsCoatCfgItem Coat(std::int32_t id, std::int32_t category = 0, std::int32_t weight = 0) {
    ArmsCoatCfgItem coat;
    coat.Id = id, coat.Category = category, coat.Weight = weight;
    return coat;
}

}  // namespace

class ArmsCoatsTest : public GameTest {};

TEST_F(ArmsCoatsTest, PricesAreByTimeLimit) {
    ArmsCoatCfgItem coat;
    coat.PriceArr = {980, 300, 120};
    coat.PostInit();
    // The amounts alone make no price. Without a PriceType even the permanent one stays null, so
    // PostInit has to run again once the type is set.
    EXPECT_EQ(coat.GetPrice(ArmsCoatTimeLimitType::Permanent), nullptr);
    coat.PriceType = "diamond";
    coat.PostInit();
    // Prices go by position: 980 is the permanent one and 120, the third, is for seven days. One
    // day would need a fourth entry and therefore has no price.
    EXPECT_EQ(coat.GetPrice(ArmsCoatTimeLimitType::Permanent)->ToConfigString(), "diamond:980");
    EXPECT_EQ(coat.GetPrice(ArmsCoatTimeLimitType::SevenDay)->ToConfigString(), "diamond:120");
    EXPECT_EQ(coat.GetPrice(ArmsCoatTimeLimitType::OneDay), nullptr);
    EXPECT_EQ(coat.GetPrice(ArmsCoatTimeLimitType{}), nullptr);
    // A negative amount is refused in PostInit, before anyone can ask for the price.
    coat.PriceArr = {-1};
    EXPECT_THROW(coat.PostInit(), platform::ArgumentOutOfRangeError);
}

TEST_F(ArmsCoatsTest, CoatsOfABattlePassAreForItsSeason) {
    // The season is the number after "BattlePassObtain_". A suffix that is no number, an empty way
    // or another prefix gives season 0 instead of an error.
    for (const auto& [way, season] : {std::pair("BattlePassObtain_12", 12), {"BattlePassObtain_x", 0}, {"", 0}, {"Shop_12", 0}}) {
        for (const std::int32_t category : {1, 3}) {
            ArmsCoatCfgItem coat = Coat(1, category);
            coat.GainWay = way;
            coat.PostInit();
            bool isWrongCategory;
            // The answer depends on the season alone. A category other than 3 is reported through
            // the flag, which is written even when the season does not match, so the call must
            // come before the flag is read.
            EXPECT_EQ(coat.IsSuitForSeason(12, isWrongCategory), season == 12);
            EXPECT_EQ(isWrongCategory, category != 3);
            EXPECT_EQ(coat.SuitForSeasonId, season);
        }
    }
}

TEST_F(ArmsCoatsTest, CoatsOfTheLotteryAreForItsActivities) {
    const auto reward = [](std::int32_t actId, std::int32_t coatId) {
        return LotteryReward(actId, coatId, 1, 1, "TZ_" + std::to_string(coatId) + ":1");
    };
    ArmsCoatLotteryCfgItem lottery;
    // Activity 5 runs from second 0 to 3600 and activity 6 from 3601 to 7200, both ends included,
    // so one second decides which of them is open.
    lottery.ActivityList = {Activity(5, "1970-01-01T00:00:00+00:00", "1970-01-01T01:00:00+00:00"),
                            Activity(6, "1970-01-01T01:00:01+00:00", "1970-01-01T02:00:00+00:00")};
    // An activity id of 0 stands for every activity, so coat 1 suits both. Coat 2 belongs to 5 and
    // to 7, but 7 is not in the activity list and never opens.
    lottery.LotteryList_1 = {reward(0, 1), reward(5, 2), reward(7, 2)};
    TestTables().With(&Tables::ArmsCoatLotteryCfgData, lottery).Install();
    // This has to follow Install, since the provider hands out the installed table.
    CfgProvider::GetArmsCoatLotteryCfgData()->CacheCfgInit();

    for (const auto& [id, first, second] : {std::tuple(1, true, true), {2, true, false}, {3, false, false}}) {
        ArmsCoatCfgItem coat = Coat(id);
        // Coat 1 is among the rewards, yet it suits no activity until its GainWay names the
        // lottery.
        EXPECT_FALSE(coat.IsSuitForActivity(0, {}));
        coat.GainWay = "ArmsCoatLotteryObtain";
        EXPECT_EQ(coat.IsSuitForActivity(3600, {}), first);
        EXPECT_EQ(coat.IsSuitForActivity(3601, {}), second);
        // Second 7201 is past both activities, so even the coat that suits them all is turned
        // down.
        EXPECT_FALSE(coat.IsSuitForActivity(7201, {}));
    }
}

TEST_F(ArmsCoatsTest, BonusesAreAboveZeroWhereTheyAreGood) {
    ArmsCoatCfgItem coat;
    // These fractions are exact in binary, so the sums below can be compared without a tolerance.
    coat.AttrAddition = {Bonus(AttrAddId::ID_322, -0.25f), Bonus(AttrAddId::ID_321, -0.5f), Bonus(AttrAddId::ID_322, -0.125f),
                         Bonus(AttrAddId::ID_309, 0.5f)};
    // The sign is turned for this bonus, and the first of its two entries counts: -0.25 is shown
    // as 0.25.
    EXPECT_EQ(coat.GetAttrAddition(AttrAddId::ID_322), 0.25f);
    EXPECT_EQ(coat.GetAttrAddition(AttrID::ID_045), 0.25f);
    EXPECT_EQ(coat.GetAttrAddition(AttrID::ID_004), 0.5f);
    EXPECT_EQ(coat.GetAttrAddition(AttrID::ID_001), 0);
    // With dependencies all matching entries are added up, those of ID_321 included: 0.25 + 0.125
    // + 0.5 = 0.875. ID_309 has no other entry to add and stays at 0.5.
    EXPECT_EQ(coat.GetAttrAdditionWithDependency(AttrAddId::ID_322), 0.875f);
    EXPECT_EQ(coat.GetAttrAdditionWithDependency(AttrAddId::ID_309), 0.5f);

    using Utils = ArmsCoatCfgItemUtils;
    EXPECT_EQ(Utils::GetAttrAdditionOrDefault(&coat, AttrAddId::ID_322, false), 0.25f);
    EXPECT_EQ(Utils::GetAttrAdditionOrDefault(&coat, AttrAddId::ID_322, true), 0.875f);
    // A null coat is allowed here and simply adds nothing.
    EXPECT_EQ(Utils::GetAttrAdditionOrDefault(nullptr, AttrAddId::ID_322, true), 0);
    EXPECT_EQ(Utils::GetAttrAdditionOrDefault(nullptr, AttrID::ID_045), 0);
}

TEST_F(ArmsCoatsTest, TheTableKnowsTheCategories) {
    TestTables().With(&Tables::ArmsCoatCfgData, Coat(1, 1), Coat(2, 3), Coat(3, 1)).Install();
    const ArmsCoatCfgData& coats = *CfgProvider::GetArmsCoatCfgData();
    EXPECT_TRUE(coats.IsSaleCoat(1));
    EXPECT_FALSE(coats.IsSaleCoat(2) || coats.IsSaleCoat(9));
    // An id that is not in the table, such as 9, counts as a default coat. Two such ids are of the
    // same type, but one of them never matches a coat of category 1.
    EXPECT_TRUE(coats.IsDefaultCoat(9) && !coats.IsDefaultCoat(1));
    EXPECT_TRUE(coats.IsSameTypeCoat(1, 3) && coats.IsSameTypeCoat(8, 9));
    EXPECT_FALSE(coats.IsSameTypeCoat(1, 9));
    EXPECT_THAT(coats.GetSuitableCoatList(0), SizeIs(3));
    EXPECT_THAT(coats.GetSuitableCoatList(1101), IsEmpty());
}

TEST_F(ArmsCoatsTest, RollsChooseACoatByWeight) {
    TestTables().With(&Tables::ArmsCoatCfgData, Coat(7, 1, 0), Coat(8, 1, 3), Coat(9, 1, 2)).Install();
    const ArmsCoatCfgData& coats = *CfgProvider::GetArmsCoatCfgData();
    // Coat 7 weighs 0 and is left out of the dictionary altogether, so no roll can reach it.
    EXPECT_THAT(coats.RandomProbDict, ElementsAre(Pair(8, 3), Pair(9, 2)));
    EXPECT_EQ(coats.GetTotalProb("TZ_0_30"), 5);
    // The weights are laid end to end: rolls 0 to 2 fall to coat 8 and rolls 3 and 4 to coat 9.
    // The ending "_30" of the request is carried over to the result.
    for (const auto& [roll, resId] : {std::pair(0, "TZ_8_30"), {2, "TZ_8_30"}, {3, "TZ_9_30"}, {4, "TZ_9_30"}})
        EXPECT_EQ(coats.GenRandomResId("TZ_0_30", roll), resId);
    EXPECT_EQ(coats.GenRandomResId("TZ_0", 4), "TZ_9");
    // The total is 5, so 5 is the first roll beyond the last coat. Callers must roll below
    // GetTotalProb.
    EXPECT_THAT([&] { coats.GenRandomResId("TZ_0_30", 5); },
                ThrowsMessage<platform::NotImplementedError>("randomProb:0数值 超过所有的可用数据"));
    // A roll works without the third part of the id, but the total can't be asked for without it.
    EXPECT_THAT([&] { coats.GetTotalProb("TZ_0"); }, ThrowsMessage<platform::NotImplementedError>("coatId:TZ_0 没实现"));
}

// Weapon 123 of level 45.
TEST_F(ArmsCoatsTest, DamageGrowsWithLevelsAndCoats) {
    ArmsCoatCfgItem coat = Coat(1);
    // The last digits of the results come from these two: ID_030 gains only the 0.05, ID_032 both.
    coat.AttrAddition = {Bonus(AttrAddId::ID_350, 0.1f), Bonus(AttrAddId::ID_355, 0.05f)};
    WeaponLevelAttr weaponLevel;
    weaponLevel.Id = 45, weaponLevel.DamageBonus = 1;
    ArmsUpgradeCfgItem upgrade;
    upgrade.ArmsLevel = 2, upgrade.CostList.emplace_back().Card = 1;
    ArmsLevelAdditionCfgItem unitLevel;
    unitLevel.ArmsLevel = 2, unitLevel.AdditionList.emplace_back().AttackAddition = 0.5f;
    TestTables()
        .With(&Tables::ArmsCoatCfgData, coat)
        .With(&Tables::WeaponLevelAttrCfgData, weaponLevel)
        .With(&Tables::ArmsMiscCfgData)
        .With(&Tables::ArmsUpgradeCfgData, upgrade)
        .With(&Tables::ArmsLevelAdditionCfgData, unitLevel)
        .Install();

    Weapon weapon;
    weapon.Attr.ID_004 = 7, weapon.Attr.ID_030 = 100, weapon.Attr.ID_032 = 100;
    AttrWrapper base, shown, added;
    AttrWrapperUtils::SetDamageBonus(weapon, 123456, static_cast<ArmsQuality>(1), 2, 1, 0.02f, base, shown, added);
    const auto damage = [](const AttrWrapper& attributes) {
        // Values such as 0.1f and 0.02f are not exact, so the products are rounded before they are
        // compared.
        return std::tuple(attributes.ID_004, std::round(attributes.ID_030), std::round(attributes.ID_032));
    };
    // The weapon level's bonus of 1 doubles the damage: 100 * (1 + 1) = 200.
    EXPECT_EQ(damage(base), std::tuple(7, 200, 200));
    // The unit level then multiplies that by 1 + 0.5, which gives 300.
    EXPECT_EQ(damage(shown), std::tuple(14, 300, 300));
    // The extra part is taken from 200, not from 300: 200 * (0.02 + 0.05) = 14 and 200 * (0.02 +
    // 0.05 + 0.1) = 34.
    EXPECT_EQ(damage(added), std::tuple(7, 14, 34));
    // There is no coat 9, so only the factor of 0.5 is left. That it gives 50 also shows that the
    // weapon itself was not changed by the call above.
    EXPECT_EQ(damage(AttrWrapperUtils::SetDamageBonusWithCoat(weapon.Attr, 9, 0.5f)), std::tuple(7, 50, 50));
    // This id asks for level 46, which has no row, so the damage stays at 100.
    EXPECT_EQ(damage(AttrWrapperUtils::SetDamageBonus(weapon, 123466)), std::tuple(7, 100, 100));
}

}  // namespace Dorrik
