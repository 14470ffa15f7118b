/*
 * Checks that the number of a transport line decides its army, and that lines are looked up within
 * one battle. The lookup by line number works on the provider's battle views but finds nothing in
 * the whole installed table.
 */
#include "config/military/transport_lines.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

namespace Dorrik {

namespace {

TransportLineCfgItem Line(std::int32_t battle, std::int32_t id, std::int32_t through) {
    TransportLineCfgItem line;
    line.BattleId = battle, line.TransmitLine = id, line.PassCity = through;
    return line;
}

}  // namespace

TEST(TransportLines, AreOfAnArmyByTheirNumber) {
    using enum ArmyType;
    // 1000 to 1999 is air and 2000 to 2999 is water; numbers outside these ranges, negative ones
    // included, are land.
    for (const auto& [line, army] :
         {std::pair(-5, Army), {999, Army}, {1000, AirForce}, {1999, AirForce}, {2000, Navy}, {2999, Navy}, {3000, Army}}) {
        EXPECT_EQ(Line(7, line, 0).ArmyType(), army) << line;
        EXPECT_EQ(TransportLineData::IsLandLine(line), army == Army);
        EXPECT_EQ(TransportLineData::IsAirLine(line), army == AirForce);
        EXPECT_EQ(TransportLineData::IsWaterLine(line), army == Navy);
    }
}

TEST(TransportLines, PassCities) {
    TestTables()
        .With(&Tables::TransportLineData, Line(7, 5, 40), Line(7, 9, 40), Line(7, 1500, 40), Line(7, 2500, 41), Line(3, 6, 42))
        .Install();
    const auto lines = CfgProvider::GetTransportLineData(7);
    EXPECT_EQ(lines->GetTransportLineCfgItem(1500), lines->Get(7, 1500));
    EXPECT_EQ(lines->GetTransportLineCfgItem(6), nullptr);
    EXPECT_EQ(lines->GetPassCityLandTransmitLine(40), 9);
    EXPECT_EQ(lines->GetPassCityLandTransmitLine(41), 0);

    // A battle without lines still gets an empty view that can be queried, not null.
    const auto none = CfgProvider::GetTransportLineData(8);
    EXPECT_EQ(none->GetTransportLineCfgItem(5), nullptr);
    EXPECT_EQ(none->GetPassCityLandTransmitLine(40), 0);
    EXPECT_EQ(CfgProvider::Installed().TransportLineData->GetTransportLineCfgItem(5), nullptr);
}

}  // namespace Dorrik
