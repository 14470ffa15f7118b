/*
 * Combines the progress counts of tasks by the merge tag that the installed table gives their
 * target. GetTaskTagId finds the tag; SelectTaskAmt folds a list into one amount and
 * MergeTaskRecord folds a record into a list, both leaving the arithmetic to Merged.
 * PositiveMergeTaskAmt and AvailableTargetTypeAmt only compare amounts. Counts are 64 bits wide in
 * the records and are checked when they are narrowed to 32.
 */
#include "config/core/task_progress.hpp"

#include <fmt/format.h>

#include <algorithm>

#include "config/core/cfg_provider.hpp"

namespace Dorrik {

namespace {

// The merge tags. Counts of any other tag stand side by side.
enum Tag : std::int32_t { Sum = 0, Most = 1, Apart = 2, Least = 3, SumSinceRestart = 4, MostEver = 5 };

// None where the counts stand side by side.
std::optional<std::int64_t> Merged(std::int32_t tag, std::int64_t one, std::int64_t other) {
    // SumSinceRestart falls to the default as well: its result depends on the order of the
    // records, so they must stay apart until SelectTaskAmt walks them.
    switch (tag) {
        case Sum: return one + other;
        case Most:
        case MostEver: return std::max(one, other);
        case Least: return std::min(one, other);
        default: return std::nullopt;
    }
}

}  // namespace

TaskRecord::TaskRecord(std::int32_t td, std::int64_t amt) : Td(td), Num(amt) {
    if (td == 0) throw platform::ArgumentError("tt can't be 0");
}
TaskRecord::TaskRecord(TD tt, std::int64_t amt) : Td(static_cast<std::int32_t>(tt)), Num(amt) {
    if (tt == TD::None) throw platform::ArgumentError("tt can't be None");
}

std::int32_t TaskRecord::Amt() const {
    // The cast wraps, and the comparison in 64 bits shows it: 2147483648 becomes -2147483648,
    // which differs, so the call throws.
    const auto amount = static_cast<std::int32_t>(Num);
    if (amount == Num) return amount;
    throw platform::OverflowError(fmt::format("td:{} intNum:{} Num:{} 超过了 int 型上限", Td, amount, Num));
}

// Shift and product bind before ^. For Num 5 and Td 2 this is 5 ^ 794 = 799.
std::int32_t TaskRecord::GetHashCode() const { return static_cast<std::int32_t>(Num ^ Num >> 32) ^ Td * 397; }

bool TaskMiscCfgData::AvailableTargetTypeAmt(std::optional<TD> targetType, std::int32_t newAmt, std::int32_t oldAmt,
                                             std::int32_t targetAmount) const {
    const TaskMiscCfgItem* row = targetType ? GetOrDefault(*targetType) : nullptr;
    if (!row) return false;
    switch (row->TagId) {
        // Progress goes downwards here: with a target of 10, a step from 15 to 12 counts, but none
        // that starts at 10 or below.
        case Least: return oldAmt > targetAmount && newAmt < oldAmt;
        case Most:
        case MostEver: return oldAmt < targetAmount && newAmt > oldAmt;
        // For the other tags newAmt plays no part; it is enough that the target was not reached
        // before.
        default: return oldAmt < targetAmount;
    }
}

std::int32_t TaskHelper::GetTaskTagId(std::int32_t targetType) {
    const TaskMiscCfgItem* row = CfgProvider::Installed().TaskMiscCfgData->GetOrDefault(targetType);
    // 0 is also the Sum tag, so counts of a target without a row are added up.
    return row ? row->TagId : 0;
}

std::int32_t TaskHelper::SelectTaskAmt(const TaskRecordList& taskStateCollection, std::int32_t td, std::int64_t oldAmt) {
    const std::int32_t tag = GetTaskTagId(td);
    std::int64_t newAmt = oldAmt;
    for (const TaskRecord& record : taskStateCollection) {
        if (record.Td != td) continue;
        if (tag != SumSinceRestart) {
            // Counts that stand side by side give no merged value, so the amount stays at oldAmt.
            newAmt = Merged(tag, newAmt, record.Num).value_or(newAmt);
        } else if (record.Num > 0) {
            newAmt += record.Num;
        } else {
            // A 0 restarts at 1 and a negative count resets to 0, and the records after it are not
            // read: oldAmt 2 with records 3, 0, 5 gives 1.
            newAmt = record.Num == 0 ? 1 : 0;
            break;
        }
    }
    const auto amount = static_cast<std::int32_t>(newAmt);
    if (amount == newAmt) return amount;
    throw platform::OverflowError(fmt::format("td:{} newAmt:{} intAmt:{} 超过了 int 型上限", td, newAmt, amount));
}

void TaskHelper::MergeTaskRecord(TaskRecordList& taskStateCollection, const TaskRecord& taskRecord) {
    if (taskRecord.Num == 0) return;
    const auto same = std::ranges::find(taskStateCollection, taskRecord.Td, &TaskRecord::Td);
    const bool isNew = same == taskStateCollection.end();
    // A target without a record is merged with 0, so a first Sum count of 5 is stored as 5.
    const auto merged = Merged(GetTaskTagId(taskRecord.Td), isNew ? 0 : same->Num, taskRecord.Num);
    if (!merged) taskStateCollection.push_back(taskRecord);
    else if (isNew) taskStateCollection.emplace_back(taskRecord.Td, *merged);
    else *same = TaskRecord(taskRecord.Td, *merged);
}

void TaskHelper::MergeTaskRecord(TaskRecordList& taskStateCollection, const TaskRecordList& taskRecords) {
    // The two lists must be different objects, since appending to the list being walked would
    // invalidate the loop.
    for (const TaskRecord& record : taskRecords) MergeTaskRecord(taskStateCollection, record);
}

std::int32_t TaskHelper::PositiveMergeTaskAmt(std::int32_t td, std::int32_t newAmt, std::int32_t oldAmt) {
    switch (GetTaskTagId(td)) {
        case Least: return std::min(newAmt, oldAmt);
        // Both amounts describe the same progress, so even sums take the larger one: 7 and 5 give
        // 7, not 12.
        case Sum:
        case Most:
        case SumSinceRestart:
        case MostEver: return std::max(newAmt, oldAmt);
        default: return newAmt;
    }
}

bool TaskHelper::AvailableTargetTypeAmt(std::optional<TD> targetType, std::int32_t newAmt, std::int32_t oldAmt,
                                        std::int32_t targetAmount) {
    if (!targetType) return false;
    return CfgProvider::Installed().TaskMiscCfgData->AvailableTargetTypeAmt(targetType, newAmt, oldAmt, targetAmount);
}

}  // namespace Dorrik
