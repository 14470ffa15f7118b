/*
 * Nothing is kept between calls: each one goes to the installed configuration anew and passes on
 * what a table there holds or works out.
 */
#include "config/progression/cfg_agent.hpp"

#include "config/core/cfg_provider.hpp"
#include "config/core/world_constants.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_ranks.hpp"
#include "config/progression/facilities.hpp"

namespace Dorrik {

platform::Vec2Int CfgAgent::CityAreaSize() { return CfgProvider::Installed().MiscCfgData->CityAreaSizeInt; }

platform::Vec2Int CfgAgent::GetFacilitySize(std::int32_t typeId) {
    return CfgProvider::Installed().FaciSizeCfgData->GetFacilitySize(typeId);
}

std::int32_t CfgAgent::GetTroopPopu(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetTroopPopu(typeId);
}

std::int32_t CfgAgent::GetFixedBuilderCount() { return CfgProvider::Installed().MiscCfgData->CityBuilderCount; }

std::int32_t CfgAgent::CalcTroopMilitaryGrade(std::int32_t initPopu, std::int32_t killPopu) {
    // Both numbers become floats before the division, which keeps the fraction: 50 killed against
    // 200 at the start gives 0.25, where whole numbers would give 0.
    const float killRate = static_cast<float>(killPopu) / static_cast<float>(initPopu);
    return CfgProvider::Installed().ArmsRankExpCfgData->GetGrade(killRate);
}

}  // namespace Dorrik
