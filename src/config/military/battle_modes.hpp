// The battles that can be played, each with its map, limits and prices.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/value_records.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/GameMode.hpp"
#include "enums/TerrainName.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct BattleCfg : Row<BattleCfg> {
    static constexpr std::int32_t NewbieBattleCfgId = 1;
    static constexpr std::int32_t RegularNormalBattleCfgId = 2;
    static constexpr std::int32_t RegularEliteBattleCfgId = 3;
    static constexpr std::int32_t LadderBattleCfgId = 4;
    static constexpr std::int32_t LegionLeagueBattleCfgId = 5;

    std::int32_t Id{};
    ::Dorrik::TerrainName TerrainName{};
    platform::Vec2 Size;
    platform::Vec2 PerfectSize;
    ::Dorrik::GameMode GameMode{};
    std::int32_t MatchWaitTime{};
    std::int32_t MaxPlayer{};  // AI players count too
    std::int32_t BattleTime{};
    std::int32_t MaxRegularPoint{};  // the highest regular score that may join; 0 for any
    std::int32_t ExileDuration{};
    std::int32_t SurrenderLimit{};
    std::int32_t ReviveTime{};
    std::int32_t VoteTime{};
    std::int32_t JoinMode{};
    std::int32_t TeamLimit{};
    std::int32_t AlliedLimitCnt{};
    std::int32_t NeutralLimitCnt{};  // above 0 where relations can become neutral
    bool JoinAI{};
    std::vector<std::int32_t> AiCountry;  // BattleCountry values to draw from
    std::int32_t BirthGroupCapacity{};
    std::int32_t BirthGroupRealPlayerCount{};
    std::int32_t BirthGroupAiPlayerCount{};
    std::vector<std::int32_t> AiPlayerLevel;        // levels to draw from
    std::vector<std::int32_t> AiPlayerLevelWeight;  // of each of them
    std::string OpenPeriod;
    std::vector<std::int32_t> ForbidTroop;
    std::int32_t InitRepute{};
    std::int32_t EraLimit{};
    std::int32_t CityLevelLimit{};  // holds for headquarters too
    std::vector<ResAmount> InitRes;
    std::vector<TroopAmount> InitTroop;
    float TroopInjureRate{};
    float InjureTroopDestroyRate{};
    std::vector<std::int32_t> FreeMarketResBaseAmt;
    std::vector<ResAmount> BuilderPrice;        // of each further builder
    std::vector<std::int32_t> BuilderDuration;  // likewise
    std::vector<std::int32_t> ProtectionCards;
    std::int32_t VoteAvailableHqLevel{};
    std::string ShowReward;
    std::int32_t CityBuildScoreScale{};
    std::int32_t AreaScoreScale{};
    std::int32_t MilitaryExploitScoreScale{};
    std::int32_t FieldAreaScoreScale{};
    std::int32_t KillAiPlayerScoreScale{};
    std::int32_t CombatRateSMinScore{};  // the score from which a battle is rated S, and so on
    std::int32_t CombatRateAMinScore{};
    std::int32_t CombatRateBMinScore{};
    std::int32_t CombatRateCMinScore{};
    std::int32_t CombatRateDMinScore{};
    std::int32_t SquadInviteExpireTimeLimit{};
    std::int32_t BattlefieldBubbleClearTime{};

    // An ArgumentOutOfRangeError for a terrain that is none.
    std::string WorldName() const;
    bool CanChangeDiplomacy2Neutral() const { return NeutralLimitCnt > 0; }
    // The lowest regular score that may join, as the installed unlocks of functions have it.
    std::int32_t MinRegularPoint() const;
    // Tells both bounds in any case. They are inside, and a highest score of 0 means any.
    bool MeetsJoiningCondition(std::int32_t regularScore, std::int32_t& minScore, std::int32_t& maxScore) const;
    // Counted from 0; null beyond the last.
    const ResAmount* GetExtBuilderPrice(std::int32_t index) const;

    // Drawn by weight; 1 where there is nothing to draw from.
    std::int32_t GetRandomAiPlayerLevel() const;
    BattleCountry GetRandomCountryForAi() const;

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("terrainName", self.TerrainName), v("size", self.Size), v("perfectSize", self.PerfectSize);
        v("gameMode", self.GameMode), v("matchWaitTime", self.MatchWaitTime), v("maxPlayer", self.MaxPlayer);
        v("battleTime", self.BattleTime), v("maxRegularPoint", self.MaxRegularPoint), v("exileDuration", self.ExileDuration);
        v("surrenderLimit", self.SurrenderLimit), v("reviveTime", self.ReviveTime), v("voteTime", self.VoteTime);
        v("joinMode", self.JoinMode), v("teamLimit", self.TeamLimit), v("alliedLimitCnt", self.AlliedLimitCnt);
        v("neutralLimitCnt", self.NeutralLimitCnt), v("joinAI", self.JoinAI), v("aiCountry", self.AiCountry);
        v("birthGroupCapacity", self.BirthGroupCapacity), v("birthGroupRealPlayerCount", self.BirthGroupRealPlayerCount);
        v("birthGroupAiPlayerCount", self.BirthGroupAiPlayerCount), v("aiPlayerLevel", self.AiPlayerLevel);
        v("aiPlayerLevelWeight", self.AiPlayerLevelWeight), v("openPeriod", self.OpenPeriod), v("forbidTroop", self.ForbidTroop);
        v("initRepute", self.InitRepute), v("eraLimit", self.EraLimit), v("cityLevelLimit", self.CityLevelLimit);
        v("initRes", self.InitRes), v("initTroop", self.InitTroop), v("troopInjureRate", self.TroopInjureRate);
        v("injureTroopDestroyRate", self.InjureTroopDestroyRate), v("freeMarketResBaseAmt", self.FreeMarketResBaseAmt);
        v("builderPrice", self.BuilderPrice), v("builderDuration", self.BuilderDuration);
        v("protectionCards", self.ProtectionCards), v("voteAvailableHqLevel", self.VoteAvailableHqLevel);
        v("showReward", self.ShowReward), v("cityBuildScoreScale", self.CityBuildScoreScale);
        v("areaScoreScale", self.AreaScoreScale), v("militaryExploitScoreScale", self.MilitaryExploitScoreScale);
        v("fieldAreaScoreScale", self.FieldAreaScoreScale), v("killAiPlayerScoreScale", self.KillAiPlayerScoreScale);
        v("combatRateSMinScore", self.CombatRateSMinScore), v("combatRateAMinScore", self.CombatRateAMinScore);
        v("combatRateBMinScore", self.CombatRateBMinScore), v("combatRateCMinScore", self.CombatRateCMinScore);
        v("combatRateDMinScore", self.CombatRateDMinScore), v("squadInviteExpireTimeLimit", self.SquadInviteExpireTimeLimit);
        v("battlefieldBubbleClearTime", self.BattlefieldBubbleClearTime);
    }
};

struct BattleCfgData : MapTable<BattleCfg> {
    // The newbie battle for an unknown id.
    BattleCfg& GetBattleCfg(std::int32_t id) const;
    // The first of this kind; null where there is none.
    BattleCfg* GetBattleCfg(GameMode gameMode, TerrainName terrainName) const;
    BattleCfg& LadderBattleCfg() const { return GetBattleCfg(BattleCfg::LadderBattleCfgId); }
    std::vector<BattleCfg*> GetBattleList(GameMode gameMode) const;
};

struct BattleChapterCfgItem : Row<BattleChapterCfgItem> {
    std::int32_t Id{};  // the battle
    std::vector<std::int32_t> ChapterList;

    // Chapters count from 1; 0 for one that the battle doesn't have.
    std::int32_t GetChapterId(std::int32_t chapter) const;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("chapterList", self.ChapterList); }
};

struct BattleChapterCfgData : MapTable<BattleChapterCfgItem> {
    // 0 for an unknown battle too.
    std::int32_t GetChapterId(std::int32_t battleId, std::int32_t chapter) const;
};

}  // namespace Dorrik
