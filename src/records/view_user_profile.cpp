/*
 * Computes what a profile doesn't simply store: its tag, a country's combat power, statistics made
 * on demand and whether it has aged.
 */
#include "records/view_user_profile.hpp"

#include "core/time/time_manager.hpp"
#include "records/player_ids.hpp"

namespace Dorrik {

std::string ViewUserProfile::PlayerTag() const { return TagUtils::Encode(_playerId); }

std::int32_t ViewUserProfile::GetDisplayCombatPower(BattleCountry battleCountry) const {
    if (!_combatPower) return 0;
    const auto found = _combatPower->find(battleCountry);
    return found == _combatPower->end() ? 0 : found->second;
}

std::shared_ptr<::Dorrik::BattleStats>& ViewUserProfile::StatsOrEmpty() const {
    if (!_battleStats) _battleStats = std::make_shared<::Dorrik::BattleStats>();
    return _battleStats;
}

void ViewUserProfile::UpdateNow() { _updateAt = TimeManager::ServerTimestampL(); }

bool ViewUserProfile::IsDirty() {
    // Stamped at 1000, it is still fresh at 1030 and dirty from 1031. The flag is stored, so a
    // later UpdateNow doesn't clear it.
    if (_updateAt != 0 && TimeManager::ServerTimestampL() - _updateAt >= 31) _isDirty = true;
    return _isDirty;
}

}  // namespace Dorrik
