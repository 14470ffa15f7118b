/*
 * Answers questions about the board games: the highest score, the reward for a rank, the board of
 * a level, and the next puzzle piece. The highest scores are worked out once in PostInit from the
 * loaded rows.
 */
#include "config/economy/board_activities.hpp"

#include "platform/basics/text.hpp"

namespace Dorrik {

namespace {

template <class T>
const T& OfLevel(const std::vector<T>& levels, std::int32_t level) {
    // The test for less than 1 comes before the cast, which would turn a negative level into a
    // huge index.
    if (level < 1 || static_cast<std::size_t>(level) > levels.size())
        throw platform::IndexOutOfRangeError("There is no level " + std::to_string(level) + ".");
    return levels[level - 1];
}

}  // namespace

ActivityRankRewardItem* BoardGameCfgData::GetRankRewardItem(std::int32_t actId, std::int32_t rank) const {
    // Both ends of a range count, and where ranges overlap the first in the list wins.
    for (ActivityRankRewardItem* reward : CheckActivityRankRewardCfgList(actId))
        if (reward->Left <= rank && rank <= reward->Right) return reward;
    return nullptr;
}

// Each link takes two cells.
void LuckyBreakLineLineCfgData::PostInit() {
    // A board of 8 by 10 cells with 5 points a link gives 80 * 5 / 2 = 200.
    MaxScore = platform::SaturatedInt32(MapSize.x * MapSize.y) * LinkingRewardScore / 2;
}

void MinesweeperCfgData::PostInit() {
    for (const std::int32_t bombs : BombNum) MaxScore += bombs * BombRewardScore;
}

std::int32_t MinesweeperCfgData::GetBombNum(std::int32_t level) const { return OfLevel(BombNum, level); }
platform::Vec2 MinesweeperCfgData::GetMapSize(std::int32_t level) const { return OfLevel(Size, level); }

std::int32_t LuckyPuzzleCfgData::GetMaxCfgId(std::int32_t actId) const {
    const LotteryRewards& pieces = CheckLotteryRewardCfgList(actId);
    if (pieces.empty()) throw platform::InvalidOperationError("The puzzle has no pieces.");
    // The check above is needed because an empty list has no largest element to dereference.
    return (*std::ranges::max_element(pieces, {}, &LotteryRewardCfgItem::Id))->Id;
}

ResAmount* LuckyPuzzleCfgData::RandomLotteryRewardOnce(std::int32_t actId, DrawnCounts& alreadyLotteryIdDict) const {
    LotteryRewardCfgItem* piece = RandomLotteryRewardOnce(CheckLotteryRewardCfgList(actId), alreadyLotteryIdDict);
    return piece ? &piece->Reward : nullptr;
}

}  // namespace Dorrik
