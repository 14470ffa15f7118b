// The calendars of seasons.
#pragma once

#include <cstdint>

#include "config/core/dk_date_time.hpp"
#include "config/core/table.hpp"

namespace Dorrik {

// What all seasons have.
template <class T>
struct SeasonRow : Row<T> {
    std::int32_t SeasonId{};
    DkDateTimeDuration Time;
    static void Members(auto& self, auto&& v) { v("SeasonId", self.SeasonId), v("Time", self.Time); }
};

struct RegularSeasonCfgItem : SeasonRow<RegularSeasonCfgItem> {};
struct RegularSeasonCfgData : MapTable<RegularSeasonCfgItem, &RegularSeasonCfgItem::SeasonId> {};

struct LegionSeasonCfgItem : SeasonRow<LegionSeasonCfgItem> {};
struct LegionSeasonCfgData : MapTable<LegionSeasonCfgItem, &LegionSeasonCfgItem::SeasonId> {};

struct LadderSeasonCfgItem : SeasonRow<LadderSeasonCfgItem> {};
struct LadderSeasonCfgData : MapTable<LadderSeasonCfgItem, &LadderSeasonCfgItem::SeasonId> {};

struct LegionLeagueSeasonCfgItem : SeasonRow<LegionLeagueSeasonCfgItem> {};
struct LegionLeagueSeasonCfgData : MapTable<LegionLeagueSeasonCfgItem, &LegionLeagueSeasonCfgItem::SeasonId> {};

struct WarOrderSeasonCfgItem : SeasonRow<WarOrderSeasonCfgItem> {};
struct WarOrderSeasonCfgData : MapTable<WarOrderSeasonCfgItem, &WarOrderSeasonCfgItem::SeasonId> {};

}  // namespace Dorrik
