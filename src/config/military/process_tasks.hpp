// The tasks of a battle by chapters.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

struct ProcessTaskCfgItem : BattleRow<ProcessTaskCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Id{};       // of its battle only
    std::int32_t Chatper{};  // the chapter
    std::int32_t Typ{};
    TD TargetType{};
    std::int32_t TargetAmount{};
    std::vector<ResAmount> Rwds;
    std::int32_t StartTm{};
    std::int32_t EndTm{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("id", self.Id), v("chatper", self.Chatper), v("typ", self.Typ);
        v("targetType", self.TargetType), v("targetAmount", self.TargetAmount), v("rwds", self.Rwds), v("startTm", self.StartTm);
        v("endTm", self.EndTm);
    }
};

// A chapter, with the times of its first task.
struct ProcessStageCfgItem {
    std::int32_t BattleId{};
    std::int32_t Chatper{};
    std::int32_t StartTime{};
    std::int32_t EndTime{};

    std::int32_t BattleCfgId() const { return BattleId; }
};

// Only the copy of a battle has chapters.
struct ProcessTaskCfgData : BattleTable<ProcessTaskCfgItem, &ProcessTaskCfgItem::Id> {
    std::int32_t MaxChapter = 0;
    std::vector<ProcessStageCfgItem> ProcessItems;  // by their first tasks

    // The tasks of a chapter.
    std::vector<std::int32_t> GetOpenTaskIdArray(std::int32_t chapter) const;
    std::vector<ProcessTaskCfgItem*> GetOpenTaskList(std::int32_t chapter) const;
    // These are null where there is none.
    ProcessTaskCfgItem* GetOrDefault(std::int32_t taskId) const;
    const ProcessStageCfgItem* GetProcessStageCfgItem(std::int32_t chapter) const;
    const std::vector<ProcessStageCfgItem>& GetAllProcessStageCfgItem() const { return ProcessItems; }

protected:
    void SerializeUnionMap() override;
};

}  // namespace Dorrik
