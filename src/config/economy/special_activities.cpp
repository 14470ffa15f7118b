/*
 * Tells which kinds of beta activity are running and which login task a player has reached.
 * IsActiveActivity finds the open activity in the installed table, then looks for its id in this
 * table's lists.
 */
#include "config/economy/special_activities.hpp"

#include "config/core/cfg_provider.hpp"

namespace Dorrik {

// Takes the highest target over the login tasks of all activities together.
std::int32_t BetaActivityCfgData::MaxLoginTaskCnt() const {
    if (LoginTaskList.empty()) throw platform::InvalidOperationError("There is no login task.");
    return std::ranges::max_element(LoginTaskList, {}, &ActivityTaskCfgItem::TargetAmt)->TargetAmt;
}

// Gives the first task whose target is above the amount, or the last one when all are reached.
// Targets 1, 3 and 7 with amount 3 give the task for 7, as does 9. This relies on ascending
// targets in the list; without tasks for the activity it is null.
ActivityTaskCfgItem* BetaActivityCfgData::GetReachLoginTaskCfgItem(std::int32_t actId, std::int32_t realAmt) {
    ActivityTaskCfgItem* last = nullptr;
    for (ActivityTaskCfgItem& task : LoginTaskList) {
        if (task.ActId != actId) continue;
        last = &task;
        if (task.TargetAmt > realAmt) break;
    }
    return last;
}

bool BetaActivityCfgData::IsActiveActivity(BetaActivityType activityType, std::int64_t serverTimestamp,
                                           platform::TimeZone serverDateTimeZone, std::int32_t& actId) const {
    actId = 0;
    const ActivityCfgItem* open =
        CfgProvider::Installed().BetaActivityCfgData->CheckActivityCfgItem(serverTimestamp, serverDateTimeZone);
    if (!open) return false;
    // Set before the type is checked, so actId can name the open activity even when the answer is
    // false.
    actId = open->Id;
    const auto isIn = [actId](const auto& rows) {
        return std::ranges::any_of(rows, [actId](const auto& row) { return row.ActId == actId; });
    };
    switch (activityType) {
        case BetaActivityType::WelcomeGift: return isIn(LoginTaskList);
        case BetaActivityType::FrontLineClash: return isIn(ContendTaskList);
        case BetaActivityType::PeakDuel: return isIn(ContendPersonRankReward);
        case BetaActivityType::WoodpeckerPlan: return true;
        default: return false;
    }
}

}  // namespace Dorrik
