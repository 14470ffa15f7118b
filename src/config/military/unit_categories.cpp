/*
 * Answers which category flags a type has. The installed table of arms can give the whole set, or
 * it is joined here from a facility's fixed category and the flags of the unit sub type.
 */
#include "config/military/unit_categories.hpp"

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"

namespace Dorrik {

UnitCategory UnitCategoryUtils::GetUnitCategory(std::int32_t typeId) {
    return CfgProvider::Installed().ArmsBattleAttrCfgData->GetUnitCategory(typeId);
}

UnitCategory UnitCategoryUtils::GetUnitCategory_Manual(std::int32_t typeId) {
    return GetUnitFixedCategory(typeId) | GetUnitCategoryBySubType(UnitType::GetUnitSubType(typeId));
}

UnitCategory UnitCategoryUtils::GetUnitFixedCategory(std::int32_t typeId) {
    return UnitType::IsFacility(typeId) ? UnitKind::Of(typeId).Category : UnitCategory::None;
}

UnitCategory UnitCategoryUtils::GetUnitCategoryBySubType(std::int32_t subType) {
    using enum UnitCategory;
    switch (subType) {
        case 104:
        case 207: return 拖拽部队;
        // 206 carries both flags, so IsTowedTroop and IsAttackCmdUseStereoArrow both hold for it.
        case 206: return 拖拽部队 | 立体箭头攻击;
        case 304:
        case 306:
        case 403:
        case 407:
        case 408:
        case 503: return 立体箭头攻击;
        default: return None;
    }
}

}  // namespace Dorrik
