/*
 * Checks how mini game unit ids, tags, attributes and upgrade costs are worked out. An id joins a
 * unit code and a country, and is the key into both the attribute and the upgrade table. The
 * fixture installs one unit, E1_1, in both tables, and T1_1 serves throughout as the unit without
 * rows. Combined attributes are the base row raised by the upgrade bonuses for a level, and damage
 * is then worked out from them.
 */
#include "config/progression/mini_game_units.hpp"

#include "config/progression/mini_game_unit_codes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

using BO::UnitAttrType;
using BO::UnitCode;
using BO::UnitCodeUtils;
using BO::UnitTag;
using BO::UnitTagUtils;

class MiniGameUnits : public GameTest {
protected:
    void SetUp() override {
        MiniGameArmsAttrCfgItem attributes;
        attributes.Id = "E1_1", attributes.DeploymentPrice = 30;
        // These are the values at level 1; the tests below work out higher levels from them and
        // from the bonuses of the upgrade row.
        attributes.DisDamage = 100, attributes.Deep = 50, attributes.Blood = 200;
        MiniGameArmsUpgradeCfgItem upgrade;
        upgrade.Id = "E1_1", upgrade.MaxLv = 9, upgrade.LifeBonus = 0.25f, upgrade.DamageBonus = 0.5f;
        TestTables()
            .With(&Tables::MiniGameArmsAttrCfgData, attributes)
            .With(&Tables::MiniGameArmsUpgradeCfgData, upgrade)
            .Install();
    }
};

TEST_F(MiniGameUnits, AnIdIsACodeAndACountry) {
    struct Case {
        std::string Id;
        UnitCode Code;
        std::int32_t Country;
    };
    // Only C1 goes without a country and counts as country 1, so "C1_1" is no unit. Code and
    // country are read apart: "E1_3" has no code but still gives 3, and "E1_2_3" gives 2. A
    // country that is missing or not a number becomes 1.
    const Case cases[]{{"E1_2", UnitCode::E1, 2},         {"M9_1", UnitCode::M9, 1},   {"C1", UnitCode::C1, 1},
                       {"C1_1", UnitCode::None, 1},       {"E1_3", UnitCode::None, 3}, {"E1_x", UnitCode::None, 1},
                       {"E1_2_3", UnitCode::None, 2},     {"E1", UnitCode::None, 1},   {"None_1", UnitCode::None, 1},
                       {"Basecamp_1", UnitCode::None, 1}, {"", UnitCode::None, 1}};
    for (const Case& c : cases) {
        EXPECT_EQ(UnitCodeUtils::GetUnitCode(c.Id), c.Code) << c.Id;
        EXPECT_EQ(UnitCodeUtils::GetCountry(c.Id), c.Country) << c.Id;
    }
    // The country is dropped for C1, the reverse of how its id is read.
    EXPECT_EQ(UnitCodeUtils::GetCfgId(UnitCode::C1, 2), "C1");
    EXPECT_EQ(UnitCodeUtils::GetCfgId(UnitCode::E1, 2), BO::UnitCfgId::E1_2);
    EXPECT_EQ(UnitCodeUtils::GetCfgId(UnitCode::None, 1), "None_1");
    // A value without a name is written as its number.
    EXPECT_EQ(UnitCodeUtils::GetCfgId(static_cast<UnitCode>(99), 3), "99_3");
    EXPECT_TRUE(UnitCodeUtils::IsValidUnitId("E1_1"));
    EXPECT_FALSE(UnitCodeUtils::IsValidUnitId("T1_1")) << "there is no upgrade";
}

TEST_F(MiniGameUnits, ACodeHasItsTags) {
    // The tags are bit flags compared as one number, so a missing or an extra flag both fail. E4,
    // for example, has just one flag more than E1: 1605 - 1601 = 4.
    const std::vector<std::pair<std::vector<UnitCode>, std::int32_t>> tagsOfCodes{
        {{UnitCode::E1, UnitCode::E3}, 1601},
        {{UnitCode::E4}, 1605},
        {{UnitCode::T1, UnitCode::T8}, 1665},
        {{UnitCode::C1, UnitCode::M1, UnitCode::M2}, 265},
        {{UnitCode::M3, UnitCode::M4, UnitCode::M8, UnitCode::M9}, 5},
        {{UnitCode::M5, UnitCode::M7}, 37},
        {{UnitCode::None, UnitCode::Basecamp}, 0}};
    for (const auto& [codes, tags] : tagsOfCodes)
        for (const UnitCode code : codes)
            EXPECT_EQ(static_cast<std::int32_t>(UnitTagUtils::GetTag(code)), tags) << platform::EnumText(code);
    // An empty set asks for nothing, so HasAll is true, whereas HasAny finds nothing to share and
    // is false.
    EXPECT_TRUE(UnitTagUtils::HasAll(UnitTag::Tank, UnitTag::Empty));
    EXPECT_FALSE(UnitTagUtils::HasAll(UnitTag::Tank, UnitTag::Tank | UnitTag::Fort));
    EXPECT_TRUE(UnitTagUtils::HasAny(UnitTag::Tank, UnitTag::Tank | UnitTag::Fort));
    EXPECT_FALSE(UnitTagUtils::HasAny(UnitTag::Tank, UnitTag::Empty));
}

TEST_F(MiniGameUnits, LevelsRaiseHitPointsAndDamage) {
    const MiniGameArmsAttrCfgData& table = *CfgProvider::GetMiniGameArmsAttrCfgData();
    // Bonuses count from level 2 on, so level 1 shows the bare row.
    EXPECT_EQ(table.GetUnitCombineAttr("E1_1", 1).GetAttrValue(UnitAttrType::Hp), 200);
    const MiniGameUnitCombineAttr unit = table.GetUnitCombineAttr("E1_1", 3);
    // Each level above the first adds a share of the base value, not of the level before: 200 * (1
    // + 2 * 0.25) = 300, and for damage 100 * (1 + 2 * 0.5) = 200. Deep is not raised.
    EXPECT_EQ(unit.GetAttrValue(UnitAttrType::Hp), 300);
    EXPECT_EQ(unit.GetAttrValue(UnitAttrType::Atk), 200);
    EXPECT_EQ(unit.GetAttrValue(UnitAttrType::Deep), 50);
    // Armour up to Deep, here 50, lets the full 200 through. Above that, damage shrinks by Deep /
    // armour: 200 * 50 / 100 = 100.
    const std::pair<float, float> damageByArmour[]{{25, 200}, {50, 200}, {100, 100}, {0, 200}};
    for (const auto& [armour, damage] : damageByArmour) EXPECT_EQ(unit.GetDamageToTarget(armour), damage) << armour;
    MiniGameArmsAttrCfgItem harmless;
    // Deep is left unset and the armour is 0, and still the full damage must come out.
    harmless.DisDamage = 100;
    EXPECT_EQ(MiniGameUnitCombineAttr("", &harmless, 1).GetDamageToTarget(0), 100);
}

TEST_F(MiniGameUnits, AnUnknownUnitHasNoAttributes) {
    const MiniGameArmsAttrCfgData& table = *CfgProvider::GetMiniGameArmsAttrCfgData();
    // An unknown unit gives an object without attributes and not an error. Only Null can then be
    // read; the others throw when they are asked for.
    const MiniGameUnitCombineAttr unit = table.GetUnitCombineAttr("T1_1", 5);
    EXPECT_EQ(unit.GetAttrValue(UnitAttrType::Null), 0);
    EXPECT_THROW(unit.GetAttrValue(UnitAttrType::Armor), platform::KeyNotFoundError);
    EXPECT_THROW(unit.GetDamageToTarget(1), platform::KeyNotFoundError);
    EXPECT_THROW(unit.GetUnitCount(), platform::KeyNotFoundError);
    EXPECT_EQ(table.GetDeployPrice("E1_1"), 30);
    EXPECT_EQ(table.GetDeployPrice("T1_1"), 0);
}

TEST_F(MiniGameUnits, UpgradesCostMoreEachTime) {
    const MiniGameArmsUpgradeCfgData& table = *CfgProvider::GetMiniGameArmsUpgradeCfgData();
    EXPECT_EQ(table.GetMaxLevel("E1_1"), 9);
    EXPECT_EQ(table.GetMaxLevel("T1_1"), 1);
    // The cost is the base times the cube of level - 1: level 3 costs 100 * 8 = 800 and level 5
    // costs 10 * 64 = 640.
    EXPECT_EQ(table.GetUpgradeCoin(1, 100), 0);
    EXPECT_EQ(table.GetUpgradeCoin(2, 100), 100);
    EXPECT_EQ(table.GetUpgradeCoin(3, 100), 800);
    EXPECT_EQ(table.GetUpgradeCoin(5, 10), 640);
    // 1290 cubed is 2146689000. The expected value is the nearest single-precision number, as
    // floats of this size are 128 apart, so working in integers or doubles would change the
    // result.
    EXPECT_EQ(table.GetUpgradeCoin(1291, 1), 2146689024);
    // 59 cubed times 20000 is about 4.1 billion and 1299 cubed about 2.19 billion. Both are beyond
    // a 32-bit integer and must throw, not wrap.
    for (const auto& [level, baseCoin] : {std::pair(60, 20000), {1300, 1}})
        EXPECT_THROW(table.GetUpgradeCoin(level, baseCoin), platform::OverflowError);
}

}  // namespace Dorrik
