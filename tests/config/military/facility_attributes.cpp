/*
 * Checks facility attributes, which are stored by id and level. The fixture installs two levels of
 * facility 14001, the higher one first, so that answers taken from the last row differ from those
 * of the highest level. Lookups for one level need an exact match, while maximum level, tag and
 * variety are asked by id alone. Further tests match a facility against lists and load attributes
 * that must be refused.
 */
#include "config/military/facility_attributes.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

FacilityBattleAttr Facility(std::int32_t id, std::int32_t level, UnitVariety variety, AttrWrapper::AttrMap attributes) {
    FacilityBattleAttr facility;
    facility.Id = id, facility.Level = level, facility.Variety = variety, facility.AttrMap = std::move(attributes);
    // Score and population follow from the level, so a result shows which row it came from: level
    // 2 gives 20 and 2.
    facility.KillProvideScore = level * 10, facility.KillProvidePopu = level;
    return facility;
}

}  // namespace

class FacilityAttributes : public GameTest {
protected:
    FacilityAttributes() {
        TestTables()
            .With(&Tables::FacilityBattleAttrCfgData,
                  Facility(14001, 5, UnitVariety::城市防御建筑, {{AttrID::ID_001, 4}, {AttrID::ID_204, 1002}}),
                  Facility(14001, 2, UnitVariety::防御工事, {{AttrID::ID_001, 2}}))
            .Install();
    }
    static const FacilityBattleAttrCfgData& Table() { return *CfgProvider::GetFacilityBattleAttrCfgData(); }
};

TEST_F(FacilityAttributes, AreFoundByLevel) {
    EXPECT_EQ(Table().GetAttrWrapper(14001, 5)->UnitTag(), 4);
    // There are four weapon slots, and those without an attribute hold 0. ID_204 fills the last
    // one.
    EXPECT_THAT(*Table().GetDefaultWeapons(14001, 5), ElementsAre(Pair(0, 0), Pair(1, 0), Pair(2, 0), Pair(3, 1002)));
    EXPECT_EQ(Table().GetKillProvideScore(14001, 2), 20);
    EXPECT_EQ(Table().GetKillProvidePopu(14001, 2), 2);
    // Level 3 lies between the two rows but has none of its own, and no neighbour stands in for
    // it.
    EXPECT_EQ(Table().GetAttrWrapper(14001, 3), nullptr);
    EXPECT_EQ(Table().GetDefaultWeapons(14001, 3), nullptr);
    EXPECT_EQ(Table().GetKillProvideScore(14001, 3), 0);
}

TEST_F(FacilityAttributes, TellWhatHoldsForAllLevels) {
    EXPECT_EQ(Table().GetMaxLevel(14001), 5);
    EXPECT_EQ(Table().GetUnitTag(14001), 2);  // by the last row
    EXPECT_EQ(Table().GetUnitVariety(14001), UnitVariety::防御工事);
    EXPECT_EQ(Table().GetMaxLevel(1101), 0);
    EXPECT_EQ(Table().GetUnitVariety(1101), UnitVariety::None);
}

TEST_F(FacilityAttributes, FitListsOfTwoKinds) {
    FacilityBattleAttr wall = Facility(14001, 1, UnitVariety::防御工事, {});
    // A list entry can match the facility's id or the number of its variety. 1000 is refused here
    // but fits once the Variety below is 1000.
    const std::pair<std::vector<std::int32_t>, bool> lists[] = {
        {{}, false}, {{14001}, true}, {{13}, true}, {{1000, 14002}, false}};
    for (const auto& [list, fits] : lists) EXPECT_EQ(wall.IsSuitable(list), fits);
    wall.Variety = UnitVariety{1000};
    EXPECT_TRUE(wall.IsSuitable({1000}));
}

TEST_F(FacilityAttributes, MustExist) {
    // With throws while taking the row, so the tables installed by the fixture stay in place.
    const auto load = [](AttrID attribute, float value) {
        TestTables().With(&Tables::FacilityBattleAttrCfgData, Facility(1, 1, UnitVariety::桥梁, {{attribute, value}}));
    };
    EXPECT_THROW(load(AttrID{68}, 1), platform::ArgumentOutOfRangeError);
    EXPECT_THROW(load(AttrID::ID_001, 32), platform::Exception);
}

}  // namespace Dorrik
