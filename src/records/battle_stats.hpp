// How a player did in battles so far, for each battle mode.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "enums/BattleCountry.hpp"
#include "enums/GameMode.hpp"
#include "platform/basics/members.hpp"

namespace Dorrik {

// Totals over all battles of a mode; sums of several modes have none. The averages are 0 before the first battle.
struct GameModelStatsData {
    ::Dorrik::GameMode GameMode{};
    std::int32_t ChampionshipCount{};
    std::int32_t TotalRound{};  // battles
    std::int32_t WinCnt{};
    float TotalTime{};
    // AveKill divides this by the number of battles, so it has to grow as a total for that average
    // to hold.
    std::int32_t MaxKillCnt{};
    std::int32_t LoseCnt{};
    std::int32_t MaxScore{};
    std::int32_t UseStrategyCnt{};
    std::int32_t BuildAndUpgradeCnt{};
    // Also a total: AveBattleScore divides it by TotalRound.
    float CombatRate{};
    float CityBuildScore{};
    float AreaScore{};
    float MilitaryExploitScore{};
    float KillAiPlayerScore{};
    float FieldAreaScore{};
    std::int32_t SCombatRateCnt{};
    std::int32_t ACombatRateCnt{};
    // AddUseCountryCount raises one of these three counters per call, and GetMostUsedCountry
    // compares them. TotalRound is not touched by either.
    std::int32_t UseCountryDGCnt{};
    std::int32_t UseCountryMGCnt{};
    std::int32_t UseCountrySLCnt{};

    // Rounded down.
    std::int32_t AveKill() const;
    // Rounded down like AveKill, while the averages below keep their fractions.
    std::int32_t AveLose() const;
    float AveBattleScore() const { return Average(CombatRate); }
    float AvgCityBuildScore() const { return Average(CityBuildScore); }
    float AvgAreaScore() const { return Average(AreaScore); }
    float AvgMilitaryExploitScore() const { return Average(MilitaryExploitScore); }
    float AvgKillAiPlayerScore() const { return Average(KillAiPlayerScore); }
    float AvgFieldAreaScore() const { return Average(FieldAreaScore); }

    // Counts a battle.
    void AddUseCountryCount(BattleCountry country);
    // None where two share the first place.
    BattleCountry GetMostUsedCountry() const;

    // Adds up everything, the maxima too.
    GameModelStatsData operator+(const GameModelStatsData& other) const;

    // This list serves two purposes: it names the members for JSON, and operator+ walks it to add
    // two records. A number left out would keep the left record's value in a sum.
    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        // The short JSON names are independent of the C++ names. Data already written under one of
        // them is no longer matched if it changes.
        v("GameMode", self.GameMode, JsonName{"mode"});
        v("ChampionshipCount", self.ChampionshipCount, JsonName{"champions"});
        v("TotalRound", self.TotalRound, JsonName{"rounds"});
        v("WinCnt", self.WinCnt, JsonName{"wins"});
        v("TotalTime", self.TotalTime, JsonName{"time"});
        v("MaxKillCnt", self.MaxKillCnt, JsonName{"maxKills"});
        v("LoseCnt", self.LoseCnt, JsonName{"losses"});
        v("MaxScore", self.MaxScore, JsonName{"maxScore"});
        v("UseStrategyCnt", self.UseStrategyCnt, JsonName{"strategies"});
        v("BuildAndUpgradeCnt", self.BuildAndUpgradeCnt, JsonName{"builds"});
        v("CombatRate", self.CombatRate, JsonName{"rate"});
        v("CityBuildScore", self.CityBuildScore, JsonName{"cityScore"});
        v("AreaScore", self.AreaScore, JsonName{"areaScore"});
        v("MilitaryExploitScore", self.MilitaryExploitScore, JsonName{"militaryScore"});
        v("KillAiPlayerScore", self.KillAiPlayerScore, JsonName{"aiScore"});
        v("FieldAreaScore", self.FieldAreaScore, JsonName{"fieldScore"});
        v("SCombatRateCnt", self.SCombatRateCnt, JsonName{"sRateCnt"});
        v("ACombatRateCnt", self.ACombatRateCnt, JsonName{"aRateCnt"});
        v("UseCountryDGCnt", self.UseCountryDGCnt, JsonName{"dgCnt"});
        v("UseCountryMGCnt", self.UseCountryMGCnt, JsonName{"mgCnt"});
        v("UseCountrySLCnt", self.UseCountrySLCnt, JsonName{"slCnt"});
    }

private:
    // The check avoids dividing by zero before the first battle. With 45 points over 6 battles the
    // result is 7.5.
    float Average(float total) const { return TotalRound == 0 ? 0 : total / static_cast<float>(TotalRound); }
};

// What is asked for is the stored record itself where there is one alone, else a new one.
struct BattleStats {
    // Both an absent list and null entries are allowed for: Find and Sum skip them.
    std::optional<std::vector<std::shared_ptr<GameModelStatsData>>> GameModeStatsDatas{std::in_place};
    std::int32_t FavorArmsId{};

    // Makes a separate record on each call, so callers never share an empty one. Its mode is the
    // default value until someone sets it.
    static std::shared_ptr<GameModelStatsData> EmptyStatsData() { return std::make_shared<GameModelStatsData>(); }

    // Use this one to record results, since a record it creates also joins the list.
    std::shared_ptr<GameModelStatsData> GetOrCreateStatsData(GameMode gameMode);
    // Combines three modes, so the result is a stored record or a new sum depending on how many of
    // them have data. Treat it as read-only.
    std::shared_ptr<GameModelStatsData> GetRegularStatsData() const;
    std::shared_ptr<GameModelStatsData> GetLadderStatsData() const;
    std::shared_ptr<GameModelStatsData> GetLegionLeagueStatsData() const;
    // Includes every stored mode, also those that no other getter here covers.
    std::shared_ptr<GameModelStatsData> GetAllStatsData() const;

    static void Members(auto& self, auto&& v) {
        v("GameModeStatsDatas", self.GameModeStatsDatas), v("FavorArmsId", self.FavorArmsId);
    }

private:
    // If two records have the same mode, the first in the list is used.
    std::shared_ptr<GameModelStatsData> Find(GameMode gameMode) const;  // null without one
    // The template body is in the .cpp, which is enough because its callers, the private class's
    // own methods, are defined there too.
    template <class Wanted>
    std::shared_ptr<GameModelStatsData> Sum(const Wanted& isWanted) const;
};

}  // namespace Dorrik
