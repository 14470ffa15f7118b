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

// Rows are expected by rising level. These are questions to the copy of a battle: in the whole table a look-up by level is an
// InvalidOperationError.
struct BattleGradeCfgData : BattleTable<BattleGrade, &BattleGrade::Level> {
    std::int32_t MaxLevel = 0;
    std::int32_t MaxCmdLevel = 0;

    // 1 below the experience of the first grade.
    std::int32_t GetLevel(std::int32_t exp) const;
    // The level, and the experience of the next one; of the last one at the highest level.
    std::int32_t GetExpProgress(std::int32_t exp, std::int32_t& curLvUpLimit) const;
    // The experience with which single troops may have a larger population than this, and which; the last grade's if none does.
    std::int32_t GetNextEstablishmentCntExp(std::int32_t maxSingleTroopPopu, std::int32_t& nextMaxSingleTroopPopu) const;

    // Levels beyond either end count as the first or the highest. A KeyNotFoundError for a gap between the levels.
    BattleGrade& GetBattleGrade(std::int32_t level) const;
    // The first grade of that level of command, likewise; null for a gap.
    BattleGrade* GetBattleGradeByCmdLv(std::int32_t cmdLv) const;
    std::int32_t GetOccupyLimit(std::int32_t level) const { return GetBattleGrade(level).OccupyLimit; }
    std::int32_t GetTroopLimit(std::int32_t level) const { return GetBattleGrade(level).TroopLimit; }
    std::int32_t GetCityLimit(std::int32_t level) const { return GetBattleGrade(level).CityLimit; }
    std::int32_t GetMaxSingleTroopPopu(std::int32_t level) const { return GetBattleGrade(level).MaxSingleTroopPopu; }
    std::int32_t GetCmdLevel(std::int32_t level) const { return GetBattleGrade(level).CmdLv; }

protected:
    void SerializeUnionMap() override;

private:
    void CheckIsCopy() const;
};

struct DailyRankRwdCfgItem : RankRwdRow<DailyRankRwdCfgItem> {
    std::int32_t BattleId{};
    std::int32_t MinRank{};
    std::int32_t MaxRank{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("minRank", self.MinRank), v("maxRank", self.MaxRank), v("rewards", self.Rewards);
    }
};

struct DailyRankRwdCfgData : BattleTable<DailyRankRwdCfgItem, &DailyRankRwdCfgItem::MinRank> {
    // The first whose range has this rank; null where none has.
    DailyRankRwdCfgItem* GetRwdItem(std::int32_t rank) const;
    std::vector<DailyRankRwdCfgItem*> GetRewardList(std::int32_t battleId) const;
};

}  // namespace Dorrik
