/*
 * Draws from two lotteries of coats. The first keeps separate rewards for each country: PostInit
 * indexes them by country and activity, and the lookups and draws read that index, so it must run
 * before them. Its draws raise the weight of the big rewards as the number of draws grows, and
 * record in the caller's counts what is used up. The second draws a batch with a counter of
 * unlucky draws, which the caller keeps between calls.
 */
#include "config/economy/lotteries.hpp"

#include "config/core/random_utils.hpp"
#include "config/core/res_utils.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

namespace {

struct BigRewardStep {
    std::int32_t FromDraws;
    std::int32_t Scale;
};
// Must stay in ascending order: one function below takes the last step reached, the other the
// first one not yet reached.
constexpr BigRewardStep bigRewardSteps[]{{30, 3}, {50, 5}, {80, 8}};

std::size_t Place(BattleCountry country) {
    // Any other country lands in slot 0, which PostInit never fills, so lookups for it find no
    // rewards instead of reading past the array.
    return country >= BattleCountry::DG && country <= BattleCountry::SL ? static_cast<std::size_t>(country) : 0;
}

}  // namespace

void ArmsCoatLotteryCfgData::PostInit() {
    Take(BattleCountry::DG, LotteryList_1, SumLotteryRewardList_1);
    Take(BattleCountry::MG, LotteryList_2, SumLotteryRewardList_2);
    Take(BattleCountry::SL, LotteryList_3, SumLotteryRewardList_3);
}

void ArmsCoatLotteryCfgData::Take(BattleCountry country, std::vector<LotteryRewardCfgItem>& rewards,
                                  std::vector<SumLotteryRewardCfgItem>& sumRewards) {
    const auto every = [](std::int32_t) { return true; };
    _lotteryRewardsOf[Place(country)].Take(rewards, every);
    _sumLotteryRewardsOf[Place(country)].Take(sumRewards, every);
    // CoatActIds is shared by the three countries, so an activity is listed for a coat if any of
    // them offers it, and only once. Ids below 1 mean that the reward has no coat.
    for (const LotteryRewardCfgItem& reward : rewards)
        if (reward.CoatId >= 1) CoatActIds[reward.CoatId].insert(reward.ActId);
}

const OABaseCfgData::LotteryRewards& ArmsCoatLotteryCfgData::GetLotteryList(std::int32_t actId, BattleCountry country) const {
    return _lotteryRewardsOf[Place(country)].Of(actId);
}
const std::vector<SumLotteryRewardCfgItem*>& ArmsCoatLotteryCfgData::GetSumLotteryRewardList(std::int32_t actId,
                                                                                             BattleCountry country) const {
    return _sumLotteryRewardsOf[Place(country)].Of(actId);
}
SumLotteryRewardCfgItem* ArmsCoatLotteryCfgData::GetSumLotteryRewardCfgItem(std::int32_t actId, BattleCountry country,
                                                                            std::int32_t cfgId) const {
    // Searches only the list of this activity and country, so an equal id elsewhere is not found.
    return Find(GetSumLotteryRewardList(actId, country), &SumLotteryRewardCfgItem::Id, cfgId);
}

std::vector<std::int32_t> ArmsCoatLotteryCfgData::GetSpecialRewardIdList(std::int32_t actId, BattleCountry country) const {
    std::vector<std::int32_t> ids;
    for (const LotteryRewardCfgItem* reward : GetLotteryList(actId, country))
        if (reward->LotteryCnt == 1) ids.push_back(reward->Id);
    return ids;
}

std::int32_t ArmsCoatLotteryCfgData::GetLotteryCoatId(std::int32_t actId, BattleCountry country) const {
    for (const LotteryRewardCfgItem* reward : GetLotteryList(actId, country)) {
        if (!ResUtils::IsCoatReward(reward->Reward.ResId)) continue;
        // The number is the second piece between underscores: "a_12" gives 12. Only the first coat
        // is tried; if its piece is no number, later coats are not looked at.
        if (const auto id = platform::ParseInteger<std::int32_t>(platform::Split(*reward->Reward.ResId, '_')[1])) return *id;
        throw platform::FormatError("'" + *reward->Reward.ResId + "' has no number.");
    }
    throw platform::InvalidOperationError("The lottery has no coat.");
}

std::optional<std::vector<ResAmount>> ArmsCoatLotteryCfgData::RandomLotteryRewardOnce(
    std::int32_t actId, std::int32_t totalLotteryCnt, BattleCountry country, bool& earlyGetAllReward,
    DrawnCounts& alreadyLotteryIdDict, std::vector<std::string>& noticeResIdList,
    std::vector<std::int32_t>& lotteryRewardIdList) const {
    // Reset first, so that an old value of the caller does not survive the early returns.
    earlyGetAllReward = false;
    const LotteryRewards& all = GetLotteryList(actId, country);
    // An empty list means there is no such lottery, unlike the nullopt below, which means that
    // everything is used up.
    if (all.empty()) return std::vector<ResAmount>();
    const LotteryRewards left = NotUsedUp(all, alreadyLotteryIdDict);
    if (left.empty()) return std::nullopt;

    std::vector<float> weights = Weights(left);
    const auto scale = static_cast<float>(GetBigRewardLotteryScale(totalLotteryCnt));
    // The weights run parallel to `left`, so the same index is good for both. After 50 draws a big
    // reward with weight 2 counts as 10, while the others keep theirs.
    for (std::size_t i = 0; i < left.size(); ++i)
        if (left[i]->LotteryCnt == 1) weights[i] *= scale;
    const LotteryRewardCfgItem& drawn = *left[RandomUtils::Choose(weights)];
    // Counted before the check below, so that the draw which brings the last big reward already
    // sees it as drawn.
    ++alreadyLotteryIdDict[drawn.Id];
    std::vector<ResAmount> rewards{drawn.Reward};
    if (ResUtils::IsCoatReward(drawn.Reward.ResId)) noticeResIdList.push_back(*drawn.Reward.ResId);

    const auto wasDrawn = [&](std::int32_t id) { return alreadyLotteryIdDict.contains(id); };
    // While a big reward is still missing, the player gets just the one drawn. If the lottery has
    // no big rewards at all, the condition is met at once and the first draw hands out everything.
    if (!std::ranges::all_of(GetSpecialRewardIdList(actId, country), wasDrawn)) {
        lotteryRewardIdList.push_back(drawn.Id);
        return rewards;
    }
    // `left` dates from before the draw and so still holds the drawn reward; its id is added here,
    // which is why it was not added earlier. Each id is added once, however many copies follow.
    for (auto at = left.rbegin(); at != left.rend(); ++at) {
        const LotteryRewardCfgItem& reward = **at;
        lotteryRewardIdList.push_back(reward.Id);
        std::int32_t& count = alreadyLotteryIdDict[reward.Id];
        // Only the copies still missing are added: with LotteryCnt 5 and a count of 3 these are
        // two. The drawn reward has its new copy counted already and does not get it twice.
        for (; count < reward.LotteryCnt; ++count) {
            rewards.push_back(reward.Reward);
            earlyGetAllReward = true;
        }
        count = reward.LotteryCnt;
    }
    return rewards;
}

std::int32_t ArmsCoatLotteryCfgData::GetBigRewardLotteryScale(std::int32_t totalLotteryCnt) {
    std::int32_t scale = 1;
    for (const BigRewardStep& step : bigRewardSteps)
        if (totalLotteryCnt >= step.FromDraws) scale = step.Scale;
    return scale;
}

std::int32_t ArmsCoatLotteryCfgData::GetBigRewardLotteryScaleTips(std::int32_t totalLotteryCnt, std::int32_t& scale) {
    for (const BigRewardStep& step : bigRewardSteps) {
        // After 35 draws the first step not reached is 50, so the result is 15 and `scale` 5. Once
        // past the last step, `scale` is set to 1 although the weights are still multiplied by 8.
        if (totalLotteryCnt >= step.FromDraws) continue;
        scale = step.Scale;
        return step.FromDraws - totalLotteryCnt;
    }
    scale = 1;
    return -1;
}

std::vector<LotteryRewardCfgItem*> CityCoatLotteryCfgData::RandomLotteryResAmounts(
    std::int32_t actId, std::int32_t cnt, const std::vector<std::int32_t>& alreadyLotteryCfgIdList,
    std::int32_t& luckyCnt) const {
    // Goes by the caller's list as it was passed in; what this batch draws is not added to it.
    const auto isOwned = [&](const LotteryRewardCfgItem* reward) {
        return std::ranges::find(alreadyLotteryCfgIdList, reward->Id) != alreadyLotteryCfgIdList.end();
    };
    const auto draw = [](const LotteryRewards& rewards) {
        const auto drawn = RandomUtils::RandomChoose(rewards, Weights(rewards), 1, true);
        if (drawn.empty()) throw platform::IndexOutOfRangeError("The lottery has nothing to draw.");
        return drawn[0];
    };
    const LotteryRewards& all = CheckLotteryRewardCfgList(actId);
    LotteryRewards missing;  // and possible to draw
    // Rewards without a probability are left out, so that a guaranteed draw is not made from a
    // list that can yield nothing.
    for (LotteryRewardCfgItem* reward : all)
        if (!isOwned(reward) && reward->Probability > 0) missing.push_back(reward);

    LotteryRewards drawn;
    for (std::int32_t i = 0; i < cnt; ++i) {
        const bool isLucky = luckyCnt == LuckyCnt;
        drawn.push_back(draw(isLucky && !missing.empty() ? missing : all));
        // With LuckyCnt 3, three draws of owned rewards take the counter from 0 to 3, and the
        // fourth is made from `missing` and sets it back to 0. A new reward resets it earlier. If
        // nothing is missing, the lucky draw uses the full list and still resets.
        luckyCnt = isLucky || !isOwned(drawn.back()) ? 0 : luckyCnt + 1;
    }
    return drawn;
}

}  // namespace Dorrik
