/*
 * Checks how units are sorted into classes: navigation, army, armour, variety, country and
 * command. Most of the answers are looked up in the attribute tables that the fixture installs,
 * while the plain tests at the end convert numbers directly and need no rows. Ids without a row
 * matter as much as those with one, since each lookup has a default to return. Some unit tests go
 * by the id as well, and so still hold without attributes.
 */
#include "config/military/unit_classes.hpp"

#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/facility_attributes.hpp"
#include "config/military/unit_types.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class UnitClasses : public GameTest {
protected:
    UnitClasses() {
        ArmsBattleAttr bomber = Troop(1306, 501, UnitVariety::飞机);
        // ID_001 is read back as the unit tag, 12. The three values differ, so reading the wrong
        // attribute would show.
        bomber.AttrMap = {{AttrID::ID_001, 12}, {AttrID::ID_006, 5}, {AttrID::ID_007, 3}};
        FacilityBattleAttr wall;
        // The wall has attributes too, so a troop lookup that strayed into the facility table
        // would report tag 2 instead of 0.
        wall.Id = 14001, wall.Variety = UnitVariety::防御工事, wall.AttrMap = {{AttrID::ID_001, 2}, {AttrID::ID_007, 4}};
        ArmsMiscCfgItem arms;
        // 2306 has a country but no battle attributes; it serves the lookup of sounds by troop id.
        arms.Id = 2306, arms.Country = BattleCountry::MG;
        TestTables()
            .With(&Tables::ArmsBattleAttrCfgData, bomber, Troop(1307, 500, UnitVariety::潜艇),
                  Troop(1308, 600, UnitVariety::舰船), Troop(1309, 601, UnitVariety::舰船), Troop(1206, 206, UnitVariety::火炮))
            .With(&Tables::FacilityBattleAttrCfgData, wall)
            .With(&Tables::ArmsMiscCfgData, arms)
            .Install();
    }

    static ArmsBattleAttr Troop(std::int32_t id, std::int32_t armsType, UnitVariety variety) {
        ArmsBattleAttr troop;
        troop.Id = id, troop.ArmsType = armsType, troop.Variety = variety;
        return troop;
    }
};

TEST_F(UnitClasses, ComeFromTheAttributes) {
    EXPECT_EQ(UnitTypeUtils::GetNaviType(1306), NaviType::Air);
    EXPECT_EQ(UnitTypeUtils::GetArmyType(1306), ArmyType::AirForce);
    EXPECT_EQ(UnitTypeUtils::GetUnitTag(1306), 12);
    EXPECT_EQ(UnitTypeUtils::GetArmorType(1306), UnitArmorType::Airplane);
    EXPECT_EQ(UnitTypeUtils::GetUnitVariety(1306), UnitVariety::飞机);
    // Of facilities only the variety is asked for in their own table.
    for (const std::int32_t other : {1101, 14001}) {
        EXPECT_EQ(UnitTypeUtils::GetNaviType(other), NaviType::Unknown);
        EXPECT_EQ(UnitTypeUtils::GetArmyType(other), ArmyType::Army);
        EXPECT_EQ(UnitTypeUtils::GetUnitTag(other), 0);
        EXPECT_EQ(UnitTypeUtils::GetArmorType(other), UnitArmorType{});
        EXPECT_EQ(UnitType::GetUnitSubType(other), 0);
    }
    EXPECT_EQ(UnitTypeUtils::GetUnitVariety(14001), UnitVariety::防御工事);
    EXPECT_EQ(UnitTypeUtils::GetUnitVariety(10000), UnitVariety::None);
}

TEST_F(UnitClasses, DecideTheTestsOfUnitTypes) {
    using Ids = std::vector<std::int32_t>;
    // Super units have sub-types from 501 to 600, so 1307 with 500 and 1309 with 601 are out.
    // 14002 has no row and therefore no variety, so it isn't a defence facility here.
    const std::pair<bool (*)(std::int32_t), Ids> tests[] = {{UnitType::IsHowitzer, {1206}},
                                                            {UnitType::IsSuperUnit, {1306, 1308}},
                                                            {UnitType::IsAirPlane, {1306}},
                                                            {UnitType::IsSurfaceShip, {1308, 1309}},
                                                            {UnitType::IsDecorFacility, {}},
                                                            {UnitType::IsDefenceFacility, {14001}},
                                                            // The last two have no attributes.
                                                            {UnitType::IsShip, {1307, 1308, 1309, 2307, 4003}}};
    for (const auto& [test, expected] : tests) {
        Ids ids;
        for (const std::int32_t id : {1101, 1206, 1306, 1307, 1308, 1309, 2307, 4003, 14001, 14002})
            if (test(id)) ids.push_back(id);
        EXPECT_EQ(ids, expected);
    }
}

TEST_F(UnitClasses, CountriesHaveTheirOwnSounds) {
    // MG and None share the suffix "_EN"; only the volume tells them apart.
    const std::tuple<BattleCountry, const char*, float> sounds[] = {{BattleCountry::DG, "_DE", 1.0f},
                                                                    {BattleCountry::MG, "_EN", 0.7f},
                                                                    {BattleCountry::SL, "_RU", 1.0f},
                                                                    {BattleCountry::None, "_EN", 1.0f}};
    float volume = 0;
    for (const auto& [country, suffix, scale] : sounds) {
        EXPECT_EQ(CountryUtils::GetUnitAudioSuffix(country, volume), suffix);
        EXPECT_EQ(volume, scale);
    }
    // Given a troop id, the country is taken from the troop's row: 2306 is MG and gets 0.7. 1101
    // has no row and is treated like None.
    EXPECT_EQ(CountryUtils::GetUnitAudioSuffix(2306, volume), "_EN");
    EXPECT_EQ(volume, 0.7f);
    EXPECT_EQ(CountryUtils::GetUnitAudioSuffix(1101, volume), "_EN");
    EXPECT_EQ(volume, 1);
}

TEST(UnitTypeUtils, ShipsAndAircraftHaveArmiesOfTheirOwn) {
    // Only 3 and 4 lead away from the army; numbers outside the known types, such as 5, also end
    // there.
    const std::pair<std::int32_t, ArmyType> armies[] = {{0, ArmyType::Army},     {1, ArmyType::Army}, {2, ArmyType::Army},
                                                        {3, ArmyType::AirForce}, {4, ArmyType::Navy}, {5, ArmyType::Army}};
    for (const auto& [naviType, army] : armies) EXPECT_EQ(UnitTypeUtils::GetArmyTypeByNaviType(naviType), army);
}

TEST(UnitSpecCmdUtils, ConvertsSingleCommands) {
    // The bit of each battlefield command, for the special commands from bit 1 on.
    std::int32_t command = 2;
    for (const int bit : {31, 41, 36, 38, 42, 37, 33, 30, 32, 26, 25, 27, 29, 28}) {
        // The shift needs a 64-bit one, because the battlefield bits go up to 42, beyond the range
        // of an int.
        EXPECT_EQ(UnitSpecCmdUtils::Convert(UnitSpecCmd{command}), BfCmd{std::int64_t{1} << bit}) << command;
        command *= 2;
    }
    // Only a single known command converts. 2 + 512 joins two valid ones and gives None, as does
    // 32768, the bit just after the last of the fourteen.
    for (const std::int32_t other : {0, 1, 2 + 512, 32768}) EXPECT_EQ(UnitSpecCmdUtils::Convert(UnitSpecCmd{other}), BfCmd::None);
}

TEST(FamousCityTypeUtils, LevelsAreTypes) {
    const std::pair<std::int32_t, FamousCityType> levels[] = {{-1, FamousCityType::None},  {0, FamousCityType::None},
                                                              {1, FamousCityType::Normal}, {2, FamousCityType::Capital},
                                                              {3, FamousCityType::Center}, {4, FamousCityType::None}};
    for (const auto& [level, type] : levels) {
        // Starts as the opposite of the expected answer, so the output must be written for other
        // levels too, not just for level 1.
        bool isSmall = level != 1;
        EXPECT_EQ(FamousCityTypeUtils::GetFamousCityType(level), type);
        EXPECT_EQ(FamousCityTypeUtils::IsNormalFamousCity(level, isSmall), level == 1);
        EXPECT_EQ(isSmall, level == 1);
    }
}

TEST(FacilitySeriesType, GroupsCityFacilities) {
    EXPECT_FALSE(FacilitySeriesType::IsInnerBasicFacility(10));
    EXPECT_TRUE(FacilitySeriesType::IsInnerBasicFacility(11));
    EXPECT_FALSE(FacilitySeriesType::IsCityMilitary(11));
    EXPECT_TRUE(FacilitySeriesType::IsCityResource(13));
}

}  // namespace Dorrik
