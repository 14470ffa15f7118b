// Rows that many tables share: tasks, and the windows in which activities are open.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table_buffer.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

// A row that names the text shown for it.
class II18NKey {
public:
    virtual ~II18NKey() = default;
    virtual std::pair<TD, std::string> GetI18NKey() const = 0;
    // Without a key of its own the target's name is the key: "TD_010101".
    static std::pair<TD, std::string> GetI18NKey(TD td, const std::optional<std::string>& defaultI18NKey);
};

// A task, read from a list of several kinds as std::unique_ptr<BaseTaskCfgItem>.
struct BaseTaskCfgItem : FamilyRow, II18NKey {
    std::int32_t TaskId{};
    TD TaskType{};
    std::int32_t TargetAmt{};
    std::vector<ResAmount> Rewards;
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(TaskType, I18NKey); }
    static std::unique_ptr<BaseTaskCfgItem> ReadFamily(TableBuffer& buffer);
    static void Members(auto& self, auto&& v) {
        v("taskId", self.TaskId), v("taskType", self.TaskType), v("targetAmt", self.TargetAmt), v("rewards", self.Rewards);
        v("I18NKey", self.I18NKey);
    }
};

struct TaskCfgItem : Row<TaskCfgItem, BaseTaskCfgItem> {};

struct ActivityCfgItem : Row<ActivityCfgItem> {
    std::int32_t Id{};
    DkDateTimeDuration Time;
    std::string Ext;
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Time", self.Time), v("Ext", self.Ext); }
};

}  // namespace Dorrik
