/*
 * Turns amounts and honour points into the steps and levels they reach, and picks medals,
 * bulletins and notices by type or channel. The step and level searches compare against thresholds
 * in stored order, so they rely on rising targets.
 */
#include "config/progression/honours.hpp"

#include <algorithm>

#include "config/core/row_search.hpp"

namespace Dorrik {

std::int32_t HonorMedalCfgItem::CalcAchieveTargetNum(std::int32_t amt) const {
    // Signed, so that an empty list starts at -1 and skips the loop. With targets 10, 50, 100 and
    // an amount of 60, step 2 fails and 1 is returned.
    auto step = static_cast<std::int32_t>(TargetAmount.size()) - 1;
    while (step >= 0 && TargetAmount[step] > amt) --step;
    return step;
}

std::int32_t HonorMedalCfgData::CalcAchieveTargetNum(std::int32_t medalId, std::int32_t amt) const {
    const HonorMedalCfgItem* medal = GetOrDefault(medalId);
    return medal ? medal->CalcAchieveTargetNum(amt) : 0;
}

std::vector<HonorMedalCfgItem*> HonorMedalCfgData::GetHonorMedals(const std::vector<std::int32_t>& medalType) const {
    return AllRows(DataList(),
                   [&](const HonorMedalCfgItem& row) { return std::ranges::find(medalType, row.MedalType) != medalType.end(); });
}

void HonorRewardCfgData::PostInit() {
    if (DataList().empty()) throw platform::InvalidOperationError("There are no honour levels.");
    MaxLevel = Highest(DataList(), &HonorRewardCfgItem::Id);
}

std::int32_t HonorRewardCfgData::GetLevel(std::int32_t honorPoint, std::int32_t& honorPointCeiling) const {
    std::int32_t level = 1;
    honorPointCeiling = 0;
    // With targets 0, 100, 300 for levels 1 to 3, 150 points pass two rows and stop at the third:
    // level 2, ceiling 300.
    for (const HonorRewardCfgItem* row : DataList()) {
        honorPointCeiling = row->Target;
        if (honorPoint < row->Target) break;
        level = row->Id;
    }
    return level;
}

bool BulletinCfgDataItem::CheckChannel(std::string_view channelId) const {
    const auto names = [&](std::string_view channel) { return std::ranges::find(Channels, channel) != Channels.end(); };
    if (Channels.empty()) return true;
    // Exclusion comes before the wildcards, so "*" beside "~official" admits the other channels
    // but not that one.
    if (!channelId.empty() && names("~" + std::string(channelId))) return false;
    return names(channelId) || names("") || names("*");
}

ExternalNoticeCfgItem* ExternalNoticeCfgData::GetByNoticeType(ExternalNoticeType noticeType) const {
    if (noticeType == ExternalNoticeType::活动通知)
        throw platform::Exception("NoticeType:" + platform::EnumText(noticeType) + " 不适用这个方法");
    return FirstRow(DataList(), [&](const ExternalNoticeCfgItem& row) { return row.NoticeType == noticeType; });
}

}  // namespace Dorrik
