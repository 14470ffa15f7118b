// What tickets buy.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/economy/store_goods.hpp"

namespace Dorrik {

struct TicketStoreCfgItem : Row<TicketStoreCfgItem> {
    std::int32_t Id{};
    IAPType IapType{};
    std::int32_t DisplayIndex{};  // the tens are the group of an offer that an event triggers
    float Price{};                // 0 for free
    float Scale{};                // the discount that is in the price
    std::int32_t Weight{};
    std::vector<ResAmount> Rewards;
    std::int32_t PacketRwd{};
    std::int32_t PacketNum{};
    std::int32_t LimitCnt{};  // in all; 0 or less where only the period counts
    std::int32_t PeriodLimitCnt{};
    std::int32_t TriggerType{};  // see TicketReachInfo
    std::vector<std::int32_t> TriggerParam;
    std::int32_t EvtTriggerType{};

    bool IsFree = false;
    std::string DisplayPrice;
    std::string DisplayPrimePrice;  // without the discount
    std::int32_t GroupId = 0;       // of an offer that an event triggers
    ::Dorrik::TicketReachInfo TicketReachInfo;
    ::Dorrik::StoreGoodsInfo StoreGoodsInfo;

    bool IsReached(const TicketTriggerInfo& info) const { return TicketReachInfo.IsReached(info); }
    bool IsReached(const TicketTriggerInfo& info, const std::vector<TaskRecord>& taskRecords, std::int32_t battleCfgId) const {
        return TicketReachInfo.IsReached(info, taskRecords, battleCfgId);
    }
    operator ::Dorrik::StoreGoodsInfo() const;

    void PostInit();
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("iapType", self.IapType), v("displayIndex", self.DisplayIndex), v("price", self.Price);
        v("scale", self.Scale), v("weight", self.Weight), v("rewards", self.Rewards), v("packetRwd", self.PacketRwd);
        v("packetNum", self.PacketNum), v("limitCnt", self.LimitCnt), v("periodLimitCnt", self.PeriodLimitCnt);
        v("triggerType", self.TriggerType), v("triggerParam", self.TriggerParam), v("evtTriggerType", self.EvtTriggerType);
    }
};

struct TicketStoreCfgData : GoodsTable<TicketStoreCfgItem> {
    // Ids of goods.
    static constexpr std::int32_t DailyFreeOfferId = 0;
    static constexpr std::int32_t WarOrderKey = 901;
    static constexpr std::int32_t GoldWarOrderKey = 902;
};

}  // namespace Dorrik
