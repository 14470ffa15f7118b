/*
 * Checks what the weapon and weapon-level tables work out while they load, and how their lookups
 * answer. The fixture installs a few troops, weapons, levels and one display colour together,
 * because a weapon takes its variety and armour type from the troop whose id is its Suit. The
 * tests read through CfgProvider, so they see the rows after that linking, not as the helpers made
 * them.
 */
#include "config/military/weapons.hpp"

#include "config/core/display_colors.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

constexpr BattleCountry DG = BattleCountry::DG, MG = BattleCountry::MG;

Weapon NewWeapon(std::int32_t id, std::int32_t suit, std::int32_t priority, std::int32_t category, BattleCountry country) {
    Weapon weapon;
    weapon.WeaponId = id, weapon.Suit = suit, weapon.Priority = priority, weapon.Category = category, weapon.Country = country;
    return weapon;
}

ArmsBattleAttr Troop(std::int32_t id, UnitVariety variety, float armour) {
    ArmsBattleAttr troop;
    troop.Id = id, troop.Variety = variety, troop.AttrMap = {{AttrID::ID_006, armour}};
    return troop;
}

ArmsMiscCfgItem Arms(std::int32_t id, BattleCountry country) {
    ArmsMiscCfgItem arms;
    arms.Id = id, arms.Country = country;
    return arms;
}

// The two bonuses differ by a factor of two, so a getter that returned the wrong one would show.
WeaponLevelAttr Level(std::int32_t id, std::int32_t weight, float damage) {
    WeaponLevelAttr level;
    level.Id = id, level.Prop = weight, level.DamageBonus = damage, level.CombatAddition = damage * 2;
    return level;
}

// Compares ids in order and also fails on a different length. The ids are captured by value
// because the matcher runs after this function has returned.
auto Ids(std::vector<std::int32_t> ids) {
    return Truly([ids](const std::vector<Weapon*>& weapons) { return std::ranges::equal(weapons, ids, {}, &Weapon::WeaponId); });
}

}  // namespace

class Weapons : public GameTest {
protected:
    Weapons() {
        Weapon armed = NewWeapon(100003, 1203, 0, 1, MG);
        armed.AttrMap = {{AttrID::ID_029, 7}};
        ResTypeCfgItem color;
        color.Id = ResType::WP_110111, color.DisplayColor = 4;
        // Troop 1203 is DG while its weapon 100003 is MG, so lookups by the troop's country and by
        // the weapon's own country give different answers. Weapon 100009 has Suit 55, which no
        // troop here has.
        TestTables()
            .With(&Tables::ArmsBattleAttrCfgData, Troop(1203, UnitVariety::坦克, 3), Troop(2203, UnitVariety::坦克, 3))
            .With(&Tables::ArmsMiscCfgData, Arms(1203, DG), Arms(2203, MG))
            .With(&Tables::ResTypeCfgData, color)
            .With(&Tables::WeaponCfgData, armed, NewWeapon(100001, 1203, 2, 3, DG), NewWeapon(100002, 2203, 0, 1, MG),
                  NewWeapon(100009, 55, 1, 1, DG))
            .With(&Tables::WeaponLevelAttrCfgData, Level(12, 5, 0.5f), Level(42, 1, 1), Level(11, 8, 0.25f), Level(5, 3, 0))
            .Install();
    }

    static WeaponCfgData& Table() { return *CfgProvider::GetWeaponCfgData(); }
};

TEST_F(Weapons, TakeAfterTheTroopsThatCarryThem) {
    const Weapon& armed = Table().Get(100003);
    EXPECT_EQ(armed.Attr.Penetration(), 7);
    EXPECT_EQ(armed.Variety, UnitVariety::坦克);
    EXPECT_EQ(armed.ArmorType, UnitArmorType::Armor);
    EXPECT_EQ(NewWeapon(110111, 1203, 0, 1, DG).DisplayColor(), 4);
    EXPECT_EQ(Table().Get(100009).Variety, UnitVariety::None);
    EXPECT_EQ(Table().Get(100009).ArmorType, UnitArmorType::Infantry);

    // The unknown attribute 99 already throws while With adds the row, before any Install.
    Weapon broken = NewWeapon(1, 1, 1, 1, DG);
    broken.AttrMap = {{AttrID{99}, 1}};
    EXPECT_THROW(TestTables().With(&Tables::WeaponCfgData, broken), platform::ArgumentOutOfRangeError);
}

TEST_F(Weapons, FitTheirTroopsAlone) {
    // The slot is the weapon's Priority, here 0 and 2. It is -1 when the weapon suits another
    // troop or, as with id 5, is not in the table.
    const std::tuple<std::int32_t, std::int32_t, std::int32_t> slots[] = {
        {1203, 100003, 0}, {1203, 100001, 2}, {2203, 100001, -1}, {1203, 5, -1}};
    for (const auto& [unit, weapon, slot] : slots) {
        EXPECT_EQ(Table().ArmsInstallWeaponSlot(unit, weapon), slot);
        EXPECT_EQ(Table().ArmsCanInstallWeapon(unit, weapon), slot >= 0);
    }
    EXPECT_THAT(Table().GetSuitWeapons(1203), Ids({100003, 100001}));
    EXPECT_THAT(Table().GetSuitWeaponsId(1203), ElementsAre(100003, 100001));
    EXPECT_EQ(Table().GetDefaultWeapon()->WeaponId, 100003);
}

TEST_F(Weapons, AreFoundByTheCountryOfTheTroopsOrTheirOwn) {
    EXPECT_THAT(Table().GetWeapons(DG, UnitVariety::坦克), Ids({100003, 100001}));
    // A weapon without a troop is filed under None, although 100009 itself is DG.
    EXPECT_THAT(Table().GetWeapons(BattleCountry::None, UnitVariety::None), Ids({100009}));

    // Here the weapon's own country counts. DG has 100001, but its category and priority differ
    // from those of the two MG weapons listed, so the answer is null. The second round checks that
    // asking again changes nothing.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Table().GetNormalWeapons(UnitVariety::坦克, DG), nullptr);
        EXPECT_THAT(*Table().GetNormalWeapons(UnitVariety::坦克, MG), Ids({100003, 100002}));
    }
    EXPECT_EQ(Table().GetNormalWeapons(UnitVariety::坦克, MG), Table().GetNormalWeapons(UnitVariety::坦克, MG));
}

TEST_F(Weapons, HaveLevels) {
    const WeaponLevelAttrCfgData& levels = *CfgProvider::GetWeaponLevelAttrCfgData();
    // Quality is the id divided by ten: 42 gives 4, 12 and 11 give 1, and 5 gives 0.
    EXPECT_EQ(levels.WeaponMaxQuality, 4);
    EXPECT_EQ(levels.GetDamageBonusRate(12), 0.5f);
    EXPECT_EQ(levels.GetDamageCombatAddition(12), 1);
    EXPECT_EQ(levels.GetDamageBonusRate(13) + levels.GetDamageCombatAddition(13), 0);
    EXPECT_THAT(levels.GetCraftRandomFactor(1), ElementsAre(Pair(12, 5), Pair(11, 8)));
    EXPECT_THAT(levels.GetCraftRandomFactor(0), ElementsAre(Pair(5, 3)));
    EXPECT_THROW(TestTables().With(&Tables::WeaponLevelAttrCfgData), platform::InvalidOperationError);
}

}  // namespace Dorrik
