/*
 * Derives totals, flags and lookups from a battle's results, and throws where marks or a list
 * entry are needed but absent.
 */
#include "records/battle_results.hpp"

#include "platform/basics/text.hpp"

namespace Dorrik {

std::int32_t PlayerBattleResult::TotalScore() const { return platform::SaturatedInt32(BattleScore) + TerritoryScore; }

bool PlayerBattleResult::IsStSurrender() const {
    return PlayerBattleStatusExtensions::HasFlagFast(BattleStatus, PlayerBattleStatus::Surrender);
}

const ::Dorrik::PlayerMarkData& PlayerBattleResult::Marks() const {
    if (!PlayerMarkData) throw platform::NullReferenceError("Player " + std::to_string(PlayerId) + " has no marks.");
    return *PlayerMarkData;
}

// The first match is returned as a shared pointer to the listed result. An absent entry ahead of
// it throws, one behind it goes unnoticed.
std::shared_ptr<PlayerBattleResult> BattleResultPackMsg::GetPlayerResult(std::int64_t playerId) const {
    if (!PlayerList) return nullptr;
    for (const auto& result : *PlayerList) {
        if (!result) throw platform::NullReferenceError("The list of players has an absent entry.");
        if (result->PlayerId == playerId) return result;
    }
    return nullptr;
}

}  // namespace Dorrik
