/*
 * Checks what the attribute table derives from a troop's raw attributes: command masks, weapon
 * slots, class lists and values raised by level or grade. The fixture installs one fully described
 * tank, 1103, along with sparser troops, and the tests read them through Table and Tank. The tank
 * also needs its rows in the tables for arms, levels and ranks, which are joined by Id, quality
 * and arms type. Troop 1102 has no row and stands for unknown ids throughout.
 */
#include "config/military/arms_attributes.hpp"

#include "config/military/arms_basics.hpp"
#include "config/military/arms_levels.hpp"
#include "config/military/arms_ranks.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

ArmsBattleAttr Troop(std::int32_t id, UnitVariety variety, platform::OrderedMap<AttrID, float> attributes) {
    ArmsBattleAttr troop;
    // The arms type is the last three digits of the id: 1103 gives 103, the key of the rank
    // additions.
    troop.Id = id, troop.ArmsType = id % 1000, troop.Variety = variety, troop.AttrMap = std::move(attributes);
    return troop;
}

}  // namespace

class ArmsAttributes : public GameTest {
protected:
    ArmsAttributes() {
        ArmsBattleAttr tank = Troop(1103, UnitVariety::坦克,
                                    {{AttrID::ID_004, 200},
                                     {AttrID::ID_006, 3},
                                     {AttrID::ID_010, 7},
                                     {AttrID::ID_051, 2},
                                     {AttrID::ID_201, 1001},
                                     {AttrID::ID_203, -1}});
        tank.Cmds = {1, 2 + 32};  // bit numbers beyond 31 begin again
        tank.EnterTypeList = {0, 3};
        ArmsMiscCfgItem arms;
        arms.Id = 1103, arms.Quality = ArmsQuality::稀有;
        ArmsLevelAdditionCfgItem level;
        level.ArmsLevel = 1, level.AdditionList.resize(2);
        // Index 1 belongs to quality 2, the tank's, because qualities count from 1.
        level.AdditionList[1].HealthAddition = 0.25f, level.AdditionList[1].AttackAddition = 0.5f;
        ArmsRankAdditionCfgItem ranks;
        ranks.ArmsType = 103, ranks.AdditionList.resize(3);
        // Gives attribute 301 the additions 1 and 3, and attribute 302 the addition 2.
        for (int i = 0; i < 3; ++i)
            ranks.AdditionList[i].AttrId = AttrAddId{301 + i % 2}, ranks.AdditionList[i].Addition = static_cast<float>(i + 1);
        TestTables()
            .With(&Tables::ArmsBattleAttrCfgData, Troop(1308, UnitVariety::舰船, {{AttrID::ID_006, 4}, {AttrID::ID_007, 4}}),
                  tank, Troop(1307, UnitVariety::潜艇, {{AttrID::ID_006, 7}, {AttrID::ID_007, 4}}),
                  Troop(1101, UnitVariety::步兵, {{AttrID::ID_006, 1}}), Troop(1104, UnitVariety::桥梁, {{AttrID::ID_006, 3}}),
                  Troop(12345, UnitVariety::步兵, {{AttrID::ID_006, 1}}))
            .With(&Tables::ArmsMiscCfgData, arms)
            .With(&Tables::ArmsLevelAdditionCfgData, level)
            .With(&Tables::ArmsRankAdditionCfgData, ranks)
            .Install();
    }

    static const ArmsBattleAttrCfgData& Table() { return *CfgProvider::GetArmsBattleAttrCfgData(); }
    // Refers to the row in the installed table; the constructor's local tank is gone by the time a
    // test runs.
    static ArmsBattleAttr& Tank() { return Table()[1103]; }
};

TEST_F(ArmsAttributes, KnowTheCommandsOfATroop) {
    // Commands 1 and 34 set bits 1 and 2, thus 2 + 4.
    EXPECT_EQ(Table().GetSpecCmd(1103), UnitSpecCmd{6});
    EXPECT_EQ(Table().GetBfCmd(1103), BfCmd{(std::int64_t{1} << 31) + (std::int64_t{1} << 41)});
    // Enter types 0 and 3 set bits 0 and 3, thus 1 + 8.
    EXPECT_EQ(Table().GetEnterTypeMask(1103), 9);
    EXPECT_TRUE(Table().HasSpecCmd(1103, UnitSpecCmd::Attack));
    // Every bit asked for must be set: the tank has 2 but not 512.
    EXPECT_FALSE(Table().HasSpecCmd(1103, UnitSpecCmd{2 + 512}));
    // Here one common bit is enough: bit 31 matches although bit 0 doesn't.
    EXPECT_TRUE(Table().HasBfCmd(1103, BfCmd{(std::int64_t{1} << 31) + 1}));
    EXPECT_FALSE(Table().HasBfCmd(1103, BfCmd::占领));
    EXPECT_FALSE(Table().HasBfCmd(1103, BfCmd::None));

    // An unknown troop has no commands, and asking for no bits at all is still fulfilled.
    EXPECT_TRUE(Table().HasSpecCmd(1102, UnitSpecCmd{}));
    EXPECT_FALSE(Table().HasSpecCmd(1102, UnitSpecCmd::Attack));
    EXPECT_EQ(Table().GetBfCmd(1102), BfCmd::None);
}

TEST_F(ArmsAttributes, AreFoundByAnyId) {
    for (const std::int32_t id : {1103, 1308, 12345}) EXPECT_EQ(Table().GetArmsBattleAttr(id), &Table()[id]);
    // Covers ids below the rows, in the gaps between them and on either side of the five-digit
    // one.
    for (const std::int32_t id : {-1, 0, 1102, 9999, 10000, 12346}) EXPECT_FALSE(Table().IsValidUnitType(id)) << id;
    EXPECT_EQ(Table().GetTroopPopu(1103), 2);
    EXPECT_EQ(Table().GetTroopPopu(1102), 0);
    // Loading links a troop to the ArmsMisc row with the same Id. Troop 1101 has no such row, so
    // its link stays null.
    EXPECT_EQ(Tank().Id_Ref, CfgProvider::GetArmsMiscCfgData()->GetOrDefault(1103));
    EXPECT_EQ(Table()[1101].Id_Ref, nullptr);
}

TEST_F(ArmsAttributes, ListClassesByArmy) {
    using enum UnitVariety;
    // Army 0 stands for all armies. The classes are sorted, not in row order: the first row is the
    // 舰船, which comes last here.
    EXPECT_THAT(*Table().GetAtkTypes(0), ElementsAre(桥梁, 步兵, 坦克, 潜艇, 舰船));
    EXPECT_THAT(*Table().GetAtkTypes(2), ElementsAre(潜艇, 舰船));
    EXPECT_EQ(Table().GetAtkTypes(3), nullptr);
    // Armour types follow the rows instead, without repeats: the bridge has the same ID_006 value
    // as the tank and adds nothing.
    EXPECT_THAT(*Table().GetArmyArmorTypes(0),
                ElementsAre(UnitArmorType::Warship, UnitArmorType::Armor, UnitArmorType::Submarine, UnitArmorType::Infantry));
    EXPECT_THAT(*Table().GetArmyArmorTypes(1), ElementsAre(UnitArmorType::Armor, UnitArmorType::Infantry));
    EXPECT_EQ(Table().GetArmyArmorTypes(3), nullptr);
}

TEST_F(ArmsAttributes, HaveAWeaponForEachSlot) {
    // ID_201 fills slot 0 and ID_203 slot 2. Slots whose attribute isn't set get 0, whereas an
    // unknown troop gets -1 in all four.
    EXPECT_THAT(Table().GetDefaultWeapons(1103), ElementsAre(Pair(0, 1001), Pair(1, 0), Pair(2, -1), Pair(3, 0)));
    EXPECT_THAT(Table().GetDefaultWeapons(1102), ElementsAre(Pair(0, -1), Pair(1, -1), Pair(2, -1), Pair(3, -1)));
    // The weapon id is the attribute times 1000 plus 110, so 1001 gives 1001110 and 0 gives 110;
    // -1 is passed on as it is. Only the first of these slots is enabled, so an id above 0 doesn't
    // prove that a slot is in use.
    const std::tuple<std::int32_t, std::int32_t, bool> slots[] = {{0, 1001110, true}, {1, 110, false}, {2, -1, false}};
    for (const auto& [slot, weapon, enabled] : slots) {
        EXPECT_EQ(Tank().GetSlotDefaultWeaponId(slot), weapon);
        EXPECT_EQ(Tank().IsSlotEnable(slot), enabled);
    }
    for (const std::int32_t slot : {-1, 4}) EXPECT_THROW(Tank().IsSlotEnable(slot), platform::IndexOutOfRangeError);
}

TEST_F(ArmsAttributes, RiseWithTheLevel) {
    // Level 0 counts as level 1, where health is 200 * (1 + 0.25) = 250. Speed has no addition and
    // stays 7.
    for (const std::int32_t level : {0, 1}) {
        const AttrWrapper attributes = Tank().GetAttr(level, 5);
        EXPECT_EQ(attributes.HP(), 250);
        EXPECT_EQ(attributes.MoveSpeed(), 7);
    }
    EXPECT_EQ(Tank().GetAttr(2, 5).HP(), 200);  // a level that isn't there
    // GetAttr leaves the troop's own attributes untouched, so repeated calls don't add up.
    EXPECT_EQ(Tank().Attr.HP(), 200);
    EXPECT_THAT(Tank().GetWeaponAttackAddition(1, 0),
                ElementsAre(Pair(AttrID{29}, 0), Pair(AttrID{30}, 0.5f), Pair(AttrID{31}, 0.5f), Pair(AttrID{32}, 0.5f),
                            Pair(AttrID{33}, 0.5f), Pair(AttrID{34}, 0.5f), Pair(AttrID{35}, 0.5f)));
    // Level 0 isn't raised to 1 here, unlike in GetAttr.
    EXPECT_EQ(Tank().GetWeaponAttackAddition(0, 0)[AttrID{30}], 0);
    EXPECT_THAT(TakeTexts(), SizeIs(2));  // about both missing levels
    EXPECT_THROW(Table()[1101].GetAttr(1, 0), platform::KeyNotFoundError);
}

TEST_F(ArmsAttributes, RiseWithTheMilitaryGrade) {
    platform::OrderedMap<AttrAddId, float> bonuses{{AttrAddId::ID_301, 10}, {AttrAddId::ID_303, 10}};
    Tank().AppendMilitaryAddition(bonuses, 3);
    // Both additions for 301 count, 10 + 1 + 3 = 14. Attribute 302 has an addition but no entry in
    // the map, and none is created for it.
    EXPECT_THAT(bonuses, ElementsAre(Pair(AttrAddId::ID_301, 14), Pair(AttrAddId::ID_303, 10)));
}

TEST_F(ArmsAttributes, FitListsOfThreeKinds) {
    // One match is enough, by id 1103 or by arms type 103, for instance; the unknown 5 beside it
    // does no harm. An empty list fits no troop rather than all of them.
    const std::pair<std::vector<std::int32_t>, bool> lists[] = {{{}, false}, {{1103}, true},          {{103}, true},
                                                                {{3}, true}, {{1101, 101, 1}, false}, {{5, 103}, true}};
    for (const auto& [list, fits] : lists) EXPECT_EQ(Tank().IsSuitable(list), fits);
}

TEST_F(ArmsAttributes, MustExist) {
    // Install isn't called, so bad attributes must be refused while the table is being filled.
    const auto load = [](AttrID attribute, float value) {
        TestTables().With(&Tables::ArmsBattleAttrCfgData, Troop(1101, UnitVariety::步兵, {{attribute, value}}));
    };
    EXPECT_THROW(load(AttrID{68}, 1), platform::ArgumentOutOfRangeError);
    // The largest value accepted for ID_001 is 31.
    EXPECT_THROW(load(AttrID::ID_001, 32), platform::Exception);
    EXPECT_NO_THROW(load(AttrID::ID_001, 31));
}

}  // namespace Dorrik
