/*
 * Derives the fields of a ticket-store row that its table doesn't hold: price texts, group and
 * conditions. PostInit reads the loaded columns, so they must be set before it runs, and its last
 * step packs the row into the form shop screens use.
 */
#include "config/economy/ticket_store.hpp"

#include <cmath>

#include "config/core/item_at.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

namespace {

std::string RoundedUp(float price) { return std::to_string(platform::SaturatedInt32(std::ceil(price))); }

// The target that counts the level of such a facility.
TD LevelTarget(std::int32_t unitType) {
    switch (unitType) {
        case UnitType::Airport: return TD::TD_030209;
        case UnitType::Barrack: return TD::TD_030206;
        case UnitType::ArmorBase: return TD::TD_030207;
        case UnitType::ArtilleryBase: return TD::TD_030208;
        case UnitType::Seaport: return TD::TD_030216;
        default: return TD::None;
    }
}

}  // namespace

void TicketStoreCfgItem::PostInit() {
    IsFree = Price == 0;
    DisplayPrice = RoundedUp(Price);
    // A scale of 0 means no discount and must not reach the division. A price of 30 at scale 0.5
    // shows 60.
    DisplayPrimePrice = RoundedUp(Scale == 0 ? Price : Price / Scale);
    // Integer division drops the units: index 47 gives group 40, whose free and main packages are
    // then shown at 41 and 42.
    if (IapType == IAPType::EvtTriggerOffer) GroupId = DisplayIndex / 10 * 10;

    TicketReachInfo.TriggerType = TriggerType;
    switch (TriggerType) {
        case 1: TicketReachInfo.RegularScoreLimit = ItemAt(TriggerParam, 0); break;
        case 2: TicketReachInfo.LadderScoreLimit = ItemAt(TriggerParam, 0); break;
        case 3:
            TicketReachInfo.RegularScoreLimit = ItemAt(TriggerParam, 0);
            TicketReachInfo.BattleCfgIdLimit = ItemAt(TriggerParam, 1);
            TicketReachInfo.UnitTypeLimit = ItemAt(TriggerParam, 2);
            // Needs UnitTypeLimit from the line before.
            TicketReachInfo.Ref_ReachTD = LevelTarget(TicketReachInfo.UnitTypeLimit);
            TicketReachInfo.ReachLevLimit = ItemAt(TriggerParam, 3);
            break;
        default: break;
    }
    // Stays last, as the conversion copies the fields derived above.
    StoreGoodsInfo = *this;
}

TicketStoreCfgItem::operator ::Dorrik::StoreGoodsInfo() const {
    // Rewards points into this row, so the row must stay in place while the info is used.
    return {.Id = Id,
            .IapType = IapType,
            .LimitCnt = LimitCnt,
            .PeriodLimitCnt = PeriodLimitCnt,
            .TriggerType = TriggerType,
            .TriggerParam = TriggerParam,
            .IsFree = IsFree,
            .Scale = Scale,
            .IsTicketGoods = true,
            .DisplayPrimePrice = DisplayPrimePrice,
            .DisplayPrice = DisplayPrice,
            .Rewards = &Rewards,
            .GroupId = GroupId,
            .TicketReachInfo = TicketReachInfo};
}

}  // namespace Dorrik
