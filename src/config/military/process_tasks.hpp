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

struct ProcessTaskCfgData : BattleTable<ProcessTaskCfgItem, &ProcessTaskCfgItem::Id> {};

}  // namespace Dorrik
