/*
 * Sorts unit codes by kind and converts between codes and the string ids of the tables. GetTag is
 * where a code gets its traits, and questions about a code in the header, such as IsFort, go
 * through it. GetUnitCode and GetCountry take an id apart, while GetCfgId puts one together.
 * IsValidUnitId combines the parsing with a look into the installed upgrade table.
 */
#include "config/progression/mini_game_unit_codes.hpp"

#include "config/core/cfg_provider.hpp"
#include "config/progression/mini_game_units.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik::BO {

UnitTag UnitTagUtils::GetTag(UnitCode unitCode) {
    constexpr UnitTag troop = UnitTag::BuildByTap | UnitTag::Troop | UnitTag::HasMilitary;
    constexpr UnitTag weapon = UnitTag::BuildByTap | UnitTag::SuperWeapon;
    switch (unitCode) {
        case UnitCode::E1:
        case UnitCode::E2:
        case UnitCode::E3: return troop | UnitTag::Soldier;
        // E4 counts as both a troop and a super weapon, so IsSoldier and IsSuperWeapon are both
        // true for it.
        case UnitCode::E4: return troop | UnitTag::Soldier | UnitTag::SuperWeapon;
        case UnitCode::T1:
        case UnitCode::T2:
        case UnitCode::T3:
        case UnitCode::T4:
        case UnitCode::T5:
        case UnitCode::T6:
        case UnitCode::T7:
        case UnitCode::T8: return troop | UnitTag::Tank;
        case UnitCode::C1:
        case UnitCode::M1:
        // Forts carry neither Troop nor HasMilitary.
        case UnitCode::M2: return UnitTag::BuildByTap | UnitTag::Fort | UnitTag::IgnoreMoveCommand;
        case UnitCode::M3:
        case UnitCode::M4:
        case UnitCode::M8:
        case UnitCode::M9: return weapon;
        case UnitCode::M5:
        case UnitCode::M6:
        case UnitCode::M7: return weapon | UnitTag::Aircraft;
        default: return UnitTag::Empty;
    }
}

UnitCode UnitCodeUtils::GetUnitCode(std::string_view cfgId) {
    // C1 is the one id without a country, so it has to be matched before the suffix test.
    if (cfgId == UnitCfgId::C1) return UnitCode::C1;
    if (!cfgId.ends_with("_1") && !cfgId.ends_with("_2")) return UnitCode::None;
    UnitCode code;
    UnitCodeExtensions::TryParse(cfgId.substr(0, cfgId.size() - 2), code);
    // "E1_2" is cut to "E1" and gives E1. "C1_1" is refused because C1 takes no country, and
    // Basecamp is refused with either suffix.
    return code == UnitCode::C1 || code == UnitCode::Basecamp ? UnitCode::None : code;
}

std::string UnitCodeUtils::GetCfgId(UnitCode unitCode, std::int32_t country) {
    const std::string name = platform::EnumText(unitCode);
    // E1 with country 2 gives "E1_2"; for C1 the country is ignored.
    return unitCode == UnitCode::C1 ? name : name + "_" + std::to_string(country);
}

std::int32_t UnitCodeUtils::GetCountry(std::string_view cfgId) {
    const auto parts = platform::Split(cfgId, '_');
    // "E1_2" gives 2. "C1" has a single part and gives 1, as does a second part that is no number.
    return parts.size() < 2 ? 1 : platform::ParseInteger<std::int32_t>(parts[1]).value_or(1);
}

bool UnitCodeUtils::IsValidUnitId(std::string_view cfgId) {
    // The code is tested first, so an id without one never reaches the table.
    return GetUnitCode(cfgId) != UnitCode::None &&
           CfgProvider::Installed().MiniGameArmsUpgradeCfgData->GetOrDefault(std::string(cfgId));
}

}  // namespace Dorrik::BO
