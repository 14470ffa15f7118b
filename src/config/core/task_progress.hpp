// Progress in tasks: counts for each kind of target, and how they combine. The merge tag in the table of targets says whether two
// counts of a kind are added, the larger is kept, or both stand side by side.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "config/core/table.hpp"
#include "enums/PageNo.hpp"
#include "enums/TD.hpp"
#include "enums/TaskJumpType.hpp"

namespace Dorrik {

class TaskRecord {
public:
    std::int32_t Td{};
    std::int64_t Num{};

    // A record without a target is an ArgumentError.
    TaskRecord() = default;
    TaskRecord(std::int32_t td, std::int64_t amt);
    TaskRecord(TD tt, std::int64_t amt);
    // They set a count that restarts back to nothing, or to one.
    static TaskRecord GenResetRecord(TD td) { return {td, -1}; }
    static TaskRecord GenRestartRecord(TD td) { return {td, 0}; }

    // An OverflowError for a count beyond 32 bits.
    std::int32_t Amt() const;
    bool SameType(const TaskRecord& other) const { return Td == other.Td; }
    bool operator==(const TaskRecord&) const = default;
    std::int32_t GetHashCode() const;

    static void Members(auto& self, auto&& v) { v("Td", self.Td), v("Num", self.Num); }
};

// A kind of target, and where the task's "go" leads.
struct TaskMiscCfgItem : Row<TaskMiscCfgItem> {
    std::int32_t Id{};  // a TD
    std::int32_t TagId{};
    std::int32_t TypeId{};
    PageNo PageId{};
    TaskJumpType JumpType{};
    std::int32_t JumpUnitType{};
    std::int32_t JumpUnitMinLevel{};
    std::int32_t JumpUnitMaxLevel{};
    std::int32_t RedirectId{};
    bool IsBattleTask{};
    std::int32_t IconIndex{};

    // Whether the task counts in a battle, where it may be meant for one only.
    bool CheckBattleCfgId(std::int32_t battleCfgId, std::int32_t targetBattleCfgId) const {
        return !IsBattleTask || targetBattleCfgId == 0 || battleCfgId == targetBattleCfgId;
    }

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tagId", self.TagId), v("typeId", self.TypeId), v("pageId", self.PageId);
        v("jumpType", self.JumpType), v("jumpUnitType", self.JumpUnitType), v("jumpUnitMinLevel", self.JumpUnitMinLevel);
        v("jumpUnitMaxLevel", self.JumpUnitMaxLevel), v("redirectId", self.RedirectId);
        v("isBattleTask", self.IsBattleTask), v("iconIndex", self.IconIndex);
    }
};

struct TaskMiscCfgData : MapTable<TaskMiscCfgItem> {
    using MapTable::GetOrDefault;
    TaskMiscCfgItem* GetOrDefault(TD targetType) const { return GetOrDefault(static_cast<std::int32_t>(targetType)); }
    // Whether the change still counts towards the target amount. Never for an unknown target.
    bool AvailableTargetTypeAmt(std::optional<TD> targetType, std::int32_t newAmt, std::int32_t oldAmt,
                                std::int32_t targetAmount) const;
};

// The rules by the installed table set.
class TaskHelper {
public:
    using TaskRecordList = std::vector<TaskRecord>;

    // 0 for an unknown target.
    static std::int32_t GetTaskTagId(std::int32_t targetType);

    // All counts of a target together with the old amount. An OverflowError for a result beyond 32 bits.
    static std::int32_t SelectTaskAmt(const TaskRecordList& taskStateCollection, std::int32_t td, std::int64_t oldAmt);
    static std::int32_t SelectTaskAmt(const TaskRecordList& taskStateCollection, TD td, std::int64_t oldAmt) {
        return SelectTaskAmt(taskStateCollection, static_cast<std::int32_t>(td), oldAmt);
    }

    // Into the first record of the same target, or as a new one. A count of 0 changes nothing.
    static void MergeTaskRecord(TaskRecordList& taskStateCollection, const TaskRecord& taskRecord);
    static void MergeTaskRecord(TaskRecordList& taskStateCollection, const TaskRecordList& taskRecords);

    // Of two states of one amount, the one that holds.
    static std::int32_t PositiveMergeTaskAmt(std::int32_t td, std::int32_t newAmt, std::int32_t oldAmt);

    // The player's list, new if there was none. It stays in its place until the map gets another player.
    static TaskRecordList& TaskRecords(platform::OrderedMap<std::int64_t, TaskRecordList>& dict, std::int64_t playerId) {
        return dict[playerId];
    }

    static bool AvailableTargetTypeAmt(std::optional<TD> targetType, std::int32_t newAmt, std::int32_t oldAmt,
                                       std::int32_t targetAmount);
};

}  // namespace Dorrik
