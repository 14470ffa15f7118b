// How a battle goes on: its periods, the stages in which events happen and functions open. Times count from its beginning.
#pragma once

#include <cstdint>
#include <unordered_set>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/BattleEvtId.hpp"
#include "enums/UnLockFunc.hpp"

namespace Dorrik {

struct BattlePeriodItem : BattleRow<BattlePeriodItem> {
    std::int32_t BattleId{};
    std::int32_t Stage{};
    std::int32_t StartTime{};
    std::int32_t EndTime{};  // no longer inside
    std::int32_t BmMult{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("stage", self.Stage), v("startTime", self.StartTime), v("endTime", self.EndTime);
        v("bmMult", self.BmMult);
    }
};

// Ask the copy of a battle.
struct BattlePeriodCfgData : BattleTable<BattlePeriodItem, &BattlePeriodItem::Stage> {
    std::int32_t MaxStage = 0;

    // The last one for a time outside them all.
    BattlePeriodItem& GetBattlePeriodItem(float timeOffset) const;

protected:
    void SerializeUnionMap() override;
};

struct BattleProcessCfgItem : BattleRow<BattleProcessCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Stage{};
    std::int32_t FromTime{};
    std::int32_t ToTime{};                 // no longer inside
    std::vector<std::int32_t> BattleEvts;  // BattleEvtId values
    std::vector<UnLockFunc> UnlockFunc;

    bool HasBattleEvt(BattleEvtId evtId) const { return _allBattleEvtIds.contains(evtId); }

    void PostInit();
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("stage", self.Stage), v("fromTime", self.FromTime), v("toTime", self.ToTime);
        v("battleEvts", self.BattleEvts), v("unlockFunc", self.UnlockFunc);
    }

private:
    std::unordered_set<BattleEvtId> _allBattleEvtIds;
};

// Ask the copy of a battle.
struct BattleProcessCfgData : BattleTable<BattleProcessCfgItem, &BattleProcessCfgItem::Stage> {
    std::int32_t MaxStage = 0;

    // The highest stage after the end of them all, 0 before the first and between two.
    std::int32_t GetStage(float timeOffset) const;
    // Null where there is none.
    BattleProcessCfgItem* GetBattleProcessCfgItem(std::int32_t stage) const;

protected:
    void SerializeUnionMap() override;

private:
    std::int32_t _maxTimeOffset = 0;
};

struct BattleEvtCfgItem : Row<BattleEvtCfgItem> {
    std::int32_t Id{};  // a BattleEvtId
    std::vector<std::int32_t> SuitFor;
    std::int32_t EvtType{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("suitFor", self.SuitFor), v("evtType", self.EvtType); }
};

struct BattleEvtCfgData : MapTable<BattleEvtCfgItem> {};

}  // namespace Dorrik
