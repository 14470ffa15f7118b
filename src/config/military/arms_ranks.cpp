/*
 * Works out what troops gain from their kill rate, military grade and level out of configuration
 * rows. ArmsLevelExtraAddCfgData::PostInit regroups the rows into _bonuses, a list of values by
 * arms type and bonus, and the level look-ups read that index instead of the rows, so it has to
 * run before them. GetAttrWrapper also needs the installed configuration for the troop's own
 * attributes.
 */
#include "config/military/arms_ranks.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

namespace {

std::int32_t Number(std::string_view text) {
    if (const auto number = platform::ParseInteger<std::int32_t>(text)) return *number;
    throw platform::FormatError("'" + std::string(text) + "' is no number of arms or a bonus.");
}

// Levels begin at 1.
float AtLevel(const std::vector<float>& values, std::int32_t level) {
    // Levels past the end take the last value: with 3 values, level 5 gives min(5, 3) - 1 = index
    // 2. Level 0 would wrap below zero, so callers turn away levels under 1 first. The list has at
    // least one value, as PostInit creates it by adding one.
    return values[std::min(static_cast<std::size_t>(level), values.size()) - 1];
}

}  // namespace

void ArmsRankExpCfgData::PostInit() {
    // Must come before the search, whose result is dereferenced and would be the end of an empty
    // list.
    if (DataList().empty()) throw TableError("There are no military grades.");
    MaxGrade = (*std::ranges::max_element(DataList(), {}, &ArmsRankExpCfgItem::Grade))->Grade;
}

std::int32_t ArmsRankExpCfgData::GetGrade(float killRate) const {
    std::int32_t grade = 0;
    for (const ArmsRankExpCfgItem* row : DataList()) {
        // Stops at the first rate that is too high, so a row out of order would hide those after
        // it. With grades 1, 2 and 3 from rates 1, 2.5 and 5, a rate of 3 gives grade 2.
        if (row->KillRate > killRate) break;
        grade = row->Grade;
    }
    return grade;
}

void ArmsRankAdditionCfgItem::PostResolve(const Tables& tables) { ArmsType_Ref = FindRow(tables.ArmsMiscCfgData, ArmsType); }

std::vector<ArmsRankAddition*> ArmsRankAdditionCfgData::GetArmsRankAddition(std::int32_t armsTypeId,
                                                                            std::int32_t militaryGrade) const {
    std::vector<ArmsRankAddition*> bonuses;
    ArmsRankAdditionCfgItem* row = GetOrDefault(armsTypeId);
    // With 4 additions, grade 3 gives the first 3 and grade 5 gives none rather than all 4. The
    // pointers lead into the row's own list and hold as long as that list is unchanged.
    if (row && militaryGrade <= std::ssize(row->AdditionList))
        for (std::int32_t i = 0; i < militaryGrade; ++i) bonuses.push_back(&row->AdditionList[i]);
    return bonuses;
}

void ArmsLevelExtraAddCfgData::PostInit() {
    for (const ArmsLevelExtraAddCfgItem* row : DataList()) {
        for (const auto& [key, value] : row->AttrMap) {
            const auto parts = platform::Split(key, '@');
            if (parts.size() < 2) throw platform::IndexOutOfRangeError("'" + key + "' names no bonus.");
            // "101@309" adds the value to the list of bonus 309 for arms type 101. The position in
            // the list becomes the level, and the row's Level isn't read: if just the rows of
            // levels 1 and 3 name a key, the second value counts for level 2. Running this twice
            // would append all values again.
            _bonuses[Number(parts[0])][static_cast<AttrAddId>(Number(parts[1]))].push_back(value);
        }
    }
}

const ArmsLevelExtraAddCfgData::Bonuses* ArmsLevelExtraAddCfgData::BonusesOf(std::int32_t armsId) const {
    const auto found = _bonuses.find(UnitType::GetUnitSubType(armsId));
    return found == _bonuses.end() ? nullptr : &found->second;
}

std::optional<platform::OrderedMap<AttrAddId, float>> ArmsLevelExtraAddCfgData::GetAttrAddValue(std::int32_t armsId,
                                                                                                std::int32_t level) const {
    const Bonuses* bonuses = BonusesOf(armsId);
    if (!bonuses || level < 1) return std::nullopt;
    platform::OrderedMap<AttrAddId, float> values;
    for (const auto& [bonus, list] : *bonuses) values[bonus] = AtLevel(list, level);
    return values;
}

float ArmsLevelExtraAddCfgData::GetAttrAddValue(std::int32_t armsId, AttrAddId attrAddId, std::int32_t level) const {
    const Bonuses* bonuses = BonusesOf(armsId);
    if (!bonuses || level < 1) return 0;
    const auto found = bonuses->find(attrAddId);
    return found == bonuses->end() ? 0 : AtLevel(found->second, level);
}

float ArmsLevelExtraAddCfgData::GetCarryWeightAdd(std::int32_t armsId, std::int32_t level) const {
    return GetAttrAddValue(armsId, AttrAddIdAlias::载重提高比例, level);
}

std::optional<AttrWrapper> ArmsLevelExtraAddCfgData::GetAttrWrapper(std::int32_t armsId) const {
    const Bonuses* bonuses = BonusesOf(armsId);
    const ArmsBattleAttr* troop = CfgProvider::Installed().ArmsBattleAttrCfgData->GetArmsBattleAttr(armsId);
    if (!bonuses || !troop) return std::nullopt;
    AttrWrapper raised;
    for (const auto& [bonus, values] : *bonuses) {
        std::vector<AttrID> attributes;
        AttrAddIdAlias::GetAttrAddIdRelatedAttrID(bonus, attributes);
        // The values of the bonus aren't read, so the result is the same for all levels.
        for (const AttrID attribute : attributes) raised.UpdateSpecifyAttr(attribute, troop->Attr.GetAttrVal(attribute));
    }
    return raised;
}

}  // namespace Dorrik
