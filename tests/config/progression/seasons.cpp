/*
 * Checks which war order season is active at a given time and time zone, and the lookup by id. The
 * seasons are installed with the later one first, because where two of them meet the first row
 * wins.
 */
#include "config/progression/seasons.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

WarOrderSeasonCfgItem Season(std::int32_t id, const std::string& start, const std::string& end) {
    WarOrderSeasonCfgItem row;
    row.SeasonId = id, row.Time.StartDateTime.DateTimeString = start, row.Time.EndDateTime.DateTimeString = end;
    return row;
}

}  // namespace

TEST_F(GameTest, TheFirstRunningSeasonCounts) {
    // Season 2 has times without an offset, which are read in the zone that is passed in. Season 1
    // is fixed to UTC.
    TestTables()
        .With(&Tables::WarOrderSeasonCfgData, Season(2, "1970-01-02T00:00:00", "1970-01-03T00:00:00"),
              Season(1, "1970-01-01T12:00:00+00:00", "1970-01-02T00:00:00+00:00"))
        .Install();
    const auto& table = *CfgProvider::Installed().WarOrderSeasonCfgData;
    struct Case {
        std::int64_t Now;
        int ZoneHours;
        std::int32_t SeasonId;  // 0 for none
    };
    constexpr std::int64_t hour = 3600;
    // Both ends belong to a season, so at 24 hours both run and season 2 is chosen. At +8 it
    // starts 8 hours earlier, after 16 hours, and ends after 40.
    const Case cases[]{
        {12 * hour - 1, 0, 0}, {12 * hour, 0, 1},     {24 * hour - 1, 0, 1}, {24 * hour, 0, 2}, {48 * hour, 0, 2},
        {48 * hour + 1, 0, 0}, {16 * hour - 1, 8, 1}, {16 * hour, 8, 2},     {40 * hour, 8, 2}, {40 * hour + 1, 8, 0},
    };
    for (const Case& one : cases) {
        const auto* season = table.GetActiveSeason(one.Now, platform::TimeZone::Fixed(std::chrono::hours(one.ZoneHours)));
        EXPECT_EQ(season ? season->SeasonId : 0, one.SeasonId) << one.Now << " at +" << one.ZoneHours;
    }
    EXPECT_EQ(table.GetSeason(1), table.DataList()[1]);
    EXPECT_EQ(table.GetSeason(3), nullptr);
}

}  // namespace Dorrik
