// A running battle as the game servers describe it: who takes part, how full it is, and how long it still lasts.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "enums/BattleCountry.hpp"
#include "enums/BattlefieldStage.hpp"
#include "enums/LegionLeagueBattleStage.hpp"
#include "enums/LegionLeagueType.hpp"
#include "enums/PlayerBattleStatus.hpp"
#include "enums/PlayerBattleTag.hpp"
#include "platform/basics/members.hpp"
#include "platform/device/time_zones.hpp"

namespace Dorrik {

struct BattleCfg;

struct PlayerBattleBriefInfo {
    std::int64_t PlayerId{};
    ::Dorrik::PlayerBattleStatus PlayerBattleStatus{};
    ::Dorrik::BattleCountry BattleCountry{};
    bool IsRealPlayer{};
    std::int32_t Exp{};
    bool IsMaster{};
    std::int64_t JoinedLegionId{};
    PlayerBattleTag Tag{};

    // Everyone who has not surrendered.
    bool IsAvailableStatus() const;

    static constexpr bool IsValueStructure = true;
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("PlayerBattleStatus", self.PlayerBattleStatus), v("BattleCountry", self.BattleCountry);
        v("IsRealPlayer", self.IsRealPlayer), v("Exp", self.Exp), v("IsMaster", self.IsMaster);
        v("JoinedLegionId", self.JoinedLegionId), v("Tag", self.Tag);
    }
};

// With this a player or spectator is put into a battle.
struct JoinBattlePlayerInfo {
    std::int64_t PlayerId{};
    ::Dorrik::BattleCountry BattleCountry{};
    std::int64_t LegionId{};
    bool IsMaster{};
    PlayerBattleTag Tag{};
    float MatchCombatPower{};

    JoinBattlePlayerInfo() = default;
    JoinBattlePlayerInfo(std::int64_t playerId, std::int64_t legionId, ::Dorrik::BattleCountry country, PlayerBattleTag tag)
        : PlayerId(playerId), BattleCountry(country), LegionId(legionId), Tag(tag) {}
    JoinBattlePlayerInfo(std::int64_t playerId, ::Dorrik::BattleCountry country, PlayerBattleTag tag)
        : JoinBattlePlayerInfo(playerId, 0, country, tag) {}
    JoinBattlePlayerInfo(std::int64_t playerId, ::Dorrik::BattleCountry country, bool isSpectator)
        : JoinBattlePlayerInfo(playerId, country,
                               isSpectator ? PlayerBattleTag::NormalSpectator : PlayerBattleTag::BattlePlayer) {}
    JoinBattlePlayerInfo(std::int64_t playerId, ::Dorrik::BattleCountry country, float matchCombatPower, bool isSpectator)
        : JoinBattlePlayerInfo(playerId, country, isSpectator) {
        MatchCombatPower = matchCombatPower;
    }

    static constexpr bool IsValueStructure = true;
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("BattleCountry", self.BattleCountry), v("LegionId", self.LegionId);
        v("IsMaster", self.IsMaster), v("Tag", self.Tag), v("MatchCombatPower", self.MatchCombatPower);
    }
};

static_assert(sizeof(PlayerBattleBriefInfo) == 48 && sizeof(JoinBattlePlayerInfo) == 32);

// What changes while a battle runs. Two are equal when they tell of the same battle.
struct BattleUpdateInfo {
    std::optional<std::string> BattleId;
    std::int64_t StartTime{};  // in seconds
    std::shared_ptr<std::vector<PlayerBattleBriefInfo>> PlayerInfos = std::make_shared<std::vector<PlayerBattleBriefInfo>>();
    std::int32_t SquadCount{};
    std::int32_t RPCMessageQueueCount{};  // that wait on the server
    std::int64_t PrivateMemory{};         // of the server's process
    std::int64_t WorkSetSize{};
    float RunningTime{};
    float LeftTime{};  // in seconds, when this was sent
    ::Dorrik::BattlefieldStage BattlefieldStage{};
    bool MatchEnd{};
    float MatchCombatPower{};

    bool Equals(const BattleUpdateInfo& other) const { return BattleId == other.BattleId; }

    static void Members(auto& self, auto&& v) {
        v("BattleId", self.BattleId), v("StartTime", self.StartTime), v("PlayerInfos", self.PlayerInfos);
        v("SquadCount", self.SquadCount), v("RPCMessageQueueCount", self.RPCMessageQueueCount);
        v("PrivateMemory", self.PrivateMemory, platform::JsonIgnored{}),
            v("WorkSetSize", self.WorkSetSize, platform::JsonIgnored{});
        v("RunningTime", self.RunningTime), v("LeftTime", self.LeftTime), v("BattlefieldStage", self.BattlefieldStage);
        v("MatchEnd", self.MatchEnd), v("MatchCombatPower", self.MatchCombatPower);
    }
};

// All about a battle. Rules that need its mode read the installed table set.
struct BattleInfo : BattleUpdateInfo {
    std::int32_t BattleCfgId{};
    std::optional<std::string> GitSha;  // of the server's build
    std::optional<std::string> CmdLineArgs;
    std::optional<std::vector<std::string>> GroupIds;
    std::int32_t LegionLeagueBattleId{};
    ::Dorrik::LegionLeagueBattleStage LegionLeagueBattleStage{};
    ::Dorrik::LegionLeagueType LegionLeagueType{};
    std::optional<std::string> Host;
    std::int32_t Port{};
    std::int64_t LastRunTime{};  // in seconds
    std::int32_t SlaveServerId{};
    std::int32_t ProcessId{};
    bool Online{};
    std::optional<std::string> ClientId;

    // Counted anew with every record and update.
    std::int32_t RealPlayerCount{};
    std::int32_t AIPlayerCount{};
    std::int32_t SpectatorCount{};

    // On the device's clock. A time beyond the calendar is its first or last moment.
    platform::ZonedDateTime StartDateTime() const;
    platform::ZonedDateTime LastRunDateTime() const;

    bool Available() const { return BattlefieldStage == ::Dorrik::BattlefieldStage::Running; }
    bool Finished() const { return BattlefieldStage == ::Dorrik::BattlefieldStage::Closed; }
    // "host:port", or none while one of them is missing.
    std::optional<std::string> Server() const;
    float DisplayLeftTime() const;  // in seconds, now

    ::Dorrik::BattleCfg& BattleCfg() const;
    std::int32_t MaxPlayerNum() const;
    std::int32_t MaxRealPlayerCount() const;
    bool IsFull() const;  // AI players count, spectators don't
    // Of real players. Below 0 when there are too many.
    std::int32_t AvailableSlots() const;
    // Counts players that were sent to the battle until the next update tells who has arrived. Any thread may call it.
    void TempAddRealPlayerCount(std::int32_t count);

    // Whether one of them is in this battle, which is not over, and has not surrendered.
    bool ContainPlayer(std::int64_t playerId) const { return ContainPlayer(std::vector{playerId}); }
    bool ContainPlayer(const std::vector<std::int64_t>& playerIds) const;
    // A KeyNotFoundError for those who take no part, and for a battle without grades.
    std::int32_t GetPlayerBattleLevel(std::int64_t playerId) const;
    ::Dorrik::BattleCountry GetBattleCountry(std::int64_t playerId) const;

    // Takes over an update of this battle; one of another battle is an ArgumentError. Both share the list of players afterwards.
    void Combine(const BattleUpdateInfo& update);
    void OnDeserialized();

    static void Members(auto& self, auto&& v) {
        using platform::JsonIgnored;
        BattleUpdateInfo::Members(self, v);
        v("BattleCfgId", self.BattleCfgId), v("GitSha", self.GitSha), v("CmdLineArgs", self.CmdLineArgs);
        v("GroupIds", self.GroupIds), v("LegionLeagueBattleId", self.LegionLeagueBattleId);
        v("LegionLeagueBattleStage", self.LegionLeagueBattleStage), v("LegionLeagueType", self.LegionLeagueType);
        v("Host", self.Host, JsonIgnored{}), v("Port", self.Port, JsonIgnored{}), v("LastRunTime", self.LastRunTime);
        v("SlaveServerId", self.SlaveServerId), v("ProcessId", self.ProcessId, JsonIgnored{});
        v("Online", self.Online, JsonIgnored{}), v("ClientId", self.ClientId, JsonIgnored{});
        v("Finished", self.Finished(), platform::NotInRecords{}, JsonIgnored{});
        v("Server", self.Server(), platform::NotInRecords{}, JsonIgnored{});
    }

private:
    const std::vector<PlayerBattleBriefInfo>& Players() const;
    const PlayerBattleBriefInfo& Player(std::int64_t playerId) const;

    // Only ever reached through std::atomic_ref: with a std::atomic the record could not be copied.
    mutable std::int32_t _tempRealPlayerCount = 0;
    std::int64_t _lastDataUpdateTime = 0;
};

}  // namespace Dorrik
