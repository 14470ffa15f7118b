/*
 * Answers questions about a battle and its players from the latest update. Combine takes over an
 * update and calls OnDeserialized, which recounts the players and notes the time. Player counts,
 * free slots and the time left depend on that step, so it must run after each change of the data.
 * Limits and levels come from the configuration of the battle's mode.
 */
#include "records/battlefields.hpp"

#include <algorithm>
#include <atomic>

#include "config/core/cfg_provider.hpp"
#include "config/military/battle_grades.hpp"
#include "config/military/battle_modes.hpp"
#include "core/time/time_manager.hpp"

namespace Dorrik {

namespace {

platform::ZonedDateTime OnDeviceClock(std::int64_t seconds) {
    using namespace std::chrono;
    // Seconds outside the years -9998 to 9999 move to the nearest end. The end itself is excluded,
    // hence the - 1.
    constexpr sys_seconds first = sys_days(year(-9998) / January / 1), end = sys_days(year(10000) / January / 1);
    seconds = std::clamp<std::int64_t>(seconds, first.time_since_epoch().count(), end.time_since_epoch().count() - 1);
    return {platform::FromUnixSeconds(seconds), TimeManager::SystemTimeZone()};
}

}  // namespace

bool PlayerBattleBriefInfo::IsAvailableStatus() const {
    return !PlayerBattleStatusExtensions::HasFlagFast(PlayerBattleStatus, ::Dorrik::PlayerBattleStatus::Surrender);
}

platform::ZonedDateTime BattleInfo::StartDateTime() const { return OnDeviceClock(StartTime); }
platform::ZonedDateTime BattleInfo::LastRunDateTime() const { return OnDeviceClock(LastRunTime); }

std::optional<std::string> BattleInfo::Server() const {
    // An address needs both parts, so an empty host or port 0 counts as none.
    if (!Host || Host->empty() || Port == 0) return std::nullopt;
    return *Host + ":" + std::to_string(Port);
}

float BattleInfo::DisplayLeftTime() const {
    // LeftTime is a snapshot. With 100 left at the update, 70 remain after 30, and after 130 the
    // result stays at 0.
    const auto elapsed = static_cast<std::int32_t>(TimeManager::ServerTimestampL() - _lastDataUpdateTime);
    return std::max(LeftTime - static_cast<float>(elapsed), 0.0f);
}

::Dorrik::BattleCfg& BattleInfo::BattleCfg() const { return CfgProvider::Installed().BattleCfgData->GetBattleCfg(BattleCfgId); }

std::int32_t BattleInfo::MaxPlayerNum() const { return BattleCfg().MaxPlayer; }

std::int32_t BattleInfo::MaxRealPlayerCount() const {
    const ::Dorrik::BattleCfg& mode = BattleCfg();
    // A mode without groups has no separate quota for real players. This also keeps the division
    // below from dividing by 0.
    if (mode.BirthGroupCapacity < 1) return mode.MaxPlayer;
    // Each full group gives its quota, and a partial one at most its size. For 50 players in
    // groups of 8 with 3 real ones, 6 groups give 18 and the remaining 2 places give 2, so 20.
    const std::int32_t groups = mode.MaxPlayer / mode.BirthGroupCapacity, rest = mode.MaxPlayer % mode.BirthGroupCapacity;
    return groups * mode.BirthGroupRealPlayerCount + (rest > 0 ? std::min(rest, mode.BirthGroupRealPlayerCount) : 0);
}

bool BattleInfo::IsFull() const { return RealPlayerCount + AIPlayerCount >= MaxPlayerNum(); }

std::int32_t BattleInfo::AvailableSlots() const {
    // The larger count applies, so temporary additions use up slots at once, while a lowered
    // temporary count can't free slots below the last known number.
    return MaxRealPlayerCount() - std::max(RealPlayerCount, std::atomic_ref(_tempRealPlayerCount).load());
}

// Holds until OnDeserialized sets the count anew from the player list.
void BattleInfo::TempAddRealPlayerCount(std::int32_t count) { std::atomic_ref(_tempRealPlayerCount) += count; }

bool BattleInfo::ContainPlayer(const std::vector<std::int64_t>& playerIds) const {
    return !Finished() && std::ranges::any_of(Players(), [&](const PlayerBattleBriefInfo& player) {
        return player.IsAvailableStatus() && std::ranges::find(playerIds, player.PlayerId) != playerIds.end();
    });
}

std::int32_t BattleInfo::GetPlayerBattleLevel(std::int64_t playerId) const {
    return NeedRow(CfgProvider::GetBattleGradeCfgData(BattleCfgId)).GetLevel(Player(playerId).Exp);
}

::Dorrik::BattleCountry BattleInfo::GetBattleCountry(std::int64_t playerId) const { return Player(playerId).BattleCountry; }

void BattleInfo::Combine(const BattleUpdateInfo& update) {
    // Checked before the copy, so a refused update leaves this battle unchanged.
    if (!Equals(update)) throw platform::ArgumentError("Cannot combine BattleUpdateInfo with different BattleId");
    // Replaces only the base part. What BattleInfo adds to it is then refreshed by OnDeserialized.
    static_cast<BattleUpdateInfo&>(*this) = update;
    OnDeserialized();
}

void BattleInfo::OnDeserialized() {
    RealPlayerCount = AIPlayerCount = SpectatorCount = 0;
    for (const PlayerBattleBriefInfo& player : Players()) {
        // The tag decides first: a real person without the BattlePlayer tag is a spectator.
        if (player.Tag != PlayerBattleTag::BattlePlayer) ++SpectatorCount;
        else if (player.IsRealPlayer) ++RealPlayerCount;
        else ++AIPlayerCount;
    }
    std::atomic_ref(_tempRealPlayerCount).store(RealPlayerCount);
    _lastDataUpdateTime = TimeManager::ServerTimestampL();
}

const std::vector<PlayerBattleBriefInfo>& BattleInfo::Players() const {
    // Static, so the returned reference stays valid after the call.
    static const std::vector<PlayerBattleBriefInfo> none;
    return PlayerInfos ? *PlayerInfos : none;
}

const PlayerBattleBriefInfo& BattleInfo::Player(std::int64_t playerId) const {
    const auto found = std::ranges::find(Players(), playerId, &PlayerBattleBriefInfo::PlayerId);
    if (found == Players().end()) throw platform::KeyNotFoundError("No player " + std::to_string(playerId) + " in the battle.");
    return *found;
}

}  // namespace Dorrik
