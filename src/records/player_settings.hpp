// A player's own choices, which travel with the loadout for a battle.
#pragma once

#include <cstdint>

#include "enums/NoticeSettingType.hpp"
#include "platform/basics/members.hpp"

namespace Dorrik {

// What the player's troops do by themselves.
struct BattleSetting {
    bool IsTroopAutoChaseClose = false;
    bool IsAutoReturn = false;
    std::int32_t AutoReturnThresholdIdx = 0;

    void Reset() { *this = {}; }
    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        v("IsTroopAutoChaseClose", self.IsTroopAutoChaseClose, JsonName{"chase"});
        v("IsAutoReturn", self.IsAutoReturn, JsonName{"return"});
        v("AutoReturnThresholdIdx", self.AutoReturnThresholdIdx, JsonName{"threshold"});
    }
};

// Which notices the player wants.
struct NotificationSetting {
    bool IsActivityNoticeOpen = false;
    bool IsRewardNoticeOpen = false;
    bool IsSeasonNoticeOpen = false;
    bool IsGameReadyNoticeOpen = false;
    bool IsBattleNoticeOpen = false;
    bool IsSupplyNoticeOpen = true;
    bool IsEnemyNoticeOpen = true;
    bool IsInteriorNoticeOpen = true;
    bool IsTeamNoticeOpen = true;
    bool IsSquadNoticeOpen = true;

    void Reset() { *this = {}; }
    // The switch of that name. Notices without one are always on; a number that is no member is a NotImplementedError.
    bool Enable(NoticeSettingType noticeSettingType) const;

    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        v("IsActivityNoticeOpen", self.IsActivityNoticeOpen, JsonName{"activity"});
        v("IsRewardNoticeOpen", self.IsRewardNoticeOpen, JsonName{"reward"});
        v("IsSeasonNoticeOpen", self.IsSeasonNoticeOpen, JsonName{"season"});
        v("IsGameReadyNoticeOpen", self.IsGameReadyNoticeOpen, JsonName{"ready"});
        v("IsBattleNoticeOpen", self.IsBattleNoticeOpen, JsonName{"battle"});
        v("IsSupplyNoticeOpen", self.IsSupplyNoticeOpen, JsonName{"supply"});
        v("IsEnemyNoticeOpen", self.IsEnemyNoticeOpen, JsonName{"enemy"});
        v("IsInteriorNoticeOpen", self.IsInteriorNoticeOpen, JsonName{"interior"});
        v("IsTeamNoticeOpen", self.IsTeamNoticeOpen, JsonName{"team"});
        v("IsSquadNoticeOpen", self.IsSquadNoticeOpen, JsonName{"squad"});
    }
};

}  // namespace Dorrik
