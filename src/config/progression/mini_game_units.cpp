/*
 * Works out a unit's attributes at its level, along with deployment prices and upgrade costs. A
 * MiniGameUnitCombineAttr is built from an attribute row and a level; it fetches the upgrade
 * bonuses once, and GetAttrValue then applies them to the row's numbers on each question.
 * GetDamageToTarget builds on GetAttrValue. The table lookups fall back to a default where a row
 * is missing.
 */
#include "config/progression/mini_game_units.hpp"

#include <fmt/format.h>

#include "config/core/cfg_provider.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

MiniGameUnitCombineAttr::MiniGameUnitCombineAttr(const std::string& cfgId, const MiniGameArmsAttrCfgItem* attrItem,
                                                 std::int32_t level)
    : _attrItem(attrItem) {
    // The bonuses stay 0 at the first level and for a unit without an upgrade row, which leaves
    // the base values unchanged.
    if (level < 2) return;
    const auto* upgrade = CfgProvider::Installed().MiniGameArmsUpgradeCfgData->GetOrDefault(cfgId);
    if (!upgrade) return;
    // Bonuses add up by level and do not compound: a LifeBonus of 0.1 at level 3 gives 0.2, so 500
    // hit points become 600.
    _addHp = upgrade->LifeBonus * static_cast<float>(level - 1);
    _addDamage = upgrade->DamageBonus * static_cast<float>(level - 1);
}

std::int32_t MiniGameUnitCombineAttr::GetUnitCount() const { return NeedRow(_attrItem).UnitCnt; }

float MiniGameUnitCombineAttr::GetAttrValue(BO::UnitAttrType attrType) const {
    using Type = BO::UnitAttrType;
    // This test comes before NeedRow, so that Null gives 0 even without a row. It relies on the
    // order of the enumerators: an attribute declared before DpTm or after Null would give 0 here.
    if (attrType < Type::DpTm || attrType >= Type::Null) return 0;
    const MiniGameArmsAttrCfgItem& row = NeedRow(_attrItem);
    const auto number = [](std::int32_t value) { return static_cast<float>(value); };
    switch (attrType) {
        case Type::DpTm: return row.DeploymentTime;
        case Type::AtkType: return number(row.AtkType);
        // Only the attack and the hit points grow with the level; the other attributes come
        // straight from the row.
        case Type::Atk: return (1 + _addDamage) * number(row.DisDamage);
        case Type::AtkCnt: return number(row.AtkTimesPer);
        case Type::DmgRng: return number(row.SputterRange);
        case Type::DmgEffCnt: return number(row.DamageLimit);
        case Type::AtkRngMin: return number(row.MinAtkDistance);
        case Type::AtkRngMax: return number(row.MaxAtkDistance);
        case Type::AimSpd: return number(row.RotationSpeed);
        case Type::MovSpd: return number(row.MoveSpeed);
        case Type::Hp: return (1 + _addHp) * number(row.Blood);
        case Type::UnitCnt: return number(row.UnitCnt);
        case Type::AtkInterval: return row.AtkGap;
        case Type::AtkGapPer: return row.AtkGapPer;
        case Type::Deep: return number(row.Deep);
        case Type::Armor: return number(row.Armor);
        case Type::Null: break;
    }
    return 0;
}

float MiniGameUnitCombineAttr::GetDamageToTarget(float otherUnitArmor) const {
    // With a Deep of 30 against an armour of 40, three quarters of the attack get through. A share
    // of 1 or more is cut to 1, so surplus penetration adds no damage.
    const float share = GetAttrValue(BO::UnitAttrType::Deep) / otherUnitArmor;
    // No number comes out where both are 0: such a target has nothing to stop the attack with.
    return GetAttrValue(BO::UnitAttrType::Atk) * (share < 1 ? share : 1);
}

std::int32_t MiniGameArmsAttrCfgData::GetDeployPrice(const std::string& cfgId) const {
    const MiniGameArmsAttrCfgItem* row = GetOrDefault(cfgId);
    return row ? row->DeploymentPrice : 0;
}

std::int32_t MiniGameArmsUpgradeCfgData::GetMaxLevel(const std::string& id) const {
    const MiniGameArmsUpgradeCfgItem* row = GetOrDefault(id);
    // Without a row the unit stays at the first level.
    return row ? row->MaxLv : 1;
}

std::int32_t MiniGameArmsUpgradeCfgData::GetUpgradeCoin(std::int32_t level, std::int32_t baseCoin) {
    if (level < 2) return 0;
    // The cost is the cube of the steps above level 1, times the base: with a base of 10, level 2
    // costs 10, level 3 costs 80 and level 4 costs 270.
    const auto steps = static_cast<float>(level - 1);
    std::int32_t coins;
    // The builtin checks the exact product against the 32-bit result, so a cost that doesn't fit
    // throws instead of wrapping. With a base of 1, level 1291 still fits and level 1292 throws.
    if (__builtin_mul_overflow(platform::SaturatedInt64(steps * steps * steps), baseCoin, &coins))
        throw platform::OverflowError(fmt::format("The step to level {} costs more than can be counted.", level));
    return coins;
}

}  // namespace Dorrik
