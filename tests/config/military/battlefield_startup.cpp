/*
 * Checks what the startup entries of a map tell about its cities, headquarters, troops, bridges
 * and templates. The helpers build entries for battle 7, and Install puts them in place and
 * returns the part for that battle. Its lists and counts are worked out from the entries, so the
 * order and repetition of entries matter. Lookups by city or id answer with 0 or null when nothing
 * fits.
 */
#include "config/military/battlefield_startup.hpp"

#include <gmock/gmock.h>

#include "config/military/arms_attributes.hpp"
#include "config/military/unit_types.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// An entry with ids that tests can tell apart.
BattlefieldStartupCfgItem Entry(std::int32_t id, std::int32_t type, std::int32_t city) {
    BattlefieldStartupCfgItem entry;
    entry.BattleId = 7, entry.Id = id, entry.Type = type, entry.City = city;
    return entry;
}

BattlefieldStartupCfgItem FamousHq(std::int32_t id, std::int32_t city, std::int32_t level) {
    BattlefieldStartupCfgItem entry = Entry(id, UnitType::FcHQ, city);
    entry.Lv = level;
    return entry;
}

// The entries are installed in the order of the arguments, and the result belongs to battle 7, the
// one Entry sets. A further call installs a new set, so a result should be used before the next
// one.
const BattlefieldStartupCfgData& Install(const auto&... entries) {
    TestTables().With(&Tables::ArmsBattleAttrCfgData).With(&Tables::BattlefieldStartupCfgData, entries...).Install();
    return *CfgProvider::GetBattlefieldStartupCfgData(7);
}

}  // namespace

TEST(BattlefieldStartup, ListsCities) {
    // The copy is made before first.Amt is set, so second keeps the default amount and is no birth
    // entry.
    BattlefieldStartupCfgItem first = Entry(1, UnitType::CfgCity, 10), second = first,
                              famous = Entry(3, UnitType::CfgFamousCity, 11);
    first.Amt = 1, second.Id = 2, second.Tech = 1;
    famous.Amt = 1, famous.Tech = 2;
    BattlefieldStartupCfgItem hq = Entry(4, UnitType::HQ, 10);
    hq.Lv = 6;
    const BattlefieldStartupCfgData& map = Install(first, second, famous, hq, Entry(5, UnitType::Seaport, 10),
                                                   Entry(6, UnitType::Seaport, 10), Entry(7, UnitType::FcTacticalDep, 11));
    // Installing the set once more changes nothing.
    for (int i = 0; i < 2; ++i) {
        // The list has one id per city entry, so 10 appears twice. AllCityData keeps one entry per
        // city, and for 10 the later entry 2 has replaced entry 1.
        EXPECT_THAT(map.AllCityIdList, ElementsAre(10, 10, 11));
        EXPECT_THAT(map.AllBirthCityIdList, ElementsAre(10, 11));
        EXPECT_THAT(map.AllCityData, ElementsAre(Pair(10, map.Get(7, 2)), Pair(11, map.Get(7, 3))));
        EXPECT_EQ(map.MilitaryCityCount, 2);
        // The second pass reads the lists after this repeated call. Lists that were added to
        // without being emptied would come out twice as long.
        CfgProvider::Installed().BattlefieldStartupCfgDataDic.at(7)->PostProviderReady();
    }

    struct Case {
        std::int32_t City;
        ::Dorrik::CityType Type;
        ::Dorrik::CityTag Tag;
        bool IsBirth;
        std::int32_t Facility, Level, Seaport, Tactical;
    };
    // City 10 is answered from entry 2, which has no birth amount, so IsBirth is false although 10
    // is in AllBirthCityIdList. Of its two seaports the first one, entry 5, is taken. City 12 has
    // no entries and shows the defaults. No entry has id 0, so 0 stands for none.
    for (const Case& c : {Case{10, CityType::Normal, CityTag::Fortress, false, 4, 6, 5, 0},
                          {11, CityType::Famous, CityTag::Seaport, true, 0, 0, 0, 7},
                          {12, CityType::Normal, CityTag::Resource, false, 0, 0, 0, 0}}) {
        EXPECT_EQ(map.GetCityType(c.City), c.Type) << c.City;
        EXPECT_EQ(map.GetCityTag(c.City), c.Tag) << c.City;
        EXPECT_EQ(map.IsBirthCity(c.City), c.IsBirth) << c.City;
        EXPECT_EQ(map.GetCityMajorFacilityId(c.City), c.Facility) << c.City;
        EXPECT_EQ(map.GetCityCfgLevel(c.City), c.Level) << c.City;
        EXPECT_EQ(map.GetCitySeaport(c.City), map.Get(7, c.Seaport)) << c.City;
        EXPECT_EQ(map.GetFcTacticalDep(c.City), map.Get(7, c.Tactical)) << c.City;
    }
    // Asked across battles, the table finds no seaport, though battle 7 has one for this city.
    EXPECT_EQ(CfgProvider::Installed().BattlefieldStartupCfgData->GetCitySeaport(10), nullptr);
}

TEST(BattlefieldStartup, FindsTheFamousCityInTheMiddle) {
    // The expected counts leave out headquarters of level 1: levels 1 and 2 give 1, and levels 1,
    // 3 and 3 give 2. A plain HQ adds nothing.
    const auto isCentral = [](std::int32_t id, std::int32_t aboveNormal, const BattlefieldStartupCfgData& map) {
        EXPECT_EQ(map.CenterFamousCityHqId, id);
        EXPECT_EQ(map.GreaterNormalFcCnt, aboveNormal);
    };
    isCentral(0, 0, Install(Entry(1, UnitType::HQ, 10)));
    isCentral(1, 1, Install(FamousHq(1, 10, 1), FamousHq(2, 11, 2)));
    isCentral(3, 2, Install(FamousHq(1, 10, 1), FamousHq(2, 11, 3), FamousHq(3, 12, 3)));
    // This reads the set left by the last Install above, where entry 2 is the headquarters of city
    // 11.
    EXPECT_EQ(CfgProvider::GetBattlefieldStartupCfgData(7)->GetCityMajorFacilityId(11), 2);
}

TEST(BattlefieldStartup, ListsTroopsAndBridges) {
    const BattlefieldStartupCfgData& map =
        Install(Entry(1, 1101, 10), Entry(2, UnitType::StoneBridge, 10), Entry(3, 4001, 10), Entry(4, 1101, 0));
    EXPECT_THAT(map.GetCityRelativeTroopList(10), Pointee(ElementsAre(map.Get(7, 1), map.Get(7, 3))));
    EXPECT_EQ(map.GetCityRelativeTroopList(0), nullptr);
    EXPECT_THAT(map.AllBridgeCfgItem, ElementsAre(map.Get(7, 2)));
}

TEST(BattlefieldStartup, TakesTemplatesFromGroups) {
    // The copies are taken before own gets its template, so they start with none and depend on
    // their Group.
    BattlefieldStartupCfgItem own = Entry(1, UnitType::CfgTemplate, 0), grouped = own, groupless = own, chained = own;
    own.Template = 20, own.Group = 3, own.ResDrop = 8, own.Revive = 9;
    grouped.Id = 2, grouped.Group = 1;
    groupless.Id = 3, groupless.Group = 99;
    chained.Id = 4, chained.Group = 2;
    const BattlefieldStartupCfgData& map = Install(own, grouped, groupless, chained);
    // A template of its own comes first, so entry 1 gives 20 despite its group. Entry 2 takes 20
    // from entry 1, which its Group names by id. That step is not repeated: entry 4 points to
    // entry 2, which has no template itself, and gets 0.
    for (const auto& [id, expected] : {std::pair(1, 20), {2, 20}, {3, 0}, {4, 0}, {5, 0}})
        EXPECT_EQ(map.GetRealTemplateId(id), expected) << id;
    EXPECT_EQ(map.GetResDrop(1), 8);
    EXPECT_EQ(map.GetReviveId(1), 9);
    EXPECT_EQ(map.GetResDrop(5), 0);
}

}  // namespace Dorrik
