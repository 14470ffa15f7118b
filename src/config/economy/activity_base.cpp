/*
 * Indexes the rows of an activity table by activity id, then answers lookups and lottery draws
 * from those indexes. CacheCfgInit has to run first: until then there are no activities and the
 * row lists come out empty. Lookups hand out pointers into the table's own vectors, which must
 * therefore stay in place and not be resized. A limited draw leaves out used-up rewards, picks by
 * weight and counts the result in the caller's map.
 */
#include "config/economy/activity_base.hpp"

#include <ranges>

#include "config/core/random_utils.hpp"

namespace Dorrik {

// Rows of an activity beyond the smallest and the largest id are out of use.
void OABaseCfgData::CacheCfgInit() {
    const ActivityLists lists = Lists();
    // Taking the minmax of an empty range is undefined, so this check comes first.
    if (lists.Activities->empty()) throw platform::InvalidOperationError("A table of activities has no activity.");
    _activities = *lists.Activities;
    const auto [smallest, largest] = std::ranges::minmax(_activities | std::views::transform(&ActivityCfgItem::Id));
    // With only negative ids no rows are taken, not even those of activity 0.
    if (largest < 0) return;

    const auto take = [smallest, largest](auto& rows, auto* list) {
        if (!list) return;
        // With activities 3 and 7, rows of 0, 3, 5 and 7 are kept and those of 2 and 8 dropped.
        rows.Take(*list, [=](std::int32_t id) { return id == 0 || (id > 0 && id >= smallest && id <= largest); });
    };
    take(_tasks, lists.Tasks);
    // A second index of the same rows, so that sorting it leaves _tasks in table order.
    take(_tasksByTarget, lists.Tasks);
    // Sorting needs the index that Take sets, hence the check; equal targets keep their table
    // order.
    if (lists.Tasks) _tasksByTarget.SortDescending(&ActivityTaskCfgItem::TargetAmt);
    take(_lotteryRewards, lists.LotteryRewards);
    take(_exchanges, lists.Exchanges);
    take(_sumLotteryRewards, lists.SumLotteryRewards);
    take(_lineRewards, lists.LineRewards);
    take(_rankRewards, lists.RankRewards);
    take(_dbGets, lists.DbGets);
}

ActivityCfgItem* OABaseCfgData::CheckActivityCfgItem(std::int64_t nowTime, platform::TimeZone timeZone) const {
    for (ActivityCfgItem& activity : _activities)
        if (activity.Time.Between(nowTime, timeZone)) return &activity;
    return nullptr;
}

ActivityCfgItem* OABaseCfgData::GetActivityCfgItem(std::int32_t actId) const {
    const auto found = std::ranges::find(_activities, actId, &ActivityCfgItem::Id);
    return found == _activities.end() ? nullptr : &*found;
}

// Activity 0 stands in only when the activity has no tasks at all; if it has some but not this id,
// the result is null.
ActivityTaskCfgItem* OABaseCfgData::GetTaskCfgItem(std::int32_t actId, std::int32_t taskId) const {
    return Find(CheckTaskCfgList(actId, false), &ActivityTaskCfgItem::TaskId, taskId);
}
ActivityExchangeCfgItem* OABaseCfgData::GetExchangeItem(std::int32_t actId, std::int32_t exchangeId) const {
    return Find(CheckExchangeCfgList(actId), &ActivityExchangeCfgItem::Id, exchangeId);
}
LineRewardCfgItem* OABaseCfgData::GetLineRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const {
    return Find(CheckLineRewardCfgList(actId), &LineRewardCfgItem::Id, cfgId);
}
SumLotteryRewardCfgItem* OABaseCfgData::GetSumLotteryRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const {
    return Find(CheckSumLotteryRewardCfgList(actId), &SumLotteryRewardCfgItem::Id, cfgId);
}
LotteryRewardCfgItem* OABaseCfgData::GetLotteryRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const {
    return Find(CheckLotteryRewardCfgList(actId), &LotteryRewardCfgItem::Id, cfgId);
}

LotteryRewardCfgItem* OABaseCfgData::RandomLotteryRewardOnce(const LotteryRewards& lotteryList,
                                                             DrawnCounts& alreadyLotteryIdDict) {
    const LotteryRewards rewards = NotUsedUp(lotteryList, alreadyLotteryIdDict);
    if (rewards.empty()) return nullptr;
    // The index fits only the filtered list, so the weights must come from that same list.
    LotteryRewardCfgItem* reward = rewards[RandomUtils::Choose(Weights(rewards))];
    ++alreadyLotteryIdDict[reward->Id];
    return reward;
}

std::vector<ResAmount> OABaseCfgData::RandomLotteryResAmounts(std::int32_t actId, std::int32_t cnt) const {
    const LotteryRewards& rewards = CheckLotteryRewardCfgList(actId);
    std::vector<ResAmount> drawn;
    for (const LotteryRewardCfgItem* reward : RandomUtils::RandomChoose(rewards, Weights(rewards), cnt, true))
        drawn.push_back(reward->Reward);
    return drawn;
}

// What was never drawn can be drawn once, whatever its limit.
OABaseCfgData::LotteryRewards OABaseCfgData::NotUsedUp(LotteryRewards rewards, const DrawnCounts& drawn) {
    // Works on a copy, so the shared list stays whole. With a LotteryCnt of 2, a reward drawn once
    // stays and one drawn twice goes.
    std::erase_if(rewards, [&](const LotteryRewardCfgItem* reward) {
        const auto count = drawn.find(reward->Id);
        return count != drawn.end() && count->second >= reward->LotteryCnt;
    });
    return rewards;
}

std::vector<float> OABaseCfgData::Weights(const LotteryRewards& rewards) {
    std::vector<float> weights;
    for (const LotteryRewardCfgItem* reward : rewards) weights.push_back(static_cast<float>(reward->Probability));
    return weights;
}

}  // namespace Dorrik
