// The lines on which troops travel between cities.
#pragma once

#include <cstdint>

#include "config/core/battle_tables.hpp"
#include "enums/ArmyType.hpp"

namespace Dorrik {

struct TransportLineCfgItem : BattleRow<TransportLineCfgItem> {
    std::int32_t BattleId{};
    std::int32_t TransmitLine{};  // of its battle only; its range tells the kind of line
    std::int32_t FromCity{};
    std::int32_t PassCity{};
    std::int32_t ToCity{};

    ::Dorrik::ArmyType ArmyType() const;

    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("transmitLine", self.TransmitLine), v("fromCity", self.FromCity);
        v("passCity", self.PassCity), v("toCity", self.ToCity);
    }
};

// Only the copy of a battle finds lines without its id.
struct TransportLineData : BattleTable<TransportLineCfgItem, &TransportLineCfgItem::TransmitLine> {
    // Lines 1000 to 1999 go by air, 2000 to 2999 by water, all others over land.
    static constexpr ArmyType GetLineArmyType(std::int32_t transmitLine) {
        return transmitLine >= 1000 && transmitLine < 2000   ? ArmyType::AirForce
               : transmitLine >= 2000 && transmitLine < 3000 ? ArmyType::Navy
                                                             : ArmyType::Army;
    }
    static constexpr bool IsLandLine(std::int32_t transmitLine) { return GetLineArmyType(transmitLine) == ArmyType::Army; }
    static constexpr bool IsAirLine(std::int32_t transmitLine) { return GetLineArmyType(transmitLine) == ArmyType::AirForce; }
    static constexpr bool IsWaterLine(std::int32_t transmitLine) { return GetLineArmyType(transmitLine) == ArmyType::Navy; }

    // Null where there is none.
    TransportLineCfgItem* GetTransportLineCfgItem(std::int32_t transmitLine) const;
    // The last land line through a city; 0 where there is none.
    std::int32_t GetPassCityLandTransmitLine(std::int32_t cityId) const;

protected:
    void SerializeUnionMap() override;

private:
    platform::OrderedMap<std::int32_t, std::int32_t> _landCityTransmitLineDict;
};

}  // namespace Dorrik
