// What shop screens show of anything on sale, whatever table it comes from.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_progress.hpp"
#include "enums/IAPType.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

// What the player has reached.
struct TicketTriggerInfo {
    std::int32_t MaxLadderScore{};
    std::int32_t TotalRegularScore{};
};

// What a player must have reached to see an offer.
struct TicketReachInfo {
    // 0 for nothing, 1 for the regular score, 2 for the ladder score, 3 for a facility's level and the regular score.
    std::int32_t TriggerType{};
    std::int32_t LadderScoreLimit{};
    std::int32_t RegularScoreLimit{};
    std::int32_t BattleCfgIdLimit{};  // 0 for any battle
    std::int32_t UnitTypeLimit{};     // the facility
    TD Ref_ReachTD{};                 // the target that counts its level
    std::int32_t ReachLevLimit{};

    // Without task records no facility's level is reached.
    bool IsReached(const TicketTriggerInfo& info) const;
    bool IsReached(const TicketTriggerInfo& info, const std::vector<TaskRecord>& taskRecords, std::int32_t battleCfgId) const;
};

struct StoreGoodsInfo {
    std::int32_t Id{};
    IAPType IapType{};
    std::int32_t LimitCnt{};
    std::int32_t PeriodLimitCnt{};
    std::int32_t TriggerType{};
    std::vector<std::int32_t> TriggerParam{};
    bool IsFree{};
    bool IsIap{};
    float Scale{};
    bool IsTicketGoods{};
    std::string DisplayPrimePrice{};
    std::string DisplayPrice{};
    const std::vector<ResAmount>* Rewards{};  // those of the table's row
    std::int32_t GroupId{};
    ::Dorrik::TicketReachInfo TicketReachInfo{};

    // 0 for no limit.
    std::int32_t GetTotalLimitCnt() const { return LimitCnt > 0 ? LimitCnt : std::max(PeriodLimitCnt, 0); }
    // Where the free and the main package of the group are shown.
    std::int32_t EvtTriggerFreePkgDisplayIndex() const { return GroupId + 1; }
    std::int32_t EvtTriggerMainPkgDisplayIndex() const { return GroupId + 2; }
    bool IsMonthlyCard() const { return IapType == IAPType::MonthlyCard; }
    bool IsGiftType() const {
        using enum IAPType;
        constexpr std::array gifts{NoviceOffer, DailyOffer,     HolidayOffer,      WeekendOffer,
                                   TeamOffer,   FlashSaleOffer, BattleTriggerOffer};
        return std::ranges::find(gifts, IapType) != gifts.end();
    }
    bool IsReached(const TicketTriggerInfo& info) const { return TicketReachInfo.IsReached(info); }
    bool IsReached(const TicketTriggerInfo& info, const std::vector<TaskRecord>& taskRecords, std::int32_t battleCfgId) const {
        return TicketReachInfo.IsReached(info, taskRecords, battleCfgId);
    }
};

// A table of goods, which are found by their kind too.
template <class R>
struct GoodsTable : IdTable<R> {
    // In the order of the table. Null for a kind that has none.
    const std::vector<R*>* GetList(IAPType iapType) const {
        const auto found = _iapTypeListDict.find(iapType);
        return found == _iapTypeListDict.end() ? nullptr : &found->second;
    }

    void PostInit() {
        for (R* row : this->DataList()) _iapTypeListDict[row->IapType].push_back(row);
    }

private:
    std::map<IAPType, std::vector<R*>> _iapTypeListDict;
};

}  // namespace Dorrik
