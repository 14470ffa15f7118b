/*
 * Maps a notice type to the player's switch for it, so callers can ask by enum value instead of by
 * field.
 */
#include "records/player_settings.hpp"

#include "platform/basics/errors.hpp"

namespace Dorrik {

bool NotificationSetting::Enable(NoticeSettingType noticeSettingType) const {
    switch (noticeSettingType) {
        case NoticeSettingType::None: return true;
        case NoticeSettingType::IsActivityNoticeOpen: return IsActivityNoticeOpen;
        case NoticeSettingType::IsRewardNoticeOpen: return IsRewardNoticeOpen;
        case NoticeSettingType::IsSeasonNoticeOpen: return IsSeasonNoticeOpen;
        case NoticeSettingType::IsGameReadyNoticeOpen: return IsGameReadyNoticeOpen;
        case NoticeSettingType::IsBattleNoticeOpen: return IsBattleNoticeOpen;
        case NoticeSettingType::IsSupplyNoticeOpen: return IsSupplyNoticeOpen;
        case NoticeSettingType::IsEnemyNoticeOpen: return IsEnemyNoticeOpen;
        case NoticeSettingType::IsInteriorNoticeOpen: return IsInteriorNoticeOpen;
        case NoticeSettingType::IsTeamNoticeOpen: return IsTeamNoticeOpen;
        case NoticeSettingType::IsSquadNoticeOpen: return IsSquadNoticeOpen;
    }
    // The switch has no default, which lets compilers warn when a new enumerator has no case. A
    // number outside the enum falls through to this throw, so it is never taken for a closed
    // switch.
    throw platform::NotImplementedError("noticeSettingType 没有实现");
}

}  // namespace Dorrik
