/*
 * Finds transport lines by number within the current battle, and land lines by the city they pass,
 * through a map built from the rows.
 */
#include "config/military/transport_lines.hpp"

namespace Dorrik {

ArmyType TransportLineCfgItem::ArmyType() const { return TransportLineData::GetLineArmyType(TransmitLine); }

TransportLineCfgItem* TransportLineData::GetTransportLineCfgItem(std::int32_t transmitLine) const {
    return Get(BattleCfgId(), transmitLine);
}

std::int32_t TransportLineData::GetPassCityLandTransmitLine(std::int32_t cityId) const {
    const auto found = _landCityTransmitLineDict.find(cityId);
    return found == _landCityTransmitLineDict.end() ? 0 : found->second;
}

void TransportLineData::SerializeUnionMap() {
    for (const TransportLineCfgItem* line : DataList())
        if (IsLandLine(line->TransmitLine)) _landCityTransmitLineDict[line->PassCity] = line->TransmitLine;
}

}  // namespace Dorrik
