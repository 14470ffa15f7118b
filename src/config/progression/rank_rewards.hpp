// Ladder ranks and stores, and the rewards by rank at the end of a season or battle.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "config/progression/rank_range.hpp"
#include "enums/LegionLeagueBattleStage.hpp"

namespace Dorrik {

struct LadderMilitaryRankCfgItem : Row<LadderMilitaryRankCfgItem> {
    std::int32_t Military{};
    std::string DebugName;  // for designers
    std::int32_t Score{};   // from which the rank holds
    std::int32_t Reset{};
    std::vector<ResAmount> WeeklyRewards;
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("military", self.Military), v("debugName", self.DebugName), v("score", self.Score), v("reset", self.Reset);
        v("weeklyRewards", self.WeeklyRewards), v("rewards", self.Rewards);
    }
};

// Ranks stand by rising score. Both searches need a row.
struct LadderMilitaryRankCfgData : MapTable<LadderMilitaryRankCfgItem, &LadderMilitaryRankCfgItem::Military> {
    // The first rank for scores below all.
    LadderMilitaryRankCfgItem& GetMilitaryRankCfgItem(std::int32_t ladderPoint) const;
    // The last row for a rank without one.
    LadderMilitaryRankCfgItem& GetMilitaryRankCfgItemBuyMilitaryOrMax(std::int32_t military) const;
};

// What a store sells.
template <class T>
struct RankStoreRow : Row<T> {
    std::int32_t Id{};
    std::string ResId;
    ResAmount Price;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("resId", self.ResId), v("price", self.Price); }
};

struct LadderStoreCfgItem : RankStoreRow<LadderStoreCfgItem> {};
struct LadderStoreCfgData : IdTable<LadderStoreCfgItem> {};

struct LeagueStoreCfgItem : RankStoreRow<LeagueStoreCfgItem> {};
struct LeagueStoreCfgData : IdTable<LeagueStoreCfgItem> {};

struct RankRewardCfgItem : Row<RankRewardCfgItem> {
    std::vector<RankRewardItem> SeasonPlayer;
    std::vector<RankRewardItem> SeasonLegion;
    std::vector<RankRewardItem> Ladder;
    std::vector<RankRewardItem> LeagueGold;
    std::vector<RankRewardItem> LeagueSilver;
    std::vector<RankRewardItem> LeagueCopper;
    static void Members(auto& self, auto&& v) {
        v("SeasonPlayer", self.SeasonPlayer), v("SeasonLegion", self.SeasonLegion), v("Ladder", self.Ladder);
        v("LeagueGold", self.LeagueGold), v("LeagueSilver", self.LeagueSilver), v("LeagueCopper", self.LeagueCopper);
    }
};

// Null or none for a rank outside all ranges. Of several that hold it the first counts.
struct RankRewardCfgData : OneTable<RankRewardCfgItem> {
    static const std::vector<ResAmount>* GetRankReward(const std::vector<RankRewardItem>& items, std::int32_t rank);
    // As a text: "gold:100,food:5".
    static std::optional<std::string> GetAttachment(const std::vector<RankRewardItem>& items, std::int32_t rank);
};

struct PlayerRankRwdItem : RankRwdRow<PlayerRankRwdItem> {
    std::int32_t BattleId{};
    std::int32_t MinRank{};
    std::int32_t MaxRank{};
    std::vector<ResAmount> Rewards;
    std::int32_t Stage{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("minRank", self.MinRank), v("maxRank", self.MaxRank), v("rewards", self.Rewards);
        v("stage", self.Stage);
    }
};

// Here and below: the first row whose range holds the rank, or null. The whole table searches the rows of all battles.
struct PlayerRankRwdCfgData : BattleTable<PlayerRankRwdItem, &PlayerRankRwdItem::MinRank> {
    PlayerRankRwdItem* GetRwdItem(std::int32_t rank) const;
};

struct LeaguePlayerRankRwdItem : RankRwdRow<LeaguePlayerRankRwdItem> {
    std::int32_t BattleId{};
    std::int32_t Step{};  // 1 for the qualifying, 2 for the groups, 3 for what follows
    std::int32_t MinRank{};
    std::int32_t MaxRank{};
    std::vector<ResAmount> Rewards;
    std::int32_t Stage{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("step", self.Step), v("minRank", self.MinRank), v("maxRank", self.MaxRank);
        v("rewards", self.Rewards), v("stage", self.Stage);
    }
};

struct LeaguePlayerRankRwdCfgData
    : BattleTable<LeaguePlayerRankRwdItem, &LeaguePlayerRankRwdItem::Step, &LeaguePlayerRankRwdItem::MinRank> {
    LeaguePlayerRankRwdItem* GetRwdItem(LegionLeagueBattleStage stage, std::int32_t rank) const;
    LeaguePlayerRankRwdItem* GetRwdItem(std::int32_t stage, std::int32_t rank) const {
        return GetRwdItem(static_cast<LegionLeagueBattleStage>(stage), rank);
    }
    LeaguePlayerRankRwdItem* GetRwdItemByStep(std::int32_t step, std::int32_t rank) const;
};

struct SquadRankRwdItem : RankRwdRow<SquadRankRwdItem> {
    std::int32_t BattleId{};
    std::int32_t MinRank{};
    std::int32_t MaxRank{};
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("minRank", self.MinRank), v("maxRank", self.MaxRank), v("rewards", self.Rewards);
    }

    // With what a stage of the legion league gives in addition.
    using RankRwdRow::GetRewards;
    std::vector<ResAmount> GetRewards(LegionLeagueBattleStage stage) const;
    std::vector<ResAmount> GetRewards(std::int32_t stage) const {
        return GetRewards(static_cast<LegionLeagueBattleStage>(stage));
    }
    std::optional<ResAmount> AppendRewards(LegionLeagueBattleStage stage) const;
};

struct SquadRankRwdCfgData : BattleTable<SquadRankRwdItem, &SquadRankRwdItem::MinRank> {
    SquadRankRwdItem* GetRwdItem(std::int32_t rank) const;
};

}  // namespace Dorrik
