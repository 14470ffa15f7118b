/*
 * Selects growth tasks by what opens them, a chapter or an earlier task, and looks up a chapter's
 * reward. The lists come from a filter on `Pre()` over the table's rows, and the id arrays are
 * read off such lists. `GetMainPageTaskList` keeps its result for later calls; the other lists are
 * filtered afresh each time.
 */
#include "config/progression/growth_tasks.hpp"

#include <algorithm>

#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

using TaskList = GrowUpTaskCfgData::TaskList;

// A row with `PreTask` 0, `PreChapter` 2 and `Typ` 3 belongs to chapter 2. With `PreTask` 7 it
// would answer to 7 instead.
TaskList MainPageTasks(const TaskList& rows, std::int32_t chapter) {
    return AllRows(rows, [&](const GrowUpTaskCfgItem& row) { return row.IsMainPageTask() && row.Pre() == chapter; });
}

std::vector<std::int32_t> Ids(const TaskList& rows) {
    std::vector<std::int32_t> ids;
    for (const GrowUpTaskCfgItem* row : rows) ids.push_back(row->Id);
    return ids;
}

}  // namespace

std::int32_t GrowUpTaskCfgData::MaxChapter() const {
    if (DataList().empty()) throw platform::InvalidOperationError("There are no growth tasks.");
    return (*std::ranges::max_element(DataList(), {}, &GrowUpTaskCfgItem::PreChapter))->PreChapter;
}

const TaskList& GrowUpTaskCfgData::GetMainPageTaskList(std::int32_t chapter) const {
    // A chapter without tasks gets an entry too, so its filter runs just once. Adding chapters to
    // a std::map leaves earlier references valid.
    const auto [entry, isNew] = _chapterTaskList.try_emplace(chapter);
    if (isNew) entry->second = MainPageTasks(DataList(), chapter);
    return entry->second;
}

std::int32_t GrowUpTaskCfgData::GetMainPageTaskListCount(std::int32_t chapter) const {
    return static_cast<std::int32_t>(MainPageTasks(DataList(), chapter).size());
}

std::vector<std::int32_t> GrowUpTaskCfgData::GetAllMainPageTaskIdArray(std::int32_t chapter) const {
    return Ids(MainPageTasks(DataList(), chapter));
}

TaskList GrowUpTaskCfgData::GetOpenTaskList(std::int32_t chapter) const {
    return AllRows(DataList(), [&](const GrowUpTaskCfgItem& row) { return row.Pre() == chapter; });
}

std::vector<std::int32_t> GrowUpTaskCfgData::GetOpenTaskIdArray(std::int32_t chapter) const {
    return Ids(GetOpenTaskList(chapter));
}

TaskList GrowUpTaskCfgData::GetOpenTaskListAndCollectInStart(std::int32_t chapter) const {
    return AllRows(DataList(), [&](const GrowUpTaskCfgItem& row) { return row.Pre() == chapter || row.CollectInStart; });
}

platform::OrderedMap<std::int32_t, GrowUpTaskCfgItem*> GrowUpTaskCfgData::GetNextTaskCfgItems(std::int32_t taskId) const {
    platform::OrderedMap<std::int32_t, GrowUpTaskCfgItem*> next;
    // Of rows with the same id the last one stays.
    for (GrowUpTaskCfgItem* row : GetOpenTaskList(taskId)) next[row->Id] = row;
    return next;
}

const std::vector<ResAmount>& GrowUpChapterRwdCfgData::GetReward(std::int32_t chapter) const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::vector<ResAmount> none;
    const GrowUpChapterRwdItem* row = Get(BattleCfgId(), chapter);
    return row ? row->Rwds : none;
}

}  // namespace Dorrik
