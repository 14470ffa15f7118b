/*
 * Reads arbitrary bytes as one of four records, calls that record's methods, then writes, reads
 * and writes it again. Check picks the RunRules overload by the record's type, so a new record
 * needs an overload and a case in the switch. Only the first read may throw; an exception from the
 * rules or the second read fails the run.
 */
#include <cstdlib>
#include <string>

#include "platform/data/records.hpp"
#include "records/battle_loadout.hpp"
#include "records/battlefields.hpp"
#include "records/cached_briefs.hpp"
#include "records/view_user_profile.hpp"

using namespace Dorrik;

namespace {

// The rules of each record that need no tables.

void RunRules(const BattleInfo& battle) {
    // Looks for the last player, so a filled list is searched for an id that it has. Without
    // players the id is 0.
    const std::int64_t playerId = battle.PlayerInfos && !battle.PlayerInfos->empty() ? battle.PlayerInfos->back().PlayerId : 0;
    battle.ContainPlayer(playerId);
    battle.Server();
    battle.DisplayLeftTime();
}

void RunRules(CachedLegionInfo& legion) {
    CachedLegionInfo kept;
    kept.Update(legion);
    legion.Dirty();
}

void RunRules(ViewUserProfile& profile) {
    profile.PlayerTag();
    profile.IsDirty();
    profile.GetDisplayCombatPower(BattleCountry::DG);
    const BattleStats& stats = *profile.BattleStats();
    for (const auto& data : {stats.GetRegularStatsData(), stats.GetLadderStatsData(), stats.GetAllStatsData()}) {
        data->AveKill();
        data->GetMostUsedCountry();
    }
    if (!profile.HonorTask()) return;
    for (const auto& medal : profile.HonorTask()->GetShowedMedalWall())
        if (!profile.HonorTask()->ExistMedal(medal->Id)) std::abort();
    profile.HonorTask()->GetOrCreateMedalInfo(1);
}

void RunRules(BattlePlayerInfo& player) {
    player.UnlockedArmsJson();
    player.OfficerInfosJson();
    if (!player.OfficerInfos) return;
    // The list can have null entries, which are passed over.
    for (const auto& officer : *player.OfficerInfos)
        if (officer) officer->HasSkill(), officer->AnySKillUpgrade(), officer->ResId();
}

// Whatever a server sent can be worked with, and written and read again.
template <class T>
void Check(const std::string& bytes) {
    T record;
    try {
        platform::Deserialize(bytes, record);
    } catch (const platform::Exception&) { return; }
    // The rules run before the first writing, so whatever they change in the record is part of the
    // comparison.
    RunRules(record);
    const std::string written = platform::Serialize(record);
    if (platform::Serialize(platform::Deserialize<T>(written)) != written) std::abort();
}

}  // namespace

// The first byte chooses the record.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    if (size == 0) return 0;
    const std::string bytes(data + 1, size - 1);
    // Two bits give 0 to 3, so no byte is without a record: 7 & 3 is 3, BattleInfo.
    switch (data[0] & 3) {
        case 0: Check<CachedLegionInfo>(bytes); break;
        case 1: Check<ViewUserProfile>(bytes); break;
        case 2: Check<BattlePlayerInfo>(bytes); break;
        case 3: Check<BattleInfo>(bytes); break;
    }
    return 0;
}
