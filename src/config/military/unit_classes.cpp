/*
 * Looks up the classes of a unit type in the installed tables and translates special commands and
 * countries into what battle and sound need. Apart from the variety, each type lookup passes the
 * id on to a single table. The two translations at the end use no table, so they work before a
 * configuration is installed.
 */
#include "config/military/unit_classes.hpp"

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/facility_attributes.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

NaviType UnitTypeUtils::GetNaviType(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetNaviType(typeId);
}
std::int32_t UnitTypeUtils::GetUnitTag(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetUnitTag(typeId);
}
UnitArmorType UnitTypeUtils::GetArmorType(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetArmorType(typeId);
}
UnitVariety UnitTypeUtils::GetUnitVariety(std::int32_t typeId) {
    const Tables& tables = CfgProvider::Installed();
    // Ids from 1001 to 9999 go to the table of arms. All other numbers, even negative ones, are
    // left to the facility table.
    return UnitType::IsTroop(typeId) ? tables.ArmsBattleAttrCfgData->GetUnitVariety(typeId)
                                     : tables.FacilityBattleAttrCfgData->GetUnitVariety(typeId);
}

BfCmd UnitSpecCmdUtils::Convert(UnitSpecCmd specCmd) {
    // A value that equals no case leaves the switch and becomes None, so a new single command
    // needs its own case.
    switch (specCmd) {
        case UnitSpecCmd::Attack: return BfCmd::攻击;
        case UnitSpecCmd::Occupy: return BfCmd::部队占领;
        case UnitSpecCmd::BuildDefence: return BfCmd::工事;
        case UnitSpecCmd::InfantryAmbush: return BfCmd::步兵埋伏;
        case UnitSpecCmd::Patrol: return BfCmd::巡逻;
        case UnitSpecCmd::RapidMove: return BfCmd::急行军;
        case UnitSpecCmd::Airdrop: return BfCmd::空投;
        case UnitSpecCmd::Debark: return BfCmd::登陆;
        case UnitSpecCmd::Bomb: return BfCmd::轰炸;
        case UnitSpecCmd::SonarScan: return BfCmd::扫描;
        case UnitSpecCmd::ListTroop: return BfCmd::部队列表;
        case UnitSpecCmd::SubmarineDive: return BfCmd::下潜;
        case UnitSpecCmd::SubmarineSurface: return BfCmd::上浮;
        case UnitSpecCmd::SubmarineAmbush: return BfCmd::潜艇伏击;
    }
    return BfCmd::None;
}

BattleCountry CountryUtils::GetUnitCountry(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsMiscCfgData->GetCountry(typeId);
}

std::string CountryUtils::GetUnitAudioSuffix(BattleCountry country, float& volumeScale) {
    // Set before the switch, so each return leaves the caller a factor. MG gets 0.7 but shares the
    // suffix _EN.
    volumeScale = country == BattleCountry::MG ? 0.7f : 1;
    switch (country) {
        case BattleCountry::DG: return "_DE";
        case BattleCountry::SL: return "_RU";
        default: return "_EN";
    }
}

}  // namespace Dorrik
