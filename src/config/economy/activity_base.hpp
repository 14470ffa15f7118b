// What the tables of operating activities have in common. Such a table has one row, with the times at which its activities are
// open and with lists of rows that belong to them. It names those of its lists in which this base shall find rows:
//
//     struct OSAvatarIAPCfgData : OneTable<OSAvatarIAPCfgItem>, OABaseCfgData {
//     protected:
//         ActivityLists Lists() override { return {.Activities = &ActivityList}; }
//     };
//
// An activity that has no rows of a kind has those of activity 0.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <span>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "config/economy/activity_rows.hpp"

namespace Dorrik {

// The rows of one kind, as the activities have them.
template <class T>
class RowsByActivity {
public:
    RowsByActivity() = default;
    RowsByActivity(const RowsByActivity&) = delete;
    RowsByActivity& operator=(const RowsByActivity&) = delete;

    // Has this list's rows of the wanted activities from now on. Each list is gone through once: what was handed out stays as it is.
    template <class Predicate>
    void Take(std::vector<T>& list, Predicate isWanted) {
        const auto [entry, isNew] = _lists.try_emplace(&list);
        _rows = &entry->second;
        if (!isNew) return;
        for (T& row : list)
            if (isWanted(row.ActId)) entry->second[row.ActId].push_back(&row);
    }

    template <class Member>
    void SortDescending(Member member) {
        for (auto& [actId, rows] : *_rows) std::ranges::stable_sort(rows, std::ranges::greater(), member);
    }

    // In the order of the list. Empty where activity 0 has none either.
    const std::vector<T*>& Of(std::int32_t actId) const {
        static const std::vector<T*> none;
        if (!_rows) return none;
        auto found = _rows->find(actId);
        if (found == _rows->end()) found = _rows->find(0);
        return found == _rows->end() ? none : found->second;
    }

private:
    using Rows = std::map<std::int32_t, std::vector<T*>>;

    std::map<const std::vector<T>*, Rows> _lists;
    Rows* _rows = nullptr;
};

class IOATimeLimtActivityCfgData {
public:
    virtual ~IOATimeLimtActivityCfgData() = default;
    virtual ActivityCfgItem* CheckActivityCfgItem(std::int64_t nowTime, platform::TimeZone timeZone) const = 0;
    virtual const std::vector<ActivityTaskCfgItem*>& CheckTaskCfgList(std::int32_t actId, bool orderByTargetAmt) const = 0;
};

class OABaseCfgData : public IOATimeLimtActivityCfgData {
public:
    using LotteryRewards = std::vector<LotteryRewardCfgItem*>;
    // How often a player drew each lottery reward, by its id.
    using DrawnCounts = platform::OrderedMap<std::int32_t, std::int32_t>;

    void CacheCfgInit();

    // The first activity that is open at this time, in seconds; null if none is.
    ActivityCfgItem* CheckActivityCfgItem(std::int64_t nowTime, platform::TimeZone timeZone) const final;
    ActivityCfgItem* GetActivityCfgItem(std::int32_t actId) const;

    // The largest target first, where that is wished.
    const std::vector<ActivityTaskCfgItem*>& CheckTaskCfgList(std::int32_t actId, bool orderByTargetAmt) const final {
        return (orderByTargetAmt ? _tasksByTarget : _tasks).Of(actId);
    }
    const LotteryRewards& CheckLotteryRewardCfgList(std::int32_t actId) const { return _lotteryRewards.Of(actId); }
    const std::vector<ActivityExchangeCfgItem*>& CheckExchangeCfgList(std::int32_t actId) const { return _exchanges.Of(actId); }
    const std::vector<SumLotteryRewardCfgItem*>& CheckSumLotteryRewardCfgList(std::int32_t actId) const {
        return _sumLotteryRewards.Of(actId);
    }
    const std::vector<LineRewardCfgItem*>& CheckLineRewardCfgList(std::int32_t actId) const { return _lineRewards.Of(actId); }
    const std::vector<ActivityRankRewardItem*>& CheckActivityRankRewardCfgList(std::int32_t actId) const {
        return _rankRewards.Of(actId);
    }
    const std::vector<ActivityDbGetCfgItem*>& CheckActivityDbGetCfgList(std::int32_t actId) const { return _dbGets.Of(actId); }

    // One row of these lists, or null.
    ActivityTaskCfgItem* GetTaskCfgItem(std::int32_t actId, std::int32_t taskId) const;
    ActivityExchangeCfgItem* GetExchangeItem(std::int32_t actId, std::int32_t exchangeId) const;
    LineRewardCfgItem* GetLineRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const;
    SumLotteryRewardCfgItem* GetSumLotteryRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const;
    LotteryRewardCfgItem* GetLotteryRewardCfgItem(std::int32_t actId, std::int32_t cfgId) const;

    // Draws by weight among the rewards that have not been drawn as often as they can be, and counts the draw. Null when all have.
    static LotteryRewardCfgItem* RandomLotteryRewardOnce(const LotteryRewards& lotteryList, DrawnCounts& alreadyLotteryIdDict);

protected:
    struct ActivityLists {
        std::vector<ActivityCfgItem>* Activities;
        std::vector<ActivityTaskCfgItem>* Tasks = nullptr;
        std::vector<LotteryRewardCfgItem>* LotteryRewards = nullptr;
        std::vector<ActivityExchangeCfgItem>* Exchanges = nullptr;
        std::vector<SumLotteryRewardCfgItem>* SumLotteryRewards = nullptr;
        std::vector<LineRewardCfgItem>* LineRewards = nullptr;
        std::vector<ActivityRankRewardItem>* RankRewards = nullptr;
        std::vector<ActivityDbGetCfgItem>* DbGets = nullptr;
    };
    virtual ActivityLists Lists() = 0;

    // So many draws among all lottery rewards of an activity, however often each was drawn.
    std::vector<ResAmount> RandomLotteryResAmounts(std::int32_t actId, std::int32_t cnt) const;

    static LotteryRewards NotUsedUp(LotteryRewards rewards, const DrawnCounts& drawn);
    static std::vector<float> Weights(const LotteryRewards& rewards);
    template <class T, class Member>
    static T* Find(const std::vector<T*>& rows, Member member, std::int32_t value) {
        const auto found = std::ranges::find(rows, value, member);
        return found == rows.end() ? nullptr : *found;
    }

private:
    std::span<ActivityCfgItem> _activities;
    RowsByActivity<ActivityTaskCfgItem> _tasks;
    RowsByActivity<ActivityTaskCfgItem> _tasksByTarget;
    RowsByActivity<LotteryRewardCfgItem> _lotteryRewards;
    RowsByActivity<ActivityExchangeCfgItem> _exchanges;
    RowsByActivity<SumLotteryRewardCfgItem> _sumLotteryRewards;
    RowsByActivity<LineRewardCfgItem> _lineRewards;
    RowsByActivity<ActivityRankRewardItem> _rankRewards;
    RowsByActivity<ActivityDbGetCfgItem> _dbGets;
};

// The table of activities that are nothing but their tasks.
template <class R>
struct TaskActivityTable : OneTable<R>, OABaseCfgData {
protected:
    ActivityLists Lists() override { return {.Activities = &this->ActivityList, .Tasks = &this->TaskList}; }
};

}  // namespace Dorrik
