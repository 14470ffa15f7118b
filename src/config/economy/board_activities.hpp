// Activities that are played on a board: linking lines, finding mines, and a puzzle.
#pragma once

#include <cstdint>
#include <vector>

#include "config/economy/activity_base.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// What the two games with a score have in common.
class BoardGameCfgData : public OABaseCfgData {
public:
    // Filled by PostInit of each game's table, from the board and the points in its row. It has to
    // start at 0, because MinesweeperCfgData adds to it level by level.
    std::int32_t MaxScore{};

    using OABaseCfgData::GetActivityCfgItem;
    // The using-declaration above keeps the base class's overloads of this name visible, which
    // this one would otherwise hide.
    ActivityCfgItem* GetActivityCfgItem(std::int64_t now, platform::TimeZone timeZone) const {
        return CheckActivityCfgItem(now, timeZone);
    }
    // Null for a rank without reward.
    ActivityRankRewardItem* GetRankRewardItem(std::int32_t actId, std::int32_t rank) const;
};

// The row of the line game. Members pairs each field with its key, so a new field has to be added
// there too, or it won't be visited with the others.
struct LuckyBreakLineLineCfgItem : Row<LuckyBreakLineLineCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    // Points for one link, which clears two cells; MaxScore is derived from it.
    std::int32_t LinkingRewardScore{};
    std::int32_t BoxNeedScore{};
    std::int32_t GameTime{};
    // Its product is the number of cells, half of which is the number of links on a full board.
    platform::Vec2 MapSize;  // in cells
    std::int32_t FreeChance{};
    std::int32_t PaidChance{};
    std::int32_t PaidCost{};
    std::vector<std::vector<std::int32_t>> ArmsIdList;  // lists of troop types
    std::vector<ActivityRankRewardItem> RankReward;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("LinkingRewardScore", self.LinkingRewardScore);
        v("BoxNeedScore", self.BoxNeedScore), v("GameTime", self.GameTime), v("MapSize", self.MapSize);
        v("FreeChance", self.FreeChance), v("PaidChance", self.PaidChance), v("PaidCost", self.PaidCost);
        v("ArmsIdList", self.ArmsIdList), v("RankReward", self.RankReward), v("TaskList", self.TaskList);
    }
};

// Has the row's fields as its own members, which is why PostInit and Lists can name MapSize and
// ActivityList directly. The lookups for activities and ranks come from the other base.
struct LuckyBreakLineLineCfgData : OneTable<LuckyBreakLineLineCfgItem>, BoardGameCfgData {
    void PostInit();

protected:
    // Passes the addresses of this table's own lists to the shared base, so they hold only while
    // this object stays where it is. Lists not named here keep their defaults.
    ActivityLists Lists() override { return {.Activities = &ActivityList, .Tasks = &TaskList, .RankRewards = &RankReward}; }
};

struct MinesweeperCfgItem : Row<MinesweeperCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    // Checked against its own length in GetMapSize, so it needs as many entries as BombNum for
    // each level to have both a board and bombs.
    std::vector<platform::Vec2> Size;  // in cells, by level
    std::int32_t GameTime{};
    // The first entry is level 1. All entries together count towards MaxScore.
    std::vector<std::int32_t> BombNum;  // by level
    std::int32_t FreeChance{};
    std::int32_t PaidChance{};
    std::int32_t PaidCost{};
    std::int32_t BombRewardScore{};
    std::int32_t BoxNeedScore{};
    std::vector<ActivityRankRewardItem> RankReward;
    std::vector<ActivityTaskCfgItem> TaskList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("Size", self.Size), v("GameTime", self.GameTime), v("BombNum", self.BombNum);
        v("FreeChance", self.FreeChance), v("PaidChance", self.PaidChance), v("PaidCost", self.PaidCost);
        v("BombRewardScore", self.BombRewardScore), v("BoxNeedScore", self.BoxNeedScore), v("RankReward", self.RankReward);
        v("TaskList", self.TaskList);
    }
};

// Joins the minesweeper row with the lookups for scored games. Both getters refuse a level outside
// their list with an IndexOutOfRangeError.
struct MinesweeperCfgData : OneTable<MinesweeperCfgItem>, BoardGameCfgData {
    // Levels count from 1.
    std::int32_t GetBombNum(std::int32_t level) const;
    platform::Vec2 GetMapSize(std::int32_t level) const;

    // Sums over all levels: 10 and 20 bombs at 3 points each make a MaxScore of 90.
    void PostInit();

protected:
    ActivityLists Lists() override { return {.Activities = &ActivityList, .Tasks = &TaskList, .RankRewards = &RankReward}; }
};

// The row of the puzzle, whose pieces are the entries of LotteryList.
struct LuckyPuzzleCfgItem : Row<LuckyPuzzleCfgItem> {
    std::vector<ActivityCfgItem> ActivityList;
    ResAmount OncePrice;
    std::vector<LotteryRewardCfgItem> LotteryList;
    std::vector<SumLotteryRewardCfgItem> SumLotteryRewardList;
    std::vector<ActivityTaskCfgItem> TaskList;
    std::vector<ActivityDbGetCfgItem> DbGetList;
    static void Members(auto& self, auto&& v) {
        v("ActivityList", self.ActivityList), v("OncePrice", self.OncePrice), v("LotteryList", self.LotteryList);
        v("SumLotteryRewardList", self.SumLotteryRewardList), v("TaskList", self.TaskList), v("DbGetList", self.DbGetList);
    }
};

// Stands on OABaseCfgData directly and not on BoardGameCfgData, so it has neither a MaxScore nor
// rewards by rank.
struct LuckyPuzzleCfgData : OneTable<LuckyPuzzleCfgItem>, OABaseCfgData {
    // The largest id among the activity's pieces. Without pieces that is an error.
    std::int32_t GetMaxCfgId(std::int32_t actId) const;

    using OABaseCfgData::RandomLotteryRewardOnce;
    // Null when every piece is used up.
    ResAmount* RandomLotteryRewardOnce(std::int32_t actId, DrawnCounts& alreadyLotteryIdDict) const;

protected:
    // Names the lottery lists besides activities and tasks, but no rank rewards. Designated
    // initialisers must keep the order in which ActivityLists declares its members.
    ActivityLists Lists() override {
        return {.Activities = &ActivityList,
                .Tasks = &TaskList,
                .LotteryRewards = &LotteryList,
                .SumLotteryRewards = &SumLotteryRewardList,
                .DbGets = &DbGetList};
    }
};

}  // namespace Dorrik
