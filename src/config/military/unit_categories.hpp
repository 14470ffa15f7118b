// What kind of unit a type is, finer than its variety: a set of UnitCategory flags.
#pragma once

#include <cstdint>

#include "config/military/unit_flags.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

class UnitCategoryUtils {
public:
    // By its arm or facility, and by its unit sub type, as the installed configuration has it.
    static UnitCategory GetUnitCategory(std::int32_t typeId);
    // The same without the arm.
    static UnitCategory GetUnitCategory_Manual(std::int32_t typeId);
    static UnitCategory GetUnitFixedCategory(std::int32_t typeId);  // of facilities
    static UnitCategory GetUnitCategoryBySubType(std::int32_t subType);

    static constexpr bool HasAll(UnitCategory tag, UnitCategory value) { return (tag & value) == value; }
    static constexpr bool HasAny(UnitCategory tag, UnitCategory value) { return (tag & value) != UnitCategory::None; }

    // Is轻步兵(category) and so on.
#define IS_CATEGORY(name) \
    static constexpr bool Is##name(UnitCategory category) { return HasAny(category, UnitCategory::name); }
    IS_CATEGORY(轻步兵)
    IS_CATEGORY(摩托步兵)
    IS_CATEGORY(侦察车)
    IS_CATEGORY(轻型坦克)
    IS_CATEGORY(中型坦克)
    IS_CATEGORY(重型坦克)
    IS_CATEGORY(反坦克炮)
    IS_CATEGORY(坦克歼击车)
    IS_CATEGORY(突击炮)
    IS_CATEGORY(高射炮)
    IS_CATEGORY(榴弹炮)
    IS_CATEGORY(自行火炮)
    IS_CATEGORY(侦察机)
    IS_CATEGORY(运输机)
    IS_CATEGORY(轰炸机)
    IS_CATEGORY(俯冲轰炸机)
    IS_CATEGORY(战斗机)
    IS_CATEGORY(运输船)
    IS_CATEGORY(驱逐舰)
    IS_CATEGORY(潜艇)
    IS_CATEGORY(巡洋舰)
    IS_CATEGORY(战列舰)
    IS_CATEGORY(航空母舰)
#undef IS_CATEGORY

    static constexpr bool IsScoutVehicle(UnitCategory category) { return Is侦察车(category); }
    static constexpr bool IsLightTank(UnitCategory category) { return Is轻型坦克(category); }
    static constexpr bool IsTankDestroyer(UnitCategory category) { return Is坦克歼击车(category); }
    static constexpr bool IsBomberPlane(UnitCategory category) { return Is轰炸机(category); }
    static constexpr bool IsBridge(UnitCategory category) { return HasAny(category, UnitCategory::桥梁); }
    static constexpr bool IsGeneralTurret(UnitCategory category) { return HasAny(category, UnitCategory::炮塔); }
    static constexpr bool IsEmpireFort(UnitCategory category) { return HasAny(category, UnitCategory::帝国要塞); }
    static constexpr bool IsFamousCityTurret(UnitCategory category) { return HasAny(category, UnitCategory::名城炮塔); }
    static constexpr bool IsFamousCityHq(UnitCategory category) { return HasAny(category, UnitCategory::名城); }
    static constexpr bool IsFamousCityTacticalDep(UnitCategory category) { return HasAny(category, UnitCategory::名城指挥部); }
    static constexpr bool IsTowedTroop(UnitCategory category) { return HasAny(category, UnitCategory::拖拽部队); }
    static constexpr bool IsAttackCmdUseStereoArrow(UnitCategory category) {
        return HasAny(category, UnitCategory::立体箭头攻击);
    }

    // Is轻步兵(typeId) and so on: whether a troop is of exactly this arm, while a category can span several arms.
#define IS_ARM(code, name, ...) \
    static bool Is##name(std::int32_t typeId) { return UnitKind::Of(typeId).Arm == code; }
    ARMS(IS_ARM, )
#undef IS_ARM
};

}  // namespace Dorrik
