/*
 * Decides whether a player has reached what an offer asks for. The longer overload settles kind 3,
 * which needs task records, and leaves the rest to the score-only one.
 */
#include "config/economy/store_goods.hpp"

namespace Dorrik {

bool TicketReachInfo::IsReached(const TicketTriggerInfo& info) const {
    switch (TriggerType) {
        case 0: return true;
        case 1: return info.TotalRegularScore >= RegularScoreLimit;
        case 2: return info.MaxLadderScore >= LadderScoreLimit;
        // An unknown kind hides the offer rather than showing it.
        default: return false;
    }
}

bool TicketReachInfo::IsReached(const TicketTriggerInfo& info, const std::vector<TaskRecord>& taskRecords,
                                std::int32_t battleCfgId) const {
    if (TriggerType != 3) return IsReached(info);
    if (BattleCfgIdLimit != 0 && BattleCfgIdLimit != battleCfgId) return false;
    return TaskHelper::SelectTaskAmt(taskRecords, Ref_ReachTD, 0) >= ReachLevLimit && info.TotalRegularScore >= RegularScoreLimit;
}

}  // namespace Dorrik
