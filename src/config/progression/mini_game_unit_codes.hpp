// The units of the mini-game by their codes: how they are built, what they are, and the ids that the tables know them by. An id is
// a code and a country, "E1_2", or only the code for C1.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "enums/BO/UnitCode.hpp"
#include "enums/BO/UnitTag.hpp"

namespace Dorrik::BO {

struct UnitCfgId {
    static constexpr std::string_view C1 = "C1";
    // E1_1, E1_2 and so on.
#define UNITS(X) \
    X(E1) X(E2) X(E3) X(E4) X(T1) X(T2) X(T3) X(T4) X(T5) X(T6) X(T7) X(T8) X(M1) X(M2) X(M3) X(M4) X(M5) X(M6) X(M7) X(M8) X(M9)
#define IDS(code)                                            \
    static constexpr std::string_view code##_1 = #code "_1"; \
    static constexpr std::string_view code##_2 = #code "_2";
    UNITS(IDS)
#undef IDS
#undef UNITS
};

constexpr UnitTag operator|(UnitTag one, UnitTag other) {
    return static_cast<UnitTag>(static_cast<std::int32_t>(one) | static_cast<std::int32_t>(other));
}
constexpr UnitTag operator&(UnitTag one, UnitTag other) {
    return static_cast<UnitTag>(static_cast<std::int32_t>(one) & static_cast<std::int32_t>(other));
}

class UnitTagUtils {
public:
    // Empty for what is no unit.
    static UnitTag GetTag(UnitCode unitCode);

    static constexpr bool HasAll(UnitTag tag, UnitTag value) { return (tag & value) == value; }
    static constexpr bool HasAny(UnitTag tag, UnitTag value) { return (tag & value) != UnitTag::Empty; }

    static constexpr bool IsBuildByDrag(UnitTag tag) { return HasAny(tag, UnitTag::BuildByDrag); }
    static constexpr bool IsSuperWeapon(UnitTag tag) { return HasAny(tag, UnitTag::SuperWeapon); }
    static constexpr bool IsFort(UnitTag tag) { return HasAny(tag, UnitTag::Fort); }
    static constexpr bool IsAirdropPlane(UnitTag tag) { return HasAny(tag, UnitTag::AirdropPlane); }
    static constexpr bool IsAircraft(UnitTag tag) { return HasAny(tag, UnitTag::Aircraft); }
    static constexpr bool IsSoldier(UnitTag tag) { return HasAny(tag, UnitTag::Soldier); }
    static constexpr bool IsTank(UnitTag tag) { return HasAny(tag, UnitTag::Tank); }
    static constexpr bool IsIgnoreMoveCommand(UnitTag tag) { return HasAny(tag, UnitTag::IgnoreMoveCommand); }
    static constexpr bool IsTroop(UnitTag tag) { return HasAny(tag, UnitTag::Troop); }
    static constexpr bool IsMilitaryUnit(UnitTag tag) { return HasAny(tag, UnitTag::HasMilitary); }
};

class UnitCodeUtils {
public:
    // None for an id that is not among those above.
    static UnitCode GetUnitCode(std::string_view cfgId);
    static std::string GetCfgId(UnitCode unitCode, std::int32_t country);
    // 1 where the id names none.
    static std::int32_t GetCountry(std::string_view cfgId);
    // Whether the installed configuration has upgrades for the unit.
    static bool IsValidUnitId(std::string_view cfgId);

    static constexpr bool CanEnterPillbox(UnitCode unitCode) { return unitCode == UnitCode::E1; }
    static bool IsSuperWeapon(UnitCode unitCode) { return UnitTagUtils::IsSuperWeapon(UnitTagUtils::GetTag(unitCode)); }
    static bool IsFort(UnitCode unitCode) { return UnitTagUtils::IsFort(UnitTagUtils::GetTag(unitCode)); }
    static bool IsAirdropPlane(UnitCode unitCode) { return UnitTagUtils::IsAirdropPlane(UnitTagUtils::GetTag(unitCode)); }
    static bool IsAircraft(UnitCode unitCode) { return UnitTagUtils::IsAircraft(UnitTagUtils::GetTag(unitCode)); }
    static bool IsSoldier(UnitCode unitCode) { return UnitTagUtils::IsSoldier(UnitTagUtils::GetTag(unitCode)); }
};

}  // namespace Dorrik::BO
