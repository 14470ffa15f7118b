/*
 * Draws and looks up rewards for three overseas activity tables. The two draws share one helper
 * that starts without any history, and the lookups by id share another that searches a list from
 * the front. Nothing is remembered between draws.
 */
#include "config/economy/overseas_activities.hpp"

namespace Dorrik {

namespace {

LotteryRewardCfgItem* DrawAnew(const OABaseCfgData& table, std::int32_t actId) {
    // The counts live only for this call, so an earlier draw uses nothing up for a later one.
    OABaseCfgData::DrawnCounts none;
    return OABaseCfgData::RandomLotteryRewardOnce(table.CheckLotteryRewardCfgList(actId), none);
}

ActivityRewardCfgItem* FindReward(std::vector<ActivityRewardCfgItem>& rewards, std::int32_t actId, std::int32_t id) {
    for (ActivityRewardCfgItem& reward : rewards)
        if (reward.ActId == actId && reward.Id == id) return &reward;
    return nullptr;
}

}  // namespace

LotteryRewardCfgItem* OSContributionCfgData::RandomLotteryRewardOnce(std::int32_t actId) const { return DrawAnew(*this, actId); }

void OSContributionCfgData::SetSumLotteryRewardCfgItems(bool isSingle) {
    // Keeps the address of the chosen list, not a copy. It is set before CacheCfgInit so that the
    // new choice is in place when that runs.
    _sumLotteryRewardCfgItems = &GetSumLotteryRewardCfgItems(isSingle);
    CacheCfgInit();
}

ActivityRewardCfgItem* OSLegionActiveCfgData::GetActivityRewardCfgItem(std::int32_t actId, std::int32_t cfgId) {
    return FindReward(LegionActivePointRewardList, actId, cfgId);
}

std::vector<ActivityRewardCfgItem*> OSLegionActiveCfgData::GetActivityRewardList(std::int32_t actId) {
    // Keeps the order of the table, and stays empty for an unknown activity.
    std::vector<ActivityRewardCfgItem*> rewards;
    for (ActivityRewardCfgItem& reward : LegionActivePointRewardList)
        if (reward.ActId == actId) rewards.push_back(&reward);
    return rewards;
}

LotteryRewardCfgItem* OSLuckyTurnTableCfgData::RandomLotteryRewardOnce(std::int32_t actId) const {
    return DrawAnew(*this, actId);
}

ActivityRewardCfgItem* OSLuckyTurnTableCfgData::GetActivityRewardCfg(std::int32_t actId, std::int32_t cfgId) {
    return FindReward(RewardList, actId, cfgId);
}

}  // namespace Dorrik
