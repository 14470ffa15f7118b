/*
 * Checks how kill rates turn into grades, which additions a grade brings and how extra attributes
 * build up for an arms type. The tests make rows in memory, hand them to TestTables and install
 * them, then read them back through CfgProvider, so a lookup sees what the latest Install put
 * there. Malformed or missing rows are refused earlier, while With takes them.
 */
#include "config/military/arms_ranks.hpp"

#include <limits>

#include "config/military/arms_attributes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

ArmsRankExpCfgItem Grade(std::int32_t grade, float rate) {
    ArmsRankExpCfgItem item;
    item.Grade = grade, item.KillRate = rate;
    return item;
}

ArmsLevelExtraAddCfgItem Extra(std::int32_t level, platform::OrderedMap<std::string, float> values) {
    ArmsLevelExtraAddCfgItem item;
    item.Level = level, item.AttrMap = std::move(values);
    return item;
}

}  // namespace

class ArmsRanks : public GameTest {};

TEST_F(ArmsRanks, AreReachedByKilling) {
    // A rate equal to a threshold has reached it: 0.1 gives grade 1, while 0.05 stays at 0. NaN
    // compares false with every threshold, and the expected result is then the top grade.
    TestTables().With(&Tables::ArmsRankExpCfgData, Grade(1, 0.1f), Grade(2, 0.3f), Grade(3, 0.6f)).Install();
    const ArmsRankExpCfgData* table = CfgProvider::GetArmsRankExpCfgData();
    const std::pair<float, std::int32_t> grades[] = {
        {0.05f, 0}, {0.1f, 1}, {0.45f, 2}, {5, 3}, {std::numeric_limits<float>::quiet_NaN(), 3}};
    for (const auto& [rate, grade] : grades) EXPECT_EQ(table->GetGrade(rate), grade) << rate;
    EXPECT_EQ(table->MaxGrade, 3);

    // Rows count in the order given. 0.2 lies below the 0.3 of the first row, so the 0.1 behind it
    // is not reached and the grade is 0. MaxGrade is still the highest grade, not that of the last
    // row.
    TestTables().With(&Tables::ArmsRankExpCfgData, Grade(2, 0.3f), Grade(1, 0.1f)).Install();
    EXPECT_EQ(CfgProvider::GetArmsRankExpCfgData()->GetGrade(0.2f), 0);
    EXPECT_EQ(CfgProvider::GetArmsRankExpCfgData()->MaxGrade, 2);
    EXPECT_THROW(TestTables().With(&Tables::ArmsRankExpCfgData), TableError);
}

TEST_F(ArmsRanks, BringTheBonusesOfAllGradesBelow) {
    ArmsRankAdditionCfgItem row;
    row.ArmsType = 103, row.AdditionList.resize(3);
    TestTables().With(&Tables::ArmsRankAdditionCfgData, row).Install();
    const ArmsRankAdditionCfgData& table = *CfgProvider::GetArmsRankAdditionCfgData();
    // Grade 2 yields the first two of three additions. Grade 4 runs past the list and yields
    // nothing instead of being cut to 3.
    const std::tuple<std::int32_t, std::int32_t, std::size_t> counts[] = {{103, -1, 0}, {103, 0, 0}, {103, 2, 2},
                                                                          {103, 3, 3},  {103, 4, 0}, {104, 1, 0}};
    for (const auto& [armsType, grade, count] : counts) EXPECT_EQ(table.GetArmsRankAddition(armsType, grade).size(), count);
    EXPECT_EQ(table.GetArmsRankAddition(103, 2)[1], &table[103].AdditionList[1]);
}

TEST_F(ArmsRanks, ExtrasCountTheRowsThatNameThem) {
    ArmsBattleAttr truck, ship;
    truck.Id = 1102, truck.ArmsType = 5, truck.AttrMap = {{AttrID::ID_049, 40}, {AttrID::ID_004, 9}};
    ship.Id = 1005, ship.ArmsType = 6;
    // A key joins an arms type and an attribute number. The second row names type 0 alone, so for
    // type 5 the third row is level 2, whatever its Level says: the weight goes 0, 1.5, 2.5 and
    // stays at 2.5 for level 9. Troop 1101 has no attribute row and counts as type 0, hence 9.
    TestTables()
        .With(&Tables::ArmsBattleAttrCfgData, truck, ship)
        .With(&Tables::ArmsLevelExtraAddCfgData, Extra(1, {{"5@329", 1.5f}, {"5@309", 7}}), Extra(2, {{"0@329", 9}}),
              Extra(3, {{" 5@+329", 2.5f}}))
        .Install();
    const ArmsLevelExtraAddCfgData& table = *CfgProvider::GetArmsLevelExtraAddCfgData();
    const std::tuple<std::int32_t, std::int32_t, float> weights[] = {{1102, 0, 0},    {1102, 1, 1.5f}, {1102, 2, 2.5f},
                                                                     {1102, 9, 2.5f}, {1005, 1, 0},    {1101, 1, 9}};
    for (const auto& [troop, level, weight] : weights) EXPECT_EQ(table.GetCarryWeightAdd(troop, level), weight) << troop;
    EXPECT_EQ(table.GetAttrAddValue(1102, AttrAddId::ID_301, 1), 0);
    // A later row replaces the value of the same attribute, so 329 is 2.5 and not 4, while the 7
    // for 309 carries over from the first row.
    EXPECT_THAT(*table.GetAttrAddValue(1102, 2), ElementsAre(Pair(AttrAddId::ID_329, 2.5f), Pair(AttrAddId::ID_309, 7)));
    EXPECT_EQ(table.GetAttrAddValue(1102, 0), std::nullopt);
    EXPECT_EQ(table.GetAttrAddValue(1005, 1), std::nullopt);
    EXPECT_TRUE(table.IsSpecialArmsUpgraded(1005));
    EXPECT_FALSE(table.IsSpecialArmsUpgraded(1102));

    AttrWrapper carried;
    carried.ID_049 = 40;
    EXPECT_EQ(table.GetAttrWrapper(1102)->ToString(), carried.ToString());
    EXPECT_FALSE(table.GetAttrWrapper(1005));
    EXPECT_FALSE(table.GetAttrWrapper(1101));  // has the extras of arms type 0, but no attributes
}

TEST_F(ArmsRanks, ExtrasNeedTwoNumbers) {
    // Keys are parsed while With takes the row, so the errors come without an Install.
    const auto load = [](std::string key) { TestTables().With(&Tables::ArmsLevelExtraAddCfgData, Extra(1, {{key, 1}})); };
    EXPECT_THROW(load("5"), platform::IndexOutOfRangeError);
    EXPECT_THROW(load("5@x"), platform::FormatError);
}

}  // namespace Dorrik
