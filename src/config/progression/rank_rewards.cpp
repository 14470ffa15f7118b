/*
 * Finds table rows by score, stage or rank and hands out their rewards. Ranks are matched in two
 * forms: against L and R in plain lists, where the end may be open, and against CfgMinRank and
 * CfgMaxRank in table rows, where both ends bind. Where ranges overlap, the order of the rows
 * decides. The searches point into the rows they went through, while a squad's rewards for a stage
 * are built as a new list.
 */
#include "config/progression/rank_rewards.hpp"

#include "config/core/mode_rules.hpp"
#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

// An R of 0 leaves the end open: with the ranges 1 to 10 and 11 to 0, rank 500 lands in the
// second.
const RankRewardItem* FindRange(const std::vector<RankRewardItem>& items, std::int32_t rank) {
    for (const RankRewardItem& item : items)
        if (item.L <= rank && (rank <= item.R || item.R == 0)) return &item;
    return nullptr;
}

auto Holds(std::int32_t rank) {
    return [rank](const IRankRwdItem& row) { return row.CfgMinRank() <= rank && rank <= row.CfgMaxRank(); };
}

}  // namespace

LadderMilitaryRankCfgItem& LadderMilitaryRankCfgData::GetMilitaryRankCfgItem(std::int32_t ladderPoint) const {
    if (DataList().empty()) throw platform::IndexOutOfRangeError("The ladder has no ranks.");
    LadderMilitaryRankCfgItem* reached = LastReached(DataList(), &LadderMilitaryRankCfgItem::Score, ladderPoint);
    return reached ? *reached : *DataList().front();
}

LadderMilitaryRankCfgItem& LadderMilitaryRankCfgData::GetMilitaryRankCfgItemBuyMilitaryOrMax(std::int32_t military) const {
    if (DataList().empty()) throw platform::IndexOutOfRangeError("The ladder has no ranks.");
    LadderMilitaryRankCfgItem* row = GetOrDefault(military);
    return row ? *row : *DataList().back();
}

const std::vector<ResAmount>* RankRewardCfgData::GetRankReward(const std::vector<RankRewardItem>& items, std::int32_t rank) {
    const RankRewardItem* range = FindRange(items, rank);
    return range ? &range->Rewards : nullptr;
}

std::optional<std::string> RankRewardCfgData::GetAttachment(const std::vector<RankRewardItem>& items, std::int32_t rank) {
    const RankRewardItem* range = FindRange(items, rank);
    if (!range) return std::nullopt;
    std::string text;
    // The text is empty before the first reward, so that one gets no comma. A range without
    // rewards gives an empty text, not nullopt.
    for (const ResAmount& reward : range->Rewards) text += (text.empty() ? "" : ",") + reward.ToConfigString();
    return text;
}

PlayerRankRwdItem* PlayerRankRwdCfgData::GetRwdItem(std::int32_t rank) const { return FirstRow(DataList(), Holds(rank)); }

LeaguePlayerRankRwdItem* LeaguePlayerRankRwdCfgData::GetRwdItem(LegionLeagueBattleStage stage, std::int32_t rank) const {
    if (LegionLeagueBattleStageHelper::IsGroupCompetition(stage)) return GetRwdItemByStep(2, rank);
    return GetRwdItemByStep(LegionLeagueBattleStageHelper::IsQualifying(stage) ? 1 : 3, rank);
}

LeaguePlayerRankRwdItem* LeaguePlayerRankRwdCfgData::GetRwdItemByStep(std::int32_t step, std::int32_t rank) const {
    // Different steps can have rows for the same rank, so the step must match as well.
    return FirstRow(DataList(), [&](const LeaguePlayerRankRwdItem& row) { return row.Step == step && Holds(rank)(row); });
}

std::vector<ResAmount> SquadRankRwdItem::GetRewards(LegionLeagueBattleStage stage) const {
    // A copy, so the addition doesn't reach the table row or pile up over repeated calls.
    std::vector<ResAmount> rewards = Rewards;
    if (const auto more = AppendRewards(stage)) rewards.push_back(*more);
    return rewards;
}

std::optional<ResAmount> SquadRankRwdItem::AppendRewards(LegionLeagueBattleStage stage) const {
    using Stages = LegionLeagueBattleStageHelper;
    // Judged by the row, not by a squad's own rank: in the qualifying a row that ends at 1 adds
    // 10, but one for 1 to 3 adds 1.
    const bool isFirst = MaxRank == 1;
    if (Stages::IsQualifying(stage)) return ResAmount(ResType::leagueScore, isFirst ? 10 : 1);
    if (Stages::IsGroupCompetition(stage) || Stages::IsBronzeBattle(stage))
        return ResAmount(ResType::leaguePoint, isFirst ? 2 : 1);
    if (Stages::IsFirstFinalsCompetition(stage) || Stages::IsChampionshipBattle(stage))
        return ResAmount(ResType::leaguePoint, isFirst ? 4 : 2);
    return std::nullopt;
}

SquadRankRwdItem* SquadRankRwdCfgData::GetRwdItem(std::int32_t rank) const { return FirstRow(DataList(), Holds(rank)); }

}  // namespace Dorrik
