// Rows for the tests of activities.
#pragma once

#include "config/economy/activity_rows.hpp"

namespace Dorrik {

// Builds config rows for the activity tests, setting only the fields a test cares about and
// leaving the rest at the row type's defaults. The rows come back as plain values on which no
// PostInit has run, so derived fields are not filled in yet. Unless told otherwise, an activity
// runs for the single UTC day of 1 May 2024.
inline ActivityCfgItem Activity(std::int32_t id, const std::string& start = "2024-05-01T00:00:00+00:00",
                                const std::string& end = "2024-05-02T00:00:00+00:00") {
    ActivityCfgItem row;
    row.Id = id, row.Time.StartDateTime.DateTimeString = start, row.Time.EndDateTime.DateTimeString = end;
    return row;
}

inline ActivityTaskCfgItem ActivityTask(std::int32_t actId, std::int32_t taskId, std::int32_t targetAmt) {
    ActivityTaskCfgItem row;
    row.ActId = actId, row.TaskId = taskId, row.TargetAmt = targetAmt;
    return row;
}

inline LotteryRewardCfgItem LotteryReward(std::int32_t actId, std::int32_t id, std::int32_t probability, std::int32_t lotteryCnt,
                                          const std::string& reward = "gold:1") {
    LotteryRewardCfgItem row;
    // The reward is written as resource and amount, so "gold:1" is one gold.
    row.ActId = actId, row.Id = id, row.Probability = probability, row.LotteryCnt = lotteryCnt, row.Reward = ResAmount(reward);
    return row;
}

// Any row that is told apart by its activity and its id.
template <class R>
R ActivityRow(std::int32_t actId, std::int32_t id) {
    R row;
    row.ActId = actId, row.Id = id;
    return row;
}

inline ActivityRankRewardItem RankReward(std::int32_t actId, std::int32_t left, std::int32_t right) {
    ActivityRankRewardItem row;
    row.ActId = actId, row.Left = left, row.Right = right;
    return row;
}

}  // namespace Dorrik
