/*
 * Looks up AI preferences by key and, after loading, gathers the troop types and the highest keys.
 * Lists come back as pointers into the table rows, so they are valid only as long as those rows.
 */
#include "config/military/ai_preferences.hpp"

#include "config/core/row_search.hpp"

namespace Dorrik {

namespace {

// The member pointer chooses the list, which lets one null check serve all four list getters.
template <class R>
const std::vector<float>* ListOf(const R* row, std::vector<float> R::*list) {
    return row ? &(row->*list) : nullptr;
}

}  // namespace

float AiSelectArmPreferCfgData::GetArmProb(std::int32_t armPrefer, std::int32_t commonTroopType) const {
    const AiSelectArmPreferCfgItem* const row = GetOrDefault(armPrefer);
    if (!row) return 0;
    const auto found = row->ProbDic.find(commonTroopType);
    // Callers can't tell a missing type from one listed with probability 0.
    return found == row->ProbDic.end() ? 0 : found->second;
}

void AiSelectArmPreferCfgData::PostInit() {
    for (const AiSelectArmPreferCfgItem* row : DataList())
        for (const auto& [type, probability] : row->ProbDic)
            if (std::ranges::find(AllCommonTroopTypeList, type) == AllCommonTroopTypeList.end())
                AllCommonTroopTypeList.push_back(type);
}

const std::vector<float>* AiBirthCityPreferCfgData::GetDevPreferProb(CityTag cityTag) const {
    return ListOf(GetOrDefault(static_cast<std::int32_t>(cityTag)), &AiBirthCityPreferCfgItem::DevPreferList);
}

const std::vector<float>* AiBirthCityPreferCfgData::GetArmPreferProb(CityTag cityTag) const {
    return ListOf(GetOrDefault(static_cast<std::int32_t>(cityTag)), &AiBirthCityPreferCfgItem::ArmPreferList);
}

const std::vector<float>* AiPlayerLevelPreferCfgData::GetDevPreferProb(std::int32_t level) const {
    // The level isn't clamped here; a caller that wants the top row for higher levels has to limit
    // it to MaxLevel first.
    return ListOf(GetOrDefault(level), &AiPlayerLevelPreferCfgItem::DevPreferList);
}

const std::vector<float>* AiPlayerLevelPreferCfgData::GetArmPreferProb(std::int32_t level) const {
    return ListOf(GetOrDefault(level), &AiPlayerLevelPreferCfgItem::ArmPreferList);
}

void AiPlayerLevelPreferCfgData::PostInit() { MaxLevel = Highest(DataList(), &AiPlayerLevelPreferCfgItem::Level); }

// This is the highest key, not the number of rows: keys 1, 2 and 5 give 5, and 3 still finds
// nothing.
void AiDevArmPreferCfgData::PostInit() { MaxDevPrefer = Highest(DataList(), &AiDevArmPreferCfgItem::DevPrefer); }

void AiPreferParamCfgData::PostInit() { MaxDevPrefer = Highest(DataList(), &AiPreferParamCfgItem::DevPrefer); }

}  // namespace Dorrik
