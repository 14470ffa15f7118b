/*
 * Looks up prices and bonuses of arms in two steps: the row of the level, then the entry for the
 * quality in that row's list. PostInit works out the highest level with a price for each quality,
 * and must run before GetMaxLevel and whatever caps levels with it. A missing level yields null or
 * 0, while a quality beyond the end of a row's list throws.
 */
#include "config/military/arms_levels.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_basics.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

namespace {

template <class T>
T* OfQuality(std::vector<T>& list, ArmsQuality quality) {
    // Qualities count from 1, so quality 1 is entry 0. Quality 0 wraps round to a huge unsigned
    // number, which the range check catches as well. The pointer leads into the list itself, not
    // to a copy.
    const auto place = static_cast<std::size_t>(quality) - 1;
    if (place >= list.size()) throw platform::IndexOutOfRangeError("This level of arms has no such quality.");
    return &list[place];
}

// The member pointer picks the field, so the three getters below share one treatment of null.
float ValueOr0(const ArmsLevelAddition* addition, float ArmsLevelAddition::*value) { return addition ? addition->*value : 0; }

}  // namespace

void ArmsUpgradeCfgData::PostInit() {
    for (const ArmsUpgradeCfgItem* row : DataList()) {
        const auto& costs = row->CostList;
        // Rows may have lists of different lengths. Added qualities start at 0, which remains if
        // no level of theirs has a price.
        if (_maxLevels.size() < costs.size()) _maxLevels.resize(costs.size());
        for (std::size_t i = 0; i < costs.size(); ++i)
            if (costs[i].Card > 0 || costs[i].Gold > 0) _maxLevels[i] = std::max(_maxLevels[i], row->ArmsLevel);
    }
}

std::int32_t ArmsUpgradeCfgData::GetMaxLevel(ArmsQuality quality) const {
    const auto place = static_cast<std::size_t>(quality) - 1;
    // Unlike OfQuality, a quality out of range gives 0 here instead of an exception.
    return place < _maxLevels.size() ? _maxLevels[place] : 0;
}

ArmsLevelCost* ArmsUpgradeCfgData::GetArmsLevelCost(ArmsQuality quality, std::int32_t level) const {
    ArmsUpgradeCfgItem* row = GetOrDefault(level);
    return row ? OfQuality(row->CostList, quality) : nullptr;
}

float ArmsUpgradeCfgData::GetAttrAddition(ArmsQuality quality, AttrID attrID, std::int32_t lev) const {
    // Other attributes get the neutral factor 1.
    if (attrID != AttrID::ID_004) return 1;
    const std::int32_t level = lev < 1 ? 1 : std::min(lev, GetMaxLevel(quality));
    // An addition of 0.2 becomes the factor 1.2.
    return 1 + CfgProvider::Installed().ArmsLevelAdditionCfgData->GetArmsHpAddition(quality, level);
}

std::int32_t ArmsUpgradeCfgData::GetDisplayExtraLevel(ArmsQuality quality) {
    switch (quality) {
        case ArmsQuality::史诗: return 2;
        case ArmsQuality::传说: return 4;
        case ArmsQuality::王牌: return 6;
        default: return 0;
    }
}

ArmsLevelAddition* ArmsLevelAdditionCfgData::GetArmsLevelAddition(ArmsQuality quality, std::int32_t level) const {
    ArmsLevelAdditionCfgItem* row = GetOrDefault(level);
    if (!row) {
        platform::Log::Error(" ArmsLevelAdditionCfgData 中 Level : {Level} 不存在", level);
        return nullptr;
    }
    // Qualities of 0 or less are logged and give null here, before OfQuality would throw for them.
    // Those above the list's length still throw.
    if (static_cast<std::int32_t>(quality) <= 0) {
        platform::Log::Error(" 单位评级是从 1 开始 {Quality} 评级错误", quality);
        return nullptr;
    }
    return OfQuality(row->AdditionList, quality);
}

ArmsLevelAddition* ArmsLevelAdditionCfgData::GetArmsLevelAdditionByUnitType(std::int32_t typeId, std::int32_t level) const {
    const ArmsMiscCfgItem& arms = NeedRow(CfgProvider::Installed().ArmsMiscCfgData->GetArmsByArmsId(typeId));
    // Only the lower end is bounded: level 0 reads level 1, but a level above the table is logged
    // and gives null.
    return GetArmsLevelAddition(arms.Quality, std::max(level, 1));
}

float ArmsLevelAdditionCfgData::GetArmsAtkAddition(ArmsQuality quality, std::int32_t level) const {
    return ValueOr0(GetArmsLevelAddition(quality, level), &ArmsLevelAddition::AttackAddition);
}
float ArmsLevelAdditionCfgData::GetArmsHpAddition(ArmsQuality quality, std::int32_t level) const {
    return ValueOr0(GetArmsLevelAddition(quality, level), &ArmsLevelAddition::HealthAddition);
}
float ArmsLevelAdditionCfgData::GetArmsCombatAddition(ArmsQuality quality, std::int32_t level) const {
    return ValueOr0(GetArmsLevelAddition(quality, level), &ArmsLevelAddition::CombatAddition);
}

}  // namespace Dorrik
