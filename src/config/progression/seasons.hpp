// The calendars of seasons.
#pragma once

#include <cstdint>

#include "config/core/dk_date_time.hpp"
#include "config/core/row_search.hpp"
#include "config/core/table.hpp"

namespace Dorrik {

// What all seasons have.
template <class T>
struct SeasonRow : Row<T> {
    std::int32_t SeasonId{};
    DkDateTimeDuration Time;
    static void Members(auto& self, auto&& v) { v("SeasonId", self.SeasonId), v("Time", self.Time); }
};

template <class R>
struct SeasonTable : MapTable<R, &R::SeasonId> {
    // The first one that is running at this time, in seconds; null between seasons.
    R* GetActiveSeason(std::int64_t now, platform::TimeZone zone) const {
        return FirstRow(this->DataList(), [&](const R& row) { return row.Time.Between(now, zone); });
    }
};

struct RegularSeasonCfgItem : SeasonRow<RegularSeasonCfgItem> {};
struct RegularSeasonCfgData : SeasonTable<RegularSeasonCfgItem> {};

struct LegionSeasonCfgItem : SeasonRow<LegionSeasonCfgItem> {};
struct LegionSeasonCfgData : SeasonTable<LegionSeasonCfgItem> {};

struct LadderSeasonCfgItem : SeasonRow<LadderSeasonCfgItem> {};
struct LadderSeasonCfgData : SeasonTable<LadderSeasonCfgItem> {};

struct LegionLeagueSeasonCfgItem : SeasonRow<LegionLeagueSeasonCfgItem> {};
struct LegionLeagueSeasonCfgData : SeasonTable<LegionLeagueSeasonCfgItem> {};

struct WarOrderSeasonCfgItem : SeasonRow<WarOrderSeasonCfgItem> {};
struct WarOrderSeasonCfgData : SeasonTable<WarOrderSeasonCfgItem> {
    // Null where there is none.
    WarOrderSeasonCfgItem* GetSeason(std::int32_t seasonId) const { return GetOrDefault(seasonId); }
};

}  // namespace Dorrik
