/*
 * Checks how a unit type id becomes a set of category flags, and how the yes-or-no tests of unit
 * types follow from them. A category joins up to three sources: the arm in the id, the kind of
 * facility, and the sub-type stored in the troop's attributes. The fixture installs attributes for
 * just three troops, so that flags from the sub-type can be told from those the id gives alone.
 */
#include "config/military/unit_categories.hpp"

#include "config/military/arms_attributes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

ArmsBattleAttr Troop(std::int32_t id, std::int32_t armsType) {
    ArmsBattleAttr troop;
    troop.Id = id, troop.ArmsType = armsType;
    return troop;
}

}  // namespace

using enum UnitCategory;

class UnitCategories : public GameTest {
protected:
    UnitCategories() {
        // The second number is the sub-type. It needn't match the id's last three digits: 1901
        // carries 304, and so gets a flag that its own arm 901 doesn't give.
        TestTables().With(&Tables::ArmsBattleAttrCfgData, Troop(1206, 206), Troop(1901, 304), Troop(3104, 104)).Install();
    }
};

TEST_F(UnitCategories, JoinArmFacilityAndSubType) {
    const struct {
        std::int32_t TypeId;
        // WithoutArm is what GetUnitCategory_Manual returns: the facility and sub-type flags
        // without the arm's. For 1206 that drops 榴弹炮 and keeps the two flags of sub-type 206. 2206
        // is the same arm without attributes, so nothing is left.
        UnitCategory Category, WithoutArm;
    } types[] = {
        {1101, 轻步兵, None}, {1206, 榴弹炮 | 拖拽部队 | 立体箭头攻击, 拖拽部队 | 立体箭头攻击},
        {2206, 榴弹炮, None}, {1901, 立体箭头攻击, 立体箭头攻击},
        {2901, None, None},   {3104, 反坦克炮 | 拖拽部队, 拖拽部队},
        {2404, None, None},   {4001, 侦察车, None},
        {4003, 运输船, None}, {4006, 运输机, None},
        {11011, 炮塔, 炮塔},  {13101, 炮塔 | 名城炮塔, 炮塔 | 名城炮塔},
        {13002, 名城, 名城},  {13104, 名城指挥部, 名城指挥部},
        {15003, 桥梁, 桥梁},  {16001, 帝国要塞, 帝国要塞},
        {16003, None, None},  {-1, None, None},
    };
    for (const auto& [typeId, category, withoutArm] : types) {
        EXPECT_EQ(UnitCategoryUtils::GetUnitCategory(typeId), category) << typeId;
        EXPECT_EQ(UnitCategoryUtils::GetUnitCategory_Manual(typeId), withoutArm) << typeId;
    }
}

TEST_F(UnitCategories, EachArmHasItsOwn) {
    // By bit, from light infantry to aircraft carriers.
    const std::vector<std::int32_t> armsOfBits[] = {{101},
                                                    {210},
                                                    {102, 201},
                                                    {103, 202},
                                                    {203, 301},
                                                    {302, 401, 501},
                                                    {104},
                                                    {204, 303, 402, 504},
                                                    {205, 404},
                                                    {207, 405},
                                                    {206},
                                                    {304, 403, 503, 506},
                                                    {209},
                                                    {208},
                                                    {306, 408, 505},
                                                    {407},
                                                    {305, 406, 502},
                                                    {211},
                                                    {308, 413},
                                                    {307, 409},
                                                    {309, 410},
                                                    {411},
                                                    {412}};
    // The bit doubles with each row, so the order of the rows is the order of the enum's flags;
    // the 23rd row stands for 1 << 22.
    std::int32_t bit = 1, troops = 0;
    for (const auto& arms : armsOfBits) {
        for (const std::int32_t troop : UnitType::AllTrainableTroopsType()) {
            // The last three digits of a troop id are its arm and the thousands its country: 3104
            // % 1000 is 104.
            if (std::ranges::find(arms, troop % 1000) == arms.end()) continue;
            // UnitKind holds the arm's flag alone. Even 1206, which has attributes here, must
            // equal a single bit.
            EXPECT_EQ(UnitKind::Of(troop).Category, UnitCategory{bit}) << troop;
            ++troops;
        }
        bit *= 2;
    }
    // The count guards against an arm left out of the table, which the loop would skip silently.
    // Of 119 trainable troops, 1901 and 2901 have no arm flag.
    EXPECT_EQ(troops, 117);  // all but the aircraft of carriers
}

TEST_F(UnitCategories, DecideTheTestsOfUnitTypes) {
    using Ids = std::vector<std::int32_t>;
    // Expected ids must be ascending, as the scan below collects them in that order. The last two
    // tests depend on the installed attributes, which is why 2206 isn't towed although 1206 is.
    const std::pair<bool (*)(std::int32_t), Ids> tests[] = {
        {UnitType::IsScoutVehicle, {1102, 1201, 2102, 2201, 3102, 3201, 4001}},
        {UnitType::IsLightTank, {1103, 1202, 2103, 2202, 3103, 3202}},
        {UnitType::IsTankDestroyer, {1204, 1303, 1402, 2204, 2303, 2402, 2504, 3204, 3303, 3402}},
        {UnitType::IsBomberPlane, {1306, 1408, 2306, 2408, 2505, 3306, 3408}},
        {UnitType::IsPlayerTransportTroop, {1208, 1211, 2208, 2211, 3208, 3211, 4002, 4003, 4004, 4005, 4006}},
        {UnitType::IsBridge, {15001, 15002, 15003, 15004}},
        {UnitType::IsGeneralTurret, {11011, 11016, 13101, 13103}},
        {UnitType::IsWildEmpireFort, {16001, 16002}},
        {UnitType::IsWildNpcFacility, {16001, 16002, 16003}},
        {UnitType::IsFamousCityHq, {13001, 13002}},
        {UnitType::IsFamousCityTurret, {13101, 13103}},
        {UnitType::IsFamousCityTacticalDep, {13102, 13104}},
        {UnitType::CentralFacility, {11001, 12001, 12002, 12003, 13001, 13002}},
        {UnitType::OuterCentralFacility, {12001, 12002, 12003, 13001, 13002}},
        {UnitType::IsTerritoryFlagFacility, {11001, 12001, 12002, 12003, 13001, 13002}},
        {UnitType::IsTowedTroop, {1206, 3104}},
        {UnitType::CanUseStereoArrow, {1206, 1901}},
    };
    for (const auto& [test, expected] : tests) {
        Ids ids;
        for (std::int32_t id = 1000; id < 17000; ++id)
            if (test(id)) ids.push_back(id);
        EXPECT_EQ(ids, expected);
    }
}

TEST(UnitCategoryUtils, TellsArmsFromCategories) {
    // These checks accept either an id or a category. Arm 201 has the armoured scout's flag, not
    // the plain scout's, so 1201 fails the first and passes the second.
    EXPECT_FALSE(UnitCategoryUtils::Is侦察车(1201));
    EXPECT_TRUE(UnitCategoryUtils::Is装甲侦察车(1201));
    EXPECT_TRUE(UnitCategoryUtils::Is侦察车(侦察车));
    EXPECT_TRUE(UnitCategoryUtils::Is侦察车(4001));
    EXPECT_TRUE(UnitCategoryUtils::Is运输机(4005));
    // A dive bomber has a flag of its own and doesn't count as 轰炸机.
    EXPECT_FALSE(UnitCategoryUtils::Is轰炸机(俯冲轰炸机));

    EXPECT_TRUE(UnitCategoryUtils::HasAll(轻步兵 | 侦察车, 侦察车));
    EXPECT_FALSE(UnitCategoryUtils::HasAll(侦察车, 轻步兵 | 侦察车));
    EXPECT_TRUE(UnitCategoryUtils::HasAny(侦察车, 轻步兵 | 侦察车));
    // Every flag of an empty set is present, but none can be shared, so None passes HasAll and
    // fails HasAny.
    EXPECT_TRUE(UnitCategoryUtils::HasAll(侦察车, None));
    EXPECT_FALSE(UnitCategoryUtils::HasAny(侦察车, None));
}

}  // namespace Dorrik
