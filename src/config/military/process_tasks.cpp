/*
 * Finds the tasks of a battle by chapter or id, and condenses them into one stage per chapter.
 * SerializeUnionMap builds MaxChapter and ProcessItems from the rows, and the stage lookups depend
 * on it having run.
 */
#include "config/military/process_tasks.hpp"

#include "config/core/row_search.hpp"

namespace Dorrik {

std::vector<std::int32_t> ProcessTaskCfgData::GetOpenTaskIdArray(std::int32_t chapter) const {
    std::vector<std::int32_t> ids;
    for (const ProcessTaskCfgItem* task : GetOpenTaskList(chapter)) ids.push_back(task->Id);
    return ids;
}

std::vector<ProcessTaskCfgItem*> ProcessTaskCfgData::GetOpenTaskList(std::int32_t chapter) const {
    return AllRows(DataList(), [&](const ProcessTaskCfgItem& task) { return task.Chatper == chapter; });
}

ProcessTaskCfgItem* ProcessTaskCfgData::GetOrDefault(std::int32_t taskId) const {
    return FirstRow(DataList(), [&](const ProcessTaskCfgItem& task) { return task.Id == taskId; });
}

const ProcessStageCfgItem* ProcessTaskCfgData::GetProcessStageCfgItem(std::int32_t chapter) const {
    const auto found = std::ranges::find(ProcessItems, chapter, &ProcessStageCfgItem::Chatper);
    // Points into ProcessItems, so it stays valid only until that vector grows or is replaced.
    return found == ProcessItems.end() ? nullptr : &*found;
}

void ProcessTaskCfgData::SerializeUnionMap() {
    // Reads the first task directly, so the table must have at least one row here.
    MaxChapter = Highest(DataList(), &ProcessTaskCfgItem::Chatper, DataList()[0]->Chatper);
    // The first task of a chapter sets its times; later ones find the stage already there and are
    // passed over.
    for (const ProcessTaskCfgItem* task : DataList())
        if (!GetProcessStageCfgItem(task->Chatper))
            ProcessItems.push_back({task->BattleId, task->Chatper, task->StartTm, task->EndTm});
}

}  // namespace Dorrik
