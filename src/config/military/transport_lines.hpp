// The lines on which supplies travel between cities.
#pragma once

#include <cstdint>

#include "config/core/battle_tables.hpp"

namespace Dorrik {

struct TransportLineCfgItem : BattleRow<TransportLineCfgItem> {
    std::int32_t BattleId{};
    std::int32_t TransmitLine{};  // of its battle only; its range tells the kind of line
    std::int32_t FromCity{};
    std::int32_t PassCity{};
    std::int32_t ToCity{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("transmitLine", self.TransmitLine), v("fromCity", self.FromCity);
        v("passCity", self.PassCity), v("toCity", self.ToCity);
    }
};

struct TransportLineData : BattleTable<TransportLineCfgItem, &TransportLineCfgItem::TransmitLine> {};

}  // namespace Dorrik
