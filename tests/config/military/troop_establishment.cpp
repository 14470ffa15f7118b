/*
 * Checks how troops are assigned to classes and varieties, whether asked by arms type, by class or
 * by troop id. A troop id takes an extra step through the battle attributes to its arms type.
 * Besides filling the table, installed classes feed static lists keyed by variety, which outlive
 * the table and have to be cleared before counting.
 */
#include "config/military/troop_establishment.hpp"

#include "config/military/arms_attributes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

ArmsEstablishmentCfgItem Class(UnitFilterType type, std::vector<std::int32_t> arms, UnitVariety variety) {
    ArmsEstablishmentCfgItem item;
    item.Type = type, item.ArmsTypes = std::move(arms), item.Variety = variety;
    return item;
}

}  // namespace

class TroopEstablishment : public GameTest {};

TEST_F(TroopEstablishment, FindsClassesAndVarieties) {
    ArmsEstablishmentCfgItem::SuitFilterTroops.clear();
    ArmsEstablishmentCfgItem::SuitFilterTroopsType.clear();
    ArmsBattleAttr troop;
    troop.Id = 1203, troop.ArmsType = 203;
    // A second set adds to the lists of the first; the answers stay.
    for (const std::size_t sets : {1, 2}) {
        TestTables()
            .With(&Tables::ArmsBattleAttrCfgData, troop)
            .With(&Tables::ArmsEstablishmentCfgData, Class(UnitFilterType::轻型坦克, {103, 202}, UnitVariety::坦克),
                  Class(UnitFilterType::驱逐舰, {308}, UnitVariety::舰船),
                  Class(UnitFilterType::中型坦克, {203, 202}, UnitVariety::坦克))
            .Install();
        // Per set, the two tank classes add 2 + 2 arms types under variety 3; the repeated 202 is
        // kept.
        EXPECT_EQ(ArmsEstablishmentCfgItem::SuitFilterTroops[3].size(), 4 * sets);

        const ArmsEstablishmentCfgData& table = *CfgProvider::GetArmsEstablishmentCfgData();
        // 202 is in both tank classes, and the first class in the table wins. 101 is in no class
        // and gives None.
        const std::tuple<std::int32_t, UnitFilterType, UnitVariety> arms[] = {{202, UnitFilterType::轻型坦克, UnitVariety::坦克},
                                                                              {203, UnitFilterType::中型坦克, UnitVariety::坦克},
                                                                              {308, UnitFilterType::驱逐舰, UnitVariety::舰船},
                                                                              {101, UnitFilterType::None, UnitVariety::None}};
        for (const auto& [armsType, filterType, variety] : arms) {
            EXPECT_EQ(table.GetUnitFilterTypeByArmsType(armsType), filterType);
            EXPECT_EQ(table.GetTroopVarietyByArmsType(armsType), variety);
            EXPECT_EQ(table.GetTroopVarietyByArmsType(filterType), variety);
        }
        // Troop 1203 has arms type 203, which leads to the medium class. 1103 has no attributes
        // row, so the result below is None and not an exception.
        EXPECT_EQ(table.GetUnitFilterTypeByTypeId(1203), UnitFilterType::中型坦克);
        EXPECT_EQ(table.GetTroopVarietyByTypeId(1203), UnitVariety::坦克);
        EXPECT_EQ(table.GetUnitFilterTypeByTypeId(1103), UnitFilterType::None);
    }
    EXPECT_THAT(ArmsEstablishmentCfgItem::SuitFilterTroops[3], ElementsAre(103, 202, 203, 202, 103, 202, 203, 202));
    // Key 7 is the variety of ships, which gets its one class once per installed set, without
    // removing duplicates.
    EXPECT_THAT(ArmsEstablishmentCfgItem::SuitFilterTroopsType[7], ElementsAre(UnitFilterType::驱逐舰, UnitFilterType::驱逐舰));
}

}  // namespace Dorrik
