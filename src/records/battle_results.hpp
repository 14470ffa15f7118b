// What the game servers send when a battle has ended.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/BattleFinishCause.hpp"
#include "enums/LegionLeagueBattleStage.hpp"
#include "enums/LegionLeagueType.hpp"
#include "enums/PlayerBattleStatus.hpp"
#include "enums/SquadTitle.hpp"
#include "records/battle_scores.hpp"

namespace Dorrik {

// One player's outcome. Most values are plain fields, while the total, the surrender flag and the
// detailed scores are worked out or fetched on each call, so they follow later changes to the
// fields.
struct PlayerBattleResult {
    std::int64_t PlayerId{};
    std::int64_t JoinedLegionId{};
    ::Dorrik::SquadTitle SquadTitle{};
    std::int32_t ActorNr{};
    std::int32_t Avatar{};
    std::optional<std::string> Alias;
    std::int32_t Exp{};
    std::optional<std::string> LegionName;
    // Holds flags that can be combined, so test it with HasFlagFast as IsStSurrender does, not by
    // equality.
    PlayerBattleStatus BattleStatus{};
    std::int32_t PlayerRank{};
    // A float, unlike TerritoryScore. TotalScore turns it into an integer before adding the two.
    float BattleScore{};
    std::int32_t TerritoryScore{};
    std::int32_t SquadId{};
    std::int32_t SquadRank{};
    std::int32_t SquadScore{};
    BattleCountry Country{};
    std::int32_t CityCnt{};
    std::int32_t FamousCityCnt{};
    std::int32_t ManorCnt{};
    std::int32_t TrainTroopCnt{};
    std::int32_t KillTroopCnt{};
    std::int32_t LoseTroopCnt{};
    std::int32_t FavorTroop{};
    // Null if the player has no marks, so check it before calling the score getters below. The
    // type is written with its namespace because the field bears the same name.
    std::shared_ptr<::Dorrik::PlayerMarkData> PlayerMarkData;
    std::int32_t FacilityCnt{};
    std::int32_t UseStrategyCnt{};
    std::int32_t BuildAndUpgradeCnt{};
    std::int32_t AlliedSquadRank{};
    bool Win{};
    bool IsChampion{};
    // Absent and empty are distinct states for each of the three reward lists, so test for
    // presence before looping over one.
    std::optional<std::vector<ResAmount>> Rewards;
    std::optional<std::vector<ResAmount>> PlayerRankRewards;
    std::optional<std::vector<ResAmount>> SquadRankRewards;

    // The whole points of the battle score, and the territory score.
    std::int32_t TotalScore() const;
    // Reads the Surrender flag from BattleStatus on every call and keeps no copy.
    bool IsStSurrender() const;
    // Follows IsStSurrender by definition, so a change to that rule changes this answer too.
    bool IsLockedSettlement() const { return IsStSurrender(); }

    // As in the marks. A NullReferenceError for a player who has none.
    float FieldAreaScore() const { return Marks().FieldAreaScore; }
    float AreaScore() const { return Marks().AreaScore; }
    float CityBuildScore() const { return Marks().CityBuildScore; }
    float KillAiPlayerScore() const { return Marks().KillAiPlayerScore; }
    float MilitaryExploitScore() const { return Marks().MilitaryExploitScore; }
    float BattleCombatRateScore() const { return Marks().BattleCombatRateScore; }
    // The rate stored in the marks. It is not counted anew from the scores, which is what
    // PlayerMarkData::GetBattleCombatRate does.
    std::int32_t BattleCombatRate() const { return Marks().BattleCombatRate; }

    // Code that walks the members sees just what is listed here, so a new field needs an entry of
    // its own.
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("JoinedLegionId", self.JoinedLegionId), v("SquadTitle", self.SquadTitle);
        v("ActorNr", self.ActorNr), v("Avatar", self.Avatar), v("Alias", self.Alias), v("Exp", self.Exp);
        v("LegionName", self.LegionName), v("BattleStatus", self.BattleStatus), v("PlayerRank", self.PlayerRank);
        v("BattleScore", self.BattleScore), v("TerritoryScore", self.TerritoryScore), v("SquadId", self.SquadId);
        v("SquadRank", self.SquadRank), v("SquadScore", self.SquadScore), v("Country", self.Country), v("CityCnt", self.CityCnt);
        v("FamousCityCnt", self.FamousCityCnt), v("ManorCnt", self.ManorCnt), v("TrainTroopCnt", self.TrainTroopCnt);
        v("KillTroopCnt", self.KillTroopCnt), v("LoseTroopCnt", self.LoseTroopCnt), v("FavorTroop", self.FavorTroop);
        v("PlayerMarkData", self.PlayerMarkData), v("FacilityCnt", self.FacilityCnt), v("UseStrategyCnt", self.UseStrategyCnt);
        v("BuildAndUpgradeCnt", self.BuildAndUpgradeCnt), v("AlliedSquadRank", self.AlliedSquadRank), v("Win", self.Win);
        v("IsChampion", self.IsChampion), v("Rewards", self.Rewards), v("PlayerRankRewards", self.PlayerRankRewards);
        // The surrender entry is a computed value passed as a temporary. Whatever a visitor does
        // with it, BattleStatus stays as it was.
        v("SquadRankRewards", self.SquadRankRewards), v("IsStSurrender", self.IsStSurrender());
    }

private:
    // The one path from the getters to the marks, which keeps the null check in a single place.
    // The reference points into the shared object and lasts only as long as that object has an
    // owner.
    const ::Dorrik::PlayerMarkData& Marks() const;
};

// One squad's outcome. Unlike a player's result, BattleScore is an integer here and TotalScore is
// a field of its own, so nothing in this type keeps it equal to the sum of the other two scores.
struct SquadBattleResult {
    std::int32_t SquadId{};
    std::optional<std::string> SquadName;
    std::int32_t SquadAvatar{};
    std::int32_t MemberCount{};
    std::int32_t LimitCount{};
    std::int32_t SquadRank{};
    std::int32_t FamousCityCnt{};
    std::int32_t TotalCityCnt{};
    std::int32_t BattleScore{};
    std::int32_t TerritoryScore{};
    std::int32_t TotalScore{};
    static void Members(auto& self, auto&& v) {
        v("SquadId", self.SquadId), v("SquadName", self.SquadName), v("SquadAvatar", self.SquadAvatar);
        v("MemberCount", self.MemberCount), v("LimitCount", self.LimitCount), v("SquadRank", self.SquadRank);
        v("FamousCityCnt", self.FamousCityCnt), v("TotalCityCnt", self.TotalCityCnt), v("BattleScore", self.BattleScore);
        v("TerritoryScore", self.TerritoryScore), v("TotalScore", self.TotalScore);
    }
};

// The outcome of a whole battle. Both lists hold shared pointers, so a change made to a result
// from GetPlayerResult shows in PlayerList as well.
struct BattleResultPackMsg {
    // Absent until filled. GetPlayerResult treats an absent list as having no such player, but a
    // null entry as an error.
    std::optional<std::vector<std::shared_ptr<PlayerBattleResult>>> PlayerList;
    // No method here checks these entries, so whoever loops over them must allow for an absent
    // list and for null pointers.
    std::optional<std::vector<std::shared_ptr<SquadBattleResult>>> SquadList;
    std::int32_t FirstSquad{};
    std::optional<std::string> FirstSquadName;
    std::int32_t FirstSquadAvatar{};
    BattleFinishCause Cause{};
    std::int32_t LeftFirstActorNr{};
    std::int32_t LeftFirstSquadNr{};
    std::int32_t PlayerCount{};
    std::int32_t BattleCfgId{};
    std::optional<std::string> BattleId;
    std::int64_t ChampionId{};
    float RunTime{};
    std::int64_t EndTime{};
    std::int32_t LegionLeagueBattleId{};
    ::Dorrik::LegionLeagueBattleStage LegionLeagueBattleStage{};
    ::Dorrik::LegionLeagueType LegionLeagueType{};
    // Legion ids take 64 bits, as does JoinedLegionId of a player, so don't pass them through
    // 32-bit variables.
    std::int64_t WinnerLegionId{};
    std::int64_t LoserLegionId{};
    std::int64_t WaivingLegionId{};
    // Scores and points are separate amounts, each with a value for the winner and one for the
    // loser. All four are signed.
    std::int32_t WinnerAddLegionLeagueScore{};
    std::int32_t LoserAddLegionLeagueScore{};
    std::int32_t WinnerAddLegionLeaguePoint{};
    std::int32_t LoserAddLegionLeaguePoint{};
    // These ids are text, in contrast to the numeric legion ids above.
    std::optional<std::vector<std::string>> LegionLeagueGroupIds;

    // Null where there is none.
    std::shared_ptr<PlayerBattleResult> GetPlayerResult(std::int64_t playerId) const;

    // The names are plain strings, apart from the C++ identifiers. Renaming a field alone leaves
    // its string unchanged, which keeps the name that visitors see.
    static void Members(auto& self, auto&& v) {
        v("PlayerList", self.PlayerList), v("SquadList", self.SquadList), v("FirstSquad", self.FirstSquad);
        v("FirstSquadName", self.FirstSquadName), v("FirstSquadAvatar", self.FirstSquadAvatar), v("Cause", self.Cause);
        v("LeftFirstActorNr", self.LeftFirstActorNr), v("LeftFirstSquadNr", self.LeftFirstSquadNr);
        v("PlayerCount", self.PlayerCount), v("BattleCfgId", self.BattleCfgId), v("BattleId", self.BattleId);
        v("ChampionId", self.ChampionId), v("RunTime", self.RunTime), v("EndTime", self.EndTime);
        v("LegionLeagueBattleId", self.LegionLeagueBattleId), v("LegionLeagueBattleStage", self.LegionLeagueBattleStage);
        v("LegionLeagueType", self.LegionLeagueType), v("WinnerLegionId", self.WinnerLegionId);
        v("LoserLegionId", self.LoserLegionId), v("WaivingLegionId", self.WaivingLegionId);
        v("WinnerAddLegionLeagueScore", self.WinnerAddLegionLeagueScore);
        v("LoserAddLegionLeagueScore", self.LoserAddLegionLeagueScore);
        v("WinnerAddLegionLeaguePoint", self.WinnerAddLegionLeaguePoint);
        v("LoserAddLegionLeaguePoint", self.LoserAddLegionLeaguePoint), v("LegionLeagueGroupIds", self.LegionLeagueGroupIds);
    }
};

}  // namespace Dorrik
