/*
 * Checks the lists, defaults and upgrade prices of the arms table. The fixture installs a handful
 * of arms that differ in country, quality, era and facility, so each sort order and filter gives a
 * different result. Prices and additions come from the level tables and are reached through the
 * quality of an arm, which is why those tables are installed together. Arms without a row are
 * asked for as well: most lookups answer with a default, but some throw.
 */
#include "config/military/arms_basics.hpp"

#include "config/military/arms_attributes.hpp"
#include "config/military/arms_levels.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

constexpr BattleCountry DG = BattleCountry::DG, MG = BattleCountry::MG;

ArmsMiscCfgItem Arms(std::int32_t id, BattleCountry country, std::int32_t quality, std::int32_t tech, std::int32_t facility,
                     std::int32_t level) {
    ArmsMiscCfgItem arms;
    arms.Id = id, arms.Country = country, arms.Quality = ArmsQuality{quality}, arms.Tech = tech;
    arms.FormationArchId = facility, arms.FormationArchLev = level;
    return arms;
}

ArmsBattleAttr Armour(std::int32_t id, float armour) {
    ArmsBattleAttr troop;
    // ID_006 is the one attribute that the sorting by armour reads.
    troop.Id = id, troop.AttrMap = {{AttrID::ID_006, armour}};
    return troop;
}

ArmsUpgradeCfgItem Cost(std::int32_t level, std::int32_t cards, std::int32_t gold) {
    ArmsUpgradeCfgItem item;
    item.ArmsLevel = level;
    item.CostList.resize(2);
    // Index 1 holds the prices of quality 2; quality 1 at index 0 stays free of charge.
    item.CostList[1].Card = cards, item.CostList[1].Gold = gold;
    return item;
}

}  // namespace

class ArmsBasics : public GameTest {
protected:
    ArmsBasics() {
        ArmsLevelAdditionCfgItem addition;
        addition.ArmsLevel = 3, addition.AdditionList.resize(2), addition.AdditionList[1].AttackAddition = 0.5f;
        ArmsInitLevelCfgItem first, second;
        // Row 9 exists but keeps its default InitLev, to show that having a row doesn't unlock an
        // arm.
        first.Id = 1103, first.InitLev = 1, second.Id = 9;
        TestTables()
            .With(&Tables::ArmsMiscCfgData, Arms(1305, DG, 1, 2, 11008, 1), Arms(1103, DG, 2, 1, 11012, 3),
                  Arms(1101, DG, 2, 2, 11009, 2), Arms(2103, MG, 2, 1, 11012, 3), Arms(1901, DG, 1, 2, 0, 0),
                  Arms(4001, DG, 3, 1, 11012, 3), Arms(1203, DG, 1, 3, 11012, 3))
            .With(&Tables::ArmsBattleAttrCfgData, Armour(1305, 5), Armour(1103, 3), Armour(1101, 1), Armour(4001, 2),
                  Armour(1203, 3))
            .With(&Tables::ArmsUpgradeCfgData, Cost(1, 1, 10), Cost(3, 100, 30), Cost(2, 10, 20), Cost(4, 0, 0))
            .With(&Tables::ArmsLevelAdditionCfgData, addition)
            .With(&Tables::ArmsInitLevelCfgData, first, second)
            .Install();
    }

    std::vector<std::int32_t> Sorted(std::int32_t sortIdx) {
        std::vector<std::int32_t> ids;
        for (const ArmsMiscCfgItem* arms : Table().GetAllArms(DG, sortIdx)) ids.push_back(arms->Id);
        return ids;
    }

    static ArmsMiscCfgData& Table() { return *CfgProvider::GetArmsMiscCfgData(); }
};

TEST_F(ArmsBasics, AreListedInFiveOrders) {
    // Orders 0 to 4 go by id, era, quality, armour and facility. Equal arms follow by id, as 1103
    // and 4001 do in era 1. Arm 1901, with facility 0 and no attributes, isn't listed.
    EXPECT_THAT(Sorted(0), ElementsAre(1101, 1103, 1203, 1305, 4001));
    EXPECT_THAT(Sorted(1), ElementsAre(1103, 4001, 1101, 1305, 1203));
    EXPECT_THAT(Sorted(2), ElementsAre(1203, 1305, 1101, 1103, 4001));
    EXPECT_THAT(Sorted(3), ElementsAre(1101, 4001, 1103, 1203, 1305));
    EXPECT_THAT(Sorted(4), ElementsAre(1305, 1101, 1103, 1203, 4001));
    // An unknown order falls back to the one by id.
    EXPECT_EQ(Sorted(7), Sorted(0));

    // Callers may hold on to a list: asking again returns the same object, and ninety further
    // lists must not move it.
    const auto* list = &Table().GetAllArms(DG, 1);
    for (std::int32_t i = 10; i < 100; ++i) Table().GetAllArms(MG, i);
    EXPECT_EQ(&Table().GetAllArms(DG, 1), list);
    EXPECT_THROW(Table().GetAllArms(MG, 3), platform::KeyNotFoundError);  // without attributes
    // Asked twice because the first failure must not leave a half-made list behind for the second
    // call to return.
    EXPECT_THROW(Table().GetAllArms(MG, 3), platform::KeyNotFoundError);
}

TEST_F(ArmsBasics, AreUnlockedByFacilitiesAndEras) {
    // Country, facility and level must all match, and the level exactly, so level 4 below finds
    // nothing. Arm 4001 matches all three and is still left out.
    EXPECT_THAT(Table().GetUnlockListId(11012, 3, DG), ElementsAre(1103, 1203));
    EXPECT_THAT(Table().GetUnlockListId(11012, 3, BattleCountry::SL), IsEmpty());
    EXPECT_THAT(Table().GetUnlockListId(11012, 4, DG), IsEmpty());
    // Facility 0 means none, so 1901 isn't found by it.
    EXPECT_THAT(Table().GetUnlockListId(0, 0, DG), IsEmpty());
    EXPECT_THAT(Table().GetUnlockListByEra(1), ElementsAre(1103, 2103, 4001));
    // Sorted by id, although the row of 1305 comes before that of 1101. The lists by required
    // level keep the row order instead.
    EXPECT_THAT(Table().GetUnlockListByEra(2), ElementsAre(1101, 1305, 1901));
    EXPECT_THAT(Table().GetUnlockListByEra(9), IsEmpty());
    EXPECT_THAT(Table().GetArmsRequireLev(11012), ElementsAre(Pair(3, ElementsAre(1103, 2103, 4001, 1203))));
    EXPECT_TRUE(CfgProvider::GetArmsInitLevelCfgData()->IsDefaultUnlock(1103));
    for (const std::int32_t other : {9, 1101}) EXPECT_FALSE(CfgProvider::GetArmsInitLevelCfgData()->IsDefaultUnlock(other));
}

TEST_F(ArmsBasics, HaveDefaultsForOtherTypes) {
    EXPECT_EQ(Table().GetCountry(2103), MG);
    EXPECT_EQ(Table().GetCountry(5), BattleCountry::None);
    EXPECT_EQ(Table().GetArmsQuality(5), ArmsQuality::精英);
    // An unknown arm and one without a facility both have facility 0, which equals the 0 asked
    // for. That satisfies the army check, while the troop check wants a real facility.
    const std::tuple<std::int32_t, std::int32_t, bool, bool> facilities[] = {
        {1103, 11012, true, true}, {1103, 11009, false, false}, {5, 0, true, false}, {1901, 0, true, false}};
    for (const auto& [troop, facility, army, trained] : facilities) {
        EXPECT_EQ(Table().IsArmyFormByFacility(troop, facility), army);
        EXPECT_EQ(Table().IsTroopFormByFacility(troop, facility), trained);
    }
}

TEST_F(ArmsBasics, CostCardsUpToTheHighestLevel) {
    // Level 4 costs neither cards nor gold, so the levels end at 3.
    EXPECT_EQ(Table().GetArmsMaxLevel(1103), 3);
    EXPECT_EQ(Table().GetArmsMaxLevel(5), 0);  // of the lowest quality, which has no prices
    EXPECT_EQ(Table().GetCurLevelUpgradeCard(1103, 2), 10);
    EXPECT_EQ(Table().GetCurLevelUpgradeCoins(1103, 2), 20);
    EXPECT_EQ(Table().GetCurLevelUpgradeCoins(1103, 9), 0);
    EXPECT_THROW(Table().GetCurLevelUpgradeCard(5, 2), platform::KeyNotFoundError);
    // Adds up the cards of the levels above the current one: from 0 it is 1 + 10 + 100 = 111, from
    // 1 it is 10 + 100 = 110. From the highest level on nothing is left to pay.
    const std::pair<std::int32_t, std::int32_t> cards[] = {{0, 111}, {1, 110}, {2, 100}, {3, 0}, {9, 0}};
    for (const auto& [level, count] : cards) EXPECT_EQ(Table().GetUpgradeArmsMaxLevelCardCnt(1103, level), count);

    // Level 8 is cut to the highest level, 3, and gets its 0.5. Level 0 adds nothing and logs
    // nothing.
    const std::pair<std::int32_t, float> additions[] = {{0, 0}, {2, 0}, {3, 0.5f}, {8, 0.5f}};
    for (const auto& [level, addition] : additions) EXPECT_EQ(Table().GetArmsAddition(ArmsQuality{2}, level), addition);
    EXPECT_THAT(TakeTexts(), SizeIs(1));  // about level 2, which adds nothing
}

TEST(ArmsMiscCfgItem, NamesItsPrice) {
    ArmsMiscCfgItem arms;
    arms.FormationCash = 1, arms.FormationSteel = 2, arms.FormationOil = 3;
    // The cash price goes by the name "money", and the three entries keep this order.
    EXPECT_THAT(arms.GetTrainNeedRes(), ElementsAre(Pair("money", 1), Pair("steel", 2), Pair("oil", 3)));
}

}  // namespace Dorrik
