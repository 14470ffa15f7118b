// A player's grade in a battle with its limits, and the daily rewards by rank.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "config/progression/rank_range.hpp"

namespace Dorrik {

struct BattleGrade : BattleRow<BattleGrade> {
    std::int32_t BattleId{};
    std::int32_t Level{};
    std::int32_t Exp{};  // from which the grade holds
    std::int32_t ForceLimit{};
    std::int32_t TroopLimit{};
    std::int32_t OccupyLimit{};
    std::int32_t MaxSingleTroopPopu{};
    std::int32_t CityLimit{};
    std::int32_t PointLimit{};
    std::int32_t CmdLv{};  // the level of command that goes with it
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("level", self.Level), v("exp", self.Exp), v("forceLimit", self.ForceLimit);
        v("troopLimit", self.TroopLimit), v("occupyLimit", self.OccupyLimit), v("maxSingleTroopPopu", self.MaxSingleTroopPopu);
        v("cityLimit", self.CityLimit), v("pointLimit", self.PointLimit), v("cmdLv", self.CmdLv);
    }
};

struct BattleGradeCfgData : BattleTable<BattleGrade, &BattleGrade::Level> {};

struct DailyRankRwdCfgItem : RankRwdRow<DailyRankRwdCfgItem> {
    std::int32_t BattleId{};
    std::int32_t MinRank{};
    std::int32_t MaxRank{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("minRank", self.MinRank), v("maxRank", self.MaxRank), v("rewards", self.Rewards);
    }
};

struct DailyRankRwdCfgData : BattleTable<DailyRankRwdCfgItem, &DailyRankRwdCfgItem::MinRank> {};

}  // namespace Dorrik
