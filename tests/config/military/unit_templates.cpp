/*
 * Checks two tables that are split by battle: units grouped into templates, and the power needed
 * for a region. The rows of other battles are mixed in to show that a battle's table leaves them
 * out.
 */
#include "config/military/unit_templates.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

BattleUnitTemplateCfgItem Unit(std::int32_t battle, std::int32_t templateId, std::int32_t order) {
    BattleUnitTemplateCfgItem unit;
    unit.BattleId = battle, unit.Template = templateId, unit.Order = order;
    return unit;
}

NpcRegionPowerCfgItem Region(std::int32_t battle, std::int32_t type, std::int32_t first, std::int32_t last, std::int32_t power) {
    NpcRegionPowerCfgItem region;
    region.Id = power, region.BattleId = battle, region.TargetType = type;
    region.MinLevel = first, region.MaxLevel = last, region.NeedPower = power;
    return region;
}

}  // namespace

TEST(UnitTemplates, HaveTheirUnitsInTheOrderOfTheRows) {
    TestTables()
        .With(&Tables::BattleUnitTemplateCfgData, Unit(7, 20, 3), Unit(7, 21, 2), Unit(3, 22, 1), Unit(7, 20, 1))
        .Install();
    const BattleUnitTemplateCfgData& templates = *CfgProvider::GetBattleUnitTemplateCfgData(7);
    const std::vector<BattleUnitTemplateCfgItem*>* units = nullptr;
    // An assertion, since the next line dereferences the list.
    ASSERT_TRUE(templates.GetTemplateList(20, units));
    // Rows keep their table order, so the unit with Order 3 comes before the one with 1.
    EXPECT_THAT(*units, ElementsAre(templates.Get(7, 3), templates.Get(7, 1)));
    EXPECT_TRUE(templates.IsValidTemplate(21));
    // Template 22 belongs to battle 3. A failed lookup also clears the pointer left by the earlier
    // one.
    EXPECT_FALSE(templates.GetTemplateList(22, units));
    EXPECT_EQ(units, nullptr);

    // Battle and Order form the key, so the two rows clash although their templates differ.
    EXPECT_THROW(TestTables().With(&Tables::BattleUnitTemplateCfgData, Unit(7, 20, 1), Unit(7, 21, 1)),
                 platform::DuplicateKeyError);
}

TEST(NpcRegions, NeedPowerByTypeAndLevel) {
    TestTables()
        .With(&Tables::NpcRegionPowerCfgData, Region(7, 1, 1, 5, 10), Region(7, 1, 5, 9, 20), Region(3, 2, 1, 9, 30))
        .Install();
    const NpcRegionPowerCfgData& regions = *CfgProvider::GetNpcRegionPowerCfgData(7);
    // Both level bounds are inclusive. Level 5 lies in both ranges and the first row wins with 10;
    // no match gives 0.
    for (const auto& [type, level, power] : {std::tuple(1, 1, 10), {1, 5, 10}, {1, 9, 20}, {1, 10, 0}, {1, 0, 0}, {2, 5, 0}})
        EXPECT_EQ(regions.GetRegionPower(type, level), power) << type << ' ' << level;
}

}  // namespace Dorrik
