/*
 * Finds the text key of a task and creates the task class that a blob's type id names.
 */
#include "config/core/task_items.hpp"

#include "config/economy/activity_rows.hpp"

namespace Dorrik {

std::pair<TD, std::string> II18NKey::GetI18NKey(TD td, const std::optional<std::string>& defaultI18NKey) {
    // An empty key counts as none.
    return {td, defaultI18NKey && !defaultI18NKey->empty() ? *defaultI18NKey : platform::EnumText(td)};
}

std::unique_ptr<BaseTaskCfgItem> BaseTaskCfgItem::ReadFamily(TableBuffer& buffer) {
    return buffer.ReadOneOf<BaseTaskCfgItem, TaskCfgItem, ActivityTaskCfgItem>();
}

}  // namespace Dorrik
